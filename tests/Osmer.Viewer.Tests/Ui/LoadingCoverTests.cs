/*
 * Checks the loading cover through the texts it leaves on the screen and through
 * ProductLoadingManager's flags. Each test sends progress to the cover with Show or Hide, runs
 * frames where something has to fade or fall due, and compares Status or the whole of the texts.
 * xUnit makes a new instance for each case, so the fixture, built with its cover, starts afresh
 * and Dispose ends it. Within a test the order of the Show calls matters, because the cover
 * remembers how far its rod has come until a new wait begins.
 */
using Osmer.Viewer.Scene;
using Osmer.Viewer.Ui;

namespace Osmer.Viewer.Tests.Ui;

public sealed class LoadingCoverTests : IDisposable
{
    private readonly InterfaceFixture bench = new(hasCover: true);

    public void Dispose() => bench.Dispose();

    /// <summary>
    /// Percentages are cut, not rounded, so 0.999 reads 99%. Downloading fills only the first nine
    /// tenths, so a finished download reads 90%. A failure shows a button in place of the
    /// percentage and must bear NaN or -1 as progress. The wait shown first at 20% must not hold
    /// the rod up: INIT at 0 still reads 0%.
    /// </summary>
    [Theory]
    [InlineData(0f, LOAD_STATE.INIT, "正在准备内容|0%")]
    [InlineData(0.5f, LOAD_STATE.LOADING, "正在加载模型|50%")]
    [InlineData(0.999f, LOAD_STATE.LOADING, "正在加载模型|99%")]
    [InlineData(1f, LOAD_STATE.LOADING, "加载完成|100%")]
    [InlineData(1f, LOAD_STATE.DOWNLOADING, "下载完成|90%")]
    [InlineData(float.NaN, LOAD_STATE.DOWNLOADERROR2, "网络已断开，请检查网络后重试。|继续")]
    [InlineData(-1f, LOAD_STATE.LOADERROR, "请稍候|继续")]
    [InlineData(1f, LOAD_STATE.NULL, "")]
    public void The_cover_tells_what_is_going_on_and_how_far_it_is(float percent, LOAD_STATE state, string expected)
    {
        Show(0.2f, LOAD_STATE.WAIT);
        Show(percent, state);
        Assert.Equal(expected, Status);
    }

    /// <summary>
    /// After a wait the rod only grows. INIT at 0.1 keeps it at 10% when loading reports 0.07; a
    /// download at 0.8 counts as 0.8 × 0.9 = 72% and outlasts loading at 0.25. Only the next WAIT
    /// lets it fall, so that 0.5 then reads 50%.
    /// </summary>
    [Fact]
    public void One_wait_fills_the_rod_once()
    {
        Show(0f, LOAD_STATE.WAIT);
        Show(0.1f, LOAD_STATE.INIT);
        Show(0f, LOAD_STATE.INIT);
        Show(0.07f, LOAD_STATE.LOADING);
        Assert.Equal("正在加载模型|10%", Status);
        Show(0.8f, LOAD_STATE.DOWNLOADING);
        Show(0.25f, LOAD_STATE.LOADING);
        Assert.Equal("正在加载模型|72%", Status);
        Show(0f, LOAD_STATE.WAIT);
        Show(0.5f, LOAD_STATE.LOADING);
        Assert.Equal("正在加载模型|50%", Status);
        Show(0f, LOAD_STATE.WAIT);
        Assert.Equal("请稍候|0%", Status);
    }

    [Fact]
    public void It_stands_in_one_layout_follows_the_language_and_fades_away()
    {
        Show(0.2f, LOAD_STATE.WAIT, isLandscape: false);
        Show(0.2f, LOAD_STATE.WAIT);
        MultiLanguageSystem.Instance.SetLanguage("en");
        Assert.Equal("Human anatomy|206 bones,\nover 600 muscles|Each has a name, and a use.|One moment|20%", bench.Texts);

        // The 1 passed along with hiding must not reach the rod: the fading cover still reads 20%,
        // yet it already lets the pointer through.
        bench.Viewer.Context.Neighbours.LoadingCover.SetProgressPanelState(true, false, 1, LOAD_STATE.NULL, false);
        Assert.Equal("One moment|20%", Status);
        Assert.Null(bench.Ui.Pointers.ControlUnder());
        bench.Viewer.Frames(30);
        Assert.Equal("", bench.Texts);
        // Shown again after a fade, the cover has to outlast another 30 frames, so no remainder of
        // the old fade may take it away.
        Show(0.3f, LOAD_STATE.LOADING);
        bench.Viewer.Frames(30);
        Assert.Equal("Loading models|30%", Status);

        SystemManager.DispatchGameHome();
        // Going home clears the message and the percentage, while the sayings stay.
        Assert.Equal("", Status);
        Assert.NotEqual("", bench.Texts);
    }

    /// <summary>
    /// With a view already loaded, the cover holds back for a while: after 20 frames the body is
    /// still visible, after 30 it is hidden.
    /// </summary>
    [Fact]
    public void A_view_that_comes_in_a_moment_is_not_covered()
    {
        bench.Scenes.WaitFor(() => bench.Scenes.Loader.ReadyCount > 0);
        bench.Scenes.Add("A", AddScentType.Overlay);
        bench.Scenes.Settle();
        Hide();
        Show(0f, LOAD_STATE.WAIT);
        bench.Viewer.Frames(20);
        Assert.False(ProductLoadingManager.Instance.HidesBody);
        bench.Viewer.Frames(10);
        Assert.True(ProductLoadingManager.Instance.HidesBody);
    }

    /// <summary>
    /// Here no Show is called; the HomeBack command alone brings the cover, later than 20 frames
    /// and by 120 at the latest, whether one view was open or two.
    /// </summary>
    [Theory]
    [InlineData("A")]
    [InlineData("A", "B")]
    public void At_home_the_cover_comes_when_the_host_has_had_its_time_and_stays(params string[] views)
    {
        bench.Scenes.WaitFor(() => bench.Scenes.Loader.ReadyCount > 0);
        foreach (var view in views)
        {
            bench.Scenes.Add(view, AddScentType.Overlay);
            bench.Scenes.Settle();
        }

        Hide();
        bench.Scenes.Command("HomeBack");
        bench.Viewer.Frames(20);
        Assert.False(ProductLoadingManager.Instance.HidesBody);
        bench.Viewer.Frames(100);
        Assert.True(ProductLoadingManager.Instance.HidesBody);
        Assert.Equal("", Status);
    }

    /// <summary>
    /// A failure stays until its button is clicked. Afterwards neither the message nor the 40%
    /// carries over, so the next loading reads 10%.
    /// </summary>
    [Fact]
    public void What_went_wrong_is_read_and_left_behind()
    {
        Show(0.4f, LOAD_STATE.LOADERROR);
        bench.Viewer.Frames(60);
        Assert.Equal("有结构无法加载，请重试。|继续", Status);
        bench.Click("GoOn");
        bench.Viewer.Frames(30);
        Assert.Equal("", bench.Texts);
        Show(0.1f, LOAD_STATE.LOADING);
        Assert.Equal("正在加载模型|10%", Status);
    }

    [Fact]
    public void It_makes_way_for_the_question_on_a_disk_without_room_for_the_content()
    {
        Show(0f, LOAD_STATE.INIT);
        bench.Viewer.Context.Neighbours.Ui.AskToRetry("磁盘已满", () => { });
        bench.Viewer.Frames(30);
        Assert.False(ProductLoadingManager.Instance.IsShown);
        Assert.Contains("磁盘已满", bench.Texts);
    }

    [Fact]
    public void While_the_screen_is_recorded_nothing_covers_it()
    {
        ProductLoadingManager.Instance.CurrentLoadingStyle = LoadingStyle.None;
        Show(0.2f, LOAD_STATE.WAIT);
        Assert.Equal("", bench.Texts);
        ProductLoadingManager.Instance.CurrentLoadingStyle = LoadingStyle.Default;
        Show(0.2f, LOAD_STATE.WAIT);
        Assert.NotEqual("", bench.Texts);
    }

    [Theory]
    [InlineData("""{"data":[{"maintitle":"一","subtitle":"二"}]}""", "一|二")]
    [InlineData("""{"data":[]}""", "二百零六块骨，\n六百多块肌肉|每一块都有名字，也都有用处。")]
    [InlineData("<html>", "二百零六块骨，\n六百多块肌肉|每一块都有名字，也都有用处。")]
    public async Task The_servers_sayings_stand_on_the_next_cover(string answer, string expected)
    {
        var shipped = Path.Combine(bench.Viewer.Context.Files.Packaged, "title");
        Directory.CreateDirectory(shipped);
        File.WriteAllText(Path.Combine(shipped, "kwtm_titles.json"), answer);
        await using var server = new ContentServer.Server(Path.Combine(bench.Viewer.Context.Files.Data, "server"), shipped: bench.Viewer.Context.Files.Packaged);
        bench.Viewer.Context.Servers = ServerAddresses.Within(server.Address, server.Client);

        var cover = bench.Viewer.Context.Neighbours.LoadingCover;
        cover.SetProgressPanelState(true, true, 0, LOAD_STATE.WAIT, true);
        var own = bench.Texts;
        // The test's own request for the same address shows when the server has had time to
        // answer.
        var isAnswered = WebLink.Current.Get(NetInterface.TjTitles);
        Waiting.Until(() =>
        {
            bench.Viewer.Frames();
            // An answer that arrives while a cover is up must not change its words; only the next
            // cover may show them, hence the hiding and showing in each round.
            Assert.Equal(own, bench.Texts);
            cover.SetProgressPanelState(true, false, 1, LOAD_STATE.NULL, false);
            bench.Viewer.Frames(30);
            cover.SetProgressPanelState(true, true, 0, LOAD_STATE.WAIT, true);
            own = bench.Texts;
            // A logged LoadTjTitle line also ends the wait, so the assertion below still has to
            // check the words. An empty list and a page that is not JSON both leave the built-in
            // sayings.
            return isAnswered.IsCompleted && (own.Contains(expected) || bench.Viewer.Log.Exists(line => line.StartsWith("LoadTjTitle")));
        });
        Assert.Contains(expected, bench.Texts);
    }

    /// <summary>
    /// The first three texts are the heading and the two sayings. The result is also empty when
    /// there is no cover at all, so tests that need the difference look at bench.Texts or HidesBody
    /// too.
    /// </summary>
    private string Status => string.Join('|', bench.Texts.Split('|').Skip(3));

    /// <summary>
    /// Runs 30 frames so that the fade is over before the test goes on.
    /// </summary>
    private void Hide()
    {
        bench.Viewer.Context.Neighbours.LoadingCover.SetProgressPanelState(true, false, 1, LOAD_STATE.NULL, false);
        bench.Viewer.Frames(30);
    }

    private void Show(float percent, LOAD_STATE state, bool isLandscape = true) =>
        bench.Viewer.Context.Neighbours.LoadingCover.SetProgressPanelState(isLandscape, true, percent, state, false);
}
