/*
 * Checks that a view which is saved and opened again shows, selects and places its parts as
 * before. A test brings a body into some state with Do, saves it as a snapshot, opens another view
 * and restores the snapshot through ShotManager or a MarkerEntity. Then it compares Looks,
 * Selected and Place, which give each part's appearance, the selection and a part's position on
 * the screen. In Looks a star marks a selected part, a tilde a faded one and a minus a hidden one.
 * OlderViewBench serves the views that have no scene.
 */
using System.Numerics;
using Osmer.Viewer.Models;
using Osmer.Viewer.Scene;
using Osmer.Viewer.Tests.Models;

namespace Osmer.Viewer.Tests.Scene;

public sealed class ShotManagerTests
{
    /// <summary>
    /// Looked up at each use, so a test works with the instance that is current then.
    /// </summary>
    private static ShotManager Shots => ShotManager.instance;

    [Theory]
    [InlineData("Arm Hide Leg Transparent beside")]
    [InlineData("Leg Transparent")]
    [InlineData("multi Arm Rib")]
    [InlineData("multi Arm Rib Hide")]
    [InlineData("+Arm,Leg Rib -Arm undo")]
    [InlineData("")]
    public void A_scene_comes_back_as_it_was(string steps)
    {
        using var body = new PartsFixture();
        body.Do(steps);
        // Turns the body as well, so that its pose has to come back and not only the state of its
        // parts.
        BodyMotion.Turn(body.View.ModelOperatorHandle!.newEntita.Transform, new Vector3(0, 0, -4), 30, 10);
        var (looks, selected, arm) = (body.Looks, body.Selected, body.Place("Arm"));
        // Goes through text, so only what is really written can come back.
        var shot = Json.Write(Shots.SaveShot());

        body.Open(new ViewScene(SceneTable.Find("MODELS")!, "BODY", PPTRkeyMode.CopyPTT));
        // Gives the new view a state of its own, a hidden head and a selected rib, which the
        // snapshot must clear away and not merely add to.
        body.Do("Head_1 Hide Rib");
        Shots.RevertShot(allMarkCompress.Parse(shot)!);

        Assert.Equal((looks, selected), (body.Looks, body.Selected));
        Assert.Equal(0, Vector2.Distance(arm, body.Place("Arm")), 0.01f);
    }

    /// <summary>The body loads bones first and muscles behind the running view, which may take long on a slow disk.</summary>
    [Theory]
    [InlineData("Arm HideOthers")]
    [InlineData("Arm HideOthers beside")]
    [InlineData("Arm TransparentOthers")]
    [InlineData("Head_1 Hide Arm Transparent beside")]
    [InlineData("multi Arm Head_1")]
    public void Parts_that_load_later_come_as_they_were_saved_and_as_they_would_be_had_they_been_there(string steps)
    {
        using var body = new PartsFixture();
        body.Do(steps);
        var pull = body.View.Pull!;
        // The home must be noted before the part is moved, or PutAllBack would have no place to
        // return it to.
        pull.NoteHomes([body.View.CurrentModelData["Head_2"]]);
        body.View.CurrentModelData["Head_2"].Transform.LocalPosition += new Vector3(0, 0.4f, 0.1f);
        var (looks, selected, place) = (body.Looks, body.Selected, body.Place("Head_2"));
        var saved = Json.Write(body.View.SaveShot());

        // Leg and both heads are held back, so the snapshot is restored while only Arm and Rib are
        // there.
        OpenLate();
        var shot = Revert(saved);
        // Somebody who saves now gets all of it too.
        var early = Json.Write(body.View.SaveShot());
        BodyMotion.Turn(body.View.ModelOperatorHandle!.newEntita.Transform, new Vector3(0, 0, -4), 40, 10);
        // Taken before the late parts come and compared afterwards: the list must already name
        // their states.
        var listed = States();
        body.BringLateParts();
        // A part that loads late comes without its selection, so "multi Arm Head_1" gives an
        // unmarked Head_1 here.
        Assert.Equal(looks.Replace("Head_1*", "Head_1"), body.Looks);
        Assert.Equal(States(), listed);
        // With all parts present, going on with the same snapshot brings back the full selection
        // too.
        Shots.RevertShot(Shots.GoOnWith(shot));
        Assert.Equal((looks, selected), (body.Looks, body.Selected));

        // Head_2 goes home first, so that its place afterwards can only come from the early
        // snapshot.
        body.View.Pull!.PutAllBack();
        Revert(early);
        Assert.Equal(looks.Replace("Head_1*", "Head_1"), body.Looks);
        // A hidden Head_2 is left out of the comparison of places.
        if (!looks.Contains("Head_2-"))
        {
            Assert.Equal(0, Vector2.Distance(place, body.Place("Head_2")), 0.1f);
            Assert.Equal(["Head_2"], body.View.Pulled.Keys);
        }
        body.View.Pull.PutAllBack();
        Assert.Equal(0.6f, body.View.CurrentModelData["Head_2"].Transform.LocalPosition.X, 0.001f);

        // The rest is about steps taken by hand before the late parts come; the rows with several
        // selected parts end here.
        if (steps.StartsWith("multi", StringComparison.Ordinal)) return;
        OpenLate();
        // Head_1 is not there yet, so the step that hides it is left out.
        body.Do(steps.Replace("Head_1 Hide", ""));
        body.BringLateParts();
        body.Do("undo undo undo undo");
        // Late parts take on the look that the steps gave to the others, and undo must take it
        // from them as well: no part may stay faded, selected or hidden.
        Assert.DoesNotMatch("[~*-]", body.Looks);

        // What labels are pinned on.
        IEnumerable<string> States() => body.View.StateLists.GetSubmodelListByModelView().Split(',').Order().ToList();

        static allMarkCompress Revert(string saved)
        {
            var shot = allMarkCompress.Parse(saved)!;
            shot.isSpliteMode = true;
            Shots.RevertShot(shot);
            return shot;
        }

        void OpenLate()
        {
            body.Late = ["Leg", "Head_1", "Head_2"];
            body.Open(new ViewScene(SceneTable.Find("MODELS")!, "BODY", PPTRkeyMode.CopyPTT));
        }
    }

    /// <summary>As if a hand had just selected them: a tap beside releases them, and another part takes their place. But it's no step of the user's, so undo leaves it.</summary>
    [Theory]
    [InlineData("Arm", "beside", "")]
    [InlineData("Arm", "Leg", "Leg")]
    [InlineData("Arm", "undo", "Arm")]
    [InlineData("multi Arm Rib", "Rib", "Arm")]
    [InlineData("+Arm,Rib", "Leg", "Leg")]
    [InlineData("Arm HideOthers", "CancelHideOthers", "Arm")]
    [InlineData("Arm TransparentOthers", "CancelTransparentOthers", "Arm")]
    [InlineData("Rib HideOthers", "CancelHideOthers Arm", "Arm")]
    [InlineData("Rib TransparentOthers", "CancelTransparentOthers Arm", "Arm")]
    [InlineData("Arm Transparent", "CancelTransparent", "Arm")]
    [InlineData("+Arm,Rib Transparent", "CancelTransparent", "Arm,Rib")]
    [InlineData("Arm Hide", "CancelHide", "Arm")]
    [InlineData("multi Arm Rib Hide", "CancelHide Rib", "Arm")]
    public void What_a_saved_view_selects_is_selected(string before, string then, string selected)
    {
        using var body = new PartsFixture();
        body.Do(before);
        var (looks, chosen, state) = (body.Looks, body.Selected, State());
        var mark = new MarkerEntity { nounNo = "BODY", markData = Json.Write(body.View.SaveShot()) };

        body.Open(mark);
        Assert.Equal((looks, chosen, state), (body.Looks, body.Selected, State()));
        body.Do(then);
        Assert.Equal(selected, body.Selected);
        // Counts the stars against the names, so that the marks on the body and the list of
        // selected parts cannot drift apart.
        Assert.Equal(selected.Split(',', StringSplitOptions.RemoveEmptyEntries).Length, body.Looks.Count(letter => letter == '*'));
        // After the second group of steps no part may be left faded or hidden.
        Assert.DoesNotMatch("[~-]", body.Looks);

        // The same saved view opened after a reset shows no selection.
        body.Open(new ViewScene(SceneTable.Find("MODELS")!, mark, PPTRkeyMode.CopyPTT) { IsAfterReset = true });
        Assert.DoesNotContain("*", body.Looks);

        string State() => body.View.SelectManager.GetCurrentSelectionInformation() is var selection ? $"{selection!.State} {selection.MultiSelectFlag}" : "";
    }

    [Theory]
    [InlineData("Arm HideOthers", "CancelHideOthers Leg Hide")]
    [InlineData("Arm TransparentOthers", "beside Leg")]
    [InlineData("Arm Transparent", "Leg Transparent")]
    [InlineData("Arm Hide", "CancelHide Leg Hide")]
    [InlineData("multi Arm Rib", "Rib Leg")]
    public void Undo_in_a_saved_view_ends_at_what_it_showed(string before, string then)
    {
        using var body = new PartsFixture();
        body.Do(before);
        body.Open(new MarkerEntity { nounNo = "BODY", markData = Json.Write(body.View.SaveShot()) });
        var opened = (body.Looks, body.Selected);
        body.Do(then);
        // Makes sure that the steps did change something; otherwise the undo below would prove
        // nothing.
        Assert.NotEqual(opened, (body.Looks, body.Selected));
        // Five are more than any row has steps, so undo also runs past the beginning and must stop
        // at the opened view, not at an empty one.
        body.Do("undo undo undo undo undo");
        Assert.Equal(opened, (body.Looks, body.Selected));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void What_a_view_shows_faded_around_comes_back_so_after_a_saved_view_without_it(bool isMark)
    {
        // In this list 2 marks a part that the view shows faded and -1 one that it shows as usual.
        using var body = new PartsFixture("""{"Arm":-1,"Leg":2,"Rib":2,"Head_1":-1,"Head_2":-1}""");
        body.Do("Arm HideOthers");
        // Leg and Rib are hidden at this moment, so their looks alone do not tell that the view
        // has them faded.
        var saved = Json.Write(body.View.SaveShot());
        // Rib comes after the snapshot is restored and must be faded like Leg, which is there from
        // the start.
        body.Late = ["Rib"];
        if (isMark) body.Open(new MarkerEntity { nounNo = "BODY", markData = saved });
        else body.Open(new ViewScene(SceneTable.Find("MODELS")!, "BODY", PPTRkeyMode.CopyPTT));
        if (!isMark) Shots.RevertShot(allMarkCompress.Parse(saved)!);
        body.BringLateParts();
        body.Do("CancelHideOthers");
        Assert.Equal("Arm* Leg~ Rib~ Head_1 Head_2", body.Looks);
    }

    [Fact]
    public void Lessons_slides_and_labels_fade_all_parts_of_a_faded_group()
    {
        using var body = new PartsFixture();
        body.View.SetModelsTrans(["Head_1", "Head_2"], true);
        // Only the two faded parts are listed; the other three are left out. The list below names
        // all five, with 1 for the faded ones.
        Assert.Equal(["Head_1 1,0,0,1", "Head_2 1,0,0,1"], Shots.SavePPTShot().mdatas!.Select(part => $"{part.N} {part.T}"));
        Assert.Equal("Arm:-1,Leg:-1,Rib:-1,Head_1:1,Head_2:1", body.View.StateLists.GetSubmodelListByModelView());
    }

    [Fact]
    public void A_saved_view_looks_the_same_in_its_window_and_lies_wholly_in_another()
    {
        using var body = new PartsFixture(isLandscape: true);
        var (camera, screen) = (Camera.Main(body.World)!, body.World.Screen);
        // The fit to the room is switched on, so that it takes part when the saved view is opened.
        RoomFit.Of(body.World)!.Enabled = true;
        BodyMotion.Turn(body.View.ModelOperatorHandle!.newEntita.Transform, new Vector3(0, 0, -4), 30, 10);
        body.Rest();
        var arm = body.Place("Arm");
        var mark = new MarkerEntity { nounNo = "BODY", markData = Json.Write(body.View.SaveShot()) };

        body.Open(mark);
        body.Rest();
        // In an unchanged window the arm must be within half a unit of where it was.
        Assert.Equal(0, Vector2.Distance(arm, body.Place("Arm")), 0.5f);

        // From a wide window to a narrow, tall one: the saved placing would no longer do, so what
        // counts is that each part lies between the left and right edges.
        screen.Resize(400, 800);
        body.Open(mark);
        body.Rest();
        Assert.All(body.View.CurrentModelData.Keys, name => Assert.InRange(body.Place(name).X, 0, screen.Width));
    }

    [Fact]
    public void A_snapshot_has_only_the_members_that_other_readers_know()
    {
        using var body = new PartsFixture();
        var shot = Json.ParseObject(Json.Write(Shots.SaveShot()))!;
        // Compares names and order exactly, so a member added to or renamed in touch_Params fails
        // here before other readers meet it.
        Assert.Equal(["parent_rot", "parent_pos", "axis_rot", "axis_pos", "axis_scale", "cam_pos"], ((Newtonsoft.Json.Linq.JObject)shot["touch_Params"]!).Properties().Select(member => member.Name));
    }

    /// <summary>
    /// Biceps stands for Head_1 and Head_2, so hiding it leaves Arm and Leg. The second row hides
    /// Leg by its own name as well, and only Arm remains.
    /// </summary>
    [Theory]
    [InlineData("""{"N":"Biceps","T":"0,0,0,0"}""", "Arm Leg")]
    [InlineData("""{"N":"Biceps","T":"0,0,0,0"},{"N":"Leg","T":"0,0,0,0"}""", "Arm")]
    public void The_name_of_a_group_in_a_stored_snapshot_stands_for_its_members(string states, string shown)
    {
        using var bench = new OlderViewBench();
        bench.Open("BODY");
        Shots.RevertShot(allMarkCompress.Parse($$"""{"mdatas":[{{states}}]}""")!);
        Assert.Equal(shown, bench.Shown);
    }

    [Fact]
    public void The_name_of_a_group_in_a_view_stands_for_the_members_that_have_no_state_of_their_own()
    {
        using var bench = new OlderViewBench();
        DBUtils._DBInstance().ExecuteQuery($"update veva_noun set submodelList = {"""{"Biceps":-1,"Arm":-1,"Head_2":0}"""} where nounNo = 'BODY'");
        // Head_2 keeps its own 0, Head_1 takes the -1 of Biceps, and the group's name is gone from
        // the result.
        Assert.Equal("""{"Arm":-1,"Head_2":0,"Head_1":-1}""", SceneManagement.instance.GetNounDBData("BODY")!.submodelList);
    }

    /// <summary>
    /// The same part is selected in both rows; only the source of the click differs. A tap in the
    /// body view brings its levels back, a search does not.
    /// </summary>
    [Theory]
    [InlineData(FunctionID.ModelView_Anatomy, "Arm")]
    [InlineData(FunctionID.SearchFunction, "")]
    public void In_a_turned_window_levels_stand_only_above_what_was_tapped(FunctionID source, string levels)
    {
        using var body = new PartsFixture();
        body.Send(SceneMessageCMD.ModelClick, "Arm", source);
        // The memory is taken while the first view is still up; GoOn applies it after the second
        // one has opened.
        var (memory, shot) = (new ViewMemory(), Shots.SaveShot());
        body.Open(new MarkerEntity { nounNo = "BODY", markData = Json.Write(shot) });
        memory.GoOn();
        Assert.Equal("Arm", body.Selected.Split(' ')[0]);
        // Takes the last update, because the click in the first view may have sent one too.
        Assert.Equal(levels, body.Heard.Last(heard => heard.Command == SceneMessageCMD.TopParentMenuUpdate).Parameter);
    }

    [Fact]
    public void A_view_without_a_scene_comes_back_from_either_form_and_from_its_slot()
    {
        using var bench = new OlderViewBench();
        bench.Open("BODY");
        // An untouched view has no part states to save.
        Assert.Empty(Shots.SaveShot().mdatas!);
        var steps = bench.Content.Viewer.Root.AddComponent<RecordManager>();
        bench.Content.Viewer.Context.Neighbours.Snapshots = Shots;
        // Recorded before a part is hidden or tapped, so that Back at the end has this state to
        // return to.
        steps.SaveRecord();
        bench.Registry.allModelData["Leg"].BecomeHide();
        bench.Tap("Arm");
        var shot = Shots.SaveShot();
        // The slot is filled separately from "shot" and is read again by RecoveryMainSceneShot
        // below.
        Shots.SaveMainSceneShot();
        // Only the two parts that were changed are listed, not the heads.
        Assert.Equal(["Arm 1,1,0,0", "Leg 0,0,0,0"], shot.mdatas!.Select(part => $"{part.N} {part.T}"));

        // The other form, with "name" and "isActive" spelled out. The entry without a name must do
        // no harm. Leg is visible again and Arm is no longer selected, since the snapshot says
        // nothing of them.
        Shots.RevertShot(allMarkCompress.Parse("""{"mdatas":[{"name":"Head_1","isActive":false},{"isActive":true}]}""")!);
        Assert.Equal("Arm Leg", bench.Shown);
        Shots.RevertShot(shot);
        Assert.Equal("Arm* Head_1 Head_2", bench.Shown);
        Assert.Equal(["Arm"], bench.Registry.selection_list);

        // The window is turned meanwhile.
        new ViewMemory().GoOn();
        // Clears the state of the parts, so that what is shown next can only come from the slot.
        bench.Registry.InitModelState();
        Shots.RecoveryMainSceneShot();
        Assert.Equal("Arm* Head_1 Head_2", bench.Shown);
        // The recorded steps outlive the turned window: one step back leads to the untouched view,
        // with Leg shown and Arm not selected.
        steps.Back();
        Assert.Equal("Arm Head_1 Head_2 Leg", bench.Shown);
    }
}
