namespace Osmer.Core.Data;

/// <summary>Takes out of a GLB file what it is there for.</summary>
public static class AssetBundleUtil
{
    /// <summary>Its set of parts; nothing when it can't be read or something else is wanted.</summary>
    public static T? GetMainAsset<T>(string bundle) where T : class
    {
        T? asset = null;
        Guard.Run(() => asset = PartSet.Load(bundle) as T, $"reading '{bundle}'");
        return asset;
    }
}
