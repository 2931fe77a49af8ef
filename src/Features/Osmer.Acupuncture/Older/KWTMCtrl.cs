using Osmer.Viewer.Loader;

namespace Osmer.Acupuncture;

/// <summary>Lays meridians and acupoints over a view without a scene, with a selection and counts of its own; here it starts, resets and ends.</summary>
public sealed partial class KWTMCtrl : IMeridians
{
    private const string SetName = "KWTM_ZhengJiu";

    /// <summary>In this view the points of the first line stay, whatever is hidden.</summary>
    private const string FixedLineView = "JM003";

    private Routine? start;

    public static KWTMCtrl instance => ViewerContext.Current.Shared<KWTMCtrl>();

    public bool IsRunning => KWTMUI is not null;

    /// <summary>The menus, while it runs.</summary>
    public KWTMUICtrl? KWTMUI { get; private set; }

    /// <summary>None until the set has loaded.</summary>
    public ACUData? acuData { get; private set; }

    public AcuPlates? Plates { get; private set; }

    /// <summary>Switched on again at the end.</summary>
    public Entity? showskinmodel { get; set; }

    /// <summary>Objects that go with the module.</summary>
    public List<Entity> changemodellist { get; } = [];

    internal static string ViewNumber => PublicData.instance?.vevaNoun?.nounNo ?? "";

    private static KWTMBottomManager? Bar => ListeningBar.Current.Instance;

    public void ResetRm()
    {
        PublicTools.StartTime();
        ResetRmData();
        InstantiateModel();
        PublicTools.StartToEndTimeLength(nameof(ResetRm));
    }

    /// <summary>Takes the set, which an earlier end may have given back, and sets the menus up when it is there.</summary>
    public void InstantiateModel()
    {
        InitUI();
        HoldPresses(true);
        start?.Stop();
        start = Tick.StartTasklingInvoke(InitAll());
    }

    public void ResetRmData()
    {
        if (!IsRunning) return;
        ClearCurrentQiuModel();
        if (ViewNumber != FixedLineView && !ACUQiuMenuListController.IsRegion(ViewNumber)) KWTMUI!.jlRightMenuList.ForEach(item => item.SetBlack());
        OldSelectLineName = "";
        ReSetLM();
        ShowJLWithName(tempLineName);
        TouchController.instance.ResetObject();
        lookedAt = "";
    }

    public void ExitKWTM()
    {
        if (KWTMUI is not { } menus) return;
        start?.Stop();
        JLSearchControler.Instance.HideJlSearchPanel();
        JLSearchControler.Instance.HideAcuParentPanel();
        ACUQiuMenuListController.Instance.HidePanel();
        tempLineName = "";
        ResetRmData();
        ReleaseCovering();
        LendBar(false);
        showskinmodel?.SetActive(true);
        ClearACU();
        menus.Entity.DestroyNow();
        KWTMUI = null;
        osmer_log.osmer_write_log($"{ViewerContext.Current.World.Clock.RealTime}:------:unload KWTMCtrl");
    }

    /// <summary>Gives the presses and the set back.</summary>
    public void ClearACU()
    {
        HoldPresses(false);
        ForgetLines();
        if (acuData is not null) LoadBlueform.instance?.UnloadSecondAssets(SetName);
        (acuData, Plates) = (null, null);
        points.Clear();
        foreach (var thing in changemodellist) thing.Destroy();
        changemodellist.Clear();
    }

    public void InitUI()
    {
        if (IsRunning) return;
        (KWTMUI, lookedAt) = (KWTMUICtrl.Open(), null);
        LendBar(true);
    }

    public void InitAcuData()
    {
        if (acuData is not null || FindSet() is not { } set) return;
        var registered = set.Get<BlueformData>()!;
        if ((acuData = ACUData.Of(set)) is null) return;
        KeepFromRegistry(registered);
        foreach (var sphere in acuData.qiu) points.TryAdd(sphere.Name, new ACUPointInfo(sphere, ACUStatus.Hide, _ => Plates?.Refresh()));
        InitModel();
        foreach (var point in points.Values) point.Hide(AcuLineOutlineState.None);
        set.AddComponent(new SphereSizes(acuData.qiu));
        Plates = set.AddComponent(new AcuPlates(points.Values, OsmerAcuSubmodelDefined.GetSubModelByQiu));
    }

    /// <summary>Gives each sphere its row.</summary>
    public void InitModel()
    {
        foreach (var row in DBUtils._DBInstance().SelectTableDataByProperty<acu_submodel>(nameof(acu_submodel)))
        {
            if (string.IsNullOrEmpty(row.id) || !points.TryGetValue(row.qiu, out var point)) continue;
            point.SetIsJingxue(row.is_jinxue != "0");
            foreach (var sphere in point.parentCtrl.qiu) sphere.GetOrAdd<ACUSubmodel>().acu_Submodel = row;
        }
    }

    public IEnumerator<Step?> InitAll()
    {
        if (acuData is null && FindSet() is null)
        {
            var hasLoaded = false;
            LoadBlueform.instance?.LoadModelforView(ViewNumber, [SetName], null, () => hasLoaded = true, isUnload: false, stime: -1);
            yield return Step.Until(() => hasLoaded || FindSet() is not null);
        }
        InitAcuData();
        InitRMList();
        InitPointList();
        yield return null;

        // A search may have chosen a line meanwhile.
        if (showNum > 0 || KWTMUI?.jlRightMenuList is not [var first, ..]) yield break;
        if (ViewNumber == FixedLineView) first.ShowForGood();
        if (!ViewNumber.Contains("JM")) first.ClickControllBtn();
        // The line, its names and the bar may have come only after the body was fitted.
        if (FrontView.Current is { Body: var body } && RoomFit.Of(body.Entity.World) is { } fit && fit.IsUntouched(body)) fit.Show(body);
    }

    public void ClickHome() => KWTMUICtrl.ClickHome();

    [Offered]
    public static void backKWTM() => BarHost.Send(nameof(backKWTM));

    /// <summary>Names lines and points anew; the bar reads its page again by itself.</summary>
    internal void TakeLanguage()
    {
        JLSearchControler.Instance.HideJlSearchPanel();
        foreach (var row in ViewLines()) Items.Find(item => item.lineName == row.noun_no)?.InitBtn(row.label_a);
        InitModel();
    }

    private static Entity? FindSet() => LoadBlueform.instance is { } loader && loader.IsLoadedInOldFrame(SetName) ? loader.FindBlueformInstance(SetName) : null;

    /// <summary>Lines, points and markers are no parts of the body: what hides all of those must leave them alone.</summary>
    private void KeepFromRegistry(BlueformData set)
    {
        var own = acuData!.LinesAndMarkers.Concat(acuData.qiu).Concat(acuData.qiu.SelectMany(sphere => sphere.Parent!.Get<acuParentCtrl>()!.zhen)).ToHashSet();
        foreach (var (name, part) in set.name.Zip(set.models))
            if (own.Contains(part.Entity)) ModelControll.AllParts.Remove(name);
    }

    private void HoldPresses(bool isHeld) => OwnGestures.Switch(EventController.Instance.onefingerDownEventQueue, nameof(KwtmClickModel), KwtmClickModel, isHeld);

    /// <summary>In the view of one line or region a list of points has the place of the lines.</summary>
    private void InitPointList()
    {
        var hasList = ACUQiuMenuListController.Serves(ViewNumber);
        KWTMUI!.ACURm.Visible = !hasList && KWTMUI.jlRightMenuList.Count > 0;
        if (ViewNumber == ACUQiuMenuListDefined.WholeBody) ACUQiuMenuListController.Instance.GetSubModelList();
        else if (hasList) ACUQiuMenuListController.Instance.ShowPanel();
    }

    /// <summary>The bar must not go back to a nerve when a line is released, nor to a point when the nerves have it again.</summary>
    private void LendBar(bool isOurs)
    {
        if (Bar is not { } bar) return;
        bar.clearAllData();
        (bar.Last.Subject, bar.Last.Entrapment, bar.currSence) = (null, null, "");
        bar.SetNeiBuXunXingEvent = isOurs ? SetInnerCourse : null;
        bar.PoumianOpenEvent = isOurs ? () => MakeRoomForSection(true) : null;
        bar.PoumianCloseEvent = isOurs ? () => MakeRoomForSection(false) : null;
    }

    private void MakeRoomForSection(bool isOpen)
    {
        foreach (var thing in new[] { LoadBlueform.instance?.modelParent, KWTMUI?.Entity, UIFunction.instance?.canvasSJKYEntity }) thing?.SetActive(!isOpen);
    }
}
