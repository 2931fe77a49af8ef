using System.Collections.Concurrent;
using System.Numerics;
using Osmer.Content.Body;
using Osmer.Content.Tables;

namespace Osmer.Content.Acupuncture;

/// <summary>Finds acupoints as a practitioner does: from landmarks, in cun of the stretch between them.</summary>
public sealed class Places
{
    private const float LineStep = 6, LongestStep = 14;

    /// <summary>A coarse mesh of the skin stands a little off its shape, and would swallow a line.</summary>
    private const float LineLift = 1.2f;
    private const int LongestChain = 12;

    private static readonly Dictionary<string, Vector3> Ways = new()
    {
        ["out"] = Vector3.UnitX,
        ["in"] = -Vector3.UnitX,
        ["up"] = Vector3.UnitY,
        ["down"] = -Vector3.UnitY,
        ["front"] = Vector3.UnitZ,
        ["back"] = -Vector3.UnitZ,
    };

    private readonly Chart chart;
    private readonly Dictionary<string, Part> parts;
    private readonly Dictionary<string, (TableRow Row, Spot Spot)> landmarks;

    /// <summary>Where points lie on the standing body: only there is "below the spine of T9" at the height of that spine.</summary>
    private readonly ConcurrentDictionary<string, Spot> found = [];
    private readonly ConcurrentDictionary<Shape, Shape> standing = [];
    private readonly Posture posture;
    private readonly ConcurrentDictionary<string, Vector3> middles = [];

    public Places(Chart chart, Description body)
    {
        (this.chart, posture) = (chart, body.Posture);
        Skin = new Skin(body.Described);
        parts = body.Described.Parts.ToDictionary(part => part.Name);
        landmarks = chart.Landmarks.ToDictionary(row => row["name"], row => (row, ReadLandmark(row)));
    }

    public Skin Skin { get; }

    /// <summary>Where a point, or a landmark that says from where it is seen, lies on the skin as it is described.</summary>
    public Spot Find(string name) => Described(Find(name, 0));

    /// <summary>Where the needle of a point enters: under the cloth that some points lie on.</summary>
    public Spot OnBareSkin(string name)
    {
        var spot = Find(name);
        return spot with { Point = Skin.Lay(spot.Point, spot.Outward, Skin.Bare(spot.Ground)) ?? spot.Point };
    }

    /// <summary>A landmark laid on the skin from a given side.</summary>
    public Spot Find(string landmark, string seen) => Described(OnSkin(Anchor(landmark, 0), seen));

    /// <summary>The side from which one looks at a point, where its row says so.</summary>
    public static Vector3? LookedAtFrom(TableRow point) => point["from"].Length == 0 ? null
        : point.Read("from", side => Vector3.Normalize(side.Split(' ').Aggregate(Vector3.Zero, (sum, word) => sum + Way(word))));

    /// <summary>The place in a part that is nearest to its middle, which may lie between its loops; or a place just under the skin of a point.</summary>
    public Vector3 Inside(string name)
    {
        if (chart.FindPoint(name) is null) return middles.GetOrAdd(name, _ => MiddleOf(PartNamed(name).Shape));
        var spot = OnBareSkin(name);
        return spot.Point - spot.Outward * 3;
    }

    /// <summary>The smooth way inside the body through some organs and points.</summary>
    public List<Vector3> Course(IEnumerable<string> stations) => Pipes.Through(stations.Select(Inside));

    /// <summary>The way through some spots, each step of it laid on the skin from the side that lies between theirs.</summary>
    public List<Vector3> Line(IReadOnlyList<Spot> spots)
    {
        List<Vector3> line = [spots[0].Point];
        foreach (var (from, to) in spots.Zip(spots.Skip(1)))
        {
            var ground = Skin.Between(from, to);
            var steps = (int)MathF.Ceiling(Vector3.Distance(from.Point, to.Point) / LineStep);
            // Each step starts as high above the straight way as the last one ended: deep inside, a hollow would pass for the air.
            var height = 0f;
            for (var step = 1; step < steps; step++)
            {
                var share = (float)step / steps;
                var outward = Vector3.Normalize(Vector3.Lerp(from.Outward, to.Outward, share));
                var straight = Vector3.Lerp(from.Point, to.Point, share);
                if (Skin.Lay(straight + outward * height, outward, ground) is not { } point) continue;
                // Between fingers or toes the way outwards ends on the neighbour.
                if (Vector3.Distance(point, line[^1]) > LongestStep
                    && Skin.Nearest(Vector3.Lerp(line[^1], to.Point, 1f / (steps - step + 1)), ground) is var near
                    && Vector3.Distance(near, line[^1]) < LongestStep)
                {
                    (point, outward) = (near, Skin.NormalAt(near, ground));
                }
                height = Vector3.Dot(point - straight, outward);
                line.Add(point + outward * LineLift);
            }
            if (steps > 0) line.Add(to.Point);
        }
        return line;
    }

    private Spot Described(Spot spot)
    {
        const float Below = 4;
        var way = spot.WayIn(posture);
        var point = way.Source(spot.Point);
        return spot with { Point = spot.Point.X == 0 ? point with { X = 0 } : point, Outward = Vector3.Normalize(point - way.Source(spot.Point - spot.Outward * Below)) };
    }

    private Spot Find(string name, int chain) => found.GetOrAdd(name, _ =>
    {
        if (chain > LongestChain) throw new FormatException($"expected a place that begins at a landmark; {name} is found from itself");
        var row = chart.FindPoint(name);
        var place = row is null ? Anchor(name, chain) : row.Read("place", text => ReadPlace(text, chain + 1));
        return (row ?? landmarks[name].Row).Read("seen", seen => OnSkin(place, seen));
    });

    private Spot OnSkin(Spot place, string seen)
    {
        var outward = Vector3.Normalize(seen.Split(' ') is ["from", var centre]
            ? place.Point - Anchor(centre, 0).Point
            : seen.Split(' ').Aggregate(Vector3.Zero, (sum, word) => sum + Way(place, word)));
        var point = Skin.Lay(place.Point, outward, standing.GetOrAdd(Skin.Between(place, place), posture.Moved)) ?? throw new FormatException("expected skin where the place and this side say, found none");
        return place with { Point = point, Outward = outward };
    }

    /// <summary>"A" or "A>B 3/16", then steps such as "out 2".</summary>
    private Spot ReadPlace(string text, int chain)
    {
        var words = new Queue<string>(text.Split(' '));
        var ends = words.Dequeue().Split('>');
        var place = Anchor(ends[0], chain);
        if (ends.Length > 1)
        {
            if (Next().Split('/') is not [var share, var whole]) throw new FormatException($"expected a share such as 3/16 in \"{text}\"");
            place = place with { Point = Vector3.Lerp(place.Point, Anchor(ends[1], chain).Point, Chart.Number(share) / Chart.Number(whole)) };
        }
        while (words.Count > 0) place = place with { Point = place.Point + Way(place, Next()) * Chart.Number(Next()) * place.Cun };
        return place;

        string Next() => words.TryDequeue(out var word) ? word : throw new FormatException($"expected a number at the end of \"{text}\"");
    }

    private Spot Anchor(string name, int chain) =>
        landmarks.TryGetValue(name, out var landmark) ? landmark.Spot
        : chart.FindPoint(name) is not null ? Find(name, chain)
        : throw new FormatException($"expected a landmark or a point, found \"{name}\"");

    private Spot ReadLandmark(TableRow row)
    {
        var offset = new Vector3(row.Read("x", Chart.Number), row.Read("y", Chart.Number), row.Read("z", Chart.Number));
        // The skin over a vertebra sinks a little, but what is measured from its spine stays at its height.
        var part = row.Read("part", PartNamed);
        var described = part.Shape.Bounds.Centre + offset;
        var point = offset.Z < 0 && posture.Keeps(part) ? described : posture.Moved(described);
        // What is meant to lie in the middle stays there, however the box of its part changes.
        return new Spot(MathF.Abs(point.X) < 3 ? point with { X = 0 } : point, default, row.Read("ground", Skin.CheckedGround), row.Read("cun", Chart.Number))
        {
            Limb = row["ground"] is "arm" or "leg" ? part : null,
        };
    }

    /// <summary>The box of a shape may be much wider than the shape: that of a lobe holds both lungs. So its places are asked one by one.</summary>
    private static Vector3 MiddleOf(Shape shape)
    {
        const int Steps = 32;
        const float Finest = 2;
        var box = shape.Bounds;
        var step = MathF.Max(Finest, MathF.Max(box.Size.X, MathF.Max(box.Size.Y, box.Size.Z)) / Steps);
        var places = new List<Vector3>();
        for (var x = box.Min.X + step / 2; x < box.Max.X; x += step)
        {
            for (var y = box.Min.Y + step / 2; y < box.Max.Y; y += step)
            {
                for (var z = box.Min.Z + step / 2; z < box.Max.Z;)
                {
                    var place = new Vector3(x, y, z);
                    var distance = shape.Distance(place);
                    // A thin wall may pass between two places.
                    if (distance < step / 2) places.Add(place);
                    z += step * MathF.Max(1, MathF.Floor(distance / step));
                }
            }
        }
        var middle = places.Aggregate(Vector3.Zero, (sum, place) => sum + place) / places.Count;
        return places.MinBy(place => Vector3.DistanceSquared(place, middle));
    }

    private Part PartNamed(string name) => parts.GetValueOrDefault(name) ?? throw new FormatException($"expected a part of content/body, found \"{name}\"");

    private Vector3 Way(Spot from, string word) =>
        from.Limb is { } bone ? posture.Moved(bone, Way(word)) - posture.Moved(bone, Vector3.Zero) : Way(word);

    private static Vector3 Way(string word) =>
        Ways.TryGetValue(word, out var way) ? way : throw new FormatException($"expected {string.Join(", ", Ways.Keys)}, found \"{word}\"");
}
