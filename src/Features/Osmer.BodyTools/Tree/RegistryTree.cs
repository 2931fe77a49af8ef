/*
 * Opens and closes the panel that shows the layer tree, and carries clicks on its nodes over to
 * the parts in the model registry. EnterPanel reads the tree once and keeps it; from then on
 * FollowView brings the nodes up to date with the view and raises onRefreshUI for the listeners.
 * openPanel holds the panel's name while it is open and is the one sign of being open, so
 * EnterPanel and ExitPanel each do nothing when called twice. What EnterPanel switches off or
 * subscribes to, ExitPanel has to undo.
 */
using Osmer.Module;

namespace Osmer.BodyTools;

/// <summary>The layer tree of the views without a scene: their left menu, which takes the place of the main toolbar while it is open.</summary>
internal sealed class RegistryTree : ILayerTree
{
    private string? openPanel;

    /// <summary>
    /// LayerStateGroup.Select ends with RefreshUI on the tree it was given, so a change of
    /// selection reaches the listeners of onRefreshUI through this object.
    /// </summary>
    public RegistryTree() => selectGroup = new LayerStateGroup(this);

    public event Action? onRefreshUI;

    public bool IsOpen => openPanel is not null;

    public LayerStateGroup selectGroup { get; }

    public LayerInfo? allMenuDatas { get; private set; }

    public IReadOnlyDictionary<string, Model> Parts => Registry.currentModelData;

    private static ModelControll Registry => ModelControll.instance!;

    private static Neighbours Neighbours => ViewerContext.Current.Neighbours;

    private static IStructureMessages? Messages => ToolbarFeatures.Current.Messages;

    public void EnterPanel()
    {
        // The read comes before any change to the toolbar, so a failed one leaves the view as it
        // was. allMenuDatas then stays null and the next call reads again.
        if (openPanel is not null || (allMenuDatas ??= LayerTreeFile.Read(this)) is null) return;
        Neighbours.Toolbar.SetMainCanvasActive(false);
        Messages?.HidePanelWithData();
        Tell(ReactMessage.SceneInnerMessage.OpenLayerPanel);
        UIManager.ShowModule(openPanel = UIManager.PanelNameOf<LayerPanel>(), this);
        FollowView();
        ModelClickController.OnSingleClickEvent += FollowTap;
        Tick.AddFrameLateInvoke(GiveWay);
    }

    public void ExitPanel()
    {
        if (openPanel is not { } panel) return;
        // Cleared before the calls below, so that a call that comes back here while the panel
        // closes returns at once.
        openPanel = null;
        ModelClickController.OnSingleClickEvent -= FollowTap;
        Tick.RemoveFrameLateInvoke(GiveWay);
        UIManager.HideModule(panel, isEvent: true);
        Neighbours.Toolbar.SetMainCanvasActive(true);
        Messages?.RevertPanelWithData();
        Tell(ReactMessage.SceneInnerMessage.CloseLayerPanel);
    }

    /// <summary>The nodes hold no parts, so they serve the next panel too.</summary>
    public void DisposePanel() => ExitPanel();

    public void RefreshUI() => onRefreshUI?.Invoke();

    public void OnChangeNextState(LayerInfo info)
    {
        var parts = PartsOf(info);
        RecordManager.instance?.SaveRecord();
        if (parts.Exists(part => part.isSeleted)) ModelClickController.instance?.singleClick(null);
        // A node in hide or mix gets all its parts shown; only a click that finds it in another
        // state hides them.
        Display(parts, info.state is MenuItemShow.hide or MenuItemShow.mix);
        FollowView();
    }

    /// <summary>One part is selected as by a tap, a group as a whole.</summary>
    public void OnSelectClicked(LayerInfo info)
    {
        var parts = PartsOf(info);
        // The parts are collected and the panel closed first, so FollowTap no longer listens when
        // the clicks below go out.
        ExitPanel();
        RecordManager.instance?.SaveRecord();
        ModelClickController.instance?.singleClick(null);
        Display(parts, isShown: true);
        // Exactly one loaded part counts as a tap, even if the node is a group. None at all goes
        // to SelectGroup with an empty list.
        if (parts is [var single]) ModelClickController.instance?.ModelSelect(single.Entity);
        else SelectGroup(info, parts);
        Neighbours.LittleMap.RefrashLittleMap();
    }

    private static void Tell(ReactMessage.SceneInnerMessage message) => VexaMessageManager.Instance?.SendMessageToRn(message, "");

    private static void SelectGroup(LayerInfo info, List<Model> parts)
    {
        ModelClickController.instance?.SetModelInfo([.. Registry.SelectModels(parts.Select(part => part.Entity.Name))]);
        if (info.parentInfo is { } group) Messages?.ShowGroup(group);
    }

    /// <summary>
    /// Leaves without a model drop out here, so the list can be shorter than the node's leaves, or
    /// empty.
    /// </summary>
    private static List<Model> PartsOf(LayerInfo info) => [.. info.Leaves().Select(leaf => leaf.model).OfType<Model>()];

    private void Display(List<Model> parts, bool isShown)
    {
        Registry.SetModelsVisible(parts, isShown);
        // The menu gets the names of all active parts in the registry, not just the changed ones,
        // so this has to follow SetModelsVisible.
        Neighbours.RightMenu.FollowParts([.. Parts.Where(part => part.Value.isActive).Select(part => part.Key)]);
    }

    private void FollowTap(Entity? tapped) => FollowView();

    private void FollowView()
    {
        allMenuDatas?.FollowView();
        RefreshUI();
    }

    /// <summary>The host may lay a scene over the view, or open the pens.</summary>
    private void GiveWay()
    {
        if (FrontView.OwnScene is not null || UIFunction.instance is { IsBrushMode: true }) ExitPanel();
    }
}
