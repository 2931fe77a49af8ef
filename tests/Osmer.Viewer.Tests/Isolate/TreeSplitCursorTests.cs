/*
 * Exercises the structure tree, split mode and the cursor on an InformationBench, through real
 * clicks and drags where it can and through messages elsewhere. OpenTree writes the stored tree to
 * disk and then asks for the panel, so every test can bring its own text. Results are read as
 * looks, as rows with their marks, or as places on the screen. Undo runs through nearly all of it:
 * a step has to restore what was there before it, not merely do the opposite.
 */
using System.Numerics;
using Osmer.BodyTools;
using Osmer.Ui;
using Osmer.Viewer.Models;
using Osmer.Viewer.Scene;
using Osmer.Viewer.Tests.Info;
using Osmer.Viewer.Tests.Models;
using Osmer.Viewer.Ui;

namespace Osmer.Viewer.Tests.Isolate;

public sealed class TreeSplitCursorTests : IDisposable
{
    /// <summary>
    /// The data holds awkward cases on purpose: a name with blanks around it, an empty children
    /// list, and Absent and Vein, which the body doesn't have. Bones is listed without its blanks,
    /// and Veins gets no row because nothing under it exists.
    /// </summary>
    private const string Tree = """
        {"name":"All","children":[
          {"name":" Bones ","children":[{"name":"Limbs","children":[{"name":"Arm"},{"name":"Leg","children":[]},{"name":"Absent"}]},{"name":"Rib"}]},
          {"name":"Biceps","children":[{"name":"Head_1"},{"name":"Head_2"}]},{"name":"Veins","children":[{"name":"Vein"}]}]}
        """;

    private readonly InformationBench bench = new();

    public TreeSplitCursorTests() => LateUpdateEventController.Instance.Enter();

    private PartsFixture Body => bench.Body;

    /// <summary>The rows, each with its mark.</summary>
    private string Rows => string.Join(' ', UIManager.Ui.Panels.Root.Descendants().OfType<UiButton>()
        .Where(button => button is { Name: "ShowToggle", IsShown: true }).Select(button => $"{button.Parent!.Name}:{button.Icon[5..]}"));

    public void Dispose() => bench.Dispose();

    [Fact]
    public void Marks_follow_the_parts_and_undo_leaves_alone_what_was_shown_before()
    {
        OpenTree(Tree);
        Assert.Equal("Bones:shown Biceps:shown", Rows);
        Click("Bones/ExpendToggle", "Limbs/ExpendToggle", "Leg/ShowToggle");
        // One hidden leaf makes each branch above it partly shown, up to Bones.
        Assert.Equal("Bones:partly Limbs:partly Arm:shown Leg:hidden Rib:shown Biceps:shown", Rows);

        // A click on a partly shown branch shows all of it, so Leg appears; Biceps was wholly
        // shown and is hidden.
        Click("Bones/ShowToggle", "Biceps/ShowToggle");
        Assert.Equal("Arm Leg Rib Head_1- Head_2-", Body.Looks);
        // The second undo takes back the click on Bones. Only Leg had changed by it, so only Leg
        // is hidden again, while Arm and Rib stay.
        Body.Do("undo undo");
        Assert.Equal("Arm Leg- Rib Head_1 Head_2", Body.Looks);
        // Close folds the branches. Bones opened again shows Limbs still folded, without rows for
        // Arm and Leg, while the marks are unchanged.
        Click("Bottom/Close", "Bones/ExpendToggle");
        Assert.Equal("Bones:partly Limbs:partly Rib:shown Biceps:shown", Rows);
    }

    [Fact]
    public void What_tools_know_comes_back_in_the_same_view_opened_again()
    {
        OpenTree(Tree);
        Click("Bones/ExpendToggle", "Limbs/ExpendToggle");
        var rows = Rows;
        TurnBack();
        Assert.Equal(rows, Rows);
        Click("Title/Cancel", "cut", "single", "draw");
        var cutting = Kept()[nameof(CutFunction)];
        Assert.Equal((0, false), cutting);
        TurnBack();
        Assert.Equal(cutting, Kept()[nameof(CutFunction)]);
        // The button that ends a cut shows that drawing goes on, not just that the stored value
        // matches.
        Assert.True(UIManager.Ui.FindPointOf("endCut") is not null);

        // Keyed by type name because the view opened again has new function objects. Two functions
        // of one type would make ToDictionary throw.
        Dictionary<string, object?> Kept() => Body.View.Functions.ToDictionary(function => function.GetType().Name, function => function.Kept);

        void TurnBack()
        {
            // Must be read before OpenAgain, after which Body.View is the new view.
            var kept = Kept();
            bench.OpenAgain();
            foreach (var function in Body.View.Functions.ToList()) function.Kept = kept[function.GetType().Name];
            Body.Rest();
        }
    }

    [Fact]
    public void What_the_host_hides_comes_back_with_undo()
    {
        Osmer.Search.ModelSearch.instance.ModelHideEvent("Leg");
        // Leg is hidden already and Nothing is no part, so this step changes Rib alone, and its
        // undo must bring back Rib alone.
        Osmer.Search.ModelSearch.instance.ModelHideEvent("Leg,Rib,Nothing");
        Assert.Equal("Arm Leg- Rib- Head_1 Head_2", Body.Looks);
        Body.Do("undo");
        Assert.Equal("Arm Leg- Rib Head_1 Head_2", Body.Looks);
        Body.Do("undo redo");
        Assert.Equal("Arm Leg- Rib Head_1 Head_2", Body.Looks);
    }

    [Fact]
    public void A_click_tells_which_parts_it_has_selected_and_released_and_the_tree_is_written_as_it_was_read()
    {
        OpenTree(Tree);
        var tree = Body.World.FindComponent<Module.LayerPanel>()!.ctrl!;
        var bones = tree.allMenuDatas!.children[0];
        // Rib is selected first and Limbs after it, without adding. The group must then report Arm
        // and Leg as new and Rib as released, and leave out Absent, which has no part.
        tree.selectGroup.Select(bones.children[1], true, false);
        tree.selectGroup.Select(bones.children[0], true, false);

        Assert.Equal(["Arm", "Leg"], tree.selectGroup.GetAddNames());
        Assert.Equal(["Rib"], tree.selectGroup.GetRemoveNames());
        // Writing the branch and reading it again keeps the order and also Absent, although the
        // body lacks it.
        Assert.Equal("Arm Leg Absent Rib", string.Join(' ', new LayerInfo(bones.GetObjectData(), tree).Leaves().Select(leaf => leaf.name)));
    }

    /// <summary>
    /// With nothing selected, a name selects its parts, shows them if they were hidden, and closes
    /// the tree. In multiple selection the tree stays open and a second click on a name releases
    /// it: Limbs, Biceps, Limbs leaves Rib and the two heads. Hiding takes the mark from the parts
    /// it hides, so Leg ends as Leg- and not Leg*-.
    /// </summary>
    [Theory]
    [InlineData("", "Limbs/ShowToggle Limbs/Text", "Arm* Leg* Rib Head_1 Head_2", false)]
    [InlineData("Leg", "Limbs/ShowToggle", "Arm- Leg- Rib Head_1 Head_2", true)]
    [InlineData("multi Rib", "Limbs/Text Biceps/Text Limbs/Text", "Arm Leg Rib* Head_1* Head_2*", true)]
    [InlineData("multi Rib Leg", "Limbs/ShowToggle", "Arm- Leg- Rib* Head_1 Head_2", true)]
    public void A_name_selects_its_parts_and_a_selected_part_can_be_hidden(string before, string clicks, string looks, bool staysOpen)
    {
        Body.Do(before);
        OpenTree(Tree);
        Click(["Bones/ExpendToggle", .. clicks.Split(' ')]);
        Assert.Equal(looks, Body.Looks);
        // The page behind is hidden while the tree is open, so its visibility tells whether the
        // tree has closed.
        Assert.Equal(!staysOpen, Body.View.Scene.UiManager.UIPageRoot!.Visible);
        Assert.Equal(!staysOpen, bench.Told.Contains("CloseLayerPanel"));
    }

    [Fact]
    public void The_host_hears_that_the_tree_has_closed_when_the_program_ends()
    {
        OpenTree(Tree);
        Body.World.Quit();
        Assert.Contains("CloseLayerPanel", bench.Told);
    }

    /// <summary>
    /// The first text is broken JSON; the second is valid but a list where an object is needed.
    /// </summary>
    [Theory]
    [InlineData("{")]
    [InlineData("[]")]
    public void A_tree_that_cannot_be_read_leaves_the_page(string stored)
    {
        OpenTree(stored);
        Assert.True(Body.View.Scene.UiManager.UIPageRoot!.Visible);
        Assert.DoesNotContain("OpenLayerPanel", bench.Told);
        Assert.NotNull(UIManager.Ui.FindPointOf("Total"));
    }

    [Fact]
    public void A_muscle_is_pulled_aside_as_one_and_every_move_can_be_taken_back()
    {
        var (head, other, bone) = (Body.Place("Head_1"), Body.Place("Head_2"), Body.Place("Arm"));
        var way = new Vector2(0, 150);
        bench.Click("Split");
        // Held beside its middle, it doesn't jump there.
        var grip = head + new Vector2(5, 0);
        Drag(grip, grip + way);
        // Head_2 was not touched, but it belongs to the same muscle and moves by the same way; the
        // bone stays.
        AssertAt("Head_2", other + way);
        AssertAt("Arm", bone);

        // Two taps with no rest between them send the muscle home. That is a step of its own, so
        // the first undo puts it aside again and only the second takes back the drag.
        Body.Tap("Head_2");
        Body.Tap("Head_2");
        Body.Rest();
        AssertAt("Head_1", head);
        Body.Do("undo");
        AssertAt("Head_1", head + way);
        Body.Do("undo");
        AssertAt("Head_1", head);
        Body.Do("redo");

        bench.Click("reset");
        AssertAt("Head_2", other);
        // Closing and opening the scene must not revive split mode after the reset. The local
        // position is checked, not the place on the screen, because a drag can also turn the whole
        // body.
        Body.View.Scene.Close();
        Body.View.Scene.Open();
        Drag(head, head + way);
        Assert.Equal(0f, Body.View.CurrentModelData["Head_1"].Transform.LocalPosition.Y);
    }

    [Fact]
    public void A_piece_goes_aside_again_when_its_cut_was_undone_and_redone_too()
    {
        var (view, home, way) = ((FullAnatomyModelView)Body.View, Body.Place("Arm"), new Vector2(0, 150));
        // The cut has one piece with Arm's own mesh, so the place on the screen stays comparable.
        var cut = new CutModelBackEvent([new PieceShape("Arm", new Solid(view.CurrentModelData["Arm"].Entity.Get<MeshDrawing>()!.Mesh!), null)]);
        cut.Do(view);
        // The cut is carried out by hand above; this message only puts it on the record, below the
        // move that follows.
        bench.Send(FunctionID.Record, SceneMessageCMD.RecordOneEvent, new EventRecord((int)FunctionID.Cut, CutModelBackEvent.RecordType, cut));
        bench.Send(FunctionID.SpliteMode, SceneMessageCMD.OpenSplitMode);
        Drag(home, home + way);
        Body.Do("undo undo");
        Body.Rest();
        AssertAt("Arm", home);
        // The first redo makes the piece anew, so the redone move has to find it again and not
        // rely on the one that was undone.
        Body.Do("redo redo");
        AssertAt("Arm", home + way);
    }

    [Fact]
    public void In_split_mode_a_drag_beside_the_parts_turns_the_body()
    {
        bench.Click("Split");
        Body.Tap("Leg");
        Body.Rest();
        Assert.Contains((SceneMessageCMD.TopParentMenuUpdate, "Leg"), Body.Heard);
        var before = Body.Place("Arm");
        // Starts away from the parts, so nothing is pulled and the body turns instead, which moves
        // Arm on the screen.
        Drag(new(800, 600), new(900, 600));
        Assert.NotEqual(before, Body.Place("Arm"));
    }

    [Fact]
    public void Split_mode_that_gave_way_to_the_camera_does_not_come_back_with_the_view()
    {
        var leg = Body.Place("Leg");
        bench.Click("Split");
        // Asks every other function to close, as the camera does when it takes over.
        Body.View.SendMessageInModelView(FunctionID.ARSlam, FunctionID.All_Exclude_Myself, SceneMessageCMD.CloseOtherFunction);
        Body.View.Scene.Close();
        Body.View.Scene.Open();
        Drag(leg, leg + new Vector2(0, 150));
        Assert.Equal(0f, Body.View.CurrentModelData["Leg"].Transform.LocalPosition.Y);
    }

    [Fact]
    public void The_cursor_selects_what_lies_under_its_tip_and_stays_in_the_window()
    {
        var ui = UIManager.Ui;
        bench.Send(FunctionID.CursorMode, SceneMessageCMD.OpenCursorMode);
        var cursor = Body.World.FindComponent<CursorUIDrag>()!.Node;
        // Worked out at each call because the cursor moves between drags.
        Vector2 Grip() => ui.ToScreen(cursor.ToRoot(cursor.Size * 0.7f));
        // The tip sits at the pivot, not at the grip, so the drag is as long as the way from tip
        // to Leg. With the tip at (100, 100), the grip at (130, 130) and Leg at (400, 300), it
        // ends at (430, 330).
        Drag(Grip(), Grip() + Body.Place("Leg") - ui.ToScreen(cursor.ToRoot(cursor.Size * cursor.Pivot)));
        Assert.Equal("Leg", Body.Selected);
        Drag(Grip(), new(1279, 1));
        Assert.Equal(ui.Size, cursor.Position + cursor.Size);

        // A point on the cursor's square but off its grip; dragging there must leave it in the
        // corner.
        var besideGrip = ui.ToScreen(cursor.ToRoot(cursor.Size * new Vector2(0.8f, 0.2f)));
        Drag(besideGrip, besideGrip + new Vector2(-200, 200));
        Assert.Equal(ui.Size, cursor.Position + cursor.Size);

        // What it pointed at before it was put away is forgotten.
        bench.Send(FunctionID.CursorMode, SceneMessageCMD.CloseCursorMode);
        Body.Do("beside");
        bench.Send(FunctionID.CursorMode, SceneMessageCMD.OpenCursorMode);
        // A press without movement would select again whatever the cursor still remembered.
        Drag(Grip(), Grip());
        Assert.Equal("", Body.Selected);

        Body.World.Screen.Resize(960, 720);
        Body.Rest();
        // The corner has moved with the smaller window, and the cursor must have moved with it.
        Assert.Equal(ui.Size, cursor.Position + cursor.Size);
    }

    private void OpenTree(string stored)
    {
        // The file has to be in place before OpenLayer is sent, because the tree is read when the
        // panel opens.
        var folder = Directory.CreateDirectory(Path.Combine(ViewerContext.Current.Files.Packaged, "Resources"));
        File.WriteAllText(Path.Combine(folder.FullName, "NewLayerData.json"), stored);
        bench.Send(FunctionID.Layer, SceneMessageCMD.OpenLayer);
        Body.Rest();
    }

    private void Click(params string[] names)
    {
        foreach (var name in names) bench.Click(name);
    }

    private void AssertAt(string part, Vector2 place) => Assert.InRange(Vector2.Distance(Body.Place(part), place), 0f, 0.5f);

    private void Drag(Vector2 from, Vector2 to)
    {
        var input = Body.World.Input;
        input.MouseMove(from);
        input.MouseDown(MouseButton.Left);
        // Five moves cover 0, 1/4, 1/2, 3/4 and all of the way, each after a frame. The extra
        // frame below lets the last one take effect before the button is released.
        for (var step = 0; step <= 4; step++)
        {
            Body.Scenes.Viewer.Frames();
            input.MouseMove(Vector2.Lerp(from, to, step / 4f));
        }

        Body.Scenes.Viewer.Frames();
        input.MouseUp(MouseButton.Left);
        Body.Rest();
    }
}
