using System.Numerics;
using Newtonsoft.Json.Linq;
using Osmer.Viewer.Marks;

namespace Osmer.Teaching;

/// <summary>One recording: turns the body by equal angles, draws a picture at each, and tells the host where the file lies.</summary>
public sealed class RecordGIF
{
    private const string optionalGifFileName = "ShareGif";
    private const int RecordingText = 5400;
    private const int WritingText = 5401;
    private const int WrittenText = 5402;
    private const int BadSettingsText = 5403;
    private const int NotWrittenText = 5404;

    /// <summary>The palette is made of so many sides of the body.</summary>
    private const int Sides = 4;

    private readonly GIFConfig config;
    private readonly GifStage stage;
    private readonly RampControlUI display;
    private readonly Vector3 ownCentre;
    private readonly Vector3 scale;
    private readonly Routine routine;
    private GifFile? file;

    private RecordGIF(GIFConfig config, GifStage stage, RampControlUI display)
    {
        (this.config, this.stage, this.display) = (config, stage, display);
        (ownCentre, scale) = (stage.Body.ToLocal(stage.Centre), stage.Body.LocalScale);
        SystemManager.OnHomeBack += End;
        SystemManager.OnGameBack += End;
        routine = Tick.StartTasklingInvoke(Record());
    }

    /// <summary>It has ended, with a file or without.</summary>
    public bool gameEnd { get; private set; }

    /// <summary>Begins to record; settings that can't be used are refused before anything has changed.</summary>
    /// <param name="prepare">Shows the progress, and tells what to turn.</param>
    public static RecordGIF? Start(string settings, RampControlUI display, Func<GifStage> prepare)
    {
        if (GIFConfig.Read(settings) is { } config) return new RecordGIF(config, prepare(), display);
        Tell.Trouble(BadSettingsText);
        return null;
    }

    /// <summary>Puts everything back; a file that isn't complete is given up.</summary>
    public void End()
    {
        if (!gameEnd) routine.Stop();
        TearDown();
    }

    private static void SendSaveURLToRN(string path) =>
        VexaMessageManager.Instance?.SendMessageToRN("gifOk", new JObject { ["saveUrl"] = HexText.Encode(Json.Write(path)) }, path);

    private IEnumerator<Step?> Record()
    {
        var path = $"{PublicData.instance!.filePath}{optionalGifFileName}{ViewerContext.Current.World.Clock.Now.ToFileTimeUtc()}.gif";
        try
        {
            foreach (var step in TakePictures(path)) yield return step;
            while (!file!.Saved.IsCompleted)
            {
                var share = (float)file.WrittenCount / config.PictureCount;
                display.Show(share < 1 ? WritingText : WrittenText, share);
                yield return null;
            }
        }
        finally
        {
            TearDown();
        }

        if (file.Saved.Result) SendSaveURLToRN(path);
        else Tell.Trouble(NotWrittenText);
    }

    private IEnumerable<Step?> TakePictures(string path)
    {
        display.Show(RecordingText, 0);
        var samples = new List<Picture>();
        for (var side = 0; side < Sides; side++)
        {
            yield return null;
            samples.Add(Take(config.AnglesAfter((float)side / Sides)));
        }

        file = new GifFile(path, samples, config.ColourCount, GIFConfig.fps);
        for (var picture = 0; picture < config.PictureCount && !file.Saved.IsCompleted; picture++)
        {
            display.Show(RecordingText, (float)picture / config.PictureCount);
            yield return Step.Until(() => file.HasRoom || file.Saved.IsCompleted);
            file.Add(Take(config.AnglesAt(picture)));
        }
        file.Finish();
    }

    private Picture Take(Vector3 angles)
    {
        QualityManager.SetAppBusy();
        var body = stage.Body;
        (body.LocalScale, body.Rotation) = (scale, stage.Front * Angles.FromEuler(angles));
        body.Position += stage.Centre - body.ToWorld(ownCentre);
        var (GIFWidth, GIFHeight) = stage.IsHorizontal ? (768, 576) : (540, 960);
        return ShareLogo.Stamp(BodyPicture.Draw(GIFWidth, GIFHeight));
    }

    private void TearDown()
    {
        if (gameEnd) return;
        gameEnd = true;
        SystemManager.OnHomeBack -= End;
        SystemManager.OnGameBack -= End;
        file?.GiveUp();
        stage.Restore();
    }
}
