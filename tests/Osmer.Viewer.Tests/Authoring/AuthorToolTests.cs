/*
 * Exercises the tools for checking and preparing content: the model checklist, landmark texts and
 * cameras, guide files, and the small trials for touch and mouse. The tests share no state of
 * their own; each builds the server, content database or bare viewer it needs and disposes of it
 * at its end. Where a tool writes, the result is read back from the server's folder or the
 * database and not from the tool.
 */
using System.Numerics;
using Osmer.Authoring;
using Osmer.Viewer.Scene;
using Osmer.Viewer.Tests.Data;
using Osmer.Viewer.Tests.Loader;
using Osmer.Viewer.Tests.Special;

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
        // Tuple members are evaluated from left to right, so this is a walk: A is first and cannot
        // go back, one step leads to B, and a further step fails and leaves B chosen. Bone is
        // skipped because it belongs to another system.
        Assert.Equal(("A", false, true, false, "B"), (list.Name, list.Move(-1), list.Move(1), list.Move(1), list.Name));
        // Blank text and the word null, even with spaces round it, do not count as remarks.
        Assert.DoesNotContain([null, " ", " null "], ModelChecklist.IsRemark);

        Assert.NotNull(ServerReply.Successful(bench.Run(list.Report("a \"hole\""))));
        var report = Assert.Single(Json.Parse(File.ReadAllText(Path.Combine(bench.Server.Folder, "check-errors.json"))));
        // The server gets both names joined by #, while the local row checked next is filed under
        // the plain sm_name.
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
        // Quotes in the description must survive, whereas those in camera_params are dropped:
        // {"x":1} is sent as {x:1}.
        Assert.Equal(["7", "the \"neck\"", "{x:1}"], ((string[])["id", "description", "camera_params"]).Select(key => (string?)sent["veva_bzjg"]![key]));
    }

    [Fact]
    public void A_camera_is_written_into_the_landmark_in_front_whoever_has_opened_it()
    {
        const string Landmarks = """
            create table veva_bzjg (id integer, sm_name text, sm_ch_name text, type text, rgb text, camera_params text, pengzhuangkuang text);
            insert into veva_bzjg values (1, 'Arm', '嵴', 'BZ', '1,1,1', '', 'BZ_crest_L_arm'), (2, 'Arm', '孔', 'BZ', '2,2,2', '', 'BZ_big_hole_R_arm');
            create table update_data_logcat (execute_sql text, mac_address text, update_time text);
            """;
        using var bench = new NerveBench("KAYA", Landmarks);
        // The table is needed in both languages, as the camera is written to the content of each.
        SampleContent.Run(bench.Views.Content.EnglishPath, Landmarks);
        var opera = KeyCodeTestOpera.Place();
        bench.Views.Hear(() => opera.TestBZJG(1));
        // Opens the second landmark by another way than the tool's own TestBZJG. It shares sm_name
        // and type with the first, so only its colour, 2,2,2, tells them apart.
        bench.Views.Hear(() => Osmer.Special.BzjgFunctionTypeCtrl.Instance.Single.InitSingleData(KeyCodeTestOpera.LandmarkText(new() { sm_name = "Arm", type = "BZ", rgb = "2,2,2" })));

        FrontView.Current!.Body.Euler = new(10, 20, 30);
        var written = FrontView.Current.Pose;
        var camera = CameraRecorder.Record(opera)!;
        Assert.Equal("2", Assert.Single(DBUtils._DBInstance().ExecuteQuery($"select id from veva_bzjg where camera_params = {written}"))["id"]);
        // The row of the content has the camera of the left side.
        var left = camera_params.Parse(camera.Pose)!.parent_rot;
        // The landmark is a right one, so its camera is mirrored for the row: 10 about X stays,
        // while 20 and 30 become 360 - 20 = 340 and 360 - 30 = 330. The row name is the collider's
        // without its prefix, side and bone.
        Assert.Equal(("big_hole", 10, 340, 330), (camera.Row, MathF.Round(left.x), MathF.Round(left.y), MathF.Round(left.z)));
    }

    [Fact]
    public async Task The_guide_trial_shows_what_the_server_has_and_then_the_packaged_one()
    {
        await using var bench = new ServerContent();
        bench.Put("cutmode.osmergif", SampleModel.Glb(["cutmode_v"]));
        File.WriteAllBytes(TestMsg.adPath, SampleModel.Glb(["Other", "CutMode_V"]));
        var trial = new Entity(bench.Viewer.World, "trial").AddComponent<TestMsg>();
        bench.Run(Loading());
        Assert.Equal(["cutmode_v", "Other", "CutMode_V"], trial.Entity.Children.Select(child => child.Name));

        IEnumerator<Step?> Loading()
        {
            // The packaged guide is loaded only once the server's has arrived; otherwise the order
            // of the children checked above would depend on which load was faster.
            yield return Step.Until(() => trial.Entity.Children.Count > 0);
            yield return Tick.StartTasklingInvoke(trial.loadAssetBundle("Other", TestMsg.adPath));
        }
    }

    [Fact]
    public void The_touch_trial_turns_with_one_finger_and_grows_with_two()
    {
        using var viewer = new TestViewer();
        var (model, input) = (new Entity(viewer.World, "model"), viewer.World.Input);
        var child = new Entity(viewer.World, "child", model).Transform;
        model.AddComponent(new SimpleRotateScale(model.Transform));
        input.TouchDown(0, new(100, 100));
        viewer.Frames(2);
        input.TouchMove(0, new(40, 100));
        viewer.Frames(2);
        input.TouchDown(1, new(200, 100));
        viewer.Frames(2);
        input.TouchMove(1, new(300, 100));
        viewer.Frames(2);
        // One finger going 60 to the left turns the child by 10 about Y. The gap between two
        // fingers then grows from 160 to 260, which scales the model to 1.025.
        Assert.Equal(10, child.Euler.Y, 0.01f);
        Assert.Equal(new Vector3(1.025f), model.Transform.LocalScale);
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
        // The child staying in place would also hold if nothing had turned; the root having moved
        // shows that it went round the child.
        Assert.NotEqual(Vector3.Zero, viewer.Root.Transform.Position);
    }
}
