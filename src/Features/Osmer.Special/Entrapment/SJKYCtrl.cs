using System.Numerics;
using Newtonsoft.Json.Linq;
using Osmer.Viewer.Loader;

namespace Osmer.Special;

/// <summary>Leads through the view of trapped nerves: from a nerve to the points where it is trapped, and from a point to the regions that suffer.</summary>
public sealed class SJKYCtrl : IEntrapments
{
    private const string TapHandler = "KaYaClickUpdate", CameraTimer = "KayaChangeCameraParam", SkinSet = "integumentary_3";
    private const float CameraDelay = 0.1f;

    private readonly KeyedModels KYModel = new(), KYQYModel = new();
    private readonly SwitchedParts nerveParts = new(), connectMuscles = new(), pointMuscles = new(), allMuscles = new();
    private Entity? oldKYPoint;

    public static SJKYCtrl instance => ViewerContext.Current.Shared<SJKYCtrl>();

    /// <summary>The buttons, while the view is open.</summary>
    public SJKYUICtrl? SJKYUI { get; private set; }

    public veva_kaya_nerve? old_veva_Kaya_Nerve { get; private set; }

    public veva_kaya_info? old_veva_Kaya_Info { get; private set; }

    public bool isShowConnect => connectMuscles.IsOn;

    public bool isShowYingXiangBUwei => pointMuscles.IsOn;

    public bool IsSkinShown
    {
        get => SJKYUI?.isShowSkin ?? true;
        set => SJKYUI?.SetSkin(value);
    }

    internal static IMeridians Meridians => ViewerContext.Current.Neighbours.Meridians;

    private static Entity? Skin => LoadBlueform.instance?.FindBlueformInstance(SkinSet);

    private static EventController Events => EventController.Instance;

    public void InitALL()
    {
        ExitSJKY();
        SJKYUI = SJKYUICtrl.Open(this, [.. Rows<veva_kaya_nerve>().Where(nerve => !string.IsNullOrEmpty(nerve.id))]);
        MultiLanguageSystem.Instance.AddUpdateListener(TakeLanguage);
        SJKYUI.SetSkin(false);
        Events.oneClickEventQueue.addController(TapHandler, KaYaClickUpdate, WINDOWS_MODE.IN_MODEL_WIN);
    }

    /// <summary>The body stands there as at first, and so does the list of nerves.</summary>
    public void Reset()
    {
        if (Meridians.IsRunning) Meridians.ExitKWTM();
        InitALL();
        RefreshPicking();
    }

    public void ExitSJKY()
    {
        if (SJKYUI is null) return;
        MultiLanguageSystem.Instance.RemoveUpdateListener(TakeLanguage);
        KYQYModel.Release();
        DropPoints();
        foreach (var parts in (SwitchedParts[])[nerveParts, connectMuscles, allMuscles]) parts.Hide();
        ShowSkin(true);
        Events.oneClickEventQueue.removeController(TapHandler, KaYaClickUpdate);
        SetClickActive(true);
        SJKYUI.Entity.DestroyNow();
        (SJKYUI, old_veva_Kaya_Nerve) = (null, null);
    }

    public void ShowSJ(veva_kaya_nerve nerve)
    {
        // Points that are still on their way belong to the nerve before.
        DropPoints();
        nerveParts.Show((old_veva_Kaya_Nerve = nerve).load_nerve);
        SJKYUI?.ChangeNameColor(nerve.nevel_no);
        ChangeCamera(nerve.camera_params);
        Tell("nerve", nerve);
        ConsoleShowConnectMuscle();
    }

    public void ShowKAYAModel()
    {
        if (old_veva_Kaya_Nerve is not { } nerve || LoadBlueform.instance is not { } loader) return;
        KYQYModel.Release();
        DropPoints();
        KYModel.Load([nerve.nevel_no], loader.modelParent, () => ShowKaYa(nerve));
    }

    /// <summary>A name that the nerve's points don't have changes nothing.</summary>
    public void SelectKY(string name)
    {
        if (SJKYUI?.findInfoByName(name) is not { } point) return;
        Light(oldKYPoint, false);
        Light(oldKYPoint = KYModel.Roots.FirstOrDefault()?.FindDeep(name), true);
        old_veva_Kaya_Info = point;
        SJKYUI.ChangeKYNameColor(name);
        Events.systemTimerQueue.registerOnetimeTimer(CameraTimer, CameraDelay, () => ChangeCamera(point.camera_params));
        Tell("kaya", point);
        ConsoleShowYingXiangBUwei();
    }

    public void ShowQY()
    {
        if (old_veva_Kaya_Info is not { } point || LoadBlueform.instance is not { } loader) return;
        if (point.yinxiangbuwei_no.Split(',', StringSplitOptions.RemoveEmptyEntries) is not [_, ..] keys) return;
        SetClickActive(false);
        Events.systemTimerQueue.cancelOnetimeTimer(CameraTimer);
        KYQYModel.Load(keys, loader.modelParent, () =>
        {
            KYModel.Show(false);
            ConsoleShowYingXiangBUwei();
            SetClickActive(false);
            SJKYUI?.ShowQYUI(true);

            // They may lie a whole limb away from the point.
            ChangeCamera(DBUtils._DBInstance().ExecuteQuery($"select * from veva_kaya_info where kaya_no = {point.kaya_no}") is [var row, ..] ? row["quyu_camera_params"] : "");
        });
    }

    /// <summary>Switches the muscles that the nerve supplies; the list counts only when they come on.</summary>
    public void ShowConnectMuscle(string list)
    {
        if (SJKYUI is null) return;
        if (connectMuscles.IsOn) connectMuscles.Hide();
        else connectMuscles.Show(list);
        RefreshPicking();
    }

    /// <summary>The same for the muscles at the point, which the skin would cover.</summary>
    public void ShowKaYaMuscle(string list)
    {
        if (SJKYUI is null) return;
        if (pointMuscles.IsOn) pointMuscles.Hide();
        else pointMuscles.Show(list);
        if (pointMuscles.IsOn) SJKYUI.SetSkin(false);
        RefreshPicking();
    }

    public void ConsoleShowConnectMuscle()
    {
        if (connectMuscles.IsOn) ShowConnectMuscle("");
    }

    public void ConsoleShowYingXiangBUwei()
    {
        if (pointMuscles.IsOn) ShowKaYaMuscle("");
    }

    /// <summary>All muscles of the view.</summary>
    public void ShowMuscle(bool isShow)
    {
        if (isShow) allMuscles.Show(string.Join(',', Rows<veva_kaya_nerve>().Select(nerve => nerve.load_muscle)));
        else allMuscles.Hide();
    }

    public void ShowSkin(bool isShow) => Skin?.SetActive(isShow);

    public void BackKY()
    {
        if (SJKYUI is null) return;
        KYQYModel.Release();
        KYModel.Show(true);
        SJKYUI.ShowQYUI(false);
        ConsoleShowYingXiangBUwei();
        RefreshPicking();
        ChangeCamera(old_veva_Kaya_Info?.camera_params);
        SJKYUICtrl.Send("backKY");
    }

    public void BackSJ()
    {
        if (SJKYUI is null) return;
        KYQYModel.Release();
        DropPoints();
        ConsoleShowConnectMuscle();
        SJKYUI.ShowKYUI(false);
        SJKYUI.SetSkin(false);
        RefreshPicking();
        ChangeCamera(old_veva_Kaya_Nerve?.camera_params);
        SJKYUICtrl.Send("backSJ");
    }

    /// <summary>Starts or ends the meridians. Nerve and point stay in sight meanwhile, and then get their bar back.</summary>
    public void SwitchMeridians()
    {
        if (SJKYUI is null) return;
        if (KYQYModel.IsInUse) BackKY();
        ConsoleShowConnectMuscle();
        ConsoleShowYingXiangBUwei();
        if (Meridians.IsRunning) Meridians.ExitKWTM();
        else Meridians.ResetRm();
        SJKYUI.MakeRoom(Meridians.IsRunning);
        RefreshPicking();
        ChangeCamera(old_veva_Kaya_Info?.camera_params ?? old_veva_Kaya_Nerve?.camera_params);
        if (Meridians.IsRunning) return;
        if (old_veva_Kaya_Nerve is { } nerve) Tell("nerve", nerve);
        if (old_veva_Kaya_Info is { } point) Tell("kaya", point);
    }

    /// <summary>Notes nerve, point and page with what is switched on there, and how the body stands; what it gives walks there again.</summary>
    internal Action Keep()
    {
        var (nerve, point, muscles, atPoint) = (old_veva_Kaya_Nerve?.nevel_no, old_veva_Kaya_Info?.kaya_no, connectMuscles.Names, pointMuscles.Names);
        var pose = CameraParamsOpera.instance?.GetCameraParam();
        var (hasPoints, hasRegions, hasSkin, hasAllMuscles) = (KYModel.IsInUse, KYQYModel.IsInUse, IsSkinShown, SJKYUI?.isShowMuscle == true);
        return () => Tick.StartTasklingInvoke(WalkAgain());

        IEnumerator<Step?> WalkAgain()
        {
            if (hasAllMuscles) SJKYUI?.ShowMuscle();
            if (Rows<veva_kaya_nerve>().Find(row => row.nevel_no == nerve) is not { } chosen)
            {
                SJKYUI?.SetSkin(hasSkin);
                yield break;
            }

            ShowSJ(chosen);
            if (hasPoints) ShowKAYAModel();
            yield return Step.Until(() => !KYModel.IsInUse || KYModel.Roots.Count > 0);
            if (point is not null) SelectKY(point);
            if (hasRegions) ShowQY();
            else SJKYUI?.SetSkin(hasSkin);
            if (muscles.Length > 0) ShowConnectMuscle(muscles);
            if (atPoint.Length > 0) ShowKaYaMuscle(atPoint);
            // The regions bring the body to them when they have loaded.
            if (hasRegions) yield break;
            Events.systemTimerQueue.cancelOnetimeTimer(CameraTimer);
            ChangeCamera(pose);
        }
    }

    /// <summary>Taps count while there are points or a nerve's muscles to hit, and the meridians don't have them.</summary>
    internal void RefreshPicking() => SetClickActive(!Meridians.IsRunning && !KYQYModel.IsInUse && (KYModel.Roots.Count > 0 || connectMuscles.IsOn));

    private static List<T> Rows<T>() where T : class, new() => [.. DBUtils._DBInstance().SelectTableDataByProperty<T>(typeof(T).Name)];

    private static void SetClickActive(bool active) => ViewerContext.Current.Neighbours.Models.SetClickActive(active);

    private static void ChangeCamera(string? text)
    {
        if (!string.IsNullOrEmpty(text)) CameraParamsOpera.instance?.ChangeCamera(text);
    }

    private static void Tell(string name, object row)
    {
        var members = JObject.FromObject(row);
        members.Remove(nameof(veva_kaya_nerve.dingwei_video_url));
        SJKYUICtrl.Send(name, new JObject { [name] = Osmer_DirFiles.ToSixteen(Json.Write(members)) });
    }

    private static void Light(Entity? point, bool isLit)
    {
        if (point is null) return;
        var marker = point.GetOrAdd<ModelBtoHigh>();
        (marker.normalMat, marker.highMat) = (PartMaterials.Standard.Normal, PartMaterials.Standard.Highlight);
        if (isLit) marker.BecomeHight();
        else marker.BecomeNormal();
    }

    /// <summary>The rows are read again, for the host is told their texts too.</summary>
    private void TakeLanguage()
    {
        var (nerves, points) = (Rows<veva_kaya_nerve>(), Rows<veva_kaya_info>());
        old_veva_Kaya_Nerve = nerves.Find(nerve => nerve.nevel_no == old_veva_Kaya_Nerve?.nevel_no);
        old_veva_Kaya_Info = points.Find(point => point.kaya_no == old_veva_Kaya_Info?.kaya_no);
        SJKYUI?.TakeRows(nerves, points);
    }

    private void ShowKaYa(veva_kaya_nerve nerve)
    {
        ConsoleShowConnectMuscle();
        SJKYUI?.ShowPoints(Rows<veva_kaya_info>().FindAll(point => point.nevel_no == nerve.nevel_no));
        RefreshPicking();
    }

    private void DropPoints()
    {
        Events.systemTimerQueue.cancelOnetimeTimer(CameraTimer);
        pointMuscles.Hide();
        KYModel.Release();
        (oldKYPoint, old_veva_Kaya_Info) = (null, null);
    }

    private void KaYaClickUpdate(Vector3 position)
    {
        if (Meridians.IsRunning) return;
        var hit = PartPicker.Find(Camera.Main(SJKYUI!.Entity.World), position);
        if (hit?.Tag switch { "kaya" => hit, "kayachild" => hit.Parent, _ => null } is { } point) SelectKY(point.Name);
    }
}
