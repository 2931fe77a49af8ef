/*
 * Builds the menu panel of the meridian module and turns presses into calls on KWTMCtrl, which
 * keeps the lines, points and markers. Open creates the panel, and OnCreated finds the buttons and
 * binds them. The module then fills the list through ClearRm and InitRMPic, whose entries answer
 * clicks by their index. The four layer buttons hold their own on/off state in Selected and pass
 * it on when pressed. OnUpdate polls what changes without an event, and OnDestroyed undoes the
 * registrations and brings the little figure back.
 */
using Osmer.Ui;

namespace Osmer.Acupuncture;

/// <summary>The menu of lines and the tools of the meridians in a view without a scene.</summary>
public sealed class KWTMUICtrl : Component
{
    /// <summary>
    /// Read once, so that the layout chosen at creation and the figure switched back at the end go
    /// by the same answer even if the window turns meanwhile.
    /// </summary>
    private readonly bool isHorizontal = UIManager.IsHorizontal;
    private UiList rightMenuParent = null!;
    private UiButton search = null!, GDFCFui = null!, BJDui = null!, JRui = null!, DMui = null!, JMui = null!, SJui = null!;

    /// <summary>
    /// Runs parallel to the children of rightMenuParent: a click's index is looked up here, so both
    /// must be filled and emptied together.
    /// </summary>
    public List<JLRightMenuUICtrl> jlRightMenuList { get; } = [];

    /// <summary>The muscles below the current point are on.</summary>
    public bool isShowJR => JRui.Selected;

    public bool isShowDM => DMui.Selected;

    public bool isShowJM => JMui.Selected;

    public bool isShowSJ => SJui.Selected;

    /// <summary>Holds the menu of lines.</summary>
    internal UiObject ACURm { get; private set; } = null!;

    /// <summary>Takes a list of points in its place.</summary>
    internal UiComponent PointMenu { get; private set; } = null!;

    internal UiButton zheDangYinCang { get; private set; } = null!;

    private static KWTMCtrl Module => KWTMCtrl.instance;

    /// <summary>Each start gets new ones, in the layout and the language of the moment.</summary>
    public static KWTMUICtrl Open() => UIManager.Ui.Panels.Create("CanvasMeridians", UIManager.UIParent).AddComponent<KWTMUICtrl>();

    public static void ClickHome()
    {
        // Outside the module's own scene type the host decides; inside it the bar asks for
        // confirmation, and nothing happens without an AcuController.
        if (PublicData.instance?.vevaNoun?.sceneType != ACUData.Type) BarHost.Send("clickHome");
        else if (AcuController.Instance is not null) ListeningBar.Current.Instance?.showConfirm();
    }

    [Offered]
    public static void ClickBack() => BarHost.Send("clickBack");

    public void ClearRm()
    {
        rightMenuParent.RemoveChildren(dispose: true);
        jlRightMenuList.Clear();
    }

    /// <summary>Adds the entry of the line that has this index in the set.</summary>
    public void InitRMPic(int num, string name, string label, string inner, string covering)
    {
        var button = (UiButton)rightMenuParent.AddItemFromPool();
        // Two numbers are at work: the argument is the line's index in the set, the property its
        // place in this menu. The first entry gets place 0, whatever its index in the set.
        var item = new JLRightMenuUICtrl(button, name, num) { num = jlRightMenuList.Count, neibuxunxingData = inner, yincangzhedang = covering };
        item.InitBtn(label);
        item.SetButtonColor(JLState.Black);
        jlRightMenuList.Add(item);
    }

    /// <summary>
    /// Flips the button first and hands the new state on, so isShowJR already holds it when the
    /// module runs.
    /// </summary>
    public void ShowJR() => Module.ShowJR(JRui.Selected = !isShowJR);

    public void ShowDM() => Module.ShowDM(DMui.Selected = !isShowDM);

    public void ShowJM() => Module.ShowJM(JMui.Selected = !isShowJM);

    public void ShowSJ() => Module.ShowSJ(SJui.Selected = !isShowSJ);

    /// <summary>
    /// Sets only the look of the buttons; no marker is switched by it.
    /// </summary>
    internal void ShowMarkerButtons(bool hasMeasures, bool hasLandmarks) => (GDFCFui.Selected, BJDui.Selected) = (hasMeasures, hasLandmarks);

    /// <summary>The side buttons, comma-separated, whose structures are there and were switched off.</summary>
    internal string LayersOff
    {
        get => string.Join(',', Layers.Where(layer => layer.Button is { Visible: true, Selected: false }).Select(layer => layer.Button.Name));
        set
        {
            var off = NameLists.Split(value);
            // Presses where the state contradicts the list: selected though listed as off, or
            // unselected though not listed. With "JRui" given and JRui and DMui both selected,
            // only JRui is pressed. Hidden buttons are passed over.
            foreach (var (button, press) in Layers)
                if (button.Visible && button.Selected == off.Contains(button.Name)) press();
        }
    }

    private (UiButton Button, Action Press)[] Layers => [(JRui, ShowJR), (DMui, ShowDM), (JMui, ShowJM), (SJui, ShowSJ)];

    internal void OfferLayers(acu_submodel point)
    {
        // A button whose structure column is null or empty is hidden and unselected, the others
        // appear selected. No press is made, so the structures themselves are not switched here.
        foreach (var (button, parts) in new[] { (JRui, point.pilin_jirou), (DMui, point.pilin_dongmai), (JMui, point.pilin_jinmai), (SJui, point.pilin_shenjin) })
            button.Visible = button.Selected = !string.IsNullOrEmpty(parts);
    }

    protected override void OnCreated()
    {
        var root = UIManager.Ui.Packages.Create(AcuListFunction.Package, isHorizontal ? "MeridiansH" : "MeridiansV");
        ((UiComponent)Entity.Get<PanelRect>()!.Node).AddChild(root);
        // Both layouts must contain these names with these types, since Require throws on a
        // missing one.
        var parts = new PanelParts(root);
        (ACURm, PointMenu, rightMenuParent) = (parts.Require<UiObject>(nameof(ACURm)), parts.Require<UiComponent>("pointMenu"), parts.Require<UiList>(nameof(rightMenuParent)));
        // Stays hidden until InitPointList in the module has decided between lines and points.
        ACURm.Visible = false;
        rightMenuParent.OnClickItem.Add(click => jlRightMenuList[click.Index].ClickControllBtn());
        search = Bind(nameof(search), JLSearchControler.Instance.ShowJlSearchPanel);
        Bind("Restbtn", Module.ResetRm);
        (GDFCFui, BJDui) = (Bind(nameof(GDFCFui), Module.ShowGDFCF), Bind(nameof(BJDui), Module.ShowGDBJ));
        zheDangYinCang = Bind(nameof(zheDangYinCang), Module.ZheDangYinCangBtn);
        (JRui, DMui, JMui, SJui) = (Bind(nameof(JRui), ShowJR), Bind(nameof(DMui), ShowDM), Bind(nameof(JMui), ShowJM), Bind(nameof(SJui), ShowSJ));
        Entity.AddComponent<AcuController>();
        Entity.AddComponent<WaitsBehindScenes>();
        MultiLanguageSystem.Instance.AddUpdateListener(Module.TakeLanguage);
        UIFunction.instance?.canvasKWTMEntity = Entity;
        UIFunction.instance?.OpenOrCloseBrushEvent += StepAside;
        ShowFigure(false);

        UiButton Bind(string name, Action click)
        {
            var button = parts.Require<UiButton>(name);
            button.OnClick.Add(click);
            return button;
        }
    }

    protected override void OnUpdate()
    {
        // The set loads after the panel opens, so these wait for it.
        search.Enabled = GDFCFui.Enabled = BJDui.Enabled = Module.acuData is not null;

        // What covers a line is skin, and the view switches that without telling.
        var hasSkin = ViewerContext.Current.Neighbours.Entrapments.IsSkinShown;
        // Stays enabled while the covering is switched away, even without skin, so that it can be
        // pressed again.
        zheDangYinCang.Enabled = hasSkin || Module.isZheDangYinCang;
        if (ModelControll.AllParts.GetValueOrDefault(LineSurroundings.ChestWall) is not { } wall) return;
        // The chest wall shows only with skin on, the covering switched away and an upper arm that
        // exists but is inactive.
        var isChestOpen = hasSkin && Module.isZheDangYinCang && ModelControll.AllParts.GetValueOrDefault(LineSurroundings.UpperArm) is { isActive: false };
        if (wall.isActive != isChestOpen) ModelControll.instance!.SetModelVisible(wall, isChestOpen);
    }

    protected override void OnDestroyed()
    {
        // Each start opens a new panel, so listeners left behind would pile up.
        MultiLanguageSystem.Instance.RemoveUpdateListener(Module.TakeLanguage);
        UIFunction.instance?.OpenOrCloseBrushEvent -= StepAside;
        UIFunction.instance?.canvasKWTMEntity = null;
        ShowFigure(true);
    }

    /// <summary>On a phone the little figure would stand on the plates.</summary>
    private void ShowFigure(bool isShown)
    {
        if (!isHorizontal) ViewerContext.Current.Neighbours.LittleMap.SetLittleMapState(isShown);
    }

    private void StepAside(bool isDrawing) => Entity.SetActive(!isDrawing);
}
