/*
 * Gives panel types fixed text keys that match only letter by letter, case included. All but the
 * last take their text from their own identifier through nameof, so renaming such a constant also
 * changes the key, and a file or object that still bears the old name no longer matches.
 */
namespace Osmer.Viewer.Ui.Stack;

/// <summary>The names of the stack's panels; each is also the name of its file and of its object.</summary>
public static class UIPanelType
{
    public const string LoginViewPanel_PC = nameof(LoginViewPanel_PC);
    public const string RegistPanel_PC = nameof(RegistPanel_PC);
    public const string ChangePasswordPanel_PC = nameof(ChangePasswordPanel_PC);
    public const string IdentityChoosePanel_PC = nameof(IdentityChoosePanel_PC);
    public const string BindPhoneNumPanel_PC = nameof(BindPhoneNumPanel_PC);
    public const string CodeImagePanel_PC = nameof(CodeImagePanel_PC);
    public const string Home_PC = nameof(Home_PC);
    public const string HelpFeedBack_PC = nameof(HelpFeedBack_PC);
    public const string My_PC = nameof(My_PC);
    public const string LoadingPanel_PC = nameof(LoadingPanel_PC);
    public const string SearchPanel_PC = nameof(SearchPanel_PC);
    public const string ChangeView_PC = nameof(ChangeView_PC);
    public const string Set_PC = nameof(Set_PC);
    public const string BookPanel = nameof(BookPanel);
    public const string BookSecond = nameof(BookSecond);
    public const string EmptyPanel = nameof(EmptyPanel);
    public const string LogoutPanel = nameof(LogoutPanel);
    public const string TouchControlPanel = nameof(TouchControlPanel);
    public const string PptPlayer = nameof(PptPlayer);
    /// <summary>
    /// Written out because a hyphen cannot stand in an identifier. Renaming this constant leaves
    /// the key as it is.
    /// </summary>
    public const string OsmerVideoPlayer = "Canvas-VideoPlayer";
}
