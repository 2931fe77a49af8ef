/*
 * Fills the tables of the acupoint views from the chart and the survey. AddAll makes an Entry for
 * a meridian, region, branch or train, writes it as a line with its points, and then writes the
 * views that list such entries. A view made by AddView spans three tables: veva_noun for scene and
 * camera, acu_noun for the menu, and acu_group with a row for each entry. The tables are tied
 * together by the entries' ids and numbers, so these must agree wherever they are written. The
 * survey gives the heights for cameras and the parts near points.
 */
using System.Numerics;
using Osmer.Content.Nerves;
using Osmer.Content.Parts;
using Osmer.Content.Tables;

namespace Osmer.Content.Acupuncture;

/// <summary>Adds the rows of the meridians and regions, and of the views that show them.</summary>
internal sealed class ViewRows(Chart chart, TableAdder tables, PartList parts, IReadOnlyDictionary<string, SurveyedPoint> survey)
{
    private const string SkinSet = "integumentary_3", Anatomy = "set=GG:0 set=JR:0 set=rendai&system=骨连结:0";

    /// <summary>What a needle may hit besides muscles and bones.</summary>
    private const string Supply = "set=nervous_1:0 set=arterial_1:0 set=venous_1:0";

    /// <summary>Leaves room for the bar at the foot of the screen.</summary>
    private const float Zoom = 0.92f;

    /// <summary>Leaves room for the question.</summary>
    private const string ExerciseCamera = "fit zoom=0.9";

    /// <summary>
    /// Meridians count from 1 and regions go on after them, in the same id column as the branches.
    /// With fourteen meridians the regions start at 15, which leaves ten ids, 15 to 24, before the
    /// first branch.
    /// </summary>
    private const int FirstBranchId = 25;

    /// <summary>For each kind of branch: the letters in its number, the column of its parts, and its name.</summary>
    private static readonly Dictionary<string, (string Letters, string Column, Naming Name)> Kinds = new()
    {
        ["LuoMai"] = ("LM", "luomai", new("络脉", "collateral vessel")),
        ["JingBie"] = ("JB", "jingbie", new("经别", "divergent meridian")),
        ["JingJin"] = ("JJ", "jingjing", new("经筋", "sinew meridian")),
        ["PiBu"] = ("PB", "pibu", new("皮部", "cutaneous region")),
    };

    /// <summary>
    /// Invariant formatting keeps the decimal point, "fit zoom=0.92", on a machine whose language
    /// writes a comma.
    /// </summary>
    private static readonly string WholeBody = FormattableString.Invariant($"fit zoom={Zoom}");

    /// <param name="exercises">The lists of exercises that ask for points.</param>
    public void AddAll(IEnumerable<(string No, Naming Name)> exercises)
    {
        // The position in the chart gives both keys: the third line has the id 3 and the number
        // AA0100003N. Reordering the chart's lines therefore renumbers them in all tables written
        // here.
        var lines = chart.Lines.Select((line, i) => new Entry(
            i + 1, $"AA0100{i + 1:000}N", TableAdder.Both(line, "name"), TableAdder.Both(line, "label"), chart.PointsOf(line),
            $"{Chart.InnerCourse(line)},{line.Read("organs", Names)}", line.Read("cover", Names))).ToList();
        foreach (var (entry, line) in lines.Zip(chart.Lines))
        {
            AddEntry(entry, "JingMai", ("noun_desc", TableAdder.Both(line, "overview")), ("fenbu", TableAdder.Both(line, "course")), ("zhuzhi", TableAdder.Both(line, "used_for")),
                ("binghou", TableAdder.Both(line, "symptoms")), ("gejue", new Naming(InLines(line["verse"]), InLines(line["verse@en"]))));
            AddView(entry.No, entry.Name, "ACU", "JL", [entry], MenuOf(entry.Points), CameraOn(entry.Points, line.Read("turn", Chart.Number)));
        }
        // AddView doesn't note points, so the view of all meridians gets those of all lines by a
        // call of its own. The view for comparison shares its entries, menu and camera, but has no
        // points under its number.
        var menu = MenuOf(lines);
        AddView("AA0100000N", new("十四经脉", "The fourteen meridians"), "AcuSystem", "System", lines, menu, WholeBody);
        AddPoints("AA0100000N", lines.SelectMany(line => line.Points));
        AddView("JM001", new("经脉对照", "Meridians side by side"), "ACU", "Multiple", lines, menu, WholeBody);
        foreach (var (i, region) in chart.Regions.Index())
        {
            var name = TableAdder.Both(region, "name");
            // Regions have no course inside the body and nothing that covers them, so the last two
            // values stay empty. Their label is their name.
            var entry = new Entry(lines.Count + i + 1, region["no"], name, name, region.Read("points", Points), "", "");
            AddEntry(entry, "BuWei");
            // A region that names something in "on" is framed on that at a fixed zoom, with its
            // turn copied as text. Otherwise the heights of its points decide.
            AddView(entry.No, name, "ACU", "Point", [entry], MenuOf(entry.Points),
                region["on"].Length > 0 ? $"fit 0,{region["turn"]},0 zoom=0.7 on={region["on"]}" : CameraOn(entry.Points, region.Read("turn", Chart.Number)));
        }
        AddSystem(lines);
        foreach (var train in chart.Trains) AddTrain(train);
        foreach (var (no, name) in exercises) AddExercise(no, name, lines);
        AddToEntrapments(lines);
    }

    /// <summary>The views of trapped nerves offer all meridians, and what lies below and beside their points.</summary>
    private void AddToEntrapments(List<Entry> lines)
    {
        const string Type = "KAYA";
        string[] sets = ["JR", "nervous_1", "venous_1", "arterial_1"];
        var views = tables["veva_noun"];
        // The views of this type must be in veva_noun before AddAll is called, as they are found
        // here and not made. AddGroup writes to acu_group, so the rows being walked through don't
        // change meanwhile.
        foreach (var view in views.Rows.Where(view => view["sceneType"] == Type)) AddGroup(view["nounNo"], TableAdder.Both(view, "nounName"), lines);
        new[] { views }.AddToViews(
            Type,
            survey.Values.SelectMany(point => (string[])[.. point.Muscles, .. point.Nerves, .. point.Veins, .. point.Arteries])
                .Distinct()
                .Where(part => sets.Contains(parts.Find(part)?.Set)));
    }

    /// <summary>The bare skin on which points are to be found. It knows all lines, to take away what covers one.</summary>
    private void AddExercise(string no, Naming name, List<Entry> lines)
    {
        // The number serves as the scene type too. Unlike AddView this leaves out the anatomy and
        // writes no rows to acu_group: the meridians are known by the ids in jl_list alone.
        tables.Add("veva_noun",
            ("nounNo", no), ("nounName", name), ("sceneType", no), ("camera_params", ExerciseCamera), ("secondLoad", $"{Chart.Set},{SkinSet}:*"),
            ("submodelList", $"set={SkinSet}"));
        tables.Add("acu_noun", ("noun_no", no), ("noun_name", name), ("jl_list", string.Join(',', lines.Select(line => line.Id))), ("menu_type", "Multiple"));
    }

    /// <summary>One view has the meridians that have branches, each followed by them.</summary>
    private void AddSystem(List<Entry> lines)
    {
        List<Entry> entries = [];
        foreach (var (meridian, line) in lines.Zip(chart.Lines))
        {
            // Index comes before Where, so a branch is counted by its place in the whole table and
            // not within its meridian. The third row has the id 27 whichever meridian it belongs
            // to.
            var branches = chart.SystemLines.Index().Where(branch => branch.Item["line"] == line["code"]).ToList();
            // A meridian without branches is left out. The meridian's own line was written by
            // AddAll and is only listed again, while AddBranch writes a new one.
            if (branches.Count > 0) entries.AddRange([meridian, .. branches.Select(branch => AddBranch(meridian, branch.Item, FirstBranchId + branch.Index))]);
        }
        AddView("JLXT001", new("经络系统", "The system of meridians"), "AcuSystem", "System", entries, MenuOf(entries), WholeBody);
    }

    private Entry AddBranch(Entry meridian, TableRow branch, int id)
    {
        var (letters, column, kind) = branch.Read(
            "type",
            type => Kinds.TryGetValue(type, out var known) ? known : throw new FormatException($"expected {string.Join(", ", Kinds.Keys)}, found \"{type}\""));
        // The Chinese name keeps its first three characters, so 手太阴肺经 with 络脉 becomes 手太阴络脉; it
        // must have at least three.
        var name = new Naming(meridian.Name.Chinese[..3] + kind.Chinese, $"{meridian.Label.English} {kind.English}");
        // The number is made of the kind and the meridian, JLXTLM001 for the LuoMai of the first
        // one. Two rows of one type for the same meridian would share it.
        var entry = new Entry(id, $"JLXT{letters}{meridian.Id:000}", name, name, branch.Read("points", Points), branch.Read("inside", Names), "");
        AddEntry(entry, branch["type"], ("noun_desc", TableAdder.Both(branch, "text")), (column, Chart.SystemLine(branch)));
        return entry;
    }

    private void AddTrain(TableRow train)
    {
        var (name, muscles) = (TableAdder.Both(train, "name"), train.Read("muscles", Names));
        // The id comes from the row and not from a count, so the table itself has to keep it apart
        // from the ids given out here. The muscles count as an inner course for a deep train only.
        var entry = new Entry((int)train.Read("id", Chart.Number), "JPLC" + train["id"], name, name, train.Read("points", Points), Chart.IsDeep(train) ? muscles : "", "");
        // Its points are not noted under its number: a search for one opens the meridian.
        AddLine(entry, "AnatomyTrain",
            ("noun_desc", TableAdder.Both(train, "text")), ("yundonggongneng", TableAdder.Both(train, "motion")), ("zishigongneng", TableAdder.Both(train, "posture")),
            ("linchuangwenti", TableAdder.Both(train, "problems")), ("jiepou", muscles), ("line_model_list", Chart.Train(train)),
            ("line_hight_model_list", Chart.Train(train) + Chart.Lit));
        // The muscles are passed whether the train is deep or not, so that the view lists them in
        // both cases.
        AddView(entry.No, name, "ANATOMY_TRAIN", "AnatomyTrain", [entry], MenuOf(entry.Points), $"{WholeBody} 0,{train["turn"]},0", muscles);
    }

    private void AddEntry(Entry entry, string type, params (string, object)[] texts)
    {
        AddLine(entry, type, texts);
        AddPoints(entry.No, entry.Points);
    }

    private void AddLine(Entry entry, string type, params (string, object)[] texts)
    {
        // The texts come last because a later cell replaces an earlier one of the same column. A
        // Naming among them also fills the English column.
        tables.Add("acu_jl_buwei",
        [
            ("jl_id", entry.Id), ("jl_no", entry.No), ("type", type), ("jl_name", entry.Name), ("label_a", entry.Label), ("neibuxunxun", entry.Inner),
            ("yincangzhedang", entry.Cover), ("qiu_list", string.Join(',', entry.Points.Select(point => Chart.Sphere(point) + "#1"))), .. texts,
        ]);
    }

    private void AddPoints(string no, IEnumerable<TableRow> points)
    {
        foreach (var point in points) tables.Add("acu_noun_submodel", ("no", no), ("qiu", Chart.Sphere(point)), ("zhen", Chart.Needle(point)), ("mingpai", Chart.Plate(point)));
    }

    private void AddView(string no, Naming name, string sceneType, string menuType, List<Entry> entries, Naming menu, string camera, string muscles = "")
    {
        // Inner courses are joined with commas and may hold empty pieces or names that are no
        // parts; those that parts.Find doesn't know drop out here. An organ shared by several
        // entries is listed once.
        var organs = entries.SelectMany(entry => entry.Inner.Split(','))
            .Concat(muscles.Split(','))
            .Where(part => parts.Find(part) is not null)
            .Distinct()
            .Select(organ => organ + ":0");
        // A view that is given muscles leaves out the selectors for nerves and vessels.
        tables.Add("veva_noun",
            ("nounNo", no), ("nounName", name), ("sceneType", sceneType), ("camera_params", camera), ("secondLoad", $"{Chart.Set},{SkinSet}:*"),
            ("submodelList", $"set={SkinSet} {Anatomy} {(muscles.Length > 0 ? "" : Supply)} {string.Join(' ', organs)}"));
        tables.Add(
            "acu_noun", ("noun_no", no), ("noun_name", name), ("jl_list", string.Join(',', entries.Select(entry => entry.Id))),
            ("menu_type", menuType), ("menu_list", menu));
        AddGroup(no, name, entries);
    }

    private void AddGroup(string no, Naming name, List<Entry> entries)
    {
        // The entry's texts are repeated for every view that lists it, so one id occurs under
        // several group numbers.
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
        const float Long = 1.1f, FromFingers = 0.9f, Margin = 0.09f, SmallMargin = 0.05f;
        // A point that wasn't surveyed gives null, which OfType drops, so it has no say in the
        // framing.
        List<Vector3> places = [.. points.Select(point => survey.GetValueOrDefault(point["code"])?.Position).OfType<Vector3>()];
        // Without any surveyed point the heights become -1 and 1. Their span of 2 exceeds Long,
        // and the whole body is shown.
        float low = places.Select(place => place.Y).DefaultIfEmpty(-1).Min(), high = places.Select(place => place.Y).DefaultIfEmpty(1).Max();
        if (high - low > Long) return FormattableString.Invariant($"{WholeBody} 0,{turn},0");
        // From fingertips to crown: seen from a little farther, the viewer would make room for the legs as well.
        var margin = high - low > FromFingers ? SmallMargin : Margin;
        // A nameless part serves as the box to be framed, in metres like the survey. Points from
        // 0.2 to 0.7 span 0.5, get the margin 0.09, and give a box from 0.11 to 0.79; its width
        // and depth are fixed.
        var stretch = new PartEntry { Name = "", Set = "", Lowest = new(-0.3f, low - margin, -0.1f), Highest = new(0.3f, high + margin, 0.1f) };
        return CameraText.Fit([stretch], new Vector3(0, turn, 0), Zoom);
    }

    /// <summary>A row of the table has its verse on one line.</summary>
    private static string InLines(string verse) => verse.Replace(" / ", "\n");

    /// <summary>
    /// Resolves selectors to the names of the parts they pick, joined with commas; the states
    /// picked with them are dropped.
    /// </summary>
    private string Names(string selectors) => string.Join(',', parts.PickStates(selectors).Select(picked => picked.Part.Name));

    /// <summary>
    /// Only the first branch of the text is read. A code that the chart doesn't know stops the
    /// build instead of leaving a gap in the list.
    /// </summary>
    private List<TableRow> Points(string codes) =>
        [.. Chart.Branches(codes)[0].Select(code => chart.FindPoint(code) ?? throw new FormatException($"expected a point, found \"{code}\""))];

    /// <summary>
    /// Points are keyed by the name of their sphere, lines in the overload below by their id, as in
    /// jl_list.
    /// </summary>
    private static Naming MenuOf(List<TableRow> points) => TableAdder.Menu(points.Select(point => (Chart.Sphere(point), TableAdder.Both(point, "name"))));

    private static Naming MenuOf(List<Entry> lines) => TableAdder.Menu(lines.Select(line => ($"{line.Id}", line.Label)));

    /// <summary>
    /// Carries what acu_jl_buwei and acu_group both need, so that the two agree. Inner and Cover
    /// are names joined with commas, empty where there are none.
    /// </summary>
    private sealed record Entry(int Id, string No, Naming Name, Naming Label, List<TableRow> Points, string Inner, string Cover);
}
