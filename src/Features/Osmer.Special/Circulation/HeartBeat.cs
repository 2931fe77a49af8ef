using System.Numerics;

namespace Osmer.Special;

/// <summary>Lets the heart beat about its middle, where its valves and vessels keep their places.</summary>
public sealed class HeartBeat : Component
{
    /// <summary>Of a person at rest, in seconds.</summary>
    private const float Beat = 0.86f;

    /// <summary>The chambers tighten and widen again within these shares of a beat, and rest until the next.</summary>
    private const float Tightened = 0.16f, Widening = 0.3f, Wide = 0.6f;

    /// <summary>More would draw the walls over the blood that runs within them.</summary>
    private const float Contraction = 0.05f;

    private Vector3 place, middle;

    protected override void OnCreated() => (place, middle) = (Transform.LocalPosition, Transform.ToLocal(Bounds.Of(Entity).Centre));

    protected override void OnUpdate()
    {
        // In step with the blood, or each of them would have the body drawn anew.
        var time = Math.Floor(World.Clock.GameTime * BloodPulses.StepsPerSecond) / BloodPulses.StepsPerSecond;
        var size = 1 - Contraction * Tightness((float)(time / Beat % 1));
        Transform.LocalScale = new Vector3(size);
        Transform.LocalPosition = place + middle * (1 - size);
    }

    private static float Tightness(float share) =>
        share < Tightened ? Ease.InOutSine.At(share / Tightened) : 1 - Ease.InOutSine.At(Math.Clamp((share - Widening) / (Wide - Widening), 0, 1));
}
