/*
 * Shows one alert at a time, in a panel that can be filled again for the next. Init fills it from
 * an argument array in the order that Question.Ask uses, then takes keys and taps through
 * TipDialogInput. A button, a key or the timer of a short message closes it, and a chosen action
 * runs only after that. BaseOnDisable unhooks the buttons, forgets the actions, stops the timer
 * and has the input given back a moment later.
 */
using Osmer.Ui;
using Osmer.Viewer.Ui;

namespace Osmer.Module;

/// <summary>The alert: a question with two answers, or a short message that closes itself. While it is open, keys and taps are its own.</summary>
public class TipDialogPanel : BasePanel
{
    /// <summary>
    /// Places 0 to 6 must be there; the same number is also the index of the optional buttons in
    /// place 7.
    /// </summary>
    private const int ArgumentCount = 7;
    private const int ConfirmId = 14;
    private const int CancelId = 15;
    private const float MessageSeconds = 2f;

    private readonly TipDialogInput input;
    private Entity scrim = null!;
    private PanelRect Total = null!;
    private PanelText Title = null!;
    private PanelText description = null!;
    private PanelButton btnConfir = null!;
    private PanelButton btnCancel = null!;
    private PanelButton btnClose = null!;
    private Action? _onConfire;
    private Action? _onCancel;

    /// <summary>
    /// The fields are read when a key is pressed, so this one input object serves whichever alert
    /// the panel is showing.
    /// </summary>
    public TipDialogPanel() => input = new TipDialogInput(() => AnswerByKey(_onConfire), () => AnswerByKey(_onCancel));

    /// <summary>Always above the modules, however many are opened after it.</summary>
    public override int depth
    {
        get => base.depth;
        set => base.depth = PanelCanvas.AlertOrder;
    }

    public override void Init(object? obj, bool isResume)
    {
        base.Init(obj, isResume);
        if (obj is object?[] arguments) Fill(arguments);
        // Take also cancels the timer by which an alert just closed gives the input back; without
        // that, an alert opened within the half second would lose its filters.
        input.Take();
        // Enter belongs to the alert now, not to a control behind it.
        UIManager.Ui.Focus.Set(null);
        UiMotion.Enter(Total.Node, UiMotion.FromBelow);
    }

    public void OnConfireClicked() => CloseWith(_onConfire);

    public void OnCancelClicked() => CloseWith(_onCancel);

    protected virtual void OnCrossClicked() => OnCancelClicked();

    protected override void BaseAwake()
    {
        base.BaseAwake();
        scrim = Entity.Find("Scrim")!;
        Total = Find<PanelRect>("Total");
        Title = Find<PanelText>("Total/Title");
        description = Find<PanelText>("Total/Description/Text");
        btnConfir = Find<PanelButton>("Total/Buttons/Confire");
        btnCancel = Find<PanelButton>("Total/Buttons/Cancel");
        btnClose = Find<PanelButton>("Total/Close/CloseBtn");
        Total.Node.Say(TakeLanguage);
    }

    protected override void BaseOnEnable()
    {
        base.BaseOnEnable();
        btnConfir.OnClick.Add(OnConfireClicked);
        btnCancel.OnClick.Add(OnCancelClicked);
        btnClose.OnClick.Add(OnCrossClicked);
    }

    protected override void BaseOnDisable()
    {
        base.BaseOnDisable();
        btnConfir.OnClick.Remove(OnConfireClicked);
        btnCancel.OnClick.Remove(OnCancelClicked);
        btnClose.OnClick.Remove(OnCrossClicked);
        // An answer is not lost by this: CloseWith holds its action as an argument.
        _onConfire = null;
        _onCancel = null;
        // Or it would close the next alert.
        Tick.RemoveTimeoutInvoke(OnClose);
        input.GiveBackSoon();
    }

    private void TakeLanguage()
    {
        var languages = MultiLanguageSystem.Instance;
        foreach (var text in (PanelText[])[Title, description]) text.Text = languages.SayAnew(text.Text);
        foreach (var button in (PanelButton[])[btnConfir, btnCancel]) button.Drawn.Title = languages.SayAnew(button.Drawn.Title);
    }

    private T Find<T>(string path) where T : class => Entity.Find(path)!.Get<T>()!;

    /// <summary>What an alert doesn't tell is the usual, and never what the one before it told.</summary>
    private void Fill(object?[] arguments)
    {
        if (arguments.Length < ArgumentCount) return;
        var (text, title) = (arguments[1] as string ?? "", arguments[2] as string ?? "");
        var (confirm, cancel) = (arguments[3] as string ?? "", arguments[4] as string ?? "");
        _onConfire = arguments[5] as Action;
        _onCancel = arguments[6] as Action;
        var buttons = arguments.ElementAtOrDefault(ArgumentCount) as AlertButtons? ?? AlertButtons.All;
        // Text alone makes a message: "Saved" with empty title and labels and no actions closes
        // itself after 2 seconds. One label or one action is enough to make it a question that
        // waits.
        var isOnlyShow = title.Length + confirm.Length + cancel.Length == 0 && _onConfire is null && _onCancel is null;

        description.Text = text;
        Title.Text = title;
        btnConfir.Drawn.Title = confirm.Length > 0 ? confirm : MultiLanguageSystem.Instance.GetTxtContent(ConfirmId);
        btnCancel.Drawn.Title = cancel.Length > 0 ? cancel : MultiLanguageSystem.Instance.GetTxtContent(CancelId);
        description.Entity.Parent!.SetActive(text.Length > 0);
        Title.Entity.SetActive(title.Length > 0);
        // The parent is Total/Buttons, so Cancel disappears with it.
        btnConfir.Entity.Parent!.SetActive(!isOnlyShow);
        btnCancel.Entity.SetActive(buttons != AlertButtons.ConfirmOnly);
        // The cross needs All, a question and some words. Question asks for BothAnswers unless
        // told otherwise, and so shows none.
        btnClose.Entity.Parent!.SetActive(buttons == AlertButtons.All && !isOnlyShow && title.Length + text.Length > 0);
        ((UiComponent)Total.Node).GetController("Close")!.SelectedIndex = title.Length > 0 || isOnlyShow || buttons != AlertButtons.All ? 0 : 1;
        scrim.SetActive(!isOnlyShow);
        // If the panel is filled again while a message still shows, the old timer would close the
        // new alert early.
        Tick.RemoveTimeoutInvoke(OnClose);
        if (isOnlyShow) Tick.AddTimeoutInvoke(OnClose, MessageSeconds);
    }

    /// <summary>Keys belong to what lies over the alert, if anything does.</summary>
    private void AnswerByKey(Action? action)
    {
        // The key answers when no layer is modal or the alert itself is; under another modal layer
        // it does nothing and the alert stays open.
        if (UIManager.Ui.Layers.Modal is not { } modal || modal == Entity.Get<PanelRect>()!.Node) CloseWith(action);
    }

    private void CloseWith(Action? action)
    {
        // Closed first: the action may ask the next question in the same panel.
        OnClose();
        action?.Invoke();
    }
}
