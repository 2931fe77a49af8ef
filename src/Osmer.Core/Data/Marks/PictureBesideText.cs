namespace Osmer.Core.Data;

/// <summary>How a picture had moved aside for a text that was open at one side.</summary>
/// <param name="Width">Of the room that was left beside it, in shares of the picture's height.</param>
public readonly record struct PictureBesideText(Framing Framing, float Width);
