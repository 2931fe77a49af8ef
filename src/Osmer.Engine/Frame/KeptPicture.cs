namespace Osmer.Engine;

/// <summary>The last picture of the scene, which stays over the next ones for a while, so that one can fade into the other.</summary>
public sealed class KeptPicture(World world)
{
    private float share;

    /// <summary>How much of it still covers the scene: 0 is nothing.</summary>
    public float Share
    {
        get => share;
        set
        {
            if (share == value) return;
            share = value;
            world.PictureChanged = true;
        }
    }

    /// <summary>The last picture of the scene had no part in it.</summary>
    public bool IsSceneEmpty { get; internal set; }

    /// <summary>The renderer copies what it drew last before it draws anew.</summary>
    internal bool IsAsked { get; set; }

    /// <summary>Keeps what the scene shows at this moment, before a change of this frame is drawn.</summary>
    public void Take() => (IsAsked, Share) = (true, 1f);
}
