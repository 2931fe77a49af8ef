/*
 * Joins the shared download to a place through PlacedDownload and keeps the latest progress
 * report, from which sizes and fraction are computed when read. DownLoad clears the old report and
 * the done flag before it joins, so one object can serve one download after another. Close acts
 * through what the last DownLoad kept, and does nothing before that.
 */
using System.Globalization;

namespace Osmer.Core.Data;

/// <summary>Fetches a file to its place for a screen that shows the sizes and the failure itself.</summary>
public sealed class PC_HttpDownLoad
{
    private const double Kilo = 1024;

    private static readonly string[] Units = ["B", "KB", "MB", "GB", "TB", "PB"];

    private DownloadFileProgressChangedArgs? last;
    private Action? leave;

    /// <summary>From 0 to 1.</summary>
    public float progress => (last?.ProgressPercentage ?? 0) / 100f;

    public long Size => last?.BytesReceived ?? 0;

    /// <summary>
    /// Stays -1 until a report has come; TotalSizeToReceive raises that to 0 and shows "0.00B".
    /// </summary>
    public long TotalSize => last?.TotalBytesToReceive ?? -1;

    /// <summary>Nothing until the first bytes have come.</summary>
    public string? SizeReceive => last is null ? null : ReadableFilesize(Size);

    public string TotalSizeToReceive => ReadableFilesize(Math.Max(0, TotalSize));

    public bool isDone { get; private set; }

    public static string ReadableFilesize(double size)
    {
        var unit = 0;
        // The loop stops at the last unit, so the index stays in range: 1536 is divided once and
        // gives "1.50KB".
        for (; size >= Kilo && unit < Units.Length - 1; unit++) size /= Kilo;
        return size.ToString("0.00", CultureInfo.InvariantCulture) + Units[unit];
    }

    [Offered]
    public static Task<long> GetLength(string url) => Osmer_DirFiles.GetHTTPFileLength(url);

    /// <summary>Whether the download has begun.</summary>
    [Offered]
    public bool DownLoad(string downUrl, string savePath, Action? callBack, Action<string>? errorCallBack)
    {
        (last, isDone) = (null, false);
        leave = PlacedDownload.Join(downUrl, savePath, now => last = now, error =>
        {
            // Set before the callbacks, so they already see it, and set after a failure too.
            isDone = true;
            if (error is null) callBack?.Invoke();
            else errorCallBack?.Invoke(error);
        });
        return leave is not null;
    }

    public void Close() => leave?.Invoke();
}
