using System.Numerics;
using Osmer.Ui;
using Osmer.Viewer.Loader;

namespace Osmer.Motion;

/// <summary>Plays an exercise for the pelvic floor over the base scene, on and on, with its own panel; while it is open all taps are its own.</summary>
public sealed class PelvicRecoverTimelineCtrl : Component
{
    /// <summary>Seconds; clips begin with ten frames of rest.</summary>
    public const float initTime = 0.416f;

    private const string ExitMessage = "ExitGuPenAnim";
    private const float HomeDelay = 0.5f, MessageSeconds = 4;

    private veva_gupen_animation currentGuPenAnim = new();
    private string current_am_no = "";
    private CanvasAnimEntity? canvas;
    private TimelinePlayer? pad;
    private AngleReadout? readout;
    private PelvicMuscles? muscles;
    private PelvicPanels? panels;
    private ShortTaps taps = null!;

    public static PelvicRecoverTimelineCtrl instance => ViewerContext.Current.Shared<Holder>().Player;

    /// <summary>An exercise is open, be it one that couldn't be played.</summary>
    public bool isMotorAnatomy => canvas is not null;

    public bool isStart { get; private set; }

    /// <summary>Seconds on the timeline.</summary>
    public float time { get; private set; } = initTime;

    /// <summary>How far the exercise is, and what is shown with it.</summary>
    internal ViewChoice Choice => ViewChoice.Of<PelvicChoice>(() => pad is null ? null : new(new(time, isStart), muscles!.Dyed, panels!.Planes, panels.Chosen, muscles.Pick), (choice, _) => GoOn(choice));

    private float endtime => pad!.Duration;

    private float Share => (time - initTime) / (endtime - initTime);

    /// <summary>Without its row or its timeline it says so, and offers only the way back.</summary>
    public void OpenAnim(string am_no)
    {
        Close();
        current_am_no = am_no;
        var record = ViewerContext.Current.Shared<DbUpdateDaoImpl>().GetGuPenAnimByAmNo(am_no);
        var currentAnimObj = Timelines.FindSet(am_no, null);
        canvas = MakeCanvas();
        if (record is null || currentAnimObj?.Get<TimelinePlayer>() is not { Duration: > initTime } player || currentAnimObj.Get<BlueformData>() is not { } set)
        {
            EngineLog.Error($"timeline资产---{currentAnimObj?.Name}---动画信息---{record?.am_ch_name}");
            canvas.Entity.FindDeep("Player")!.SetActive(false);
            ViewerContext.Current.Neighbours.Ui.CreatToast(MotionText.Get(MotionText.NoExercise), MessageSeconds);
            return;
        }

        (currentGuPenAnim, pad, readout) = (record, player, AngleReadout.Of(record.am_start_text, record.am_end_text));
        var poses = Timelines.GetTposeList(am_no);
        Timelines.BindTracks(player, poses, poses);
        ShowParts(set);
        (muscles, panels) = (new(record, set, canvas), new(record, canvas, UIManager.IsHorizontal));
        PanelRect.Of(canvas.Entity).Node.Say(TakeWords);
        canvas.Entity.FindDeep("RangeLine")!.SetActive(readout is not null);
        canvas.SetAnimSliderHandler(Seek, AnimPause, Seek);
        canvas.SetPlayPauseHandler(AnimPlay, AnimPause);
        ShowTime(initTime);
        AnimPlay();
        PlaceBody();
        BlockTaps(true);
    }

    /// <summary>Begins the open exercise anew, with all that belongs to it; a reset shows only the parts that the view's row names.</summary>
    public void Restart()
    {
        if (isMotorAnatomy) OpenAnim(current_am_no);
    }

    private void GoOn(PelvicChoice choice)
    {
        if (pad is null) return;
        (muscles!.Dyed, panels!.Planes, panels.Chosen) = (choice.Dyed, choice.Planes, choice.Panel);
        if (choice.Pick is { } pick) muscles.Pick = pick;
        ShowTime(choice.Movement.Time);
        canvas!.animslider.Value = Share;
        if (choice.Movement.IsPlaying) AnimPlay();
        else AnimPause();
    }

    /// <summary>Tells the host, and goes home a moment later.</summary>
    public void BackBtn()
    {
        if (!isMotorAnatomy) return;
        osmer_log.osmer_write_log(ExitMessage);
        VexaMessageManager.Instance?.SendMessageToRN(new VexaMessage(ExitMessage, null, reply => osmer_log.osmer_write_log($"message : {reply}")));
        ExitAnim();
        Tick.AddTimeoutInvoke(DelayExit, HomeDelay);
    }

    /// <summary>Closes the exercise without telling the host.</summary>
    public void ExitAnim()
    {
        var wasOpen = isMotorAnatomy;
        Close();
        if (wasOpen && PublicData.instance?.vevaNoun is { sceneType: SceneTYPE.GUPEN_ANIMATION } row) LoadBlueform.instance?.UnloadAllSecondLoadedAsset(row.secondLoad);
    }

    /// <summary>Puts the body where the exercise is best seen.</summary>
    private void PlaceBody()
    {
        if (pad is null || currentGuPenAnim.camera_params_L.Length == 0) return;
        CameraParamsOpera.instance?.ChangeCamera(currentGuPenAnim.camera_params_L);
        if (TouchController.instance.mMoveObject is { } body) MovementWay.Show(body.Transform, pad, initTime, endtime, _ => true);
    }

    /// <summary>For authors: logs the names in the lists of the open exercise that mean no part, and those that stand twice.</summary>
    [Offered]
    public void CheckData()
    {
        EngineLog.Write($"动画编号--------{current_am_no}---------");
        Check("延长肌", currentGuPenAnim.yanchangji_list, "-------");
        Check("缩短肌", currentGuPenAnim.suoduanji_list);
        Check("除肌肉以外其他模型", currentGuPenAnim.other_model_list);

        static void Check(string kind, string list, string ending = "")
        {
            var (names, parts) = (list.Split(',', StringSplitOptions.RemoveEmptyEntries), ModelControll.AllParts);
            Tell("错误", [.. names.Where(name => !parts.ContainsKey(name) && !parts.ContainsKey(BaseAnimModelView.MovingPrefix + name.Replace("Am_", "")))]);
            Tell("重复", [.. names.CountBy(name => name).Where(name => name.Value > 1).Select(name => name.Key)]);

            void Tell(string fault, string[] found)
            {
                if (found.Length > 0) EngineLog.Error($"{kind}{fault}--------{string.Join(',', found)}{ending}");
            }
        }
    }

    /// <summary>Closes the panels above the player. It is for a host that wants the room.</summary>
    [Offered]
    public void ReleaseBottomBtnsState() => panels?.Close();

    /// <summary>Has taps meet these parts or pass through them; their names stand between commas. It is for exercises whose muscles cover each other.</summary>
    [Offered]
    public static void SetModelsColliderEnable(string names, bool enable) =>
        ModelControll.instance?.ApplyOnModels(names.Split(','), part => part.Entity.Get<MeshCollider>()?.Enabled = enable);

    protected override void OnCreated() => taps = new ShortTaps(World);

    protected override void OnUpdate()
    {
        if (canvas is null || pad is not { IsDestroyed: false }) return;
        if (taps.Poll() is { } tap && !OwnGestures.AreResting && UIFunction.instance is not { IsBrushMode: true }) muscles?.Tap(PartPicker.Find(Camera.Main(World), new Vector3(tap, 0)));
        if (isStart)
        {
            ShowTime(endtime > time ? time + World.Clock.FrameTime : initTime);
            canvas.animslider.Value = Share;
        }

        panels?.Follow();
        if (readout is null) return;
        var angle = readout.At(canvas.animslider.Value, endtime);
        canvas.SetRangeText("", currentGuPenAnim.range, angle is null ? "" : currentGuPenAnim.am_type_text + ":", angle is null ? "" : FormattableString.Invariant($"{angle}°"));
    }

    /// <summary>It would stop the load of a view that the host has asked for meanwhile.</summary>
    private static void DelayExit()
    {
        if (!ViewSwitch.Current.OwesTitle) SystemManager.DispatchGameHome();
    }

    private static void AnimOccupyFun(Vector3 position)
    {
    }

    private static void BlockTaps(bool isBlocked) => OwnGestures.Switch(EventController.Instance.oneClickEventQueue, nameof(AnimOccupyFun), AnimOccupyFun, isBlocked);

    /// <summary>From now on the name of a still muscle that the view lists means its moving copy.</summary>
    private static void ShowParts(BlueformData set)
    {
        var (registry, muscles) = (ModelControll.instance!, BaseAnimModelView.ReturnModelListByBlueformName(BaseAnimModelView.MuscleSet).ToHashSet());
        foreach (var name in registry.currentModelData.Keys.ToList())
        {
            var muscle = PublicTools.GetModelNameWithNoPrefix(name);
            if (!muscles.Contains(muscle) || Array.IndexOf(set.name, BaseAnimModelView.MovingPrefix + muscle) is not (>= 0 and var copy)) continue;
            registry.currentModelData[name].BecomeHide();
            registry.currentModelData[name] = set.models[copy];
        }

        foreach (var part in set.models)
        {
            part.BecomeSingleDisplay();
            PelvicMuscles.ShowPlain(part);
        }
    }

    private CanvasAnimEntity MakeCanvas()
    {
        var made = UIManager.Ui.Panels.Create("CanvasAnim").AddComponent<CanvasAnimEntity>();
        made.Entity.AddComponent<WaitsBehindScenes>();
        made.BackBtn!.OnClick.Set(BackBtn);
        // The tools at the edge have the same way back.
        made.BackBtn.Entity.SetActive(UIFunction.instance is null);
        UIFunction.instance?.canvasAnimEntity = made.Entity;
        UIFunction.instance?.Canvas.Canvas_publicTools.SetActive(true);
        return made;
    }

    private void Close()
    {
        Tick.RemoveTimeoutInvoke(DelayExit);
        if (canvas is null) return;
        panels?.HidePlanes();
        BlockTaps(false);
        ViewerContext.Current.Neighbours.Toolbar.LeaveBrushMode();
        UIFunction.instance?.canvasAnimEntity = null;
        UIFunction.instance?.Canvas.Canvas_publicTools.SetActive(false);
        canvas.Entity.Destroy();
        (canvas, pad, muscles, panels, isStart) = (null, null, null, null, false);
    }

    /// <summary>The record in the present language; all that is drawn each frame follows it.</summary>
    private void TakeWords()
    {
        currentGuPenAnim = ViewerContext.Current.Shared<DbUpdateDaoImpl>().GetGuPenAnimByAmNo(current_am_no) ?? currentGuPenAnim;
        canvas?.SetAnimText(currentGuPenAnim.am_ch_name, currentGuPenAnim.description);
    }

    private void AnimPlay() => canvas?.SetPlayOrPause(!(isStart = true));

    private void AnimPause() => canvas?.SetPlayOrPause(!(isStart = false));

    private void Seek() => ShowTime(initTime + canvas!.animslider.Value * endtime);

    private void ShowTime(float seconds) => AnimBaseCtrl.AnimEvaluate(pad!, time = seconds);

    private sealed class Holder
    {
        public PelvicRecoverTimelineCtrl Player { get; } = new Entity(ViewerContext.Current.World, nameof(PelvicRecoverTimelineCtrl)).AddComponent<PelvicRecoverTimelineCtrl>();
    }
}
