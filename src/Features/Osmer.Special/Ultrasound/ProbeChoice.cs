namespace Osmer.Special;

/// <summary>What is looked at with ultrasound.</summary>
/// <param name="Muscle">Its place in the joint's list.</param>
/// <param name="Position">The number of the probe's position, whose sub view is open; nothing for the overview.</param>
internal sealed record ProbeChoice(int Muscle, string? Position)
{
    /// <summary>Of a position: its sonogram is open, or with false how to hold the probe; nothing where neither is.</summary>
    public bool? HasSonogram { get; init; }

    /// <summary>Only the body is shown, without the panel.</summary>
    public bool IsBare { get; init; }

    /// <summary>Whether the list of the joint's muscles is open; nothing leaves it as it opens by itself.</summary>
    public bool? ListsMuscles { get; init; }
}
