namespace Osmer.Content.Areas;

/// <summary>What the viewer does with a picture of areas.</summary>
public enum PictureKind
{
    /// <summary>Laid over the part: clear outside its areas.</summary>
    Overlay,

    /// <summary>Multiplied with the part's own colours: white outside its areas, each with a darker rim.</summary>
    Map,

    /// <summary>Looked into: exact colours, hard edges, else black.</summary>
    Mask,
}
