/*
 * Shows the rows of a layer tree whose owner is handed to Init. Changes only mark the panel stale;
 * OnLateUpdate then fetches the row list once and has the scroll view draw it through
 * LayerOperateItem. The panel listens to its owner until it is destroyed, but to the home key,
 * quitting and language changes only while enabled.
 */
using Osmer.BodyTools;
using Osmer.Ui;

namespace Osmer.Module;

/// <summary>Lists the open nodes of a layer tree; however often that changes, the rows are drawn once a frame, and only those in sight.</summary>
public sealed class LayerPanel : BasePanel
{
    /// <summary>
    /// The renderer looks rows up here by index, so it must be replaced before the scroll view is
    /// told to draw.
    /// </summary>
    private List<LayerInfo> lis = [];
    private UiList scrollView = null!;
    private bool isStale;
    private int partsSeen;
    private RoomFit? fit;

    public ILayerTree? ctrl { get; private set; }

    public override void Init(object? obj, bool isResume)
    {
        base.Init(obj, isResume);
        RefreshUI();
        // The same owner may come again; subscribing once more would leave a handler behind at
        // destruction.
        if (obj is not ILayerTree function || function == ctrl) return;
        ctrl = function;
        ctrl.onRefreshUI += RefreshUI;
    }

    public override void RefreshUI() => isStale = true;

    public override void OnBack() => ctrl?.ExitPanel();

    public void OnUnExpand()
    {
        // The root's own flag has no effect on the list, so the top groups keep their rows.
        ctrl?.allMenuDatas?.Collapse();
        RefreshUI();
    }

    protected override void BaseAwake()
    {
        base.BaseAwake();
        scrollView = (UiList)PanelRect.Of(Entity.FindDeep("ScrollView")!).Node;
        scrollView.ItemRenderer = (index, row) => LayerOperateItem.Init((UiComponent)row, lis[index]);
        Bind("Title/Cancel", OnBack);
        Bind("Bottom/Back", OnBack);
        Bind("Bottom/Close", OnUnExpand);
    }

    protected override void BaseOnEnable()
    {
        base.BaseOnEnable();
        fit = RoomFit.Of(World);
        fit?.IsBesidePanel = true;
        SystemManager.OnHomeBack += OnBack;
        // Later nothing could be shown in its place.
        World.Quitting += OnBack;
        // Captions are looked up at drawing, so a redraw is enough to change their language.
        MultiLanguageSystem.Instance.AddUpdateListener(RefreshUI);
    }

    protected override void BaseOnDisable()
    {
        fit?.IsBesidePanel = false;
        SystemManager.OnHomeBack -= OnBack;
        World.Quitting -= OnBack;
        MultiLanguageSystem.Instance.RemoveUpdateListener(RefreshUI);
        base.BaseOnDisable();
    }

    protected override void BaseOnDestroy()
    {
        ctrl?.onRefreshUI -= RefreshUI;
        // In LayerFunction this drops the tree, so the next opening reads it again.
        ctrl?.DisposePanel();
        base.BaseOnDestroy();
    }

    protected override void OnLateUpdate()
    {
        // Parts that were still loading when the tree opened get their rows.
        if (ctrl is not null && ctrl.Parts.Count != partsSeen)
        {
            partsSeen = ctrl.Parts.Count;
            ctrl.allMenuDatas?.FollowView();
            // FollowView updates the nodes without raising onRefreshUI, so the redraw has to be
            // asked for here.
            isStale = true;
        }

        // Without an owner the mark stays set, and the first draw follows once there is one.
        if (!isStale || ctrl is null) return;
        isStale = false;
        lis = ctrl.modelList;
        // With 12 rows before and after, only their content can differ, so they are refreshed;
        // otherwise the new count is set.
        if (scrollView.ItemCount == lis.Count) scrollView.RefreshItems();
        else scrollView.ItemCount = lis.Count;
    }

    private void Bind(string path, Action action) => Entity.Find("LayerGroup/" + path)!.Get<PanelButton>()!.OnClick.Set(action);
}
