using System.Numerics;

namespace Osmer.Acupuncture;

/// <summary>Lets the spheres grow less than the body does: large enough to be seen from afar, and exact close up.</summary>
internal sealed class SphereSizes(List<Entity> spheres) : Component
{
    private const float Smallest = 0.52f, Largest = 1.1f;

    /// <summary>Resizing hundreds of spheres is left until the eye would notice.</summary>
    private const float Noticed = 0.06f;

    private readonly Vector3[] own = [.. spheres.Select(sphere => sphere.Transform.LocalScale)];
    private float factor = 1;

    protected override void OnLateUpdate()
    {
        var zoom = Transform.WorldScale.X;
        var wanted = Math.Clamp(1 / MathF.Sqrt(zoom), Smallest, Largest);
        if (zoom <= 0 || MathF.Abs(wanted / factor - 1) < Noticed) return;
        factor = wanted;
        for (var i = 0; i < own.Length; i++) spheres[i].Transform.LocalScale = own[i] * factor;
    }
}
