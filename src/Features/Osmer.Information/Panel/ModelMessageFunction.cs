using Osmer.Ui;

namespace Osmer.Information;

/// <summary>Shows the names of the selected structure, what can be done with it, and what there is to read and see about it.</summary>
public class ModelMessageFunction(BaseModelView mv, FunctionID fid, bool defaultEventActive) : BaseModelFunction(mv, fid, defaultEventActive)
{
    private const int PanelOrder = 30;

    protected string PackageName = "";
    protected bool isHorizontal;
    protected UiComponent ui = null!;
    protected TopMenuInfoCom? topInfo;

    private readonly TabFilter filter = new();
    private SelectionFollower? selection;

    /// <summary>The page while nothing is selected, when a scene has set one.</summary>
    private ModeChooseType preChooseType;

    private Func<string> PreOnlyText = () => "";
    private string PreShowSceneMenu = "";
    private string PreShowSceneMenu1 = "";

    /// <summary>The structure's introduction, which is read aloud with its names.</summary>
    private string info = "";

    /// <summary>The page that the next structure is shown on.</summary>
    protected internal ModeChooseType currentChooseType { get; set; }

    protected UIGcomponentAgent CurrentGcomponent { get; set; } = null!;

    protected CurrentStructures Current { get; } = new(mv);

    protected InformationPanel Panel { get; private set; } = null!;

    protected TabOpener Tabs { get; private set; } = null!;

    /// <summary>The place of the open tab; -1 when none is.</summary>
    public virtual int OpenTab
    {
        get => Tabs?.Row.OpenPlace ?? -1;
        set => Tabs?.OpenAgain(value);
    }

    public override object? Kept
    {
        get => OpenTab;
        set => OpenTab = value as int? ?? -1;
    }

    /// <summary>A panel that tells of something else than selected parts needs no buttons for them.</summary>
    protected virtual bool FollowsSelection => true;

    /// <summary>Begins with a text, before anything is selected.</summary>
    /// <param name="content">Gives the text in the language of the moment.</param>
    public void PreSetOnlyText(Func<string> content) => (preChooseType, PreOnlyText) = (ModeChooseType.OnlyText, content);

    /// <summary>Begins with the tabs of a view.</summary>
    public void PreSetSceneMenu(string chooseModelName, string sceneChName, ModeChooseType menuType) =>
        (preChooseType, PreShowSceneMenu, PreShowSceneMenu1) = (menuType, chooseModelName, sceneChName);

    [Offered]
    public void PreSetChooseModel(string chooseModelName, ModeChooseType menuType) =>
        (preChooseType, PreShowSceneMenu) = (menuType, chooseModelName);

    /// <inheritdoc cref="TabFilter.SetMenuFilter"/>
    public void SetMenuFilter(string[] filterArray) => filter.SetMenuFilter(filterArray);

    /// <inheritdoc cref="TabFilter.SetRemoveMenus"/>
    public void SetRemoveMenus(string[] RemoveArray) => filter.SetRemoveMenus(RemoveArray);

    public override void Init() => PackageName = "LeftDetailMenu";

    /// <summary>Says which classes the items of the package are made as.</summary>
    public virtual void InitCustomCom()
    {
        var packages = UIManager.Ui.Packages;
        packages.Register<FontChooseBtnCom>(isHorizontal ? "ui://jelx89x3ptn24w" : "ui://jelx89x3ptn24x");
        packages.Register<MessageInfo>(isHorizontal ? "ui://jelx89x3q5056u" : "ui://jelx89x3w1bz6l");
    }

    public override void UiInstance(bool isHorizontal)
    {
        this.isHorizontal = isHorizontal;
        InitCustomCom();
        CurrentGcomponent = isHorizontal
            ? UiManager.CreateGcomponentAgent(this, PackageName, "DetailLeftMenuH", false, UIDisplayArea.Left, PanelOrder, AnchorPoint.Null)
            : UiManager.CreateGcomponentAgent(this, PackageName, "DetailLeftMenuV", EventActive, UIDisplayArea.Bottom, PanelOrder, AnchorPoint.Low_Left);
        ui = CurrentGcomponent.TargetPanel;
        topInfo = TopMenuInfoCom.GetOneInstance();
        if (topInfo is not null)
        {
            topInfo.RefrashPosition();
            ui.AddChild(topInfo);
        }
    }

    public override void UiInstanceAfter()
    {
        base.UiInstanceAfter();
        Panel = new InformationPanel(CurrentGcomponent, isHorizontal);
        Tabs = new TabOpener(this, Panel, Current);
        if (FollowsSelection) selection = new SelectionFollower(this, Panel, Current, new SelectionOperations(this, Panel));
        if (!isHorizontal) SetTextContentBottom();
        BindButtons();
        InitSettingBtnState();
        Panel.PlainTextContent.Say(() => Panel.PlainTextContent.Text = PreOnlyText());
        if (PreShowSceneMenu.Length > 0) ShowSceneMenu(PreShowSceneMenu, PreShowSceneMenu1);
        if (isHorizontal && preChooseType != ModeChooseType.Null)
        {
            Panel.Controller("OpensWith").SelectedPage = "scene";
            CurrentGcomponent.Show();
        }

        if (isHorizontal || EventActive) SetMessageMode(preChooseType);
        if (ui.GetChild<UiComponent>("Structure") is { } structure) structure.Escape = CancelSelection;
        CurrentGcomponent.ChangeColor();
        MultiLanguageSystem.Instance.AddUpdateListener(FollowLanguage);
    }

    public override void Exit()
    {
        MultiLanguageSystem.Instance.RemoveUpdateListener(FollowLanguage);
        base.Exit();
    }

    /// <summary>For panels with setting buttons of their own.</summary>
    public virtual void InitSettingBtnState()
    {
    }

    public override void UiDisplay(bool visible)
    {
        if (visible) CurrentGcomponent.Show();
        else CurrentGcomponent.Hide();
    }

    public override void ReceiveMessage(FunctionID source, SceneMessageCMD cmd, object? para)
    {
        base.ReceiveMessage(source, cmd, para);
        switch (cmd)
        {
            case SceneMessageCMD.Close:
                CurrentGcomponent.Hide();
                break;
            case SceneMessageCMD.ChangeInfoFontSize when para is int size:
                Panel.SetFontSize(size);
                break;
            case SceneMessageCMD.ClickFontBtn when Tabs.Row.choosedMenu is null:
                Tabs.ChooseFirstMenu();
                break;
            default:
                selection?.Receive(cmd, para);
                break;
        }
    }

    /// <summary>Makes one structure the current one and shows what there is about it.</summary>
    public void ChooseOneModelMenu(string chooseModelName, bool isOnlyShowInfo)
    {
        if (!Current.Choose(chooseModelName)) return;
        RefreshNormalMessageTypeUI();
        if (isOnlyShowInfo) Tabs.Row.KeepOnly(CurrentStructures.IntroductionTitle);
        KeepInSight();
    }

    /// <summary>Shows the tabs of a view or of any other key that the content knows.</summary>
    public void ShowSceneMenu(string nounNo, string nounName)
    {
        Current.ChooseKey(nounNo, nounName);
        RefreshNormalMessageTypeUI();
    }

    /// <summary>Empties the panel; what it showed is replaced with the next selection. The tabs of a view are about none, so they stay.</summary>
    public override void Reset()
    {
        if (PreShowSceneMenu.Length > 0) return;
        selection?.Clear();
        var stays = isHorizontal ? preChooseType == ModeChooseType.OnlyText : EventActive;
        if (stays && !isHorizontal) CurrentGcomponent.Show();
        if (stays) SetMessageMode(preChooseType);
        else CurrentGcomponent.Hide();
        TellAr(SceneMessageCMD.CloseTarkeBtn);
    }

    public void SetMessageMode(ModeChooseType modeType)
    {
        currentChooseType = modeType;
        Panel.ModeChooseControl.SelectedIndex = (int)modeType;
    }

    public virtual void RefreshNormalMessageTypeUI()
    {
        CurrentGcomponent.Show();
        RefreshNormalMessageTypeUIEvent();
    }

    /// <summary>Shows the names and makes the tabs anew.</summary>
    public virtual void RefreshNormalMessageTypeUIEvent()
    {
        SetMessageMode(currentChooseType);
        Panel.ShowNames(Current.Title, Current.SecondName);
        info = "";
        if (Current.modelMenus is null)
        {
            osmer_log.error_log("没有模型菜单数据");
            return;
        }

        var menus = Current.modelMenus.FindAll(menu => menu is not null && !filter.IsFilter(menu.type ?? ""));
        var introduction = menus.Select(menu => menu.content).OfType<TextContent>().FirstOrDefault()?.text ?? "";
        info = TextMarkup.Strip(introduction, UIManager.Ui.Theme);
        Tabs.Show(menus);
        InitModelMenuState();
    }

    /// <summary>Opens the first tab. The sheet does so when that is a text, so that it doesn't grow under the finger at the first tap on a tab.</summary>
    public virtual void InitModelMenuState()
    {
        if (!isHorizontal) NullMenuChoose();
        if (isHorizontal || Tabs.Row.First?.Data is MenuItemData { data.content: TextContent }) Tabs.ChooseFirstMenu();
    }

    /// <summary>Leaves no tab chosen.</summary>
    public virtual void NullMenuChoose() => Tabs.Row.ChooseNone();

    public virtual void SetTextContent(TextContent str) => Panel.ShowText(str.text);

    /// <summary>Opens the animation with this view number.</summary>
    public virtual void ToAnimScene(string am_no, string modelName) =>
        SceneFeatures.Current.Open(new MotionRequest(am_no, modelName, PPTRkeyMode.CopyPTT));

    /// <summary>The portrait panel has no text open. Its layout closes up by itself; panels that stack their parts do it here.</summary>
    public virtual void SetTextContentBottom()
    {
    }

    /// <summary>Reports that a button was used.</summary>
    public virtual void OnMenuClick(BuryKey key) => VexaMessageManager.Instance?.SendMessageToRn(key);

    /// <summary>Reports that a tab with this title was opened.</summary>
    public virtual void OnMenuClick(string btnTitle) => OnMenuClick(TabUsage.KeyOf(btnTitle));

    internal void TellView(SceneMessageCMD cmd, object para) => SendMessageInModelView(ModelView.Id, cmd, para);

    internal void TellAr(SceneMessageCMD cmd) => SendMessageInModelView(FunctionID.ARSlam, cmd);

    /// <summary>Has the picture move if the panel would cover the structure that was selected last: up from under the sheet, aside from under the column.</summary>
    internal void KeepInSight()
    {
        if (Current.currentModelNameList is not [.., var last] || ModelView.GetModelByName(last) is not { } model) return;
        if (isHorizontal) RoomFit.KeepUncovered(model.Entity);
        else RoomFit.KeepInSight(model.Entity);
    }

    protected virtual void TakeLanguage()
    {
        if (!isHorizontal && SceneManagement.instance.GetNounDBData(ModelView.vevaNoun.nounNo) is { } view) Panel.Part<UiText>("MainPageText").Text = view.nounName;
        if (Current.currentModelNameList.Count > 0) selection?.TakeLanguage();
        else if (PreShowSceneMenu.Length > 0 && CurrentGcomponent.Active) ShowSceneMenu(PreShowSceneMenu, ModelView.GetNounName());
    }

    /// <summary>Whatever the panel says anew, the tab that was open stays so.</summary>
    private void FollowLanguage()
    {
        var open = OpenTab;
        TakeLanguage();
        OpenTab = open;
    }

    private void CancelSelection() => SendMessageInModelView(FunctionID.All_Exclude_Myself, SceneMessageCMD.CancelSelect);

    private void BindButtons()
    {
        ui.GetChild<UiButton>("hideBtn")?.OnClick.Set(RelatedScenes.BackBtnAction);
        Panel.Bind("audioBtn", _ => HostServices.PlayAudio(Current.ChineseStr, Current.EnglishStr, info), Panel.MessageInfo1);
        if (!HostServices.CanReadAloud && Panel.MessageInfo1.GetChild<UiObject>("audioBtn") is { } speech) speech.Visible = false;
        if (isHorizontal) return;
        Panel.Part<UiText>("MainPageText").Text = ModelView.GetNounName();
        Panel.Bind("firstPage", ShowHomeBackWindow).Enabled = ModelView.Functions.Exists(function => function.Id == FunctionID.ExitFunction);
        Panel.Bind("Help", _ => HostServices.ShowHelp());
        Panel.Bind("Setting", _ => HostServices.ShowSetting());
    }

    private void ShowHomeBackWindow(UiEvent context) => SendMessageInModelView(FunctionID.ExitFunction, SceneMessageCMD.ExitCurrentState);
}
