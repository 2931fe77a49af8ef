/*
 * Turns displays through OsmerDisplay and looks at the settings that reach a fake pair of them.
 * The fake is put into the viewer's Neighbours in the constructor, before any test can rotate, and
 * Apply overwrites the entry that the assertions then read.
 */
namespace Osmer.Viewer.Tests.Core;

public sealed class DisplayTests : IDisposable
{
    private readonly TestViewer viewer = new();
    private readonly Displays displays = new();

    public DisplayTests() => viewer.Context.Neighbours.Displays = displays;

    public void Dispose() => viewer.Dispose();

    [Theory]
    [InlineData(Orientations.DEGREES_CW_0, 1920, 1080)]
    [InlineData(Orientations.DEGREES_CW_180, 1920, 1080)]
    [InlineData(Orientations.DEGREES_CW_90, 1080, 1920)]
    [InlineData(Orientations.DEGREES_CW_270, 1080, 1920)]
    public void A_quarter_turn_swaps_the_sides(Orientations orientation, int width, int height)
    {
        // Displays are counted from 1 here but from 0 in the fake, so number 2 changes All[1].
        // Width and height swap at 90 and 270 degrees and stay at 0 and 180.
        Assert.True(OsmerDisplay.Rotate(2, orientation));
        Assert.Equal(new DisplaySettings(width, height, orientation), displays.All[1]);
        OsmerDisplay.ResetAllRotations();
        Assert.All(displays.All, display => Assert.Equal(new DisplaySettings(1920, 1080, Orientations.DEGREES_CW_0), display));
    }

    /// <summary>
    /// With two displays, 0 and 3 are the nearest numbers outside the range. Only the start of the
    /// message is compared, because the exception may append the parameter's name.
    /// </summary>
    [Theory]
    [InlineData(0, "First display is 1.")]
    [InlineData(3, "Number is greater than connected displays.")]
    public void Only_connected_displays_turn(uint number, string message) =>
        Assert.StartsWith(message, Assert.Throws<ArgumentOutOfRangeException>(() => OsmerDisplay.Rotate(number, Orientations.DEGREES_CW_90)).Message);

    private sealed class Displays : IDisplays
    {
        public DisplaySettings[] All { get; } = [new(1920, 1080, Orientations.DEGREES_CW_0), new(1920, 1080, Orientations.DEGREES_CW_0)];

        public int Count => All.Length;

        public DisplaySettings? Read(int display) => All[display];

        public bool Apply(int display, DisplaySettings settings)
        {
            All[display] = settings;
            return true;
        }
    }
}
