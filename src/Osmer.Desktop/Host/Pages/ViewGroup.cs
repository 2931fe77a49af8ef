using System.Text.Json;
using Osmer.Core.Data;
using Osmer.Engine;
using Osmer.Marks;

namespace Osmer.Desktop.Host;

/// <summary>Views that stand under one heading; the icon is for those without a picture.</summary>
/// <param name="Tab">What the viewer's own browser of models calls the tab with this group; empty for what that doesn't offer.</param>
internal sealed record ViewGroup(string Tab, string Heading, string Icon, Predicate<veva_noun> Holds, bool IsForDevelopers = false)
{
    /// <summary>The list of the viewer's browser, as the content server hands it out.</summary>
    private const string Library = "zentor/320/ZentorModel.json";

    /// <summary>The man's whole body for hosts that want no library, search and saving. Beside the complete one it would only puzzle.</summary>
    private const string PlainBody = "VEVA0001";

    private static readonly JsonSerializerOptions Fields = new() { IncludeFields = true };

    /// <summary>What people also look for when they want the views of this group.</summary>
    public string OtherWords { get; init; } = "";

    /// <summary>
    /// In the order of the browser, so that a view is found in the same place in both; then what only a host can open.
    /// A view belongs to the first that holds it.
    /// </summary>
    public static IEnumerable<ViewGroup> All(EngineFiles files, bool isEnglish)
    {
        foreach (var tab in ReadLibrary(Path.Combine(files.Packaged, Library)))
        {
            foreach (var group in tab.list)
            {
                var numbers = group.list.Select(entry => entry.app_id).ToList();
                yield return new(
                    isEnglish ? group.list[0].fy_name_en : tab.fy_name, isEnglish ? group.list[0].type_name_en : group.type_name, "models",
                    // Of a movement in stages the browser names each stage.
                    view => numbers.Exists(number => number == view.nounNo || number.StartsWith(view.nounNo + "_", StringComparison.Ordinal)));
            }
        }

        yield return new("", isEnglish ? "Questions" : "练习题", "exam", view => view.sceneType == SceneTYPE.exam2d || view.nounNo.StartsWith("JMDW", StringComparison.Ordinal))
        {
            OtherWords = "练习 考试 测验 测试 习题 做题 问题 exam exercise quiz practice test",
        };
        yield return new("", isEnglish ? "More" : "更多", "book", view => view.nounNo is not (PlainBody or "XIAOREN" or "ZHUANGTAI") && view.sceneType != "FBX_TOOL");
        yield return new("", isEnglish ? "Test views" : "测试视图", "settings", _ => true, IsForDevelopers: true);
    }

    /// <summary>Whether its heading or another of its words is meant.</summary>
    public bool IsCalled(string wanted) => wanted.Length > 1 && $"{Tab} {Heading} {OtherWords}".Contains(wanted, StringComparison.OrdinalIgnoreCase);

    private static List<ListMenuDataI> ReadLibrary(string path)
    {
        if (!File.Exists(path)) return [];
        using var file = OrdinaryFile.OpenRead(path);
        return ListMenuDataI.Of(JsonDocument.Parse(file).RootElement.GetProperty("List").Deserialize<List<MenuData>>(Fields) ?? []);
    }
}
