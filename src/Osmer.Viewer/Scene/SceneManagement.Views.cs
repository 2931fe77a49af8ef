namespace Osmer.Viewer.Scene;

public partial class SceneManagement
{
    private const string ModelsType = "MODELS";
    private const string LayerMenuKey = "LayerMenuState";

    /// <summary>Views that never use the layer menu.</summary>
    private static readonly HashSet<string> LayerUseNounList =
    [
        "DCST001", "DCST002", "DCST003", "DCST004", "DCST005", "DCST007", "DCST008", "RA0901001", "ARZYSA002", "ARZYSA013",
        "ARZYSA017", "ARZYSA020", "ARZYRA002", "ARZYRA004", "ARZYRA005", "ARZYRA006", "ARZYRA008", "ARZYRA009", "ARZYRA010",
        "ARZYRA011", "ARZYRA012", "ARZYRA013", "ARZYRA014", "ARZYRA015", "ARZYRA016", "ARZYRA017", "ARZYRA018", "ARZYRA019",
        "ARZYRA020", "ARZYRA021", "ARZYRA022", "ARZYRA023", "ARZYRA024", "ARZYRA025", "ARZYRA026", "ARZYRA027", "ARZYRA028",
        "ARZYRA029", "ARZYRA030", "ARZYRA031", "ARZYRA032", "ARZYRA033", "ARZYRA034", "ARZYRA035", "ARZYRA036", "ARZYRA037",
        "ARZYRA040", "ARZYRA041", "ARZYRA042", "ARZYNE006", "ARZYNE008", "ARZYNE010", "ARZYNE019", "ARZYNE020", "GJQST02",
        "RA0801001", "RA0801002", "RA0801003", "RA0801004", "RA0801005", "RA0801006", "RA0801007", "RA0801008", "RA0801009",
        "RA0801010", "RA0801011", "RA0801012", "RA0801013", "RA0801014", "RA0801015", "RA0801016", "RA0801018", "JCMXST001F",
        "FGGQY01", "WG_001", "WG_002", "WG_003", "WG_004", "WG_005", "WG_006", "WG_007",
    ];

    /// <summary>Views in which a tap may choose the centre of rotation.</summary>
    private static readonly HashSet<string> canUseAutoSelectCenterNoun =
    [
        "SA0101047", "SA0102021", "SA0103041", "GXBZ0002", "GXJG0001", "JRQZD0001", "JCMXST016", "JCMXST017", "JCMXST019",
        "JCMXST018", "SA0603030", "SA0902012", "JCMXST001M", "JCMXST001F", "JM001", "JM002", "JM003", "AA0100002N", "AA0100001N",
        "AA0100003N", "AA0100004N", "AA0100005N", "AA0100006N", "AA0100007N", "AA0100008N", "AA0100009N", "AA0100010N",
        "AA0100011N", "AA0100012N", "AA0100013N", "AA0100014N",
    ];

    /// <summary>The view that was opened without a scene of its own, and its sub views.</summary>
    public OsmerScene? CurrentMainScene { get; private set; }

    public OsmerScene? CurrentSubScene { get; private set; }

    public OsmerScene? CurrentThirdSubScene { get; private set; }

    /// <summary>"1" chooses the layer menu, "0" the menu of body parts.</summary>
    public string LayerMenuState
    {
        get => ViewerContext.Current.Settings.GetString(LayerMenuKey);
        set => ViewerContext.Current.Settings.SetString(LayerMenuKey, value);
    }

    /// <summary>Chooses the other menu and opens the current view with it.</summary>
    public void ChangeLayerMenuType(string layerState)
    {
        LayerMenuState = layerState;
        // At home the last view is still the current one.
        if ((OlderViews.Current.IsOpen || !isNullScene(getCurrentScene())) && CurrentView is { } view) ViewSwitch.Current.OpenAnew(view.nounNo);
    }

    public bool LayerMenuUseIsOk => CurrentView is { sceneType: ModelsType } view && MayUseLayers(view.nounNo);

    public bool IsWhiteListNoun => CurrentView is { } view && MayTouchChooseCentre(view);

    public bool IsAutoSelectRotateCenterEnabled => CurrentSubScene is null && CurrentThirdSubScene is null;

    private static veva_noun? CurrentView => PublicData.instance?.vevaNoun;

    public static bool MayUseLayers(string noun) => !LayerUseNounList.Contains(noun);

    /// <summary>A live view row, as a copy of the caller's own.</summary>
    public veva_noun? GetNounDBData(string noun) => VevaNounDefined.GetInstance().GetNounDBData(noun);

    public void SetCurrentMainScene(string name, string type)
    {
        CurrentMainScene = new OsmerScene(name, type);
        ClearCurrentSubScene();
    }

    public void SetCurrentSubScene(string name, string type)
    {
        LogNewRecord(CurrentSubScene, name, type);
        CurrentSubScene = new OsmerScene(name, type);
        ViewerContext.Current.Neighbours.Ui.ResetCursorMode();
    }

    [Offered]
    public void SetCurrentThirdSubScene(string name, string type)
    {
        LogNewRecord(CurrentThirdSubScene, name, type);
        CurrentThirdSubScene = new OsmerScene(name, type);
    }

    public void ClearCurrentMainScene() => CurrentMainScene = null;

    public void ClearCurrentSubScene() => CurrentSubScene = null;

    [Offered]
    public void ClearCurrentThirdSubScene() => CurrentThirdSubScene = null;

    /// <summary>Whether a touch on a part makes it the centre of rotation in this view.</summary>
    public static bool MayTouchChooseCentre(veva_noun view) => canUseAutoSelectCenterNoun.Contains(view.nounNo);

    private static void LogNewRecord(OsmerScene? known, string name, string type)
    {
        if (known?.Secen_Noun == name && known.SceneType == type) osmer_log.error_log("重复 ，ChangeView 中已经进行过该场景以及类型的设置");
        else osmer_log.osmer_write_log($" set sub scene name :{name} type: {type}");
    }
}
