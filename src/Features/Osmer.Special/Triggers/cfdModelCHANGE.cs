namespace Osmer.Special;

/// <summary>Puts each marker ("TP01_L") into a group of its name, and after it its pain area ("TP01_TONGQU_L").</summary>
internal sealed class cfdModelCHANGE(IReadOnlyList<Entity> zhen, IReadOnlyList<Entity> quyu)
{
    public List<Entity> Arrange(Entity set) => [.. zhen.Select(marker =>
    {
        var group = new Entity(set.World, marker.Name, set);
        marker.SetParent(group, keepWorldPose: false);
        foreach (var area in quyu.Where(area => area.Name.Split('_') is [var point, _, var side] && marker.Name == $"{point}_{side}"))
            area.SetParent(group, keepWorldPose: false);
        return group;
    })];
}
