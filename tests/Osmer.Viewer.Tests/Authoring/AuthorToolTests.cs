using System.Numerics;
using Osmer.Authoring;
using Osmer.Viewer.Tests.Data;

namespace Osmer.Viewer.Tests.Authoring;

public sealed class AuthorToolTests
{
    [Fact]
    public async Task A_checker_steps_through_a_system_and_a_remark_reaches_the_server()
    {
        await using var bench = new ServerContent();
        SampleContent.Run(bench.Content.ChinesePath, """
            create table check_error (sm_name text, remark text);
            create table check_submodel (sm_name text, sm_ch_name text, right_menu_name text);
            insert into check_submodel values ('A', '甲', '肌肉'), ('Bone', '骨', '骨骼'), ('B', '乙', '肌肉')
            """);
        var list = new ModelChecklist();
        list.Choose(2);
        Assert.Equal(("A", false, true, false, "B"), (list.Name, list.Move(-1), list.Move(1), list.Move(1), list.Name));
        Assert.DoesNotContain([null, " ", " null "], ModelChecklist.IsRemark);

        Assert.NotNull(ServerReply.Successful(bench.Run(list.Report("a \"hole\""))));
        var report = Assert.Single(Json.Parse(File.ReadAllText(Path.Combine(bench.Server.Folder, "check-errors.json"))));
        Assert.Equal(("B#乙", "a \"hole\""), ((string?)report["sm_name"], (string?)report["remark"]));
        Assert.Single(DBUtils._DBInstance().ExecuteQuery($"select * from check_error where sm_name = 'B'"));
    }

    [Theory]
    [InlineData("GuGu_L", "{'GuGu_L':-1}")]
    [InlineData("KuanGu_QiaGu_R", "{'KuanGu_QiaGu_R':-1,'KuanGu_ChiGu_R':-1,'KuanGu_ZuoGu_R':-1}")]
    public void A_landmark_is_sent_with_its_whole_bone_and_may_have_quotes(string bone, string parts)
    {
        var sent = Json.Parse(KeyCodeTestOpera.LandmarkText(new() { id = 7, sm_name = bone, description = "the \"neck\"", camera_params = "{\"x\":1}" }));
        Assert.Equal(parts, (string?)sent["veva_noun"]!["submodelList"]);
        Assert.Equal(["7", "the \"neck\"", "{x:1}"], ((string[])["id", "description", "camera_params"]).Select(key => (string?)sent["veva_bzjg"]![key]));
    }

    [Fact]
    public void A_guide_is_found_by_platform_language_and_layout() =>
        Assert.Equal(("http://a/b/Android/cut_en.osmergif", "cut_en.osmergif", "cut_h"), OsmerGifTool.Locate("http://a/b/cut.osmergif", true, "android", true));

    [Fact]
    public void The_mouse_trial_turns_about_the_child()
    {
        using var viewer = new TestViewer();
        var child = new Entity(viewer.World, "child", viewer.Root).Transform;
        child.LocalPosition = new(1, 2, 3);
        new testtest(child) { OffsetX = 5, OffsetY = 3 }.RotateAround(viewer.Root.Transform, child.LocalPosition);
        Assert.InRange(Vector3.Distance(child.Position, new(1, 2, 3)), 0, 0.001f);
        Assert.NotEqual(Vector3.Zero, viewer.Root.Transform.Position);
    }
}
