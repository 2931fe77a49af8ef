namespace Osmer.Viewer.Scene;

/// <summary>Which of its two load lists a model view hands to its scene.</summary>
public enum AssetLoadMode
{
    LoadALL,
    LoadEmergency,
    LoadNormal,
    None,
}
