/*
 * Turns the written muscle rows into entries, one for the left and one for the right of each
 * muscle, and derives aids, copies, pictures and table rows from them. The constructor matches a
 * row with the left muscle only, and Plan then picks the sites of either side from the shared
 * areas. AddRows comes last: it needs a part list that already holds the built aids, because boxes
 * and lines that are absent there are left out of the rows.
 */
using System.Numerics;
using Osmer.Content.Body;
using Osmer.Content.Parts;
using Osmer.Content.Tables;

namespace Osmer.Content.Areas;

/// <summary>The origins and insertions of the large muscles: boxes, frame lines, pictures and rows for each side, and the skeleton's copy that wears them all.</summary>
public sealed class Attachments : IAreaSubject
{
    public const string Table = "veva_rgb";

    private const string Type = "QZD", BoxSet = "JiRouQiZhiDian", LineSet = "QiZhiDianKuangXian", CopySet = "QiZhiDianGuGe";
    /// <summary>
    /// The colour also tells the two ends apart: Pictures compares a box with Red or Blue to order
    /// and tint its strokes, so the two must stay different.
    /// </summary>
    private const uint Red = 0xD81E18, Blue = 0x1858E0;

    /// <summary>Multiplied with the yellow of bone, these are still red and blue, and lighter than what a tap lays over them.</summary>
    private const uint RedOnBone = 0xF0605A, BlueOnBone = 0x4A88FF;

    /// <param name="Boxes">What a tap meets.</param>
    /// <param name="Lines">The frames around them.</param>
    /// <param name="From">The side from which a named area wants to be seen; zero leaves that to its surface.</param>
    private sealed record End(IReadOnlyList<Aid> Boxes, IReadOnlyList<Aid> Lines, Vector3 From);

    /// <summary>
    /// One muscle on one side. The left and the right entry share the same Muscle; only name, side
    /// and planned ends differ.
    /// </summary>
    private sealed record Entry(string Name, AttachedMuscle Muscle, char Side, End Origin, End Insertion)
    {
        /// <summary>
        /// Origins come before insertions, and so insertions are painted later in the overlay of a
        /// bone that has both.
        /// </summary>
        public IEnumerable<Aid> Boxes => Origin.Boxes.Concat(Insertion.Boxes);
    }

    /// <summary>
    /// The order counts: AddRows makes the colour codes from an entry's position in this list.
    /// </summary>
    private readonly List<Entry> entries = [];
    private readonly PartNames names;
    /// <summary>
    /// Drafts of the described parts, there before anything is built; the constructor picks heads
    /// from it and Copies picks bones.
    /// </summary>
    private readonly PartList body;

    /// <param name="written">The rows with the texts.</param>
    /// <param name="content">The folder with the list of muscles.</param>
    /// <param name="description">The body.</param>
    /// <param name="names">The names of its parts.</param>
    public Attachments(Table written, string content, Description description, PartNames names)
    {
        (this.names, body) = (names, new PartList([.. TableDraft.PartsOf(description.Parts, names)]));
        // Left names only, to go with the left muscles below. A name that occurs twice would make
        // ToDictionary throw.
        var described = (from part in description.Parts from naming in names.All(part, 'L') select (naming.Name, part)).ToDictionary();
        var muscles = Muscle.ReadAll(content, body).FindAll(muscle => muscle.Side == "L");
        // Rows with no muscle are passed over here, and AddRows leaves them in the table too.
        // Where a pattern fits several muscles, the one whose first head has the shortest name
        // wins.
        foreach (var row in written.Rows.Where(row => row["muscle"].Length > 0))
        {
            // A pattern also fits the muscle of the foot that is called like one of the hand with a word behind.
            var listed = row.Read("muscle", text => body.Pick(text) is var heads && muscles.FindAll(muscle => heads.Contains(muscle.Heads[0])).MinBy(muscle => muscle.Heads[0].Name.Length) is { } found
                ? found
                : throw new FormatException($"expected a muscle of relations/muscles.csv, found \"{text}\""));
            var muscle = AttachedMuscle.Read(row, listed, described, description.Areas);
            foreach (var side in "LR")
            {
                // The star stands for the side: "abc_*" becomes "abc_L" and then "abc_R".
                var name = row["muscle"].Replace('*', side);
                entries.Add(new Entry(name, muscle, side, Plan("Q_" + name, muscle.Origin, side, Red), Plan("H_" + name, muscle.Insertion, side, Blue)));
            }
        }
    }

    public IEnumerable<Aid> Aids => entries.SelectMany(entry => entry.Boxes.Concat(entry.Origin.Lines).Concat(entry.Insertion.Lines));

    /// <summary>The bones, and the cartilages of the ribs on which muscles hold.</summary>
    public IEnumerable<(string Name, string Set, string Original)> Copies
    {
        get
        {
            var worn = entries.SelectMany(entry => entry.Boxes).Select(box => box.Site.On.Name).ToHashSet();
            // Parts of the set GG are copied whether or not a muscle holds on them; others only
            // when some box lies on them.
            return body.All.Where(part => part.Set == "GG" || worn.Contains(part.Name)).Select(part => ("QZD_" + part.Name, CopySet, part.Name));
        }
    }

    /// <summary>
    /// First an overlay for each entry and bone, then the maps, which gather the boxes of all
    /// muscles that share a map name. False sorts before true, so red strokes come first and blue
    /// ones cover them.
    /// </summary>
    public IEnumerable<AreaPicture> Pictures =>
    [
        .. from entry in entries
           from bone in entry.Boxes.GroupBy(box => box.Site.On.Name)
           select new AreaPicture($"{entry.Name}_{bone.Key}", bone.First().Site.Part, PictureKind.Overlay, [.. bone.Select(box => new Stroke(box.Site.Zone, box.Colour))]),
        // Insertions are the smaller ones, and lie on top.
        .. entries.SelectMany(entry => entry.Boxes).Where(box => !box.Site.IsTwin).OrderBy(box => box.Colour == Blue).GroupBy(box => Materials.MapOf(Type, box.Site))
            .Select(map =>
                new AreaPicture(
                    map.Key, map.First().Site.Part, PictureKind.Map,
                    [.. map.Select(box => new Stroke(box.Site.Zone, box.Colour == Red ? RedOnBone : BlueOnBone))])),
    ];

    public void AddRows(IReadOnlyList<Table> tables, PartList parts)
    {
        var table = tables.Named(Table);
        // The written rows give way to the finished ones added below. ToList takes a copy first,
        // since rows can't be removed from a list while it is being walked.
        foreach (var row in table.Rows.Where(row => row["muscle"].Length > 0).ToList()) table.Remove(row);
        foreach (var (number, entry) in entries.Index())
        {
            // Heads first and the tendon, if any, last, as in Muscle.Parts; the Take below relies
            // on this to give rows to heads only.
            List<PartEntry> flesh = [.. entry.Muscle.Parts.Select(part => parts.Find(names.All(part, entry.Side)[0].Name)!)];
            var painted = Bones(Made(entry.Boxes, parts));
            List<PartEntry> shown = [.. flesh, .. painted.SelectMany(bone => parts.WholeOf(parts.Find(bone)!)).Distinct()];
            var values = new Dictionary<string, string>
            {
                ["load_model_list"] = string.Join(',', shown.Select(part => part.Name)),
                ["q_load_model_list"] = string.Join(',', painted),
                ["s_load_model_list"] = string.Join(',', painted),
                ["camera_params"] = CameraText.Fit(shown, Vector3.Zero, 0.9f),
            };
            foreach (var column in (string[])["ch_name", "en_name", "start_desc", "start_desc@en", "stop_desc", "stop_desc@en"]) values[column] = entry.Muscle.Row[column];
            // Two codes for each entry, so no number is used twice: entry 0 takes 0 and 1, entry 3
            // takes 6 and 7.
            AddEnd("start", 'q', entry.Origin, Tints.Code(2 * number));
            AddEnd("stop", 'z', entry.Insertion, Tints.Code(2 * number + 1));
            // Each head gets its own copy of the values, which differs only in mod_name. This must
            // follow both AddEnd calls, which fill in the columns of the ends.
            foreach (var head in flesh.Take(entry.Muscle.HeadCount)) table.Add(new Dictionary<string, string>(values) { ["mod_name"] = head.Name });

            // Fills the columns of one end in the values of the current entry and adds a row for
            // each of its boxes. These run once per entry, however many heads it has.
            void AddEnd(string end, char letter, End planned, uint code)
            {
                var boxes = Made(planned.Boxes, parts);
                // Must come before the camera, which reads the first box and can't work with an
                // empty list. One missing end stops the build.
                if (boxes.Count == 0)
                {
                    throw new ContentException(entry.Muscle.Row.Fault(
                        end + "_areas", "expected an area here, for this end of the muscle meets none of its bones"));
                }
                var rgb = Tints.Texts(code);
                (values[letter + "r"], values[letter + "g"], values[letter + "b"], values[letter + "rgb"]) = (rgb[0], rgb[1], rgb[2], string.Join(',', rgb));
                values[end + "_model"] = string.Join(',', Bones(boxes));
                values[end + "_highlight_model"] = string.Join(',', Made(planned.Lines, parts).Select(line => line.Name));
                values[end + "_camera_params"] = AreaCamera.Of([.. boxes.Select(box => parts.Find(box.Name)!)], shown, planned.From);
                // The boxes carry the same code as the end's rgb column, which ties a box to its
                // end.
                foreach (var box in boxes) AddBox(tables, entry, box, string.Join(',', rgb));
            }
        }
        Materials.AddRows(tables, Type, Made(entries.SelectMany(entry => entry.Boxes), parts).Select(box => box.Site));
    }

    /// <summary>
    /// The material name comes from the same MapOf call that names the map pictures, so the two
    /// agree as long as both use it.
    /// </summary>
    private static void AddBox(IReadOnlyList<Table> tables, Entry entry, Aid box, string code) => tables.Named("veva_rgb_split_img").Add(new Dictionary<string, string>
    {
        ["split_name"] = entry.Name,
        ["rgb"] = code,
        ["split_type"] = Type,
        ["material_name"] = Materials.MapOf(Type, box.Site),
        ["pengzhuangkuang"] = box.Name,
    });

    /// <summary>
    /// Building drops an aid whose area meets no surface, so a planned aid may be absent from the
    /// parts; rows must not name it.
    /// </summary>
    private static List<Aid> Made(IEnumerable<Aid> aids, PartList parts) => [.. aids.Where(aid => parts.Find(aid.Name) is not null)];

    private static List<string> Bones(IEnumerable<Aid> boxes) => [.. boxes.Select(box => box.Site.On.Name).Distinct()];

    /// <summary>
    /// Boxes are numbered from 1 through all areas of the end, after the other side is sorted out,
    /// as in "Q_abc_L_1". Each gets a line on the same site, named after it.
    /// </summary>
    private End Plan(string name, IEnumerable<Area> areas, char side, uint colour)
    {
        List<Aid> boxes = [.. areas.SelectMany(area => Site.Of(area, names)).Where(site => site.Side == side)
            .Select((site, number) => new Aid($"{name}_{number + 1}", BoxSet, site, colour) { Tag = "ALL_START_STOP" })];
        // The first area that asks for a direction decides for the whole end. Directions are
        // written for the left, so the right one is mirrored: (1, 0, 1) becomes (-1, 0, 1). Zero
        // stays equal to zero and still leaves the choice to the camera.
        var seen = areas.Select(area => area.From).FirstOrDefault(way => way != default);
        return new End(boxes, boxes.ConvertAll(box => new Aid("KX_" + box.Name, LineSet, box.Site, colour) { IsLine = true }), side == 'R' ? seen with { X = -seen.X } : seen);
    }
}
