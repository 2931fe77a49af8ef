using System.Numerics;

namespace Osmer.Core.Data;

/// <summary>What somebody saw of the picture of a body: the room between his panels, and how the picture had been moved for it.</summary>
/// <param name="Plain">That room in the picture before it was moved: in shares of its height, counted from its middle.</param>
public readonly record struct SeenRoom(Rect Plain, Framing Framing)
{
    /// <summary>The room as it lay on his screen.</summary>
    public Rect OnScreen => Framing.Apply(Plain);

    /// <summary>Where a text was open, the picture stood like this for as long as that.</summary>
    public PictureBesideText? Beside { get; init; }

    /// <summary>Half the picture's width, where something that was looked up stands in the middle of this room; in a picture of another shape it comes to the middle again.</summary>
    public float? FoundIn { get; init; }

    /// <summary>The same room of the screen, over another place of the plain picture.</summary>
    public SeenRoom MovedBy(Vector2 way)
    {
        return this with
        {
            Plain = new Rect(Plain.X + way.X, Plain.Y + way.Y, Plain.Width, Plain.Height),
            Framing = Moved(Framing),
            Beside = Beside is { } beside ? beside with { Framing = Moved(beside.Framing) } : null,
        };

        Framing Moved(Framing before) => before with { Way = before.Way - way * before.Size };
    }
}
