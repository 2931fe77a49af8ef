/*
 * Reads AppConfig.json into a State shared through the ViewerContext, and falls back on
 * AppInfo.Shipped when the file can't be read. InitConfig stores the record and the product code,
 * then lets the record override the server address and user token, and only then runs its action;
 * through the parameterless Invoke that action raises OnInitComplete. The other Invoke hands over
 * to ConfigPackageLoader, which takes the key of the packaged file from currAppInfo, so InitConfig
 * has to run before it.
 */
using Newtonsoft.Json;

namespace Osmer.Core;

/// <summary>Reads the packaged configuration, which says what product this is.</summary>
public sealed class InitConfigHandler
{
    private const string DefaultProduct = "anatomy";

    private readonly ConfigPackageLoader package = new();

    /// <summary>The next step of the start.</summary>
    public event Action? OnInitComplete;

    /// <summary>The product code.</summary>
    public static string currApp => Now.Product;

    public static AppInfo currAppInfo => Now.Info;

    /// <summary>The line in or before which the configuration can't be read; 0 when it can.</summary>
    public static int FaultyLine => Now.FaultyLine;

    public static string FilePath => ViewerContext.Current.Files.Packaged + "/AppConfig/";

    private static State Now => ViewerContext.Current.Shared<State>();

    [Offered]
    public static string GetAppType() => currApp;

    [Offered]
    public static AppInfo GetAppInfo() => currAppInfo;

    public static void InitConfig(Action? action = null)
    {
        var read = Read(FilePath + "AppConfig.json");
        Now.Info = read ?? AppInfo.Shipped;
        // An unread file or an empty business leaves Product as it was, at first DefaultProduct;
        // the rest of a record that was read still counts.
        if (read is { business.Length: > 0 }) Now.Product = read.business;
        else osmer_log.osmer_write_log("请检查项目的配置文件");
        UseNamedServer(currAppInfo);
        action?.Invoke();
    }

    public void Invoke() => InitConfig(OnComplete);

    /// <summary>Loads the configuration package; a failure is told with a text for the user.</summary>
    [Offered]
    public void Invoke(string? version, Action callBack, Action<string> error) => package.Load(version, callBack, error);

    private static AppInfo? Read(string path)
    {
        try
        {
            // A null result is thrown as a JsonException, so that the catch below treats it like
            // malformed text.
            var read = Json.Read<AppInfo>(OrdinaryFile.ReadAllText(path)) ?? throw new JsonSerializationException("The file holds no record.");
            return read with
            {
                serverActive = read.serverActive.Length > 0 ? read.serverActive : AppInfo.Shipped.serverActive,
                LocalDbPath = read.LocalDbPath.Length > 0 ? read.LocalDbPath : AppInfo.Shipped.LocalDbPath,
            };
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or JsonException)
        {
            EngineLog.Error($"The configuration '{path}' can't be read, and the settings that came with the program are used: {error.Message}");
            if (error is JsonReaderException place) Now.FaultyLine = place.LineNumber;
            return null;
        }
    }

    private static void UseNamedServer(AppInfo configuration)
    {
        var context = ViewerContext.Current;
        if (configuration.ServerAddress.Length > 0)
        {
            // The "or" belongs to the pattern, so either scheme also needs TryCreate to succeed. A
            // bare host name isn't absolute and is refused, as is a scheme such as ftp.
            if (Uri.TryCreate(configuration.ServerAddress, UriKind.Absolute, out var address) && address.Scheme is "http" or "https")
                context.Servers = ServerAddresses.At(configuration.ServerAddress.TrimEnd('/')) with { FilesWithin = context.Servers.FilesWithin };
            else
                EngineLog.Error($"ServerAddress in '{FilePath}AppConfig.json' is no web address: '{configuration.ServerAddress}'. The program's own server serves.");
        }

        // Set after the address, for At yields new Servers into which only FilesWithin is carried
        // over.
        if (configuration.DefaultUserToken.Length > 0) context.Servers = context.Servers with { DefaultUserToken = configuration.DefaultUserToken };
    }

    private void OnComplete() => OnInitComplete?.Invoke();

    private sealed class State
    {
        public string Product = DefaultProduct;
        public AppInfo Info = AppInfo.Shipped;
        public int FaultyLine;
    }
}
