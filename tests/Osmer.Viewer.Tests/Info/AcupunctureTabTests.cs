/*
 * Feeds the rows of acupuncture, meridian, nerve and trigger tables through ResRelationDaoImpl and
 * compares the tabs that come out. The constructor writes the same tables into the Chinese and the
 * English sample database, puts the language files in place and sets the language to "cn". Each
 * test then queries by a key and folds the answer into one line with Tell, so a single string
 * shows the order, types and contents of the tabs.
 */
using Osmer.Content;
using Osmer.Viewer.Relations;
using Osmer.Viewer.Tests.Data;

namespace Osmer.Viewer.Tests.Info;

public sealed class AcupunctureTabTests : IDisposable
{
    private readonly SampleContent content = new();
    private readonly ResRelationDao dao = new ResRelationDaoImpl();

    public AcupunctureTabTests()
    {
        foreach (var path in new[] { content.ChinesePath, content.EnglishPath })
        {
            // Has to come first: the inserts into res_classify and the call of Relate below need
            // the tables that it makes.
            TabContent.Create(path);
            // The gaps in these rows are part of the tests. 'P' has an empty poumian_no and '
            // null' as guijing, and neither may give a tab. In acu_erxue_relation the second name
            // is the zone that holds the first, so 'E' lies in 'Z' and itself holds 'P'.
            SampleContent.Run(path, """
                create table acu_submodel (acu_name text, qiu text, zhen text, poumian_no text, guijing text, dingwei text, zhuzhi text, caozuo text, texing text);
                create table acu_erxue_relation (acu_name text, quyu_name text);
                create table acu_jl_buwei (jl_no text, jl_name text, noun_desc text, neibuxunxun text, huangdineijing text, binghou text, zhuzhi text,
                    gejue text, fenbu text, yundonggongneng text, zishigongneng text, linchuangwenti text);
                create table veva_kaya_nerve (nevel_no text, info text, load_muscle text, dingwei_video_url text);
                create table veva_kaya_info (kaya_no text, zhengzhuang text, kayawu text, yinxiangbuwei_no text);
                insert into acu_submodel values ('point', 'P', 'P', '', ' null', 'a', 'b', 'c', 'd'), ('ear', 'E', 'E', 'S1', '', '', '', '', ''), ('zone', 'Z', 'Z', '', '', '', '', '', '');
                insert into acu_erxue_relation values ('E', 'Z'), ('P', 'E');
                insert into acu_jl_buwei (jl_no, noun_desc, neibuxunxun, huangdineijing) values ('LU', ' ', 'yes', 'old words');
                insert into veva_kaya_nerve values ('N', 'runs' || char(10) || 'down', 'null', 'http://v');
                insert into veva_kaya_info values ('K', '', 'Muscle', '');
                """);
            foreach (var id in new[] { 193, 194, 206, 207, 209, 300, 301, 302 }) SampleContent.Run(path, $"insert into res_classify values ({id}, 'T{id}', '', 0, '')");
            SampleContent.Run(path, $"insert into res_classify values (500, '{(path == content.ChinesePath ? "定位" : "Location")}', '', 0, '')");
            // Content under classification 500 turns up when "P" is asked for as "gdfc", and stays
            // out of the answer for "acu".
            TabContent.Relate(path, "P", "1, '', 'twice', '', 500, 'text'");
        }

        LanguageFiles.Write(Path.Combine(UiFolder.Find(), "..", "languages"), "languages", Path.Combine(content.Viewer.Context.Files.Packaged, "LanguageConfig"));
        MultiLanguageSystem.Instance.SetLanguage("cn");
    }

    public void Dispose() => content.Dispose();

    [Theory]
    [InlineData("cn", "定位：a\n主治：b\n操作：c\n特性：d\n", "【所属分区】ear")]
    [InlineData("en", "Location: a\nIndications: b\nNeedling: c\nProperties: d\n", "Zone: ear")]
    public void Four_texts_of_an_acupoint_are_one_of_four_labelled_lines(string language, string introduction, string zone)
    {
        // Replaces the "cn" of the constructor before the query. The texts a to d are the same in
        // both databases, so the two cases differ in their labels alone.
        MultiLanguageSystem.Instance.SetLanguage(language);
        Assert.Equal($"190 text {introduction}|206 text {zone}", Tell(dao.QueryRelationBySmName("P", "acu", false)));
    }

    [Fact]
    public void Each_kind_of_key_has_its_buttons_in_their_order()
    {
        // 'S1' gives 199, the pair ('E', 'Z') gives 206, and ('P', 'E') read backwards gives 207.
        // The four texts of 'E' are empty, so there is no 190.
        Assert.Equal("199 PouMian S1|206 text 【所属分区】zone|207 text 【附属穴位】point", Tell(dao.QueryRelationBySmName("E", "acu", false)));
        Assert.Equal("500 text twice", Tell(dao.QueryRelationBySmName("P", "gdfc", false)));
        // A noun_desc of one blank counts as empty and gives no introduction.
        Assert.Equal("193 xunhuan |194 text old words", Tell(dao.QueryRelationByJLNo("LU")));
        // Spliced into the SQL text, this key would match every row; the empty answer shows that
        // it is compared as a value.
        Assert.Equal("", Tell(dao.QueryRelationByJLNo("' or ''='")));
        // The line break inside the text is dropped, and the word 'null' in load_muscle counts as
        // no muscle.
        Assert.Equal("190 text runsdown|209 video http://v|300 kayadian ", Tell(dao.QueryNevelMenu("N")));
        // A key without a row still gets two tabs, the first with a text that says there is no
        // introduction.
        Assert.Equal("190 text 暂无相关介绍|300 kayadian ", Tell(dao.QueryNevelMenu("unknown")));
        Assert.Equal("301 text 暂无相关介绍|302 kayajirou Muscle", Tell(dao.QueryKayaMenu("K")));
    }

    /// <summary>
    /// Looks at the first row of each group, so further rows of a tab go unseen here. No tabs give
    /// an empty string.
    /// </summary>
    private static string Tell(IEnumerable<IGrouping<string, RowMap>> tabs) =>
        string.Join('|', tabs.Select(tab => tab.First()).Select(row => $"{row["res_fy_id"]} {row["type"]} {row["content"]}"));
}
