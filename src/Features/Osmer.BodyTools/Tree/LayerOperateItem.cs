/*
 * Fills one row of the layer panel from a node and wires its three buttons. The panel's list calls
 * Init for each row it draws; clicks on the caption and the eye go to the tree's owner, while
 * opening and closing a group is done here on the node itself.
 */
using Osmer.Ui;

namespace Osmer.BodyTools;

/// <summary>Makes a row of the layer panel show a node and act on it.</summary>
internal static class LayerOperateItem
{
    private const float Indent = 32f;

    /// <summary>
    /// Sets each property on every call, also to false, because the same row may have shown another
    /// node before.
    /// </summary>
    public static void Init(UiComponent row, LayerInfo info)
    {
        var tree = info.LayerFunction;
        row.Name = info.name;
        row.Require<UiObject>("Bg").Visible = info.isSelected;
        // Depth 1 starts at the edge and depth 3 at 64; the root, at depth 0, has no row.
        row.Require<UiObject>("Space").Width = (info.parentNum - 1) * Indent;
        row.Require<UiObject>("ExpendSpace").Visible = info.isLeafNode;

        var expend = row.Require<UiButton>("ExpendToggle");
        (expend.Visible, expend.Selected) = (!info.isLeafNode, info.isExpend);
        expend.OnClick.Set(() => OnExpendClicked(info));

        var name = row.Require<UiButton>("Text");
        (name.Title, name.Selected) = (SideNames.WithSide(LabelOf(info), info.name), info.isSelected);
        name.OnClick.Set(() => tree.OnSelectClicked(info));

        var show = row.Require<UiButton>("ShowToggle");
        (show.Icon, show.Selected) = (IconOf(info.state), info.isSelected);
        show.OnClick.Set(() => tree.OnChangeNextState(info));
    }

    private static void OnExpendClicked(LayerInfo info)
    {
        // Closing also closes the groups inside, so opening again shows one level only.
        if (info.isExpend) info.Collapse();
        else info.isExpend = true;
        info.LayerFunction.RefreshUI();
    }

    private static string LabelOf(LayerInfo info)
    {
        var label = info.isLeafNode ? info.submodelInfo?.sm_ch_name : info.parentInfo?.ch_name;
        if (label is null && info.isLeafNode) osmer_log.error_log("Error分支+" + info.name);
        // A blank caption falls back to the node's name, just as a missing one does.
        return string.IsNullOrWhiteSpace(label) ? info.name : label;
    }

    private static string IconOf(MenuItemShow state) => state switch
    {
        MenuItemShow.show => "part-shown",
        MenuItemShow.mix => "part-partly",
        MenuItemShow.trans => "part-faded",
        _ => "part-hidden",
    };
}
