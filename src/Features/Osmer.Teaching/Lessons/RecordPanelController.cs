using System.Globalization;
using System.Numerics;
using Osmer.Teaching;
using Osmer.Viewer.Marks;
using Osmer.Viewer.Pens;

namespace Osmer.Module;

/// <summary>The doors to recorder and player, and the recording itself.</summary>
public sealed class RecordPanelController : ITeachingRecorder
{
    private const string PanelName = nameof(RecordPanel);

    private ViewWatch? watch;
    private Routine? opening;
    private Routine? stay;
    private Vector2 window;
    private LessonFiles files = new("");
    private LessonPieces pieces = new(new LessonFiles(""));
    private GrowingLesson? growing;
    private Routine? saving;
    private RecordDoc? unsaved;
    private string unsavedDir = "";
    private bool isRoomTold;

    public RecordPanelController() => Previews = new PreviewShots(this);

    public static RecordPanelController Instance => ViewerContext.Current.Shared<RecordPanelController>();

    public static bool Active => Instance.watch is not null;

    /// <summary>For developers: every step is logged, and there are preview snapshots.</summary>
    public bool isTestMode { get; set; }

    /// <summary>After a recording, the system's file manager shows the data folder.</summary>
    public bool ShowsFolder { get; set; }

    /// <summary>The panel records; otherwise it plays.</summary>
    public bool RecordOrPlay { get; private set; }

    public bool IsOpen { get; private set; }

    /// <summary>The lesson that plays, or was saved last.</summary>
    public RecordDoc? records { get; private set; }

    /// <summary>It ends with a separator.</summary>
    public string CurrentRecordDir { get; private set; } = "";

    public string ShotDataPath => CurrentRecordDir + RecordDoc.ShotFolder;

    /// <summary>The last recording waits for room on the device; until then there is no other.</summary>
    public bool HasUnsaved => unsaved is not null;

    /// <summary>The last recording is on its way to its file, and it isn't known yet whether there is room.</summary>
    public bool IsSaving => saving is { IsDone: false };

    public List<RecordItem> RecordList { get; private set; } = [];

    public double RecordTime { get; private set; }

    public double StartRecordTime { get; private set; }

    public PreviewShots Previews { get; }

    /// <summary>The snapshot whose view the lesson has opened last; nothing while another one is on its way, or couldn't be opened.</summary>
    internal ShotItem? ShotInView { get; private set; }

    /// <summary>The search, or another page without a body, lies over the view; the lesson goes on behind it.</summary>
    internal static bool IsViewCovered => FrontView.Current is null || UIManager.GetModule(UIModuleName.RightMainPanelH) is { isView: true };

    bool ITeachingRecorder.Active => watch is not null;

    private static World World => ViewerContext.Current.World;

    private static string TimeNow => World.Clock.Now.ToString(RecordDoc.TimeFormat, CultureInfo.InvariantCulture);

    /// <summary>Equal for as long as a lesson goes on in the same view.</summary>
    internal static object? View => (object?)FrontView.OwnScene ?? InFront.Number;

    /// <summary>The view in front, by the number with which it opens.</summary>
    private static (BaseOsmerScene? Scene, string? Number) InFront =>
        (FrontView.OwnScene, NumberInFront);

    private static string? NumberInFront => FrontView.Current?.Row is not { } row ? null
        : SceneInLesson.IsInFront ? SceneInLesson.NumberBelow
        : FrontView.OwnScene is not null ? row.nounNo
        // A structure that is shown in the place of a view has no number of its own.
        : OlderViews.Current.Served ?? (row.nounNo.Length > 0 ? row.nounNo : SceneManagement.instance.CurrentMainScene?.Secen_Noun);

    /// <summary>The view in front was made for something, such as labels or a part alone, and not only for its number.</summary>
    private static bool IsInOwnScene => SceneInLesson.IsInFront || LoadMarker.Instance.Props.Exists(prop => prop.MakeScene is not null && prop.Take(new LessonFiles("")) is not null);

    public void ShowRecordPanel(string folder)
    {
        Close();
        CurrentRecordDir = Path.TrimEndingDirectorySeparator(folder) + "/";
        ShowPanel(true);
    }

    public void ShowPlayPanel(string xmlPath)
    {
        osmer_log.error_log("play xmlPath:" + xmlPath);
        Close();
        CurrentRecordDir = Path.GetDirectoryName(Path.GetFullPath(xmlPath)) + "/";
        records = RecordDoc.Read(xmlPath);
        if (records is null) Tell.Trouble(LessonTexts.Unreadable);
        else if (!records.IsWhole(CurrentRecordDir)) Tell.TroubleToRead(Tell.Text(LessonTexts.FilesMissing));
        else if (records.FirstShot(CurrentRecordDir) is var first && MissingViewOf(first) is { } number) Tell.TroubleToRead(string.Format(Tell.Text(LessonTexts.ViewMissing), number));
        else opening = Tick.StartTasklingInvoke(OpenViewAndPlay(first));
    }

    /// <summary>Ends the player, or the recorder; a recording that runs is saved.</summary>
    public void Close()
    {
        opening?.Stop();
        if (!IsOpen) return;
        IsOpen = false;
        stay?.Stop();
        StopRecord();
        SystemManager.OnHomeBack -= Close;
        SystemManager.OnGameQuit -= SaveBeforeEnd;
        ProductLoadingManager.Instance.CurrentLoadingStyle = LoadingStyle.Default;
        UIManager.HideModule(PanelName, true);
    }

    public void InitRecord()
    {
        if (watch is not null || HasUnsaved) return;
        RecordTime = StartRecordTime = World.Clock.GameTime;
        files = new LessonFiles(ShotDataPath);
        (RecordList, window, pieces, isRoomTold) = ([], default, new LessonPieces(files), false);
        growing = GrowingLesson.Begin(CurrentRecordDir, TimeNow);
        RecordShot(ActionType.ShotItem);
        foreach (var step in EarlierInk.Steps(World.Screen)) RecordCommand(step);
        watch = new ViewWatch(this);
    }

    /// <summary>Ends a recording and saves it, or tries once more to save the last one.</summary>
    public void StopRecord()
    {
        if (watch is not null)
        {
            watch.Dispose();
            watch = null;
            unsavedDir = CurrentRecordDir;
            unsaved = records = new RecordDoc
            {
                RecordCommandList = RecordList,
                CreateTime = TimeNow,
                TotalTime = (float)(RecordTime - StartRecordTime),
                Rest = (float)(World.Clock.GameTime - RecordTime),
            };
        }

        if (unsaved is not null && !IsSaving) saving = Tick.StartTasklingInvoke(SaveRecordListToXml(unsaved));
    }

    public void RecordCommand(RecordItem item)
    {
        var now = World.Clock.GameTime;
        (item.deltaTime, item.time) = ((float)(now - RecordTime), (float)(now - StartRecordTime));
        if (item.pos is not null) item.pos = HandSteps.Text(PlainPoint.Of(PublicTools.Str2Vector3(item.pos)));
        if (item.pos is not null && window != World.Screen.Size) item.window = HandSteps.Text(new Vector3(window = World.Screen.Size, 0));
        RecordList.Add(item);
        RecordTime = now;
    }

    /// <summary>Takes the present frame out of the lesson: nobody shall wait again for what loaded during the recording.</summary>
    internal void StandStill()
    {
        RecordTime += World.Clock.FrameTime;
        StartRecordTime += World.Clock.FrameTime;
    }

    /// <summary>Keeps the lesson as far as it has come.</summary>
    /// <param name="count">So many steps don't change any more.</param>
    internal void Keep(int count) => growing?.Keep(RecordList, count, World.Clock.GameTime);

    void ITeachingRecorder.RecordCommand(RecordItem item)
    {
        if (FrontView.OwnScene is null || !SceneSteps.AreHeardInScene(item.type)) RecordCommand(item);
    }

    /// <summary>Taken at once, for after a wait the first step would be in it already.</summary>
    internal ShotItem TakeShot(string name)
    {
        var (number, state) = (InFront.Number, ShotManager.instance.SavePPTShot());
        var shot = new ShotItem { ShotCutPath = "", markNo = number, nounNo = number, sceneType = FrontView.Current?.Row?.sceneType };
        pieces.TakeInto(shot, state, name);
        shot.mkdata = Json.Write(state);
        return shot;
    }

    internal string NewShotName()
    {
        // Every run counts its time from zero, and lessons of several people come to lie in one folder.
        string name, time = HandSteps.Text((float)World.Clock.GameTime).Replace(".", "");
        do name = Path.GetFileName(InFront.Number) + time + Random.Shared.Next(100_000_000).ToString("D8", CultureInfo.InvariantCulture);
        while (files.Has(name) || File.Exists(ShotDataPath + name));
        return name;
    }

    internal void RecordShot(ActionType type, bool isOpened = false)
    {
        var name = NewShotName();
        var shot = Json.Write(TakeShot(name));
        if (!files.Keep(name, path => SafeFile.Write(path, shot)) && !isRoomTold)
        {
            isRoomTold = true;
            Tell.TroubleToRead(Tell.Text(LessonTexts.NoRoom));
        }

        RecordCommand(new RecordItem { type = type, AssetName = name, opened = isOpened ? "1" : null });
    }

    /// <summary>The list of steps comes last: a lesson that is there has all its files.</summary>
    private IEnumerator<Step?> SaveRecordListToXml(RecordDoc lesson)
    {
        if (!files.Writing.IsCompleted) yield return Step.Of(files.Writing);
        try
        {
            if (!files.WriteRest()) throw new IOException("some of its files can't");
            osmer_log.osmer_write_log("SaveRecordListToXml:" + lesson.WriteInto(unsavedDir));
            growing?.Dispose();
            (RecordList, unsaved, growing) = ([], null, null);
            Tell.Done(LessonTexts.Saved);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            EngineLog.Error($"The lesson can't be written to '{unsavedDir}': {error.Message}");
            PenInk.ForgetLesson();
            Tell.TroubleToRead(Tell.Text(LessonTexts.NotSaved));
        }
    }

    /// <summary>Brings the view to the front in which a snapshot was taken, and ends when it stands there or can't be opened.</summary>
    internal Routine GoToViewOf(ShotItem shot) => opening = Tick.StartTasklingInvoke(OpenView(shot));

    private IEnumerator<Step?> OpenViewAndPlay(ShotItem? first)
    {
        first ??= new ShotItem();
        using var steps = OpenView(first);
        while (steps.MoveNext()) yield return steps.Current;
        if (ShotInView == first) ShowPanel(false);
    }

    private IEnumerator<Step?> OpenView(ShotItem shot)
    {
        ShotInView = null;
        var number = shot.nounNo;
        // Going home leaves the last view standing, but behind the cover. A saved view of the same parts is another one: it resets to what was saved.
        if (LessonPieces.SceneFor(shot) is { } make)
            ViewSwitch.Current.Present(shot.sceneType ?? "", make);
        else if (number is not null && (InFront.Number != number || LoadMarker.Instance.currentShowMarker is not null || ProductLoadingManager.Instance.IsShown || IsInOwnScene))
            ViewSwitch.Current.OpenAnew(number);
        // The title may come before the last panel, and panels that begin undo what the lesson does with them.
        yield return Step.Until(() => !ViewSwitch.Current.OwesTitle && FrontView.OwnScene is not { IsStarting: true });
        if (InFront.Number is null || (number is not null && InFront.Number != number))
        {
            Tell.Trouble(LessonTexts.Unreadable);
            yield break;
        }
        if (LessonPieces.SceneFor(shot) is null && SceneInLesson.IsKeptIn(shot))
        {
            // What is shown alone may still be coming behind the running view.
            yield return Step.Until(() => !ViewerContext.Current.Neighbours.Loader.isBusy());
            var below = FrontView.OwnScene;
            SceneInLesson.Open(shot);
            yield return Step.Until(() => FrontView.OwnScene is { } scene && scene != below && scene.isRuning());
        }

        yield return Step.Until(() => !ProductLoadingManager.Instance.IsShown || InFront.Number != number);
        if (number is null || InFront.Number == number) ShotInView = shot;
    }

    /// <summary>A view that somebody has made himself is only where his content is.</summary>
    private static string? MissingViewOf(ShotItem? first) =>
        first?.nounNo is { } number && LessonPieces.SceneFor(first) is null && SceneManagement.instance.GetNounDBData(number) is null ? number : null;

    private void ShowPanel(bool recordOrPlay)
    {
        (IsOpen, RecordOrPlay) = (true, recordOrPlay);
        SystemManager.OnHomeBack += Close;
        SystemManager.OnGameQuit += SaveBeforeEnd;
        ProductLoadingManager.Instance.CurrentLoadingStyle = LoadingStyle.None;
        if (!recordOrPlay) stay = Tick.StartTasklingInvoke(StayWithLesson());
        UIManager.ShowModule(PanelName, isResume: false);
    }

    /// <summary>The player ends when anything but the lesson itself opens another view. A recording goes on there.</summary>
    private IEnumerator<Step?> StayWithLesson()
    {
        while (true)
        {
            var view = InFront;
            yield return Step.Until(() => IsGoing() || (FrontView.Current is not null && InFront != view) || view.Scene is { IsLeaving: true } || ViewSwitch.Current.IsOpening);
            if (!IsGoing()) break;
            yield return Step.Until(() => !IsGoing());
            if (ShotInView is null) break;
        }

        Close();

        bool IsGoing() => opening is { IsDone: false };
    }

    /// <summary>The program ends, and there is no frame left in which a routine could save the lesson.</summary>
    private void SaveBeforeEnd()
    {
        StopRecord();
        if (unsaved is null) return;
        saving?.Stop();
        // What is still being written beside the frame is written here as well.
        using var steps = SaveRecordListToXml(unsaved);
        while (steps.MoveNext())
        {
        }
    }
}
