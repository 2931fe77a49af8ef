using Osmer.Ui;

namespace Osmer.Viewer.Models;

/// <summary>Where the picture of a body was, in a window of that size.</summary>
public readonly record struct PicturePlace(Framing Aim, (Rect Picture, Sides Bars) Window);
