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
        var size = 1 - Contraction * Tightness((float)(World.Clock.GameTime / Beat % 1));
        Transform.LocalScale = new Vector3(size);
        Transform.LocalPosition = place + middle * (1 - size);
    }

    private static float Tightness(float share) => share < Tightened ? Eased(share / Tightened) : 1 - Eased((share - Widening) / (Wide - Widening));

    private static float Eased(float share)
    {
        share = Math.Clamp(share, 0, 1);
        return share * share * (3 - 2 * share);
    }
}
