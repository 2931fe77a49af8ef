/*
 * Opens a body built by PartsFixture and checks how snapshots restore it, how lists of part states
 * are read and changed, and how it fits the screen. xUnit makes a new instance for each test case,
 * so no state passes from one to the next. Results are compared as strings of looks: a bare name
 * is an ordinary part, "~" marks a transparent one, "-" a hidden one and "*" the selected one.
 */
using System.Numerics;
using Osmer.Viewer.Models;
using Osmer.Viewer.Scene;
using Osmer.Viewer.Tests.Models;

namespace Osmer.Viewer.Tests.Scene;

public sealed class AnatomyModelViewTests : IDisposable
{
    /// <summary>
    /// The numbers are starting states: -1 ordinary, 1 transparent, 0 hidden. They give "Arm Leg~
    /// Rib- Head_1 Head_2"; Far has a state as well but does not appear in the looks.
    /// </summary>
    private readonly PartsFixture body = new("""{"Arm":-1,"Leg":1,"Rib":0,"Head_1":-1,"Head_2":-1,"Far":-1}""");

    public void Dispose() => body.Dispose();

    [Fact]
    public void A_view_opened_from_the_snapshot_of_another_looks_the_same()
    {
        body.Do("Arm Transparent Head_1 Hide Leg CancelTransparent beside");
        var transform = body.View.ModelOperatorHandle!.newEntita.Transform;
        BodyMotion.Turn(transform, new Vector3(0, 0, -4), 30, 10);
        transform.LocalScale = new Vector3(1.5f);
        body.View.CurrentModelData["Leg"].Transform.LocalPosition += Vector3.UnitY;
        var (looks, arm, leg) = (body.Looks, body.Place("Arm"), body.Place("Leg"));
        var shot = body.View.SaveShot();
        Assert.Equal("0,0,0,0", shot.mdatas!.Find(part => part.N == "Far")!.T);

        // The bookmark carries backslashes where JSON has double quotes, and the reader has to
        // turn them back. OpenBookmark passes ordinary JSON, so both forms must open.
        body.Open(new MarkerEntity { nounNo = "BODY", markData = Json.Write(shot).Replace('"', '\\') });
        Assert.Equal(looks, body.Looks);
        Assert.Equal(0, Vector2.Distance(arm, body.Place("Arm")) + Vector2.Distance(leg, body.Place("Leg")), 0.01f);
    }

    /// <summary>
    /// The first flag shows the part, the second selects it and the fourth makes it transparent.
    /// Hidden wins over transparent, as "0,1,1,1" gives "Rib*-". Too few flags change nothing: "1"
    /// leaves Rib hidden, as it started.
    /// </summary>
    [Theory]
    [InlineData("1,1,0,1", "Rib*~")]
    [InlineData("1,1,0,0", "Rib*")]
    [InlineData("1,0,0,0", "Rib")]
    [InlineData("0,1,1,1", "Rib*-")]
    [InlineData("1", "Rib-")]
    public void Flags_of_a_snapshot_become_looks(string flags, string look)
    {
        OpenBookmark("Rib", flags);
        Assert.Equal(look, body.Look("Rib"));
        Assert.Equal(look.Contains('*') ? "Rib" : "", body.Selected);
    }

    [Fact]
    public void Courseware_shows_only_what_was_on_the_page()
    {
        // The body has no part Gone, so the bookmark names nothing to show. Play mode hides the
        // parts it does not name, while the default mode leaves them in their starting looks.
        OpenBookmark("Gone", "1,0,0,0", PPTRkeyMode.PPTPlayMode);
        Assert.Equal("Arm- Leg- Rib- Head_1- Head_2-", body.Looks);
        OpenBookmark("Gone", "1,0,0,0");
        Assert.Equal("Arm Leg~ Rib- Head_1 Head_2", body.Looks);
    }

    /// <summary>
    /// Damage can lie in the whole text or in one value: a zero scale, NaN or an infinite position
    /// must not move Arm from its place.
    /// </summary>
    [Theory]
    [InlineData("no snapshot")]
    [InlineData("""{"mdatas":[null,{"N":"Arm","T":"odd"}],"touch_Params":{"axis_scale":{"x":0,"y":1,"z":1}}}""")]
    [InlineData("""{"mdatas":[{"N":"Arm","T":"1,0,0,0","Loc":{"x":"NaN","y":0,"z":0}}],"touch_Params":{"axis_pos":{"x":"Infinity"}}}""")]
    public void A_damaged_bookmark_opens_the_view_as_it_always_is(string data)
    {
        var arm = body.Place("Arm");
        body.Open(new MarkerEntity { nounNo = "BODY", markData = data });
        Assert.Equal(("Arm Leg~ Rib- Head_1 Head_2", arm), (body.Looks, body.Place("Arm")));
    }

    [Fact]
    public void Parts_of_a_view_can_be_shown_by_themselves()
    {
        // A part belongs to the child if its entry has a state, even a hidden one: Rib:0 counts,
        // Leg without a number does not.
        var child = new AnatomyModelView(body.View.Scene, Vector3.Zero, body.View, "Arm:-3,Rib:0,Leg", "ISOLATE", FunctionID.ISO, 0, 0, 0, 0);
        Assert.Equal(["GG"], child.GetEmergencyAsset().Select(item => item.assetName));
        Assert.Equal((true, true, false), (child.IsBelongInModelView("Arm"), child.IsBelongInModelView("Rib"), child.IsBelongInModelView("Leg")));
        Assert.Equal(body.View.GetCameraParam(), child.vevaNoun.camera_params);

        var copies = new AnatomyModelView(body.View.Scene, Vector3.Zero, body.View, true, ["Arm", "Head_1"], "ISOLATE", FunctionID.ISO, 0, 0, 0, 0);
        copies.InstObjctsFromParentModelView();
        copies.SetModelVisible("Arm", false);
        Assert.Equal("Head_1:-1", copies.StateLists.GetSubmodelListByModelView());
        Assert.Equal("Arm", body.Look("Arm"));
    }

    /// <summary>
    /// A change touches just the states it applies to: Display turns 0 into -1 but leaves 1 and -3.
    /// States are also read by name, so "Arm:Hide" becomes "Arm:-3". An empty entry ends the
    /// reading, which is why Leg is missing from the last result.
    /// </summary>
    [Theory]
    [InlineData("Arm:0,Leg:1,Rib:-3", ModelOperatorValue.Display, "Arm:-1,Leg:1,Rib:-3")]
    [InlineData("Arm:0,Leg:1,Rib:-3", ModelOperatorValue.NoHighLight, "Arm:0,Leg:1,Rib:-1")]
    [InlineData("Arm:0,Leg:1,Rib:-3", ModelOperatorValue.Transparet, "Arm:0,Leg:1,Rib:1")]
    [InlineData("Arm:0,Leg:1,Rib:-3", ModelOperatorValue.Hide, "Arm:0,Leg:0,Rib:0")]
    [InlineData("Arm:0,Leg:1", ModelOperatorValue.CannotClickHide, "")]
    [InlineData("Arm:Hide,Leg:odd,Rib,Head_1:0", ModelOperatorValue.HighLight, "Arm:-3")]
    [InlineData("Arm:0,,Leg:0", ModelOperatorValue.Display, "Arm:-1")]
    public void State_lists_change_as_a_whole(string list, ModelOperatorValue change, string result) =>
        Assert.Equal(result, body.View.StateLists.ChangeModelNameStateList(list, change));

    [Fact]
    public void State_lists_bring_parts_into_their_states_up_to_the_first_without_one()
    {
        // Leg has no state and ends the list, so Head_1:0 behind it has no effect.
        body.View.StateLists.DisplayModelNameStateList("Arm:0,Rib:1,Nowhere:0,Leg,Head_1:0");
        Assert.Equal("Arm- Leg~ Rib~ Head_1 Head_2", body.Looks);
        Assert.Equal("Arm:0,Rib:1", body.View.StateLists.GetModelNameStateFromList(["Arm", "Nowhere", "Rib"]));
        // Removal reads on past the empty entry and drops both entries of Arm.
        Assert.Equal("Rib:1", body.View.StateLists.RemoveModelNameStateList("Arm:0,,Rib:1,Arm:1", "Arm"));
    }

    [Theory]
    [InlineData("Arm", true)]
    [InlineData("Arm,Leg", false)]
    [InlineData("Head_1,Head_2", true)]
    [InlineData("Head_1,Arm", false)]
    [InlineData("Head_1,Nowhere", true)]
    public void A_group_counts_as_one_thing(string names, bool isOne) =>
        Assert.Equal(isOne, body.View.isOneSingleModel([.. names.Split(',')]));

    [Fact]
    public void The_body_can_fill_the_screen_and_comes_back_from_the_picture_of_the_device()
    {
        var transform = body.View.ModelOperatorHandle!.newEntita.Transform;
        transform.LocalScale = new Vector3(0.2f);
        body.View.FitToScreen();
        var scale = transform.LocalScale.X;
        body.View.FitToScreen();
        Assert.Equal(scale, transform.LocalScale.X, 0.01f);
        var screen = body.World.Screen;
        Assert.InRange(body.Place("Arm").X, screen.Width * 0.7f, screen.Width);

        // The picture of the device resets depth and scale, so the view has to keep its earlier
        // position to return to it.
        var before = body.View.GetCameraParam();
        body.Send(SceneMessageCMD.IsOpenAR, true);
        Assert.Equal((0, 1), (transform.LocalPosition.Z, transform.LocalScale.X));
        body.Send(SceneMessageCMD.IsOpenAR, false);
        Assert.Equal(before, body.View.GetCameraParam());
    }

    /// <summary>
    /// Saves the current position along with the flags, so that opening the bookmark does not move
    /// the body.
    /// </summary>
    private void OpenBookmark(string part, string flags, PPTRkeyMode mode = PPTRkeyMode.CopyPTT)
    {
        var mark = new allMarkCompress { touch_Params = body.View.GetModelPosition(), mdatas = [new modelState { N = part, T = flags }] };
        body.Open(new MarkerEntity { nounNo = "BODY", markData = Json.Write(mark) }, mode);
    }
}
