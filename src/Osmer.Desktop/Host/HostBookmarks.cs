using Newtonsoft.Json.Linq;
using Osmer.Core;
using Osmer.Core.Data;
using Osmer.Core.Util;
using Osmer.Engine;
using Osmer.Viewer.Marks;
using Osmer.Viewer.Ui;

namespace Osmer.Desktop.Host;

/// <summary>Keeps the bookmarks that the viewer hands to the host.</summary>
internal sealed class HostBookmarks : IHostBookmarks
{
    private const int KeptText = 2705;
    private const int NotKeptText = 2706;
    private const int DamagedText = 2709;

    /// <summary>The oldest first.</summary>
    public IReadOnlyList<JObject> All => Read() ?? [];

    private static string FilePath => Path.Combine(ViewerContext.Current.Files.Data, "host-bookmarks.json");

    public void Hear(HostMessage message)
    {
        if (message is not { FromViewer: true, Name: "SaveBookmark" } || MarkText.Open(Json.ParseObject(message.Data)?["value"]) is not JObject bookmark) return;
        if (Write(kept => [.. kept, bookmark])) Tell.Done(KeptText);
    }

    /// <summary>Its picture and its cuts go with it, unless another bookmark shows the same.</summary>
    public void Remove(JObject bookmark)
    {
        List<JObject> others = [];
        var picture = PictureOf(bookmark);
        if (!Write(kept => others = kept.FindAll(other => !JToken.DeepEquals(other, bookmark))) || others.Exists(kept => PictureOf(kept) == picture)) return;
        // The list may come from somebody else, and the folder of the pictures may be a link to one that holds others too.
        if (picture.StartsWith(BookmarkData.NamePrefix, StringComparison.Ordinal)) Osmer_DirFiles.DelFile(PictureFile(bookmark));
        BookmarkCuts.Delete(MarkText.Of(bookmark["mark_name"]));
    }

    /// <summary>By its name alone: the data folder may have moved since.</summary>
    public static string PictureFile(JObject bookmark) => $"{PublicData.instance!.filePath}img/{PictureOf(bookmark)}";

    private static string PictureOf(JObject bookmark) => Path.GetFileName(MarkText.Of(bookmark["icon_path"]));

    /// <summary>Nothing while the file can't be read; one that is damaged is set aside.</summary>
    private static List<JObject>? Read()
    {
        try
        {
            if (!File.Exists(FilePath)) return [];
            if (MarkText.Read(OrdinaryFile.ReadAllText(FilePath)) is JArray bookmarks) return [.. bookmarks.OfType<JObject>()];
            EngineLog.Error($"The host's bookmarks were damaged and are kept as '{SafeFile.SetAside(FilePath)}'.");
            Tell.TroubleToRead(Tell.Text(DamagedText));
            return [];
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            EngineLog.Error(error, "reading the host's bookmarks");
            return null;
        }
    }

    private static bool Write(Func<List<JObject>, List<JObject>> change)
    {
        try
        {
            using var turn = SafeFile.TakeTurn(FilePath);
            SafeFile.Write(FilePath, Json.Write(change(Read() ?? throw new IOException("What is kept can't be read."))));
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
