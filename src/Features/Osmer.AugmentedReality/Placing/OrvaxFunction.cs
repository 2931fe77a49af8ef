/*
 * Opens, pauses and ends AR for a scene as messages ask for it. ReceiveMessage chooses the state
 * and ModelOperation carries it out: it gives the scene's body to a stand, runs the camera and,
 * while tracking, waits for the touch that StartMarker answers. State and stand lie in a Session
 * shared through the viewer context, so a later scene finds AR still on and joins it in
 * WaitForUIInstanceAndDataLoad. ModelOperation doesn't store the state it is given; callers do
 * that.
 */
using System.Numerics;

namespace Osmer.AugmentedReality;

/// <summary>The plainer way into AR for a scene: no grid and no start button; the first touch stands the body on the card's middle.</summary>
public sealed class OrvaxFunction(BaseModelView mv, FunctionID fid, bool defaultEventActive) : BaseModelFunction(mv, fid, defaultEventActive)
{
    public static ARState ArState { get => Now.State; private set => Now.State = value; }

    public static bool IsARModel => ArState != ARState.NoneAR;

    private static Session Now => ViewerContext.Current.Shared<Session>();

    private static EventExeQueue<Vector3, object> Touches => EventController.Instance.onefingerDownEventQueue;

    private string Marker => nameof(StartMarker) + IndexNo;

    public override void Init()
    {
    }

    public override void UiInstance(bool isHorizontal)
    {
    }

    public override void WaitForUIInstanceAndDataLoad()
    {
        if (IsARModel) ViewerContext.Current.World.MainThread.Post(() => ModelOperation(ArState));
    }

    public override void ReceiveMessage(FunctionID source, SceneMessageCMD cmd, object? para)
    {
        base.ReceiveMessage(source, cmd, para);
        switch (cmd)
        {
            case SceneMessageCMD.IsOpenAR when para is bool isOpen:
                SendMessageInModelView(FunctionID.All_Exclude_Myself, SceneMessageCMD.CloseOtherFunction);
                ModelOperation(ArState = isOpen ? ARState.Tracking : ARState.NoneAR);
                break;
            case SceneMessageCMD.ActiveToBackground when IsARModel:
                // Record is passed on but not stored, so RestoreToFront still finds the Tracking
                // or ARDisplay from before.
                ModelOperation(ARState.Record);
                break;
            case SceneMessageCMD.RestoreToFront when IsARModel:
                ModelOperation(ArState);
                break;
            case SceneMessageCMD.Reset when IsARModel:
                ModelOperation(ArState = ARState.NoneAR);
                break;
        }
    }

    public override void Exit()
    {
        base.Exit();
        Touches.removeController(Marker, StartMarker);
        // AR goes on while the queue holds another scene that isn't null; with none left, this
        // exit ends it.
        if (IsARModel && SceneManagement.instance.SystemSceneQueue.TrueForAll(scene => scene == GetScene() || SceneManagement.instance.isNullScene(scene)))
            ModelOperation(ArState = ARState.NoneAR);
    }

    public void StartMarker(Vector3 position)
    {
        Now.Stand?.Place(Vector3.Zero);
        ArState = ARState.ARDisplay;
        Touches.removeController(Marker, StartMarker);
    }

    public void ModelOperation(ARState state)
    {
        // Without a handle nothing is applied, although the caller may have stored the state
        // already; WaitForUIInstanceAndDataLoad applies it later.
        if (ModelView.ModelOperatorHandle is not { } handle) return;
        EngineLog.Write($"isARModel----{state}");
        var isOn = state is ARState.Tracking or ARState.ARDisplay;
        Touches.removeController(Marker, StartMarker);
        Now.Stand?.Release(handle.newEntita);
        if (isOn) SendMessageInModelView(ModelView.Id, SceneMessageCMD.CancelSelect);
        SendMessageInModelView(FunctionID.All_Exclude_Myself, SceneMessageCMD.IsOpenAR, isOn);
        // Record skips this, so the stand keeps its spot, turn and zoom for the return to
        // ARDisplay.
        if (state == ARState.NoneAR) DestroyRig();
        if (!isOn) return;
        Now.Stand ??= new Entity(handle.newEntita.World, "ARBlueform").AddComponent<BodyStand>();
        Now.Stand.Hold(handle.newEntita, handle.modelParent.Transform);
        // Tracking hides the body until the touch; ARDisplay shows it at once on its last spot.
        Now.Stand.IsPlaced = state == ARState.ARDisplay;
        // The session is the key, so another Start replaces the callback instead of adding a user.
        RoomCamera.Current.Start(Now, () => ModelOperation(ArState = ARState.NoneAR));
        if (state == ARState.Tracking) Touches.addController(Marker, StartMarker, WINDOWS_MODE.IN_MODEL_WIN);
    }

    private static void DestroyRig()
    {
        RoomCamera.Current.Stop(Now);
        Now.Stand?.Entity.DestroyNow();
        Now.Stand = null;
    }

    private sealed class Session
    {
        public ARState State;
        public BodyStand? Stand;
    }
}
