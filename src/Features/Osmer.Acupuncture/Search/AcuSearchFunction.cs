/*
 * Hosts JLSearchPanel in a model view, behind a proxy that UiInstance creates and UiDisplay shows
 * and hides. Messages and a restored Kept value both end in UiDisplay, which also switches the
 * left menu. Apart from the panel, GetGloabelSearchData reads a point from the scene parameters,
 * in WaitForUIInstanceAndDataLoad and again on RestoreToFront, and shows it in the view.
 */
namespace Osmer.Acupuncture;

/// <summary>Opens the panel that chooses meridians and points, and shows the point that the search page found.</summary>
public sealed class AcuSearchFunction(BaseModelView mv, FunctionID fid, bool defaultEventActive) : BaseModelFunction(mv, fid, defaultEventActive)
{
    private const string Parameter = "searchAcu";

    /// <summary>Above the bar.</summary>
    private const int Layer = 3;

    private UIPanelProxy currentUIPanelProxy = null!;

    public override bool TellsTitle => true;

    public bool IsOpen => currentUIPanelProxy.isView;

    /// <summary>What is typed and picked in the panel, while that is open.</summary>
    public override object? Kept
    {
        get => IsOpen ? Panel?.Choice : null;
        set
        {
            // A null, which the getter gives for a closed panel, ends here and opens nothing. The
            // panel is shown before the choice is set, because its Init goes back to the first
            // meridian and empties the text.
            if (value is not AcuSearchChoice choice) return;
            UiDisplay(true);
            Panel?.Choice = choice;
        }
    }

    private JLSearchPanel? Panel => currentUIPanelProxy.GetPanel() as JLSearchPanel;

    public override void Init()
    {
    }

    public override void UiInstance(bool isHorizontal) => currentUIPanelProxy = UiManager.CreateUComponentAgent<JLSearchPanel>(this, null, false, UIDisplayArea.Null, Layer);

    public override void WaitForUIInstanceAndDataLoad() => GetGloabelSearchData();

    /// <summary>The tools rest while the panel is open.</summary>
    public override void UiDisplay(bool visible)
    {
        // JLSearchPanel.Init takes the view only from an array of exactly three, so the length
        // counts although the last place is null.
        if (visible) UiManager.Show(currentUIPanelProxy, new object?[] { ModelView, SceneMessageCMD.OpenAcuSearch, null });
        else UiManager.Hide(currentUIPanelProxy);
        UiManager.EnableUIComponet(FunctionID.AcuLeftMenu, !visible);
    }

    public override void ReceiveMessage(FunctionID source, SceneMessageCMD cmd, object? para)
    {
        base.ReceiveMessage(source, cmd, para);
        switch (cmd)
        {
            case SceneMessageCMD.OpenAcuSearch:
                UiDisplay(true);
                break;
            case SceneMessageCMD.SetEnableSearchPanel when para is bool isShown:
                UiDisplay(isShown);
                break;
            case SceneMessageCMD.ShowPouMian:
                UiDisplay(false);
                break;
            case SceneMessageCMD.RestoreToFront:
                GetGloabelSearchData();
                break;
        }
    }

    private void GetGloabelSearchData()
    {
        ModelView.SendEndTitleMsg();
        // Just two parts match: "a,b" shows line a and selects point b, while "a" or "a,b,c" shows
        // nothing.
        if ((GetPreScenePara(Parameter) as string)?.Split(',') is [var line, var point]) (ModelView as ACUModelView)?.SearchACU(line, StringUtils.ToStr(point));
    }
}
