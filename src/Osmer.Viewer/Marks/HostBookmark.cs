using Osmer.Viewer.Scene;
using Osmer.Viewer.Ui;

namespace Osmer.Viewer.Marks;

/// <summary>Hands a snapshot and a picture of the body to the host, which keeps them as a bookmark.</summary>
public static class HostBookmark
{
    private const int NoPictureText = 2700;
    private const int Numbers = 100;

    /// <param name="sent">Gets the record's JSON when the host has it.</param>
    public static IEnumerator<Step?> Send(allMarkCompress shot, Action<string>? sent = null)
    {
        var record = BookmarkData.Make(ViewerContext.Current.World.Clock.Now, Random.Shared.Next(Numbers), PublicData.instance!.filePath, shot);
        osmer_log.error_log("bookmark icon path:" + record.icon_path);
        var written = BodyPicture.Save(TakePicture(), record.icon_path!);
        yield return Step.Of(written);
        if (!written.Result)
        {
            Tell.Trouble(NoPictureText);
            yield break;
        }
        var text = Json.Write(record);
        sent?.Invoke(text);
        VexaMessageManager.Instance?.SendMessageToRn(ReactMessage.SceneInnerMessage.SaveBookmark, text);
    }

    /// <summary>A phone lifts the picture above its sheet; the bookmark opens without either.</summary>
    private static Picture TakePicture()
    {
        var camera = Camera.Main(ViewerContext.Current.World);
        var framing = camera?.Framing ?? Framing.None;
        camera?.Framing = Framing.None;
        var picture = BodyPicture.Take();
        camera?.Framing = framing;
        return picture;
    }
}
