/*
 * Checks that the touch settings panel takes a typed speed over into TouchController only if it is
 * a usable number.
 */
using Osmer.Module;
using Osmer.Ui;
using Osmer.Viewer.Models;
using Osmer.Viewer.Ui;

namespace Osmer.Viewer.Tests.Ui;

public class TouchPanelTests
{
    [Theory]
    [InlineData("12.5", 12.5f)]
    [InlineData("fast", 5f)]
    [InlineData("NaN", 5f)]
    public void A_speed_changes_when_its_field_is_left_with_a_number_in_it(string typed, float speed)
    {
        using var bench = new InterfaceFixture();
        UIManager.ShowModule<TouchControlParamChange>();
        bench.Viewer.Frames(3);
        bench.Click("Param3");
        var input = bench.Shown<UiInput>().Single(field => field.IsFocused);
        Assert.Equal("5", input.Text);
        input.Text = typed;
        // Enter makes the field lose its focus, and that is when the value is taken over. "fast"
        // can't be parsed, and "NaN" is refused although it parses as a float; both leave the
        // speed at 5.
        bench.Press(Key.Enter);
        Assert.Equal(speed, TouchController.instance.rotateTouchSpeedX);

        bench.Click("Done");
        Assert.Equal("", bench.Texts);
    }
}
