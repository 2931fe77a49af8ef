/*
 * Finds for each pixel of a part's picture the point and normal of the surface that it shows. The
 * constructor measures the picture, fills in every triangle, widens the pieces and only then
 * gathers the pixels into blocks, whose boxes must hold the widened pixels too. In uses these
 * blocks to pass over whole squares that are far from a zone.
 */
using System.Numerics;
using Osmer.Content.Body;

namespace Osmer.Content.Areas;

/// <summary>The place on a finished mesh that each pixel of the part's picture shows.</summary>
public sealed class PlaceMap
{
    /// <summary>Pixels by which each piece is widened, so that no seam shows when pictures are scaled down.</summary>
    private const int Widened = 4;

    /// <summary>
    /// Blocks are read without a check at the picture's edge, so its size must be a multiple of 16.
    /// Powers of two from 128 up are; a largest size must be as well, and not below 128.
    /// </summary>
    private const int BlockSide = 16, SmallestSize = 128;

    /// <summary>
    /// Indexed by y * Size + x; a place and normal mean something only where the pixel is known.
    /// </summary>
    private readonly Vector3[] places, normals;
    private readonly bool[] known;
    private readonly List<(Bounds Box, int[] Pixels)> blocks = [];

    public PlaceMap(Mesh mesh, int largestSize, float coarsestPixel = 0.6f)
    {
        // Sorts the triangles by millimetres for each unit of the picture and takes the one a
        // tenth of the way up: index 100 of 1000. The mesh needs at least one triangle.
        var side = SideOf(mesh);
        // A side of 500 mm needs 833 pixels and gets 1024, so a pixel measures about 0.49 mm. If
        // the largest size is 512, it measures 0.98 mm, coarser than asked.
        Size = Math.Clamp((int)BitOperations.RoundUpToPowerOf2((uint)(side / coarsestPixel)), SmallestSize, largestSize);
        Pixel = side / Size;
        (places, normals, known) = (new Vector3[Size * Size], new Vector3[Size * Size], new bool[Size * Size]);
        for (var i = 0; i < mesh.Triangles.Length; i += 3) Fill(mesh, mesh.Triangles[i], mesh.Triangles[i + 1], mesh.Triangles[i + 2]);
        Widen();
        for (var top = 0; top < Size; top += BlockSide)
        {
            for (var left = 0; left < Size; left += BlockSide) AddBlock(left, top);
        }
    }

    /// <summary>Width and height of the picture.</summary>
    public int Size { get; }

    /// <summary>The side of a pixel in millimetres.</summary>
    public float Pixel { get; }

    /// <summary>The pixels in a zone and on its border, each with its distance from the border.</summary>
    public IEnumerable<(int At, float Distance)> In(Zone zone)
    {
        var bounds = zone.Bounds.Grown(Pixel);
        foreach (var (box, pixels) in blocks)
        {
            // The radius reaches from the middle of the box to its corners and one pixel more, so
            // the narrowed zone serves for every pixel of the block.
            if (!bounds.Touches(box) || zone.Near(box.Centre, box.Size.Length() / 2 + Pixel) is not { } near) continue;
            foreach (var at in pixels)
            {
                var distance = near.Distance(places[at], normals[at]);
                // Distances are negative inside, so this also lets through a rim one pixel wide
                // outside the border.
                if (distance < Pixel) yield return (at, distance);
            }
        }
    }

    /// <summary>The side of the whole picture in millimetres; pieces lie in it as seen along an axis, so the least stretched edges tell.</summary>
    private static float SideOf(Mesh mesh) => mesh.Triangles.Chunk(3)
        .Select(t => Vector3.Distance(mesh.Positions[t[0]], mesh.Positions[t[1]]) / MathF.Max(Vector2.Distance(mesh.Textures[t[0]], mesh.Textures[t[1]]), 1e-9f))
        .Order().ElementAt(mesh.Triangles.Length / 30);

    private void Fill(Mesh mesh, int a, int b, int c)
    {
        Vector2 ta = mesh.Textures[a] * Size, tb = mesh.Textures[b] * Size, tc = mesh.Textures[c] * Size;
        // Twice the area, with a sign that tells the way round. Dividing by it below makes
        // triangles of either direction work; flat ones are left out, as they would divide by
        // zero.
        var area = (tb.X - ta.X) * (tc.Y - ta.Y) - (tb.Y - ta.Y) * (tc.X - ta.X);
        if (MathF.Abs(area) < 1e-9f) return;
        Vector2 low = Vector2.Min(ta, Vector2.Min(tb, tc)), high = Vector2.Max(ta, Vector2.Max(tb, tc));
        for (var y = Math.Max(0, (int)low.Y); y <= Math.Min(Size - 1, (int)high.Y); y++)
        {
            for (var x = Math.Max(0, (int)low.X); x <= Math.Min(Size - 1, (int)high.X); x++)
            {
                var p = new Vector2(x + 0.5f, y + 0.5f) - ta;
                // The shares of b and c at the pixel's centre; a has the rest, and a negative
                // share means outside. For corners (0,0), (4,0), (0,4) the first pixel gives v = w
                // = 0.125 and leaves 0.75 for a.
                var v = (p.X * (tc.Y - ta.Y) - p.Y * (tc.X - ta.X)) / area;
                var w = ((tb.X - ta.X) * p.Y - (tb.Y - ta.Y) * p.X) / area;
                if (v < 0 || w < 0 || v + w > 1) continue;
                var at = y * Size + x;
                places[at] = mesh.Positions[a] * (1 - v - w) + mesh.Positions[b] * v + mesh.Positions[c] * w;
                normals[at] = mesh.Normals[a] * (1 - v - w) + mesh.Normals[b] * v + mesh.Normals[c] * w;
                known[at] = true;
            }
        }
    }

    private void Widen()
    {
        List<int> front = [.. Enumerable.Range(0, known.Length).Where(at => known[at])];
        // Each round adds one ring of pixels, which copy place and normal from their neighbour and
        // so are painted like it. Only the new ring goes into the next round.
        for (var round = 0; round < Widened; round++)
        {
            var next = new List<int>();
            foreach (var at in front)
            {
                foreach (var beside in (ReadOnlySpan<int>)[at - 1, at + 1, at - Size, at + Size])
                {
                    // As an unsigned number a negative index is huge, so one test covers both
                    // ends. Known pixels are kept, so a piece never grows over another.
                    if ((uint)beside >= known.Length || known[beside]) continue;
                    (places[beside], normals[beside], known[beside]) = (places[at], normals[at], true);
                    next.Add(beside);
                }
            }
            front = next;
        }
    }

    private void AddBlock(int left, int top)
    {
        var pixels = new List<int>();
        var box = Bounds.Empty;
        for (var i = 0; i < BlockSide * BlockSide; i++)
        {
            // Counts row by row within the block: i = 17 is the second pixel of the second row.
            var at = (top + i / BlockSide) * Size + left + i % BlockSide;
            if (!known[at]) continue;
            pixels.Add(at);
            box = box.With(places[at]);
        }
        if (pixels.Count > 0) blocks.Add((box, [.. pixels]));
    }
}
