/*
 * Spreads tints over skin areas by greedy colouring on a grid of small cells. Choose has Seen
 * sample each part's surface, at points that SurfaceOf finds, and notes which area lies on top in
 * which cell. Areas whose cells coincide or adjoin count as touching, whichever parts they lie on.
 * Tints then go out in ascending order of area number, each choice heeding only those made before
 * it, so the order in which cells are filled does not matter.
 */
using System.Numerics;
using Osmer.Content.Body;

namespace Osmer.Content.Areas;

/// <summary>Shares out the few tints among areas so that no two that touch each other look alike.</summary>
public static class SkinTints
{
    /// <summary>The surface is looked at in cells of so many millimetres.</summary>
    private const float Cell = 8;

    /// <summary>Gives the number of a tint for the number of each area; of areas in one place the last lies on top.</summary>
    public static Dictionary<int, int> Choose(IReadOnlyList<(int Number, Part Part, Zone Zone)> areas, int tints)
    {
        var seen = new Dictionary<(int, int, int), HashSet<int>>();
        foreach (var (cell, number) in SideBySide.Select(areas.GroupBy(area => area.Part), part => Seen(part.Key, [.. part])).SelectMany(cells => cells))
        {
            if (seen.TryGetValue(cell, out var known)) known.Add(number);
            else seen[cell] = [number];
        }
        // Each pair turns up in both directions, so a lookup by either area finds the other.
        // Beside gives the cell itself too, which catches areas that share one.
        var touching = seen.Keys
            .SelectMany(cell => Beside(cell).Where(seen.ContainsKey).SelectMany(other =>
                from first in seen[cell] from second in seen[other] where first != second select (first, second)))
            .ToLookup(pair => pair.first, pair => pair.second);
        var chosen = new Dictionary<int, int>();
        foreach (var number in areas.Select(area => area.Number).Distinct().Order())
        {
            // An area that was seen nowhere has no entry here; the lookup then gives an empty
            // sequence, and the area gets number % tints.
            var taken = touching[number].Where(chosen.ContainsKey).Select(other => chosen[other]).ToHashSet();
            // The search begins at the area's own number and goes round once: with 8 tints, number
            // 10 tries 2 to 7, then 0 and 1. If neighbours hold them all, it falls back to 2.
            chosen[number] = Enumerable.Range(number, tints).Select(tint => tint % tints).FirstOrDefault(tint => !taken.Contains(tint), number % tints);
        }
        return chosen;
    }

    private static List<((int, int, int) Cell, int Number)> Seen(Part part, List<(int Number, Part Part, Zone Zone)> areas)
    {
        var seen = new List<((int, int, int), int)>();
        foreach (var point in SurfaceOf(part))
        {
            // Distance is negative inside and grows outwards, so its differences along the three
            // axes point out of the part.
            var normal = Vector3.Normalize(new(Slope(Vector3.UnitX), Slope(Vector3.UnitY), Slope(Vector3.UnitZ)));
            // Where no zone holds the point, FindLast gives a default tuple, whose Part is null.
            if (areas.FindLast(area => area.Zone.Distance(point, normal) < 0) is { Part: not null } top)
                seen.Add(((Index(point.X), Index(point.Y), Index(point.Z)), top.Number));

            float Slope(Vector3 way) => part.Shape.Distance(point + way) - part.Shape.Distance(point - way);
        }
        return seen;

        // Floor keeps the cells beside zero apart: -3 falls in cell -1, where a plain cast would
        // put it in 0 with +3.
        static int Index(float place) => (int)MathF.Floor(place / Cell);
    }

    /// <summary>Where lines along x and z pass the surface.</summary>
    private static IEnumerable<Vector3> SurfaceOf(Part part)
    {
        var box = (part.Region is { } region ? region.Bounds : part.Shape.Bounds).Grown(1);
        for (var y = box.Min.Y; y < box.Max.Y; y += Cell)
        {
            foreach (var (way, across) in new[] { (Vector3.UnitX, Vector3.UnitZ), (Vector3.UnitZ, Vector3.UnitX) })
            {
                for (var aside = Vector3.Dot(box.Min, across); aside < Vector3.Dot(box.Max, across); aside += Cell)
                {
                    // Zero makes the first product zero, so no crossing is reported before there
                    // are two samples to compare.
                    var before = 0f;
                    for (var at = Vector3.Dot(box.Min, way); at < Vector3.Dot(box.Max, way);)
                    {
                        var point = way * at + across * aside + Vector3.UnitY * y;
                        var distance = part.Shape.Distance(point);
                        if (before * distance < 0 && (part.Region is null || part.Region.Distance(point) < 0)) yield return point;
                        before = distance;
                        // Strides shorten near the surface: 10 mm away the next is 8 mm, 0.5 mm
                        // away it is 1. The least step also keeps the loop moving where the
                        // distance is 0.
                        at += MathF.Max(1, MathF.Abs(distance) * 0.8f);
                    }
                }
            }
        }
    }

    private static IEnumerable<(int, int, int)> Beside((int X, int Y, int Z) cell) =>
        from x in (int[])[-1, 0, 1] from y in (int[])[-1, 0, 1] from z in (int[])[-1, 0, 1] select (cell.X + x, cell.Y + y, cell.Z + z);
}
