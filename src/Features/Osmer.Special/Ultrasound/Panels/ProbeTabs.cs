using Osmer.Special;
using Osmer.Ui;

namespace Osmer.Module;

/// <summary>The two tabs of a position, how to hold the probe and its sonogram, and the button for its video.</summary>
internal sealed class ProbeTabs
{
    private readonly Entity Introduce;
    private readonly PanelText text3;
    private readonly PanelImage pic;
    private readonly PanelButton btnPosition;
    private readonly UIToggle btnBrefInfo;
    private readonly UIToggle btnJGImage;
    private JGCSTanInfoDefinition? shown;

    public ProbeTabs(Entity common, Entity picture)
    {
        Introduce = common.Find("Introduce")!;
        text3 = Introduce.Find("Viewport/Content/Text")!.Get<PanelText>()!;
        pic = picture.Get<PanelImage>()!;
        BtnGroup = common.Find("BtnGroup")!;
        btnBrefInfo = BtnGroup.FindDeep("BtnBrefInfo")!.Get<UIToggle>()!;
        btnJGImage = BtnGroup.FindDeep("BtnJGCSImage")!.Get<UIToggle>()!;
        btnPosition = BtnGroup.FindDeep("BtnPos")!.Get<PanelButton>()!;
        btnPosition.OnClick.Add(CommonLeftControler.OnPosClicked);
        btnBrefInfo.onValueChangedbyBool += _ => Refresh();
        btnJGImage.onValueChangedbyBool += isOn =>
        {
            Refresh();
            if (isOn) SonogramOpened?.Invoke();
        };
    }

    public event Action? SonogramOpened;

    /// <summary>Tells whether a tab is open.</summary>
    public event Action<bool>? Changed;

    public Entity BtnGroup { get; }

    /// <summary>Nothing when no tab is open.</summary>
    public bool? ShowsSonogram
    {
        get => btnJGImage.isOn ? true : btnBrefInfo.isOn ? false : null;
        set => (btnBrefInfo.isOn, btnJGImage.isOn) = (value == false, value == true);
    }

    /// <summary>Turns to a position; the tab that is open stays open.</summary>
    public void Show(JGCSTanInfoDefinition? info)
    {
        if (info != shown) SetPicture(null);
        shown = info;
        btnPosition.Interactable = info is { jg_location_video_url.Length: > 0 };
        Refresh();
        if (info is { jg_shengxiangtu_img_url.Length: > 0 } && pic.Picture is null)
            Osmer_DirFiles.DownLoadImagebyHttp(info.jg_shengxiangtu_img_url, texture => Take(info, texture));
    }

    public void Close()
    {
        btnBrefInfo.isOn = btnJGImage.isOn = false;
        Refresh();
    }

    public void CloseSonogram() => btnJGImage.isOn = false;

    /// <summary>One that comes late is not that of the position chosen since. A download that failed gives a single pixel.</summary>
    private void Take(JGCSTanInfoDefinition asked, Texture texture)
    {
        if (asked != shown || pic.IsGone()) return;
        SetPicture(texture is { Width: > 1, Picture: { } picture } ? Photo.FromPicture(picture) : null);
        Refresh();
    }

    private void SetPicture(Photo? photo)
    {
        var before = pic.Picture as Photo;
        pic.Picture = photo;
        before?.Dispose();
    }

    private void Refresh()
    {
        var isOpen = btnBrefInfo.isOn || btnJGImage.isOn;
        text3.Text = (btnJGImage.isOn ? shown?.jg_shengxiangtu_description : shown?.jg_description) ?? "";
        Introduce.SetActive(isOpen);
        pic.Entity.SetActive(btnJGImage.isOn && pic.Picture is not null);
        Changed?.Invoke(isOpen);
    }
}
