/*
 * Cuts body parts along a line drawn in the picture and checks the pieces, their undo and redo,
 * their storage in files and the messages around them. Most tests work on one PartsFixture and go
 * through the helper Cut, which builds a CutLine, lets a MultipleSplitController compute a step,
 * applies the step to the view and records it for undo. Looks sums up the body as text: "-" marks
 * a part that is not shown, "*" a chosen one and "~" a transparent one. Tests of the buttons, the
 * loading notice and the held layout open an InformationBench of their own and draw with the mouse
 * through Draw.
 */
using System.IO.Compression;
using System.Numerics;
using System.Text;
using Osmer.BodyTools;
using Osmer.Marks;
using Osmer.Ui;
using Osmer.Viewer.Leaving;
using Osmer.Viewer.Loader;
using Osmer.Viewer.Models;
using Osmer.Viewer.Scene;
using Osmer.Viewer.Tests.Info;
using Osmer.Viewer.Tests.Models;
using Osmer.Viewer.Ui;

namespace Osmer.Viewer.Tests.BodyTools;

public sealed class CuttingTests : IDisposable
{
    /// <summary>
    /// xUnit makes a new instance of the class for each test case, so every case starts with an
    /// uncut body and Dispose ends it.
    /// </summary>
    private readonly PartsFixture body = new();

    /// <summary>
    /// Rounding to four decimals makes both sides of the seam equal. Adding Vector3.Zero turns a
    /// negative zero into a positive one: -0.00001 becomes -0.1, then -0, then 0. Without it two
    /// equal corners could still differ in their bits and in their printed text.
    /// </summary>
    public CuttingTests()
    {
        // The fixture's balls have a seam whose two sides differ in the last digit.
        foreach (var drawing in View.CurrentModelData.Values.Select(part => part.Entity.Get<MeshDrawing>()!))
            drawing.Mesh = drawing.Mesh!.Moved([.. drawing.Mesh.Positions.Select(point => Vector3.Round(point * 1e4f) / 1e4f + Vector3.Zero)], [.. drawing.Mesh.Normals]);
    }

    private FullAnatomyModelView View => (FullAnatomyModelView)body.View;

    /// <summary>
    /// The names are sorted, so the text does not depend on the order of the dictionary. It is
    /// empty when nothing is cut.
    /// </summary>
    private string CutParts => string.Join(' ', View.CutModelManager.CutModelDic.Keys.Order());

    /// <summary>
    /// Index 1 has to keep the lower piece and index 2 the upper one, both for a line from Arm to
    /// Leg and for the same line drawn backwards.
    /// </summary>
    [Theory]
    [InlineData("Arm", "Leg", 1, true)]
    [InlineData("Leg", "Arm", 1, true)]
    [InlineData("Arm", "Leg", 2, false)]
    [InlineData("Leg", "Arm", 2, false)]
    public void Each_button_keeps_its_side_of_the_parts_behind_the_line_whichever_way_it_was_drawn(string from, string to, int index, bool keepsLower)
    {
        // Read before the cut, because afterwards the entry "Arm" holds the piece and no longer
        // the whole part.
        var middle = View.CurrentModelData["Arm"].Transform.Position.Y;
        Cut(body.Place(from), body.Place(to), index);

        Assert.Equal("Arm Leg", CutParts);
        Assert.Equal(keepsLower, View.CurrentModelData["Arm"].Entity.Get<MeshDrawing>()!.WorldBounds.Centre.Y < middle);
    }

    [Fact]
    public void A_drawn_line_follows_a_changed_picture()
    {
        var camera = Camera.Main(body.World)!;
        var line = new CutLine(camera, body.Place("Arm"), body.Place("Leg"));
        camera.FieldOfView /= 2;
        // Half the field of view spreads the same two places further apart in the picture. The
        // comparison holds only if InPicture reckons with the camera as it is now, while start and
        // end stay as they were drawn.
        Assert.True(Vector2.Distance(line.start, line.end) < Vector2.Distance(line.InPicture().start, line.InPicture().end));
    }

    [Fact]
    public void A_piece_stands_in_for_its_part_until_undo_and_again_after_redo()
    {
        var whole = View.CurrentModelData["Head_1"];
        // The line runs upright through the middle of the part, 200 pixels to either side of it.
        Cut(body.Place("Head_1") + new Vector2(0, 200), body.Place("Head_1") - new Vector2(0, 200), 1);
        var face = Assert.Single(View.GetCutModel("Head_1")!.cutfaceList);
        // Looks still names Head_1 as shown although the entity of the whole part is inactive,
        // since the piece has taken its place.
        Assert.Equal(("Arm Leg Rib Head_1 Head_2", false), (body.Looks, whole.Entity.ActiveInHierarchy));

        body.Do("Head_1");
        Assert.Equal(PartMaterials.Standard.Highlight, face.Get<MeshDrawing>()!.Look);
        // The first undo takes back the choice of Head_1, the second one the cut. The entry must
        // then be the very same object as before, not a new one.
        body.Do("undo undo");
        body.Rest();
        Assert.Equal(("Arm Leg Rib Head_1 Head_2", true), (body.Looks, face.IsDestroyed));
        Assert.Same(whole, View.CurrentModelData["Head_1"]);
        body.Do("redo");
        Assert.Equal("Head_1", CutParts);
    }

    [Fact]
    public void A_faded_piece_that_was_hidden_leaves_its_part_faded()
    {
        body.Do("Arm Transparent beside");
        Cut(body.Place("Arm") + new Vector2(0, 200), body.Place("Arm") - new Vector2(0, 200), 1);
        body.Do("Arm Hide");
        // The pieces go while the part is hidden. CancelHide therefore has to show the whole part,
        // and with the transparency it was given before the cut.
        View.CutModelManager.Clear();
        body.Do("CancelHide");
        Assert.Equal("Arm*~ Leg Rib Head_1 Head_2", body.Looks);
    }

    [Fact]
    public void Who_has_saved_labels_on_a_cut_body_is_not_asked_about_its_cuts()
    {
        Cut(body.Place("Arm"), body.Place("Leg"), 1);
        Assert.NotNull(UnsavedWork.Current.QuestionText);
        var labels = body.Open(new LabelOsmerScene("BODY", "MODELS", body.View, LabelMode.EditLabelMode)).Scene;
        Assert.True(UnsavedWork.Current.ExistsAnywhere);
        // The cut was made before the label scene was opened, yet saving the labels of that scene
        // has to settle it as well, so nothing unsaved is left anywhere.
        UnsavedWork.Current.NoteSaved(labels);
        Assert.False(UnsavedWork.Current.ExistsAnywhere);
    }

    [Fact]
    public void A_label_on_a_cut_face_has_the_name_of_the_part()
    {
        Cut(body.Place("Arm"), body.Place("Leg"), 1);
        var labels = body.Open(new LabelOsmerScene("BODY", "MODELS", body.View, LabelMode.EditLabelMode)).Scene.FunctionsOfViews<LabelFunction>().Single();
        // The face is taken from the view the label function works on. The hit names the face and
        // not the part, so the label has to find its way from there to "Arm" and its caption.
        var face = ((FullAnatomyModelView)labels.AnatomyModelView).GetCutModel("Arm")!.cutfaceList[0];
        labels.CreateNewMark(new RayHit(face, face.Transform.Position, Vector3.UnitY, 0, default, 0));
        Assert.Equal(("Arm", "肱骨"), (labels.CurrentMarkLabelItem!.smName, labels.CurrentMarkLabelItem.LabelName));
    }

    [Fact]
    public void A_section_takes_away_the_far_side_also_of_a_group_whose_other_member_stays()
    {
        var (top, bottom) = (body.Place("Head_1") + new Vector2(0, 200), body.Place("Head_1") - new Vector2(0, 200));
        // Button 1 keeps the side that Below points to, button 2 the other. Asking where Arm lies
        // lets the test choose the side to keep without knowing which way Below points for an
        // upright line.
        var armIsBelow = IsBelow("Arm", top, bottom);
        Cut(top, bottom, armIsBelow ? 1 : 2, isSection: true);
        // Here the side of Arm is kept. Head_2 lies wholly beyond the line, so it has a shape
        // whose Solid is null: nothing of it is left.
        Assert.Null(View.GetCutModel("Head_2")!.Shape.Solid);
        body.Do("undo");

        // Now the side of the heads is kept, and Arm, Leg and Rib go entirely.
        Cut(top, bottom, armIsBelow ? 2 : 1, isSection: true);
        Assert.Equal("Arm- Leg- Rib- Head_1 Head_2", body.Looks);
        // Whoever asks for it or its group hears that it has been cut away; the others of a choice come alone.
        body.Send(SceneMessageCMD.DisplayModelsInView, new List<string> { "Arm", "Leg" });
        body.Do("Arm +Arm,Rib,Head_1 beside");
        body.Send(SceneMessageCMD.HideModelsInView, new List<string> { "Arm", "Head_1", "Head_2" });
        Assert.Equal("Arm- Leg- Rib- Head_1- Head_2-", body.Looks);
        // Of the four names only the heads come back, because a part without a solid has nothing
        // to show until the cut is undone.
        body.Send(SceneMessageCMD.DisplayModelsInView, new List<string> { "Arm", "Rib", "Head_1", "Head_2" });
        Assert.Equal("Arm- Leg- Rib- Head_1 Head_2", body.Looks);
        body.Do("undo undo undo");
        Assert.Equal("Arm Leg Rib Head_1 Head_2", body.Looks);

        body.Do("multi Arm Leg");
        // Arm and Leg are chosen when they are cut away and stay chosen, hence "*-". The first
        // undo below takes back only the choice of Head_1, the second one the cut.
        Cut(top, bottom, armIsBelow ? 2 : 1, isSection: true);
        body.Do("Head_1");
        Assert.Equal("Arm*- Leg*- Rib- Head_1* Head_2", body.Looks);
        body.Do("undo");
        Assert.Equal("Arm*- Leg*- Rib- Head_1 Head_2", body.Looks);
        body.Do("undo");
        Assert.Equal("Arm* Leg* Rib Head_1 Head_2", body.Looks);
    }

    [Fact]
    public void A_section_goes_through_the_whole_body_however_short_its_line()
    {
        var (place, way) = (body.Place("Rib"), new Vector2(5, 0));
        // The first line is 10 pixels long and lies on Rib. The second starts 500 pixels to the
        // right of Head_2 and is 5 pixels long.
        CutLine line = new(Camera.Main(body.World)!, place - way, place + way), beside = new(Camera.Main(body.World)!, body.Place("Head_2") + way * 100, body.Place("Head_2") + way * 101);
        var (several, section) = (CutterOf(isSection: false), CutterOf(isSection: true));
        // The plain cut finds the one part under the short line and the section all five. A
        // section whose line lies beside the body finds none.
        Assert.Equal((1, 5, 0), (several.FindParts(line).Count, section.FindParts(line).Count, section.FindParts(beside).Count));
    }

    [Fact]
    public void A_section_also_goes_through_hidden_layers_of_shown_systems_and_leaves_hidden_systems_whole()
    {
        // Moves Arm to another system. Arm and Leg are both hidden next, but only Leg is hidden
        // within a system that still shows something, so Leg is cut and Arm stays whole.
        SubmodelDefined.GetInstance().GetDefByName("Arm")!.rm_id = 2;
        body.Send(SceneMessageCMD.HideModelsInView, new List<string> { "Arm", "Leg" });
        Cut(body.Place("Rib") - new Vector2(20, 0), body.Place("Rib") + new Vector2(20, 0), 1, isSection: true);
        body.Send(SceneMessageCMD.DisplayModelsInView, new List<string> { "Arm", "Leg" });
        Assert.Equal(("Head_1 Head_2 Leg Rib", "Arm Leg Rib Head_1 Head_2"), (CutParts, body.Looks));
        body.Do("undo");
        Assert.Equal(("", "Arm Leg Rib Head_1 Head_2"), (CutParts, body.Looks));
    }

    [Fact]
    public void A_cut_part_that_is_isolated_stays_cut()
    {
        Cut(body.Place("Arm"), body.Place("Leg"), 1);
        var piece = View.GetCutModel("Arm")!.Shape;
        body.Open(new IsolateOsmerScene(View, true, ["Arm"]));
        // View is asked again after the scene has opened and now knows only Arm, with the shape it
        // had before.
        Assert.Equal(("Arm", piece), (Assert.Single(View.CurrentModelData.Keys), View.GetCutModel("Arm")?.Shape));
    }

    [Fact]
    public void A_section_divides_a_part_whose_pieces_it_passes_between()
    {
        var drawing = View.CurrentModelData["Rib"].Entity.Get<MeshDrawing>()!;
        var (piece, place) = (drawing.Mesh!, body.Place("Rib"));
        // Two copies of the ball are moved up and down by its full height h. Measured from the old
        // centre they fill h/2 to 3h/2 and -3h/2 to -h/2, which leaves a gap of h around the line.
        // The indices of the second copy are raised by the number of positions in the first.
        var apart = Vector3.UnitY * piece.Bounds.Size.Y;
        drawing.Mesh = new Mesh([.. piece.Positions.Select(point => point + apart), .. piece.Positions.Select(point => point - apart)],
            [.. piece.Indices, .. piece.Indices.Select(index => index + piece.Positions.Length)], [.. piece.Normals, .. piece.Normals]);

        Cut(place - new Vector2(200, 0), place + new Vector2(200, 0), 1, isSection: true);
        // The line meets no triangle, yet one ball has to go. What stays has exactly the indices
        // of a single ball, so no cut face was added either.
        Assert.Equal(piece.Indices.Length, View.CurrentModelData["Rib"].Entity.Get<MeshDrawing>()!.Mesh!.Indices.Length);
    }

    [Fact]
    public void Undo_of_a_second_cut_leaves_the_first_one_also_in_a_view_that_was_opened_again()
    {
        Cut(body.Place("Arm"), body.Place("Leg"), 1);
        var first = View.GetCutModel("Arm")!.Shape;
        var (top, bottom) = (body.Place("Head_1") + new Vector2(0, 200), body.Place("Head_1") - new Vector2(0, 200));
        // The second cut takes away all that the first one left of Arm. Its undo must bring back
        // the first piece, not the whole part.
        Cut(top, bottom, IsBelow("Arm", top, bottom) ? 2 : 1, isSection: true);
        Assert.Equal("Arm- Leg- Rib- Head_1 Head_2", body.Looks);
        // Taken before ShowPieces([]), which removes all pieces. Emptying and showing again stands
        // for a view that is closed and opened.
        var shown = View.CutModelManager.Shapes;
        View.ShowPieces([]);
        View.ShowPieces(shown);
        body.Do("undo");
        Assert.Equal(("Arm Leg Rib Head_1 Head_2", first), (body.Looks, View.GetCutModel("Arm")?.Shape));
    }

    [Fact]
    public void Pieces_come_back_from_their_file_and_can_be_cut_on()
    {
        Cut(body.Place("Arm"), body.Place("Leg"), 1);
        var (bounds, path) = (View.CurrentModelData["Arm"].Entity.Get<MeshDrawing>()!.WorldBounds, Path.GetTempFileName());
        PieceFile.Write(path, View.CutModelManager.Shapes);
        // With the cut undone first, the pieces below can have come only from the file.
        body.Do("undo");
        View.ShowPieces(PieceFile.Read(path));
        Assert.Equal(("Arm Leg", bounds), (CutParts, View.CurrentModelData["Arm"].Entity.Get<MeshDrawing>()!.WorldBounds));
        Assert.Single(View.GetCutModel("Arm")!.cutfaceList);

        View.ShowPieces([]);
        Assert.Equal("", CutParts);
        // A file that lacks its last nine bytes must be refused as a whole instead of giving some
        // of its pieces.
        File.WriteAllBytes(path, File.ReadAllBytes(path)[..^9]);
        Assert.Throws<InvalidDataException>(() => PieceFile.Read(path));
        File.Delete(path);
    }

    [Fact]
    public void The_buttons_beside_the_line_keep_clear_of_the_column_where_it_ends()
    {
        using var bench = new InformationBench(isLandscape: false);
        var ui = UiSystem.Of(bench.Body.World);
        // The column covers the right 200 units of the window, which is upright here, for 60
        // percent of its height.
        var column = new UiComponent { Size = new Vector2(200, ui.Size.Y * 0.6f), X = ui.Size.X - 200, Blocks = true };
        ui.Pages.AddChild(column);
        bench.Click("cut");
        Draw(bench, bench.Body.Place("Arm"));
        // The "or" belongs to the pattern, so IsShown is asked of both names and not just of the
        // second.
        var buttons = ui.Pages.Descendants().OfType<UiButton>().Where(button => button.Name is "Btn1" or "Btn2" && button.IsShown).ToList();
        Assert.Equal(2, buttons.Count);
        // ToRoot of the button's own size gives its far corner, so the right edge is compared and
        // not the left.
        Assert.All(buttons, button => Assert.True(button.ToRoot(button.Size).X < column.X));
    }

    /// <summary>Its ends would be far outside the window, with a dash for every step of the way.</summary>
    [Fact]
    public void A_drawn_line_does_not_follow_a_camera_that_travels_to_another_body()
    {
        using var bench = new InformationBench();
        bench.Click("cut");
        Draw(bench, bench.Body.Place("Arm"));
        var dashes = UiSystem.Of(bench.Body.World).Pages.Descendants().OfType<UiList>().Single(list => list.Name == "XuXian");
        var count = dashes.ItemCount;
        Camera.Main(bench.Body.World)!.Travel = Matrix4x4.CreateTranslation(0, 0, 0.99f);
        bench.Body.Rest();
        // More than five dashes are asked for, so that the test cannot pass with a list that was
        // empty from the start.
        Assert.Equal((true, count), (count > 5, dashes.ItemCount));
    }

    [Fact]
    public void A_line_and_the_cut_along_it_hold_the_layout_until_the_pieces_stand()
    {
        using var bench = new InformationBench();
        bench.Click("cut");
        Draw(bench, bench.Body.Place("Arm"));
        Assert.True(UnsavedWork.Current.HoldsLayout);
        var isHeld = false;
        // The hold is gone soon after the pieces stand, so it is noted inside the event itself. If
        // it were released before IsCut is sent, isHeld would stay false.
        void Hear(Entity[] pieces) => isHeld = UnsavedWork.Current.HoldsLayout;
        EventCenter.AddListener(EventType.IsCut, Hear);
        bench.Click("Btn1");
        bench.Body.Scenes.WaitFor(() => isHeld);
        EventCenter.RemoveListener(EventType.IsCut, Hear);
        Assert.False(UnsavedWork.Current.HoldsLayout);
    }

    /// <summary>
    /// The cut is started while Head_2 is still on its way. It then arrives, fails to load or loses
    /// its scene. The veil must go in all three cases, but only the first may produce pieces.
    /// </summary>
    [Theory]
    [InlineData("loads", "Head_1 Head_2")]
    [InlineData("fails", "")]
    [InlineData("closes", "")]
    public void A_cut_waits_for_what_is_still_loading_and_its_notice_goes_whatever_happens(string then, string cut)
    {
        using var bench = new InformationBench();
        var opened = bench.Body;
        opened.Late = ["Head_2"];
        bench.OpenAgain();
        bench.Click("cut");
        Draw(bench, opened.Place("Arm"));
        bench.Click("Btn1");
        opened.Rest();
        // Kept in a variable, because in the case "closes" the scene is removed before the manager
        // is looked at.
        var manager = ((FullAnatomyModelView)opened.View).CutModelManager;
        Assert.Equal((true, 0), (LoadingManager.IsVeiled, manager.CutModelDic.Count));

        if (then == "closes") opened.Scenes.Scenes.RemoveScene();
        // The entry becomes null and the loader is replaced by an idle one, so the part does not
        // arrive any more.
        if (then == "fails") (opened.View.CurrentModelData["Head_2"], opened.Scenes.Viewer.Context.Neighbours.Loader) = (null!, new IdleLoader());
        if (then == "loads") opened.BringLateParts();
        opened.Scenes.WaitFor(() => !LoadingManager.IsVeiled);
        Assert.Equal(cut, string.Join(' ', manager.CutModelDic.Keys.Order()));
    }

    [Fact]
    public void Fifty_cuts_and_resets_leave_nothing_behind()
    {
        var models = View.ModelOperatorHandle!.modelParent;
        // Inactive drawings are counted too; otherwise whole parts that stayed hidden or pieces
        // that were never removed would go unnoticed.
        var before = models.GetAllInChildren<MeshDrawing>(includeInactive: true).Count();
        for (var i = 0; i < 50; i++)
        {
            Cut(body.Place("Arm"), body.Place("Rib"), 1);
            View.SendMessageInModelView(View.Id, FunctionID.All, SceneMessageCMD.Reset);
        }

        body.Rest();
        Assert.Equal((before, "", "Arm Leg Rib Head_1 Head_2"), (models.GetAllInChildren<MeshDrawing>(includeInactive: true).Count(), CutParts, body.Looks));
        Assert.Empty(View.CutModelManager.saveCutList);
    }

    [Fact]
    public void Exported_pieces_come_back_with_their_shapes_and_colours()
    {
        Cut(body.Place("Arm"), body.Place("Rib"), 1);
        var export = View.CutModelManager.Export;
        // Stays null until the callback comes, whichever result it brings, and so serves as the
        // end of the wait.
        bool? isPacked = null;
        Tick.StartTasklingInvoke(export.SaveModelPool(worked => isPacked = worked));
        body.Scenes.WaitFor(() => isPacked is not null);

        Assert.Equal("Arm_C,1,Leg_C,1,Rib_C,1,", export.cutEntityList.cutList);
        var read = ModelImporter.Read($"{PublicData.instance!.cutMeshPath}{export.cutEntityList.timeStamp}.zip");
        // Both the cut faces and the remaining body of each piece are looked up in the file by
        // name.
        foreach (var written in View.CutModelManager.saveCutList.SelectMany(piece => piece.cutfaceList.Append(piece.target)))
        {
            var (mesh, back) = (written.Get<MeshDrawing>()!.Mesh!, read.Find(written.Name)!);
            Assert.Equal(Corners(mesh), Corners(back.Mesh!));
            Assert.Equal(written.GetInParents<Model>()!.Transform.LocalPosition.X, back.Position.X, 4);
        }

        // Compares corner by corner along the indices, so vertices may be merged or reordered on
        // the way through the file. Positions are rounded to four decimals, and a mesh without
        // colours counts as uint.MaxValue at each corner.
        static string Corners(Mesh mesh) => string.Join(' ', mesh.Indices.Select(i => $"{Vector3.Round(mesh.Positions[i] * 1e4f) + Vector3.Zero}{mesh.Colours?[i] ?? uint.MaxValue}"));
    }

    [Fact]
    public void A_binary_model_whose_z_is_up_is_read_upright()
    {
        var path = Path.Combine(Directory.CreateDirectory(PublicData.instance!.cutMeshPath).FullName, "tall.fbx");
        FbxWriter.Write(path, [new("Tall", new Mesh([new(0, 0, 0), new(0, 0, 2), new(-1, 0, 0)], [0, 1, 2]), Vector3.Zero)]);
        // The patch below steps from the end of the name over 'S', a length of four bytes and
        // "int" (8), the same with "Integer" (12), an empty text (5) and the type letter of the
        // number (1). It lands on the lowest byte of a little-endian integer.
        var file = File.ReadAllBytes(path);
        // The number stands behind its name and three texts: "int", "Integer" and nothing.
        foreach (var (name, axis) in new[] { ("UpAxis", 2), ("FrontAxis", 1) })
            file[file.AsSpan().IndexOf(Encoding.ASCII.GetBytes(name + "S\u0003")) + name.Length + 8 + 12 + 5 + 1] = (byte)axis;
        File.WriteAllBytes(path, file);

        // The triangle is 1 wide in x and 2 tall in z. Read upright, the 2 has to appear in y.
        Assert.Equal(new Vector3(1, 2, 0), ModelImporter.Read(path).Find("Tall")!.Mesh!.Bounds.Size);
    }

    [Fact]
    public void A_stored_piece_is_closed_when_it_is_cut_again_and_a_lost_file_leaves_its_part_whole()
    {
        Cut(body.Place("Arm"), body.Place("Leg"), 1);
        var export = View.CutModelManager.Export;
        var saving = Tick.StartTasklingInvoke(export.SaveModelPool(_ => { }));
        body.Scenes.WaitFor(() => saving.IsDone);
        var folder = PublicData.instance!.cutMeshPath + export.cutEntityList.timeStamp;
        ZipFile.ExtractToDirectory(folder + ".zip", folder);
        var files = CutPieces.Of(export.cutEntityList, PublicData.instance.cutMeshPath).Items;
        // Only the file of Arm gets a load handle. Leg is in the list too but stays without one,
        // which makes it the lost file.
        var arm = files[0].loadHandle = new PartSetStore().Load(files[0].loadPath);
        body.Scenes.WaitFor(() => arm.IsDone);

        // Leg and Head_2 carry the same numbers, but only Leg has an entry among the files. Rib
        // differs from them in the third number, Head_1 in the first.
        var shot = new allMarkCompress { mdatas = [new() { N = "Leg", T = "1,0,1,0" }, new() { N = "Head_2", T = "1,0,1,0" }, new() { N = "Rib", T = "1,0,0,0" }, new() { N = "Head_1", T = "0,0,1,0" }] };
        var shapes = StoredPieces.Read(files, shot);

        // Leg is missing and so stays whole, while Head_2, which has no file, is reported without
        // a solid. Head_1 joins only once hasHiddenPieces is set, and Rib in neither reading.
        Assert.Equal([("Arm", true), ("Head_2", false)], shapes.Select(shape => (shape.ModelName, shape.Solid is not null)));
        shot.hasHiddenPieces = true;
        Assert.Equal(["Arm", "Head_2", "Head_1"], StoredPieces.Read(files, shot).Select(shape => shape.ModelName));
        // The piece read back has the face of its first cut, and a second plane adds one more.
        // That makes two.
        Assert.Equal(2, shapes[0].Solid!.Cut(new Plane(Vector3.UnitX, 0.013f), default)!.Faces.Count);
    }

    /// <summary>
    /// KuanGu_L gives way to its three parts, which are put behind the names that stay. The order
    /// of the list therefore changes, and XiongDaJi_L passes through as it is.
    /// </summary>
    [Fact]
    public void A_whole_model_is_named_by_its_parts_and_only_bones_have_one_in_this_product() =>
        Assert.Equal("A,XiongDaJi_L,KuanGu_ChiGu_L,KuanGu_QiaGu_L,KuanGu_ZuoGu_L", View.ReplaceSpecialModelList("A,KuanGu_L,XiongDaJi_L"));

    [Fact]
    public void A_closed_outline_function_leaves_the_main_camera_its_outlines()
    {
        var (outlines, camera) = (new OutLineFunction(View, FunctionID.All, true), Camera.Main(body.World)!);
        outlines.CtrlOutlineCameraState(false);
        Assert.False(camera.ShowsOutlines);
        outlines.Close();
        Assert.True(camera.ShowsOutlines);
    }

    [Fact]
    public void A_part_that_is_added_to_a_line_is_cut_although_the_line_ends_before_it()
    {
        var (arm, way) = (body.Place("Arm"), Vector2.Normalize(body.Place("Leg") - body.Place("Arm")) * 5);
        // The line reaches only 5 pixels to either side of Arm's centre, so it ends well before
        // Leg. AddedParts brings Leg in regardless.
        var line = new CutLine(Camera.Main(body.World)!, arm - way, arm + way);
        var cutter = CutterOf(isSection: false);
        Assert.Equal(["Arm"], cutter.FindParts(line).Select(part => part.Entity.Name));
        line.AddedParts.Add(View.CurrentModelData["Leg"]);
        Assert.Equal(["Arm", "Leg"], cutter.FindParts(line).Select(part => part.Entity.Name));
    }

    [Fact]
    public void An_event_takes_one_kind_of_callback_until_its_last_listener_has_gone()
    {
        var heard = 0;
        void Hear(int type) => heard += type;
        EventCenter.AddListener(EventType.AddModel, Hear);
        Assert.Throws<InvalidOperationException>(() => EventCenter.AddListener(EventType.AddModel, () => { }));
        Assert.Throws<InvalidOperationException>(() => EventCenter.Broadcast(EventType.AddModel, 1, 2));
        EventCenter.Broadcast(EventType.AddModel, 2);

        EventCenter.RemoveListener(EventType.AddModel, Hear);
        // With the last listener gone the event has no kind any more, so a text is accepted and
        // reaches nobody. The sum of 2 at the end shows that only the one fitting broadcast was
        // heard.
        EventCenter.Broadcast(EventType.AddModel, "anything");
        Assert.Throws<InvalidOperationException>(() => EventCenter.RemoveListener(EventType.AddModel, Hear));
        Assert.Equal(2, heard);
    }

    public void Dispose() => body.Dispose();

    /// <summary>A line across the body at the height of a point.</summary>
    private static void Draw(InformationBench bench, Vector2 height)
    {
        // The line runs from x = 100 to x = 600. Of the point that is passed in only Y counts.
        const float start = 100, length = 500;
        var input = bench.Body.World.Input;
        input.MouseMove(height with { X = start });
        input.MouseDown(MouseButton.Left);
        bench.Body.Rest();
        input.MouseMove(height with { X = start + length });
        bench.Body.Rest();
        input.MouseUp(MouseButton.Left);
        bench.Body.Rest();
    }

    /// <summary>
    /// The sign of the dot product tells the side. A product of 0 counts as not below.
    /// </summary>
    private bool IsBelow(string part, Vector2 start, Vector2 end) => Vector2.Dot(body.Place(part) - start, new CutLine(Camera.Main(body.World)!, start, end).Below) > 0;

    private MultipleSplitController CutterOf(bool isSection) => new(View, new BoneQuova(new CuttingConfig()), isSection);

    /// <summary>
    /// Needs no body, since the interface asks for nothing that has to be written here.
    /// </summary>
    private sealed class IdleLoader : IModelLoader;

    private void Cut(Vector2 start, Vector2 end, int index, bool isSection = false)
    {
        var work = CutterOf(isSection).StartCutting(new CutLine(Camera.Main(body.World)!, start, end), index);
        // The scenes keep running while the test waits. IsCompleted is also true for work that has
        // failed; its exception then comes out of GetResult.
        body.Scenes.WaitFor(() => work.IsCompleted);
#pragma warning disable RS0030 // The cut is done.
        var step = work.GetAwaiter().GetResult();
#pragma warning restore RS0030
        // StartCutting only computes the step; Do puts the pieces into the view. The record sent
        // last carries the same step, and without it "undo" would not find the cut.
        step.Do(View);
        FreshPieces.Current.Add(step);
        View.SendMessageInModelView(FunctionID.Cut, FunctionID.Record, SceneMessageCMD.RecordOneEvent, new EventRecord((int)FunctionID.Cut, CutModelBackEvent.RecordType, step));
    }
}
