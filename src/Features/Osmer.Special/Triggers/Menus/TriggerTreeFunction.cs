/*
 * Fills a progressive list from CFDRelationDefined and sends the confirmed entry to the view. The
 * Tree record supplies the kind, the texts, the command that opens the menu and the command it
 * sends, so subclasses need no code of their own. UiInstance fills the list and subscribes to
 * language changes; Exit ends that subscription.
 */
namespace Osmer.Special;

/// <summary>A drill-down menu over one of the two trees of trigger points; a confirmed leaf is sent to the view.</summary>
public abstract class TriggerTreeFunction(BaseModelView mv, FunctionID fid, bool defaultEventActive, TriggerTreeFunction.Tree tree)
    : BaseProgressiveListFunction(mv, fid, defaultEventActive)
{
    /// <summary>
    /// The top level consists of relations whose parent_name is this value; deeper levels hang on
    /// their parent's name.
    /// </summary>
    private const string Root = "QUYU0000";

    public override List<ProgressiveListItem> GetProgressiveListData(string parentName, CfdType cfdType) =>
        CFDRelationDefined.GetInstance().GetCommonDataByCDFData(parentName, cfdType);

    public override void UiInstance(bool isHorizontal)
    {
        objName = tree.Name;
        base.UiInstance(isHorizontal);
        Fill();
        // Titles and entries are copied into the list as text, so a new language needs a complete
        // refill.
        MultiLanguageSystem.Instance.AddUpdateListener(Fill);
    }

    public override void Exit()
    {
        MultiLanguageSystem.Instance.RemoveUpdateListener(Fill);
        base.Exit();
    }

    public override void ReceiveMessage(FunctionID source, SceneMessageCMD cmd, object? para)
    {
        // False closes the menu with the same command that opens it.
        if (cmd == tree.OpenedBy && para is bool isShown) UiDisplay(isShown);
    }

    protected override void SelectConfirm()
    {
        // IsSend is cleared before sending, so confirming again sends nothing until it is set
        // anew.
        if (!IsSend) return;
        base.SelectConfirm();
        IsSend = false;
        SendMessageInModelView(FunctionID.All, tree.Sends, data);
        EngineLog.Write(tree.LogPrefix + (data as trigger_relation)?.name);
    }

    private void Fill()
    {
        // A refill starts again from the top, so the layer count of the previous list must not
        // remain.
        CurrentMaxLayer = 0;
        InitializePanelList(new ProgressiveListData
        {
            PanelTitle = MultiLanguageSystem.Instance.GetTxtContent(tree.TitleText),
            CrumbNavigationPrefix = MultiLanguageSystem.Instance.GetTxtContent(tree.CrumbText),
            ProgressiveListItem = new() { Children = GetProgressiveListData(Root, tree.Kind) },
        });
    }

    /// <summary>What tells the two menus apart.</summary>
    public sealed record Tree(CfdType Kind, string Name, int TitleText, int CrumbText, SceneMessageCMD OpenedBy, SceneMessageCMD Sends, string LogPrefix);
}
