/*
 * Tests how rotation, zoom and pan work on a body, and what they tell the other functions about
 * it. The constructor opens a scene whose view claims to have a part under every pointer position.
 * Click and Drag feed raw mouse input and let frames pass, the functions move the body, and Ear,
 * registered as the Record function, collects the start, record and end messages. Tests compare
 * those messages and the body's transform, and Ear.Take empties the list so that the next check
 * starts afresh.
 */
using System.Numerics;
using Osmer.Viewer.Models;
using Osmer.Viewer.Scene;
using Osmer.Viewer.Tests.Scene;

namespace Osmer.Viewer.Tests.Models;

public sealed class BodyFunctionTests : IDisposable
{
    private readonly SceneFixture scenes = new();
    private readonly BodyScene scene;

    public BodyFunctionTests()
    {
        var eye = new Entity(World, "Camera") { Tag = Camera.MainTag };
        eye.Transform.Euler = new Vector3(0, 180, 0);
        eye.AddComponent<Camera>();
        Background.Ensure(World);
        scene = new BodyScene();
        scenes.Scenes.AddScene(scene, AddScentType.Overlay);
        scenes.Settle();
        // Input counts only once the functions run, so the constructor checks this before a test
        // relies on it.
        Assert.Equal(FunctionState.Run, scene.Rotation.State);
        // Messages from the opening of the scene would otherwise stand before those of the first
        // gesture.
        scene.Ear.Heard.Clear();
    }

    private World World => scenes.Viewer.World;

    private Transform Body => scene.View.ModelOperatorHandle!.newEntita.Transform;

    public void Dispose() => scenes.Dispose();

    /// <summary>
    /// A way of 100 pixels to the right turns the body by -25 degrees, read as 335, which is a
    /// quarter of a degree for a pixel. The second case holds the button still for 96 more frames
    /// before it moves, and the result must be the same.
    /// </summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1.6f)]
    public void A_drag_turns_the_body_also_after_a_rest_and_can_be_undone(float restSeconds)
    {
        var before = scene.View.GetCameraParam();
        Drag(MouseButton.Left, new(100, 100), new(200, 100), restSeconds);
        Assert.Equal(335, Body.Euler.Y, 0.01f);
        Assert.Equal("OneOperaStart RecordOneEvent OneOperaEventEnd", scene.Ear.Take());

        var after = scene.View.GetCameraParam();
        // Ear.Record holds what came with the last RecordOneEvent. Handing it back to Rotation
        // lets undo and redo be tried without a real record function.
        scene.View.SendMessageInModelView(FunctionID.Record, FunctionID.Rotation, SceneMessageCMD.UnDo, scene.Ear.Record);
        Assert.Equal(before, scene.View.GetCameraParam());
        scene.View.SendMessageInModelView(FunctionID.Record, FunctionID.Rotation, SceneMessageCMD.ReDo, scene.Ear.Record);
        Assert.Equal(after, scene.View.GetCameraParam());

        // Three pixels are too short a way to count as a turn: no start and no record are told,
        // only the end at the lift.
        Drag(MouseButton.Left, new(100, 100), new(103, 100));
        Assert.Equal("OneOperaEventEnd", scene.Ear.Take());
    }

    [Fact]
    public void A_pan_moves_the_body_and_is_recorded_at_the_lift()
    {
        Drag(MouseButton.Right, new(640, 360), new(700, 360));
        Assert.True(Body.Position.X < -0.1f, "screen right is world -x");
        // Two lifted fingers end a zoom as well.
        Assert.Equal("OneOperaStart OneOperaEventEnd RecordOneEvent OneOperaEventEnd", scene.Ear.Take());
    }

    [Fact]
    public void A_pan_that_is_told_in_every_frame_ends_once_when_the_hand_rests()
    {
        // Positions that repeat for up to three frames are still part of the pan, so only its
        // start is heard. Twenty more frames at the same place then end it, and the single end in
        // the text shows that it isn't told again.
        foreach (var step in new[] { 0, 1, 1, 2, 2, 2, 3 }) Tell(step);
        Assert.Equal("OneOperaStart", scene.Ear.Take());
        for (var i = 0; i < 20; i++) Tell(3);
        Assert.Equal("OneOperaEventEnd", scene.Ear.Take());

        void Tell(int step)
        {
            scene.Pan.CheckPanStartAndEnd_PC(new Vector3(step, 0, 0));
            scenes.Viewer.Frames();
        }
    }

    /// <summary>
    /// The second turn of the wheel comes six frames after the first, while the burst is still
    /// open, so there is one start. The end and the record follow in the 30 quiet frames. Each turn
    /// enlarges by 1.1, hence 1.1 x 1.1 = 1.21.
    /// </summary>
    [Fact]
    public void A_burst_of_the_wheel_begins_and_ends_once()
    {
        World.Input.MouseMove(new(640, 360));
        for (var i = 0; i < 2; i++)
        {
            World.Input.WheelTurn(new(0, 1));
            scenes.Viewer.Frames(6);
        }
        Assert.Equal("OneOperaStart", scene.Ear.Take());
        scenes.Viewer.Frames(30);
        Assert.Equal(1.21f, Body.LocalScale.Z, 0.0001f);
        Assert.Equal("RecordOneEvent OneOperaEventEnd", scene.Ear.Take());
    }

    /// <summary>
    /// The part lies at (0.1, 0.3, 0.4) in a parent that is lowered by 1, so its place in the body
    /// is x 0.1 and y -0.7. To bring it to the middle the body must stand at the negative of that
    /// times the scale: (-0.1, 0.7) at scale 1 and (-5, 35) at scale 50. The depth is given apart,
    /// as it doesn't grow in step with the scale.
    /// </summary>
    [Theory]
    [InlineData(1f, -4.5f)]
    [InlineData(50f, -22f)]
    public void A_double_click_brings_the_part_to_the_middle_and_no_hand_disturbs_it(float scale, float depth)
    {
        Body.LocalScale = new Vector3(scale);
        scene.View.ModelOperatorHandle!.modelParent.Transform.LocalPosition = new Vector3(0, -1, 0);
        for (var i = 0; i < 2; i++) Click();
        // Ten frames leave the body still on its way, so the drag that follows falls into the
        // flight and must turn nothing. After 60 more it has arrived, and the same drag works
        // again.
        scenes.Viewer.Frames(10);
        Drag(MouseButton.Left, new(100, 100), new(200, 100));
        scenes.Viewer.Frames(60);
        Assert.Equal((-0.1f * scale, 0.7f * scale, depth), (Body.Position.X, Body.Position.Y, Body.Position.Z));
        Assert.Equal(0, Body.Euler.Y);
        Assert.Contains("RecordOneEvent", scene.Ear.Take());

        Drag(MouseButton.Left, new(100, 100), new(200, 100));
        Assert.NotEqual(0, Body.Euler.Y);
    }

    [Fact]
    public void Hands_are_free_again_when_something_else_stops_the_way_to_the_middle()
    {
        Click();
        Click();
        scenes.Viewer.Frames(10);
        // Setting the camera directly breaks off the flight that the double click began. What was
        // told until then is taken away, so that the last check hears the drag alone.
        scene.View.ChangeCamera(CameraParamsOpera.standardParams);
        scenes.Viewer.Frames(2);
        scene.Ear.Take();
        Drag(MouseButton.Left, new(100, 100), new(200, 100));
        Assert.Equal("OneOperaStart RecordOneEvent OneOperaEventEnd", scene.Ear.Take());
    }

    [Fact]
    public void A_body_that_is_covered_on_its_way_hears_hands_only_when_it_is_back()
    {
        for (var i = 0; i < 2; i++) Click();
        scenes.Viewer.Frames(10);
        // The overlay covers the view in mid-flight. Even after 80 frames, longer than the flight
        // takes in the open, a drag must not turn the covered body; it does so once the overlay is
        // gone.
        scenes.Add("Above", AddScentType.Overlay);
        scenes.Viewer.Frames(80);
        Drag(MouseButton.Left, new(100, 100), new(200, 100));
        Assert.Equal(0, Body.Euler.Y);

        scenes.Scenes.RemoveScene();
        scenes.Settle();
        Drag(MouseButton.Left, new(100, 100), new(200, 100));
        Assert.NotEqual(0, Body.Euler.Y);
    }

    [Fact]
    public void A_hand_takes_the_body_over_from_a_camera_that_still_moves()
    {
        // The altered text gives the camera a goal other than the standard one, so that there is a
        // movement to interrupt. If it ran on after the drag, the parameters would differ 120
        // frames later.
        scene.View.ChangeCameraAnim(CameraParamsOpera.standardParams.Replace("1.0", "3.0"));
        scenes.Viewer.Frames(10);
        Drag(MouseButton.Left, new(100, 100), new(200, 100));
        var left = scene.View.GetCameraParam();
        scenes.Viewer.Frames(120);
        Assert.Equal(left, scene.View.GetCameraParam());
    }

    /// <summary>
    /// The part sits 0.7 up in a body enlarged five times, which makes 3.5 and cancels the body's
    /// height of -3.5, so the part is in the middle of the picture. Three slanting drags may move
    /// it by no more than 0.1.
    /// </summary>
    [Fact]
    public void What_a_view_shows_close_up_stays_in_sight_as_it_is_turned_and_old_lessons_turn_as_before()
    {
        var part = new Entity(World, "Head", scene.View.ModelOperatorHandle!.modelParent).Transform;
        part.Entity.AddComponent(new MeshCollider { Mesh = MeshShapes.Ball(0.1f, 8) });
        part.LocalPosition = new(0, 0.7f, 0);
        Show();
        var depth = part.Position.Z;
        for (var i = 0; i < 3; i++) Drag(MouseButton.Left, new(700, 600), new(800, 200));
        Assert.InRange(Vector3.Distance(part.Position, new(0, 0, depth)), 0, 0.1f);

        Show();
        // With nothing looked at, a repeated turn goes around the body's own place and leaves its
        // position as it was.
        scene.View.ModelOperatorHandle.LookedAt.Forget();
        scene.Rotation.Repeat(default, new(100, 300, 0));
        Assert.Equal(new Vector3(0, -3.5f, BodyMotion.StandardDepth), Body.Position);

        void Show() => (Body.Position, Body.Rotation, Body.LocalScale) = (new(0, -3.5f, BodyMotion.StandardDepth), Quaternion.Identity, new(5));
    }

    private void Click()
    {
        World.Input.MouseMove(new(640, 360));
        World.Input.MouseDown(MouseButton.Left);
        scenes.Viewer.Frames(2);
        World.Input.MouseUp(MouseButton.Left);
        scenes.Viewer.Frames(2);
    }

    /// <summary>
    /// The whole way is made in a single move. The frames before it let the press be noticed at the
    /// first point, and restSeconds is counted at 60 frames a second.
    /// </summary>
    private void Drag(MouseButton button, Vector2 from, Vector2 to, float restSeconds = 0)
    {
        World.Input.MouseMove(from);
        World.Input.MouseDown(button);
        scenes.Viewer.Frames(2 + (int)(restSeconds * 60));
        World.Input.MouseMove(to);
        scenes.Viewer.Frames();
        World.Input.MouseUp(button);
        scenes.Viewer.Frames(2);
    }

    /// <summary>
    /// The view is made first because the functions take it in their constructors. Ear takes the
    /// Record id, which is where the others send their records.
    /// </summary>
    private sealed class BodyScene : BaseOsmerScene
    {
        public BodyScene() : base("Body", "MODELS")
        {
            View = new PartsView(this);
            Rotation = new RotationFunction(View, FunctionID.Rotation, true);
            _ = new ZoomFunction(View, FunctionID.Zoom, true);
            Pan = new PanFunction(View, FunctionID.Pan, true);
            Ear = new Ear(View);
        }

        public PartsView View { get; }

        public RotationFunction Rotation { get; }

        public PanFunction Pan { get; }

        public Ear Ear { get; }
    }

    /// <summary>A view of one part that lies under every point of the screen.</summary>
    private sealed class PartsView(BaseOsmerScene scene) : BaseModelView(scene, FunctionID.ModelView_Anatomy, 0, 0, 0, 0), IPartsView
    {
        /// <summary>
        /// The handle exists only from here on, so the scene must have been added and settled
        /// before a test reaches for the body.
        /// </summary>
        public override void Init() => ModelOperatorHandle = new ModelOperatorHandle(Scene, new Vector3(0, 0, BodyMotion.StandardDepth));

        public Entity? FindClickModelByMousePosition(Vector3 position) => ModelOperatorHandle!.modelParent;

        public bool IsBelongInModelView(string name) => true;

        public bool IsCutModel(string name) => false;

        /// <summary>
        /// The name is ignored; the double-click test reckons its expected positions from these
        /// numbers.
        /// </summary>
        public Vector3 GetModelPosition(string name) => new(0.1f, 0.3f, 0.4f);

        public void SetModelOperator(bool isOpen)
        {
            foreach (var function in new[] { FunctionID.Rotation, FunctionID.Zoom, FunctionID.Pan })
                SendMessageInModelView(Id, function, isOpen ? SceneMessageCMD.Open : SceneMessageCMD.Close);
        }
    }

    /// <summary>Hears what the functions tell each other.</summary>
    private sealed class Ear(BaseModelView view) : BaseModelFunction(view, FunctionID.Record, true)
    {
        public List<SceneMessageCMD> Heard { get; } = [];

        public object? Record { get; private set; }

        /// <summary>
        /// Joins what was heard in order and forgets it, so a second call without new messages
        /// gives an empty text.
        /// </summary>
        public string Take()
        {
            var text = string.Join(' ', Heard);
            Heard.Clear();
            return text;
        }

        public override void Init()
        {
        }

        public override void UiInstance(bool isHorizontal)
        {
        }

        public override void ReceiveMessage(FunctionID source, SceneMessageCMD cmd, object? para)
        {
            // Other messages are dropped so that the expected texts stay short. Only the latest
            // record is kept.
            if (cmd is SceneMessageCMD.OneOperaStart or SceneMessageCMD.OneOperaEventEnd or SceneMessageCMD.RecordOneEvent) Heard.Add(cmd);
            if (cmd == SceneMessageCMD.RecordOneEvent) Record = para;
        }
    }
}
