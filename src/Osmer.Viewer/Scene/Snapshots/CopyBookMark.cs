namespace Osmer.Viewer.Scene;

/// <summary>Keeps the snapshots of lessons and courseware in files.</summary>
public sealed class CopyBookMark
{
    public static CopyBookMark Instance => ViewerContext.Current.Shared<CopyBookMark>();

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
        return Json.Read<ShotItem>(File.ReadAllText(pptDataPath));
    }
}
