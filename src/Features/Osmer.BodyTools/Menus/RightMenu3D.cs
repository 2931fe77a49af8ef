/*
 * Keeps a current layer number for each body system and shows it as a ring in a LayerBar. A plus
 * or minus goes through Step, which changes the number, tells the view which parts to show or
 * hide, refreshes the layer tree and, for a user's step, records it for undo. SetLevels instead
 * moves only numbers and rings, for a reset, a restored state or parts that are already shown. The
 * definitions and the items share one order, and their common index, called place, ties callbacks,
 * messages and undo records together.
 */
using Osmer.Ui;

namespace Osmer.BodyTools;

/// <summary>The menu of a scene that takes the body's systems off and puts them on again, a layer at a time.</summary>
public sealed class RightMenu3D : BaseModelFunction, IBroughtBack
{
    private const int PanelOrder = 10;

    private readonly MenuType menuType;
    private readonly bool isShownAtStart;
    private readonly List<OsmerRightMenuDefinition> InitRmListDefinition;
    private readonly List<LayerItem> RightMenuItemComList = [];
    private UIGcomponentAgent? currentGcomponent;
    private LayerBar? bar;
    /// <summary>
    /// A snapshot of the current layer numbers, in the order of the definitions. NoteLevels
    /// replaces the array and doesn't write into it, so one handed out earlier through Kept or Look
    /// keeps its values.
    /// </summary>
    private int[] levels = [];

    public RightMenu3D(BaseModelView mv, FunctionID fid, bool defaultEventActive, MenuType type) : base(mv, fid, defaultEventActive)
    {
        (menuType, isShownAtStart) = (type, defaultEventActive);
        // A scene without menus gets an empty list, so the loops and lookups by place find
        // nothing.
        InitRmListDefinition = OsmerRightMenuDefined.GetInstance().GetRightMenusByNounNo(GetScene().SceneNoun) ?? [];
    }

    /// <summary>Only the first kind has the button of the layer tree.</summary>
    public enum MenuType
    {
        /// <summary>
        /// The order counts: the number of the kind is used as the page index of the ModelOrAcu
        /// controller.
        /// </summary>
        Layer,
        noLayer,
        EmptyLayer,
    }

    /// <summary>Hides the button of the layer tree whatever the kind.</summary>
    public bool isEnableRightMenuBtn { get; init; }

    /// <summary>The rings, and the place of the system that has minus and plus beside it; -1 when none has.</summary>
    public override object? Kept
    {
        get => (levels, bar?.OpenItem is { } item ? RightMenuItemComList.IndexOf(item) : -1);
        set
        {
            if (value is not (int[] rings, int place)) return;
            SetLevels(rings);
            // A place of -1 finds no item, so minus and plus stay closed.
            if (RightMenuItemComList.ElementAtOrDefault(place) is { } item) OpenItem(item);
        }
    }

    /// <summary>A ring stays where the user has set it, also around a selected part that is still shown.</summary>
    object IBroughtBack.Look => levels;

    public override void Init()
    {
    }

    public override void UiInstance(bool isHorizontal)
    {
        currentGcomponent = UiManager.CreateGcomponentAgent(
            this, LayerBar.Package, LayerBar.ComponentName(isHorizontal), isShownAtStart,
            isHorizontal ? UIDisplayArea.Bottom : UIDisplayArea.Right, isHorizontal ? SortOrder.WayOut : PanelOrder, isHorizontal ? AnchorPoint.Null : AnchorPoint.UP_Right);
        bar = new LayerBar(currentGcomponent.TargetPanel, isHorizontal);
        foreach (var (place, entry) in InitRmListDefinition.Index())
        {
            var item = bar.Add(entry.RmId, entry.RmName, entry.IconUrl);
            item.Clicked = () => OpenItem(item);
            item.Stepped = by => Step(place, by > 0, true);
            // The item has to be in the list before its ring is updated, because the update looks
            // it up by place and does nothing when it is missing.
            RightMenuItemComList.Add(item);
            UpdateRightMenuItemUiState(place);
        }

        bar.Content.RequireController("ModelOrAcu").SelectedIndex = (int)menuType;
        Bind(bar.Home, FunctionID.ExitFunction, ShowHomeBackWindow);
        Bind(bar.Content.Find("tree/Layer"), FunctionID.Layer, LayerBtnClickAction);
        bar.ShowEnds(Has(FunctionID.ExitFunction), menuType == MenuType.Layer && !isEnableRightMenuBtn);
        MultiLanguageSystem.Instance.AddUpdateListener(TakeLanguage);
        // Watches the numbers once a frame, so code that changes them needn't refresh the snapshot
        // itself.
        Tick.AddFrameLateInvoke(NoteLevels);
        osmer_log.osmer_write_log("加载右侧菜单");
    }

    public override void UiDisplay(bool visible)
    {
        // Minus and plus are closed on showing as well as on hiding.
        AnyKeyProcess();
        if (visible) currentGcomponent?.Show();
        else currentGcomponent?.Hide();
    }

    public override void UiDispose()
    {
        EventController.Instance.ClearAnyTouchEvent();
        MultiLanguageSystem.Instance.RemoveUpdateListener(TakeLanguage);
        Tick.RemoveFrameLateInvoke(NoteLevels);
        bar?.Dispose();
    }

    public override void ReceiveMessage(FunctionID source, SceneMessageCMD cmd, object? para)
    {
        base.ReceiveMessage(source, cmd, para);
        switch (cmd)
        {
            case SceneMessageCMD.CancelSelect:
                AnyKeyProcess();
                break;
            case SceneMessageCMD.UnDo when para is EventRecord { data: RightMenu3DBackEvent step }:
                Undo(step);
                break;
            case SceneMessageCMD.ReDo when para is EventRecord { data: RightMenu3DBackEvent step }:
                Redo(step);
                break;
            case SceneMessageCMD.SetAcu3DRightMenuState when para is string text && Json.ParseObject(text)?.GetValue("state") is { } state:
                UiDisplay(state.ToString().ToBool());
                break;
            case SceneMessageCMD.SetSystemLevel when para is SystemLevel wanted:
                // An explicit place wins over the menu id. An unknown id gives -1, which StepTo
                // ignores.
                StepTo(wanted.Place ?? InitRmListDefinition.FindIndex(entry => entry.RmId == wanted.RmId), wanted.Level);
                break;
            case SceneMessageCMD.ShowPouMian:
                UiDisplay(false);
                break;
            // Other views leave the menu hidden after ShowPouMian has hidden it.
            case SceneMessageCMD.ClosePouMian when ModelView is IAcuAnatomyView { AnatomyFlag: true }:
                UiDisplay(true);
                break;
            case SceneMessageCMD.RefreshRightMenuByModelNames when para is IEnumerable<string> names:
                RefreshRightMenuByModelNames(names);
                break;
        }
    }

    public override void Reset()
    {
        ResetMenu();
        // In these scenes the menu is hidden again after every reset, and another message has to
        // bring it back.
        if (ModelView.vevaNoun.sceneType is "ACU" or "ANATOMY_TRAIN") UiDisplay(false);
    }

    /// <summary>
    /// The name must equal the current RmName, which changes with the language. An unknown name
    /// gives place -1, and Step then changes no layer.
    /// </summary>
    [Offered]
    public void AddClick(string name, bool UserClick) => Step(InitRmListDefinition.FindIndex(entry => entry.RmName == name), true, UserClick);

    [Offered]
    public void MinuClick(string name, bool UserClick) => Step(InitRmListDefinition.FindIndex(entry => entry.RmName == name), false, UserClick);

    /// <summary>
    /// Undo replays the same layer in the opposite direction, with the parts that the record holds.
    /// </summary>
    public void Undo(RightMenu3DBackEvent e) => Replay(e, !e.ActionAdd);

    public void Redo(RightMenu3DBackEvent e) => Replay(e, e.ActionAdd);

    /// <summary>Every ring goes back to where it began.</summary>
    public void ResetMenu()
    {
        SetLevels(entry => entry.InitLayerNo);
        AnyKeyProcess();
    }

    /// <summary>Sets each ring to the outermost layer that one of these shown parts lies in.</summary>
    public void RefreshRightMenuByModelNames(IEnumerable<string> names)
    {
        // In an anatomy view the names are first stripped by GetModelNameNoPrefix, because
        // PartLayers looks them up in the table of submodels and passes over unknown ones.
        var layers = PartLayers.Outermost(ModelView is AnatomyModelView view ? names.Select(view.GetModelNameNoPrefix) : names);
        // The ring counts positions in the layer list, not layer numbers: with layers "1", "3",
        // "5", an outermost layer of 3 is at index 1 and gives ring 2. A layer that isn't listed
        // gives -1 + 1 = 0, as does a system without any of the parts.
        SetLevels(entry => layers.TryGetValue(entry.RmId, out var layer) ? entry.LayerStrList.IndexOf(CellText.Of(layer)) + 1 : 0);
    }

    void IBroughtBack.BringBack(object look)
    {
        // Only numbers and rings are set back here; no message to show or hide parts goes out.
        if (look is int[] earlier) SetLevels(earlier);
    }

    public void UpdateRightMenuItemUiState(int i) =>
        RightMenuItemComList.ElementAtOrDefault(i)?.Show(InitRmListDefinition[i].NowLayerNo, InitRmListDefinition[i].TotalLayer);

    /// <summary>Closes minus and plus.</summary>
    public void AnyKeyProcess() => bar?.Close();

    public void LayerBtnClickAction() => SendMessageInModelView(FunctionID.Layer, SceneMessageCMD.OpenLayer);

    public void ShowHomeBackWindow() => SendMessageInModelView(FunctionID.ExitFunction, SceneMessageCMD.ExitCurrentState);

    private bool Has(FunctionID id) => ModelView.Functions.Exists(function => function.Id == id);

    /// <summary>
    /// The button is disabled when the view has no function to receive its message. The first
    /// handler closes minus and plus, and the action is added after it.
    /// </summary>
    private void Bind(UiObject? button, FunctionID receiver, Action action)
    {
        if (button is null) return;
        button.Enabled = Has(receiver);
        button.OnClick.Set(AnyKeyProcess);
        button.OnClick.Add(action);
    }

    private void OpenItem(LayerItem item)
    {
        bar!.Open(item);
        // Registers the closing of minus and plus with the touch controller; UiDispose clears that
        // registration.
        EventController.Instance.SetAnyTouchEvent(currentGcomponent!.TargetPanel, AnyKeyProcess);
        osmer_log.osmer_write_log(item.Button.Title);
    }

    private void Replay(RightMenu3DBackEvent step, bool isAdd)
    {
        // Puts the number where it stood before the step, whatever it is now, so that Step arrives
        // at the recorded layer. For layer 3, adding starts from 2 and ends at 3, while removing
        // starts from 3 and ends at 2.
        InitRmListDefinition[step.Item].NowLayerNo = isAdd ? step.Layer - 1 : step.Layer;
        Step(step.Item, isAdd, false, step.Parts);
    }

    /// <param name="changed">What a step to be done again had shown or hidden. Without it, all of the layer that looks otherwise by now.</param>
    private void Step(int place, bool isAdd, bool isByUser, IReadOnlyList<string>? changed = null)
    {
        // After a user's own step minus and plus stay open for the next tap.
        if (!isByUser) AnyKeyProcess();
        if (InitRmListDefinition.ElementAtOrDefault(place) is not { } entry) return;
        osmer_log.osmer_write_log((isAdd ? "按下加号：" : "按下减号：") + entry.RmName);
        // Layers count from 1 and the number says how many are on. At 2 of 5, a plus concerns
        // layer 3 and a minus layer 2. A plus at 5 gives 6 and a minus at 0 gives 0, and both are
        // refused below.
        var layer = isAdd ? entry.NowLayerNo + 1 : entry.NowLayerNo;
        if (layer < 1 || layer > entry.TotalLayer) return;

        entry.NowLayerNo += isAdd ? 1 : -1;
        // Without given parts, only those that still have to change are sent: hidden ones for a
        // plus, shown ones for a minus. This has to be read before the message goes out.
        List<string> parts = [.. changed ?? entry.OsmerRightMenuDataDefinitions[layer - 1].ModelNameList.Where(name => IsShown(name) != isAdd)];
        SendMessageInModelView(ModelView.Id, isAdd ? SceneMessageCMD.DisplayModelsInView : SceneMessageCMD.HideModelsInView, parts);
        SendMessageInModelView(FunctionID.Layer, SceneMessageCMD.RefreshLayerMenuUiState, parts);
        UpdateRightMenuItemUiState(place);
        // Replayed and programmed steps end here; recording them would add new undo entries while
        // old ones are being replayed.
        if (!isByUser) return;
        // The selected parts stay as they are.
        var step = new RightMenu3DBackEvent(isAdd, entry.RmName, place, layer, [.. parts.Where(name => IsShown(name) == isAdd)]);
        var record = new EventRecord((int)Id, isAdd ? "+" : "-", step);
        SendMessageInModelView(FunctionID.All_Exclude_Myself, SceneMessageCMD.RecordOneEvent, record);
    }

    /// <summary>
    /// In a view of another type every part counts as hidden.
    /// </summary>
    private bool IsShown(string name) => ModelView is AnatomyModelView view && view.IsShown(name);

    private void StepTo(int place, int level)
    {
        if (InitRmListDefinition.ElementAtOrDefault(place) is not { } entry) return;
        // The clamp keeps the target within reach, since Step refuses to go past either end and
        // the loop would then not finish. Going from 1 to 4 makes three steps, each sending its
        // own layer's parts, and none is recorded for undo.
        level = Math.Clamp(level, 0, entry.TotalLayer);
        while (entry.NowLayerNo != level) Step(place, entry.NowLayerNo < level, false);
    }

    private void NoteLevels()
    {
        // A new array is made only when a number differs, so an unchanged menu keeps the same one
        // from frame to frame.
        if (!InitRmListDefinition.Select(entry => entry.NowLayerNo).SequenceEqual(levels)) levels = [.. InitRmListDefinition.Select(entry => entry.NowLayerNo)];
    }

    private void SetLevels(int[] earlier)
    {
        // An array of another length belongs to a different set of systems and is ignored.
        if (earlier.Length == InitRmListDefinition.Count) SetLevels(entry => earlier[InitRmListDefinition.IndexOf(entry)]);
    }

    /// <summary>
    /// Sets every number and ring without stepping, so parts, layer tree and undo records are left
    /// untouched.
    /// </summary>
    private void SetLevels(Func<OsmerRightMenuDefinition, int> levelOf)
    {
        foreach (var (place, entry) in InitRmListDefinition.Index())
        {
            entry.NowLayerNo = levelOf(entry);
            UpdateRightMenuItemUiState(place);
        }
    }

    /// <summary>
    /// The definition's name is renewed along with the title, because AddClick and MinuClick search
    /// by it and undo records carry it. An id without an entry gets an empty title.
    /// </summary>
    private void TakeLanguage()
    {
        foreach (var (entry, item) in InitRmListDefinition.Zip(RightMenuItemComList))
            item.Button.Title = entry.RmName = OsmerRightMenuDefined.GetInstance().GetMenuInfo(entry.RmId)?.RmName ?? "";
    }
}
