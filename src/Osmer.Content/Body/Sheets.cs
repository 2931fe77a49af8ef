/*
 * Fits several orthogonal fields into one picture and has Picture draw and write them. One path
 * shares a single scale among all views: it measures each turned box, tries every column count,
 * then cuts the picture into uneven columns and rows. The other gives each pair of mesh and view
 * an equal cell and its own scale. Scales are lengths per pixel, so a smaller one draws larger.
 */
namespace Osmer.Content.Body;

/// <summary>Lays several views of the same meshes out in one picture, all at one scale.</summary>
public static class Sheets
{
    private const float Margin = 30;

    /// <summary>Shows everything or, with a focus, only that box.</summary>
    public static void Save(string path, IReadOnlyList<Mesh> meshes, View[] views, int width, int height, Bounds? focus, float cut, bool checks)
    {
        // With a focus only the centre is turned; the size keeps its own X and Y in each view.
        Bounds[] boxes = [.. views.Select(view => focus is { } box
            ? new Bounds(view.Turn(box.Centre) - box.Size / 2, view.Turn(box.Centre) + box.Size / 2)
            : meshes.SelectMany(mesh => mesh.Positions).Aggregate(Bounds.Empty, (all, p) => all.With(view.Turn(p))))];
        // The column count with the smallest scale draws largest; on a tie the fewer columns win.
        // Without views there is nothing to choose from, and this throws.
        var (columns, scale) = Enumerable.Range(1, views.Length).Select(c => (c, Scale(boxes, width, height, c))).MinBy(fit => fit.Item2);
        int[] lefts = Edges(Widths(boxes, columns), width), tops = Edges(Heights(boxes, columns), height);
        var picture = new Picture(width, height, checks);
        for (var i = 0; i < views.Length; i++)
        {
            int c = i % columns, r = i / columns;
            picture.Draw(meshes, views[i], lefts[c], tops[r], lefts[c + 1] - lefts[c], tops[r + 1] - tops[r], boxes[i].Centre, scale, cut);
        }
        picture.Save(path);
    }

    /// <summary>Each mesh alone from each side, as large as its field allows; what stands around it, such as its bones, is drawn with every one.</summary>
    public static void SaveEach(string path, IReadOnlyList<Mesh> meshes, IReadOnlyList<Mesh> around, View[] views, int width, int height, float cut)
    {
        var fields = meshes.SelectMany(mesh => views.Select(view => (mesh, view))).ToList();
        // A multiple of the view count keeps all views of a mesh in one row. Ten meshes in two
        // views at 1600 by 900 give 2.98, rounded up to 3, so 6 columns and 4 rows.
        var columns = (int)MathF.Ceiling(MathF.Sqrt(fields.Count * (float)width / height) / views.Length) * views.Length;
        int wide = width / columns, high = height / ((fields.Count + columns - 1) / columns);
        var picture = new Picture(width, height, false);
        // Only the mesh itself is measured below, so its surroundings need the wider margin to
        // show.
        var margin = around.Count > 0 ? 1.4f : 1.08f;
        foreach (var (i, (mesh, view)) in fields.Index())
        {
            var box = mesh.Positions.Aggregate(Bounds.Empty, (all, p) => all.With(view.Turn(p)));
            picture.Draw([mesh, .. around], view, i % columns * wide, i / columns * high, wide, high, box.Centre, margin * MathF.Max(box.Size.X / wide, box.Size.Y / high), cut);
        }
        picture.Save(path);
    }

    private static float[] Widths(Bounds[] boxes, int columns) =>
        [.. boxes.Select((box, i) => (box, i)).GroupBy(b => b.i % columns).Select(column => column.Max(b => b.box.Size.X))];

    private static float[] Heights(Bounds[] boxes, int columns) =>
        [.. boxes.Select((box, i) => (box, i)).GroupBy(b => b.i / columns).Select(row => row.Max(b => b.box.Size.Y))];

    private static float Scale(Bounds[] boxes, int width, int height, int columns)
    {
        float[] widths = Widths(boxes, columns), heights = Heights(boxes, columns);
        // The tighter direction decides, so that both fit.
        return MathF.Max(widths.Sum() / (width - Margin * widths.Length), heights.Sum() / (height - Margin * heights.Length));
    }

    /// <summary>Shares a length out in proportion, with equal margins.</summary>
    private static int[] Edges(float[] parts, int length)
    {
        float margin = 0.04f * parts.Sum() / parts.Length, sum = 0, total = parts.Sum() + margin * parts.Length;
        // Running sums make neighbours share an edge: parts 100 and 300 over 1000 pixels have
        // margins of 8 and give 0, 259, 1000.
        return [0, .. parts.Select(part => (int)((sum += part + margin) / total * length))];
    }
}
