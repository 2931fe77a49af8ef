namespace Osmer.Engine;

/// <summary>What a channel of a track changes.</summary>
public enum ChannelKind
{
    Position,
    Rotation,
    Scale,
}
