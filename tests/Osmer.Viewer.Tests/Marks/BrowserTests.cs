/*
 * Drives the panel of saved marks and bookmarks through its buttons and compares what is on show
 * with what the server has stored. Most tests save some marks, open a tab with Open, press buttons
 * by name or title with Click, and wait for the expected titles. Waiting runs the scenes, so the
 * answers of the server come in meanwhile. The server's faults stand for refusals and silence, and
 * its JSON files are rewritten where a state can not be reached through the panel. Bookmarks come
 * from three places: the marks, the bookmark panel's own rows and the host.
 */
using System.Runtime.CompilerServices;
using Newtonsoft.Json.Linq;
using Osmer.ContentServer;
using Osmer.Marks;
using Osmer.Ui;
using Osmer.Viewer.Leaving;
using Osmer.Viewer.Marks;
using Osmer.Viewer.Scene;
using Osmer.Viewer.Ui;

namespace Osmer.Viewer.Tests.Marks;

public sealed class BrowserTests : IAsyncLifetime
{
    private readonly MarksBench bench = new();

    /// <summary>
    /// Read from the visible cards at each use, in the order of the tree, so comparing it checks
    /// the order as well as the content.
    /// </summary>
    private string[] Titles => [.. Shown<UiButton>("Open").Select(card => card.Title)];

    /// <summary>
    /// In the same order as Titles, so the two can be compared place by place.
    /// </summary>
    private bool[] Ticks => [.. Shown<UiButton>("Select").Select(tick => tick.Selected)];

    public Task InitializeAsync()
    {
        var library = Directory.CreateDirectory(Path.Combine(bench.Server.StoredFiles, "zentor/320")).FullName;
        // Gives the panel a library tab named "A", which a test below uses to leave the list of
        // bookmarks.
        File.WriteAllText(Path.Combine(library, "ZentorModel.json"), """{"List":[{"fy_name":"A","type_name":"a","model_name":"m"}]}""");
        Content.LanguageFiles.Write(Path.Combine(UiFolder.Find(), "../languages"), "languages", Path.Combine(ViewerContext.Current.Files.Packaged, "LanguageConfig"));
        MultiLanguageSystem.Instance.SetLanguage("en");
        // Chinese is the language the tests start in, and many of the titles they press or wait
        // for are in it.
        MultiLanguageSystem.Instance.SetLanguage("cn");
        return Task.CompletedTask;
    }

    public Task DisposeAsync() => bench.DisposeAsync().AsTask();

    [Fact]
    public void A_library_that_is_long_in_coming_is_told_of()
    {
        // The library never answers, so the message that it is being loaded has to appear without
        // an answer.
        bench.Server.Faults.Set("/zentor/", Fault.Silent);
        bench.Body.Scenes.Viewer.WaitsForAnswers = false;
        RightMainController.Instance.ShowPanel();
        bench.Body.Scenes.WaitFor(() => bench.Body.Scenes.Viewer.Log.Contains("正在加载模型库…"));
    }

    [Fact]
    public void No_list_stands_empty_without_a_word_while_the_server_is_silent()
    {
        bench.Server.Faults.Set("/somatrix/app/marker/allPageList", Fault.Silent);
        bench.Server.Faults.Set("/zentor/230/", Fault.Silent);
        bench.Body.Scenes.Viewer.WaitsForAnswers = false;
        RightMainController.Instance.ShowPanel();
        Click(MarkKinds.Bookmark);
        WaitForWord();
        RightMainController.Instance.HidePanel();
        // The word must be gone before the other panel opens, or the one left over would satisfy
        // the second wait.
        bench.Body.Scenes.WaitFor(() => !Shown<UiText>().Any(IsWord));
        Viewer.Ui.Stack.UIManager.Instance.PushPanel(Viewer.Ui.Stack.UIPanelType.ChangeView_PC);
        WaitForWord();

        void WaitForWord() => bench.Body.Scenes.WaitFor(() => Shown<UiText>().Any(IsWord));
        static bool IsWord(UiText text) => text.Text == "正在读取…";
    }

    [Theory]
    [InlineData(MarkKinds.Bookmark)]
    [InlineData(MarkKinds.Labels)]
    public void A_list_of_several_pages_has_all_once_also_while_some_come_and_go_and_says_when_it_lacks_some(string kind)
    {
        const string List = "/somatrix/app/marker/allPageList";
        Save("0", kind);
        // Serves as the pattern for the stored marks, so they have all the fields that a saved one
        // has.
        var saved = bench.Stored("marks.json")[0];
        string[] titles = [];
        Store(Enumerable.Range(0, 230).Select(number => $"{number}"));

        // One action is taken for each request for a page. Here the second request makes the
        // server refuse from then on, so just the first hundred of 230 are listed, 229 down to
        // 130, with a word about the missing ones.
        Queue<Action> pages = new([() => { }, () => bench.Server.Faults.Set(List, Fault.Missing)]);
        bench.Server.Asked += path =>
        {
            // Once the actions are used up, requests go through without changing anything more.
            if (path == List && pages.TryDequeue(out var meanwhile)) meanwhile();
        };
        Open(kind, [.. Enumerable.Reverse(titles).Take(100)]);
        bench.Body.Scenes.WaitFor(TellsOfMissing);

        bench.Server.Faults.Clear();
        // Removing 200 moves what follows up by one: a second page counted from 100 would then
        // start at 128 and pass over 129. Adding "new" moves everything down, so one could come
        // twice. Without changes three requests would do for 230 marks; five have to be made
        // before the wait can end.
        pages = new([() => { }, () => Store(titles.Where(title => title != "200")), () => { }, () => { }, () => Store(titles.Append("new"))]);
        Click(kind);
        // The lambda reads titles anew each time, so it compares with the file as it was last
        // written.
        bench.Body.Scenes.WaitFor(() => pages.Count == 0 && Titles.SequenceEqual(Enumerable.Reverse(titles)));
        Assert.False(TellsOfMissing());

        bool TellsOfMissing() => Shown<UiText>().Any(text => text.Text.StartsWith("连不上服务器", StringComparison.Ordinal));
        void Store(IEnumerable<string> stored)
        {
            titles = [.. stored];
            // Each mark gets its own number, since copies of the pattern would otherwise share
            // one.
            File.WriteAllText(Path.Combine(bench.Server.Folder, "marks.json"), new JArray(titles.Select(title => new JObject(saved) { ["title"] = title, ["mkNo"] = title })).ToString());
        }
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Of_a_list_that_nobody_sees_any_more_no_further_page_is_asked_for(bool isClosed)
    {
        Save("0", MarkKinds.Bookmark);
        var saved = bench.Stored("marks.json")[0];
        // So many that the list is far from complete when it is left.
        File.WriteAllText(Path.Combine(bench.Server.Folder, "marks.json"), new JArray(Enumerable.Range(0, 3000).Select(number => new JObject(saved) { ["mkNo"] = $"{number}" })).ToString());
        var asked = 0;
        bench.Server.Asked += path => asked += path == "/somatrix/app/marker/allPageList" ? 1 : 0;
        RightMainController.Instance.ShowPanel();
        Click("A");
        // Pressed directly, because Click lets twenty frames pass, in which further pages could be
        // fetched.
        Shown<UiButton>(MarkKinds.Bookmark).Single().Click();
        bench.Body.Scenes.WaitFor(() => asked > 0);

        if (isClosed) RightMainController.Instance.HidePanel();
        else Shown<UiButton>("A").Single().Click();
        var before = asked;
        bench.Body.Scenes.Viewer.Frames(100);
        // One more request is allowed, as it may have been on its way when the list was left.
        Assert.InRange(asked, before, before + 1);
    }

    [Fact]
    public void Only_the_bookmarks_whose_ticks_are_seen_are_deleted()
    {
        // The tab for bookmarks lists three kinds here: none, drawings and bookmarks.
        foreach (var (title, kind) in new[] { ("a", ""), ("b", MarkKinds.Drawing), ("c", MarkKinds.Bookmark), ("d", MarkKinds.Bookmark) }) Save(title, kind);
        Open(MarkKinds.Bookmark, "d", "c", "b", "a");
        // The tick on "d" is given up with Cancel and must not count in the second round. There
        // "b" is pressed twice, which takes its tick off again, so "a" and "c" are deleted.
        Click("deleteBtn", "d", "Cancel", "deleteBtn", "a", "b", "c", "b", "Confir");

        WaitForTitles("d", "b");
        Assert.Equal(["b", "d"], bench.Stored("marks.json").Select(mark => (string)mark["title"]!));
        Click("Order", "名称A-Z");
        Assert.Equal(["b", "d"], Titles);
    }

    [Fact]
    public void Ticks_stay_in_another_order_and_when_the_server_refuses_and_then_nothing_is_deleted()
    {
        Save("a", MarkKinds.Bookmark);
        Save("b", MarkKinds.Bookmark);
        // This one is kept by the bookmark panel and not among the marks, so deleting it takes a
        // different request.
        var panel = AddToPanel();
        Open(MarkKinds.Bookmark, "b", "a", panel);
        Click("deleteBtn", "a", panel, "Order", "名称A-Z");
        // All but "b" were ticked, and the ticks must have moved along with their titles.
        Assert.Equal([.. Titles.Select(title => title != "b")], Ticks);
        MultiLanguageSystem.Instance.SetLanguage("en");
        // Waits until the button has its English title, so the ticks are checked after the panel
        // has followed the language.
        bench.Body.Scenes.WaitFor(() => Shown<UiButton>("Confir").Any(button => button is { Title: "Delete ticked", Enabled: true }));
        Assert.Equal([.. Titles.Select(title => title != "b")], Ticks);
        MultiLanguageSystem.Instance.SetLanguage("cn");

        bench.Server.Faults.Set("/somatrix/app/marker/batchDelete", Fault.Missing);
        Click("Confir");
        bench.Body.Scenes.WaitFor(() => Shown<UiText>().Any(text => text.Text.StartsWith("操作没有成功", StringComparison.Ordinal)));
        // When the marks can not be deleted, the panel's own bookmark must stay too, although its
        // server would have accepted.
        Assert.Equal(3, Titles.Length);
        Assert.Single(BookMarkManager.instance.Rows.Own);
        bench.Server.Faults.Clear();
        Click("deleteBtn");
        Assert.Equal([.. Titles.Select(title => title != "b")], Ticks);
        // Now the other request fails: the mark "a" is deleted and the panel's bookmark remains.
        bench.Server.Faults.Set("/zorbel/app/bookmark/delete", Fault.Missing);
        Click("Confir");
        bench.Body.Scenes.WaitFor(() => Titles.Length == 2 && !Titles.Contains("a"));
        bench.Server.Faults.Clear();
        // The remaining one is ticked afresh, and with the server answering again it goes as well.
        Click("deleteBtn", panel, "Confir");
        WaitForTitles("b");
    }

    [Fact]
    public void Filter_order_and_kind_give_their_lists_and_the_kind_leaves_the_bookmarks_alone()
    {
        Save("足", labels: "下肢,骨骼");
        Save("手", labels: "上肢");
        Save("髋", labels: "下肢");
        Save("膝", MarkKinds.Bookmark, "下肢");
        // Without a chosen order the newest comes first.
        Open(MarkKinds.Labels, "髋", "手", "足");
        Click("BodyParts", "下肢", "Confir");
        WaitForTitles("髋", "足");
        Click("Order", "名称Z-A");
        // Names are ordered by their reading: 足 is "zu" and 髋 is "kuan", so Z to A puts 足 first.
        Assert.Equal(["足", "髋"], Titles);

        // Of several buttons Click takes the last, so this collects 髋.
        Click("Collect");
        bench.Body.Scenes.WaitFor(() => Shown<UiButton>("Collect").Last().Title == "1");
        RightMainController.Instance.HidePanel();
        // Filter and order outlast the closing of the panel: 手 is still left out and 足 still comes
        // first.
        Open(MarkKinds.Labels, "足", "髋");
        Click("Kind", "收藏标记");
        WaitForTitles("髋");
        Click(MarkKinds.Bookmark);
        // The bookmark was not collected, yet it is listed while the kind is set to collected
        // marks.
        WaitForTitles("膝");
    }

    [Fact]
    public void Row_and_server_agree_on_copying_publishing_and_deleting_and_a_refusal_changes_nothing()
    {
        ViewerContext.Current.Servers = ServerAddresses.At(bench.Server.Address);
        Save("b");
        Open(MarkKinds.Labels, "b");
        Click("ButtonV", "ButtonI");
        // The question has the title in angle brackets, which for "b" looks like the tag for bold
        // text. It must still be there when the markup is stripped; the word joiners are taken out
        // before comparing.
        Assert.Contains("<b>", TextMarkup.Strip(Shown<UiText>("Text").Last().Text).Replace("\u2060", ""));
        Click("Confire");
        WaitForTitles("b", "b");

        // The last row is the older one, which is stored first. Its state becomes "0", under
        // review, while the copy keeps "3".
        Click("ButtonV", "ButtonIV", "Confire");
        bench.Body.Scenes.WaitFor(() => Shown<UiText>("Discrib").Any(state => state.Text == "正在审核"));
        Assert.Equal(["0", "3"], bench.Stored("marks.json").Select(mark => (string)mark["pubState"]!));
        // Under review, deleting is the one action left.
        Assert.Equal([false, false, true, false], new[] { "I", "II", "III", "IV" }.Select(name => Shown<UiButton>("Button" + name).Last().Enabled));

        bench.Server.Faults.Set("/somatrix/app/markercollect", Fault.Missing);
        Click("Collect");
        // The button may change at once, but must go back when the server has refused.
        bench.Body.Scenes.WaitFor(() => !Shown<UiButton>("Collect").Last().Selected);
        Click("ButtonIII", "Confire");
        WaitForTitles("b");
        // The state tells which of the two was deleted: the one left is the copy.
        Assert.Equal("3", (string?)Assert.Single(bench.Stored("marks.json"))["pubState"]);
    }

    /// <summary>
    /// If the open mark "a" was deleted, saving adds it after "b". If "b" was deleted, saving
    /// overwrites "a", and no second one appears.
    /// </summary>
    [Theory]
    [InlineData("a", "b", "b a")]
    [InlineData("b", "a", "a")]
    public void What_was_deleted_while_it_is_open_is_saved_as_a_new_one(string deleted, string left, string stored)
    {
        Save("a", MarkKinds.Bookmark);
        Save("b", MarkKinds.Bookmark);
        // Made from the first stored mark, "a", so that it carries the number the server knows it
        // by.
        var shown = new MarkerEntity { mkNo = (string?)bench.Stored("marks.json")[0]["mkNo"], title = "a" };
        Open(MarkKinds.Bookmark, "b", "a");
        Click("deleteBtn", deleted, "Confir");
        WaitForTitles(left);
        RightMainController.Instance.HidePanel();
        // Makes this the open mark, to which the next saving belongs.
        ViewSaving.SaveAllBack(null, shown);
        Assert.True(bench.Save("a", "note"));
        Assert.Equal(stored, string.Join(' ', bench.Stored("marks.json").Select(mark => mark["title"])));
    }

    [Fact]
    public void Where_nobody_reviews_nothing_is_published_and_what_was_sent_for_review_is_free_again()
    {
        Save("waiting");
        // Puts the mark under review directly in the file. The text must match the server's
        // spacing exactly, or nothing is replaced.
        File.WriteAllText(Path.Combine(bench.Server.Folder, "marks.json"), File.ReadAllText(Path.Combine(bench.Server.Folder, "marks.json")).Replace("\"pubState\": \"3\"", "\"pubState\": \"0\""));
        Open(MarkKinds.Labels, "waiting");
        Click("ButtonV");
        // Copying and deleting are free, unlike for a mark under review where reviewers exist;
        // publishing is not offered.
        Assert.Equal([true, true, true, false], new[] { "I", "II", "III", "IV" }.Select(name => Shown<UiButton>("Button" + name).Last().Enabled));
        Assert.DoesNotContain(Shown<UiText>("Discrib"), state => state.Text.Length > 0);
    }

    [Fact]
    public void Of_other_users_only_published_marks_are_listed_and_collected_numbers_are_compared_whole()
    {
        // All three belong to somebody else, and "7" is in the state of a mark that was just
        // saved, not in that of a published one.
        File.WriteAllText(Path.Combine(bench.Server.Folder, "marks.json"), new JArray(new[] { ("12", "1"), ("112", "1"), ("7", "3") }.Select(mark =>
            new JObject { ["mkNo"] = mark.Item1, ["title"] = mark.Item1, ["pubState"] = mark.Item2, ["mbId"] = "other", ["btnType"] = MarkKinds.Labels })).ToString());
        // The user has no marks of his own, so the list starts empty until the kind is changed.
        Open(MarkKinds.Labels);
        Click("Kind", "所有标记");
        WaitForTitles("112", "12");
        Shown<UiButton>("Collect").First().Click();
        bench.Body.Scenes.WaitFor(() => Shown<UiButton>("Collect").First().Title == "1");

        Click(MarkKinds.Labels);
        WaitForTitles("112", "12");
        // "112" was collected, and its number contains "12". Listed again, "12" must not appear as
        // collected because of that.
        Assert.Equal([true, false], Shown<UiButton>("Collect").Select(toggle => toggle.Selected));
    }

    [Fact]
    public void A_published_mark_can_not_be_deleted_by_its_owner()
    {
        Save("private");
        Save("published");
        var marks = new JArray(bench.Stored("marks.json"));
        marks[1]["pubState"] = "1";
        File.WriteAllText(Path.Combine(bench.Server.Folder, "marks.json"), marks.ToString());
        Open(MarkKinds.Labels, "published", "private");
        // The buttons are gathered before the first is pressed, because pressing changes the tree
        // that the query walks through.
        foreach (var more in Shown<UiButton>("ButtonV").ToList()) more.Click();

        // The newest comes first, so the first value belongs to the published mark.
        Assert.Equal([false, true], Shown<UiButton>("ButtonIII").Select(delete => delete.Enabled));
    }

    [Fact]
    public void A_question_about_a_mark_follows_the_language_and_its_answer_still_counts()
    {
        Save("a");
        Save("b");
        Open(MarkKinds.Labels, "b", "a");
        Click("ButtonV", "ButtonIII");
        // The question about "a", the last row, is open while the language changes. It must be
        // worded anew and still delete that mark when confirmed.
        bench.Body.Scenes.Command("SetLanguage", "en");
        bench.Body.Rest();
        Assert.Contains(Shown<UiText>(), text => text.Text.StartsWith("Delete [danger]", StringComparison.Ordinal));
        Click("Confire");
        WaitForTitles("b");
    }

    [Fact]
    public void Bookmarks_of_a_view_without_a_scene_are_listed_opened_and_deleted_with_the_others()
    {
        Save("a", MarkKinds.Bookmark);
        Open(MarkKinds.Bookmark, "a", AddToPanel());
        Click("deleteBtn", BookMarkManager.instance.Rows.Own[0].name, "Confir");
        WaitForTitles("a");
        // The list may lose the row before the server has answered, so the file is waited for
        // separately.
        bench.Body.Scenes.WaitFor(() => bench.Stored("bookmarks.json").Count == 0);

        RightMainController.Instance.HidePanel();
        var isAsked = false;
        ViewSwitch.Current.Asked += () => isAsked = true;
        var kept = AddToPanel();
        Open(MarkKinds.Bookmark, "a", kept);
        // Stands for unsaved work that ends once the switch of the view is asked for. Opening the
        // bookmark must therefore first put the question, and the switch may come only after the
        // answer to leave.
        UnsavedWork.Current.Add(new WorkKind(_ => !isAsked));
        Click(kept);
        Assert.False(isAsked);
        Click(Tell.Text(Answers.Leave));
        bench.Body.Scenes.WaitFor(() => isAsked);
    }

    [Fact]
    public void What_a_phone_has_saved_is_listed_opened_and_deleted_with_the_others()
    {
        var host = new Host();
        ViewerContext.Current.Neighbours.HostBookmarks = host;
        // These two have no name given, so they are listed under their date and time.
        foreach (var day in new[] { 1, 3 }) host.Kept.Add(JObject.FromObject(BookmarkData.Make(new(2020, 1, day, 8, 5, 0), 7, PublicData.instance!.filePath, ShotManager.instance.SaveShot())));
        Save("a", MarkKinds.Bookmark);
        // "a" was saved just now and so precedes those from 2020.
        Open(MarkKinds.Bookmark, "a", "2020-01-03 08:05", "2020-01-01 08:05");
        Click("deleteBtn", "2020-01-03 08:05", "Confir");
        WaitForTitles("a", "2020-01-01 08:05");
        // The deletion must have reached the host's own list, not just the one on show.
        Assert.Single(host.Kept);

        var isAsked = false;
        ViewSwitch.Current.Asked += () => isAsked = true;
        Click("2020-01-01 08:05");
        bench.Body.Scenes.WaitFor(() => isAsked);
        // Opening a bookmark also closes the list.
        Assert.Empty(Titles);
    }

    [Fact]
    public void A_list_of_bookmarks_that_was_left_is_forgotten()
    {
        var list = OpenAndLeave();
        bench.Body.Rest();
#pragma warning disable RS0030 // It finds what still holds the list.
        GC.Collect();
#pragma warning restore RS0030
        Assert.False(list.IsAlive);
    }

    /// <summary>By itself, so that no local of the test still holds the list.</summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    private WeakReference OpenAndLeave()
    {
        Save("a", MarkKinds.Bookmark);
        Open(MarkKinds.Bookmark, "a");
        // Takes the last visible component that has a "Server" controller and refers to it weakly,
        // so the reference does not keep it alive.
        var list = new WeakReference(Shown<UiComponent>().Last(part => part.GetController("Server") is not null));
        Click(MarkKinds.Labels);
        return list;
    }

    /// <summary>
    /// The program chooses the name, so it is returned for the tests to press. There must be no
    /// other own bookmark at the time, or Single fails.
    /// </summary>
    private string AddToPanel()
    {
        bench.Run(BookMarkManager.instance.Rows.AddOneBookmarkToDb());
        return Assert.Single(BookMarkManager.instance.Rows.Own).name;
    }

    private void Save(string title, string kind = MarkKinds.Labels, string labels = "")
    {
        var saved = new LabelDaoImpl().saveLabel(new MarkerEntity { title = title, btnType = kind, labels = labels });
        bench.Body.Scenes.WaitFor(() => saved.IsCompleted);
    }

    /// <summary>
    /// The titles must be those on show, in order, before the test goes on.
    /// </summary>
    private void Open(string tab, params string[] titles)
    {
        RightMainController.Instance.ShowPanel();
        Click(tab);
        WaitForTitles(titles);
    }

    private void WaitForTitles(params string[] titles) => bench.Body.Scenes.WaitFor(() => Titles.SequenceEqual(titles));

    private IEnumerable<T> Shown<T>(string? name = null) where T : UiObject =>
        bench.Ui.Panels.Root.Descendants().OfType<T>().Where(node => node.IsShown && (name is null || node.Name == name));

    /// <summary>Each by its name or title; of several the last.</summary>
    private void Click(params string[] buttons)
    {
        foreach (var name in buttons)
        {
            UiButton? Find() => Shown<UiButton>().LastOrDefault(button => button.Name == name || button.Title == name);
            bench.Body.Scenes.WaitFor(() => Find() is not null);
            // Looked up again, since the tree may have been rebuilt while waiting. The frames
            // afterwards let the effect of one button show before the next is searched.
            Find()!.Click();
            bench.Body.Scenes.Viewer.Frames(20);
        }
    }
    /// <summary>
    /// Plays the phone's side. Remove finds an entry by identity, so the list has to hand back the
    /// very object it got from All.
    /// </summary>
    private sealed class Host : IHostBookmarks
    {
        public List<JObject> Kept { get; } = [];

        public IReadOnlyList<JObject> All => Kept;

        public void Remove(JObject bookmark) => Kept.Remove(bookmark);
    }
}
