/*
 * Checks the arithmetic that fits a body into the part of the picture that panels leave free.
 * Bodies and rooms are plain rectangles, and a Framing, a size and a way to move, is what
 * PictureFit returns; applying it to a rectangle tells where that lands. The first tests take the
 * whole choice through Find, also with an earlier framing to go by. The later ones take the single
 * steps for narrower windows and for texts that open over the body.
 */
using System.Numerics;
using Osmer.Viewer.Models;

namespace Osmer.Viewer.Tests.Models;

public sealed class PictureFitTests
{
    /// <summary>
    /// Rectangles are given as left, bottom, width and height, with y going up. AboveSheet thus
    /// reaches from -0.14 to 0.47 in height, and only 0.25 to either side.
    /// </summary>
    private static readonly PictureRoom
        Desk = new(new(-0.64f, -0.38f, 1.33f, 0.85f), new(-0.77f, -0.38f, 1.46f, 0.79f), -0.04f, 0.8f),
        BesidePanel = new(new(-0.4f, -0.47f, 1.1f, 0.94f), new(-0.4f, -0.47f, 1.1f, 0.94f), 0.2f, 0.8f),
        AboveSheet = new(new(-0.25f, -0.14f, 0.5f, 0.61f), new(-0.25f, -0.14f, 0.5f, 0.61f), 0, 0.28f);

    /// <summary>
    /// Figure is tall and nearly fills the desk's room, Small is a tenth in both directions and off
    /// the middle, and Wide is broader than AboveSheet.
    /// </summary>
    private static readonly Rect Figure = new(-0.1f, -0.36f, 0.2f, 0.72f), Small = new(0.1f, 0.1f, 0.1f, 0.1f), Wide = new(-0.6f, -0.05f, 1.2f, 0.1f);

    /// <summary>What a body shows in which room; how large it then is, and where the middle of its solid parts lies.</summary>
    public static readonly TheoryData<string, BodyInPicture, PictureRoom, float, float, float> Cases = new()
    {
        { "what nearly fills the room stays as its pose shows it", new(Figure, Figure), Desk, 1, 0, 0 },
        { "beside a panel it keeps its size, in the middle of the rest", new(Figure, Figure), BesidePanel, 1, 0.2f, 0 },
        { "above a sheet all of it is seen", new(Figure, Figure), AboveSheet, 0.85f, 0, 0.165f },
        { "something small fills the room", new(Small, Small), Desk, 8, 0, 0.045f },
        { "but what stands faded around it isn't cut off", new(Small, new(-0.25f, -0.25f, 0.5f, 0.5f)), Desk, 1.7f, 0.04f, 0.3f },
        { "on a narrow screen that may only make it so much smaller", new(Small, Wide), AboveSheet, 0.6f, 0.09f, 0.255f },
        { "and solid parts keep clear of the panels", new(new(0.4f, 0, 0.2f, 0.2f), Wide), AboveSheet, 0.6f, 0.19f, 0.225f },
        { "an upright close-up shows what has names", new(new(-0.2f, -2, 0.4f, 2.3f), new(-0.2f, -2, 0.4f, 2.3f)) { Named = Small }, AboveSheet, 2.27f, -0.34f, -2.108f },
        { "and fills an upright window with it where the body is wider than that", new(new(-0.4f, -2, 0.8f, 2.3f), new(-0.4f, -2, 0.8f, 2.3f)) { Named = Small }, AboveSheet with { Names = 0.1f }, 2.69f, -0.479f, -2.527f },
        { "nerves that lead on out of a region don't cut off what ends there", new(new(-0.2f, -2, 0.4f, 2.3f), new(-0.2f, -2, 0.4f, 2.3f)) { Ending = new(-0.2f, -0.5f, 0.4f, 0.8f) }, Desk, 1.06f, 0, -0.752f },
        { "nor does a vessel that runs just out of the picture make it smaller", new(new(-0.2f, -0.4f, 0.4f, 1), new(-0.2f, -0.4f, 0.4f, 1)) { Ending = new(-0.2f, -0.4f, 0.4f, 0.75f) }, Desk, 1, 0, 0.1f },
        { "a figure that moves fills the room, also when its feet come a little nearer to the eye in a turn", new(Figure, Figure) { IsWay = true, Lowest = -0.38f }, BesidePanel, 1.31f, 0.15f, 0 },
        { "when they come much nearer, they stay in the picture", new(Figure, Figure) { IsWay = true, Lowest = -0.46f }, BesidePanel, 1.18f, 0.15f, 0.046f },
        { "a pose that goes on far beyond the picture shows what it is about", new(new(-0.2f, -2, 0.4f, 2.1f), new(-0.2f, -2, 0.4f, 2.1f)), Desk, 1.89f, 0, -1.51f },
    };

    /// <summary>
    /// Two cases by numbers. Figure is 0.72 high and the room above a sheet 0.61, so the size is
    /// 0.61 / 0.72 = 0.85 and the middle is -0.14 + 0.305 = 0.165. Wide would need 0.5 / 1.2 = 0.42
    /// to fit there, but the size stops at 0.6; a solid part from 0.4 to 0.6 is then 0.12 wide, and
    /// with its middle at 0.19 it ends just at the room's edge of 0.25.
    /// </summary>
    [Theory]
    [MemberData(nameof(Cases))]
    public void A_body_fills_the_room_that_panels_leave(string why, BodyInPicture body, PictureRoom room, float size, float x, float y)
    {
        var fit = PictureFit.Find(body, room);
        var middle = PictureFit.Middle(fit.Apply(body.Solid));
        // The expected values are rounded, hence the tolerances. The message names the case,
        // because numbers alone wouldn't tell which rule broke.
        Assert.True(MathF.Abs(fit.Size - size) < 0.02f && MathF.Abs(middle.X - x) < 0.01f && MathF.Abs(middle.Y - y) < 0.01f, $"{why}: {fit.Size}, {middle}");
    }

    [Fact]
    public void A_close_up_in_the_little_room_that_a_text_leaves_is_the_same_when_that_room_comes_again()
    {
        var (fit, free, leg) = (new Framing(1, new Vector2(-0.13f, 0.01f)), new Rect(-0.77f, -0.03f, 1.22f, 0.44f), new Rect(-1.08f, -1.43f, 1.84f, 7));
        // Before holds the framing together with the stretch of the body that the room showed
        // under it. The leg is far larger than the room, so many framings would fill it; only the
        // memory makes the result exactly the same.
        var body = new BodyInPicture(leg, leg) { Before = new SeenRoom(fit.TakeBack(free), fit) };
        Assert.Equal(fit, PictureFit.Find(body, new PictureRoom(free, free, 0, 0.8f)));
    }

    [Fact]
    public void What_stands_small_beside_a_drawing_in_a_narrow_window_is_large_again_at_the_desk()
    {
        var (free, narrow) = (new Rect(-0.2f, -0.47f, 0.4f, 0.94f), new Framing(0.8f, default));
        // The remembered 0.8 belongs to a narrow room. At the desk the figure must get the size 1
        // that it has there without any past.
        var body = new BodyInPicture(Figure, Figure) { Before = new SeenRoom(narrow.TakeBack(free), narrow), Drawn = new(0.1f, 0.1f, 0.3f, 0.1f) };
        Assert.Equal(1, PictureFit.Find(body, Desk).Size);
    }

    [Theory]
    [InlineData(-0.1f, 0.2f, 1, 0)]         // what stood in the middle stays there
    [InlineData(0.1f, 0.2f, 1, 0.1f)]       // what stood aside is nearer to it
    [InlineData(0.4f, 0.2f, 1, 0.1f)]       // but never outside
    [InlineData(-0.4f, 0.8f, 0.5f, 0)]      // and only what is too wide becomes smaller
    public void A_window_half_as_wide_shows_all_of_a_body(float left, float width, float size, float middle)
    {
        // The free room reaches from -0.2 to 0.2. A body from 0.4 to 0.6 must come in to 0 to 0.2,
        // so its middle is 0.1; one that is 0.8 wide is halved to fill the 0.4.
        Rect body = new(left, -0.4f, width, 0.8f), free = new(-0.2f, -0.5f, 0.4f, 1);
        // The order counts: first the place follows the narrower window, then the size is cut to
        // the room, and only then is the body, at its final size, moved inside.
        var fit = PictureFit.Between(PictureFit.NoWider(PictureFit.InNarrower(Framing.None, body, 0.5f), body, free), body, free);
        Assert.Equal((size, middle), (fit.Size, MathF.Round(PictureFit.Middle(fit.Apply(body)).X, 4)));
    }

    [Theory]
    [InlineData(0.3f, 0.44f, 0)]         // what just fits without a margin is in the middle
    [InlineData(-0.1f, 2, -0.1f)]        // a close-up stays as it is
    [InlineData(1.1f, 2, 0.77f)]         // as long as it fills the room
    public void What_a_room_is_too_narrow_for_reaches_to_both_sides(float middle, float width, float moved)
    {
        // In the last row the body spans 0.1 to 2.1 and leaves the room's left side empty. It
        // moves by 0.33, which puts its left edge at -0.23, just past the room's edge at -0.2. In
        // the second row it covers -1.1 to 0.9 and needn't move.
        var body = new Rect(middle - width / 2, -0.4f, width, 0.8f);
        Assert.Equal(moved, PictureFit.Middle(PictureFit.Between(Framing.None, body, new(-0.2f, -0.5f, 0.4f, 1)).Apply(body)).X, 0.001f);
    }

    [Theory]
    [InlineData(0.6f, 0.3f)]     // it lies half under the panel, and the other side has room for it
    [InlineData(0.95f, 0.1f)]    // there it would soon reach the other edge
    public void A_text_that_opens_for_a_while_lies_over_the_body_only_as_far_as_its_other_side_has_no_room(float width, float way)
    {
        // The body is seen from -0.6 and the free room begins at -0.3, so 0.3 would uncover it. At
        // a width of 0.95 its right edge is at 0.35, and the room ends at 0.45, so only 0.1 is
        // left to go.
        var fit = new Framing(1, new Vector2(0.05f, 0));
        var body = new Rect(-0.65f, -0.4f, width, 0.8f);
        var free = new Rect(-0.3f, -0.5f, 0.75f, 1);
        Assert.Equal(fit.Way.X + way, PictureFit.Uncovered(fit, body, free, 0.7f).Way.X, 0.001f);
        // This body is seen from -0.15 to 0.15, already clear of the text, so the framing stays.
        Assert.Equal(fit, PictureFit.Uncovered(fit, body with { X = -0.2f, Width = 0.3f }, free, 0.7f));
    }

    [Fact]
    public void Only_what_was_seen_whole_and_is_larger_than_the_rest_gets_smaller_beside_a_text()
    {
        var (body, free) = (new Rect(-0.65f, 0.1f, 1, 0.2f), new Rect(-0.3f, -0.5f, 0.75f, 1));
        var fit = new Framing(1, new Vector2(0.05f, 0));
        // The body is 1 wide and the room 0.75, so it shrinks until both its edges meet those of
        // the room, while its height in the picture stays at 0.2.
        var seen = PictureFit.Smaller(fit, body, free, 0.7f)!.Value.Apply(body);
        Assert.Equal(free.X, seen.X, 0.001f);
        Assert.Equal(free.Right, seen.Right, 0.001f);
        Assert.Equal(0.2f, PictureFit.Middle(seen).Y, 0.001f);
        // A long bone above a sheet.
        var bone = new Rect(-0.1f, -0.45f, 0.2f, 0.9f);
        var whole = PictureFit.Smaller(Framing.None, bone, AboveSheet.Wide, AboveSheet.Edge)!.Value.Apply(bone);
        Assert.Equal(AboveSheet.Wide.Y, whole.Y, 0.001f);
        Assert.Equal(AboveSheet.Wide.Top, whole.Top, 0.001f);
        // At 0.7 it would fit into the 0.75 by moving alone, so there is no smaller framing.
        Assert.Null(PictureFit.Smaller(fit, body with { Width = 0.7f }, free, 0.7f));
        // At 1.4 it reaches from -0.6 to 0.8, past the edge at 0.7, so it wasn't seen whole before
        // and keeps its size.
        Assert.Null(PictureFit.Smaller(fit, body with { Width = 1.4f }, free, 0.7f));
    }
}
