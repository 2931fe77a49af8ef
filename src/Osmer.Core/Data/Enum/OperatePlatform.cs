namespace Osmer.Core.Data;

/// <summary>Who runs the servers, by a short code.</summary>
public static class OperatePlatform
{
    public const string zuk = "zuk";
    public const string zuk_review = "zuk_review";
    public const string cn_ios = "cn_ios";
    public const string cn_bt = "cn_bt";
    public const string cn_and = "cn_and";
    public const string hmt = "hmt";
    public const string na = "na";
    public const string xinma = "xinma";
    public const string thai = "thai";
    public const string yyb = "yyb";
    public const string cn_jo = "cn_jo";
    public const string cn_org = "cn_org";
    public const string ko = "ko";

    public static string GetCurrent() => zuk;

    /// <summary>The address under which an operator keeps versions and notices; empty for one that runs no server here.</summary>
    public static string GetRootUrl(string operatorCode) => operatorCode == zuk ? ViewerContext.Current.Servers.Resources + "/" : "";
}
