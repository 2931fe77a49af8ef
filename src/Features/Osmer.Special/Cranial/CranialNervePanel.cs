/*
 * Lets a person choose a nerve by button and look at its path, distribution or fibres through
 * three bottom items. A click runs through CranialNerveCtrl.Turn, whose two events first close the
 * items and then refresh the texts. The chosen nerve isn't stored here but read from the
 * controller's record. OnItemTurned works out the visible parts from the item that is open, except
 * while Show restores a stored choice.
 */
using Osmer.Special;
using Osmer.Ui;

namespace Osmer.Module;

/// <summary>The twelve buttons of the cranial nerves, and the bottom bar that shows the chosen one's path, distribution or fibres.</summary>
public sealed class CranialNervePanel : StructurePanel
{
    /// <summary>
    /// Each character names a button's part in the layout, and its index picks the row of the
    /// nerve.
    /// </summary>
    private const string Numerals = "ⅠⅡⅢⅣⅤⅥⅦⅧⅨⅩⅪⅫ";
    /// <summary>
    /// An entry's index is its bit in xianwei_btns, so the order must match the table.
    /// </summary>
    private static readonly string[] colorG = ["red", "yellow", "blue", "Lightblue", "LighGreen", "DarkGreen", "red1"];

    private readonly CranialParts parts = new();
    private CNRightMenuItem[] cnRightMenuItems = [];

    /// <summary>The parts stand already as the items say.</summary>
    private bool isShowing;

    private BottomItem lujing = null!, fenbu = null!, chengfen = null!;

    protected override string MissingText => "脑神经解释_未配置";

    private static CranialNerveCtrl ctrl => CranialNerveCtrl.Instance;

    /// <summary>
    /// Null as soon as no button is blue, even if some are half blue.
    /// </summary>
    private static CranialNerveDefiniton? Nerve => ctrl.OldCnRightMenuItem?.info;

    private BottomItem[] NerveItems => [lujing, fenbu, chengfen];

    public override void Init(object? obj, bool isResume)
    {
        ReadRows();
        // Needs the rows read above, as SetBlack hides the roots that info names. It also clears
        // the controller's record, so the panel starts without a nerve.
        foreach (var item in cnRightMenuItems) item.SetBlack();
        Button("Button-Brush").Interactable = ToolbarFeatures.Current.Pens is not null;
        ResetBottomMenuEventState();
        RefrashBottomUIByRightMenu();
        ShowMenus(true);
    }

    public override void RefreshUI()
    {
        foreach (var item in NerveItems) item.Entity.SetActive(Nerve is not null);
        if (Nerve is not { } nerve)
        {
            base.RefreshUI();
            return;
        }

        // Tests one bit for each entry: 5 is binary 101, which shows "red" and "blue" and hides
        // the other five.
        foreach (var (bit, entry) in colorG.Index()) Part(entry).SetActive((nerve.xianwei_btns >> bit & 1) == 1);
        Describe(nerve.cn_name, nerve.en_name, nerve.description);
    }

    /// <summary>
    /// On a click this runs before Turn changes any button, so Nerve is still the former one while
    /// the items close.
    /// </summary>
    public override void ResetBottomMenuEventState()
    {
        _def = null;
        ModelControll.instance?.CancleSelect();
        ViewerContext.Current.Neighbours.LittleMap.RefrashLittleMap();
        foreach (var item in NerveItems) item.CloseContent();
    }

    /// <summary>
    /// Buttons has the state number of each nerve: the third chosen after the first gives
    /// "201000000000". Item is -1 when none of the three is open.
    /// </summary>
    internal override StructureChoice Choice => base.Choice with
    {
        Buttons = string.Concat(cnRightMenuItems.Select(item => (int)item.currentState)),
        Item = Array.FindIndex(NerveItems, item => item.IsSelected),
        IsBare = !Part("Menus").ActiveSelf,
    };

    internal override void Show(StructureChoice choice)
    {
        // Makes OnItemTurned return at once, so that opening and closing items below moves no
        // parts.
        isShowing = true;
        // Must come before the record is replaced, or the former nerve's fibres could no longer be
        // found.
        if (Nerve is { } before) CranialParts.ShowFibres(before, false);
        // Sets state and look only, since SetBlue and its like would also switch the roots.
        // Subtracting '0' turns the digit into its state.
        foreach (var (item, state) in cnRightMenuItems.Zip(choice.Buttons)) item.SetBtnColor((CNState)(state - '0'));
        // SetBtnColor leaves the record alone, so it is set by hand; without a blue button it
        // becomes null.
        ctrl.OldCnRightMenuItem = Array.Find(cnRightMenuItems, item => item.currentState == CNState.Blue);
        base.Show(choice);
        foreach (var (place, item) in NerveItems.Index())
        {
            if (place == choice.Item) item.OpenContent();
            else item.CloseContent();
        }

        // No snapshot has the strands.
        if (Nerve is { } nerve) CranialParts.ShowFibres(nerve, chengfen.IsSelected);
        parts.TakeOver();
        isShowing = false;
        ShowMenus(!choice.IsBare);
    }

    /// <summary>The nerve gives way to the tapped structure; its distribution stays if the structure is part of it.</summary>
    public override void OnModelClicked(Entity? obj)
    {
        if (ctrl.OldCnRightMenuItem is { info: { } nerve } button)
        {
            var isSupplied = fenbu.IsSelected && obj is not null && nerve.strFenBu.Contains(obj.Name);
            CranialParts.Light(isSupplied ? nerve.strLuJing.Except(nerve.strFenBu) : nerve.strLuJing, false);
            CranialParts.ShowFibres(nerve, false);
            if (!isSupplied) parts.HideDistributions();
            button.SetHalfBlue();
        }

        // The button was set half blue before this, so Nerve is null by now and OnItemTurned stops
        // before it hides a distribution that should stay.
        foreach (var item in NerveItems) item.CloseContent();
        base.OnModelClicked(obj);
    }

    public override void OnBackClick() => CommonLeftControler.Instance.OnHomeClicked(() => ctrl.PanelBackAction?.Invoke(), isShowTip: true);

    /// <summary>Opening closes the others first; what is shown then follows from the item that is open, whatever their closing did.</summary>
    protected override void OnItemTurned(BottomItem item)
    {
        if (isShowing) return;
        if (item.IsSelected)
        {
            // Closing another item can lead back into this method; the lines below then run again
            // for the item that stays open.
            foreach (var other in NerveItems.Append(_description).Where(other => other != item && other.IsSelected)) other.CloseContent();
        }

        if (Nerve is not { } nerve) return;
        parts.HideDistributions();
        // The roots are lit only while path, distribution and fibres are all closed; an open
        // description doesn't count.
        CranialParts.Light(nerve.nerveroots, !NerveItems.Any(other => other.IsSelected));
        CranialParts.Light(nerve.strLuJing, lujing.IsSelected);
        CranialParts.ShowFibres(nerve, chengfen.IsSelected);
        if (fenbu.IsSelected) parts.ShowDistribution(nerve);
    }

    protected override void ReadAgain()
    {
        // Noted before the rows are read again, and opened last, so that it works with the new
        // row.
        var open = Array.Find(NerveItems, item => item.IsSelected);
        ReadRows();
        base.ReadAgain();
        open?.OpenContent();
    }

    protected override void BaseAwake()
    {
        base.BaseAwake();
        (lujing, fenbu, chengfen) = (MakeItem("LuJing"), MakeItem("FenBu"), MakeItem("ChengFen", "compositionContent"));
        // Until this has run the array is empty, and Init would set up no button.
        cnRightMenuItems = [.. Numerals.Select(numeral => Part($"{numeral}").AddComponent<CNRightMenuItem>())];
        Button("button-reset").OnClick.Add(() => UIFunction.instance?.ResetModel());
        Button("Button-Brush").OnClick.Add(() => UIFunction.instance?.EnterOrExitBrushMode(true, [Entity]));
        Button("Button-ClearMenu").OnClick.Add(() => ShowMenus(false));
        Button("button-CG").OnClick.Add(() => ShowMenus(true));
    }

    protected override void BaseOnEnable()
    {
        base.BaseOnEnable();
        // The controller is shared and can outlive the panel's time on screen, so both handlers
        // are taken off again in BaseOnDisable.
        ctrl.BeforeRightMenuItemClick += ResetBottomMenuEventState;
        ctrl.AfterRightMenuItemClick += RefrashBottomUIByRightMenu;
    }

    protected override void BaseOnDisable()
    {
        ctrl.BeforeRightMenuItemClick -= ResetBottomMenuEventState;
        ctrl.AfterRightMenuItemClick -= RefrashBottomUIByRightMenu;
        base.BaseOnDisable();
    }

    private void ReadRows()
    {
        foreach (var (index, item) in cnRightMenuItems.Index())
        {
            // With fewer than twelve rows the remaining buttons get no nerve and are hidden.
            item.info = CranialNerveCtrl.GetData().ElementAtOrDefault(index);
            item.Entity.SetActive(item.info is not null);
            // A phone has no room for the names.
            if (item.Entity.FindDeep("Name")?.Get<PanelText>() is { } name) name.Text = item.info?.cn_name ?? "";
        }
    }

    /// <summary>
    /// Runs after Turn has set the new button, so RefreshUI already finds the new nerve, or none if
    /// it was switched off.
    /// </summary>
    private void RefrashBottomUIByRightMenu()
    {
        parts.HideDistributions();
        RefreshUI();
    }

    /// <summary>Without them only the button that brings them back is left; taps go on filling them unseen.</summary>
    private void ShowMenus(bool areShown)
    {
        // Just one of the two is active at a time; Choice reads the first to store whether the
        // menus were hidden.
        Part("Menus").SetActive(areShown);
        Part("button_JJ").SetActive(!areShown);
    }
}
