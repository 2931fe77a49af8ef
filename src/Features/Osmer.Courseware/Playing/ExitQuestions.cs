namespace Osmer.Courseware;

/// <summary>The questions by which a user leaves the player.</summary>
internal sealed class ExitQuestions(Action leave)
{
    private const int ConfirmText = 4900;
    private const int CancelText = 4901;
    private const int EndText = 4908;
    private const int GoOnText = 4909;
    private const int ExitTitle = 4902;
    private const int ExitText = 4903;
    private const int StartText = 4904;
    private const int AgainText = 4905;
    private const int ErrorTitle = 4906;
    private const int DamagedText = 4907;

    private Question? damaged;

    public void AskToLeave() => UIManager.ShowAlertModulePPT(true, Text(ExitText), Text(ExitTitle), Text(EndText), Text(GoOnText), leave, null);

    public void AskAfterGuide(Action again) => UIManager.ShowAlertModulePPT(true, "", "", Text(StartText), Text(AgainText), leave, again);

    /// <summary>Either answer leaves.</summary>
    public void TellDamaged()
    {
        damaged = new Question(Text(ErrorTitle), Text(DamagedText), Text(ConfirmText), Text(CancelText), leave, leave);
        damaged.Ask(UIManager.IsHorizontal);
    }

    /// <summary>Closes the question whether to leave, without an answer.</summary>
    public void TakeBack() => UIManager.HideModule(UIModuleName.PPTTipDialogPanelH, true);

    public void Withdraw()
    {
        damaged?.Withdraw();
        TakeBack();
    }

    private static string Text(int id) => MultiLanguageSystem.Instance.GetTxtContent(id);
}
