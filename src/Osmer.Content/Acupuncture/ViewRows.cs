using System.Numerics;
using Osmer.Content.Parts;
using Osmer.Content.Tables;

namespace Osmer.Content.Acupuncture;

/// <summary>Adds the rows of the meridians and regions, and of the views that show them.</summary>
internal sealed class ViewRows(Chart chart, TableAdder tables, PartList parts, IReadOnlyDictionary<string, SurveyedPoint> survey)
{
    private const string SkinSet = "integumentary_3", Anatomy = "set=GG:0 set=JR:0";

    /// <summary>Leaves room for the bar at the foot of the screen.</summary>
    private const float Zoom = 0.92f;

    private static readonly string WholeBody = FormattableString.Invariant($"fit zoom={Zoom}");

    public void AddAll()
    {
        var lines = chart.Lines.Select((line, i) => new Entry(
            i + 1, $"AA0100{i + 1:000}N", TableAdder.Both(line, "name"), TableAdder.Both(line, "label"), chart.PointsOf(line),
            $"{Chart.InnerCourse(line)},{line.Read("organs", Names)}", line.Read("cover", Names))).ToList();
        foreach (var (entry, line) in lines.Zip(chart.Lines))
        {
            AddEntry(entry, "JingMai", ("noun_desc", TableAdder.Both(line, "overview")), ("fenbu", TableAdder.Both(line, "course")), ("zhuzhi", TableAdder.Both(line, "used_for")));
            AddView(entry.No, entry.Name, "ACU", "JL", [entry], MenuOf(entry.Points), CameraOn(entry.Points, line.Read("turn", Chart.Number)));
        }
        var menu = Joined(lines.Select(line => new Naming($"{line.Id}#{line.Label.Chinese}", $"{line.Id}#{line.Label.English}")));
        AddView("AA0100000N", new("十四经脉", "The fourteen meridians"), "AcuSystem", "System", lines, menu, WholeBody);
        AddPoints("AA0100000N", chart.Points);
        AddView("JM001", new("经脉对照", "Meridians side by side"), "ACU", "Multiple", lines, menu, WholeBody);
        foreach (var (i, region) in chart.Regions.Index())
        {
            var name = TableAdder.Both(region, "name");
            var entry = new Entry(lines.Count + i + 1, region["no"], name, name, region.Read("points", Points), "", "");
            AddEntry(entry, "BuWei");
            AddView(entry.No, name, "ACU", "Point", [entry], MenuOf(entry.Points), $"fit 0,30,0 zoom=0.7 on={region["on"]}");
        }
    }

    private void AddEntry(Entry entry, string type, params (string, object)[] texts)
    {
        tables.Add("acu_jl_buwei",
        [
            ("jl_id", entry.Id), ("jl_no", entry.No), ("type", type), ("jl_name", entry.Name), ("label_a", entry.Label), ("neibuxunxun", entry.Inner),
            ("yincangzhedang", entry.Cover), ("qiu_list", string.Join(',', entry.Points.Select(point => Chart.Sphere(point) + "#1"))), .. texts,
        ]);
        AddPoints(entry.No, entry.Points);
    }

    private void AddPoints(string no, IEnumerable<TableRow> points)
    {
        foreach (var point in points) tables.Add("acu_noun_submodel", ("no", no), ("qiu", Chart.Sphere(point)), ("zhen", Chart.Needle(point)), ("mingpai", Chart.Plate(point)));
    }

    private void AddView(string no, Naming name, string sceneType, string menuType, List<Entry> entries, Naming menu, string camera)
    {
        var organs = entries.SelectMany(entry => entry.Inner.Split(',').Skip(1)).Distinct().Select(organ => organ + ":0");
        tables.Add("veva_noun",
            ("nounNo", no), ("nounName", name), ("sceneType", sceneType), ("camera_params", camera), ("secondLoad", $"{Chart.Set},{SkinSet}:*"),
            ("submodelList", $"set={SkinSet} {Anatomy} {string.Join(' ', organs)}"));
        tables.Add("acu_noun", ("noun_no", no), ("noun_name", name), ("jl_list", string.Join(',', entries.Select(entry => entry.Id))), ("menu_type", menuType), ("menu_list", menu));
        foreach (var entry in entries)
        {
            tables.Add("acu_group",
                ("id", entry.Id), ("group_no", no), ("group_name", name), ("noun_no", entry.No), ("noun_name", entry.Name), ("label_a", entry.Label),
                ("neibuxunxun", entry.Inner), ("yincangzhedang", entry.Cover));
        }
    }

    /// <summary>A line that runs from foot to chest or further shows the whole body, a shorter one its own stretch.</summary>
    private string CameraOn(List<TableRow> points, float turn)
    {
        const float Long = 1.1f, Margin = 0.09f;
        List<Vector3> places = [.. points.Select(point => survey.GetValueOrDefault(point["code"])?.Position).OfType<Vector3>()];
        float low = places.Select(place => place.Y).DefaultIfEmpty(-1).Min(), high = places.Select(place => place.Y).DefaultIfEmpty(1).Max();
        if (high - low > Long) return FormattableString.Invariant($"{WholeBody} 0,{turn},0");
        var stretch = new PartEntry { Name = "", Set = "", Lowest = new(-0.3f, low - Margin, -0.1f), Highest = new(0.3f, high + Margin, 0.1f) };
        return CameraText.Fit([stretch], new Vector3(0, turn, 0), Zoom);
    }

    private string Names(string selectors) => string.Join(',', parts.PickStates(selectors).Select(picked => picked.Part.Name));

    private List<TableRow> Points(string codes) =>
        [.. Chart.Branches(codes)[0].Select(code => chart.FindPoint(code) ?? throw new FormatException($"expected a point, found \"{code}\""))];

    private static Naming MenuOf(List<TableRow> points) =>
        Joined(points.Select(point => new Naming($"{Chart.Sphere(point)}#{point["name"]}", $"{Chart.Sphere(point)}#{point["name@en"]}")));

    private static Naming Joined(IEnumerable<Naming> items) => items.Aggregate((all, item) => new($"{all.Chinese},{item.Chinese}", $"{all.English},{item.English}"));

    private sealed record Entry(int Id, string No, Naming Name, Naming Label, List<TableRow> Points, string Inner, string Cover);
}
