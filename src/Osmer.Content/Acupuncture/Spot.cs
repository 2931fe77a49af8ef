using System.Numerics;
using Osmer.Content.Body;

namespace Osmer.Content.Acupuncture;

/// <summary>A place on or near the skin, with the side from which it is seen, the skin that it belongs to, and the length of a cun there in millimetres.</summary>
public sealed record Spot(Vector3 Point, Vector3 Outward, string Ground, float Cun)
{
    /// <summary>The bone of a limb from which it is measured: there "out" and "front" turn with that.</summary>
    public Part? Limb { get; init; }

    public bool IsOnFingertip => Ground == Skin.Arm && Limb?.Name.StartsWith("distal_", StringComparison.Ordinal) == true;

    /// <summary>Of the trunk only the perineum looks straight down.</summary>
    public bool IsBetweenLegs => Ground == Skin.Trunk && Outward.Y < -0.9f;

    /// <summary>It has a twin on the right side of the body.</summary>
    public bool IsPaired => Point.X > 2;

    /// <summary>Takes what lies around it to where the body stands: what the arm hangs beside doesn't go with that.</summary>
    public Displacement WayIn(Posture posture) => Ground == Skin.Arm ? posture.WithLimb : posture.Beside;

    /// <summary>The same where the body stands.</summary>
    public Spot Standing(Posture posture) => this with { Point = WayIn(posture).Moved(Point), Outward = Posture.Turned(Point, Outward, WayIn(posture).Moved) };

    public Spot Mirrored() => this with { Point = Point with { X = -Point.X }, Outward = Outward with { X = -Outward.X } };
}
