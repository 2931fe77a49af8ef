using System.Numerics;
using Osmer.Content.Body;

namespace Osmer.Content.Areas;

/// <summary>Where the ends of a muscle hold on to a bone. Ends that stop a little short of it reach that much further.</summary>
public sealed class Attachment : Shape
{
    /// <summary>Together: bone within 3 mm of the muscle, but not through a thin plate.</summary>
    private const float Lift = 1.5f, Reach = 1.5f;

    private const float WidestGap = 14;

    private readonly Blend ends = new();
    private readonly Lazy<Grown> reaching;

    private Attachment(IEnumerable<Shape> heads, Shape bone)
    {
        foreach (var head in heads) ends.Put(Blend.Join.Add, head, 0);
        reaching = new(() => new Grown(ends, Reach + GapTo(bone)));
    }

    public override Bounds Bounds => ends.Bounds.Grown(Reach + WidestGap);

    public static Zone Of(IEnumerable<Shape> ends, Shape bone) => new(new Attachment(ends, bone)) { Lift = Lift };

    public override float Distance(Vector3 point) => reaching.Value.Distance(point);

    public override Shape Near(Vector3 centre, float radius) => reaching.Value.Near(centre, radius);

    /// <summary>Goes to and fro between bone and muscle from where the fibres end; zero when they touch, or lie far apart.</summary>
    private float GapTo(Shape bone)
    {
        var gap = float.MaxValue;
        foreach (var start in ends.Ends.Append(bone.Bounds.Centre))
        {
            var point = Ground.Settled(start, bone);
            for (var round = 0; round < 3; round++, point = Ground.Settled(Ground.Settled(point, ends), bone))
            {
                if (MathF.Abs(bone.Distance(point)) < 1) gap = MathF.Min(gap, ends.Distance(point));
            }
        }
        return gap > WidestGap ? 0 : MathF.Max(0, gap + Lift);
    }
}
