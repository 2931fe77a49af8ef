namespace Osmer.BodyTools;

/// <summary>Keeps which nodes of a layer tree are selected.</summary>
public sealed class LayerStateGroup(ILayerTree layerFunction)
{
    /// <summary>What was selected before the last click.</summary>
    private List<LayerInfo> currentShowItems1 = [];

    /// <summary>In the order in which they were selected.</summary>
    public List<LayerInfo> currentShowItems { get; } = [];

    /// <summary>A click on a name; in single selection it selects that node alone, whatever was asked.</summary>
    public void Select(LayerInfo info, bool isSelect, bool isMultiType)
    {
        currentShowItems1 = [.. currentShowItems];
        if (!isMultiType)
        {
            currentShowItems.ForEach(node => node.isSelected = false);
            currentShowItems.Clear();
        }

        ChangeChildren(info, isSelect || !isMultiType);
        layerFunction.RefreshUI();
    }

    public void ChangeChildren(LayerInfo info, bool isSelect)
    {
        ChangeCurrent(info, isSelect);
        if (!info.isExist) return;
        foreach (var child in info.children) ChangeChildren(child, isSelect);
    }

    public void ChangeCurrent(LayerInfo info, bool isSelect)
    {
        if (info.isSelected == isSelect) return;
        info.isSelected = isSelect;
        if (isSelect) currentShowItems.Add(info);
        else currentShowItems.Remove(info);
    }

    /// <summary>Selects the groups above a node of which all children are selected, and releases the others.</summary>
    [Offered]
    public void ChangePanrent(LayerInfo info)
    {
        for (var node = info; node is { isExist: true, parent: { } above }; node = above) ChangeCurrent(above, Array.TrueForAll(above.children, child => child.isSelected));
    }

    /// <summary>The parts that the last click has selected.</summary>
    [Offered]
    public List<string> GetAddNames() => PartsOnlyIn(currentShowItems, currentShowItems1);

    /// <summary>The parts that the last click has released.</summary>
    [Offered]
    public List<string> GetRemoveNames() => PartsOnlyIn(currentShowItems1, currentShowItems);

    /// <summary>The names of the parts that the view has below a node, in the tree's order.</summary>
    public static IEnumerable<string> GetChildrenNames(LayerInfo info) => info.Leaves().Where(leaf => leaf.isExist).Select(leaf => leaf.name);

    private static List<string> PartsOnlyIn(List<LayerInfo> nodes, List<LayerInfo> others) =>
        [.. nodes.Except(others, new CompareModelInfo()).Where(node => node is { isExist: true, isLeafNode: true }).Select(node => node.name)];
}
