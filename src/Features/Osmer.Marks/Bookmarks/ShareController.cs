using System.Text.RegularExpressions;
using Newtonsoft.Json.Linq;
using Osmer.Viewer.Marks;

namespace Osmer.Marks;

/// <summary>Hands the host a picture of the body with all that is drawn on it and the product's sign, for it to share.</summary>
public static partial class ShareController
{
    private const int NoPictureText = 2700;

    public static void StartShot() => Tick.StartTasklingInvoke(Shoot());

    private static IEnumerator<Step?> Shoot()
    {
        yield return RoomFit.WhenStill(ViewerContext.Current.World);
        OwnPictures.Delete(OwnName().IsMatch);
        var path = OwnPictures.PathOf(OwnPictures.NewName("share"));
        var written = BodyPicture.Save(ShareLogo.Stamp(BodyPicture.TakeWithDrawings()), path);
        yield return Step.Of(written);
        if (written.Result) VexaMessageManager.Instance?.SendMessageToRN("share", new JObject { ["PicturePath"] = path }, path);
        else Tell.Trouble(NoPictureText);
    }

    [GeneratedRegex(@"^share\d+\.png$")]
    private static partial Regex OwnName();
}
