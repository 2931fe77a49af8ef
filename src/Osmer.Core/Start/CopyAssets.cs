namespace Osmer.Core;

/// <summary>Goes on with the start when the system stands, and saves what the user sees whenever the program loses the focus.</summary>
public sealed class CopyAssets : Component
{
    private const string BaseScene = "AAAAAA";

    public static CopyAssets? Instance => ViewerContext.Current.SceneSingleton<CopyAssets>();

    /// <summary>The models of the current view are all there.</summary>
    public static bool IsLoadModelDone
    {
        get => ViewerContext.Current.Shared<State>().IsLoadModelDone;
        set => ViewerContext.Current.Shared<State>().IsLoadModelDone = value;
    }

    /// <summary>Only phones and tablets end a program that lies in the background, so only there a snapshot is worth its time.</summary>
    public bool IsMobile { get; set; } = OperatingSystem.IsAndroid() || OperatingSystem.IsIOS();

    /// <summary>The last snapshot that was kept for a program that ends in the background: the view, its time and its number.</summary>
    public string temptBookMkdata { get; private set; } = "";

    public string temptBookTime { get; private set; } = "";

    public string temptBookNounNo { get; private set; } = "";

    /// <summary>The start never copies the packaged files as a whole.</summary>
    public bool check_is_first_runing() => false;

    public void presAsset() => afterPreAsset();

    public void StartLoadData()
    {
        ViewerContext.Current.Neighbours.Models.UpdateModelInfo();
        Tick.StartTasklingInvoke(LoadPartTable());
        GotoNullScene();
    }

    public void GotoNullScene() => ViewerContext.Current.Neighbours.Scenes.OpenBaseScene(BaseScene);

    protected override void OnCreated()
    {
        World.PauseChanged += TellPause;
        World.FocusChanged += OnFocus;
    }

    protected override void OnDestroyed()
    {
        World.PauseChanged -= TellPause;
        World.FocusChanged -= OnFocus;
    }

    // A frame later, so that the start doesn't wait for it; whoever asks before reads it himself.
    private static IEnumerator<Step?> LoadPartTable()
    {
        yield return null;
        SubmodelDefined.GetInstance();
    }

    private static void TellPause(bool paused) => osmer_log.osmer_write_log(paused ? "暂停" : "运行");

    private void afterPreAsset()
    {
        osmer_log.osmer_write_log("afterPreAsset");
        StartLoadData();
        PublicTools.save_version_to_file(ViewerContext.Current.Files.Data + "/version.dat", InitConfigHandler.currAppInfo.AppVersion);
    }

    private void OnFocus(bool focused)
    {
        osmer_log.osmer_write_log(focused ? "前台" : "后台");
        if (focused || !IsMobile) return;
        if (IsLoadModelDone)
            SaveSnapshot();
        else
            osmer_log.osmer_write_log("模型加载未完毕,不能保存临时书签");
    }

    private void SaveSnapshot()
    {
        if (ViewerContext.Current.Neighbours.Snapshots.SaveShot() is not { } snapshot) return;
        temptBookMkdata = snapshot;
        temptBookTime = PublicTools.DataTimeToString(World.Clock.Now);
        temptBookNounNo = PublicData.instance?.vevaNoun?.nounNo ?? "";
        var settings = ViewerContext.Current.Settings;
        settings.SetString("_temptBookMkdata", temptBookMkdata);
        settings.SetString("_temptBookTime", temptBookTime);
        settings.SetString("_temptBookNounNo", temptBookNounNo);
        settings.Save();
        osmer_log.osmer_write_log("模型加载完毕,保存临时书签");
    }

    private sealed class State
    {
        public bool IsLoadModelDone;
    }
}
