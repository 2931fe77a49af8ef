using System.Numerics;

namespace Osmer.Marks;

/// <summary>The point at which a label is pinned on the body, with the ball that shows it while the label has no line.</summary>
internal sealed class MarkPoint : Component
{
    public const string BallTag = "LabelQiu";

    private const float Radius = 0.016f;

    /// <summary>A finger is wider than the ball.</summary>
    private const float Reach = 2 * Radius;

    /// <summary>So far from where it was the surface of a part is looked for, in metres: near by first, for a part may have folds.</summary>
    private static readonly float[] Depths = [0.002f, 0.01f, 0.03f];

    private static readonly Mesh Ball = MeshShapes.Ball(Radius, 10);
    private static readonly Mesh Around = MeshShapes.Ball(Reach, 6);
    private static readonly PartLook Plain = PartLook.Own.Dyed(Colour.FromHex("5B8DEF"), 1);
    private static readonly PartLook Chosen = PartLook.Own.Highlighted(Colour.FromHex("55D4B1"));

    private ModelBtoHigh light = null!;

    public MarkLabelItem markLabelItem { get; set; } = null!;
    public Vector2 OnScreen => LabelSpace.Project(Transform.Position);
    public string Location => locationParams.Write(Transform.Position, Transform.Euler, Transform.LocalScale);

    /// <summary>On the surface; however far the body is zoomed, the ball is of one size now.</summary>
    public static MarkPoint At(Entity holder, RayHit hit)
    {
        var point = Make(holder);
        point.Transform.Position = hit.Point;
        point.Transform.LookAt(hit.Point + hit.Normal, MathF.Abs(hit.Normal.Y) < 0.9f ? Vector3.UnitY : Vector3.UnitX);
        point.Transform.LocalScale = Vector3.One / holder.Transform.WorldScale;
        return point;
    }

    public static MarkPoint At(Entity holder, locationParams stored)
    {
        var point = Make(holder);
        (point.Transform.Position, point.Transform.Euler) = (PublicTools.vector2Vecotor(stored.pos), PublicTools.vector2Vecotor(stored.rot));
        point.Transform.LocalScale = PublicTools.vector2Vecotor(stored.scale);
        return point;
    }

    /// <summary>Goes along with a part that lies elsewhere than when the place was stored, and onto its surface, if the body has got another shape.</summary>
    /// <param name="part">The part on which it was pinned.</param>
    /// <param name="models">What holds the parts.</param>
    /// <param name="shift">How far the part has moved among them.</param>
    public void Follow(Model part, Transform models, Vector3 shift)
    {
        Transform.Position = models.ToWorld(models.ToLocal(Transform.Position) + shift);
        List<RayHit> hits = [];
        foreach (var depth in Depths)
        {
            var way = Transform.Forward * depth * models.WorldScale.X;
            World.Rays.CastAll(new Ray(Transform.Position + way, -way), hits, 2 * way.Length());
            var place = hits.FindIndex(hit => CutModel.PartOf(hit.Entity) == part.Entity);
            if (place < 0) continue;
            Transform.Position = hits[place].Point;
            return;
        }
    }

    /// <summary>Whether the ball would cover this place on the body.</summary>
    public bool IsAt(Vector3 place) => Vector3.Distance(place, Transform.Position) < Reach * Transform.WorldScale.X;

    public void Light(bool isOn)
    {
        if (isOn) light.BecomeHight();
        else light.BecomeNormal();
    }

    private static MarkPoint Make(Entity holder)
    {
        var point = new Entity(holder.World, nameof(MarkPoint), holder).AddComponent<MarkPoint>();
        var ball = new Entity(holder.World, nameof(Ball), point.Entity) { Tag = BallTag };
        ball.AddComponent(new MeshDrawing { Mesh = Ball, Look = Plain });
        ball.AddComponent(new MeshCollider { Mesh = Around });
        point.light = ball.AddComponent(new ModelBtoHigh { normalMat = Plain, highMat = Chosen });
        return point;
    }
}
