/*
 * Keeps the state of a view's lines and acupoints and carries it over to the entities of the
 * loaded set. Init has to run after loading; until then Count is 0 and no point is known. SetLine
 * settles the selection, stores the status and lets DisplayLine apply it to the line and its
 * points, while indexes from Count upwards go to SetSystemLine. Points change through
 * SetACUPointStatus, and FollowPoint is the callback they are given. SelectJl, SelectLineID and
 * CurrentSelectPointName hold the selection that these methods share.
 */
namespace Osmer.Acupuncture;

/// <summary>Keeps which lines and acupoints of a view are hidden, shown or selected. A line is known by its index: the number of its row less one.</summary>
public sealed class ACULineManager
{
    public const int NoLine = -1;
    public const string ACUPointClickString = "ACUPointClick";

    public ACULineManager(ACUModelView mv)
    {
        ModelView = mv;
        ACUSystemLineList = [.. currentAcuGroup.Where(AcuSystemLine.IsOne).Select(row => new AcuSystemLine(mv, row))];
    }

    public ACUModelView ModelView { get; }

    /// <summary>None until the set has loaded.</summary>
    public ACUData? AcuData { get; private set; }

    /// <summary>How many lines the set draws; those with a higher index are system lines.</summary>
    public int Count => AcuData?.acuLineList.Length ?? 0;

    public List<OsmerAcuJlBuweiDefinition> currentAcuGroup => ModelView.JlBuweiList;

    public List<AcuLineInfo> AcuLineInfos { get; } = [];

    public List<AcuSystemLine> ACUSystemLineList { get; }

    /// <summary>
    /// Keyed by the name of a sphere.
    /// </summary>
    public Dictionary<string, ACUPointInfo> ACUPointDic { get; } = [];

    /// <summary>The selected one among the lines of the set.</summary>
    public int SelectLineID { get; private set; } = NoLine;

    /// <summary>The row of the selected line of either kind.</summary>
    public OsmerAcuJlBuweiDefinition? SelectJl { get; private set; }

    public string CurrentSelectPointName { get; private set; } = "";

    /// <summary>The one that an exam asks for, which isn't shown.</summary>
    internal ACUPointInfo? AskedPoint { get; set; }

    public bool NeiBuXunxingDisplaying { get; internal set; }

    /// <summary>What covers the selected line is taken away.</summary>
    public bool YinCangZheDangDisplaying { get; internal set; }

    /// <summary>
    /// The points must be registered before ReadLine looks them up. Spheres can share a name, and
    /// TryAdd keeps the first. A second call would append the lines again.
    /// </summary>
    public void Init(ACUData data)
    {
        AcuData = data;
        foreach (var sphere in data.qiu) ACUPointDic.TryAdd(sphere.Name, new ACUPointInfo(sphere, ACUStatus.Hide, FollowPoint));
        AcuLineInfos.AddRange(currentAcuGroup.Select(ReadLine));
        HideAllEntita();
        ModelView.DisplayInitACU();
        ModelView.Tell(FunctionID.AcuSearchMenu, SceneMessageCMD.ACURightMenuInited);
    }

    public void Reset()
    {
        foreach (var line in AcuLineInfos) line.Status = ACUStatus.Hide;
        HideAllEntita();
        (SelectJl, SelectLineID, CurrentSelectPointName, AskedPoint) = (null, NoLine, "", null);
        (NeiBuXunxingDisplaying, YinCangZheDangDisplaying) = (false, false);
    }

    /// <summary>
    /// Switches off entities and points but leaves the stored status of the lines and the selection
    /// alone, which is why Reset clears those itself.
    /// </summary>
    public void HideAllEntita()
    {
        foreach (var thing in AcuData?.LinesAndMarkers ?? []) thing.SetActive(false);
        foreach (var point in ACUPointDic.Values) point.SetStatus(ACUStatus.Hide, NoLine, AcuLineOutlineState.None);
    }

    [Offered]
    public bool IsHaveSelectLine() => SelectJl is not null;

    [Offered]
    public Entity? GetAcuQiu(string name) => GetACUPointInfo(name)?.theQiu;

    public ACUPointInfo? GetACUPointInfo(string AcuName) => ACUPointDic.GetValueOrDefault(AcuName);

    /// <summary>
    /// With a Count of 20, index 19 is sought as row 20 among the set's lines and index 20 as row
    /// 21 among the system lines. An unknown index gives None.
    /// </summary>
    public ACUStatus StatusOf(int LineID) => (LineID < Count ? FindLine(LineID)?.Status : FindSystemLine(LineID)?.Status) ?? ACUStatus.None;

    public void SetLine(int LineID, ACUStatus status)
    {
        if (LineID >= Count) SetSystemLine(LineID, status);
        // NoLine ends here, so callers may pass SelectLineID without asking whether a line is
        // selected. Selecting the selected line again changes nothing.
        if (LineID >= Count || LineID < 0 || (status == ACUStatus.Selelct && LineID == SelectLineID)) return;
        if (FindLine(LineID) is not { } line)
        {
            osmer_log.error_log($"请检查错误  ----  SetLine----{LineID}----{status}");
            return;
        }
        if (status == ACUStatus.Selelct) Choose(line);
        else if (LineID == SelectLineID) Release();
        line.Status = status;
        ModelView.Tell(FunctionID.Rotation, SceneMessageCMD.ChangeRotationCenter);
        DisplayLine(LineID);
    }

    public void DisplayLine(int LineID)
    {
        if (FindSystemLine(LineID) is { } system && LineID >= Count) SetSystemLine(LineID, system.Status);
        if (LineID >= Count || LineID < 0) return;
        var line = FindLine(LineID);
        if (line is null) osmer_log.error_log($"请检查错误------DisplayLine---{LineID}");
        if (line is null or { Status: ACUStatus.None }) return;
        // A shown line uses its thin entity, a selected one the thick twin, a hidden one neither.
        // Both arrays are indexed by LineID, so their order must follow the row numbers.
        AcuData!.acuLineList[LineID].SetActive(line.Status == ACUStatus.Show);
        AcuData.acuLineCuList[LineID].SetActive(line.Status == ACUStatus.Selelct);
        displayLineAllPoint(line, line.Status != ACUStatus.Hide);
    }

    /// <summary>
    /// Selecting a system line sets SelectJl but not SelectLineID, so SelectJl alone tells whether
    /// a line of either kind is selected. Only hiding that line clears it here.
    /// </summary>
    public void SetSystemLine(int LineID, ACUStatus status)
    {
        if (FindSystemLine(LineID) is not { } line) return;
        if (status == ACUStatus.Selelct) SelectJl = FindRow(LineID);
        line.SetStatus(status);
        if (status == ACUStatus.Hide && SelectJl?.JlId == line.LineId) SelectJl = null;
        if (status != ACUStatus.Selelct) return;
        ModelView.Tell(FunctionID.Rotation, SceneMessageCMD.ChangeRotationCenter);
        ModelView.UpdateACULeftMenu();
    }

    /// <summary>Makes a line the one that inner course and covering are about, without showing it.</summary>
    public void SetCurrentLine(int LineID)
    {
        // SelectLineID stays as it was, so afterwards the two may name different lines.
        if (LineID >= 0 && LineID < Count && LineID != SelectLineID) SelectJl = FindRow(LineID);
    }

    public void SetACUPointStatus(
        string AcuName, ACUStatus state, int LineID = NoLine, bool CameraFoucs = false,
        AcuLineOutlineState acuLineOutlineState = AcuLineOutlineState.None)
    {
        if (GetACUPointInfo(AcuName) is not { } point) return;
        if (state == ACUStatus.Selelct)
        {
            // The first point picked leaves the selected line as it is; picking another while one
            // is selected turns the line back to merely shown. ReleasePoint must come before the
            // new name is stored, because it finds the old point by it.
            if (CurrentSelectPointName.Length > 0) SetLine(SelectLineID, ACUStatus.Show);
            ReleasePoint();
            if (CameraFoucs && CameraOf(point) is { } camera) ModelView.ChangeCamera(camera);
            CurrentSelectPointName = AcuName;
        }
        point.SetStatus(state, LineID, acuLineOutlineState);
    }

    public void SetAcuQiuVisible(string name, bool visible, int lineID) => SetACUPointStatus(name, visible ? ACUStatus.Show : ACUStatus.Hide, lineID);

    /// <summary>
    /// A point is registered under a sphere's name, so the first sphere of the group serves as its
    /// key.
    /// </summary>
    public void displayLineAllPoint(AcuLineInfo acuLineInfo, bool visible)
    {
        foreach (var point in acuLineInfo.QiuList) SetAcuQiuVisible(point.qiu[0].Name, visible, acuLineInfo.JlInfo.JlId - 1);
    }

    /// <summary>The user picks a point; undo takes it back.</summary>
    public void ACUPointClick(string AcuName, bool CameraFoucs)
    {
        // The status isn't set here: the pick is handed to Picks. The camera moves only if it was
        // asked for and the point's row has one.
        if (GetACUPointInfo(AcuName) is not { } point) return;
        ModelView.Picks.Make(ACUPointClickString, new OsmerSelectInformation(OsmerSelectType.ACUPoint, AcuName));
        if (!CameraFoucs || CameraOf(point) is not { } camera) return;
        ModelView.GlideTo(camera);
        point.HighLight(AcuLineOutlineState.None);
    }

    public void ACUPaiClick(Entity pai) => ACUPointClick(pai.Parent!.Get<acuParentCtrl>()!.qiu[0].Name, false);

    public void ResetBottomMenuToHomePage() =>
        ModelView.Tell(FunctionID.AcuBottomMenu, SelectJl is null ? SceneMessageCMD.Init : SceneMessageCMD.AcuLineSelect, SelectJl?.JlNo);

    /// <summary>A point's camera looks at its first sphere, so that one becomes the centre.</summary>
    private static string? CameraOf(ACUPointInfo point)
    {
        // Without a row or a camera text the answer is null and the centre stays unchanged.
        if (OsmerAcuSubmodelDefined.GetSubModelByQiu(point.theQiu.Name) is not { acu_camera.Length: > 0 } row) return null;
        point.Centre = point.theQiu;
        return row.acu_camera;
    }

    private void FollowPoint(ACUPointInfo point)
    {
        ModelView.Plates?.Refresh();
        if (point.IsBelowArm) this.ShowFlank();
        if (point.IsLit) ModelView.Tell(FunctionID.Rotation, SceneMessageCMD.ChangeRotationCenter, point.Centre);
    }

    /// <summary>
    /// An entry may carry a flag after '#': "X#1" sets IsJingxue, "X#0" clears it, and a bare "X"
    /// leaves it alone. Names unknown to the set give no point but stay in QiuList. Several entries
    /// may lead to one group, hence Distinct.
    /// </summary>
    private AcuLineInfo ReadLine(OsmerAcuJlBuweiDefinition row)
    {
        var entries = NameLists.Split(row.QiuList);
        var points = new List<acuParentCtrl>();
        foreach (var entry in entries)
        {
            if (GetACUPointInfo(NameLists.PointOf(entry)) is not { } point) continue;
            if (entry.Split('#') is [_, var flag, ..]) point.SetIsJingxue(flag == "1");
            points.Add(point.parentCtrl);
        }
        // This changes the view's own row, which from now on holds the names as PointOf gives
        // them.
        row.QiuList = string.Join(',', entries.Select(NameLists.PointOf));
        return new AcuLineInfo(row, [.. points.Distinct()]);
    }

    private void Choose(AcuLineInfo line)
    {
        SetLine(SelectLineID, ACUStatus.Show);
        ReleasePoint();
        (SelectJl, SelectLineID, YinCangZheDangDisplaying) = (line.JlInfo, line.JlInfo.JlId - 1, false);
        ModelView.UpdateACULeftMenu();
    }

    private void Release()
    {
        // Course and uncovering are ended while the line still counts as selected; only then is it
        // forgotten.
        this.EndCourseAndUncovering();
        (SelectJl, SelectLineID) = (null, NoLine);
        ModelView.UpdateACULeftMenu();
    }

    private void ReleasePoint()
    {
        // One that went with its line stays away.
        if (GetACUPointInfo(CurrentSelectPointName) is { IsLit: true } point) point.SetStatus(ACUStatus.Show, NoLine, AcuLineOutlineState.None);
        CurrentSelectPointName = "";
    }

    /// <summary>
    /// Lines are found by row number, not by place in the list, so a missing number gives null.
    /// </summary>
    private AcuLineInfo? FindLine(int LineID) => AcuLineInfos.Find(line => line.JlInfo.JlId == LineID + 1);

    private AcuSystemLine? FindSystemLine(int LineID) => ACUSystemLineList.Find(line => line.LineId == LineID + 1);

    private OsmerAcuJlBuweiDefinition? FindRow(int LineID) => currentAcuGroup.Find(row => row.JlId == LineID + 1);
}
