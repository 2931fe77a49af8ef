/*
 * Checks the repository's content folder with xunit tests of three kinds. Some read the drafted
 * tables and compare names, views, groups and icons with the parts that the body description
 * yields. Others build a small PartList by hand and test how selectors pick from it. The rest
 * sample points or mesh vertices, move them by a figure's measures or the body's posture, and
 * limit how far volumes and distances may change. Tests of content find their folder through
 * Root(). Those that use Draft share one lazy build: the first reader waits for it, and if the
 * build throws, later readers get the same exception.
 */
using System.Numerics;
using System.Text.Json;
using Osmer.Content.Acupuncture;
using Osmer.Content.Body;
using Osmer.Content.Figures;
using Osmer.Content.Parts;
using Osmer.Content.Tables;

namespace Osmer.Content.Tests;

public class SampleContentTests
{
    /// <summary>Making it takes seconds, and nobody changes it.</summary>
    private static readonly Lazy<(Dictionary<Table, List<string[]>> Chinese, Dictionary<Table, List<string[]>> English)> Draft = new(() => TableDraft.Of(Path.Combine(Root(), "content")));

    /// <summary>Whoever renames or removes a part learns here which tables and texts speak of it, without building the body.</summary>
    [Fact]
    public void Tables_and_texts_fit_the_parts_of_the_body()
    {
        var content = Path.Combine(Root(), "content");
        var (chinese, english) = Draft.Value;
        // The keys are compared as sequences, so both languages need the same tables in the same
        // order.
        Assert.Equal(chinese.Keys, english.Keys);

        // Rows of a Table are read by column name here, while the rows in Draft's dictionaries are
        // plain arrays, read by the position of a column in Stored.
        var icons = from table in chinese.Keys
                    from column in table.Columns
                    where (table.Name, column.Name) is ("res_classify", "res_fy_icon_url") or ("veva_right_menu", "normal_img")
                    from row in table.Rows
                    select row[column.Name];
        Assert.All(icons, icon => Assert.True(File.Exists(Path.Combine(content, "ui", "icons", icon + ".svg")), $"There is no icon '{icon}'."));
    }

    /// <summary>A part of the brain that is named wrongly there is pink all through when it is cut, and clothes that are missing fill the whole section.</summary>
    [Fact]
    public void A_cut_knows_where_the_parts_of_the_brain_are_grey_and_what_are_clothes()
    {
        var body = Path.Combine(Root(), "content", "body");
        var names = PartNames.Read(body);
        var parts = Description.Read(body).Parts;
        var listed = ListedIn("NerveModel");
        // Doubles count across the looks too: a name listed under two looks of NerveModel fails
        // here.
        Assert.Equal(listed.Distinct(), listed);
        Assert.Empty(listed.Except(NamesOf(parts)));
        // Together with the check before it, this lets the list hold further names of the body,
        // but leave out no lobe.
        Assert.Empty(NamesOf(parts.Where(part => part.Groups.Contains("lobes"))).Except(listed));
        // Clothes have to match exactly. Distinct takes away names that come up for both sides or
        // for several parts; the list gets no such help, so a name written twice in it fails.
        Assert.Equal(NamesOf(parts.Where(part => part.Tissue == "cloth")).Distinct().Order(), ListedIn("OneSideModel").Order());

        static List<string?> ListedIn(string table)
        {
            // The names are spread into a list before the method returns, because the elements
            // can't be read once the document is disposed.
            using var file = JsonDocument.Parse(File.ReadAllText(Path.Combine(Root(), "content", "packaged", "Cut", table + ".json")));
            return [.. file.RootElement.EnumerateObject().SelectMany(look => look.Value.EnumerateArray()).Select(name => name.GetString())];
        }

        // Both sides are asked for each part, since the lists hold the names of sided parts. A
        // part without sides can therefore give its name twice.
        IEnumerable<string?> NamesOf(IEnumerable<Part> some) => some.SelectMany(part => "LR".SelectMany(side => names.All(part, side))).Select(naming => naming.Name);
    }

    /// <summary>A view that a browser offers without a picture looks like one that doesn't work; eng/view-pictures takes them.</summary>
    [Fact]
    public void Every_view_that_is_offered_has_a_picture()
    {
        var (content, body) = (Path.Combine(Root(), "content"), Path.Combine(Root(), "content", "body"));
        var parts = TableDraft.PartsOf(Description.Read(body).Parts, PartNames.Read(body));
        var views = Draft.Value.Chinese.Keys.Single(table => table.Name == "veva_noun");
        var target = Directory.CreateTempSubdirectory().FullName;
        foreach (var file in ModelLibraries.Write(content, views, new PartList([.. parts]), target))
        {
            using var library = JsonDocument.Parse(File.ReadAllText(file));
            var entries = library.RootElement.GetProperty("List").EnumerateArray().ToList();
            // Without this, a library with no entries would pass the next check, which looks only
            // for entries with an empty icon_url.
            Assert.NotEmpty(entries);
            Assert.Empty(entries.Where(entry => entry.GetProperty("icon_url").GetString() == "").Select(entry => entry.GetProperty("app_id").GetString()));
        }

        Directory.Delete(target, true);
    }

    /// <summary>Vertebrae without them float above each other.</summary>
    [Fact]
    public void A_view_shows_the_discs_between_its_vertebrae()
    {
        var names = PartNames.Read(Path.Combine(Root(), "content", "body"));
        // A lookup, since several parts may share a name. It gives an empty sequence for an
        // unknown key: an unknown vertebra would count as shown, and an unknown disc as missing.
        var named = Description.Read(Path.Combine(Root(), "content", "body")).Parts.Where(part => !part.Sides).ToLookup(part => part.Name, part => names.All(part, 'L').First().Name);
        // These 23 names from top to bottom make 22 pairs of neighbours. The order matters, as
        // each disc is sought between a name and the next one.
        string[] spine = ["axis", "C3", "C4", "C5", "C6", "C7", .. Enumerable.Range(1, 12).Select(i => $"T{i}"), "L1", "L2", "L3", "L4", "L5"];
        var (views, rows) = Draft.Value.English.Single(table => table.Key.Name == "veva_noun");
        // The position of a column in Stored is its index in each row array. A column that isn't
        // there gives -1, and reading the row then throws.
        var (name, states) = (views.Stored.ToList().FindIndex(column => column.Name == "nounName"), views.Stored.ToList().FindIndex(column => column.Name == "submodelList"));

        // Only cells that hold a JSON object of part names and states are parsed. A disc is named
        // after the vertebra above it: the pair C3 and C4 asks for disc_C3, and axis, which has no
        // number in its name, for disc_C2. A disc is reported when its view shows both neighbours
        // in full and nothing of the disc.
        var bare = from row in rows
                   where row[states].StartsWith('{')
                   let shown = JsonSerializer.Deserialize<Dictionary<string, int>>(row[states])!.Where(part => part.Value is not (PartList.Hidden or PartList.HiddenForGood)).Select(part => part.Key).ToHashSet()
                   from pair in spine.Zip(spine.Skip(1))
                   let disc = pair.First == "axis" ? "disc_C2" : "disc_" + pair.First
                   where shown.IsSupersetOf(named[pair.First].Concat(named[pair.Second])) && !shown.Overlaps(named[disc])
                   group disc by row[name] into view
                   select $"{view.Key}: {string.Join(' ', view)}";
        Assert.Empty(bare);
    }

    [Fact]
    public void A_muscle_has_its_bones_and_shares_its_supply_with_muscles_of_its_own_side()
    {
        var (_, english) = Draft.Value;
        // Gives one column of the rows whose other column passes the test, in the order of the
        // table. The assertions on the last texts below rely on that order.
        IEnumerable<string> Read(string name, string column, string where, Func<string, bool> holds)
        {
            var (table, rows) = english.Single(table => table.Key.Name == name);
            var columns = table.Stored.Select(stored => stored.Name).ToList();
            return rows.Where(row => holds(row[columns.IndexOf(where)])).Select(row => row[columns.IndexOf(column)]);
        }

        // One row with one cell is expected. The bones are a single string joined by commas, so
        // their order counts as well.
        Assert.Equal(["JianJiaGu_R,RaoGu_R"], Read("veva_submodel_relation", "related_models", "sm_name", name => name == "GongErTouJiDuanTou_R"));
        // It holds one of the costal cartilages; the others would hang in the air.
        Assert.Equal(["DiYiLeiGu_R,DiYiLeiRuanGu_R,SuoGu_R"], Read("veva_submodel_relation", "related_models", "sm_name", name => name == "SuoGuXiaJi_R"));
        // The cell lists ids of texts, which are then sought in res_web. Single makes sure that
        // the muscle has just one such row.
        var contents = Read("res_relation", "rw_ids", "sm_name", name => name == "GangXiaJi_L").Single().Split(',');
        // The texts on supply are the last ones in the table. Each lists the muscle, then the
        // artery or nerve, then the other muscle it supplies, all with the ending of the same
        // side.
        Assert.Equal(
            ["GangXiaJi_L,JianJiaShangDongMai_L,GangShangJi_L", "GangXiaJi_L,JianJiaShangShenJing_L,GangShangJi_L"],
            Read("res_web", "content", "rw_id", contents.Contains).TakeLast(2));
        Assert.Contains("Suprascapular nerve", Read("res_web", "title", "rw_id", contents.Contains).Last());

        // A small muscle is there for its text alone; that of the cremaster names the genitofemoral nerve, whose Chinese name ends in that of the femoral one.
        contents = Read("res_relation", "rw_ids", "sm_name", name => name == "GuZhiJi_L").Single().Split(',');
        var supplied = Read("res_web", "content", "rw_id", contents.Contains).Last().Split(',');
        // The text may name more muscles than these four, but has to name them all.
        Assert.Superset(new HashSet<string>(["GuNeiCeJi_L", "GuZhongJianJi_L", "QiaJi_L", "ChiGuJi_L"]), supplied.ToHashSet());
        // The list is split into whole names first, so this looks for an equal name and not for a
        // piece of a longer one.
        Assert.DoesNotContain("TiGaoJi_L", supplied);
    }

    [Fact]
    public void A_group_of_the_layer_tree_has_its_texts_and_lists_all_that_lies_below_it()
    {
        // ToDictionary throws when two groups have the same name, so this also proves the names
        // unique.
        var groups = Draft.Value.Chinese.Keys.Single(table => table.Name == "res_model_parent").Rows.ToDictionary(row => row["name"]);
        Assert.Empty(groups.Where(group => group.Value["description"].Length == 0 || group.Value["description@en"].Length == 0).Select(group => group.Key));
        Assert.Contains("GuZhiJi_R", groups["DaTuiJi"]["load_model_list"]);

        // It lies in the abdomen, but is a muscle of the hip.
        Assert.Equal(["RenTi", "JiRou", "XiaZhiJi", "KuanJi", "QiaYaoJi_L"], groups.Keys.Where(name => groups[name]["load_model_list"].Contains("YaoDaJi_L")).OrderByDescending(name => groups[name]["load_model_list"].Length));
    }

    [Fact]
    public void No_group_of_the_layer_tree_is_overfilled_or_holds_parts_of_another_system()
    {
        var drafts = Draft.Value.Chinese.Keys.ToDictionary(table => table.Name);
        // The same rows under shorter access: drafts is still needed, because Overfilled takes the
        // tables themselves.
        var tables = drafts.ToDictionary(table => table.Key, table => table.Value.Rows);
        var parents = tables["res_model_parent"].ToDictionary(row => row["name"], row => row["parent_name"]);
        // The skin is there twice, and a view shows one of them.
        var parts = tables["veva_submodel"].Where(row => row["layer_parent_name"].Length > 0 && row["right_menu_name"] != "皮肤").ToList();

        Assert.Empty(LayerTree.Overfilled(drafts["res_model_parent"], drafts["veva_submodel"]));
        // Parts are gathered by system, and one part is kept for each different right_menu_name.
        // More than one left means that a system mixes menus, and the failure then shows one part
        // of each.
        Assert.All(parts.GroupBy(row => SystemOf(row["layer_parent_name"])), system => Assert.Single(system.DistinctBy(row => row["right_menu_name"]).Select(row => row["sm_name"])));

        // Climbs until the parent is RenTi or empty. If KuanJi lies under XiaZhiJi, that under
        // JiRou and that under RenTi, then KuanJi gives JiRou. A parent without a row of its own
        // throws, and a ring of parents would never end.
        string SystemOf(string group) => parents[group] is "RenTi" or "" ? group : SystemOf(parents[group]);
    }

    /// <summary>Muscles of hand and foot share their names, so that a selector easily takes both.</summary>
    [Fact]
    public void A_group_that_people_speak_of_mixes_no_hand_with_a_foot()
    {
        var (content, body) = (Path.Combine(Root(), "content"), Path.Combine(Root(), "content", "body"));
        var parts = new PartList([.. TableDraft.PartsOf(Description.Read(body).Parts, PartNames.Read(body))]);
        // A group is reported only if it has a member in both places; one that keeps to the hand
        // or to the foot passes.
        Assert.Empty(new OtherNames(content).Groups(parts)
            .Where(group => LiesIn(group.Members, "hand", "underarm001") && LiesIn(group.Members, "foot", "lowarleg"))
            .Select(group => group.Name.English));

        // Only the ending of a region is compared, so the words given have to be spelt as the
        // regions end in the description.
        static bool LiesIn(List<PartEntry> members, params string[] regions) => members.Exists(part => regions.Any(part.Region.EndsWith));
    }

    [Fact]
    public void The_body_has_nine_tenths_of_each_system()
    {
        var names = PartNames.Read(Path.Combine(Root(), "content", "body"));
        var parts = Description.Read(Path.Combine(Root(), "content", "body")).Parts.SelectMany(part => names.All(part, 'L'));
        var systems = Coverage.Of(Path.Combine(Root(), "content"), parts.Select(part => part.English).Concat(names.Groups.Select(group => group.English)));

        // An empty list would pass both checks that follow.
        Assert.NotEmpty(systems);
        // The share isn't rounded: with 25 expected, 22.5 are needed, so 23 pass and 22 fail.
        Assert.All(systems, system => Assert.True(system.Present >= 0.9 * system.Expected, system.ToString()));
        // The counter-check: without any names nothing may count as present, so what is found
        // above does come from the body.
        Assert.All(Coverage.Of(Path.Combine(Root(), "content"), []), system => Assert.Equal(0, system.Present));
    }

    /// <summary>
    /// All four parts lie in Basin. Without a body the list means the male one, so the first case
    /// leaves out Ovary, and Peritoneum too because nobody asked for it. It comes when named or
    /// when its set is. The last case names a part of the other sex and has to be refused with a
    /// hint at body=female.
    /// </summary>
    [Theory]
    [InlineData("region=Basin", "Rectum Testis")]
    [InlineData("body=female region=Basin", "Rectum Ovary")]
    [InlineData("region=Basin Peritoneum:1", "Rectum Testis Peritoneum")]
    [InlineData("body=female set=membranes", "Peritoneum")]
    [InlineData("Ovary", null)]
    public void A_view_shows_one_sex_and_only_the_membranes_that_it_asks_for(string list, string? shown)
    {
        static PartEntry Part(string name, string set, Presence only) => new() { Name = name, Set = set, Region = "Basin", Only = only };
        var body = new PartList([Part("Rectum", "a", Presence.Always), Part("Testis", "b", Presence.Male), Part("Ovary", "c", Presence.Female), Part("Peritoneum", "membranes", Presence.Asked)]);

        if (shown == null)
            Assert.Contains("body=female", Assert.Throws<FormatException>(() => body.PickView(list)).Message);
        else
            Assert.Equal(shown.Split(' '), body.PickView(list).Select(picked => picked.Part.Name));
    }

    /// <summary>
    /// The name is ab followed by 5000 times a. It has one b, so patterns that need a second one
    /// after ab don't fit. The last pattern ends in a letter that the name lacks; a matcher that
    /// tried each way of sharing out the letters among the stars would hardly come to an end. With
    /// the question mark, a pattern that fits nothing gives an empty result here.
    /// </summary>
    [Theory]
    [InlineData("a*", true)]
    [InlineData("*ab*ba", false)]
    [InlineData("*ab*aaa*a", true)]
    [InlineData("*ab*b*a", false)]
    [InlineData("a*a*a*a*a*a*a*a*a*a*a*a*a*a*a*a*a*a*a*a*c", false)]
    public void Stars_stand_for_any_letters_however_many_they_are(string pattern, bool fits) =>
        Assert.Equal(fits ? 1 : 0, new PartList([new() { Name = $"ab{new string('a', 5000)}", Set = "GG" }]).Pick(pattern + "?").Count);

    /// <summary>Whoever writes the heights of a region reads them in the description, and the arms hang lower than there.</summary>
    [Fact]
    public void Parts_are_picked_by_the_heights_at_which_they_are_described()
    {
        var body = new PartList([new() { Name = "SuoGuShangShenJing_L", Set = "nervous_1", Lowest = new(0, 0.5f, 0), Highest = new(0, 0.6f, 0), Described = (1360, 1450) }]);
        // The described range 1360 to 1450 has to lie wholly within the heights asked for:
        // 1355..1460 holds it, while 1330..1440 only overlaps it, since 1450 is above 1440.
        Assert.Equal((1, 0), (body.Pick("height=1355..1460").Count, body.Pick("height=1330..1440?").Count));
    }

    /// <summary>Stored views, cameras and marks are made for his height.</summary>
    [Fact]
    public void The_woman_has_his_height_and_nothing_of_her_is_folded()
    {
        var measures = Figure.MeasuresOf(Path.Combine(Root(), "content", "figures", "woman"));
        // One point near the crown and one near the sole may each rise or sink by 3 at most, which
        // keeps the height between them.
        foreach (var end in (Vector3[])[new(0, 1698, 0), new(84, 4, 30)]) Assert.InRange(measures.Moved(end).Y - end.Y, -3, 3);
        for (float x = 0; x <= 270; x += 9)
        {
            for (float y = 0; y <= 1700; y += 9)
            {
                for (float z = -120; z <= 150; z += 9)
                {
                    Vector3 point = new(x, y, z), here = measures.Moved(point);
                    // The three edges of a unit cube are moved, and their triple product is the
                    // volume they span afterwards. 1 means unchanged, 0.9 along each axis gives
                    // about 0.73, and a negative value means that space is turned inside out.
                    var room = Vector3.Dot(Vector3.Cross(measures.Moved(point + Vector3.UnitX) - here, measures.Moved(point + Vector3.UnitY) - here), measures.Moved(point + Vector3.UnitZ) - here);
                    // A result that isn't a number fails as well, because it satisfies neither
                    // comparison.
                    Assert.True(room is > 0.35f and < 2.2f, $"a cube at {point} gets {room} of its room");
                }
            }
        }
    }

    [Fact]
    public void Nothing_is_folded_when_the_body_stands()
    {
        const float BelowSkin = 3;
        var body = Description.Read(Path.Combine(Root(), "content", "body"));
        var (skin, arm, posture) = (new Skin(body.Described).Whole, body.Described.ShapeNamed("arm_flesh"), body.Posture);
        for (float x = 0; x <= 270; x += 9)
        {
            for (float y = 620; y <= 1550; y += 9)
            {
                for (float z = -120; z <= 130; z += 9)
                {
                    var point = new Vector3(x, y, z);
                    // Distances are negative inside a shape, so this skips what lies outside the
                    // skin or less than 3 beneath it.
                    if (skin.Distance(point) > -BelowSkin) continue;
                    // Chosen once for the point and used for all four corners. Were it chosen anew
                    // for each, a cube at the border of the arm would have corners moved in
                    // different ways and seem torn.
                    var ofArm = arm.Distance(point) < 0 ? 1 : 0;
                    var here = Moved(point);
                    var room = Vector3.Dot(Vector3.Cross(Moved(point + Vector3.UnitX) - here, Moved(point + Vector3.UnitY) - here), Moved(point + Vector3.UnitZ) - here);
                    Assert.True(room is > 0.35f and < 3, $"a cube at {point} gets {room} of its room");

                    Vector3 Moved(Vector3 place) => posture.MovedWith(ofArm, place);
                }
            }
        }
    }

    [Fact]
    public void Vessels_keep_to_the_ribs_when_the_body_stands()
    {
        const float Beside = 2, Slip = 1.2f;
        var body = Description.Read(Path.Combine(Root(), "content", "body"));
        // Described holds the parts as they lie, and body.Parts the same names as they stand.
        // Distances before and after have to be taken from the matching set.
        var (lying, standing) = (body.Described.Parts.ToDictionary(part => part.Name), body.Parts.ToDictionary(part => part.Name));
        var vessels = lying["left_intercostal_arteries"];
        // Takes points of the vessels' courses that lie within 2 of a rib, and compares that
        // distance with the one between the moved point and the standing rib. A positive slip
        // means coming closer: 1.5 before and 0.5 after give 1.
        var slips = (from row in vessels.Shape.Courses!.SelectMany(course => course)
                     let place = Curve.Point(row)
                     from rib in Enumerable.Range(1, 12).Select(rib => $"rib_{rib}")
                     let before = lying[rib].Shape.Distance(place)
                     where before < Beside
                     select before - standing[rib].Shape.Distance(body.Posture.Moved(vessels, place))).ToList();
        Assert.NotEmpty(slips);
        Assert.InRange(slips.Max(), -Slip, Slip);
    }

    /// <summary>One of them may be carried along by its course, and the other one by its wall.</summary>
    [Theory]
    [InlineData("brachiocephalic_trunk")]
    [InlineData("arch_branches")]
    public void The_carotid_goes_on_from_its_stem_without_a_slit_when_the_body_stands(string stem)
    {
        const float Touching = 0.8f, Slit = 0.5f;
        var body = Description.Read(Path.Combine(Root(), "content", "body"));
        var builder = new MeshBuilder(body.Described.Parts);
        var (stemLies, stemStands) = Places(stem);
        var (lies, stands) = Places("carotid");
        // Each vertex of the carotid is paired with the nearest one of the stem while the body
        // lies, and only pairs closer than 0.8 are kept. The same pair is measured again standing:
        // 0.3 that becomes 0.9 has grown by 0.6, which is more than Slit allows.
        var slits = (from i in Enumerable.Range(0, lies.Count)
                     let nearest = Enumerable.Range(0, stemLies.Count).MinBy(j => Vector3.Distance(lies[i], stemLies[j]))
                     let before = Vector3.Distance(lies[i], stemLies[nearest])
                     where before < Touching
                     select Vector3.Distance(stands[i], stemStands[nearest]) - before).ToList();
        Assert.NotEmpty(slits);
        Assert.InRange(slits.Max(), -Slit, Slit);

        (List<Vector3> Lies, List<Vector3> Stands) Places(string name)
        {
            var part = body.Described.Parts.Single(other => other.Name == name);
            var sides = builder.Build(part, Detail.Named("full"));
            // Both lists run through sides and vertices in the same order, so one index means the
            // same vertex lying and standing. The pairing above depends on it.
            return ([.. sides.SelectMany(side => side.Positions)], [.. body.Posture.Moved(part, sides).SelectMany(side => side.Positions)]);
        }
    }

    [Fact]
    public void Hand_and_thigh_keep_their_form_when_the_arm_hangs_away()
    {
        var body = Description.Read(Path.Combine(Root(), "content", "body"));
        var (lying, builder) = (body.Described.Parts.ToDictionary(part => part.Name), new MeshBuilder(body.Described.Parts));
        foreach (var name in (string[])["skin_hand", "skin_thigh"])
        {
            var mesh = builder.Build(lying[name], Detail.Named("small"))[0];
            var stands = body.Posture.Moved(lying[name], [mesh])[0];
            // Each way is how far and where a vertex below 800 moves. If a part only shifts, its
            // ways are all equal; bending, stretching or turning spreads them. With no vertex that
            // low, Aggregate throws, so the test can't pass on nothing.
            var ways = mesh.Positions.Zip(stands.Positions).Where(place => place.First.Y < 800).Select(place => place.Second - place.First).ToList();
            // A mean would lean towards the nails, whose borders have the most vertices.
            var middle = (ways.Aggregate(Vector3.Min) + ways.Aggregate(Vector3.Max)) / 2;
            Assert.All(ways, way => Assert.InRange(Vector3.Distance(way, middle), 0, 7.5f));
        }
    }

    internal static string Root()
    {
        // Climbs from the folder of the running tests to the one that holds Osmer.slnx. The base
        // directory ends in a separator, so the first step may only strip that. Above the root of
        // the drive there is no parent, and the search ends in an exception.
        var folder = AppContext.BaseDirectory;
        while (!File.Exists(Path.Combine(folder, "Osmer.slnx"))) folder = Path.GetDirectoryName(folder)!;
        return folder;
    }
}
