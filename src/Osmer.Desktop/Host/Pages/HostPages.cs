/*
 * Declares the table of pages that the host can show, each with its file, icon, two titles and the
 * code that fills it. Static pages pass their Fill method, while the others create an object for
 * each showing. Messages in OpenedBy lead to a page, and IsListed decides whether it has a button.
 */
namespace Osmer.Desktop.Host;

/// <summary>The pages of the host's screens, in the order of their buttons. A new page is a line here and a file in content/ui/host.</summary>
internal static class HostPages
{
    /// <summary>
    /// Of the messages that open Help, this one selects the page about triggers; the others, and a
    /// visit without a request, get the tools.
    /// </summary>
    private const string AsksAboutTriggers = "Info";

    /// <summary>
    /// The IsListed conditions are functions and not values, so they are asked anew at each call:
    /// Web depends on a running instance, Authors and Messages on the developer's preference, while
    /// Name and Share never have a button.
    /// </summary>
    public static readonly HostPageEntry[] All =
    [
        new("Views", "models", "模型库", "Models", (page, screens) => _ = new ViewsPage(page, screens))
        {
            OpenedBy = ["BackHome", "clickHome", "back", "ClickModelLibBack", "ExitGuPenAnim"],
        },
        new("Saved", "bookmark", "已保存", "Saved", (page, screens) => _ = new SavedPage(page, screens)),
        new("Lessons", "lesson", "课程", "Lessons", LessonsPage.Fill) { OpenedBy = ["LessonBack"] },
        new("Courseware", "book", "课件", "Slides", (page, screens) => _ = new CoursewarePage(page, screens)),
        new("Cards", "ar", "卡片", "Cards", CardsPage.Fill),
        new("Challenge", "trophy", "挑战", "Game", ChallengePage.Fill) { OpenedBy = ChallengePage.Results },
        new("Name", "pen", "重命名", "Rename", NamePage.Fill) { OpenedBy = ["OpenInputField"], IsListed = _ => false },
        new("Share", "share", "分享", "Share", SharePage.Fill) { OpenedBy = ["StartShowRNGIFSettingUI"], IsListed = _ => false },
        new("Settings", "settings", "设置", "Settings", (page, screens) => _ = new SettingsPage(page, screens)) { OpenedBy = ["Setting"] },
        new("Help", "help", "帮助", "Help", (page, screens) => page.RequireController("Asked").SelectedPage = screens.Request?.Name == AsksAboutTriggers ? "triggers" : "tools")
        {
            OpenedBy = ["showHelp", "help", AsksAboutTriggers],
        },
        new("Web", "share", "网页", "Web", (page, screens) => _ = new WebPage(page, screens)) { IsListed = _ => Web.SocketTest.instance is not null },
        new("Authors", "pen", "作者", "Authors", (page, screens) => _ = new AuthorsPage(page, screens)) { IsListed = kept => kept.IsDeveloper },
        new("Messages", "comment", "消息", "Messages", (page, screens) => _ = new MessagesPage(page, screens)) { IsListed = kept => kept.IsDeveloper, ShortEnglish = "Log" },
    ];
}
