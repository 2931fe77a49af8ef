namespace Osmer.AugmentedReality;

/// <summary>Whether the tracker looks for a floor or has taken one.</summary>
public enum TrackerState
{
    Initializing = 0,
    Tracking = 1,
}
