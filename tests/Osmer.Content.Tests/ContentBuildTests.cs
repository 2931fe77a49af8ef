/*
 * Builds a tiny but complete content folder in a temporary directory and runs the whole content
 * build on it, then looks at what comes out: the two databases, the JSON and binary files, the
 * models, and the faults and warnings. The constructor writes the content, a test alters some of
 * it with Write, BuildAsync runs ContentBuild, and Ask or Packaged reads the result back. Expected
 * places such as ":2:12:" are line and column counted from 1, so a change to the sample content
 * shifts them. Some tests leave the build aside and exercise Table or BuildLedger directly.
 */
using System.Text;
using Microsoft.Data.Sqlite;
using Osmer.Content.Tables;

namespace Osmer.Content.Tests;

/// <summary>
/// xUnit makes a new instance for each test case and disposes of it afterwards, so each case starts
/// from freshly written content and no build of one case is seen by another.
/// </summary>
public sealed class ContentBuildTests : IDisposable
{
    /// <summary>
    /// With 121 characters this text is expected as a row of res_web, while the short texts of the
    /// same bone are expected joined in sm_description. Shortening it may move it to the other side
    /// and change what the first test reads.
    /// </summary>
    private static readonly string LongText = new('长', 121);

    /// <summary>
    /// The row leaves out what the header can supply: id is numbered by "unique=#", camera_params
    /// falls back to "fit", secondLoad is worked out by "auto", and is_delete becomes "n". Tests
    /// replace pieces of this string and expect exact columns: in the second line the name 腿 stands
    /// at 6, Leg at 8 and GuGu_* at 12.
    /// </summary>
    private const string Views = """
        id:integer unique=#,nounNo:text unique,nounName:text,nounName@en:text,submodelList:parts,camera_params:camera=fit,secondLoad:sets=auto,is_delete:text=n
        ,TUI,腿,Leg,GuGu_*:-3 WeiGu:0
        """;

    /// <summary>
    /// A folder with a name of its own, so that cases that run at the same time don't write into
    /// each other's content.
    /// </summary>
    private readonly string root = Directory.CreateTempSubdirectory("content").FullName;

    /// <summary>
    /// Writes the least content that the build accepts. Several tables have only a header, since
    /// their rows come from the body, the names and the texts. Whoever adds a column or row here
    /// must check the places and row counts that the tests below expect.
    /// </summary>
    public ContentBuildTests()
    {
        // The stick has "sides", so its one description yields GuGu_L and GuGu_R. Its first three
        // numbers less those of the ball are 100, -180 and 0, which in metres is the position
        // (0.1,-0.18,0) that the first test expects for GuGu_L.
        Write("content/body/test.body", "part stick sides cell=4\n  block 100 655 40 10 100 10\nend\npart ball cell=4\n  ball 0 835 40 10\nend\n");
        // Joins the shapes to their names: the star in GuGu_* stands for the side, GG is the set
        // that becomes GG.glb, and the last column puts the stick into the group Tui. The ball has
        // no group.
        Write("content/body/names.csv", "part,name,set,system,layer,region,chinese,english,group\nstick,GuGu_*,GG,骨骼,1,thigh,股骨,Femur,Tui\nball,WeiGu,GG,骨骼,1,pelvis,尾骨,Coccyx,\n");
        Write("content/body/groups.csv", "name,chinese,english\nTui,腿,Leg\n");
        Write("content/packaged/AppConfig/AppConfig.json", "{}");
        // The last column takes its value from sm_en_name by "=$", which is how the English
        // database comes to show Femur where the other one shows 股骨.
        Write("content/tables/veva_submodel.csv", "sm_name:text unique,sm_ch_name:text,sm_en_name:text,sm_description:text,sm_description@en:text,rm_id:integer,position:text,parent:text,layer_parent_name:text,sm_ch_name@en:text=$sm_en_name\n");
        Write("content/tables/veva_submode_parent.csv", "parent:text unique,parent_ch_name:text,parent_ch_name@en:text,model_list:names\n");
        Write("content/tables/veva_blueform.csv", "blueform_name:text,model_name:text index\n");
        Write("content/tables/veva_file_download.csv", "ref_name:text index,file_name:text,parts:bundle\nHuai,Huai.glb,WeiGu\n");
        Write("content/tables/veva_right_menu.csv", "rm_id:integer unique,rm_name:text\n1,骨骼\n");
        Write("content/tables/veva_RightMenuData.csv", "rm_id:integer,layer_no:integer,model_list:names\n");
        // No part here belongs to the system 神经, so ShenJing stays without parts, and the test of
        // the layer tree expects it to be left out.
        Write("content/tables/res_model_parent.csv", "name:text unique,parent_name:text,load_model_list:names\nRenTi\nGuGe,RenTi,set=GG\nShenJing,RenTi,system=神经?\n");
        // A row with an empty first cell goes on with the part of the row above, so all three
        // texts belong to GuGu_*. The position is written before the introduction on purpose: the
        // finished description is expected to begin with the introduction all the same.
        Write("content/texts/texts.csv", $"part:text,tab:text,text:text,text@en:text\nGuGu_*,位置,大腿内,In the thigh\n,简介,长骨,A long bone\n,形态,{LongText},Its shape\n");
        Write("content/tables/res_classify.csv", "res_fy_id:integer unique,res_fy_name:text,res_fy_name@en:text\n190,简介,Overview\n401,位置,Position\n402,形态,Shape\n");
        Write("content/tables/res_web.csv", "rw_id:integer unique,res_fy_id:integer,content:text,content@en:text\n");
        Write("content/tables/res_relation.csv", "sm_name:text,rw_ids:text\n");
        Write("content/tables/veva_noun.csv", Views);
        Write("content/languages/texts.csv", "ID:integer unique,StyleName:text,Content:text,Content@en:text\n7,t,好,ok\n");
        Write("content/languages/styles.csv", """
            StyleName:text unique,OnlyStyle:flag,uiType:text,Font:text,FontStyle:text,Size:integer,RichText:flag,ImgUrl:text,HaveTheme:flag,r:byte,g:byte,b:byte,a:byte,normalIndex:integer,selectIndex:integer,disableIndex:integer
            t,0,Txt,f,N,28,1,,0,255,0,0,255,3,4,5
            """);
    }

    /// <summary>
    /// Deletes the whole folder with what was built. Where a test has put symbolic links into it, a
    /// recursive delete removes the links themselves and doesn't follow them, so a link that leads
    /// back to the root does no harm.
    /// </summary>
    public void Dispose() => Directory.Delete(root, true);

    /// <summary>
    /// Goes through the whole path once: names, groups, texts and views must arrive in both
    /// databases, each in its own language, with the same stamp.
    /// </summary>
    [Fact]
    public async Task Both_databases_tell_of_parts_and_views_in_their_language()
    {
        await BuildAsync();
        Assert.Equal("股骨|1|(0.1,-0.18,0)|Tui|Tui", Ask("content.db", "SELECT sm_ch_name, rm_id, position, parent, layer_parent_name FROM veva_submodel WHERE sm_name = 'GuGu_L'"));
        Assert.Equal("Femur", Ask("content_en.db", "SELECT sm_ch_name FROM veva_submodel WHERE sm_name = 'GuGu_L'"));
        Assert.Equal("GuGu_L,GuGu_R", Ask("content.db", "SELECT model_list FROM veva_submode_parent"));
        Assert.True(File.Exists(Packaged("download/Huai.glb")));

        // The join compares rw_ids with one rw_id, so it finds a row only because this bone has a
        // single long text and the list holds one number.
        const string Tabs = "SELECT content, sm_description FROM res_web JOIN res_relation ON rw_ids = rw_id JOIN veva_submodel USING (sm_name) WHERE sm_name = 'GuGu_R'";
        Assert.Equal($"{LongText}|长骨\n[muted]位置[-]\u3000大腿内", Ask("content.db", Tabs));
        Assert.Equal("Its shape|A long bone\n[muted]Position[-]\u3000In the thigh", Ask("content_en.db", Tabs));

        const string View = "SELECT nounName, submodelList, secondLoad, is_delete, typeof(id) FROM veva_noun";
        // GuGu_* is spread over both sides and each gets the value -3. The GG comes from "auto",
        // as the parts shown lie in that set, and typeof shows that the id is stored as a number
        // although its cell is empty.
        Assert.Equal("""腿|{"GuGu_L":-3,"GuGu_R":-3,"WeiGu":0}|GG|n|integer""", Ask("content.db", View));
        Assert.StartsWith("Leg|", Ask("content_en.db", View));
        // Equal stamps show that both databases come from the same build and belong together.
        Assert.Equal(Ask("content.db", "SELECT stamp FROM content_stamp"), Ask("content_en.db", "SELECT stamp FROM content_stamp"));
    }

    /// <summary>
    /// How closely a row names a part decides, not the order of files or the number of headings.
    /// GuGu_* covers two bones and *Gu* all three, so the narrower one wins.
    /// </summary>
    [Fact]
    public async Task A_part_shows_the_text_that_names_it_most_closely()
    {
        const string Columns = "part:text,tab:text,text:text,text@en:text\n", Description = "SELECT sm_description FROM veva_submodel WHERE sm_name = 'GuGu_L'";
        Write("content/texts/texts.csv", Columns + "GuGu_*,简介,长骨,A long bone\n");
        // They come later and have more headings, but name its group or more bones.
        Write("content/texts/wide.csv", Columns + "Tui,简介,腿,A leg\n,位置,身下,Below\n*Gu*,位置,处处,Everywhere\n");
        await BuildAsync();
        Assert.Equal("长骨", Ask("content.db", Description));

        // *Gu_L fits one bone only and would settle the matter for the left side, but GuGu_* now
        // stands in both files. Neither is closer for the right side, so both rows are named, each
        // with its file and line.
        Write("content/texts/wide.csv", Columns + "*Gu_L,简介,骨,Bone\nGuGu_*,简介,骨,Bone\n");
        Assert.Equal(["texts.csv:2", "wide.csv:3"], (await Assert.ThrowsAsync<ContentException>(BuildAsync)).Faults.Select(fault => fault["content/texts/".Length..fault.IndexOf(":1:")]));
    }

    /// <summary>
    /// The tree is put together from the parents in res_model_parent, then the groups, then the
    /// parts. WeiGu has no group and hangs directly under GuGe, and a part is a leaf whose children
    /// are null.
    /// </summary>
    [Fact]
    public async Task The_layer_tree_holds_groups_that_have_parts()
    {
        await BuildAsync();
        Assert.Equal("""
            {"name":"RenTi","children":[{"name":"GuGe","children":[{"name":"Tui","children":[{"name":"GuGu_L","children":null},{"name":"GuGu_R","children":null}]},{"name":"WeiGu","children":null}]}]}
            """, File.ReadAllText(Packaged("Resources/NewLayerData.json")));

        // RenTI differs from RenTi in the case of one letter only, which must count as an unknown
        // parent. The fault points to column 6, right behind "GuGe,".
        Write("content/tables/res_model_parent.csv", "name:text unique,parent_name:text,load_model_list:names\nRenTi\nGuGe,RenTI,set=GG\n");
        Assert.Contains("res_model_parent.csv:3:6: parent_name: ", Assert.Single((await Assert.ThrowsAsync<ContentException>(BuildAsync)).Faults));
    }

    /// <summary>
    /// Holds the byte layout fixed, since a reader of these files relies on it: whole numbers take
    /// four bytes with the lowest first, and each text follows one byte that gives its length.
    /// </summary>
    [Fact]
    public async Task Texts_and_styles_are_written_in_the_form_that_the_viewer_reads()
    {
        await BuildAsync();
        // One entry, then the ID 7, then "t" with its length 1, then the English content "ok" with
        // its length 2.
        Assert.Equal("01000000-07000000-0174-026F6B".Replace("-", ""), Convert.ToHexString(File.ReadAllBytes(Packaged("LanguageConfig/Language_EN"))));
        // The fields follow the columns of styles.csv: 28 is 1C000000, the empty ImgUrl is a
        // single 00 for its length, the flags take one byte each, the colour 255,0,0,255 is
        // FF0000FF, and the three indexes 3, 4 and 5 end the record.
        Assert.Equal("01000000-0174-00-03547874-0166-014E-1C000000-01-00-00-FF0000FF-03000000-04000000-05000000".Replace("-", ""),
            Convert.ToHexString(File.ReadAllBytes(Packaged("LanguageConfig/STYLE_CN_CONFIG"))));
    }

    [Theory]
    [InlineData("id:integer", "id:number", ":1:1: ", "integer")]
    [InlineData("\n,TUI", "\none,TUI", ":2:1: id: ", "a whole number")]
    [InlineData("GuGu_*", "GuGU_*", ":2:12: submodelList: ", "GuGU_*")]
    [InlineData(":-3", ":5", ":2:12: submodelList: ", "-3 to 4")]
    [InlineData("Leg", "", ":2:8: nounName: ", "English text")]
    [InlineData("WeiGu:0", "WeiGu:0,fit sideways", ":2:30: camera_params: ", "sideways")]
    [InlineData("WeiGu:0", "WeiGu:0,fit,JR", ":2:34: secondLoad: ", "GG")]
    [InlineData("WeiGu:0", "WeiGu:0\n,TUI,腿,Leg,WeiGu", ":3:2: nounNo: ", "no other row")]
    [InlineData("腿", "\"腿", ":2:6: ", "closing quote")]
    [InlineData("submodelList", "submodelLst", ":1:71: ", "submodelList")]
    [InlineData("nounNo:", "NuonNo:", ":1:21: ", "nounNo")]
    public async Task A_wrong_value_stops_the_build_and_tells_where_it_stands(string right, string wrong, string place, string expected)
    {
        // An ordinal replacement tells upper from lower case, and it changes each occurrence, so
        // the text to replace has to be picked to hit only the spot that is meant.
        Write("content/tables/veva_noun.csv", Views.Replace(right, wrong, StringComparison.Ordinal));
        var fault = Assert.Single((await Assert.ThrowsAsync<ContentException>(BuildAsync)).Faults);
        Assert.StartsWith("content/tables/veva_noun.csv" + place, fault);
        Assert.Contains(expected, fault);
        // Nothing was built before in this case, so a database here would mean that a faulty build
        // had left its product behind.
        Assert.False(File.Exists(Packaged("db/content.db")));
    }

    /// <summary>
    /// Five mistakes in three files must come back from one run. Femur is a bone and moves nothing,
    /// "bend" is given both to a movement and to a part, "movment" and "deeds" are no kinds, and
    /// "turn upp" means no known movement.
    /// </summary>
    [Fact]
    public async Task What_no_muscle_does_and_words_that_mean_two_things_or_none_are_refused()
    {
        foreach (var table in new[] { "srch_res", "srch_keyword", "srch_action", "srch_word" }) Write($"content/tables/{table}.csv", "res_name:text\n");
        Write("content/relations/organ_words.csv", "kind:text,means:text,words:text,words@en:text\ndeeds,,泵,pump\n");
        Write("content/relations/actions.csv", "action:text,action@en:text,muscles:text\n屈 膝,bends the knee,Femur\n");
        Write("content/relations/action_words.csv", "kind:text,means:text,words:text,words@en:text\nmovement,,屈,bend\npart,,膝,knee;bend\nmovment,,转,turn\nmovement,turn upp,翘,cock\n");
        var faults = (await Assert.ThrowsAsync<ContentException>(BuildAsync)).Faults;
        // Cuts each message before the word "expected", which leaves file, place and column name.
        // A message without that word would make the slice throw, so the wording is part of what
        // is tested.
        Assert.Equal(["content/relations/actions.csv:2:20: muscles: ", "content/relations/action_words.csv:3:7: words: ", "content/relations/action_words.csv:4:1: kind: ", "content/relations/action_words.csv:5:10: means: ", "content/relations/organ_words.csv:2:1: kind: "], faults.Select(fault => fault[..(fault.IndexOf("expected", StringComparison.Ordinal))]));
    }

    /// <summary>
    /// The first table fails at the first line with bytes that aren't UTF-8, as its header is plain
    /// ASCII. The second is readable, and its first semicolon follows the nine characters of
    /// "name:text", hence column 10.
    /// </summary>
    [Theory]
    [InlineData("GB18030", "name:text,chinese:text\nTUI,腿\n", ":2:1: ", "UTF-8")]
    [InlineData("UTF-8", "name:text;chinese:text\nTUI;腿\n", ":1:10: ", "semicolons")]
    public void A_table_as_a_spreadsheet_may_save_it_is_named_as_such(string encoding, string text, string place, string expected)
    {
        // .NET offers GB18030 by name only after this provider has been registered, so it must
        // come before GetEncoding.
        Encoding.RegisterProvider(CodePagesEncodingProvider.Instance);
        var path = Path.Combine(root, "saved.csv");
        // The encoding that GetEncoding returns for UTF-8 writes a byte order mark, so the second
        // case also shows that the mark isn't counted in the column.
        File.WriteAllText(path, text, Encoding.GetEncoding(encoding));
        var fault = Assert.Throws<ContentException>(() => Table.Open("saved.csv", path));
        Assert.StartsWith($"saved.csv{place}", fault.Message);
        Assert.Contains(expected, fault.Message);
    }

    /// <summary>
    /// A spreadsheet puts quotes round a comment that holds a comma or quotes, and fills each line
    /// up with commas. Such lines must still be skipped, and the last column without a header must
    /// not become a column.
    /// </summary>
    [Fact]
    public void Comments_and_blank_lines_stay_what_they_are_when_a_spreadsheet_has_saved_them()
    {
        var table = Table.Read("saved.csv", "\"# \"\"name\"\", then text\",a comment,,\r\nname:text,text:text,place:text,\r\n,,,\r\n\"#,\",,,\r\nTUI,,1 2 3,\r\n,,,\r\n");
        // The cell of "text" is empty, which leaves two spaces in the joined string. Assert.Single
        // proves that the comments and the rows of bare commas were dropped.
        Assert.Equal("TUI  1 2 3", string.Join(' ', Assert.Single(table.Rows)["name"], table.Rows[0]["text"], table.Rows[0]["place"]));
        Assert.Equal(["name", "text", "place"], table.Columns.Select(column => column.Name));
    }

    /// <summary>
    /// Each case leads to own.glb in the root by a name in the content and by an entry in the
    /// ledger. From build/packaged/download three steps up reach the root, while from
    /// build/packaged/models/small it takes four, hence the longer path for the set.
    /// </summary>
    [Theory]
    [InlineData("tables/veva_file_download.csv", "Huai.glb", "../../../own.glb", "veva_file_download.csv:2:6: file_name: ", "own.glb")]
    [InlineData("tables/veva_file_download.csv", "Huai.glb", "{root}/own.glb", "veva_file_download.csv:2:6: file_name: ", "build/linked/own.glb")]
    [InlineData("body/names.csv", "GG,骨骼,1,pelvis", "../../../../own,骨骼,1,pelvis", "own.glb", "build/linked/own.glb")]
    public async Task A_name_that_leads_out_of_the_build_touches_no_file_there(string file, string right, string wrong, string told, string listed)
    {
        Write("own.glb", "somebody's own");
        // A good build has to come first, because the test needs a ledger whose list it can alter.
        await BuildAsync();
        var content = Path.Combine(root, "content", file);
        File.WriteAllText(content, File.ReadAllText(content).Replace(right, wrong.Replace("{root}", root, StringComparison.Ordinal), StringComparison.Ordinal));
        // Whoever hands on the built files as well may have put names into their list.
        Directory.CreateSymbolicLink(Path.Combine(root, "build", "linked"), root);
        var ledger = Path.Combine(root, "build", "ledger.json");
        // The ledger now claims own.glb as a product, so a build that clears away or replaces what
        // it lists would reach for that file.
        File.WriteAllText(ledger, File.ReadAllText(ledger).Replace("build/packaged/download/Huai.glb", listed, StringComparison.Ordinal));
        var warned = new Told("own.glb");
        var fault = await Record.ExceptionAsync(() => ContentBuild.EnsureAsync(root, "small", warned));
        // Some of these names may stop the build and others only bring a warning, so the message
        // and the warnings are searched together.
        Assert.Contains(told, $"{fault?.Message} {string.Join(' ', warned.Warnings)}");
        Assert.Equal("somebody's own", File.ReadAllText(Path.Combine(root, "own.glb")));
    }

    /// <summary>
    /// After a good build one of its folders is swapped for a link to "own". The next build must
    /// put a real folder there and leave the target alone, though GG.glb in it bears the name of a
    /// file that the build makes.
    /// </summary>
    [Theory]
    [InlineData("build/packaged")]
    [InlineData("build/packaged/models/small")]
    [InlineData("build/cache/small")]
    public async Task A_link_within_the_build_leads_it_nowhere_else(string folder)
    {
        Write("own/GG.glb", "somebody's own");
        Write("own/old.mesh", "somebody's own");
        // Creates own/build before the link to it is made. This is why "build" appears among the
        // expected entries below.
        Write("own/build/big", "");
        // The whole folder may lie on a larger disk.
        Directory.CreateSymbolicLink(Path.Combine(root, "build"), Path.Combine(root, "own/build"));
        await BuildAsync();
        Directory.Delete(Path.Combine(root, folder), recursive: true);
        Directory.CreateSymbolicLink(Path.Combine(root, folder), Path.Combine(root, "own"));
        await BuildAsync();
        // The list must match exactly: a missing name means that the build deleted through the
        // link, and an additional one, such as "models", that it wrote through it.
        Assert.Equal(["GG.glb", "build", "old.mesh"], Directory.GetFileSystemEntries(Path.Combine(root, "own")).Select(Path.GetFileName).Order(StringComparer.Ordinal));
        Assert.Equal("somebody's own", File.ReadAllText(Path.Combine(root, "own/GG.glb")));
        Assert.NotEqual("somebody's own", File.ReadAllText(Packaged("models/small/GG.glb")));
    }

    /// <summary>
    /// A link to something outside the content is either a fault or passed over, while the last
    /// case shows that a link to another file of the content is followed and copied under its own
    /// name.
    /// </summary>
    [Theory]
    [InlineData("packaged/own.txt", "own/own.txt", "content/packaged/own.txt: expected a file, found a link")]
    [InlineData("packaged/own", "own", null)]
    [InlineData("ui/host/views", "own", "content/ui/host/views: expected a folder, found a link")]
    [InlineData("packaged/same.json", "moved/packaged/AppConfig/AppConfig.json", null)]
    public async Task A_link_within_the_content_brings_nothing_in_from_elsewhere(string link, string target, string? fault)
    {
        Write("own/own.txt", "somebody's own");
        // Brings content/ui/host into being, the folder in which the third case puts its link.
        Write("content/ui/host/pages.txt", "");
        // The whole folder may lie on a larger disk.
        Directory.Move(Path.Combine(root, "content"), Path.Combine(root, "moved"));
        Directory.CreateSymbolicLink(Path.Combine(root, "content"), Path.Combine(root, "moved"));
        // A relative link is resolved from the folder in which it really lies, and that is below
        // "moved", not "content". The relative path is therefore reckoned from there.
        File.CreateSymbolicLink(Path.Combine(root, "content", link), Path.GetRelativePath(Path.GetDirectoryName(Path.Combine(root, "moved", link))!, Path.Combine(root, target)));
        if (fault is null) await BuildAsync();
        else Assert.StartsWith(fault, Assert.Single((await Assert.ThrowsAsync<ContentException>(BuildAsync)).Faults));
        Assert.Empty(Directory.GetFiles(Packaged(""), "own.txt", SearchOption.AllDirectories));
        // Only the target within the content may have been copied, so same.json is expected in
        // that one case and must be missing in the others.
        Assert.Equal(target.StartsWith("moved", StringComparison.Ordinal), File.Exists(Packaged("same.json")));
    }

    /// <summary>
    /// Spoils the ledger, the list of parts or the database after a good build: a number that isn't
    /// whole, a product listed twice, a null or an unusable path among the files, broken JSON, a
    /// database without its heading. The next build must repair this without throwing.
    /// </summary>
    [Theory]
    [InlineData("ledger.json", "\"Size\":", "\"Size\":1.5,\"Size\":")]
    [InlineData("ledger.json", "\"Products\":{", "\"Products\":{\"a\":{\"Key\":\"\",\"Files\":[]},\"a\":{\"Key\":\"\",\"Files\":[]},")]
    [InlineData("ledger.json", "\"Files\":[", "\"Files\":[null,")]
    [InlineData("ledger.json", "\"Files\":[", "\"Files\":[\"a\\u0000b\",")]
    [InlineData("parts.json", "{", "")]
    [InlineData("packaged/db/content.db", "SQLite", "")]
    public async Task What_was_built_and_is_damaged_is_built_again(string file, string right, string wrong)
    {
        await BuildAsync();
        var path = Path.Combine(root, "build", file);
        // Latin-1 turns each byte into one character and back, so even the binary database can be
        // edited as text without changing its other bytes.
        File.WriteAllText(path, File.ReadAllText(path, Encoding.Latin1).Replace(right, wrong, StringComparison.Ordinal), Encoding.Latin1);
        await BuildAsync();
        Assert.StartsWith("腿|", Ask("content.db", "SELECT nounName, id FROM veva_noun"));
    }

    /// <summary>
    /// Content on which a build could run on without end or fail deep inside: a file of 40 MB, a
    /// NUL character in a name, two columns that take their values from each other, a name with the
    /// prefix that SQLite keeps for itself, and cells of size 0.
    /// </summary>
    [Theory]
    [InlineData("tables/veva_noun.csv", "", 40 << 20, "veva_noun.csv: expected at most 32 MB")]
    [InlineData("tables/veva_file_download.csv", "ref_name:text,file_name:text,parts:bundle\nHuai,a\0b.glb,WeiGu\n", 0, "veva_file_download.csv:2:1: expected text")]
    [InlineData("tables/own.csv", "a:text=$b,b:text=$a\n1\n", 0, "own.csv:1:1: a takes its value")]
    [InlineData("tables/sqlite_own.csv", "a:text\n1\n", 0, "sqlite_own.csv: the database refuses")]
    [InlineData("body/test.body", "part stick sides cell=0\n  block 100 655 40 10 100 10\nend\npart ball\n  ball 0 835 40 10\nend\n", 0, "test.body line 1: cells of 0 mm")]
    public async Task Content_that_would_never_end_or_that_nothing_can_take_is_named(string file, string text, int length, string fault)
    {
        Write("content/" + file, text);
        if (length > 0)
        {
            using var large = File.OpenWrite(Path.Combine(root, "content", file));
            // Stretches the file to 40 << 20 bytes, 8 MB above the limit in the message, without
            // having to write them out. A length of 0 leaves the text as it was written.
            large.SetLength(length);
        }

        Assert.Contains(fault, (await Assert.ThrowsAsync<ContentException>(BuildAsync)).Message);
    }

    /// <summary>
    /// A folder can bear the ending of a file that the build looks for. It must be reported as such
    /// and not end in an error of the file system.
    /// </summary>
    [Theory]
    [InlineData("languages/words.csv")]
    [InlineData("body/more.body")]
    public async Task A_folder_in_the_place_of_a_file_is_told(string file)
    {
        Directory.CreateDirectory(Path.Combine(root, "content", file));
        Assert.Equal($"content/{file}: expected a file, found a folder", Assert.Single((await Assert.ThrowsAsync<ContentException>(BuildAsync)).Faults));
    }

    /// <summary>
    /// Where the ledger may not write, a product made from something else can't be made anew, so
    /// Holds throws and tells what to run instead of answering false.
    /// </summary>
    [Fact]
    public void What_is_missing_where_nobody_may_write_is_a_fault()
    {
        Write("build/set.glb", "");
        var file = Path.Combine(root, "build", "ledger.json");
        // The first ledger stores the note in the file, and the second one, which may only read,
        // finds it there. The listed file was created beforehand, as the note is about a product
        // that exists.
        new BuildLedger(root, file).Note("set", "made from this", [Path.Combine(root, "build", "set.glb")]);
        var ledger = new BuildLedger(root, file, canWrite: false);
        Assert.True(ledger.Holds("set", "made from this"));
        Assert.Contains("./run --build", Assert.Throws<ContentException>(() => ledger.Holds("set", "made from that")).Message);
    }

    /// <summary>
    /// The lock follows the rights of the build folder: at first only the owner may open it, and
    /// once the group may write to the folder, the next build gives the group the lock as well. The
    /// attribute tells the platform analyzer that Unix file modes are used here.
    /// </summary>
    [Fact]
    [System.Runtime.Versioning.UnsupportedOSPlatform("windows")]
    public async Task Only_who_may_write_to_the_folder_can_hold_up_its_builds()
    {
        await BuildAsync();
        var output = Path.Combine(root, "build");
        Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(Path.Combine(output, "lock")));
        File.SetUnixFileMode(output, File.GetUnixFileMode(output) | UnixFileMode.GroupWrite);
        await BuildAsync();
        Assert.True(File.GetUnixFileMode(Path.Combine(output, "lock")).HasFlag(UnixFileMode.GroupWrite));
    }

    /// <summary>
    /// The second Note for the same product replaces its list of files. What was only in the first
    /// list is deleted together with the folders that this leaves empty, so "old" disappears and
    /// "new" stays.
    /// </summary>
    [Fact]
    public void What_is_no_longer_made_goes_with_its_folder()
    {
        Write("build/decks/old/1/ground.png", "");
        Write("build/decks/new/1/ground.png", "");
        var ledger = new BuildLedger(root, Path.Combine(root, "build", "ledger.json"));
        ledger.Note("decks", "two", [Path.Combine(root, "build/decks/old/1/ground.png"), Path.Combine(root, "build/decks/new/1/ground.png")]);
        ledger.Note("decks", "one", [Path.Combine(root, "build/decks/new/1/ground.png")]);
        Assert.Equal(["new"], Directory.GetDirectories(Path.Combine(root, "build/decks")).Select(Path.GetFileName));
    }

    /// <summary>
    /// A header with "-&gt;table.column" lets a cell hold only values of that column, separated by
    /// commas. What follows a # isn't compared, so S1#1 passes as S1, while S3 is refused at the
    /// start of its cell. An unknown column is a fault of the header itself.
    /// </summary>
    [Theory]
    [InlineData("stage.no", "S1,2", null)]
    [InlineData("stage.no", "S1#1,S3", ":3:3: stages: expected a value of stage.no, found \"S3\"")]
    [InlineData("stage.number", "S1", ":1:9: stages: expected a table")]
    public async Task A_name_that_no_row_of_the_other_table_has_stops_the_build(string target, string stages, string? fault)
    {
        Write("content/tables/stage.csv", "no:text\nS1\n2\n");
        Write("content/tables/motion.csv", $"no:text,stages:text ->{target}\nA\nB,\"{stages}\"\n");
        if (fault is null) await BuildAsync();
        else Assert.StartsWith("content/tables/motion.csv" + fault, Assert.Single((await Assert.ThrowsAsync<ContentException>(BuildAsync)).Faults));
    }

    /// <summary>
    /// First shows that a failed first build doesn't count as an earlier one, then that after a
    /// good build two mistakes in different files are reported in one run and the former database
    /// still answers.
    /// </summary>
    [Fact]
    public async Task A_mistake_leaves_the_content_as_it_was_before_and_all_mistakes_are_told_together()
    {
        var (views, texts) = (Path.Combine(root, "content/tables/veva_noun.csv"), Path.Combine(root, "content/languages/texts.csv"));
        Write("content/tables/veva_noun.csv", Views.Replace("GuGu_*", "GUGU", StringComparison.Ordinal));
        await Assert.ThrowsAsync<ContentException>(BuildAsync);
        Assert.False(ContentBuild.HasEarlier(root, "small"));

        Write("content/tables/veva_noun.csv", Views);
        await BuildAsync();
        File.WriteAllText(views, Views.Replace("GuGu_*", "GUGU", StringComparison.Ordinal));
        File.AppendAllText(texts, "seven,t,好,ok\n");
        Assert.Equal(["content/languages/texts.csv:3:1", "content/tables/veva_noun.csv:2:12"],
            (await Assert.ThrowsAsync<ContentException>(BuildAsync)).Faults.Select(fault => fault[..fault.IndexOf(": ", StringComparison.Ordinal)]).Order());
        // An older program's ledger knew nothing of steps.
        var ledger = Path.Combine(root, "build", "ledger.json");
        File.WriteAllText(ledger, File.ReadAllText(ledger).Replace("\"Steps\"", "\"Other\"", StringComparison.Ordinal));
        Assert.True(ContentBuild.HasEarlier(root, "small"));
        // An earlier build counts for its own level of detail only, and nothing was built at
        // "full" here.
        Assert.False(ContentBuild.HasEarlier(root, "full"));
        Assert.StartsWith("腿|", Ask("content.db", "SELECT nounName, id FROM veva_noun"));
    }

    /// <summary>
    /// After the stick's new name each place that still uses the old one is told, with the new name
    /// offered, and the comment in the first line of trains.csv is passed over. The second case
    /// gives one name to two parts and a layer of 0.
    /// </summary>
    [Theory]
    [InlineData("stick,GuGu_*,", "stick,DaTui_*,", "content/acupuncture/trains.csv:3:3: expected DaTui_*, content/acupuncture/trains.csv:3:12: expected DaTui_R, content/tables/veva_noun.csv:2:12: expected DaTui_*, content/texts/texts.csv:2:1: expected DaTui_*")]
    [InlineData("ball,WeiGu,GG,骨骼,1,pelvis,尾骨,Coccyx,", "ball,GuGu_*,GG,骨骼,0,pelvis,尾骨,Coccyx,", "content/body: names.csv line 3: the layer '0', content/body: names.csv line 3: the name 'GuGu_*' is that of line 2")]
    public async Task All_places_where_a_name_is_wrong_are_told_before_anything_is_built(string right, string wrong, string expected)
    {
        await BuildAsync();
        Write("content/acupuncture/trains.csv", "# GuGu_L\n\n1,GuGu_*:2 GuGu_R\n");
        Write("content/body/names.csv", File.ReadAllText(Path.Combine(root, "content/body/names.csv")).Replace(right, wrong, StringComparison.Ordinal));
        // The set is removed so that its absence at the end proves that the names were checked
        // before any model was built.
        File.Delete(Packaged("models/small/GG.glb"));
        var faults = (await Assert.ThrowsAsync<ContentException>(BuildAsync)).Faults;
        // Each message is cut to the length of the start expected for it, and Math.Min keeps the
        // slice within a message that is shorter than that.
        Assert.Equal(expected.Split(", "), faults.Zip(expected.Split(", "), (fault, start) => fault[..Math.Min(start.Length, fault.Length)]));
        Assert.False(File.Exists(Packaged("models/small/GG.glb")));
    }

    [Fact]
    public async Task A_name_that_no_part_has_any_more_is_told_in_each_question_before_anything_is_built()
    {
        Write("content/exams/banks.csv", "bank:text unique,name:text\nB,骨\n");
        Write("content/exams/papers.csv", "chapter:integer unique,bank:text,name:text,points:text\n1,B,骨,\n");
        Write("content/exams/questions.csv", "id:integer unique,chapter:integer,easy:text,ask:text,about:text,others:text\n1,1,,bone,转子,尾骨 大腿骨 股骨\n2,1,,stranger,骨骼,尾骨 大腿骨\n");
        Write("content/tables/res_model_parent.csv", "name:text unique,ch_name:text,en_name:text,parent_name:text,load_model_list:names\nRenTi\nGuGe,骨骼,Bones,RenTi,set=GG\n");
        var faults = (await Assert.ThrowsAsync<ContentException>(BuildAsync)).Faults;
        Assert.Equal(["2", "3"], faults.Select(fault => fault.Split(':')[1]));
        Assert.All(faults, fault => Assert.EndsWith("found \"大腿骨\"", fault));
        Assert.False(File.Exists(Packaged("models/small/GG.glb")));
    }

    /// <summary>
    /// In the first case the bank C doesn't exist, the title lacks its English (column 8), and the
    /// right answer C is one that was left empty (column 21). In the second case the English title
    /// has no column at all, which is a fault of the header.
    /// </summary>
    [Theory]
    [InlineData("title:text,title@en:text,a:text,a@en:text,b:text,b@en:text,c:text,c@en:text,d:text,d@en:text,correct:text", "问,,甲,A,乙,B,,,,,C", "papers.csv:2:3 questions.csv:2:8 questions.csv:2:21")]
    [InlineData("title:text,a:text,a@en:text,b:text,b@en:text,c:text,c@en:text,d:text,d@en:text,correct:text", "问,甲,A,乙,B,,,,,B", "questions.csv:1:1")]
    public async Task A_question_that_nobody_could_answer_stops_the_build(string columns, string question, string places)
    {
        Write("content/exams/banks.csv", "bank:text unique,name:text\nB,骨\n");
        Write("content/exams/papers.csv", $"chapter:integer unique,bank:text,name:text,points:text\n1,{(places.StartsWith('p') ? "C" : "B")},骨,\n");
        Write("content/exams/questions.csv", $"id:integer unique,chapter:integer,ask:text,{columns}\n1,1,,{question}\n2,1,,{question}\n");
        var faults = (await Assert.ThrowsAsync<ContentException>(BuildAsync)).Faults;
        Assert.Equal(places.Split(' '), faults.Select(fault => string.Join(':', fault["content/exams/".Length..].Split(':')[..3])).Where(place => !place.Contains(":3:")));
    }

    /// <summary>
    /// The first build is needed for the former names to be known. After the renaming, texts that
    /// still say 尾骨 or "coccyx" bring warnings but don't stop the build. Case doesn't matter, and
    /// "coccygeal" isn't taken for the old name.
    /// </summary>
    [Fact]
    public async Task A_sentence_that_calls_a_part_as_it_was_called_before_is_named()
    {
        await BuildAsync();
        var names = Path.Combine(root, "content/body/names.csv");
        File.WriteAllText(names, File.ReadAllText(names).Replace("尾骨,Coccyx", "尾椎,Tail bone", StringComparison.Ordinal));
        Write("content/texts/more.csv", "part:text,tab:text,text:text,text@en:text\nWeiGu,简介,尾骨很小,\"The coccyx is small, the coccygeal nerve thin\"\n");
        var told = new Told("is no name");
        await ContentBuild.EnsureAsync(root, "small", told);
        Assert.Equal(["content/texts/more.csv:2:10: \"尾骨\"", "content/texts/more.csv:2:20: \"coccyx\""], told.Warnings.Select(warning => warning[..warning.IndexOf(" is no name", StringComparison.Ordinal)]));
    }

    /// <summary>
    /// The progress file holds the percentage, the process for which the build runs, and the path
    /// of the skeleton, which may contain spaces. With this process's own number the build counts
    /// as one for this start, with 0 as somebody else's.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)] // what ./run has begun for this very start
    public async Task A_start_that_waits_for_a_build_tells_whose_it_is_and_how_far_and_shows_its_skeleton(bool isElsewhere)
    {
        Write("build/progress", $"76 {(isElsewhere ? 0 : Environment.ProcessId)} /the bones.glb");
        var told = new Waited();
        Task second;
        // Opening the lock without sharing makes the test look like a running build, so
        // EnsureAsync has to wait and report what the progress file says.
        using (new FileStream(Path.Combine(root, "build", "lock"), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None))
        {
            second = ContentBuild.EnsureAsync(root, "small", told);
            Assert.Equal((0.76, "/the bones.glb", isElsewhere), await told.First);
            Assert.True(ContentBuild.IsFirst(root, "small"));
        }

        // Must stay outside the using block: the waiting build can go on only after the lock has
        // been released.
        await second;
        Assert.False(ContentBuild.IsFirst(root, "small"));
    }

    /// <summary>
    /// Files are set back to 1970 after the first build, so a newer time means that a file was
    /// written again. A changed view may touch the database only, and a deleted file only itself.
    /// </summary>
    [Fact]
    public async Task Only_what_changed_is_built_again()
    {
        string set = Packaged("models/small/GG.glb"), settings = Packaged("AppConfig/AppConfig.json"), database = Packaged("db/content.db");
        string[] files = [set, settings, database];
        await BuildAsync();
        Age(files);
        await BuildAsync();
        Assert.All(files, file => Assert.False(IsNew(file)));

        Write("content/tables/veva_noun.csv", Views.Replace("腿", "下肢", StringComparison.Ordinal));
        await BuildAsync();
        Assert.StartsWith("下肢|", Ask("content.db", "SELECT nounName, id FROM veva_noun"));
        Assert.Equal([false, false, true], files.Select(IsNew));

        File.Delete(settings);
        await BuildAsync();
        Assert.True(IsNew(settings));
        Assert.False(IsNew(set));
    }

    /// <summary>
    /// Builds three parts at "small", four at "full", then the first content at "small" again. Both
    /// levels write the same database, so what is left over from the first build must not be taken
    /// as proof that the database still fits.
    /// </summary>
    [Fact]
    public async Task Whoever_goes_back_to_the_version_before_gets_its_parts_back_though_the_other_was_built_at_another_level()
    {
        const string Count = "SELECT count(*) FROM veva_submodel";
        string body = "content/body/test.body", names = "content/body/names.csv";
        string[] before = [File.ReadAllText(Path.Combine(root, body)), File.ReadAllText(Path.Combine(root, names))];
        await BuildAsync();
        Write(body, before[0] + "part egg cell=4\n  ball 0 900 40 10\nend\n");
        Write(names, before[1] + "egg,Luan,GG,骨骼,1,pelvis,卵,Egg,\n");
        await ContentBuild.EnsureAsync(root, "full");
        Assert.Equal("4", Ask("content.db", Count));
        Write(body, before[0]);
        Write(names, before[1]);
        await BuildAsync();
        Assert.Equal("3", Ask("content.db", Count));
    }

    /// <summary>
    /// The key of a step must change with the code that the step reaches, directly or through other
    /// types, and with no other. Brush occurs in ChairStep only in a comment, and the second Planed
    /// lies in a namespace that ChairStep doesn't use.
    /// </summary>
    [Theory]
    [InlineData("Tools/Saw.cs", true)]     // what the step's class names
    [InlineData("Tools/Steel.cs", true)]   // what that names
    [InlineData("Tools/Wood.cs", true)]    // an extension where its namespace is used
    [InlineData("Brush.cs", false)]
    [InlineData("Paint/Wood.cs", false)]   // an extension of the same name elsewhere
    public void Only_the_code_behind_a_step_counts_for_it(string changed, bool counts)
    {
        (string File, string Code)[] files =
        [
            ("ChairStep.cs", "using Shop.Tools;\nnamespace Shop;\n// not the Brush\nclass ChairStep { object Make(Saw saw) => saw.Planed(); }"),
            ("Tools/Saw.cs", "namespace Shop.Tools;\nclass Saw : Steel;"),
            ("Tools/Steel.cs", "namespace Shop.Tools;\nabstract class Steel;"),
            ("Tools/Wood.cs", "namespace Shop.Tools;\nstatic class Wood { public static object Planed(this object plank) => plank; }"),
            ("Brush.cs", "namespace Shop;\nclass Brush;"),
            ("Paint/Wood.cs", "namespace Shop.Paint;\nstatic class PaintedWood { public static object Planed(this object plank) => plank; }"),
        ];
        foreach (var (file, code) in files) Write("src/Osmer.Content/" + file, code);
        // Makes a new ledger for each key, so that nothing an earlier one may have read is used
        // again.
        string Key() => new BuildLedger(root, Path.Combine(root, "build", "ledger.json")).KeyOf("ChairStep", [Path.Combine(root, "content", "languages")]);
        var before = Key();
        // Adds nothing but a comment, which shows that the text of a file that counts is compared
        // and not its meaning.
        Write("src/Osmer.Content/" + changed, files.Single(file => file.File == changed).Code + "\n// another word");
        Assert.Equal(counts, Key() != before);
    }

    /// <summary>
    /// Hands the first report to a waiting test. TrySetResult ignores the later ones, where
    /// SetResult would throw.
    /// </summary>
    private sealed class Waited : IProgress<BuildProgress>
    {
        private readonly TaskCompletionSource<(double, string?, bool)> first = new();

        public Task<(double Fraction, string? Skeleton, bool IsElsewhere)> First => first.Task;

        public void Report(BuildProgress value) => first.TrySetResult((value.Fraction, value.Skeleton, value.IsElsewhere));
    }

    /// <summary>
    /// Collects the warnings that contain a given text, so that others don't disturb the
    /// comparison. A report without warnings has null there.
    /// </summary>
    private sealed class Told(string about) : IProgress<BuildProgress>
    {
        public List<string> Warnings { get; } = [];

        public void Report(BuildProgress value)
        {
            // Reports may come from more than one thread, and a List can't take additions from
            // several at once.
            lock (Warnings) Warnings.AddRange((value.Warnings ?? []).Where(warning => warning.Contains(about)));
        }
    }

    /// <summary>
    /// Builds at "small", the level that the paths with models/small in the tests rely on.
    /// </summary>
    private Task BuildAsync() => ContentBuild.EnsureAsync(root, "small");

    private string Packaged(string file) => Path.Combine(ContentBuild.PackagedFolder(root), file);

    /// <summary>
    /// Creates missing folders and overwrites an existing file, so a test can use it both to add
    /// content and to replace what the constructor wrote.
    /// </summary>
    private void Write(string file, string text)
    {
        var path = Path.Combine(root, file);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllText(path, text);
    }

    /// <summary>
    /// Returns the first row only, its fields joined by "|", and fails if there is none. A query
    /// that could give several rows needs a condition or an order for a certain answer.
    /// </summary>
    private string Ask(string database, string sql)
    {
        // Without pooling the file is closed together with the connection. A pooled one would stay
        // open and could stand in the way of the next build or of the deletion of the folder.
        using var connection = new SqliteConnection($"Data Source={Packaged("db/" + database)};Mode=ReadOnly;Pooling=False");
        connection.Open();
        using var command = connection.CreateCommand();
        command.CommandText = sql;
        using var row = command.ExecuteReader();
        Assert.True(row.Read());
        return string.Join('|', Enumerable.Range(0, row.FieldCount).Select(row.GetValue));
    }

    private static void Age(IEnumerable<string> files)
    {
        foreach (var file in files) File.SetLastWriteTimeUtc(file, DateTime.UnixEpoch);
    }

    /// <summary>
    /// False for a missing file as well, since .NET then gives a time in the year 1601.
    /// </summary>
    private static bool IsNew(string file) => File.GetLastWriteTimeUtc(file) > DateTime.UnixEpoch;
}
