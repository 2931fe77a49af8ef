/*
 * Checks the way from a scanned card to the view it opens: first through relations in the local
 * database, then through the server, whose answers are stored for later scans. InitializeAsync
 * prepares both language databases and the server's cards.json, and counts the requests in a
 * shared field. Scan clears the host's messages and starts scanning, after which a test waits for
 * the message that reports success or sends the user back.
 */
using Osmer.AugmentedReality;
using Osmer.Viewer.Tests.Marks;

namespace Osmer.Viewer.Tests.AugmentedReality;

public sealed class ScanningTests : IAsyncLifetime
{
    private readonly MarksBench bench = new();
    private int requests;

    private TestHost Host => bench.Body.Host;

    private static UserInfo Prompts => ARControll.instance._ClodeARCamera.UserInfo;

    public Task InitializeAsync()
    {
        var database = DBUtils._DBInstance();
        database.ExecuteQuery($"create table if not exists veva_noun_relation (relationNo text, nounNo text, is_delete text, update_time text)");
        database.ExecuteQuery($"insert into veva_noun_relation (nounNo, relationNo, is_delete) values ('OWN', 'BODY', 'n'), ('STALE', 'GONE', 'n')");
        // NEW exists locally but is marked deleted, so it does not spare the scan a request.
        database.ExecuteQuery($"insert into veva_noun (id, nounNo, nounName, is_delete) values (77, 'NEW', 'old', 'y')");
        database.CloseAllDB();
        // Copied only after the rows are written and the database is closed, so that both
        // languages start with the same content.
        File.Copy(PublicData.instance!.dbPath, ContentDatabases.EnglishTwin(PublicData.instance.dbPath), overwrite: true);
        File.WriteAllText(Path.Combine(bench.Server.Folder, "cards.json"), """
            [{"nounNo": "A&B", "relationNo": "HOP"}, {"nounNo": "HOP", "relationNo": "NEW"}, {"nounNo": "NEW", "nounName": "new", "sceneType": "MODELS"},
             {"nounNo": "ROUND", "relationNo": "ABOUT"}, {"nounNo": "ABOUT", "relationNo": "ROUND"}]
            """);
        // Requests may arrive on another thread, hence the interlocked count.
        bench.Server.Asked += _ => Interlocked.Increment(ref requests);
        return Task.CompletedTask;
    }

    public async Task DisposeAsync() => await bench.DisposeAsync();

    [Theory]
    [InlineData("BO DY (2)", "BODY", 0, 0)]
    [InlineData("OWN", "BODY", 0, 0)]
    [InlineData("STALE", null, 0, 0)]
    [InlineData("A&B", "NEW", 3, 0)]
    [InlineData("ROUND", null, 2, 2)]
    [InlineData("UNKNOWN", null, 1, 1)]
    public void A_card_gives_its_view_and_what_the_server_told_is_kept_in_both_languages(string card, string? view, int asksAtFirst, int asksAgain)
    {
        _ = new DeskCamera(card);
        // The second pass runs in the other language; finding A&B there without a request shows
        // that the answers went into both databases.
        foreach (var (asks, language) in new[] { (asksAtFirst, Language.Language_CN), (asksAgain, Language.Language_EN) })
        {
            MultiLanguageSystem.Instance.SetLanguage(language);
            requests = 0;
            Scan();
            bench.Body.Scenes.WaitFor(() => Host.Messages.Count > 0);
            Assert.Equal([view is null ? "ARBack" : "PellamSuccess"], Host.Names);
            Assert.Equal((view, asks), (view is null ? null : (string?)Host.Messages[0]["data"]!["nounNo"], requests));
            Assert.Null(RoomCamera.Current.Seen);
        }
    }

    [Fact]
    public void An_empty_desk_changes_the_prompt_and_a_scan_starts_a_camera_that_rested()
    {
        var desk = new DeskCamera("BODY") { Lying = null };
        bench.Body.Scenes.Command("BrenvikAR_ACU");
        Scan();
        // 49 frames of 0.1 make 4.9 and leave the first prompt; three more make 5.2 and must have
        // changed it.
        bench.Body.Scenes.Viewer.Frames(49, 0.1);
        Assert.Equal(UserInfo.difault_text, Prompts.Prompt);
        bench.Body.Scenes.Viewer.Frames(3, 0.1);
        Assert.Equal(UserInfo.fail_text, Prompts.Prompt);

        desk.Lying = "BODY";
        bench.Body.Scenes.WaitFor(() => Host.Names.Contains("PellamSuccess"));
    }

    [Fact]
    public async Task A_card_is_known_once_however_its_file_is_written()
    {
        _ = new DeskCamera("BODY");
        // The same card under another spelling of name and ending must not become a second card,
        // and a third spelling must still remove it.
        CardShelf.Current.Add(Path.Combine(CardShelf.Folder, "body.JPG"));
        Assert.Equal("BODY", Assert.Single(await CardShelf.Current.LearnAsync()).Name);
        CardShelf.Current.Remove(Path.Combine(CardShelf.Folder, "Body.JPG"));
        Assert.Empty(await CardShelf.Current.LearnAsync());
    }

    [Fact]
    public void The_answer_for_a_scan_that_was_left_is_dropped()
    {
        _ = new DeskCamera("NEW");
        bench.Body.Scenes.Viewer.WaitsForAnswers = false;
        Scan();
        bench.Body.Scenes.WaitFor(() => bench.Body.World.FindComponent<ImageTargetBehaviour>() is not null);
        bench.Body.Scenes.Command("ARBack");
        // A later request serves as a marker: once it is complete and both requests were counted,
        // the answer for the abandoned scan has had its chance to do harm.
        var later = HttpHelper.checkNet();
        bench.Body.Scenes.WaitFor(() => later.IsCompleted && requests == 2);
        bench.Body.Rest();
        Assert.Empty(Host.Messages);
    }

    private void Scan()
    {
        // Old messages would end a wait at once, so they go before the command.
        Host.Messages.Clear();
        bench.Body.Scenes.Command("IntoArPellam");
    }
}
