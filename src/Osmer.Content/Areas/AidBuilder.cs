using System.Collections.Concurrent;
using System.Numerics;
using Osmer.Content.Body;

namespace Osmer.Content.Areas;

/// <summary>Makes the meshes of aids from the finished parts.</summary>
public sealed class AidBuilder(IReadOnlyList<BuiltPart> parts, PartNames names)
{
    private const float Raise = 1, SolidCell = 0.9f, TubeTolerance = 0.25f;

    /// <summary>Square millimetres below which an area has only grazed a part.</summary>
    private const float Least = 4;

    /// <summary>A solid may stand this far from the surface.</summary>
    private const float Clearance = 4;

    private readonly Dictionary<string, BuiltPart> byName = parts.ToDictionary(part => part.Name);
    private readonly ConcurrentDictionary<(Area, string Part, bool IsMirrored), Lazy<Patch>> patches = [];

    public IReadOnlyList<BuiltPart> Parts => parts;

    /// <summary>Where costly meshes are kept between builds.</summary>
    public MeshStore? Store { get; init; }

    /// <summary>A part that is looked at closely, at the finest detail whatever the level.</summary>
    public Mesh Finest(Part part)
    {
        var (builder, detail) = (new MeshBuilder([]), Detail.Named("fine"));
        var key = builder.Key(part with { Key = $"{MeshCode.Own.Placing} {part.Key} {part.Cell} {part.Fine}" }, detail);
        return Store is { } store ? store.Take(key, Make)[0] : Make()[0];

        List<Mesh> Make() => builder.Build(part, detail);
    }

    /// <summary>A plain ball of one colour.</summary>
    public static Mesh Ball(Vector3 centre, float radius, uint colour)
    {
        var mesh = Solid(new Ball(centre, new Vector3(radius), 2));
        Array.Fill(mesh.Colours, Tints.Channels(colour) / 255);
        mesh.Openness = Array.ConvertAll(mesh.Positions, _ => 1f);
        return mesh;
    }

    /// <summary>Plain tubes of one colour; a course is rows of x y z radius.</summary>
    public static Mesh Tubes(IEnumerable<IReadOnlyList<float[]>> courses, Vector3 colour)
    {
        var mesh = Sweep.Build(courses, TubeTolerance);
        mesh.Colours = Array.ConvertAll(mesh.Positions, _ => colour);
        mesh.Openness = Array.ConvertAll(mesh.Positions, _ => 1f);
        mesh.Textures = new Vector2[mesh.Positions.Length];
        return mesh;
    }

    /// <summary>A mesh that belongs to no part of the body, and has yet to get its name.</summary>
    public static BuiltPart Unnamed(Mesh mesh, string tissue = Tissue.Aid) => new(new PartNaming("", "", null, "", 0, "", "", ""), tissue, mesh);

    /// <summary>One mesh over all these sites.</summary>
    public BuiltPart Cover(IEnumerable<Site> sites, uint colour)
    {
        List<BuiltPart> pieces = [.. sites.Select(site => Build(new Aid("", "", site, colour))).OfType<BuiltPart>()];
        return new BuiltPart(pieces[0].Naming, Tissue.Aid, Mesh.Joined(pieces.Select(piece => piece.Mesh)));
    }

    /// <summary>The mesh for whose texture coordinates a part's pictures are painted.</summary>
    public Mesh MeshOf(Part part) => byName[names.All(part, 'L')[0].Name].Mesh;

    public BuiltPart Copy((string Name, string Set, string Original) copy) =>
        byName[copy.Original] with { Naming = byName[copy.Original].Naming with { Name = copy.Name, Set = copy.Set, Group = null }, IsAid = true };

    /// <summary>Nothing when the area misses the part.</summary>
    public BuiltPart? Build(Aid aid)
    {
        var site = aid.Site;
        var patch = PatchOf(site);
        if (patch.Size < Least) return null;
        // Of two boxes in one place the smaller one is tapped.
        var mesh = site.Area.IsSolid ? Solid(site.Zone.Shape) : aid.IsLine ? FrameLine.Along(patch.Border(Raise / 2)) : patch.Raised(Raise + 1 / MathF.Sqrt(patch.Size));
        if (mesh.Triangles.Length == 0) return null;
        var tint = Tints.Channels(aid.Colour) / 255;
        // Deepened, as the same tint is in a map by the colour of the part below.
        mesh.Colours = Array.ConvertAll(mesh.Positions, _ => aid.IsLine || aid.Colour == Tints.Chosen ? tint : tint * tint * 0.9f);
        mesh.Openness = Array.ConvertAll(mesh.Positions, _ => 1f);
        mesh.Textures = new Vector2[mesh.Positions.Length];
        var facing = site.IsTwin ? patch.Facing with { X = -patch.Facing.X } : patch.Facing;
        return new BuiltPart(site.On with { Name = aid.Name, Set = aid.Set, Group = null }, Tissue.Aid, site.IsTwin ? mesh.Mirrored() : mesh)
        {
            IsAid = true,
            Tag = aid.Tag,
            Facing = facing * patch.Size,
        };
    }

    /// <exception cref="InvalidDataException">An area meets no surface.</exception>
    public void Check(IEnumerable<Area> areas)
    {
        var lost = SideBySide.Select(areas, area => Site.Of(area, names).All(site => PatchOf(site).Size < Least) ? area : null).OfType<Area>();
        var faults = string.Join('\n', lost.Select(area => $"{area.Source}: the area '{area.Name}' meets no surface of {string.Join(", ", area.Parts.Select(part => part.Name))}"));
        if (faults.Length > 0) throw new InvalidDataException(faults);
    }

    private static Mesh Solid(Shape shape)
    {
        var (mesh, shapes) = Mesher.Build(shape, SolidCell);
        (mesh.Colours, mesh.Textures) = (new Vector3[mesh.Positions.Length], new Vector2[mesh.Positions.Length]);
        return Simplifier.Simplify(mesh, 0.1f, ref shapes);
    }

    private Patch PatchOf(Site site) => patches.GetOrAdd((site.Area, site.Part.Name, site.Side == 'R' && !site.IsTwin), _ => new(() =>
        new Patch(MeshOf(site.Part), site.Area.IsSolid ? new Zone(new Grown(site.Zone.Shape, Clearance)) : site.Zone))).Value;
}
