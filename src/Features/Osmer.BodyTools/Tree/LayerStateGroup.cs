namespace Osmer.BodyTools;

/// <summary>Keeps which nodes of a layer tree are selected.</summary>
public sealed class LayerStateGroup(LayerFunction layerFunction)
{
    /// <summary>In the order in which they were selected.</summary>
    public List<LayerInfo> currentShowItems { get; } = [];

    /// <summary>A click on a name; in single selection it selects that node alone, whatever was asked.</summary>
    public void Select(LayerInfo info, bool isSelect, bool isMultiType)
    {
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

    /// <summary>The names of the parts that the view has below a node, in the tree's order.</summary>
    public static IEnumerable<string> GetChildrenNames(LayerInfo info) =>
        !info.isExist ? [] : info.isLeafNode ? [info.name] : info.children.SelectMany(GetChildrenNames);
}
