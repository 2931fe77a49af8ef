using Osmer.Engine;

namespace Osmer.Desktop.Tests;

public sealed class StartLogTests
{
    [Fact]
    public void The_program_ends_in_order_on_a_full_disk()
    {
        var folder = Directory.CreateTempSubdirectory();
        File.CreateSymbolicLink(Path.Combine(folder.FullName, StartLog.FileName), "/dev/full");
        var log = new StartLog(folder.FullName);
        EngineLog.Write("told in vain");
        log.Dispose();
        folder.Delete(recursive: true);
    }
}
