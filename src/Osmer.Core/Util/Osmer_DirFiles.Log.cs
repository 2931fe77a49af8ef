using System.Globalization;
using System.Text;

namespace Osmer.Core.Util;

public static partial class Osmer_DirFiles
{
    /// <summary>Appends a record to a text file; one that can't be written is dropped, for logging never fails its caller.</summary>
    public static void osmer_write_log(string path, string logcontent, string pid)
    {
        var now = ViewerContext.Current.World.Clock.Now.ToString("G", CultureInfo.CurrentCulture);
        try
        {
            using var file = SafeFile.OpenInPlace(path, FileMode.OpenOrCreate, FileShare.ReadWrite);
            file.Seek(0, SeekOrigin.End);
            file.Write(Encoding.UTF8.GetBytes($"{now} : [{pid}] {logcontent}\r\n\r\n"));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            EngineLog.Error(error, $"writing a record to '{path}'");
        }
    }
}
