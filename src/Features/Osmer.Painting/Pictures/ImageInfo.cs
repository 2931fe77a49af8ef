using System.Globalization;
using Osmer.Ui;

namespace Osmer.Painting;

/// <summary>One picture as the host tells of it: a path or an address, and its size.</summary>
public sealed record ImageInfo(string url, string width, string height)
{
    /// <summary>Height by width; nothing when the host's numbers are none.</summary>
    public float? Shape => Side(height) / Side(width);

    /// <summary>For the user: without the folder, and without a query, which may hold a key.</summary>
    public string FileName => Path.GetFileName(url.Contains("://") ? url.Split('?')[0] : url);

    /// <summary>Reads and decodes it beside the frame; the task fails for what is no picture.</summary>
    public Task<Photo> Read()
    {
        if (!Uri.TryCreate(url, UriKind.Absolute, out var address) || !url.Contains("://")) return Task.Run(() => Photo.FromFile(url));
        if (address.IsFile) return Task.Run(() => Photo.FromFile(address.LocalPath));
        return WebLink.Current.Get(url).ContinueWith(
            fetched => fetched.Result.IsSuccess ? Photo.FromBytes(fetched.Result.Body) : throw new IOException(fetched.Result.Error), TaskScheduler.Default);
    }

    private static float? Side(string text) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var side) && side >= 1 && float.IsFinite(side) ? side : null;
}
