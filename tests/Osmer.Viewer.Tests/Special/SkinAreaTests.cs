/*
 * Checks how a skin area is found from the colour of a mask pixel and how its highlight picture is
 * cut out of the mask. Both tests share one mask of four pixels, and the picker compares the
 * pixel's colour with the rows.
 */
using System.Numerics;
using Osmer.Special;

namespace Osmer.Viewer.Tests.Special;

public sealed class SkinAreaTests
{
    /// <summary>Four pixels in a row: black, and three reds.</summary>
    private static readonly SkinMask Mask = new(new Picture(4, 1, [0, 0, 0, 255, 100, 0, 0, 255, 150, 0, 0, 255, 200, 0, 0, 255]));

    /// <summary>
    /// A row matches within a small distance, and the first match wins: red 100 picks "first" at
    /// 104.5 although "second" is exact. Red 150 misses 154.6. Black picks nothing, so the
    /// unreadable "red" does not count as zero.
    /// </summary>
    private static readonly SkinAreaPicker Picker = new([Row("broken", "red"), Row("first", "104.5"), Row("second", "100"), Row("too far", "154.6"), Row("last", "200")]);

    /// <summary>A hit is a pixel of the mask, or "x" on something without one.</summary>
    [Theory]
    [InlineData("1", "first")]
    [InlineData("2", null)]
    [InlineData("0231", "last")]
    [InlineData("0x1", null)]
    public void The_first_ray_that_meets_an_area_picks_it(string hits, string? picked) =>
        Assert.Equal(picked, Picker.Pick(hits.Select(hit => (hit == 'x' ? null : Mask, new Vector2((hit - '0' + 0.5f) / 4, 0.5f))))?.Row.sm_ch_name);

    [Fact]
    public void Only_a_piece_that_holds_the_colour_gets_a_picture()
    {
        // 0.6 of four pixels is 2.4, which lies in pixel 2 with red 150.
        var overlay = Mask.OverlayOf(Mask.At(new Vector2(0.6f, 0.5f)))!;
        Assert.Equal([false, false, true, false], Enumerable.Range(0, 4).Select(x => overlay[x, 0].A > 0));
        Assert.Null(Mask.OverlayOf(Colour.White));
    }

    private static veva_bzjg Row(string name, string red) => new() { sm_ch_name = name, r = red, g = "0", b = "0" };
}
