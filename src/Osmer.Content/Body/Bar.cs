using System.Numerics;

namespace Osmer.Content.Body;

/// <summary>How something bends that joins two bones, as a rib's cartilage does: at each end it goes with what it joins there, and evenly less between them.</summary>
public sealed class Bar(Vector3 start, Vector3 end, Posture.Hold atStart, Posture.Hold atEnd) : Displacement
{
    /// <summary>Rounds after which the place that one came from is known to a hair.</summary>
    private const int Rounds = 24;

    /// <summary>What lies between the corners of a box may be moved by so much further than they are.</summary>
    private const float Bulge = 6;

    public override bool IsEmpty => false;

    public override float Stretch => 2;

    public override Displacement Near(Vector3 centre, float radius) => this;

    public override Displacement Near(Bounds box) => this;

    public override Vector3 Moved(Vector3 point)
    {
        float behind = Vector3.Distance(point, start), before = Vector3.Distance(point, end), share = behind / (behind + before);
        return Vector3.Lerp(atStart.Moved(point), atEnd.Moved(point), share * share * (3 - 2 * share));
    }

    public override Vector3 Source(Vector3 point)
    {
        var source = point;
        for (var round = 0; round < Rounds; round++) source += point - Moved(source);
        return source;
    }

    public override Bounds Moved(Bounds box) => box.Corners().Aggregate(Bounds.Empty, (all, corner) => all.With(Moved(corner))).Grown(Bulge);

    public override string ToString() => $"{start} {end} {atStart.Name} {atEnd.Name}";
}
