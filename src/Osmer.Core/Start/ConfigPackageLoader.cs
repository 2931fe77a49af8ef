/*
 * Loads the enciphered configuration into DefinedManager: the packaged file, and with it the
 * package of a wanted version, taken from the stored copy or else downloaded. Load calls back at
 * once when that version is already in place, and otherwise starts Run, which waits for a download
 * without blocking. Expected failures become a LoadFailure, whose text Run passes through
 * LangDefined to the error callback. The fields isComplete and persistentVersion change only after
 * success, so a failed load can be tried again.
 */
using System.Security.Cryptography;

namespace Osmer.Core;

/// <summary>Loads the enciphered configuration package: the one that comes with the program, and over it that of a version.</summary>
internal sealed class ConfigPackageLoader
{
    private const string NotDownloaded = "配置文件下载失败，请检查网络是否正常。";
    private const string NotStored = "配置文件更新失败，请检查是否有写入权限、手机空间是否足够。";
    private const string NotDeciphered = "配置文件解码异常";
    private const string WrongDigest = "配置文件Hash异常";
    private const string NotPackaged = "配置文件加载失败，请检查安装包是否完整";

    private bool isComplete;
    private string persistentVersion = "";

    public void Load(string? version, Action callBack, Action<string> error)
    {
        // An empty version means the packaged content alone: with the check off, or for null or
        // blanks, nothing stored is read and nothing is downloaded.
        var wanted = VersionManager.isCheckConfig ? version?.Trim() ?? "" : "";
        if (isComplete && (!VersionManager.isCheckConfig || persistentVersion == wanted)) callBack();
        else Tick.StartTasklingInvoke(Run(wanted, callBack, error));
    }

    /// <summary>The content of a package, whose key is its digest.</summary>
    private static byte[] Open(byte[] package, string key)
    {
        var content = Try(() => EncryptUtil.Decrypt(package, key), NotDeciphered);
        // The comparison is exact, so the key must be written just as MD5Util.GetHash writes a
        // digest, letter case included.
        return MD5Util.GetHash(content) == key ? content : throw new LoadFailure(WrongDigest);
    }

    private static byte[] ReadFile(string path)
    {
        var bytes = Try(() => OrdinaryFile.ReadAllBytes(path), NotPackaged);
        Debugger.Log(path + " 加载完成");
        return bytes;
    }

    private static byte[]? ReadStored(string version)
    {
        var path = PersistentAssetPath.ConfigZipFile;
        try
        {
            // The path doesn't depend on the version asked for. A copy of another version fails to
            // decipher or to match the digest, and then counts as absent, so that Run downloads
            // the wanted one.
            return File.Exists(path) ? Open(ReadFile(path), version) : null;
        }
        catch (LoadFailure)
        {
            Debugger.Log(path + " 解码异常");
            return null;
        }
    }

    private static byte[] Store(WebReply reply, string url, string version)
    {
        if (!reply.IsSuccess) throw new LoadFailure(NotDownloaded);
        Debugger.Log(url + " 加载完成");
        // Opened first, so that a broken download doesn't take the place of a sound copy.
        var content = Open(reply.Body, version);
        Try(() => SafeFile.Write(PersistentAssetPath.ConfigZipFile, reply.Body), NotStored);
        return content;
    }

    private static T Try<T>(Func<T> work, string failure)
    {
        try
        {
            return work();
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException
            or CryptographicException or InvalidDataException or InvalidOperationException or ArgumentException)
        {
            throw new LoadFailure(failure);
        }
    }

    private static void Try(Action work, string failure) => Try(() =>
    {
        work();
        return true;
    }, failure);

    private IEnumerator<Step?> Run(string version, Action callBack, Action<string> error)
    {
        // The stored copy is tried only before the first success; a later change of version goes
        // straight to the download.
        var stored = version.Length > 0 && !isComplete ? ReadStored(version) : null;
        var url = CdnAssetURL.GetConfigFileUrl(VersionManager.cdnUrl, Uri.EscapeDataString(version));
        var download = version.Length > 0 && stored is null ? WebLink.Current.Get(url) : null;
        // C# allows no yield return in a try block that has a catch clause, so the wait stands
        // before it.
        if (download is not null) yield return Step.Of(download);
        try
        {
            var newer = download is null ? stored : Store(download.Result, url, version);
            var packaged = Open(ReadFile(StreamingAssetURL.ConfigZipFile), ConfigMD5.key);
            Try(() => DefinedManager.SetBytes(newer, packaged), NotDeciphered);
        }
        catch (LoadFailure failure)
        {
            error(LangDefined.GetText(failure.Message));
            yield break;
        }
        (isComplete, persistentVersion) = (true, version);
        callBack();
    }

    private sealed class LoadFailure(string text) : Exception(text);
}
