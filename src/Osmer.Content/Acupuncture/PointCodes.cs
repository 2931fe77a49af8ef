using System.Text.RegularExpressions;

namespace Osmer.Content.Acupuncture;

/// <summary>The letters by which books and countries name the meridians in the codes of their points: Neiguan is PC6 here, and P6 on many a packet of tablets.</summary>
internal static partial class PointCodes
{
    private static readonly Dictionary<string, string[]> Letters = new()
    {
        ["GV"] = ["DU"], ["CV"] = ["REN", "RN"], ["TE"] = ["SJ", "TB", "TH"], ["BL"] = ["UB"], ["LR"] = ["LV", "LIV"],
        ["PC"] = ["P"], ["KI"] = ["K"], ["HT"] = ["H"], ["ST"] = ["E"],
    };

    /// <summary>The code itself, then its other spellings.</summary>
    public static IEnumerable<string> Of(string code) =>
        Parts().Match(code) is { Success: true } parts && Letters.TryGetValue(parts.Groups[1].Value, out var others) ? [code, .. others.Select(letters => letters + parts.Groups[2])] : [code];

    [GeneratedRegex(@"^([A-Z]+)(\d+)$")]
    private static partial Regex Parts();
}
