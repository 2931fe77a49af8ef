namespace Osmer.Content.Body;

/// <summary>Makes one closed shape of all that a group holds, for cutting: a section then shows one bone or muscle and no inner walls.</summary>
public static class WholeModels
{
    /// <summary>Their sets are named like those of their members, after this.</summary>
    public const string SetPrefix = "Qie_";

    /// <summary>Closes the seams between the members.</summary>
    private const float Softness = 3;

    private static readonly string[] Groups = ["KuanGu", "GongSanTouJi", "GongErTouJi", "SanJiaoJi", "TunDaJi", "XieFangJi", "XiongDaJi"];

    /// <summary>Each whole, with the parts that it stands for and its names on the left and the right.</summary>
    public static IEnumerable<(Part Whole, List<Part> Members, PartNaming[] Sides)> Of(IReadOnlyList<Part> parts, PartNames names)
    {
        foreach (var name in Groups)
        {
            List<Part> members = [.. parts.Where(part => part.Sides && names.All(part, 'L')[0].Group == name + "_L")];
            if (members.Count == 0) continue;
            var shape = new Blend();
            foreach (var member in members) shape.Put(Blend.Join.Add, member.Shape, Softness);
            var whole = members[0] with { Shape = shape, Key = string.Concat(members.Select(member => member.Key)), Paints = [.. members.SelectMany(member => member.Paints)] };
            yield return (whole, members, [.. "LR".Select(side => NameOf(names.All(members[0], side)[0], names))]);
        }
    }

    private static PartNaming NameOf(PartNaming member, PartNames names)
    {
        var group = names.Groups.First(group => group.Name == member.Group);
        return member with { Name = group.Name, Set = SetPrefix + member.Set, Group = null, Chinese = group.Chinese, English = group.English };
    }
}
