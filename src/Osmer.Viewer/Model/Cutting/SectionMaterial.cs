namespace Osmer.Viewer.Models;

/// <summary>How the faces of a cut part are drawn: their colours, their grain, and perhaps a picture.</summary>
public sealed record SectionMaterial(CutLook Look, Surface Surface, Picture? Picture = null);
