namespace Osmer.Viewer.Ui;

public static partial class UIManager
{
    /// <summary>Asks the user a question, or with nothing but a text tells him something for two seconds.</summary>
    public static void ShowAlertModule(
        bool isHorizotal, string? cont, string? title, string? y, string? n, Action? Y, Action? N) =>
        ShowModule(isHorizotal ? UIModuleName.TipDialogPanelH : UIModuleName.TipDialogPanelV, Question(isHorizotal, cont, title, y, n, Y, N));

    [Offered]
    public static void ShowAlertModule(bool isHorizotal, string cont, Action Y) => ShowAlertModule(isHorizotal, cont, null, null, null, Y, null);

    [Offered]
    public static void ShowAlertModule(bool isHorizotal, string title, string cont, Action? Y, Action? N) =>
        ShowAlertModule(isHorizotal, cont, title, null, null, Y, N);

    public static void ShowAlertModule(bool isHorizotal, string cont) => ShowAlertModule(isHorizotal, cont, null, null, null, null, null);

    /// <summary>Asks in the look of the courseware player, which is always held across.</summary>
    public static void ShowAlertModulePPT(bool isHorizotal, string? cont, string? title, string? y, string? n, Action? Y, Action? N) =>
        ShowModule(isHorizotal ? UIModuleName.PPTTipDialogPanelH : UIModuleName.TipDialogPanelV, Question(isHorizotal, cont, title, y, n, Y, N));

    private static object?[] Question(bool isHorizotal, string? cont, string? title, string? y, string? n, Action? Y, Action? N) =>
        [isHorizotal, cont, title, y, n, Y, N];
}
