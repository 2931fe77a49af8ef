using Newtonsoft.Json.Linq;
using Osmer.Module;

namespace Osmer.Information;

/// <summary>Keeps what the information panel outside of scenes is to show, and whether it may; the panel reads it when it refreshes.</summary>
public sealed class ModelMessageController : IStructureMessages
{
    private const string MuscleMenu = "3";
    private const float ToastSeconds = 0.8f;

    /// <summary>Gives the plain message in the language of the moment, if it has one.</summary>
    private Func<string>? simpleText;

    /// <summary>It takes a new language after all others: the database must have changed over first.</summary>
    public ModelMessageController() => MultiLanguageSystem.Instance.AddUpdateListener(() =>
    {
        if (message_data is not null || SimpleMsg.Length > 0) EventController.Instance.AddATaskTOSystem(TakeLanguage);
    });

    /// <summary>The panel shall fold to its back button, for a sub view or for another reason.</summary>
    public event Action? OpenSubScene;

    public event Action? HideMainMessagePanelEvent;

    /// <summary>It shall come back from there.</summary>
    public event Action? BackModelMessagePanelEvent;

    public static ModelMessageController Instance => ViewerContext.Current.Shared<ModelMessageController>();

    /// <summary>Only tabs with a text are listed.</summary>
    public bool ShowMainMessageMenuTypeText { get; set; }

    /// <summary>A tap beside the body leaves the panel standing.</summary>
    public bool IsForbidHide { get; set; }

    /// <summary>Names and first text are shown as one plain message.</summary>
    public bool ShowSimpleText { get; set; }

    /// <summary><see cref="HideModelMessagePanel"/> is refused.</summary>
    public bool soloSubSceneLimitResetEvent { get; set; }

    /// <summary>The panel may be shown at all.</summary>
    public bool Active { get; private set; } = true;

    /// <summary>Structures go to the panel; else only their name is told in passing.</summary>
    public bool IsEnable { get; private set; } = true;

    /// <summary>Opens the sections of a structure of the mouth; their feature sets it.</summary>
    public Action<OralPouMianContent> ShowSections { get; set; } = _ => SceneFeatures.TellMissing();

    public Action? BacAction { get; private set; }

    /// <summary>The structure, in plain text: "ModelName", "rm_id", "Chinese" and "English".</summary>
    public JObject? message_data { get; private set; }

    public List<ModelMenu>? modelMenus { get; private set; }

    /// <summary>A plain message; it is shown instead of a structure.</summary>
    public string SimpleMsg { get; internal set; } = "";

    /// <summary>The place of the panel's open tab; -1 when none is.</summary>
    public int OpenTab
    {
        get => Panel?.OpenTab ?? -1;
        set
        {
            if (value != OpenTab && message_data is not null) Panel?.OpenTab = value;
        }
    }

    internal TabFilter Filter { get; } = new();

    private static ModelMessagePanel? Panel => UIManager.GetModule<ModelMessagePanel>();

    public static void ChangeShotHideUI_Panel(Entity panelObj, bool isAdd) => ViewerContext.Current.Neighbours.PaintBoards.SetHiddenInShots(panelObj, isAdd);

    public void SetEnable(bool enable) => IsEnable = enable;

    public void SetActive(bool active) => Active = active;

    [Offered]
    public void SetMenuFilter(string[] filterArray) => Filter.SetMenuFilter(filterArray);

    [Offered]
    public void SetRemoveMenus(string[] RemoveArray) => Filter.SetRemoveMenus(RemoveArray);

    public void ShowModelMessage(JObject? message_data)
    {
        if (!IsEnable)
        {
            if (message_data is not null && Panel is not { IsComingBack: true }) ViewerContext.Current.Neighbours.Ui.CreatToast(Json.TextOf(message_data["Chinese"]), ToastSeconds);
            return;
        }

        ClearDataCache();
        if (message_data is null) return;
        Take(message_data);
        ShowModelMessage(false);
    }

    /// <summary>Shows the form of the present layout, if the panel may be shown; with <paramref name="active"/> as it was left.</summary>
    public void ShowModelMessage(bool active)
    {
        if (!Active) return;
        UIManager.HideModule(UIManager.IsHorizontal ? nameof(ModelMessagePanelV) : nameof(ModelMessagePanelH), true);
        UIManager.ShowModule<ModelMessagePanel>(active);
    }

    public void ShowGroup(ResModelParentDefinition group)
    {
        if (!IsEnable) return;
        ClearDataCache();
        TakeGroup(group);
        ShowModelMessage(false);
    }

    public void ShowSeveral()
    {
        if (IsEnable && !UIManager.IsHorizontal) ShowModelMessage(false);
    }

    public void ShowSimpleMsg(string msg)
    {
        (message_data, modelMenus, SimpleMsg, simpleText) = (null, null, msg, null);
        ShowModelMessage(false);
    }

    /// <summary>The same with a text that follows the language.</summary>
    public void ShowSimpleMsg(Func<string> text)
    {
        ShowSimpleMsg(text());
        simpleText = text;
    }

    [Offered]
    public void CloseSimpleMsg()
    {
        if (SimpleMsg.Length > 0) ShowSimpleMsg("");
    }

    /// <summary>Forgets what was shown; the buttons that worked on it go back too.</summary>
    public void ClearDataCache()
    {
        (message_data, SimpleMsg) = (null, "");
        modelMenus?.Clear();
        HideFadeController.Instance?.Close();
    }

    public void HidePanel()
    {
        UIManager.HideModule(nameof(ModelMessagePanelH), true);
        UIManager.HideModule(nameof(ModelMessagePanelV), true);
    }

    public void DisablePanel()
    {
        ClearDataCache();
        HidePanelWithData();
    }

    /// <summary>Puts the panel away until <see cref="RevertPanelWithData"/>.</summary>
    public void HidePanelWithData()
    {
        SetActive(false);
        HidePanel();
    }

    public void RevertPanelWithData()
    {
        SetActive(true);
        if (SimpleMsg.Length > 0) ShowSimpleMsg(simpleText ?? (() => SimpleMsg));
        else if (message_data is not null) ShowModelMessage(false);
    }

    public void HideModelMessagePanel()
    {
        if (soloSubSceneLimitResetEvent)
        {
            osmer_log.error_log("solo subScene no HideModelMessagePanel");
            return;
        }

        HidePanel();
        ClearDataCache();
    }

    public void HidePanelWithForbidHideState()
    {
        if (IsForbidHide)
        {
            osmer_log.error_log($"IsForbidHide:{IsForbidHide} not hide message panel");
            return;
        }

        ClearDataCache();
        HidePanel();
    }

    [Offered]
    public void HideMainMessagePanel() => HideMainMessagePanelEvent?.Invoke();

    /// <summary>Folds the panel for a sub view. It is for a module whose view has the panel below it.</summary>
    [Offered]
    public void OpenSubSceneMessage() => OpenSubScene?.Invoke();

    /// <summary>What its back button does besides; whoever sets it takes it away again.</summary>
    [Offered]
    public void SetBackAction(Action? action) => BacAction = action;

    public void ExcuteBackAction() => BacAction?.Invoke();

    [Offered]
    public void ResetMessagePanel()
    {
        BackModelMessagePanelEvent?.Invoke();
        ClearDataCache();
    }

    private void Take(JObject structure)
    {
        message_data = structure;
        var name = Json.TextOf(structure["ModelName"]);
        // The contents of a pair of muscles are kept with the right one.
        modelMenus = ModelMessageDefined.GetInstance().getMenuList(Json.TextOf(structure["rm_id"]) == MuscleMenu ? name.Replace("_L", "_R") : name);
    }

    private void TakeGroup(ResModelParentDefinition group) => (message_data, modelMenus) = (
        new() { ["ModelName"] = group.name, ["rm_id"] = "", ["Chinese"] = group.ch_name, ["English"] = group.en_name },
        group.description.Length > 0 ? [CurrentStructures.IntroductionOf(group)] : []);

    private void TakeLanguage()
    {
        if (SimpleMsg.Length > 0 && simpleText is not null) Panel?.SetMessage(SimpleMsg = simpleText());
        if (message_data is null) return;
        var name = Json.TextOf(message_data["ModelName"]);
        if (PlainStructure.Of(name) is { } translated) Take(translated);
        else if (ResModelParentDefined.GetInstance().GetDefinitionByName(name) is { } group) TakeGroup(group);
        else return;
        if (UIManager.GetModule(UIManager.PanelNameOf<ModelMessagePanel>()) is not { activeInHierarchy: true } || !IsEnable) return;
        var open = OpenTab;
        ShowModelMessage(false);
        OpenTab = open;
    }
}
