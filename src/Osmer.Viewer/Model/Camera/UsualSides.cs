using System.Numerics;

namespace Osmer.Viewer.Models;

/// <summary>
/// The sides from which people know some structures, though less of them is covered from elsewhere.
/// The content names them among the marks of a part, and for a group under "seen"; several words mean from between.
/// </summary>
public static class UsualSides
{
    /// <summary>Of what lies on the left: outwards, up and to the front.</summary>
    private static readonly Dictionary<string, Vector3> Ways = new()
    {
        ["from_front"] = Vector3.UnitZ,
        ["from_back"] = -Vector3.UnitZ,
        ["from_side"] = Vector3.UnitX,
        ["from_inside"] = -Vector3.UnitX,
        ["from_below"] = -Vector3.UnitY,
    };

    /// <summary>How the body is turned for some parts; nothing where any side will do.</summary>
    /// <param name="parts">Without a group's side, that which all of them have. What lies on the right is seen as in a mirror.</param>
    /// <param name="group">From where people know the group that they are.</param>
    public static Quaternion? Find(IReadOnlyCollection<string> parts, string? group)
    {
        List<Vector3> ways = [.. (group is { Length: > 0 } ? [group] : parts.Select(PartMarks.Of)).Select(WayIn).Distinct()];
        if (ways is not [var way] || way == Vector3.Zero) return null;
        var turn = MathF.Atan2(way.X, way.Z);
        return ClearSide.RotationOf(MathF.Atan2(way.Y, new Vector2(way.X, way.Z).Length()), parts.All(part => SideNames.SideOf(part) == "R") ? -turn : turn);
    }

    private static Vector3 WayIn(string words) => words.Split(' ').Aggregate(Vector3.Zero, (way, word) => way + Ways.GetValueOrDefault(word));
}
