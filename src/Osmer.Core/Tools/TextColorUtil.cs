using System.Text.RegularExpressions;

namespace Osmer.Core.Tools;

/// <summary>Puts colour markup around texts, and takes it away. Nothing in this program calls it; it is there for later modules and hosts.</summary>
public static partial class TextColorUtil
{
    public static Colour DailyChallengeBlueColor => Colour.FromHex("498FC7");
    public static Colour DailyChallengeYellowColor => Colour.FromHex("CC7510");
    public static Colour DailyChallengePurpleColor => Colour.FromHex("A423C0");

    public static string GetColor(string text, string color) => $"[{color}]{text}[-]";

    public static string GetColor(string text, int r, int g, int b) => GetColor(text, $"{r * 65536 + g * 256 + b:X6}");

    public static string GetColorByQuality(string text, int quality) => GetBlack(text);

    public static string RemoveColorMark(string text) => Marks().Replace(text, "");

    public static string GetWhilte(string text) => GetColor(text, "FFFFFF");
    public static string GetBlack(string text) => GetColor(text, "000000");
    public static string GetGray(string text) => GetColor(text, "999999");
    public static string GetGrayGreen(string text) => GetColor(text, "5A6D6B");
    public static string GetRed(string text) => GetColor(text, "D61818");
    public static string GetLightRed(string text) => GetColor(text, "FF5757");
    public static string GetOrangeRed(string text) => GetColor(text, "FF3300");
    public static string GetDeepRed(string text) => GetColor(text, "83382B");
    public static string GetOrange(string text) => GetColor(text, "fc8e1e");
    public static string GetOrangeYellow(string text) => GetColor(text, "FF9900");
    public static string GetYellow(string text) => GetColor(text, "FFFF00");
    public static string GetYellowGreen(string text) => GetColor(text, "99FF00");
    public static string GetDeepYellow(string text) => GetColor(text, "AE7803");
    public static string GetGreen(string text) => GetColor(text, "00890d");
    public static string GetBlueGreen(string text) => GetColor(text, "009E76");
    public static string GetGreen2(string text) => GetColor(text, "2b4b43");
    public static string GetCyan(string text) => GetColor(text, "00FFFF");
    public static string GetLightCyan(string text) => GetColor(text, "CDF7FF");
    public static string GetBlue(string text) => GetColor(text, "0076ff");
    public static string GetBluePurple(string text) => GetColor(text, "6600FF");
    public static string GetPurple(string text) => GetColor(text, "ee58e3");
    public static string GetPurpleRed(string text) => GetColor(text, "FF0066");
    public static string GetBrightOrange(string text) => GetColor(text, "FF9929");
    public static string GetBrown(string text) => GetColor(text, "BDA381");
    public static string GetDeepGreen(string text) => GetColor(text, "2B4B43");
    public static string GetQualityWhilte(string text) => GetColor(text, "DEDEDE");
    public static string GetBlueGray(string text) => GetColor(text, "5A6D6B");
    public static string GetFuseLabRed(string text) => GetColor(text, "F42B39");
    public static string GetFuseLabGreen(string text) => GetColor(text, "41D861");

    [GeneratedRegex(@"\[(-|[0-9a-fA-F]{6})\]")]
    private static partial Regex Marks();
}
