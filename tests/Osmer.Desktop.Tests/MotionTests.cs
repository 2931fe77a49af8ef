/*
 * Runs the desktop program offscreen inside the test process and checks what its motion scenes
 * show. Most tests hand an iterator of steps to Play, which starts the program and follows the
 * iterator as a routine of its World; two theories only calculate and need no program. Between the
 * yielded waits the steps click, send messages and assert on the live scene. Helpers such as Part,
 * Reset and Reach work on the shared View, which only Stands sets, so a Stands step has to come
 * before them and again whenever the view is replaced. A failed step ends the program first and is
 * thrown to the test afterwards.
 */
using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.ExceptionServices;
using Newtonsoft.Json.Linq;
using Osmer.Core;
using Osmer.Core.Data;
using Osmer.Core.Util;
using Osmer.Engine;
using Osmer.Module;
using Osmer.Motion;
using Osmer.Special;
using Osmer.Ui;
using Osmer.Viewer.Models;
using Osmer.Viewer.Requests;
using Osmer.Viewer.Scene;
using Osmer.Viewer.Ui;

namespace Osmer.Desktop.Tests;

/// <summary>The motion scenes with the real rig, which only the whole program loads.</summary>
[Collection("In this process")]
public class MotionTests
{
    private static World World => ViewerContext.Current.World;

    /// <summary>
    /// Holds the view that the latest Stands step found, and is null while such a step still waits.
    /// </summary>
    private static BaseAnimModelView? View { get; set; }

    private static RecordPanelController Recorder => RecordPanelController.Instance;

    private static string Lessons => PublicData.instance!.filePath + "Lessons/";

    /// <summary>
    /// The condition itself assigns View, so waiting and fetching are one. View and scene must both
    /// run and the noun must match, or a view that is on its way out would be taken for the new
    /// one.
    /// </summary>
    private static Step Stands(string noun) => Step.Until(() =>
        (View = FrontView() is { State: ModelViewState.Run } view && view.Noun == noun && view.Scene.State == OsmerSceneState.Run ? view : null) is not null);

    [Fact]
    public void A_left_muscle_moves_mirrored_and_slider_roles_and_switches_act_on_it() => Play(Muscle);

    [Fact]
    public void Every_muscle_in_the_lists_of_roles_brings_its_own_text() => Play(Texts);

    [Fact]
    public void A_tendon_is_there_as_long_as_one_of_its_muscles() => Play(Tendon);

    [Fact]
    public void The_woman_has_her_own_measures() => Play(Woman);

    [Fact]
    public void What_is_searched_for_opens_from_the_side_from_which_people_know_it() => Play(Regions);

    [Fact]
    public void A_stage_plays_alone_its_details_dye_one_group_and_the_menu_works_the_pens() => Play(Stages);

    [Fact]
    public void One_figure_exercises_at_a_time_and_only_its_own_muscles_shine_through() => Play(People);

    [Fact]
    public void A_tapped_muscle_tells_what_it_does_in_the_posture() => Play(Yoga);

    [Fact]
    public void The_colours_of_the_roles_stay_when_the_window_turns_and_in_a_lesson() => Play(Colours);

    [Fact]
    public void A_moving_figure_fills_the_height_and_panels_hide_nothing_of_it_when_it_is_turned() => Play(Figures);

    [Fact]
    public void A_lesson_in_a_narrower_window_keeps_an_arm_that_goes_out_to_the_side() => Play(Lifted);

    [Fact]
    public void A_joint_turns_about_the_place_that_the_probe_touches() => Play(Probe);

    [Fact]
    public void Joint_and_probe_stand_beside_an_open_sonogram_and_afterwards_as_before() => Play(Sonogram);

    /// <summary>
    /// With a fade of 1, a clip of 4 stands at 0.5 both half a second after its start and before
    /// its end. In the clip of 1.5 the two fades overlap: at 0.6 the start would give 0.6 and the
    /// end 1.5 - 0.6 = 0.9, and the end counts. With only isstart set, nothing fades at 3.9; with
    /// only isstop, nothing at 0.1.
    /// </summary>
    [Theory]
    [InlineData(4, false, false, 0.5f, 0.5f)]
    [InlineData(4, false, false, 2, 1)]
    [InlineData(4, false, false, 3.5f, 0.5f)]
    [InlineData(1.5f, false, false, 0.6f, 0.9f)]
    [InlineData(4, true, false, 3.9f, 1)]
    [InlineData(4, false, true, 0.1f, 1)]
    [InlineData(4, false, true, 3.75f, 0.25f)]
    public void Masks_fade_at_the_ends_that_their_clip_names(float duration, bool onlyIn, bool onlyOut, float time, float blend) =>
        Assert.Equal(blend, new ShowMuscleOrArrowCueletAsset { duration = duration, guodushichang = 1, isstart = onlyIn, isstop = onlyOut }.BlendAt(time), 0.001);

    [Fact]
    public void The_pelvic_floor_player_holds_all_taps_until_it_is_left_and_goes_home_only_when_nothing_else_comes() => Play(PelvicFloor);

    [Fact]
    public void A_view_without_a_scene_waits_unseen_below_a_movement_and_comes_back_whole() => Play(OverOlderView);

    /// <summary>
    /// Slider places before the first point and behind the last give null, and so does an empty key
    /// point. The same two points in the other order give 14 instead of 25, so it matters which one
    /// is the start.
    /// </summary>
    [Theory]
    [InlineData("24#0", "72#40", 0.45f, 25f)]
    [InlineData("72#40", "24#0", 0.45f, 14f)]
    [InlineData("24#0", "72#40", 0.1f, null)]
    [InlineData("24#0", "72#40", 0.7f, null)]
    [InlineData("", "72#40", 0.45f, null)]
    public void The_angle_is_read_off_only_between_its_key_points(string start, string end, float slider, float? angle) => Assert.Equal(angle, AngleReadout.Of(start, end)?.At(slider, 5));

    private static IEnumerator<Step?> PelvicFloor()
    {
        // The handlers below raise these captured counters, and the asserts read them at several
        // stages, so both count from the beginning of the program's steps to their end.
        var (player, homes, taps) = (PelvicRecoverTimelineCtrl.instance, 0, 0);
        SystemManager.OnHomeBack += () => homes++;
        EventController.Instance.oneClickEventQueue.addController("test", _ => taps++, WINDOWS_MODE.FULLSCREEN);
        ViewSwitch.Current.changeSubmodel("GUPEN001");
        yield return Step.Until(() => player is { isStart: true, time: > 1.5f });
        Tap();
        // A second for the tap to arrive, otherwise a late one would pass for one that was held.
        yield return Step.Seconds(1);
        Assert.Equal(0, taps);

        Click("planes");
        var line = OlderViews.Current.LineOf("GUPEN_ANIMATION");
        // Taken while planes is selected. ResetModel then lets the button go, and showing the
        // taken choice has to select it again and leave the models of the set active.
        var chosen = line.Choice!.Take()!;
        UIFunction.instance!.ResetModel();
        yield return Step.Seconds(0.2f);
        Assert.False(Find<UiButton>("planes").Selected);
        line.Choice.Show(chosen, false);
        Assert.True(Find<UiButton>("planes").Selected);
        Assert.All(Timelines.FindSet("GUPEN001", null)!.Get<BlueformData>()!.models, part => Assert.True(part.Entity.ActiveInHierarchy));

        player.BackBtn();
        // Follows BackBtn without a wait, so another view is already coming when the player is
        // left. That is why homes must still be 0 once GUPEN002 plays.
        ViewSwitch.Current.changeSubmodel("GUPEN002");
        yield return Step.Until(() => player is { isStart: true, time: > 1.5f });
        Assert.Equal(0, homes);

        player.BackBtn();
        // Leaving twice must go home only once; the count of 1 below would show a second time.
        player.BackBtn();
        yield return Step.Until(() => homes > 0);
        ViewSwitch.Current.changeSubmodel("AM001");
        yield return Stands("AM001");
        yield return Step.Seconds(1);
        Tap();
        yield return Step.Seconds(1);
        // One tap, though two were made: the one made over the player was dropped and not
        // delivered later.
        Assert.Equal((1, 1), (homes, taps));

        SceneManagement.instance.RemoveAllScene();
        SceneManagement.instance.ChangeView("DZFX003");
        // Waits for the timeline to stop by itself. Time > 1 keeps a player that hasn't begun yet
        // from passing for one that has ended.
        yield return Step.Until(() => Timelines.FindSet("DZFX003", null)?.Get<TimelinePlayer>() is { IsPlaying: false, Time: > 1 });
        Assert.Equal(2.917f, Timelines.FindSet("DZFX003", null)!.Get<TimelinePlayer>()!.Time, 0.001);

        static void Tap()
        {
            World.Input.TouchDown(0, new(560, 240));
            World.Input.TouchUp(0, new(560, 240));
        }
    }

    private static IEnumerator<Step?> OverOlderView()
    {
        ViewSwitch.Current.changeSubmodel("GGSJ0001");
        // FrontView finds no movement view here, so Stands can't be used; the title and the bone
        // in the model data tell that the older view is ready.
        yield return Step.Until(() => FrontView() is null && !ViewSwitch.Current.OwesTitle && ModelControll.instance!.currentModelData.ContainsKey("GuGu_R"));
        // Kept from before the movement opens, so that the end can check this very object: hidden
        // meanwhile, but neither destroyed nor loaded anew.
        var femur = ModelControll.instance!.currentModelData["GuGu_R"];
        SceneFeatures.Current.Open(new MotionRequest("AM001", "", PPTRkeyMode.CopyPTT));
        yield return Stands("AM001");
        Assert.False(femur.Entity.ActiveInHierarchy);

        SceneManagement.instance.RemoveScene();
        yield return Step.Until(() => FrontView() is null);
        Assert.True(femur is { IsDestroyed: false, Entity.ActiveInHierarchy: true });
        Assert.Equal("GGSJ0001", PublicData.instance!.vevaNoun!.nounNo);
    }

    private static IEnumerator<Step?> People()
    {
        const string Man = "male_rig_male_body", Woman = "woman_rig_Fitness_Famale_body", Gluteus = "_mask_gluteus_maximus_lower_0";
        ViewSwitch.Current.changeSubmodel("KF001");
        yield return Stands("KF001");
        // The masks are looked at only after the movement has gone on for a while.
        yield return Step.Until(() => View!.Time > 1.5f);
        Assert.Equal([Man, "KF001_QX"], Shown());
        // The text came with the view and stays, so the body stands beside it for good.
        Assert.InRange(UiSystem.Of(World).Room.LastingDocked.X, 400, 800);
        Assert.True(IsSeen("man_rig", "male_rig_male_shorts" + Gluteus));

        // The button changes the figure. Afterwards her body and mask must be there and his gone,
        // and the movement must be playing when the masks are compared.
        Click("nv");
        View!.ReceiveMessage(FunctionID.ModelClick, SceneMessageCMD.AnimationPause, null);
        yield return Step.Seconds(0.1f);
        Assert.Equal([Woman, "KF001_NV"], Shown());
        Assert.True(View.currentPlayState && IsSeen("woman_rig", "woman_rig_Fitness_Famale_Pants_low" + Gluteus) && !IsSeen("man_rig", "male_rig_male_shorts" + Gluteus));

        Click("jirou");
        // Reset comes after jirou on purpose: it must bring neither figure back, and the two
        // muscles must still have their colours.
        Reset();
        Assert.Equal(["GuGu_R", "Am_BanJianJi_R", "KF001_gugeQx"], Shown());
        Assert.Equal((ModelDyeType.DyeYd, ModelDyeType.DyeXt), (Part("Am_TunDaJi_R_02").currentDyeType, Part("Am_BanJianJi_R").currentDyeType));

        // Keeps the order of this list, so the expected names have to stand in the same order. The
        // shoes are among the candidates because they must not be seen beside the bodies.
        static string[] Shown() => Array.FindAll(
            [Man, Woman, "male_rig_male_shoe", "woman_rig_Fitness_Famale_Shoes", "GuGu_R", "Am_BanJianJi_R", "KF001_QX", "KF001_NV", "KF001_gugeQx"], name => Part(name).isActive);

        static bool IsSeen(string set, string mask) => Timelines.FindSet(set, View)!.FindDeep(mask)!.ActiveInHierarchy;
    }

    private static IEnumerator<Step?> Yoga()
    {
        ViewSwitch.Current.changeSubmodel("YOGA001");
        yield return Stands("YOGA001");
        Click("lengthening");
        Assert.Equal(ModelDyeType.DyeYc, Part("Am_GuWaiCeJi_R").currentDyeType);
        // The first muscle has a role in this posture and its title goes on with what it does; of
        // the second only the beginning, its name, is checked. The message names the muscle, so it
        // doesn't matter where it lies on the screen.
        foreach (var (muscle, said) in new[] { ("Am_GuWaiCeJi_R", "股外侧肌：在被拉长的同时用力"), ("Am_GongJi_R", "肱肌") })
        {
            View!.ReceiveMessage(FunctionID.ModelClick, SceneMessageCMD.ModelClick, muscle);
            Assert.StartsWith(said, Find<UiText>("BGTitle").Text);
        }

        Reset();
        Assert.Equal(ModelDyeType.None, Part("Am_GuWaiCeJi_R").currentDyeType);
        // This click has to dye again, so Reset must have released the button as well as the
        // colour.
        Click("lengthening");
        Assert.Equal(ModelDyeType.DyeYc, Part("Am_GuWaiCeJi_R").currentDyeType);
    }

    private static IEnumerator<Step?> Colours()
    {
        // Each entry is a view, a joint to open from it or null, and the buttons to click in that
        // order. A name that stands twice is clicked twice.
        foreach (var (view, joint, roles) in new (string, string?, string[])[]
        {
            ("AM001", null, ["primeMovers", "antagonists", "antagonists"]),
            ("YOGA001", null, ["lengthening", "stabilising"]),
            ("KF001", null, ["jirou"]),
            ("DZFX001", "DZFX001_2_2", ["dye", "dyeXT"]),
        })
        {
            ViewSwitch.Current.changeSubmodel(view);
            yield return Stands(view);
            if (joint is not null) Click("n16", joint);
            yield return Stands(joint ?? view);
            // Recording starts before the roles are clicked, so that the lesson contains these
            // clicks and can repeat them later.
            Recorder.ShowRecordPanel(Lessons);
            Recorder.InitRecord();
            yield return Step.Seconds(0.2f);
            Click(roles);
            yield return Step.Seconds(0.2f);
            Recorder.Close();
            // The old view object is kept beside its looks, to tell below when the resized window
            // has built another one.
            var (seen, before) = (Looks(), View);
            // Without a colour in it, the comparisons below would hold for a scene in which
            // nothing was dyed.
            Assert.Contains("Dye", seen);

            World.Screen.Resize(400, 640);
            // Must come before Stands, which the old view would fulfil at once.
            yield return Step.Until(() => FrontView() != before);
            yield return Stands(joint ?? view);
            yield return Step.Seconds(1);
            Assert.Equal(seen, Looks());
            World.Screen.Resize(640, 400);
            yield return Step.Seconds(1);

            // Another view goes between, so the lesson has to open the recorded one itself.
            ViewSwitch.Current.changeSubmodel("AM002");
            yield return Stands("AM002");
            // The rounds share one folder, and Max takes the path that sorts last, so the lesson
            // just recorded must have the greatest name.
            Recorder.ShowPlayPanel(Directory.GetFiles(Lessons, "*.xml").Max()!);
            yield return Stands(joint ?? view);
            yield return Step.Seconds(2);
            Assert.Equal(seen, Looks());
            Recorder.Close();
        }

        // Sorted, because the views before and after are compared as text and the order of their
        // parts must not matter.
        static string Looks() => string.Join('\n', View!.CurrentModelData.Where(part => part.Value.isActive).Select(part => $"{part.Key} {part.Value.currentDyeType}").Order());
    }

    /// <summary>One squats with the arms before the body, one walks, one takes a long step.</summary>
    private static IEnumerator<Step?> Figures()
    {
        foreach (var view in new[] { "DZFX001_1_1", "DZFX002_1_3", "YOGA003" })
        {
            ViewSwitch.Current.changeSubmodel(view);
            yield return Stands(view);
            // Paused, so that only DragAnimProgress in Reach decides the posture.
            View!.AnimPause();
            yield return Step.Seconds(1);
            yield return RoomFit.WhenStill(World);
            var (ui, body) = (UiSystem.Of(World), View.ModelOperatorHandle!.newEntita.Transform);
            // The part of the window that panels leave free around the middle, converted to screen
            // measures to be compared with Reach.
            var free = ui.ToScreen(ui.Room.AroundMiddle(keepsHeight: true));
            var highest = Reach().Max.Y;
            var lowest = float.MaxValue;
            // Reach is measured before each turn, at 0, 90, 180 and 270 degrees, and the fourth
            // turn brings the body back to where it began. A foot or arm that comes towards the
            // eye can reach lower than in the first direction.
            for (var quarter = 0; quarter < 4; quarter++, body.RotateAround(body.Position, body.Up, 90)) lowest = MathF.Min(lowest, Reach().Min.Y);
            // In a free height of 300, for example, the figure has to span more than 270, and its
            // lowest point must stay above the lower edge in all four directions.
            Assert.True(lowest > free.Y && highest - lowest > 0.9f * free.Height, $"{view}: {lowest} to {highest} in {free}");
        }
    }

    /// <summary>The body is pushed and turned while the lesson is recorded.</summary>
    private static IEnumerator<Step?> Lifted()
    {
        ViewSwitch.Current.changeSubmodel("AM006");
        yield return Stands("AM006");
        View!.AnimPause();
        yield return Step.Seconds(1);
        Recorder.ShowRecordPanel(Lessons);
        Recorder.InitRecord();
        yield return Step.Seconds(0.5f);
        var body = View.ModelOperatorHandle!.newEntita.Transform;
        // Happens while recording, so the lesson has to repeat both the push and the turn of 20
        // degrees. The push brings the body out of the middle, which makes the narrow window
        // harder to fit.
        body.Position -= new Vector3(0.2f, 0, 0);
        body.RotateAround(body.Position, body.Up, 20);
        yield return Step.Seconds(3);
        Recorder.Close();
        // Kept to tell, during playback, when the lesson has come as far as the turn.
        var turned = body.Rotation;

        World.Screen.Resize(300, 640);
        ViewSwitch.Current.changeSubmodel("AM002");
        yield return Stands("AM002");
        Recorder.ShowPlayPanel(Directory.GetFiles(Lessons, "*.xml").Max()!);
        yield return Stands("AM006");
        // A quaternion and its negative are the same rotation, hence Abs. Above 0.9999 the two
        // differ by less than about 1.6 degrees.
        yield return Step.Until(() => MathF.Abs(Quaternion.Dot(View!.ModelOperatorHandle!.newEntita.Transform.Rotation, turned)) > 0.9999f);
        yield return Step.Seconds(0.2f);
        var way = Reach();
        Assert.True(way.Min.X > 0 && way.Max.X < 300, $"{way.Min.X} to {way.Max.X}");
        Recorder.Close();
    }

    /// <summary>Where on the screen the body is seen from the beginning of its movement to the end.</summary>
    private static Bounds Reach()
    {
        var (eye, all) = (Camera.Main(World)!, Bounds.Empty);
        foreach (var progress in new[] { 0, 0.25f, 0.5f, 0.75f, 1 })
        {
            View!.DragAnimProgress(progress);
            foreach (var part in View.ModelOperatorHandle!.newEntita.GetAllInChildren<MeshDrawing>().Where(part => part.IsActiveAndEnabled))
                foreach (var point in SeenParts.Outline(part)) all = all.Including(eye.WorldToScreen(point));
        }

        return all;
    }

    private static IEnumerator<Step?> Probe()
    {
        ViewSwitch.Current.changeSubmodel("JGCS001_1");
        yield return Step.Until(() => JGCSModelCtrl.instance is { isJGDH: true, WorkingProbe.ActiveInHierarchy: true } && !ViewSwitch.Current.OwesTitle);
        // The camera may still be moving when the probe appears; its place on the screen can only
        // be compared once the room is still.
        yield return Step.Seconds(4);
        yield return RoomFit.WhenStill(World);
        var probe = JGCSModelCtrl.instance.WorkingProbe!;
        var (before, turn) = (Touched(), probe.Transform.Rotation);
        // A drag of 300 sideways. The next check wants |dot| below 0.95, a turn of more than about
        // 36 degrees, as a joint that hardly turned would keep the place anyway.
        TouchController.instance.roration(default, new(300, 0, 0));
        Assert.True(MathF.Abs(Quaternion.Dot(turn, probe.Transform.Rotation)) < 0.95f);
        Assert.True(Vector3.Distance(before, Touched()) < 3, $"{before} {Touched()}");

        // Takes the points within 0.001 of the smallest local Z as the face of the probe and
        // projects the middle of their bounds. Z is set to 0 so that only the distance on the
        // screen counts, not the depth.
        Vector3 Touched()
        {
            var points = probe.Get<MeshDrawing>()!.Mesh!.Positions;
            var face = points.Min(point => point.Z) + 0.001f;
            return Camera.Main(World)!.WorldToScreen(probe.Transform.ToWorld(Bounds.Of([.. points.Where(point => point.Z < face)]).Centre)) with { Z = 0 };
        }
    }

    private static IEnumerator<Step?> Sonogram()
    {
        ViewSwitch.Current.changeSubmodel("JGCS003_2");
        yield return Step.Until(() => JGCSModelCtrl.instance is { isJGDH: true, WorkingProbe.ActiveInHierarchy: true } && !ViewSwitch.Current.OwesTitle);
        yield return Step.Seconds(4);
        yield return RoomFit.WhenStill(World);
        var (eye, room, tab) = (Camera.Main(World)!, UiSystem.Of(World).Room, UIManager.GetModule<CommonLeftPanel>()!.Entity.FindDeep("BtnJGCSImage")!.Get<UIToggle>()!);
        // The framing before the image opens; after closing it must be equal to this again, not
        // only similar.
        var usual = eye.Framing;
        tab.isOn = true;
        yield return Step.Seconds(4);
        yield return RoomFit.WhenStill(World);
        var free = UiSystem.Of(World).ToScreen(room.AroundMiddle(keepsHeight: true));
        // Makes sure that the open image really takes room on the right, or the check of the
        // points below would prove nothing.
        Assert.True(room.AroundMiddle(keepsHeight: true).Right < room.Docked.Right, "no sonogram lies there");
        // The whole outlines of the probe and both bones have to lie between the left and right
        // edge of the free room; their height isn't checked.
        foreach (var part in (Entity[])[JGCSModelCtrl.instance.WorkingProbe!, .. new[] { "GenGu_L", "ZuMuZhiYuanJieZhiGu_L" }.Select(bone => Viewer.Scene.FrontView.Current!.Parts[bone].Entity)])
            foreach (var point in SeenParts.Outline(part.Get<MeshDrawing>()!).Select(eye.WorldToScreen)) Assert.InRange(point.X, free.X, free.Right);
        tab.isOn = false;
        yield return Step.Seconds(1);
        yield return RoomFit.WhenStill(World);
        Assert.Equal(usual, eye.Framing);
    }

    private static IEnumerator<Step?> Woman()
    {
        List<float> arms = [];
        // The order matters: arms[0] is measured on the view ending in M and arms[1] on the one
        // ending in F. Were both to load the same mesh, the ratio would be 1 and miss the range.
        foreach (var view in new[] { "JCMXST001M", "JCMXST001F" })
        {
            ViewSwitch.Current.changeSubmodel(view);
            yield return Step.Until(() => Viewer.Scene.FrontView.Current is { Anatomy.State: ModelViewState.Run } front && front.Row?.nounNo == view && front.Parts.ContainsKey("GongGu_R"));
            arms.Add(Viewer.Scene.FrontView.Current!.Parts["GongGu_R"].Entity.Get<MeshDrawing>()!.Mesh!.Bounds.Size.Z);
        }

        // She is as tall as he, and slimmer. From front to back, for across, the slant of the bone is most of its size.
        Assert.InRange(arms[1] / arms[0], 0.75f, 0.96f);
    }

    private static IEnumerator<Step?> Regions()
    {
        ViewSwitch.Current.changeSubmodel("JCMXST001M");
        yield return Step.Until(() => Viewer.Scene.FrontView.Current is { Anatomy.State: ModelViewState.Run, Row.nounNo: "JCMXST001M" } front && front.Parts.ContainsKey("GuDongMai_L"));
        var view = Viewer.Scene.FrontView.Current!.Anatomy!;
        // Name, parts, turn about Y and tilt about X in degrees. The first two entries are the
        // same search on the left and the right, and their turns mirror each other: 360 - 207 =
        // 153.
        foreach (var (name, parts, turn, tilt) in new[]
        {
            ("踝管", "JingGuHouJi_L,JingShenJing_L", 207, 0), ("踝管", "JingGuHouJi_R,JingShenJing_R", 153, 0), ("股三角", "FengJiangJi_L,GuDongMai_L", 0, 0),
            ("胫骨后肌", "JingGuHouJi_R", 180, 0), ("内耳", "QianTing_R,ErWo_R", -90, 0), ("踇收肌", "MuShouJi_Zu_L", -90, -45),
        })
        {
            view.SendMessageInScene(FunctionID.SearchFunction, SceneMessageCMD.SearchModel, new JObject { ["ResNo"] = parts, ["ResName"] = name }.ToString());
            yield return Step.Seconds(3);
            // The product turns first and tilts afterwards. A dot of 0.999 allows about 5 degrees,
            // and the upper end leaves room for rounding.
            Assert.InRange(MathF.Abs(Quaternion.Dot(Angles.FromEuler(tilt, 0, 0) * Angles.FromEuler(0, turn, 0), view.ModelOperatorHandle!.newEntita.Transform.Rotation)), 0.999f, 1.001f);
        }
    }

    /// <summary>
    /// The request names a left muscle, yet the parts end in _R, because the view shows the right
    /// ones mirrored. So the expected direction is mirrored too: 360 - 285 = 75.
    /// </summary>
    private static IEnumerator<Step?> Muscle()
    {
        const string Head = "Am_GongErTouJiChangTou_R", Triceps = "Am_GongSanTouJiChangTou_R", Other = "Am_GongJi_R";
        SceneFeatures.Current.Open(new MotionRequest("AM001", "GongErTouJiChangTou_L", PPTRkeyMode.CopyPTT));
        yield return Stands("AM001");
        yield return Step.Seconds(0.2f);
        Assert.True(View is AnimationModelView { IsMirror: true, currentPlayState: true });
        Assert.Equal("肱二头肌长头（左）", Find<UiText>("chinese").Text);
        Assert.True(Part(Head).isSeleted && !Part(Triceps).isActive);
        // From its own side: a right one is seen at 285°.
        Assert.Equal(75, View.ModelOperatorHandle!.newEntita.Transform.Euler.Y, 1f);

        // A tap on the slider stops it there, not where it has come to.
        var slider = Find<UiSlider>("animslider");
        var middle = UiSystem.Of(World).ToScreen(slider.ToRoot(slider.Size / 2));
        World.Input.TouchDown(0, middle);
        World.Input.TouchUp(0, middle);
        // Had the tap not stopped the movement, the slider would have moved on from the middle in
        // this time.
        yield return Step.Seconds(0.2f);
        Assert.Equal(0.5f, slider.Value, 0.02f);

        View!.AnimPause();
        View.DragAnimProgress(1);
        Assert.Equal("140°", Find<UiText>("textDynamicNum").Text);
        // Progress 0.5 is 1.5 in time. No step is yielded between play and the assert, so the
        // clock can't have gone on, and play must continue from here instead of starting over.
        View.DragAnimProgress(0.5f);
        Find<UiButton>("play").Click();
        Assert.Equal(1.5f, View.Time, 0.01);

        Click("antagonists", "antagonists");
        Assert.True(Part(Triceps) is { isActive: true, currentDyeType: ModelDyeType.DyeJk });
        // hideOther leaves the chosen head alone on view, and hideChoose then does the reverse:
        // the head goes and the others come back, but the triceps stays away.
        Click("antagonists", "hideOther");
        Assert.True(Part(Head).isActive && !Part(Other).isActive);
        Click("hideChoose");
        Assert.True(!Part(Head).isActive && Part(Other).isActive && !Part(Triceps).isActive);

        Reset();
        // Reset also disables hideChoose, and the click after it must show the triceps at once, so
        // no state of the role is left over.
        Assert.True(Part(Head).isActive && !Part(Triceps).isActive && !Find<UiButton>("hideChoose").Enabled);
        Click("antagonists");
        Assert.True(Part(Triceps).isActive);

        // Two roles at once, each in its own colour.
        Click("primeMovers", "synergists");
        Assert.Equal((ModelDyeType.DyeYd, ModelDyeType.DyeXt), (Part(Other).currentDyeType, Part("Am_GongRaoJi_R").currentDyeType));

        PutToolsDown();

        // A lesson brings the list along from which this movement was chosen.
        View!.Functions.OfType<AnimModelMessageFunction>().Single().Choice!.Show(new JObject { ["Numbers"] = "AM001,AM002" }, false);
        Click("AM002");
        yield return Stands("AM002");
        Click("AM001");
        yield return Stands("AM001");
    }

    private static IEnumerator<Step?> Texts()
    {
        var asked = 0;
        // Covers all movements whose number begins with AM, and collects the numbers before the
        // first scene opens.
        foreach (var movement in DBUtils._DBInstance().ExecuteQuery($"select am_no from osmer_anim_info where am_no like 'AM%'").Select(row => row["am_no"]).ToList())
        {
            SceneFeatures.Current.Open(new MotionRequest(movement, "", PPTRkeyMode.CopyPTT), AddScentType.ReplaceCurrent);
            yield return Stands(movement);
            foreach (var role in View!.GetDyeMenuDataList())
            {
                foreach (var (muscle, row) in BaseAnimModelView.GetModelDicByModelList(role))
                {
                    Click(role.DyeName, muscle);
                    // The muscle stands on both sides only so that a failure names it.
                    Assert.Equal((muscle, row.sm_description), (muscle, Find<UiComponent>("ScrowText").Require<UiText>("n0").Text));
                    asked++;
                }
            }
        }

        // Guards against loops that pass because they found no movement, role or muscle.
        Assert.InRange(asked, 100, 1000);
    }

    private static IEnumerator<Step?> Tendon()
    {
        const string Tendon = "Am_GenJian_R", Calf = "Am_FeiChangJiNeiCeTou_R", Thigh = "Am_FengJiangJi_R";
        SceneFeatures.Current.Open(new MotionRequest("AM012", "FeiChangJiNeiCeTou_R", PPTRkeyMode.CopyPTT));
        yield return Stands("AM012");
        yield return Step.Seconds(0.2f);
        // The calf muscle was asked for and stays, and the tendon with it, although nobody chose
        // the tendon.
        Click("hideOther");
        Assert.True(Part(Tendon).isActive && Part(Calf).isActive && !Part(Thigh).isActive);

        Reset();
        Click("synergists");
        // The tendon is shown with the role but keeps its own colour.
        Assert.True(Part(Tendon) is { isActive: true, currentDyeType: ModelDyeType.None });
        // Now the role is hidden, and with its last visible muscle the tendon has to go; the third
        // click brings it back.
        Click("synergists");
        Assert.False(Part(Tendon).isActive || Part(Calf).isActive);
        Click("synergists");
        Assert.True(Part(Tendon).isActive);
    }

    private static IEnumerator<Step?> Stages()
    {
        // Added before the scene is built, so that its view gets this function; further down it is
        // found among the view's functions.
        SceneFeatures.Current.AddFunction((view, line) => new TeachPenFuction(view, line.Id));
        var scene = new ViewScene(SceneFeatures.Current.RecipeOf("MotionAnalysisScene"), "DZFX001", PPTRkeyMode.CopyPTT);
        scene.SceneBuild();
        SceneManagement.instance.AddScene(scene, AddScentType.Overlay);
        yield return Stands("DZFX001");
        Click("n16", "DZFX001_2");
        View!.AnimPause();
        View.DragAnimProgress(0.95f);
        Click("n15");
        Assert.Equal(3.8f, View.Time, 0.01);
        // From 3.8 these 0.4 seconds would lead beyond 4, but the stage has to stop by itself
        // exactly there.
        yield return Step.Seconds(0.4f);
        Assert.Equal((4, false, "起立"), (View.Time, View.currentPlayState, Find<UiText>("n31").Text));

        var pens = View.Functions.OfType<TeachPenFuction>().Single();
        // Nine clicks give seven messages. The second OpenTeach carries 2#3#1 where the first had
        // 0#0#0: mode, colour and thickness outlast the closing.
        Click("teach", "penOptions", "n71", "n78", "n83", "n100", "teach", "teach", "clearAll");
        Assert.Equal("OpenTeach 0#0#0,ChoosePenMode 2,ChoosePenColor 3,ChooseThickness 1,CloseTeach ,OpenTeach 2#3#1,ClearPenHandwriting ", string.Join(',', pens.Heard));
        PutToolsDown();
        Click("teach");
        Assert.False(scene.UiManager.ClearAndFreeIfHave());
        Click("systems", "system3", "n59");
        Assert.False(Part("GuWaiCeJi_R").isActive);
        Click("n55");
        Assert.True(Part("GuWaiCeJi_R").isActive);
        Click("n59");
        // After n59 has hidden the muscle again, Reset must show it, and n59 must hide it once
        // more without systems being opened anew.
        Reset();
        Assert.True(Part("GuWaiCeJi_R").isActive);
        Click("system3", "n59");
        Assert.False(Part("GuWaiCeJi_R").isActive);

        Click("DZFX001_2_2");
        yield return Stands("DZFX001_2_2");
        // The beginning of this detail is 2 in time, not 0, so its slider covers its own piece of
        // the movement.
        View!.DragAnimProgress(0);
        Assert.Equal((2, "112°"), (View.Time, Find<UiText>("n35").Text));
        // dyeXT comes after dyeYD, and only the later group may keep its colour. The muscle picked
        // in the list before must still be selected.
        Click("working", "workingYD", "GuWaiCeJi_R", "dye", "dyeYD", "dyeXT");
        Assert.True(Part("GuWaiCeJi_R").isSeleted);
        Assert.Equal((ModelDyeType.None, ModelDyeType.DyeXt), (Part("GuNeiCeJi_R").currentDyeType, Part("GuZhiJi_R").currentDyeType));
        Reset();
        Click("dyeXT");
        Assert.Equal(ModelDyeType.DyeXt, Part("GuZhiJi_R").currentDyeType);
    }

    /// <summary>On a slide that happens when the body goes back into its frame.</summary>
    private static void PutToolsDown()
    {
        var teach = Find<UiButton>("teach");
        // A click on a selected button would switch it off, and then the message below would have
        // nothing to undo.
        if (!teach.Selected) teach.Click();
        Assert.True(teach.Selected);
        View!.Scene.SendMessageInScene(FunctionID.Scene, FunctionID.All, SceneMessageCMD.PPTWindowRecovery);
        Assert.False(teach.Selected);
    }

    /// <summary>
    /// Null without a scene, and also when the front scene has no movement view. Other places write
    /// Viewer.Scene.FrontView in full because this method hides that name.
    /// </summary>
    private static BaseAnimModelView? FrontView() => SceneManagement.instance.getCurrentScene()?.modelViewList.OfType<BaseAnimModelView>().FirstOrDefault();

    private static Model Part(string name) => View!.GetModelByName(name)!;

    /// <summary>
    /// Updates the interface first, so that what the last click opened or hid counts. Of several
    /// shown parts with the name it takes the last, those of the panels coming after those of the
    /// page. It throws if there is none, so finding something also proves that it is shown.
    /// </summary>
    private static T Find<T>(string name) where T : UiObject
    {
        var ui = UiSystem.Of(World);
        ui.Update();
        return (View?.Scene.UiManager.UIPageRoot?.Descendants() ?? []).Concat(ui.Panels.Root.Descendants()).OfType<T>().Last(part => part.Name == name && part.IsShown);
    }

    private static void Reset() => View!.Scene.SendMessageInScene(FunctionID.Scene, FunctionID.All, SceneMessageCMD.Reset);

    /// <summary>
    /// Each name is looked up only after the click before it, so one click can open the menu that
    /// contains the next.
    /// </summary>
    private static void Click(params string[] names) => Array.ForEach(names, name => Find<UiButton>(name).Click());

    /// <summary>Runs the steps inside the program, once its first movement plays.</summary>
    private static void Play(Func<IEnumerator<Step?>> steps, [CallerMemberName] string name = "")
    {
        var folder = Directory.CreateTempSubdirectory("osmer-motion-").FullName;
        var script = Path.Combine(folder, "script.txt");
        // The last line keeps the script waiting while the steps run; Follow ends the program when
        // they are done.
        File.WriteAllText(script, "expect vexaReady 20\nsend changeSubmodel AM002\nexpect title 30\nexpect never 120");
        // Stands until the steps begin, so a program that ends without having started them fails
        // the test.
        Exception? fault = new TimeoutException(name);
        EngineLog.Written += Begin;
        using (var program = new DesktopProgram(new DesktopOptions { Offscreen = true, Script = script, Data = Path.Combine(folder, "data"), Detail = "small", Width = 640, Height = 400 }))
            program.Run();
        // Begin removes itself when it starts the steps; this is for a run in which it never did,
        // so that it can't act in the next test.
        EngineLog.Written -= Begin;
        Directory.Delete(folder, recursive: true);
        // Thrown only after the program is closed and the folder deleted, and with the stack of
        // the step that failed.
        if (fault is not null) ExceptionDispatchInfo.Throw(fault);

        void Begin(LogLevel level, string text)
        {
            if (text != "AnimPlayListenerEventTrue") return;
            // The line can be logged again with each movement, but the steps may start only once.
            EngineLog.Written -= Begin;
            World.Routines.Start(script, Follow());
        }

        IEnumerator<Step?> Follow()
        {
            yield return Stands("AM002");
            var (own, goesOn) = (steps(), true);
            // MoveNext runs inside Record.Exception because an iterator can't yield within a try
            // that has a catch. A success sets fault to null; an exception or the end of the steps
            // leaves the loop.
            while ((fault = Record.Exception(() => goesOn = own.MoveNext())) is null && goesOn)
            {
                // Holds during the wait. If the program ends before the step is fulfilled, this is
                // what the test reports; the next successful MoveNext clears it.
                fault = new TimeoutException(name);
                yield return own.Current;
            }

            // Reached after a failed step too, so the program doesn't wait for its script to run
            // out.
            World.AskToQuit();
        }
    }

    /// <summary>Stands in for the pens, and notes what they are told.</summary>
    private sealed class TeachPenFuction(BaseModelView view, FunctionID id) : BaseNoUIModelFuction(view, id, false)
    {
        public List<string> Heard { get; } = [];

        public override void ReceiveMessage(FunctionID source, SceneMessageCMD cmd, object? para)
        {
            // Notes only what comes from the right menu. Without a value the space remains, as in
            // "CloseTeach ".
            if (source == FunctionID.RightMenu) Heard.Add($"{cmd} {para}");
        }
    }
}
