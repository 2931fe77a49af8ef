/*
 * Moves the view of trapped nerves between its pages and keeps muscles, skin, camera and the
 * messages to the host in step. InitALL opens the buttons and registers the tap handler; then
 * ShowSJ, ShowKAYAModel, SelectKY and ShowQY lead forward, each building on the choice before it,
 * and BackKY and BackSJ lead back. The files of points and regions load in the background, and
 * their callbacks finish the change of page. The page isn't stored but follows from which files
 * are in use. Setting Choice walks the same steps through GoTo, and ExitSJKY closes the view.
 */
using System.Numerics;
using Newtonsoft.Json.Linq;
using Osmer.Viewer.Loader;

namespace Osmer.Special;

/// <summary>Leads through the view of trapped nerves: from a nerve to the points where it is trapped, and from a point to the regions that suffer.</summary>
public sealed class SJKYCtrl : IEntrapments
{
    private const string TapHandler = "KaYaClickUpdate", CameraTimer = "KayaChangeCameraParam", SkinSet = "integumentary_3";
    private const float CameraDelay = 0.1f;

    /// <summary>
    /// KYModel holds one file with the points of the chosen nerve, KYQYModel one file for each
    /// region of the chosen point. The points stay loaded, just hidden, while the regions are
    /// shown.
    /// </summary>
    private readonly KeyedModels KYModel = new(), KYQYModel = new();
    private readonly SwitchedParts nerveParts = new(), connectMuscles = new(), pointMuscles = new(), allMuscles = new();
    private Entity? oldKYPoint;
    private Routine? way;

    /// <summary>What is chosen doesn't move it, for somebody has put it where it stands.</summary>
    private bool isBodyStill;

    public static SJKYCtrl instance => ViewerContext.Current.Shared<SJKYCtrl>();

    /// <summary>The buttons, while the view is open.</summary>
    public SJKYUICtrl? SJKYUI { get; private set; }

    public veva_kaya_nerve? old_veva_Kaya_Nerve { get; private set; }

    public veva_kaya_info? old_veva_Kaya_Info { get; private set; }

    public bool isShowConnect => connectMuscles.IsOn;

    public bool isShowYingXiangBUwei => pointMuscles.IsOn;

    public bool IsSkinShown
    {
        // Without a view the skin counts as shown, which is how ExitSJKY leaves it.
        get => SJKYUI?.isShowSkin ?? true;
        set => SJKYUI?.SetSkin(value);
    }

    /// <summary>Points or regions are still loading, or a way to them isn't over yet.</summary>
    internal bool IsOnItsWay => KYModel.IsLoading || KYQYModel.IsLoading || way is { IsDone: false };

    internal ViewChoice Choice => ViewChoice.Of(
        () => SJKYUI is null ? null : new EntrapmentChoice(
            old_veva_Kaya_Nerve?.nevel_no, old_veva_Kaya_Info?.kaya_no, Page, connectMuscles.Names, pointMuscles.Names, IsSkinShown, SJKYUI.isShowMuscle, Meridians.Choice, Bar.Choice,
            SJKYUI.IsFolded),
        (choice, movesBody) =>
        {
            // Two walks at once would undo each other's steps, so the one before is stopped.
            way?.Stop();
            way = Tick.StartTasklingInvoke(GoTo(choice, movesBody));
        });

    internal static IMeridians Meridians => ViewerContext.Current.Neighbours.Meridians;

    private static IMeridianBar Bar => ViewerContext.Current.Neighbours.MeridianBar;

    /// <summary>
    /// Regions are asked about first because the points are still in use behind them. Files count
    /// from the moment they are asked for, so the page changes before they arrive.
    /// </summary>
    private EntrapmentPage Page => KYQYModel.IsInUse ? EntrapmentPage.Regions : KYModel.IsInUse ? EntrapmentPage.Points : EntrapmentPage.Nerves;

    private static Entity? Skin => LoadBlueform.instance?.FindBlueformInstance(SkinSet);

    private static EventController Events => EventController.Instance;

    public void InitALL()
    {
        // Closes a view that is still open; otherwise its listener and tap handler would be
        // registered a second time.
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
        // InitALL calls this without looking whether a view is open, so a closed one must be left
        // alone.
        if (SJKYUI is null) return;
        MultiLanguageSystem.Instance.RemoveUpdateListener(TakeLanguage);
        KYQYModel.Release();
        // Hides the muscles at the point too, which is why the loop below leaves them out.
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
        // The nerve's number names its file. ShowKaYa runs when the file has arrived or failed,
        // but not if it has been released or replaced meanwhile.
        KYModel.Load([nerve.nevel_no], loader.modelParent, () => ShowKaYa(nerve));
    }

    /// <summary>A name that the nerve's points don't have changes nothing.</summary>
    public void SelectKY(string name)
    {
        if (SJKYUI?.findInfoByName(name) is not { } point) return;
        Light(oldKYPoint, false);
        // The name is the point's number in the table and its entity's name in the file. Without
        // such an entity nothing is lit, but the point is chosen all the same.
        Light(oldKYPoint = KYModel.Roots.FirstOrDefault()?.FindDeep(name), true);
        old_veva_Kaya_Info = point;
        SJKYUI.ChangeKYNameColor(name);
        // The camera follows after CameraDelay, unless DropPoints or ShowQY, or GoTo with a still
        // body, cancels the timer first.
        Events.systemTimerQueue.registerOnetimeTimer(CameraTimer, CameraDelay, () => ChangeCamera(point.camera_params));
        Tell("kaya", point);
        ConsoleShowYingXiangBUwei();
    }

    public void ShowQY()
    {
        if (old_veva_Kaya_Info is not { } point || LoadBlueform.instance is not { } loader) return;
        // "3,7," gives the keys 3 and 7; a text without a key ends the method here, and the points
        // stay in front.
        if (point.yinxiangbuwei_no.Split(',', StringSplitOptions.RemoveEmptyEntries) is not [_, ..] keys) return;
        SetClickActive(false);
        Events.systemTimerQueue.cancelOnetimeTimer(CameraTimer);
        // The points stay visible until this callback runs. If BackKY releases the files while
        // they are still on their way, it doesn't run at all.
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
        // A shown list is hidden whatever the argument says, so changing to another list takes two
        // calls.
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
        // ShowConnectMuscle is a switch: without this check it would turn on an empty list.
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

    /// <summary>
    /// Changes the body alone. The button's state is set by SJKYUICtrl.SetSkin, which calls this,
    /// so go through IsSkinShown to keep the two alike.
    /// </summary>
    public void ShowSkin(bool isShow) => Skin?.SetActive(isShow);

    public void BackKY()
    {
        if (SJKYUI is null) return;
        // RefreshPicking keeps taps off while regions are in use, so they must be released before
        // it is called.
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
        // IsRunning has just changed, so it is read again: the menus give way after a start and
        // return after an end.
        SJKYUI.MakeRoom(Meridians.IsRunning);
        RefreshPicking();
        ChangeCamera(old_veva_Kaya_Info?.camera_params ?? old_veva_Kaya_Nerve?.camera_params);
        if (Meridians.IsRunning) return;
        if (old_veva_Kaya_Nerve is { } nerve) Tell("nerve", nerve);
        if (old_veva_Kaya_Info is { } point) Tell("kaya", point);
    }

    /// <summary>Goes to where somebody was. The parts stand in their states already, and what is selected among them stays so.</summary>
    private IEnumerator<Step?> GoTo(EntrapmentChoice choice, bool movesBody)
    {
        var (selected, parts) = (FrontView.Current?.Selection.ToList() ?? [], new StandingParts());
        isBodyStill = !movesBody;
        if (choice.Meridians?.Course is { } before) StandingParts.ShowOnly(before.Shown);
        foreach (var wait in Walk(choice)) yield return wait;
        // The body is fitted to what was seen when it was put there.
        if (FrontView.Current is { Body: var body }) RoomFit.Of(body.Entity.World)?.KeepFitWhile(body, parts.PutBack);
        if (choice.Meridians?.Course is { } course)
            foreach (var wait in Meridians.ShowCourse(course)) yield return wait;
        // The walk changes the skin itself, as ShowPoints hides it and ShowQYUI shows it, so the
        // wanted state comes after.
        SJKYUI?.SetSkin(choice.HasSkin);
        // The bar tells of the nerve until it hears of these.
        if (selected.Count > 0 && SJKYUI is not null) ModelControll.instance?.Recovery_shot_selection_list(selected);
        ViewerContext.Current.Neighbours.LittleMap.RefrashLittleMap();
        Bar.Choice = choice.Bar;
        // Opening the points unfolds their menu, and the walk decides which menu is in front;
        // folding has to wait for both.
        SJKYUI?.IsFolded = choice.IsFolded;
        // The timer's action checks isBodyStill when it goes off, not when it is set. One left
        // from SelectKY would move the camera once the flag is cleared.
        if (isBodyStill) Events.systemTimerQueue.cancelOnetimeTimer(CameraTimer);
        isBodyStill = false;
    }

    /// <summary>
    /// Takes the steps in which the choice differs from where the view stands, backward ones before
    /// forward ones. From the regions of nerve 3 to the points of nerve 5 it calls BackKY, BackSJ,
    /// ShowSJ and ShowKAYAModel.
    /// </summary>
    private IEnumerable<Step?> Walk(EntrapmentChoice choice)
    {
        if (choice.Meridians is null && Meridians.IsRunning) SwitchMeridians();
        if (choice.HasAllMuscles != SJKYUI?.isShowMuscle) SJKYUI?.ShowMuscle();
        if (choice.Page < EntrapmentPage.Regions && Page == EntrapmentPage.Regions) BackKY();
        if (Page != EntrapmentPage.Nerves && (choice.Nerve, choice.Page) is var (nerve, page) && (nerve != old_veva_Kaya_Nerve?.nevel_no || page == EntrapmentPage.Nerves)) BackSJ();
        if (choice.Nerve != old_veva_Kaya_Nerve?.nevel_no)
        {
            if (Rows<veva_kaya_nerve>().Find(row => row.nevel_no == choice.Nerve) is { } chosen) ShowSJ(chosen);
            else Reset();
        }

        if (choice.Page >= EntrapmentPage.Points && Page == EntrapmentPage.Nerves)
        {
            ShowKAYAModel();
            // SelectKY needs the list that ShowPoints fills. KeyedModels calls back in the same go
            // as it clears IsLoading, so the list is there when the wait ends.
            yield return Step.Until(() => !KYModel.IsLoading);
        }

        if (choice.Point is { } point && point != old_veva_Kaya_Info?.kaya_no) SelectKY(point);
        if (choice.Page == EntrapmentPage.Regions && Page == EntrapmentPage.Points)
        {
            ShowQY();
            yield return Step.Until(() => !KYQYModel.IsLoading);
        }

        // Muscles come after the pages, because arriving points and regions switch them off.
        if (choice.Muscles != connectMuscles.Names) Switch(connectMuscles, ShowConnectMuscle, choice.Muscles);
        if (choice.PointMuscles != pointMuscles.Names) Switch(pointMuscles, ShowKaYaMuscle, choice.PointMuscles);
        if (choice.Meridians is { } meridians && meridians != Meridians.Choice)
        {
            if (!Meridians.IsRunning) SwitchMeridians();
            foreach (var wait in Meridians.Show(meridians, !isBodyStill)) yield return wait;
        }

        // Both methods passed as turn are switches. From "a" to "b" turn runs twice, off and on;
        // from "a" to an empty text it runs once.
        static void Switch(SwitchedParts parts, Action<string> turn, string names)
        {
            if (parts.IsOn) turn("");
            if (names.Length > 0) turn(names);
        }
    }

    /// <summary>Taps count while there are points or a nerve's muscles to hit, and the meridians don't have them.</summary>
    internal void RefreshPicking() => SetClickActive(!Meridians.IsRunning && !KYQYModel.IsInUse && (KYModel.Roots.Count > 0 || connectMuscles.IsOn));

    /// <summary>
    /// The row class must be named like its table, since the name goes into the query.
    /// </summary>
    private static List<T> Rows<T>() where T : class, new() => [.. DBUtils._DBInstance().SelectTableDataByProperty<T>(typeof(T).Name)];

    private static void SetClickActive(bool active) => ViewerContext.Current.Neighbours.Models.SetClickActive(active);

    private void ChangeCamera(string? text)
    {
        if (!isBodyStill && !string.IsNullOrEmpty(text)) CameraParamsOpera.instance?.ChangeCamera(text);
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

    /// <summary>
    /// Runs after the file has arrived or failed. A failed one still fills the menu but leaves no
    /// roots, so there are no points to tap.
    /// </summary>
    private void ShowKaYa(veva_kaya_nerve nerve)
    {
        ConsoleShowConnectMuscle();
        SJKYUI?.ShowPoints(Rows<veva_kaya_info>().FindAll(point => point.nevel_no == nerve.nevel_no));
        RefreshPicking();
    }

    /// <summary>
    /// Timer, muscles and lit entity all depend on the chosen point. The entity is destroyed with
    /// the file, so the reference to it must go as well.
    /// </summary>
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
        // A view exists here because InitALL registers this handler and ExitSJKY removes it before
        // the buttons go.
        var hit = PartPicker.Find(Camera.Main(SJKYUI!.Entity.World), position);
        // A hit on a child counts for its parent, whose name is the point's number; other tags are
        // ignored.
        if (hit?.Tag switch { "kaya" => hit, "kayachild" => hit.Parent, _ => null } is { } point) SelectKY(point.Name);
    }
}
