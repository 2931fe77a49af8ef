namespace Osmer.Viewer.Ui;

/// <summary>A question in the alert whose asker wants to know whether it still stands, or to take it back.</summary>
public sealed class Question(string title, string text, string confirm, string cancel, Action? confirmed, Action? cancelled)
{
    private string module = "";
    private object?[]? arguments;

    public AlertButtons Buttons { get; init; } = AlertButtons.BothAnswers;

    /// <summary>Neither answered nor closed, and no other alert has taken its place.</summary>
    public bool IsOpen => arguments is not null && UIManager.GetModule(module)?.Shows(arguments) == true;

    /// <summary>Takes back what was asked last: over a page that somebody opens instead of answering it would ask about the wrong thing.</summary>
    public static void WithdrawLast() => ViewerContext.Current.Shared<Asked>().Last?.Withdraw();

    public void Ask(bool isHorizontal)
    {
        ViewerContext.Current.Shared<Asked>().Last = this;
        module = isHorizontal ? UIModuleName.TipDialogPanelH : UIModuleName.TipDialogPanelV;
        arguments = [isHorizontal, text, title, confirm, cancel, confirmed, cancelled, Buttons];
        UIManager.ShowModule(module, arguments);
    }

    /// <summary>Closes it without an answer.</summary>
    public void Withdraw()
    {
        if (IsOpen) UIManager.HideModule(module, true);
    }

    private sealed class Asked
    {
        public Question? Last { get; set; }
    }
}
