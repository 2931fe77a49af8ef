/*
 * Checks the file helpers on real files in a folder of the test viewer: cleaning up temporary
 * files, versioned downloads, clearing and copying. Fill writes one-byte files, a helper acts on
 * them, and Names lists what is left directly in the folder. Paths come from PublicData, which
 * needs the viewer to exist.
 */
namespace Osmer.Viewer.Tests.Util;

public sealed class FolderTests : IDisposable
{
    private readonly TestViewer viewer = new();

    private string Folder => PublicData.instance!.filePath + "x/";

    public void Dispose() => viewer.Dispose();

    [Fact]
    public void Only_the_old_temporary_files_of_a_killed_program_are_deleted()
    {
        // The first two names have the form of a temporary file, with a GUID before .new. Only the
        // old one may go: the fresh one is dated an hour ahead, and mine.new is just as old but
        // has no GUID.
        var (old, fresh) = ($"a.json.{Guid.NewGuid():N}.new", $"b.json.{Guid.NewGuid():N}.new");
        Fill(old, fresh, "mine.new");
#pragma warning disable RS0030 // Files have the time of the machine.
        foreach (var name in new[] { old, "mine.new" }) File.SetLastWriteTimeUtc(Folder + name, DateTime.UtcNow.AddDays(-1));
        File.SetLastWriteTimeUtc(Folder + fresh, DateTime.UtcNow.AddHours(1));
#pragma warning restore RS0030
        // The parent folder is passed, so the search has to reach into subfolders.
        SafeFile.DeleteLeftovers(PublicData.instance!.filePath);
        Assert.Equal([fresh, "mine.new"], Names());
    }

    [Fact]
    public void A_new_version_of_a_file_sends_only_its_older_ones_away()
    {
        Fill("V1__gg.zip", "V2__gg.zip", "V1__jr.zip");
        var file = new DownloadFileInfo { fileName = "gg.zip", destPath = "x/", versionNo = 2, updateTime = "2026-01-02 03:04:05" };
        // The comparison uses versionNo: V1 of gg.zip is below 2 and goes, V2 stays, and jr.zip is
        // another file. The path for a cut model instead takes its version from the digits of
        // updateTime.
        Osmer_DirFiles.deleteyDownloadPreVersion(file);
        Assert.Equal(["V1__jr.zip", "V2__gg.zip"], Names());
        Assert.Equal(Folder + "V20260102030405__gg.zip", Osmer_DirFiles.GetAbPathByDownLoadFileInfoForCutModel(file));

        // A destination that leads out of the data folder is refused instead of being resolved.
        file.destPath = "../../elsewhere/";
        Assert.Throws<InvalidDataException>(() => Osmer_DirFiles.GetAbPathByDownLoadFileInfoForCutModel(file));
    }

    [Fact]
    public void Clearing_a_folder_spares_what_is_named()
    {
        Fill("a.png", "b.json", "c.png.part", "keep/1", "drop/1");
        // The spaces round the suffix are ignored, and c.png.part goes as well as a.png, so the
        // match isn't limited to the end of the name.
        Osmer_DirFiles.ClearFileWithSuffix(Folder, " png ");
        Assert.Equal(["b.json", "drop", "keep"], Names());
        Osmer_DirFiles.DelectDirFiles(Folder, ["keep"]);
        Assert.Equal(["keep"], Names());
        // A folder that doesn't exist is passed over without an exception.
        Osmer_DirFiles.ClearFileWithSuffix(Folder + "missing", "png");
    }

    [Fact]
    public void A_copied_folder_has_all_that_lies_below_and_none_is_deleted_for_nothing()
    {
        Fill("from/a", "from/in/b", "to/old", "to/in/b");
        // Without deletesFirst the copy merges: to/in/b may already exist, and to/old stays.
        PublicTools.CopyDir(Folder + "from", Folder + "to", deletesFirst: false);
        Assert.True(File.Exists(Folder + "to/in/b") && File.Exists(Folder + "to/old"));
        Assert.Throws<DirectoryNotFoundException>(() => PublicTools.CopyDir(Folder + "missing", Folder + "to", deletesFirst: true));
        // Source and target are the same or one lies within the other, where deleting first could
        // destroy the source. The refusal must come before any deletion, since the last copy still
        // needs the whole of from.
        Assert.All([("from", "from"), ("from/in", "from"), ("from", "from/in")], way =>
            Assert.Throws<ArgumentException>(() => PublicTools.CopyDir(Folder + way.Item1, Folder + way.Item2, deletesFirst: true)));
        PublicTools.CopyDir(Folder + "from", Folder + "to", deletesFirst: true);
        Assert.Equal(["a", "in", "in/b"], Directory.EnumerateFileSystemEntries(Folder + "to", "*", SearchOption.AllDirectories).Select(entry => Path.GetRelativePath(Folder + "to", entry)).Order());
    }

    private void Fill(params string[] files)
    {
        foreach (var file in files) SafeFile.Write(Folder + file, [1]);
    }

    /// <summary>
    /// Sorted because the file system promises no order; folders are listed by name, without their
    /// contents.
    /// </summary>
    private List<string> Names() => [.. Directory.EnumerateFileSystemEntries(Folder).Select(entry => Path.GetFileName(entry)).Order()];
}
