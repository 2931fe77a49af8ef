using Osmer.Viewer.Scene;

namespace Osmer.Viewer.Models;

/// <summary>A function by which hands move the body of a view. It tells the other functions when a movement begins and ends.</summary>
public abstract class BodyFunction(BaseModelView mv, FunctionID fid, bool defaultEventActive) : BaseModelFunction(mv, fid, defaultEventActive)
{
    protected const WINDOWS_MODE mode = WINDOWS_MODE.FULLSCREEN;

    private bool isStartTwofingerMove;
    private bool listens;

    /// <summary>The body stands on a card, where the hand moves it in another way.</summary>
    protected bool isAR { get; private set; }

    /// <summary>What turns, grows and moves in front of the camera.</summary>
    protected Entity? mMoveObject => ModelView.ModelOperatorHandle?.newEntita;

    protected CameraSteps Steps => ModelView.CameraSteps;

    /// <summary>Pixels of this screen for one of usual density.</summary>
    protected static float DisplayScale => ViewerContext.Current.World.Screen.DisplayScale;

    protected static EventController Events => EventController.Instance;

    public override void Init()
    {
    }

    public override void UiInstance(bool isHorizontal)
    {
    }

    public override void EventRegister(bool enable, bool changeActive)
    {
        if (changeActive) EventActive = enable;
        listens = enable;
        // Commands reach a covered scene too; it listens again when it comes back.
        if (EventActive && enable && !isAR && GetScene().State is not (OsmerSceneState.Back or OsmerSceneState.Exit)) AddHandlers();
        else RemoveHandlers();
    }

    public override void ReceiveMessage(FunctionID source, SceneMessageCMD cmd, object? para)
    {
        base.ReceiveMessage(source, cmd, para);
        switch (cmd)
        {
            case SceneMessageCMD.IsOpenAR when para is bool open && open != isAR:
                isAR = open;
                EventRegister(listens, false);
                break;
            case SceneMessageCMD.ShowPouMian:
                EventRegister(false, false);
                break;
            case SceneMessageCMD.ClosePouMian:
                EventRegister(true, false);
                break;
        }
    }

    protected override void OpenByCommand(bool isOpen) => EventRegister(isOpen, true);

    protected abstract void AddHandlers();

    protected abstract void RemoveHandlers();

    /// <summary>Whether the others are told of the movement.</summary>
    protected virtual bool TellsOperation => true;

    /// <summary>Takes a step of a movement; whether it is the first one, which is told.</summary>
    protected bool BeginOperation()
    {
        if (isStartTwofingerMove) return false;
        isStartTwofingerMove = true;
        // The hand takes over from a camera that still moves.
        ModelView.StopCameraAnim();
        if (TellsOperation) SendMessageInModelView(FunctionID.All_Exclude_Myself, SceneMessageCMD.OneOperaStart);
        return true;
    }

    protected void EndOperation()
    {
        isStartTwofingerMove = false;
        if (TellsOperation) SendMessageInModelView(FunctionID.All_Exclude_Myself, SceneMessageCMD.OneOperaEventEnd);
    }

    /// <summary>Forgets a movement without telling.</summary>
    protected void ForgetOperation() => isStartTwofingerMove = false;

    /// <summary>Undoes or repeats a recorded movement.</summary>
    protected void RestoreCamera(SceneMessageCMD cmd, object? record)
    {
        if (record is EventRecord { data: RecordCameraChange change })
            ModelView.ChangeCamera(cmd == SceneMessageCMD.UnDo ? change.past : change.current);
    }
}
