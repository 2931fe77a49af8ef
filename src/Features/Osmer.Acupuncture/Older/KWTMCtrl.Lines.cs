using Newtonsoft.Json.Linq;

namespace Osmer.Acupuncture;

/// <summary>Shows, selects and hides the lines. One is known by its place in the menu, and by its index in the set.</summary>
public sealed partial class KWTMCtrl
{
    /// <summary>The size of the plates while exactly one line is shown.</summary>
    public const float changeScale = 1.4f;

    /// <summary>A line counts once, however often it is asked for.</summary>
    private readonly HashSet<int> shownLines = [];

    /// <summary>The spheres of each entry of the menu.</summary>
    public List<List<string>> lawer { get; } = [];

    public int showNum => shownLines.Count;

    /// <summary>The entry of the selected line.</summary>
    public JLRightMenuUICtrl? oldSelectJm { get; set; }

    public string OldSelectLineName { get; private set; } = "";

    public string tempLineName { get; private set; } = "";

    private List<JLRightMenuUICtrl> Items => KWTMUI?.jlRightMenuList ?? [];

    public void InitRMList()
    {
        ForgetLines();
        var database = DBUtils._DBInstance();
        foreach (var row in ViewLines())
        {
            if (!IsLine(row.id, out var number)) continue;
            KWTMUI!.InitRMPic(number - 1, row.noun_no, row.label_a, row.neibuxunxun, row.yincangzhedang);
            lawer.Add([.. database.ExecuteQuery($"select qiu from acu_noun_submodel where no = {row.noun_no} order by id").Select(point => point["qiu"])]);
        }
    }

    public void ShowJL(int num, int lineNum)
    {
        if (!shownLines.Add(num)) return;
        SetInnerCourse(false);
        ShowAcuList(lawer[num]);
        acuData!.acuLineList[lineNum].SetActive(true);
    }

    public void CancelJL(int num, int lineNum)
    {
        if (!shownLines.Remove(num)) return;
        foreach (var point in PointsNamed(lawer[num])) Withdraw(point);
        SizePlates();
        acuData!.acuLineList[lineNum].SetActive(false);
        if (showNum > 0) return;
        ReleaseCovering();
        Messenger.Broadcast(MsgType.EmptyJM);
        BarHost.Send("EmptyJM");
    }

    public void ShowSelectJL(int num, int lineNum)
    {
        oldSelectJm?.ChangeHalfBlue(true);
        SetInnerCourse(false);
        Thicken(lineNum, true);
        neibuxunxingData = Items[num].neibuxunxingData;
        ShowBottomJLMessage(Items[num].lineName);
    }

    public void CancelSelectJL(int num, int lineNum)
    {
        Thicken(lineNum, false);
        SetInnerCourse(false);
        (neibuxunxingData, OldSelectLineName) = (null, "");
        Messenger.Broadcast(MsgType.CancelSelectLine);
        BarHost.Send("consoleSelectLineName", new JObject { ["AcuMessage"] = Items[num].lineName });
    }

    /// <summary>The selected line stays, as one among the others.</summary>
    public void CancelSelectHightJm() => oldSelectJm?.ChangeHalfBlue(false);

    /// <summary>For the title of a list of points; its line is counted from 1.</summary>
    public void SetJlChooseOrUnChoose(int lineNumber, string list, bool active)
    {
        if (lineNumber < 1 || lineNumber > (acuData?.acuLineList.Length ?? 0)) return;
        SetInnerCourse(false);
        Thicken(lineNumber - 1, active);
        oldSelectJm = active ? Items.Find(item => item.lineNum == lineNumber - 1) : null;
        oldSelectJm?.SetButtonColor(JLState.Blue);
        neibuxunxingData = active ? list : null;
        if (active) ShowBottomJLMessage(ViewNumber);
    }

    public void ShowBottomJLMessage(string lineName)
    {
        ClearCurrentQiuModel();
        isMarkerLast = false;
        var message = new JObject { ["AcuMessage"] = OldSelectLineName = lineName };
        Messenger.Broadcast(MsgType.selectLineName, message);
        BarHost.Send("selectLineName", message);
    }

    public void ShowJLWithName(string name)
    {
        var named = Items.FindAll(item => item.lineName == name);
        named.ForEach(item => item.clickAddBtn());
        tempLineName = named.Count > 0 ? name : "";
    }

    /// <summary>Shows just the lines of a comma-separated list, and selects the last.</summary>
    public void SearchJL(string names)
    {
        var found = NameLists.Split(names).Distinct().Select(name => Items.Find(item => item.lineName == name)).OfType<JLRightMenuUICtrl>().ToList();
        if (found.Count == 0 || ViewNumber.Contains("AA01") || ACUQiuMenuListController.IsRegion(ViewNumber)) return;
        ResetRmData();
        found.ForEach(item => item.ClickControllBtn());
    }

    /// <summary>The rows of the lines in the menu, for the search panel.</summary>
    internal List<OsmerAcuJlBuweiDefinition> ListedLines() =>
        Items.Count == 0 ? [] : OsmerAcuJlBuweiDefined.GetInstance().GetJlListByIds(string.Join(',', Items.Select(item => item.lineNum + 1)));

    private static IEnumerable<acu_group> ViewLines() => DBUtils._DBInstance().GetDataByProperty<acu_group>($"select * from acu_group where group_no = {ViewNumber}");

    /// <summary>Regions and system lines have higher numbers than the set has lines.</summary>
    private bool IsLine(string id, out int number) => int.TryParse(id, out number) && number >= 1 && number <= (acuData?.acuLineList.Length ?? 0);

    private void Thicken(int lineNum, bool isThick)
    {
        acuData!.acuLineList[lineNum].SetActive(!isThick);
        acuData.acuLineCuList[lineNum].SetActive(isThick);
    }

    private void SizePlates() => Plates?.Size = showNum == 1 ? changeScale : 1;

    private void ForgetLines()
    {
        foreach (var thing in acuData?.LinesAndMarkers ?? []) thing.SetActive(false);
        foreach (var point in points.Values)
        {
            point.parentCtrl.ShowIndex = 0;
            point.Hide(AcuLineOutlineState.None);
        }
        shownLines.Clear();
        lawer.Clear();
        oldSelectJm = null;
        KWTMUI?.ClearRm();
    }
}
