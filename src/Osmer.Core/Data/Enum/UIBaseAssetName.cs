namespace Osmer.Core.Data;

/// <summary>The names of the interface's basic assets. Nothing in this program reads them; they are words shared with servers, deliveries and hosts.</summary>
public static class UIBaseAssetName
{
    public const string CommonMask = "CommonMask";
    public const string FightFail = "FightFail";
    public const string FightWin = "FightWin";
    public const string Font = "font";
}
