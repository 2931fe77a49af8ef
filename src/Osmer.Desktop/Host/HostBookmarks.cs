using Newtonsoft.Json.Linq;
using Osmer.Core;
using Osmer.Core.Data;
using Osmer.Core.Util;
using Osmer.Engine;
using Osmer.Viewer.Marks;
using Osmer.Viewer.Ui;

namespace Osmer.Desktop.Host;

/// <summary>Keeps the bookmarks that the viewer hands to the host.</summary>
internal static class HostBookmarks
{
    private const int KeptText = 2705;
    private const int NotKeptText = 2706;

    /// <summary>The oldest first.</summary>
    public static List<JObject> All => File.Exists(FilePath) ? [.. (MarkText.Read(File.ReadAllText(FilePath)) as JArray ?? []).OfType<JObject>()] : [];

    private static string FilePath => Path.Combine(ViewerContext.Current.Files.Data, "host-bookmarks.json");

    public static void Hear(HostMessage message)
    {
        if (message is { FromViewer: true, Name: "SaveBookmark" } && MarkText.Open(Json.ParseObject(message.Data)?["value"]) is JObject bookmark && Write([.. All, bookmark]))
            Tell.Done(KeptText);
    }

    /// <summary>Its picture and its cuts go with it, unless another bookmark shows the same.</summary>
    public static void Remove(JObject bookmark)
    {
        var others = All.FindAll(kept => !JToken.DeepEquals(kept, bookmark));
        var picture = PictureOf(bookmark);
        if (!Write(others) || others.Exists(kept => PictureOf(kept) == picture)) return;
        Osmer_DirFiles.DelFile($"{PublicData.instance!.filePath}img/{picture}");
        BookmarkCuts.Delete(MarkText.Of(bookmark["mark_name"]));
    }

    private static string PictureOf(JObject bookmark) => Path.GetFileName(MarkText.Of(bookmark["icon_path"]));

    private static bool Write(List<JObject> bookmarks)
    {
        try
        {
            SafeFile.Write(FilePath, System.Text.Encoding.UTF8.GetBytes(Json.Write(bookmarks)));
            return true;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            EngineLog.Error(error, "keeping the host's bookmarks");
            Tell.Trouble(NotKeptText);
            return false;
        }
    }
}
