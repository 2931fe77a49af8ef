using Osmer.Ui;
using Osmer.Viewer.Loader;

namespace Osmer.Information;

/// <summary>A button in a list of contents on a panel; its picture is fetched when the list is first shown.</summary>
public sealed class ButtonMenuItemUI : Component
{
    public PanelText? show_label;

    /// <summary>Not quite opaque until its picture is there.</summary>
    public PanelImage? this_image;

    /// <summary>The mark on videos.</summary>
    public PanelImage? play_image;

    public PanelButton? ClickBtn;
    public ButtonMenuItemData? m_Data;
    public Action? ClickAction;

    /// <summary>The address of the picture that was last asked for.</summary>
    public string? Url;

    private Action? freePicture;

    public void InitData(ButtonMenuItemData data, Action fun)
    {
        m_Data = data;
        ClickAction = fun;
        if (show_label is not null) show_label.Text = data.text_str ?? "";
        ClickBtn?.OnClick.Set(OnClick);
    }

    public void InitData(ButtonMenuItemData data, Action fun, bool video_play)
    {
        InitData(data, fun);
        play_image?.Entity.SetActive(video_play);
    }

    public void SetSprite()
    {
        if (this_image is not { Colour.A: < 1f } || m_Data?.iamge_url is not { Length: > 0 } address) return;
        Url = address;
        if (UIManager.Ui.Packages.FindPicture(address) is { } own)
        {
            (this_image.Picture, this_image.Colour) = (own, Colour.White);
            return;
        }

        IconManager.inst.Load(address, picture =>
        {
            if (picture is not null) Show(address, picture);
        });
    }

    public void OnClick() => ClickAction?.Invoke();

    protected override void OnDestroyed() => freePicture?.Invoke();

    private void Show(string address, UiPicture picture)
    {
        // The button may want another picture by now, or be gone.
        if (IsDestroyed || Url != address || this_image is not { Colour.A: < 1f })
        {
            IconManager.inst.Free(address, picture);
            return;
        }
        this_image.Picture = picture;
        this_image.Colour = Colour.White;
        freePicture = () => IconManager.inst.Free(address, picture);
    }
}
