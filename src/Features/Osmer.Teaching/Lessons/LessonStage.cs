using System.Globalization;
using System.Numerics;
using Osmer.Module;

namespace Osmer.Teaching;

/// <summary>Performs the steps of a lesson on the view in front, with a scene or without.</summary>
/// <param name="folder">That of the lesson.</param>
/// <param name="steps">All that will be performed.</param>
internal sealed class LessonStage(string folder, List<RecordItem>? steps = null)
{
    private readonly LessonPieces pieces = new(new LessonFiles(folder + RecordDoc.ShotFolder));
    private readonly LookedUp lookedUp = new();
    private RecordedPicture? picture;
    private bool isFitted;
    private int begun;

    /// <summary>An acupoint was picked, and if the body goes somewhere by itself now, it goes there.</summary>
    private bool isPointPicked;

    private bool isMissTold;

    /// <summary>How the body has changed since the lesson was recorded.</summary>
    private BodyChange change = BodyChange.Since(null);

    /// <summary>How far what the present stroke was drawn on has moved, in pixels.</summary>
    private Vector3 strokeWay;

    /// <summary>The size of the window in which the steps were recorded; zero while it is unknown.</summary>
    private Vector3 window;

    public LessonInk Ink { get; } = new();

    /// <summary>How the body will stand until the lesson goes on in another view.</summary>
    private IEnumerable<touch_params> PosesAhead => (steps ?? []).Skip(begun).SkipWhile(step => step.type == ActionType.ShotItem).TakeWhile(step => step.type != ActionType.ShotItem)
        .Select(step => step.pose).OfType<string>().Distinct().Select(PoseText.Read).OfType<touch_params>();

    private static AnatomyModelView? View => FrontView.Current?.Anatomy;

    private static UIFunction? Toolbar => UIFunction.instance;

    /// <summary>Takes away strokes, pens and whatever else the user has begun, and brings the view into a state.</summary>
    /// <param name="shot">The state.</param>
    /// <param name="next">The step that will be performed first.</param>
    /// <param name="keepsInk">The lesson's own strokes stay.</param>
    public void Begin(ShotItem? shot, int next, bool keepsInk = false)
    {
        // Only the first step in a window of another size tells it.
        window = PublicTools.Str2Vector3(steps?.Take(next).LastOrDefault(step => step.window is not null)?.window);
        // Reset fits the picture anew, and every pass shall begin like the first.
        (isFitted, picture, begun, isPointPicked) = (false, null, next, false);
        lookedUp.Forget();
        if (!keepsInk) Ink.Clear();
        if (FrontView.OwnScene is not null) Toolbar?.ResetModelByNobtn(true);
        else ViewerContext.Current.Neighbours.Toolbar.LeaveBrushMode();
        Restore(shot);
    }

    public void Perform(RecordItem step)
    {
        if (step.window is not null) window = PublicTools.Str2Vector3(step.window);
        if (step.type is ActionType.PrintBeginDraw or ActionType.LightPenBeginDraw) strokeWay = FindWay(step);
        Ink.Perform(step, PlainPoint.ToScreen(Plain(step.pos) + strokeWay), change);
        // Whoever goes on in the middle of a movement sees it at once, not only where it ends.
        if (PoseText.Moves(step) && FrontView.Current is { Body: var body }) RoomFit.Of(body.Entity.World)?.LeavePose(body);
        if (step.pose is not null) lookedUp.Place(step, step.pose);
        else if (PoseText.IsMovement(step.type)) Move(step);
        else Operate(step);
        isPointPicked = step.active == nameof(OsmerSelectType.ACUPoint) || (isPointPicked && step is { pos: null, type: not ActionType.reset });
        if (step.type == ActionType.reset) picture?.IsAtPoint = false;
        else if (isPointPicked && PoseText.Moves(step)) picture?.IsAtPoint = true;
        if (lookedUp.IsSeen) return;
        if (PoseText.Moves(step)) picture?.FollowBody();
        else if (step.type is ActionType.Hide or ActionType.HideOthers or ActionType.reset) picture?.FollowParts();
    }

    /// <summary>The window may have changed since the last frame.</summary>
    public void FollowWindow()
    {
        if (!lookedUp.IsSeen) picture?.FollowWindow();
    }

    public void Restore(ShotItem? shot)
    {
        if (shot?.mkdata is not { } text || allMarkCompress.Parse(text) is not { } state) return;
        // From then on it stays: it mustn't jump whenever the tools come and go.
        var goesOn = isFitted;
        state.Seen = goesOn ? null : PictureFit.AllOf(state.Seen);
        isFitted = true;
        change = BodyChange.Since(state);
        // A scene follows its snapshot by itself.
        var older = FrontView.OwnScene is null ? Toolbar : null;
        if (FrontView.Current is { IsMultiSelecting: true }) older?.OpenMultiChoose(false);
        pieces.Restore(shot, state);
        if (state.Seen is { } seen && FrontView.Current is { } view && RoomFit.Of(view.Body.Entity.World) is { } fit)
        {
            picture = new(view, fit, SeenParts.Follow(seen, change, view.Models), PosesAhead);
            picture.FollowWindow();
        }
        else if (!lookedUp.IsSeen)
        {
            picture?.FollowParts();
        }

        if (state.is_multi_Mode) older?.OpenMultiChoose(true);
        LessonPieces.Choose(shot, movesBody: goesOn);
    }

    /// <summary>The picture may be moved for the panels.</summary>
    private Vector3 Point(string? text) => PlainPoint.ToScreen(Plain(text));

    /// <summary>The picture keeps its middle and grows with the window's height.</summary>
    private Vector3 Plain(string? text)
    {
        var (point, screen) = (PublicTools.Str2Vector3(text), ViewerContext.Current.World.Screen);
        return window.Y > 0 ? (point - window / 2) * (screen.Height / window.Y) + new Vector3(screen.Size / 2, 0) : point;
    }

    /// <summary>A stroke stays on what it was drawn on, and keeps its shape.</summary>
    private Vector3 FindWay(RecordItem begin)
    {
        if (change.IsNone || PlainPoint.IsOnGround || FrontView.Current is not { } view || Camera.Main(view.Body.Entity.World) is not { } camera) return Vector3.Zero;
        var screen = ViewerContext.Current.World.Screen;
        var rest = steps?.SkipWhile(step => step != begin).Skip(1).TakeWhile(step => step.type is ActionType.PrintInDrawing or ActionType.LightPenInDrawing) ?? [];
        List<Vector2> ways = [.. rest.Prepend(begin).Select(step => (Plain(step.pos).AsVector2() - screen.Size / 2) / screen.Height)
            .Select(point => change.At(point, place => SeenParts.PlaceOf(camera, view.Models.ToWorld(place))))];
        return new Vector3(ways.Aggregate(Vector2.Add) / ways.Count * screen.Height, 0);
    }

    /// <summary>Repeats a gesture whose outcome the file doesn't tell.</summary>
    private void Move(RecordItem step)
    {
        var (hands, point) = (TouchController.instance, Point(step.pos));
        float.TryParse(step.touchDelta, CultureInfo.InvariantCulture, out var amount);
        switch (step.type)
        {
            case ActionType.Rotation:
                (Function<RotationFunction>() is { } turning ? turning.Repeat : (Action<Vector3, Vector3>)hands.roration)(point, PublicTools.Str2Vector3(step.deltaPos));
                break;
            case ActionType.Pan:
                (Function<PanFunction>() is { } moving ? moving.pan : (Action<Vector3, Vector3>)hands.pan)(point, Point(step.deltaPos));
                break;
            case ActionType.Zoom:
                var fingers = new MultifingersPosition(bool.TryParse(step.larger, out var larger) && larger, []);
                (Function<ZoomFunction>() is { } pinching ? pinching.zoom : (Action<MultifingersPosition, float>)hands.zoom)(fingers, amount);
                break;
            case ActionType.MouseRollWheel:
                (Function<ZoomFunction>() is { } rolling ? rolling.MouseRollWheelProc : (Action<float, Vector3>)hands.MouseRollWheelProc)(amount, point);
                break;
            case ActionType.DoubleChoose:
                Tap(step);
                break;
        }
    }

    private void Operate(RecordItem step)
    {
        switch (step.type)
        {
            case ActionType.ChooseModel or ActionType.SpliteDoubleReset:
                Tap(step);
                break;
            case ActionType.Hide when step.active == "1":
                ViewerContext.Current.Neighbours.Toolbar.HideTapped();
                break;
            case ActionType.Hide:
                Toolbar?.hide();
                break;
            case ActionType.HideOthers:
                Toolbar?.hideOther();
                break;
            case ActionType.Fade:
                Toolbar?.fade();
                break;
            case ActionType.FadeOthers:
                Toolbar?.fadeOther();
                break;
            case ActionType.toggleMs when View is { } view:
                // As it was heard: a single part stays selected, which the toolbar would release.
                view.SendMessageInModelView(FunctionID.OutOfModelView, view.Id, SceneMessageCMD.SetMultiSelectionMode, step.active == "1");
                break;
            case ActionType.toggleMs:
                Toolbar?.OpenMultiChoose(step.active == "1");
                break;
            case ActionType.reset:
                lookedUp.Forget();
                Toolbar?.ResetModel();
                break;
            case ActionType.cancleSelect:
                Deselect();
                break;
            case ActionType.ChangeLayer:
                Restore(RecordDoc.ShotOf(step, folder));
                break;
        }
    }

    private static void Deselect()
    {
        if (View is { } view) view.SendMessageInModelView(FunctionID.OutOfModelView, FunctionID.All, SceneMessageCMD.CancelSelect);
        else ModelControll.instance?.CancleSelect();
    }

    /// <summary>The next step is meant for a part that isn't here, so it mustn't find the one that was chosen before.</summary>
    private void Miss(string name)
    {
        if (FrontView.Current is { IsMultiSelecting: false }) Deselect();
        if (isMissTold) return;
        isMissTold = true;
        EngineLog.Warn($"A lesson taps on '{name}', which the view doesn't have.");
        Tell.TroubleToRead(Tell.Text(LessonTexts.PartMissing));
    }

    private void Tap(RecordItem step)
    {
        if (step.modelName is not { } name) return;
        if (View is { } view)
        {
            var (command, parameter) = SceneSteps.TapOf(step, name);
            if (command == SceneMessageCMD.ModelClick && name.Length > 0 && view.RemoveModelsNotInModelView([name]).Count == 0)
            {
                Miss(name);
                return;
            }

            view.SendMessageInModelView(FunctionID.OutOfModelView, command == SceneMessageCMD.cfdSkinSelect ? FunctionID.All : view.Id, command, parameter);
            if (command == SceneMessageCMD.ModelClick) view.SendMessageInModelView(FunctionID.OutOfModelView, FunctionID.TopParentMenu, command, name);
        }
        else if (FrontView.Current?.Parts.ContainsKey(name) != true)
        {
            Miss(name);
        }
        else if (step.type == ActionType.ChooseModel)
        {
            ModelClickController.instance?.SingleClickByName(name);
        }
        else
        {
            ModelClickController.instance?.doubleClickByName(name);
        }
    }

    private static T? Function<T>() where T : class => View?.Functions.OfType<T>().FirstOrDefault();
}
