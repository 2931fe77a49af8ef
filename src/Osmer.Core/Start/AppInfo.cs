using System.Globalization;

namespace Osmer.Core;

/// <summary>What the packaged configuration says about this product.</summary>
public sealed record AppInfo
{
    /// <summary>The values that ship with the viewer; they stand in when the file is missing or broken.</summary>
    public static readonly AppInfo Shipped = new() { AppVersion = "5.7.0", business = "anatomy", serverActive = "prod", LocalDbPath = "db/content.db", LocalDbVersion = "570" };

    public string AppName { get; init; } = "";
    public string Package { get; init; } = "";
    public string AppVersion { get; init; } = "";

    /// <summary>The version without its points, 570 for "5.7.0"; what a school adds behind it doesn't count.</summary>
    public int VersionNumber
    {
        get
        {
            var digits = string.Concat(AppVersion.TrimStart().TakeWhile(letter => char.IsAsciiDigit(letter) || letter == '.').Where(char.IsAsciiDigit));
            return int.TryParse(digits, NumberStyles.None, CultureInfo.InvariantCulture, out var number) ? number : Shipped.VersionNumber;
        }
    }

    /// <summary>The product code; empty when the file names none.</summary>
    public string business { get; init; } = "";

    /// <summary>Which set of servers to talk to.</summary>
    public string serverActive { get; init; } = "";

    /// <summary>The address of a server of one's own that does all services; empty for the program's own.</summary>
    public string ServerAddress { get; init; } = "";

    /// <summary>Stands for the user of the bookmark calls until the host names one.</summary>
    public string DefaultUserToken { get; init; } = "";

    /// <summary>The content database below the data folder.</summary>
    public string LocalDbPath { get; init; } = "";

    /// <summary>The version of the packaged content database.</summary>
    public string LocalDbVersion { get; init; } = "";

    /// <summary>The key of the configuration package, for products that ship one.</summary>
    public string ConfigKey { get; init; } = "";

    /// <summary>The token of the account with which developers try the browser of marks.</summary>
    public string BrowserToken { get; init; } = "";
}
