namespace Osmer.Content.Body;

/// <summary>Makes one closed shape of all that a group holds, for cutting: a section then shows one bone or muscle and no inner walls.</summary>
public static class WholeModels
{
    /// <summary>Their sets are named like those of their members, after this.</summary>
    public const string SetPrefix = "Qie_";

    /// <summary>Closes the seams between the members.</summary>
    private const float Softness = 3;

    private static readonly Lazy<string> Code = new(() => BuilderCode.Own.KeyOf([nameof(WholeModels)], nameof(PartNames), nameof(PartNaming), nameof(Tissue)));

    private static readonly string[] Groups = ["KuanGu", "GongSanTouJi", "GongErTouJi", "SanJiaoJi", "TunDaJi", "XieFangJi", "XiongDaJi"];

    /// <summary>Each whole, with the parts that it stands for and its names on the left and the right.</summary>
    public static IEnumerable<(Part Whole, List<Part> Members, PartNaming[] Sides)> Of(IReadOnlyList<Part> parts, PartNames names)
    {
        foreach (var name in Groups)
        {
            List<Part> members = [.. parts.Where(part => part.Sides && names.All(part, 'L')[0].Group == name + "_L")];
            if (members.Count == 0) continue;
            yield return (Joined(members), members, [.. "LR".Select(side => NameOf(names.All(members[0], side)[0], names))]);
        }
    }

    private static Part Joined(List<Part> members)
    {
        var key = Part.KeyOf(Code.Value + string.Concat(members.Select(member => member.Key)));
        // Each of several that have grown together is described as all of them already.
        if (members[0].Fusion is { } fusion) return members[0] with { Shape = fusion.Whole, Fusion = null, Key = key };
        var shape = new Blend();
        foreach (var member in members) shape.Put(Blend.Join.Add, member.Shape, Softness);
        return members[0] with { Shape = shape, Key = key, Paints = [.. members.SelectMany(member => member.Paints)] };
    }

    private static PartNaming NameOf(PartNaming member, PartNames names)
    {
        var group = names.Groups.First(group => group.Name == member.Group);
        return member with { Name = group.Name, Set = SetPrefix + member.Set, Group = null, Chinese = group.Chinese, English = group.English };
    }
}
