namespace Osmer.BodyTools;

/// <summary>The levels of the skeleton's item: hidden, shown, and above these the four ways in which the bones are painted.</summary>
public sealed class GugeViewChange
{
    /// <summary>As far as the plus goes; the web page can go on.</summary>
    private const int subLength = 1;

    private const int Highest = 5;

    /// <summary>For each level from 1: what the host is told, and the materials of the bones.</summary>
    private static readonly (string Message, string Materials)[] Modes =
        [("enterZTR", "PT"), ("enterGXJG", "JG"), ("enterGXBZ", "BZ"), ("enterGXXT", "XT"), ("enterQZD", "QZD")];

    private readonly RightMenuControll menu;
    private readonly RightMenuUIAnimation item;
    private readonly List<Routine> waiting = [];
    private bool isNX;

    public GugeViewChange(RightMenuControll menu, RightMenuUIAnimation item)
    {
        (this.menu, this.item) = (menu, item);
        InitLevelPicture();
    }

    public int num { get; set; }

    private RightMenuData rightMenuData => item.RightMenuData_;

    /// <summary>Shows the level, and touches neither the stored one nor the parts.</summary>
    public void InitLevelPicture()
    {
        item.Ring = (num, subLength);
        item.AllowSteps(num, subLength);
    }

    /// <summary>Takes a level without switching the mode.</summary>
    public void ChangeState(int num, bool isBookmarkRecory)
    {
        DropWaitingSteps();
        rightMenuData.nowLayerNo = this.num = Math.Clamp(num, 0, Highest);
        isNX = true;
        InitLevelPicture();
        // These views are about the bones.
        if (PublicData.instance?.vevaNoun is { sceneType: "ALL_START_STOP" or "ALL_BONE_STRUCTRURE" or "ALL_BONE_SIGN" or "ALL_BONE_Form" } or { nounNo: "VEVA0001" })
            item.IsUsable = false;
    }

    /// <summary>Changes only the picture, and where the next step begins.</summary>
    public void ChooseView(int a, string name)
    {
        num = a;
        InitLevelPicture();
        if (!isNX) item.Ring = (a, Highest);
    }

    /// <summary>One step up or down; one that ends in a painted mode waits a frame.</summary>
    public void change(int a)
    {
        if (a + num > 1) waiting.Add(Tick.StartTasklingInvoke(ApplyLater(a)));
        else Apply(a);
    }

    /// <summary>Goes through all levels on the way, from where the skeleton is now.</summary>
    public void StepTo(int level)
    {
        DropWaitingSteps();
        var way = Math.Clamp(level, 0, Highest) - num;
        for (var i = 0; i < Math.Abs(way); i++) change(Math.Sign(way));
    }

    [Offered]
    public bool CheckIsHaveBzjg() => false;

    internal void DropWaitingSteps()
    {
        foreach (var step in waiting) step.Stop();
        waiting.Clear();
    }

    private static void Enter(int level)
    {
        var (message, materials) = Modes[level - 1];
        VexaMessageManager.Instance?.SendMessageToRn(message);
        ViewerContext.Current.Neighbours.Landmarks.ChangeModelMat(materials);
    }

    private IEnumerator<Step?> ApplyLater(int a)
    {
        yield return null;
        Apply(a);
    }

    private void Apply(int a)
    {
        if (num + a is < 0 or > Highest) return;
        rightMenuData.nowLayerNo = num += a;
        InitLevelPicture();
        if (num <= 1) ViewerContext.Current.Neighbours.Toolbar.SetLeftMenuButtonActive(true);
        if (num == 0) menu.ModelReduce(rightMenuData);
        else if (num == 1 && a > 0) menu.ModelAdd(rightMenuData);
        else Enter(num);
        menu.TellWhetherEmpty(a);
    }
}
