/*
 * Builds the buttons of the view of trapped nerves and passes on to SJKYCtrl what is clicked. Open
 * creates the panel, and OnCreated finds its parts and binds its buttons before Open fills the
 * menu of nerves; ShowPoints fills the menu of points once their file has been dealt with. The
 * controller calls back to mark rows and change pages. Whether skin and muscles are shown is kept
 * in the selected state of their buttons, which the controller reads as well.
 */
using Newtonsoft.Json.Linq;
using Osmer.Ui;

namespace Osmer.Special;

/// <summary>The buttons of the view of trapped nerves: the menus of nerves and of points, skin and muscles, the ways back and home.</summary>
public sealed class SJKYUICtrl : Component
{
    /// <summary>
    /// Indexes into RMList and ShowRMList, which AddMenu fills in this order.
    /// </summary>
    private const int Nerves = 0, Points = 1;

    private readonly CanvasSJKYEntity canvas = new() { isH = UIManager.IsHorizontal };
    /// <summary>
    /// Set by Open's initializer before OnCreated runs, which already binds handlers to it.
    /// </summary>
    private SJKYCtrl SJKY = null!;
    private List<veva_kaya_nerve> veva_Kaya_Nerves = [];
    private List<veva_kaya_info> veva_Kaya_Infos = [];

    public bool isShowSkin => Button("Skin").Drawn.Selected;

    public bool isShowMuscle => Button("Muscle").Drawn.Selected;

    /// <summary>The menu of the page is folded in a wide window. Upright it folds by itself, which changes nothing here.</summary>
    internal bool IsFolded
    {
        // In a wide window the state is whether the unfold button is active. Upright the last
        // value set is handed back, so a saved choice passes through unchanged.
        get => canvas.isH ? canvas.ShowRMList[MenuInFront].ActiveSelf : field;
        set
        {
            field = value;
            if (canvas.isH) Fold(MenuInFront, value);
        }
    }

    private int MenuInFront => canvas.kyUI!.ActiveSelf ? Points : Nerves;

    /// <summary>Each view gets new ones, in the layout of the moment.</summary>
    public static SJKYUICtrl Open(SJKYCtrl module, List<veva_kaya_nerve> nerves)
    {
        var ui = UIManager.Ui.Panels.Create("CanvasSJKY", UIManager.UIParent).AddComponent(new SJKYUICtrl { SJKY = module, veva_Kaya_Nerves = nerves });
        ui.Fill(ui.canvas.rmParent!, nerves.Select(nerve => (nerve.nevel_no, nerve.ch_name)), ui.ChooseNerve);
        ui.ShowRm(Nerves);
        ui.ShowKYUI(false);
        return ui;
    }

    /// <summary>Opens the page of the points.</summary>
    public void ShowPoints(List<veva_kaya_info> points)
    {
        // findInfoByName searches this list, so from here on its points can be selected.
        veva_Kaya_Infos = points;
        Fill(canvas.rmKYParent!, points.Select(point => (point.kaya_no, point.kay_ch_name)), SJKY.SelectKY);
        ShowRm(Points);
        ShowKYUI(true);
        SetSkin(false);
    }

    public veva_kaya_info? findInfoByName(string name) => veva_Kaya_Infos.Find(point => point.kaya_no == name);

    public void ChangeNameColor(string name) => Mark(Nerves, canvas.rmParent!, name);

    public void ChangeKYNameColor(string name) => Mark(Points, canvas.rmKYParent!, name);

    /// <summary>The page of the points, or else that of the nerves.</summary>
    public void ShowKYUI(bool isShow)
    {
        canvas.sjUI!.SetActive(!isShow);
        canvas.kyUI!.SetActive(isShow);
        canvas.backUI!.SetActive(isShow);
        // Off on both pages: this way back belongs to the regions.
        canvas.backQYUI!.SetActive(false);
    }

    /// <summary>The page of the regions, which lie on the skin, or else that of the points.</summary>
    public void ShowQYUI(bool isShow)
    {
        canvas.kyUI!.SetActive(!isShow);
        canvas.backUI!.SetActive(!isShow);
        canvas.backQYUI!.SetActive(isShow);
        SetSkin(isShow);
    }

    public void ShowRm(int num) => Fold(num, false);

    public void CansoleRm(int num) => Fold(num, true);

    public void ShowSkin() => SetSkin(!isShowSkin);

    /// <summary>
    /// The new state goes to the button first, and the assigned value on to the controller.
    /// </summary>
    public void ShowMuscle() => SJKY.ShowMuscle(Button("Muscle").Drawn.Selected = !isShowMuscle);

    internal static void Send(string name, JObject? data = null) => VexaMessageManager.Instance?.SendMessageToRN(name, data);

    /// <summary>Takes the same rows in another language; the menus stay as they are chosen and folded.</summary>
    internal void TakeRows(List<veva_kaya_nerve> nerves, List<veva_kaya_info> points)
    {
        (veva_Kaya_Nerves, veva_Kaya_Infos) = (nerves, points.FindAll(point => findInfoByName(point.kaya_no) is not null));
        // These rows aren't filtered by id as in InitALL; SetTitle passes over one that has no
        // button.
        foreach (var nerve in nerves) SetTitle(canvas.rmParent!.Find(nerve.nevel_no), nerve.ch_name);
        foreach (var point in veva_Kaya_Infos) SetTitle(canvas.rmKYParent!.Find(point.kaya_no), point.kay_ch_name);
    }

    /// <summary>The menus and their ways back step aside for the meridians, on whatever page they are.</summary>
    internal void MakeRoom(bool isWanted)
    {
        Button("Meridians").Drawn.Selected = isWanted;
        Part("Menus").SetActive(!isWanted);
        // Blocked rather than hidden, so that their active states still fit the page when the
        // menus return.
        Button("backUI").Interactable = Button("backQYUI").Interactable = !isWanted;
    }

    internal void SetSkin(bool isShown)
    {
        // Asked before the next line, which changes the very button that isShowSkin reads.
        var changes = isShown != isShowSkin;
        SJKY.ShowSkin(Button("Skin").Drawn.Selected = isShown);
        // Hiding is reported under the same name as showing; unless all muscles are shown, nothing
        // is sent.
        if (changes && isShowMuscle) Send("showSkin");
    }

    protected override void OnCreated()
    {
        Entity.AddComponent(canvas);
        Entity.AddComponent<WaitsBehindScenes>();
        (canvas.kyCanvas, canvas.sjUI, canvas.kyUI, canvas.backUI, canvas.backQYUI) = (Entity, Part("sjUI"), Part("kyUI"), Part("backUI"), Part("backQYUI"));
        (canvas.rmParent, canvas.rmKYParent, canvas.rmCenterBlueform) = (canvas.sjUI.FindDeep("Rows"), canvas.kyUI.FindDeep("Rows"), Part("Row"));
        AddMenu(Nerves, canvas.sjUI);
        AddMenu(Points, canvas.kyUI);
        Button("Home").OnClick.Add(ClickHome);
        Button("Meridians").OnClick.Add(SJKY.SwitchMeridians);
        Button("backUI").OnClick.Add(SJKY.BackSJ);
        Button("backQYUI").OnClick.Add(SJKY.BackKY);
        Button("Skin").OnClick.Add(ShowSkin);
        Button("Muscle").OnClick.Add(ShowMuscle);
        Button("Brush").OnClick.Add(() => UIFunction.instance?.EnterOrExitprintingModel(true));
        Button("Brush").Interactable = ToolbarFeatures.Current.Pens is not null;
        UIFunction.instance?.canvasSJKYEntity = Entity;
    }

    /// <summary>
    /// An old view has to go before a new one opens, as in InitALL, or this would clear the new
    /// one's reference.
    /// </summary>
    protected override void OnDestroyed() => UIFunction.instance?.canvasSJKYEntity = null;

    private static void ClickHome()
    {
        if (SJKYCtrl.Meridians.IsRunning) SJKYCtrl.Meridians.ClickHome();
        else Send("clickHome");
    }

    private static void SetTitle(Entity? row, string title) => row?.Find("title")!.Get<PanelText>()!.Text = title;

    private void ChooseNerve(string name)
    {
        // Looked up at the click, so that after a change of language the row with the new texts is
        // passed on.
        if (veva_Kaya_Nerves.Find(nerve => nerve.nevel_no == name) is { } chosen) SJKY.ShowSJ(chosen);
    }

    /// <summary>On a phone the menu would cover what was chosen from it.</summary>
    private void Mark(int num, Entity menu, string name)
    {
        if (!canvas.isH) CansoleRm(num);
        // A name without a row clears the marks.
        foreach (var row in menu.Children) row.Get<PanelButton>()!.Drawn.Selected = row.Name == name;
    }

    private Entity Part(string name) => Entity.FindDeep(name)!;

    private PanelButton Button(string name) => Part(name).Get<PanelButton>()!;

    private void AddMenu(int num, Entity page)
    {
        // Appended, while the last line indexes by num: the calls must come in the order of the
        // constants.
        canvas.RMList.Add(page.FindDeep("Menu")!);
        canvas.ShowRMList.Add(page.FindDeep("Unfold")!);
        page.FindDeep("Fold")!.Get<PanelButton>()!.OnClick.Add(() => CansoleRm(num));
        canvas.ShowRMList[num].Get<PanelButton>()!.OnClick.Add(() => ShowRm(num));
    }

    private void Fold(int num, bool isFolded)
    {
        // Menu and unfold button take turns, so IsFolded can read the state from the button.
        canvas.RMList[num].SetActive(!isFolded);
        canvas.ShowRMList[num].SetActive(isFolded);
    }

    private void Fill(Entity menu, IEnumerable<(string Name, string Title)> rows, Action<string> choose)
    {
        // Copied first, because rows are destroyed while the loop runs.
        foreach (var old in menu.Children.ToList()) old.DestroyNow();
        foreach (var (name, title) in rows)
        {
            var row = canvas.rmCenterBlueform!.Clone(menu);
            // Mark and TakeRows find the row by this name.
            row.Name = row.Get<PanelButton>()!.Node.Name = name;
            row.SetActive(true);
            SetTitle(row, title);
            row.Get<PanelButton>()!.OnClick.Set(() => choose(name));
        }
    }
}
