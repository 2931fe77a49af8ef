using Newtonsoft.Json.Linq;
using static Osmer.Core.ReactMessage;

namespace Osmer.AugmentedReality;

/// <summary>Opens and closes the two modes of the camera that belong to no scene: the scan, and the body of a view without a scene on a card.</summary>
public sealed class ARControll : Component
{
    private const int SubViewText = 5602;
    private const float MessageSeconds = 3;

    /// <summary>What was hidden for the camera's picture.</summary>
    private List<Entity> oldui = [];

    /// <summary>The rig, for as long as the body is in the room.</summary>
    private Entity? go;

    private (Transform Body, Transform Models, touch_params Pose) before;
    private string[] selection = [];

    public static ARControll instance => ViewerContext.Current.SceneSingleton<ARControll>()
        ?? new Entity(ViewerContext.Current.World, nameof(ARControll)).AddComponent<ARControll>();

    public ScanningCamera _ClodeARCamera { get; private set; } = null!;

    private static Neighbours Neighbours => ViewerContext.Current.Neighbours;

    private static SceneManagement Scenes => SceneManagement.instance;

    [Offered]
    public static void ClickARButton() => Tell(nameof(SceneInnerMessage.ClickAR));

    public void openAR()
    {
        if (go is not null || FrontView.Current is not { Row: not null, Anatomy: null } view) return;
        if (Scenes.CurrentSubScene is not null)
        {
            // The sub view has the one snapshot that leads back.
            Neighbours.Ui.CreatToast(MultiLanguageSystem.Instance.GetTxtContent(SubViewText), MessageSeconds);
            return;
        }

        Tell(nameof(SceneInnerMessage.openAR));
        Scenes.SetCurrentSubScene("ar", SceneTYPE.AR);
        ShotManager.instance.SaveMainSceneShot();
        clickAR(view);
    }

    public void CloseAR()
    {
        if (go is null) return;
        // What is told about a part that was tapped in the room must not outlast its selection.
        if (FrontView.Current?.Selection.SequenceEqual(selection) == false) ModelClickController.instance?.singleClick(null);
        Tell("exitSubScene");
        Scenes.ClearCurrentSubScene();
        TakeDownRig();
        BodyPose.Apply(before.Pose, before.Body, before.Models);
        Neighbours.Models.SetClickActive(true);
        ShotManager.instance.RecoveryMainSceneShot();
    }

    public Entity CreatCloudAR()
    {
        Neighbours.LoadingCover.SetProgressPanelState(Neighbours.Ui.IsHorizontal, false, 1, LOAD_STATE.NULL, false);
        _ClodeARCamera.Start();
        Neighbours.Ui.ResetCursorMode();
        return _ClodeARCamera.Entity;
    }

    [Offered]
    public void ButtonARTest() => CreatCloudAR();

    internal static void Tell(string name, JObject? data = null) => VexaMessageManager.Instance?.SendMessageToRN(name, data, "message : ");

    internal void LeaveBoth()
    {
        _ClodeARCamera.Stop();
        CloseAR();
    }

    protected override void OnCreated()
    {
        var scanning = new Entity(World, nameof(_ClodeARCamera), Entity);
        scanning.SetActive(false);
        _ClodeARCamera = scanning.AddComponent<ScanningCamera>();
        ViewSwitch.Current.Asked += LeaveBoth;
        OlderViews.Current.Leaving += CloseAR;
        ShotManager.instance.LeavingMainScene += GiveWayToSubView;
        HostCommands.Current.Coming += command =>
        {
            if (command == SceneReactMessage.HomeBack) LeaveBoth();
            else if (command == SceneReactMessage.back) _ClodeARCamera.Stop();
        };
    }

    /// <summary>A tap may have opened a sub view of the module, which then has the body and the way back.</summary>
    protected override void OnLateUpdate()
    {
        if (go is not null && Scenes.CurrentSubScene?.SceneType != SceneTYPE.AR) TakeDownRig();
    }

    private void clickAR(FrontView view)
    {
        before = (view.Body, view.Models, BodyPose.Take(view.Body, view.Models));
        selection = [.. view.Selection];
        oldui = UIFunction.instance?.uiList.FindAll(part => part is { IsDestroyed: false, ActiveSelf: true }) ?? [];
        foreach (var part in oldui) part.SetActive(false);
        UIFunction.instance?.SetCanvasesActive(false);
        Neighbours.LittleMap.SetLittleMapState(false);
        go = new Entity(World, "ARBlueform");
        go.AddComponent<Orvax3DUIScript>().Model.Hold(view.Body.Entity, view.Models);
        RoomCamera.Current.Start(this, CloseAR);
    }

    private void TakeDownRig()
    {
        go?.DestroyNow();
        go = null;
        RoomCamera.Current.Stop(this);
        Tell(nameof(SceneInnerMessage.ARBack));
        UIFunction.instance?.SetCanvasesActive(true);
        foreach (var part in oldui.Where(part => !part.IsDestroyed)) part.SetActive(true);
    }

    /// <summary>The sub view must lead back to the pose from before AR, not to that on the card.</summary>
    private void GiveWayToSubView()
    {
        if (go is null) return;
        if (Scenes.CurrentSubScene?.SceneType == SceneTYPE.AR) Scenes.ClearCurrentSubScene();
        TakeDownRig();
        BodyPose.Apply(before.Pose, before.Body, before.Models);
    }
}
