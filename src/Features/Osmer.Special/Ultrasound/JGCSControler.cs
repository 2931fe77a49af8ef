using Osmer.Viewer.Leaving;
using static Osmer.Core.ReactMessage;

namespace Osmer.Special;

/// <summary>Knows which muscle and which position of the probe the ultrasound module is at, and opens and closes its panels.</summary>
public sealed class JGCSControler : BaseService
{
    /// <summary>Drawing has hidden the working panel.</summary>
    private bool isAsideForPens;

    /// <summary>Brings back the drawing over which the list of joints lies.</summary>
    private Action? bringDrawingBack;

    /// <summary>The number of the joint that the working panel tells of.</summary>
    private string? openJoint;

    /// <summary>The view of a joint stands; tells its number.</summary>
    public event Action<string>? OnLoadModelComplete;

    /// <summary>The list of joints is to be read again.</summary>
    public event Action? OnRefreshUI;

    public static JGCSControler Instance => ViewerContext.Current.Shared<JGCSControler>();

    public static string JGCSPanel => UIManager.IsHorizontal ? UIModuleName.JGCSPanelH : UIModuleName.JGCSPanelV;

    /// <summary>What a later module does when the host closes the ultrasound.</summary>
    public Action? DirectExitProductAction { get; set; }

    public JGCSMuscleDefinition? muscleDef { get; set; }

    public JGCSTanTouDefinition? jGCSTanToudef { get; set; }

    /// <summary>The host has named this position, and its joint is still opening.</summary>
    public JGCSTanTouDefinition? AskedPosition { get; set; }

    /// <summary>The list of joints opens as soon as the host has told the layout.</summary>
    internal Routine? OpeningList { get; set; }

    /// <summary>A tab opens again, as soon as the body stands.</summary>
    internal Routine? OpeningTab { get; set; }

    public List<JGCSTanTouDefinition>? currListTanTou { get; private set; }

    /// <summary>A position is shown, not the overview of a muscle.</summary>
    public bool isTanTouShow { get; set; }

    private static bool IsListOpen => UIManager.GetModule(JGCSPanel) is { isView: true };

    /// <summary>Opens the working panel for a joint, unless it tells of that one already.</summary>
    public static void OpenJoint(JGCSDefinition joint)
    {
        if (Instance.openJoint == joint.nounNo && UIManager.GetModule(CommonLeftControler.CommonLeftPanel) is { isView: true }) return;
        Instance.openJoint = joint.nounNo;
        // The screen may have been turned since.
        UIManager.HideModule(UIManager.IsHorizontal ? UIModuleName.CommonLeftPanelV : UIModuleName.CommonLeftPanelH, true);
        UIManager.ShowModule(CommonLeftControler.CommonLeftPanel, new object[] { MoudleBtnType.JGCS, joint });
    }

    /// <summary>Opens the working panel for the view that stands.</summary>
    public static void OpenSingleJgcsNoun()
    {
        if (PublicData.instance?.vevaNoun is not { } view) return;
        OpenJoint(JGCSDefinition.Of(view));
        VexaMessageManager.Instance?.SendMessageToRn(FrameWorkMessage.ShowProgress, "");
    }

    public void GetTantouList(JGCSMuscleDefinition? muscle) => currListTanTou = JGCSTantouDef.GetInstance().GetTantouByMusle(muscle);

    /// <summary>Takes the positions of the present muscle, and gives their names.</summary>
    public List<OptionData> GetTantouList()
    {
        GetTantouList(muscleDef);
        return currListTanTou?.ConvertAll(position => new OptionData(position.Caption)) ?? [];
    }

    /// <summary>It is for another list of the joints.</summary>
    [Offered]
    public static List<JGCSDefinition> GetJointInfos() => JGCSDefined.GetInstance().list;

    [Offered]
    public void RefreshUI() => OnRefreshUI?.Invoke();

    public void BordcastJGMuscleMessage(string nounNo) => OnLoadModelComplete?.Invoke(nounNo);

    /// <summary>Opens the list of joints over the view in front, where a drawing waits.</summary>
    public void OpenList()
    {
        bringDrawingBack = ViewerContext.Current.Neighbours.Toolbar.SetDrawingAside() ?? bringDrawingBack;
        HideAll();
        UIManager.ShowModule(JGCSPanel);
    }

    /// <summary>Closes the list when it lies over a joint, or over something that a person has made, which is then in front again.</summary>
    public bool ReturnBelow()
    {
        if (!IsListOpen || (muscleDef is null && !UnsavedWork.Current.ExistsAnywhere)) return false;
        CloseList();
        return true;
    }

    /// <summary>The joint or the drawing over which the list lies is in front again.</summary>
    public void CloseList()
    {
        if (!IsListOpen) return;
        UIManager.HideModule(JGCSPanel, true);
        if (muscleDef is not null) UIManager.ShowModule(CommonLeftControler.CommonLeftPanel, isResume: true);
        var comeBack = bringDrawingBack;
        bringDrawingBack = null;
        comeBack?.Invoke();
    }

    /// <summary>Hides the panels of both layouts, for the screen may have been turned since.</summary>
    public void HideAll()
    {
        isAsideForPens = false;
        foreach (var panel in (string[])[UIModuleName.JGCSPanelH, UIModuleName.JGCSPanelV, UIModuleName.CommonLeftPanelH, UIModuleName.CommonLeftPanelV])
            UIManager.HideModule(panel, true);
    }

    /// <summary>No panel stays, and none comes back.</summary>
    public void Close()
    {
        OpeningList?.Stop();
        HideAll();
        muscleDef = null;
    }

    /// <summary>Puts the working panel aside while the pens draw, and brings back only one that was there.</summary>
    public void SetPanelInUse(bool isUse)
    {
        var panel = CommonLeftControler.CommonLeftPanel;
        if (isUse && isAsideForPens) UIManager.ShowModule(panel, isResume: true);
        isAsideForPens = !isUse && (isAsideForPens || UIManager.GetModule(panel) is { isView: true });
        if (!isUse) UIManager.HideModule(panel, true);
    }

    public override void AddListener()
    {
    }

    public override void RemoveListener()
    {
    }
}
