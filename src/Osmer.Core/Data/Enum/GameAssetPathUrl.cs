namespace Osmer.Core.Data;

/// <summary>Where loose files lie that stand in for packaged ones during development.</summary>
public static class GameAssetPathUrl
{
    public static string ConfigPath => GetConfigPath();

    public static string RootUrl => "file://" + ViewerContext.Current.Files.Packaged + "/GameAssets";

    public static string GetConfigPath() => ViewerContext.Current.Files.Data + "/Config";
}
