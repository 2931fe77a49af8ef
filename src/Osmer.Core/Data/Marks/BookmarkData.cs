using System.Globalization;

namespace Osmer.Core.Data;

/// <summary>A bookmark that the host keeps.</summary>
public sealed class BookmarkData
{
    /// <summary>The names of all bookmarks and of their pictures begin so.</summary>
    public const string NamePrefix = "bookmark_";

    public string? mb_id;
    public string? add_time;
    public string? mark_name;

    /// <summary>The file of its picture.</summary>
    public string? icon_path;

    /// <summary>The number of its view.</summary>
    public string? appid;

    /// <summary>The compact snapshot.</summary>
    public string? mark_data;

    /// <param name="number">From 0 to 99; tells apart those of one second.</param>
    /// <param name="folder">The data folder, with a slash at its end.</param>
    public static BookmarkData Make(DateTime now, int number, string folder, allMarkCompress shot)
    {
        var time = now.ToString("yyyy-MM-ddHH:mm:ss", CultureInfo.InvariantCulture) + number;
        var name = NamePrefix + time.Replace("-", "").Replace(":", "");
        return new() { mb_id = "", add_time = time, mark_name = name, icon_path = $"{folder}img/{name}.png", appid = shot.noneName, mark_data = Json.Write(shot) };
    }
}
