using System.Numerics;
using Osmer.Content.Tables;

namespace Osmer.Content.Acupuncture;

/// <summary>Leads each needle past what must be spared, as a hand does that feels for the pulse, and knows what a careless one would reach.</summary>
internal sealed class NeedleGuide(Places places, Solids solids)
{
    /// <summary>The needle may enter so many millimetres beside the point: still within the ball that stands for it.</summary>
    private static readonly float[] Aside = [0, 2, -2, 3.5f, -3.5f, 5, -5];

    /// <summary>What is left of the least usual depth where even that is too deep.</summary>
    private const float Short = 0.6f;

    /// <summary>Kept between the needle and what must be spared, if there is room.</summary>
    private static readonly float[] Margins = [2, 1, 0.3f];

    /// <summary>An artery so near to the deepest needle is worth a warning.</summary>
    private const float NearArtery = 4;

    /// <summary>A lung that begins within so many millimetres is below the point; before it lie only ribs and muscles.</summary>
    private const float NearLung = 90;

    private readonly Solids arteries = solids.Of("artery"), lungs = solids.Of("lung");
    private readonly Solids spared = solids.Of("artery", "nerve", "marrow", "brain", "eye", "lung", "heart", "liver", "gall", "stomach", "bowel", "colon", "spleen", "kidney", "bladder", "womb");

    /// <summary>What a good hand avoids too, if it can.</summary>
    private readonly Solids avoided = solids.Of("vein", "bone");

    /// <summary>The free way that departs least from the middle of the usual depths, straight below the point.</summary>
    public NeedleWay WayAt(TableRow point)
    {
        var (spot, needling) = (places.Find(point["code"]), point.Read("needle", text => new Needling(text)));
        var direction = needling.DirectionAt(spot);
        var own = new NeedleWay(spot.Point, spot.Point + direction * needling.Depth * spot.Cun);
        if (!needling.IsNeedled) return own;
        var (middle, reach) = ((own.Entry + own.Tip) / 2, Vector3.Distance(own.Entry, own.Tip) / 2 + Aside.Max() + Margins[0]);
        var (dangers, others) = (spared.Near(middle, reach), avoided.Near(middle, reach));
        var ways = (from depth in (float[])[needling.Depth, needling.Shallowest, needling.Shallowest * Short]
                    from entry in EntriesAt(spot)
                    // A depth that is no longer usual is the last resort.
                    orderby depth < needling.Shallowest, Vector3.Distance(entry, spot.Point) + (needling.Depth - depth) * spot.Cun / 2
                    select new NeedleWay(entry, entry + direction * depth * spot.Cun)).ToList();
        foreach (var margin in Margins)
        {
            var free = ways.FindAll(way => dangers.MetWithin(way.Entry, way.Tip, margin) is null);
            if (free.Count > 0) return free.Find(way => others.MetWithin(way.Entry, way.Tip, 0) is null) ?? free[0];
        }
        return own with { Meets = dangers.MetWithin(own.Entry, own.Tip, Margins[^1])!.Name };
    }

    /// <summary>The cautions that follow from what lies beside and below the point.</summary>
    public IEnumerable<string> CautionsAt(TableRow point)
    {
        var (spot, needling) = (places.Find(point["code"]), point.Read("needle", text => new Needling(text)));
        if (!needling.IsNeedled) yield break;
        if (arteries.MetWithin(spot.Point, spot.Point + needling.DirectionAt(spot) * needling.Deepest * spot.Cun, NearArtery) is not null) yield return "artery";
        if (spot.Ground == Skin.Trunk && lungs.MetWithin(spot.Point, spot.Point - spot.Outward * NearLung, 0) is not null) yield return "lung";
        foreach (var caution in CautionsOfBelly(spot)) yield return caution;
    }

    /// <summary>Points at the same height of the belly warn alike.</summary>
    private IEnumerable<string> CautionsOfBelly(Spot spot)
    {
        const float Level = 3, BesideBladder = 1.2f;
        float ribs = places.Find("breastbone_end").Point.Y, navel = places.Find("navel").Point.Y, pubis = places.Find("pubis").Point.Y;
        if (spot.Ground != Skin.Trunk || spot.Outward.Z < 0.7f || spot.Point.Y > ribs - Level || spot.Point.Y < pubis - Level) yield break;
        yield return "organ";
        if (spot.Point.Y < navel - Level) yield return "pregnancy";
        // A full bladder rises to three cun below the navel.
        if (spot.Point.Y < float.Lerp(navel, pubis, 0.6f) + Level && spot.Point.X < BesideBladder * spot.Cun) yield return "bladder";
    }

    /// <summary>Places on the skin beside the point, in the plane of its section.</summary>
    private IEnumerable<Vector3> EntriesAt(Spot spot)
    {
        var side = Vector3.Normalize(Vector3.Cross(MathF.Abs(spot.Outward.Y) < 0.7f ? Vector3.UnitY : Vector3.UnitZ, spot.Outward));
        var ground = places.Skin.Between(spot, spot);
        return Aside.Select(aside => aside == 0 ? spot.Point : Skin.Lay(spot.Point + side * aside, spot.Outward, ground)).OfType<Vector3>();
    }
}
