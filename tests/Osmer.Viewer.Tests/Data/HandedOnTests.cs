/*
 * Checks how the content server takes in folders of marks and bookmarks that were handed over from
 * another place. A place is a folder below `root`; At runs a server on it for one piece of work
 * and stops it again, and HandOn copies files into the other place's received folder, which is
 * taken in when a server starts there. The tests then read the JSON files straight from disk.
 * Covered are changes on both sides, repeated hand-overs, and folders whose taking in was broken
 * off.
 */
using Newtonsoft.Json.Linq;
using Osmer.ContentServer;

namespace Osmer.Viewer.Tests.Data;

/// <summary>A school and a teacher's home, which hand their saved views to each other.</summary>
public sealed class HandedOnTests : IDisposable
{
    private const string Marks = "/somatrix/app/marker/new/", Bookmarks = "/zorbel/app/bookmark/";

    private readonly string root = Directory.CreateTempSubdirectory("osmer-handed-").FullName;

    public void Dispose() => Directory.Delete(root, recursive: true);

    [Fact]
    public async Task What_goes_to_and_fro_five_times_and_changes_on_both_sides_is_all_there_and_says_from_whom()
    {
        await At("school", async server =>
        {
            foreach (var title in (string[])["schools", "homes", "both's"]) await Ask(server, Marks + "save", new JObject { ["title"] = title, ["markerViews"] = new JArray(new JObject()) });
            await Ask(server, Bookmarks + "save", new JObject { ["mark_name"] = "bookmark" });
        });
        await HandOn(("school", "home"));

        // The school changes only "schools" and the home only "homes", so the newer title must
        // replace the older one on the other side. "both's" is changed on both sides in round 3,
        // and from then on both versions have to stand side by side. One new mark is added per
        // round, at home in the odd rounds and at school in the even ones.
        for (var round = 1; round <= 5; round++)
        {
            await At("school", server => Change(server, "schools", $"schools {round}"));
            await At("home", server => Change(server, "homes", $"homes {round}"));
            if (round == 3)
                foreach (var place in (string[])["school", "home"]) await At(place, server => Change(server, "both's", $"both's, of {place}"));
            await At(round % 2 == 0 ? "school" : "home", server => Ask(server, Marks + "save", new JObject { ["title"] = $"new {round}" }));
            // Either one after the other, or both at once.
            if (round < 4) await HandOn(("school", "home"), ("home", "school"));
            else foreach (var way in new[] { ("school", "home"), ("home", "school") }) await HandOn(way);

            foreach (var place in (string[])["school", "home"])
            {
                string[] both = round < 3 ? ["both's"] : ["both's, of home", "both's, of school"];
                var marks = Records(place, "marks.json");
                // After round 3 there are seven marks: two of "both's", "homes 3", "new 1" to "new
                // 3" and "schools 3". An eighth would be a duplicate, and a missing one a lost
                // change.
                Assert.Equal([.. both, $"homes {round}", .. Enumerable.Range(1, round).Select(number => $"new {number}"), $"schools {round}"], marks.Select(TitleOf).Order(StringComparer.Ordinal));
                Assert.Equal(marks.Count, marks.Select(mark => (string?)mark["mkNo"]).Distinct().Count());
                // A version kept beside another needs a number of its own, and the views inside it
                // have to carry that number too.
                Assert.All(marks.Where(mark => mark["markerViews"] is not null), mark => Assert.Equal(mark["mkNo"], mark["markerViews"]![0]!["mkNo"]));
                var other = place == "school" ? "home" : "school";
                Assert.Equal(other, (string?)marks.Single(mark => TitleOf(mark) == $"{other}s {round}")["receivedFrom"]);
                Assert.Single(Records(place, "bookmarks.json"));
            }
        }
    }

    [Fact]
    public async Task What_an_earlier_version_has_changed_stays_beside_ones_own_and_comes_only_once()
    {
        Write("school/marks.json", """[{"mkNo":"1","title":"as it was","mbId":"e3b0c44298fc1c14"}]""");
        for (var start = 0; start < 2; start++)
        {
            // The number and the mbId are the same as in the school's own mark and only the title
            // differs, so neither may replace the other. The second pass hands over the same file
            // again and must not add a third mark.
            Write("school/received/home/marks.json", """[{"mkNo":"1","title":"changed there","mbId":"e3b0c44298fc1c14"}]""");
            await At("school", _ => Task.CompletedTask);
            Assert.Equal(["as it was", "changed there"], Records("school", "marks.json").Select(TitleOf));
        }
    }

    [Theory]
    [InlineData("anna", "their view", 0)]
    [InlineData("anna\nagain", null, 1)]
    public async Task A_folder_that_was_half_taken_in_gets_one_more_try(string sign, string? title, int leftOut)
    {
        Write("school/left-out/anna 2/marks.json", """[{"mkNo":"1","title":"their view"}]""");
        // The first line names the folder whose taking in had begun, the second the place it came
        // from. A third line, "again", says that the one further try has been used up, so the
        // folder is left where it is.
        Write("school/left-out/0.begun", "anna 2\n" + sign);
        for (var start = 0; start < 2; start++)
        {
            await using var server = new Server(Path.Combine(root, "school"));
            // The outcome is told at the first start only; the second has nothing to report. At
            // can't be used here, because it demands that nothing was left out.
            Assert.Equal(start == 0 ? new ReceivedFolders(leftOut, true) : default, await server.TakenIn);
        }

        Assert.Equal((title, title is null ? null : "anna"), Records("school", "marks.json").Select(mark => ((string?)TitleOf(mark), (string?)mark["receivedFrom"])).SingleOrDefault());
        Assert.Equal(title is null, Directory.Exists(Path.Combine(root, "school/left-out/anna 2")));
    }

    /// <summary>Whoever hands on all of his data has handed on the signs too.</summary>
    [Theory]
    [InlineData("..\nanna")]
    [InlineData("marks.json/\nanna")]
    [InlineData(null)]
    public async Task A_sign_from_elsewhere_leads_to_no_other_folder(string? sign)
    {
        Write("school/marks.json", """[{"mkNo":"1","title":"own","mbId":"e3b0c44298fc1c14"}]""");
        Write("thesis.txt", "thesis");
        // This also creates the left-out folder, which must exist before the link can be made in
        // it. The text is no JSON, so it would show if the folder were taken in or rewritten.
        Write("school/left-out/anna/marks.json", "their view");
        var path = Path.Combine(root, "school/left-out/0.begun");
        // Without a text the sign is a link to a file outside the school's folder, which must come
        // through unchanged. The two texts name something other than a plain folder in left-out;
        // ".." would be the school's own folder.
        if (sign is null) File.CreateSymbolicLink(path, Path.Combine(root, "thesis.txt"));
        else Write("school/left-out/0.begun", sign);

        await At("school", _ => Task.CompletedTask);

        Assert.Equal("own", TitleOf(Assert.Single(Records("school", "marks.json"))));
        Assert.Equal("thesis", File.ReadAllText(Path.Combine(root, "thesis.txt")));
        Assert.Equal("their view", File.ReadAllText(Path.Combine(root, "school/left-out/anna/marks.json")));
    }

    private static string TitleOf(JToken mark) => (string)mark["title"]!;

    private static async Task Ask(Server server, string path, JObject body)
    {
        // A request that the server refuses fails here at once, and not later as a puzzling
        // difference in the records.
        using var answer = await server.Client.PostAsync(server.Address + path, new StringContent(body.ToString()));
        Assert.Equal(0, (int)JObject.Parse(await answer.Content.ReadAsStringAsync())["code"]!);
    }

    /// <summary>As the viewer does, which sends back no more than it knows of a view.</summary>
    private Task Change(Server server, string title, string newTitle)
    {
        // Titles change from round to round, so the mark is found by how its title begins, and its
        // number is read from the server's file.
        var known = Records(Path.GetFileName(server.Folder), "marks.json").Last(mark => TitleOf(mark).StartsWith(title, StringComparison.Ordinal));
        return Ask(server, Marks + "update", new JObject { ["mkNo"] = known["mkNo"], ["title"] = newTitle, ["markerViews"] = known["markerViews"] });
    }

    private async Task At(string place, Func<Server, Task> work)
    {
        await using var server = new Server(Path.Combine(root, place));
        // Taking in runs beside the start, so its end is awaited before the work begins. The
        // server is stopped when At returns, and so the files can be read or copied.
        Assert.Equal(0, (await server.TakenIn).LeftOut);
        await work(server);
    }

    /// <summary>Copies each folder under its name into the received ones of the other, and then starts there.</summary>
    private async Task HandOn(params (string From, string To)[] ways)
    {
        foreach (var (from, to) in ways)
            foreach (var file in Directory.GetFiles(Path.Combine(root, from))) Write($"{to}/received/{from}/{Path.GetFileName(file)}", File.ReadAllText(file));
        foreach (var (_, to) in ways) await At(to, _ => Task.CompletedTask);
    }

    /// <summary>
    /// Gives an empty array when the server has not written such a file.
    /// </summary>
    private JArray Records(string place, string name) => File.Exists(Path.Combine(root, place, name)) ? JArray.Parse(File.ReadAllText(Path.Combine(root, place, name))) : [];

    private void Write(string name, string text)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.Combine(root, name))!);
        File.WriteAllText(Path.Combine(root, name), text);
    }
}
