using System.Text.RegularExpressions;
using Osmer.Viewer.Scene;

namespace Osmer.Viewer.Marks;

/// <summary>The small picture of a mark, from the moment it is taken until it has an address.</summary>
public sealed partial class MarkThumbnail
{
    private const int Width = 345;
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(10);

    private readonly string path;
    private Task<bool> written;
    private Routine? upload;

    public MarkThumbnail(World world)
    {
        Name = OwnPictures.NewName("mark");
        path = OwnPictures.PathOf(Name);
        Tick.StartTasklingInvoke(TidyUp());
        // So small, a finer one would look the same, and the dialog would wait for it.
        Picture = ShareLogo.Stamp(BodyPicture.TakeWithDrawings(quickly: true).CutTo(Width, Math.Max(1, world.Screen.Height * Width / world.Screen.Width)));
        written = BodyPicture.Save(Picture, path);
    }

    /// <summary>The file's name without its ending.</summary>
    public string Name { get; }
    public Picture Picture { get; }

    /// <summary>On the server, or offline the file; empty until it has arrived there.</summary>
    public string IconUrl { get; private set; } = "";

    /// <summary>The device didn't take the picture: it is full, most likely.</summary>
    public bool HasNoRoom => written is { IsCompleted: true, Result: false };

    /// <summary>Sends the picture unless it has arrived or is on its way. The step is over when that is decided.</summary>
    public Step Send()
    {
        if (IconUrl.Length == 0 && upload is not { IsDone: false }) upload = Tick.StartTasklingInvoke(Upload());
        return Step.Until(() => upload!.IsDone);
    }

    /// <summary>The dialog comes first.</summary>
    private IEnumerator<Step?> TidyUp()
    {
        yield return null;
        yield return null;
        DeleteUnused(Name);
    }

    private IEnumerator<Step?> Upload()
    {
        // There may be room by now.
        if (HasNoRoom) written = BodyPicture.Save(Picture, path);
        yield return Step.Of(written);
        if (!written.Result) yield break;
        if (MarkSaveDialogOffLine.isOffLine) IconUrl = path;
        else yield return Tick.StartTasklingInvoke(HttpHelper.UploadImg(path, url => IconUrl = url.Trim(), Patience));
    }

    /// <summary>The pictures of the marks on this device lie in the same folder, and stay; so do all while the table of these marks can't be read.</summary>
    /// <param name="coming">The name of one that is still being written.</param>
    public static void DeleteUnused(string coming = "") => Guard.Run(() =>
    {
        var used = MarkSaveDialogOffLine.Instance.GetData().Select(mark => Path.GetFileName(mark.iconUrl)).ToHashSet();
        OwnPictures.Delete(name => OwnName().IsMatch(name) && Path.GetFileNameWithoutExtension(name) != coming && !used.Contains(name));
    }, "deleting the pictures of earlier marks");

    [GeneratedRegex(@"^mark\d+\.png$")]
    private static partial Regex OwnName();
}
