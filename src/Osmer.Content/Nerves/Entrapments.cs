/*
 * Turns a table of places on nerves into ball markers and coloured regions of skin, and fills in
 * the table columns that show them. The constructor resolves places and skin against the body at
 * once, and OwnAids offers builders that draw from those results. AddRows finds the markers and
 * regions by name in the part list, so they must be in it before it runs.
 */
using System.Numerics;
using Osmer.Content.Areas;
using Osmer.Content.Body;
using Osmer.Content.Parts;
using Osmer.Content.Tables;
using static Osmer.Content.Nerves.NerveLookups;

namespace Osmer.Content.Nerves;

/// <summary>The places where nerves of the left side get trapped: a model file of markers for each nerve, one for each region of skin, and the cameras.</summary>
public sealed class Entrapments : IAreaSubject
{
    public const string Table = "veva_kaya_info";
    private const string NerveTable = "veva_kaya_nerve", RegionPrefix = "KYQY_";
    private const uint MarkerColour = 0xF0503C, RegionColour = 0xFF9660;

    /// <summary>Millimetres by which a marker is thicker than its nerve.</summary>
    private const float Swelling = 4.5f;

    /// <summary>The bar covers the foot of the picture.</summary>
    private const float PointScale = 6.5f, NerveZoom = 0.85f, RegionZoom = 0.7f;

    private readonly List<(string Number, string Nerve, float[] Place)> points;
    /// <summary>
    /// Keyed by the name of the region's part, which AddRows composes again from the skin column;
    /// both must use the same prefix.
    /// </summary>
    private readonly Dictionary<string, List<Site>> regions = [];

    public Entrapments(Table written, Description description, PartNames names)
    {
        // The row nearest in described height is taken: with rows at 1200, 1190 and 1180, a height
        // of 1187 gives the one at 1190. A height beyond either end gives the end row.
        points = [.. written.Rows.Select(row => (row["kaya_no"], row["nevel_no"], row.Read("place", text => OnNerve(text, description))))];
        foreach (var row in written.Rows)
        {
            // A nerve that several places name keeps one entry, since the key depends on the nerve
            // alone.
            foreach (var nerve in Words(row["skin"])) regions[RegionPrefix + nerve] = row.Read("skin", _ => description.SkinOf(nerve, names));
        }
    }

    public IEnumerable<Aid> Aids => [];

    public IEnumerable<AreaPicture> Pictures => [];

    /// <summary>
    /// A marker's radius grows with its nerve: 1.5 at the place gives 6.
    /// </summary>
    public IEnumerable<OwnAid> OwnAids =>
    [
        .. points.Select(point => new OwnAid(point.Number, point.Nerve, _ =>
            AidBuilder.Unnamed(AidBuilder.Ball(Curve.Point(point.Place), point.Place[3] + Swelling, MarkerColour)) with { Tag = "kaya" })),
        .. regions.Select(region => new OwnAid(region.Key, region.Key, builder => builder.Cover(region.Value, RegionColour))),
    ];

    public void AddRows(IReadOnlyList<Table> tables, PartList parts)
    {
        var (places, nerves) = (tables.Named(Table).Rows, tables.Named(NerveTable).Rows);
        foreach (var row in places)
        {
            string[] keys = [.. Words(row["skin"]).Select(nerve => RegionPrefix + nerve)];
            row["yinxiangbuwei_no"] = string.Join(',', keys);
            row["camera_params"] = CameraText.At(parts.Find(row["kaya_no"])!.Position, Angles(row, "from"), PointScale);
            // Without skin there is no region to fit, so the column stays as it was.
            if (keys.Length > 0) row["quyu_camera_params"] = CameraText.Fit([.. keys.Select(key => parts.Find(key)!)], Angles(row, "skin_from"), RegionZoom);
        }

        foreach (var row in nerves)
            row["camera_params"] = CameraText.Fit([.. row.Read("load_nerve", parts.PickStates).Select(pick => pick.Part)], Angles(row, "from"), NerveZoom);
        tables.AddToViews("KAYA", [.. nerves.SelectMany(row => Words($"{row["load_nerve"]} {row["load_muscle"]}")), .. places.SelectMany(row => Words(row["kayawu"]))]);
    }

    /// <summary>
    /// Only the direction of the vector counts, not its length.
    /// </summary>
    private static Vector3 Angles(TableRow row, string column) => AreaCamera.AnglesOf(Vector3.Normalize(row.Read(column, AreaLookups.Vector)));

    /// <summary>Takes a nerve and a height, and gives its centre line's row there.</summary>
    private static float[] OnNerve(string text, Description description) => Words(text) is [var nerve, var word] && int.TryParse(word, out var height)
        ? description.TrunkOf(nerve).MinBy(place => MathF.Abs(place.Height - height)).Row
        : throw new FormatException($"expected a nerve and a height in millimetres, found \"{text}\"");
}
