/*
 * Opening, closing and toggling all go through Turn, which stores the state, swaps the arrow,
 * shows or hides the content and then calls the matching action. AddOpenAndCloseListener wires
 * only the buttons that are present when it runs, so shut and routeBtn must be set first. The two
 * icon methods change the look alone and leave IsSelected as it is.
 */
using Osmer.Ui;

namespace Osmer.Viewer.Ui;

/// <summary>An item of a bottom bar whose arrow opens and closes a text; each of its parts may be missing.</summary>
public sealed class BottomItem : Component
{
    private Action? _openAction;
    private Action? _closeAction;

    /// <summary>The arrow while it is closed, and while it is open.</summary>
    public IReadOnlyList<UiPicture> routeSprites { get; set; } = [];

    public PanelImage? route { get; set; }

    public Entity? content { get; set; }

    public PanelButton? shut { get; set; }

    public PanelButton? routeBtn { get; set; }

    public ThemeInitSprite? iconText { get; set; }

    public PanelText? contentTxt { get; set; }

    public bool IsSelected { get; private set; }

    public void AddOpenAndCloseListener(Action? openAction, Action? closeAction)
    {
        (_openAction, _closeAction) = (openAction, closeAction);
        shut?.OnClick.Set(CloseContent);
        routeBtn?.OnClick.Set(ClickRouteBtn);
    }

    public void ClickRouteBtn() => Turn(!IsSelected);

    public void OpenContent() => Turn(true);

    public void CloseContent() => Turn(false);

    [Offered]
    public void SetSelectedIcon() => ShowIcon(true);

    [Offered]
    public void SetUnSelectedIcon() => ShowIcon(false);

    public void SetTxtTypeContent(string contentStr) => contentTxt?.Text = contentStr;

    private void Turn(bool isOpen)
    {
        // The state changes before the action runs, so an action that reads IsSelected sees the
        // new value. Opening an open item calls its action again.
        IsSelected = isOpen;
        ShowIcon(isOpen);
        content?.SetActive(isOpen);
        (isOpen ? _openAction : _closeAction)?.Invoke();
    }

    private void ShowIcon(bool isOpen)
    {
        // An index without a picture leaves the arrow as it is.
        if (routeSprites.ElementAtOrDefault(isOpen ? 1 : 0) is { } arrow) route?.Picture = arrow;
        iconText?.IsSelect = isOpen;
    }
}
