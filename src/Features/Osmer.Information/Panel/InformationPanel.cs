/*
 * Wraps the target panel of a UI agent and gives other classes its parts, controllers and text
 * setters. The constructor looks the parts up once: those fetched with Part and Controller must
 * exist, while the name text and the font chooser may be missing and are then skipped. Which page
 * is open is kept in the UI controllers, so the methods that switch pages only write an index.
 */
using Osmer.Ui;

namespace Osmer.Information;

/// <summary>The panel as it is seen: its names, its texts and the controllers that choose its pages.</summary>
public sealed class InformationPanel
{
    private const int NoTextYet = 201;

    private readonly UiText? Chinese;
    private readonly UiComponent ScrowText;
    private readonly UiText DetailInfo;
    private readonly UiController menuModeChangeControl;

    public InformationPanel(UIGcomponentAgent agent, bool isHorizontal)
    {
        (Agent, IsHorizontal) = (agent, isHorizontal);
        // Part and Controller read Agent, so the assignment above has to come first.
        ScrowText = Part<UiComponent>("ScrowText");
        DetailInfo = ScrowText.GetChild<UiText>("n0")!;
        MessageInfo1 = Part<MessageInfo>("MessageInfo1");
        Chinese = MessageInfo1.GetChild<UiText>("chinese");
        PlainTextContent = Part<UiText>("PlainTextContent");
        ModeChooseControl = Controller("ModeChoose");
        SetActiveControl = Controller("SetActive");
        menuModeChangeControl = Controller("menuModeChange");
        // The chooser sits on the panel itself in landscape and inside MessageInfo1 in portrait.
        // SetFontSize below writes to DetailInfo and PlainTextContent, so both must be found by
        // now.
        fontChooseCom = (isHorizontal ? agent.TargetPanel : MessageInfo1).GetChild<FontChooseBtnCom>("fontChoose");
        if (fontChooseCom is null) EngineLog.Error("font choose com not found");
        else SetFontSize(fontChooseCom.defaultSize);
    }

    public UIGcomponentAgent Agent { get; }

    public bool IsHorizontal { get; }

    public MessageInfo MessageInfo1 { get; }

    public UiText PlainTextContent { get; }

    public UiController ModeChooseControl { get; }

    /// <summary>Chooses what stands under the tabs.</summary>
    public UiController SetActiveControl { get; }

    public FontChooseBtnCom? fontChooseCom { get; }

    public void ShowNames(string name, string secondName)
    {
        if (Chinese is not null) Chinese.Text = name;
        MessageInfo1.ShowEnglishText(secondName, IsHorizontal);
    }

    /// <summary>Shows a text from its beginning.</summary>
    public void ShowText(string content)
    {
        // "  abc " is shown as "abc"; a text that is empty or only white space gives way to a
        // muted notice.
        DetailInfo.Text = content.Trim() is { Length: > 0 } text ? text : $"[muted]{MultiLanguageSystem.Instance.GetTxtContent(NoTextYet)}[-]";
        if (ScrowText.Scroller is { } scroller) scroller.Position = default;
    }

    /// <summary>
    /// The enum value is used as the page index, so the numbers of ShowPanelCtrlType must match the
    /// page order of this controller.
    /// </summary>
    public void setPanelActiveCtrlType(ShowPanelCtrlType type) => SetActiveControl.SelectedIndex = (int)type;

    public void setMenuModeChangeCtrlType(int type) => menuModeChangeControl.SelectedIndex = type;

    public void SetInfoFontSize(int size) => DetailInfo.FontSize = size;

    /// <summary>Sizes the text of the tabs and the one that stands alone.</summary>
    public void SetFontSize(int size)
    {
        SetInfoFontSize(size);
        PlainTextContent.FontSize = size;
    }

    public void CloseFontChooseCom() => fontChooseCom?.CloseChooseList();

    /// <summary>A child that the panel must have.</summary>
    public T Part<T>(string name) where T : UiObject => Agent.TargetPanel.Require<T>(name);

    public UiController Controller(string name) => Agent.TargetPanel.RequireController(name);

    /// <summary>Gives a button that the panel must have its action.</summary>
    public UiButton Bind(string name, Action<UiEvent> action, UiComponent? parent = null)
    {
        var button = Agent.BindButton(parent ?? Agent.TargetPanel, name, action);
        button.Tag = GComponentUtil.GButtonKeyString;
        return button;
    }
}
