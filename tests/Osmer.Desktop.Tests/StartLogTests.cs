/*
 * Checks that the log of a start copes with a full disk and with floods of messages, written
 * through EngineLog while a StartLog is open.
 */
using Osmer.Engine;

namespace Osmer.Desktop.Tests;

public sealed class StartLogTests
{
    [Fact]
    public void The_program_ends_in_order_on_a_full_disk()
    {
        var log = new StartLog(new FileStream("/dev/full", FileMode.Open, FileAccess.Write));
        EngineLog.Write("told in vain");
        log.Dispose();
    }

    [Fact]
    public void Errors_without_end_fill_no_disk_and_those_after_much_else_are_kept()
    {
        var folder = Directory.CreateTempSubdirectory();
        var file = Path.Combine(folder.FullName, StartLog.FileName);
        using (StartLog.In(folder.FullName))
        {
            for (var line = 0; line < 30_000; line++) EngineLog.Write(new string('i', 200));
            EngineLog.Error("the first error, with half an emoji \ud83e");
            for (var line = 0; line < 30_000; line++) EngineLog.Error(new string('e', 1000));
        }

        Assert.Contains("the first error", File.ReadAllText(file));
        // The loops write about 6 and 30 million characters, yet the file must end between 1 and 6
        // MiB.
        Assert.InRange(new FileInfo(file).Length, 1 << 20, 6 << 20);
        folder.Delete(recursive: true);
    }
}
