/*
 * Finds tables, parts and areas by name and reads vectors from text; a failed lookup throws with
 * the wanted name in its message, so callers never get null.
 */
using System.Globalization;
using System.Numerics;
using Osmer.Content.Body;
using Osmer.Content.Tables;

namespace Osmer.Content.Areas;

/// <summary>What all subjects look up, each with the message for what isn't there.</summary>
internal static class AreaLookups
{
    public static Table Named(this IReadOnlyList<Table> tables, string name) =>
        tables.FirstOrDefault(table => table.Name == name) ?? throw new ContentException($"content/tables/{name}.csv: this table is missing; the areas need it");

    public static Part FindPart(this Description description, string name) =>
        description.Parts.Find(part => part.Name == name) ?? throw new FormatException($"expected the name of a part in content/body, found \"{name}\"");

    /// <summary>
    /// Words are split at single spaces: "0 0 1" gives (0, 0, 1), two or four numbers throw the
    /// message below, and a doubled space leaves an empty word, on which float.Parse throws its own
    /// FormatException.
    /// </summary>
    public static Vector3 Vector(string text) => text.Split(' ').Select(word => float.Parse(word, CultureInfo.InvariantCulture)).ToArray() is [var x, var y, var z]
        ? new(x, y, z)
        : throw new FormatException($"expected three numbers, found \"{text}\"");

    public static Area Find(this IReadOnlyDictionary<string, Area> areas, string name) =>
        areas.GetValueOrDefault(name) ?? throw new FormatException($"expected the name of an area in content/body, found \"{name}\"");
}
