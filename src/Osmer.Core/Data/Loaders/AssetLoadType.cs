namespace Osmer.Core.Data;

/// <summary>What a loader makes of the files that it fetches.</summary>
public enum AssetLoadType
{
    /// <summary>A GLB file gives its set of parts.</summary>
    AssetBundle,
    Texture,

    /// <summary>Gives nothing as long as the engine has no clips.</summary>
    AudioClip,
}
