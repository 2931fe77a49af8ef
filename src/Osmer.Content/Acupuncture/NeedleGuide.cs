using System.Numerics;
using Osmer.Content.Tables;

namespace Osmer.Content.Acupuncture;

/// <summary>Leads each needle past what must be spared, as a hand does that feels for the pulse, and knows what a careless one would reach.</summary>
internal sealed class NeedleGuide(Places places, Solids solids)
{
    /// <summary>The needle may enter so many millimetres beside the point: still within the ball that stands for it.</summary>
    private static readonly float[] Aside = [2, 3.5f, 5];

    /// <summary>In the middle, where it may only enter above or below the point.</summary>
    private static readonly float[] AlongMiddle = [2, 3.5f, 5, 6.5f];

    /// <summary>What is left of the least usual depth where even that is too deep.</summary>
    private const float Short = 0.6f;

    /// <summary>Kept between the needle and what must be spared, if there is room.</summary>
    private static readonly float[] Margins = [2, 1, 0.3f];

    /// <summary>An artery so near to the deepest needle is worth a warning.</summary>
    private const float NearArtery = 4;

    /// <summary>
    /// Where the figure is fatter than this, as on hands and feet, needles go deeper by as much, though not by more than that:
    /// they reach what they reach in people.
    /// </summary>
    private const float Fat = 4, MostFat = 10;

    /// <summary>A lung that begins within so many millimetres is below the point; before it lie only ribs and muscles.</summary>
    private const float NearLung = 90;

    /// <summary>What a needle is to reach.</summary>
    public static readonly string[] Flesh = ["muscle", "ligament", "tendon", "bone", "cartilage", "disc"];

    private readonly Solids arteries = solids.Of(Caution.Named(Caution.Artery).Of), lungs = solids.Of(Caution.Lung);
    private readonly Solids spared = solids.Of(
        "artery", "nerve", "marrow", "brain", "eye", "lung", "heart", "liver", "gall", "stomach", "bowel", "colon", "spleen", "kidney", "bladder",
        "womb", "jugular_vein", "subclavian_vein", "axillary_vein", "external_iliac_vein", "femoral_vein", "popliteal_vein");

    private readonly Solids flesh = solids.Of(Flesh);

    /// <summary>What a good hand avoids too, if it can.</summary>
    private readonly Solids avoided = solids.Of("vein", "bone");

    /// <summary>
    /// The free way that departs least from the middle of the usual depths, straight below the point.
    /// Where the cloth bridges a crease of the skin it begins on the cloth, in the ball.
    /// </summary>
    public NeedleWay WayAt(TableRow point)
    {
        const float Crease = 10;
        var (way, ball) = (WayThroughSkin(point), places.Find(point["code"]).Point);
        return Vector3.Distance(way.Entry, ball) > Crease ? way with { Entry = ball } : way;
    }

    private NeedleWay WayThroughSkin(TableRow point)
    {
        var (spot, needling) = (places.OnBareSkin(point["code"]), point.Read("needle", text => new Needling(text)));
        var extra = ExtraAt(spot, needling);
        var own = needling.WayFrom(spot, needling.Depth, places.Skin).Longer(extra);
        if (!needling.IsNeedled) return own;
        var (middle, reach) = ((own.Entry + own.Tip) / 2, Vector3.Distance(own.Entry, own.Tip) / 2 + AlongMiddle.Max() + Margins[0]);
        var (dangers, others) = (spared.Near(middle, reach), avoided.Near(middle, reach));
        if (IsClear(own, Margins[0])) return own;
        var bodies = solids.Near(middle, reach);
        var ways = (from depth in (float[])[needling.Depth, needling.Shallowest, needling.Shallowest * Short]
                    from entry in EntriesAt(spot)
                    from longer in extra > 0 ? [extra, 0] : new[] { 0f }
                    // A depth that is no longer usual is the last resort.
                    orderby depth < needling.Shallowest, Vector3.Distance(entry, spot.Point) + (needling.Depth - depth) * spot.Cun / 2 + (extra - longer)
                    select needling.WayFrom(spot with { Point = entry }, depth, places.Skin).Longer(longer)).ToList();
        if (Margins.Select(Free).FirstOrDefault(way => way is not null) is { } free)
        {
            // A text that puts the point beside a tendon means this side of it.
            return PiercesTendon(free) && !PiercesTendon(own) ? ways.Find(way => IsUsual(way) && IsClear(way, Margins[^1]) && !PiercesTendon(way)) ?? free : free;
        }
        return own with { Meets = dangers.MetWithin(own.Entry, own.Tip, Margins[^1])!.Name };

        NeedleWay? Free(float margin) => ways.Find(way => IsClear(way, margin)) ?? ways.Find(way => IsSafe(way, margin));

        bool PiercesTendon(NeedleWay way) => bodies.MeetsTendon(way.Entry, way.Tip);

        bool IsUsual(NeedleWay way) => way.Length > needling.Shallowest * spot.Cun - 1;

        bool IsSafe(NeedleWay way, float margin) => dangers.MetWithin(way.Entry, way.Tip, margin) is null;

        bool IsClear(NeedleWay way, float margin) => IsSafe(way, margin) && others.MetWithin(way.Entry, way.Tip, 0) is null;
    }

    /// <summary>As the point's text tells it, with all its cautions.</summary>
    public Needling NeedlingOf(TableRow point) => point.Read("needle", text => new Needling(string.Join(' ', [text, .. CautionsAt(point)])));

    /// <summary>From the point straight to the greatest depth of its text.</summary>
    public NeedleWay DeepestAt(TableRow point)
    {
        var needling = point.Read("needle", text => new Needling(text));
        var spot = places.OnBareSkin(point["code"]);
        return needling.WayFrom(spot, needling.Deepest, places.Skin).Longer(ExtraAt(spot, needling));
    }

    private float ExtraAt(Spot spot, Needling needling)
    {
        if (needling.StaysInSkin) return 0;
        var way = needling.WayFrom(spot, needling.Deepest, places.Skin).Longer(MostFat);
        var extra = Math.Clamp(flesh.Met(way.Entry, way.Tip).Select(hit => hit.Depth).FirstOrDefault() - Fat, 0, MostFat);
        // Between the toes a foot is thin.
        return places.Skin.Bare(spot.Ground).Distance(way.Entry + way.Direction * (way.Length - MostFat + extra)) < 0 ? extra : 0;
    }

    /// <summary>The cautions that follow from what lies beside and below the point.</summary>
    public IEnumerable<string> CautionsAt(TableRow point)
    {
        var (spot, needling) = (places.OnBareSkin(point["code"]), point.Read("needle", text => new Needling(text)));
        if (!needling.IsNeedled) yield break;
        var deepest = DeepestAt(point);
        if (arteries.MetWithin(deepest.Entry, deepest.Tip, NearArtery) is not null) yield return Caution.Artery;
        // In the middle, spine and sternum lie before it.
        if (spot.Ground == Skin.Trunk && spot.IsPaired && lungs.MetWithin(spot.Point, spot.Point - spot.Outward * NearLung, 0) is not null) yield return Caution.Lung;
        foreach (var caution in CautionsOfBelly(spot)) yield return caution;
    }

    /// <summary>Points at the same height of the belly warn alike.</summary>
    private IEnumerable<string> CautionsOfBelly(Spot spot)
    {
        const float Level = 3, BesideBladder = 1.2f;
        float ribs = places.Find("breastbone_end").Point.Y, navel = places.Find("navel").Point.Y, pubis = places.Find("pubis").Point.Y;
        if (spot.Ground != Skin.Trunk || spot.Outward.Z < 0.7f || spot.Point.Y > ribs - Level || spot.Point.Y < pubis - Level) yield break;
        yield return Caution.Organ;
        if (spot.Point.Y < navel - Level) yield return "pregnancy";
        // A full bladder rises to three cun below the navel.
        if (spot.Point.Y < float.Lerp(navel, pubis, 0.6f) + Level && spot.Point.X < BesideBladder * spot.Cun) yield return "bladder";
    }

    /// <summary>Places on the skin at and around the point.</summary>
    private IEnumerable<Vector3> EntriesAt(Spot spot)
    {
        var side = Vector3.Normalize(Vector3.Cross(MathF.Abs(spot.Outward.Y) < 0.7f ? Vector3.UnitY : Vector3.UnitZ, spot.Outward));
        var length = Vector3.Cross(spot.Outward, side);
        var ground = places.Skin.Bare(spot.Ground);
        // What lies in the middle is pricked in the middle: beside it are other muscles.
        var (distances, ways) = spot.IsPaired ? (Aside, new[] { side, -side, length, -length }) : (AlongMiddle, [length, -length]);
        var around = from aside in distances
                     from way in ways
                     select Skin.Lay(spot.Point + way * aside, spot.Outward, ground);
        return around.OfType<Vector3>().Prepend(spot.Point);
    }
}
