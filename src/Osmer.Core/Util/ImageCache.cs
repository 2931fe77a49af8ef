using System.Globalization;

namespace Osmer.Core.Util;

/// <summary>Keeps the pictures that came from a server as PNG files, one for each address.</summary>
public sealed class ImageCache
{
    private readonly Dictionary<(string Url, bool Refresh), Task<(Picture? Picture, string Error)>> running = [];

    public static ImageCache Current => ViewerContext.Current.Shared<ImageCache>();

    /// <summary>A picture is on its way.</summary>
    public bool IsLoading => running.Values.Any(task => !task.IsCompleted);

    /// <summary>The file of an address. Other programs' caches rely on its name, doubled separator included.</summary>
    public static string PathOf(string url) =>
        PublicData.instance!.filePath + "/image/" + Hash(ViewerContext.Current.Servers.KeyOf(url)).ToString(CultureInfo.InvariantCulture) + PublicData.version.Replace(".", "");

    /// <summary>Pictures that are new each time are never kept.</summary>
    public static bool IsKept(string url) => !url.Contains("QRCode", StringComparison.Ordinal) && !url.Contains("appCaptcha", StringComparison.Ordinal);

    /// <summary>The picture from the cache, else from the server; those who ask at the same time share one request.</summary>
    public Task<(Picture? Picture, string Error)> Load(string url, bool refresh)
    {
        foreach (var (request, ended) in running)
            if (ended.IsCompleted) running.Remove(request);
        if (running.TryGetValue((url, refresh), out var task)) return task;
        var picture = At(url) with { Request = Fresh(url), Copy = IsKept(url) ? PathOf(url) : null, IsCopyEnough = !refresh };
        return running[(url, refresh)] = picture.Load();
    }

    /// <summary>A picture that isn't looked for in the cache.</summary>
    public static ServedFile<Picture> At(string url) => new(url, bytes => Picture.Decode(bytes)) { Pack = picture => picture.ToPng() };

    /// <summary>The address with a changing end, so that no cache on the way answers.</summary>
    public static string Fresh(string url) =>
        IsKept(url) ? $"{url}?{ViewerContext.Current.World.Clock.RealTime.ToString(CultureInfo.InvariantCulture)}" : url;

    private static int Hash(string text)
    {
        unchecked
        {
            int first = 5381, second = 5381;
            for (var i = 0; i < text.Length && text[i] != 0; i += 2)
            {
                first = (first * 33) ^ text[i];
                if (i + 1 == text.Length || text[i + 1] == 0) break;
                second = (second * 33) ^ text[i + 1];
            }
            return first + second * 1566083941;
        }
    }
}
