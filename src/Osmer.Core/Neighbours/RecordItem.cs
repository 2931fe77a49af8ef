namespace Osmer.Core;

/// <summary>One step of a recorded lesson; texts that a kind of step doesn't need stay away.</summary>
public sealed class RecordItem
{
    public string? id;
    public ActionType type;
    public string? AssetName;
    public string? modelName;
    public string? pos;
    public string? deltaPos;
    public string? larger;
    public string? touchDelta;

    /// <summary>Seconds since the step before.</summary>
    public float deltaTime;

    /// <summary>Seconds since the start of the recording.</summary>
    public float time;

    public string? active;
}
