/*
 * Checks drawing on a deck: the mouse strokes and clicks that make or erase ink, its place on the
 * page, its recording and replay, and the ellipse that a page traces by itself. Stroke moves the
 * mouse through the world's input as a user would, and the results are read from the current sheet
 * of PenInk. Replay depends on order: a recording is started, drawn into and saved before the
 * player goes back to the first page.
 */
using System.Numerics;
using System.Xml.Linq;
using Osmer.Courseware;
using Osmer.Teaching;
using Osmer.Viewer.Pens;
using Osmer.Viewer.Ui;

namespace Osmer.Viewer.Tests.Courseware;

public sealed class InkTests : DeckBench
{
    private static PPTDrawLineController Ink => PPTGlobal.pptPlayerPcPanel!.Ink;

    /// <summary>
    /// Leaves out strokes that the sheet still holds but does not show.
    /// </summary>
    private static int StrokeCount => PenInk.Current.Sheet.Strokes.Count(stroke => stroke.IsShown);

    [Fact]
    public void Two_right_clicks_erase_and_only_a_single_one_opens_the_panel()
    {
        Play(Page(), Page());
        Stroke(MouseButton.Right, 100, 200, 300);
        Wait(0.5);
        Assert.Equal((1, ""), (StrokeCount, bench.Texts));
        // A single place makes a click, not a line. The second click follows after about 0.15 s
        // and erases; the long wait then proves that no panel comes late for either of them.
        Stroke(MouseButton.Right, 400);
        Wait(0.15);
        Stroke(MouseButton.Right, 400);
        Wait(1);
        Assert.Equal((0, ""), (StrokeCount, bench.Texts));

        Stroke(MouseButton.Right, 400);
        Wait(0.5);
        Assert.Contains("结束放映", bench.Texts);
        Assert.Equal(0, StrokeCount);
    }

    [Fact]
    public void The_pen_of_the_touch_menu_keeps_a_quick_underline_and_all_ink_goes_with_its_page()
    {
        ToolbarFeatures.Current.Pens = dramline.instance;
        Play(Page(), Page());
        Tap(500, 400);
        bench.Click("Pen");
        Wait(1);
        // Four places in four frames at one height is as fast and level as a swipe. Page number 1
        // below shows that it was taken for ink and not for a turn of the page.
        Stroke(MouseButton.Left, 900, 700, 500, 300);
        Stroke(MouseButton.Right, 100, 200);
        Wait(0.5);
        Assert.Equal((1, 2), (Player.pageNum, StrokeCount));
        bench.Press(Key.Right);
        Assert.Equal((2, 0, false), (Player.pageNum, StrokeCount, PPTPenController.IsPenOn));
    }

    [Fact]
    public void A_stroke_stays_on_its_place_of_the_page_when_the_window_turns()
    {
        Play(Page());
        Stroke(MouseButton.Right, 300, 400, 500);
        var before = PlaceOnPage();
        bench.Viewer.World.Screen.Resize(720, 1280);
        bench.Viewer.Frames(2);
        var after = PlaceOnPage();
        // The corners are compared in shares of the page width, so the two window sizes can be set
        // side by side; 0.02 leaves room for rounding to pixels.
        Assert.True(Vector4.Distance(before, after) < 0.02f, $"{before} {after}");
    }

    [Fact]
    public void Two_strokes_are_saved_shortened_and_replayed_at_their_times()
    {
        Play(Page());
        // Saves once before recording, so that the second save finds an older file. That one is
        // kept under a longer name, which the pattern with the underscore finds once.
        Ink.savePoints(1);
        Ink.ToggleCurrentPageRecord();
        Wait(1);
        Stroke(MouseButton.Right, 100, 200, 300);
        Wait(1);
        Stroke(MouseButton.Right, 400, 500);
        Wait(1);
        var drawn = PenInk.Current.Sheet.Strokes.Select(stroke => stroke.Points.ToArray()).ToArray();
        Ink.savePoints(1);

        var folder = Path.Combine(deck.Folder, "1");
        Assert.Single(Directory.GetFiles(folder, "*_DrawLine.rec"));
        var entries = XElement.Parse(File.ReadAllText(Path.Combine(folder, "DrawLine.rec"))).Element("DLS")!.Elements("DL");
        // Three points, two points and a closing entry that clears make six. Later entries name
        // only some attributes: isnew stands at the first and second point of a stroke, but not at
        // the third.
        Assert.Equal(
            ["t pos nl pl isnew isClear", "t pos isnew", "t pos", "t pos isnew", "t pos isnew", "t nl isnew isClear"],
            entries.Select(entry => string.Join(' ', entry.Attributes().Select(attribute => attribute.Name))));

        PPTGlobal.PPTEnv = PPTGlobal.PPTEnvironment.WeiKePlayer;
        Player.ToFirst();
        // The strokes were drawn about 1 s and 2.1 s after the recording began, so looks at 0.9,
        // 1.8 and 2.7 s find none, one and two. The recording ends at about 3.1 s, and the last
        // look at 3.7 s finds the page cleared.
        foreach (var (seconds, strokes) in new[] { (0.9, 0), (0.9, 1), (0.9, 2) })
        {
            Wait(seconds);
            Assert.Equal(strokes, StrokeCount);
        }

        Assert.Equal(drawn, PenInk.Current.Sheet.Strokes.Select(stroke => stroke.Points.ToArray()));
        Wait(1);
        Assert.Equal(0, StrokeCount);
    }

    [Fact]
    public void An_ellipse_is_traced_once_at_its_time_and_stands_still_in_a_pause()
    {
        // The shape appears at 1 s: nothing at 0.8 s, a trail at 1.8 s. Five seconds of pause must
        // not use it up, yet one more second of playing ends it, long before endTime 9, because it
        // is traced only once.
        Play("""<Slide><PaintPens><PaintPen type="ELLIPSE" appearTime="1" endTime="9" x="10" y="10" w="30" h="20"/></PaintPens></Slide>""");
        var trail = Player.currentSlideObj!.Elements.OfType<PaintPenController>().Single().Particles;
        Wait(0.8);
        Assert.True(trail.IsEmpty);
        Wait(1);
        Player.PausePlaying();
        Wait(5);
        Assert.False(trail.IsEmpty);
        Player.goOn();
        Wait(1);
        Assert.True(trail.IsEmpty);
    }

    /// <summary>The corners of what is drawn, in shares of the page.</summary>
    private Vector4 PlaceOnPage()
    {
        var (screen, page) = (bench.Viewer.World.Screen, PPTGlobal.PageWindow);
        var picture = PenInk.Current.Sheet.DrawOn(new Picture(screen.Width, screen.Height));
        var (least, most) = (screen.Size, Vector2.Zero);
        for (var pixel = 0; pixel < picture.Width * picture.Height; pixel++)
        {
            // Four bytes make a pixel and the last is its opacity, so untouched pixels are
            // skipped. The number of a pixel gives its place: in a picture 1280 wide, pixel 1290
            // is column 10 of row 1.
            if (picture.Pixels[(4 * pixel) + 3] == 0) continue;
            var point = new Vector2(pixel % picture.Width, pixel / picture.Width);
            (least, most) = (Vector2.Min(least, point), Vector2.Max(most, point));
        }

        // Height is divided by the page width too, so that both directions share one scale.
        return new Vector4(least.X - page.X, least.Y - page.Y, most.X - page.X, most.Y - page.Y) / page.Width;
    }

    /// <summary>
    /// Presses at the first place, moves on by one place a frame at a fixed height of 400, and
    /// releases at the last. One place alone is therefore a click.
    /// </summary>
    private void Stroke(MouseButton button, params float[] places)
    {
        var input = bench.Viewer.World.Input;
        foreach (var (index, x) in places.Index())
        {
            input.MouseMove(new Vector2(x, 400));
            if (index == 0) input.MouseDown(button);
            bench.Viewer.Frames();
        }

        input.MouseUp(button);
        bench.Viewer.Frames();
    }
}
