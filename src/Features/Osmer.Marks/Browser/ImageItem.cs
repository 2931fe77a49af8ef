/*
 * Turns a library entry into a card whose click either plays a video or switches the view. Only
 * the switch goes through UnsavedWork, since a video leaves the view below in place.
 */
using Osmer.Information;
using Osmer.Ui;
using Osmer.Viewer.Leaving;

namespace Osmer.Marks;

/// <summary>A card of the model library: it opens its view, or has the host play its video.</summary>
internal sealed class ImageItem : ModelCard
{
    private const int LongestCaption = 9;

    private readonly MenuData data;

    public ImageItem(UiComponent parent, MenuData data) : base(parent, BrowserText.Short(LongestCaption, CaptionOf(data)), data.icon_url)
    {
        this.data = data;
        Node.OnClick.Add(OnClicked);
    }

    private static string CaptionOf(MenuData data) => BrowserText.Pick(data.model_name, data.model_name_en);

    private void OnClicked()
    {
        // A video address wins over app_id: an entry that has both never opens its view from here.
        if (data.video_url.Length > 0)
        {
            HostServices.PlayVideo(CaptionOf(data), data.video_url);
            return;
        }
        UnsavedWork.Current.AskBefore(Open);
    }

    private void Open()
    {
        if (data.app_type == "animation")
        {
            // The next scene gets a list even for this single animation, and it is sent before the
            // switch is asked for.
            List<Animation> animations = [new() { am_no = data.app_id, am_icon_url = data.icon_url, am_name = CaptionOf(data) }];
            SceneManagement.instance.SendParaToNextScene("animListData", animations);
        }
        ViewSwitch.Current.changeSubmodel(data.app_id);
        RightMainController.Instance.HidePanel();
    }
}
