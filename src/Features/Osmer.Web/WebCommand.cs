namespace Osmer.Web;

/// <summary>The codes of the commands that viewer and web page exchange.</summary>
public static class WebCommand
{
    public const string SHOW_INFOS = "10001";
    public const string HIDE_INFOS = "10002";
    public const string R_SIMPLE_INFO = "20002";
    public const string R_ALL_INFO = "20003";
    public const string SHOW_PART = "20004";
    public const string SET_SYSTEM_LAYER = "20005";
    public const string SET_SYSTEM_LAYERS = "20006";
}
