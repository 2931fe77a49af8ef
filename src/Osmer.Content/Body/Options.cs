/*
 * Sorts the words of a statement in one pass in the constructor: numbers are worked out at once
 * into rows, while name=value pairs and flags stay as text under their name. The getters look that
 * text up and evaluate it with the same names only when asked, so a faulty formula in a pair shows
 * up there and not in the constructor.
 */
using System.Numerics;

namespace Osmer.Content.Body;

/// <summary>What follows the verb of a statement: rows of numbers (parted by ';', grids also by '|'), name=value pairs and bare flags.</summary>
public sealed class Options
{
    private readonly Dictionary<string, string> named = [];
    private readonly IReadOnlyDictionary<string, float> names;

    public Options(string[] words, IReadOnlyDictionary<string, float> names)
    {
        this.names = names;
        List<float[]> line = [];
        List<float> row = [];
        void EndRow()
        {
            // Empty rows are dropped: "1 2 ; ; 3" gives two rows, [1, 2] and [3].
            if (row.Count > 0) line.Add([.. row]);
            row.Clear();
        }
        foreach (var word in words)
        {
            if (word is ";" or "|")
            {
                EndRow();
                if (word == "|")
                {
                    Rows.Add(line);
                    line = [];
                }
            }
            else if (word.IndexOf('=') is > 0 and var sign)
            {
                // Cut at the first '='; a name given twice keeps its last value.
                named[word[..sign]] = word[(sign + 1)..];
            }
            else if (word is "apart" or "both" or "sides" or "last" or "mirror" or "left" or "tidy" or "solid" or "swept" or "room" or "joins" or "glass")
            {
                // A new flag must be listed here, or it is evaluated as a number.
                named[word] = "";
            }
            else
            {
                row.Add(Formula.Value(word, names));
            }
        }
        EndRow();
        // Without numbers after the last '|' a single empty row stands in, so the last grid has a
        // first row to index.
        Rows.Add(line.Count > 0 ? line : [[]]);
    }

    public List<List<float[]>> Rows { get; } = [];

    public bool Has(string name) => named.ContainsKey(name);

    public string? Text(string name) => named.GetValueOrDefault(name);

    public float Number(string name, float otherwise) => named.TryGetValue(name, out var text) ? Formula.Value(text, names) : otherwise;

    public Vector3 Vector(string name, Vector3 otherwise)
    {
        if (!named.TryGetValue(name, out var text)) return otherwise;
        float[] values = [.. text.Split(',').Select(part => Formula.Value(part, names))];
        return values.Length == 3 ? new Vector3(values[0], values[1], values[2]) : throw new FormatException($"{name} wants three numbers with commas");
    }

    /// <summary>
    /// "3" gives (3, 3), "3,5" gives (3, 5); a missing name gives (0, 0).
    /// </summary>
    public (float, float) Pair(string name)
    {
        if (!named.TryGetValue(name, out var text)) return default;
        float[] values = [.. text.Split(',').Select(part => Formula.Value(part, names))];
        return (values[0], values[^1]);
    }
}
