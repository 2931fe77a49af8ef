using System.Numerics;

namespace Osmer.BodyTools;

/// <summary>Moves parts of a view away from where they first stood, and back; the members of a group, such as the heads of a muscle, go as one.</summary>
internal sealed class PartMoves(IPulledBody body)
{
    private readonly Dictionary<Model, Vector3> PositionDic = [];

    public IEnumerable<Model> Pulled => PositionDic.Where(entry => !entry.Key.IsDestroyed && entry.Key.Transform.LocalPosition != entry.Value).Select(entry => entry.Key);

    /// <summary>Where a part stood before it was first moved.</summary>
    public Vector3 HomeOf(Model part) => PositionDic.GetValueOrDefault(part, part.Transform.LocalPosition);

    public void Place(Model part, Vector3 localPosition)
    {
        var way = localPosition - HomeOf(part);
        foreach (var member in body.GroupOf(part))
        {
            PositionDic.TryAdd(member, member.Transform.LocalPosition);
            member.Transform.LocalPosition = PositionDic[member] + way;
        }
    }

    public void NoteHomes(IEnumerable<Model> parts)
    {
        foreach (var part in parts) PositionDic.TryAdd(part, part.Transform.LocalPosition);
    }

    public void PutAllBack()
    {
        foreach (var (part, home) in PositionDic)
            if (!part.IsDestroyed) part.Transform.LocalPosition = home;
        PositionDic.Clear();
    }
}
