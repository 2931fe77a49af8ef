namespace Osmer.Core.Data;

/// <summary>The end of a download; only one that has succeeded names a file.</summary>
public sealed record DownloadFileCompletedArgs(
    CompletedState State, string? FileName, string FileSource, string? Error, TimeSpan DownloadTime, long BytesReceived, long BytesTotal)
{
    /// <summary>In percent.</summary>
    public int DownloadProgress => BytesTotal <= 0 ? 0 : Convert.ToInt32(100.0 * BytesReceived / BytesTotal);

    public int DownloadSpeedInKiloBytesPerSecond => DownloadTime == TimeSpan.Zero ? 0 : Convert.ToInt32(BytesReceived / 1024.0 / DownloadTime.TotalSeconds);
}
