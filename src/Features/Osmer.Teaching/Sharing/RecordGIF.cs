using System.Numerics;
using Newtonsoft.Json.Linq;

namespace Osmer.Teaching;

/// <summary>One recording: turns the body by equal angles, draws a picture at each, and tells the host where the file lies.</summary>
public sealed class RecordGIF
{
    private const int RecordingText = 5400;
    private const int WritingText = 5401;
    private const int WrittenText = 5402;
    private const int BadSettingsText = 5403;
    private const int NotWrittenText = 5404;
    private const int NoRoomText = 5406;

    /// <summary>The palette is made of so many sides of the body.</summary>
    private const int Sides = 4;

    /// <summary>Up to these numbers a quality is the finest, or the middle one.</summary>
    private const int BestQuality = 50, MiddleQuality = 75;

    private readonly Func<GifStage> prepare;
    private readonly (object? View, OsmerScene? SubView) recorded = InFront;
    private readonly (int Width, int Height) window = Window;
    private readonly SeenRoom? seen = RoomFit.SeenIn(ViewerContext.Current.World);
    private readonly RampControlUI display;
    private readonly Vector3 ownCentre;
    private readonly Vector3 scale;
    private readonly Routine routine;
    private readonly DateTime time = ViewerContext.Current.World.Clock.Now;
    private GifStage stage;
    private GIFConfig config;
    private string optionalGifFileName = "ShareGif";
    private (int Width, int Height) size;
    private int repeats;
    private GifFile? file;

    private RecordGIF(GIFConfig config, Func<GifStage> prepare, RampControlUI display)
    {
        (this.config, this.prepare, this.display, stage) = (config, prepare, display, prepare());
        (ownCentre, scale) = (stage.Body.ToLocal(stage.Centre), stage.Body.LocalScale);
        size = stage.IsHorizontal ? (768, 576) : (540, 960);
        SystemManager.OnHomeBack += End;
        SystemManager.OnGameBack += End;
        routine = Tick.StartTasklingInvoke(Record());
    }

    /// <summary>It has ended, with a file or without.</summary>
    public bool gameEnd { get; private set; }

    /// <summary>It waits for its view to be in front again.</summary>
    public bool IsPaused { get; private set; }

    /// <summary>Begins to record; settings that can't be used are refused before anything has changed.</summary>
    /// <param name="prepare">Shows the progress, and tells what to turn.</param>
    public static RecordGIF? Start(string settings, RampControlUI display, Func<GifStage> prepare)
    {
        if (GIFConfig.Read(settings) is { } config) return new RecordGIF(config, prepare, display);
        Refuse(BadSettingsText);
        return null;
    }

    /// <summary>Begins the file's name. Like the settings it counts until the next frame, when the recording begins.</summary>
    [Offered]
    public void SetGifFileName(string name) => optionalGifFileName = Path.GetFileName(name);

    /// <param name="autoAspect">The picture has the shape of the screen.</param>
    /// <param name="width">In pixels.</param>
    /// <param name="height">In pixels.</param>
    /// <param name="duration">Seconds for one turn.</param>
    /// <param name="fps">Pictures a second.</param>
    /// <param name="loop">How often it plays; 0 means for ever.</param>
    /// <param name="quality">Lower is finer.</param>
    [Offered]
    public void SetRecordSettings(bool autoAspect, int width, int height, float duration, int fps, int loop, int quality)
    {
        var screen = ViewerContext.Current.World.Screen;
        (size, repeats) = ((width, autoAspect ? width * screen.Height / screen.Width : height), loop);
        config = config with { SecondsPerTurn = duration, fps = fps, ColourCount = quality <= BestQuality ? 255 : quality <= MiddleQuality ? 128 : 64 };
    }

    /// <summary>Tells user and host that there will be no file.</summary>
    public static void Refuse(int text)
    {
        Tell.Trouble(text);
        TellFailed();
    }

    /// <summary>Puts the body back for something that comes to lie over its view, or to take its place for a while. Afterwards the recording goes on by itself.</summary>
    public void Pause()
    {
        if (gameEnd || IsPaused) return;
        IsPaused = true;
        PutBack();
    }

    /// <summary>Puts everything back; a file that isn't complete is given up.</summary>
    public void End()
    {
        if (gameEnd) return;
        routine.Stop();
        TearDown();
        TellFailed();
    }

    private string GifPath => $"{PublicData.instance!.filePath}{optionalGifFileName}{time.ToFileTimeUtc()}.gif";

    private static (object? View, OsmerScene? SubView) InFront => (FrontView.Identity, SceneManagement.instance.CurrentSubScene);

    private static (int Width, int Height) Window => (ViewerContext.Current.World.Screen.Width, ViewerContext.Current.World.Screen.Height);

    private static void TellFailed() => VexaMessageManager.Instance?.SendMessageToRN(new VexaMessage("gifFailed"));

    private static void SendSaveURLToRN(string path) =>
        VexaMessageManager.Instance?.SendMessageToRN("gifOk", new JObject { ["saveUrl"] = HexText.Encode(Json.Write(path)) }, path);

    private IEnumerator<Step?> Record()
    {
        try
        {
            foreach (var step in TakePictures()) yield return step;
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

        if (file.Saved.Result) SendSaveURLToRN(GifPath);
        else Refuse(file.IsDeviceFull ? NoRoomText : NotWrittenText);
    }

    private IEnumerable<Step?> TakePictures()
    {
        display.Show(RecordingText, 0);
        yield return RoomFit.WhenStill(ViewerContext.Current.World);
        var samples = new List<Picture>();
        for (var side = 0; side < Sides; side++)
        {
            yield return null;
            foreach (var step in AwaitView()) yield return step;
            samples.Add(Take(config.AnglesAfter((float)side / Sides)));
        }

        file = new GifFile(GifPath, samples, config.ColourCount, config.fps, repeats);
        for (var picture = 0; picture < config.PictureCount && !file.Saved.IsCompleted; picture++)
        {
            display.Show(RecordingText, (float)picture / config.PictureCount);
            yield return Step.Until(() => file.HasRoom || file.Saved.IsCompleted);
            foreach (var step in AwaitView()) yield return step;
            file.Add(Take(config.AnglesAt(picture)));
        }
        file.Finish();
    }

    private IEnumerable<Step?> AwaitView()
    {
        if (!IsPaused && InFront.Equals(recorded)) yield break;
        Pause();
        yield return Step.Until(() => InFront.Equals(recorded));
        yield return RoomFit.WhenStill(ViewerContext.Current.World);
        // Whoever has come back with another view of the body keeps that, but all pictures are taken alike.
        stage = stage with { Restore = prepare().Restore };
        IsPaused = false;
    }

    private Picture Take(Vector3 angles)
    {
        QualityManager.SetAppBusy();
        var body = stage.Body;
        (body.LocalScale, body.Rotation) = (scale, stage.Front * Angles.FromEuler(angles));
        body.Position += stage.Centre - body.ToWorld(ownCentre);
        return ShareLogo.Stamp(BodyPicture.Draw(size.Width, size.Height));
    }

    private void PutBack()
    {
        stage.Restore();
        // The body that was found in a changed window stood as no hand has left it.
        if (Window != window) RoomFit.Of(ViewerContext.Current.World)?.Show(stage.Body, seen);
    }

    private void TearDown()
    {
        if (gameEnd) return;
        gameEnd = true;
        SystemManager.OnHomeBack -= End;
        SystemManager.OnGameBack -= End;
        file?.GiveUp();
        if (!IsPaused) PutBack();
    }
}
