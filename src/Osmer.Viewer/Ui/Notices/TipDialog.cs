/*
 * Puts a question with one or two buttons on the screen and, apart from that, a self-hiding tip
 * line. The texts, type and actions are kept in properties; Ask builds a Question from them, and
 * its buttons come back through ClickConfirm and ClickCancel. The tip uses one Notice, made on
 * first use and timed by a WaitHide on its row.
 */
namespace Osmer.Viewer.Ui;

/// <summary>Asks with one or two buttons in the alert, and shows a tip that hides itself.</summary>
public sealed class TipDialog : Component
{
    private Question? question;
    private Notice? tipToast;

    public static TipDialog Instance =>
        ViewerContext.Current.World.FindComponent<TipDialog>() ?? new Entity(ViewerContext.Current.World, nameof(TipDialog)).AddComponent<TipDialog>();

    public TipDialogType DialogType { get; private set; }

    public string TitleStr { get; set => Change(ref field, value); } = "";

    public string DescriptionStr { get; set => Change(ref field, value); } = "";

    public string ConfirmStr { get; set => Change(ref field, value); } = "";

    public string CancelStr { get; set => Change(ref field, value); } = "";

    public string TipToastStr { get => TipToast.Text; set => TipToast.Text = value; }

    public Action? ConfirmAction { get; set; }

    public Action? CancelAction { get; set; }

    private Notice TipToast => tipToast ??= new Notice(Entity);

    public void ShowTipDialog(
        TipDialogType dialogType, string titleStr, string descriptionStr, string confirmStr, string cancelStr, Action? confirmAction, Action? cancelAction)
    {
        // Forgotten before the texts are set, or each setter would find the old question open and
        // ask again with old and new texts mixed.
        question = null;
        (DialogType, TitleStr, DescriptionStr, ConfirmStr, CancelStr) = (dialogType, titleStr, descriptionStr, confirmStr, cancelStr);
        (ConfirmAction, CancelAction) = (confirmAction, cancelAction);
        Ask();
    }

    public void HideTipDialog() => question?.Withdraw();

    public void ClickConfirm() => Answer(ConfirmAction);

    public void ClickCancel() => Answer(CancelAction);

    /// <summary>A tip that follows another one takes over its text and the time that has run.</summary>
    public void ShowTipToast(string tipStr, float waitTime)
    {
        World.FindComponent<ToastController>()?.Hide();
        TipToastStr = tipStr;
        var timer = TipToast.Row.GetOrAdd<WaitHide>();
        timer.WaitSeconds = waitTime;
        // WaitHide stands still once it has hidden the row, so without this a second tip would
        // stay. Its running time isn't cleared: after 1.5 s of one tip, a new one with 3 s hides
        // about 1.5 s later.
        timer.ResetCount();
        TipToast.Show();
    }

    /// <summary>Makes room for a toast, which stands in the same place.</summary>
    public void HideTipToast() => tipToast?.Row.SetActive(false);

    private void Ask()
    {
        question = new Question(TitleStr, DescriptionStr, ConfirmStr, CancelStr, ClickConfirm, ClickCancel)
        {
            Buttons = DialogType == TipDialogType.Confirm ? AlertButtons.ConfirmOnly : AlertButtons.BothAnswers,
        };
        question.Ask(UIManager.IsHorizontal);
    }

    /// <summary>
    /// A text changed while the question is open asks it anew at once; otherwise it is only stored
    /// for the next Ask.
    /// </summary>
    private void Change(ref string text, string value)
    {
        text = value;
        if (question is { IsOpen: true }) Ask();
    }

    /// <summary>
    /// The action is read at the click, so one replaced while the question is open still counts.
    /// </summary>
    private void Answer(Action? action)
    {
        // Closed first: the action may ask the next question.
        HideTipDialog();
        action?.Invoke();
    }

    public enum TipDialogType
    {
        Confirm = 0,
        ConfirmAndCancel = 1,
    }
}
