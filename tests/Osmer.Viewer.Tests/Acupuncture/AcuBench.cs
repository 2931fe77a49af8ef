/*
 * Sets up a viewer with authored tables and an acupuncture scene whose models are small balls, so
 * that tests can tap, send messages and read back what is seen. The constructor prepares content,
 * screen, interface and stage in that order and opens a scene if it is given a noun. Open brings
 * up the scene, and LoadSceneInFront fills its view through MakePoints, Load and Take. Send, Tap
 * and Undo end in Rest, so a caller finds the view settled.
 */
using System.Numerics;
using Osmer.Acupuncture;
using Osmer.Features;
using Osmer.Ui;
using Osmer.Viewer.Models;
using Osmer.Viewer.Scene;
using Osmer.Viewer.Tests.Data;
using Osmer.Viewer.Tests.Scene;
using Osmer.Viewer.Ui;

namespace Osmer.Viewer.Tests.Acupuncture;

/// <summary>An acupuncture view on the authored tables, with a handful of points and parts made of balls.</summary>
public sealed class AcuBench : IDisposable
{
    private static readonly string[] Codes = ["LU7", "ST35", "ST36", "ST37"];

    private readonly SampleContent content;

    /// <summary>
    /// Without a noun no scene is opened and View stays null, so Lines, Seen, Parts, Send and Load
    /// can't be used. The extra rows are SQL that is run before the scene opens.
    /// </summary>
    public AcuBench(string? noun, bool isLandscape = true, string moreRows = "")
    {
        content = new SampleContent(Host);
        AuthoredTables.WriteInto(content);
        // The filter ignores the path: with no extra SQL it drops both databases, otherwise the
        // same statement runs in the Chinese and the English one.
        foreach (var database in new[] { content.ChinesePath, content.EnglishPath }.Where(_ => moreRows.Length > 0)) SampleContent.Run(database, moreRows);
        Scenes = new SceneFixture(viewer: content.Viewer);
        World.Screen.Resize(isLandscape ? 1280 : 540, isLandscape ? 720 : 960);
        _ = new UiSystem(World, UiFolder.Find());
        FeatureList.PlugIn(content.Viewer.Context.Neighbours);
        content.Viewer.Context.Neighbours.Ui.Initialize();
        content.Viewer.Context.Neighbours.Ui.InitExtension();
        UIManager.InitScreenOrientation(isLandscape);
        BodyStage.Build(World);
        if (noun is not null) Open(noun);
    }

    /// <summary>
    /// Property initialisers run before the constructor's body, which hands this host to the
    /// content.
    /// </summary>
    public TestHost Host { get; } = new();

    public SceneFixture Scenes { get; }

    public ACUModelView View { get; private set; } = null!;

    public ACULineManager Lines => View.LineManager;

    public World World => content.Viewer.World;

    /// <summary>The lines, points and needles that can be seen.</summary>
    public string Seen => string.Join(' ', View.CurrenLoadBlueformSet!.GetAllInChildren<MeshDrawing>().Select(drawing => drawing.Entity.Name).Distinct());

    /// <summary>The parts of the body that can be seen: * lit, ~ faded.</summary>
    public string Parts => string.Join(' ', View.CurrentModelData.Where(part => part.Value.isActive).Select(part =>
        part.Key + (part.Value.currentSelectType == ModelSelectType.Highlight ? "*" : "") + (part.Value.currentTransType == ModelTransType.Transparent ? "~" : "")));

    public void Send(SceneMessageCMD command, object? parameter = null, FunctionID source = FunctionID.CurrentScence)
    {
        View.SendMessageInModelView(source, FunctionID.All, command, parameter);
        Rest();
    }

    public void Undo() => Send(SceneMessageCMD.ExecuteUndoCmd);

    public void Rest()
    {
        // While a picture is on its way a recorder's clock stands, and what follows would come at the same moment.
        Scenes.WaitFor(() => !ImageCache.Current.IsLoading);
        // The frames come after the wait, so that time moves on once the pictures are there.
        content.Viewer.Frames(40);
    }

    public void Tap(Entity thing, float pixelsBeside = 0)
    {
        // The entity's place is projected through the main camera, so it has to be in view. The
        // offset is in screen pixels and goes to the right, for taps that just miss.
        var point = Camera.Main(World)!.WorldToScreen(thing.Transform.Position);
        Tap(new Vector2(point.X + pixelsBeside, point.Y));
    }

    public void Tap(Vector2 point)
    {
        World.Input.MouseMove(point);
        World.Input.MouseDown(MouseButton.Left);
        // The button stays down for two frames so that press and release are seen apart.
        content.Viewer.Frames(2);
        World.Input.MouseUp(MouseButton.Left);
        Rest();
    }

    /// <summary>A set of parts in a row above the points.</summary>
    public void Load(string name, params string[] parts)
    {
        var set = new Entity(World, name + "(Clone)", View.ModelOperatorHandle!.modelParent);
        // Parts stand 0.2 apart. The depth comes from the length of the set's name, -0.02 for "GG"
        // and -0.15 for "integumentary_3", which keeps sets with names of different lengths from
        // lying in one another.
        foreach (var (i, part) in parts.Index()) Ball(set, part, new(i * 0.2f, 0.6f, name.Length * -0.01f), 0.05f);
        Take(set);
    }

    public void LoadSceneInFront()
    {
        // View is taken from the current scene, so the scene must have been added and settled
        // before.
        View = (ACUModelView)Scenes.Scenes.getCurrentScene()!.modelViewList[0];
        View.vevaNoun.camera_params = "";
        Take(MakePoints());
        Load("integumentary_3", "PF_FuBu_L", "PF_KWTM_ZheDang");
        while (!View.AssetLoadedFlag) Scenes.Loader.Finish();
        content.Viewer.Frames(80);
    }

    public void Dispose() => content.Dispose();

    private void Open(string noun)
    {
        Scenes.WaitForBase();
        // AA0100000N opens with the scene entry "AcuSystem"; other nouns use "ACU".
        var scene = new ViewScene(SceneTable.Find(noun == "AA0100000N" ? "AcuSystem" : "ACU")!, noun, PPTRkeyMode.CopyPTT);
        scene.SceneBuild();
        Scenes.Scenes.AddScene(scene, AddScentType.Overlay);
        Scenes.Settle();
        LoadSceneInFront();
    }

    private void Take(Entity set)
    {
        // The collider component is put on before the view is given the set, first to show it and
        // then to finish loading.
        set.AddComponent<ADDModelANDcollider>();
        View.ShowModelbyAsset(set);
        View.LoadAssetAfter(set);
    }

    private Entity MakePoints()
    {
        var set = new Entity(World, "KWTM_ZhengJiu(Clone)", View.ModelOperatorHandle!.modelParent);
        // Gives thin1 to thin14 and thick1 to thick14. A count of 1 marks the measure, which keeps
        // its bare name, gets a tag and lies in an extra holder tagged acuOnArm.
        foreach (var (group, prefix, count) in new[] { ("Lines", "thin", 14), ("ThickLines", "thick", 14), ("Measures", "GDFC_forearm", 1) })
        {
            var holder = new Entity(World, group, set);
            if (count == 1) holder = new Entity(World, group + "OnArm", holder) { Tag = "acuOnArm" };
            for (var i = 1; i <= count; i++) Ball(holder, count == 1 ? prefix : prefix + i, new(0, -0.5f, count == 1 ? 0.1f : 0), 0.02f, count == 1 ? "GDFCF" : "");
        }
        var points = new Entity(World, "Points", set);
        foreach (var (i, code) in Codes.Index())
        {
            var point = new Entity(World, code, points);
            _ = new Entity(World, "Pai_" + code, point) { Tag = "acupai" };
            // A point has a ball on either side, at x -0.1 and 0.1, and the codes go down in steps
            // of 0.05: ST36, at index 2, is at y -0.1.
            Ball(point, "Qiu_" + code, new(-0.1f, i * -0.05f, 0), 0.005f, "acuqiu");
            Ball(point, $"Qiu_{code}.R", new(0.1f, i * -0.05f, 0), 0.005f, "acuqiu");
            Ball(point, "Zhen_" + code, new(0, 0, -1), 0.001f);
        }
        return set;
    }

    private void Ball(Entity parent, string name, Vector3 place, float radius, string tag = "")
    {
        var ball = new Entity(World, name, parent);
        if (tag.Length > 0) ball.Tag = tag;
        ball.Transform.LocalPosition = place;
        // Drawing and collider share one mesh, so a tap hits just what is drawn.
        var mesh = MeshShapes.Ball(radius, 4);
        ball.AddComponent(new MeshDrawing { Mesh = mesh });
        ball.AddComponent(new MeshCollider { Mesh = mesh });
        ball.AddComponent<Model>();
    }
}
