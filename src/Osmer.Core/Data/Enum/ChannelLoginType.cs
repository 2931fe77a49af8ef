namespace Osmer.Core.Data;

/// <summary>The ways to log in. Nothing in this program reads them; they are words shared with servers, deliveries and hosts.</summary>
public static class ChannelLoginType
{
    public const string Normal = "";
    public const string Account = "account";
    public const string IntranetAccount = "intranetAccount";
    public const string IntranetGuest = "intranetGuest";
    public const string QQ = "qq";
    public const string Weixin = "weixin";
    public const string Guest = "guest";
    public const string Zuk = "zuk";
    public const string Facebook = "fb";

    /// <summary>Whether the operator's own servers do the login.</summary>
    [Offered]
    public static bool IsInternalLogin(string loginType) => loginType is Zuk or Guest or Account or IntranetAccount or IntranetGuest;

    /// <summary>What the user may choose from; developers have more.</summary>
    [Offered]
    public static List<string> GetChannelLoginList(bool isDebug) =>
        isDebug ? [Account, Guest, Zuk, IntranetAccount, IntranetGuest] : [Account, Guest];
}
