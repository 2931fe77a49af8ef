using Osmer.Core;
using Osmer.Module;
using Osmer.Ui;

namespace Osmer.Desktop.Tests;

/// <summary>The pages of the desktop host, as a person reads them.</summary>
[Collection("In this process")]
public sealed class HostPagesTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("osmer-pages-").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void A_lesson_is_listed_with_its_day()
    {
        var script = Path.Combine(folder, "script.txt");
        File.WriteAllText(script, "expect vexaReady 20\nkey F1\nwait 0.4\nclick Lessons\nclick renameLesson\nquit");
        var lessons = Directory.CreateDirectory(Path.Combine(folder, "data", "Lessons")).FullName;
        new RecordDoc { CreateTime = "2026_03_04_05_06_07", TotalTime = 65 }.WriteInto(lessons + "/");
        using var program = new DesktopProgram(new DesktopOptions { Offscreen = true, Script = script, Data = Path.Combine(folder, "data"), Detail = "small" });
        program.Run();
        var page = UiSystem.Of(ViewerContext.Current.World).Panels.Root.Descendants().OfType<UiText>().ToLookup(text => text.Name, text => text.Text);
        Assert.Equal(("2026-03-04 05:06", "1:05"), (page["when"].Single(), page["length"].Single()));
    }
}
