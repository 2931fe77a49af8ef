namespace Osmer.Motion;

/// <summary>How far a movement is, in seconds. As long as it goes on by itself, it is the same for whoever looks whether something was chosen.</summary>
/// <param name="Stage">The number of the one stage that is shown; nothing while it is all of them.</param>
/// <param name="IsMirrored">It is shown on the other side than it was made for.</param>
public sealed record MovementChoice(float Time, bool IsPlaying, string? Stage = null, bool IsMirrored = false)
{
    public bool Equals(MovementChoice? other) => other is not null && (IsPlaying, Stage, IsMirrored) == (other.IsPlaying, other.Stage, other.IsMirrored) && (IsPlaying || Time.Equals(other.Time));

    public override int GetHashCode() => HashCode.Combine(IsPlaying ? 0 : Time, IsPlaying, Stage, IsMirrored);
}
