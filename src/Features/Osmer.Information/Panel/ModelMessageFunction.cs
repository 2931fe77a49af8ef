using Newtonsoft.Json.Linq;

namespace Osmer.Information;

/// <summary>Shows the names of the selected structure, what can be done with it, and what there is to read and see about it.</summary>
public partial class ModelMessageFunction : BaseModelFunction
{
    /// <summary>Kinds of tabs that no panel shows.</summary>
    public static readonly List<string> FixRemoveMenuTypeList = [];

    protected string PackageName = "";
    protected bool isHorizontal;

    /// <summary>What is known about each of the current structures.</summary>
    protected List<JObject> current_model_message_data_list = [];

    protected List<Model> currentModelList = [];
    protected List<string> currentModelNameList = [];
    protected ModeChooseType currentChooseType;

    /// <summary>The page while nothing is selected, when a scene has set one.</summary>
    protected ModeChooseType preChooseType;

    /// <summary>The tabs on show; nothing before the first structure.</summary>
    protected List<ModelMenu>? modelMenus;

    protected string ChineseStr = "";
    protected string EnglishStr = "";

    /// <summary>The structure's text, which is read aloud with its names.</summary>
    protected string info = "";

    protected bool isEnableFilter;
    protected List<string> FilterMenuTypeList = [];
    protected List<string> RemoveMenuTypeList = [];
    protected string PreOnlyText = "";
    protected string PreShowSceneMenu = "";
    protected string PreShowSceneMenu1 = "";

    public ModelMessageFunction(BaseModelView mv, FunctionID fid, bool defaultEventActive) : base(mv, fid, defaultEventActive)
    {
    }

    protected UIGcomponentAgent CurrentGcomponent { get; set; } = null!;

    /// <summary>Begins with a text, before anything is selected.</summary>
    public void PreSetOnlyText(string content) => (preChooseType, PreOnlyText) = (ModeChooseType.OnlyText, content);

    /// <summary>Begins with the tabs of a view.</summary>
    public void PreSetSceneMenu(string chooseModelName, string sceneChName, ModeChooseType menuType) =>
        (preChooseType, PreShowSceneMenu, PreShowSceneMenu1) = (menuType, chooseModelName, sceneChName);

    public void PreSetChooseModel(string chooseModelName, ModeChooseType menuType) =>
        (preChooseType, PreShowSceneMenu) = (menuType, chooseModelName);

    /// <summary>Shows only these kinds of tabs.</summary>
    public void SetMenuFilter(string[] filterArray)
    {
        isEnableFilter = true;
        FilterMenuTypeList = [.. filterArray];
        RemoveMenuTypeList.Clear();
    }

    /// <summary>Shows all kinds of tabs but these.</summary>
    public void SetRemoveMenus(string[] RemoveArray)
    {
        isEnableFilter = false;
        FilterMenuTypeList.Clear();
        RemoveMenuTypeList = [.. RemoveArray];
    }

    /// <summary>Whether tabs of this kind are left out.</summary>
    public bool IsFilter(string type) =>
        (isEnableFilter && !FilterMenuTypeList.Contains(type)) || RemoveMenuTypeList.Contains(type) || FixRemoveMenuTypeList.Contains(type);

    public override void UiDisplay(bool visible)
    {
        if (visible) CurrentGcomponent.Show();
        else CurrentGcomponent.Hide();
    }

    public void SetMessageMode(ModeChooseType modeType)
    {
        currentChooseType = modeType;
        ModeChooseControl.SelectedIndex = (int)modeType;
    }

    public void setPanelActiveCtrlType(ShowPanelCtrlType type) => SetActiveControl.SelectedIndex = (int)type;

    public void setMenuModeChangeCtrlType(int type) => menuModeChangeControl.SelectedIndex = type;

    public void SetInfoFontSize(int size) => DetailInfo.FontSize = size;

    public void SetOnlyTextFontSize(int size) => PlainTextContent.FontSize = size;

    public void CloseFontChooseCom() => fontChooseCom?.CloseChooseList();

    /// <summary>Reports that a button was used.</summary>
    public virtual void OnMenuClick(BuryKey key) => VexaMessageManager.Instance?.SendMessageToRn(key);
}
