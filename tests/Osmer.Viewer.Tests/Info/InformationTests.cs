/*
 * Plays a person's use of the information panel and compares what is shown, selected, drawn and
 * told to the host. Most tests open an InformationBench of their own, act through taps, clicks or
 * commands, and compare its strings; the rules for side names and for broken titles are tested by
 * direct calls. In the string Looks, a part's name is followed by * when it is selected, - when it
 * is hidden and ~ when it is faded. Tests of host messages read Told once before the action, which
 * discards what came earlier.
 */
using Osmer.Information;
using Osmer.Ui;
using Osmer.Viewer.Models;
using Osmer.Viewer.Scene;
using Osmer.Viewer.Tests.Data;

namespace Osmer.Viewer.Tests.Info;

public sealed class InformationTests
{
    /// <summary>
    /// Captions of the operation buttons in the order in which the panel shows them. The last one,
    /// the button "multi", switches to the selection of several parts.
    /// </summary>
    private const string Operations = "隐藏|隐藏其他|透明|透明其他|单独显示|多选";

    [Fact]
    public void A_tap_shows_names_tabs_and_the_first_text_in_the_language_of_the_moment()
    {
        using var bench = new InformationBench();
        Assert.DoesNotContain("隐藏", bench.Texts);
        bench.Tap("Leg");
        // The first tab opens by itself, so the description 'thigh' follows the titles without a
        // click. The titles 位置 and 功能 come from the two contents that the bench relates to 'Leg'.
        Assert.StartsWith($"股骨|Femur|{Operations}|简介|位置|功能|thigh|", bench.Texts);
        bench.Click("位置");
        Assert.Contains("|in the thigh|", bench.Texts);

        bench.Tap("Arm");
        // 'Arm' has a description but no related contents, which leaves it one tab.
        Assert.StartsWith($"肱骨|Humerus|{Operations}|简介|upper arm|", bench.Texts);
        MultiLanguageSystem.Instance.SetLanguage("en");
        // No new tap is needed: the open panel changes its language, puts the English name first
        // and takes title and text from the second database.
        Assert.StartsWith("Humerus|肱骨|Hide|Hide others|Fade|Fade others|Isolate|Select more|Overview|The upper arm|", bench.Texts);
        bench.Tap(null);
        Assert.DoesNotContain("Humerus", bench.Texts);
    }

    [Fact]
    public void The_tabs_of_a_view_outlast_its_reset_for_no_tap_would_bring_them_back()
    {
        using var bench = new InformationBench();
        var panel = bench.Body.View.Functions.OfType<ModelMessageFunction>().Single();
        // The tabs are opened by calls, PreSetSceneMenu before ShowSceneMenu, and not by a tap on
        // 'Leg'.
        panel.PreSetSceneMenu("Leg", "", ModeChooseType.SimpleAllMenu);
        panel.ShowSceneMenu("Leg", "");
        bench.Send(FunctionID.All, SceneMessageCMD.Reset);
        Assert.Contains("thigh", bench.Texts);
    }

    [Theory]
    [InlineData("Limbs")]
    // People speak of some groups that the layer tree lacks.
    [InlineData("")]
    public void Parts_that_are_a_structure_together_are_told_by_its_name(string levelInTree)
    {
        using var bench = new InformationBench();
        // Pairs the first database with the Chinese name of the group and the second with the
        // English one.
        foreach (var (database, name) in bench.Body.Databases.Zip(["四肢", "Limbs"]))
        {
            // The list 'Leg,Arm' makes the two parts a group in both cases. With an empty
            // layer_parent_name it is the sole link, since the parts themselves then name no
            // parent.
            SampleContent.Run(database, $"""
                create table res_model_parent (id, name, ch_name, en_name, description, parent_name, sort, load_model_list);
                insert into res_model_parent (name, ch_name, en_name, description, parent_name, load_model_list) values ('Limbs', '{name}', 'Limbs', '', '', 'Leg,Arm');
                update veva_submodel set layer_parent_name = '{levelInTree}' where sm_name in ('Leg', 'Arm');
                """);
        }

        // Stands between the writing of the rows and the selection, because the bench opened the
        // body before this table existed.
        DefinedManager.Reset();
        bench.Body.Do("+Leg,Arm");
        bench.Body.Rest();
        Assert.StartsWith("四肢|Limbs|", bench.Texts);
        MultiLanguageSystem.Instance.SetLanguage("en");
        Assert.StartsWith("Limbs|", bench.Texts);
    }

    [Fact]
    public void The_sheet_opens_with_its_text_keeps_its_height_and_folds_with_a_second_tap_on_a_tab()
    {
        using var bench = new InformationBench(isLandscape: false);
        // Before any tap the sheet already shows a text that begins with "body".
        Assert.StartsWith("body", bench.Texts);
        bench.Tap("Leg");
        Assert.Contains("|thigh", bench.Texts);
        var ui = UiSystem.Of(bench.Body.World);
        // The height of the sheet is the distance from its top to the lower edge, in units of the
        // user interface. It must still be 800 after a change of tab.
        Assert.Equal(800, ui.Size.Y - ui.Room.Docked.Top, 0.1);
        bench.Click("位置");
        Assert.Equal(800, ui.Size.Y - ui.Room.Docked.Top, 0.1);
        // The same tab again: this folds the sheet instead of opening the text anew.
        bench.Click("位置");
        Assert.DoesNotContain("thigh", bench.Texts);
        bench.Tap(null);
        // Reading discards what the taps have told, so the comparison below sees the help message
        // alone.
        _ = bench.Told;
        bench.Click("Help");
        Assert.Equal("""showHelp{"value":""}""", bench.Told);
    }

    [Fact]
    public void The_picture_moves_up_from_under_the_sheet_and_the_body_stays()
    {
        using var bench = new InformationBench(isLandscape: false);
        var (camera, leg) = (Camera.Main(bench.Body.World)!, bench.Body.View.GetModelByName("Leg")!.Transform);
        RoomFit.Of(bench.Body.World)!.Enabled = true;
        // Lets the framing come to rest after RoomFit is switched on; otherwise the value kept in
        // "before" could still change by itself.
        bench.Body.Scenes.Viewer.Frames(70);
        var before = camera.Framing;
        // Puts the leg 300 pixels above the lower edge. The sheet reaches up to 800 / 1.5, about
        // 533, so the leg starts out covered by it.
        leg.Position = camera.ScreenToWorld(camera.WorldToScreen(leg.Position) with { Y = 300 });
        var place = leg.Position;
        bench.Tap("Leg");
        // Projects the old place of the leg: it must now appear between the top of the sheet and
        // the top of the window. As the leg has kept its position, the camera alone has changed.
        Assert.InRange(camera.WorldToScreen(place).Y, 800 / 1.5f, 1280);
        Assert.Equal(place, leg.Position);

        bench.Body.World.Input.KeyDown(Key.Escape);
        bench.Body.Rest();
        // Escape releases the part, and the framing returns to exactly its former value.
        Assert.Equal(("", before), (bench.Body.Selected, camera.Framing));
    }

    [Fact]
    public void The_picture_moves_aside_from_under_the_column_and_stays_there_for_the_next_part()
    {
        using var bench = new InformationBench();
        var camera = Camera.Main(bench.Body.World)!;
        RoomFit.Of(bench.Body.World)!.Enabled = true;
        bench.Body.Scenes.Viewer.Frames(70);
        // Kept to prove that the camera returns here once nothing is selected.
        var before = camera.Framing;
        // A body that a hand has enlarged goes beyond the window at both sides, so it can't move aside as a whole.
        foreach (var (part, x) in new[] { ("Leg", 100), ("Rib", 640), ("Arm", 1275) })
        {
            // Spreads three parts over the width of 1280: one under the column at the left, one in
            // the middle, one close to the right edge.
            var place = bench.Body.View.GetModelByName(part)!.Transform;
            place.Position = camera.ScreenToWorld(camera.WorldToScreen(place.Position) with { X = x, Y = 360 });
        }

        bench.Tap("Leg");
        var column = UiSystem.Of(bench.Body.World) is var ui ? ui.ToScreen(ui.Room.Docked).X : 0;
        // The docked area turned into pixels gives the width of the column, and the leg must stand
        // to the right of it.
        Assert.InRange(column, 150, 400);
        Assert.InRange(ScreenX("Leg"), column, 1280);
        var aside = camera.Framing;
        bench.Tap("Rib");
        // 'Rib' at 640 is clear of the column, yet the picture must not jump back between two
        // selections.
        Assert.Equal(aside, camera.Framing);
        bench.Tap(null);
        Assert.Equal(before, camera.Framing);

        // By itself the middle part would need no room.
        bench.Body.Do("undo");
        bench.Body.Rest();
        // Undo restores the framing together with the selection. Worked out anew for 'Rib' alone,
        // the framing would be the one without a shift.
        Assert.Equal(("Rib", aside), (bench.Body.Selected, camera.Framing));
        bench.Body.Do("redo");
        bench.Body.Rest();
        Assert.Equal(("", before), (bench.Body.Selected, camera.Framing));

        // Measures with the framing of the moment, so it has to be called after the tap.
        float ScreenX(string part) => camera.WorldToScreen(bench.Body.View.GetModelByName(part)!.Transform.Position).X;
    }

    /// <summary>
    /// The side is read from a whole segment, L or R, of the model name, which may be followed by a
    /// number as in SanJiaoJi_R_01. The L that begins LeiGu is no side. A name that already tells
    /// its side, such as "Left lung", gets no second one, and the addition is in the language of
    /// the name.
    /// </summary>
    [Theory]
    [InlineData("股骨", "GuGu_L", "股骨（左）")]
    [InlineData("Deltoid", "SanJiaoJi_R_01", "Deltoid (right)")]
    [InlineData("Left lung", "Fei_L", "Left lung")]
    [InlineData("肋骨", "Xiong_LeiGu", "肋骨")]
    public void One_of_a_pair_has_its_side_behind_its_name(string name, string model, string shown) => Assert.Equal(shown, SideNames.WithSide(name, model));

    /// <summary>
    /// Two models are a pair if they differ in the side segment and in nothing else. Another bone
    /// is no partner, nor is the model itself.
    /// </summary>
    [Theory]
    [InlineData("GuGu_L", "GuGu_R", true)]
    [InlineData("SanJiaoJi_R_01", "SanJiaoJi_L_01", true)]
    [InlineData("GuGu_L", "JingGu_R", false)]
    [InlineData("GuGu_L", "GuGu_L", false)]
    public void Left_and_right_are_a_pair(string model, string other, bool arePair) => Assert.Equal(arePair, SideNames.ArePair(model, other));

    /// <summary>
    /// With a limit of 6, the title of seven characters is split after the third, 7 / 2 rounded
    /// down, while the one of six stays whole. The English title has 18 characters and is left
    /// alone.
    /// </summary>
    [Theory]
    [InlineData("Greater trochanter", "Greater trochanter")]
    [InlineData("股骨大转子后缘", "股骨大\n转子后缘")]
    [InlineData("股骨大转子缘", "股骨大转子缘")]
    public void Only_long_Chinese_titles_are_broken(string title, string shown) => Assert.Equal(shown, ContentLists.TextChangeLine(title, 6));

    [Fact]
    public void The_speaker_reads_the_introduction_without_its_markup()
    {
        using var bench = new InformationBench();
        // The marks [muted] and [-] must vanish from the speech, which leaves "a bone".
        SampleContent.Run(bench.Body.Databases[0], "update veva_submodel set sm_description = '[muted]a[-] bone' where sm_name = 'Leg'");
        bench.Tap("Leg");
        // Another tab is open when the speaker is pressed, and still the introduction is read.
        bench.Click("位置");
        _ = bench.Told;
        bench.Click("audioBtn");
        // The speech consists of the Chinese name, the English name and the introduction, joined
        // by # and then encoded by ToSixteen.
        Assert.Contains(Osmer_DirFiles.ToSixteen("股骨#Femur#a bone")!, bench.Told);
    }

    [Fact]
    public void The_size_of_the_texts_stays_in_other_views_and_languages()
    {
        using var bench = new InformationBench();
        MultiLanguageSystem.Instance.SetLanguage("en");
        bench.Tap("Arm");
        bench.Click("L");
        MultiLanguageSystem.Instance.SetLanguage("cn");
        bench.OpenAgain();
        bench.Tap("Arm");
        // Selected lists names and not captions: the size chosen as "L" appears as 52. It has
        // outlasted a change of language and a new opening of the view.
        Assert.EndsWith(" 52", bench.Selected);
    }

    /// <summary>
    /// The first two cases hide, the last two fade. The star stays at 'Leg' throughout, since an
    /// operation does not release the selection.
    /// </summary>
    [Theory]
    [InlineData("hide", "Arm Leg*- Rib Head_1 Head_2")]
    [InlineData("hideOther", "Arm- Leg* Rib- Head_1- Head_2-")]
    [InlineData("fade", "Arm Leg*~ Rib Head_1 Head_2")]
    [InlineData("fadeOther", "Arm~ Leg* Rib~ Head_1~ Head_2~")]
    public void A_second_tap_on_an_operation_takes_it_back(string button, string looks)
    {
        using var bench = new InformationBench();
        bench.Tap("Leg");
        bench.Click(button);
        Assert.Equal(looks, bench.Body.Looks);
        bench.Click(button);
        Assert.Equal("Arm Leg* Rib Head_1 Head_2", bench.Body.Looks);
    }

    [Fact]
    public void The_buttons_show_what_was_done_to_the_selection()
    {
        using var bench = new InformationBench();
        bench.Tap("Leg");
        bench.Click("fadeOther");
        bench.Click("hide");
        // Both operations are in force at this point, and the button of the later one is shown as
        // on.
        Assert.Equal("hide", Operation());
        Send(SceneMessageCMD.ExecuteUndoCmd);
        // With the hiding undone, the earlier operation shows again.
        Assert.Equal("fadeOther", Operation());
        // The second tap of a double one does nothing.
        bench.Click("hide", times: 2);
        // If the second press counted, it would take the hiding back, and the leg would be without
        // its minus.
        Assert.Equal(("hide", "Arm Leg*- Rib Head_1 Head_2"), (Operation(), bench.Body.Looks));

        string Operation() => bench.Selected.Split(' ')[0];
        void Send(SceneMessageCMD command) => bench.Send(FunctionID.Record, command);
    }

    /// <summary>
    /// Pressing hide or hideOther twice cancels it and leaves the fading from before. The last case
    /// fades by a command instead of the button, then releases 'Leg' by a click on its name in the
    /// list.
    /// </summary>
    [Theory]
    [InlineData("Leg", "fade hide hide")]
    [InlineData("Leg", "fade hideOther hideOther")]
    [InlineData("multi Leg Arm", "fade hide hide")]
    [InlineData("Arm Transparent Leg multi Arm", "股骨")]
    public void What_is_still_faded_becomes_solid_with_one_tap(string selection, string buttons)
    {
        using var bench = new InformationBench();
        bench.Body.Do(selection);
        foreach (var button in buttons.Split(' ')) bench.Click(button);
        // Makes sure that the button is on. Were it off, the tap below would fade the part instead
        // of making it solid.
        Assert.StartsWith("fade", bench.Selected);
        bench.Click("fade");
        Assert.DoesNotContain("~", bench.Body.Looks);
        Assert.DoesNotContain("fade", bench.Selected);
    }

    [Fact]
    public void Several_structures_are_listed_and_released_by_a_tap()
    {
        using var bench = new InformationBench();
        bench.Tap("Leg");
        bench.Click("multi");
        bench.Tap("Arm");
        // With two parts selected, their names take the place of the tabs and texts.
        Assert.EndsWith($"{Operations}|股骨|肱骨", bench.Texts);
        MultiLanguageSystem.Instance.SetLanguage("en");
        // The bench writes an English row for 'Arm' and none for 'Leg', so one name is listed.
        Assert.EndsWith("|Select more|Humerus", bench.Texts);
        MultiLanguageSystem.Instance.SetLanguage("cn");
        bench.Click("肱骨");
        // A single part left over still appears as a list, because the mode for several is still
        // on.
        Assert.EndsWith($"{Operations}|股骨", bench.Texts);
        Assert.Equal("Arm Leg* Rib Head_1 Head_2", bench.Body.Looks);
        bench.Click("multi");
        // Leaving that mode with one part selected brings its names and tabs back.
        Assert.StartsWith("股骨|Femur|", bench.Texts);

        // A menu may have selected several at once.
        bench.Body.Do("+Leg,Arm");
        bench.Click("multi");
        // Here the two parts were selected before the mode was switched on, and the list must
        // still be filled.
        Assert.EndsWith($"{Operations}|股骨|肱骨", bench.Texts);
    }

    [Fact]
    public void A_structure_is_released_by_its_name_where_the_view_puts_a_prefix_before_its_part()
    {
        using var bench = new InformationBench();
        var parts = bench.Body.View.CurrentModelData;
        // Enters the same part under a second key and renames its entity, so the selection says
        // "Yoga_Arm" while the contents are filed under 'Arm'.
        parts["Yoga_Arm"] = parts["Arm"];
        parts["Arm"].Entity.Name = "Yoga_Arm";
        bench.Tap("Arm");
        bench.Click("multi");
        Assert.Equal("Yoga_Arm", bench.Body.Selected);
        bench.Click("肱骨");
        // The click on the name has to find its way back to the prefixed part; otherwise the part
        // would stay selected.
        Assert.Equal("", bench.Body.Selected);
    }

    [Fact]
    public void The_list_and_its_button_go_back_with_the_selection()
    {
        using var bench = new InformationBench();
        bench.Tap("Leg");
        bench.Click("multi");
        bench.Tap("Head_1");
        bench.Click("Head_1");
        bench.Tap("Arm");
        Assert.EndsWith("|股骨|肱骨", bench.Texts);
        // The last step was the tap on 'Arm', so one undo leaves 'Leg' alone in the list.
        bench.Send(FunctionID.Record, SceneMessageCMD.ExecuteUndoCmd);
        Assert.Equal("Arm Leg* Rib Head_1 Head_2", bench.Body.Looks);
        Assert.EndsWith($"{Operations}|股骨", bench.Texts);
        // Three more steps: the release of 'Head_1', its selection and the press of "multi". After
        // them the button must be off.
        for (var i = 0; i < 3; i++) bench.Send(FunctionID.Record, SceneMessageCMD.ExecuteUndoCmd);
        Assert.DoesNotContain("multi", bench.Selected);
        bench.Send(FunctionID.Record, SceneMessageCMD.ExecuteRedoCmd);
        // One redo repeats the earliest of the steps taken back, the press of "multi".
        Assert.Contains("multi", bench.Selected);
    }

    [Fact]
    public void Nothing_of_the_last_structure_is_shown_or_read_aloud_with_the_next()
    {
        using var bench = new InformationBench();
        // Leaves no classification 190, the one introductions stand under, so that no introduction
        // tab can replace the text of the part before.
        SampleContent.Run(bench.Body.Databases[0], "update res_classify set res_fy_id = 191 where res_fy_id = 190");
        bench.Tap("Leg");
        bench.Click("位置");
        // 'Rib' comes first because it has no names or contents that could overwrite those of
        // 'Leg'.
        foreach (var part in new[] { "Rib", "Arm" })
        {
            bench.Tap(part);
            _ = bench.Told;
            bench.Click("audioBtn");
            Assert.DoesNotContain("thigh", bench.Texts);
            // For 'Rib' the three fields are empty, which gives "##". For 'Arm' both names are
            // there, but its description is missing with the classification gone.
            Assert.Equal($$"""fayin{"content":"{{Osmer_DirFiles.ToSixteen(part == "Arm" ? "肱骨#Humerus#" : "##")}}"}""", bench.Told);
        }
    }

    [Fact]
    public void A_video_is_played_by_the_host_and_what_is_still_to_come_is_told()
    {
        using var bench = new InformationBench();
        bench.Tap("Leg");
        _ = bench.Told;
        bench.Click("功能");
        // Opening the tab tells the host two things in this order: a bare event name, then the
        // video with its address and the title 'Walking' from the related content.
        Assert.Equal("""num_vexa_rn_menu_veva_gongneng videoUrl{"videoUrl":"http://v/1","title":"Walking"}""", bench.Told);
    }
}
