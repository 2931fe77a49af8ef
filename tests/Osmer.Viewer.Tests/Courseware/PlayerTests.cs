/*
 * Checks how a deck is found, read, played and left. Most tests build pages from the bench's two
 * pictures, move on by keys, taps, host commands or direct calls to nextAni, and compare page
 * number, picture state and the texts on the screen. Tests of damaged or unusual decks write the
 * control file themselves, and those that need a server point the viewer's context at it before
 * the deck opens. AssertClosed is the common end: player, window and key handlers must all be
 * gone.
 */
using System.Numerics;
using Osmer.ContentServer;
using Osmer.Courseware;
using Osmer.Courseware.PPTPlayer;
using Osmer.Ui;
using Osmer.Viewer.Scene;
using Osmer.Viewer.Ui;

namespace Osmer.Viewer.Tests.Courseware;

public sealed class PlayerTests : DeckBench
{
    /// <summary>
    /// Shapes written in the page start at index 1 of Pictures. The property is read anew each
    /// time, since another visit may have another slide object.
    /// </summary>
    private static PagePicture First => Player.currentSlideObj!.Pictures[1];

    [Fact]
    public void A_picture_flies_in_at_its_time_fades_where_it_stands_and_is_whole_at_the_next_visit()
    {
        // The first step waits 2 s and then flies for 1 s, so looks at 1.5, 2.5 and 3.5 s find the
        // picture absent, on its way and in place.
        Play(Page("""shapeId="1" action="entr" type="noClick" waittime="2" mode="FLY" direction="TOP" modetime="1" """, """shapeId="1" action="exit" mode="FLY" modetime="1" """), Page());
        Wait(1.5);
        Assert.False(First.IsShown);
        Wait(1);
        // The picture stands at y 20 and is 10 high, so it needs a shift of -30 to lie wholly
        // above the page. Between -29 and -1 it is truly under way.
        Assert.InRange(First.Shift.Y, -29, -1);
        Wait(1);
        Assert.Equal(Vector3.Zero, First.Shift);

        bench.Press(Key.Right);
        Wait(0.5);
        // Halfway through the second in which it leaves, the picture is about half clear and has
        // not moved, although the step says FLY and names no direction.
        Assert.InRange(First.Alpha, 0.3f, 0.7f);
        Assert.Equal((1, Vector3.Zero), (Player.pageNum, First.Shift));
        bench.Press(Key.Left);
        Wait(3.5);
        // The fade of the first visit must not stay behind: opacity is 1 again.
        Assert.Equal((true, 1f, Vector3.Zero), (First.IsShown, First.Alpha, First.Shift));
    }

    [Theory]
    [InlineData("LEFT", -1)]
    [InlineData("RIGHT", 1)]
    public void A_picture_flies_in_from_the_side_that_the_deck_names(string side, int sign)
    {
        Play(Page($"""shapeId="1" action="entr" type="noClick" mode="FLY" direction="{side}" modetime="1" """));
        Wait(0.3);
        // From the left the shift is negative, from the right positive; times the sign, both must
        // be above zero.
        Assert.InRange(First.Shift.X * sign, 1, 100);
    }

    [Fact]
    public void On_a_page_written_by_hand_pictures_are_there_from_the_start_and_so_is_one_of_two_bodies_in_its_own_shape()
    {
        // Only the mark picture "a" exists on disk, "b" does not. It is a single opaque pixel,
        // hence square, and is set into a place of 40 by 10.
        SafeFile.Write(Path.Combine(deck.Folder, "1", "OSMER_MARK_a.png"), new Picture(1, 1, [9, 9, 9, 255]).ToPng());
        Play("""
            <Slide><Images><Image shapeId="1" Filename="a.png" w="9" h="9"/><Image shapeId="2" Filename="OSMER_MARK_a.png" w="40" h="10"/>
            <Image shapeId="3" Filename="a.png" w="9" h="9"/><Image shapeId="4" Filename="OSMER_MARK_b.png" w="9" h="9"/></Images>
            <Animtions><Animation shapeId="3" action="entr"/></Animtions></Slide>
            """);
        var pictures = Player.currentSlideObj!.Pictures;
        // Shape 3 is hidden because an entering step names it; shapes 1 and 2 have no such step
        // and show at once.
        Assert.Equal([true, true, false], pictures.Skip(1).Take(3).Select(picture => picture.IsShown));
        using var pixels = pictures[2].Image!.PeekPixels();
        // The square fills 10 of the 40 units in the middle, from 15 to 25. A quarter of the
        // width, at 10, must be clear, and the middle opaque; a stretched picture would cover
        // both.
        Assert.Equal((0, 255), (pixels.GetPixelColor(pixels.Width / 4, 9).Alpha, pixels.GetPixelColor(pixels.Width / 2, 9).Alpha));
    }

    [Fact]
    public void Decks_that_were_unpacked_into_one_more_folder_are_found_there()
    {
        foreach (var folder in (string[])["heart", "from a colleague/hand", "from a colleague/foot"])
            SafeFile.Write(Path.Combine(Deck.TeachersFolder, folder, SlideDoc.FileName), "<SlideDoc/>");
        // A folder with neither a control file nor one in a folder below is still listed under its
        // own name. "from a colleague" gives way to the two decks inside it.
        Directory.CreateDirectory(Path.Combine(Deck.TeachersFolder, "empty/1"));
        Assert.Equal(["empty", "from a colleague/foot", "from a colleague/hand", "heart"], Deck.OfTeachers().Select(found => found.Name));
    }

    /// <summary>As older editors on Chinese computers save it, whatever its first line says.</summary>
    [Fact]
    public void A_control_file_in_the_older_chinese_encoding_keeps_its_words()
    {
        // The two raw bytes are no valid UTF-8, so a reader that insists on it would lose the
        // name.
        SafeFile.Write(Path.Combine(deck.Folder, SlideDoc.FileName), [.. "<?xml version='1.0' encoding='gb2312'?><SlideDoc name='"u8, 0xD0, 0xC4, .. "'/>"u8]);
        Assert.Equal("心", SlideDoc.Read(deck.Folder)?.name);
    }

    [Fact]
    public void A_deck_without_pages_has_a_way_out()
    {
        SafeFile.Write(Path.Combine(deck.Folder, SlideDoc.FileName), """<SlideDoc width="100" height="50"/>""");
        // Opened directly, because Open would wait for a page 1 that this deck does not have.
        PPTPlayerPanel_PC.Open(deck);
        bench.Scenes.WaitFor(() => bench.Shown<UiButton>().Any(button => button.Name == "Leave"));
    }

    /// <summary>
    /// Two clicked steps take two taps and a third turns the page. Two clicked steps in a row on
    /// shape 1 (entr, then emph) end the page at the second tap, but an exit in that place counts
    /// as a step of its own. A step for shape 7, which is not on the page, still uses up a tap.
    /// Steps that are not Clicked need none, so there the first tap turns the page.
    /// </summary>
    [Theory]
    [InlineData("1 entr Clicked|2 entr Clicked", 3)]
    [InlineData("1 entr Clicked|1 emph Clicked|2 entr Clicked", 2)]
    [InlineData("1 entr Clicked|1 exit Clicked", 3)]
    [InlineData("7 mediacall Clicked|1 entr Clicked", 3)]
    [InlineData("1 entr noClick|2 entr Mixed", 1)]
    [InlineData("1 entr noClick|2 entr Clicked|1 exit Clicked", 3)]
    public void Taps_run_through_the_steps_and_then_turn_the_page(string steps, int taps)
    {
        // With a wait of 99 s no step comes to its end by itself; the taps alone move the page on.
        var written = steps.Split('|').Select(step => step.Split(' ')).Select(words => $"""shapeId="{words[0]}" action="{words[1]}" type="{words[2]}" waittime="99" """);
        Play(Page([.. written]), Page("""shapeId="1" action="entr" type="noClick" waittime="99" """));
        for (var tap = 0; tap < taps; tap++)
        {
            Assert.Equal(1, Player.pageNum);
            Player.nextAni(true);
        }
        Assert.Equal(2, Player.pageNum);
        // The step of page 2 is still waiting, so an animation must be at hand right after the
        // turn.
        Assert.NotNull(Player.currentPPTAnimation);
    }

    [Fact]
    public void Each_of_several_quick_presses_turns_a_page()
    {
        const string FromTheStart = """shapeId="1" action="entr" type="noClick" """;
        Play(Page(FromTheStart), Page(FromTheStart), Page(FromTheStart), Page(FromTheStart));
        // No frame runs between the calls, so each must take full effect by itself: from page 1,
        // three lead to page 4.
        for (var press = 0; press < 3; press++) Player.nextAni(false);
        Assert.Equal(4, Player.pageNum);
    }

    [Fact]
    public void Keys_rest_during_the_question_and_leaving_gives_everything_back()
    {
        Play(Page(), Page());
        // There is no page 7, so that key does nothing; 2 leads to the last page, and going right
        // from there asks whether to leave.
        bench.Press(Key.Digit7);
        bench.Press(Key.Digit2);
        bench.Press(Key.Right);
        bench.Viewer.Frames(2);
        Assert.Contains("确定要退出PPT播放?", bench.Texts);
        // With the question open, left and 1 must not turn the page, and escape answers no. The
        // page number is still 2 afterwards.
        bench.Press(Key.Left);
        bench.Press(Key.Digit1);
        bench.Press(Key.Escape);
        Wait(0.3);
        Assert.DoesNotContain("确定", bench.Texts);
        Assert.Equal(2, Player.pageNum);

        bench.Press(Key.Escape);
        bench.Viewer.Frames(2);
        bench.Press(Key.Enter);
        AssertClosed();
        // Leaving by key tells the host BackHome first and then exit, each once.
        Assert.Equal(["BackHome", "exit"], bench.Host.Names.SkipWhile(name => name != "BackHome"));
        Open();
        Assert.Equal(1, Player.pageNum);
    }

    [Fact]
    public void The_hosts_back_asks_and_leads_to_the_view_before_the_slides_whatever_their_pages_opened()
    {
        bench.Scenes.Add("BODY", AddScentType.Overlay);
        bench.Scenes.Settle();
        Play(Page());
        foreach (var view in new[] { "PAGE1", "PAGE2" })
        {
            // The second page replaces the first and does not pile up on it, so the stack ends in
            // PAGE2 alone.
            bench.Scenes.Add(view, AddScentType.ReplaceCurrent);
            bench.Scenes.Settle();
        }

        Assert.Equal("AAAAAA BODY PAGE2", bench.Scenes.Stack);
        // The host's back works as a switch: it asks, takes the question away, and asks again.
        foreach (var isAsked in new[] { true, false, true })
        {
            bench.Scenes.Command("back");
            Wait(0.5);
            Assert.Equal(isAsked, bench.Texts.Contains("确定要退出PPT播放?"));
        }

        bench.Press(Key.Enter);
        AssertClosed();
        // The view opened during the slides is removed and BODY runs again. The host gave the
        // command itself, so it hears exit but no BackHome, unlike after the escape key.
        Assert.Equal(("AAAAAA BODY", "BODY", OsmerSceneState.Run), (bench.Scenes.Stack, bench.Scenes.Current, bench.Scenes.Scenes.getCurrentScene()!.State));
        Assert.Equal((1, 0), (bench.Host.Names.Count(name => name == "exit"), bench.Host.Names.Count(name => name == "BackHome")));
    }

    [Fact]
    public void Another_language_goes_on_at_the_same_step_and_a_guide_without_its_hint()
    {
        var shipped = Path.Combine(bench.Viewer.Context.Files.Packaged, "courseware");
        // The same deck lies in a folder for each language, and the player has to find the twin.
        foreach (var twin in new[] { "zh/heart", "en/heart" })
            SafeFile.Write(Path.Combine(shipped, twin, SlideDoc.FileName), $"""<SlideDoc name="{twin}" width="100" height="50" mode="Guide">{Page()}{Page("""shapeId="1" action="entr" """, """shapeId="2" action="entr" """)}</SlideDoc>""");
        PPTPlayerPanel_PC.Open(Deck.Shipped()[0], page: 2);
        // A slide time above zero shows that the page is running; only then does the key take the
        // first of its two steps.
        bench.Scenes.WaitFor(() => PPTController.Instance is { pageNum: 2, slideTime: > 0 });
        bench.Press(Key.Right);
        MultiLanguageSystem.Instance.SetLanguage("en");
        bench.Scenes.WaitFor(() => PPTGlobal.PPTPath.EndsWith("en/heart/", StringComparison.Ordinal) && PPTController.Instance is { pageNum: > 0 });
        // Page 2 with one step done is where the other language left off. The empty text shows
        // that the hint of the guide did not come back.
        Assert.Equal((2, 1, true, ""), (Player.pageNum, Player.StepsDone, First.IsShown, bench.Texts));
    }

    [Fact]
    public void The_hint_of_a_guide_stays_on_its_page_until_a_tap_which_turns_none()
    {
        SafeFile.Write(Path.Combine(deck.Folder, SlideDoc.FileName), """<SlideDoc width="100" height="50" mode="Guide"><Slide/><Slide/></SlideDoc>""");
        Open();
        // Going left on the first page leads nowhere and must not remove the hint either.
        bench.Press(Key.Left);
        Assert.Contains("跳过", bench.Texts);
        bench.Click("GuideHint");
        Wait(1);
        // The tap is used up by the hint, so the page stays at 1.
        Assert.Equal((1, ""), (Player.pageNum, bench.Texts));
    }

    [Fact]
    public void A_digit_leads_out_of_a_pause()
    {
        Play(Page(), Page());
        Player.PausePlaying();
        bench.Press(Key.Digit2);
        // The jump ends the pause as well: the deck is playing on page 2.
        Assert.Equal((2, true), (Player.pageNum, PPTController.IsPlaying));
    }

    [Fact]
    public void The_menu_that_copies_a_view_goes_with_it()
    {
        bench.Scenes.Add("ONE", AddScentType.Overlay);
        bench.Scenes.Settle();
        UIManager.ShowModule(UIModuleName.RKeyPanelH, Vector3.Zero);
        bench.Viewer.Frames(2);
        Assert.Equal("复制图片到PPT", bench.Texts);
        // First case: another view comes on top, and the menu for the view below must go.
        bench.Scenes.Add("OTHER", AddScentType.Overlay);
        bench.Scenes.Settle();
        Assert.Equal("", bench.Texts);

        // A page may lie over the view, which stays.
        HostCommands.Current.RegisterOpener(ReactMessage.SceneReactMessage.OpenJGCSPanel, _ => { });
        UIManager.ShowModule(UIModuleName.RKeyPanelH, Vector3.Zero);
        bench.Viewer.Frames(2);
        Assert.Equal("复制图片到PPT", bench.Texts);
        // Second case: the opener does nothing and no view changes, yet the command alone has to
        // close the menu.
        bench.Scenes.Command("OpenJGCSPanel", "");
        bench.Viewer.Frames(2);
        Assert.Equal("", bench.Texts);
    }

    [Fact]
    public void A_view_that_the_host_opens_ends_the_deck_without_sending_the_host_home()
    {
        Play(Page());
        // The host has already chosen where to go, so BackHome would lead it away from there.
        bench.Scenes.Command("changeSubmodel", "A");
        AssertClosed();
        Assert.DoesNotContain("BackHome", bench.Host.Names);
    }

    /// <summary>
    /// One file breaks off inside a tag, the other is sound XML but gives the page no width or
    /// height.
    /// </summary>
    [Theory]
    [InlineData("<SlideDoc width=\"100\"")]
    [InlineData("<SlideDoc><Slide/></SlideDoc>")]
    public void A_damaged_control_file_is_told_and_escape_then_asks_nothing(string control)
    {
        SafeFile.Write(Path.Combine(deck.Folder, SlideDoc.FileName), control);
        PPTPlayerPanel_PC.Open(deck);
        bench.Scenes.WaitFor(() => bench.Texts.Contains("文件损坏!"));
        // The first escape closes the message. By the second the deck is gone, so no question
        // about leaving may appear.
        bench.Press(Key.Escape);
        Wait(1);
        bench.Press(Key.Escape);
        Wait(1);
        Assert.Equal("", bench.Texts);
        AssertClosed();
    }

    [Theory]
    [InlineData("""x="NaN" w="INF" h="-4" """)]
    [InlineData("""x="-1e30" w="1e30" h="1e9" """)]
    public void Numbers_that_are_no_lengths_cost_only_their_own_shape(string place)
    {
        Play($"""<Slide><Images><Image Filename="a.png" {place}/></Images><Animtions>{Enter(-1)}</Animtions></Slide>""");
        Wait(0.2);
        // Place values are held within a million either way and the height is never negative. The
        // picture that is made stays below 2000 pixels in width, so a width of 1e30 cannot ask for
        // endless memory.
        Assert.True(First is { IsShown: true, Image.Width: < 2000, Place: { X: >= -1e6f, Width: <= 1e6f, Height: >= 0 } });
    }

    [Fact]
    public void A_view_that_fails_behind_the_deck_is_known_to_be_in_trouble_although_no_cover_shows()
    {
        Play(Page());
        var cover = ProductLoadingManager.Instance;
        // The trouble is noted without the cover being shown, so ShowsTrouble and IsShown part
        // ways. MakeWay then clears the note.
        cover.SetProgressPanelState(true, true, 0, LOAD_STATE.DOWNLOADERROR1, false);
        Assert.Equal((true, false), (cover.ShowsTrouble, cover.IsShown));
        PPTPlayerPanel_PC.MakeWay();
        Assert.False(cover.ShowsTrouble);
    }

    [Fact]
    public async Task A_picture_that_only_the_server_has_is_fetched_but_never_to_a_place_outside_its_page()
    {
        await using var server = new Server(Path.Combine(bench.Viewer.Context.Files.Data, "server"));
        bench.Viewer.Context.Servers = ServerAddresses.Within(server.Address, server.Client);
        // The "#" would cut off a web address unless it is escaped. The second picture really lies
        // on the server one level up, so its absence later comes from the refused path and not
        // from a missing file.
        foreach (var name in new[] { "1/far#1.png", "out.png" }) SafeFile.Write(Path.Combine(server.StoredFiles, "courseware", deck.Name, name), Png);
        Play("""<Slide><Images><Image Filename="far#1.png" w="50" h="25"/><Image Filename="..\out.png" w="9" h="9"/></Images></Slide>""");
        bench.Scenes.WaitFor(() => !Player.currentSlideObj!.IsLoading);
        Assert.Equal(512, First.Source!.Image!.Width);
        Assert.True(File.Exists(Path.Combine(deck.Folder, "1", "far#1.png")));
        Assert.False(File.Exists(Path.Combine(deck.Folder, "out.png")));

        bench.Viewer.World.Screen.Resize(601, 150);
        // A page twice as wide as high fits 300 by 150 into the window. The 301 pixels left over
        // are halved and rounded down to 150. The picture is half as wide as the page, so it is
        // made anew at 150.
        Assert.Equal(new Rect(150, 0, 300, 150), PPTGlobal.PageWindow);
        bench.Scenes.WaitFor(() => First.Source.Image!.Width == 150);
    }

    [Fact]
    public void The_touch_menu_opens_in_the_middle_only_and_the_slider_counts_when_the_deck_goes_on()
    {
        Play(Page(), Page(), Page());
        // A tap near the left edge does not open the menu; one towards the middle does.
        Tap(40, 400);
        Assert.DoesNotContain("暂停", bench.Texts);
        Tap(500, 400);
        bench.Click("Entry2");
        Assert.Equal(2, Player.pageNum);

        bench.Click("Pause");
        Wait(1);
        Assert.Equal(PPTGlobal.PPTStatus.pause, PPTGlobal.pptStatus);
        Assert.DoesNotContain("暂停", bench.Texts);
        Assert.Contains("2 页", bench.Texts);
        // While the deck rests, moving the slider only notes the page. The turn to 3 comes with
        // GoOn.
        bench.Shown<UiSlider>().Single().Value = 3;
        Assert.Equal(2, Player.pageNum);

        bench.Click("GoOn");
        Wait(1);
        Assert.Equal((3, true, ""), (Player.pageNum, PPTController.IsPlaying, bench.Texts));
    }

    /// <summary>
    /// The second row lets a finger slide by 60, the third keeps both down for a second. Either is
    /// too much for a tap.
    /// </summary>
    [Theory]
    [InlineData(0, 0.1, true)]
    [InlineData(60, 0.1, false)]
    [InlineData(0, 1, false)]
    public void Only_two_fingers_that_tap_open_the_panel(float way, double seconds, bool opens)
    {
        Play(Page(), Page());
        var input = bench.Viewer.World.Input;
        input.TouchDown(1, new(400, 400));
        input.TouchDown(2, new(500, 400));
        bench.Viewer.Frames();
        input.TouchMove(2, new(500 + way, 400));
        Wait(seconds);
        input.TouchUp(1, new(400, 400));
        input.TouchUp(2, new(500 + way, 400));
        Wait(1);

        Assert.Equal(opens ? "下一页|最后一页|光笔|画笔|结束放映" : "", bench.Texts);
    }

    [Fact]
    public async Task A_mark_is_fetched_once_in_any_letter_case_and_one_that_cannot_be_had_still_calls_back()
    {
        await using var server = new Server(Path.Combine(bench.Viewer.Context.Files.Data, "server"));
        bench.Viewer.Context.Servers = ServerAddresses.Within(server.Address, server.Client);
        Api.Init();
        var saving = new LabelDaoImpl().SavePptMark(new ShotItem { markNo = "OSMER_MARK_a&B", mkdata = "state" });
        bench.Scenes.WaitFor(() => saving.IsCompleted);
        // The mark stored outside really exists, so that the null for "../outside" below means
        // something.
        PPTGlobal.PPTDataPath = CopyBookMark.Instance.ShotDataPath;
        CopyBookMark.Instance.SaveLocalMarkData(CopyBookMark.Instance.TempPPTDataPath + "outside", new ShotItem { mkdata = "secret" });
        // The picture's name on page 1 carries the mark, and that is how the prefetch learns which
        // one to get.
        SafeFile.Write(Path.Combine(deck.Folder, "1", "OSMER_MARK_a&B.png"), Png);

        var prefetch = DirectRevertShot.Instance.GetEveryPageDataOfPPt(deck.Folder);
        bench.Scenes.WaitFor(() => prefetch.IsDone);
        Assert.Null(Fetch("osmer_mark_unknown"));
        Assert.Null(Fetch("../outside"));

        var requests = 0;
        server.Asked += _ => requests++;
        // Fetch runs before requests is read, as tuple values are evaluated from left to right.
        // Zero therefore proves that the mark came from what was prefetched, despite the changed
        // letter case.
        Assert.Equal(("state", 0), (Fetch("Osmer_Mark_A&b"), requests));

        string? Fetch(string name)
        {
            var (isDone, state) = (false, (string?)null);
            // The callback sets isDone even when there is no mark. Without that call the wait
            // below could not succeed, so null means an answer and not silence.
            Tick.StartTasklingInvoke(DirectRevertShot.Instance.RevertMarkDataFromWeb(name, mark => (isDone, state) = (true, mark?.mkdata)));
            bench.Scenes.WaitFor(() => isDone);
            return state;
        }
    }

    [Fact]
    public void A_page_whose_mark_is_missing_shows_its_picture()
    {
        Play("""<Slide><Images><Image Filename="OSMER_MARK_gone.png" w="10" h="10"/></Images></Slide>""");
        bench.Scenes.WaitFor(() => First.IsShown);
        // Neither the mark nor its picture file was written, but the shape must still show and
        // have a source.
        Assert.NotNull(First.Source);
    }

    [Fact]
    public void The_record_of_a_model_is_read_back_and_walked_by_time_and_the_one_before_is_kept()
    {
        var folder = Path.Combine(deck.Folder, "3");
        var record = new PageRecord(Path.Combine(folder, "3.rec"));
        record.ToggleCurrentPageRecord();
        foreach (var time in new[] { 1f, 2f })
        {
            record.Do(time);
            record.addAction(RecordAction.Fade, $"{time}");
            // Saves after each action, so the second save meets the file of the first. Both are
            // kept, which makes the two files counted below.
            record.writeRecordDoc();
        }

        record.RecordStart();
        record.RecordPlaying(2);
        Assert.Equal(("2", 2), (record.tmpElement?.raParams, Directory.GetFiles(folder).Length));
        // The last action lies at 2 s; a time beyond it ends the replay.
        record.RecordPlaying(2.1f);
        Assert.False(record.recordPlay);
    }

    private static void AssertClosed()
    {
        Assert.Null(PPTController.Instance);
        Assert.False(ModelDisplayWindow.isOpened());
        // Handlers left in either queue would go on catching keys and taps after the deck is
        // closed.
        Assert.True(EventController.Instance.systemKeyEventQueue.isNULL() && EventController.Instance.onefingerLeftTapEventQueue.isNULL());
    }
}
