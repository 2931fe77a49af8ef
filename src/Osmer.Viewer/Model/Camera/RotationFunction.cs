/*
 * Turns one-finger input into rotation of the body and keeps the choice of the point it turns
 * about. A press starts a step and may store the touched part as centre, each drag looks up the
 * centre afresh and hands the motion to BodyMotion, and the release closes the step or drops it as
 * a tap. Messages from other functions change the centre, the kind of work and the mode. Type
 * decides which handlers are added, so it has to be set before they are registered.
 */
using System.Numerics;
using Osmer.Viewer.Scene;

namespace Osmer.Viewer.Models;

/// <summary>Turns the body of a view with one finger or the left mouse button, about the centre that was chosen, touched or looked at.</summary>
public partial class RotationFunction : BodyFunction
{
    private const float TapTime = 0.3f;
    private const float TapWay = 8f;

    /// <summary>Acupoints lie on the skin and never become the centre.</summary>
    internal const string AcupointTag = "acuqiu";

    private readonly RotationCentre centre = new();
    private double ClickDownTime;
    private Vector3 ClickMousePosition;
    /// <summary>
    /// Each drag sets this anew: true only while the body turns about a touched point, not about a
    /// chosen object, a chosen part or the looked-at point. TellsOperation reads it.
    /// </summary>
    private bool isNochooseModelRotate;

    public RotationFunction(BaseModelView mv, FunctionID fid, bool defaultEventActive) : base(mv, fid, defaultEventActive) => SetWorkType();

    /// <summary>Degrees for each pixel of a drag.</summary>
    public float RotationSpeed { get; set; } = 0.5f;

    public RotationType Type { get; private set; }

    public RotationEventMode Mode { get; private set; }

    /// <summary>
    /// The answer depends on the centre of the latest drag. After one about a touched point,
    /// BlankRot gives false and NoChooseModeRot true; ChoosedModeRot gives true whatever the
    /// centre.
    /// </summary>
    protected override bool TellsOperation => Mode switch
    {
        RotationEventMode.BlankRot => !isNochooseModelRotate,
        RotationEventMode.NoChooseModeRot => isNochooseModelRotate,
        _ => true,
    };

    /// <summary>
    /// Null for a view that has no parts; double clicks, touches that pick a centre and moves to
    /// the middle then do nothing.
    /// </summary>
    private IPartsView? PartsView => ModelView as IPartsView;

    private bool PicksCentre => Type is RotationType.Standard or RotationType.WithoutDoubleClick;

    private bool Focuses => Type is RotationType.Standard or RotationType.WithOutClickFoucs;

    private static double HandTime => ViewerContext.Current.World.Input.Time;

    public override void Init() => EngineLog.Write("Rotation function init.");

    /// <summary>Takes the work that suits the type of the scene.</summary>
    public void SetWorkType() => Type = ModelView.Scene.SceneType switch
    {
        "MODELS" or "DetailSystem" or "Oral" => RotationType.Standard,
        "ACU" => RotationType.WithoutDoubleClick,
        _ => RotationType.WithOutDoubleClickAndClickFoucs,
    };

    /// <summary>
    /// Changes the type alone. Handlers already added stay as they are until they are removed and
    /// added again, as the split mode messages do.
    /// </summary>
    public void SetWorkType(RotationType type) => Type = type;

    public override void Exit()
    {
        base.Exit();
        OpenOrCloseDoubleClickEvent(false);
    }

    public override void Reset()
    {
        // Comes before the registration because AddHandlers reads Type to choose the handlers.
        SetWorkType();
        EventRegister(true, false);
        SetChangeRotateCenter(null);
        SetChangeRotateCenterByObj(null);
        ModelView.ModelOperatorHandle?.LookedAt.Forget();
    }

    public override void ReceiveMessage(FunctionID source, SceneMessageCMD cmd, object? para)
    {
        base.ReceiveMessage(source, cmd, para);
        switch (cmd)
        {
            case SceneMessageCMD.ChangeRotationCenter:
                ChangeCentre(para);
                break;
            case SceneMessageCMD.MoveModelsToCenter:
                MoveModelsToCenter(para as List<string>);
                break;
            case SceneMessageCMD.UnDo or SceneMessageCMD.ReDo:
                RestoreCamera(cmd, para);
                break;
            case SceneMessageCMD.OpenSplitMode:
                EventRegister(false, false);
                // With this type neither a touch picks a centre nor a double click brings a part
                // to the middle, so only the turning itself is registered again.
                SetWorkType(RotationType.WithOutDoubleClickAndClickFoucs);
                EventRegister(true, false);
                break;
            case SceneMessageCMD.CloseSplitMode:
                EventRegister(false, false);
                SetWorkType();
                EventRegister(true, false);
                break;
            // Opening AR takes the double click away and closing it brings it back, if the type
            // has one. A message whose content isn't a bool matches no case and is passed over.
            case SceneMessageCMD.IsOpenAR when para is bool open:
                OpenOrCloseDoubleClickEvent(!open);
                break;
            case SceneMessageCMD.OpenDoubleClickEventProcess when para is bool open:
                OpenOrCloseDoubleClickEvent(open);
                break;
            // TryParse takes names and numbers, even numbers without a member: "2" gives
            // NoChooseModeRot, while "7" parses too and is only turned down by IsDefined. An
            // absent value becomes empty text and leaves the mode alone.
            case SceneMessageCMD.SetRotationMode when Enum.TryParse<RotationEventMode>($"{para}", out var wanted) && Enum.IsDefined(wanted):
                Mode = wanted;
                break;
        }
    }

    public void OpenOrCloseDoubleClickEvent(bool isOpen)
    {
        // Removal doesn't ask Focuses, since the type may have changed after the handler was
        // added.
        if (!isOpen) Events.douleClickEventQueue.removeController("SelectRotationCenter" + IndexNo, DoubleClick);
        else if (Focuses) Events.douleClickEventQueue.addController("SelectRotationCenter" + IndexNo, DoubleClick, mode, ModelView);
    }

    public void start_rotation(Vector3 loc)
    {
        ClickMousePosition = loc;
        ClickDownTime = HandTime;
        Steps.Begin(CameraMove.Turn);
    }

    /// <summary>Turns the body by a drag in pixels; one that stands still ends the movement.</summary>
    public virtual void rotation(Vector3 loc, Vector3 deltaPosition) => Drag(loc, deltaPosition, lookedAt => lookedAt.Find());

    /// <summary>Repeats a drag of a lesson that doesn't tell how the body stood after it.</summary>
    public void Repeat(Vector3 loc, Vector3 deltaPosition) => Drag(loc, deltaPosition, lookedAt => lookedAt.FindAgain());

    public void end_rotation(Vector3 loc)
    {
        // A tap has to be both short and still. Released after 0.1 and 3 pixels away at a display
        // scale of 1, it is a tap; 20 pixels away it is a turn, and so is a way of exactly 8. At a
        // scale of 2 the limit is 16.
        if (HandTime - ClickDownTime >= TapTime || Vector3.Distance(loc, ClickMousePosition) >= TapWay * DisplayScale) Steps.End(CameraMove.Turn);
        else if (Steps.Current == CameraMove.Turn) Steps.Forget();
        EndOperation();
    }

    /// <summary>The touched part becomes the centre, halfway through the body; a touch beside all parts clears it.</summary>
    public void SelectRotationCenter(Vector3 position)
    {
        if (PartsView is not { } view || ModelView.ModelOperatorHandle is not { } handle) return;
        var hit = BodyHits.FindMiddle(position, AcupointTag);
        // A cut piece counts like a touch beside all parts. The point is kept relative to the
        // parent of the models, so it goes along when the body moves.
        centre.SetTouched(hit is { } touched && view.IsCutModel(touched.Entity.Name) ? null : hit, handle.modelParent.Transform);
    }

    [Offered]
    public bool GetIsSetChangeRotateCenter() => centre.IsObject;

    /// <summary>Makes a part the centre; without one, or with a cut piece, no part is.</summary>
    public void SetChangeRotateCenter(Model? centerModel)
    {
        if (centerModel is null || PartsView?.IsCutModel(centerModel.Entity.Name) == true)
        {
            centre.ClearPart();
            osmer_log.osmer_write_log("取消模型选中，旋转中心");
            return;
        }
        // No point is given, so the origin of the part is the centre and a point stored earlier is
        // dropped. A chosen object still goes before the part.
        centre.SetPart(centerModel.Entity);
        osmer_log.osmer_write_log($"normal model rotation center:{centerModel.Transform.Position}");
    }

    /// <summary>Makes any object the centre; without one, neither it nor a part is.</summary>
    public void SetChangeRotateCenterByObj(Entity? targetRotateObj)
    {
        if (targetRotateObj.IsGone())
        {
            ClearCentres();
            osmer_log.osmer_write_log("取消模型选中，旋转中心");
            return;
        }
        // A part chosen before is kept behind the object and counts again once only the object is
        // cleared.
        centre.SetObject(targetRotateObj);
        osmer_log.osmer_write_log($"不是肌肉骨骼时，使用单独设置旋转中心方法时，旋转中心的坐标{targetRotateObj!.Transform.Position}");
    }

    /// <summary>Lets one-finger drags through, or none; also those of others.</summary>
    [Offered]
    public void setRotation(bool ss)
    {
        foreach (var queue in Events.OneFingerDrags)
        {
            if (ss) queue.Play();
            else queue.Pause();
        }
    }

    protected override void AddHandlers()
    {
        Events.onefingerDownEventQueue.addController("RORATION" + IndexNo, start_rotation, mode, ModelView);
        Events.onefingerUpEventQueue.addController("RORATION" + IndexNo, end_rotation, mode, ModelView);
        foreach (var queue in Events.OneFingerDrags) queue.addController("RORATION" + IndexNo, rotation, mode, ModelView);
        if (PicksCentre) Events.onefingerDownEventQueue.addController("SelectRotationCenter" + IndexNo, SelectRotationCenter, mode, ModelView);
        if (!isAR) OpenOrCloseDoubleClickEvent(true);
        EngineLog.Write("Rotation event regiester.");
    }

    protected override void RemoveHandlers()
    {
        // Everything is removed without asking Type or AR, so that handlers added under an earlier
        // type don't stay behind.
        Events.onefingerDownEventQueue.removeController("RORATION" + IndexNo, start_rotation);
        Events.onefingerUpEventQueue.removeController("RORATION" + IndexNo, end_rotation);
        foreach (var queue in Events.OneFingerDrags) queue.removeController("RORATION" + IndexNo, rotation);
        Events.onefingerDownEventQueue.removeController("SelectRotationCenter" + IndexNo, SelectRotationCenter);
        OpenOrCloseDoubleClickEvent(false);
        EngineLog.Write("Rotation event unregiester.");
    }

    private void Drag(Vector3 loc, Vector3 deltaPosition, Func<LookedAtPoint, Vector3?> findCentre)
    {
        // A finger that rests ends the operation but not the step, which lasts until the release;
        // nothing is recorded or turned.
        if (deltaPosition == Vector3.Zero)
        {
            EndOperation();
            return;
        }
        if (ModelView.ModelOperatorHandle is not { } handle) return;
        HandSteps.Add(ActionType.Rotation, loc, deltaPosition);
        var body = handle.newEntita.Transform;
        // When the chosen object or part is gone, point comes back null. Both choices are cleared,
        // and this same drag already turns about the looked-at point.
        if (!centre.TryFind(handle.modelParent.Transform, MayTouchChooseCentre(), out var point)) ClearCentres();
        // Has to be set before BeginOperation, so that TellsOperation answers for this drag and
        // not the one before.
        isNochooseModelRotate = point is not null && !centre.IsObject && !centre.IsPart;
        Steps.Continue(CameraMove.Turn);
        // Dividing by the display scale makes a drag turn equally far on dense screens: 10 pixels
        // at a scale of 2 count as 5. The looked-at point is searched only when no other centre
        // was found.
        BodyMotion.Drag(body, deltaPosition / DisplayScale, RotationSpeed, point ?? findCentre(handle.LookedAt), ViewerContext.Current.World.Input.Touches.Count > 0);
        SendMessageInModelView(FunctionID.OutOfModelView, SceneMessageCMD.RefreshXiaoRenRotation, body.Rotation);
        BeginOperation();
    }

    private bool MayTouchChooseCentre() =>
        ModelView.Scene.tempNoun is { } view && SceneManagement.MayTouchChooseCentre(view) && SceneManagement.instance.IsAutoSelectRotateCenterEnabled;

    private void ChangeCentre(object? wanted)
    {
        switch (wanted)
        {
            case Model part:
                // An object goes before a part when the centre is looked up, so it must be cleared
                // or the new part would have no effect.
                centre.ClearObject();
                SetChangeRotateCenter(part);
                break;
            case Entity target:
                SetChangeRotateCenterByObj(target);
                break;
            // Null and content of any other type clear both the object and the part.
            default:
                SetChangeRotateCenterByObj(null);
                break;
        }
    }

    private void ClearCentres()
    {
        centre.ClearObject();
        centre.ClearPart();
    }

    /// <summary>What a touch does besides turning the body.</summary>
    public enum RotationType
    {
        Standard = 0,
        WithoutDoubleClick = 1,
        WithOutClickFoucs = 2,
        WithOutDoubleClickAndClickFoucs = 3,
    }

    /// <summary>Which movements the other functions are told of.</summary>
    public enum RotationEventMode
    {
        BlankRot = 0,
        ChoosedModeRot = 1,
        NoChooseModeRot = 2,
    }
}
