/*
 * Drives a fixture body of five parts through taps, menu commands, undo and redo, and compares a
 * one-line picture of the parts with the expected one. In that picture "*" marks a selected part,
 * "-" a hidden one and "~" a see-through one. Fixed step strings cover single cases, and two
 * seeded random walks cover their combinations: one records states to check undo and redo against,
 * the other checks that a tap leaves the hidden parts as they were. The walks ask IsOffered which
 * steps a user could take at that moment.
 */
using Osmer.Ui;
using Osmer.Viewer.Models;
using Osmer.Viewer.Scene;

namespace Osmer.Viewer.Tests.Models;

public sealed class SelectionTests : IDisposable
{
    /// <summary>
    /// The number given for a part sets how it starts: -1 shown, 0 hidden, which is why Rib carries
    /// "-" in the expected looks, and 1 see-through. The field can't be readonly, because
    /// BeginWithFadedRib swaps the fixture.
    /// </summary>
    private PartsFixture body = new("""{"Arm":-1,"Leg":-1,"Rib":0,"Head_1":-1,"Head_2":-1}""");

    public void Dispose() => body.Dispose();

    [Fact]
    public void A_tap_lights_a_part_and_tells_the_host_and_a_tap_beside_it_clears_it()
    {
        // Drops what opening the body sent, so that the single message asserted below can only
        // come from the tap.
        body.Host.Messages.Clear();
        body.Tap("Leg");
        Assert.Equal("Arm Leg* Rib- Head_1 Head_2", body.Looks);
        var told = Assert.Single(body.Host.Messages);
        Assert.Equal("model", (string?)told["name"]);
        Assert.Equal("""{"ModelName":"Leg","English":"Femur","Chinese":"80A1_9AA8"}""", Json.Write(told["data"]));
        Assert.Contains((SceneMessageCMD.TopParentMenuUpdate, "Leg"), body.Heard);

        body.Rest();
        body.Heard.Clear();
        body.Tap(null);
        Assert.Equal("Arm Leg Rib- Head_1 Head_2", body.Looks);
        // The host's messages were not cleared again, so one message still means that the tap
        // beside the body told the host nothing.
        Assert.Single(body.Host.Messages);
        Assert.Contains((SceneMessageCMD.SingleSelectModelRMUpdate, null), body.Heard);
    }

    /// <summary>
    /// A part name is a tap, "beside" a tap on nothing, and "+" or "-" before names shows and
    /// selects or hides those parts from outside. In "Arm Leg undo undo Head_1 redo" the new tap
    /// after two undos discards what could be redone, so Head_1 stays selected. Head_1 and Head_2
    /// are hidden and kept together: "Head_1 Hide" hides both, and "Head_1 HideOthers" leaves both
    /// visible, though the star is on Head_1 alone.
    /// </summary>
    [Theory]
    [InlineData("Arm Leg", "Arm Leg* Rib- Head_1 Head_2")]
    [InlineData("Arm Leg undo undo redo", "Arm* Leg Rib- Head_1 Head_2")]
    [InlineData("Arm Leg undo undo Head_1 redo", "Arm Leg Rib- Head_1* Head_2")]
    [InlineData("Leg Nowhere", "Arm Leg* Rib- Head_1 Head_2")]
    [InlineData("Arm HideOthers", "Arm* Leg- Rib- Head_1- Head_2-")]
    [InlineData("Arm HideOthers undo", "Arm* Leg Rib- Head_1 Head_2")]
    [InlineData("Arm HideOthers beside", "Arm Leg- Rib- Head_1- Head_2-")]
    [InlineData("Arm TransparentOthers beside", "Arm Leg Rib- Head_1 Head_2")]
    [InlineData("Arm Transparent Leg", "Arm~ Leg* Rib- Head_1 Head_2")]
    [InlineData("Arm Transparent Leg Arm CancelTransparent", "Arm* Leg Rib- Head_1 Head_2")]
    [InlineData("Head_1 Hide", "Arm Leg Rib- Head_1*- Head_2-")]
    [InlineData("Head_1 HideOthers", "Arm- Leg- Rib- Head_1* Head_2")]
    [InlineData("Arm -Head_1 TransparentOthers", "Arm* Leg~ Rib- Head_1- Head_2-")]
    [InlineData("Arm -Head_1 HideOthers CancelHideOthers", "Arm* Leg Rib- Head_1- Head_2-")]
    [InlineData("Arm Hide +Arm", "Arm* Leg Rib- Head_1 Head_2")]
    [InlineData("multi Arm Leg Head_1 Leg", "Arm* Leg Rib- Head_1* Head_2")]
    [InlineData("multi Arm Leg beside", "Arm* Leg* Rib- Head_1 Head_2")]
    [InlineData("multi Arm Leg HideOthers +Rib", "Arm* Leg* Rib* Head_1- Head_2-")]
    [InlineData("multi Arm Leg Head_1 single", "Arm Leg Rib- Head_1 Head_2")]
    [InlineData("multi Arm single Leg", "Arm Leg* Rib- Head_1 Head_2")]
    [InlineData("Arm multi undo redo Leg", "Arm* Leg* Rib- Head_1 Head_2")]
    [InlineData("Leg +Rib,Arm,Nowhere", "Arm* Leg Rib* Head_1 Head_2")]
    [InlineData("Leg +Rib,Arm undo", "Arm Leg* Rib- Head_1 Head_2")]
    [InlineData("Leg +Rib,Arm undo redo", "Arm* Leg Rib* Head_1 Head_2")]
    public void Steps_leave_the_parts_as_expected(string steps, string looks)
    {
        body.Do(steps);
        Assert.Equal(looks, body.Looks);
    }

    /// <summary>
    /// The presence of the NoModel page is the sign that the user was told. The world is read from
    /// the fixture at each call.
    /// </summary>
    private bool IsTold() => UiSystem.Of(body.World).Pages.GetChild("NoModel") is not null;

    [Fact]
    public void The_user_is_told_when_nothing_of_a_view_has_come()
    {
        // Naming all five parts as late opens the view without one of them, and the notice must
        // not come while they are still awaited. It is expected after the list is emptied,
        // BringLateParts has run and the body has rested.
        body.Late = ["Arm", "Leg", "Rib", "Head_1", "Head_2"];
        body.Open(new ViewScene(SceneTable.Find("MODELS")!, "BODY", PPTRkeyMode.CopyPTT));
        Assert.False(IsTold());
        body.Late = [];
        body.BringLateParts();
        body.Rest();
        Assert.True(IsTold());
    }

    [Fact]
    public void The_user_is_told_when_nothing_is_left_to_see()
    {
        // Rib is hidden from the start and Head_2 goes with Head_1, so hiding these three leaves
        // nothing visible.
        body.Do("multi Arm Leg Head_1");
        Assert.False(IsTold());
        body.Do("Hide");
        Assert.True(IsTold());
        // Closing the view must take the notice away, and opening it must bring it back because
        // the parts are still hidden. The undo then shows parts again, which ends the reason for
        // it.
        body.View.Close();
        Assert.False(IsTold());
        body.View.Open();
        Assert.True(IsTold());
        body.Do("undo");
        Assert.False(IsTold());
    }

    /// <summary>
    /// Rib starts see-through here. Ending a mode takes off the fading which that mode put on:
    /// after "Arm TransparentOthers CancelTransparentOthers" Leg is solid again but Rib keeps its
    /// "~". With Rib selected alone, CancelTransparent clears its first fading too, while with Arm
    /// selected beside it, only Arm turns solid.
    /// </summary>
    [Theory]
    [InlineData("Arm TransparentOthers CancelTransparentOthers", "Arm* Leg Rib~ Head_1 Head_2")]
    [InlineData("Arm TransparentOthers Leg", "Arm Leg* Rib~ Head_1 Head_2")]
    [InlineData("Rib", "Arm Leg Rib*~ Head_1 Head_2")]
    [InlineData("Rib CancelTransparent", "Arm Leg Rib* Head_1 Head_2")]
    [InlineData("Rib multi Arm", "Arm* Leg Rib*~ Head_1 Head_2")]
    [InlineData("multi Rib Arm Transparent CancelTransparent", "Arm* Leg Rib*~ Head_1 Head_2")]
    [InlineData("Leg Transparent TransparentOthers", "Arm~ Leg*~ Rib~ Head_1~ Head_2~")]
    [InlineData("Leg Transparent TransparentOthers CancelTransparentOthers", "Arm Leg*~ Rib~ Head_1 Head_2")]
    [InlineData("Leg Transparent HideOthers CancelHideOthers CancelTransparent", "Arm Leg* Rib~ Head_1 Head_2")]
    public void What_is_see_through_stays_so(string steps, string looks)
    {
        // This has to come before the steps, since it replaces the body they act on.
        BeginWithFadedRib();
        body.Do(steps);
        Assert.Equal(looks, body.Looks);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Whatever_is_done_can_be_undone_and_redone_step_by_step(bool isRibFaded)
    {
        if (isRibFaded) BeginWithFadedRib();
        string[] steps =
        [
            "Arm", "Leg", "Head_1", "+Rib", "+Leg,Rib", "+Head_2", "beside", "multi", "single",
            "Hide", "CancelHide", "HideOthers", "CancelHideOthers", "Transparent", "CancelTransparent", "TransparentOthers", "CancelTransparentOthers",
        ];
        // The fixed seed gives the same walks at each run, so a failure can be repeated.
        var random = new Random(7);
        for (var run = 0; run < 600; run++)
        {
            // The parts are reset first and the record of steps after them, so that a walk begins
            // its own history.
            body.Send(SceneMessageCMD.Reset);
            body.View.SendMessageInModelView(body.View.Id, FunctionID.Record, SceneMessageCMD.Reset);
            var done = new List<string>();
            var states = new List<string> { State() };
            for (var i = 0; i < 6; i++)
            {
                var step = steps[random.Next(steps.Length)];
                // A step that isn't offered still uses up one of the six turns, so a walk may be
                // shorter than six steps.
                if (!IsOffered(step)) continue;
                body.Do(step);
                done.Add(step);
                // A step that changes nothing adds no state, and so must leave no undo step
                // either. Otherwise the undos below would fall out of line with the list.
                if (State() != states[^1]) states.Add(State());
            }

            // With states S0, S1 and S2 the undos must give S1 and S0, and the redos S1 and S2.
            for (var i = states.Count - 2; i >= 0; i--) Check("undo", i);
            for (var i = 1; i < states.Count; i++) Check("redo", i);

            // The failure text lists the steps of the walk, so they can be copied into a fixed
            // case.
            void Check(string step, int index)
            {
                body.Do(step);
                Assert.True(State() == states[index], $"{string.Join(' ', done)}: {step} to {index} gives {State()} instead of {states[index]}");
            }
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Whatever_was_done_before_a_tap_brings_no_hidden_part_back(bool isRibFaded)
    {
        if (isRibFaded) BeginWithFadedRib();
        string[] steps =
        [
            "Arm", "Leg", "Head_1", "Rib", "-Head_1", "-Leg,Rib", "beside", "multi", "single",
            "Hide", "CancelHide", "HideOthers", "CancelHideOthers", "Transparent", "CancelTransparent", "TransparentOthers", "CancelTransparentOthers",
        ];
        var random = new Random(11);
        for (var run = 0; run < 600; run++)
        {
            body.Send(SceneMessageCMD.Reset);
            var done = new List<string>();
            for (var i = 0; i < 8; i++)
            {
                var step = steps[random.Next(steps.Length)];
                // Steps with "-" come from outside the menu and skip IsOffered, which has no
                // branch for them and would look up "-Head_1" as a part name.
                if (step[0] != '-' && !IsOffered(step)) continue;
                var isTap = step == "beside" || body.View.CurrentModelData.ContainsKey(step);
                // The hidden parts and the multi flag are read before the step, because the step
                // may change both. A tap in multi mode is carried out but not checked.
                var hidden = Hidden();
                var isMulti = body.View.SelectManager.GetCurrentSelectionInformation()!.MultiSelectFlag;
                body.Do(step);
                done.Add(step);
                if (isTap && !isMulti) Assert.True(hidden.SequenceEqual(Hidden()), $"{string.Join(' ', done)}: {body.Looks}");
            }
        }

        // The names are copied into a list at once; a lazy query would be run after the step and
        // compare the new state with itself. SequenceEqual also relies on the dictionary giving
        // its parts in the same order both times.
        List<string> Hidden() => [.. body.View.CurrentModelData.Where(part => !part.Value.isActive).Select(part => part.Key)];
    }

    /// <summary>
    /// Releases the first fixture before the second is made, and Dispose later releases the second.
    /// What was done to the body before this call is lost.
    /// </summary>
    private void BeginWithFadedRib()
    {
        body.Dispose();
        body = new("""{"Arm":-1,"Leg":-1,"Rib":1,"Head_1":-1,"Head_2":-1}""");
    }

    /// <summary>
    /// Looks alone can't tell some states apart: switching to multi with nothing selected changes
    /// no part, yet it can be undone. So the selected names, the mode and the multi flag are part
    /// of the text.
    /// </summary>
    private string State()
    {
        var selection = body.View.SelectManager.GetCurrentSelectionInformation()!;
        return $"{body.Looks} [{body.Selected}] {selection.State} {selection.MultiSelectFlag}";
    }

    /// <summary>Whether a user can do the step now: hidden parts can't be tapped, and a menu offers to end just what is on.</summary>
    private bool IsOffered(string step)
    {
        var selection = body.View.SelectManager.GetCurrentSelectionInformation()!;
        // The switch on offer is the one that changes the flag: "multi" while it is false,
        // "single" while it is true.
        if (step is "multi" or "single") return selection.MultiSelectFlag == (step == "single");
        if (step == "beside") return true;
        // In multi mode adding needs at least one named part that isn't selected yet, so
        // "+Leg,Rib" is refused when both are. In single mode it is open at any time.
        if (step[0] == '+') return !selection.MultiSelectFlag || !step[1..].Split(',').All(selection.SelectionModelNameList.Contains);
        // A word that is no OsmerSelectType is taken for a part name, and a part must be visible
        // to be tapped.
        if (!Enum.TryParse<OsmerSelectType>(step, out _)) return body.View.CurrentModelData[step].isActive;
        // "Hide" and "CancelHide" both become "AlwaysHide", which is compared with the name of the
        // current state. With something selected, "Hide" is offered while that state is off and
        // "CancelHide" while it is on.
        var isOn = $"Always{step.Replace("Cancel", "")}" == selection.State.ToString();
        return selection.SelectionModelNameList.Count > 0 && isOn == step.StartsWith("Cancel", StringComparison.Ordinal);
    }
}
