using System.Numerics;

namespace Osmer.BodyTools;

/// <summary>While it is on, a drag pulls a part aside and a double tap brings it home; a drag beside the parts still turns the body.</summary>
public sealed class SplitModeFunction(BaseModelView mv, FunctionID fid, bool defaultEventActive) : BaseNoUIModelFuction(mv, fid, defaultEventActive)
{
    private const float TapTime = 0.3f;
    private const float TapWay = 8f;

    private readonly AnatomyModelView modelView = (AnatomyModelView)mv;
    private readonly PartMoves moves = new((AnatomyModelView)mv);
    private Grip? grip;
    private bool isActive;

    /// <summary>The user has switched it on; it comes back with its scene.</summary>
    public bool IsSplitState { get; private set; }

    private World World => GetScene().SceneRoot.World;

    public override void EventRegister(bool enable, bool changeActive) => SetSplitModeActive(enable && EventActive);

    public override void Open() => SetSplitModeActive(IsSplitState);

    public override void Exit()
    {
        base.Exit();
        moves.PutAllBack();
    }

    public override void Reset()
    {
        IsSplitState = false;
        SetSplitModeActive(false);
        moves.PutAllBack();
    }

    public override void ReceiveMessage(FunctionID source, SceneMessageCMD cmd, object? para)
    {
        base.ReceiveMessage(source, cmd, para);
        switch (cmd)
        {
            case SceneMessageCMD.OpenSplitMode or SceneMessageCMD.CloseSplitMode:
                SetSplitModeActive(IsSplitState = cmd == SceneMessageCMD.OpenSplitMode);
                SendMessageInModelView(FunctionID.All_Exclude_Myself, SceneMessageCMD.CloseOtherFunction);
                break;
            case SceneMessageCMD.CloseOtherFunction:
                SetSplitModeActive(false);
                break;
            case SceneMessageCMD.UnDo or SceneMessageCMD.ReDo when para is EventRecord { data: SplitBackEvent step } && step.TargetEntita.Get<Model>() is { } part:
                moves.Place(part, cmd == SceneMessageCMD.UnDo ? step.LastLocalPosition : step.NewLocalPosition);
                break;
        }
    }

    public void SetSplitModeActive(bool active)
    {
        if (isActive == active) return;
        isActive = active;
        LetGo(isTap: false);
        Listen(active);
        // Meanwhile a double tap must not also bring the part to the middle.
        SendMessageInModelView(FunctionID.Rotation, active ? SceneMessageCMD.OpenSplitMode : SceneMessageCMD.CloseSplitMode);
        if (active) modelView.SelectManager.SetModelInformationWorkingMode(ModelInformationWorkingMode.MediumMode);
        else modelView.SelectManager.SetModelInformationWorkingMode();
    }

    /// <summary>The part that was hit; the face of a cut stands for its part.</summary>
    private static Model? PartOf(Entity? hit) => (hit?.Name.StartsWith(CutModel.FacePrefix, StringComparison.Ordinal) == true ? hit.Parent : hit)?.Get<Model>();

    private void Listen(bool isOn)
    {
        var events = LateUpdateEventController.Instance;
        Listen(events.onefingerDownEventQueue, "SplitModeBeginDraw", SplitModeBeginDraw, WINDOWS_MODE.FULLSCREEN, isOn);
        Listen(events.onefingerUpEventQueue, "SplitModeEndDraw", SplitModeEndDraw, WINDOWS_MODE.FULLSCREEN, isOn);
        Listen(events.douleClickEventQueue, "CHAIFEN", doubleClickCallback, WINDOWS_MODE.IN_MODEL_WIN, isOn);
        if (isOn) events.onefingerMoveEventQueue.addController("SplitModeInDrawing" + IndexNo, SplitModeInMoving, WINDOWS_MODE.FULLSCREEN);
        else events.onefingerMoveEventQueue.removeController("SplitModeInDrawing" + IndexNo, SplitModeInMoving);
    }

    private void Listen<T>(EventExeQueue<Vector3, T> queue, string name, Action<Vector3> handler, WINDOWS_MODE mode, bool isOn)
    {
        if (isOn) queue.addController(name + IndexNo, handler, mode);
        else queue.removeController(name + IndexNo, handler);
    }

    private void SplitModeBeginDraw(Vector3 position)
    {
        LetGo(isTap: false);
        if (Camera.Main(World) is not { } camera) return;
        if (!World.Rays.Cast(camera.ScreenToRay(new(position.X, position.Y)), out var hit, layerMask: BodyHits.Layers) || PartOf(hit.Entity) is not { } part) return;
        SendMessageInModelView(FunctionID.Rotation, SceneMessageCMD.Close);
        ModelView.CameraSteps.Forget();
        osmer_log.error_log("模型名称====" + part.Entity.Name);
        var press = position with { Z = camera.WorldToScreen(part.Transform.Position).Z };
        grip = new Grip(part, press, World.Clock.GameTime, part.Transform.Position - camera.ScreenToWorld(press), part.Transform.LocalPosition);
        World.Routines.Start(GetScene().SceneRoot, Watch(grip));
    }

    /// <summary>Lights a part that is held, and lets it go when a second finger comes: no release is told then.</summary>
    private IEnumerator<Step?> Watch(Grip held)
    {
        bool IsOver() => grip != held || World.Input.Touches.Count > 1;
        yield return Step.Until(() => IsOver() || World.Clock.GameTime - held.Time >= TapTime);
        if (!IsOver()) modelView.CursorOverProcess(held.Part.Entity.Name);
        yield return Step.Until(IsOver);
        if (grip == held) LetGo(isTap: World.Clock.GameTime - held.Time < TapTime);
    }

    private void SplitModeInMoving(Vector3 position, Vector3 delta)
    {
        if (grip is not { Part.IsDestroyed: false } held || Camera.Main(World) is not { } camera || position == held.Press with { Z = position.Z }) return;
        var wanted = camera.ScreenToWorld(position with { Z = held.Press.Z }) + held.Offset;
        moves.Place(held.Part, held.Part.Entity.Parent!.Transform.ToLocal(wanted));
    }

    private void SplitModeEndDraw(Vector3 position) => LetGo(
        isTap: grip is { } held && World.Clock.GameTime - held.Time < TapTime
            && Vector3.Distance(position with { Z = held.Press.Z }, held.Press) < TapWay * World.Screen.DisplayScale);

    private void LetGo(bool isTap)
    {
        if (grip is not { } held) return;
        grip = null;
        modelView.CursorOverProcess(null);
        SendMessageInModelView(FunctionID.Rotation, SceneMessageCMD.Open);
        if (held.Part.IsDestroyed) return;
        if (isTap) moves.Place(held.Part, held.LastPosition);
        else SaveBackEvent(held.Part, held.LastPosition, held.Part.Transform.LocalPosition);
    }

    private void doubleClickCallback(Vector3 position)
    {
        if (PartOf(modelView.FindClickModelByMousePosition(position)) is not { } part) return;
        SaveBackEvent(part, part.Transform.LocalPosition, moves.HomeOf(part));
        moves.Place(part, moves.HomeOf(part));
    }

    private void SaveBackEvent(Model part, Vector3 last, Vector3 next)
    {
        if (last == next) return;
        var step = new SplitBackEvent(part.Entity, last, next);
        SendMessageInModelView(FunctionID.Record, SceneMessageCMD.RecordOneEvent, new EventRecord((int)Id, "SplitModelBackString", step));
    }

    /// <summary>One move of a part, with its group.</summary>
    public sealed record SplitBackEvent(Entity TargetEntita, Vector3 LastLocalPosition, Vector3 NewLocalPosition);

    /// <summary>A part under the finger: where on the screen and at what depth it was pressed, and how far from its centre.</summary>
    private sealed record Grip(Model Part, Vector3 Press, double Time, Vector3 Offset, Vector3 LastPosition);
}
