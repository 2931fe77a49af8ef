/*
 * Fills the tables behind the acupoint viewer from the chart, the survey and the part names.
 * AddAll is the way in: it checks the chart, gathers a name and text for what a section can show,
 * then writes points, section structures, search entries, measures and markers. AddPoint writes
 * one point's row, with ScaleAt and AnglesFacing working out its camera. The rows of veva_submodel
 * must be there beforehand, since the texts of the parts are read from them.
 */
using System.Numerics;
using Osmer.Content.Body;
using Osmer.Content.Parts;
using Osmer.Content.Tables;

namespace Osmer.Content.Acupuncture;

/// <summary>Adds the rows of the acupoints, of their sections, and of the markers.</summary>
/// <param name="survey">Points that it doesn't have get neither camera nor section.</param>
internal sealed class PointRows(Chart chart, TableAdder tables, IReadOnlyDictionary<string, SurveyedPoint> survey)
{
    /// <summary>How large the body is about a point: on trunk and thigh, on arm, shin and head, and on the hand.</summary>
    private const float CloseUp = 4.6f, Closer = 7.2f, Closest = 10;

    /// <summary>In metres from the body's middle: the shins begin below, the head above, and on an arm the hand below. Farther out than this lies only an arm.</summary>
    private const float ShinsBelow = -0.35f, HeadFrom = 0.62f, HandsBelow = -0.006f, ArmsFrom = 0.18f;

    /// <summary>
    /// Section gives these two names to cells that no part or room fills, so their texts can't come
    /// from the part names.
    /// </summary>
    private static readonly Dictionary<string, (Naming Name, Naming Text)> Layers = new()
    {
        [Section.SkinName] = (new("皮肤", "Skin"), new("针最先穿过的一层，感觉最敏锐，所以进针要快。", "The first layer that the needle passes and the most sensitive one, so it is passed quickly.")),
        [Section.FatName] = (
            new("皮下组织", "Subcutaneous tissue"),
            new("皮肤与肌肉之间的脂肪和疏松结缔组织，浅静脉和皮神经行于其中。", "Fat and loose connective tissue under the skin and between the muscles; superficial veins and skin nerves run in it.")),
    };

    public void AddAll(PartNames names)
    {
        // Checked before any row is added, and the faults of all points go into one exception.
        if (chart.Points.Where(point => point["used_for"].Length == 0 || point["used_for@en"].Length == 0).ToList() is { Count: > 0 } untold)
            throw new ContentException([.. untold.Select(point => point.Fault("used_for", $"expected in both languages what {point["code"]} is used for"))]);
        // Throws if two rows share an sm_name.
        var submodels = tables["veva_submodel"].Rows.ToDictionary(row => row["sm_name"]);
        // A copy, so that the shared Layers stays as it is. Rooms and then parts are written over
        // it, so on an equal key the later one wins.
        var structures = new Dictionary<string, (Naming Name, Naming Text)>(Layers);
        foreach (var room in Room.All) structures[room.Key] = (room.Name, room.Text);
        foreach (var (part, naming) in names.FirstNames)
        {
            // A part without a row here gets no entry, and the lookup below throws if a surveyed
            // section names it.
            if (submodels.TryGetValue(naming.Name, out var row))
                structures[part] = (new(naming.Chinese, naming.English), TableAdder.Both(row, "sm_description"));
        }
        foreach (var line in chart.Lines)
        {
            foreach (var point in chart.PointsOf(line)) AddPoint(point, line);
        }
        // Comes after the lines, so the extra points get the highest ids. The null marks them as
        // belonging to no meridian.
        foreach (var point in chart.Points.Except(chart.Lines.SelectMany(chart.PointsOf))) AddPoint(point, null);
        foreach (var (code, point) in survey)
        {
            foreach (var (place, structure) in point.Structures.Index())
            {
                var (name, text) = structures[structure];
                // The key is also the name of the overlay that SectionPictures draws, such as
                // "ST36_tibia". Three digits keep the survey's order when sorted as text: "002"
                // comes before "010".
                tables.Add("acu_fault_rgb", ("no", code), ("rgb_key", SectionPictures.KeyOf(code, structure)), ("fy_name", $"{place:000}"), ("name", name), ("description", text));
            }
        }
        foreach (var point in chart.Points.Where(chart.IsKnown)) tables.Add("srch_point", ("code", point["code"]));
        foreach (var measure in chart.Measures)
        {
            tables.Add(
                "acu_bzgd", ("modelName", Chart.Measure(measure)),
                ("videoChName", new Naming($"{measure["title"]} {measure["cun"]} 寸", $"{measure["title@en"]}: {measure["cun"]} cun")));
        }
        foreach (var marker in chart.Markers) tables.Add("acu_bzgd", ("modelName", Chart.Marker(marker)), ("videoChName", TableAdder.Both(marker, "title")));
    }

    private void AddPoint(TableRow point, TableRow? line)
    {
        var found = survey.GetValueOrDefault(point["code"]);
        // The survey's cautions are joined to the needle text before it is parsed, so they too
        // reach both languages of caozuo.
        var needling = point.Read("needle", text => new Needling(string.Join(' ', [text, .. found?.Cautions ?? []])));
        var name = TableAdder.Both(point, "name");
        // The id is counted before the row is added, so the first is 1. A surveyed point without
        // structures keeps its camera but gets an empty poumian_no.
        tables.Add("acu_submodel",
            ("id", tables["acu_submodel"].Rows.Count + 1), ("name", name), ("acu_name", name), ("code", point["code"]), ("is_jinxue", line is null ? 0 : 1),
            ("qiu", Chart.Sphere(point)), ("zhen", Chart.Needle(point)), ("mingpai", Chart.Plate(point)),
            ("acu_camera", found is null ? "" : CameraText.At(found.Position, AnglesFacing(found.Side), ScaleAt(found))),
            ("poumian_no", found is { Structures.Length: > 0 } ? point["code"] : ""),
            ("pilin_jirou", string.Join(',', found?.Muscles ?? [])), ("pilin_shenjin", string.Join(',', found?.Nerves ?? [])),
            ("pilin_jinmai", string.Join(',', found?.Veins ?? [])), ("pilin_dongmai", string.Join(',', found?.Arteries ?? [])),
            ("guijing", line is null ? new Naming("经外奇穴", "Extra point") : TableAdder.Both(line, "name")), ("dingwei", Sentence(point, "location")),
            ("zhuzhi", Sentence(point, "used_for")),
            ("caozuo", new Naming(needling.Chinese, needling.English)), ("texing", Sentence(point, "kind")));
    }

    /// <summary>
    /// Full stops are added only if both languages have text; otherwise both stay as they are.
    /// </summary>
    private static Naming Sentence(TableRow row, string column) =>
        TableAdder.Both(row, column) is { Chinese.Length: > 0, English.Length: > 0 } text ? new(text.Chinese + "。", text.English + ".") : TableAdder.Both(row, column);

    /// <summary>
    /// The arm is tested first: on an arm, a height of -0.05 gives 10 and 0.2 gives 7.2. Elsewhere
    /// -0.5 gives 7.2 and 0 gives 4.6.
    /// </summary>
    private static float ScaleAt(SurveyedPoint point) => (point.Ground is Skin.Arm or Skin.Flank || point.Position.X > ArmsFrom, point.Position.Y) switch
    {
        (true, < HandsBelow) => Closest,
        (true, _) or (_, < ShinsBelow or > HeadFrom) => Closer,
        _ => CloseUp,
    };

    /// <summary>Turns the body about its length and then tips it, until a side of it faces the camera.</summary>
    private static Vector3 AnglesFacing(Vector3 side)
    {
        // In radians, about 63 degrees: a side facing straight up would ask for 1.57 and gets 1.1.
        const float Steepest = 1.1f;
        // A side along +Z needs no turn, one along +X a quarter, one along -Z a half.
        var turn = Quaternion.CreateFromAxisAngle(Vector3.UnitY, MathF.Atan2(side.X, side.Z));
        // The side must have unit length: a Y beyond 1 makes Asin NaN, which Clamp lets through.
        var tip = Quaternion.CreateFromAxisAngle(Vector3.UnitX, Math.Clamp(MathF.Asin(side.Y), -Steepest, Steepest));
        // The right-hand factor acts first, so the tip is about the fixed X axis, not one that has
        // turned with the body.
        return Engine.Angles.ToEuler(tip * turn);
    }
}
