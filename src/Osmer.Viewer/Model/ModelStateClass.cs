/*
 * Joins a part's name and state index into one text and splits it again, independent of the
 * machine's culture.
 */
using System.Globalization;

namespace Osmer.Viewer.Models;

/// <summary>A part's name with its state index, as it stands in state lists: "name:index".</summary>
public sealed class ModelStateClass
{
    public ModelStateClass(string name, int index)
    {
        ModelName = name;
        StateIndex = index;
    }

    public ModelStateClass(string text)
    {
        // Other than two pieces, as in "a" or "a:1:2", leaves the name empty and the index 0.
        if (text.Split(':') is not [var name, var index]) return;
        ModelName = name;
        // "a:-1" gives -1; "a:x" keeps the name with index 0.
        if (int.TryParse(index, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var number)) StateIndex = number;
    }

    public string ModelName { get; set; } = "";

    public int StateIndex { get; set; }

    public string FormStateString() => string.Create(CultureInfo.InvariantCulture, $"{ModelName}:{StateIndex}");
}
