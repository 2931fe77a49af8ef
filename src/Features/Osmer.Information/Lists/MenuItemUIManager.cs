using System.Numerics;
using Osmer.Ui;

namespace Osmer.Information;

/// <summary>A list of buttons that is shown a page at a time, or whole while it is short.</summary>
public sealed class MenuItemUIManager : Component
{
    private const int LandscapePage = 10;
    private const int PortraitPage = 15;
    private static readonly Vector2 LandscapeSize = new(1127, 100);
    private static readonly Vector2 PortraitSize = new(180, 1127);

    /// <summary>The window on the paged list.</summary>
    public required Entity parentTransParent { get; init; }

    /// <summary>Holds the items of the paged list, and moves behind the window.</summary>
    public required Entity parentTrans { get; init; }

    /// <summary>Holds the items of a short list.</summary>
    public required Entity ChangeViewParentTrans { get; init; }

    /// <summary>The template of an item.</summary>
    public required Entity uiBlueform { get; init; }

    /// <summary>Who fills the list shows it and binds it to <see cref="NextPage"/>.</summary>
    public PanelButton? NextPageBtn { get; init; }

    /// <summary>The room that an item takes; with 0 the size of the template.</summary>
    public int menuHight { get => field != 0 ? field : (int)PanelRect.Of(uiBlueform).SizeDelta.Y; init; }

    public int menuWidth { get => field != 0 ? field : (int)PanelRect.Of(uiBlueform).SizeDelta.X; init; }

    public List<MenuItemUI> MenuItemList { get; } = [];

    /// <summary>Choosing one item releases the one before.</summary>
    public bool isSingle { get; set; }

    /// <summary>The list is short and shown whole.</summary>
    public bool isChangeView { get; private set; }

    public MenuItemUI? LastClickMenu { get; private set; }

    /// <summary>The item at the start of the window.</summary>
    public int FirstShown { get; private set; }

    public int MenuShowLength => UIManager.IsHorizontal ? LandscapePage : PortraitPage;

    [Offered]
    public void Clear()
    {
        (isSingle, LastClickMenu) = (false, null);
        foreach (var item in MenuItemList) item.Entity.DestroyNow();
        MenuItemList.Clear();
        SetMenuPosition(0);
    }

    [Offered]
    public void SetMenuListLength() => PanelRect.Of(parentTransParent).SizeDelta = UIManager.IsHorizontal ? LandscapeSize : PortraitSize;

    [Offered]
    public void SetViewMode(int listCount)
    {
        isChangeView = listCount < MenuShowLength;
        parentTransParent.SetActive(!isChangeView);
        ChangeViewParentTrans.SetActive(isChangeView);
    }

    [Offered]
    public void CreateOneMenuWithData(string title, Action<bool>? chooseOrUnChooseEvent) => SetOneMenuWithData(
        uiBlueform.Clone(isChangeView ? ChangeViewParentTrans : parentTrans).GetOrAdd<MenuItemUI>(), title, chooseOrUnChooseEvent, isCanClickBeUnChoose: false);

    /// <summary>Makes an item an entry of the list, or a switch beside it that a second click turns off.</summary>
    public void SetOneMenuWithData(MenuItemUI temp_ui, string title, Action<bool>? chooseOrUnChooseEvent, bool isCanClickBeUnChoose)
    {
        temp_ui.Entity.SetActive(true);
        temp_ui.InitData(title, chooseOrUnChooseEvent);
        if (isCanClickBeUnChoose)
        {
            LastClickMenu = temp_ui;
            temp_ui.menuBtn.OnClick.Set(() => Toggle(temp_ui));
            return;
        }

        temp_ui.menuBtn.OnClick.Set(() => ClickMenuListItem(temp_ui, isExcuteAction: true));
        MenuItemList.Add(temp_ui);
    }

    /// <summary>Makes an item a heading.</summary>
    [Offered]
    public void SetTitleMenuWithData(MenuItemUI temp_ui, string title)
    {
        temp_ui.Entity.SetActive(true);
        temp_ui.InitData(title, null);
    }

    public void ClickMenuListItem(MenuItemUI temp_ui, bool isExcuteAction)
    {
        ReleaseLast(temp_ui, isExcuteAction);
        if (isExcuteAction) temp_ui.chooseOrUnChoose?.Invoke(true);
        temp_ui.SetThisThemerBtnActive(true);
    }

    public MenuItemUI GetUIWithTitle(string title) =>
        MenuItemList.FindAll(item => item.content == title) is [var only] ? only : throw new KeyNotFoundException($"The list has not just one item '{title}'.");

    [Offered]
    public MenuItemUI SelectMenuWithTitle(string title, bool isExcuteAction)
    {
        var item = GetUIWithTitle(title);
        SetMenuPosition(MenuItemList.IndexOf(item));
        ClickMenuListItem(item, isExcuteAction);
        return LastClickMenu = item;
    }

    /// <summary>The last item of a page is the first of the next; the first page follows the last.</summary>
    [Offered]
    public void NextPage()
    {
        var step = MenuShowLength - 1;
        SetMenuPosition(FirstShown + MenuShowLength >= MenuItemList.Count ? 0 : (FirstShown / step + 1) * step);
    }

    public void SetMenuPosition(int index)
    {
        FirstShown = index;
        PanelRect.Of(parentTrans).AnchoredPosition = UIManager.IsHorizontal ? new(-menuWidth * index, 0) : new(0, menuHight * index);
    }

    private void Toggle(MenuItemUI item)
    {
        var isOn = !item.isChoosed;
        item.chooseOrUnChoose?.Invoke(isOn);
        item.SetButtonActive(isOn);
        ReleaseLast(item, isTold: true);
    }

    private void ReleaseLast(MenuItemUI next, bool isTold)
    {
        if (!isSingle) return;
        if (LastClickMenu is { IsDestroyed: false } last && last != next)
        {
            if (isTold) last.chooseOrUnChoose?.Invoke(false);
            last.SetButtonActive(false);
        }

        LastClickMenu = next;
    }
}
