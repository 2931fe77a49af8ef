/*
 * Tries SafeFile on real files: turns between writers, a full disk, locks left behind and odd
 * things planted at a path. Each test works in a temporary folder of its own, which Dispose
 * deletes, so a test may also check that nothing else remains there. Some tests need a Unix
 * system, as they use /dev/full, dup2 and sh.
 */
using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Osmer.Engine.Tests;

public sealed class SafeFileTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("osmer-files-").FullName;

    [Fact]
    public void Nothing_is_lost_when_several_change_a_file_at_once()
    {
        const int Writers = 6, Words = 40;
        var path = Path.Combine(folder, "words");
        File.WriteAllText(path, "");
        // Each thread reads, appends and writes back. Without the turn held over all three, two
        // could read the same text and the later write would drop the other's word.
        var writers = Enumerable.Range(0, Writers).Select(writer => new Thread(() =>
        {
            for (var word = 0; word < Words; word++)
            {
                using var turn = SafeFile.TakeTurn(path);
                SafeFile.Write(path, File.ReadAllText(path) + $"{writer}.{word} ");
            }
        })).ToList();
        writers.ForEach(writer => writer.Start());
        writers.ForEach(writer => writer.Join());

        // Each word is unique, such as "3.17", so one lost update gives fewer than 240. The next
        // line shows that no lock or temporary file stays.
        Assert.Equal(Writers * Words, File.ReadAllText(path).Split(' ', StringSplitOptions.RemoveEmptyEntries).Distinct().Count());
        Assert.Equal([path], Directory.GetFiles(folder));
    }

    /// <summary>The disk fills up while the last letters wait to be written.</summary>
    [Fact]
    public void A_full_disk_keeps_no_part_of_a_file_and_is_told()
    {
        // This device answers each write with "no space left".
        using var full = File.OpenHandle("/dev/full", access: FileAccess.Write);
        var error = Assert.Throws<IOException>(() => SafeFile.Write(Path.Combine(folder, "film"), writer =>
        {
            var file = ((FileStream)writer.BaseStream).SafeFileHandle;
            // From here the writer's descriptor leads to the full device, though SafeFile still
            // believes it writes its own file. On success dup2 returns its second argument.
            Assert.Equal((int)file.DangerousGetHandle(), Duplicate((int)full.DangerousGetHandle(), (int)file.DangerousGetHandle()));
            writer.Write("film");
        }));
        Assert.True(SafeFile.IsDeviceFull(error), error.ToString());
        Assert.Empty(Directory.GetFiles(folder));
    }

    /// <summary>Also when the clock was set back since.</summary>
    [Theory]
    [InlineData(-1)]
    [InlineData(1)]
    public void A_program_that_died_in_its_turn_keeps_the_file_from_nobody(int minutes)
    {
        var path = Path.Combine(folder, "words");
        File.WriteAllText(path + ".lock", "left by a dead one");
        // -1 makes the lock a minute old and 1 puts it a minute into the future. Both must count
        // as abandoned, or TakeTurn would not come back.
        File.SetLastWriteTimeUtc(path + ".lock", File.GetLastWriteTimeUtc(path + ".lock").AddMinutes(minutes));
        SafeFile.TakeTurn(path).Dispose();
        Assert.False(File.Exists(path + ".lock"));
    }

    [Fact]
    public void A_folder_in_the_place_of_the_lock_goes_aside()
    {
        var path = Path.Combine(folder, "words");
        // The lock's path is a folder with something in it, which a plain delete can't remove. The
        // search below goes through all levels, because the content must survive wherever it is
        // moved.
        Directory.CreateDirectory(Path.Combine(path + ".lock", "somebody's"));
        SafeFile.TakeTurn(path).Dispose();
        Assert.Single(Directory.GetDirectories(folder, "somebody's", SearchOption.AllDirectories));
    }

    /// <summary>
    /// In turn: a link that would overwrite "own", one that would create "missing", one that leads
    /// to itself, a pipe and a folder.
    /// </summary>
    [Theory]
    [InlineData("ln -s own log")]
    [InlineData("ln -s missing log")]
    [InlineData("ln -s log log")]
    [InlineData("mkfifo log")]
    [InlineData("mkdir log")]
    public async Task A_file_that_is_written_in_place_is_no_other_than_its_own(string planted)
    {
        File.WriteAllText(Path.Combine(folder, "own"), "own");
#pragma warning disable RS0030 // .NET can't make a pipe.
        using (var planting = Process.Start(new ProcessStartInfo("sh", ["-c", planted]) { WorkingDirectory = folder })!) await planting.WaitForExitAsync();
#pragma warning restore RS0030
        var path = Path.Combine(folder, "log");
        // Opening a pipe to write can block until somebody reads. In a task with a limit, that
        // fails the test instead of hanging it.
        var opening = Task.Run(() => SafeFile.OpenInPlace(path, FileMode.Create, FileShare.Read));
        using (var file = await opening.WaitAsync(Waiting.Limit)) file.Write("told"u8);
        Assert.Equal("told", File.ReadAllText(path));
        Assert.Equal("own", File.ReadAllText(Path.Combine(folder, "own")));
        Assert.False(File.Exists(Path.Combine(folder, "missing")));
    }

    public void Dispose() => Directory.Delete(folder, recursive: true);

    /// <summary>What is written to the second goes where the first leads.</summary>
    [DllImport("libc", EntryPoint = "dup2")]
    private static extern int Duplicate(int file, int other);
}
