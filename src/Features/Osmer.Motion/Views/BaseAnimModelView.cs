using System.Globalization;
using System.Numerics;

namespace Osmer.Motion;

/// <summary>A view whose parts a timeline moves: plays a stretch of it, and tells its functions whether it runs.</summary>
public abstract class BaseAnimModelView : AnatomyModelView
{
    /// <summary>The ranges of motion count their frames at this rate.</summary>
    protected const float FrameRate = 24;

    private const float PollSeconds = 0.02f;
    internal const string MovingPrefix = "jirou_rig_";
    internal const string MuscleSet = "JR";

    private Language language = MultiLanguageSystem.Instance.CurrentLanguage;

    /// <summary>It came unseen, below another page, where its way couldn't be measured.</summary>
    private bool owesFit;

    /// <summary>The view of this number.</summary>
    protected BaseAnimModelView(BaseOsmerScene scene, string noun, FunctionID id, Vector3 location, int x, int y, int width, int height)
        : base(scene, noun, id, location, x, y, width, height) => AnimationFlag = true;

    /// <summary>The view that the scene itself was opened for.</summary>
    protected BaseAnimModelView(BaseOsmerScene scene, FunctionID id, Vector3 location, int x, int y, int width, int height)
        : base(scene, id, location, x, y, width, height) => AnimationFlag = true;

    public override bool TellsTitle => true;

    public bool loop { get; protected set; }

    public bool currentPlayState { get; private set; }

    /// <summary>Seconds on the timeline.</summary>
    public float Time => pad?.Time ?? startTime;

    public override ViewChoice? Choice => ViewChoice.Of<MovementChoice>(() => pad is null ? null : new(Time, currentPlayState, Stage, IsMirror), (chosen, _) =>
    {
        (Stage, IsMirror) = (chosen.Stage, chosen.IsMirrored);
        ShowFrom(chosen.Time, chosen.IsPlaying);
    });

    /// <summary>The number of the one stage that is shown, where a movement has any.</summary>
    protected virtual string? Stage { get; set; }

    /// <summary>The movement is shown on the other side than it was made for.</summary>
    public virtual bool IsMirror { get; protected set; }

    /// <summary>In the words of the present language.</summary>
    protected OsmerAnimInfoDefinition? animInfoDefinition
    {
        get
        {
            if (language == MultiLanguageSystem.Instance.CurrentLanguage) return field;
            language = MultiLanguageSystem.Instance.CurrentLanguage;
            TakeWords(field);
            return field;
        }

        private set;
    }

    /// <summary>None until the sets have loaded, and when they hold no timeline.</summary>
    protected TimelinePlayer? pad { get; private set; }

    protected float startTime { get; set; }

    protected float endTime { get; set; }

    protected bool pauseAtEndFrame { get; set; } = true;

    private static TimerQueue Timers => EventController.Instance.systemTimerQueue;

    private string PollName => "AnimPlayEvent" + IndexNo;

    public OsmerAnimInfoDefinition? GetAnimInfoDefinition() => animInfoDefinition;

    public List<OsmerRightMenuDefinition> GetRightMenuDataList() => animInfoDefinition?.OsmerRightMenuDefinitions ?? [];

    public List<OsmerAnimDyeMenuDefinition> GetDyeMenuDataList() => animInfoDefinition?.OsmerAnimDyeMenuDefinitions ?? [];

    public List<OsmerAnimDyRangeDefinition> GetDyRangeDataList() => animInfoDefinition?.OsmerAnimDyRangeDefinitions ?? [];

    public static Dictionary<string, SubmodelDefinition> GetModelDicByModelList(OsmerAnimDyeMenuDefinition menu) =>
        OsmerAnimDyeMenuDefined.GetInstance().GetModelDicByModelList(menu.ModelNameList);

    /// <summary>What the view calls a part; empty when it has none. One muscle's name may be the end of another's, so the very name comes first.</summary>
    public string GetCurrentModelByGeneralName(string generalName) =>
        CurrentModelData.Keys.FirstOrDefault(name => PublicTools.GetModelNameWithNoPrefix(name) == generalName)
        ?? CurrentModelData.Keys.FirstOrDefault(name => generalName.Length > 0 && name.EndsWith(generalName, StringComparison.Ordinal), "");

    public static List<string> ReturnModelListByBlueformName(string name) =>
        [.. DBUtils._DBInstance().File.Run($"select model_name from veva_blueform where blueform_name = {name}").SelectMany(row => row["model_name"].Split(','))];

    public override void PostLoadProcess()
    {
        base.PostLoadProcess();
        pad = Timelines.Bind(animInfoDefinition, this);
        if (pad is not null)
        {
            ReplaceDyeJrList();
            ShowTime(startTime);
            FitMovement();
            if (IsYes(animInfoDefinition!.IsPlay)) AnimPlay();
        }

        MultiLanguageSystem.Instance.AddUpdateListener(TellProgress);
        SendEndTitleMsg();
    }

    public override void ResetCamera()
    {
        base.ResetCamera();
        TakeOwnCamera();
        FitMovement();
    }

    /// <summary>A sheet has grown or shrunk: the movement fills what it leaves.</summary>
    public void FillRoom()
    {
        if (ModelOperatorHandle?.newEntita is { } body) RoomFit.Of(body.World)?.FitAnew(body.Transform);
    }

    public override void Open()
    {
        base.Open();
        if (owesFit) FitMovement();
    }

    public override void Exit()
    {
        MultiLanguageSystem.Instance.RemoveUpdateListener(TellProgress);
        AnimStop();
        base.Exit();
    }

    public override void ReceiveMessage(FunctionID source, SceneMessageCMD cmd, object? para)
    {
        base.ReceiveMessage(source, cmd, para);
        if (cmd == SceneMessageCMD.AnimationPause) AnimPause();
    }

    /// <summary>Shows the pose at a share of the way, without playing.</summary>
    public virtual void DragAnimProgress(float progress)
    {
        if (pad is null) return;
        ShowTime(TimeAt(progress));
        SendProgress(progress);
    }

    public virtual void AnimPlay() => AnimPlay(startTime, endTime, loop, pauseAtEndFrame);

    /// <summary>Plays from a time. Where it ends, and what happens there, is for the view's own settings to say.</summary>
    public virtual void AnimPlay(float startTime, float endTime, bool isLoop, bool pauseAtEndFrame)
    {
        if (pad is null) return;
        pad.Time = startTime;
        AnimPlayListenerEvent(true);
        pad.Play();
    }

    /// <summary>Plays on from a share of the way; from the end it begins anew.</summary>
    public void AnimPlay(float progress) => AnimPlay(TimeAt(progress) is var time && time < endTime ? time : startTime, endTime, loop, pauseAtEndFrame);

    /// <summary>The time, whether it plays, and what is shown of its way, which isn't measured anew: muscles may be hidden by now, or a stage chosen.</summary>
    public override object? Kept
    {
        get => pad is null ? null : (Time, currentPlayState, ModelOperatorHandle?.newEntita is { } body ? RoomFit.Of(body.World)?.WayOf(body.Transform) : null);
        set
        {
            if (value is not (float time, bool isPlaying, var shown)) return;
            if (shown is BodyInPicture way && ModelOperatorHandle?.newEntita is { } body) RoomFit.Of(body.World)?.Show(body.Transform, way);
            ShowFrom(time, isPlaying);
        }
    }

    /// <summary>Plays from the very beginning.</summary>
    public virtual void ResetPlay() => AnimPlay();

    public void SetLoopState(bool isLoop) => loop = isLoop;

    /// <summary>Looks whether the end has come, and tells how far it is.</summary>
    public virtual void AnimPlayEvent()
    {
        // A poll that was due before the pause may still come after it.
        if (pad is null || !currentPlayState) return;
        if (pad.Time >= endTime || !pad.IsPlaying)
        {
            pad.Time = loop || !pauseAtEndFrame ? startTime : endTime;
            if (loop) pad.Play();
            else AnimPause();
        }

        SendProgress(ProgressAt(pad.Time));
    }

    public virtual void AnimPause()
    {
        if (pad is null) return;
        pad.Pause();
        AnimPlayListenerEvent(false);
        // The last poll told of a moment before.
        TellProgress();
    }

    public virtual void AnimStop()
    {
        pad?.Stop();
        AnimPlayListenerEvent(false);
    }

    /// <summary>Reads anew what the view's rows say.</summary>
    protected virtual void TakeWords(OsmerAnimInfoDefinition? record) => record?.TakeWords(OsmerAnimInfoDefined.GetInstance().GetAnimInfoByNounNo(record.AmNo));

    /// <summary>Takes stretch and loop from the record of the animation.</summary>
    protected void Take(OsmerAnimInfoDefinition? record)
    {
        animInfoDefinition = record;
        if (record is not null) (startTime, endTime, loop) = (record.StartTime, record.EndTime, IsYes(record.IsLoop));
    }

    /// <summary>Places the body where the animation wants it, when that isn't where the view's row does.</summary>
    protected virtual void TakeOwnCamera()
    {
    }

    protected abstract float TimeAt(float progress);

    protected abstract float ProgressAt(float time);

    /// <summary>What the progress message says about a time, behind the number.</summary>
    protected abstract string Describe(float time);

    /// <summary>Shows all that moves, among the parts that are shown now. What a bookmark shows stays as it was seen.</summary>
    protected void FitMovement()
    {
        if (pad is null || allmark?.Seen is not null || ModelOperatorHandle?.newEntita is not { } body) return;
        owesFit = !body.ActiveInHierarchy;
        if (owesFit) return;
        var working = GetDyeMenuDataList().SelectMany(menu => menu.ModelNameList).ToHashSet();
        MovementWay.Show(body.Transform, pad, startTime, endTime, working.Contains);
    }

    private void ShowFrom(float time, bool isPlaying)
    {
        if (pad is null) return;
        AnimPause();
        ShowTime(time);
        SendProgress(ProgressAt(time));
        if (isPlaying) AnimPlay(time, endTime, loop, pauseAtEndFrame);
    }

    private static bool IsYes(string text) => text.Equals("y", StringComparison.OrdinalIgnoreCase);

    private void ShowTime(float time)
    {
        pad!.Time = time;
        pad.Evaluate();
    }

    /// <summary>What stands still would keep its words.</summary>
    private void TellProgress() => SendProgress(ProgressAt(Time));

    private void SendProgress(float progress) => SendMessageInModelView(
        Id, FunctionID.All, SceneMessageCMD.AnimationProgress, $"{progress.ToString("0.#######", CultureInfo.InvariantCulture)}#{Describe(Time)}");

    private void AnimPlayListenerEvent(bool isPlay)
    {
        if (isPlay) Timers.registerCycletimeTimer(PollName, PollSeconds, AnimPlayEvent);
        else Timers.cancelCycletimeTimer(PollName);
        currentPlayState = isPlay;
        SendMessageInModelView(Id, FunctionID.All, SceneMessageCMD.AnimationState, isPlay);
        EngineLog.Write("AnimPlayListenerEvent" + isPlay);
        Scene.SetPlaying(isPlay);
    }

    /// <summary>Each muscle that the view lists gets its moving copy, which takes its name, so that a tap on that means it. The still one needn't be loaded.</summary>
    private void ReplaceDyeJrList()
    {
        var muscles = ReturnModelListByBlueformName(MuscleSet).ToHashSet();
        var moving = animInfoDefinition!.TposeNameList.Prepend(vevaNoun.collection_b)
            .SelectMany(set => Timelines.FindSet(set, this)?.Get<BlueformData>()?.models ?? []).DistinctBy(part => part.Entity.Name).ToDictionary(part => part.Entity.Name);
        using var changes = PartBatch.Begin();
        foreach (var (name, state) in _CurrentModelData)
        {
            var muscle = PublicTools.GetModelNameWithNoPrefix(name);
            if (!muscles.Contains(muscle) || !moving.Remove(MovingPrefix + muscle, out var copy)) continue;
            SetModelVisible(name, false);
            (copy.Entity.Name, copy.CurrentModelView, copy.state_index) = (name, this, state);
            CurrentModelData[name] = copy;
            copy.resetState();
        }
    }
}
