using System.Numerics;

namespace Osmer.Acupuncture;

/// <summary>A sphere of an acupoint as it appears on the screen.</summary>
internal sealed class SeenSphere(ACUPointInfo point, Entity sphere, Transform set)
{
    /// <summary>Skin whose upright points farther down than this roofs a hollow.</summary>
    private const float Downward = -0.5f;

    public ACUPointInfo Point => point;

    public Entity Sphere => sphere;

    /// <summary>In the set; the sphere's own z stands upright on the skin.</summary>
    public Vector3 Local { get; } = sphere.Transform.LocalPosition;

    public Vector3 Outward { get; } = set.DirectionToLocal(sphere.Transform.Forward);

    /// <summary>In the units of the interface. While a hollow hides the sphere, this is where one looks into that.</summary>
    public Vector2 Place { get; set; }

    /// <summary>It lies at the top of the armpit, which arm and chest cover from all sides.</summary>
    public bool IsInHollow => point.IsBelowArm && Outward.Y < Downward;

    /// <summary>That place in the set.</summary>
    public Vector3? Entrance { get; set; }

    /// <summary>The way on the screen from there to the sphere.</summary>
    public Vector2? IntoHollow { get; set; }

    /// <summary>It is shown, in the free part of the screen, and on the side of the body that is turned to the viewer, or on something as slim as a fingertip, or seen through the skin.</summary>
    public bool IsFacing { get; set; }

    /// <summary>Another part of the body was in front of it when that was last tried.</summary>
    public bool IsCovered { get; set; }

    public bool IsSeen => IsFacing && !IsCovered;
}
