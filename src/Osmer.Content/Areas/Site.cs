using Osmer.Content.Body;

namespace Osmer.Content.Areas;

/// <summary>An area on one side of the body and on one of its parts.</summary>
/// <param name="Area">The area.</param>
/// <param name="Side">'L' or 'R'; an area in the middle counts as a left one.</param>
/// <param name="Part">The part as it is described.</param>
/// <param name="On">What the part is called on this side.</param>
public sealed record Site(Area Area, char Side, Part Part, PartNaming On)
{
    /// <summary>It is the mirror image of the left one, and shares that one's pictures.</summary>
    public bool IsTwin => Side == 'R' && Part.Sides;

    /// <summary>The zone on the part's first mesh, which of a pair is the left one.</summary>
    public Zone Zone => field ??= Side == 'R' && !Part.Sides ? Area.Zones[Part].Mirrored() : Area.Zones[Part];

    /// <summary>All sites of an area, on the parts under their first names or under those that they have in a set.</summary>
    public static IEnumerable<Site> Of(Area area, PartNames names, string? set = null) =>
        from side in area.Sides ? "LR" : "L"
        from part in area.Parts
        from naming in names.All(part, side).Where(naming => set is null || naming.Set == set).Take(1)
        select new Site(area, side, part, naming);
}
