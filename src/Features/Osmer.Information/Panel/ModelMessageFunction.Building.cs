/*
 * Creates the information panel in its landscape or portrait layout and collects its parts in
 * fields for the rest of the class. UiInstance makes the agent and sets ui; UiInstanceAfter then
 * finds texts, lists and controllers, binds the buttons, applies the values set beforehand and
 * shows the first page. Fields declared with null! can therefore be used only after these steps.
 * Children fetched with Part, Controller or Bind must exist, or an exception names the missing
 * one. Exit takes back the language listener that UiInstanceAfter adds.
 */
using Osmer.Ui;

namespace Osmer.Information;

/// <summary>Makes the panel and finds its parts.</summary>
public partial class ModelMessageFunction
{
    private const int PanelOrder = 30;

    protected UiComponent ui = null!;
    /// <summary>
    /// Stays null in landscape, because BindButtons returns before it looks this text up.
    /// </summary>
    protected UiText? MainPageText;

    /// <summary>The edge from which the portrait panel grows.</summary>
    protected UiObject? BaseShape;

    protected MessageInfo MessageInfo1 = null!;
    protected UiText? Chinese;
    protected UiText? English;
    protected UiText? English2;
    protected UiComponent ScrowText = null!;
    protected UiText DetailInfo = null!;
    protected UiText PlainTextContent = null!;
    protected UiList MenuContentList = null!;

    /// <summary>The list in which the contents of the open tab stand.</summary>
    protected UiList ModelContentList = null!;

    protected UiController ModeChooseControl = null!;
    protected UiController SetActiveControl = null!;
    protected UiController menuModeChangeControl = null!;
    protected UiController MultiModelChangeControl = null!;
    protected UiButton? BackBtn;
    protected UiButton hideBtn = null!;
    protected UiButton hideOtherBtn = null!;
    protected UiButton fadeBtn = null!;
    protected UiButton fadeOtherBtn = null!;
    protected UiButton soloBtn = null!;
    protected UiButton multiBtn = null!;
    protected UiList multiView = null!;
    protected TopMenuInfoCom? topInfo;
    protected FontChooseBtnCom? fontChooseCom;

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
        // InitCustomCom and the later binding steps choose their layout by this field, so it is
        // set before them.
        this.isHorizontal = isHorizontal;
        // The classes must be registered before the panel is created, so that its children are
        // made as MessageInfo and FontChooseBtnCom, the types that the later lookups ask for.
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
            UiManager.SetTopAdapter(topInfo);
        }
        UiManager.SetBottomAdapter(ui);
    }

    public override void UiInstanceAfter()
    {
        base.UiInstanceAfter();
        // Must come before the other steps: BindButtons needs MessageInfo1 for the audio button,
        // and the text and font size set below need PlainTextContent and DetailInfo.
        BindTexts();
        BindButtons();
        InitSettingBtnState();
        PlainTextContent.Text = PreOnlyText;
        BindFontChooser();
        if (PreShowSceneMenu.Length > 0) ShowSceneMenu(PreShowSceneMenu, PreShowSceneMenu1);
        ShowFirstMode();
        CurrentGcomponent.ChangeColor();
        MultiLanguageSystem.Instance.AddUpdateListener(TakeLanguage);
    }

    public override void Exit()
    {
        // Without this the language system would keep a reference to the closed panel and go on
        // calling it.
        MultiLanguageSystem.Instance.RemoveUpdateListener(TakeLanguage);
        base.Exit();
    }

    /// <summary>For panels with setting buttons of their own.</summary>
    public virtual void InitSettingBtnState()
    {
    }

    /// <summary>A child that the panel must have.</summary>
    protected T Part<T>(string name) where T : UiObject =>
        ui.GetChild<T>(name) ?? throw new InvalidOperationException($"The panel {ui.Address} has no {typeof(T).Name} '{name}'.");

    private UiController Controller(string name) =>
        ui.GetController(name) ?? throw new InvalidOperationException($"The panel {ui.Address} has no controller '{name}'.");

    private void BindTexts()
    {
        ScrowText = Part<UiComponent>("ScrowText");
        DetailInfo = ScrowText.GetChild<UiText>("n0")!;
        MessageInfo1 = Part<MessageInfo>("MessageInfo1");
        Chinese = MessageInfo1.GetChild<UiText>("chinese");
        English = MessageInfo1.GetChild<UiText>("English");
        English2 = MessageInfo1.GetChild<UiText>("English2");
        if (!isHorizontal)
        {
            BaseShape = ui.GetChild("n50");
            SetTextContentBottom();
        }
        PlainTextContent = Part<UiText>("PlainTextContent");
        MenuContentList = Part<UiList>("MenuContentList");
        ModelContentList = Part<UiList>("ListContent");
        multiView = Part<UiComponent>("MultiPanel").GetChild<UiList>("multiList")!;
        ModeChooseControl = Controller("ModeChoose");
        SetActiveControl = Controller("SetActive");
        menuModeChangeControl = Controller("menuModeChange");
        MultiModelChangeControl = Controller("MultiCtrl");
    }

    private void BindButtons()
    {
        // The names cross here: the child "hideBtn" goes into BackBtn, while the field hideBtn
        // holds the child "hide".
        BackBtn = ui.GetChild<UiButton>("hideBtn");
        BackBtn?.OnClick.Set(BackBtnAction);
        hideBtn = Bind(ui, "hide", Hide);
        hideOtherBtn = Bind(ui, "hideOther", HideOther);
        fadeBtn = Bind(ui, "fade", Fade);
        fadeOtherBtn = Bind(ui, "fadeOther", FadeOther);
        soloBtn = Bind(ui, "solo", SoloAction);
        multiBtn = Bind(ui, "multi", ClickMultiBtnAction);
        Bind(MessageInfo1, "audioBtn", PlayAudio);
        // What follows is bound in portrait only. Part and Bind throw when a child is missing, so
        // a landscape panel must not get this far.
        if (isHorizontal) return;
        MainPageText = Part<UiText>("MainPageText");
        MainPageText.Text = ModelView.GetNounName();
        // The button is enabled only when the functions of the view include ExitFunction.
        Bind(ui, "firstPage", ShowHomeBackWindow).Enabled = ModelView.Functions.Exists(function => function.Id == FunctionID.ExitFunction);
        Bind(ui, "Help", ShowHelp);
        Bind(ui, "Setting", ShowSetting);
    }

    private UiButton Bind(UiComponent parent, string name, Action<UiEvent> action)
    {
        var button = parent.GetChild<UiButton>(name) ?? throw new InvalidOperationException($"The panel {ui.Address} has no button '{name}'.");
        button.Tag = GComponentUtil.GButtonKeyString;
        CurrentGcomponent.AddEvent(button, PanelEventType.Onclick, action);
        return button;
    }

    private void BindFontChooser()
    {
        // The chooser sits on the panel itself in landscape and inside MessageInfo1 in portrait. A
        // missing one is logged, and the texts then keep the font size of the layout.
        fontChooseCom = (isHorizontal ? ui : MessageInfo1).GetChild<FontChooseBtnCom>("fontChoose");
        if (fontChooseCom is null)
        {
            EngineLog.Error("font choose com not found");
            return;
        }
        SetInfoFontSize(fontChooseCom.defaultSize);
        SetOnlyTextFontSize(fontChooseCom.defaultSize);
    }

    private void ShowFirstMode()
    {
        if (!isHorizontal)
        {
            // An inactive portrait panel gets no page here.
            if (EventActive) SetMessageMode(preChooseType);
            return;
        }
        // Null and MainPage are both 0, so a landscape panel that starts on the main page isn't
        // shown here either, though its page is still set below.
        if (preChooseType != ModeChooseType.Null) CurrentGcomponent.Show();
        SetMessageMode(preChooseType);
    }
}
