namespace Osmer.Engine;

/// <summary>What a timeline does to one object: an animation of a model file, under its name there.</summary>
public sealed record Track(string Name, IReadOnlyList<Channel> Channels)
{
    /// <summary>What the file adds to it for the program, as JSON; empty without.</summary>
    public string Extras { get; init; } = "";

    public float Duration { get; } = Channels.Select(channel => channel.Times[^1]).DefaultIfEmpty().Max();
}
