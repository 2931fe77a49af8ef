/*
 * Runs the older meridian module inside a nerve view, on small tables and a small model written
 * for the purpose. The constructor prepares both; Start then opens the module by its button and
 * waits for its data, and Pick or bench.Click act on it. The results are read from three places:
 * the drawings of the module (Seen), the body parts shown by the surrounding view, and the names
 * of the messages that the host hears. Much of it checks the passage between module and view,
 * namely that ending, reopening or replacing the module gives back what was there.
 */
using Osmer.Acupuncture;
using Osmer.Ui;
using Osmer.Viewer.Scene;
using Osmer.Viewer.Tests.Loader;
using Osmer.Viewer.Tests.Special;
using Osmer.Viewer.Ui;

namespace Osmer.Viewer.Tests.Acupuncture;

/// <summary>Two lines beside a trapped nerve: L1 has the points A and B, L2 has B and C. Only A has a needle.</summary>
public sealed class OlderModuleTests : IDisposable, IMainToolbar
{
    /// <summary>
    /// L1 names Nerve as its covering, the same part that the trapped nerve shows, so uncovering L1
    /// leaves no body part in sight. Only C has a nerve, an artery and veins beside it, and only A
    /// a muscle. The last four groups and nouns serve the test of how a view begins.
    /// </summary>
    private const string Rows = """
        create table veva_kaya_nerve (id integer, nevel_no text, ch_name text, load_nerve text, info text, muscle text, load_muscle text,
            noun_no text, camera_params text, dingwei_video_url text);
        insert into veva_kaya_nerve (id, nevel_no, ch_name, load_nerve) values (1, 'Median', '正中神经', 'Nerve');
        create table acu_group (id integer, group_no text, noun_no text, noun_name text, label_a text, neibuxunxun text, yincangzhedang text, group_name text);
        insert into acu_group (id, group_no, noun_no, noun_name, label_a, neibuxunxun, yincangzhedang) values
            (1, 'VIEW', 'L1', '', '一', 'Inner', 'Nerve,Lost'), (2, 'VIEW', 'L2', '', '二', '', ''), (3, 'VIEW', 'Region', '', '', '', ''),
            (3, 'ACUBW9', 'ACUBW9', '', '头', '', ''), (1, 'AA01009', 'AA01009', '', '一', '', ''), (1, 'JM003', 'L1', '', '一', '', ''), (1, 'JM9', 'L1', '', '一', '', '');
        create table acu_noun_submodel (id integer primary key, no text, qiu text, zhen text, mingpai text);
        insert into acu_noun_submodel (no, qiu) values ('L1', 'A'), ('L1', 'B'), ('L2', 'B'), ('L2', 'C'), ('ACUBW9', 'C'), ('AA01009', 'A');
        update acu_noun_submodel set zhen = 'Needle' where qiu = 'A';
        create table acu_submodel (id text, name text, acu_name text, code text, qiu text, zhen text, pilin_jirou text, mingpai text, zhouwei text,
            acu_camera text, is_jinxue text, pilin_shenjin text, pilin_jinmai text, pilin_dongmai text, poumian_no text);
        insert into acu_submodel (id, name, acu_name, code, qiu, zhen, pilin_jirou) values
            ('1', '甲', '甲', 'P1', 'A', 'Needle', 'Thumb'), ('2', '乙', '乙', 'P2', 'B', '', ''), ('3', '丙', '丙', 'P3', 'C', '', '');
        update acu_submodel set pilin_shenjin = 'Nerve', pilin_dongmai = 'Arm', pilin_jinmai = 'Head_1,Head_2' where qiu = 'C';
        insert into veva_noun (id, nounNo, sceneType, submodelList, secondLoad, is_delete) values
            (21, 'ACUBW9', 'KAYA', '{}', 'GG', 'n'), (22, 'AA01009', 'KAYA', '{}', 'GG', 'n'), (23, 'JM003', 'KAYA', '{}', 'GG', 'n'), (24, 'JM9', 'KAYA', '{}', 'GG', 'n');
        """;

    private readonly NerveBench bench = new("KAYA", Rows, "Thumb");
    /// <summary>
    /// Holds what the module last told the toolbar, for which the test class itself stands in.
    /// </summary>
    private bool hasToolbar;

    /// <summary>
    /// The bench is a field, so it is made before this body runs and its model folder can already
    /// be written to. The names must match the tables, because lines, balls and needles are looked
    /// up by them.
    /// </summary>
    public OlderModuleTests() => File.WriteAllBytes(Path.Combine(ViewerContext.Current.ModelFolder, "KWTM_ZhengJiu.glb"), SampleModel.Tree(
        "Lines/thin1", "Lines/thin2", "ThickLines/thick1", "ThickLines/thick2", "InnerCourses/Inner", "Measures/Ruler:GDFCF",
        "Points/1/A:acuqiu", "Points/1/A.R:acuqiu", "Points/1/Needle", "Points/2/B:acuqiu", "Points/3/C:acuqiu"));

    /// <summary>
    /// Read anew at each use, since the module may end and start again within one test.
    /// </summary>
    private static KWTMCtrl Module => KWTMCtrl.instance;

    private static KWTMBottomManager Bar => ListeningBar.Current.Instance!;

    /// <summary>
    /// Names found on several drawings count once. It needs acuData, so it can be read only after
    /// Start has waited for the load.
    /// </summary>
    private static string Seen => string.Join(' ', Module.acuData!.Entity.GetAllInChildren<MeshDrawing>().Select(drawing => drawing.Entity.Name).Distinct());

    public void Dispose() => bench.Dispose();

    [Fact]
    public void Every_start_selects_the_first_line_and_the_end_gives_the_nerve_its_bar_back()
    {
        bench.Click("Median");
        // The second round proves that the first end left nothing behind that spoils a new start.
        for (var round = 0; round < 2; round++)
        {
            Start();
            Assert.Equal(("thick1 A B", KWTMCtrl.changeScale, null), (Seen, Module.Plates!.Size, bench.Shown("Median")));
            Assert.Equal("consoleSelectLineName acu acu", Pick("A"));
            // A picked point takes the emphasis from its line, which turns from thick to thin, and
            // brings its needle and its muscle.
            Assert.Equal(("thin1 A Needle B", "甲", "Nerve Thumb"), (Seen, Bar.Title.AcuName, bench.Views.Shown));
            // The same button ends the module; the nerve's parts and title come back.
            Assert.Equal(("Nerve", "正中神经"), (bench.Click("Meridians"), Bar.Title.AcuNo));
            Assert.False(bench.Views.Loader.FindAssetLoaded("KWTM_ZhengJiu"));
            // The registry must not keep parts that were destroyed together with the module.
            Assert.DoesNotContain(bench.Views.Registry.allModelData.Values, part => part.IsGone());
        }
    }

    [Fact]
    public void A_shared_point_stays_until_its_last_line_goes_also_after_searches()
    {
        bench.Click("Median");
        Start();
        // The text is a line and a point separated by a comma.
        Module.SearchACU("L1,A");
        Module.KWTMUI!.jlRightMenuList[0].SetHalfBlue();
        bench.Click("L2");
        // With two lines shown the names have the size 1; with only one they are drawn at
        // changeScale.
        Assert.Equal(("thin1 thick2 A B C", 1), (Seen, Module.Plates!.Size));
        // The first press selects the line again and the second hides it. B stays because L2 has
        // it too, A goes.
        bench.Click("L1 L1");
        Assert.Equal(("thin2 B C", KWTMCtrl.changeScale), (Seen, Module.Plates.Size));
        // With the last line gone the host is told, and the bar has nothing left to describe.
        bench.Click("L2 L2");
        Assert.Equal(("", "EmptyJM", false), (Seen, bench.Views.Host.Names.Last(), Bar.IsBottomInfoPanelShow()));
    }

    [Theory]
    [InlineData("A", false)]
    [InlineData("B", true)]
    public void Without_a_line_the_bar_comes_back_to_the_last_point_while_its_ball_is_there(string point, bool isThere)
    {
        Start();
        Pick(point);
        // L1 is selected again here, so the next press hides it. L2 stays with B and C, therefore
        // the bar can return to B but not to A.
        bench.Click("L2 L1");
        Assert.Equal("consoleSelectLineName", bench.Views.Hear(() => bench.Click("L1")));
        Assert.Equal((isThere, isThere ? "乙" : null), (Bar.IsBottomInfoPanelShow(), (bench.Shown("AcuName") as UiText)?.Text));
    }

    [Fact]
    public void Each_button_shows_and_hides_what_lies_beside_a_point()
    {
        Start();
        Pick("C");
        Assert.Equal("Arm Head_1 Head_2 Nerve", bench.Views.Shown);
        // Each press toggles one kind: first the artery goes, then the veins, then the nerve, and
        // the second press on DMui brings the artery back.
        Assert.Equal(["Head_1 Head_2 Nerve", "Nerve", "", "Arm"], new[] { "DMui", "JMui", "SJui", "DMui" }.Select(bench.Click));
        Pick("B");
        // Nothing is listed beside B, so both the parts and the button disappear.
        Assert.Equal(("", null), (bench.Views.Shown, bench.Shown("DMui")));
    }

    [Theory]
    [InlineData("B", 2, "consoleSelectLineName acu acu")]
    [InlineData("Ruler", 2, "boneSize")]
    [InlineData("B", 40, "")]
    public void A_press_a_little_beside_a_sphere_or_marker_picks_it(string name, float pixels, string heard)
    {
        Start();
        // The marker must be shown before it can be pressed; for the ball this press changes
        // nothing that is compared.
        bench.Click("GDFCFui");
        var thing = Module.acuData!.Entity.FindDeep(name)!;
        // The thing is put straight before the camera, where its edge on the screen can be
        // computed.
        thing.Transform.Position = new(0, 0, -4);
        bench.Views.Settle();

        // The triangle lies to the right of its upright edge.
        var edge = Camera.Main(thing.World)!.WorldToScreen(new(0, 0.3f, -4));
        // The press falls outside the shape by the given number of pixels to the left: 2 are still
        // forgiven, 40 are not.
        Assert.Equal(heard, bench.Views.Hear(() => Module.KwtmClickModel(edge with { X = edge.X - pixels })));
    }

    [Fact]
    public void Names_that_match_nothing_do_nothing()
    {
        Start();
        // The left value of the tuple is worked out first, so Seen is read after all the calls
        // have been made.
        Assert.Equal(("", "thick1 A B"), (bench.Views.Hear(() =>
        {
            foreach (var text in new[] { "", "L1", "L1,X", "X,A" }) Module.SearchACU(text);
            Module.SearchJL("X,null, ");
            Module.ShowQiuModelByName("X");
        }), Seen));
    }

    [Fact]
    public void Inner_course_and_covering_give_back_what_was_shown()
    {
        bench.Click("Median");
        Start();
        Module.ShowNeiBu();
        Assert.Equal(("Inner", "thick1 Inner A B"), (bench.Views.Shown, Seen));
        // A change of language renews texts, and must neither end the inner course nor send a
        // message.
        Assert.Equal(("", "Inner"), (bench.Views.Hear(() => MultiLanguageSystem.Instance.SetLanguage(Language.Language_EN)), bench.Views.Shown));
        // The second call ends the inner course and restores the nerve that was shown before the
        // first.
        Assert.Equal(("cancleNeiBu", "Nerve"), (bench.Views.Hear(Module.ShowNeiBu), bench.Views.Shown));

        // A point leaves the covering away; another line brings it back.
        Assert.Equal("", bench.Click("Skin zheDangYinCang"));
        Pick("B");
        // The shown parts are read before the click on L2. L2 has no covering of its own, so the
        // button goes and the nerve returns.
        Assert.Equal(("", "Nerve", null), (bench.Views.Shown, bench.Click("L2"), bench.Shown("zheDangYinCang")));
    }

    [Theory]
    [InlineData(null, "L2 GDFCFui")]
    [InlineData("C", "DMui SJui GDFCFui")]
    [InlineData(null, "Skin zheDangYinCang")]
    public void Opened_again_the_view_has_the_same_chosen_around_lines_and_points(string? point, string buttons)
    {
        bench.Click("Median");
        Start();
        if (point is not null) Pick(point);
        // All three are taken before the view is opened again, because that replaces the module's
        // state.
        var (shown, choice, seen) = (bench.Click(buttons), Module.Choice, Seen);
        Assert.Equal((shown, choice, seen), (bench.OpenAgain(), Module.Choice, Seen));
    }

    [Fact]
    public void Opened_again_an_inner_course_still_gives_back_what_was_shown_before()
    {
        bench.Click("Median");
        Start();
        Module.ShowNeiBu();
        Assert.Equal(("Inner", true), (bench.OpenAgain(), Module.isShowNeibu));
        // What the inner course had replaced is kept through the reopening, otherwise there would
        // be nothing to give back here.
        Assert.Equal("Nerve", bench.Click("Restbtn"));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Another_view_gets_its_presses_back(bool isStillLoading)
    {
        var presses = EventController.Instance.onefingerDownEventQueue;
        presses.addController("turn", _ => { }, WINDOWS_MODE.IN_MODEL_WIN);
        // ResetRm starts the load without waiting for it, which gives the case of a view left too
        // early.
        if (isStillLoading) Module.ResetRm();
        else Start();
        // With the module's own handler taken away nothing hears a press any more, which shows
        // that "turn" had been set aside.
        presses.removeController("KwtmClickModel", Module.KwtmClickModel);
        Assert.False(presses.IsHeard);
        bench.Views.Open("BODY");
        // The handler of the view hears again, also when the load had not ended, and the module no
        // longer runs.
        Assert.Equal((true, false, "Arm Head_1 Head_2 Leg"), (presses.IsHeard, Module.IsRunning, bench.Views.Shown));
    }

    [Fact]
    public void The_search_page_has_screen_and_back_key_to_itself_and_leaves_the_view_as_it_was()
    {
        Start();
        Pick("A");
        // From here on the test object receives what the module says about the toolbar.
        ViewerContext.Current.Neighbours.Toolbar = this;
        bench.Views.Command("OpenNewSearch");
        // The search runs in a scene of its own that appears later, so the back key may be sent
        // only once it is there.
        bench.Views.WaitFor(() => FrontView.OwnScene is not null);
        bench.Views.Command("PhysicalBack");
        // The key must not reach the view behind: neither its buttons nor its question about
        // leaving may show.
        Assert.All(["Meridians", "L1", "FaYin", "Confire"], name => Assert.Null(bench.Shown(name)));

        bench.Views.Command("CloseSearchSceneOnModel");
        bench.Views.WaitFor(() => bench.Shown("L1") is not null);
        // The picked point still stands in the bar, and the toolbar was last told to stay away.
        Assert.Equal(("甲", false), (Bar.Title.AcuName, hasToolbar));
    }

    [Fact]
    public void Back_closes_the_search_of_points_before_it_asks_to_leave()
    {
        Start();
        // The bar is closed first, so that the search is the only thing left for the back key to
        // close.
        Bar.closeSubWin();
        bench.Click("search");
        bench.Views.Command("PhysicalBack");
        Assert.Equal((null, null), (bench.Shown("searchInputField"), bench.Shown("Confire")));
        Assert.Equal("clickBack backKWTM", bench.Views.Hear(() =>
        {
            KWTMUICtrl.ClickBack();
            KWTMCtrl.backKWTM();
        }));
        // Only now, with the search gone, does going back lead to the question.
        Assert.NotNull(bench.Shown("Confire"));
    }

    [Fact]
    public void The_surroundings_of_a_point_take_the_place_of_the_listed_parts()
    {
        bench.Click("Median");
        Start();
        (Module.modelListName, Module.neizangListName) = ("Nerve", "Arm");
        // Without a chosen point the first list is used; once B is picked, the same call shows the
        // second one.
        Module.showModel(true);
        Assert.Equal("Nerve", bench.Views.Shown);
        Pick("B");
        Module.showModel(true);
        Assert.Equal("Arm", bench.Views.Shown);
    }

    [Fact]
    public void The_picker_finds_points_by_text_and_tells_of_unknown_ones()
    {
        Start();
        var picker = AcuController.Instance!;
        picker.searchView.Visible = true;
        // The list is filled after the view has become visible; the input field is found only
        // then.
        picker.InitData();
        var input = Assert.IsType<UiInput>(bench.Shown("searchInputField"));
        input.Text = "甲";
        // The test raises the change itself after setting the text, as typing would.
        bench.Views.Hear(() => input.Raise(EventKind.Changed));
        Assert.Null(bench.Shown("B"));
        bench.Click("A");
        Assert.False(picker.searchView.Visible);
        // The names go in encoded by ToSixteen. The known one is accepted in silence, the unknown
        // one raises an alert.
        Assert.Equal(["", "alert"], "甲丁".Select(name => bench.Views.Hear(() => picker.searchACU(Osmer_DirFiles.ToSixteen($"{name}")!))));
    }

    [Fact]
    public void Going_home_ends_the_module()
    {
        Start();
        bench.Views.Hear(ViewerContext.Current.Neighbours.Scenes.ExitOldSceneOnHomeBack);
        Assert.Equal((false, null), (Module.IsRunning, bench.Shown("L1")));
    }

    [Fact]
    public void A_bar_that_the_host_made_deaf_hears_only_through_the_services()
    {
        Start();
        Pick("A");
        // After this command the bar ignores picks, so its title stays at the earlier point
        // although B is picked.
        bench.Views.Command("KWTMKAYABottomState", "false");
        Pick("B");
        Assert.Equal("甲", Bar.Title.AcuName);

        // Creating the service is enough to make the bar follow picks again, and removing it ends
        // that: the last pick of A leaves B in the title.
        var service = new AcuMenuService();
        Pick("B");
        service.ServiceRemove();
        Pick("A");
        Assert.Equal("乙", Bar.Title.AcuName);
    }

    [Fact]
    public void The_root_service_asks_for_its_view_and_opens_the_search_until_it_is_removed()
    {
        List<string> asked = [];
        // The listener must be there before OpenKWTM, because the request is sent during that
        // call.
        Messenger.AddListener<string>(MsgType.Operate_LoadView, asked.Add, "test");
        var tool = bench.Views.Content.Viewer.Root.AddComponent<TestMsg>();
        tool.OpenKWTM();
        Assert.Equal(("JM001", true), (Assert.Single(asked), OpensSearch()));
        tool.CloseKWTM();
        // This also needs the field of the first opening to be gone by now.
        Assert.False(OpensSearch());

        bool OpensSearch()
        {
            bench.Views.Hear(() => Messenger.Broadcast(MsgType.openSearch));
            return bench.Shown("searchInputField") is not null;
        }
    }

    /// <summary>
    /// A null in the last column means that the view offers no list to press. The others begin with
    /// one, and a press in it has to lead to the point.
    /// </summary>
    [Theory]
    [InlineData("ACUBW9", "C", "C")]
    [InlineData("AA01009", "thick1 A", "A")]
    [InlineData("JM003", "thin1 A B", null)]
    [InlineData("JM9", "", null)]
    public void The_number_of_a_view_decides_how_it_begins(string view, string seen, string? listed)
    {
        bench.Views.Open(view);
        Start();
        // Only JM9 begins empty with the button of its line on offer; the others begin with
        // something shown and without that button.
        Assert.Equal((seen, view == "JM9"), (Seen, bench.Shown("L1") is not null));
        if (listed is null) return;
        bench.Click(listed);
        Assert.Equal(listed, Module.thisacu?.qiu);
    }

    [Fact]
    public void The_picker_wants_a_point_of_one_meridian_or_several_meridians()
    {
        Start();
        var picker = AcuController.Instance!;
        picker.searchView.Visible = true;
        picker.InitData();
        // One meridian without a point is too little, so confirming alerts and the picker stays
        // open.
        bench.Click("jlL1 confirm");
        Assert.Equal(("alert", true), (bench.Views.Host.Names.Last(), picker.searchView.Visible));
        // With two meridians chosen no single points are offered.
        bench.Click("jlL2");
        Assert.Null(bench.Shown("B"));
        // Pressing L1 again takes it out, so L2 alone remains and its point C can be confirmed.
        bench.Click("jlL1 C confirm");
        Assert.False(picker.searchView.Visible);

        picker.searchView.Visible = true;
        // A does not belong to L2, so its row shows that the former choice is gone when the picker
        // opens again.
        Assert.NotNull(bench.Shown("A"));
        bench.Views.Command("KWTMKAYABottomState", "true");
        Assert.False(picker.searchView.Visible);
    }

    [Fact]
    public void Home_asks_first_in_an_acupuncture_view()
    {
        Start();
        // The scene type decides whether Home asks, so it is changed after the start.
        PublicData.instance!.vevaNoun!.sceneType = "ACU";
        bench.Click("Home");
        // Nothing may be sent before the question is answered.
        Assert.Empty(bench.Views.Host.Names);
        bench.Click("Confire");
        Assert.Contains("ClickModelLibBack", bench.Views.Host.Names);
    }

    [Fact]
    public void What_a_later_module_does_at_the_end_of_the_meridians_holds_for_every_bar()
    {
        var ends = 0;
        // The action is set while no bar exists, so it cannot belong to one bar and must reach
        // those made later.
        ListeningBar.Current.Hide();
        KWTMBottomManager.SetExitJMProductEvent(() => ends++);
        for (var bar = 1; bar <= 2; bar++)
        {
            ListeningBar.Current.Show();
            bench.Views.Hear(Bar.showConfirm);
            bench.Click("Confire");
            // The count grows by one for each bar, so the action neither gets lost nor runs twice.
            Assert.Equal(bar, ends);
        }
    }

    [Fact]
    public void The_card_of_a_point_names_its_meridian_until_it_is_closed()
    {
        bench.Views.Hear(() => JLSearchControler.Instance.ShowAcuParentPanel(new acu_parent { acuName = "甲", jmName = "一" }));
        Assert.Equal("甲 · 一", Assert.IsType<UiText>(bench.Shown("Text")).Text);
        bench.Click("Close");
        Assert.Null(bench.Shown("Card"));
    }

    [Fact]
    public void The_holder_of_the_right_menu_opens_and_passes_plus_on()
    {
        bench.Views.Hear(() => UIManager.ShowModule<Osmer.BodyTools.CanvasRightMenuPanel>());
        var panel = UIManager.GetModule<Osmer.BodyTools.CanvasRightMenuPanel>()!;
        var heard = "";
        // Only the plus gets an action; the minus is null, and pressing it must do nothing instead
        // of failing.
        panel.RegistAction(_ => heard += "+", null);
        panel.AddProcess(null!);
        panel.ReduceProcess(null!);
        Assert.Equal("+", heard);
    }

    void IMainToolbar.SetMainCanvasActive(bool active) => hasToolbar = active;

    /// <summary>
    /// The model loads after the click, so this waits for acuData, which Seen and the plates depend
    /// on, and then lets the view settle.
    /// </summary>
    private void Start()
    {
        bench.Click("Meridians");
        bench.Views.WaitFor(() => Module.acuData is not null);
        bench.Views.Settle();
    }

    /// <summary>Tells what the host hears of it.</summary>
    private string Pick(string sphere) => string.Join(' ', bench.Views.Hear(() => Module.ShowQiuModelByName(sphere)).Split(' ').Where(name => name != "talkBackVoice"));
}
