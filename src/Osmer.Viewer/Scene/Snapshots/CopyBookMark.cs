using System.Diagnostics;
using Osmer.Viewer.Models;
using Osmer.Viewer.Ui;

namespace Osmer.Viewer.Scene;

/// <summary>Keeps the snapshots of lessons and courseware in files, and copies the view in front for a slide.</summary>
public sealed class CopyBookMark
{
    /// <summary>A picture whose name begins so is a living body in a deck.</summary>
    public const string MarkPrefix = "OSMER_MARK_";

    private const string TempFolder = "PPTTempData/";
    private const string PictureFolder = TempFolder + "picture";
    private const int CopiedText = 5009;
    private const int FailedText = 5010;
    private const int OnlyHereText = 5011;

    public static CopyBookMark Instance => ViewerContext.Current.Shared<CopyBookMark>();

    public string TempPPTDataPath => Made(TempFolder);

    public string PicturePath => Made(PictureFolder + "/");

    public string ShotDataPath => Made(TempFolder + "Data/");

    /// <summary>The picture itself is pasted; else it only stands for the living body, which has no strokes or labels.</summary>
    private static bool IsPicture => PPTSetting.GetPPTModel() == PPTSetting.PictureMode;

    private static IClipboard Clipboard => ViewerContext.Current.World.Input.Clipboard;

    /// <summary>Keeps the view as a picture and a state of one name, sends the state to the server, and hands picture or name to the clipboard.</summary>
    public Routine copyToPPT() => Tick.StartTasklingInvoke(Copy(MarkPrefix + Guid.NewGuid()));

    public void copyText(string text) => Clipboard.Text = text;

    [Offered]
    public void windowsCopy(string path) => Run(Path.Combine(AppContext.BaseDirectory, "PPT", "file2clip.exe"), path);

    [Offered]
    public void MACCopy(string path) =>
        Run("osascript", "-e", $"tell application \"Finder\" to set the clipboard to (POSIX file \"{path.Replace("\\", "\\\\").Replace("\"", "\\\"")}\")");

    /// <summary>Writes it whole or not at all; the log tells why not.</summary>
    public bool SaveLocalMarkData(string filePath, ShotItem shotItem)
    {
        osmer_log.error_log("SaveLocalMarkData   filePath :" + filePath);
        try
        {
            SafeFile.Write(filePath, Json.Write(shotItem));
            return true;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            EngineLog.Error($"The snapshot '{filePath}' can't be written: {error.Message}");
            return false;
        }
    }

    /// <summary>Throws when the file is missing or holds no JSON.</summary>
    public ShotItem? GetPPTLocalData(string pptDataPath)
    {
        if (!File.Exists(pptDataPath)) osmer_log.error_log("not found PPTLocalData " + pptDataPath);
        return Json.Read<ShotItem>(OrdinaryFile.ReadAllText(pptDataPath));
    }

    /// <summary>Whoever writes there tells if it couldn't be made.</summary>
    private static string Made(string folder)
    {
        var path = Path.GetFullPath(PublicTools.GetRootPath() + folder);
        Guard.Run(() => SafeFile.MakeFolder(path), $"making '{path}'");
        return path;
    }

    private static void Run(string program, params string[] arguments)
    {
#pragma warning disable RS0030 // A file gets onto the clipboard only by programs made for it.
        using var process = Process.Start(new ProcessStartInfo(program, arguments) { CreateNoWindow = true });
#pragma warning restore RS0030
        process?.WaitForExit();
    }

    private IEnumerator<Step?> Copy(string name)
    {
        ShotItem? shot = null;
        using (var steps = PublicTools.ReturnPPTShot(PictureFolder, name, taken => shot = taken, withDrawings: IsPicture))
            while (steps.MoveNext()) yield return steps.Current;
        shot?.markNo = name.ToLowerInvariant();
        if (shot is null || !SaveLocalMarkData(ShotDataPath + name, shot) || !HandOver(name + ".png"))
        {
            Tell.Trouble(FailedText);
            yield break;
        }

        Tell.Done(CopiedText);
        var saving = new LabelDaoImpl().SavePptMark(shot);
        yield return Step.Of(saving);
        if (saving.Result != LabelDaoImpl.Saved) Tell.Trouble(OnlyHereText);
    }

    private bool HandOver(string pictureName)
    {
        if (IsPicture) return Clipboard.SetPicture(PicturePath + pictureName);
        copyText(pictureName);
        return true;
    }
}
