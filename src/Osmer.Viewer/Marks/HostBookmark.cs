using Osmer.Viewer.Leaving;
using Osmer.Viewer.Pens;
using Osmer.Viewer.Scene;
using Osmer.Viewer.Ui;

namespace Osmer.Viewer.Marks;

/// <summary>Hands a snapshot and a picture of the body to the host, which keeps them as a bookmark.</summary>
public static class HostBookmark
{
    private const int NoticeText = 12;
    private const int SaveText = 48;
    private const int NoPictureText = 2700;
    private const int NoStrokesText = 2708;
    private const int Numbers = 100;

    /// <summary>Saves at once, or first says what a bookmark can't hold.</summary>
    public static void AskBefore(Func<IEnumerator<Step?>> save)
    {
        if (PenInk.HasStrokes)
        {
            new Question(Tell.Text(NoticeText), Tell.Text(NoStrokesText), Tell.Text(SaveText), Tell.Text(Answers.Cancel), Save, null)
                .Ask(FrontView.IsHorizontal);
        }
        else
        {
            Save();
        }

        void Save() => Tick.StartTasklingInvoke(save());
    }

    /// <param name="sent">Gets the record's JSON when the host has it.</param>
    public static IEnumerator<Step?> Send(allMarkCompress shot, Action<string>? sent = null)
    {
        var record = Make();
        // Another of the same second may have that number already.
        for (var others = 1; others < Numbers && !SafeFile.Reserve(record.icon_path!); others++) record = Make();
        osmer_log.error_log("bookmark icon path:" + record.icon_path);
        var scene = FrontView.OwnScene;
        var written = BodyPicture.Save(TakePicture(), record.icon_path!);
        var cuts = BookmarkCuts.Write(record.mark_name!, (FrontView.Current?.Anatomy as FullAnatomyModelView)?.CutModelManager.Shapes ?? []);
        yield return Step.Of(written);
        yield return Step.Of(cuts);
        if (!written.Result || !cuts.Result)
        {
            Osmer_DirFiles.DelFile(record.icon_path!);
            Tell.Trouble(NoPictureText);
            yield break;
        }
        if (scene is not null) UnsavedWork.Current.NoteSaved(scene, isBookmark: true);
        var text = Json.Write(record);
        sent?.Invoke(text);
        VexaMessageManager.Instance?.SendMessageToRn(ReactMessage.SceneInnerMessage.SaveBookmark, text);

        BookmarkData Make() => BookmarkData.Make(ViewerContext.Current.World.Clock.Now, Random.Shared.Next(Numbers), PublicData.instance!.filePath, shot);
    }

    /// <summary>A phone lifts the picture above its sheet; the bookmark opens without either, and without the strokes on the body.</summary>
    private static Picture TakePicture()
    {
        var camera = Camera.Main(ViewerContext.Current.World);
        var framing = camera?.Framing ?? Framing.None;
        camera?.Framing = Framing.None;
        var picture = PenInk.WithoutRibbons(() => BodyPicture.Take());
        camera?.Framing = framing;
        return picture;
    }
}
