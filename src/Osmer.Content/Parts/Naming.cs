using Osmer.Content.Body;
using Osmer.Content.Tables;

namespace Osmer.Content.Parts;

/// <summary>What people call one or several structures.</summary>
public sealed record Naming(string Chinese, string English)
{
    /// <summary>Parts by their names; several that belong to one group go by its name.</summary>
    public static Naming Of(IEnumerable<PartEntry> parts, IReadOnlyList<PartGroup> groups) => Join(parts.GroupBy(part => part.Group).SelectMany(members =>
        members.Count() > 1 && groups.FirstOrDefault(group => group.Name == members.Key) is { } group
            ? [new Naming(group.Chinese, group.English)]
            : members.Select(part => new Naming(part.Chinese, part.English))));

    /// <summary>A column of a row with its English twin.</summary>
    public static Naming In(TableRow row, string column) => new(row[column], row[column + TableColumn.English]);

    public static Naming Join(IEnumerable<Naming> names)
    {
        List<Naming> all = [.. names];
        return new(string.Join('、', all.Select(name => name.Chinese)), string.Join(", ", all.Select(name => name.English)));
    }
}
