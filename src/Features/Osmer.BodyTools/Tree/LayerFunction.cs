using Newtonsoft.Json.Linq;
using Osmer.Module;

namespace Osmer.BodyTools;

/// <summary>Owns the layer tree of a view: reads it, keeps it in step with the parts, and opens and closes its panel.</summary>
public sealed class LayerFunction : BaseModelFunction, ILayerTree
{
    private readonly bool _defaultEventActive;
    private UIPanelProxy? _currentUiPanelProxy;
    private Action? OnCloseBack;

    public LayerFunction(BaseModelView mv, FunctionID fid, bool defaultEventActive) : base(mv, fid, defaultEventActive)
    {
        _defaultEventActive = defaultEventActive;
        selectGroup = new LayerStateGroup(this);
        Commands = new LayerCommands(this, (AnatomyModelView)mv);
    }

    public event Action? onRefreshUI;

    /// <summary>The tree has taken the place of the scene's pages.</summary>
    public bool IsOpen { get; private set; }

    public LayerStateGroup selectGroup { get; }

    public LayerCommands Commands { get; }

    /// <summary>The root; none until the tree is first opened.</summary>
    public LayerInfo? allMenuDatas { get; private set; }

    /// <summary>The names of the opened groups, while the tree is open.</summary>
    public override object? Kept
    {
        get => IsOpen ? Groups.Where(group => group.isExpend).Select(group => group.name).ToArray() : null;
        set
        {
            if (value is not string[] opened) return;
            EnterPanel(null);
            foreach (var group in Groups) group.isExpend = opened.Contains(group.name);
            RefreshUI();
        }
    }

    private IEnumerable<LayerInfo> Groups => allMenuDatas?.Groups() ?? [];

    IReadOnlyDictionary<string, Model> ILayerTree.Parts => ModelView.CurrentModelData;

    Model? ILayerTree.FindPart(string name) => ModelView.GetModelByName(name);

    public override void Init()
    {
    }

    public override void UiInstance(bool isHorizontal) =>
        _currentUiPanelProxy = UiManager.CreateUComponentAgent<LayerPanel>(this, this, _defaultEventActive, UIDisplayArea.Null, -1);

    /// <summary>Listens later than the information panel, which returns to a single part at a change of language.</summary>
    public override void WaitForUIInstanceAndDataLoad() => MultiLanguageSystem.Instance.AddUpdateListener(Commands.TellChosenAgain);

    public override void UiDispose() => MultiLanguageSystem.Instance.RemoveUpdateListener(Commands.TellChosenAgain);

    public override void UiDisplay(bool visible)
    {
        if (visible) _currentUiPanelProxy?.Show(isEvent: true, isReset: true, isResume: false);
        else _currentUiPanelProxy?.Hide(isEvent: true, isOpenPanel: false);
    }

    /// <summary>A scene that is covered or left takes its tree along, or it would come back with pages that nobody can touch.</summary>
    public override void Close()
    {
        base.Close();
        if (IsOpen) ExitPanel();
    }

    public override void ReceiveMessage(FunctionID source, SceneMessageCMD cmd, object? para)
    {
        base.ReceiveMessage(source, cmd, para);
        switch (cmd)
        {
            case SceneMessageCMD.OpenLayer:
                EnterPanel(null);
                break;
            case SceneMessageCMD.UnDo when para is EventRecord { data: LayerBackEvent step }:
                Commands.Undo(step);
                break;
            case SceneMessageCMD.ReDo when para is EventRecord { data: LayerBackEvent step }:
                Commands.Redo(step);
                break;
            // A closed tree catches up when it opens.
            case SceneMessageCMD.Reset or SceneMessageCMD.RefreshLayerMenuUiState
                or SceneMessageCMD.SingleSelectModelRMUpdate or SceneMessageCMD.MultiSelectModelRMUpdate when IsOpen:
                SetCurrentLayerBySubmodel();
                break;
            case SceneMessageCMD.RecoveryParentModelsMenu when para is ModelsSelectBackEvent choice:
                Commands.TellGroup(choice.ParentModelName);
                break;
        }
    }

    /// <summary>Opens the tree in place of the scene's pages; one that can't be read changes nothing, and the user hears of it.</summary>
    public void EnterPanel(Action? CloseBack)
    {
        if ((allMenuDatas ??= LayerTreeFile.Read(this)) is null) return;
        (IsOpen, OnCloseBack) = (true, CloseBack);
        UiManager.SetGlobalZUIKActive(false);
        VexaMessageManager.Instance?.SendMessageToRn(ReactMessage.SceneInnerMessage.OpenLayerPanel, "");
        SetCurrentLayerBySubmodel();
        UiDisplay(true);
    }

    public void ExitPanel()
    {
        IsOpen = false;
        UiManager.SetGlobalZUIKActive(true);
        UiDisplay(false);
        OnCloseBack?.Invoke();
        VexaMessageManager.Instance?.SendMessageToRn(ReactMessage.SceneInnerMessage.CloseLayerPanel, "");
    }

    public void DisposePanel()
    {
        allMenuDatas = null;
        selectGroup.currentShowItems.Clear();
    }

    public void RefreshUI() => onRefreshUI?.Invoke();

    /// <summary>Brings the whole tree in line with the view.</summary>
    public void SetCurrentLayerBySubmodel()
    {
        allMenuDatas?.FollowView();
        RefreshUI();
    }

    /// <summary>Brings the row of one part, and the groups above it, in line with that part.</summary>
    [Offered]
    public void DispatchSingleChildLogic(Model m)
    {
        allMenuDatas?.Leaves().FirstOrDefault(leaf => leaf.name == m.Entity.Name)?.DispatchFromChild(LayerInfo.StateOf(m));
        RefreshUI();
    }

    void ILayerTree.OnChangeNextState(LayerInfo info) => Commands.OnChangeNextState(info);

    void ILayerTree.OnSelectClicked(LayerInfo info) => Commands.OnSelectClicked(info);

    [Offered]
    public static void SendCancelSelectedMessageToRn() => VexaMessageManager.Instance?.SendMessageToRn(ReactMessage.SceneInnerMessage.ClickBlank, "");

    [Offered]
    public static void ReturnLayerParentInfoToRn(string name, JObject data_obj) =>
        VexaMessageManager.Instance?.SendMessageToRN(new VexaMessage(name, data_obj, reply => EngineLog.Write($"message : {reply}")));
}
