namespace Osmer.Core.Data;

/// <summary>The scene for which a file is fetched, as far as the core knows it.</summary>
public interface IAssetOwner
{
    string SceneNoun { get; }
}
