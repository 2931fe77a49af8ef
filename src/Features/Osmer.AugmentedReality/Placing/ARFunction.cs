using System.Numerics;

namespace Osmer.AugmentedReality;

/// <summary>Stands the body of a scene into the camera's picture. Whether that is on outlives the scene: the next body stands in the same place.</summary>
public sealed class ARFunction(BaseModelView mv, FunctionID fid, bool defaultEventActive) : BaseModelFunction(mv, fid, defaultEventActive)
{
    public const string ARCameraName = "ARCamera";

    private const float ResumeSeconds = 0.5f;

    /// <summary>The orientation figure follows in steps of about two degrees.</summary>
    private const float SameTurn = 0.9998f;

    private Routine? following;

    public static bool IsARModel => ArState != ARState.NoneAR;

    public static ARState ArState { get => Now.State; internal set => Now.State = value; }

    /// <summary>The start button hasn't been pressed since AR was switched on.</summary>
    public static bool FristOpenAR { get => Now.IsFirstOpen; internal set => Now.IsFirstOpen = value; }

    /// <summary>AR was left on while the user went back to the models.</summary>
    public static bool IsOnModelLib { get => Now.IsOnModelLib; private set => Now.IsOnModelLib = value; }

    public static ScenePickingController pickingController =>
        Now.Controller ??= new Entity(ViewerContext.Current.World, ARCameraName).AddComponent<ScenePickingController>();

    private static Session Now => ViewerContext.Current.Shared<Session>();

    private static SceneManagement Scenes => SceneManagement.instance;

    private bool IsInFront => Scenes.getCurrentScene() == GetScene() && !GetScene().IsLeaving;

    public override void Init()
    {
    }

    public override void UiInstance(bool isHorizontal)
    {
    }

    public override void WaitForUIInstanceAndDataLoad()
    {
        base.WaitForUIInstanceAndDataLoad();
        if (IsARModel) ViewerContext.Current.World.Routines.Start(GetScene().SceneRoot, Resume());
    }

    public override void ReceiveMessage(FunctionID source, SceneMessageCMD cmd, object? para)
    {
        base.ReceiveMessage(source, cmd, para);
        if (cmd == SceneMessageCMD.IsOpenAR && para is bool isOpen) Switch(isOpen);
        else if (IsARModel) ReceiveWhileOn(source, cmd, para);
    }

    public override void Close()
    {
        base.Close();
        if (!IsARModel || !IsInFront || !Scenes.isNullScene(Scenes.SceneBelow(GetScene()))) return;
        IsOnModelLib = true;
        ModelOperation(ARState.NoneAR);
    }

    /// <summary>The scene takes its body along; whether AR goes on is up to the scenes that are left.</summary>
    public override void Exit()
    {
        base.Exit();
        LetGo();
    }

    public void ModelOperation(ARState state)
    {
        if (ModelView.ModelOperatorHandle is not { } handle) return;
        EngineLog.Write($"isARModel----{state}");
        var isOn = state is ARState.Tracking or ARState.ARDisplay;
        LetGo();
        // First, so that the view keeps its own pose and not one on the card.
        SendMessageInModelView(FunctionID.All_Exclude_Myself, SceneMessageCMD.IsOpenAR, isOn);
        if (state != ARState.Record) ShowCamera(isOn);
        if (!isOn) return;
        pickingController._trackable.Hold(handle.newEntita, handle.modelParent.Transform);
        following = ViewerContext.Current.World.Routines.Start(GetScene().SceneRoot, TurnFigure(handle.newEntita.Transform));
    }

    public void CancelSelectEvent() => SendMessageInModelView(FunctionID.All_Exclude_Myself, SceneMessageCMD.CancelSelect);

    /// <summary>Ends AR in whatever scene is in front.</summary>
    internal static void SwitchOff()
    {
        if (FindIn(Scenes.getCurrentScene()) is { } front) front.Switch(false);
        else End();
    }

    private static ARFunction? FindIn(BaseOsmerScene? scene) => scene?.modelViewList.SelectMany(view => view.Functions).OfType<ARFunction>().FirstOrDefault();

    private static void ShowCamera(bool isShown)
    {
        if (isShown || Now.Controller is not null) pickingController.Entity.SetActive(isShown);
    }

    private static void End()
    {
        (ArState, FristOpenAR, IsOnModelLib) = (ARState.NoneAR, true, false);
        Tick.RemoveFrameInvoke(FollowScenes);
        ShowCamera(false);
    }

    /// <summary>The camera rests under a scene that can't stand on a card, and AR ends with the last scene that can.</summary>
    private static void FollowScenes()
    {
        if (FindIn(Scenes.getCurrentScene()) is not null) return;
        if (Scenes.SystemSceneQueue.Exists(scene => FindIn(scene) is not null)) ShowCamera(false);
        else End();
    }

    private void Switch(bool isOpen)
    {
        if (isOpen && IsARModel) return;
        if (isOpen) ArState = ARState.Tracking;
        else End();
        SendMessageInModelView(FunctionID.All_Exclude_Myself, SceneMessageCMD.CloseOtherFunction);
        ModelOperation(ArState);
        if (!isOpen) return;
        pickingController.Restart();
        Tick.AddFrameInvoke(FollowScenes);
        CancelSelectEvent();
    }

    private void ReceiveWhileOn(FunctionID source, SceneMessageCMD cmd, object? para)
    {
        switch (cmd)
        {
            case SceneMessageCMD.ActiveToBackground:
                ModelOperation(ARState.Record);
                pickingController.ShowsCanvas = true;
                break;
            case SceneMessageCMD.RestoreToFront:
                IsOnModelLib = false;
                ModelOperation(ArState);
                pickingController.ShowsCanvas = !pickingController._trackable.IsPlaced || FrontView.Current?.Selection is not [_, ..];
                break;
            case SceneMessageCMD.Reset:
                End();
                ModelOperation(ARState.NoneAR);
                // Leaving has brought back the pose from before AR, over that of the reset.
                ModelView.ResetCamera();
                break;
            case SceneMessageCMD.SingleSelectModelRMUpdate:
                pickingController.ShowsCanvas = para is null && source != FunctionID.ModelMessage;
                break;
            case SceneMessageCMD.CloseTarkeBtn:
                pickingController.ShowsCanvas = true;
                break;
        }
    }

    private void LetGo()
    {
        following?.Stop();
        Now.Controller?._trackable.Release(ModelView.ModelOperatorHandle?.newEntita);
    }

    /// <summary>Takes over from the scene before, once the view has its own pose.</summary>
    private IEnumerator<Step?> Resume()
    {
        yield return Step.Until(() => ModelView.State == ModelViewState.Run && State == FunctionState.Run);
        var wasOnModelLib = IsOnModelLib;
        if (wasOnModelLib) yield return Step.Seconds(ResumeSeconds);
        if (!IsARModel || !IsInFront) yield break;
        IsOnModelLib = false;
        ModelOperation(ArState);
        if (!wasOnModelLib) yield break;
        EventController.Instance.systemTimerQueue.registerOnetimeTimer(ScenePickingController.TrackingTimer, ResumeSeconds, () =>
        {
            if (pickingController.Tracker.State == TrackerState.Initializing) pickingController.Tracker.SetState(TrackerState.Tracking);
        });
    }

    private IEnumerator<Step?> TurnFigure(Transform body)
    {
        while (true)
        {
            var told = body.Rotation;
            yield return Step.Until(() => MathF.Abs(Quaternion.Dot(told, body.Rotation)) < SameTurn);
            SendMessageInModelView(FunctionID.OutOfModelView, SceneMessageCMD.RefreshXiaoRenRotation, body.Rotation);
        }
    }

    private sealed class Session
    {
        public ARState State;
        public bool IsFirstOpen = true;
        public bool IsOnModelLib;
        public ScenePickingController? Controller;
    }
}
