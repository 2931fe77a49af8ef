using System.Numerics;
using Newtonsoft.Json;
using Osmer.Ui;

namespace Osmer.Exams;

/// <summary>Lets the user put a marker on the body, judges it against the acupoint that is asked for, and shows the right place.</summary>
public sealed class AcuExamOperationFunction(BaseModelView view, FunctionID fid, ExamOptionMode mode, bool defaultActive) : BaseNoUIModelFuction(view, fid, defaultActive)
{
    /// <summary>In metres on the body: how far a right answer may lie from the point, along each axis; and where a finger covers more, in all.</summary>
    private const float Tolerance = 0.01f, MostTolerance = 0.02f;

    /// <summary>As the interface measures.</summary>
    private const float HalfFinger = 100;

    private const float MarkerSize = 0.012f, Reach = 100;

    /// <summary>How much of the screen the title takes, and the question with its result: from the left, or upright from below.</summary>
    private const float TitleShare = 0.08f, QuestionShare = 0.28f;

    /// <summary>On a smaller body a point is a speck.</summary>
    private const float PlainScale = 1.5f;

    /// <summary>Seen through the arm too, below which some points lie.</summary>
    private static readonly PartLook Green = PartLook.Own.Dyed(new Colour(0.05f, 0.7f, 0.35f), 1) with { ShinesThrough = true };

    /// <summary>The user's own mark; landmarks are orange, points blue.</summary>
    private static readonly PartLook White = PartLook.Own.Dyed(Colour.White, 1);

    private readonly Mesh ball = MeshShapes.Ball();

    private QuestionUserList TempQuestionData = new();
    private Acupoint? CorrectAcupointsObj;
    private Entity? userSelectQiuObj;
    private bool IsCorrect;

    /// <summary>Where the user's mark lies on the body, and whether it is right.</summary>
    public override object? Kept
    {
        get => userSelectQiuObj is { } marker ? (marker.Transform.LocalPosition, IsCorrect) : null;
        set
        {
            if (TempQuestionData.IsChecked) KeepPointInSight();
            if (value is not (Vector3 place, bool isCorrect) || TempQuestionData.IsChecked || ModelView.ModelOperatorHandle?.modelParent is not { } parts) return;
            PlaceMarker(parts.Transform.ToWorld(place));
            TempQuestionData.userSelectInfo ??= new UserSelectInfo();
            IsCorrect = isCorrect;
        }
    }

    private string ClickName => "MouseDown" + IndexNo;

    public override void EventRegister(bool enable, bool changeActive)
    {
        var clicks = EventController.Instance.oneClickEventQueue;
        if (EventActive && enable) clicks.addController(ClickName, MouseDown, WINDOWS_MODE.IN_MODEL_WIN, ModelView);
        else clicks.removeController(ClickName, MouseDown);
    }

    public override void ReceiveMessage(FunctionID source, SceneMessageCMD cmd, object? para)
    {
        base.ReceiveMessage(source, cmd, para);
        if (cmd == SceneMessageCMD.CursorSelected && para is Vector3 tip) Pick(tip);
        else if (cmd == SceneMessageCMD.CheckCorrentAnswer) Record();
        else if (cmd == SceneMessageCMD.UpdateCurrentQuestionIndex && para is int number) Show(number);
    }

    /// <summary>Either side counts. The spheres change their size with the zoom, so the measure is taken from what holds them.</summary>
    private bool IsAt(Acupoint point, Vector3 place, Camera camera)
    {
        if (point.Spheres.Any(sphere => Vector3.LessThanOrEqualAll(Vector3.Abs(place - sphere.Transform.Position), new Vector3(Tolerance * ScaleOf(sphere))))) return true;
        // A finger hides what lies under it, but whoever is nearer to another point meant that.
        var nearest = point.Spheres.MinBy(AwayFrom)!;
        var metre = Vector3.Distance(camera.WorldToScreen(place) with { Z = 0 }, camera.WorldToScreen(place + Vector3.UnitY) with { Z = 0 });
        var finger = HalfFinger * UiSystem.Of(camera.World).Scale / metre;
        return AwayFrom(nearest) <= MathF.Min(finger, MostTolerance * ScaleOf(nearest)) && ((IAcupointView)ModelView).Spheres.All(other => AwayFrom(other) >= AwayFrom(nearest));

        float AwayFrom(Entity sphere) => Vector3.Distance(place, sphere.Transform.Position);
    }

    private static float ScaleOf(Entity sphere) => MathF.Abs(sphere.Parent!.Transform.WorldScale.Y);

    /// <summary>Looks through skin that is only a shadow. No sphere is in the way: they are inactive until the answer has been checked.</summary>
    private static RayHit? SkinAt(Camera camera, Vector2 screenPoint)
    {
        List<RayHit> hits = [];
        camera.World.Rays.CastAll(camera.ScreenToRay(screenPoint), hits, Reach, BodyHits.Layers);
        hits.RemoveAll(hit => hit.Entity.Tag == Background.Tag || hit.Entity.Get<Model>() is { currentTransType: ModelTransType.Transparent });
        return hits is [var nearest, ..] ? nearest : null;
    }

    /// <summary>It is large enough to be noticed, clear of title and question, and no skin lies before it.</summary>
    private bool IsInSight(Entity sphere)
    {
        if (Camera.Main(sphere.World) is not { } camera) return true;
        var (place, seen) = (sphere.Transform.Position, camera.WorldToScreen(sphere.Transform.Position));
        var scale = ScaleOf(sphere);
        var (across, up) = (seen.X / camera.PixelRect.Width, seen.Y / camera.PixelRect.Height);
        var isClear = UiManager.IsHorizontal ? across is > QuestionShare and < 1 && up > 0 : across is > 0 and < 1 && up > QuestionShare;
        return scale >= PlainScale && isClear && up < 1 - TitleShare
            && (SkinAt(camera, new(seen.X, seen.Y)) is not { } skin || skin.Point.Z - place.Z < Tolerance * scale);
    }

    private static Vector3? ReadPlace(string? text)
    {
        try { return Json.Read<vector3>(text ?? "") is { } place ? PublicTools.vector2Vecotor(place) : null; }
        catch (JsonException) { return null; }
    }

    private void MouseDown(Vector3 position)
    {
        if (!EventController.Instance.isUiCover()) Pick(position);
    }

    private void Pick(Vector3 position)
    {
        var world = GetScene().SceneRoot.World;
        if (position == Vector3.Zero || TempQuestionData.IsChecked || Camera.Main(world) is not { } camera) return;
        if (SkinAt(camera, new(position.X, position.Y)) is not { } hit) return;
        PlaceMarker(hit.Point);
        SendMessageInScene(FunctionID.ExamOption, SceneMessageCMD.SaveUserSelect);
        SendMessageInScene(FunctionID.CursorMode, SceneMessageCMD.CursorSelected, position);
        if (CorrectAcupointsObj is not { } point) return;
        TempQuestionData.userSelectInfo ??= new UserSelectInfo();
        IsCorrect = IsAt(point, hit.Point, camera);
        osmer_log.osmer_write_log(IsCorrect ? "穴位选择正确" : "穴位选择错误");
    }

    private void Record()
    {
        if (CorrectAcupointsObj is not { } point || userSelectQiuObj is not { } marker || TempQuestionData.userSelectInfo is not { isShowAs: false } answer) return;
        answer.userSelectTextArray = IsCorrect || point.Camera.Length == 0 || point.Spheres.Any(IsInSight) ? Describe(marker) : TurnTo(point, marker);
        ShowCorrectZhen();
        (answer.isError, answer.isShowAs) = (!IsCorrect, true);
        SendMessageInScene(FunctionID.ExamOption, SceneMessageCMD.CheckCorrentAnswer);
        if (mode == ExamOptionMode.Normal) SendMessageInScene(FunctionID.ExamOptionController, SceneMessageCMD.CheckCorrentAnswer);
    }

    private List<string> Describe(Entity marker) => [ModelView.GetCameraParam(), Json.Write(PublicTools.Vector2vecotor(marker.Transform.Position))];

    /// <summary>Brings a point round that the user would have to search for. The answer is described as it will stand at the end of the way.</summary>
    private List<string> TurnTo(Acupoint point, Entity marker)
    {
        var start = ModelView.GetCameraParam();
        ModelView.ChangeCamera(point.Camera);
        var described = Describe(marker);
        ModelView.ChangeCamera(start);
        (ModelView as IAcupointView)?.GlideTo(point.Camera);
        return described;
    }

    private void Show(int number)
    {
        RemoveMarker();
        if (ModelView.ModelOperatorHandle is { newEntita: var turned }) RoomFit.Of(turned.World)?.LetGo(turned.Transform);
        if (ExamDefined.GetInstance().CurrentPaperList?.Questions.ElementAtOrDefault(number - 1) is not { } question || ModelView is not IAcupointView body) return;
        TempQuestionData = question;
        CorrectAcupointsObj = body.Uncover(question.correct ?? "");
        if (AskedRegion.Of(CorrectAcupointsObj?.Camera ?? "") is { } region) Open(region);
        if (question.userSelectInfo is not { isShowAs: true, userSelectTextArray: [var camera, var marker, ..] }) return;
        ModelView.ChangeCamera(camera);
        if (ReadPlace(marker) is { } place) PlaceMarker(place);
        ShowCorrectZhen();
        KeepPointInSight();
    }

    /// <summary>The answer was seen in another layout, whose question covered another part of the body.</summary>
    private void KeepPointInSight()
    {
        if (CorrectAcupointsObj is { } point) RoomFit.KeepInSight(point.Spheres.FirstOrDefault(IsInSight) ?? point.Spheres[0]);
    }

    /// <summary>On the whole body a finger would cover half a dozen points.</summary>
    private void Open(AskedRegion region)
    {
        if (ModelView.ModelOperatorHandle is not { newEntita.Transform: var body } || RoomFit.Of(body.Entity.World) is not { } room) return;
        room.Show(body, Framing.None);
        var stance = room.StanceAround(body, region.Middle, AskedRegion.Across, region.Rotation);
        var place = PublicTools.Vector2vecotor(stance.Position);
        ModelView.ChangeCamera(new camera_params
        {
            parent_pos = place,
            parent_rot = PublicTools.Vector2vecotor(Angles.ToEuler(stance.Rotation)),
            parent_scale = PublicTools.Vector2vecotor(new(stance.Scale)),
            child_pos = place,
        });
    }

    /// <summary>A needle alone is too thin to be found from afar, so the spheres show too.</summary>
    private void ShowCorrectZhen()
    {
        if (CorrectAcupointsObj is not { } point) return;
        (ModelView as IAcupointView)?.HideAids();
        // It has no more to do, and on a phone it stands just where the point comes to lie.
        SendMessageInScene(FunctionID.CursorMode, SceneMessageCMD.CloseCursorMode);
        foreach (var thing in point.Spheres.Concat(point.Needles)) thing.SetActive(true);
        // Seen through the whole body, a twin would tell of a place where there is no point.
        var shown = point.Spheres.FirstOrDefault(IsInSight) ?? point.Spheres[0];
        foreach (var sphere in point.Spheres) sphere.Get<MeshDrawing>()!.Look = Green with { ShinesThrough = sphere == shown };
    }

    private void PlaceMarker(Vector3 place)
    {
        RemoveMarker();
        if (ModelView.ModelOperatorHandle?.modelParent is not { } parts) return;
        var marker = userSelectQiuObj = new Entity(parts.World, "userSelectQiu", parts) { Layer = ModelView.ModelLayer };
        (marker.Transform.Position, marker.Transform.LocalScale) = (place, new Vector3(MarkerSize));
        marker.AddComponent(new MeshDrawing { Mesh = ball, Look = White, Outline = new Colour(0.75f, 0.1f, 0.05f) });
    }

    private void RemoveMarker()
    {
        userSelectQiuObj?.Destroy();
        userSelectQiuObj = null;
    }
}
