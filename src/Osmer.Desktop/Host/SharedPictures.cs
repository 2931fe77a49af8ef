using System.Globalization;
using Osmer.Core;
using Osmer.Core.Util;
using Osmer.Engine;
using Osmer.Viewer.Scene;
using Osmer.Viewer.Ui;

namespace Osmer.Desktop.Host;

/// <summary>Keeps the pictures that are shared, still or moving: the viewer clears its own file away before it makes the next.</summary>
internal static class SharedPictures
{
    private const int SharedText = 2707;
    private const int NotKeptText = 2700;

    public static string Folder => Path.Combine(ViewerContext.Current.Files.Data, "Shared");

    public static void Hear(HostMessage message)
    {
        if (PathIn(message) is not { Length: > 0 } path) return;
        try
        {
            var own = FreePath(Path.GetExtension(path));
            try
            {
                File.Copy(path, own, overwrite: true);
            }
            catch
            {
                // On a full disk a part of it would hold the last room.
                File.Delete(own);
                throw;
            }

            Tell.Lies(SharedText, own);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            EngineLog.Error(error, "keeping a shared picture");
            Tell.Trouble(NotKeptText);
        }
    }

    private static string? PathIn(HostMessage message) => message switch
    {
        { FromViewer: true, Name: "share" } => (string?)Json.ParseObject(message.Data)?["PicturePath"],
        { FromViewer: true, Name: "gifOk" } when (string?)Json.ParseObject(message.Data)?["saveUrl"] is { } coded => Json.Read<string>(HexText.Decode(coded)),
        _ => null,
    };

    /// <summary>Named after the view and the time, so that a person finds it again.</summary>
    private static string FreePath(string ending)
    {
        // Asked for anew: the row of the view in front keeps the language in which it was opened.
        var row = FrontView.Current?.Row is { } opened ? SceneManagement.instance.GetNounDBData(opened.nounNo) ?? opened : null;
        var view = string.Concat((row?.nounName ?? "").Split(Path.GetInvalidFileNameChars()));
        var name = $"{view} {ViewerContext.Current.World.Clock.Now.ToString("yyyy-MM-dd HH.mm.ss", CultureInfo.InvariantCulture)}".Trim();
        var path = Path.Combine(Folder, name + ending);
        for (var number = 2; !SafeFile.Reserve(path); number++) path = Path.Combine(Folder, $"{name} ({number}){ending}");
        return path;
    }
}
