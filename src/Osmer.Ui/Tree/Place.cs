namespace Osmer.Ui;

/// <summary>Where an object stands along one direction of its parent: between two anchors, from the left or the top.</summary>
internal readonly record struct Place
{
    /// <summary>The anchors, as shares of the parent's length.</summary>
    public float From { get; init; }

    public float To { get; init; }

    /// <summary>The point of the object that stands at the offset from its anchors.</summary>
    public float Pivot { get; init; }

    public float Offset { get; init; }

    /// <summary>The object's own length; between two anchors what it is longer than their distance; not a number: as long as its content.</summary>
    public float Length { get; init; } = float.NaN;

    /// <summary>Whether somebody chose the start, so that an end given later stretches the object.</summary>
    private bool IsPinned { get; init; }

    public Place()
    {
    }

    public bool IsStretched => From != To;

    /// <summary>The length that doesn't depend on content or parent; not a number when there is none.</summary>
    public float FixedLength => IsStretched ? float.NaN : Length;

    public static Place Between(float start, float end) =>
        new() { From = 0f, To = 1f, Pivot = 0.5f, Offset = (start - end) / 2f, Length = -(start + end), IsPinned = true };

    public Place WithStart(float start)
    {
        if (IsStretched) return Between(start, -(Length / 2f + Offset));
        return IsPinned && From == 1f ? Between(start, -Offset) : new Place { Offset = start, Length = Length, IsPinned = true };
    }

    public Place WithEnd(float end)
    {
        if (IsStretched) return Between(Offset - Length / 2f, end);
        return IsPinned && From == 0f ? Between(Offset, end) : new Place { From = 1f, To = 1f, Pivot = 1f, Offset = -end, Length = Length, IsPinned = true };
    }

    public Place WithMiddle(float offset) => new() { From = 0.5f, To = 0.5f, Pivot = 0.5f, Offset = offset, Length = IsStretched ? float.NaN : Length, IsPinned = true };

    public Place Inset(float start, float end) => IsStretched
        ? this with { Offset = Offset + start * (1f - Pivot) - end * Pivot, Length = Length - start - end }
        : this with { Offset = Offset + start, Length = Length - end };

    /// <summary>For something stretched that is drawn larger about one of its points: takes so much less room that it keeps to the room it had.</summary>
    public Place Drawn(float scale, float about) => IsStretched
        ? this with { From = From + (To - From) * about * (1f - 1f / scale), To = To - (To - From) * (1f - about) * (1f - 1f / scale) }
        : this;

    /// <summary>Stands with its start (0), middle (0.5) or end (1) at a distance from the same point of the parent.</summary>
    public Place WithAnchor(float anchor, float offset) => this with { From = anchor, To = anchor, Pivot = anchor, Offset = offset, IsPinned = true };

    /// <summary>Stands at a fixed distance from the parent's start, as long as it is now.</summary>
    public static Place At(float start, float length) => new() { Offset = start, Length = length, IsPinned = true };

    public float LengthIn(float parent, float content)
    {
        if (IsStretched) return Math.Max(0f, parent * (To - From) + Length);
        return float.IsNaN(Length) ? content : Length;
    }

    public float StartIn(float parent, float length) => parent * (From + (To - From) * Pivot) + Offset - Pivot * length;

    /// <summary>How long the parent must be to hold the object.</summary>
    public float Needs(float content)
    {
        if (IsStretched) return (content - Length) / (To - From);
        var length = float.IsNaN(Length) ? content : Length;
        return From switch { <= 0f => Offset - Pivot * length + length, >= 1f => length - Offset, _ => length + 2f * Math.Abs(Offset) };
    }
}
