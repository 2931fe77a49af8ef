namespace Osmer.Core.Data;

/// <summary>
/// Addresses of what the operator says about versions, maintenance and terms.
/// Nothing in this program reads them; they are words shared with servers, deliveries and hosts.
/// </summary>
public static class HotVersionURL
{
    public const string CommonDirectory = "common";

    private static string Root => OperatePlatform.GetRootUrl(OperatePlatform.GetCurrent());

    public static string GetOperatePlatformUrl() => Root + OperatePlatform.GetCurrent();

    [Offered]
    public static string GetUserAgreementUrl() => $"{Root}{CommonDirectory}/{AssetFixedName.UserAgreement_Txt}";

    [Offered]
    public static string GetServerVersionUrl() => Fresh(AssetFixedName.Version_Json);

    [Offered]
    public static string GetMaintainTxtUrl(string lang) => Fresh(CdnAssetURL.ForLanguage("mt", lang));

    /// <summary>The changing end keeps caches on the way from answering.</summary>
    private static string Fresh(string file) => $"{GetOperatePlatformUrl()}/version/{file}?{Random.Shared.Next()}";
}
