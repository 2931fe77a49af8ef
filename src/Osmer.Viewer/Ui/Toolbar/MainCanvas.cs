/*
 * Builds the buttons of the main screen for one layout and ties each, by its name in the panel, to
 * the toolbar or to a feature. The constructor makes two panels and sends the buttons through
 * Bind, which notes them in order and keeps a condition for those that depend on something. Other
 * methods then show, enable or grey them. When the layout changes, TakeOver copies the state of
 * the other canvas by pairing buttons by position, so both layouts must bind the same buttons in
 * the same order.
 */
using Osmer.Ui;
using Osmer.Viewer.Leaving;
using Osmer.Viewer.Requests;
using Osmer.Viewer.Scene;

namespace Osmer.Viewer.Ui;

/// <summary>The buttons and panels of the main screen in one layout, tied to the toolbar.</summary>
public sealed class MainCanvas
{
    /// <summary>Below every module.</summary>
    private const int Order = -1;

    /// <summary>These need the finger for themselves, and the drawing doesn't outlast brush mode. Behind whatever fills the screen it waits.</summary>
    private static readonly string[] EndBrushMode = ["Button-Cursor", "Button-QuickHide", "Button-PaintMap", "Button-Split", "Button-LeftMenu", "Button-Mark"];

    /// <summary>
    /// In the order of binding, which TakeOver relies on. A button bound in one layout only would
    /// shift all pairs after it.
    /// </summary>
    private readonly List<PanelButton> buttons = [];
    /// <summary>
    /// The conditions are asked anew at each GreyWhatIsMissing; buttons without one aren't listed.
    /// </summary>
    private readonly List<(PanelButton Button, Func<bool> IsThere)> ofFeatures = [];
    private readonly PanelButton toolsButton;
    private readonly bool isHorizontal;

    internal MainCanvas(Entity parent, bool isHorizontal, UIFunction toolbar)
    {
        this.isHorizontal = isHorizontal;
        Root = Make("MainCanvas", isHorizontal, parent);
        Canvas_publicTools = Make("PublicTools", isHorizontal, parent);
        Canvas_publicTools.SetActive(false);
        // Both panels must exist before the first Find, which searches Root and then
        // Canvas_publicTools.
        ToolsGO = Find("Tools");
        // Not kept here, because its constructor registers it for HideFadeController.Instance. Its
        // buttons aren't in the list, so TakeOver doesn't copy them.
        if (isHorizontal) _ = new HideFadeController(Find("HideFade"), toolbar);
        // The order counts: ClearView shows the first while the interface is visible and the
        // second while it is hidden.
        ClearButton = Find("Clear").AddComponent(new ClearBtnState { btnStates = [Find("Button-Clear"), Find("Button-ShowUI")] });
        foreach (var look in ClearButton.btnStates) look.Get<PanelButton>()!.OnClick.Add(() => toolbar.ClearUIBtnClick(ClearButton));

        var features = ToolbarFeatures.Current;
        // Asked once for the panel of the current layout; the answer then holds as long as this
        // canvas.
        var hasCursor = UIManager.Ui.Panels.Has(CursorModePanelCtrl.Instance.GetPanelName());
        Button_model = Bind("Button-model", toolbar.SelectModelBtnClick).Entity;
        var search = Bind("Button-Search", toolbar.OpenSearch, () => ToolbarFeatures.HostSearches || SceneFeatures.Current.CanOpen<SearchRequest>());
        button_brush_main = Bind("Button-Brush", () => toolbar.EnterOrExitprintingModel(!toolbar.IsBrushMode), () => features.Pens is not null).Entity;
        // The choice is made at each press, not at binding, which is what makes the button a
        // switch.
        CursorBtn = Bind("Button-Cursor", () => (toolbar.isCursor ? (Action)toolbar.HideCursorMode : toolbar.ShowCursorMode)(), () => hasCursor);
        QuickHideBtn = Bind("Button-QuickHide", toolbar.OpenQuickHide);
        ResetBtn = Bind("Button-Reset", toolbar.ResetModel);
        toolsButton = Bind("Button-Tools", toolbar.ChangeTools);
        RecoverBtn = Bind("Button-Recover", toolbar.BackLastStep);
        // Nothing in this class enables it again except TakeOver, which copies the state from the
        // other layout.
        RecoverBtn.Interactable = false;
        Button_Cut = Bind(MainTool.Cut, toolbar.OpenCutting);
        Button_Setting = Bind("Button-Setting", toolbar.SendSettingToRn).Entity;
        Bind("Button-Help", toolbar.SendHelpToRn);
        Bind(MainTool.Share);
        Bind(MainTool.AR, toolbar.ARBtnClick);
        Button_PaintMap = Bind(MainTool.PaintMap, toolbar.OnPaintMapEnterClick);
        (splitBtn, labelBtn, bookMarkBtn, PainMapSaveBtn) = (Bind(MainTool.Split), Bind(MainTool.Label), Bind(MainTool.BookMark), Bind(MainTool.PaintMapSave));
        (rightMenuButton, leftMenuButton) = (Bind(MainTool.RightMenu).Entity, Bind(MainTool.LeftMenu).Entity);
        (Button_Mark, Button_BookSave) = (Bind(MainTool.Mark).Entity, Bind(MainTool.BookSave).Entity);
        vevaNeedHideBtn = [Button_model, search.Entity];
        Bind(MainTool.Home);
        BindPublicTools(toolbar);
        // From here on buttons are shown and hidden, so all of them must be bound before.
        OfferLabels();
        if (InitConfigHandler.currApp == business.somatrix) InitVeloMarMenu();
        else InitAnatomyZentorMenu();
    }

    public Entity Root { get; }

    /// <summary>Back, pen and reset over a sub view; whoever opens one shows it.</summary>
    public Entity Canvas_publicTools { get; }

    /// <summary>The second column, which "More" opens.</summary>
    public Entity ToolsGO { get; }

    public ClearBtnState ClearButton { get; }

    /// <summary>The buttons that the views of sports anatomy do without.</summary>
    public IReadOnlyList<Entity> vevaNeedHideBtn { get; }

    public Entity Button_model { get; }
    public Entity button_brush_main { get; }
    public Entity rightMenuButton { get; }
    public Entity leftMenuButton { get; }
    public Entity Button_Mark { get; }
    public Entity Button_BookSave { get; }
    public Entity Button_Setting { get; }
    public PanelButton CursorBtn { get; }
    public PanelButton QuickHideBtn { get; }
    public PanelButton ResetBtn { get; }
    public PanelButton RecoverBtn { get; }
    public PanelButton splitBtn { get; }
    public PanelButton labelBtn { get; }
    public PanelButton bookMarkBtn { get; }
    public PanelButton Button_Cut { get; }
    public PanelButton Button_PaintMap { get; }
    public PanelButton PainMapSaveBtn { get; }

    /// <summary>All of it but the clear-UI button.</summary>
    internal IEnumerable<Entity> uiList => new[] { "Button-Home", "Ground", "Upper", "Lower", "Tools", "HideFade" }.Select(Root.FindDeep).OfType<Entity>();

    internal void ShowTools(bool isOpen)
    {
        ToolsGO.SetActive(isOpen);
        toolsButton.Drawn.Selected = isOpen;
    }

    internal void ShowCutResult(bool active)
    {
        if (InitConfigHandler.currApp != business.somatrix) return;
        // With false all four come on without a question whether their feature is there, so
        // GreyWhatIsMissing has to run afterwards.
        foreach (var button in new[] { Button_PaintMap, Button_Cut, labelBtn, PainMapSaveBtn }) button.Interactable = !active;
    }

    /// <summary>
    /// Covers splitBtn too, which the name doesn't say.
    /// </summary>
    internal void SetCursorAndQuickHideUsage(bool isUse) => splitBtn.Interactable = CursorBtn.Interactable = QuickHideBtn.Interactable = isUse;

    internal void InitVeloMarMenu()
    {
        Show(false, Button_model, bookMarkBtn.Entity);
        Show(true, Button_Mark, Button_BookSave, CursorBtn.Entity);
    }

    internal void InitAnatomyZentorMenu()
    {
        // Reverses InitVeloMarMenu except for CursorBtn, which stays as it was.
        Show(true, Button_model, bookMarkBtn.Entity);
        Show(false, Button_Mark, Button_BookSave);
    }

    /// <summary>
    /// The comparison is exact: "MODELS" shows the button, any other text or null hides it.
    /// </summary>
    internal void InitTopToolsOnModels(string sceneType) => Show(sceneType == "MODELS", Button_Setting);

    /// <summary>Whoever has made them usable: a button must not look ready and do nothing.</summary>
    internal void GreyWhatIsMissing()
    {
        // Only ever switches off. A button whose feature turns up later has to be enabled
        // elsewhere.
        foreach (var (button, isThere) in ofFeatures)
            if (button.Interactable && !isThere()) button.Interactable = false;
    }

    /// <summary>Becomes as the canvas of the other layout was left.</summary>
    internal void TakeOver(MainCanvas other)
    {
        // Reads ActiveSelf because ScreenChange has already hidden the holder of the other canvas,
        // so nothing in it is active in the hierarchy any more.
        foreach (var (own, theirs) in buttons.Zip(other.buttons))
        {
            own.Entity.SetActive(theirs.Entity.ActiveSelf);
            (own.Interactable, own.Drawn.Selected) = (theirs.Interactable, theirs.Drawn.Selected);
        }

        Root.SetActive(other.Root.ActiveSelf);
        Canvas_publicTools.SetActive(other.Canvas_publicTools.ActiveSelf);
        ShowTools(other.ToolsGO.ActiveSelf);
        // Must follow the loop, which has copied the label button from the other layout: coming
        // from landscape it is shown, and portrait has to hide it again.
        OfferLabels();
    }

    private static Entity Make(string name, bool isHorizontal, Entity parent)
    {
        // Below its parent only later: that is out of sight, where no button comes to life.
        var panel = UIManager.Ui.Panels.Create(name + (isHorizontal ? "H" : "V"));
        panel.Get<PanelCanvas>()!.SortingOrder = Order;
        panel.SetParent(parent);
        return panel;
    }

    private static void Show(bool isShown, params Entity[] parts)
    {
        foreach (var part in parts) part.SetActive(isShown);
    }

    /// <summary>
    /// Both steps lie in the callback, so they wait until AskBeforeWiping calls it. Brush mode ends
    /// first, and the action finds the pens closed.
    /// </summary>
    private static void WithoutPens(Action action) => UnsavedWork.Current.AskBeforeWiping(() =>
    {
        ViewerContext.Current.Neighbours.Toolbar.LeaveBrushMode();
        action();
    });

    /// <summary>The portrait layout shows labels, but has no tools to pin them.</summary>
    private void OfferLabels() => Show(isHorizontal, labelBtn.Entity);

    private void BindPublicTools(UIFunction toolbar)
    {
        Bind("Public-Back", () => VexaMessageManager.Instance?.ReactToPcMessage(ReactMessage.SceneReactMessage.back, ""));
        // Pen and reset do the same as on the main canvas, under names of their own, since Find
        // needs a distinct name for each button.
        Bind("Public-Brush", () => toolbar.EnterOrExitprintingModel(!toolbar.IsBrushMode), () => ToolbarFeatures.Current.Pens is not null);
        Bind("Public-Reset", toolbar.ResetModel);
    }

    /// <summary>
    /// The name comes from the enum: MainTool.Cut gives "Button-Cut". Renaming a member therefore
    /// breaks the search in the panel, and for Split, PaintMap, LeftMenu and Mark also the match
    /// with EndBrushMode. An action given here replaces Run, but the tool must still be in Tools or
    /// the button is greyed.
    /// </summary>
    private PanelButton Bind(MainTool tool, Action? action = null) =>
        Bind($"Button-{tool}", action ?? (() => ToolbarFeatures.Current.Run(tool)), () => ToolbarFeatures.Current.Tools.ContainsKey(tool));

    private PanelButton Bind(string name, Action action, Func<bool>? isThere = null)
    {
        var button = Find(name).Get<PanelButton>()!;
        button.OnClick.Add(EndBrushMode.Contains(name) ? () => WithoutPens(action) : action);
        buttons.Add(button);
        if (isThere is not null) ofFeatures.Add((button, isThere));
        return button;
    }

    /// <summary>
    /// Throws while the canvas is being built, so a button missing from a panel shows at once and
    /// not at a press.
    /// </summary>
    private Entity Find(string name) =>
        Root.FindDeep(name) ?? Canvas_publicTools.FindDeep(name) ?? throw new UiFormatException($"The panel {Root.Name} has no '{name}'.");
}
