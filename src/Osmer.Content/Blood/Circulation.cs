/*
 * Builds the blood and heart pieces of the circulation view and enters them in the viewer's
 * tables. The constructor sorts the rows of the blood table into valves and streams and deals the
 * vessels out among the streams. OwnAids offers the meshes: Follow joins a stream's courses into a
 * tree, and BloodOf fills it, cut at the valves so that the blood in each valve is a mesh of its
 * own. The tree is kept in its Stream and shared by these meshes. AddRows names the same streams,
 * valves and pieces in views and choices.
 */
using System.Globalization;
using System.Numerics;
using Osmer.Content.Areas;
using Osmer.Content.Body;
using Osmer.Content.Nerves;
using Osmer.Content.Parts;
using Osmer.Content.Tables;

namespace Osmer.Content.Blood;

/// <summary>What the view of the circulation shows: blood along the centre lines of the vessels, and a heart whose front comes off and whose valves open and shut.</summary>
public sealed class Circulation : IAreaSubject
{
    private const string Structures = "PC_CirculatorySystem", SceneType = "CirculatorySystem", BloodSet = "XingZhang_XueYe_ani", HeartSet = "XYXHXinZang";
    private const string Arteries = "arterial_1", Veins = "venous_1";
    private const int SeeThrough = 1, Untouchable = 3;
    /// <summary>
    /// Courses through the heart are written as places without a width, so each of their rows gets
    /// this radius.
    /// </summary>
    private const float ChamberRadius = 8;

    /// <summary>Pulses in the chambers lie so much further apart: they leave as the ventricles tighten, and enter these half a beat later.</summary>
    private const float ChamberStretch = 1.11f;

    /// <summary>The cusps are as thin as half a millimetre.</summary>
    private const float ShapeCell = 0.21f, ShapeFineness = 3;

    /// <summary>
    /// The kind of the structures that are valves; AddRows makes the pieces of this kind
    /// untouchable together with the blood.
    /// </summary>
    private const string Valve = "tendon";

    private static readonly Vector3 Rich = new(1, 0.3f, 0.24f), Poor = new(0.36f, 0.58f, 1);

    private readonly List<Stream> streams = [];
    /// <summary>
    /// Middle is already moved with the heart and the posture, so it can be compared directly with
    /// the rows of the vessels.
    /// </summary>
    private readonly List<(string Name, string Choice, Vector3 Middle, float Reach)> valves = [];
    private readonly ILookup<string, TableRow> pieces;
    private readonly Part heart;
    private readonly Description description;

    private Circulation(Table blood, Table structures, Description description, PartNames names)
    {
        (pieces, heart, this.description) = (structures.Rows.ToLookup(row => row["kind"]), description.FindPart("heart"), description);
        // Vessels not yet given to a stream. Only those with centre lines can carry blood, which
        // is what lets Vessel.Courses do without a null check.
        List<Vessel> left =
        [
            .. from part in description.Parts
               where part.Shape.Courses is not null
               from side in part.Sides ? "LR" : "L"
               from naming in names.All(part, side)
               where naming is { Set: Arteries or Veins, Only: Presence.Always } && !naming.Marks.Split(' ').Contains(PartMark.BeforeHeart)
               select new Vessel(naming.Name, part, side == 'R'),
        ];
        foreach (var row in blood.Rows)
        {
            if (row["valve"].Length > 0)
            {
                var (middle, reach) = row.Read("valve", ValvePlace);
                valves.Add((row["name"], row["choiceid"], middle, reach));
                continue;
            }

            // A vessel goes to the first row whose group it belongs to and is then taken out of
            // the rest. Row order therefore matters: a narrow group must stand before a wider one
            // that contains it, or it finds nothing left.
            streams.Add(new(row, left.FindAll(vessel => vessel.Part.Groups.Contains(row["vessels"]))));
            left.RemoveAll(streams[^1].Vessels.Contains);
        }
    }

    public IEnumerable<Aid> Aids => [];

    public IEnumerable<AreaPicture> Pictures => [];

    /// <summary>
    /// Each valve cuts its ball out of what the valves before it left of a vessel, so a stream's
    /// mesh has gaps there. The valve's own mesh fills the gap with the pieces of all streams
    /// within the ball, and can thus be shown or hidden separately.
    /// </summary>
    public IEnumerable<OwnAid> OwnAids =>
    [
        .. streams.Select(stream => new OwnAid(stream.Name, BloodSet, _ => AidBuilder.Unnamed(BloodOf(stream, vessel => valves.Aggregate(
            (IEnumerable<BloodVessel>)[vessel], (left, valve) => left.SelectMany(piece => piece.Pieces(valve.Middle, valve.Reach, isWithin: false))))))),
        .. valves.Select(valve => new OwnAid(valve.Name, BloodSet, _ => AidBuilder.Unnamed(Mesh.Joined(
            streams.Select(stream => BloodOf(stream, vessel => vessel.Pieces(valve.Middle, valve.Reach, isWithin: true))))))),
        .. PiecesOf("front"),
        .. PiecesOf("back"),
        .. from kind in pieces
           where kind.Key is not ("front" or "back")
           from row in kind
           let shape = row.Read("place", place => description.PartOf(place, kind.Key) with { Cell = ShapeCell, Fine = ShapeFineness })
           select new OwnAid(row["sm_name"], HeartSet, builder => AidBuilder.Unnamed(builder.Finest(shape), shape.Tissue)) { IsAlone = true },
    ];

    /// <summary>
    /// The order counts: In takes the first as the blood and the second as the structures, and
    /// tests only the first for existence.
    /// </summary>
    public static string[] FilesIn(string content) => [Path.Combine(content, "relations", "blood.csv"), Path.Combine(content, "tables", Structures + ".csv")];

    /// <summary>Nothing where the content has no blood.</summary>
    public static Circulation? In(string content, Description description, PartNames names) => FilesIn(content) is [var blood, var structures] && File.Exists(blood)
        ? new(Table.Open("content/relations/blood.csv", blood), Table.Open($"content/tables/{Structures}.csv", structures), description, names)
        : null;

    /// <summary>Which way the blood of a stream runs in each of its vessels, with their described names.</summary>
    public IEnumerable<(string Part, BloodVessel Blood)> Follow(string stream)
    {
        var followed = streams.Find(one => one.Name == stream)!;
        var names = followed.Vessels.SelectMany(vessel => vessel.Courses.Select(_ => vessel.Part.Name)).ToList();
        return Follow(followed).Select(blood => (names[blood.Course], blood));
    }

    public void AddRows(IReadOnlyList<Table> tables, PartList parts)
    {
        tables.AddToViews(SceneType, streams.SelectMany(stream => stream.Vessels).Select(vessel => vessel.Name), SeeThrough);
        tables.AddToViews(SceneType, [$"set={BloodSet}", .. pieces[Valve].Select(row => $"set={HeartSet}&name={row["sm_name"]}")], Untouchable);
        // Adds to the names that a choice already lists, hence the leading space. A stream brings
        // its vessels along; a valve brings only its blood. Choices whose id matches neither stay
        // as they are.
        foreach (var choice in tables.Named("ChoiceConditions").Rows)
        {
            foreach (var stream in streams.Where(stream => stream.Row["choiceid"] == choice["choiceid"]))
                choice["modelnames"] += $" set={BloodSet}&name={stream.Name} {string.Join(' ', stream.Vessels.Select(vessel => vessel.Name))}";
            foreach (var valve in valves.Where(valve => valve.Choice == choice["choiceid"])) choice["modelnames"] += $" set={BloodSet}&name={valve.Name}";
        }

        // All that belongs to the body itself has its text there.
        var shown = tables.Named("veva_noun").Rows.Where(view => view["sceneType"] == SceneType).SelectMany(view => view.Read("submodelList", parts.PickView));
        // Each part that is neither an aid nor a ghost gets a row that refers to itself. A part
        // can stand in several views, so Distinct keeps it to one row.
        foreach (var name in shown.Where(pick => !pick.Part.IsAid && pick.State != PartList.Ghost).Select(pick => pick.Part.Name).Distinct())
            tables.Named(Structures).Add(new Dictionary<string, string> { ["sm_name"] = name, ["relativedName"] = name });
    }

    /// <summary>
    /// For places that follow the posture alone, such as the roots of a stream; those in the heart
    /// go through InHeart instead.
    /// </summary>
    private List<Vector3> Places(string text) => Places(text, description.Posture.Moved);

    private static List<Vector3> Places(string text, Func<Vector3, Vector3> moved) =>
        [.. text.Split(';', StringSplitOptions.TrimEntries).Select(AreaLookups.Vector).Select(moved)];

    /// <summary>Where a place within the heart goes with it.</summary>
    private Vector3 InHeart(Vector3 place) => description.Posture.Moved(description.MovedWith(heart.Name, place));

    /// <summary>
    /// The last space parts the reach from the place, so a text that ends in " 9" reaches 9 mm.
    /// Without a space, or with no number after it, the text is refused.
    /// </summary>
    private (Vector3 Middle, float Reach) ValvePlace(string text) =>
        text.LastIndexOf(' ') is > 0 and var end && float.TryParse(text.AsSpan(end), CultureInfo.InvariantCulture, out var reach)
            ? (InHeart(AreaLookups.Vector(text[..end])), reach)
            : throw new FormatException($"expected a place and how far the valve reaches, found \"{text}\"");

    private List<BloodVessel> Follow(Stream stream)
    {
        // Bars part the courses and semicolons the places within one. Empty entries are dropped,
        // so a stream with no text here simply has no chambers.
        var chambers = stream.Row.Read("course", text => text.Split('|', StringSplitOptions.RemoveEmptyEntries)
            .Select(course => Curve.Through(Places(course, InHeart).ConvertAll(float[] (place) => [place.X, place.Y, place.Z, ChamberRadius]))).ToList());
        return BloodTree.Follow([.. chambers, .. stream.Vessels.SelectMany(vessel => vessel.Courses)], stream.Row.Read("from", Places));
    }

    private Mesh BloodOf(Stream stream, Func<BloodVessel, IEnumerable<BloodVessel>> pieces)
    {
        // The stream's own mesh and those of the valves need the same tree. The lock lets
        // whichever builder comes first work it out once, even if several run at the same time.
        lock (stream) stream.Blood ??= Follow(stream);
        // With a course through the chambers, pulses lie 48 * 1.11 = 53.28 mm apart, otherwise 48.
        var pulse = BloodTree.PulseLength * (stream.Row["course"].Length > 0 ? ChamberStretch : 1);
        // Any word but "out" makes the pulse negative, so that the blood runs towards the roots,
        // and any but "rich" gives the poor colour.
        return BloodTree.Fill(stream.Blood.SelectMany(pieces), stream.Row["runs"] == "out" ? pulse : -pulse, stream.Row["oxygen"] == "rich" ? Rich : Poor);
    }

    /// <summary>
    /// The pieces of one half come from a single division of the heart. The first builder to run
    /// makes them all, and the others pick theirs by index, so rows, places and meshes must keep
    /// the same order.
    /// </summary>
    private IEnumerable<OwnAid> PiecesOf(string half)
    {
        List<TableRow> rows = [.. pieces[half]];
        var places = rows.ConvertAll(row => InHeart(row.Read("place", AreaLookups.Vector)));
        Mesh[]? meshes = null;
        return rows.Select((row, index) => new OwnAid(row["sm_name"], HeartSet, builder =>
        {
            // The list of places serves as the lock because all builders of this half share it;
            // the other half has its own and need not wait.
            lock (places) meshes ??= HeartPieces.Share(builder.MeshOf(heart), InHeart(HeartPieces.Middle), half == "front", places);
            return AidBuilder.Unnamed(meshes[index], heart.Tissue);
        }));
    }

    private sealed record Vessel(string Name, Part Part, bool IsMirrored)
    {
        /// <summary>
        /// Centre lines are described for the left, so a right vessel takes them from the mirrored
        /// shape.
        /// </summary>
        public IEnumerable<IReadOnlyList<float[]>> Courses => (IsMirrored ? Placed.Mirror(Part.Shape) : Part.Shape).Courses!;
    }

    private sealed class Stream(TableRow row, List<Vessel> vessels)
    {
        public TableRow Row => row;

        public string Name => row["name"];

        public List<Vessel> Vessels => vessels;

        /// <summary>
        /// Null until BloodOf first needs it; set only under the lock on the stream.
        /// </summary>
        public List<BloodVessel>? Blood { get; set; }
    }
}
