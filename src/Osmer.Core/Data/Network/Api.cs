/*
 * Keeps the base addresses, the database path and the test flag in one State object shared through
 * ViewerContext. Init fills it from the configuration and the static properties read it back, so
 * until Init has run the addresses are null, the path is empty and the flag is false.
 */
namespace Osmer.Core.Data;

/// <summary>The servers and the database file that this run uses, chosen by the configuration. Addresses end with a slash.</summary>
public static class Api
{
    /// <summary>The content database below the data folder.</summary>
    public static string DbPath => Now.DbPath;

    public static string? BaseUrlJiePou => Now.BaseUrlJiePou;

    public static string? BaseUrlSport => Now.BaseUrlSport;

    public static bool IsTestServer => Now.IsTestServer;

    /// <summary>
    /// Looked up on each access, so the values follow whichever ViewerContext is current.
    /// </summary>
    private static State Now => ViewerContext.Current.Shared<State>();

    public static string GetPlatform() => "android";

    public static void Init()
    {
        var configuration = InitConfigHandler.currAppInfo;
        var servers = ViewerContext.Current.Servers;
        // A value without a case, such as "offline", leaves the addresses and the flag as they
        // were.
        switch (configuration.serverActive)
        {
            case "prod":
                Now.BaseUrlJiePou = servers.Anatomy + "/osmer-jiepao-prod/";
                Now.BaseUrlSport = servers.Sport + "/osmer-sport-prod/";
                Now.IsTestServer = false;
                break;
            case "dev" or "test":
                Now.BaseUrlJiePou = servers.AnatomyTest + "/api/osmer-jiepao-test/";
                Now.BaseUrlSport = servers.Sport + "/osmer-sport-test/";
                Now.IsTestServer = true;
                break;
            // The international cases set the anatomy address alone; on a first call BaseUrlSport
            // therefore stays null.
            case "internation_test":
                Now.BaseUrlJiePou = servers.InternationalTest + "/osmer-jiepao-test/";
                break;
            case "internation_prod":
                Now.BaseUrlJiePou = servers.International + "/osmer-jiepao-prod/";
                break;
        }

        // Stands outside the switch because the path comes straight from the configuration,
        // whichever server is active.
        Now.DbPath = configuration.LocalDbPath;
    }

    private sealed class State
    {
        public string DbPath = "";
        public string? BaseUrlJiePou;
        public string? BaseUrlSport;
        public bool IsTestServer;
    }
}
