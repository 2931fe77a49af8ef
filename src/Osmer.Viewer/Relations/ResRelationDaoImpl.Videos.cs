/*
 * Adds the video tabs of a muscle from a JSON file among the streaming assets instead of the
 * database. The file is read at the first query and kept for the life of this object; an entry for
 * the muscle lists video numbers, which are looked up in the file's list of videos.
 */
using Newtonsoft.Json;

namespace Osmer.Viewer.Relations;

/// <summary>The videos of muscles, which come packaged with the program.</summary>
public sealed partial class ResRelationDaoImpl
{
    private const string VideoFile = "getVevaData.json";

    private VevaMenu? videos;

    private void QueryVevaContent(string smName, string menuType, List<RowMap> resultList)
    {
        var menu = videos ??= GetInterface();
        if (menu.refList.FirstOrDefault(entry => entry.sm_name == smName) is not { } entry) return;
        // Tabs follow the order of the numbers here. They are compared as text and untrimmed, and
        // a number without a video of the wanted type is passed over.
        foreach (var number in entry.videos.Split(','))
        {
            if (menu.VideoList.FirstOrDefault(video => video.no == number) is { } video && video.type == menuType)
                AddBuilt(resultList, ClassificationOf(menuType), BuiltRow, menuType, video.url, video.name, video.icon);
        }
    }

    private static string ClassificationOf(string menuType) => menuType switch
    {
        MenuType.GN => "203",
        MenuType.LS => "204",
        _ => "205",
    };

    private static VevaMenu GetInterface()
    {
        try
        {
            if (Osmer_DirFiles.GetJsonForStreamingAssets(VideoFile) is { } text && Json.Read<VevaMenu>(text) is { } menu) return menu;
        }
        catch (JsonException error)
        {
            EngineLog.Error(error, $"reading the videos of muscles from '{VideoFile}'");
        }
        // An empty menu is kept like a real one, so this object doesn't try the file again.
        return new VevaMenu();
    }
}
