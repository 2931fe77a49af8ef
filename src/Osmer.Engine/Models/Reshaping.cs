using System.Globalization;
using System.Numerics;
using System.Runtime.CompilerServices;

namespace Osmer.Engine;

/// <summary>
/// A smooth map of space that gives finished parts other measures, as if they were clay:
/// what lies near one of its places goes and grows with it, and nothing tears.
/// </summary>
public sealed class Reshaping
{
    /// <summary>What lies around a centre, as far as its three radii, is moved, and grows or shrinks about the centre.</summary>
    public readonly record struct Place(Vector3 Centre, Vector3 Reach, Vector3 Move, Vector3 Size);

    /// <summary>Moves what lies around a centre, ever less towards its reach.</summary>
    public readonly record struct Pull(Vector3 Centre, float Reach, Vector3 Move);

    private const int PlaceNumbers = 12, PullNumbers = 7;

    /// <summary>A place that has less than this share in a part is passed over there.</summary>
    private const float LeastShare = 2e-4f;

    /// <summary>How far apart the points are that tell how a surface turns, against the size of a place.</summary>
    private const float Step = 0.02f;

    private readonly Place[] places;
    private readonly Pull[] pulls;

    public Reshaping(IEnumerable<Place> places, IEnumerable<Pull> pulls) => (this.places, this.pulls) = ([.. places], [.. pulls]);

    /// <summary>Reads what <see cref="ToString"/> wrote.</summary>
    public static Reshaping Read(string path)
    {
        float[][] rows = [.. OrdinaryFile.ReadLines(path).Select(line => Array.ConvertAll(line.Split(' '), number => float.Parse(number, CultureInfo.InvariantCulture)))];
        if (Array.Find(rows, row => row.Length is not (PlaceNumbers or PullNumbers)) is { } odd)
            throw new InvalidDataException($"{path}: a row of {odd.Length} numbers is neither a place nor a pull.");
        return new Reshaping(
            rows.Where(row => row.Length == PlaceNumbers).Select(row => new Place(At(row, 0), At(row, 3), At(row, 6), At(row, 9))),
            rows.Where(row => row.Length == PullNumbers).Select(row => new Pull(At(row, 0), row[3], At(row, 4))));

        static Vector3 At(float[] row, int first) => new(row.AsSpan(first, 3));
    }

    public override string ToString() => string.Join('\n',
        places.Select(place => Row(place.Centre, place.Reach, place.Move, place.Size)).Concat(pulls.Select(pull => Row(pull.Centre, new Vector3(pull.Reach), pull.Move))));

    /// <summary>The same map for numbers in another unit, from another origin.</summary>
    public Reshaping In(float scale, Vector3 origin) => new(
        places.Select(place => place with { Centre = (place.Centre - origin) * scale, Reach = place.Reach * scale, Move = place.Move * scale }),
        pulls.Select(pull => new Pull((pull.Centre - origin) * scale, pull.Reach * scale, pull.Move * scale)));

    /// <summary>The same map for a body that stands otherwise, given where its places are there.</summary>
    public Reshaping At(Func<Vector3, Vector3> there) => new(
        places.Select(place => place with { Centre = there(place.Centre) }), pulls.Select(pull => pull with { Centre = there(pull.Centre) }));

    /// <summary>Where a point goes.</summary>
    public Vector3 Moved(Vector3 point)
    {
        Vector3[] moved = [point];
        (Points.All(point) + WayOf(Points.All(point), places, pulls)).Write(moved, 0);
        return moved[0];
    }

    /// <summary>A mesh with other measures; it shares with the given one what stays.</summary>
    /// <param name="mesh">The mesh.</param>
    /// <param name="from">Where its points count from.</param>
    /// <param name="to">Where those of the new mesh do.</param>
    public Mesh Moved(Mesh mesh, Vector3 from, Vector3 to)
    {
        Vector3[] positions = [.. mesh.Positions], normals = [.. mesh.Normals];
        Move(positions, normals, from, to);
        return mesh.Moved(positions, normals);
    }

    /// <summary>Moves the points of a surface, with its normals.</summary>
    /// <param name="positions">The points, which are written over.</param>
    /// <param name="normals">One for each point.</param>
    /// <param name="from">Where the points count from.</param>
    /// <param name="to">Where they count from afterwards.</param>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)] // A view waits for this from its first call on.
    public void Move(Vector3[] positions, Vector3[] normals, Vector3 from = default, Vector3 to = default)
    {
        if (positions.Length == 0) return;
        var box = Bounds.Of(positions);
        box = new Bounds(box.Min + from, box.Max + from);
        var (near, felt) = (Near(box), Array.FindAll(pulls, pull => Vector3.Distance(Vector3.Clamp(pull.Centre, box.Min, box.Max), pull.Centre) < pull.Reach));
        var step = near.Select(place => place.Reach.X).Concat(felt.Select(pull => pull.Reach)).DefaultIfEmpty(1).Min() * Step;
        for (var first = 0; first < positions.Length; first += Points.Count)
        {
            Points point = Points.Of(positions, first) + from, normal = Points.Of(normals, first), way = WayOf(point, near, felt);
            // Any two directions along the surface; where they go tells how it turns.
            var across = normal.Across();
            var along = Points.Cross(normal, across);
            var turned = Points.Cross(across + (WayOf(point + across * step, near, felt) - way) * (1 / step), along + (WayOf(point + along * step, near, felt) - way) * (1 / step));
            (point - to + way).Write(positions, first);
            turned.Normalized().Write(normals, first);
        }
    }

    /// <summary>Places share what lies between them, each by how near it is for its size.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private static Points WayOf(in Points point, Place[] places, Pull[] pulls)
    {
        Points way = default;
        var shares = Vector<float>.Zero;
        foreach (ref readonly var place in places.AsSpan())
        {
            var from = point - place.Centre;
            var near = Vector<float>.One / (Vector<float>.One + (from * (Vector3.One / place.Reach)).LengthSquared());
            near *= near;
            near *= near;
            shares += near;
            way += (from * (place.Size - Vector3.One) + place.Move) * near;
        }

        if (places.Length > 0) way *= Vector<float>.One / shares;
        foreach (ref readonly var pull in pulls.AsSpan())
        {
            var share = Vector.Max(Vector<float>.Zero, Vector<float>.One - (point - pull.Centre).LengthSquared() * (1 / (pull.Reach * pull.Reach)));
            way += Points.All(pull.Move) * (share * share);
        }

        return way;
    }

    private static float Share(Vector3 distance)
    {
        var near = 1 / (1 + distance.LengthSquared());
        return near * near * near * near;
    }

    private Place[] Near(Bounds box)
    {
        // The nearest point of the box is where a place counts most; the strongest one counts at least as much as at the farthest.
        var least = places.Select(place => Share(Vector3.Max(Vector3.Abs(place.Centre - box.Min), Vector3.Abs(place.Centre - box.Max)) / place.Reach))
            .DefaultIfEmpty()
            .Max() * LeastShare;
        return Array.FindAll(places, place => Share((Vector3.Clamp(place.Centre, box.Min, box.Max) - place.Centre) / place.Reach) > least);
    }

    private static string Row(Vector3 centre, Vector3 reach, Vector3 move, Vector3 size) =>
        Text([centre.X, centre.Y, centre.Z, reach.X, reach.Y, reach.Z, move.X, move.Y, move.Z, size.X, size.Y, size.Z]);

    private static string Row(Vector3 centre, Vector3 reach, Vector3 move) => Text([centre.X, centre.Y, centre.Z, reach.X, move.X, move.Y, move.Z]);

    private static string Text(float[] numbers) => string.Join(' ', numbers.Select(number => number.ToString("R", CultureInfo.InvariantCulture)));
}
