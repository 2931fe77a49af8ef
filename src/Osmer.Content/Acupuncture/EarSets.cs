/*
 * Builds the ear twenty times its true size and writes it to two files. Parts cuts one auricle
 * into a piece for each row, by the cores that the description gives; Write saves these pieces,
 * then draws the zone borders along the open edges of the same meshes, so both files fit each
 * other. Spheres are laid on the ear at true size and enlarged afterwards. Names come from Ear, as
 * they do for the table rows, and must stay equal in both.
 */
using System.Globalization;
using System.Numerics;
using Osmer.Content.Body;
using Osmer.Content.Tables;

namespace Osmer.Content.Acupuncture;

/// <summary>Makes the model files of the large ear: one with its parts, one with its points and the borders of its zones.</summary>
public sealed class EarSets
{
    /// <summary>
    /// These are measured on the enlarged ear: a sphere of radius 15 covers 0.75 mm of a true one.
    /// </summary>
    private const float Cell = 6, SphereRadius = 15, ThinBorder = 1.6f, ThickBorder = 2.2f;

    /// <summary>How much further than on the body the simplifier may move its surface.</summary>
    private const float Coarser = 4;

    private static readonly Vector3 Brown = new(0.5f, 0.32f, 0.26f);

    private readonly Chart chart;
    private readonly Description description;
    private readonly Part auricle;

    public EarSets(Chart chart, string folder)
    {
        this.chart = chart;
        description = Description.Read(folder);
        auricle = description.PartOf("auricle", "skin");
    }

    public void Write(string partFile, string pointFile)
    {
        var parts = Parts();
        GlbWriter.Write(partFile, parts);

        var set = new SetWriter();
        var edges = parts.SelectMany(part => OpenEdges(part.Mesh)).ToList();
        // Both twins follow the same edges; the lit one is thicker, 2.2 against 1.6, so it
        // encloses the plain one where both are shown.
        set.AddRoot(
            "Zones",
            [set.AddPart(Ear.Borders, Borders(edges, Brown, ThinBorder)), set.AddPart(Ear.Borders + Chart.Lit, Borders(edges, SystemLineShapes.Jade, ThickBorder))]);
        // One ball around zero serves all spheres; each is moved to its own place.
        var ball = set.AddMesh("sphere", new Pipes(Vector3.One, 16).AddBall(Vector3.Zero, SphereRadius).ToMesh());
        set.AddRoot(
            "Points",
            chart.EarPoints.Select(point => AddPoint(point, Ear.PointSphere(point))).Concat(Ear.Zones(chart).Select(zone => AddPoint(zone, Ear.ZoneSphere(zone["part"])))));
        set.Write(pointFile);

        int AddPoint(TableRow row, string sphere)
        {
            // PlaceOf answers in true millimetres, so the place needs the scale and the origin
            // that Ear.Enlarged gives the parts, or the spheres would miss the surface.
            var place = PlaceOf(row) * Ear.Scale + BuiltPart.Origin;
            return set.AddGroup(
                "Xue_" + sphere,
                [set.AddPart("Pai_" + sphere, null, place, Vector3.UnitZ, 1, "acupai"), set.AddPart(sphere, ball, place, Vector3.UnitZ, 1, "acuqiu")]);
        }
    }

    /// <summary>Its surface in pieces, which meet without a gap.</summary>
    public IReadOnlyList<BuiltPart> Parts()
    {
        // All cores must exist before the first piece is built, since each piece is bounded by the
        // cores of the others.
        var cores = chart.EarParts.Select(row => row.Read("part", CoreOf)).ToList();
        return SideBySide.Select(chart.EarParts.Zip(cores), part => Build(part.First, part.Second, cores));
    }

    /// <summary>Where a point or zone lies on the ear, in its true millimetres.</summary>
    private Vector3 PlaceOf(TableRow row) => row.Read("x", x =>
        Skin.Lay(new(Chart.Number(x), row.Read("y", Chart.Number), auricle.Shape.Bounds.Max.Z), Vector3.UnitZ, auricle.Shape)
            ?? throw new FormatException("expected a place on the ear, found none"));

    private Shape CoreOf(string name) =>
        Ear.Enlarged(description.Parts.Find(part => part.Name == name)?.Shape ?? throw new FormatException($"expected a part of ear.body, found \"{name}\""));

    private BuiltPart Build(TableRow row, Shape core, List<Shape> cores)
    {
        var whole = Ear.Enlarged(auricle.Shape);
        // Every piece starts from the same whole surface and differs only in its Region. Lengths
        // that belong to the true ear grow with it: a paint's edge of 0.5 becomes 10.
        var part = new Part(row["part"], whole)
        {
            Groups = [],
            Tissue = auricle.Tissue,
            Paints = [.. auricle.Paints.Select(paint => paint with { Place = Ear.Enlarged(paint.Place), Edge = paint.Edge * Ear.Scale })],
            Key = "",
            Cell = Cell,
            Fine = Coarser,
            Enlarged = true,
            Region = new Territory(core, cores.FindAll(other => other != core), whole.Bounds),
        };
        // Only one level of detail is asked for, hence the first mesh.
        var mesh = new MeshBuilder([]).Build(part, Detail.Named("full"))[0];
        var tint = row.Read("tint", Tint);
        // The row's tint lies undermost and the paints go over it in their order, so a later one
        // covers an earlier one.
        mesh.Colours = SideBySide.Each(mesh.Positions.Length, i => part.Paints.Aggregate(tint, (colour, paint) => paint.Over(colour, paint.Place.Distance(mesh.Positions[i]))));
        return new BuiltPart(new PartNaming(Ear.PartName(row), Ear.PartSet, null, "", 0, "", row["name"], row["name@en"]), part.Tissue, mesh);
    }

    private static Vector3 Tint(string hex)
    {
        // Expects six hex digits without a leading "#", which would fail to parse. "FF8000" gives
        // 1, 0.502 and 0.
        var colour = int.Parse(hex, NumberStyles.HexNumber, CultureInfo.InvariantCulture);
        return new Vector3(colour >> 16, colour >> 8 & 255, colour & 255) / 255;
    }

    private static Mesh Borders(List<(Vector3 From, Vector3 To)> edges, Vector3 colour, float radius) =>
        edges.Aggregate(new Pipes(colour, 4), (pipes, edge) => pipes.Add([edge.From, edge.To], radius)).ToMesh();

    /// <summary>Neighbours run along their common border in opposite ways, so the rising edges have each stretch once.</summary>
    private static IEnumerable<(Vector3 From, Vector3 To)> OpenEdges(Mesh mesh)
    {
        // Each corner is joined to the next of its triangle, the third back to the first: 3 to 4,
        // 4 to 5, 5 to 3. Edges are compared by position, not by index, so corners that are stored
        // twice still match.
        var edges = mesh.Triangles.Select((corner, i) => (From: mesh.Positions[corner], To: mesh.Positions[mesh.Triangles[i % 3 == 2 ? i - 2 : i + 1]])).ToHashSet();
        // An edge whose reverse is in the same mesh lies inside the piece and is dropped. Of a
        // border from height 0 to 5, one piece has the way up and its neighbour the way down; only
        // the first is kept.
        return edges.Where(edge => edge.To.Y >= edge.From.Y && edge.From != edge.To && !edges.Contains((edge.To, edge.From)));
    }
}
