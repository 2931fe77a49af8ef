using System.Numerics;

namespace Osmer.Content.Body;

/// <summary>Draws meshes from several sides into one picture, with shaded hollows and soft light; needs no graphics card.
/// With checks it shows the texture coordinates as a chequered pattern.</summary>
public sealed class Picture(int width, int height, bool checks)
{
    private const int Fine = 2;

    private static readonly Vector3 Background = new(0.91f, 0.91f, 0.91f);
    private static readonly Vector3 KeyLight = Vector3.Normalize(new Vector3(-0.45f, 0.65f, 0.75f));
    private static readonly Vector3 FillLight = Vector3.Normalize(new Vector3(0.8f, 0.1f, 0.45f));

    /// <summary>Marks where the inside of a surface shows; that is where it was cut open.</summary>
    private static readonly Vector3 CutFace = new(0, 0, 2);

    /// <summary>The ways in which a point looks for what closes off its sky.</summary>
    private static readonly (float Sin, float Cos)[] Around = [.. Enumerable.Range(0, 12).Select(way => MathF.SinCos(way * MathF.PI / 6 + 0.2f))];

    private readonly byte[] rgb = Empty(width * height * 3);

    /// <summary>The same without the background.</summary>
    private readonly byte[] rgba = new byte[width * height * 4];

    public void Save(string path)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        Png.Write(path, width, height, rgb);
    }

    /// <summary>Writes only what was drawn, so that the picture fits any ground.</summary>
    public void SaveCutOut(string path)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        Png.WriteWithAlpha(path, width, height, rgba);
    }

    /// <summary>Fills a field of the picture with the meshes, seen from one side. The centre and the cut count in the view's own directions;
    /// what is nearer to the eye than the cut is left out.</summary>
    public void Draw(IReadOnlyList<Mesh> meshes, View view, int left, int top, int fieldWidth, int fieldHeight, Vector3 centre, float millimetresPerPixel, float cut)
    {
        int w = fieldWidth * Fine, h = fieldHeight * Fine;
        var scale = Fine / millimetresPerPixel;
        var depth = new float[w * h];
        var normal = new Vector3[w * h];
        var colour = new Vector3[w * h];
        Array.Fill(depth, float.MinValue);
        var screen = new Vector3[meshes.Count][];
        Parallel.For(0, meshes.Count, m => screen[m] = Array.ConvertAll(meshes[m].Positions, p =>
        {
            var q = view.Turn(p) - centre;
            return new Vector3(w / 2f + q.X * scale, h / 2f - q.Y * scale, q.Z * scale);
        }));

        var nearest = cut == float.MaxValue ? cut : (cut - centre.Z) * scale;
        var strips = Math.Min(32, h);
        Parallel.For(0, strips, strip =>
        {
            int from = h * strip / strips, to = h * (strip + 1) / strips;
            for (var m = 0; m < meshes.Count; m++)
                Fill(meshes[m], screen[m], view, w, from, to, nearest, depth, normal, colour);
            for (var at = from * w; at < to * w; at++)
            {
                if (normal[at] == CutFace) depth[at] = nearest;
            }
        });
        Parallel.For(0, fieldHeight, y =>
        {
            for (var x = 0; x < fieldWidth; x++)
            {
                Vector3 sum = default;
                var (own, hits) = (Vector3.Zero, 0);
                for (var i = 0; i < Fine * Fine; i++)
                {
                    var (subX, subY) = (x * Fine + i % Fine, y * Fine + i / Fine);
                    var light = Light(subX, subY, w, h, depth, normal, colour);
                    sum += light;
                    if (depth[subY * w + subX] == float.MinValue) continue;
                    own += light;
                    hits++;
                }

                var at = (top + y) * width + left + x;
                if (hits > 0) (rgba[at * 4], rgba[at * 4 + 1], rgba[at * 4 + 2]) = (Encoded(own.X / hits), Encoded(own.Y / hits), Encoded(own.Z / hits));
                rgba[at * 4 + 3] = (byte)(255 * hits / (Fine * Fine));
                sum /= Fine * Fine;
                at *= 3;
                rgb[at] = Encoded(sum.X);
                rgb[at + 1] = Encoded(sum.Y);
                rgb[at + 2] = Encoded(sum.Z);
            }
        });
    }

    private static byte[] Empty(int length)
    {
        var bytes = new byte[length];
        Array.Fill(bytes, Encoded(Background.X * Background.X));
        return bytes;
    }

    /// <summary>Steps of three are not seen and make the file a third smaller.</summary>
    private static byte Encoded(float linear) => (byte)(3 * (int)(Math.Clamp(MathF.Pow(MathF.Max(linear, 0), 1 / 2.2f), 0, 1) * 85 + 0.5f));

    private void Fill(Mesh mesh, Vector3[] screen, View view, int w, int from, int to, float nearest, float[] depth, Vector3[] normal, Vector3[] colour)
    {
        var triangles = mesh.Triangles;
        for (var i = 0; i < triangles.Length; i += 3)
        {
            int ia = triangles[i], ib = triangles[i + 1], ic = triangles[i + 2];
            Vector3 a = screen[ia], b = screen[ib], c = screen[ic];
            var top = Math.Max(from, (int)MathF.Ceiling(MathF.Min(a.Y, MathF.Min(b.Y, c.Y)) - 0.5f));
            var bottom = Math.Min(to - 1, (int)MathF.Floor(MathF.Max(a.Y, MathF.Max(b.Y, c.Y)) - 0.5f));
            if (top > bottom) continue;
            var area = (b.X - a.X) * (c.Y - a.Y) - (b.Y - a.Y) * (c.X - a.X);
            if (MathF.Abs(area) < 1e-9f) continue;
            var left = Math.Max(0, (int)MathF.Ceiling(MathF.Min(a.X, MathF.Min(b.X, c.X)) - 0.5f));
            var right = Math.Min(w - 1, (int)MathF.Floor(MathF.Max(a.X, MathF.Max(b.X, c.X)) - 0.5f));
            for (var y = top; y <= bottom; y++)
            {
                for (var x = left; x <= right; x++)
                {
                    float px = x + 0.5f, py = y + 0.5f;
                    var v = ((px - a.X) * (c.Y - a.Y) - (py - a.Y) * (c.X - a.X)) / area;
                    var u = ((b.X - a.X) * (py - a.Y) - (b.Y - a.Y) * (px - a.X)) / area;
                    if (v < 0 || u < 0 || v + u > 1) continue;
                    var z = a.Z + (b.Z - a.Z) * v + (c.Z - a.Z) * u;
                    var at = y * w + x;
                    if (z <= depth[at] || z > nearest) continue;
                    depth[at] = z;
                    if (area > 0 && nearest < float.MaxValue)
                    {
                        normal[at] = CutFace;
                        colour[at] = mesh.Colours[ia] * 0.9f;
                        continue;
                    }
                    normal[at] = view.Turn(mesh.Normals[ia] * (1 - u - v) + mesh.Normals[ib] * v + mesh.Normals[ic] * u);
                    colour[at] = mesh.Colours[ia] * (1 - u - v) + mesh.Colours[ib] * v + mesh.Colours[ic] * u;
                    if (checks)
                        colour[at] *= Check(mesh.Textures[ia] * (1 - u - v) + mesh.Textures[ib] * v + mesh.Textures[ic] * u);
                    else if (mesh.Fibrous)
                        colour[at] *= Streak(mesh.Textures[ia] * (1 - u - v) + mesh.Textures[ib] * v + mesh.Textures[ic] * u);
                }
            }
        }
    }

    private static float Check(Vector2 place) => ((int)(place.X * 64) + (int)(place.Y * 64)) % 2 == 0 ? 1 : 0.6f;

    /// <summary>Bundles of fibres, lighter and darker: long in one direction, fine in the other.</summary>
    private static float Streak(Vector2 place) =>
        1 + 0.10f * Rough.Noise(new Vector3(place.X * 0.45f, place.Y * 3, 0)) + 0.09f * Rough.Noise(new Vector3(place.X * 1.3f, place.Y * 5, 7));

    private static Vector3 Light(int x, int y, int w, int h, float[] depth, Vector3[] normal, Vector3[] colour)
    {
        var at = y * w + x;
        if (depth[at] == float.MinValue) return Background * Background;
        // What is seen faces the eye; at a sharp edge the blended normal may not know it.
        var n = Vector3.Normalize(normal[at]);
        n = Vector3.Normalize(n with { Z = MathF.Max(n.Z, 0.05f) });
        var open = Openness(x, y, w, h, depth, n);
        float key = MathF.Max(Vector3.Dot(n, KeyLight), 0), fill = MathF.Max(Vector3.Dot(n, FillLight), 0);
        var shine = MathF.Pow(MathF.Max(Vector3.Dot(n, Vector3.Normalize(KeyLight + Vector3.UnitZ)), 0), 28) * 0.10f;
        var skin = colour[at] * colour[at];
        var ambient = Vector3.Lerp(new Vector3(0.20f, 0.19f, 0.19f), new Vector3(0.42f, 0.44f, 0.48f), n.Y / 2 + 0.5f);
        // Light that gets into hollows has bounced off the tissue and takes on its colour.
        var hollow = Vector3.Lerp(skin * 0.8f, Vector3.One, open) * open;
        return skin * (ambient * hollow + new Vector3(0.86f, 0.83f, 0.78f) * key * (0.25f + 0.75f * open)
            + new Vector3(0.16f, 0.18f, 0.22f) * fill * open) + new Vector3(shine * open);
    }

    /// <summary>How much of the sky a point sees: in twelve directions the steepest rise nearby closes off a share.</summary>
    private static float Openness(int x, int y, int w, int h, float[] depth, Vector3 n)
    {
        float here = depth[y * w + x], closed = 0;
        foreach (var (sin, cos) in Around)
        {
            // The surface's own slope in this direction is no obstacle.
            var own = -(n.X * cos - n.Y * sin) / MathF.Max(n.Z, 0.15f);
            float least = own / MathF.Sqrt(1 + own * own), steepest = least;
            foreach (var reach in (ReadOnlySpan<float>)[2.5f, 5, 9, 15, 24, 38, 60])
            {
                int sx = x + (int)(cos * reach), sy = y + (int)(sin * reach);
                if (sx < 0 || sy < 0 || sx >= w || sy >= h) break;
                var rise = depth[sy * w + sx] - here;
                if (rise < -1e6f) continue;
                // What stands far in front shades less than a wall close by.
                var steep = rise / MathF.Sqrt(rise * rise + reach * reach) * (1 - reach / 90) * MathF.Min(1, 500 / MathF.Max(rise, 1));
                steepest = MathF.Max(steepest, steep);
            }
            closed += steepest - least;
        }
        return Math.Clamp(1 - closed / Around.Length * 1.15f, 0, 1);
    }
}
