namespace Osmer.Core.Data;

/// <summary>How the names of some files begin. Nothing in this program reads them; they are words shared with servers, deliveries and hosts.</summary>
public static class AssetPrefixName
{
    public const string UI = "ui_";
    public const string Notice = "notice_";
    public const string Maintain = "mt_";
    public const string Update = "up_";
    public const string ForceUpdate = "fup_";
}
