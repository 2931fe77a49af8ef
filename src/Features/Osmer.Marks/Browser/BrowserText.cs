namespace Osmer.Marks;

/// <summary>The numbers of the browser's texts, and how its captions are made.</summary>
internal static class BrowserText
{
    public const int FirstOrder = 3800;
    public const int FirstKind = 3804;
    public const int AllParts = 3809;
    public const int Bookmarks = 3810;
    public const int Marks = 3811;
    public const int BookmarkTip = 3812;
    public const int MarkTip = 3813;
    public const int UnderReview = 3814;
    public const int Rejected = 3815;
    public const int Deleted = 3816;
    public const int QuestionTitle = 3817;
    public const int AskCopy = 3818;
    public const int AskDelete = 3819;
    public const int AskPublish = 3820;
    public const int Refused = 3821;
    public const int NoList = 3822;
    public const int NoLibrary = 3823;
    public const int Copied = 3824;
    public const int Home = 3825;
    public const int Back = 3826;
    public const int NotOpened = 3827;
    public const int Loading = 3828;

    public static bool IsEnglish => MultiLanguageSystem.Instance.CurrentLanguage == Language.Language_EN;

    public static string Of(EnumBtnSortOrderI order) => Tell.Text(FirstOrder + (int)order);

    public static string Of(EnumBtnSortOrderII kind) => Tell.Text(FirstKind + (int)kind);

    /// <summary>The English twin where there is one and it is wanted.</summary>
    public static string Pick(string chinese, string english) => IsEnglish && english.Length > 0 ? english : chinese;

    /// <summary>English is left to the layout, which doesn't cut words in two.</summary>
    public static string Short(int letters, string text) => IsEnglish || text.All(char.IsAscii) ? text : StringUtils.TransBref(letters, text);
}
