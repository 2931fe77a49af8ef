/*
 * Cuts teeth and jaw along planes and shows the painted cut as a model. The constructor turns each
 * row into one section and an entry for each side; the cutting waits until an aid is built. Both
 * entries of a row share one Built, so the work is done once and the right side gets the mesh
 * mirrored. AddRows must come after building, since it looks up each finished model to aim its
 * camera.
 */
using System.Numerics;
using Osmer.Content.Body;
using Osmer.Content.Parts;
using Osmer.Content.Tables;

namespace Osmer.Content.Areas;

/// <summary>The sections of teeth and jaw: for each written row and side a model, its row, its camera and its text.</summary>
public sealed class OralSections : IAreaSubject
{
    public const string Table = "res_oral_poumian";

    private const string Set = "KouQiangPouMian";

    /// <summary>
    /// The words allowed in "model_type"; their English forms go into model names and titles. Any
    /// other word ends in a FormatException that lists the allowed ones.
    /// </summary>
    private static readonly Dictionary<string, string> Planes = new() { ["冠状面"] = "coronal", ["矢状面"] = "sagittal", ["横断面"] = "transverse" };

    private readonly List<Entry> entries = [];

    public OralSections(Table written, Description description, PartNames names)
    {
        foreach (var row in written.Rows)
        {
            // Layers are parted by spaces, each a tissue alone or "tissue:shape", and their order
            // is kept because later ones cover earlier ones.
            var section = new OralSection(
                row.Read("part", description.FindPart), row.Read("plane", name => description.PartOf(name, "bone")),
                row.Read("layers", text => text.Split(' ').Select(layer => Layer(layer.Split(':'), description)).ToList()));
            var plane = row.Read("model_type", type => Planes.GetValueOrDefault(type) ?? throw new FormatException($"expected {string.Join(", ", Planes.Keys)}, found \"{type}\""));
            var built = new Built(section);
            // 'R' comes up only for a part with sides, so a part in the middle gives one entry and
            // is never mirrored.
            entries.AddRange((section.Whole.Sides ? "LR" : "L").Select(side => new Entry(row, built, names.All(section.Whole, side)[0], plane, side == 'R')));
        }
    }

    public IEnumerable<Aid> Aids => [];

    public IEnumerable<AreaPicture> Pictures => [];

    /// <summary>
    /// Nothing is built here, only when the aid's function is called. The picture is the same for
    /// both sides, as the mirrored mesh goes with it unchanged.
    /// </summary>
    public IEnumerable<OwnAid> OwnAids => entries.Select(entry => new OwnAid(entry.Name, Set, builder =>
    {
        var (mesh, picture) = entry.Built.By(builder);
        return new BuiltPart(entry.Whole, Tissue.Aid, entry.IsMirrored ? mesh.Mirrored() : mesh) { Picture = picture };
    }) { IsAlone = true });

    public void AddRows(IReadOnlyList<Table> tables, PartList parts)
    {
        var table = tables.Named(Table);
        // The whole table is replaced, not just some rows as with the landmarks.
        foreach (var row in table.Rows.ToList()) table.Remove(row);
        foreach (var entry in entries)
        {
            // The camera looks at the cut face. Its direction is that of the left cut, so x
            // changes sign for a mirrored model.
            table.Add(new Dictionary<string, string>
            {
                ["sm_name"] = entry.Whole.Name,
                ["model_name"] = entry.Name,
                ["model_type"] = entry.Row["model_type"],
                ["camera_params"] = AreaCamera.Of([parts.Find(entry.Name)!], [], entry.Built.Section.Facing * new Vector3(entry.IsMirrored ? -1 : 1, 1, 1)),
            });
            tables.Named("veva_submodel").Add(new Dictionary<string, string>
            {
                ["sm_name"] = entry.Name,
                ["sm_ch_name"] = entry.Whole.Chinese + entry.Row["model_type"],
                ["sm_en_name"] = $"{entry.Whole.English}, {entry.Plane} section",
                ["sm_description"] = entry.Row["text"],
                ["sm_description@en"] = entry.Row["text@en"],
            });
        }
    }

    /// <summary>A tissue without a shape is everywhere.</summary>
    private static Stroke Layer(string[] words, Description description)
    {
        // The channels run from 0 to 1 and are packed as red, green, blue: (1, 0.5, 0) becomes
        // 255, 128, 0 and so 0xFF8000.
        var colour = Vector3.Round(Tissue.Colour(words[0]) * 255);
        // The half space ends at a height of 5000, far above a body measured in millimetres, so it
        // takes in the whole cut.
        var shape = words is [_, var name] ? description.ShapeNamed(name) : new HalfSpace(new Vector3(0, 5000, 0), Vector3.UnitY);
        return new Stroke(new Zone(shape), (uint)colour.X << 16 | (uint)colour.Y << 8 | (uint)colour.Z);
    }

    private sealed record Entry(TableRow Row, Built Built, PartNaming Whole, string Plane, bool IsMirrored)
    {
        /// <summary>
        /// The aid is built under this name and AddRows finds it by the same one; the part's name
        /// in it keeps the two sides apart.
        /// </summary>
        public string Name => $"PM_{Plane}_{Whole.Name}";
    }

    /// <summary>Both sides share one cut and one picture.</summary>
    private sealed class Built(OralSection section)
    {
        private readonly Lock gate = new();
        private (Mesh, byte[])? made;

        public OralSection Section => section;

        public (Mesh Mesh, byte[] Picture) By(AidBuilder builder)
        {
            // The two sides may be built at the same time. The first caller cuts and paints while
            // the other waits and then gets the same result, its own builder unused. If building
            // throws, nothing is stored and the next call tries again.
            lock (gate) return made ??= section.Build(builder);
        }
    }
}
