using Osmer.Information;
using Osmer.Ui;

namespace Osmer.Marks;

/// <summary>A card of the model library: it opens its view, or has the host play its video.</summary>
internal sealed class ImageItem : BrowserRow
{
    private const int LongestCaption = 9;

    private readonly MenuData data;

    public ImageItem(UiComponent parent, MenuData data) : base(parent, "ImageItem")
    {
        this.data = data;
        Part<UiText>("title").Text = BrowserText.Short(LongestCaption, Caption);
        ShowPicture(data.icon_url);
        Node.OnClick.Add(OnClicked);
    }

    private string Caption => BrowserText.Pick(data.model_name, data.model_name_en);

    private void OnClicked()
    {
        if (data.video_url.Length > 0)
        {
            HostServices.PlayVideo(Caption, data.video_url);
            return;
        }
        if (data.app_type == "animation")
        {
            List<Animation> animations = [new() { am_no = data.app_id, am_icon_url = data.icon_url, am_name = Caption }];
            SceneManagement.instance.SendParaToNextScene("animListData", animations);
        }
        ViewSwitch.Current.changeSubmodel(data.app_id);
        RightMainController.Instance.HidePanel();
    }
}
