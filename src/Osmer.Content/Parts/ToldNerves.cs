using System.Text.RegularExpressions;
using Osmer.Content.Tables;

namespace Osmer.Content.Parts;

/// <summary>The nerves that the muscles' own texts name, for these know every muscle, however small.</summary>
internal sealed partial class ToldNerves
{
    /// <summary>Texts come from anybody, and for each 受 without its 支配 it would else look through the whole rest.</summary>
    private static readonly Regex Told = new(@"\[muted\]神经\[-\]\s*(?<nerves>[^\n]*)|受(?<nerves>[^。；，]*)支配", RegexOptions.NonBacktracking);

    private readonly ILookup<string, string> nerves;

    /// <param name="structures">The rows of <c>veva_submodel</c>.</param>
    public ToldNerves(IEnumerable<TableRow> structures) => nerves = (
        from row in structures
        from told in Told.Matches(row["sm_description"])
        from nerve in Between().Split(told.Groups["nerves"].Value)
        select (Part: row["sm_name"], Nerve: nerve)).ToLookup(pair => pair.Part, pair => pair.Nerve);

    /// <summary>Whether its text names the nerve or a branch that is called after it, as 尺神经深支 is after 尺神经.</summary>
    public bool Reaches(Naming nerve, PartEntry muscle) => nerves[muscle.Name].Any(told => told.StartsWith(nerve.Chinese, StringComparison.Ordinal));

    [GeneratedRegex("[、，。；（）和及由受的]")]
    private static partial Regex Between();
}
