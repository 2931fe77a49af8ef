/*
 * Tests painting over the body and importing pictures by using the interface as a hand would, then
 * reading pixels, records and stored marks. Click and Drag feed the world's input and run frames,
 * and Paint combines them into one finished board. AmongParts turns a screen point at a board's
 * depth into a place in the body's coordinates, and ScreenPoint turns it back, so a test can find
 * a stroke after the body, window or view has changed. HasInk then looks through the camera at the
 * board's pixel there. Controller, Boards and Models are looked up at each use, because OpenStored
 * opens the view anew.
 */
using System.Numerics;
using Newtonsoft.Json.Linq;
using Osmer.ContentServer;
using Osmer.Painting;
using Osmer.Viewer.Marks;
using Osmer.Viewer.Models;
using Osmer.Viewer.Scene;
using Osmer.Viewer.Tests.Marks;
using Osmer.Viewer.Ui;

namespace Osmer.Viewer.Tests.Painting;

public sealed class PaintingTests : IAsyncLifetime
{
    /// <summary>
    /// Screen points count from the bottom left, as the input does. Start and Way together make a
    /// level stroke from 400 to 520 at height 300.
    /// </summary>
    private static readonly Vector2 Start = new(400, 300);
    private static readonly Vector2 Way = new(120, 0);

    private readonly MarksBench bench = new();

    private static PaintMap3DCtrl Controller => PaintMap3DCtrl.Instance!;

    private static IReadOnlyList<PaintBoard> Boards => Controller.Store.listPaintable;

    private static Transform Models => FrontView.Current!.Models;

    private World World => bench.Body.World;

    /// <summary>
    /// Works while the list is open; with no row in the world it throws.
    /// </summary>
    private string FirstRow => World.FindComponent<DropdownItem>()!.Entity.Name;

    private Camera Eye => Camera.Main(World)!;

    public Task InitializeAsync()
    {
        Settle();
        return Task.CompletedTask;
    }

    public Task DisposeAsync() => bench.DisposeAsync().AsTask();

    [Fact]
    public void Painting_leaves_pose_parts_and_other_boards_alone_and_the_drawing_turns_with_the_body()
    {
        bench.Body.Do("Leg Transparent");
        // No tool is open yet, so this drag turns the body, and the painting below has to keep a
        // pose other than the first one.
        Drag(Start, Way);
        // The star is taken out because painting is expected to end the selection, while Leg must
        // stay see-through.
        var (pose, looks) = (Models.LocalToWorld, bench.Body.Looks.Replace("*", ""));
        Paint();
        Paint();
        Assert.Equal((pose, looks, 2), (Models.LocalToWorld, bench.Body.Looks, Boards.Count));

        // The middle of the first stroke is remembered relative to the body. After the next drag
        // has turned the body, the ink must be found where that place has gone.
        var drawn = AmongParts(Boards[0], Start + Way / 2);
        Drag(Start, Way);
        Assert.NotEqual(pose, Models.LocalToWorld);
        Assert.True(HasInk(Boards[0], ScreenPoint(drawn)));
    }

    [Fact]
    public void Undo_goes_back_ten_figures_and_knows_a_clear_board()
    {
        Click("tool", "drawing", "btnEdit");
        bench.Press(Start);
        // A press without movement must not count as a figure.
        Assert.False(Controller.Pen!.Edit.CanUndo);
        for (var i = 0; i < 10; i++) Drag(Start + new Vector2(0, 20 * i), Way);
        Click("btnClear");
        Assert.True(Boards[0].IsClear);

        // Ten strokes and the clearing make eleven steps, but ten are kept. The twelve undos take
        // back the clearing and nine strokes, so the first stroke is left and the second is gone.
        for (var i = 0; i < 12; i++) Controller.Pen.Edit.Undo();
        Assert.Equal((true, false, false), (HasInk(Boards[0], Start), HasInk(Boards[0], Start + new Vector2(0, 20)), Boards[0].IsClear));
        // The redo brings back the second stroke, 20 pixels higher. The eraser then goes along the
        // first one and must leave the second whole.
        Click("btnRedo", "btnEraser");
        Drag(Start, Way);
        Assert.Equal((false, true), (HasInk(Boards[0], Start), HasInk(Boards[0], Start + new Vector2(0, 20))));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void While_a_finger_holds_a_tool_no_other_one_draws(bool isHeld)
    {
        Click("tool", "drawing", "btnEdit");
        // The first finger is not lifted, so the eraser button is still held while the second
        // finger draws. The case without it shows that the same movement otherwise leaves ink.
        if (isHeld) World.Input.TouchDown(1, PointOf("btnEraser"));
        bench.Body.Scenes.Viewer.Frames();
        World.Input.TouchDown(2, Start);
        bench.Body.Scenes.Viewer.Frames();
        World.Input.TouchMove(2, Start + Way);
        bench.Body.Scenes.Viewer.Frames();
        World.Input.TouchUp(2, Start + Way);
        bench.Body.Scenes.Viewer.Frames(2);
        Assert.Equal(isHeld, Boards[0].IsClear);
    }

    [Fact]
    public void An_arrow_points_to_where_it_was_drawn()
    {
        Click("tool", "drawing", "btnEdit", "btnArrow");
        // As short as this it is all head.
        Drag(Start, new Vector2(20, 0));
        // Four pixels above the line there is ink near the start but none near the end, so the
        // head is broad at the start and narrows towards the end of the drag.
        Assert.Equal((true, false), (HasInk(Boards[0], Start + new Vector2(2, 4)), HasInk(Boards[0], Start + new Vector2(18, 4))));
    }

    [Fact]
    public void A_pane_that_was_moved_away_makes_a_board_farther_behind()
    {
        Paint();
        Click("tool", "drawing");
        // The distance has to be set before btnEdit, which makes the board. The second board must
        // then lie 0.5 farther from the camera than the first.
        Controller.paintMapZ = 0.5f;
        Click("btnEdit");
        Assert.Equal(0.5f, Away(Boards[1]) - Away(Boards[0]), 0.001f);

        // The Z of a screen point is its depth in front of the camera, which doesn't depend on
        // where on the screen the board is.
        float Away(PaintBoard board) => Eye.WorldToScreen(board.Plate.Transform.Position).Z;
    }

    [Theory]
    [InlineData("btnArrow")]
    [InlineData("btnEditOver")]
    public void Typed_text_is_written_when_its_tool_is_left(string button)
    {
        Click("tool", "drawing", "btnEdit", "btnText");
        World.Input.Type("肌");
        bench.Body.Rest();
        Click(button);
        Assert.False(Boards[0].IsClear);
        // Reads the pixels as well, since a board that merely says it isn't clear could still be
        // empty.
        Assert.Contains(Boards[0].Plate.Read().Pixels, value => value > 0);
    }

    [Fact]
    public void A_number_is_free_again_after_a_deletion_and_each_row_opens_its_own_board_in_its_pose()
    {
        Paint();
        // Turns the body between the boards, so that the second one has a pose of its own to be
        // recognised by.
        Drag(Start, Way);
        var pose = Models.Rotation;
        Paint();
        Click("dropDown");
        Click(FirstRow + "/Delete");
        TipDialog.Instance.ClickConfirm();
        bench.Body.Rest();
        bench.Press(Start);
        // Turns the body once more, so the pose that the row restores below can't simply be the
        // one left over.
        Drag(Start, Way);
        Paint();
        // The remaining board keeps number 1 and the new one takes the freed 0, though it comes
        // later in the list.
        Assert.Equal(["1", "0"], Boards.Select(board => board.Record.drawSort));

        Click("dropDown");
        Click(FirstRow);
        Assert.Same(Boards[0], Controller.Pen!.Edit.Board);
        // A quaternion and its negative are the same rotation, so the size of the dot product is
        // compared with 1.
        Assert.Equal(1, Math.Abs(Quaternion.Dot(pose, Models.Rotation)), 0.0001);
        Assert.True(HasInk(Boards[0], Start));
        var figure = FrontView.OwnScene!.modelViewList.Single(view => view.Id == FunctionID.ModelView_XiaoRenView);
        Assert.Equal(1, Math.Abs(Quaternion.Dot(Models.Parent!.Rotation, figure.ModelOperatorHandle!.newEntita.Transform.Rotation)), 0.0001);
    }

    [Fact]
    public void A_board_that_is_opened_in_a_wider_window_fills_it_and_its_drawing_stays_in_place()
    {
        Paint();
        var (drawn, edge) = (AmongParts(Boards[0], Start), new Vector2(20, 300));
        // The window grows in width alone. A stroke that starts 20 pixels from the left shows that
        // the reopened board reaches the new edge, while the old ink must still lie at its place
        // on the body.
        World.Screen.Resize(World.Screen.Width * 2, World.Screen.Height);
        bench.Body.Rest();
        Controller.OnSelectChanged(Boards[0]);
        bench.Body.Rest();
        Drag(edge, Way);
        Assert.Equal((true, true), (HasInk(Boards[0], ScreenPoint(drawn)), HasInk(Boards[0], edge)));
    }

    [Fact]
    public void Painting_gives_way_to_the_host_and_offers_no_board_while_the_body_is_in_the_room()
    {
        Click("tool", "drawing", "btnEdit");
        Drag(Start, Way);
        bench.Body.Scenes.Command("voiceAR");
        bench.Body.Rest();
        // The host's command must close the painting and still finish the open board, which shows
        // in its having a thumbnail.
        Assert.Equal((false, true), (Controller.isPaintMapOpen, Boards[0].Thumbnail is not null));
        // The list button must be gone while the body is in the room and come back afterwards, so
        // both directions are tried in this order.
        foreach (var isInRoom in new[] { true, false })
        {
            Send(FunctionID.PaintMap, SceneMessageCMD.IsOpenAR, isInRoom);
            bench.Body.Rest();
            Assert.Equal(isInRoom, bench.Ui.FindPointOf("dropDown") is null);
        }
    }

    [Fact]
    public void The_eleventh_board_is_refused_in_the_depth_stage()
    {
        for (var i = 0; i < 11; i++)
        {
            // Ends the board of the round before, so that each round asks for a new one. The
            // eleventh round must add none and leave the controller in its drag-Z mode.
            Controller.EditOver(true);
            Controller.Enter();
            Controller.EditBegin();
        }

        Assert.Equal((10, true), (Boards.Count, Controller.isDragZMode));
    }

    [Fact]
    public void A_mark_is_saved_only_with_its_boards_and_shows_them_in_their_place_in_another_window()
    {
        Drag(Start, Way);
        Paint();
        var drawn = AmongParts(Boards[0], Start);
        Click("tool", "save");
        bench.Body.Scenes.WaitFor(() => bench.Body.Host.Names.Contains("CloseLoading"));
        // A file with the folder's name keeps the boards from being written, and then the mark
        // must not be saved either. Once it is deleted the same save must succeed.
        File.WriteAllText(Path.Combine(PublicTools.GetRootPath(), "PaintMap"), "in the place of the folder");
        Assert.False(bench.Save("title", "note"));
        File.Delete(Path.Combine(PublicTools.GetRootPath(), "PaintMap"));
        Assert.True(bench.Save("title", "note"));

        // As while a camera shows the room.
        Eye.FieldOfView = 60;
        // The mark is opened in a window of another shape and with another field of view than it
        // was painted in, so keeping screen positions would not be enough.
        World.Screen.Resize(900, 800);
        OpenStored();
        Paint();
        Eye.FieldOfView = Camera.UsualFieldOfView;
        // The reset must drop the board just painted and keep the stored one, which is why a
        // single board is expected.
        Send(FunctionID.PaintMap, SceneMessageCMD.Reset);
        var board = Assert.Single(Boards);
        // The ink lies over its place on the body in the pose of the board, so that pose has to be
        // restored before the point is worked out.
        board.Pose.Restore(Models);
        Assert.True(HasInk(board, ScreenPoint(drawn)));
    }

    [Fact]
    public void What_is_painted_far_from_the_body_is_seen_in_a_narrower_window_too()
    {
        // What is left alone in the middle would grow without them.
        bench.Body.Do("-Arm,Leg,Head_1,Head_2");
        RoomFit.Of(World)!.Enabled = true;
        Settle();
        // The right stroke starts 240 pixels from the edge and is 120 long. The outer ends of both
        // strokes are remembered, as those would leave a narrower window first.
        var (left, right) = (new Vector2(20, 300), new Vector2(World.Screen.Width - 240, 300));
        Paint(left);
        Paint(right);
        Vector3[] drawn = [AmongParts(Boards[0], left), AmongParts(Boards[1], right + Way)];
        Save();
        OpenStored();
        // In an unchanged window the places must come back to the same whole pixels. In the
        // narrower one it is enough that they lie within its width.
        Assert.Equal([left, right + Way], drawn.Select(place => Vector2.Round(ScreenPoint(place))));

        World.Screen.Resize(900, 720);
        OpenStored();
        Assert.All(drawn, place => Assert.InRange(ScreenPoint(place).X, 0, 900));
    }

    [Fact]
    public void A_board_that_cannot_be_sent_stops_the_save()
    {
        Paint();
        bench.Server.Faults.Set("/", Fault.Missing);
        var mark = new MarkerEntity();
        var sent = ViewerContext.Current.Neighbours.PaintBoards.UploadBoards(mark);
        bench.Body.Scenes.WaitFor(() => sent.IsCompleted);
        // The result is read after the task has completed, so it doesn't block. A failed sending
        // must also leave no record of a board in the mark.
        Assert.Equal((true, 0), (sent is { Result: false }, mark.markerDraws.Count));
    }

    [Fact]
    public void Each_lesson_has_the_picture_of_a_board_that_several_show()
    {
        Paint();
        var boards = LoadMarker.Instance.Props.Single(prop => prop.Name == "boards");
        foreach (var lesson in new[] { "one", "two" })
        {
            // Both lessons take the same board. Each folder needs its own copy of the picture, so
            // one fetched for the first lesson must not count for the second. The slash at the end
            // is needed because the picture's path is joined to it as text.
            var folder = Directory.CreateDirectory(Path.Combine(PublicTools.GetRootPath(), lesson)).FullName + "/";
            var picture = folder + boards.Take(new LessonFiles(folder))![0]!["generateImgUrl"];
            bench.Body.Scenes.WaitFor(() => File.Exists(picture));
        }
    }

    [Fact]
    public void A_mark_keeps_the_boards_that_cannot_be_read_and_loses_those_that_were_deleted()
    {
        Paint();
        Save();
        // Record "a" has a pose that can't be read; "b" borrows a good pose but its picture
        // doesn't exist. Neither becomes a board, so one board is there to delete, yet both
        // records must survive the next save.
        OpenStored(mark => mark.markerDraws.AddRange(
        [
            new() { drawName = "a", drawSort = "1", drawPostion = "1|2" },
            new() { drawName = "b", drawSort = "2", drawPostion = mark.markerDraws[0].drawPostion, generateImgUrl = "/uploads/gone.png" },
        ]));
        Controller.OnDeleteHisMapItem(Assert.Single(Boards));
        Save();
        Assert.Equal(["a", "b"], Stored().markerDraws.Select(record => record.drawName));
    }

    /// <summary>
    /// The sound text must come back letter for letter, including 1E-05. The others have one field
    /// too few, a letter in place of a number, and zeros in the fifth field, and each must give
    /// null as a whole.
    /// </summary>
    [Theory]
    [InlineData("0,0,0,1|0,0,0,1|0,1E-05,-4.5|0,0,0.5|1,1,1|0.25", true)]
    [InlineData("0,0,0,1|0,0,0,1|0,0,0|0,0,0.5|1,1,1", false)]
    [InlineData("0,0,0,1|0,0,0,1|0,x,0|0,0,0.5|1,1,1|0", false)]
    [InlineData("0,0,0,1|0,0,0,1|0,0,0|0,0,0.5|0,0,0|0", false)]
    public void A_pose_text_is_read_whole_or_not_at_all(string text, bool isSound) => Assert.Equal(isSound ? text : null, BoardPose.PMRead(text)?.PMSave());

    [Fact]
    public void Pictures_take_free_slots_and_are_moved_and_resized_while_the_body_rests()
    {
        var file = Path.Combine(PublicTools.GetRootPath(), "photo.png");
        File.WriteAllBytes(file, new Picture(8, 4).ToPng());
        var slots = bench.Body.View.Functions.OfType<ImportImageFunction>().Single().listImages;
        // The first path leads to no file and must use up no slot, so the two good pictures land
        // in the first two.
        var infos = new[] { file + ".gone", file, file }.Select(url => new JObject { ["url"] = url, ["width"] = "1024", ["height"] = "512" });
        Send(FunctionID.ImportImage, SceneMessageCMD.OpenImages, Json.Write(new JObject { ["Infos"] = new JArray(infos) }));
        bench.Body.Scenes.WaitFor(() => slots.Count(slot => slot.IsTaken) == 2);
        bench.Body.Rest();
        var (pose, second) = (Models.LocalToWorld, slots[1].Node);
        Assert.Equal((new Vector2(90), new Vector2(512, 256)), (second.Position, second.Size));

        // The drags are in screen pixels but the sizes in page units, so the expected change is
        // divided by the page's scale. The first drag pulls the corner and the second moves the
        // picture.
        Drag(PointOf("BtnDR"), Way);
        Drag(PointOf("ImageItem (1)"), Way);
        Assert.Equal(512 + Way.X / bench.Ui.Scale, second.Width, 1.0);
        Assert.Equal(90 + Way.X / bench.Ui.Scale, second.X, 1.0);
        // The height must follow at half the width, and the body must not turn under the drags.
        Assert.Equal((pose, second.Width / 2), (Models.LocalToWorld, second.Height));

        Click("BtnUL", "tool", "illustration");
        // BtnUL takes one of the two pictures away, so the host is told that one is left.
        Assert.Equal("1", (string?)bench.Body.Host.Messages.Last(message => (string?)message["name"] == "OpenImages")["data"]!["CurrImgLen"]);
    }

    [Fact]
    public void Files_come_in_their_own_shape_up_to_the_first_empty_path_and_a_cut_off_one_takes_no_slot()
    {
        var (file, cutOff) = (Path.Combine(PublicTools.GetRootPath(), "photo.png"), Path.Combine(PublicTools.GetRootPath(), "cut.png"));
        File.WriteAllBytes(file, new Picture(8, 4).ToPng());
        // Forty bytes are too few for the whole picture, so it can't be read to its end and must
        // not take the first slot.
        File.WriteAllBytes(cutOff, File.ReadAllBytes(file)[..40]);
        var function = bench.Body.View.Functions.OfType<ImportImageFunction>().Single();
        function.ReadImagesLocaly([cutOff, file, "", file]);
        bench.Body.Scenes.WaitFor(() => function.listImages.Any(slot => slot.IsTaken));
        bench.Body.Rest();
        // The same good file also stands after the empty path. A single taken slot shows that
        // reading stopped there.
        var taken = Assert.Single(function.listImages, slot => slot.IsTaken);
        Assert.Equal((file, new Vector2(512, 256)), (taken.address, taken.Node.Size));
    }

    /// <summary>Makes a board with one stroke, and closes the list.</summary>
    private void Paint(Vector2? from = null)
    {
        Click("tool", "drawing", "btnEdit");
        Drag(from ?? Start, Way);
        Click("btnEditOver");
        // A press beside the list closes it, so that it doesn't cover what the test does next.
        bench.Press(Start);
    }

    private void Send(FunctionID target, SceneMessageCMD command, object? parameter = null) =>
        bench.Body.View.SendMessageInModelView(bench.Body.View.Id, target, command, parameter);

    private void Save()
    {
        // The boards have to be saved before the mark, which is then stored with their records.
        Send(FunctionID.PaintMap, SceneMessageCMD.SaveBookMark);
        Assert.True(bench.Save("title", "note"));
    }

    /// <summary>
    /// Expects exactly one stored mark, so saving a second time must replace the first one.
    /// </summary>
    private MarkerEntity Stored() => new LabelDaoImpl().getMarkerEntity(Json.Write(Assert.Single(bench.Stored("marks.json"))))!;

    private void OpenStored(Action<MarkerEntity>? change = null)
    {
        var mark = Stored();
        // Changes the mark in memory before it is opened; the stored text stays as it was until
        // the next save.
        change?.Invoke(mark);
        // Without this, a CloseLoading from an earlier opening would end the wait below too soon.
        bench.Body.Host.Messages.Clear();
        bench.Body.Open(mark);
        bench.Body.Scenes.WaitFor(() => Boards.Count > 0 && bench.Body.Host.Names.Contains("CloseLoading"));
        Settle();
    }

    /// <summary>Pages take no clicks in the first second of a scene.</summary>
    private void Settle() => bench.Body.Scenes.Viewer.Frames(90);

    private bool HasInk(PaintBoard board, Vector2 point)
    {
        // The ray from the camera gives the pixel of the board seen at that point. Ink counts from
        // an opacity above one half, so a faint edge of a stroke is not taken for ink.
        var pixel = board.Plate.PixelOn(Eye.ScreenToRay(point));
        return board.Plate.Read()[(int)pixel.X, (int)pixel.Y].A > 0.5f;
    }

    /// <summary>
    /// The board's own depth is used, so the place lies on the board and not on the surface of the
    /// body behind it.
    /// </summary>
    private Vector3 AmongParts(PaintBoard board, Vector2 point) =>
        Models.ToLocal(Eye.ScreenToWorld(new Vector3(point, Eye.WorldToScreen(board.Plate.Transform.Position).Z)));

    private Vector2 ScreenPoint(Vector3 amongParts) => Eye.WorldToScreen(Models.ToWorld(amongParts)).AsVector2();

    /// <summary>
    /// The interface counts Y from the top and the input from the bottom: in a window 720 high, 100
    /// becomes 620. A missing control throws and names what is under the mouse, with the log.
    /// </summary>
    private Vector2 PointOf(string name) =>
        bench.Ui.FindPointOf(name) is { } point
            ? point with { Y = World.Screen.Height - point.Y }
            : throw new InvalidOperationException(
                $"There is no '{name}'; the mouse is over '{bench.Ui.Pointers.ControlUnder()?.Name}'. The log:\n{string.Join('\n', bench.Body.Scenes.Viewer.Log)}");

    private void Click(params string[] names)
    {
        // Each point is looked up just before its press, because a press may open the page that
        // holds the next name.
        foreach (var name in names) bench.Press(PointOf(name));
    }

    private void Drag(Vector2 from, Vector2 way)
    {
        const int steps = 6;
        // Seven positions with a frame after each: over 120 pixels they lie 20 apart. The button
        // goes down once the mouse is at the first, so the stroke starts there and not where the
        // mouse was before.
        for (var step = 0; step <= steps; step++)
        {
            World.Input.MouseMove(from + way * step / steps);
            if (step == 0) World.Input.MouseDown(MouseButton.Left);
            bench.Body.Scenes.Viewer.Frames();
        }

        World.Input.MouseUp(MouseButton.Left);
        bench.Body.Rest();
    }
}
