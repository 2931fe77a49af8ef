using Osmer.Ui;
using Osmer.Viewer.Relations;

namespace Osmer.Information;

/// <summary>One button of a menu on a panel: a tab with its content, an entry of a list, or a switch that opens and closes something.</summary>
public sealed class MenuItemUI : Component
{
    public PanelButton menuBtn => Entity.Get<PanelButton>()!;

    /// <summary>An item with the child "CircleChoose" shows its state by that.</summary>
    public MenuUIType menuType => CircleChoose is null ? MenuUIType.normal : MenuUIType.circle;

    public MenuItemData? m_data { get; private set; }

    /// <summary>What is shown while this tab is chosen.</summary>
    public Entity? ContentPanel { get; set; }

    public string type => m_data?.type ?? "";

    /// <summary>The title, by which lists find their items.</summary>
    public string content => menuBtn.Drawn.Title;

    /// <summary>Hears when the entry of a list is chosen, and when no longer.</summary>
    public Action<bool>? chooseOrUnChoose { get; private set; }

    public bool isChoosed => menuBtn.Drawn.Selected;

    private Entity? CircleChoose => Entity.FindDeep(nameof(CircleChoose));

    /// <summary>Makes it the entry of a list.</summary>
    public void InitData(string titleName, Action<bool>? chooseOrUnChooseEvent)
    {
        chooseOrUnChoose = chooseOrUnChooseEvent;
        SetText(titleName);
    }

    /// <summary>Makes it a tab; that of the introduction begins chosen.</summary>
    public void InitData(MenuItemData _data, Action<MenuItemUI> _CallBack)
    {
        m_data = _data;
        SetSprites(_data.select_icon_url ?? "", _data.res_fy_icon_url ?? "", TabTitles.InChinese(_data.res_fy_name ?? "") == TabTitles.Introduction);
        SetText(_data.res_fy_name ?? "");
        menuBtn.OnClick.Add(() =>
        {
            _CallBack(this);
            EnableSprite();
        });
    }

    /// <summary>Makes it a switch whose title changes its colour.</summary>
    [Offered]
    public void InitData(Action? _OpenCallBack, Action? _CloseCallBack, Colour _normalColor, Colour _chooseColor) => menuBtn.OnClick.Add(() =>
    {
        var opens = !isChoosed;
        (opens ? _OpenCallBack : _CloseCallBack)?.Invoke();
        SetThisThemerBtnActive(opens);
        menuBtn.Drawn.TitleObject?.Colour = opens ? _chooseColor : _normalColor;
    });

    /// <summary>The icons for the chosen and the normal state; the button fetches the one that it shows.</summary>
    public void SetSprites(string url_y, string url_n, bool isScelet)
    {
        (menuBtn.Drawn.SelectedIcon, menuBtn.Drawn.Icon) = (url_y, url_n);
        SetThisThemerBtnActive(isScelet);
    }

    public void SetText(string text) => menuBtn.Drawn.Title = text;

    public void EnableSprite() => SetThisThemerBtnActive(true);

    [Offered]
    public void ResetSprite() => SetThisThemerBtnActive(false);

    public void SetThisThemerBtnActive(bool isChoose) => menuBtn.Drawn.Selected = isChoose;

    /// <summary>Shows the state in whichever way the item has.</summary>
    public void SetButtonActive(bool isChoose)
    {
        SetThisThemerBtnActive(isChoose);
        CircleChoose?.SetActive(isChoose);
    }
}
