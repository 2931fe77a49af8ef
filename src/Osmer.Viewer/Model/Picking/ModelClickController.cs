using System.Numerics;
using Osmer.Viewer.Scene;
using Osmer.Viewer.Ui;

namespace Osmer.Viewer.Models;

/// <summary>Hears the taps on the base scene: a tap selects a part, a double tap brings it to the middle.</summary>
public sealed class ModelClickController : Component, IModelClicks
{
    /// <summary>In seconds.</summary>
    private const float ShortWait = 0.6f, LongWait = 10;

    private Action<Entity?>? singleClicked;
    private BodyGlide? glide;

    /// <summary>Raised after every tap, with what it hit.</summary>
    public static event Action<Entity?> OnSingleClickEvent
    {
        add => instance?.singleClicked += value;
        remove => instance?.singleClicked -= value;
    }

    public static ModelClickController? instance => ViewerContext.Current.SceneSingleton<ModelClickController>();

    /// <summary>What was picked last.</summary>
    public Entity? rayTarget { get; private set; }

    public bool isDoubleClickOpen { get; private set; } = true;

    public bool isStartTimer { get; set; }

    public float dateTime { get; private set; }

    public bool IsStartTimerSecond { get; set; }

    public float dateTimeSecond { get; private set; }

    /// <summary>A double tap moves the body.</summary>
    public bool isOpenFocusModel { get; set; } = true;

    private static Neighbours Neighbours => ViewerContext.Current.Neighbours;

    private static SceneManagement Scenes => SceneManagement.instance;

    /// <summary>Lets taps through to everybody who waits for them, or to nobody.</summary>
    public void SetClickActive(bool active)
    {
        osmer_log.osmer_write_log($"旧框架里模型是否可以点击-----{active}");
        if (active) EventController.Instance.oneClickEventQueue.Play();
        else EventController.Instance.oneClickEventQueue.Pause();
    }

    public void SetDoubleClickState(bool isOpen) => isDoubleClickOpen = isOpen;

    /// <summary>Counts on while <see cref="isStartTimer"/> is set, and ends it in time.</summary>
    [Offered]
    public void Timer() => (isStartTimer, dateTime) = Count(isStartTimer, dateTime, ShortWait);

    /// <summary>The same for a longer wait.</summary>
    [Offered]
    public void TimerSecond() => (IsStartTimerSecond, dateTimeSecond) = Count(IsStartTimerSecond, dateTimeSecond, LongWait);

    public void modelSelect(Vector3 position)
    {
        var hit = PartPicker.Find(Camera.Main(World), position);
        hit?.Get<ModelClickEvent>()?.OnPointerClick();
        singleClick(Pick(hit));
    }

    public void doubleClickCallback(Vector3 position)
    {
        if (isDoubleClickOpen) doubleClick(findClickModel(position));
    }

    /// <summary>The part under a point of the screen.</summary>
    public Entity? findClickModel(Vector3 position) => Pick(PartPicker.Find(Camera.Main(World), position));

    /// <summary>Does what a tap on the object would.</summary>
    public void ModelSelect(Entity picked) => singleClick(rayTarget = picked);

    [Offered]
    public void singleClick() => singleClick(rayTarget);

    public void singleClick(Entity? picked)
    {
        // Whoever turns to something else does so in a solid body. Quick hide only takes parts away, and a multi-selection grows.
        var isSelected = picked is not null && picked.Get<Model>() is not { isSeleted: false };
        var leavesOthers = isSelected || ModelControll.instance is { isHideChoose: true } or { is_multi_Mode: true };
        if (!leavesOthers) ModelControll.instance?.EndFadingOthers();
        Tap(picked, leavesOthers);
    }

    [Offered]
    public void doubleClick() => doubleClick(rayTarget);

    public void doubleClick(Entity? picked)
    {
        osmer_log.osmer_write_log("double click event");
        if (picked is null) return;
        Record(ActionType.DoubleChoose, picked);
        var isBodyView = PublicData.instance?.vevaNoun is { sceneType: SceneTYPE.MODELS or SceneTYPE.PLAIN } view && !string.IsNullOrWhiteSpace(view.nounNo);
        if (isBodyView && isOpenFocusModel && picked.Get<Model>() is not null) SetTarget(picked);
    }

    /// <summary>Plays a recorded tap; what became of the others has a snapshot of its own.</summary>
    public void SingleClickByName(string name)
    {
        // Only looked up here: in a multi-selection a part that is chosen twice is released again.
        if (ModelControll.instance is not { } registry || !registry.currentModelData.TryGetValue(name, out var part)) return;
        if (part.Entity.Tag != SceneTYPE.ALL_BONE_Form)
        {
            Tap(part.Entity, leavesOthers: false);
            return;
        }

        registry.ChooseModel(part);
        Neighbours.Landmarks.ChangeSelectColor(part.Entity);
    }

    /// <summary>Plays a recorded double tap.</summary>
    public void doubleClickByName(string name)
    {
        if (ModelControll.instance?.getModelByName(name) is { } part) singleClick(part.Entity);
    }

    /// <summary>Lets the body glide until the part is in the middle; meanwhile no hand moves it.</summary>
    public void SetTarget(Entity part) => SetTarget(PartPositions.Find(part.Name) ?? part.Transform.LocalPosition);

    /// <summary>The same for a point among the models. A way that hasn't ended yet gives way to the next.</summary>
    public void SetTarget(Vector3 point)
    {
        if (TouchController.instance is not { mMoveObject: { } body, ModelParent: { } models }) return;
        glide ??= new BodyGlide(body, models.Entity, new LookedAtPoint(body.Transform, models));
        glide.Start(LetHandsIn, point);
    }

    public void FocusModelComplete()
    {
        // Under a scene that came meanwhile the handlers stay out, until the base scene opens again.
        if (Scenes.isNullScene(Scenes.getCurrentScene())) TouchController.instance.SetModelOperator(true);
    }

    /// <summary>Tells the host that the part was selected or released.</summary>
    public void SetModelInfo(Model part) => PickReports.TellPart(part);

    /// <summary>Tells the host the names of several parts.</summary>
    public void SetModelInfo(Model[] parts) => PickReports.TellParts(parts);

    /// <summary>Tells of a part as the origins and insertions do.</summary>
    public void SetModelInfoSSP(Model part) => PickReports.TellOrigin(part);

    protected override void OnCreated() => TouchController.instance.Clicks = this;

    private (bool IsOn, float Time) Count(bool isOn, float time, float most) => isOn ? (time + World.Clock.FrameTime <= most, time + World.Clock.FrameTime) : (false, 0);

    private static void Record(ActionType type, Entity picked)
    {
        if (Neighbours.Recorder.Active) Neighbours.Recorder.RecordCommand(new() { type = type, modelName = picked.Name });
    }

    private void Tap(Entity? picked, bool leavesOthers)
    {
        osmer_log.osmer_write_log("single click event and time.time==");
        if (picked is null) Deselect();
        else Choose(picked);
        // A panel that changes forgets what was done to them.
        var modes = leavesOthers ? ModelControll.instance?.NoteModes() : null;
        if (picked is null) PickReports.TellBlank();
        else if (picked.Get<Model>() is { } part) SetModelInfo(part);
        modes?.Invoke();
        HideFadeController.Instance?.FollowView();
        Guard.Raise(singleClicked, picked, "what follows a tap");
        Neighbours.LittleMap.RefrashLittleMap();
    }

    /// <summary>A tap beside the body ends the selection, and the host may put its own pages away.</summary>
    private static void Deselect()
    {
        if (ModelControll.instance is { is_multi_Mode: false } registry) registry.CancleSelect();
        if (Scenes.CurrentSubScene is null) Neighbours.Search.isSelectLayer = false;
    }

    /// <summary>Markers and menus that stand in the world take care of their taps themselves.</summary>
    private Entity? Pick(Entity? hit)
    {
        rayTarget = hit is { Tag: not ("RightMenu" or "kaya" or "kayachild") } ? hit : null;
        if (rayTarget is not null) osmer_log.osmer_write_log("click to object name:" + rayTarget.Name);
        return rayTarget;
    }

    private static void Choose(Entity picked)
    {
        ModelControll.instance?.CheckSelection();
        Record(ActionType.ChooseModel, picked);
        ModelControll.instance?.ChooseModel(picked);
    }

    private void LetHandsIn(bool isAllowed)
    {
        if (isAllowed) FocusModelComplete();
        else TouchController.instance.SetModelOperator(false);
    }
}
