using System.Globalization;
using System.Text.RegularExpressions;

namespace Osmer.Content.Acupuncture;

/// <summary>The letters by which books and countries name the meridians in the codes of their points: Neiguan is PC6 here, and P6 on many a packet of tablets.</summary>
internal static partial class PointCodes
{
    private static readonly Dictionary<string, string[]> Letters = new()
    {
        ["LU"] = ["L", "Lung"], ["LI"] = ["CO", "LargeIntestine"], ["ST"] = ["E", "S", "Stomach"], ["SP"] = ["Spleen"],
        ["HT"] = ["H", "HE", "Heart"], ["SI"] = ["SmallIntestine"], ["BL"] = ["UB", "Bladder", "UrinaryBladder"], ["KI"] = ["K", "KID", "KD", "Kidney"],
        ["PC"] = ["P", "PE", "PER", "CX", "HC", "Pericardium"], ["TE"] = ["SJ", "TB", "TH", "TW", "SanJiao", "TripleEnergizer", "TripleBurner", "TripleHeater", "TripleWarmer"],
        ["GB"] = ["G", "GallBladder"], ["LR"] = ["LV", "LIV", "Liver"],
        ["GV"] = ["DU", "VG", "GovernorVessel", "GoverningVessel"], ["CV"] = ["REN", "RN", "VC", "ConceptionVessel"],
    };

    /// <summary>The code itself, then its other spellings.</summary>
    public static IEnumerable<string> Of(string code)
    {
        if (Parts().Match(code) is not { Success: true } parts) return [code];
        var (meridian, number) = (parts.Groups[1].Value, int.Parse(parts.Groups[2].Value, CultureInfo.InvariantCulture));
        return Letters.GetValueOrDefault(meridian, []).Select(letters => $"{letters}{number}").Concat(meridian == "BL" ? WithOneLetter(number) : []).Prepend(code).Distinct();
    }

    /// <summary>
    /// Books that write B54 may mean Weizhong, as the older of them do: they counted the outer line of the back before the thigh.
    /// So it leads to both points of that number.
    /// </summary>
    private static IEnumerable<string> WithOneLetter(int number)
    {
        const int Thigh = 36, Back = 41, Calf = 55;
        var before = number switch { < Thigh or >= Calf => number, < Back => number + Calf - Back, _ => number - (Back - Thigh) };
        return [$"B{number}", $"B{before}"];
    }

    [GeneratedRegex(@"^([A-Z]+)(\d+)$")]
    private static partial Regex Parts();
}
