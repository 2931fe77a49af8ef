/*
 * Wraps a text in an opening mark of six hexadecimal digits and a closing [-], and strips such
 * marks again. The methods named after colours pass fixed digits to the string overload of
 * GetColor, which alone builds the markup. RemoveColorMark relies on the pattern in Marks, so the
 * markup and that pattern must change together.
 */
using System.Text.RegularExpressions;

namespace Osmer.Core.Tools;

/// <summary>Puts colour markup around texts, and takes it away.</summary>
public static partial class TextColorUtil
{
    public static Colour DailyChallengeBlueColor => Colour.FromHex("498FC7");
    public static Colour DailyChallengeYellowColor => Colour.FromHex("CC7510");
    public static Colour DailyChallengePurpleColor => Colour.FromHex("A423C0");

    /// <summary>
    /// The colour must be six hexadecimal digits without a #, or RemoveColorMark won't find the
    /// opening mark.
    /// </summary>
    public static string GetColor(string text, string color) => $"[{color}]{text}[-]";

    /// <summary>
    /// Packs the channels into one number, red highest: 255, 128, 0 gives 16744448, which X6 writes
    /// as FF8000. X6 pads with zeros, so 0, 0, 255 becomes 0000FF. Each channel must lie in 0 to
    /// 255, since a green of 256 would carry into red.
    /// </summary>
    [Offered]
    public static string GetColor(string text, int r, int g, int b) => GetColor(text, $"{r * 65536 + g * 256 + b:X6}");

    [Offered]
    public static string GetColorByQuality(string text, int quality) => GetBlack(text);

    /// <summary>
    /// Turns [D61818]5[-] into 5. Nested marks go too, and so does a bracketed run of six
    /// hexadecimal digits that belongs to the text itself, such as [123456].
    /// </summary>
    [Offered]
    public static string RemoveColorMark(string text) => Marks().Replace(text, "");

    [Offered]
    public static string GetWhilte(string text) => GetColor(text, "FFFFFF");
    public static string GetBlack(string text) => GetColor(text, "000000");
    [Offered]
    public static string GetGray(string text) => GetColor(text, "999999");
    [Offered]
    public static string GetGrayGreen(string text) => GetColor(text, "5A6D6B");
    [Offered]
    public static string GetRed(string text) => GetColor(text, "D61818");
    [Offered]
    public static string GetLightRed(string text) => GetColor(text, "FF5757");
    [Offered]
    public static string GetOrangeRed(string text) => GetColor(text, "FF3300");
    [Offered]
    public static string GetDeepRed(string text) => GetColor(text, "83382B");
    [Offered]
    public static string GetOrange(string text) => GetColor(text, "fc8e1e");
    [Offered]
    public static string GetOrangeYellow(string text) => GetColor(text, "FF9900");
    [Offered]
    public static string GetYellow(string text) => GetColor(text, "FFFF00");
    [Offered]
    public static string GetYellowGreen(string text) => GetColor(text, "99FF00");
    [Offered]
    public static string GetDeepYellow(string text) => GetColor(text, "AE7803");
    [Offered]
    public static string GetGreen(string text) => GetColor(text, "00890d");
    [Offered]
    public static string GetBlueGreen(string text) => GetColor(text, "009E76");
    /// <summary>
    /// The same colour as GetDeepGreen in lower-case digits, so the two marked texts differ as
    /// strings.
    /// </summary>
    [Offered]
    public static string GetGreen2(string text) => GetColor(text, "2b4b43");
    [Offered]
    public static string GetCyan(string text) => GetColor(text, "00FFFF");
    [Offered]
    public static string GetLightCyan(string text) => GetColor(text, "CDF7FF");
    [Offered]
    public static string GetBlue(string text) => GetColor(text, "0076ff");
    [Offered]
    public static string GetBluePurple(string text) => GetColor(text, "6600FF");
    [Offered]
    public static string GetPurple(string text) => GetColor(text, "ee58e3");
    [Offered]
    public static string GetPurpleRed(string text) => GetColor(text, "FF0066");
    [Offered]
    public static string GetBrightOrange(string text) => GetColor(text, "FF9929");
    [Offered]
    public static string GetBrown(string text) => GetColor(text, "BDA381");
    [Offered]
    public static string GetDeepGreen(string text) => GetColor(text, "2B4B43");
    [Offered]
    public static string GetQualityWhilte(string text) => GetColor(text, "DEDEDE");
    [Offered]
    public static string GetBlueGray(string text) => GetColor(text, "5A6D6B");
    [Offered]
    public static string GetFuseLabRed(string text) => GetColor(text, "F42B39");
    [Offered]
    public static string GetFuseLabGreen(string text) => GetColor(text, "41D861");

    /// <summary>
    /// Accepts digits in either case, because the colours above use both; [12] has the wrong length
    /// and stays.
    /// </summary>
    [GeneratedRegex(@"\[(-|[0-9a-fA-F]{6})\]")]
    private static partial Regex Marks();
}
