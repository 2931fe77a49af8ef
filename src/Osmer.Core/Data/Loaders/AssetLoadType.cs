namespace Osmer.Core.Data;

/// <summary>What a loader makes of the files that it fetches. Nothing in this program reads them; they are words shared with servers, deliveries and hosts.</summary>
public enum AssetLoadType
{
    /// <summary>A GLB file gives its set of parts.</summary>
    AssetBundle,
    Texture,

    /// <summary>An OGG Vorbis file gives its sound.</summary>
    AudioClip,
}
