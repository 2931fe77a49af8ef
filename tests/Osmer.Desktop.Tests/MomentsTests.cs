/*
 * Takes two series of three small pictures and checks that Moments.CountOthers finds nothing when
 * a body has only walked on, but does when a body has another colour.
 */
using Osmer.Desktop.Scripts;
using Osmer.Engine;

namespace Osmer.Desktop.Tests;

public sealed class MomentsTests
{
    private const int Width = 128, Height = 32, Body = 16, Step = 8;

    private static readonly Colour Red = new(0.8f, 0.2f, 0.2f), Blue = new(0.2f, 0.2f, 0.8f);

    /// <summary>A still body stands at the left, and another one walks at its right.</summary>
    [Theory]
    [InlineData(false, false, true)]
    [InlineData(true, false, false)]
    [InlineData(false, true, false)]
    public void What_moves_by_itself_is_the_same_and_another_colour_is_not(bool dyesStill, bool dyesWalking, bool isSame)
    {
        // The walking body stands at 32, 40 and 48 in the first series and at 64, 72 and 80 in the
        // second, so its places in the two never overlap.
        var (before, after) = (Take(Red, Red, 32), Take(dyesStill ? Blue : Red, dyesWalking ? Blue : Red, 64));
        Assert.Equal(isSame, before.CountOthers(after) == 0);
    }

    private static Moments Take(Colour still, Colour walking, int from)
    {
        var moments = new Moments();
        for (var moment = 0; moment < 3; moment++)
        {
            var picture = new Picture(Width, Height);
            Fill(picture, 0, still);
            Fill(picture, from + (moment * Step), walking);
            moments.Pictures.Add(picture);
        }

        return moments;
    }

    private static void Fill(Picture picture, int left, Colour colour)
    {
        // Four bytes a pixel, row by row: with left 32, pixel 17 is row 1, column 1, at (128 + 32
        // + 1) * 4 = 644.
        for (var pixel = 0; pixel < Height * Body; pixel++)
            new[] { colour.R, colour.G, colour.B, 1f }.Select(part => (byte)(part * 255)).ToArray().CopyTo(picture.Pixels, ((pixel / Body * Width) + left + (pixel % Body)) * 4);
    }
}
