using System.Numerics;

namespace Osmer.Special;

/// <summary>Lets the heart beat in step with the pulses of the blood: first the atria tighten, then the ventricles, both towards the valves between them, which keep their place.</summary>
public sealed class HeartBeat : Component
{
    /// <summary>The ventricles tighten and widen again within these shares of a beat; the pulse leaves the heart as they begin.</summary>
    private const float Tightened = 0.16f, Widening = 0.3f, Wide = 0.6f;

    /// <summary>So much of a beat earlier, and within so much less of it, the atria do the same.</summary>
    private const float Lead = 0.17f, Brevity = 0.45f;

    /// <summary>More would draw the walls over the blood that runs within them.</summary>
    private const float Contraction = 0.08f;

    /// <summary>From the middle of the heart to that of the valves, and on into the atria.</summary>
    private static readonly Vector3 TowardsAtria = Vector3.Normalize(new(0.6f, 0.62f, -0.5f));
    private const float ToValves = 0.018f;

    private static readonly HashSet<string> AtrialWalls =
    [
        "XYXH_YouXinFang", "XYXH_ZuoXinFang", .. new[] { 4, 5, 10, 11 }.Select(number => $"xy_xy_XunHuan_XueYe_xingzang_0{number}"),
    ];

    /// <summary>The funnels in which the arteries begin.</summary>
    private static readonly HashSet<string> Roots = [.. new[] { 13, 14 }.Select(number => $"xy_xy_XunHuan_XueYe_xingzang_0{number}")];

    private Transform? atria, ventricles;

    /// <summary>How much of the present beat is over, in steps with the blood: else each of them would have the body drawn anew.</summary>
    internal static float ShareOf(World world) =>
        (float)(Math.Floor(world.Clock.GameTime * BloodPulses.StepsPerSecond) / BloodPulses.StepsPerSecond / BloodPulses.Period % 1);

    protected override void OnCreated()
    {
        var valves = Transform.ToLocal(Bounds.Of(Entity, includeHidden: true).Centre) + TowardsAtria * ToValves;
        List<Entity> walls = [.. Entity.Children.Where(piece => !Roots.Contains(piece.Name) && !HeartValves.IsValve(piece.Name))];
        atria = Gather("atria", walls.Where(wall => AtrialWalls.Contains(wall.Name)), valves);
        ventricles = Gather("ventricles", walls.Where(wall => !AtrialWalls.Contains(wall.Name)), valves);
    }

    protected override void OnUpdate()
    {
        var beat = ShareOf(World);
        atria!.LocalScale = new(1, 1 - Contraction * Tightness((beat + Lead) % 1 / Brevity), 1);
        ventricles!.LocalScale = new(1, 1 - Contraction * Tightness(beat), 1);
    }

    private static float Tightness(float share) =>
        share < Tightened ? Ease.InOutSine.At(share / Tightened) : 1 - Ease.InOutSine.At(Math.Clamp((share - Widening) / (Wide - Widening), 0, 1));

    /// <summary>Puts walls under an entity whose upright axis leads through the valves, so that they can be made shorter along that.</summary>
    private Transform Gather(string name, IEnumerable<Entity> walls, Vector3 valves)
    {
        var turn = Quaternion.CreateFromAxisAngle(Vector3.Normalize(Vector3.Cross(Vector3.UnitY, TowardsAtria)), MathF.Acos(TowardsAtria.Y));
        var (turned, upright) = (new Entity(World, name, Entity), Quaternion.Inverse(turn));
        turned.Transform.SetLocalPose(valves, turn, Vector3.One);
        var held = new Entity(World, "walls", turned);
        held.Transform.SetLocalPose(Vector3.Transform(-valves, upright), upright, Vector3.One);
        foreach (var wall in walls) wall.SetParent(held, keepWorldPose: false);
        return turned.Transform;
    }
}
