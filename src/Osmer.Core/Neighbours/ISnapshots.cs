namespace Osmer.Core;

/// <summary>Snapshots of what the user sees.</summary>
public interface ISnapshots
{
    /// <summary>The state of the current scene as JSON, or nothing when there is none to save.</summary>
    string? SaveShot() => null;

    /// <summary>Brings the current scene into a state that was saved.</summary>
    /// <param name="shot">The state as JSON.</param>
    /// <param name="movesBody">Without it, the body stays as it stands.</param>
    void RevertShot(string shot, bool movesBody)
    {
    }

    /// <summary>Takes the registry's current parts, as they are now, for the state against which snapshots are written.</summary>
    void RecordStandardState()
    {
    }
}
