/*
 * Drives the viewer either directly, through SceneManagement and ViewSwitch, or by sending it a
 * host's commands through VexaMessageManager. The current view and landmark are kept in the
 * CameraTables of CameraParamsOpera, which OnCreated fetches; so that component must exist first,
 * and shituNO, shituId and bzjgId can't be used before OnCreated has run. TestLoadNounInfo leads
 * through LoadNoun, which finds a view on this machine or on the server, to FocusShiTu, which
 * makes it the current one and shows it.
 */
using Newtonsoft.Json.Linq;
using Osmer.Ui;

namespace Osmer.Authoring;

/// <summary>Opens views, landmarks and modules for authors and developers, and records their cameras.</summary>
public sealed class KeyCodeTestOpera : Component
{
    private const string TestMemberKey = "testMemberId", FirstLandmark = "3510", FirstAnimation = "DA0100001";

    private static readonly string[] LandmarkKeys =
        ["id", "sm_name", "sm_ch_name", "sm_en_name", "model_no", "r", "g", "b", "description", "camera_params", "high_r", "high_g", "high_b", "type", "rgb"];

    private static readonly string[] ViewKeys =
        [
            "nounNo", "camera_params", "camParentRot", "camParentPos", "nounName", "rm_list", "layer_list", "collection_b", "nounType",
            "submodelList", "cameraDistance", "secondLoad", "sceneType"
        ];

    private CameraTables tables = null!;

    /// <summary>
    /// Null, with a line in the log, when the scene has none; Place is the way to get one in any
    /// case.
    /// </summary>
    public static KeyCodeTestOpera? instance
    {
        get
        {
            var found = ViewerContext.Current.SceneSingleton<KeyCodeTestOpera>();
            if (found is null) EngineLog.Write("There is no KeyCodeTestOpera in the scene.");
            return found;
        }
    }

    /// <summary>The member number of the testers' account, a setting of this machine.</summary>
    public static string TestMember
    {
        get => ViewerContext.Current.Settings.GetString(TestMemberKey);
        set => ViewerContext.Current.Settings.SetString(TestMemberKey, value);
    }

    /// <summary>
    /// Read from and written to the shared tables, so whoever else holds them sees the same view.
    /// </summary>
    public string shituNO { get => tables.shituNO; set => tables.shituNO = value; }

    public int shituId { get => tables.shituId; set => tables.shituId = value; }

    /// <summary>
    /// 0 stands for no chosen landmark and gives 3510.
    /// </summary>
    public string bzjgId => tables.bzjgId == 0 ? FirstLandmark : $"{tables.bzjgId}";

    /// <summary>Views that are asked for by number open in the base scene.</summary>
    public bool isOldFrameWork { get; set; }

    public UiInput? amNoText { get; init; }

    /// <summary>
    /// The last landmark that TestBZJG found, also when its type had no command to send.
    /// </summary>
    public veva_bzjg? VevaBzjg { get; private set; }

    /// <summary>
    /// Set by IsLandSpace; ShowJoints waits for it and takes it back.
    /// </summary>
    public bool isReciveLandSpaceMsg { get; private set; }

    /// <summary>The signal along the nerves that was opened last.</summary>
    public string id { get; private set; } = "";

    /// <summary>The one that there is, or a new one: no user's scene carries it.</summary>
    public static KeyCodeTestOpera Place() =>
        ViewerContext.Current.World.FindComponent<KeyCodeTestOpera>() ?? new Entity(ViewerContext.Current.World, nameof(KeyCodeTestOpera)).AddComponent<KeyCodeTestOpera>();

    /// <summary>What a host sends to show a landmark on its bone.</summary>
    public static string LandmarkText(veva_bzjg row)
    {
        var values = JObject.FromObject(row with { camera_params = row.camera_params.Replace("\"", "") });
        // A name with KuanGu and a side stands for three parts of that side: KuanGu_X_R gives
        // KuanGu_QiaGu_R, KuanGu_ChiGu_R and KuanGu_ZuoGu_R. Any other name, also KuanGu without a
        // side, is listed itself.
        var side = !row.sm_name.Contains("KuanGu") ? null : row.sm_name.Contains("_R") ? "R" : row.sm_name.Contains("_L") ? "L" : null;
        var view = new JObject(ViewKeys.Select(key => new JProperty(key, "")))
        {
            ["rm_list"] = "1",
            ["submodelList"] = side is null ? $"{{'{row.sm_name}':-1}}" : $"{{'KuanGu_QiaGu_{side}':-1,'KuanGu_ChiGu_{side}':-1,'KuanGu_ZuoGu_{side}':-1}}",
        };
        return Json.Write(new JObject { ["veva_bzjg"] = new JObject(LandmarkKeys.Select(key => new JProperty(key, (string?)values[key]))), ["veva_noun"] = view });
    }

    public void TestBZJG(int id)
    {
        if (UpdateDataTools.RowsOf<veva_bzjg>().SelectOne(row => row.id == id) is not { } landmark) return;
        osmer_log.osmer_write_log($"当前标志id=={id}");
        var text = LandmarkText(landmark);
        osmer_log.osmer_write_log(text + ":------");
        // The command's name is put together from the type, BZ giving chooseGXBZ. Enum.Parse
        // throws if the enum lacks that name, so a new type here needs a member there.
        if (landmark.type is "BZ" or "JG" or "XT") Command(Enum.Parse<ReactMessage.SceneReactMessage>("chooseGX" + landmark.type), text);
        VevaBzjg = landmark;
    }

    /// <summary>Opens the current view, by its number or by its id.</summary>
    public void FocusShiTu(bool isNoun)
    {
        var view = UpdateDataTools.RowsOf<veva_noun>().SelectOne(row => isNoun ? row.nounNo == shituNO : row.id == shituId);
        if (view is not null)
        {
            // Number, id and index are brought into line, so a search by id also yields the number
            // that the switch below needs.
            osmer_log.osmer_write_log("当前视图编号==" + view.nounNo);
            (tables.stIndex, shituNO, shituId) = (view.id - CameraTables.startCheckShiTuId, view.nounNo, view.id);
        }

        // Without a row the number goes to ViewSwitch as it stands; after a search by id that is
        // the number from before.
        if (view is not null && isNoun && isOldFrameWork) SceneManagement.instance.ChangeView(shituNO);
        else ViewSwitch.Current.changeSubmodel(shituNO);
    }

    public void Back()
    {
        // Without a sub scene there is nothing to leave, so only the model is reset and no message
        // is sent.
        if (SceneManagement.instance.CurrentSubScene is not { SceneType: var type })
        {
            UIFunction.instance?.ResetModel();
            return;
        }

        // Only these two types run their exit here; for the others the message below is all that
        // happens.
        if (type is SceneTYPE.BONE_Form or "AR") SceneCommands.SubSceneExits.GetValueOrDefault(type)?.Invoke();
        VexaMessageManager.Instance?.SendMessageToRn(ReactMessage.SceneInnerMessage.backSubSceneComplete, type);
    }

    public void ChangeZTR() => ChangeWithoutScene("JCMXST001M");

    public void ChangeTJ() => ChangeWithoutScene("JCMXST002");

    public void TestConvertMark() => AuthoringEntry.Rooms.GetUserBookMarksAndConvert(TestMember);

    public void GameUIShow() => Command(
        ReactMessage.SceneReactMessage.OpenChallengeGame,
        OrdinaryFile.ReadAllText(Path.Combine(ViewerContext.Current.Files.Packaged, "challenge", ViewerContext.Current.Detail, "GameData.txt")));

    public void ExitGame() => AuthoringEntry.Rooms.ChallengeExitGame();

    public void TestShowJGCS() => Tick.StartTasklingInvoke(ShowJoints());

    public void IsLandSpace()
    {
        UIManager.InitScreenOrientation(World.Screen.Height < World.Screen.Width);
        isReciveLandSpaceMsg = true;
    }

    /// <summary>
    /// Keeps the id on the way, because SetNerveConductionCameraParams records the camera under it.
    /// </summary>
    public void TestNerveConductionShiTu(string item) => Command(ReactMessage.SceneReactMessage.OpenNerveConductionSt, id = item);

    public void SetNerveConductionCameraParams()
    {
        if (CameraRecorder.Keep("nerve_conduction_relation", "cameraParams", "nerveConductionId", id, CameraParamsOpera.instance!.GetCameraParam()))
            osmer_log.osmer_write_log("参数录制成功，id为" + id);
    }

    /// <summary>Opens the view that a number stands for; what this machine doesn't know, the server is asked for.</summary>
    /// <param name="number">The view's, or that of a relation.</param>
    /// <param name="opening">Hears that there is such a view, just before it opens.</param>
    public void TestLoadNounInfo(string number, Action? opening = null) => Tick.StartTasklingInvoke(LoadNoun(number, opening));

    public veva_noun_relation? GetNounRelation(string number) => UpdateDataTools.GetNounRelation(number);

    /// <summary>Hands over the server's view, which is stored too, or the given row when the server has none.</summary>
    public IEnumerator<Step?> GetOnlineNoun(veva_noun? row, string number, Action<veva_noun?> done)
    {
        // The server's callback comes only with a view, so without one row stays as given; done is
        // called in both cases.
        yield return Tick.StartTasklingInvoke(AuthoringEntry.Rooms.GetOnlineNoun(number, found => row = found));
        done(row);
    }

    protected override void OnCreated()
    {
        tables = CameraParamsOpera.instance!.Tables;
        // Taken back in OnDestroyed, as the tables would otherwise go on calling a destroyed
        // component.
        tables.LandmarkAsked += TestBZJG;
        amNoText?.Text = FirstAnimation;
    }

    protected override void OnDestroyed()
    {
        tables.LandmarkAsked -= TestBZJG;
        DBUtils._DBInstance().CloseAllDB();
    }

    private static void ChangeWithoutScene(string number)
    {
        // The list of joints would stay over this view.
        UIManager.HideModule(UIManager.IsHorizontal ? UIModuleName.JGCSPanelH : UIModuleName.JGCSPanelV, true);
        SceneManagement.instance.ChangeView(number);
    }

    private static void Command(ReactMessage.SceneReactMessage command, string data) => VexaMessageManager.Instance?.ReactToPcMessage(command, data);

    private IEnumerator<Step?> LoadNoun(string number, Action? opening)
    {
        // A number with a relation stands for the view named there; one without is taken as the
        // view's own.
        var wanted = GetNounRelation(number)?.relationNo ?? number;
        var view = SceneManagement.instance.GetNounDBData(wanted);
        if (view is null) yield return Tick.StartTasklingInvoke(GetOnlineNoun(null, wanted, found => view = found));
        if (view is null)
        {
            AuthorWords.Toast(AuthorText.UnknownView.With(number), ToastKind.Trouble);
            yield break;
        }

        opening?.Invoke();
        // Has to be set first, because FocusShiTu searches by shituNO.
        shituNO = view.nounNo;
        FocusShiTu(isNoun: true);
    }

    private IEnumerator<Step?> ShowJoints()
    {
        // The orientation comes first, since the panel is chosen by it. The call also sets the
        // flag that the next step waits for.
        IsLandSpace();
        yield return Step.Until(() => isReciveLandSpaceMsg);
        UIManager.ShowModule(UIManager.IsHorizontal ? UIModuleName.JGCSPanelH : UIModuleName.JGCSPanelV);
        isReciveLandSpaceMsg = false;
        ProductLoadingManager.Instance.SetProgressPanelState(UIManager.IsHorizontal, false, 1, LOAD_STATE.NULL, false);
    }
}
