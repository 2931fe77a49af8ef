using System.Numerics;

namespace Osmer.BodyTools;

/// <summary>While it is on, a drag pulls a part aside and a double tap brings it home; a drag beside the parts still turns the body.</summary>
public sealed class SplitModeFunction(BaseModelView mv, FunctionID fid, bool defaultEventActive) : BaseNoUIModelFuction(mv, fid, defaultEventActive), IPulledBody, IPulledParts
{
    private readonly AnatomyModelView modelView = (AnatomyModelView)mv;

    /// <summary>The user has switched it on; it comes back with its scene.</summary>
    public bool IsSplitState { get; private set; }

    public IEnumerable<Model> Pulled => Pull.Moves.Pulled;

    public int MoveCount { get; private set; }

    private PartPull Pull => field ??= new PartPull(this, $"{IndexNo}");

    public override void EventRegister(bool enable, bool changeActive) => SetSplitModeActive(enable && EventActive);

    public override void Open() => SetSplitModeActive(IsSplitState);

    public override void Exit()
    {
        base.Exit();
        Pull.Moves.PutAllBack();
    }

    public override void Reset()
    {
        IsSplitState = false;
        SetSplitModeActive(false);
        Pull.Moves.PutAllBack();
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
            case SceneMessageCMD.UnDo or SceneMessageCMD.ReDo when para is EventRecord { data: SplitBackEvent step } && FindTarget(step) is { } part:
                MoveCount++;
                Pull.Moves.Place(part, cmd == SceneMessageCMD.UnDo ? step.LastLocalPosition : step.NewLocalPosition);
                break;
        }
    }

    public Vector3 HomeOf(Model part) => Pull.Moves.HomeOf(part);

    public void NoteHomes(IEnumerable<Model> parts) => Pull.Moves.NoteHomes(parts);

    public void PutAllBack() => Pull.Moves.PutAllBack();

    public void SetSplitModeActive(bool active)
    {
        if (Pull.IsOn == active) return;
        Pull.Switch(active);
        // Meanwhile a double tap must not also bring the part to the middle.
        SendMessageInModelView(FunctionID.Rotation, active ? SceneMessageCMD.OpenSplitMode : SceneMessageCMD.CloseSplitMode);
        if (active) modelView.SelectManager.SetModelInformationWorkingMode(ModelInformationWorkingMode.MediumMode);
        else modelView.SelectManager.SetModelInformationWorkingMode();
    }

    List<Model> IPulledBody.GroupOf(Model part) => modelView.RelationModelChoose(part);

    Entity? IPulledBody.FindTapped(Vector3 position) => modelView.FindClickModelByMousePosition(position);

    void IPulledBody.Light(Model? part) => modelView.CursorOverProcess(part?.Entity.Name);

    void IPulledBody.LetTurn(bool mayTurn)
    {
        SendMessageInModelView(FunctionID.Rotation, mayTurn ? SceneMessageCMD.Open : SceneMessageCMD.Close);
        if (!mayTurn) ModelView.CameraSteps.Forget();
    }

    void IPulledBody.SaveBackEvent(Model part, Vector3 last, Vector3 next)
    {
        MoveCount++;
        var step = new SplitBackEvent(part.Entity, last, next);
        SendMessageInModelView(FunctionID.Record, SceneMessageCMD.RecordOneEvent, new EventRecord((int)Id, "SplitModelBackString", step));
    }

    /// <summary>A piece that was cut once more after an undo is another object of the same name.</summary>
    private Model? FindTarget(SplitBackEvent step) =>
        step.TargetEntita.IsDestroyed ? modelView.GetModelByName(step.TargetEntita.Name) : step.TargetEntita.Get<Model>();

    /// <summary>One move of a part, with its group.</summary>
    public sealed record SplitBackEvent(Entity TargetEntita, Vector3 LastLocalPosition, Vector3 NewLocalPosition);
}
