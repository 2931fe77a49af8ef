using System.Globalization;
using System.Numerics;

namespace Osmer.Content.Body;

/// <summary>Places of a room that are moved as if it were clay, and ever less of what lies around them.</summary>
public sealed class Pulls : Displacement
{
    private readonly record struct Pull(Vector3 Place, float Reach, Vector3 Move);

    /// <summary>The steepest slope of the curve by which a pull fades over its reach.</summary>
    private const float Steepest = 1.54f;

    /// <summary>Rounds after which a moved place is known to a hair at the latest.</summary>
    private const int Rounds = 24;

    /// <summary>Points along an edge of a box that tell how far its faces move.</summary>
    private const int Edge = 13;

    private readonly Pull[] pulls;

    /// <summary>
    /// Each row is a place, how far around it the pull is felt, and the way by which the place moves;
    /// <paramref name="both"/> adds the mirror image of those beside the middle.
    /// </summary>
    public Pulls(IEnumerable<float[]> rows, bool both)
        : this([.. from row in rows
                   from side in both && row[0] != 0 ? (float[])[1, -1] : [1]
                   let move = new Vector3(side * row[4], row[5], row[6])
                   select new Pull(new Vector3(side * row[0], row[1], row[2]) + move, row[3], move)])
    {
    }

    private Pulls(Pull[] pulls) => this.pulls = pulls;

    public override bool IsEmpty => pulls.Length == 0;

    /// <summary>The same for a body that is so much smaller.</summary>
    public Pulls In(float size) => new(Array.ConvertAll(pulls, pull => new Pull((pull.Place - BuiltPart.Origin) * size + BuiltPart.Origin, pull.Reach * size, pull.Move * size)));

    /// <summary>How much larger a ball can be before it is moved.</summary>
    public override float Stretch => 1 + pulls.Sum(pull => Steepest * pull.Move.Length() / pull.Reach);

    /// <summary>Those that are felt within a ball.</summary>
    public override Pulls Near(Vector3 centre, float radius) => new(Array.FindAll(pulls, pull => Vector3.Distance(centre, pull.Place) < pull.Reach + radius));

    /// <summary>Those that are felt within a box.</summary>
    public override Pulls Near(Bounds box) => new(Array.FindAll(pulls, pull => box.Away(pull.Place) < pull.Reach));

    /// <summary>Where the clay lay that is now here.</summary>
    public override Vector3 Source(Vector3 point)
    {
        var source = point;
        foreach (var pull in pulls)
        {
            var share = MathF.Max(0, 1 - Vector3.DistanceSquared(point, pull.Place) / (pull.Reach * pull.Reach));
            source -= pull.Move * (share * share);
        }
        return source;
    }

    /// <summary>Where the clay goes that lay here.</summary>
    public override Vector3 Moved(Vector3 point)
    {
        var moved = point;
        for (var i = 0; i < Rounds; i++)
        {
            var missing = point - Source(moved);
            if (missing == Vector3.Zero) break;
            moved += missing;
        }
        return moved;
    }

    /// <summary>The box around what was in a box.</summary>
    public override Bounds Moved(Bounds box)
    {
        var near = Near(box);
        if (near.IsEmpty) return box;
        var moved = box.Corners().Aggregate(Bounds.Empty, (all, corner) => all.With(near.Moved(corner)));
        var furthest = near.pulls.Sum(pull => pull.Move.Length()) + 1;
        foreach (var pull in near.pulls)
        {
            // What lies between the corners can be moved further than they are, but only here, and it matters only near the faces of the box.
            Vector3 from = Vector3.Clamp(pull.Place - new Vector3(pull.Reach), box.Min, box.Max), to = Vector3.Clamp(pull.Place + new Vector3(pull.Reach), box.Min, box.Max);
            if (moved.With(new Bounds(from, to).Grown(furthest)) == moved) continue;
            for (var i = 0; i < Edge * Edge * Edge; i++)
            {
                int x = i % Edge, y = i / Edge % Edge, z = i / Edge / Edge;
                if (x is 0 or Edge - 1 || y is 0 or Edge - 1 || z is 0 or Edge - 1) moved = moved.With(near.Moved(from + (to - from) * new Vector3(x, y, z) / (Edge - 1)));
            }
        }
        return moved;
    }

    public override string ToString() => string.Concat(pulls.Select(pull => string.Create(CultureInfo.InvariantCulture, $"[{pull.Place} {pull.Reach} {pull.Move}]")));
}
