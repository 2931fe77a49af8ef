namespace Osmer.Module;

/// <summary>One question of a level. The game writes the pick and the state; the rest goes back to the host as it came, in this order.</summary>
#pragma warning disable CS8981 // The hosts call it so.
public sealed class question
#pragma warning restore CS8981
{
    /// <summary>The states; a question whose time ran out stays unanswered.</summary>
    public const int Unanswered = 0, Right = 1, Wrong = 2;

    /// <summary>The part that is the right answer.</summary>
    public string? modelNo;

    public string? content;

    public string? cameraParams;

    /// <summary>The parts that are hidden while it is asked, parted by commas.</summary>
    public string? hide;

    /// <summary>The part that was submitted.</summary>
    public string? clickModeName;

    public int questionState;

    public int id;

    public int questionType;

    public int tollgateId;
}
