namespace Osmer.Core.Data;

/// <summary>Completes addresses.</summary>
public static class URLUtil
{
    /// <summary>Puts a scheme before an address that names none anywhere.</summary>
    public static string GetProtocolURL(string url, bool isSSL)
    {
        url = url.TrimStart();
        var hasScheme = url.Contains("https://", StringComparison.OrdinalIgnoreCase) || url.Contains("http://", StringComparison.OrdinalIgnoreCase);
        return hasScheme ? url : (isSSL ? "https://" : "http://") + url;
    }
}
