namespace Osmer.Viewer.Loader;

/// <summary>The addresses of templates, and in the same order their names. Nothing in this program carries it; scenes and panels that authors make can.</summary>
public sealed class BlueformDataConfig
{
    public List<string> assetReferences { get; } = [];

    public List<string> blueformName { get; } = [];
}
