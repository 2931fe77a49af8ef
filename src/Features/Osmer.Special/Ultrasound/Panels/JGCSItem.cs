using Osmer.Special;
using Osmer.Ui;
using Osmer.Viewer.Leaving;
using static Osmer.Core.ReactMessage;

namespace Osmer.Module;

/// <summary>One joint of the list: its picture and name; a click opens its view, and then the working panel.</summary>
public sealed class JGCSItem : Component
{
    private JGCSDefinition? info;

    private PanelImage rawImage => Entity.FindDeep("RawImage")!.Get<PanelImage>()!;

    public void Init(JGCSDefinition joint)
    {
        var hasPicture = rawImage.Picture is not null && joint.iconUrl == info?.iconUrl;
        info = joint;
        Entity.Name = PanelRect.Of(Entity).Node.Name = joint.nounNo;
        Entity.FindDeep("Text")!.Get<PanelText>()!.Text = joint.nounName;
        Entity.Get<PanelButton>()!.OnClick.Set(() => UnsavedWork.Current.AskBefore(() => Open(joint)));
        if (hasPicture) return;
        rawImage.Entity.SetActive(false);
        HttpHelper.LoadImageByHttp(rawImage, joint.iconUrl, Entity.FindDeep("Black")!.SetActive);
    }

    private static void Open(JGCSDefinition joint)
    {
        UIManager.HideModule(JGCSControler.JGCSPanel, true);
        VexaMessageManager.Instance?.SendMessageToRn(FrameWorkMessage.ShowProgress, "");
        ViewSwitch.Current.ChangeSubmodelSync(joint.nounNo, () =>
        {
            // The host may have asked for another view meanwhile.
            if (SceneManagement.instance.CurrentMainScene?.Secen_Noun == joint.nounNo) JGCSControler.OpenJoint(joint);
        });
    }
}
