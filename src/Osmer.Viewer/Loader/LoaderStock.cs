namespace Osmer.Viewer.Loader;

/// <summary>What the loader has in hand, and every request draws on.</summary>
/// <param name="ModelParent">Holds every instance that belongs to no view.</param>
/// <param name="Assets">What is loaded.</param>
internal sealed record LoaderStock(Entity ModelParent, LoadedAssets Assets)
{
    public AssetFiles Files { get; } = new();

    public AssetSweep Sweep { get; } = new(Assets);
}
