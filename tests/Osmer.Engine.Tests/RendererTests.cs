/*
 * Builds a world with an offscreen window, a renderer and a main camera, lets tests put coloured
 * parts under a common pivot, and compares pixels read back with colours worked out beforehand.
 * The camera stands at the origin and looks along -z at the pivot, 4.5 away; there half a unit is
 * about 46 pixels, hence the recurring places 54, 100 and 146. Most tests change the scene, run
 * world.Frame and read world.Screen, which AssertShown does in one go. Tests of pictures that take
 * several frames count world.Draw or watch world.AwaitsPicture instead. The renderer uses the
 * window's Gl, so it is made after the window and disposed before it.
 */
using System.Numerics;
using Silk.NET.OpenGL;

namespace Osmer.Engine.Tests;

/// <summary>Draws small scenes without a screen and looks at single pixels.</summary>
public sealed class RendererTests : IDisposable
{
    /// <summary>
    /// Width and height of the window in pixels; its middle is 100, 100.
    /// </summary>
    private const int Size = 200;

    private static readonly Colour Red = new(1, 0, 0), Green = new(0, 1, 0), Blue = new(0, 0, 1);

    private readonly World world = new();
    private readonly SdlWindow window;
    private readonly Renderer renderer;
    private readonly Camera camera;
    /// <summary>
    /// Parent of what Put makes, so that moving, turning or mirroring it does the same to the whole
    /// scene.
    /// </summary>
    private readonly Entity pivot;

    public RendererTests()
    {
        window = new SdlWindow(world, new WindowOptions("Test", Size, Size, Offscreen: true));
        renderer = new Renderer(window.Gl, world);
        var eye = new Entity(world, "Main Camera") { Tag = Camera.MainTag };
        // Half a turn makes the camera look along -z, which also puts positive x on the left of
        // the picture.
        eye.Transform.LocalEuler = new Vector3(0, 180, 0);
        camera = eye.AddComponent<Camera>();
        camera.ClearColour = Colour.Black;
        pivot = new Entity(world, "Pivot");
        pivot.Transform.LocalPosition = new Vector3(0, 0, -4.5f);
        pivot.AddComponent<PoseAnchor>();
    }

    [Fact]
    public void Shows_the_bodys_left_on_the_right_and_what_is_near_in_front()
    {
        // World x is the body's right; the screen counts from the top left.
        Put("Left hand", new Vector3(-0.5f, 0, 0), Red);
        // The blue box behind would cover pixel 100, 54 as well: at distance 5 its middle is at
        // about 58 and it reaches 8 pixels up and down. Only depth makes the green one win.
        Put("Head", new Vector3(0, 0.5f, 0), Green);
        Put("Behind the head", new Vector3(0, 0.5f, -0.5f), Blue);

        AssertShown(Red, 146, 100);
        AssertShown(Green, 100, 54);
        AssertShown(Colour.Black, 54, 100);
        AssertShown(Colour.Black, 100, 146);
    }

    [Fact]
    public void Draws_and_hits_meshes_of_many_and_of_few_vertices_beside_each_other()
    {
        // More vertices than 16 bits can number, while the small ball between the two large ones
        // needs far fewer. A mix-up of index sizes or offsets would show in the neighbours.
        var large = MeshShapes.Ball(0.2f, 190);
        Assert.True(large.Positions.Length > ushort.MaxValue + 1);
        (string Name, float Place, Colour Colour, Mesh Mesh)[] parts = [("First", 0.5f, Red, large), ("Second", 0, Green, MeshShapes.Ball(0.2f, 5)), ("Third", -0.5f, Blue, large)];
        foreach (var (name, place, colour, mesh) in parts)
        {
            var part = Put(name, new Vector3(place, 0, 0), colour);
            part.Get<MeshDrawing>()!.Mesh = mesh;
            part.AddComponent(new MeshCollider { Mesh = mesh });
        }

        AssertShown(Red, 54, 100);
        AssertShown(Green, 100, 100);
        AssertShown(Blue, 146, 100);
        foreach (var (name, place, _, _) in parts)
        {
            Assert.True(world.Rays.Cast(new Ray(new Vector3(place, 0, 0), -Vector3.UnitZ), out var hit));
            Assert.Equal(name, hit.Entity.Name);
            // The balls' middles lie 4.5 away and their radius is 0.2, so the ray meets them after
            // 4.3.
            Assert.Equal(4.3f, hit.Distance, 0.02f);
        }
    }

    [Fact]
    public void Only_what_is_covered_is_left_out_while_a_crowd_turns()
    {
        // A fixed seed gives the same crowd in each run.
        var (random, mesh) = (new Random(1), MeshShapes.Ball(0.2f, 15));
        var crowd = Enumerable.Range(0, 150).Select(number =>
        {
            var place = new Vector3(random.NextSingle(), random.NextSingle(), random.NextSingle()) - new Vector3(0.5f);
            var part = Put($"Part {number}", place, new Colour(random.NextSingle(), random.NextSingle(), random.NextSingle()));
            (part.Get<MeshDrawing>()!.Mesh, part.Get<MeshDrawing>()!.Surface) = (mesh, Surface.Plain);
            part.Transform.LocalScale = new Vector3(0.3f + random.NextSingle(), 1f, 1f);
            return part;
        }).ToArray();
        // What is drawn into a texture is drawn whole.
        var whole = camera.Entity.Clone().Get<Camera>()!;
        whole.Target = new RenderTexture(Size, Size);
        // Switched off, this camera takes no part in the frames; it draws when TakePicture asks
        // for it.
        whole.Entity.SetActive(false);
        // Otherwise a refined screen would be compared with a plain picture, and the bytes would
        // differ.
        renderer.Refinement = Refinement.Never;
        var drawn = new List<int>();
        // Small turns let the renderer build on the frame before. Hiding 60 parts, turning by 180
        // degrees and showing them again uncover much at once, which is where a part left out
        // wrongly would be missed.
        foreach (var (turn, hidden) in ((float, int)[])[(0, 0), (2, 0), (2, 0), (2, 60), (180, 60), (3, 0)])
        {
            pivot.Transform.LocalEuler += new Vector3(turn / 2, turn, 0);
            foreach (var (number, part) in crowd.Index()) part.SetActive(number >= hidden);
            world.Frame();
            // Read before the pictures are taken, since these can draw as well.
            drawn.Add(renderer.TriangleCount);
            Assert.Equal(whole.TakePicture()!.Pixels, world.Screen.Read(fineness: ReadFineness.Quick).Pixels);
        }

        // After two small turns at least a third of the first frame's triangles must be left out,
        // or the equal pictures above would prove nothing about leaving out.
        if (renderer.IsSoftware) Assert.InRange(drawn[2], 1, drawn[0] * 2 / 3);
    }

    [Fact]
    public void Large_meshes_that_follow_bones_are_drawn_where_these_hold_them()
    {
        var mesh = MeshShapes.Ball(0.2f, 90);
        var rest = new LocalPose(Vector3.Zero, Quaternion.Identity, Vector3.One);
        Colour[] colours = [Red, Green, Blue];
        // The parts share one mesh and differ in the bone they follow. Four(bone) names the bone
        // for each vertex and Four(1f) gives it the whole weight: 1, 0, 0, 0.
        PartNode[] parts = [.. colours.Select((_, bone) => new PartNode { Name = $"Part {bone}", Mesh = mesh, Surface = Surface.Unlit, Skin = new Skin(mesh, Four(bone), Four(1f)) })];
        var figure = new PartSet("Figure", parts) { Bones = [.. colours.Select((_, bone) => new Bone($"Bone {bone}", -1, rest, Matrix4x4.Identity))] }.Instantiate(world, pivot);
        foreach (var (bone, colour) in colours.Index()) figure.Find($"Part {bone}")!.Get<SkinnedDrawing>()!.Look = Painted(colour, 1);

        var rig = figure.Get<Rig>()!;
        for (var turn = 0; turn < 3; turn++)
        {
            // The bones change places in a ring. In turn 1, bone 0 goes to the middle, bone 1 to x
            // 0.5 and bone 2 to x -0.5, which are pixels 100, 54 and 146.
            for (var bone = 0; bone < 3; bone++) rig.Change(bone).Position = new Vector3(0.5f * ((bone + turn) % 3 - 1), 0, 0);
            // Comes after all three changes and before the first look at the screen.
            rig.Apply();
            for (var bone = 0; bone < 3; bone++) AssertShown(colours[bone], 100 - 46 * ((bone + turn) % 3 - 1), 100);
        }

        // Of the four bones that a vertex can follow it has one.
        T[] Four<T>(T first) where T : struct => [.. mesh.Positions.SelectMany(_ => new[] { first, default, default, default })];
    }

    [Fact]
    public void Shows_what_comes_and_goes_between_rests()
    {
        Put("First", new Vector3(0.5f, 0, 0), Red);
        for (var i = 0; i < 3; i++)
        {
            // The large part comes and goes in each round while the small ones stay, so memory is
            // given up next to memory in use.
            var large = Put("Large", new Vector3(0, 0.5f, 0), Green);
            large.Get<MeshDrawing>()!.Mesh = MeshShapes.Ball(0.2f, 60);
            AssertShown(Green, 100, 54);
            large.DestroyNow();
            Put("Small", new Vector3(0, -0.5f, 0), Blue);
            // Still for so long, the picture gets finer, and then unused memory goes back.
            for (var frame = 0; frame < 30; frame++) world.Frame();
            AssertShown(Red, 54, 100);
            AssertShown(Blue, 100, 146);
            // Where the large part was, nothing of it may be left.
            AssertShown(Colour.Black, 100, 54);
        }
    }

    /// <summary>Without a card all pictures lie in main memory, also while something else than a body fills the window.</summary>
    [Theory]
    [InlineData(double.PositiveInfinity, 100)]
    [InlineData(0.03, 4000)]
    public void At_rest_an_empty_scene_keeps_no_more_pictures_than_a_body(double mostFinerSeconds, int framesUntilRest)
    {
        // Without a limit a finer picture is made in one go; with 0.03 seconds it is spread over
        // frames, so that case is given many more of them to come to rest.
        renderer.MostFinerSeconds = mostFinerSeconds;
        var part = Put("Part", Vector3.Zero, Red);
        Turn(framesUntilRest);
        var ofBody = CountPictures();
        part.DestroyNow();
        Turn(framesUntilRest);
        // The lower bound of 1 makes sure that the count finds pictures at all.
        Assert.InRange(CountPictures(), 1, ofBody);

        // Asks OpenGL about the names 1 to 1000, as it has no call that lists those in use. A name
        // counts once it is a texture or a renderbuffer.
        int CountPictures() => Enumerable.Range(1, 1000).Count(name => window.Gl.IsTexture((uint)name) || window.Gl.IsRenderbuffer((uint)name));
    }

    [Fact]
    public void A_still_scene_gets_finer_when_the_motion_over_it_has_ended()
    {
        Put("Part", Vector3.Zero, Red);
        // The first picture is drawn before the counter is attached, so it isn't counted.
        world.Frame();
        var (drawn, moves) = (0, true);
        world.Draw += () => drawn++;
        // The handler reads the variable anew in each frame, so setting moves below starts or ends
        // the motion.
        world.Layout += () => world.PictureChanged = moves;
        // What only moves isn't drawn then: each picture is a finer one.
        world.DrawInterval = int.MaxValue;

        // Fifty turns are 0.8 seconds of the world's clock, and the motion still holds the finer
        // picture back. The hundred turns further down are 1.6 seconds, and by then it must have
        // come in spite of the motion.
        Turn(50);
        Assert.Equal(0, drawn);
        moves = false;
        Turn(2);
        Assert.Equal(1, drawn);

        // Nor does it wait for a motion without end.
        moves = true;
        // A changed colour makes the finer picture out of date. One ordinary frame draws the new
        // scene before the counter starts again at 0.
        camera.ClearColour = Blue;
        world.DrawInterval = 1;
        world.Frame();
        (world.DrawInterval, drawn) = (int.MaxValue, 0);
        Turn(100);
        Assert.Equal(1, drawn);
    }

    [Fact]
    public void A_finer_picture_comes_in_pieces_while_all_else_goes_on_and_hands_interrupt_it()
    {
        // One part for each way of drawing: solid, faded and skin. The place is used for x and z,
        // so the balls overlap at different depths.
        foreach (var (name, place, alpha, relief) in ((string, float, float, Relief)[])[("Solid", -0.3f, 1f, default), ("Faded", 0f, 0.5f, default), ("Skin", 0.3f, 0.5f, Relief.Leathery)])
        {
            var drawing = Put(name, new Vector3(place, 0, place), Red, alpha).Get<MeshDrawing>()!;
            (drawing.Mesh, drawing.Surface) = (MeshShapes.Ball(0.3f, 190), Surface.Plain with { Relief = relief });
        }

        // With no time allowed, the work is cut into pieces, so that frames come between them.
        renderer.MostFinerSeconds = 0;
        var drawn = 0;
        world.Frame();
        // New parts come in pieces too, and until they are whole one sees the picture before.
        Assert.True(world.AwaitsPicture);
        Waiting.Until(Stands);
        world.Draw += () => drawn++;
        world.DrawInterval = int.MaxValue;
        for (var i = 0; i < 200; i++)
        {
            // The mouse moves in each of these frames, so a finer picture is begun anew or put off
            // and none gets finished.
            world.Input.MouseMove(new Vector2(i, 0));
            world.Frame();
        }

        Assert.Equal(0, drawn);
        // What moves over the scene is drawn between the pieces.
        world.DrawInterval = 1;
        world.Layout += () => world.PictureChanged = true;
        // Enough frames for the pieces to come together although the picture changes in each one.
        for (var i = 0; i < 500; i++) world.Frame();
        var inPieces = world.Screen.Read().Pixels;
        // Now it is drawn anew, in one go.
        renderer.Refinement = Refinement.WhenStill;
        // Pieces and one go must agree to the byte, or the picture would visibly jump at the
        // change.
        Assert.Equal(world.Screen.Read().Pixels, inPieces);

        bool Stands()
        {
            world.Frame();
            return !world.AwaitsPicture;
        }
    }

    [Fact]
    public void What_the_driver_gets_ready_for_changes_no_picture_even_a_half_finished_one()
    {
        // What stands is read as it is, and not drawn anew.
        renderer.Refinement = Refinement.Never;
        Put("Solid", new Vector3(-0.5f, 0, 0), Red);
        Put("Faded", Vector3.Zero, Green, alpha: 0.5f);
        var whole = world.Screen.Read().Pixels;
        pivot.Transform.LocalPosition += Vector3.UnitY;
        // Shows that the move can be seen; without this, the equality at the end would also hold
        // if nothing had been drawn.
        Assert.NotEqual(whole, world.Screen.Read().Pixels);

        renderer.MostFinerSeconds = 0;
        // Back at the old place, the picture made in pieces must end up the same as the one kept
        // above.
        pivot.Transform.LocalPosition -= Vector3.UnitY;
        // Two frames have no time left for a picture, and the third one begins it.
        for (var i = 0; i < 3; i++) world.Frame();
        Assert.True(world.AwaitsPicture);
        // Called while a picture is half finished, so state that one of these uses left behind in
        // the driver would spoil its remaining pieces.
        foreach (var use in renderer.FirstUses()) use();
        Waiting.Until(() =>
        {
            world.Frame();
            return !world.AwaitsPicture;
        });
        Assert.Equal(whole, world.Screen.Read().Pixels);
    }

    [Fact]
    public void A_picture_that_takes_several_frames_shows_one_moment_whatever_moves_meanwhile()
    {
        Put("Solid", new Vector3(-0.5f, 0, 0), Red);
        Put("Faded", Vector3.Zero, Green, alpha: 0.99f);
        renderer.MostFinerSeconds = 0;
        Waiting.Until(Stands);

        // Moves both parts from row 100 up to row 54.
        pivot.Transform.LocalPosition += new Vector3(0, 0.5f, 0);
        // Two frames have no time left for a picture, and the third one begins it.
        for (var i = 0; i < 3; i++)
        {
            world.Frame();
            // The picture is awaited, and until it is whole there is nothing new to show.
            Assert.Equal((true, false), (world.AwaitsPicture, renderer.HasNews));
        }

        // Changed while the picture is under way. It moves the view by 0.46 of the height, 92
        // pixels: what was at row 54 belongs at row 146.
        camera.Framing = new Framing(1, new Vector2(0, -0.46f));
        Waiting.Until(Stands);
        // The picture that was begun before the change still shows the old framing.
        Assert.Equal((Red, Green), (Shown(146, 54), Shown(100, 54)));
        // Only the picture after it has the new framing, so the wait also asks that no change is
        // left over.
        Waiting.Until(() => Stands() && !world.PictureChanged);
        Assert.Equal((Red, Green), (Shown(146, 146), Shown(100, 146)));

        bool Stands()
        {
            world.Frame();
            return !world.AwaitsPicture;
        }

        // Reading the screen would draw it anew.
        Colour Shown(int x, int y)
        {
            Span<byte> pixel = stackalloc byte[4];
            // OpenGL counts rows from the bottom: row 54 from the top is its row 145.
            window.Gl.ReadPixels(x, Size - 1 - y, 1, 1, PixelFormat.Rgba, PixelType.UnsignedByte, pixel);
            // Rounds each channel to 0 or 1, so that green with alpha 0.99 still compares equal to
            // Green.
            return new(MathF.Round(pixel[0] / 255f), MathF.Round(pixel[1] / 255f), MathF.Round(pixel[2] / 255f));
        }
    }

    [Fact]
    public void A_coarse_picture_shows_the_same_in_the_same_places()
    {
        camera.ClearColour = Blue;
        Put("Left hand", new Vector3(-0.5f, 0, 0), Red);
        Put("Head", new Vector3(0, 0.5f, 0), Green, alpha: 0.5f);
        world.Frame();
        var plain = world.Screen.Read(fineness: ReadFineness.Quick);
        world.IsCoarse = true;
        var coarse = world.Screen.Read(fineness: ReadFineness.Quick);
        // Makes sure that the coarse picture really is another one before single places are
        // compared.
        Assert.NotEqual(plain.Pixels, coarse.Pixels);
        // Two parts and two places of bare ground, well away from edges, where coarse pixels mix
        // colours.
        foreach (var (x, y) in ((int, int)[])[(146, 100), (100, 54), (100, 146), (54, 100)]) Assert.Equal(plain[x, y], coarse[x, y]);
    }

    [Fact]
    public void Follows_every_change_of_pose_look_and_switch()
    {
        var part = Put("Part", Vector3.Zero, Red);
        AssertShown(Red, 100, 100);

        // One change after the other; each must be seen without being told.
        part.Transform.LocalPosition = new Vector3(-0.5f, 0, 0);
        AssertShown(Red, 146, 100);
        // Half a turn takes x -0.5 to 0.5, which is pixel 54; the mirroring that follows takes it
        // back to 146.
        pivot.Transform.LocalEuler = new Vector3(0, 180, 0);
        AssertShown(Red, 54, 100);
        pivot.Transform.LocalScale = new Vector3(-1, 1, 1);
        AssertShown(Red, 146, 100);
        part.Get<MeshDrawing>()!.Look = Painted(Blue);
        AssertShown(Blue, 146, 100);
        var copy = part.Clone();
        // Set in world space, so the turned and mirrored pivot has no say in where the copy
        // appears.
        copy.Transform.Position = new Vector3(0, 0.5f, -4.5f);
        AssertShown(Blue, 100, 54);
        part.SetActive(false);
        AssertShown(Colour.Black, 146, 100);
        part.SetActive(true);
        part.Layer = 4;
        // The mask leaves out layer 4. The copy was made before the part changed its layer, so it
        // stays in sight.
        camera.LayerMask = ~(1 << 4);
        AssertShown(Colour.Black, 146, 100);
        AssertShown(Blue, 100, 54);
        copy.DestroyNow();
        AssertShown(Colour.Black, 100, 54);
        camera.ClearColour = Green;
        AssertShown(Green, 100, 54);
    }

    [Fact]
    public void A_picture_taken_right_after_the_window_changed_fills_it()
    {
        camera.ClearColour = Blue;
        AssertShown(Blue, 100, 100);
        world.IsSeen = false;
        window.Resize(2 * Size, Size);
        // Starts as a colour other than the expected one, so the test fails if the routine never
        // gets to read.
        var corner = Colour.Black;
        world.Routines.Start(this, TakePicture());
        world.Frame();
        Assert.Equal(Blue.B, corner.B, 0.06f);

        IEnumerator<Step?> TakePicture()
        {
            yield return Step.EndOfFrame;
            // The last column of the doubled width, 399, exists only in a picture of the new size.
            corner = world.Screen.Read()[2 * Size - 1, 0];
        }
    }

    [Fact]
    public void Draws_a_line_around_a_part_before_what_lies_behind()
    {
        var ball = Put("Ball", Vector3.Zero, Blue);
        ball.Get<MeshDrawing>()!.Mesh = MeshShapes.Ball(0.5f);
        Put("Wall", new Vector3(0, 0, -1), Red).Transform.LocalScale = new Vector3(20, 20, 0.1f);
        // Without an outline the wall is seen here, so the green found next to it afterwards comes
        // from the line.
        AssertShown(Red, 149, 100);
        ball.Get<MeshDrawing>()!.Outline = Green;

        // The ball's edge lies between 146 and 147.
        AssertShown(Green, 147, 100);
        AssertShown(Blue, 143, 100);
        // Four pixels further out the line must have ended.
        AssertShown(Red, 151, 100);
    }

    [Theory]
    [InlineData(true, 10)]
    [InlineData(false, 10)]
    // As many triangles as a whole brain.
    [InlineData(true, 280)]
    public void What_stands_out_shines_through_the_part_before_it_and_not_through_a_line_that_is_drawn_there(bool isCountedOnCard, int rings)
    {
        // The "and" can only switch this off: where the card can't do it, it stays off and the
        // case runs the other way.
        renderer.CountsStayOnCard &= isCountedOnCard;
        var chosen = Put("Chosen", new Vector3(0, 0, -0.5f), Red).Get<MeshDrawing>()!;
        chosen.Mesh = MeshShapes.Ball(0.1f, rings);
        chosen.Look = chosen.Look with { ShinesThrough = true };
        var before = Put("Before", Vector3.Zero, Green).Get<MeshDrawing>()!;
        // The box still has the Unlit surface from Put, and nothing shines through that. With
        // Plain, set next, the red comes through.
        AssertShown(Green, 100, 100);
        before.Surface = Surface.Plain;
        var hidden = RedBefore();

        // Seen all around what covers it, it needs no more to be found.
        chosen.Transform.LocalScale = new Vector3(10, 10, 1);
        var inSight = RedBefore();
        chosen.Look = chosen.Look with { ShinesThrough = false };
        var plain = RedBefore();
        Assert.True(hidden > plain + 0.2f);
        // Once it is seen all around, the middle looks as if it didn't shine through at all.
        Assert.Equal(plain, inSight, 0.03f);

        float RedBefore()
        {
            world.Frame();
            return world.Screen.Read()[100, 100].R;
        }
    }

    [Theory]
    [InlineData(-0.8f, -0.4f, 1)]
    [InlineData(-0.4f, -0.8f, 1)]
    // One of the other half of the body.
    [InlineData(-0.4f, -0.8f, -1)]
    [InlineData(-0.8f, -0.4f, -1)]
    public void Of_what_shines_through_others_the_nearest_is_seen(float redDepth, float blueDepth, float blueSide)
    {
        PutBefore(1);
        Choose(new Vector3(0, 0, redDepth), Red, Vector3.One);
        Choose(new Vector3(0, 0, blueDepth), Blue, new Vector3(blueSide, 1, 1));
        world.Frame();
        var seen = world.Screen.Read()[100, 100];
        // The camera looks along -z, so the greater z is the nearer one: -0.4 lies before -0.8.
        Assert.True(redDepth > blueDepth ? seen.R > seen.B + 0.2f : seen.B > seen.R + 0.2f, $"{seen}");
    }

    [Fact]
    public void Of_many_that_shine_through_others_the_nearest_is_seen_too()
    {
        PutBefore(12);
        // Nineteen places side by side. As 7 and 19 share no factor, the depths take each of the
        // 19 steps from -0.3 to -0.84 once, in a mixed order: the first three are steps 0, 7 and
        // 14.
        var places = Enumerable.Range(-9, 19).Select(number => new Vector3(number * 0.1f, 0, -0.3f - (number + 9) * 7 % 19 * 0.03f)).ToList();
        foreach (var place in places)
        {
            Choose(place, Red, new Vector3(0.4f));
            // Each red part has a blue one 0.15 behind it, so red must win at each place.
            Choose(place - new Vector3(0, 0, 0.15f), Blue, new Vector3(0.4f));
        }

        world.Frame();
        var picture = world.Screen.Read();
        // The perspective by hand: x -0.9 at z -0.3 gives 100 + 373.5 / 4.8, which is column 177.
        Assert.All(places.Select(place => picture[(int)(100 - 415 * place.X / (4.5f - place.Z)), 100]), seen => Assert.True(seen.R > seen.B + 0.2f, $"{seen}"));
    }

    [Fact]
    public void What_shines_through_others_keeps_its_light_when_one_of_them_comes_before_it_or_leaves_the_picture()
    {
        PutBefore(3);
        // Four times as wide, it reaches from x -0.7 to 0.1, so it is also seen where the blue one
        // isn't.
        Choose(new Vector3(-0.3f, 0, -0.4f), Red, new Vector3(4, 1, 1));
        var other = Choose(new Vector3(0, 0, -0.41f), Blue, Vector3.One);
        var light = Light();
        Assert.True(light > 0.2f);
        // A step of 0.02 brings the blue part before the red one. Only their order changes, so the
        // light beside the blue part must stay.
        other.Transform.LocalPosition = new Vector3(0, 0, -0.39f);
        Assert.Equal(light, Light(), 0.02f);

        var large = Choose(new Vector3(1, 0, 0), Blue, new Vector3(0.01f));
        large.Get<MeshDrawing>()!.Mesh = MeshShapes.Ball(0.2f, 280);
        light = Light();
        // From x 1, near the left edge at column 8, to x 2, which lies outside the picture.
        large.Transform.LocalPosition = new Vector3(2, 0, 0);
        Assert.Equal(light, Light(), 0.02f);

        float Light()
        {
            world.Frame();
            // Column 118 shows the red part behind the green box, beside the blue part, which ends
            // near column 109.
            return world.Screen.Read()[118, 100].R;
        }
    }

    [Fact]
    public void Many_that_shine_through_others_look_the_same_in_whatever_order_they_came()
    {
        PutBefore(1);
        var numbers = Enumerable.Range(0, 60).ToList();
        // Sorting by the remainder of 7 mixes the order and keeps the set: 0, 7, 14 and so on come
        // first.
        Assert.Equal(PictureOf(numbers), PictureOf(numbers.OrderBy(number => number % 7)));

        byte[] PictureOf(IEnumerable<int> order)
        {
            // ToList creates the parts at once and in the given order, before the frame is drawn.
            var parts = order.Select(number => Choose(new Vector3((number - 30) * 0.01f, 0, -0.5f), Red, new Vector3(0.04f))).ToList();
            world.Frame();
            var picture = world.Screen.Read().Pixels;
            // Clears the scene so that the second picture starts from the same one as the first.
            foreach (var part in parts) part.DestroyNow();
            return picture;
        }
    }

    [Theory]
    [InlineData(1)]
    [InlineData(30)]
    public void What_stands_out_is_plain_to_see_behind_any_number_of_faded_parts(int layers)
    {
        var chosen = Put("Chosen", new Vector3(0, 0, -0.5f), Red).Get<MeshDrawing>()!;
        // Each layer lets 0.72 through, so of plain mixing thirty layers would leave less than a
        // ten-thousandth of the red.
        for (var layer = 0; layer < layers; layer++) Put($"Faded {layer}", new Vector3(0, 0, layer * 0.01f), Green, 0.28f);
        chosen.Look = chosen.Look with { ShinesThrough = true };
        world.Frame();
        var solid = world.Screen.Read()[100, 100];
        Assert.InRange(solid.R, 0.75f, 1f);
        Assert.InRange(solid.G, 0f, 0.25f);

        chosen.Look = Painted(Red, 0.28f) with { Glow = 1f };
        world.Frame();
        // Faded itself, it gives the red of its own alpha, whether one layer lies before it or
        // thirty.
        Assert.Equal(0.28f, world.Screen.Read()[100, 100].R, 0.02f);
    }

    [Fact]
    public void Thin_cords_keep_a_least_width_on_a_bright_ground_and_their_own_on_a_dark_one()
    {
        PutCord(Painted(Blue));

        // The cord is just under half a pixel wide, and on black it may not look wider than one.
        Assert.InRange(Width(Colour.Black, shown => shown.B), 0f, 1.01f);
        Assert.InRange(Width(Colour.White, shown => 1f - shown.R), 1.6f, 4f);

        float Width(Colour ground, Func<Colour, float> share)
        {
            camera.ClearColour = ground;
            world.Frame();
            var picture = world.Screen.Read();
            // Adds up the shares along the middle row, so a pixel that is half covered counts as
            // half a pixel of width.
            return Enumerable.Range(0, 5 * Size).Sum(x => share(picture[x, 5 * Size / 2]));
        }
    }

    [Fact]
    public void A_thin_cord_that_stands_out_is_light_and_wide_enough_on_its_whole_way()
    {
        PutCord(PartLook.Own.Highlighted(new Colour(0, 0.4f, 0)));
        // The box reaches from y 0.35 to 0.55 and so covers the upper end of the cord, which stops
        // at 0.5.
        var before = Put("Before", new Vector3(0, 0.45f, 0.1f), Red).Get<MeshDrawing>()!;
        before.Surface = Surface.Plain;
        world.Frame();
        var picture = world.Screen.Read();

        // It is covered for less than a fifth.
        Assert.InRange(GreenPixels(5 * Size / 2), 3, 8);
        Assert.InRange(GreenPixels(5 * Size * 3 / 10), 3, 8);

        int GreenPixels(int y) => Enumerable.Range(0, 5 * Size).Count(x => picture[x, y] is { G: > 0.45f, R: < 0.6f });
    }

    [Fact]
    public void Shades_the_corner_between_closed_parts()
    {
        Put("Wall", new Vector3(0, 0, -0.1f), Red).Transform.LocalScale = new Vector3(20, 20, 0.1f);
        // The step stands 0.05 out of the wall and ends near column 109. Column 112 is therefore
        // wall right beside it, where the shade falls, and column 150 is far enough away to stay
        // plain red.
        Put("Step", new Vector3(0, 0, -0.14f), Red);

        AssertShown(Red, 150, 100);
        Assert.InRange(world.Screen.Read()[112, 100].R, 0f, 0.95f);
    }

    [Fact]
    public void A_heap_of_parts_is_as_bright_in_motion_as_at_rest()
    {
        var (random, mesh) = (new Random(1), MeshShapes.Ball(0.05f, 15));
        for (var i = 0; i < 600; i++)
        {
            var place = new Vector3(random.NextSingle(), random.NextSingle(), random.NextSingle()) - new Vector3(0.5f);
            var drawing = Put($"Part {i}", place, Colour.White).Get<MeshDrawing>()!;
            (drawing.Mesh, drawing.Surface, drawing.Look) = (mesh, Surface.Plain, PartLook.Own);
        }

        float moving = Brightness(ReadFineness.Quick), still = Brightness(ReadFineness.Finest);
        // The ratio of mean brightness may be off by a twentieth, so single pixels are free to
        // differ.
        Assert.Equal(1f, still / moving, 0.05f);

        // Pixels lie as four bytes each, and the second of them is green. On white parts one
        // channel is enough.
        float Brightness(ReadFineness fineness) => (float)world.Screen.Read(fineness: fineness).Pixels.Where((_, i) => i % 4 == 1).Average(green => green);
    }

    [Fact]
    public void Lays_a_picture_over_a_part_where_it_is_not_clear()
    {
        byte[] blue = [0, 0, 255, 255], clear = [0, 0, 0, 0];
        var part = Put("Part", Vector3.Zero, Red);
        part.Transform.LocalScale = new Vector3(4);
        var drawing = part.Get<MeshDrawing>()!;
        drawing.Mesh = MeshShapes.Plate(0.2f, 0.2f);
        // A plate faces away from the camera until it is turned by half a turn.
        part.Transform.LocalEuler = new Vector3(0, 180, 0);
        // One column of eight pixels: the upper four are blue, the lower four clear, so the part's
        // red stays in the lower half.
        drawing.Decal = new Texture(new Picture(1, 8, [.. blue, .. blue, .. blue, .. blue, .. clear, .. clear, .. clear, .. clear]));
        Put("Before it", new Vector3(0, 0.3f, 0.5f), Green);

        AssertShown(Blue, 75, 85);
        AssertShown(Red, 75, 115);
        // The box stands nearer than the plate and over its blue half, so the decal must keep to
        // its own part's depth.
        AssertShown(Green, 100, 69);
    }

    [Fact]
    public void Mixes_faded_parts_with_what_lies_behind_farthest_first()
    {
        Put("Solid", new Vector3(0, 0, -1), Red);
        Put("Near", new Vector3(0, 0, 0.5f), Green, alpha: 0.5f);
        // Put in after the nearer one, so the order of creation gives a wrong mix. Farthest first,
        // red becomes half red and half blue, and green over that gives 0.25, 0.5, 0.25.
        Put("Middle", Vector3.Zero, Blue, alpha: 0.5f);

        AssertShown(new Colour(0.25f, 0.5f, 0.25f), 100, 100);
    }

    [Fact]
    public void Pieces_of_faded_skin_look_like_one_surface_where_they_overlap()
    {
        Put("Bone", new Vector3(0, 0, -1), Red);
        Colour[] colours = [Green, Blue];
        foreach (var (i, colour) in colours.Index())
        {
            var drawing = Put($"Skin {i}", new Vector3(0, 0, 0.5f - i), colour, alpha: 0.5f).Get<MeshDrawing>()!;
            drawing.Surface = drawing.Surface with { Relief = Relief.Leathery };
        }

        // The nearer, green skin is mixed with the bone once and the blue one behind it is left
        // out. Mixed one by one they would give 0.25, 0.5, 0.25.
        AssertShown(new Colour(0.5f, 0.5f, 0), 100, 100);
    }

    [Fact]
    public void An_open_end_of_skin_is_filled_while_nothing_is_in_it()
    {
        var skin = Put("Skin that looks away", Vector3.Zero, Red).Get<MeshDrawing>()!;
        (skin.Mesh, skin.Surface) = (MeshShapes.Plate(), Surface.Plain with { Relief = Relief.Leathery });
        // Lies beside the middle, so pixel 100, 100 never shows the bone itself but tells whether
        // the skin's open end is filled.
        var bone = Put("Bone", new Vector3(0.3f, 0, -0.2f), Green);
        bone.Get<MeshDrawing>()!.Surface = Surface.Plain;
        AssertShown(Colour.Black, 100, 100);

        bone.SetActive(false);
        world.Frame();
        // With the bone gone the end is closed in the skin's colour. Shading makes it darker,
        // hence the low bound.
        Assert.True(world.Screen.Read()[100, 100].R > 0.2f);

        bone.SetActive(true);
        AssertShown(Colour.Black, 100, 100);
    }

    [Fact]
    public void Shows_pictures_and_other_cameras_upright_and_overlays_on_top()
    {
        byte[] red = [255, 0, 0, 255], blue = [0, 0, 255, 255];
        var picture = new Picture(1, 8, [.. red, .. red, .. red, .. red, .. blue, .. blue, .. blue, .. blue]);
        var plate = Put("Plate", new Vector3(0, 0, 1), Colour.White);
        plate.Transform.LocalEuler = new Vector3(0, 180, 0);
        var drawing = plate.Get<MeshDrawing>()!;
        (drawing.Mesh, drawing.Look, drawing.Texture) = (MeshShapes.Plate(), PartLook.Own, new Texture(picture));
        AssertShown(Red, 100, 70);
        AssertShown(Blue, 100, 130);

        var mirror = new Entity(world, "Second camera");
        mirror.Transform.LocalEuler = new Vector3(0, 180, 0);
        var second = mirror.AddComponent<Camera>();
        second.Target = new RenderTexture(64, 64);
        // The copy becomes a screen for the main camera, which sees layer 5 alone. The second
        // camera sees layer 0, so the screen doesn't appear in its own texture.
        var screen = plate.Clone(pivot);
        (screen.Layer, camera.LayerMask, second.LayerMask) = (5, 1 << 5, 1);
        screen.Get<MeshDrawing>()!.Texture = second.Target;
        AssertShown(Red, 100, 75);
        AssertShown(Blue, 100, 125);

        using var overlay = new OverlayLayer(world);
        overlay.Resize(Size, Size);
        // The first 20 rows of the overlay, four bytes a pixel, in opaque white; they are the top
        // rows of the window.
        overlay.Pixels.AsSpan(0, Size * 4 * 20).Fill(255);
        overlay.MarkChanged(0, 0, Size, 20);
        AssertShown(Colour.White, 100, 10);
        AssertShown(Red, 100, 75);
    }

    [Fact]
    public void A_backdrop_hides_the_scene_but_lies_below_high_cameras_and_other_overlays()
    {
        Put("Plate", Vector3.Zero, Red);
        var backdrop = new OverlayLayer(world, OverlayLayer.BackdropOrder);
        backdrop.Resize(Size, Size);
        backdrop.Pixels.AsSpan().Fill(255);
        AssertShown(Colour.White, 100, 100);

        // This camera draws above the backdrop into the upper left quarter; ViewRect counts from
        // the bottom, so 0.5 is where the upper half begins.
        var high = camera.Entity.Clone().Get<Camera>()!;
        (high.Order, high.ViewRect) = (Camera.OverBackdropOrder, new Rect(0, 0.5f, 0.5f, 0.5f));
        using var ink = new OverlayLayer(world, -1);
        ink.Resize(Size, Size);
        ink.Pixels.AsSpan(0, Size * 4 * 20).Fill(255);
        AssertShown(Red, 50, 50);
        // Beside the plate the high camera's own black ground covers the backdrop.
        AssertShown(Colour.Black, 10, 50);
        // White again, from the ink that lies over the high camera.
        AssertShown(Colour.White, 10, 10);
        AssertShown(Colour.White, 150, 150);

        backdrop.Dispose();
        // Just outside the quarter of the high camera, so this red comes from the main camera,
        // which the backdrop had hidden.
        AssertShown(Red, 103, 103);
    }

    public void Dispose()
    {
        renderer.Dispose();
        window.Dispose();
    }

    private void Turn(int frames)
    {
        for (var i = 0; i < frames; i++)
        {
            // The clock stands still between frames unless it is moved on; 0.016 seconds is about
            // one frame at 60 a second.
            world.Clock.Advance(0.016);
            world.Frame();
        }
    }

    private static PartLook Painted(Colour colour, float alpha = 1f) => new(colour, 1f, alpha, 0f);

    /// <summary>Half a pixel wide, in a larger window.</summary>
    private void PutCord(PartLook look)
    {
        // Five times the size makes 1000 pixels a side, so the cord of 0.001 units is about 0.46
        // pixels wide.
        window.Resize(5 * Size, 5 * Size);
        var ball = MeshShapes.Ball(1f);
        var cord = Put("Cord", Vector3.Zero, Blue).Get<MeshDrawing>()!;
        cord.Look = look;
        cord.Surface = cord.Surface with { Slender = true };
        // Squeezes a ball into a needle of length 1 and gives it normals that point straight away
        // from its axis. At the two poles x and z are 0; the tiny x added there keeps Normalize
        // from giving NaN.
        cord.Mesh = ball.Moved([.. ball.Positions.Select(place => place * new Vector3(0.0005f, 0.5f, 0.0005f))],
            [.. ball.Positions.Select(place => Vector3.Normalize(place with { Y = 0 } + new Vector3(1e-6f, 0, 0)))]);
    }

    private Entity Put(string name, Vector3 position, Colour colour, float alpha = 1f)
    {
        var entity = new Entity(world, name, pivot);
        entity.Transform.LocalPosition = position;
        // A box of 0.2 a side, about 18 pixels at the pivot's distance. Unlit shows the given
        // colour unchanged, which lets tests compare it exactly.
        entity.AddComponent(new MeshDrawing { Mesh = MeshShapes.Box(new Vector3(0.2f)), Look = Painted(colour, alpha), Surface = Surface.Unlit with { TwoSided = false } });
        return entity;
    }

    /// <summary>What others shine through.</summary>
    private void PutBefore(float size)
    {
        var entity = Put("Before", Vector3.Zero, Green);
        // Depth keeps its scale, so the front stays at z 0.1 however wide the box is.
        entity.Transform.LocalScale = new Vector3(size, size, 1);
        entity.Get<MeshDrawing>()!.Surface = Surface.Plain;
    }

    private Entity Choose(Vector3 position, Colour colour, Vector3 scale)
    {
        var entity = Put("Chosen", position, colour);
        entity.Transform.LocalScale = scale;
        // Shining through is part of the look, so a test that sets another look afterwards must
        // ask for it again.
        entity.Get<MeshDrawing>()!.Look = Painted(colour) with { ShinesThrough = true };
        return entity;
    }

    private void AssertShown(Colour expected, int x, int y)
    {
        // Draws a frame first, so a test can change the scene and check it at once.
        world.Frame();
        var shown = world.Screen.Read()[x, y];
        // The greatest difference of the three channels decides; 0.06 is about 15 of 255 steps.
        var difference = MathF.Max(MathF.Abs(shown.R - expected.R), MathF.Max(MathF.Abs(shown.G - expected.G), MathF.Abs(shown.B - expected.B)));
        Assert.True(difference < 0.06f, $"({x}, {y}) shows {shown} instead of {expected}");
    }
}
