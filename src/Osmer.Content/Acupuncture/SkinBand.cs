/*
 * Turns a list of stations into rows of points laid across the skin, and these into lines or a
 * mesh. The constructor does all the laying: it samples the middle line from station to station,
 * then spreads each sample sideways into one row. Strands, Middle and Sheet only read those rows,
 * and rely on their order along the way and on their equal length.
 */
using System.Numerics;
using Osmer.Content.Body;

namespace Osmer.Content.Acupuncture;

/// <summary>A band that lies on the skin along stations such as "ST35:26", each with its half width.</summary>
public sealed class SkinBand
{
    private const int Threads = 7;
    private const float Step = 8, Lift = 2;

    /// <summary>The band turns with its way over so many steps, or it would fold at each station.</summary>
    private const int Smoothing = 4;

    private readonly List<(Vector3[] Points, Vector3 Outward)> rows = [];

    public SkinBand(Places places, List<string> stations)
    {
        var middle = Stations(places, stations).ToList();
        foreach (var (i, (point, outward, ground, width)) in middle.Index())
        {
            // At either end the window is cut short, so the first row takes its direction only
            // from the rows ahead and the last only from those behind.
            var along = middle[Math.Min(i + Smoothing, middle.Count - 1)].Point - middle[Math.Max(i - Smoothing, 0)].Point;
            var side = Vector3.Normalize(Vector3.Cross(along, outward)) * width;
            // Seven threads get the factors -1, -2/3, -1/3, 0, 1/3, 2/3 and 1 of the half width.
            rows.Add(([.. Enumerable.Range(0, Threads).Select(thread => Beside(point, side * (2f * thread / (Threads - 1) - 1), ground))], outward));
        }
    }

    /// <summary>The lines that run along it, side by side.</summary>
    public IEnumerable<List<Vector3>> Strands => Enumerable.Range(0, Threads).Select(thread => rows.ConvertAll(row => row.Points[thread]));

    /// <summary>
    /// Thread 3 of 7 has the factor 0; an even number of threads would have none in the middle.
    /// </summary>
    public List<Vector3> Middle => rows.ConvertAll(row => row.Points[Threads / 2]);

    /// <summary>The bands and their mirror images as one surface.</summary>
    public static Mesh Sheet(IEnumerable<SkinBand> bands, Vector3 colour)
    {
        List<Vector3> positions = [], normals = [];
        List<int> triangles = [];
        foreach (var (band, side) in bands.SelectMany(band => new[] { (band, Vector3.One), (band, new Vector3(-1, 1, 1)) }))
        {
            foreach (var (i, row) in band.rows.Index())
            {
                for (var thread = 0; thread < Threads; thread++)
                {
                    // The same thread one row back; this holds because each row adds exactly
                    // Threads positions.
                    int here = positions.Count, below = here - Threads;
                    positions.Add(row.Points[thread] * side);
                    normals.Add(row.Outward * side);
                    if (i == 0 || thread == 0) continue;
                    // Mirroring turns a triangle's winding round, so the mirrored side lists its
                    // corners in the other order.
                    triangles.AddRange(side.X > 0 ? [below - 1, below, here, below - 1, here, here - 1] : [below - 1, here, below, below - 1, here - 1, here]);
                }
            }
        }
        return Pipes.Plain(positions, normals, triangles, colour);
    }

    private static IEnumerable<(Vector3 Point, Vector3 Outward, Shape Ground, float Width)> Stations(Places places, List<string> stations)
    {
        var spots = stations.ConvertAll(station => station.Split(':') is [var name, var width]
            ? (Spot: places.Find(name), Width: Chart.Number(width))
            : throw new FormatException($"expected a point and a half width such as ST35:26, found \"{station}\""));
        foreach (var (i, (from, to)) in spots.Zip(spots.Skip(1)).Index())
        {
            var ground = places.Skin.Between(from.Spot, to.Spot);
            // Rounded up, so no step is longer than 8 mm: 20 mm give 3 steps of about 6.7.
            var steps = (int)MathF.Ceiling(Vector3.Distance(from.Spot.Point, to.Spot.Point) / Step);
            // Later pairs skip step 0, which the pair before has already given as its last.
            for (var step = i == 0 ? 0 : 1; step <= steps; step++)
            {
                var share = (float)step / steps;
                var outward = Vector3.Normalize(Vector3.Lerp(from.Spot.Outward, to.Spot.Outward, share));
                // Where the way misses the body there is no row, and its neighbours are joined
                // directly.
                if (Skin.Lay(Vector3.Lerp(from.Spot.Point, to.Spot.Point, share), outward, ground) is { } point)
                    yield return (point, outward, ground, float.Lerp(from.Width, to.Width, Easing.Soft(share)));
            }
        }
    }

    /// <summary>Walks sideways in short steps, so that it follows a thin limb round.</summary>
    private static Vector3 Beside(Vector3 point, Vector3 way, Shape ground)
    {
        const int Steps = 3;
        var lifted = new Grown(ground, Lift);
        for (var step = 0; step < Steps; step++) point = Ground.Settled(point + way / Steps, lifted);
        return point;
    }
}
