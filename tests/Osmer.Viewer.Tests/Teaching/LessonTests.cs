/*
 * Tests lessons from recording to playing, and the files between. StartRecording opens the panel
 * and presses its button, actions on the bench become timed steps behind a first snapshot, and
 * StopRecord writes them as XML into Folder. Play opens such a file and waits until the pass can
 * be seen; Frames and Until then move the viewer's clock to the moment that is compared. Other
 * tests write or spoil files by hand. Recorder, pens and language are shared statics, so the
 * constructor sets up the language and the interface before a test begins, and Dispose hands the
 * clearing up to the bench.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using Newtonsoft.Json.Linq;
using Osmer.Content;
using Osmer.Module;
using Osmer.Teaching;
using Osmer.Viewer.Leaving;
using Osmer.Viewer.Marks;
using Osmer.Viewer.Models;
using Osmer.Viewer.Pens;
using Osmer.Viewer.Scene;
using Osmer.Viewer.Tests.Info;
using Osmer.Viewer.Ui;

namespace Osmer.Viewer.Tests.Teaching;

[Collection("Loudspeaker")]
public sealed class LessonTests : IDisposable
{
    /// <summary>
    /// Numbers of messages in the language files; TimesTold turns them into text and counts that
    /// text in the viewer's log.
    /// </summary>
    private const int NotSavedText = 4812, NoRoomText = 4813, FilesMissingText = 4814, PartMissingText = 4815;

    private readonly InformationBench bench = new();

    public LessonTests()
    {
        UIFunction.Create(World);
        LanguageFiles.Write(Path.Combine(UiFolder.Find(), "..", "languages"), "languages", Path.Combine(ViewerContext.Current.Files.Packaged, "LanguageConfig"));
        MultiLanguageSystem.Instance.SetLanguage("zh");
    }

    private World World => bench.Body.World;

    private static RecordPanelController Recorder => RecordPanelController.Instance;

    /// <summary>
    /// Ends with a slash because file names are simply appended to it.
    /// </summary>
    private static string Folder => PublicData.instance!.filePath + "Lessons/";

    /// <summary>
    /// Looks at the top of the folder alone, so snapshots in the folder below don't count, and
    /// throws if the folder doesn't exist yet.
    /// </summary>
    private static string[] Files => Directory.GetFiles(Folder, "*.xml");

    private static IEnumerable<DrawingRecord> OnBody => PenInk.Ribbons.SelectMany(ribbons => ribbons.Strokes);

    /// <summary>
    /// A copy of the moment: strokes drawn or hidden later don't change a list already taken.
    /// </summary>
    private static List<InkStroke> Strokes => [.. PenInk.Current.Sheet.Strokes.Where(stroke => stroke.IsShown)];

    /// <summary>A point off all axes tells place, turn and size of the body.</summary>
    private Vector3 Corner => FrontView.Current!.Models.ToWorld(new Vector3(1, 2, 3));

    public void Dispose() => bench.Dispose();

    [Fact]
    public void A_lesson_looks_the_same_in_another_window_and_after_a_pause_in_which_all_was_changed()
    {
        StartRecording();
        Drag(new Vector2(700, 300));
        bench.Body.Do("Leg Hide");
        Frames(60);
        bench.Body.Do("CancelHide Transparent");
        bench.Send(FunctionID.All, SceneMessageCMD.OpenTeach, "1#3#2");
        Drag(new Vector2(700, 400));
        var (looks, corner, stroke) = (bench.Body.Looks, Corner, Assert.Single(Strokes));
        Frames(600);
        bench.Body.Do("beside");
        Recorder.StopRecord();
        // The lesson has the line, so nobody would lose it.
        Assert.Null(UnsavedWork.Current.QuestionText);

        World.Screen.Resize(800, 600);
        Play(Assert.Single(Files));
        // A look that ends in "-" is that of a hidden part, so this stops at the recorded Hide, in
        // the middle of the pass.
        Until(() => bench.Body.Look("Leg").EndsWith('-'));
        bench.Click("MaskPanel");
        // During the pause the body is moved and other parts are hidden. Going on has to bring
        // back the state of the lesson before further steps are played on it.
        var paused = Corner;
        Drag(new Vector2(400, 150));
        Assert.NotEqual(paused, Corner);
        bench.Body.Do("Arm HideOthers");
        bench.Click("ResumeBtn");
        // From hiding the leg to the end of the stroke the recording took 60 frames and the 27 of
        // a drag. So 180 frames reach past the stroke, but stay within the 600 that were waited
        // after it.
        Frames(180);

        Assert.Equal(looks, bench.Body.Looks);
        Assert.True(Vector3.Distance(corner, Corner) < 0.001f);
        var again = Assert.Single(Strokes);
        Assert.Equal((stroke.Colour, stroke.Width), (again.Colour, again.Width));
        Assert.True(Vector2.Distance(stroke.Points[^1], again.Points[^1]) < 0.001f);
        Assert.Null(UnsavedWork.Current.QuestionText);
        // No step removes the stroke, so its disappearance marks the beginning of the next pass,
        // where all parts are shown again.
        Until(() => Strokes.Count == 0);
        Assert.Equal("Arm Leg Rib Head_1 Head_2", bench.Body.Looks);
    }

    [Fact]
    public void What_is_looked_up_and_drawn_on_in_a_lesson_is_in_an_upright_window_too_also_after_a_pause()
    {
        RoomFit.Of(World)!.Enabled = true;
        StartRecording();
        bench.Body.Do("Leg");
        Frames(30);
        new CloseLook(bench.Body.View).Come(["Leg"], share: 0.2f);
        Frames(70);
        bench.Send(FunctionID.All, SceneMessageCMD.OpenTeach, "1#3#2");
        // Drag ends 70 to the right of its start and 21 further along the other axis, so with this
        // start the stroke ends just on the arm.
        Drag(bench.Body.Place("Arm") - new Vector2(70, 21));
        Frames(600);
        bench.Body.Do("beside");
        Recorder.StopRecord();

        World.Screen.Resize(500, 900);
        Play(Assert.Single(Files));
        // Waits for the empty beginning of a pass first, so that the finished stroke found next
        // was drawn by the lesson and isn't the one left from recording.
        Until(() => Strokes.Count == 0);
        Until(() => Strokes is [{ IsFinished: true }]);
        AssertSeen();
        bench.Click("MaskPanel");
        Frames(30);
        bench.Click("ResumeBtn");
        Frames(60);
        AssertSeen();

        // The window is 500 wide, so the leg has to be within 10 of its middle at 250. Points of a
        // stroke are measured from the middle of the window in units of its height: in 500 x 900
        // the place (250, 450) is (0, 0), and (500, 450) is about (0.56, 0). The end of the stroke
        // must still lie on the arm by that measure.
        void AssertSeen()
        {
            var (leg, arm) = (bench.Body.Place("Leg"), bench.Body.Place("Arm"));
            Assert.InRange(leg.X, 240, 260);
            Assert.InRange(arm.X, 0, 500);
            Assert.Equal(0, Vector2.Distance((arm - World.Screen.Size / 2) / World.Screen.Height, Assert.Single(Strokes).Points[^1]), 0.01f);
        }
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void What_is_looked_up_comes_to_the_middle_also_when_something_was_drawn_or_looked_up_before(bool isDrawn)
    {
        RoomFit.Of(World)!.Enabled = true;
        // Both preparations happen before the recording, so the lesson begins with a stroke or
        // with a view that is already close to another part.
        if (isDrawn)
        {
            bench.Send(FunctionID.All, SceneMessageCMD.OpenTeach, "1#3#2");
            Drag(new Vector2(700, 300));
        }
        else
        {
            LookUp("Arm");
            Frames(100);
        }

        StartRecording();
        LookUp("Leg");
        Frames(600);
        Recorder.StopRecord();

        World.Screen.Resize(500, 900);
        Play(Assert.Single(Files));
        // Five seconds bring the pass beyond the look-up, which came after half a second, and
        // leave it within the ten seconds of rest that were recorded.
        Frames(300);
        // The earlier stroke belongs to the beginning of the lesson. One, not two, means that it
        // doesn't appear beside the stroke that was already on the sheet.
        Assert.Equal(isDrawn ? 1 : 0, Strokes.Count);
        Assert.InRange(bench.Body.Place("Leg").X, 240, 260);

        void LookUp(string part)
        {
            bench.Body.Do(part);
            Frames(30);
            new CloseLook(bench.Body.View).Come([part], share: 0.2f);
        }
    }

    /// <param name="done">What is done one after another; "&amp;" joins what happens at once.</param>
    [Theory]
    [InlineData("Arm Hide Rib undo undo")]
    [InlineData("Arm Transparent undo Rib")]
    [InlineData("Arm Hide -Leg CancelHide")]
    [InlineData("multi Arm Rib Hide -Leg CancelHide")]
    [InlineData("Arm multi undo Leg Rib")]
    [InlineData("multi Arm Leg Arm single")]
    [InlineData("Arm Transparent beside Arm undo")]
    [InlineData("multi Arm Leg ?Arm")]
    [InlineData("Arm beside&-Leg")]
    [InlineData("Arm beside&+Leg,Rib")]
    [InlineData("Arm multi&-Leg&single")]
    public void What_undo_and_menus_do_to_the_parts_is_played_too(string done)
    {
        StartRecording();
        // "beside&-Leg" reaches Do as the single call "beside -Leg", without a frame between,
        // whereas a blank in the test data puts ten frames between two calls.
        foreach (var step in done.Split(' '))
        {
            bench.Body.Do(step.Replace('&', ' '));
            Frames(10);
        }
        var looks = bench.Body.Looks;
        // Its end is looked at for as long, so that the next pass doesn't begin meanwhile.
        Frames(60);
        Recorder.StopRecord();
        Play(Assert.Single(Files));
        // Entry 0 is the snapshot, so entry 1 has the time of the first real step. At most six
        // steps lie ten frames apart, so the last comes no more than 50 frames after it; 60 frames
        // pass that one and end within the rest.
        Frames(60 + (int)(Recorder.records!.RecordCommandList[1].time * 60));
        Assert.Equal(looks, bench.Body.Looks);
    }

    [Theory]
    [InlineData(60)]
    [InlineData(15)]
    public void Six_hundred_steps_of_ten_seconds_take_ten_seconds(int framesASecond)
    {
        // Step i is due at i / 60 seconds, the last one at 10. With 60 frames a second one step
        // falls due in each frame, with 15 there are four, and a player that took one step a frame
        // would need 40 seconds.
        Play(Write([new() { type = ActionType.PrintBeginDraw }, .. Enumerable.Range(1, 600).Select(i => new RecordItem { type = ActionType.PrintInDrawing, pos = $"({i},9,0)", time = i / 60f })]));
        Until(() => Strokes.Count == 1);
        // Counting begins when the stroke exists. The limit of 11 seconds ends the loop if points
        // are missing, and the range below then fails.
        var start = World.Clock.GameTime;
        while (Strokes[0].Points.Count < 600 && World.Clock.GameTime < start + 11) bench.Body.Scenes.Viewer.Frames(1, 1.0 / framesASecond);
        Assert.InRange(World.Clock.GameTime - start, 9.9, 10.1);
    }

    [Fact]
    public void Steps_without_a_pose_go_to_the_functions_of_the_scene()
    {
        var (turn, size) = (FrontView.Current!.Body.Rotation, FrontView.Current.Body.LocalScale.X);
        // Written by hand, these steps have neither a snapshot nor a pose to copy, so turn and
        // size can change only if the movements themselves are carried out.
        Play(Write([new() { type = ActionType.Rotation, deltaPos = "(40,0,0)" }, new() { type = ActionType.MouseRollWheel, touchDelta = "2", pos = "(640,360,0)" }]));
        Frames(15);
        Assert.NotEqual(turn, FrontView.Current.Body.Rotation);
        Assert.True(FrontView.Current.Body.LocalScale.X > size);
    }

    [Fact]
    public void A_recording_begins_empty_gets_a_name_of_its_own_and_ends_with_its_panel()
    {
        StartRecording();
        bench.Body.Do("Leg");
        // A slow computer would have to draw each frame whole.
        Assert.False(World.Routines.WaitsForEndOfFrame);
        Recorder.StopRecord();
        Recorder.InitRecord();
        Recorder.StopRecord();
        Recorder.InitRecord();
        Recorder.Close();

        // The first recording has its snapshot and the choice of the leg, the other two a snapshot
        // alone. The third was never stopped, so Close has to save it, and three files show that
        // recordings made in quick succession don't overwrite one another.
        Assert.Equal([1, 1, 2], Files.Select(path => RecordDoc.Read(path)!.RecordCommandList.Count).Order());
    }

    [Fact]
    public void A_recording_goes_on_in_the_next_view_and_is_played_there()
    {
        StartRecording();
        bench.Body.Do("Leg Hide");
        Frames(30);
        bench.OpenAgain();
        Assert.True(RecordPanelController.Active);
        bench.Body.Do("Arm Hide");
        Frames(30);
        Recorder.StopRecord();
        var steps = Recorder.records!.RecordCommandList;
        // Opening the view again puts a second snapshot between the steps, from which playing can
        // enter that view.
        Assert.Equal([ActionType.ShotItem, ActionType.ChooseModel, ActionType.Hide, ActionType.ShotItem, ActionType.ChooseModel, ActionType.Hide], steps.Select(step => step.type));
        // Strokes of before don't come back there.
        Assert.Equal([null, null, null, "1", null, null], steps.Select(step => step.opened));

        Play(Assert.Single(Files));
        // The leg is hidden in the first view and the arm in the second, so these waits follow the
        // pass across the change. The leg is whole again in the second view; to see it hidden once
        // more takes a new pass.
        Until(() => bench.Body.Look("Leg").EndsWith('-'));
        Until(() => bench.Body.Look("Arm").EndsWith('-'));
        Assert.Equal(("Arm*- Leg Rib Head_1 Head_2", true), (bench.Body.Looks, Recorder.IsOpen));
        // The next pass begins in the first view.
        Until(() => bench.Body.Look("Leg").EndsWith('-'));
        Assert.StartsWith("Arm Leg", bench.Body.Looks);
    }

    [Fact]
    public void Strokes_in_the_next_view_lie_where_they_were_drawn_also_in_another_window()
    {
        StartRecording();
        // The first step at a point of the window is the only one that tells its size.
        Drag(new Vector2(700, 300));
        bench.OpenAgain();
        bench.Send(FunctionID.All, SceneMessageCMD.OpenTeach, "1#3#2");
        Frames(30);
        Drag(new Vector2(700, 400));
        var drawn = Assert.Single(Strokes).Points[^1];
        Recorder.StopRecord();

        World.Screen.Resize(800, 600);
        Play(Assert.Single(Files));
        Until(() => Strokes is [{ IsFinished: true }]);
        Assert.True(Vector2.Distance(drawn, Strokes[0].Points[^1]) < 0.001f);
    }

    [Fact]
    public void Strokes_that_were_there_before_are_in_the_lesson_too_also_those_behind_the_body()
    {
        bench.Send(FunctionID.All, SceneMessageCMD.OpenTeach, "1#3#2");
        Drag(new Vector2(700, 300));
        bench.Send(FunctionID.All, SceneMessageCMD.OpenTeach, "2#4#1");
        Drag(bench.Body.Place("Leg"));
        // Half a turn brings the stroke on the leg to the far side before the snapshot is taken.
        FrontView.Current!.Body.Euler = new Vector3(0, 180, 0);
        var (flat, onBody) = (Assert.Single(Strokes), Assert.Single(OnBody));
        // Nothing is done between start and stop, so the strokes can come back from the first
        // snapshot alone.
        StartRecording();
        Recorder.StopRecord();
        Play(Assert.Single(Files));
        Frames(60);

        // Looks for a stroke that is another object than the recorded one; finding the old one
        // would prove nothing about the file.
        var again = Assert.Single(Strokes, stroke => stroke != flat);
        Assert.Equal((flat.Colour, flat.Width), (again.Colour, again.Width));
        Assert.True(Vector2.Distance(flat.Points[^1], again.Points[^1]) < 0.001f);
        var (before, now) = (onBody.meshList[^1], Assert.Single(OnBody, stroke => stroke != onBody).meshList[^1]);
        Assert.Equal((before.Colour, before.BrushRadius, before.Rungs.Count), (now.Colour, now.BrushRadius, now.Rungs.Count));
        Assert.True(Vector3.Distance(before.Rungs[^1].Middle, now.Rungs[^1].Middle) < 0.001f);
    }

    [Fact]
    public void In_a_narrower_window_the_body_keeps_its_size_and_stays_inside_wherever_it_is_pushed()
    {
        RoomFit.Of(World)!.Enabled = true;
        Frames(60);
        // It leaves room at the sides, as somebody does who stands.
        FrontView.Current!.Body.LocalScale /= 4;
        var size = Camera.Main(World)!.Framing.Size;
        StartRecording();
        // The push comes a second and a half into the lesson, so the first look after 60 frames
        // sees the body before it and the wait for the pushed position sees it afterwards.
        Frames(90);
        FrontView.Current.Body.Position -= new Vector3(0.4f, 0, 0);
        Frames(300);
        Recorder.StopRecord();
        var pushed = FrontView.Current.Body.Position;
        World.Screen.Resize(500, 900);
        Play(Assert.Single(Files));
        Frames(60);
        Assert.Equal((size, true), (Camera.Main(World)!.Framing.Size, IsInside()));
        Until(() => FrontView.Current.Body.Position == pushed);
        Frames(1);
        Assert.Equal((size, true), (Camera.Main(World)!.Framing.Size, IsInside()));
        // Later changes of the window, wider and narrow again, mustn't alter the size of the
        // framing either, so it isn't worked out anew from the window of the moment.
        foreach (var (width, height) in new[] { (800, 600), (1280, 720), (500, 900) })
        {
            World.Screen.Resize(width, height);
            Frames(60);
            Assert.Equal((size, true), (Camera.Main(World)!.Framing.Size, IsInside()));
        }
    }

    [Theory]
    [InlineData(1280, 720)]
    [InlineData(500, 900)]
    public void A_body_that_moves_is_seen_moving_when_the_window_has_changed_and_after_a_pause(int recordedWidth, int recordedHeight)
    {
        RoomFit.Of(World)!.Enabled = true;
        World.Screen.Resize(recordedWidth, recordedHeight);
        Frames(60);
        StartRecording();
        // The body moves by 0.001 in each of 300 frames, five seconds on end, so that any frame
        // compared while this is played has to show a movement.
        for (var i = 0; i < 300; i++)
        {
            FrontView.Current!.Body.Position += new Vector3(0.001f, 0, 0);
            Frames(1);
        }

        Recorder.StopRecord();
        World.Screen.Resize(1280, 720);
        Play(Assert.Single(Files));
        Frames(60);
        foreach (var (width, height) in new[] { (500, 900), (1280, 720) })
        {
            World.Screen.Resize(width, height);
            AssertMoves();
        }

        var size = Camera.Main(World)!.Framing.Size;
        bench.Click("MaskPanel");
        Frames(10);
        bench.Click("ResumeBtn");
        AssertMoves();
        Assert.Equal(size, Camera.Main(World)!.Framing.Size, 0.01f);

        // Forty frames let the view settle after a resize or a pause; the one after them must move
        // the body. Three calls and the 60 frames before them use 183 of the 300 moving frames, so
        // all comparisons fall into the movement.
        void AssertMoves()
        {
            Frames(40);
            var before = Corner;
            Frames(1);
            Assert.Equal((0, true), (World.Kept.Share, before != Corner));
        }
    }

    [Fact]
    public void What_is_turned_to_its_broad_side_after_a_reset_is_inside_a_narrower_window_too()
    {
        RoomFit.Of(World)!.Enabled = true;
        StartRecording();
        // With these values Reset turns the body by 80 degrees about the upright axis, nearly edge
        // on, where it needs little width. Turning it back later asks for more room than the
        // beginning of the lesson shows.
        bench.Body.View.vevaNoun.camera_params =
            """{"parent_pos":{"x":0,"y":0,"z":-4.5},"parent_rot":{"x":0,"y":80,"z":0},"parent_scale":{"x":1,"y":1,"z":1},"child_pos":{"x":0,"y":0,"z":-4.5}}""";
        bench.Body.Send(SceneMessageCMD.Reset);
        Frames(90);
        FrontView.Current!.Body.Rotation = Quaternion.Identity;
        Frames(300);
        Recorder.StopRecord();
        World.Screen.Resize(500, 900);
        Play(Assert.Single(Files));
        // Three seconds lie past the turn, recorded after one and a half, and well before the end
        // of the rest.
        Frames(180);
        Assert.Equal((Quaternion.Identity, true), (FrontView.Current.Body.Rotation, IsInside()));
    }

    [Fact]
    public void What_is_turned_after_a_reset_is_inside_a_phone_that_was_turned_on_its_side_and_back()
    {
        RoomFit.Of(World)!.Enabled = true;
        World.Screen.Resize(500, 900);
        Frames(60);
        StartRecording();
        bench.Body.View.vevaNoun.camera_params =
            """{"parent_pos":{"x":0,"y":0,"z":-4.5},"parent_rot":{"x":0,"y":80,"z":0},"parent_scale":{"x":1,"y":1,"z":1},"child_pos":{"x":0,"y":0,"z":-4.5}}""";
        bench.Body.Send(SceneMessageCMD.Reset);
        Frames(90);
        for (var i = 0; i < 240; i++)
        {
            // Goes from 80 degrees at i = 0 down to a third of a degree at i = 239, so the body
            // grows broader little by little rather than with one step.
            FrontView.Current!.Body.Rotation = Quaternion.CreateFromYawPitchRoll((240 - i) * 80 / 240f * MathF.PI / 180, 0, 0);
            Frames(1);
        }

        Frames(120);
        Recorder.StopRecord();
        Play(Assert.Single(Files));
        // The turn lasts from frame 90 to 330. The window becomes wide at 130, in the middle of
        // it, and narrow again at 190; the look at frame 350 comes after the turn and before the
        // recording ends at 450.
        Frames(130);
        World.Screen.Resize(1280, 720);
        Frames(60);
        World.Screen.Resize(500, 900);
        Frames(160);
        Assert.True(IsInside());
    }

    [Fact]
    public void An_acupoint_that_was_searched_for_at_the_end_of_a_body_is_near_the_middle_of_a_narrower_window()
    {
        RoomFit.Of(World)!.Enabled = true;
        FrontView.Current!.Body.LocalScale /= 4;
        StartRecording();
        Frames(30);
        // The step is handed to the recorder directly, so the movement that a search would cause
        // is made by hand in the next two lines.
        Recorder.RecordCommand(new RecordItem { type = ActionType.ChooseModel, modelName = "Qiu_LI11", command = "AcuPick", active = "ACUPoint" });
        FrontView.Current.Body.LocalScale *= 8;
        // Taking the arm's own X away brings the arm to X = 0 and pushes the rest of the enlarged
        // body aside. What has to be near the middle later is the arm, not the body as a whole.
        FrontView.Current.Body.Position -= new Vector3(FrontView.Current.Parts["Arm"].Transform.Position.X, 0, 0);
        Frames(300);
        Recorder.StopRecord();
        World.Screen.Resize(500, 900);
        Play(Assert.Single(Files));
        Frames(120);
        // The middle of a window 500 wide is 250, and 50 to either side are allowed.
        Assert.InRange(bench.Body.Place("Arm").X, 200, 300);
    }

    [Fact]
    public void The_newest_lesson_comes_last_also_after_the_clock_was_set_back()
    {
        // The files are written one after another: two with the same time, then one dated a year
        // earlier. Sorted by name they must still come in the order of writing.
        string[] paths = [.. new[] { "2026_05_01_10_00_00", "2026_05_01_10_00_00", "2025_01_01_00_00_00" }.Select(time => new RecordDoc { CreateTime = time }.WriteInto(Folder))];
        Assert.Equal(paths, Files.OrderBy(path => path[..^RecordDoc.FileEnding.Length], StringComparer.Ordinal));
        // The given time is kept inside the file even where the file name had to depart from it to
        // keep the order.
        Assert.Equal("2025_01_01_00_00_00", RecordDoc.Read(paths[2])!.CreateTime);
        // However many are recorded behind one with a wrong date, a name never becomes too long.
        Assert.Single(paths.Select(path => path.Length).Distinct());
    }

    [Fact]
    public void A_lesson_keeps_its_new_name_and_goes_with_its_snapshots_but_leaves_those_of_others()
    {
        StartRecording();
        Recorder.StopRecord();
        var path = Assert.Single(Files);
        var other = Folder + RecordDoc.ShotFolder + "other";
        File.WriteAllText(other, "");
        RecordDoc.Read(path)!.Rename("胸大肌", path);
        Assert.Equal("胸大肌", RecordDoc.Read(path)!.Title);

        var twin = Folder + "twin" + RecordDoc.FileEnding;
        // The copy names the same snapshots, so deleting the first lesson has to leave them for
        // the twin. When the twin goes, nobody needs them any more and they go with it, while the
        // snapshot that neither lesson names remains.
        File.Copy(path, twin);
        RecordDoc.Delete(path);
        Assert.True(RecordDoc.Read(twin)!.IsWhole(Folder));
        RecordDoc.Delete(twin);
        Assert.Equal([other], Directory.GetFiles(Folder, "*", SearchOption.AllDirectories));
    }

    [Fact]
    public void Snapshots_may_lie_on_another_disk_and_a_lesson_takes_nothing_else_there_along()
    {
        var elsewhere = Directory.CreateTempSubdirectory().FullName;
        string[] own = [Path.Combine(elsewhere, "settings.json"), Path.Combine(elsewhere, "thesis.txt")];
        foreach (var file in own) File.WriteAllText(file, "{}");
        Directory.CreateDirectory(Folder);
        Directory.CreateSymbolicLink(Folder + "Data", elsewhere);
        StartRecording();
        Recorder.StopRecord();
        // The two files that were there and the snapshot of the new lesson, which was written
        // through the link.
        Assert.Equal(3, Directory.GetFiles(elsewhere).Length);
        var lesson = RecordDoc.Read(Assert.Single(Files))!;
        // The lesson now names the other two files as if they were its snapshots. Rename writes
        // the longer list into the file, so that Delete meets these names when it reads it.
        lesson.RecordCommandList.AddRange(own.Select(file => new RecordItem { type = ActionType.ShotItem, AssetName = Path.GetFileName(file) }));
        lesson.Rename("theirs", Files[0]);

        RecordDoc.Delete(Files[0]);

        Assert.Empty(Files);
        // The snapshot is gone, but a name in a lesson isn't enough to have any other file
        // deleted.
        Assert.Equal(own, Directory.GetFiles(elsewhere).Order(StringComparer.Ordinal));
        Directory.Delete(elsewhere, recursive: true);
    }

    /// <param name="spoil">What the sudden end has left besides.</param>
    /// <param name="expected">How many of the steps are there afterwards, in each lesson.</param>
    [Theory]
    [InlineData("", 5)]
    [InlineData("half a line", 5)]
    [InlineData("no second snapshot", 3)]
    [InlineData("the lesson", 5)]
    [InlineData("steps that are nothing", 5)]
    [InlineData("nothing else")]
    public void A_recording_that_was_cut_short_becomes_one_lesson_with_all_that_is_whole(string spoil, params int[] expected)
    {
        StartRecording();
        foreach (var step in (string[])["Arm", "Hide", "undo", "Leg"])
        {
            bench.Body.Do(step);
            Frames(10);
        }

        Recorder.StopRecord();
        var (path, steps) = (Assert.Single(Files), Recorder.records!.RecordCommandList);
        // After a proper stop the lesson is the one file at the top of the folder, with no growing
        // file left beside it.
        Assert.Equal([path], Directory.GetFiles(Folder));
        // A growing file has one JSON array to a line. Five steps in twos give lines of two, two
        // and one, so the second snapshot, entry 3, shares its line with entry 2.
        var lines = string.Join('\n', steps.Chunk(2).Select(some => Json.Write(some)));
        File.WriteAllText(Folder + "2026_05_01_10_00_00.a.growing", spoil switch
        {
            "half a line" => lines + "\n[{\"type\":1",
            "steps that are nothing" => "[null]\nnull\n" + lines,
            "nothing else" => "",
            _ => lines,
        });
        // An empty file stands where the second snapshot was. The steps are kept up to entry 2,
        // three in all, although entry 3 comes from the same line; what follows a snapshot can't
        // be played without it.
        if (spoil == "no second snapshot") File.WriteAllText(Folder + RecordDoc.ShotFolder + steps[3].AssetName, "");
        // In the case "the lesson" the finished file stays, as if the end had come between saving
        // it and removing the growing one. Completing mustn't make a second lesson of the same
        // steps.
        if (spoil != "the lesson") File.Delete(path);

        // The second look has to find nothing left to do.
        for (var look = 0; look < 2; look++) GrowingLesson.CompleteAll(Folder);
        Assert.Equal(expected, Files.Select(file => RecordDoc.Read(file)!.RecordCommandList.Count));
        // As many files as lessons means that the growing file is gone, also where it was empty
        // and no lesson came of it.
        Assert.Equal(expected.Length, Directory.GetFiles(Folder).Length);
        // Nobody pressed stop, so the time of the last step that was kept is the length of the
        // lesson.
        if (expected is [5]) Assert.Equal(steps[^1].time, RecordDoc.Read(Files[0])!.TotalTime);
    }

    [Fact]
    public void Files_that_can_t_be_read_keep_no_recording_from_becoming_a_lesson()
    {
        StartRecording();
        Recorder.StopRecord();
        var path = Assert.Single(Files);
        File.Delete(path);
        // A link to nowhere is listed among the XML files but can't be opened, so reading the
        // existing lessons meets an error on the way.
        File.CreateSymbolicLink(path, "nowhere");
        var giant = Folder + "2026_05_01_10_00_00.a.growing";
        // 300 << 20 is 314,572,800 bytes, made by setting the length and without a line that could
        // be read. Its name sorts before that of the good file, which must be completed all the
        // same.
        using (var file = File.Create(giant)) file.SetLength(300 << 20);
        File.WriteAllText(Folder + "2026_05_01_10_00_00.b.growing", Json.Write(Recorder.records!.RecordCommandList));

        GrowingLesson.CompleteAll(Folder);
        Assert.Single(Files, file => RecordDoc.Read(file) is not null);
        Assert.Equal([giant], Directory.GetFiles(Folder, "*.growing"));
    }

    [Fact]
    public void A_full_disk_is_told_at_the_beginning_and_the_lesson_is_saved_once_there_is_room()
    {
        // Nothing can be written below a file either.
        Directory.CreateDirectory(Folder);
        File.WriteAllText(Folder + "Data", "in the way");
        StartRecording();
        Assert.Equal(1, TimesTold(NoRoomText));
        bench.Body.Do("Leg Hide");
        Frames(10);
        bench.Click("StopRecordBtn");
        // The recording has ended and its failure was told, but no file exists; the steps are
        // still held in memory.
        Assert.Equal((false, 0, 1), (RecordPanelController.Active, Files.Length, TimesTold(NotSavedText)));

        Recorder.Close();
        File.Delete(Folder + "Data");
        Recorder.ShowRecordPanel(Folder);
        bench.Body.Rest();
        // RecordBtn isn't pressed again, so what this saves is the recording from before. The
        // hidden leg in the played lesson proves it.
        bench.Click("StopRecordBtn");
        Play(Assert.Single(Files));
        Until(() => bench.Body.Look("Leg").EndsWith('-'));
    }

    [Theory]
    [InlineData("Arm Rib Hide", "Arm Leg Rib Head_1 Head_2", 1)]
    [InlineData("Arm Rib Hide Rib Hide Leg Hide", "Arm Leg- Rib Head_1 Head_2", 1)]
    [InlineData("multi Arm Rib Hide", "Arm- Leg Rib Head_1 Head_2", 1)]
    [InlineData("Arm Hide", "Arm- Leg Rib Head_1 Head_2", 0)]
    public void A_tap_on_a_part_that_is_gone_leaves_the_next_step_no_other(string steps, string expected, int timesTold)
    {
        StartRecording();
        foreach (var step in steps.Split(' '))
        {
            bench.Body.Do(step);
            Frames(10);
        }

        Recorder.StopRecord();
        var path = Assert.Single(Files);
        // The rib gets a name that no part has. A Hide recorded for it mustn't fall on the arm,
        // which was chosen before; with "multi" the arm belongs to the choice and is hidden
        // rightly. Two taps on the missing part are told once.
        File.WriteAllText(path, File.ReadAllText(path).Replace("\"Rib\"", "\"Gone\""));
        Play(path);
        // Into the rest at the end of the first pass.
        Frames((int)(RecordDoc.Read(path)!.TotalTime * 60) + 20);
        Assert.Equal(expected, bench.Body.Looks.Replace("*", ""));
        Assert.Equal(timesTold, TimesTold(PartMissingText));
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void A_lesson_that_lacks_a_snapshot_is_not_played_over_whatever_is_open(int snapshot)
    {
        StartRecording();
        foreach (var step in (string[])["Arm", "Hide", "undo"])
        {
            bench.Body.Do(step);
            Frames(10);
        }

        Recorder.StopRecord();
        var path = Assert.Single(Files);
        // The first snapshot is that of the beginning, the second came with the undo. A gap at the
        // later one has to be noticed before anything is played.
        File.Delete(Folder + RecordDoc.ShotFolder + RecordDoc.Read(path)!.RecordCommandList.Where(step => step.AssetName is not null).ElementAt(snapshot).AssetName);
        // Play can't be used here, as it would wait for a panel that never appears when a lesson
        // is refused.
        Recorder.ShowPlayPanel(path);
        Frames(60);
        Assert.Equal((false, 1), (Recorder.IsOpen, TimesTold(FilesMissingText)));
    }

    [Fact]
    public void The_file_has_the_form_that_other_readers_know()
    {
        var path = Write([new() { type = ActionType.PlayAudio, time = 0.25f }]);
        // Compares the whole file with its byte order mark. Strings that are null are left out,
        // while numbers are written even when they are 0. Line ends are made alike first, since
        // they differ between platforms.
        Assert.Equal("\uFEFF" + """
            <?xml version="1.0" encoding="utf-8"?>
            <RecordDoc CreateTime="now" TotalTime="0">
              <RCS>
                <RecordItem ActionType="PlayAudio" deltaTime="0" time="0.25" />
              </RCS>
            </RecordDoc>
            """, System.Text.Encoding.UTF8.GetString(File.ReadAllBytes(path)).ReplaceLineEndings("\n"));
        // An element marked as nil gives no step, so one is left of the two.
        File.WriteAllText(path, "<RecordDoc xmlns:xsi='http://www.w3.org/2001/XMLSchema-instance'><RCS><RecordItem xsi:nil='true'/><RecordItem time='1'/></RCS></RecordDoc>");
        Assert.Equal(1, Assert.Single(RecordDoc.Read(path)!.RecordCommandList).time);
        File.WriteAllText(path, "<RecordDoc><RCS>");
        Recorder.ShowPlayPanel(path);
        Frames(5);
        Assert.False(Recorder.IsOpen);
    }

    [Fact]
    public void A_sound_reaches_the_loudspeaker_and_the_pass_waits_for_its_end()
    {
        var path = Write([new() { type = ActionType.PlayAudio, AssetName = "tone.ogg" }, new() { type = ActionType.ChooseModel, modelName = "Leg", time = 0.1f }]);
        File.Copy(Path.Combine(AppContext.BaseDirectory, "Teaching", "tone.ogg"), Folder + "tone.ogg");
        var heard = Folder + "heard.raw";
        // An earlier test may have chosen the machine's own driver.
        SDL.SDL3.SDL_QuitSubSystem(SDL.SDL_InitFlags.SDL_INIT_AUDIO);
        // The disk driver of SDL writes the samples into a file, so the test can read what would
        // have been heard.
        SDL.SDL3.SDL_SetHint("SDL_AUDIO_DRIVER", "disk");
        SDL.SDL3.SDL_SetHint("SDL_AUDIO_DISK_OUTPUT_FILE", heard);
        Play(path);
        var source = UIManager.GetModule<RecordPanel>()!.Entity.Get<SoundSource>()!;
        // Frames of length 0 keep the lesson's clock still while the audio thread runs in real
        // time. The frames counted below therefore begin with a tone that has really started.
        Waiting.Until(() =>
        {
            bench.Body.Scenes.Viewer.Frames(1, 0);
            return source.IsPlaying && IsLoud(heard);
        });

        // The tone lasts a second, and half a second of rest follows.
        Frames(80);
        Assert.Equal("Leg", bench.Body.Selected);
        // One and a half seconds are 90 frames. After 80 the leg must still be chosen, and after
        // 95 the next pass has begun and the choice is gone.
        Frames(15);
        Assert.Equal("Leg", bench.Body.Look("Leg"));
        Recorder.Close();
    }

    [Fact]
    public void After_the_computer_has_slept_sound_and_steps_go_on_together()
    {
        var path = Write([new() { type = ActionType.PlayAudio, AssetName = "tone.ogg" }, new() { type = ActionType.ChooseModel, modelName = "Leg", time = 0.9f }]);
        File.Copy(Path.Combine(AppContext.BaseDirectory, "Teaching", "tone.ogg"), Folder + "tone.ogg");
        Play(path);
        var source = UIManager.GetModule<RecordPanel>()!.Entity.Get<SoundSource>()!;
        Until(() => source.IsPlaying);
        // A single frame of an hour stands for the sleep. Were it counted in full, the step at 0.9
        // seconds would be overdue at once and the sound far behind.
        bench.Body.Scenes.Viewer.Frames(1, 3600);
        Assert.Equal((true, ""), (source.IsPlaying, bench.Body.Selected));
        Until(() => bench.Body.Selected == "Leg");
    }

    [Fact]
    public void A_missing_sound_is_passed_over()
    {
        Play(Write([new() { type = ActionType.PlayAudio, AssetName = "gone.ogg" }, new() { type = ActionType.ChooseModel, modelName = "Leg", time = 0.1f }]));
        Until(() => bench.Body.Selected == "Leg");
        bench.Body.Scenes.WaitFor(() => bench.Body.Look("Leg") == "Leg");
    }

    [Fact]
    public void A_developer_saves_a_preview_snapshot_and_gets_it_back_with_the_key()
    {
        Recorder.isTestMode = true;
        StartRecording();
        bench.Body.Do("Leg Hide");
        bench.Click("SaveShotItemBtn");
        bench.Click("Confire");
        // The leg is shown again, so if it is hidden at the end, that comes from the saved
        // snapshot.
        bench.Body.Do("CancelHide");
        bench.Click("PreviewShotItemBtn");
        World.Input.KeyDown(Key.F);
        Frames(2);
        Assert.EndsWith("-", bench.Body.Look("Leg"));
    }

    [Fact]
    public void A_pass_waits_for_pictures_and_rests_for_as_long_as_its_end_was_looked_at()
    {
        var picture = new LatePicture();
        LoadMarker.Instance.Props.Add(picture);
        StartRecording();
        Frames(30);
        bench.Body.Do("Leg");
        Frames(240);
        Recorder.StopRecord();
        // Done after the stop and therefore not in the lesson; the choice of the leg below can
        // come from playing alone.
        bench.Body.Do("beside");

        picture.IsOnItsWay = true;
        Play(Assert.Single(Files));
        // The leg is due after half a second, yet five seconds pass without it because the picture
        // isn't there.
        Frames(300);
        Assert.Equal("", bench.Body.Selected);
        picture.IsOnItsWay = false;
        Until(() => bench.Body.Selected == "Leg");
        var passes = picture.TimesShown;
        // The end was looked at for 240 frames. After 200 the same pass still rests, and after 280
        // the next has begun, which shows the prop once more.
        Frames(200);
        Assert.Equal(passes, picture.TimesShown);
        Frames(80);
        Assert.Equal(passes + 1, picture.TimesShown);
    }

    /// <summary>
    /// Tells whether any 16-bit sample goes beyond 8000 on either side of zero. The file is opened
    /// for shared use because the driver is still writing it, and is created empty if it doesn't
    /// exist, which counts as silence. An odd last byte is dropped by the cast.
    /// </summary>
    private static bool IsLoud(string path)
    {
        using var copy = new MemoryStream();
        using (var file = new FileStream(path, FileMode.OpenOrCreate, FileAccess.Read, FileShare.ReadWrite)) file.CopyTo(copy);
        return MemoryMarshal.Cast<byte, short>(copy.ToArray()).ContainsAnyExceptInRange((short)-8000, (short)8000);
    }

    /// <summary>
    /// The log must have the text as a whole line, in the language chosen by the constructor.
    /// </summary>
    private int TimesTold(int text) => bench.Body.Scenes.Viewer.Log.Count(line => line == MultiLanguageSystem.Instance.GetTxtContent(text));

    private static string Write(List<RecordItem> steps) => new RecordDoc { CreateTime = "now", RecordCommandList = steps }.WriteInto(Folder);

    /// <summary>
    /// Presses the real button, unlike tests that call InitRecord. The rest before it lets the
    /// panel come up first.
    /// </summary>
    private void StartRecording()
    {
        Recorder.ShowRecordPanel(Folder);
        bench.Body.Rest();
        bench.Click("RecordBtn");
    }

    /// <summary>
    /// Returns when MaskPanel is active, so frames counted afterwards begin near the start of the
    /// first pass. That panel is also what a test clicks to pause.
    /// </summary>
    private void Play(string path)
    {
        Recorder.ShowPlayPanel(path);
        Until(() => UIManager.GetModule<RecordPanel>()?.Entity.FindDeep("MaskPanel")?.ActiveInHierarchy == true);
    }

    /// <summary>
    /// Measures from the middle of the window in units of its height: at 500 x 900 half the width
    /// is 500 / 900 / 2, about 0.28. The side that reaches further out decides, height isn't
    /// checked, and a body of which nothing is found counts as not inside.
    /// </summary>
    private bool IsInside() => Camera.Main(World) is { } eye && SeenParts.Find(eye, FrontView.Current!.Body.Entity).All is { } body
        && eye.Framing.Apply(body) is var seen && MathF.Max(-seen.X, seen.Right) < World.Screen.Size.X / World.Screen.Height / 2;

    /// <summary>
    /// Eight moves, the first at the start itself, end at from + (70, 21). Frames after each let
    /// the viewer see them as separate movements; the whole takes 1 + 8 * 3 + 2 = 27 frames.
    /// </summary>
    private void Drag(Vector2 from)
    {
        World.Input.MouseMove(from);
        Frames(1);
        World.Input.MouseDown(MouseButton.Left);
        for (var i = 0; i < 8; i++)
        {
            World.Input.MouseMove(from + new Vector2(10 * i, 3 * i));
            Frames(3);
        }
        World.Input.MouseUp(MouseButton.Left);
        Frames(2);
    }

    /// <summary>
    /// Moves the viewer on by a sixtieth of a second at a time, so the tests can reckon with 60
    /// frames to a second of a lesson.
    /// </summary>
    private void Until(Func<bool> condition) => bench.Body.Scenes.WaitFor(condition, 1.0 / 60);

    private void Frames(int count) => bench.Body.Scenes.Viewer.Frames(count);

    /// <summary>
    /// A prop that can hold a pass up with IsOnItsWay and counts in TimesShown how often a snapshot
    /// was put on the screen, which with one snapshot is the number of passes.
    /// </summary>
    private sealed class LatePicture : ILessonProp
    {
        public string Name => "picture";

        public int State => 0;

        public bool IsOnItsWay { get; set; }

        public int TimesShown { get; private set; }

        public JToken? Take(LessonFiles files) => null;

        public void Show(JToken? kept, string folder) => TimesShown++;
    }
}
