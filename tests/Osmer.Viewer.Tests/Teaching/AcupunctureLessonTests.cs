/*
 * Records short lessons in the acupuncture view and plays them back. Most tests act on an AcuBench
 * between InitRecord and StopRecord of the shared RecordPanelController, play the single XML file
 * that this leaves in the Lessons folder, and wait until the view has gone through the expected
 * states in order. What was done before InitRecord has to come from the state in which the lesson
 * begins, the rest from its steps. The last test hands one step to RecordCommand and compares what
 * became of its position.
 */
using System.Numerics;
using Newtonsoft.Json.Linq;
using Osmer.Acupuncture;
using Osmer.Module;
using Osmer.Viewer.Marks;
using Osmer.Viewer.Models;
using Osmer.Viewer.Scene;
using Osmer.Viewer.Tests.Acupuncture;
using Osmer.Viewer.Ui;

namespace Osmer.Viewer.Tests.Teaching;

public sealed class AcupunctureLessonTests
{
    /// <summary>A lesson is played by the viewer's clock, which shall reach its end on a busy machine too.</summary>
    private const double LessonFrame = 0.02;

    [Fact]
    public void A_picked_acupoint_and_the_anatomy_are_played_and_every_pass_begins_without_them()
    {
        using var bench = new AcuBench("AA0100003N");
        UIFunction.Create(bench.World);
        var (recorder, folder) = (RecordPanelController.Instance, PublicData.instance!.filePath + "Lessons");
        recorder.ShowRecordPanel(folder);
        recorder.InitRecord();
        bench.Rest();
        bench.Tap(bench.View.CurrenLoadBlueformSet!.FindDeep("Qiu_ST36")!);
        bench.View.ChangeToAnatomyState();
        bench.Rest();
        recorder.StopRecord();

        recorder.ShowPlayPanel(Assert.Single(Directory.GetFiles(folder, "*.xml")));
        var picked = new OsmerSelectInformation(OsmerSelectType.ACUPoint, "Qiu_ST36");
        // Nothing in the recording takes back the pick or the anatomy, so the last pair, neither
        // of them, can come about only when a second pass begins.
        foreach (var (isPicked, isAnatomy) in new[] { (false, false), (true, false), (true, true), (false, false) })
            bench.Scenes.WaitFor(() => (bench.View.LastSelection == picked, bench.View.AnatomyFlag) == (isPicked, isAnatomy), LessonFrame);
    }

    [Fact]
    public void Of_a_pair_of_spheres_the_one_that_was_tapped_is_marked_in_the_lesson_too()
    {
        using var bench = new AcuBench("AA0100003N");
        UIFunction.Create(bench.World);
        var (recorder, folder) = (RecordPanelController.Instance, PublicData.instance!.filePath + "Lessons");
        // Two spheres bear this name, and the last is the one that doesn't lie at theQiu. It is
        // tapped before the recording, so no recorded step tells which of the two it was.
        bench.Tap(bench.View.Spheres.Last(sphere => sphere.Name == "Qiu_ST36"));
        recorder.ShowRecordPanel(folder);
        recorder.InitRecord();
        bench.Rest();
        recorder.StopRecord();

        var point = bench.Lines.GetACUPointInfo("Qiu_ST36")!;
        var tapped = point.Centre;
        Assert.NotEqual(point.theQiu, tapped);
        // Moves the mark to the other sphere, so that the wait below can't be met by what the tap
        // itself has left.
        point.Centre = point.theQiu;
        recorder.ShowPlayPanel(Assert.Single(Directory.GetFiles(folder, "*.xml")));
        bench.Scenes.WaitFor(() => point.Centre == tapped, LessonFrame);
    }

    [Fact]
    public void The_inner_course_with_which_a_lesson_begins_ends_when_it_picks_a_point()
    {
        using var bench = new AcuBench("AA0100003N");
        UIFunction.Create(bench.World);
        var (recorder, folder, solid) = (RecordPanelController.Instance, PublicData.instance!.filePath + "Lessons", bench.Parts);
        bench.View.ShowNeiBuXunXing(true);
        var faded = bench.Parts;
        Assert.NotEqual(solid, faded);
        recorder.ShowRecordPanel(folder);
        recorder.InitRecord();
        bench.Rest();
        bench.Tap(bench.View.CurrenLoadBlueformSet!.FindDeep("Qiu_ST36")!);
        Assert.Equal(solid, bench.Parts);
        bench.Rest();
        recorder.StopRecord();

        recorder.ShowPlayPanel(Assert.Single(Directory.GetFiles(folder, "*.xml")));
        // The lesson begins faded, turns solid with the recorded tap, and is faded again as the
        // next pass begins.
        foreach (var look in new[] { faded, solid, faded }) bench.Scenes.WaitFor(() => bench.Parts == look, LessonFrame);
    }

    [Fact]
    public void A_structure_of_a_section_is_let_go_when_the_lesson_does_and_the_bar_names_the_point_again()
    {
        using var bench = new AcuBench("AA0100003N", moreRows: "insert into acu_fault_rgb (no, rgb_key, name) values ('ST36', 'tibia', 'Tibia')");
        UIFunction.Create(bench.World);
        var (recorder, folder) = (RecordPanelController.Instance, PublicData.instance!.filePath + "Lessons");
        bench.Tap(bench.View.CurrenLoadBlueformSet!.FindDeep("Qiu_ST36")!);
        recorder.ShowRecordPanel(folder);
        recorder.InitRecord();
        bench.Rest();
        var bar = bench.View.Functions.OfType<AcuBottomMenuFunction>().Single().bottomPanel!;
        bar.handlePouMian("ST36");
        // Picking null lets the structure go, upon which the title falls back from the name in the
        // added row to the number of the point.
        foreach (var (structure, title) in new[] { ("tibia", "Tibia"), (null, "ST36") })
        {
            bench.Rest();
            bar.PouMianContent.Pick(structure);
            Assert.Equal(title, bar.Title.AcuNo);
        }

        bench.Rest();
        recorder.StopRecord();
        recorder.ShowPlayPanel(Assert.Single(Directory.GetFiles(folder, "*.xml")));
        // The title is ST36 before playing, so waiting for Tibia first shows that the lesson has
        // changed it.
        foreach (var title in new[] { "Tibia", "ST36" }) bench.Scenes.WaitFor(() => bar is { PouMianContent.active: true } && bar.Title.AcuNo == title, LessonFrame);
    }

    [Fact]
    public void A_stroke_on_a_section_is_kept_by_its_place_in_the_picture()
    {
        using var bench = new AcuBench("AA0100003N");
        var section = new Drawing();
        LoadMarker.Instance.Props.Add(section);
        // Both points are the far corner of their picture: (400 - 100) / 300 and (400 - 200) / 200
        // give 1 and 1, as do 600 / 600 and 400 / 400. Equal shares have to give equal texts.
        Assert.Equal(Keep(new Rect(100, 200, 300, 200), new Vector3(400, 400, 0)), Keep(new Rect(0, 0, 600, 400), new Vector3(600, 400, 0)));

        // RecordCommand changes the step it is given, so the kept place is read from the same
        // object afterwards.
        string? Keep(Rect picture, Vector3 point)
        {
            section.Ground = picture;
            var step = new RecordItem { type = ActionType.PrintInDrawing, pos = HandSteps.Text(point) };
            RecordPanelController.Instance.RecordCommand(step);
            return step.pos;
        }
    }

    /// <summary>
    /// A prop with nothing to keep or show; it is there for its Ground, the picture in which a
    /// stroke is placed.
    /// </summary>
    private sealed class Drawing : ILessonProp
    {
        public string Name => "drawing";

        public int State => 0;

        public Rect? Ground { get; set; }

        public JToken? Take(LessonFiles files) => null;

        public void Show(JToken? kept, string folder)
        {
        }
    }
}
