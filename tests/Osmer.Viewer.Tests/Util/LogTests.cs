/*
 * Checks which log calls write under which PrintLog setting, and that unwritten lines cost no
 * text.
 */
namespace Osmer.Viewer.Tests.Util;

public class LogTests
{
    [Theory]
    [InlineData(null, false, 0, 0)]
    [InlineData("False", false, 0, 0)]
    [InlineData("true", false, 2, 1)]
    [InlineData("", false, 2, 1)]
    [InlineData("false", true, 2, 0)]
    public void Lines_appear_only_while_the_setting_is_on(string? setting, bool fixedPrint, int infoLines, int errorLines)
    {
        using var viewer = new TestViewer();
        if (setting is not null) viewer.Settings.SetString("PrintLog", setting);
        osmer_log.SetFixPrint = fixedPrint;

        // The counter rises only when an interpolated text is really built. With "true" three
        // lines appear but the count is 2, as the warning is a constant. Fixed printing brings
        // back the information and the warning, not the error.
        var texts = 0;
        osmer_log.osmer_write_log($"info {++texts}");
        osmer_log.LogWarning("warning");
        osmer_log.error_log($"error {++texts}");

        Assert.Equal(infoLines + errorLines, viewer.Log.Count);
        Assert.Equal((infoLines > 0 ? 1 : 0) + errorLines, texts);
    }
}
