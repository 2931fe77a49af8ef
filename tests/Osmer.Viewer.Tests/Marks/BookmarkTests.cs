/*
 * Checks the panel's bookmarks against a content server that the bench runs, including what
 * happens when that server fails, damages its file or serves several users. Tests mostly start an
 * operation on Rows, let the bench run it to its end, and then compare the rows in memory with the
 * server's stored JSON. Some change the local table directly, so that it differs from the server
 * before a fetch. Others name a user to the program as the host would, and look at which rows are
 * listed then. The last ones go through the panel, the loading of a bookmark and the sharing of a
 * picture.
 */
using Osmer.ContentServer;
using Osmer.Marks;
using Osmer.Ui;
using Osmer.Viewer.Ui;

namespace Osmer.Viewer.Tests.Marks;

public sealed class BookmarkTests : IAsyncLifetime
{
    private const string Routes = "/zorbel/app/bookmark/";

    private readonly MarksBench bench = new();

    private static PanelBookmarks Rows => BookMarkManager.instance.Rows;
    /// <summary>
    /// Sorted, so that comparing it says nothing about the order of the rows.
    /// </summary>
    private static string Names => string.Join(',', Rows.Of("BODY").Select(row => row.name).Order());

    public Task InitializeAsync() => Task.CompletedTask;

    public Task DisposeAsync() => bench.DisposeAsync().AsTask();

    /// <summary>
    /// A Chinese character goes by its reading, 心 being "xin" and so under X, and small letters go
    /// under the capital. What starts with no letter, or is empty, comes under "#".
    /// </summary>
    [Theory]
    [InlineData("心", "X")]
    [InlineData("arm", "A")]
    [InlineData("2026", "#")]
    [InlineData("", "#")]
    public void A_name_is_listed_under_its_first_letter(string name, string letter) => Assert.Equal(letter, PanelBookmarks.GroupKey(name));

    [Fact]
    public void Table_and_server_stay_in_step_and_a_silent_server_loses_nothing()
    {
        var first = Add("one");
        Add("two");
        bench.Run(Rows.DeleteDbMark(first));
        Assert.Equal(["two"], bench.Stored("bookmarks.json").Select(row => (string?)row["name"]));
        var second = Assert.Single(Rows.Of("BODY"));
        Assert.Empty(Rows.Of("OTHER"));
        // The row carries its picture as Base64 text, which must decode to an image 180 wide.
        Assert.Equal(180, Picture.Decode(Convert.FromBase64String(second.icon)).Width);

        // With the connection cut off, adding, renaming and deleting must each leave the list as
        // it was, so "two" is still its one row.
        bench.Server.Faults.Set(Routes, Fault.CutOff);
        bench.Run(Rows.AddOneBookmarkToDb());
        bench.Run(Rows.UpdateLocalBookmark(second, "other"));
        bench.Run(Rows.DeleteDbMark(second));
        Assert.Equal("two", Names);

        // That deletion did reach the server, which refuses a new name now, and to delete it the second time.
        bench.Server.Faults.Clear();
        // The first renaming is only started, so that the second runs while it may still be under
        // way. Both must have ended before the name is checked, or a late answer could still
        // change it.
        var earlier = Tick.StartTasklingInvoke(Rows.UpdateLocalBookmark(second, "other"));
        bench.Run(Rows.UpdateLocalBookmark(second, "another"));
        bench.Body.Scenes.WaitFor(() => earlier.IsDone);
        Assert.Equal("two", Names);
        // Although the server refuses, the row must go here, since it is already gone there.
        bench.Run(Rows.DeleteDbMark(second));
        Assert.Equal("", Names);
    }

    /// <summary>
    /// The first case takes the closing quote off the name, the second turns the opening brace of
    /// the record into a parenthesis.
    /// </summary>
    [Theory]
    [InlineData("\"two\"", "\"two")]
    [InlineData("  {\n    \"id\": \"", "  (\n    \"id\": \"")]
    public void One_damaged_byte_on_the_server_costs_one_bookmark(string right, string wrong)
    {
        var first = Add("one");
        Add("two");
        Add("three");
        var file = Path.Combine(bench.Server.Folder, "bookmarks.json");
        var text = File.ReadAllText(file).ReplaceLineEndings("\n");
        // Searches backwards from just behind "two", whose five characters include the quotes. So
        // it finds either the name itself or the start of the record it stands in, and not that of
        // "one" or "three".
        var place = text.LastIndexOf(right, text.IndexOf("\"two\"", StringComparison.Ordinal) + 5, StringComparison.Ordinal);
        File.WriteAllText(file, text[..place] + wrong + text[(place + right.Length)..]);

        // Deleting makes the server read the damaged file and write it anew. "one" goes because it
        // was asked for and "two" because of the damage, so "three" alone is left.
        bench.Run(Rows.DeleteDbMark(first));
        Assert.Equal(["three"], bench.Stored("bookmarks.json").Select(row => (string?)row["name"]));
        // The copy set aside still has "one", so it shows the content from before the deletion.
        Assert.Contains("\"one\"", File.ReadAllText(file + ".damaged"));
    }

    [Fact]
    public void The_list_knows_a_bookmark_by_its_number_and_keeps_what_it_cannot_fetch()
    {
        var (known, unknown) = (Add("Hunter's canal"), Add("new"));
        // The local table is made to differ from the server: one row has an outdated name and the
        // other is absent.
        var table = DbRepository<veva_bookmark>.OfUser();
        table.Update(known with { name = "old" });
        table.Delete(unknown);

        bench.Server.Faults.Set(Routes + "mark", Fault.WrongType);
        bench.Server.Faults.Set(Routes + "icon", Fault.Missing);
        bench.Run(Rows.GetBookmarkFromWeb(""));
        // The name is put right from the server's list, while the row keeps the mark and icon it
        // had. The other bookmark has neither here, so it is not listed yet.
        Assert.Equal(known, Assert.Single(Rows.Of("BODY")));

        bench.Server.Faults.Clear();
        // Fetching for another user must not bring in the bookmark that is still lacking. The
        // fetch after it, for the present user, does.
        bench.Run(Rows.GetBookmarkFromWeb("somebody else"));
        Assert.Single(Rows.Of("BODY"));
        bench.Run(Rows.GetBookmarkFromWeb(""));
        Assert.Equal([known, unknown], Rows.Of("BODY"));
    }

    [Fact]
    public void Everybody_finds_his_own_bookmarks_and_whoever_is_not_logged_in_those_from_before()
    {
        Add("nobody's");
        LogIn("anna");
        Add("hers");
        Assert.Equal("hers", Names);
        LogIn("ben");
        Add("his");
        LogIn("");
        Assert.Equal("nobody's", Names);
        LogIn("ben");
        Assert.Equal("his", Names);
        LogIn("");

        // The host names users for other requests too; the program may have ended since.
        bench.Body.Scenes.Command("GetToken", "anna");
        bench.Body.Scenes.Command("GetToken");
        Assert.Equal("", Names);
        LogIn("");
        Assert.Equal("nobody's", Names);

        // Hers are still coming when she has gone, and when his have come they would be there too.
        var isComing = false;
        // Stays true once a mark was asked for, whatever is requested afterwards.
        bench.Server.Asked += path => isComing |= path.EndsWith("mark");
        bench.Server.Faults.Set(Routes + "mark", Fault.Slow);
        // Name returns at once, whereas LogIn would wait for the fetch to end. The user has to
        // change while her bookmarks are still on their way.
        Name("anna");
        bench.Body.Scenes.WaitFor(() => isComing);
        Name("");
        LogIn("ben");
        Assert.Equal("his", Names);
    }

    [Fact]
    public void What_has_come_to_the_server_is_there_after_the_start_but_never_among_those_of_somebody_else()
    {
        var table = DbRepository<veva_bookmark>.OfUser();
        var (renamed, gone, own) = (Add("by a colleague"), Add("gone"), Add("own"));
        // Only the local table changes here, so the server still has the old name and the deleted
        // bookmark.
        table.Update(renamed with { name = "by me" });
        table.Delete(gone);
        // It grew out of the same one as another, so it has that one's time.
        bench.Run(Rows.AddBookmarkToWeb(own with { name = "a colleague's" }));
        var asked = new List<string>();
        bench.Server.Asked += asked.Add;

        FetchNews();
        // The server's state wins: "by me" is "by a colleague" again, "gone" is back and the new
        // one is there.
        Assert.Equal("a colleague's,by a colleague,gone,own", Names);
        // Marks are fetched only for the two rows that were absent here, "gone" and "a
        // colleague's". The second fetch asks for none, so the count stays at two.
        Assert.Equal(2, asked.Count(path => path.EndsWith("/mark")));
        FetchNews();
        Assert.Equal(2, asked.Count(path => path.EndsWith("/mark")));

        LogIn("anna");
        Add("hers");
        FetchNews();
        Assert.Equal("hers", Names);
        // The next run, before the host has named her.
        PublicData.instance!.UserToken = "";
        FetchNews();
        Assert.Equal("hers", Names);
        LogIn("ben");
        Assert.Equal("", Names);
    }

    [Fact]
    public void A_name_that_is_being_typed_stays_while_more_come_from_the_server_and_when_the_window_turns()
    {
        var gone = Add("a");
        Add("b");
        // Taken out of the table only, so that the next fetch brings it back while the other name
        // is being typed.
        DbRepository<veva_bookmark>.OfUser().Delete(gone);
        BookMarkManager.instance.Panel.OpenBookmarkUI();
        Shown<UiButton>("edit").Single().Click();
        Shown<UiInput>("nameText").Single().Text = "typed";

        Rows.FetchNews();
        bench.Body.Scenes.WaitFor(() => Names == "a,b");
        bench.Body.Rest();
        // Single also shows that the fetched row has not got a field of its own yet. It gets one
        // when the window has turned and the list is laid out again, and the typed text must
        // survive that too.
        Assert.Equal("typed", Shown<UiInput>("nameText").Single().Text);
        UIManager.IsHorizontal = !UIManager.IsHorizontal;
        bench.Body.Rest();
        Assert.Equal(["a", "typed"], Shown<UiInput>("nameText").Select(field => field.Text));
        Shown<UiButton>("done").Single().Click();
        bench.Body.Rest();
        // The typed name reaches the row with "done"; until then the list still said "b".
        Assert.Equal("a,typed", Names);
    }

    /// <summary>
    /// One case names a view that exists with a snapshot that can not be read, the other a view
    /// that does not exist.
    /// </summary>
    [Theory]
    [InlineData("BODY", "no snapshot")]
    [InlineData("GONE", "{}")]
    public void The_host_hears_the_end_of_a_bookmark_that_cannot_be_shown(string view, string snapshot)
    {
        bench.Body.Do("Arm Hide");
        BookMarkManager.instance.LoadBookmark(Json.Write(new BookmarkData { appid = view, mark_data = snapshot }));

        bench.Body.Scenes.WaitFor(() => bench.Body.Host.Names.Contains("LoadBookmarkCompleted"));
        // Goes on for a while after the first message, so that a second one would be counted.
        bench.Body.Rest();
        Assert.Single(bench.Body.Host.Names, name => name == "LoadBookmarkCompleted");
        Assert.EndsWith("-", bench.Body.Look("Arm"));
    }

    [Fact]
    public void Sharing_deletes_only_its_own_pictures()
    {
        var folder = PublicData.instance!.filePath;
        // Of these, one has another prefix and one is recent. "share1.png" alone is both a shared
        // picture and old, so it alone may go.
        string[] stay = ["mark1.png", "share2.png"];
        foreach (var name in stay.Append("share1.png")) File.WriteAllBytes(folder + name, []);
        // The other one may be on its way out of another window.
        foreach (var name in new[] { "mark1.png", "share1.png" }) File.SetLastWriteTimeUtc(folder + name, DateTime.UnixEpoch);

        ShareController.StartShot();

        bench.Body.Scenes.WaitFor(() => bench.Body.Host.Names.Contains("share"));
        var shared = Path.GetFileName((string)bench.Body.Host.Messages[^1]["data"]!["PicturePath"]!);
        // The picture just shared has a name of its own making, so it is taken from the message to
        // the host.
        Assert.Equal(stay.Append(shared).Order(), Directory.GetFiles(folder, "*.png").Select(Path.GetFileName).Order());
    }

    private IEnumerable<T> Shown<T>(string name) where T : UiObject =>
        UiSystem.Of(bench.Body.World).Pages.Descendants().OfType<T>().Where(node => node.IsShown && node.Name == name);

    private void Name(string user) => bench.Body.Scenes.Command("SendUserData", $"{{\"token\":\"{user}\"}}");

    private void FetchNews()
    {
        Rows.FetchNews();
        bench.Body.Scenes.WaitFor(() => !Rows.IsFetching);
    }

    /// <summary>
    /// Waits for the fetch that naming a user starts, so the rows are complete when it returns.
    /// </summary>
    private void LogIn(string user)
    {
        Name(user);
        bench.Body.Scenes.WaitFor(() => !Rows.IsFetching);
    }

    /// <summary>
    /// A new bookmark gets its name from the program, so it is renamed in a second step, as the
    /// last row of the list. The row is then looked up again, to return it as it is after renaming.
    /// Names must be unique within the user's list, or Single throws.
    /// </summary>
    private veva_bookmark Add(string name)
    {
        bench.Run(Rows.AddOneBookmarkToDb());
        bench.Run(Rows.UpdateLocalBookmark(Rows.Of("BODY")[^1], name));
        return Rows.Of("BODY").Single(row => row.name == name);
    }
}
