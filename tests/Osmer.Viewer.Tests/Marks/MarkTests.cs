/*
 * Checks how marks are saved, stored on the server or on the device, and opened again. Open shows
 * the save dialog for a mark, the bench's Save types title and note and tells whether the dialog
 * accepted them, and Stored reads back the one mark that the server holds. The dialog takes its
 * picture and talks to the server while frames run, so several tests wait for CloseLoading or run
 * frames before they look. Other tests go past the dialog and use LoadMarker, LabelDaoImpl or the
 * store on the device directly.
 */
using Osmer.ContentServer;
using Osmer.Ui;
using Osmer.Viewer.Marks;
using Osmer.Viewer.Ui;

namespace Osmer.Viewer.Tests.Marks;

public sealed class MarkTests : IAsyncLifetime
{
    /// <summary>
    /// xUnit creates a new instance of the class for every test case, so each case works with its
    /// own bench.
    /// </summary>
    private readonly MarksBench bench = new();
    private readonly LabelDaoImpl dao = new();

    public Task InitializeAsync() => Task.CompletedTask;

    /// <summary>
    /// The interface wants a Task while the bench returns a ValueTask, hence the conversion.
    /// </summary>
    public Task DisposeAsync() => bench.DisposeAsync().AsTask();

    [Fact]
    public void A_mark_that_is_saved_again_replaces_itself_and_keeps_what_the_dialog_does_not_touch()
    {
        // Gives the saved state something to recognise: the leg must be transparent again when the
        // mark is opened further down.
        bench.Body.Do("Leg Transparent");
        Open(new MarkerEntity { labels = "下肢,肌肉", markerImgs = [new MarkerImgEntity { imgId = "7" }], markerCuts = new MarkerCutEntity { cutList = "Arm" } });
        bench.Body.Scenes.WaitFor(() => bench.Body.Host.Names.Contains("CloseLoading"));
        Assert.False(bench.Save("  ", "note"));
        // A Chinese character is as wide as three Latin letters.
        Assert.False(bench.Save("一二三四五六七八九十一", "note"));
        // 25 Latin characters with the spaces and four Chinese ones of width three make 37, more
        // than the 30 that fit. The title in the next line is exactly 30 wide, so there it is the
        // blank note that is refused.
        Assert.False(bench.Save("Muscles of the thigh and 臀部肌肉", "note"));
        Assert.False(bench.Save("一二三四五六七八九十", " "));
        // 21 Latin characters and three Chinese ones make exactly 30, the widest title that is
        // accepted. The quotes and the apostrophe must survive storing.
        Assert.True(bench.Save("The thigh's \"muscles\"臀部肌", "note"));

        var mark = Stored();
        bench.Body.Open(mark);
        Assert.Equal("Arm Leg*~ Rib Head_1 Head_2", bench.Body.Looks);
        Open(mark);
        // The same title makes the dialog replace the stored mark. The line break and the
        // backslash check that the note is escaped on its way through JSON.
        Assert.True(bench.Save(mark.title!, "two\nlines\\"));

        var again = Stored();
        Assert.Equal((mark.mkNo, "The thigh's \"muscles\"臀部肌", "two\nlines\\", "下肢,肌肉", "书签"), (again.mkNo, again.title, again.note, again.labels, again.btnType));
        Assert.Equal(("7", "Arm"), (again.markerImgs[0].imgId, again.markerCuts!.cutList));
    }

    [Theory]
    [InlineData("prod")]
    [InlineData("offline")]
    public void Under_another_title_a_view_is_saved_beside_the_first_and_the_next_save_goes_on_with_it(string server)
    {
        Directory.CreateDirectory(InitConfigHandler.FilePath);
        // The configuration has to be written before InitConfig reads it, and the language texts
        // before the language is set, or the tips below could not be compared.
        File.WriteAllText(InitConfigHandler.FilePath + "AppConfig.json", Json.Write(new { serverActive = server }));
        InitConfigHandler.InitConfig();
        Content.LanguageFiles.Write(Path.Combine(UiFolder.Find(), "..", "languages"), "languages", Path.Combine(ViewerContext.Current.Files.Packaged, "LanguageConfig"));
        MultiLanguageSystem.Instance.SetLanguage("cn");
        Open(new MarkerEntity());
        Assert.True(bench.Save("first", "1"));
        bench.Body.Open(All().Single());
        // The title is compared with the mark saved last, ignoring the space at its end. "first "
        // overwrites "first", "second" is stored beside it, the next "second" overwrites that one,
        // and "first" is new again because "second" is now the current mark. Three marks remain.
        foreach (var (title, note, tip) in new[] { ("first ", "2", "保存后将覆盖"), ("second", "3", "保存后可在"), ("second", "4", "保存后将覆盖"), ("first", "5", "保存后可在") })
        {
            ViewSaving.SaveAllBack(bench.Body.View, bench.Body.View.currentShowMarker);
            bench.Find<UiInput>("TitleInputField").Text = title;
            // The tip must change as soon as the title is typed, before anything is saved.
            Assert.StartsWith(tip, bench.Find<UiText>("Tip").Text);
            Assert.True(bench.Save(title, note));
        }

        Assert.Equal([("first ", "2"), ("second", "4"), ("first", "5")], All().Select(mark => (mark.title, mark.note)));

        IEnumerable<MarkerEntity> All()
        {
            // The offline case reads the device's own store, the other one the server's list; both
            // pass through JSON so that they can be compared as the same type.
            IEnumerable<object> stored = server == "offline" ? MarkSaveDialogOffLine.Instance.GetData() : bench.Stored("marks.json");
            return stored.Select(mark => dao.getMarkerEntity(Json.Write(mark))!);
        }
    }

    [Fact]
    public void Without_a_scene_the_next_save_begins_from_the_last_one()
    {
        var shown = new MarkerEntity { mkNo = "", title = "first" };
        ViewSaving.SaveAllBack(null, shown);
        Assert.True(bench.Save("second", "note"));
        // The save writes title and note into the very object that was handed in, so the next save
        // can start from it.
        Assert.Equal(("second", "note"), (shown.title, shown.note));
    }

    [Fact]
    public void The_open_dialog_stays_in_a_window_that_turns()
    {
        bench.Body.World.Screen.Resize(500, 900);
        ViewSaving.SaveAllBack(bench.Body.View, null);
        bench.Body.Scenes.WaitFor(() => bench.Body.Host.Names.Contains("CloseLoading"));
        bench.Body.World.Screen.Resize(1920, 1080);
        bench.Body.Scenes.Viewer.Frames(2);
        var button = bench.Find<UiButton>("BtnSave");
        // The button's far corner must lie at least one button height below the top and not below
        // the bottom, which means that the whole button is inside vertically.
        Assert.InRange(button.ToRoot(button.Size).Y, button.Height, bench.Ui.Size.Y);
    }

    [Fact]
    public void The_open_dialog_follows_the_language_and_keeps_what_was_typed()
    {
        MultiLanguageSystem.Instance.SetLanguage("cn");
        ViewSaving.SaveAllBack(bench.Body.View, null);
        bench.Body.Scenes.WaitFor(() => bench.Body.Host.Names.Contains("CloseLoading"));
        bench.Find<UiInput>("TitleInputField").Text = "三角肌";
        MultiLanguageSystem.Instance.SetLanguage("en");
        // The button is looked up by its name, which stays Chinese, while its title is translated.
        Assert.Equal(("Spine", "三角肌"), (bench.Find<UiButton>("脊柱").Title, bench.Find<UiInput>("TitleInputField").Text));
    }

    [Theory]
    [InlineData("/")]
    [InlineData("/somatrix/app/marker/new")]
    public void Without_the_server_the_dialog_stays_and_the_next_press_saves(string failing)
    {
        bench.Server.Faults.Set(failing, Fault.Missing);
        Open(new MarkerEntity { title = "a title that came with the mark" });
        // A failed save must return false and leave the dialog with its typed text, so that a
        // second press needs no new input.
        Assert.False(bench.Save("a title that came with the mark", "note"));
        Assert.Equal("note", bench.Find<UiInput>("NoteInputField").Text);

        bench.Server.Faults.Clear();
        Assert.True(bench.Save("a title that came with the mark", "note"));
        Assert.StartsWith("/uploads/", Stored().iconUrl);
    }

    [Fact]
    public void On_a_full_device_the_dialog_stays_and_saves_once_there_is_room()
    {
        // No file can take the place of a folder.
        var taken = Directory.CreateDirectory(OwnPictures.PathOf($"mark{bench.Body.World.Clock.Now.ToFileTimeUtc()}"));
        Open(new MarkerEntity());
        Assert.False(bench.Save("Biceps", "note"));
        taken.Delete();
        Assert.True(bench.Save("Biceps", "note"));
    }

    [Fact]
    public void A_mark_whose_answer_got_lost_is_stored_once_as_it_was_sent_last()
    {
        // The server stores the mark but its answer is cut off, so the dialog sees a failure
        // although Stored already finds a record.
        bench.Server.Faults.Set("/somatrix/app/marker/new", Fault.CutOff);
        Open(new MarkerEntity());
        Assert.False(bench.Save("first", "note"));
        bench.Server.Faults.Clear();
        var number = Stored().mkNo;
        Assert.True(bench.Save("second", "note"));
        // The repeated save sends the same number and so replaces the record with the new title
        // instead of adding a second one.
        Assert.Equal((number, "second"), (Stored().mkNo, Stored().title));

        // A new mark with the same title gets a record of its own: the number decides what is
        // replaced, not the title.
        Open(new MarkerEntity());
        Assert.True(bench.Save("second", "note"));
        Assert.Equal(2, bench.Stored("marks.json").Count);
    }

    [Fact]
    public async Task What_no_longer_fits_beside_the_others_is_refused_with_the_reason_until_one_of_them_is_deleted()
    {
        // Shares the folder of the bench's server, so bench.Stored sees its marks too. Api.Init
        // must follow the change of addresses for the requests to go there.
        await using var small = new Server(bench.Server.Folder, mostBytes: 4000);
        bench.Body.Scenes.Viewer.Context.Servers = ServerAddresses.Within(small.Address, small.Client);
        Api.Init();
        List<string> answers = [.. Enumerable.Range(0, 12).Select(number => Answer(dao.saveLabel(new MarkerEntity { title = $"{number}" })))];
        var kept = bench.Stored("marks.json");
        // At least one mark must be refused and at least two kept, so that one is still there
        // after the deletion.
        Assert.InRange(kept.Count, 2, 11);
        // The first answers report success and the rest give the reason: with five marks kept,
        // five successes are followed by seven refusals.
        Assert.Equal([.. kept.Select(_ => LabelDaoImpl.Saved), .. Enumerable.Repeat(Tell.Text(3621), 12 - kept.Count)], answers);

        Answer(HttpHelper.HTTPJsonGet($"{Api.BaseUrlJiePou}/somatrix/app/marker/delete?mkNo={kept[0]["mkNo"]}"));
        Assert.Equal(LabelDaoImpl.Saved, Answer(dao.saveLabel(new MarkerEntity { title = "next" })));

        // Lets the viewer go on until the request is done; Result then returns at once, or throws
        // if the request failed.
        string Answer(Task<string> request)
        {
            bench.Body.Scenes.WaitFor(() => request.IsCompleted);
            return request.Result;
        }
    }

    [Fact]
    public void The_record_of_a_view_brings_its_parts_back()
    {
        ShotItem? item = null;
        bench.Body.Do("Leg Transparent");
        bench.Run(LoadMarker.Instance.ReturnShotItem("", made => item = made));
        Assert.Equal(("BODY", "MODELS"), (item!.nounNo, item.sceneType));

        // Changes the body after the record was taken, so the expected looks can come only from
        // reverting to it.
        bench.Body.Do("Arm Hide");
        Osmer.Viewer.Scene.ShotManager.instance.RevertShot(allMarkCompress.Parse(item.mkdata)!);
        Assert.Equal("Arm Leg*~ Rib Head_1 Head_2", bench.Body.Looks);
    }

    [Fact]
    public void Marks_on_the_device_keep_their_categories_and_pictures_and_refuse_labels()
    {
        var (store, picture) = (MarkSaveDialogOffLine.Instance, PublicData.instance!.filePath + "mark1.png");
        foreach (var file in new[] { picture, picture.Replace("mark1", "mark2") })
        {
            File.WriteAllBytes(file, []);
            // An old write time, so that being new does not spare a picture from the clean-up;
            // only the mark that uses mark1 does.
            File.SetLastWriteTimeUtc(file, DateTime.UnixEpoch);
        }

        // The answer "0" means stored. A mark with views is refused here and leaves no record, as
        // the single entry further down confirms.
        Assert.NotEqual("0", store.saveLabelOffline(new MarkerEntity { mkNo = "mark0", markerViews = [new MarkerViewEntity()] }));
        Assert.Equal("0", store.saveLabelOffline(new MarkerEntity { mkNo = "mark1", title = "it's", labels = "下肢", iconUrl = picture, width = 8, height = 6 }));

        MultiLanguageSystem.Instance.SetLanguage("en");
        Open(new MarkerEntity());
        // What nobody needs goes when the dialog stands.
        bench.Body.Scenes.Viewer.Frames(3);

        var read = dao.getMarkerEntity(Json.Write(Assert.Single(store.GetData())))!;
        Assert.Equal(("it's", "下肢", 8), (read.title, read.labels, read.width));
        Assert.Equal((true, false), (File.Exists(picture), File.Exists(picture.Replace("mark1", "mark2"))));
        store.RemoveLabelFromDb("mark1");
        Assert.Empty(store.GetData());
    }

    [Fact]
    public void A_mark_can_be_saved_though_the_database_takes_nothing()
    {
        // SQLite now refuses every write on this connection, so the save has to succeed without
        // storing anything there.
        DatabaseFiles.Current[PublicData.instance!.dbPath].Run($"pragma query_only = on");
        Open(new MarkerEntity());
        Assert.True(bench.Save("Biceps", "note"));
    }

    [Fact]
    public void A_picture_that_is_being_written_is_whole_when_the_viewer_has_quit()
    {
        var path = PublicData.instance!.filePath + "large.png";
        // The task is deliberately not awaited: Quit itself has to wait until the picture is
        // written.
        _ = Osmer.Viewer.Scene.BodyPicture.Save(new Picture(1500, 1500), path);
        bench.Body.World.Quit();
        Assert.True(File.Exists(path));
    }

    [Theory]
    [InlineData("""{"width":"4","height":3,"title":null,"markerViews":[{"mvSort":"2"}],"markerDraws":[{}]}""", "绘图,标记")]
    [InlineData("""{\width\:4,\height\:3,\markerImgs\:[{}]}""", "插图")]
    [InlineData("""{"width":4,"height":3,"markerViews":null}""", "书签")]
    public void What_a_mark_lacks_is_empty(string text, string kind)
    {
        // A number may come as text, null counts as absent, and backslashes may stand in place of
        // quotes. The kind follows from the lists that have entries, drawings before labels, and
        // is 书签 if there are none.
        var mark = dao.getMarkerEntity(text)!;
        Assert.Equal(("", "", 4, kind), (mark.title, mark.note, mark.width, dao.getBtnType(mark)));
    }

    [Theory]
    [InlineData("")]
    [InlineData("""{"nounNo":"BODY"}""")]
    [InlineData("""{"nounNo":"BODY","width":4,"height":3,"markData":"no snapshot"}""")]
    [InlineData("""{"nounNo":"GONE","width":4,"height":3}""")]
    public void A_mark_that_cannot_open_ends_the_cover_with_a_message(string text)
    {
        var stack = bench.Body.Scenes.Stack;
        // The four texts fail at different points: nothing to read, no size, a state that is no
        // snapshot, and an unknown body. Each must end with the same scenes as before, the cover
        // gone and a message shown.
        bench.Run(LoadMarker.Instance.ShowNewMarker(text));
        bench.Body.Rest();

        Assert.Equal((stack, false), (bench.Body.Scenes.Stack, ProductLoadingManager.Instance.IsShown));
        Assert.NotNull(bench.Ui.Layers.Modal);
    }

    [Fact]
    public void The_packaged_mark_opens()
    {
        var mark = File.ReadAllText(Path.Combine(UiFolder.Find(), "..", "packaged", MarkSamples.ReaderFile));
        // The packaged mark names a body that the bench lacks, so its number is replaced by the
        // bench's own before the viewer reads it.
        File.WriteAllText(Path.Combine(ViewerContext.Current.Files.Packaged, MarkSamples.ReaderFile), mark.Replace("JCMXST017", "BODY"));
        LoadMarker.Instance.NewframeworkTestShowMarker();
        bench.Body.Scenes.WaitFor(() => LoadMarker.Instance.currentShowMarker is { markerViews.Count: 2 });
    }

    [Fact]
    public void A_damaged_state_keeps_no_mark_closed_whose_view_takes_none()
    {
        bench.Run(LoadMarker.Instance.ShowNewMarker("""{"nounNo":"PLAIN","width":4,"height":3,"markData":"no snapshot"}"""));
        bench.Body.Rest();
        // The same damaged state stops the opening for BODY. Here the cover is still up after a
        // rest, which shows that the opening went on.
        Assert.True(ProductLoadingManager.Instance.IsShown);
    }

    /// <summary>
    /// The texts and the two null arguments stay empty, so what the dialog knows comes from the
    /// mark and the view.
    /// </summary>
    private void Open(MarkerEntity mark) => MarkSaveDialog.Instance.ShowMarkSaveDialog("", "", "", "", "", "", null, null, mark, bench.Body.View);

    private MarkerEntity Stored() => dao.getMarkerEntity(Json.Write(Assert.Single(bench.Stored("marks.json"))))!;
}
