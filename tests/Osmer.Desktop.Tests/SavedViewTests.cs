/*
 * Checks that saved views survive a restart. Play runs the program twice on the same data folder:
 * the first run opens a made-up bookmark for each entry of Views, cuts the body and saves, and the
 * second opens what was saved and saves it again. Saved reads the program's list of bookmarks, and
 * States and CutsOf take from each the values that must be equal before and after.
 */
using System.Numerics;
using Newtonsoft.Json.Linq;

namespace Osmer.Desktop.Tests;

/// <summary>Saves views on a phone, ends the program, and opens them in its next run.</summary>
public sealed class SavedViewTests : IDisposable
{
    /// <summary>Each with a part that is hidden, one that is faded and one that is pulled aside.</summary>
    private static readonly (string View, string Hidden, string Faded, string Pulled)[] Views =
    [
        ("JCMXST001M", "XinZang", "FuZhiJi_R", "JianJiaGu_R"),
        ("JCMXST001F", "Wei", "FuZhiJi_L", "XiaoNao"),
        ("JCMXST016", "GuGu_L", "GongGu_R", "JianJiaGu_R"),
        ("JCMXST017", "FuZhiJi_R", "FuZhiJi_L", "GuZhiJi_R"),
        ("JCMXST018", "ErJianBan", "GuJingMai_L", "GuoJingMai_L"),
        ("JCMXST019", "XiaoNao", "JiSui", "YanQiu_L"),
        ("JCMXST004", "Wei", "GanZang", "ShiGuan"),
        ("QUYU001", "YanQiu_L", "XiaoNao", "YanQiu_R"),
        ("QUYU009", "ZhangJianMo_L", "ZhiQuJiJian_L", "ZhiShenJiJian_L"),
        ("NEIBU001", "QiuNao_L", "QiuNao_R", "XiaoNao"),
        ("XZXT001", "QianShiJianZhi", "ZuoGuanZhuangDongMai", "XinZang"),
        ("GUANJIE002", "FeiGuTouQianRenDai_L", "XiHengRenDai_L", "GuoXieRenDai_L"),
    ];

    private readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("osmer-program-");

    public void Dispose() => folder.Delete(recursive: true);

    /// <summary>Also those whose parts are still loading when they are saved once more.</summary>
    [Fact]
    public async Task Twelve_kinds_of_views_come_back_after_a_restart_with_parts_hidden_faded_pulled_and_cut()
    {
        await Play(Views.SelectMany(view => new[]
        {
            "send ShowBookmark " + Make(view), "expect LoadBookmarkCompleted 100", "wait 1.2",
            "click cut", "click single", "drag 65 230 215 330 0.1", "click Btn1", "wait 0.5", "click endCut", "click save", "expect SaveBookmark 60",
        }));
        // Read between the two runs, because the second one adds to the same file. With twelve
        // views the list has twelve entries here, and those of the second run are found later by
        // skipping that many.
        var saved = Saved();
        // A page takes no clicks in its first second.
        await Play(saved.SelectMany(bookmark => new[] { "send ShowBookmark " + bookmark.ToString(Newtonsoft.Json.Formatting.None), "expect LoadBookmarkCompleted 100", "wait 1.2", "click save", "expect SaveBookmark 60" }));

        // Compares number and order as well, which the pairing by position below relies on.
        Assert.Equal(Views.Select(view => view.View), saved.Select(bookmark => (string?)bookmark["appid"]));
        foreach (var (view, (before, after)) in Views.Zip(saved.Zip(Saved().Skip(saved.Count))))
        {
            var (was, now) = (States(before), States(after));
            // A hidden part keeps "0,0,0,0". Of a faded part only the start and, below, the end
            // are checked: "1,0,0,1" gives "1,0" for its first three characters. The third flag is
            // left open, as the cut may have changed it.
            Assert.Equal(["0,0,0,0", "1,0"], [was[view.Hidden].Flags, was[view.Faded].Flags[..3]]);
            Assert.EndsWith("1", was[view.Faded].Flags);
            // At least one part must have its third flag set, which none of the parts sent by Make
            // had, so the cut has left its mark.
            Assert.Contains(was.Values, state => state.Flags.Split(',')[2] == "1");
            // View and part are put into the text so that a failure names them. The order of the
            // parts counts too.
            Assert.Equal(was.Select(state => $"{view.View} {state.Key} {state.Value.Flags}"), now.Select(state => $"{view.View} {state.Key} {state.Value.Flags}"));
            // Places are compared with a tolerance, as they pass through text and back.
            Assert.Equal(0, Vector3.Distance(was[view.Pulled].Place, now[view.Pulled].Place), 0.001f);
            Assert.Equal(CutsOf(before), CutsOf(after));
        }
    }

    /// <summary>What a host would send for a view in which a hand has done that.</summary>
    private static string Make((string View, string Hidden, string Faded, string Pulled) view)
    {
        var shot = new JObject
        {
            ["mdatas"] = new JArray(Part(view.Hidden, "0,0,0,0"), Part(view.Faded, "1,0,0,1"), Part(view.Pulled, "1,0,0,0", new JObject { ["x"] = 0.2, ["y"] = 0.05, ["z"] = 0.1 })),
            ["selection"] = new JArray(),
        };
        // The inner object is stored as a string within the outer one. Neither may contain a line
        // break, because the whole text becomes the rest of a single script line.
        return new JObject { ["appid"] = view.View, ["mark_data"] = shot.ToString(Newtonsoft.Json.Formatting.None) }.ToString(Newtonsoft.Json.Formatting.None);

        static JObject Part(string name, string flags, JObject? way = null) => new() { ["N"] = name, ["T"] = flags, ["Way"] = way };
    }

    /// <summary>
    /// Parses the string in mark_data a second time, as it is JSON within JSON. A name that occurs
    /// twice throws, and a part without Loc gets the zero vector.
    /// </summary>
    private static Dictionary<string, (string Flags, Vector3 Place)> States(JObject bookmark) => ((JArray)JObject.Parse((string)bookmark["mark_data"]!)["mdatas"]!).ToDictionary(
        part => (string)part["N"]!,
        part => ((string)part["T"]!, part["Loc"] is JObject place ? new Vector3((float)place["x"]!, (float)place["y"]!, (float)place["z"]!) : default));

    private List<JObject> Saved() => [.. JArray.Parse(File.ReadAllText(Path.Combine(folder.FullName, "data/host-bookmarks.json"))).Cast<JObject>()];

    /// <summary>
    /// Compares by size only, not by content. The length of a missing file throws, so each bookmark
    /// must also have its file of cuts.
    /// </summary>
    private long CutsOf(JObject bookmark) => new FileInfo(Path.Combine(folder.FullName, "data/img", bookmark["mark_name"] + ".cuts")).Length;

    private async Task Play(IEnumerable<string> lines)
    {
        var script = Path.Combine(folder.FullName, "script.txt");
        // The first line waits until the program is ready, and quit ends it, without which the run
        // would last until its limit.
        File.WriteAllLines(script, ["expect vexaReady 60", .. lines, "quit"]);
        var outcome = await ProgramRuns.Run("--phone", "--size", "270x540", "--script", script, "--data", Path.Combine(folder.FullName, "data"));
        Assert.True(outcome.ExitCode == 0, outcome.Errors);
    }
}
