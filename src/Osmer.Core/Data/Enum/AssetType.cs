namespace Osmer.Core.Data;

/// <summary>What kind of thing an asset holds.</summary>
public enum AssetType
{
    Unknown = 0,
    AudioClip = 1,
    Blueform = 2,
    Text = 3,
    Texture = 4,
    Sprite = 5,
}
