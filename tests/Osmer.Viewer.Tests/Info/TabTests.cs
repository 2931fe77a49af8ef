/*
 * Tests how ModelMessageDefined gathers the tabs of a structure from several tables and a JSON
 * file of videos. The constructor makes the tables in both databases; each test adds its rows and
 * then asks for the whole list or for a tab of one type. List condenses an answer to titles and
 * types, and the typed contents are looked into where the choice of rows matters.
 */
using Osmer.Information;
using Osmer.Viewer.Relations;
using Osmer.Viewer.Requests;
using Osmer.Viewer.Tests.Data;

namespace Osmer.Viewer.Tests.Info;

public sealed class TabTests : IDisposable
{
    /// <summary>
    /// Contains quotes, which must come back unchanged, whereas those in a description are dropped.
    /// </summary>
    private const string Camera = """{"a":"b"}""";

    private readonly SampleContent content = new();

    public TabTests()
    {
        TabContent.Create(content.ChinesePath);
        TabContent.Create(content.EnglishPath);
    }

    private static ModelMessageDefined Tabs => ModelMessageDefined.GetInstance();

    public void Dispose() => content.Dispose();

    [Fact]
    public void The_tabs_of_a_structure_stand_in_their_order()
    {
        WriteVideos();
        // 'unseen' has no camera_params and must be left out. Of the two veva_rgb rows the first
        // one counts.
        Run($"""
            insert into veva_submodel (sm_name, sm_description) values ('Muscle', 'says "much"');
            insert into veva_bzjg (sm_name, type, sm_ch_name, camera_params) values
                ('Muscle', 'XT', 'form', 'c'), ('Muscle', 'BZ', 'mark', 'c'), ('Muscle', 'BZ', 'unseen', ''), ('Muscle', 'JG', 'structure', 'c');
            insert into veva_rgb (mod_name, start_desc, camera_params) values ('Muscle', 'first', '{Camera}'), ('Muscle', 'second', '');
            insert into res_oral_poumian (sm_name, model_name) values ('Muscle', 'Tooth');
            """);
        // Three of these give no tab of their own: 7 and 9 have a type that does not fit their
        // classification, and 10 has an unknown classification. Number 1 gives way to the
        // description of the structure, and 4 and 8 share one tab.
        TabContent.Relate(content.ChinesePath, "Muscle",
            "1, '', 'other', '', 190, 'text'", "2, '', 'nerve', 'view', 179, 'zhipei'", "3, '', 'shape', '', 402, 'text'", "4, 'Kick', 'A1', 'i', 176, 'animation'",
            "5, '', 'place', '', 401, 'text'", "6, '', 'blood', 'view', 178, 'gongxue'", "7, '', 'x', '', 401, 'html'", "8, 'Jump', 'A2', 'i', 176, 'animation'",
            "9, '', 'x', '', 174, 'NBZ'", "10, '', 'x', '', 999, 'text'");

        // A fixed order and not the rank: 简介 with 810 stands before 形态 with 598.
        Assert.Equal("简介:text 解剖结构:NJG 骨性标志:NBZ 形态分部:NXT 功能:GN 动作:animation 起止点:SSP 血供:gongxue 神经:zhipei 形态:text 位置:text 断面:KQPM 拉伸:LS 锻炼:DL", List("Muscle"));
        var menus = Tabs.getMenuList("Muscle");
        Assert.Equal("says much", Of<TextContent>("简介").text);
        Assert.Equal("mark", Assert.Single(Of<BZJGXTContent>("骨性标志").BZJGXTList!).sm_ch_name);
        Assert.Equal(["Kick A1", "Jump A2"], Of<AnimationContent>("动作").animationList!.Select(animation => $"{animation.am_name} {animation.am_no}"));
        Assert.Equal(("first", Camera), (Of<SSPContent>("起止点").start_desc, Of<SSPContent>("起止点").camera_params));
        Assert.Equal(("Muscle", "blood", "view"), (Of<XGSJContent>("血供").highModelName, Of<XGSJContent>("血供").moedl_list, Of<XGSJContent>("血供").camera_params));
        // Follows the order of the reference list "3,9,2,1,4". Number 9 has no video and is passed
        // over; 2 and 4 belong to the tabs 拉伸 and 锻炼.
        Assert.Equal(["v3", "v1"], Of<VideoListContent>("功能").vodeoList!.Select(video => video.video_url));
        // The seventh tab, 起止点, comes from veva_rgb and not from res_web, hence -1 as its rw_id.
        Assert.Equal(("icon177", "on177", "177", "-1"), (menus[6].res_fy_icon_url, menus[6].select_icon_url, menus[6].res_fy_id, menus[6].rw_id));

        // Single fails on a missing or doubled title, and IsType demands exactly the given class.
        T Of<T>(string title) where T : class => Assert.IsType<T>(menus.Single(menu => menu.res_fy_name == title).content);
    }

    [Fact]
    public void A_view_has_its_contents_by_their_rank_with_a_written_introduction_among_them()
    {
        TabContent.Relate(content.ChinesePath, "VIEW", "1, '', 'a', '', 190, 'text'", "2, '', 'b', '', 401, 'text'", "3, '', 'c', '', 402, 'odd'", "4, '', 'd', '', 173, 'text'");
        // Here the rank decides: 599, 810, 827. The content of type 'odd' is dropped.
        Assert.Equal("位置:text 简介:text 解剖结构:text", List("VIEW"));
        Assert.Equal("", List("never heard of"));
    }

    [Fact]
    public void One_tab_can_be_asked_for_by_its_type()
    {
        // Both rows belong to QiaGu; the second lacks camera_params, so asking for XT gives null
        // below.
        Run("insert into veva_bzjg (sm_name, type, camera_params) values ('KuanGu_QiaGu_L', 'BZ', 'c'), ('KuanGu_QiaGu_L', 'XT', '')");
        TabContent.Relate(content.ChinesePath, "Muscle", "1, '', 'a', '', 401, 'text'", "2, 'Kick', 'A1', '', 176, 'animation'", "3, 'Jump', 'A2', '', 176, 'animation'");

        // Two animations of one structure come as one tab with two entries.
        Assert.Equal(2, ((AnimationContent)Tabs.getMenuWithType("Muscle", MenuType.animation)!.content!).animationList!.Count);
        // The other parts of the hip bone share its landmarks.
        Assert.Equal("174", Tabs.getMenuWithType("KuanGu_ZuoGu_L", MenuType.BZ)!.res_fy_id);
        Assert.Null(Tabs.getMenuWithType("KuanGu_ZuoGu_L", MenuType.XT));
        Assert.Null(Tabs.getMenuWithType("Muscle", MenuType.video));
    }

    [Fact]
    public void Texts_and_titles_follow_the_language()
    {
        Assert.Equal("简介:text", List("GuGu_L"));
        // Renames the title in the English database alone, so the new title proves that the other
        // database was read.
        SampleContent.Run(content.EnglishPath, "update res_classify set res_fy_name = 'Overview' where res_fy_id = 190");
        MultiLanguageSystem.Instance.SetLanguage("en");
        Assert.Equal("Overview:text", List("GuGu_L"));
    }

    private static string List(string name) => string.Join(' ', Tabs.getMenuList(name).Select(menu => $"{menu.res_fy_name}:{menu.type}"));

    /// <summary>
    /// Writes to the Chinese database, the one in use until a test changes the language.
    /// </summary>
    private void Run(string sql) => SampleContent.Run(content.ChinesePath, sql);

    /// <summary>
    /// Has to be written before the tabs are asked for. The numbers in "videos" refer to "no" in
    /// the list above them, and "type" decides which tab a video goes to.
    /// </summary>
    private void WriteVideos() => File.WriteAllText(Path.Combine(content.Viewer.Context.Files.Packaged, "getVevaData.json"), """
        {"VideoList": [{"no": "1", "type": "GN", "url": "v1"}, {"no": "2", "type": "LS", "url": "v2"}, {"no": "3", "type": "GN", "url": "v3"}, {"no": "4", "type": "DL", "url": "v4"}],
         "refList": [{"sm_name": "Muscle", "videos": "3,9,2,1,4"}]}
        """);
}
