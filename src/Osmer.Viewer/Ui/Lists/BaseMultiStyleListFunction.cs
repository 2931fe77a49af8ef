using System.Numerics;
using Osmer.Ui;
using Osmer.Viewer.Scene;

namespace Osmer.Viewer.Ui;

/// <summary>A menu of two levels in one bar: its first button opens the groups, and a group its entries. Subclasses say what a pick does.</summary>
public abstract class BaseMultiStyleListFunction(BaseModelView mv, FunctionID fid, bool defaultEventActive) : BaseModelFunction(mv, fid, defaultEventActive)
{
    private const string PageName = "ScanModelPage";
    private const float EntriesInAPage = 5f;

    /// <summary>So long a list may be where there is room.</summary>
    private const float LongestList = 1100f;

    private bool _isH;
    private UiController ShowList1 = null!;
    private UiController ShowList2 = null!;
    private UiButton NextBtn = null!;
    private ((float Left, float Right) Row, float Window, float Length)? fittedTo;

    /// <summary>How far the entries shall be moved on, and where that has brought them; nowhere yet, as long as all have room.</summary>
    private (float Share, Vector2? Position)? movedOn;

    public MuiltStyle styleType { get; private set; }

    protected UIGcomponentAgent _currentGcomponent { get; private set; } = null!;

    protected UiButton SelectButton { get; private set; } = null!;

    /// <summary>The groups; each button's data is its group.</summary>
    protected UiList List1 { get; private set; } = null!;

    /// <summary>The entries; each button's data is its entry, the list's their group.</summary>
    protected UiList List2 { get; private set; } = null!;

    /// <summary>How far somebody has moved the entries on, from 0 to 1, in whatever layout that was.</summary>
    protected float MovedOn
    {
        get => movedOn is var (share, position) && (position ?? List2.Scroller!.Position) == List2.Scroller!.Position ? share : PercentMoved;
        set
        {
            (movedOn, fittedTo) = ((value, null), null);
            if (!_isH) MoveOn();
        }
    }

    private float PercentMoved => _isH ? List2.Scroller!.PercentAcross : List2.Scroller!.PercentDown;

    public override void Init()
    {
    }

    public override void UiInstance(bool isHorizontal)
    {
        _isH = isHorizontal;
        _currentGcomponent = CreateGcomponentAgent(PageName, isHorizontal ? "SacnModel_H" : "SacnModel_V", true);
        var panel = _currentGcomponent.TargetPanel;
        (ShowList1, ShowList2) = (panel.RequireController("ShowList1"), panel.RequireController("ShowList2"));
        (List1, List2) = (panel.Require<UiList>("list1"), panel.Require<UiList>("list2"));
        NextBtn = _currentGcomponent.BindButton("nextbtn", NextPage);
        NextBtn.Visible = false;
        List2.OnChanged.Add(() => NextBtn.Enabled = PercentMoved < 1f);
        SelectButton = _currentGcomponent.BindButton(panel, "selectbtn", SelectOnClick);
        SelectButton.Selected = true;
        if (isHorizontal) Tick.AddFrameLateInvoke(FitRow);
    }

    public override void UiDispose()
    {
        Tick.RemoveFrameLateInvoke(FitRow);
        base.UiDispose();
    }

    public virtual void InitializeData(MultiStyleList multiStyleList, string? defultname, string title)
    {
        var groups = multiStyleList.multiStyleLists;
        var isSingle = groups.Count == 1;
        styleType = isSingle ? MuiltStyle.SINGLE : MuiltStyle.MULT;
        SelectButton.RequireController("state").SelectedIndex = (int)styleType;
        if (isSingle) multiStyleList.defaultName = title;
        SetTitle(isSingle ? title : string.IsNullOrEmpty(defultname) ? groups.FirstOrDefault()?.ch_name ?? title : defultname);
        Fill(List1, isSingle ? [] : groups, ListOnclick);
        RenderItemList(groups.FirstOrDefault());
        ShowLists(groups: !isSingle, entries: isSingle);
    }

    public virtual void Reset(MultiStyleList multiStyleList, string? defultname, string title)
    {
        SelectButton.Selected = true;
        InitializeData(multiStyleList, defultname, title);
        EngineLog.Write($"{List2.Scroller!.Position.X}");
    }

    /// <summary>Shows a group and lights one of its entries, as if both had been picked, but does nothing else.</summary>
    public void UpdateUIStatus(MultiStyleListSecondaryData group, int selectIndex)
    {
        OpenGroup(group);
        List2.SelectedIndex = selectIndex;
        List2.ScrollToItem(selectIndex, animated: true);
    }

    /// <summary>The first button has turned itself on or off.</summary>
    protected virtual void SelectOnClick(UiEvent context)
    {
        if (styleType == MuiltStyle.SINGLE) ShowLists(groups: false, entries: SelectButton.Selected);
        else ShowLists(groups: SelectButton.Selected, entries: ShowList2.SelectedIndex == 1);
    }

    /// <summary>A group was picked: it is the data of the event's sender.</summary>
    protected virtual void ListOnclick(UiEvent context) => OpenGroup((MultiStyleListSecondaryData)context.Sender.Data!);

    /// <summary>An entry was picked: it is the data of the event's sender.</summary>
    protected virtual void SecondaryListOnclick(UiEvent context) => List2.SelectedIndex = List2.GetChildIndex(context.Sender);

    private void OpenGroup(MultiStyleListSecondaryData group)
    {
        if (styleType == MuiltStyle.MULT) SetTitle(group.ch_name);
        SelectButton.Selected = styleType == MuiltStyle.SINGLE;
        List1.SelectedIndex = List1.Children.ToList().FindIndex(button => button.Data == group);
        RenderItemList(group);
        ShowLists(groups: false, entries: true);
    }

    private void SetTitle(string text) => SelectButton.Require<UiText>(styleType == MuiltStyle.SINGLE ? "singletitle" : "Multtitle").Text = text;

    private void RenderItemList(MultiStyleListSecondaryData? group)
    {
        List2.Data = group;
        movedOn = null;
        Fill(List2, group?.children ?? [], SecondaryListOnclick);
        NextBtn.Enabled = true;
    }

    private static void Fill(UiList list, List<MultiStyleListSecondaryData> entries, Action<UiEvent> onClick)
    {
        list.RemoveChildrenToPool();
        list.Scroller!.Position = Vector2.Zero;
        foreach (var entry in entries)
        {
            var button = (UiButton)list.AddItemFromPool();
            (button.Title, button.Icon, button.Data, button.Selected) = (entry.ch_name, entry.iconurl ?? "", entry, false);
            button.IconObject!.Visible = !string.IsNullOrEmpty(entry.iconurl);
            button.OnClick.Set(onClick);
        }
    }

    /// <summary>The groups take the place of the entries.</summary>
    private void ShowLists(bool groups, bool entries)
    {
        (ShowList1.SelectedIndex, ShowList2.SelectedIndex) = (groups ? 1 : 0, entries ? 1 : 0);
        OfferNextPage();
        if (_isH) FitRow();
    }

    private void OfferNextPage()
    {
        var length = List2.Children.Sum(button => _isH ? button.WantedSize.X : button.WantedSize.Y);
        NextBtn.Visible = length > (_isH ? List2.MostSize.X : List2.MostSize.Y);
    }

    /// <summary>Centred on the window as far as the side panels allow; short of room its lists scroll.</summary>
    private void FitRow()
    {
        if (SelectButton.Parent is not { IsShown: true, Ui: { } ui } menu || fittedTo == (ui.Room.Row, ui.Room.OpenWidth, menu.Width)) return;
        var (left, right) = ui.Room.Row;
        SetLength(LongestList);
        // The button for the next page may come, and takes its room too.
        for (var i = 0; i < 2 && menu.Width > right - left; i++) SetLength((ShowList1.SelectedIndex == 1 ? List1 : List2).Width - (menu.Width - (right - left)));
        menu.X = ui.Room.CentreRow(menu.Width);
        fittedTo = (ui.Room.Row, ui.Room.OpenWidth, menu.Width);
        MoveOn();
    }

    private void MoveOn()
    {
        if (movedOn is not (var share, null) || List2.Scroller is not { } scroller) return;
        if (_isH) scroller.PercentAcross = share;
        else scroller.PercentDown = share;
        // Only now its entries have their places.
        if (!scroller.CanMove) return;
        List2.ScrollToItem(List2.SelectedIndex);
        movedOn = (share, scroller.Position);
    }

    private void SetLength(float most)
    {
        List1.MostSize = List2.MostSize = List2.MostSize with { X = MathF.Max(0, most) };
        OfferNextPage();
    }

    private void NextPage()
    {
        var scroller = List2.Scroller!;
        scroller.GlideTo(scroller.Position + scroller.Furthest * EntriesInAPage / List2.ChildCount);
    }
}
