/*
 * Tests search from its parts up to the view: the letters lit in a name, pinyin, the history,
 * results and suggestions from the databases, the content server's answers, and how the body turns
 * to a result. Tests that need the full tables call WriteDatabases before they ask the search
 * singletons or start a server. The last two work on a PartsFixture and drive it by frames.
 */
using System.Numerics;
using Newtonsoft.Json.Linq;
using Osmer.ContentServer;
using Osmer.Search;
using Osmer.Viewer.Scene;
using Osmer.Viewer.Tests.Data;
using Osmer.Viewer.Tests.Models;

namespace Osmer.Viewer.Tests.Search;

public sealed class SearchTests
{
    /// <summary>
    /// Hits come in the order of the name, not of the keyword: for 头股, letter 0 of the name lights
    /// first, then letters 2 and 5. In "c [7]" the blank parts two words, case is ignored and the
    /// brackets are plain letters, not a pattern. Pinyin such as gugu lights nothing.
    /// </summary>
    [Theory]
    [InlineData("股二头肌长头", "头股", "股|头|头")]
    [InlineData("Biceps femoris", "fem", "fem")]
    [InlineData("Cervical [7] vertebra", "c [7]", "C|c|[7]")]
    [InlineData("股骨", "gugu", "")]
    public void Chinese_letters_light_up_singly_and_others_as_typed_words(string name, string keyword, string lit) =>
        Assert.Equal(lit, string.Join('|', FoundLetters.In(name, keyword).Select(range => name[range])));

    /// <summary>
    /// Spellings are joined by commas, so a second one for 髋 would show as a failure.
    /// </summary>
    [Theory]
    [InlineData("a 1B", "ab")]
    [InlineData("12 ", "")]
    [InlineData("髋", "kuan")]
    public void Pinyin_drops_digits_and_blanks(string text, string spellings) =>
        Assert.Equal(spellings, string.Join(',', PinYinConverterHelp.GetTotalPingYin(text).TotalPingYin));

    [Fact]
    public void The_history_keeps_each_word_once_shows_the_newest_eight_and_is_apart_for_each_kind()
    {
        using var content = new SampleContent();
        var history = SearchHistoryDefined.GetInstance();
        // Eleven inserts of ten words: c comes again last and moves to the front, j back to d fill
        // up the eight, and b and a fall out. Clearing Acu must leave the other two kinds alone.
        foreach (var word in "abcdefghijc") history.InsertHistory($"{word}", SearchType.Model);
        history.InsertHistory("z", SearchType.All);
        history.RemoveAllHistory(SearchType.Acu);

        Assert.Equal("cjihgfed", string.Concat(history.GetHistoryList(SearchType.Model)));
        Assert.Equal(["z"], history.GetHistoryList(SearchType.All));
    }

    [Fact]
    public void The_structures_of_a_view_are_found_with_their_system_and_side()
    {
        using var content = new SampleContent();
        WriteDatabases(content.ChinesePath, content.EnglishPath);
        var results = SearchResDefined.GetInstance();
        var left = results.GetSearchResultListByNounNo("JCMXST016", "股骨", SearchType.Model)[0];

        Assert.Equal(("股骨（左）", "骨骼系统", "JCMXST016"), (left.NameWithSide(), left.Classify, left.AppId));
        Assert.Empty(results.GetSearchResultListByNounNo("JCMXST016", "股骨", SearchType.Acu));
        // The quote mark and the percent sign must count as letters to look for; if they worked as
        // SQL, rows would come back.
        Assert.Empty(results.GetSearchResultListByNounNo("JCMXST016", "%' or 1=1 --", SearchType.All));

        // A word that the view's own names don't have, but that was found in the whole body.
        var found = results.list.FindAll(row => row.ResName is "股骨" or "髋骨");
        // Distinct folds rows of the same name, such as the two sides of a bone, and Order takes
        // the rank out of the comparison.
        Assert.Equal(["股骨", "髋骨"], results.GetSearchResultListByNounNo("JCMXST016", "Thigh", SearchType.Model, found).Select(row => row.ResName).Distinct().Order());

        // Groups are offered as such, those too that the layer tree lacks, but none that lies mostly elsewhere.
        found = results.list.FindAll(row => row.ResName is "股四头肌" or "肩袖" or "腋窝");
        Assert.Equal(["股四头肌", "肩袖"], results.GetSearchResultListByNounNo("JCMXST017", "quads", SearchType.Model, found).Select(row => row.ResName).Distinct().Order());
    }

    [Fact]
    public void Only_what_a_search_can_find_is_suggested_there()
    {
        using var content = new SampleContent();
        WriteDatabases(content.ChinesePath, content.EnglishPath);
        List<string> names = ["股骨", "合谷", "unknown"];
        // A name that neither kind knows stays in both lists; the filter drops just what belongs
        // to the other kind.
        Assert.Equal(["股骨", "unknown"], SearchKeywordDefined.Findable(names, SearchType.Model));
        Assert.Equal(["合谷", "unknown"], SearchKeywordDefined.Findable(names, SearchType.Acu));
        Assert.Equal(names, SearchKeywordDefined.Findable(names, SearchType.All));
    }

    [Fact]
    public void Landmarks_of_one_name_are_told_apart()
    {
        using var content = new SampleContent();
        WriteDatabases(content.ChinesePath, content.EnglishPath);
        var landmarks = SearchResDefined.GetInstance().list.FindAll(row => row.ResType is "BZ" or "JG" or "XT");
        // Assert.Distinct passes on an empty list, so this makes sure there is something to
        // compare.
        Assert.NotEmpty(landmarks);
        Assert.Distinct(landmarks.Select(row => $"{row.NameWithSide()} {row.Detail}"));
    }

    [Fact]
    public async Task The_server_ranks_by_name_and_pinyin_in_both_languages_and_puts_first_what_was_chosen()
    {
        var folder = Directory.CreateTempSubdirectory();
        WriteDatabases(Path.Combine(folder.FullName, "db", "content.db"), Path.Combine(folder.FullName, "db", "content_en.db"));
        // The server has a block of its own so that it is closed before the folder with its
        // databases is deleted.
        await using (var server = new Server(folder.FullName, port: 0))
        {
            using var client = new System.Net.Http.HttpClient { BaseAddress = new Uri(server.Address + "/v2/app/punctara/") };
            async Task<JObject> Ask(string path) => JObject.Parse(await client.GetStringAsync(path));

            Assert.Equal("股骨", (string?)(await Ask("suggest?keyword=gugu"))["result"]![0]);
            // 古古 has the same sound as 股骨 but other letters, so it must get there by pinyin.
            Assert.Equal("股骨", (string?)(await Ask("suggest?keyword=古古"))["result"]![0]);
            Assert.Equal(["膀胱", "膀胱俞"], (await Ask("suggest?keyword=膀"))["result"]!.Select(name => (string?)name).Where(name => name is "膀胱" or "膀胱俞"));
            Assert.Empty((await Ask("suggest?keyword=xyzq"))["result"]!);
            var femur = (await Ask("search?keyword=femur&fyParam=English"))["result"]![0]!;
            Assert.Equal("Femur Structures JCMXST001M", $"{femur["res_name"]} {femur["search_type"]} {femur["app_id"]}");

            await client.PostAsync("addhotKeyword?lang=zh_cn", new StringContent("""{"keyword":"髌骨","resNo":""}"""));
            var hot = await Ask("hotKeyword");
            Assert.Equal(("髌骨", 12, 12), ((string?)hot["hotkeyword"]![0], hot["hotkeyword"]!.Count(), hot["hotshitu"]!.Count()));
        }

        folder.Delete(recursive: true);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_body_turns_to_a_result_unless_another_part_was_tapped_meanwhile(bool isTapped)
    {
        using var fixture = new PartsFixture();
        var input = fixture.World.Input;
        input.MouseMove(fixture.Place("Leg"));
        // The button goes down before the result is sent and up after it, so the tap ends later
        // and wins: Leg is selected and the camera keeps its pose. Without a tap the pose must
        // differ after 90 frames, and Arm stays selected.
        if (isTapped) input.MouseDown(MouseButton.Left);
        fixture.Scenes.Viewer.Frames(2);
        var pose = fixture.View.GetCameraParam();
        fixture.View.SendMessageInModelView(FunctionID.Scene, FunctionID.SearchFunction, SceneMessageCMD.SearchModel, """{"ResNo":"Arm","ResName":""}""");
        Assert.Equal("Arm", fixture.Selected);
        if (isTapped) input.MouseUp(MouseButton.Left);
        fixture.Scenes.Viewer.Frames(90);
        Assert.Equal((isTapped, isTapped ? "Leg" : "Arm"), (fixture.View.GetCameraParam() == pose, fixture.Selected));
    }

    [Fact]
    public void A_result_is_seen_alike_in_a_view_that_opens_for_it_and_in_one_that_stands()
    {
        using var fixture = new PartsFixture();
        SceneManagement.instance.SendParaToNextScene("searchModel", new SearchResDefinition { ResNo = "Arm" });
        fixture.Open(new ViewScene(SceneTable.Find("MODELS")!, "BODY", PPTRkeyMode.CopyPTT));
        fixture.Scenes.Viewer.Frames(90);
        // The first position is kept as a value in place, while body is read again after the same
        // result was sent to the view that now stands.
        var (body, place) = (fixture.View.ModelOperatorHandle!.newEntita.Transform, fixture.View.ModelOperatorHandle.newEntita.Transform.Position);
        fixture.View.SendMessageInModelView(FunctionID.Scene, FunctionID.SearchFunction, SceneMessageCMD.SearchModel, """{"ResNo":"Arm","ResName":""}""");
        fixture.Scenes.Viewer.Frames(90);
        Assert.Equal(0, Vector3.Distance(place, body.Position), 0.001f);
    }

    internal static void WriteDatabases(string chinese, string english)
    {
        // The tables are drafted from the folder above the one UiFolder finds: /content/ui would
        // give /content.
        var tables = Osmer.Content.Parts.TableDraft.Of(Path.GetFullPath("..", Osmer.Engine.UiFolder.Find()));
        Osmer.Content.Tables.DatabaseFile.Write(chinese, tables.Chinese, false, "");
        Osmer.Content.Tables.DatabaseFile.Write(english, tables.English, true, "");
    }
}
