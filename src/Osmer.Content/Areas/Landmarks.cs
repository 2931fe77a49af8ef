/*
 * Plans the landmarks from the written rows and later writes their finished rows. The constructor
 * makes one entry for each row and type with its boxes, and the aids, pictures and icons are read
 * from those entries. AddRows comes after the boxes were built, for it asks the part list which of
 * them exist and aims the cameras at them. Box names are the link between the two steps.
 */
using System.Numerics;
using Osmer.Content.Body;
using Osmer.Content.Parts;
using Osmer.Content.Tables;

namespace Osmer.Content.Areas;

/// <summary>The structures, landmarks, form parts and measuring points: each written row becomes one for each side and bone, with its box and pictures.</summary>
public sealed class Landmarks : IAreaSubject
{
    public const string Table = "veva_bzjg";

    private const string Points = "CLD";

    /// <summary>
    /// The keys also decide which types are handled here: the constructor passes over any other,
    /// and AddRows removes a written row only if all its types are among them.
    /// </summary>
    private static readonly Dictionary<string, string> SetsByType = new() { ["JG"] = "GXJG", ["BZ"] = "GXBZ", ["XT"] = "GXXT", [Points] = Points };

    /// <summary>
    /// One row under one of its types: a row typed "JG BZ" gives two entries, each with its own
    /// boxes.
    /// </summary>
    private sealed record Entry(TableRow Row, string Type, Area Area, IReadOnlyList<Aid> Boxes)
    {
        public string Name => $"{Type}_{Area.Name}";
    }

    private readonly List<Entry> entries = [];
    private readonly PartNames names;

    public Landmarks(Table written, IReadOnlyDictionary<string, Area> areas, PartNames names)
    {
        // Grouping by type makes the numbers below start again at 0 for each type, and lets areas
        // yield only to areas of their own type.
        this.names = names;
        var ofTypes = from row in written.Rows
                      where row["area"].Length > 0
                      from type in row["type"].Split(' ')
                      where SetsByType.ContainsKey(type)
                      group (Row: row, Area: row.Read("area", areas.Find)) by type;
        foreach (var ofType in ofTypes)
        {
            foreach (var (number, (row, described)) in ofType.Index())
            {
                // An area is given those of the later rows of its type, never the earlier ones: of
                // three rows the first yields to the second and third, the last to none. The boxes
                // must be made from the result, not from the area as described.
                var area = described.Yielding(ofType.Skip(number + 1).Select(later => later.Area));
                // The row's own set goes before that of its type. A '*' in it becomes the side, so
                // "X*" gives "XL" and "XR".
                var set = row["box_set"] is { Length: > 0 } own ? own : SetsByType[ofType.Key];
                // Type, area, side and part together make the name by which AddRows finds the box
                // again. The tint hangs on the row's number alone, so all boxes of an entry share
                // it.
                Aid[] boxes = [.. Site.Of(area, names).Select(site =>
                    new Aid($"{ofType.Key}_{area.Name}_{site.Side}_{site.Part.Name}", set.Replace('*', site.Side), site, Tints.Of(number))
                    {
                        Tag = ofType.Key == Points ? Points : "ALL_BONE_Form",
                    })];
                entries.Add(new Entry(row, ofType.Key, area, boxes));
            }
        }
    }

    public IEnumerable<Aid> Aids => entries.SelectMany(entry => entry.Boxes);

    /// <summary>
    /// Each painted box gets an overlay of its own, while all boxes of one type on one part go into
    /// a single map. The map's name holds the part's name, so the first box can speak for the part
    /// of its group.
    /// </summary>
    public IEnumerable<AreaPicture> Pictures =>
    [
        .. Painted.Select(painted => new AreaPicture(painted.Box.Name, painted.Box.Site.Part, PictureKind.Overlay, [new(painted.Box.Site.Zone, Tints.Chosen)])),
        .. Painted.GroupBy(painted => Materials.MapOf(painted.Type, painted.Box.Site), painted => painted.Box)
            .Select(map => new AreaPicture(map.Key, map.First().Site.Part, PictureKind.Map, [.. map.Select(box => new Stroke(box.Site.Zone, box.Colour))])),
    ];

    /// <summary>
    /// The left boxes are enough, for an area in the middle counts as left too.
    /// </summary>
    public IEnumerable<(string Name, IReadOnlyList<Aid> Aids)> Icons =>
        entries.Where(entry => entry.Type != Points).Select(entry => (entry.Name, (IReadOnlyList<Aid>)[.. entry.Boxes.Where(box => box.Site.Side == 'L')]));

    /// <summary>
    /// Solid areas get no pictures, and twins use those of the left side.
    /// </summary>
    private IEnumerable<(string Type, Aid Box)> Painted =>
        from entry in entries where !entry.Area.IsSolid from box in entry.Boxes where !box.Site.IsTwin select (entry.Type, box);

    public void AddRows(IReadOnlyList<Table> tables, PartList parts)
    {
        var table = tables.Named(Table);
        // The list is copied first, because rows cannot be removed from a table while it is being
        // walked through.
        foreach (var row in table.Rows.Where(row => row["area"].Length > 0 && row["type"].Split(' ').All(SetsByType.ContainsKey)).ToList()) table.Remove(row);
        // Only boxes that were made count. A lookup gives an empty sequence for a type without
        // painted boxes, so the question for "high_r" below needs no check.
        var painted = entries.Where(entry => !entry.Area.IsSolid)
            .SelectMany(entry => Made(entry.Boxes).Select(box => (entry.Type, box.Site)))
            .ToLookup(map => map.Type, map => map.Site);
        // Runs on through all entries and sides: if the first entry has both sides they get 0 and
        // 1, and the next entry starts at 2. A side without a made box uses up no number.
        var code = 0;
        foreach (var entry in entries)
        {
            foreach (var side in Made(entry.Boxes).GroupBy(box => box.Site.Side))
            {
                var shared = Describe(entry, [.. side], Tints.Code(code++), parts);
                foreach (var box in side)
                {
                    // A twin has no overlay, so "split_name" takes the left box on the same part,
                    // which comes first because sites are listed left before right. A right box on
                    // a part in the middle finds itself. "high_r" stays empty unless some made box
                    // of this type is painted on the part.
                    var row = new Dictionary<string, string>(shared)
                    {
                        ["sm_name"] = box.Site.On.Name,
                        ["pengzhuangkuang"] = box.Name,
                        ["split_name"] = entry.Area.IsSolid ? "" : entry.Boxes.First(other => other == box || (box.Site.IsTwin && other.Site.Part == box.Site.Part)).Name,
                        ["high_r"] = painted[entry.Type].Any(site => site.Part == box.Site.Part) ? Materials.MapOf(entry.Type, box.Site) : "",
                    };
                    table.Add(row);
                    // From her bone, too, one gets to its landmarks: they are shown on the shared one, which has her form then.
                    if (box.Site.Part.Tissue == "bone" && entry.Type != Points && names.HersFor(box.Site.Part, side.Key) is { } hers)
                        table.Add(new Dictionary<string, string>(row) { ["sm_name"] = hers, ["split_name"] = "", ["high_r"] = "" });
                }
            }
        }
        foreach (var sites in painted) Materials.AddRows(tables, sites.Key, sites);

        IEnumerable<Aid> Made(IEnumerable<Aid> boxes) => boxes.Where(box => parts.Find(box.Name) is not null);
    }

    /// <summary>What all rows of one side have in common.</summary>
    private static Dictionary<string, string> Describe(Entry entry, List<Aid> boxes, uint code, PartList parts)
    {
        // The boxes are those of one side and at least one, since they come from a group, so the
        // first tells the side for all.
        var (row, isLeft, rgb) = (entry.Row, boxes[0].Site.Side == 'L', Tints.Texts(code));
        // Several boxes can lead to the same bone, which must stand in the list once.
        List<PartEntry> bones = [.. boxes.SelectMany(box => parts.WholeOf(parts.Find(box.Site.On.Name)!)).Distinct()];
        // Both sides stand in the list of a bone in the middle.
        var tellsSide = entry.Area.Sides && boxes.Exists(box => !box.Site.Part.Sides);
        // A recorded camera holds for the left and is mirrored for the right. Without one it is
        // worked out from the boxes and bones, with the direction's x turned round for the right:
        // (1, 0, 2) becomes (-1, 0, 2).
        return new()
        {
            ["type"] = entry.Type,
            ["sm_ch_name"] = row["sm_ch_name"] + (!tellsSide ? "" : isLeft ? "（左）" : "（右）"),
            ["sm_en_name"] = row["sm_en_name"] + (!tellsSide ? "" : isLeft ? " (left)" : " (right)"),
            ["description"] = row["description"],
            ["description@en"] = row["description@en"],
            ["r"] = rgb[0],
            ["g"] = rgb[1],
            ["b"] = rgb[2],
            ["rgb"] = string.Join(',', rgb),
            ["kong_color"] = entry.Area.IsSolid ? string.Join(',', rgb) : "",
            ["img_url"] = entry.Type == Points ? "" : AreaIcon.AddressOf(entry.Name),
            ["load_model_list"] = string.Join(',', bones.Select(bone => bone.Name)),
            ["camera_params"] = row["camera_params"] is { Length: > 0 } recorded
                ? isLeft ? recorded : CameraText.Mirrored(recorded)
                : AreaCamera.Of([.. boxes.Select(box => parts.Find(box.Name)!)], bones, entry.Area.From * new Vector3(isLeft ? 1 : -1, 1, 1)),
        };
    }
}
