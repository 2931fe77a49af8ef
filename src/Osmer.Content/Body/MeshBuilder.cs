using System.Numerics;
using System.Security.Cryptography;
using System.Text;

namespace Osmer.Content.Body;

/// <summary>Makes the meshes of parts: settles who gives way to whom, meshes, and colours.</summary>
public sealed class MeshBuilder(IReadOnlyList<Part> all)
{
    /// <summary>Skin is smooth and broad, so it shows each bend between two triangles. It moves by so many millimetres at most.</summary>
    private const float SkinTolerance = 0.35f;

    /// <summary>How much more than the outside a lining may be simplified, and at most by this share of the wall.</summary>
    private const float LiningTolerance = 3, ShareOfWall = 0.3f;

    /// <summary>Cells that are halved where it matters can be so much wider elsewhere, and edges as sharp as narrower ones allow.</summary>
    private const float Wider = 1.3f, Sharper = 0.83f;

    /// <summary>Cells as fine as those for the leaves of the cerebellum stay as they are: halved, they would cost more than anybody sees at that level.</summary>
    private const float FinestHalved = 0.5f;

    /// <summary>Half the thickness of a muscle's tail against that of the tendon around it.</summary>
    private const float ShareOfTendon = 0.6f;

    /// <summary>The first millimetres of a tail, and how slim it is where it begins.</summary>
    private const float LengthOfPoint = 9, Slimmest = 0.2f;

    private const float Gap = 0.4f;
    private const float JointGap = 1.2f;

    /// <summary>Half the thickness, in cells, below which a plate gets holes: half of a cell's diagonal, so that no cell holds both of its faces.</summary>
    private const float Thinnest = 0.87f;

    private readonly Lazy<VesselTree> vessels = new(() => new(all));

    /// <summary>One mesh, or two for a part with two sides. With a focus only what lies in that box is made, which keeps a close look quick.</summary>
    public List<Mesh> Build(Part part, Detail detail, Bounds? focus = null)
    {
        var mesh = Build(part, detail, focus, vessels.Value);
        if (!part.Sides) return [mesh];
        var right = (IsSwept(part) && vessels.Value.IsUneven(part) ? Build(part, detail, focus, vessels.Value.Mirrored) : mesh).Mirrored();
        return [part.LeftAlone.Aggregate(mesh, (left, pull) => Posture.Moved(left, pull.Moved)), right];
    }

    private Mesh Build(Part part, Detail detail, Bounds? focus, VesselTree tree)
    {
        var mesh = part.Swept && part.Shape.Strips is { } strips
            ? Sweep.Tendons(strips, detail.Tolerance * part.Fine)
            : IsSwept(part) ? Swept(part, detail, tree)
            : Sampled(part, detail, focus);
        if (part.Tails?.Strips is { } tails) mesh = WithTails(mesh, Sweep.Tendons(Sheathed(part, tails), detail.Tolerance * part.Fine));
        if (part.Glass) Array.Fill(mesh.Openness, 1);
        if (!mesh.Fibrous) mesh = Atlas.Unfold(mesh);
        return mesh.InDrawingOrder();
    }

    /// <summary>Whether a part consists of round tubes alone, which are made ring by ring.</summary>
    public static bool IsSwept(Part part) =>
        part is { Swept: true, Fibrous: false } or { Tissue: "artery" or "vein" or "nerve" or "lymph" or "airway" } && part is { Layer: 0, Region: null, Paints: [] }
            and { Wall: null or { Mouths: [] }, Shape.Courses: not null };

    /// <summary>The key under which the meshes of a part can be kept: they depend on its own text and on that of the parts it gives way to.</summary>
    public string Key(Part part, Detail detail)
    {
        var others = string.Concat(Neighbours(part).Concat(TendonsAround(part)).Concat(vessels.Value.Around(part)).Select(other => other.Key));
        return Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes($"{MeshCode.Own.Of(part)} {detail} {part.Key} {others}")))[..32];
    }

    private static Mesh WithTails(Mesh muscle, Mesh tails)
    {
        tails.Textures = Array.ConvertAll(tails.Textures, fibre => fibre with { Y = Part.TailsFrom + fibre.Y });
        var whole = Mesh.Joined([muscle, tails]);
        whole.Fibrous = true;
        return whole;
    }

    /// <summary>The tendons that are parts of their own, as those of the toes, and lie where the muscle's tails run.</summary>
    private IEnumerable<Part> TendonsAround(Part part) => part.Tails is { Bounds: var box } ? all.Where(other => other.Swept && other.Shape.Bounds.Touches(box)) : [];

    /// <summary>A tail goes on within such a tendon, clearly slimmer: two surfaces in one place would show as stripes.
    /// It begins as a point, so it comes out of its belly without a step.</summary>
    private List<List<float[]>> Sheathed(Part part, IReadOnlyList<IReadOnlyList<float[]>> tails)
    {
        Shape[] tendons = [.. TendonsAround(part).Select(tendon => tendon.Shape)];
        return [.. tails.Select(tail => tail.Select((row, i) =>
        {
            // One that only touches it in passing stays as it is, and so does the way in, or a notch would show there.
            var sheathed = DepthOf(tail[Math.Max(i - 1, 0)]) < row[4] / 2 || DepthOf(row) is var depth && depth < row[4] / 2 ? 1 : MathF.Min(ShareOfTendon * depth / row[4], 1);
            var share = MathF.Min(sheathed, float.Lerp(Slimmest, 1, Vector3.Distance(Curve.Point(tail[0]), Curve.Point(row)) / LengthOfPoint));
            return (float[])[row[0], row[1], row[2], row[3] * share, row[4] * share, .. row[5..]];
        }).ToList())];

        float DepthOf(float[] row) => tendons.Select(tendon => -tendon.Distance(Curve.Point(row))).DefaultIfEmpty().Max();
    }

    private static Mesh Swept(Part part, Detail detail, VesselTree tree)
    {
        var mesh = Sweep.Build(part.Shape.Courses!.Select(course => tree.Joined(part, course)), detail.Tolerance * part.Fine, part.Wall?.Thickness ?? 0);
        Colour(mesh, part, []);
        return mesh;
    }

    private Mesh Sampled(Part part, Detail detail, Bounds? focus)
    {
        var halves = detail.Halves && part.Cell > FinestHalved;
        var (cell, edge) = (part.Cell * detail.Coarseness * (halves ? Wider : 1), part.Cell * detail.Coarseness * (halves ? Sharper : 1));
        detail = part.FixedDetail ?? detail;
        var shape = part.Fusion?.Whole ?? (Neighbours(part).Any() ? Settled(part, edge) : part.Shape);
        if (focus is { } box) shape = Within(shape, box);
        if (part.Region is { } region) shape = Within(shape, region.Bounds.Grown(2 * cell));
        var (mesh, shapes) = Mesher.Build(shape, cell, halves);
        HashSet<int> corners = [];
        if (part.Layer > 0 || part.Tidy) mesh.Triangles = Crumbs.Swept(mesh);
        if (part.Region != null)
        {
            Seam.Approach(mesh, shapes, part, cell);
            (mesh, shapes) = Hem.Fine(mesh, shapes, part);
            Seam.Draw(mesh, shapes, part);
            (mesh, shapes) = Trimmer.Trim(mesh, shapes, part.Region);
            corners = Seam.Lay(mesh, shapes, part);
            if (part is { Tissue: "skin", Enlarged: false }) (mesh, shapes, corners) = Stitches.Set(mesh, shapes, part, corners);
        }
        foreach (var mouth in part.Wall?.Mouths ?? []) (mesh, shapes) = Trimmer.Trim(mesh, shapes, mouth);
        shapes = PaintBorders.Lay(mesh, shapes, part.Paints, cell);
        Colour(mesh, part, shapes);
        var (isSkin, tolerance) = (part is { Region: not null, Tissue: "skin" }, detail.Tolerance * part.Fine);
        // Cloth and enamel are as smooth as skin, but have no pieces that must meet.
        var isSmooth = isSkin || part is { Region: not null, Tissue: "cloth" } or { Tissue: "tooth" };
        mesh = Simplifier.Simplify(mesh, isSmooth ? MathF.Min(tolerance, SkinTolerance) : tolerance, ref shapes, part.Region is null ? null : Seam.Needed(mesh, isSkin, corners), isSmooth);
        if (part is { Tissue: "muscle", Region: null } && mesh.Fibrous) Fibres.Space(mesh);
        if (part.Fusion is { } cut)
        {
            (mesh, shapes) = cut.Part(mesh, shapes);
            Colour(mesh, part, shapes);
        }
        // Only now, for nine of ten vertices have gone.
        mesh.Openness = new float[mesh.Positions.Length];
        Parallel.For(0, mesh.Positions.Length, v =>
        {
            var toEdge = isSkin ? part.Region!.Distance(mesh.Positions[v]) : float.MinValue;
            // At a seam all pieces must find the same, so nothing is left out there.
            mesh.Openness[v] = Openness(toEdge > -0.1f ? part.Shape : shapes[v], mesh.Positions[v], mesh.Normals[v], Seam.CellForShade(toEdge, cell));
        });
        if (part.Region != null) Seam.Tuck(mesh);
        part.Fusion?.Close(mesh, Tissue.Colour(part.Tissue));
        if (!mesh.Fibrous && part.Tissue is not ("bone" or "tooth" or "cartilage" or "skin")) Creases.Calm(mesh);
        return part.Wall is { } wall ? Hollow(mesh, wall, shape, cell, detail.Tolerance * part.Fine) : mesh;
    }

    /// <summary>Puts the lining into the part: a surface of its own, turned inside out. So a thin wall needs no fine cells.</summary>
    private static Mesh Hollow(Mesh outside, Wall wall, Shape shape, float cell, float tolerance)
    {
        var (lining, shapes) = Mesher.Build(wall.Lumen(shape, tolerance), cell);
        lining.Triangles = Crumbs.Swept(lining);
        foreach (var mouth in wall.Mouths) (lining, shapes) = Trimmer.Trim(lining, shapes, mouth);
        lining = Simplifier.Simplify(lining, MathF.Min(tolerance * LiningTolerance, wall.Thickness * ShareOfWall), ref shapes).TurnedInsideOut();
        lining.Openness = new float[lining.Positions.Length];
        Parallel.For(0, lining.Positions.Length, v => lining.Openness[v] = Openness(shapes[v], lining.Positions[v], lining.Normals[v], cell, -1));
        lining.Colours = Array.ConvertAll(lining.Positions, point => wall.Colour * (1 + 0.06f * Rough.Noise(point / 5)));
        lining.Textures = new Vector2[lining.Positions.Length];
        var both = Mesh.Joined([outside, lining]);
        foreach (var mouth in wall.Mouths) mouth.Close(both, wall, outside.Positions.Length);
        return both;
    }

    private static Blend Within(Shape shape, Bounds box)
    {
        var inside = new Blend();
        inside.Put(Blend.Join.Add, shape, 0);
        inside.Put(Blend.Join.Keep, new Block(box.Centre, box.Size / 2, 0), 0);
        return inside;
    }

    /// <summary>A soft part leaves room for the bones and the layers below it, and meets its equals halfway; so do bones that are pressed together.
    /// Edges are rounded by more than a cell, for sharper ones come out as saws.</summary>
    private Crowded Settled(Part part, float cell)
    {
        Crowded.Neighbour[] neighbours = [.. Neighbours(part)
            .SelectMany(other => Near(part, other).Select(shape => new Crowded.Neighbour(shape, part.Layer > 0 && other.Layer < part.Layer)))];
        return part.Layer > 0
            ? new Crowded(part.Shape, part.Fibrous ? part.Shape.Core(Thinnest * cell) : null, neighbours, Gap, 1.3f * cell)
            : new Crowded(part.Shape, null, neighbours, JointGap, 1.2f);
    }

    private IEnumerable<Part> Neighbours(Part part) =>
        all.Where(other => other != part && !other.Apart && Matters(part, other) && !OpenIntoEachOther(part, other) && Near(part, other).Any());

    private static bool Matters(Part part, Part other) => part switch
    {
        { Belly: not null } when other.Belly == part.Belly => false,
        { Layer: > 0, Tissue: "muscle" } when other.Room => true,
        { Layer: > 0 } => other.Layer >= part.Above && other.Layer <= part.Layer && (other.Layer > 0 || other.Tissue is "bone" or "cartilage"),
        { Press: not null } => other.Press == part.Press,
        _ => false,
    };

    /// <summary>Two parts with a mouth at the same place are one tube.</summary>
    private static bool OpenIntoEachOther(Part part, Part other) =>
        part.Wall is { } wall && other.Wall is { } next && wall.Mouths.Any(mouth => next.Mouths.Any(mouth.Meets));

    /// <summary>The sides of a part that touch another one. A part with two sides is built on the left and meets what lies there.</summary>
    private static IEnumerable<Shape> Near(Part part, Part other)
    {
        var box = part.Shape.Bounds.Grown(JointGap);
        if (other.Shape.Bounds.Touches(box)) yield return other.Shape;
        if (other.Sides && !part.Sides && other.Shape.Bounds.Mirrored.Touches(box))
            yield return Placed.Mirror(other.Shape);
    }

    private static void Colour(Mesh mesh, Part part, Shape[] shapes)
    {
        var tissue = Tissue.Colour(part.Tissue);
        if (part.Tissue == "muscle") tissue *= MuscleTone.Of(part);
        mesh.Colours = new Vector3[mesh.Positions.Length];
        mesh.Textures = new Vector2[mesh.Positions.Length];
        mesh.Fibrous = part.Fibrous;
        var paints = part.Paints.Select(paint => (Paint: paint, Distances: NearBlocks.Distances(paint.Place, mesh.Positions))).ToList();
        Parallel.For(0, mesh.Positions.Length, v =>
        {
            Vector3 p = mesh.Positions[v], colour = tissue;
            if (mesh.Fibrous && part.Region == null && shapes[v].FibreAt(p) is { } fibre)
            {
                colour = Vector3.Lerp(Tissue.Tendon, tissue, part.Tissue is "tendon" or "ligament" ? 0 : fibre.Flesh);
                mesh.Textures[v] = new Vector2(fibre.Around, fibre.Along);
            }
            else
            {
                // Pieces of one surface are mottled broadly, or it would show that their triangles differ.
                colour *= part.Region is null ? 1 + 0.035f * Rough.Noise(p / 9) + 0.025f * Rough.Noise(p / 3) : 1 + 0.05f * Rough.Noise(p / 25);
                // Flesh whose shape tells no fibres gets upright ones.
                mesh.Textures[v] = new Vector2(p.X, p.Y / 100);
            }
            foreach (var (paint, distances) in paints) colour = paint.Over(colour, distances[v]);
            mesh.Colours[v] = colour;
        });
        if (mesh.Fibrous && part.Region == null) Fibres.Even(mesh);
    }

    /// <summary>Above open ground the distance from the surface grows as fast as the height; in a hollow its walls are nearer.</summary>
    private static float Openness(Shape shape, Vector3 point, Vector3 normal, float cell, int side = 1)
    {
        float closed = 0;
        for (var height = 1.2f * cell; height < 8 * cell; height *= 2.2f)
            closed += 1 - Math.Clamp((side * shape.Distance(point + normal * height) / height - 0.1f) / 0.75f, 0, 1);
        return 1 - 0.3f * closed;
    }
}
