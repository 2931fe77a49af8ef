namespace Osmer.Core.Data;

/// <summary>What somebody saw of the picture of a body: the room between his panels, and how the picture had been moved for it.</summary>
/// <param name="Plain">That room in the picture before it was moved: in shares of its height, counted from its middle.</param>
public readonly record struct SeenRoom(Rect Plain, Framing Framing)
{
    /// <summary>The room as it lay on his screen.</summary>
    public Rect OnScreen => Framing.Apply(Plain);

    /// <summary>Where a text was open, the picture stood like this for as long as that.</summary>
    public PictureBesideText? Beside { get; init; }
}
