/*
 * Fills srch_res and srch_keyword from the other tables. AddAll collects structures, parts that
 * views show only on request, views, acupoints and landmarks, and passes each as an Entry to Add,
 * which writes a result row and, once for each title and type, a row of keywords. The order
 * matters: AddAcupoints reads the result rows written before it to find names already in use. Add
 * also gathers muscles and structures for AskedRows and marks the other names that were looked up,
 * so these are used only at the end.
 */
using Osmer.Content.Acupuncture;
using Osmer.Content.Body;
using Osmer.Content.Tables;
using ToolGood.Words.Pinyin;

namespace Osmer.Content.Parts;

/// <summary>Adds a row of the search for each view, structure, acupoint, landmark and animation that the other tables hold.</summary>
public sealed class SearchRows
{
    /// <summary>Where the content server has the pictures of the views.</summary>
    public const string PictureFolder = "pictures/views";

    /// <summary>
    /// Also lends its picture to results whose view has none.
    /// </summary>
    private const string MaleView = "JCMXST001M";
    /// <summary>
    /// Has to equal what SystemOf makes of the system 肌肉, or Add would gather no muscles.
    /// </summary>
    private const string MuscleSystem = "肌肉系统";

    // The viewer tells the categories by the texts 87 to 90.
    private static readonly Naming Structures = new("结构", "Structures");
    private static readonly Naming Models = new("模型", "Models");
    private static readonly Naming Landmarks = new("标志", "Landmarks");
    private static readonly Naming Animations = new("动画", "Animations");
    private static readonly Naming Acupoints = new("穴位", "Acupoints");
    private static readonly Naming Nameless = new("", "");
    private static readonly Naming Vessels = new("心血管系统", "Cardiovascular");
    /// <summary>
    /// The male body comes first, so a structure that both bodies have takes its keywords from
    /// there, though it gets a result row for each.
    /// </summary>
    private static readonly (string View, string Group)[] Bodies = [(MaleView, "男性结构"), ("JCMXST001F", "女性结构")];

    private readonly Dictionary<string, Table> tables;
    private readonly PartList parts;
    private readonly string content;
    private readonly HashSet<string> pictures;
    private readonly Dictionary<string, TableRow> views;
    /// <summary>
    /// The titles and types that have keywords already. Naming is a record, so equal texts count as
    /// the same title.
    /// </summary>
    private readonly HashSet<(Naming Name, string Type)> keywords = [];
    /// <summary>
    /// Both go by the English name, and the first entry with a name stays.
    /// </summary>
    private readonly Dictionary<string, Naming> muscles = [], structures = [];
    private readonly OtherNames others;

    /// <summary>
    /// The tables and parts are set first, because reading the views below uses both. Two tables of
    /// one name make the constructor throw.
    /// </summary>
    public SearchRows(IEnumerable<Table> tables, PartList parts, string content)
    {
        (this.tables, this.parts, this.content) = (tables.ToDictionary(table => table.Name), parts, content);
        others = new OtherNames(content);
        pictures = [.. PicturesIn(content).Select(file => Path.GetFileNameWithoutExtension(file))];
        // Views are filtered before doubles are dropped, so an excluded row does not hide a later
        // one of the same number. Without DistinctBy a repeated number would throw.
        views = Rows("veva_noun").Where(IsForLearners).DistinctBy(view => view["nounNo"]).ToDictionary(view => view["nounNo"]);
    }

    /// <summary>
    /// Full paths of the pictures directly in the folder; without the folder there are none.
    /// </summary>
    public static string[] PicturesIn(string content) =>
        Path.Combine(content, "ui", "host", "views") is var folder && Directory.Exists(folder) ? Directory.GetFiles(folder, "*.webp") : [];

    public void AddAll(IReadOnlyList<PartGroup> groups)
    {
        // Both tables are needed. Otherwise nothing is added, and the other names are not checked
        // either.
        if (!tables.ContainsKey("srch_res") || !tables.ContainsKey("srch_keyword")) return;
        foreach (var (view, group) in Bodies) AddStructures(view, group, groups);
        AddMembranes();
        AddViews();
        // Has to follow the structures and views, whose names decide which points need their code
        // in the title.
        AddAcupoints();
        // Those of a bone that only she has are the same once more.
        foreach (var mark in Rows("veva_bzjg").Where(mark => mark["type"] is "BZ" or "JG" or "XT").DistinctBy(mark => (mark["type"], mark["pengzhuangkuang"])))
        {
            // The bone may be missing from the list of parts; the landmark is then added without a
            // class.
            var bone = parts.All.FirstOrDefault(part => part.Name == mark["sm_name"]);
            var name = new Naming(mark["sm_ch_name"], mark["sm_en_name"]);
            // A landmark has no view, so it must bring an Owner: Add would otherwise look up the
            // empty view number and throw. Its resource is the three columns joined, such as
            // "12,200,7".
            Add(new Entry(name, mark["type"], Landmarks, "", $"{mark["r"]},{mark["g"]},{mark["b"]}")
            {
                Owner = new(mark["sm_name"], mark["sm_name"]),
                Classify = bone is null ? Nameless : new(bone.Chinese, bone.English),
            });
        }

        if (tables.TryGetValue("res_model_parent", out var named)) others.AddTo(named);
        // Comes after all calls of Add, which fill the two dictionaries.
        AskedRows.AddTo(tables, content, muscles, structures);
        // Each name that Add looks up counts as known, so a check before the last entry would
        // report rows that are still to be used.
        if (others.Faults().ToList() is { Count: > 0 } faults) throw new ContentException(faults);
    }

    /// <summary>
    /// A missing table reads as an empty one, so the steps that need it add nothing.
    /// </summary>
    private IReadOnlyList<TableRow> Rows(string table) => tables.GetValueOrDefault(table)?.Rows ?? [];

    private static Naming NameIn(TableRow row, string column) => new(row[column], row[column + TableColumn.English]);

    /// <summary>
    /// Decides for the whole search: a view that fails here is not offered, and no structure or
    /// acupoint can open in it.
    /// </summary>
    private bool IsForLearners(TableRow view) =>
        view["sceneType"] is not ("NULL" or "FBX_TOOL" or Ultrasound.UltrasoundRows.JointType or Ultrasound.UltrasoundRows.AnimationType)
        && view["nounNo"] is not ("XIAOREN" or "ZHUANGTAI") && view["is_delete"] != "y" && view["nounType"] != Motion.AnimationRows.StageKind
        && !view["sceneType"].StartsWith("JMDW", StringComparison.Ordinal) && !new RowContext(parts, view["submodelList"]).IsAhead;

    /// <summary>
    /// Adds single parts, then the groups of which the view shows several parts, then the groups
    /// from the layer tree and from the list of other names.
    /// </summary>
    private void AddStructures(string view, string body, IReadOnlyList<PartGroup> groups)
    {
        if (!views.TryGetValue(view, out var row)) return;
        List<PartEntry> shown = [.. row.Read("submodelList", parts.PickView).Select(picked => picked.Part).Distinct()];
        // Made a list once, since it is searched again for each part shown.
        var spoken = Others(groups).ToList();
        // What shows of the eyes between the lids is no eye of its own.
        foreach (var part in shown.Where(part => !spoken.Exists(group => group.Name.English == part.English && !group.Members.Contains(part)))) AddStructure(new(part.Chinese, part.English), [part]);
        var members = shown.ToLookup(part => part.Group);
        // A group with one part in view is left out, since that part has its own entry.
        foreach (var group in groups.Where(group => members[group.Name].Count() > 1)) AddStructure(new(group.Chinese, group.English), [.. members[group.Name]]);
        // The heart is found as itself, not once more with its valves.
        foreach (var (name, held) in spoken.Where(group => !group.Members.Exists(part => part.English == group.Name.English)))
        {
            // Sides are told apart only if all members lie in the limbs. Three left and three
            // right ones then give two results of the same name, which share one row of keywords.
            var bySide = held.Intersect(shown).GroupBy(part => held.TrueForAll(IsOfLimb) ? PartList.SideOf(part) : PartList.Middle);
            foreach (var side in bySide.Where(side => side.Count() > 1)) AddStructure(name, [.. side]);
        }

        // The system is taken from the first part, so the list must not be empty; the callers see
        // to that.
        void AddStructure(Naming name, List<PartEntry> held) =>
            Add(new Entry(name, "model_single", Structures, view, string.Join(',', held.Select(part => part.Name))) { Classify = SystemOf(held[0]), Group = body });
    }

    /// <summary>The groups of the layer tree below the whole body, and those that people speak of.</summary>
    private IEnumerable<(Naming Name, List<PartEntry> Members)> Others(IReadOnlyList<PartGroup> groups) =>
        Rows("res_model_parent").Where(group => group["parent_name"].Length > 0).ExceptBy(groups.Select(group => group.Name), group => group["name"])
            .Select(group => (new Naming(group["ch_name"], group["en_name"]), group["load_model_list"].Split(' ').Select(parts.Find).OfType<PartEntry>().ToList()))
            .Concat(others.Groups(parts));

    /// <summary>One side alone is looked at: the two lie far apart.</summary>
    private static bool IsOfLimb(PartEntry part) => PartList.SideOf(part) != PartList.Middle && part.Region is not ("head" or "neck" or "chest" or "Back" or "Abdomen");

    /// <summary>What the whole bodies leave out opens in the first view that asks for it.</summary>
    private void AddMembranes()
    {
        // PickView lets such a part through only where the view names it, its group or its exact
        // set.
        var found = from view in views
                    from picked in view.Value.Read("submodelList", parts.PickView)
                    where picked.Part.Only == Presence.Asked
                    select (View: view.Key, picked.Part);
        foreach (var (view, part) in found.DistinctBy(pair => pair.Part.Name))
            Add(new Entry(new(part.Chinese, part.English), "model_single", Structures, view, part.Name) { Classify = SystemOf(part) });
    }

    /// <summary>
    /// Add compares the Chinese text with MuscleSystem, so a change of the ending here must be made
    /// there too.
    /// </summary>
    private Naming SystemOf(PartEntry part)
    {
        if (part.System is "动脉" or "静脉") return Vessels;
        // Where no menu has the system's name, the Chinese one stands in for the English.
        var english = Rows("veva_right_menu").FirstOrDefault(menu => menu["rm_name"] == part.System)?["rm_name@en"];
        // 骨连结 stays as it is, the others get an ending: 肌肉 becomes 肌肉系统.
        return new(part.System == "骨连结" ? part.System : part.System + "系统", english ?? part.System);
    }

    private void AddViews()
    {
        HashSet<string> animations = [.. Rows("osmer_anim_info").Concat(Rows("veva_anim_info")).Select(animation => animation["am_no"])];
        HashSet<string> lines = [.. Rows("acu_noun").Select(view => view["noun_no"])];
        foreach (var (number, view) in views)
        {
            // Being an animation goes before being a view of acupoints. The latter has a type of
            // its own but stands among the models.
            var (type, category) = animations.Contains(number) ? ("animation", Animations) : (lines.Contains(number) ? "acu" : "model", Models);
            Add(new Entry(NameIn(view, "nounName"), type, category, number, number));
        }
    }

    /// <summary>A point opens in the smallest view that shows it, which is that of its own line; one that belongs to none in that of its region.</summary>
    private void AddAcupoints()
    {
        HashSet<string> regions = [.. Rows("acu_jl_buwei").Where(row => row["type"] == "BuWei").Select(row => row["jl_no"])];
        // Views that are no regions come first, then those with fewer rows, and the lookup keeps
        // this order. A sphere in a line of 60 rows, a line of 20 and a region of 8 opens in the
        // line of 20.
        var bySphere = Rows("acu_noun_submodel").Where(row => views.ContainsKey(row["no"])).GroupBy(row => row["no"])
            .OrderBy(view => regions.Contains(view.Key)).ThenBy(view => view.Count()).SelectMany(view => view).ToLookup(row => row["qiu"], row => row["no"]);
        // Points whose sphere is in no offered view are dropped, which is what lets First find a
        // view below. A point without acu_name goes by its plain name.
        var points = Rows("acu_submodel").Where(point => bySphere.Contains(point["qiu"])).DistinctBy(point => (point["code"], point["acu_name"]))
            .Select(point => (Row: point, Name: NameIn(point, point["acu_name"].Length > 0 ? "acu_name" : "name"))).ToList();
        // Worked out before the loop, which adds the points' own names to srch_res: later, these
        // would count as taken too.
        var (chinese, english) = (Shared(name => name.Chinese), Shared(name => name.English));
        foreach (var (point, name) in points)
        {
            var view = bySphere[point["qiu"]].First();
            // The title may carry the code, while the name stays bare for pinyin and keywords.
            // Points of the ear keep their name even if others share it.
            Add(new Entry(name, "acu_single", Acupoints, view, point["qiu"])
            {
                Title = Ear.Holds(point["qiu"]) ? name : new(Titled(name.Chinese, chinese), Titled(name.English, english)),
                Classify = NameIn(views[view], "nounName"),
                Code = Listed([.. PointCodes.Of(point["code"]), name.Chinese + "穴", .. OldSpelling.Of(SyllablesOf(name))]),
            });

            // Each language is checked by itself: "Futu" with the code LI18 becomes "Futu LI18",
            // while a Chinese name that is not shared stays bare.
            string Titled(string own, HashSet<string> shared) => shared.Contains(own) ? $"{own} {point["code"]}" : own;
        }

        // Futu is a point of the neck and one of the thigh, and 腕骨 also the bones of the wrist.
        HashSet<string> Shared(Func<Naming, string> language) =>
        [
            .. Rows("srch_res").Select(row => language(NameIn(row, "res_name"))),
            .. points.Where(point => !Ear.Holds(point.Row["qiu"])).CountBy(point => language(point.Name)).Where(name => name.Value > 1).Select(name => name.Key),
        ];
    }

    /// <summary>
    /// Every result passes through here. An entry that lacks its name in either language is dropped
    /// entirely.
    /// </summary>
    private void Add(Entry entry)
    {
        var name = entry.Name;
        if (name.Chinese.Length == 0 || name.English.Length == 0) return;
        var title = entry.Title ?? name;
        // Without an Owner the view must be among the offered ones, or the lookup throws.
        var owner = entry.Owner ?? NameIn(views[entry.View], "nounName");
        tables["srch_res"].Add(new Dictionary<string, string>
        {
            ["res_name"] = title.Chinese,
            ["res_name@en"] = title.English,
            ["app_id"] = entry.View,
            ["app_name"] = owner.Chinese,
            ["app_name@en"] = owner.English,
            ["res_no"] = entry.Resource,
            ["classify"] = entry.Classify.Chinese,
            ["classify@en"] = entry.Classify.English,
            ["res_icon"] = $"/{PictureFolder}/{(pictures.Contains(entry.View) ? entry.View : MaleView)}.webp",
            ["res_type"] = entry.Type,
            ["moudle_name"] = entry.Group,
            ["search_type"] = entry.Category.Chinese,
            ["search_type@en"] = entry.Category.English,
        });
        // The result row above is written each time; what follows happens once for a title and
        // type.
        if (!keywords.Add((title, entry.Type))) return;
        // Goes by the bare name, not the title, and takes entries of every type, views and
        // acupoints included.
        structures.TryAdd(name.English, name);
        if (entry.Classify.Chinese == MuscleSystem) muscles.TryAdd(name.English, name);
        // Looked up by the title, so other names of a point whose English title carries a code
        // have to be listed under that longer title.
        var called = others.Of(title);
        var syllables = SyllablesOf(name);
        // Each list of keywords holds the name in the other language, so either one finds the
        // entry.
        tables["srch_keyword"].Add(new Dictionary<string, string>
        {
            ["res_name"] = title.Chinese,
            ["res_name@en"] = title.English,
            ["res_type"] = entry.Type,
            ["keyword_list"] = Listed(name.English, entry.Code, called.Chinese, called.English),
            ["keyword_list@en"] = Listed(name.Chinese, entry.Code, called.English, called.Chinese),
            ["keyword_pinyin"] = syllables.Count > 0 ? string.Concat(syllables) : WordsHelper.GetPinyin(name.Chinese).ToLowerInvariant(),
            ["keyword_cqlszx"] = syllables.Count > 0 ? string.Concat(syllables.Select(syllable => syllable[0])) : WordsHelper.GetFirstPinyin(name.Chinese).ToLowerInvariant(),
        });
    }

    /// <summary>
    /// The pinyin of a name whose English one is its sound, as those of acupoints are, which tells how letters
    /// with several readings are read there: 肺俞 is "feishu". None for all others.
    /// </summary>
    private static List<string> SyllablesOf(Naming name)
    {
        // Spells ü as v, so that it can match readings written with v.
        var spelled = name.English.Replace('ü', 'v').ToLowerInvariant();
        // The position in the English name up to which the letters so far have been heard.
        var (heard, syllables) = (0, new List<string>());
        foreach (var letter in name.Chinese)
        {
            // For 肺俞, "fei" fits at 0 and moves the position to 3, where "shu" fits and another
            // reading such as "yu" does not.
            var syllable = WordsHelper.GetAllPinyin(letter)
                .Find(reading => string.Compare(spelled, heard, reading, 0, reading.Length, StringComparison.OrdinalIgnoreCase) == 0);
            // One letter without a fitting reading rejects the whole name, and Add then takes the
            // library's own pinyin.
            if (syllable is not { Length: > 0 }) return [];
            syllables.Add(spelled.Substring(heard, syllable.Length));
            heard += syllable.Length;
        }

        return syllables;
    }

    /// <summary>
    /// Empty texts are left out, so no separator stands without a name beside it.
    /// </summary>
    private static string Listed(params string[] names) => string.Join(OtherNames.Separator, names.Where(name => name.Length > 0));

    /// <summary>
    /// View is the number of the view that opens, Resource what is picked in it. Both are written
    /// to srch_res unchanged.
    /// </summary>
    private sealed record Entry(Naming Name, string Type, Naming Category, string View, string Resource)
    {
        /// <summary>By which it is offered and searched, where its name alone would also lead elsewhere.</summary>
        public Naming? Title { get; init; }

        /// <summary>What stands in place of the view's name.</summary>
        public Naming? Owner { get; init; }

        public Naming Classify { get; init; } = Nameless;

        /// <summary>
        /// Set only for structures of the whole bodies; the other entries leave the column empty.
        /// </summary>
        public string Group { get; init; } = "";

        /// <summary>
        /// Further keywords, already joined with the separator, which go into the lists of both
        /// languages.
        /// </summary>
        public string Code { get; init; } = "";
    }
}
