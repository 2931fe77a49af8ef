namespace Osmer.Core.Data;

/// <summary>How far a download is; the total is -1 when the server announces none.</summary>
public sealed record DownloadFileProgressChangedArgs(long BytesReceived, long TotalBytesToReceive)
{
    public int ProgressPercentage => TotalBytesToReceive <= 0 ? 0 : (int)(BytesReceived * 100 / TotalBytesToReceive);
}
