using System.Numerics;
using Osmer.Content.Body;

namespace Osmer.Content.Acupuncture;

/// <summary>Finds what a section shows, nearest to the needle first, without filling its cells: all that lies beside the needle, and of the rest what is plainly seen.</summary>
internal sealed class SectionSearch
{
    /// <summary>Half the edge of the smallest cell, and how deep inside a part its middle must lie, in millimetres: what is slimmer would hardly be seen.</summary>
    private const float Smallest = 0.25f, LeastDepth = 0.25f;

    /// <summary>How many places of a part may prove to be covered by others, and how far from each it looks on: ever farther.</summary>
    private const int MostTries = 60;
    private const float NextTry = 1.2f;

    /// <summary>Tiles along an edge, each with the parts that reach into it.</summary>
    private const int Tiles = 12;

    /// <summary>So near to the needle even the slimmest counts, in millimetres.</summary>
    private const float Close = 12;

    /// <summary>Farther off a part is looked for at so many places along an edge, and must fill some of them: what is smaller, nobody would miss in the list.</summary>
    private const int Samples = 96, Enough = 2;

    private const float Slack = 1.1f;

    private readonly record struct Cell(Vector2 Middle, float Half, Shape Shape, float Distance);

    private readonly CutPlane plane;
    private readonly NeedleWay needle;
    private readonly Shape skin;
    private readonly Solids solids;
    private readonly Solids?[] tiles = new Solids?[Tiles * Tiles];
    private readonly PriorityQueue<Cell, float> waiting = new();
    private readonly List<Vector3> covered = [];

    /// <summary>For each sample: does it lie under the skin, and if so in one of the small hollows that the skin's shape has there?</summary>
    private readonly bool[] isInside, isHollow;

    /// <param name="plane">The section.</param>
    /// <param name="needle">The way from which it looks.</param>
    /// <param name="skin">What ends the cut.</param>
    /// <param name="solids">What may lie in it.</param>
    public SectionSearch(CutPlane plane, NeedleWay needle, Shape skin, Solids solids)
    {
        (this.plane, this.needle, this.skin, this.solids) = (plane, needle, skin, solids.Near(plane.Centre, plane.Width * 0.71f));
        isInside = Inside();
        isHollow = Hollows();
        for (var at = 0; at < isInside.Length; at++) isInside[at] |= isHollow[at];
    }

    public IEnumerable<string> Find()
    {
        var distances = new Dictionary<string, float>();
        foreach (var (part, shape, box) in solids.Shapes)
            if (plane.Crosses(box) && DistanceOf(part, shape, box) is { } away) Add(part.Name, away);
        foreach (var part in Sampled().GroupBy(seen => seen.Part.Name, seen => seen.Away))
        {
            if (part.Count() >= Enough) Add(part.Key, part.Min());
        }
        return distances.OrderBy(part => part.Value).Select(part => part.Key);

        void Add(string part, float away) => distances[part] = MathF.Min(away, distances.GetValueOrDefault(part, float.MaxValue));
    }

    /// <summary>Looks at every other place as on a chequered board, and between them only where their neighbours differ.</summary>
    private IEnumerable<(Part Part, float Away)> Sampled()
    {
        var hasEye = solids.Shapes.Any(solid => solid.Part.Tissue == Section.Eye && plane.Crosses(solid.Box));
        var parts = new Part?[isInside.Length];
        for (var colour = 0; colour < 2; colour++)
        {
            for (var at = 0; at < parts.Length; at++)
            {
                var (column, row) = (at % Samples, at / Samples);
                if ((column + row) % 2 != colour || (!isInside[at] && !hasEye)) continue;
                parts[at] = colour == 1 && column > 0 && row > 0 && column < Samples - 1 && row < Samples - 1 && ReferenceEquals(parts[at - 1], parts[at + 1])
                    && ReferenceEquals(parts[at - 1], parts[at - Samples]) && ReferenceEquals(parts[at - 1], parts[at + Samples]) ? parts[at - 1] : FillingAt(Middle(at));
                if (!isInside[at] && parts[at]?.Tissue != Section.Eye) parts[at] = null;
            }
        }
        return parts.Index().Where(seen => seen.Item is not null).Select(seen => (seen.Item!, needle.Away(plane.At(Middle(seen.Index)))));
    }

    private static Vector2 Middle(int at) => new Vector2(at % Samples + 0.5f, at / Samples + 0.5f) / Samples;

    /// <summary>Which of the places lie under the skin; none is asked to which its border can't come.</summary>
    private bool[] Inside()
    {
        var isInside = new bool[Samples * Samples];
        var (free, isHere) = (0f, false);
        for (var at = 0; at < isInside.Length; at++, free -= plane.Width / Samples)
        {
            if (free <= 0 || at % Samples == 0)
            {
                var depth = -skin.Distance(plane.At(Middle(at))) - Section.SkinThickness;
                (isHere, free) = (depth > 0, MathF.Abs(depth) / Slack);
            }
            isInside[at] = isHere;
        }
        return isInside;
    }

    /// <summary>Those that no way through skin and air joins to the edge of the picture.</summary>
    private bool[] Hollows()
    {
        var isHollow = Array.ConvertAll(isInside, inside => !inside);
        var waiting = new Stack<(int Column, int Row)>(Enumerable.Range(0, Samples).SelectMany(i => new[] { (i, 0), (i, Samples - 1), (0, i), (Samples - 1, i) }));
        while (waiting.TryPop(out var place))
        {
            var (column, row) = place;
            if (column < 0 || row < 0 || column >= Samples || row >= Samples || !isHollow[row * Samples + column]) continue;
            isHollow[row * Samples + column] = false;
            foreach (var next in (ReadOnlySpan<(int, int)>)[(column - 1, row), (column + 1, row), (column, row - 1), (column, row + 1)]) waiting.Push(next);
        }
        return isHollow;
    }

    /// <summary>How near to the needle a part is seen; none where it isn't. It looks ever closer where that may lie.</summary>
    private float? DistanceOf(Part part, Shape shape, Bounds box)
    {
        waiting.Clear();
        covered.Clear();
        Add(new Vector2(0.5f), 0.5f, shape, box);
        while (covered.Count < MostTries && waiting.TryDequeue(out var cell, out _))
        {
            var place = plane.At(cell.Middle);
            var half = cell.Half * plane.Width;
            if (covered.Exists(other => Vector3.Distance(other, place) + half < NextTry * (1 + covered.Count / 12f))) continue;
            if (half < 4 * Smallest && cell.Distance < -LeastDepth)
            {
                if (ReferenceEquals(PartAt(cell.Middle), part)) return needle.Away(place);
                covered.Add(place);
            }
            if (half < Smallest) continue;
            foreach (var corner in (ReadOnlySpan<Vector2>)[new(-0.5f), new(0.5f, -0.5f), new(-0.5f, 0.5f), new(0.5f)])
                Add(cell.Middle + corner * cell.Half, cell.Half / 2, cell.Shape, box);
        }
        return null;
    }

    private void Add(Vector2 middle, float half, Shape shape, Bounds box)
    {
        var (place, reach) = (plane.At(middle), half * plane.Width * 1.42f);
        if (needle.Away(place) - reach > Close || box.Away(place) > reach || shape.Distance(place) is var distance && distance > reach * Slack - LeastDepth) return;
        waiting.Enqueue(new Cell(middle, half, distance > -reach && reach is > 8 and < 16 ? shape.Near(place, reach) : shape, distance), needle.Away(place) - reach);
    }

    private Part? PartAt(Vector2 middle) =>
        FillingAt(middle) is { } part
            && (part.Tissue == Section.Eye
                || skin.Distance(plane.At(middle)) < -Section.SkinThickness
                || isHollow[(int)(middle.Y * Samples) * Samples + (int)(middle.X * Samples)])
            ? part
            : null;

    private Part? FillingAt(Vector2 middle)
    {
        int column = (int)(middle.X * Tiles), row = (int)(middle.Y * Tiles);
        var near = tiles[row * Tiles + column] ??= solids.Near(plane.At(new Vector2(column + 0.5f, row + 0.5f) / Tiles), plane.Width / Tiles * 0.71f).Remembering();
        return near.SeenAt(plane.At(middle))?.Part;
    }
}
