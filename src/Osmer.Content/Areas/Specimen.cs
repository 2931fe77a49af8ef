using System.Numerics;
using Osmer.Content.Body;
using Osmer.Content.Parts;
using Osmer.Content.Tables;

namespace Osmer.Content.Areas;

/// <summary>The skull in one piece, with a point for each of its numbered marks and a camera that comes near it.</summary>
public sealed class Specimen(Table written, Description description) : IAreaSubject
{
    public const string Table = "zsmx_mark_info";

    private const string Name = "BiaoBen_LuGu";
    private const float NearScale = 13;

    /// <summary>A mark lies so many millimetres above the bone, and no farther from its place than the second.</summary>
    private const float Clearance = 1, Farthest = 4;

    /// <summary>So far from the bone a line of sight passes, and so far goes one that leaves the skull.</summary>
    private const float Narrowest = 0.5f, Outside = 140;

    /// <summary>From the middle of the skull to the viewer's eye when a group is chosen, and from a mark that is looked at close by.</summary>
    private const float Eye = 760, NearEye = 4500 / NearScale;

    private static readonly PartNaming Naming = new(Name, Name, null, "", 1, "", "颅骨标本", "Skull specimen");

    /// <summary>How the viewer turns the specimen for each group.</summary>
    private static readonly Dictionary<string, (Vector3 Angles, Vector3 SeenFrom)> Sides = new()
    {
        ["ShiYe_01"] = (default, Vector3.UnitZ),
        ["ShiYe_02"] = (new(0, 90, 0), Vector3.UnitX),
        ["ShiYe_03"] = (new(0, 180, 0), -Vector3.UnitZ),
        ["ShiYe_04"] = (new(270, 0, 0), -Vector3.UnitY),
        ["ShiYe_05"] = (new(90, 0, 0), Vector3.UnitY),
        ["ShiYe_06"] = (default, Vector3.UnitZ),
        ["ShiYe_07"] = (new(0, 270, 0), -Vector3.UnitX),
    };

    private readonly Part skull = description.PartOf("skull_specimen", "bone") with { Cell = 0.9f, Fine = 3, Tidy = true };

    public IEnumerable<Aid> Aids => [];

    public IEnumerable<AreaPicture> Pictures => [];

    public IEnumerable<OwnAid> OwnAids =>
    [
        new(Name, Name, builder => new BuiltPart(Naming, skull.Tissue, builder.Finest(skull))) { IsAlone = true },
        .. written.Rows.Where(IsMark).Select(row => new OwnAid(row["name"], Name, _ =>
            new BuiltPart(Naming, Tissue.Aid, AidBuilder.Ball(row.Read("place", place => Lifted(AreaLookups.Vector(place), SideOf(row).SeenFrom)), 1.5f, Tints.Chosen)) { Tag = "ZSMXPoint" })),
    ];

    public void AddRows(IReadOnlyList<Table> tables, PartList parts)
    {
        var whole = parts.Find(Name)!;
        // The view has moved the specimen's middle to the place that it turns about, and gliding leaves it there.
        foreach (var row in tables.Named(Table).Rows.Where(IsMark))
            row["camera_params"] = CameraText.At(parts.Find(row["name"])!.Position - (whole.Lowest + whole.Highest) / 2, SideOf(row).Angles, NearScale);
        tables.Named("veva_submodel").Add(new Dictionary<string, string>
        {
            ["sm_name"] = Name,
            ["sm_ch_name"] = Naming.Chinese,
            ["sm_en_name"] = Naming.English,
            ["sm_description"] = "连同下颌骨的成人颅骨。选择一个视野，标本上即显示该面的编号。",
            ["sm_description@en"] = "An adult skull with its lower jaw. Choose a view to see the numbers on that side.",
        });
    }

    private static bool IsMark(TableRow row) => row["place"].Length > 0;

    private static (Vector3 Angles, Vector3 SeenFrom) SideOf(TableRow row) => row.Read("parent_name", group =>
        Sides.TryGetValue(group, out var side) ? side : throw new FormatException($"expected one of {string.Join(", ", Sides.Keys)}, found \"{group}\""));

    /// <summary>Off the bone towards its group's side, from which nothing may hide it.</summary>
    private Vector3 Lifted(Vector3 place, Vector3 seenFrom)
    {
        for (var height = 0f; height <= Farthest; height += 0.5f)
        {
            var mark = place + seenFrom * height;
            if (skull.Shape.Distance(mark) >= Clearance && IsSeen(mark, skull.Shape.Bounds.Centre + seenFrom * Eye) && IsSeen(mark, mark + seenFrom * NearEye)) return mark;
        }

        throw new FormatException($"expected a place on the skull that is seen from its group's side, found \"{place}\"");
    }

    private bool IsSeen(Vector3 mark, Vector3 eye)
    {
        var way = Vector3.Normalize(eye - mark);
        float gone = 0, free;
        while ((free = skull.Shape.Distance(mark + way * gone)) >= Narrowest && gone < Outside) gone += MathF.Max(Narrowest, free * 0.8f);
        return gone >= Outside;
    }
}
