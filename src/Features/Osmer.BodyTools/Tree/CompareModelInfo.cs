namespace Osmer.BodyTools;

/// <summary>Nodes of the same name are the same, also across two readings of the tree.</summary>
public sealed class CompareModelInfo : IEqualityComparer<LayerInfo>
{
    public bool Equals(LayerInfo? x, LayerInfo? y) => x?.name == y?.name;

    public int GetHashCode(LayerInfo? obj) => obj?.name.GetHashCode() ?? 0;
}
