namespace Osmer.Core.Data;

/// <summary>What kind of thing an asset holds. Nothing in this program reads them; they are words shared with servers, deliveries and hosts.</summary>
public enum AssetType
{
    Unknown = 0,
    AudioClip = 1,
    Blueform = 2,
    Text = 3,
    Texture = 4,
    Sprite = 5,
}
