using System.Security.Cryptography;
using System.Text;

namespace Osmer.Content.Body;

/// <summary>One named piece of the body as the description gives it. A part with two sides is described on the left.</summary>
public sealed record Part(string Name, Shape Shape)
{
    /// <summary>On long tendons the texture coordinate along the fibres counts from here, on the muscle itself from 0.</summary>
    public const float TailsFrom = 2;

    /// <summary>Names by which the part can be picked for a picture: its file, its tissue and what it says itself.</summary>
    public required HashSet<string> Groups { get; init; }
    public required string Tissue { get; init; }

    /// <summary>Hash of all text that the part is made from. Files are named by it, so it stays short.</summary>
    public required string Key { get; init; }

    public bool Fibrous => Finish.Of(Tissue).Fibrous;

    public bool Sides { get; init; }

    /// <summary>Where the left one of two sides lies otherwise than the mirror image of the right one.</summary>
    public IReadOnlyList<Pulls> LeftAlone { get; init; } = [];

    /// <summary>Specks that cuts leave beside the part are swept away, as they always are for soft parts.</summary>
    public bool Tidy { get; init; }

    /// <summary>So thin that one sees through it, also where nothing fades it. Light reaches all of its hollows.</summary>
    public bool Glass { get; init; }

    /// <summary>Nobody gives way to it: it stands in for another part, as the female hip bone does, or is too small to matter.</summary>
    public bool Apart { get; init; }

    /// <summary>Muscles leave room for it, as for the thick vessels that pass between them.</summary>
    public bool Room { get; init; }

    /// <summary>Size of the mesher's cells in millimetres.</summary>
    public float Cell { get; init; }

    /// <summary>Its bands are made ring by ring, not by cells.</summary>
    public bool Swept { get; init; }

    /// <summary>The long tendons of a muscle, made ring by ring from bands. They lie on the bones and need no room of their own.</summary>
    public Shape? Tails { get; init; }

    /// <summary>The shape with its long tendons.</summary>
    public Shape Whole
    {
        get
        {
            if (Tails is null) return Shape;
            var whole = new Blend();
            whole.Put(Blend.Join.Add, Shape, 0);
            whole.Put(Blend.Join.Add, Tails, 0);
            return whole;
        }
    }

    /// <summary>How much less than others the part may be simplified: 0.5 halves what its surface may move.</summary>
    public float Fine { get; init; } = 1;

    /// <summary>The detail in which the part is made at every level; none lets it follow the level.</summary>
    public Detail? FixedDetail { get; init; }

    /// <summary>Soft parts from 1 up give way to bones. Those of a higher layer lie on those of a lower one; equals press against each other.</summary>
    public int Layer { get; init; }

    /// <summary>The part gives way only to layers from this one up: organs that fill a room of their own need not look at its walls.</summary>
    public int Above { get; init; }

    /// <summary>Parts with the same word here are pressed together: they meet halfway, as the small bones of wrist and ankle do.</summary>
    public string? Press { get; init; }

    /// <summary>Pieces of one muscle have the same word here: they meet without a furrow.</summary>
    public string? Belly { get; init; }

    /// <summary>Only the surface inside this region belongs to the part; it is left open at the border.</summary>
    public Shape? Region { get; init; }

    /// <summary>Made many times as large as life: what its pieces leave open between them is then too small to be seen, and stitches would lie too densely.</summary>
    public bool Enlarged { get; init; }

    /// <summary>Only of a bone that has grown together with others.</summary>
    public Fusion? Fusion { get; init; }

    /// <summary>Only of a hollow part.</summary>
    public Wall? Wall { get; init; }

    /// <summary>Spots in other colours, later ones over earlier ones.</summary>
    public IReadOnlyList<Paint> Paints { get; init; } = [];

    /// <summary>The part in another place, with all that belongs to its shape.</summary>
    /// <param name="shape">Takes a shape there.</param>
    /// <param name="mouth">Takes a mouth there.</param>
    /// <param name="way">Tells it from other ways.</param>
    public Part In(Func<Shape, Shape> shape, Func<Mouth, Mouth> mouth, string way) => this with
    {
        Shape = shape(Shape),
        Tails = Tails is { } tails ? shape(tails) : null,
        Region = Region is { } region ? shape(region) : null,
        Fusion = Fusion is { } fusion ? new(shape(fusion.Whole), [.. fusion.Borders.Select(shape)]) : null,
        Paints = [.. Paints.Select(paint => paint with { Place = shape(paint.Place) })],
        Wall = Wall is { } wall ? wall with { Mouths = [.. wall.Mouths.Select(mouth)] } : null,
        Key = KeyOf(Key + way),
    };

    public static string KeyOf(string text) => Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(text)));
}
