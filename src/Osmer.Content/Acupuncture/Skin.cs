using System.Numerics;
using Osmer.Content.Body;

namespace Osmer.Content.Acupuncture;

/// <summary>The surfaces that points are laid on. Limbs and flank have their own, so that a neighbouring limb is never in the way.</summary>
public sealed class Skin
{
    public const string Trunk = "trunk", Arm = "arm", Leg = "leg", Flank = "flank";

    /// <summary>Shapes joined from many pieces have small hollows inside: the body ends where the way stays free for this long.</summary>
    private const float Free = 8;
    private const float Reach = 150, Fine = 0.3f;

    /// <summary>Over so many millimetres a wall leaves the skin that it goes on from.</summary>
    private const float WallRim = 16;

    private readonly Dictionary<string, Shape> grounds;
    private readonly Shape bare;
    private readonly Shape whole;

    public Skin(Description body)
    {
        bare = body.ShapeNamed("trunk_skin");
        // The cloth belongs to the ground, else it would hide a dozen points.
        var cloth = body.Parts.Single(part => part.Name == "loincloth");
        grounds = new()
        {
            [Trunk] = Joined(bare, Blend.Join.Add, Joined(cloth.Shape, Blend.Join.Keep, cloth.Region!)),
            [Arm] = body.ShapeNamed("arm_flesh"),
            [Leg] = body.ShapeNamed("leg_flesh"),
            [Flank] = body.ShapeNamed("flank"),
        };
        (ChestWall, HipWall) = (Wall("flank"), Wall("hip"));
        whole = Joined(grounds[Trunk], Blend.Join.Add, grounds[Arm]);

        Part Wall(string name) => new(name, new Passage(body.ShapeNamed(name + "_rim"), body.ShapeNamed(name + "_skin"), body.ShapeNamed(name + "_edge"), WallRim))
        {
            Groups = [],
            Tissue = "skin",
            Key = "",
            Sides = true,
            Cell = 2.4f,
            Fine = 0.7f,
            Region = body.ShapeNamed(name + "_wall"),
        };
    }

    /// <summary>Trunk, legs and the left arm as one.</summary>
    public Shape Whole => whole;

    /// <summary>Closes the side of the chest, where the arm leaves no room for skin.</summary>
    public Part ChestWall { get; }

    /// <summary>Closes the trunk where the legs begin.</summary>
    public Part HipWall { get; }

    public string CheckedGround(string name) =>
        grounds.ContainsKey(name) ? name : throw new FormatException($"expected {string.Join(", ", grounds.Keys)}, found \"{name}\"");

    public Shape Bare(string ground) => ground == Trunk ? bare : grounds[ground];

    /// <summary>The surface of the way between two spots.</summary>
    public Shape Between(Spot from, Spot to) => (from.Ground, to.Ground) switch
    {
        var (first, second) when first == second => grounds[first],
        (Flank, _) or (_, Flank) => grounds[Flank],
        (Arm, _) or (_, Arm) => whole,
        _ => grounds[Trunk],
    };

    /// <summary>From a place in the body outwards to the skin, from one in the air inwards; none when the way misses the body.</summary>
    public static Vector3? Lay(Vector3 place, Vector3 outward, Shape ground)
    {
        float? inside = null;
        for (var way = 0f; way < Reach && way - (inside ?? 0) < Free;)
        {
            var distance = ground.Distance(place + outward * way);
            if (distance < 0) inside = way;
            way += Step(distance);
        }
        for (var way = 0f; inside is null && way > -Reach;)
        {
            var distance = ground.Distance(place + outward * way);
            if (distance < 0) inside = way;
            way -= Step(distance);
        }
        return place + outward * inside;
    }

    /// <summary>The place of the surface that lies nearest.</summary>
    public static Vector3 Nearest(Vector3 place, Shape ground, int steps = 5)
    {
        for (var step = 0; step < steps; step++) place -= NormalAt(place, ground) * ground.Distance(place);
        return place;
    }

    /// <summary>Where the surface looks, smoothed over a few millimetres.</summary>
    public static Vector3 NormalAt(Vector3 point, Shape ground)
    {
        const float Reach = 3;
        return Vector3.Normalize(new(Slope(Vector3.UnitX), Slope(Vector3.UnitY), Slope(Vector3.UnitZ)));

        float Slope(Vector3 way) => ground.Distance(point + way * Reach) - ground.Distance(point - way * Reach);
    }

    /// <summary>The side nearest to its own from which no other part of the body hides a spot, or else the one from which least lies before it.</summary>
    public Vector3 ClearSide(Spot spot)
    {
        // The arm before the flank is seen through; still, one looks past most of it, but into the armpit.
        if (spot.Ground == Flank) return Vector3.Normalize(new(1, 0, 0.9f));
        // A little from the side and above: seen head-on, a needle is only a dot.
        // From above or below one stands before the body, or all of it would be askew.
        var own = Vector3.Normalize(spot.Outward
            + (MathF.Abs(spot.Outward.Y) > 0.8f ? new Vector3(0, 0, 0.55f) : new Vector3(0.3f, 0.15f, MathF.Abs(spot.Outward.Z) < 0.5f ? 0.3f : 0)));
        var sides = from turn in (float[])[0, 0.7f, 1.4f, 2.5f, 5]
                    from way in (Vector3[])[Vector3.UnitZ, -Vector3.UnitZ]
                    select Vector3.Normalize((turn == 0 ? own : spot.Outward) + way * turn);
        return sides.MinBy(side => HiddenBy(spot.Point + spot.Outward * 3, side));
    }

    /// <summary>
    /// How many millimetres of the body lie before a place,
    /// or so near to the way that they hide it for a camera that looks a little past its middle; none when it is clear.
    /// </summary>
    private float HiddenBy(Vector3 start, Vector3 side)
    {
        const float Farthest = 400, Beside = 0.05f;
        var hidden = 0f;
        for (var way = 2f; way < Farthest;)
        {
            var point = start + side * way;
            var distance = whole.Distance(point with { X = MathF.Abs(point.X) });
            var step = Math.Clamp(distance, 2, 20);
            // The way must be ever wider.
            if (distance < (way - 10) * 0.12f) hidden += distance < 0 ? step : step * Beside;
            way += step;
        }
        return hidden;
    }

    private static float Step(float distance) => Math.Clamp(MathF.Abs(distance) * 0.8f, Fine, Free / 2);

    private static Blend Joined(Shape first, Blend.Join join, Shape second)
    {
        var both = new Blend();
        both.Put(Blend.Join.Add, first, 0);
        both.Put(join, second, 0);
        return both;
    }
}
