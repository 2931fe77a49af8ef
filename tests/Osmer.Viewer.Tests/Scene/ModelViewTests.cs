/*
 * Checks what a model view loads, downloads and shows, without running a loader. RowView takes its
 * lists from a database row that AddView writes, so the row must exist before the view is built;
 * CutView takes them from a marker. The camera tests use the view of the shared test scene, which
 * has to enter Init first, and advance time by hand with Frames. Others look at the screen window,
 * the layers and the type of the base scene.
 */
using System.Numerics;
using Osmer.Viewer.Loader;
using Osmer.Viewer.Scene;
using Osmer.Viewer.Tests.Data;

namespace Osmer.Viewer.Tests.Scene;

public sealed class ModelViewTests : IDisposable
{
    /// <summary>
    /// Written exactly as GetCameraParam prints it, since the tests compare the text and not the
    /// numbers.
    /// </summary>
    private const string Here = """{"parent_pos":{"x":0.1,"y":0.0,"z":-4.5},"parent_rot":{"x":0.0,"y":0.0,"z":0.0},"parent_scale":{"x":2.0,"y":2.0,"z":2.0},"child_pos":{"x":0.0,"y":-1.0,"z":-4.5}}""";

    /// <summary>
    /// Field initialisers run in textual order, so the sample content stands before the scene is
    /// made.
    /// </summary>
    private readonly SampleContent content = new();
    private readonly SceneFixture.TestScene scene = new("A");

    public void Dispose() => content.Dispose();

    [Theory]
    [InlineData("a,b:c", "a b", "c")]
    [InlineData("a,b:", "a b", "")]
    [InlineData("a, b", "a b", "")]
    [InlineData(":c,,d:e", "", "c d")]
    [InlineData("", "", "")]
    public void A_view_row_names_what_is_loaded_first_and_what_later(string secondLoad, string first, string later)
    {
        AddView("V7", secondLoad);
        var view = new RowView(scene, "V7");
        // The first colon parts early from late, and without one everything is early. Blanks are
        // trimmed and empty names dropped; in ":c,,d:e" the e behind a second colon is ignored.
        Assert.Equal(first, Names(view.GetEmergencyAsset()));
        Assert.Equal(later, Names(view.GetNormalAsset()));

        // In this mode the early list stays as it was and the late one is empty.
        view.SetAssetLoadMode(AssetLoadMode.LoadEmergency);
        Assert.Equal((first, ""), (Names(view.GetEmergencyAsset()), Names(view.GetNormalAsset())));
    }

    [Fact]
    public void Files_that_are_missing_are_fetched_before_the_load()
    {
        AddView("V7", "heart,lung,notes:");
        SampleContent.Run(content.ChinesePath, """
            insert into veva_file_download (ref_name, file_name, file_type, platform, file_size, version_no) values
                ('lung', 'lung.glb', 'ab', 'android', '12', '3'), ('notes', 'notes.zip', 'zip', 'android', '5', '1');
            """);
        var view = new RowView(scene, "V7");
        // heart has no download row and is loaded as a blueform. lung takes the type ab from its
        // row, and notes, a zip, is fetched but not loaded.
        Assert.Equal(["heart blueform", "lung ab"], view.GetEmergencyAsset().Select(item => $"{item.assetName} {item.type}"));
        Assert.Equal(["lung", "notes"], view.GetDownloadList().Select(file => file.assetName));

        // An empty file is enough to take lung off the list although its row gives a size of 12:
        // existence decides. A new view is built to look again.
        File.WriteAllText(view.GetDownloadList()[0].destPath, "");
        Assert.Equal(["notes"], new RowView(scene, "V7").GetDownloadList().Select(file => file.assetName));
    }

    [Fact]
    public void Cut_models_of_a_mark_stay_in_their_folder()
    {
        // The list is read as pairs of name and number. The name with a path in it is dropped
        // together with its 2, x becomes 0, and rest has no partner and falls away.
        var cuts = new MarkerCutEntity { timeStamp = "20260101", zipUrl = "http://here/cut.zip", cutList = "KuanGu,1,../../etc/passwd,2,GuGu,x,rest" };
        var view = new CutView(scene, cuts);
        Assert.Equal(["KuanGu 1", "GuGu 0"], view.GetEmergencyAsset().Select(item => $"{item.assetName} {item.location}"));
        Assert.EndsWith("/Cut/20260101", view.GetDownloadList()[0].destPath);

        // A time stamp that is a path yields neither loads nor downloads, because the stamp names
        // the target folder.
        cuts.timeStamp = "../../elsewhere";
        var bad = new CutView(scene, cuts);
        Assert.Empty(bad.GetEmergencyAsset());
        Assert.Empty(bad.GetDownloadList());
    }

    [Fact]
    public void A_camera_text_places_the_body_and_comes_back_the_same()
    {
        var view = scene.View;
        view.EnterState(ModelViewState.Init);
        view.ChangeCamera(Here);
        Assert.Equal(Here, view.GetCameraParam());

        // Null, blanks, JSON without the body's values and plain words are ignored without an
        // exception, and the camera stays as set.
        foreach (var refused in new[] { null, "  ", """{"camera_pos":{}}""", "no camera" }) view.ChangeCamera(refused);
        Assert.Equal(Here, view.GetCameraParam());
    }

    [Fact]
    public void The_body_glides_to_a_camera_in_a_second_and_a_half_unless_another_one_is_set()
    {
        var view = scene.View;
        view.EnterState(ModelViewState.Init);
        var body = view.ModelOperatorHandle!.newEntita.Transform;
        view.ChangeCameraAnim(Here);
        // 15 frames of 0.05 s make 0.75 s, half the glide, so the scale must lie between its ends.
        // 18 more bring 1.65 s, past the end at 1.5 s.
        content.Viewer.Frames(15, 0.05);
        Assert.InRange(body.LocalScale.X, 1.1f, 1.9f);
        content.Viewer.Frames(18, 0.05);
        Assert.Equal((2f, 0.1f), (body.LocalScale.X, body.Position.X));

        // Only the three scale values contain 2.0, so the new target differs in scale alone.
        view.ChangeCameraAnim(Here.Replace("2.0", "5.0"));
        content.Viewer.Frames(2, 0.05);
        view.ChangeCamera(Here);
        // Two seconds would be enough for the glide to reach scale 5, had ChangeCamera not ended
        // it.
        content.Viewer.Frames(40, 0.05);
        Assert.Equal(Here, view.GetCameraParam());
    }

    [Fact]
    public void Up_to_three_views_get_a_layer_and_a_camera_of_their_own()
    {
        content.Viewer.World.Screen.Resize(1000, 500);
        var layers = new List<int>();
        for (var i = 0; i < 5; i++)
        {
            var view = new SceneFixture.TestView(scene);
            view.SetScreenWindow(new Rect(500, 0, 250, 500));
            // The window is given in pixels and the camera's in fractions: 500 / 1000 = 0.5, 250 /
            // 1000 = 0.25, 500 / 500 = 1. The mask has the bit of the view's own layer and no
            // other.
            Assert.Equal((new Rect(0.5f, 0, 0.25f, 1), 1 << view.ModelLayer), (view.ViewCamera!.ViewRect, view.ViewCamera.LayerMask));
            Assert.Equal((true, false), (view.IsInModelViewWindow(new Vector3(600, 10, 0)), view.IsInModelViewWindow(new Vector3(400, 10, 0))));
            layers.Add(view.ModelLayer);
        }

        // Three layers are handed out; the fourth and fifth views share Default.
        Assert.Equal([LayerId.ModelViewOne, LayerId.ModelViewTwo, LayerId.ModelViewThree, LayerId.Default, LayerId.Default], layers);
        // A view whose window was not set counts the point at 400 as its own.
        Assert.True(scene.View.IsInModelViewWindow(new Vector3(400, 10, 0)));
    }

    [Fact]
    public void The_base_scene_is_known_by_its_type_whatever_its_row_says()
    {
        // The row says MODELS for the base number, yet NullOsmerScene must answer NULL.
        AddView("AAAAAA", "");
        var above = new SceneFixture.TestScene("A");
        Assert.Equal("NULL", new NullOsmerScene("AAAAAA").SceneType);
        Assert.NotEqual("NULL", above.SceneType);
    }

    private static string Names(List<LoadListItem> items) => string.Join(' ', items.Select(item => item.assetName));

    /// <summary>
    /// The values go into the SQL text as they are, so they must not contain a single quote. The id
    /// is fixed, so a test adds one row.
    /// </summary>
    private void AddView(string noun, string secondLoad) => SampleContent.Run(
        content.ChinesePath,
        $"insert into veva_noun (id, nounNo, sceneType, secondLoad, is_delete) values (70, '{noun}', 'MODELS', '{secondLoad}', 'n')");

    private sealed class RowView(BaseOsmerScene scene, string noun) : BaseModelView(scene, noun, FunctionID.ModelView_Anatomy, 0, 0, 0, 0);

    private sealed class CutView : BaseModelView
    {
        /// <summary>
        /// The lists are made here, after the base has taken the marker, so a CutView is ready to
        /// be asked once built.
        /// </summary>
        public CutView(BaseOsmerScene scene, MarkerCutEntity cuts)
            : base(scene, new MarkerEntity { nounNo = "V1", markerCuts = cuts }, FunctionID.ModelView_Anatomy, 0, 0, 0, 0) =>
            CreateCutModelDownloadandLoadList();
    }
}
