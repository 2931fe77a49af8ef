namespace Osmer.Authoring;

/// <summary>
/// Fetches the bundle of a guide animation, a GLB file, for the platform and language in use.
/// Nothing in this program carries it; scenes and panels that authors make can.
/// </summary>
public sealed class OsmerGifTool
{
    private const string Ending = ".osmergif";

    public static OsmerGifTool Instance => ViewerContext.Current.Shared<OsmerGifTool>();

    /// <summary>Where the bundle lies, what it is called on this machine, and the part that is wanted of it.</summary>
    public static (string Url, string File, string Template) Locate(string url, bool isLandscape, string platform, bool isEnglish)
    {
        url = url.Replace('\\', '/');
        string folder = url[..Math.Max(0, url.LastIndexOf('/'))], name = Path.GetFileNameWithoutExtension(url), file = name + (isEnglish ? "_en" : "") + Ending;
        var address = platform switch { "android" => $"{folder}/Android/{file}", "ios" => $"{folder}/iOS/{file}", _ => url };
        return (address, file, name + (isLandscape ? "_h" : "_v"));
    }

    public void DownLoadOsmerGif(string? url, bool isLandscape, Action<PartNode?> onComplete)
    {
        if (string.IsNullOrEmpty(url)) return;
        var platform = OperatingSystem.IsAndroid() ? "android" : OperatingSystem.IsIOS() ? "ios" : "";
        var (address, file, template) = Locate(url, isLandscape, platform, MultiLanguageSystem.Instance.CurrentLanguage == Language.Language_EN);
        HttpHelper.GetAssetBundleAndSave(address, template, onComplete, Path.Combine(ViewerContext.Current.Files.Data, "osmerGif"), file);
    }
}
