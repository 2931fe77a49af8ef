using System.Numerics;
using Osmer.Content.Areas;
using Osmer.Content.Body;
using Osmer.Content.Nerves;
using Osmer.Content.Parts;
using Osmer.Content.Tables;

namespace Osmer.Content.Blood;

/// <summary>What the view of the circulation shows: blood along the centre lines of the vessels, and a heart whose front comes off.</summary>
public sealed class Circulation : IAreaSubject
{
    private const string Structures = "PC_CirculatorySystem", SceneType = "CirculatorySystem", BloodSet = "XingZhang_XueYe_ani", HeartSet = "XYXHXinZang";
    private const string Arteries = "arterial_1", Veins = "venous_1";
    private const int SeeThrough = 1, Untouchable = 3;
    private const float ChamberRadius = 8;
    private static readonly Vector3 Rich = new(1, 0.3f, 0.24f), Poor = new(0.36f, 0.58f, 1);

    private readonly List<(TableRow Row, List<Vessel> Vessels)> streams = [];
    private readonly IReadOnlyList<TableRow> pieces;
    private readonly Part heart;
    private readonly Description description;

    private Circulation(Table blood, Table structures, Description description, PartNames names)
    {
        (pieces, heart, this.description) = (structures.Rows, description.FindPart("heart"), description);
        List<Vessel> left =
        [
            .. from part in description.Parts
               where part.Shape.Courses is not null && !HidesHeart(part)
               from side in part.Sides ? "LR" : "L"
               from naming in names.All(part, side)
               where naming is { Set: Arteries or Veins, Only: Presence.Always }
               select new Vessel(naming.Name, part, side == 'R'),
        ];
        foreach (var row in blood.Rows)
        {
            streams.Add((row, left.FindAll(vessel => vessel.Part.Groups.Contains(row["vessels"]))));
            left.RemoveAll(streams[^1].Vessels.Contains);
        }
    }

    public IEnumerable<Aid> Aids => [];

    public IEnumerable<AreaPicture> Pictures => [];

    public IEnumerable<OwnAid> OwnAids =>
    [
        .. streams.Select(stream => new OwnAid(stream.Row["name"], BloodSet, _ => AidBuilder.Unnamed(BloodOf(stream.Row, stream.Vessels)))),
        .. pieces.GroupBy(row => row["half"]).SelectMany(half => PiecesOf(half.Key == "front", [.. half])),
    ];

    public static string[] FilesIn(string content) => [Path.Combine(content, "relations", "blood.csv"), Path.Combine(content, "tables", Structures + ".csv")];

    /// <summary>Nothing where the content has no blood.</summary>
    public static Circulation? In(string content, Description description, PartNames names) => FilesIn(content) is [var blood, var structures] && File.Exists(blood)
        ? new(Table.Open("content/relations/blood.csv", blood), Table.Open($"content/tables/{Structures}.csv", structures), description, names)
        : null;

    /// <summary>Which way the blood of a stream runs in each of its vessels, with their described names.</summary>
    public IEnumerable<(string Part, BloodVessel Blood)> Follow(string stream)
    {
        var (row, vessels) = streams.Find(one => one.Row["name"] == stream);
        var courses = vessels.SelectMany(vessel => vessel.Courses.Select(course => (vessel.Part.Name, Course: course))).ToList();
        return BloodTree.Follow(courses.Select(one => one.Course), row.Read("from", Places)).Select(blood => (courses[blood.Course].Name, blood));
    }

    public void AddRows(IReadOnlyList<Table> tables, PartList parts)
    {
        tables.AddToViews(SceneType, streams.SelectMany(stream => stream.Vessels).Select(vessel => vessel.Name), SeeThrough);
        tables.AddToViews(SceneType, [$"set={BloodSet}"], Untouchable);
        foreach (var choice in tables.Named("ChoiceConditions").Rows)
        {
            foreach (var (row, vessels) in streams.Where(stream => stream.Row["choiceid"] == choice["choiceid"]))
                choice["modelnames"] += $" set={BloodSet}&name={row["name"]} {string.Join(' ', vessels.Select(vessel => vessel.Name))}";
        }

        // All that belongs to the body itself has its text there.
        var shown = tables.Named("veva_noun").Rows.Where(view => view["sceneType"] == SceneType).SelectMany(view => view.Read("submodelList", parts.PickView));
        foreach (var name in shown.Where(pick => !pick.Part.IsAid && pick.State != PartList.Ghost).Select(pick => pick.Part.Name).Distinct())
            tables.Named(Structures).Add(new Dictionary<string, string> { ["sm_name"] = name, ["relativedName"] = name });
    }

    /// <summary>The heart's own vessels would hang in the air where its front is taken off, and those behind the breastbone would stand before it.</summary>
    private static bool HidesHeart(Part part) => part.Groups.Overlaps(["coronary_arteries", "cardiac_veins"])
        || part.Name is "small_cardiac_vein" or "internal_thoracic_artery" or "internal_thoracic_vein" or "superior_epigastric_artery" or "musculophrenic_artery";

    private List<Vector3> Places(string text) => Places(text, description.Posture.Moved);

    private static List<Vector3> Places(string text, Func<Vector3, Vector3> moved) =>
        [.. text.Split(';', StringSplitOptions.TrimEntries).Select(AreaLookups.Vector).Select(moved)];

    /// <summary>Where a place within the heart goes with it.</summary>
    private Vector3 InHeart(Vector3 place) => description.Posture.Moved(description.MovedWith(heart.Name, place));

    private Mesh BloodOf(TableRow row, List<Vessel> vessels)
    {
        var chambers = row.Read("course", text => text.Split('|', StringSplitOptions.RemoveEmptyEntries)
            .Select(course => Curve.Through(Places(course, InHeart).ConvertAll(float[] (place) => [place.X, place.Y, place.Z, ChamberRadius]))).ToList());
        return BloodTree.Fill(
            [.. chambers, .. vessels.SelectMany(vessel => vessel.Courses)], row.Read("from", Places), row["runs"] == "out",
            row["oxygen"] == "rich" ? Rich : Poor);
    }

    private IEnumerable<OwnAid> PiecesOf(bool isFront, List<TableRow> rows)
    {
        var places = rows.ConvertAll(row => InHeart(row.Read("place", AreaLookups.Vector)));
        Mesh[]? meshes = null;
        return rows.Select((row, index) => new OwnAid(row["sm_name"], HeartSet, builder =>
        {
            lock (places) meshes ??= HeartPieces.Share(builder.MeshOf(heart), InHeart(HeartPieces.Middle), isFront, places);
            return AidBuilder.Unnamed(meshes[index], heart.Tissue);
        }));
    }

    private sealed record Vessel(string Name, Part Part, bool IsMirrored)
    {
        public IEnumerable<IReadOnlyList<float[]>> Courses => (IsMirrored ? Placed.Mirror(Part.Shape) : Part.Shape).Courses!;
    }
}
