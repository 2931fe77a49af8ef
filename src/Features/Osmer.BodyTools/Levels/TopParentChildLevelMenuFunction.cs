namespace Osmer.BodyTools;

/// <summary>Shows the groups that the tapped structure belongs to; a tap on one of them selects all its parts.</summary>
public sealed class TopParentChildLevelMenuFunction(BaseModelView mv, FunctionID fid, bool defaultEventActive) : BaseModelFunction(mv, fid, defaultEventActive)
{
    private const string PackageName = "TopParentChildLevelMenu";
    private const int PanelOrder = 10;
    private const int Structure = 0;

    /// <summary>Undo names a level by its caption, which may be in the other language by then.</summary>
    private readonly HashSet<(string? Caption, string Name)> tappedLevels = [];

    private List<ResModelParentDefinition> infoList = [];
    private UIGcomponentAgent? CurrentGcomponent;
    private LevelBar? bar;
    private string SubModelName = "";
    private int chosen;

    public override void Init()
    {
    }

    /// <summary>The component stays on the page and only its bar comes and goes, so that a tap in the clear view doesn't bring it up.</summary>
    public override void UiInstance(bool isHorizontal)
    {
        CurrentGcomponent = UiManager.CreateGcomponentAgent(
            this, PackageName, PackageName + (isHorizontal ? "_H" : "_V"), true, UIDisplayArea.Top, PanelOrder, AnchorPoint.Null);
        bar = new LevelBar(CurrentGcomponent.TargetPanel, isHorizontal);
    }

    /// <summary>Listens later than the information panel, which returns to a single part at a change of language.</summary>
    public override void WaitForUIInstanceAndDataLoad() => MultiLanguageSystem.Instance.AddUpdateListener(TakeLanguage);

    public override void UiDispose()
    {
        MultiLanguageSystem.Instance.RemoveUpdateListener(TakeLanguage);
        bar?.Dispose();
    }

    public override void ReceiveMessage(FunctionID source, SceneMessageCMD cmd, object? para)
    {
        base.ReceiveMessage(source, cmd, para);
        switch (cmd)
        {
            case SceneMessageCMD.CancelSelect:
            // A search or the layer tree has selected something else.
            case SceneMessageCMD.SingleSelectModelRMUpdate when para is SelectionInformation selection
                && (selection.Origin is { Type: InputSelectType.LayerMenu or InputSelectType.SearchMenu } || !selection.SelectionModelNameList.Contains(SubModelName)):
                DeletList();
                break;
            case SceneMessageCMD.TopParentMenuUpdate when para is string name:
                ShowChain(name);
                break;
            case SceneMessageCMD.RecoveryParentModelsMenu when para is ModelsSelectBackEvent choice:
                ShowChain(choice.CurrentModelName ?? "");
                if (FindLevel(choice) is >= 0 and var place) Choose(place);
                else DeletList();
                break;
        }
    }

    public override void Reset() => DeletList();

    [Offered]
    public void RefreshUI() => CurrentGcomponent?.Show();

    public void DeletList() => ShowChain("");

    private void ShowChain(string name)
    {
        SubModelName = name;
        infoList = LevelChain.NewGetModelParentChildLeveInfo(name);
        bar?.CareatList(infoList.ConvertAll(level => level.ch_name), GetNodeInfo);
        Choose(Structure);
    }

    /// <summary>The group is selected first: that leaves the information panel on its last part.</summary>
    private void GetNodeInfo(int place)
    {
        VexaMessageManager.Instance?.SendMessageToRn(BuryKey.num_vexa_fuziji);
        var level = infoList[place];
        tappedLevels.Add((level.ch_name, level.name));
        SendMessageInModelView(ModelView.Id, SceneMessageCMD.ParentMenuSelect, new ModelsSelectBackEvent(level.ch_name, SubModelName, [.. level.load_model_list.Split(',')]));
        Choose(place);
    }

    /// <summary>
    /// Of two levels with the caption, the inner one that holds all those parts. Without a caption, the one that has no others. A caption that is
    /// unknown was read in the other language, before the view was opened anew.
    /// </summary>
    private int FindLevel(ModelsSelectBackEvent choice)
    {
        if (choice.ParentModelName is null) return infoList.FindIndex(level => MembersOf(level).ToHashSet().SetEquals(choice.ModelNameList));
        var place = infoList.FindIndex(level => (level.ch_name == choice.ParentModelName || tappedLevels.Contains((choice.ParentModelName, level.name))) && HoldsAll(level));
        return place >= 0 ? place : infoList.FindIndex(HoldsAll);

        bool HoldsAll(ResModelParentDefinition level) => MembersOf(level).ToHashSet().IsSupersetOf(choice.ModelNameList);
    }

    private static string[] MembersOf(ResModelParentDefinition level) => level.load_model_list.Split(',');

    private void Choose(int place)
    {
        chosen = place;
        bar?.Mark(place);
        if (place > Structure && place < infoList.Count) SendMessageInModelView(FunctionID.ModelMessage, SceneMessageCMD.ParentMenuSelect, infoList[place]);
    }

    private void TakeLanguage()
    {
        var place = chosen;
        ShowChain(SubModelName);
        Choose(place);
    }
}
