namespace Osmer.AugmentedReality;

/// <summary>How far augmented reality has come in a scene.</summary>
public enum ARState
{
    NoneAR = 0,

    /// <summary>The camera runs, and the body waits to be placed.</summary>
    Tracking = 1,

    ARDisplay = 2,

    /// <summary>Only an operation: the body goes back to its scene while the camera runs on.</summary>
    Record = 3,
}
