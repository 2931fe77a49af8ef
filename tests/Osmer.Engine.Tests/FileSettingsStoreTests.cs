/*
 * Checks how a settings store behaves when its file can't be written and when two stores share one
 * file. Each test works in a temporary folder of its own, which Dispose deletes. What was really
 * stored is proved by opening a new store on the same path.
 */
namespace Osmer.Engine.Tests;

public sealed class FileSettingsStoreTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("osmer-settings-").FullName;

    [Fact]
    public void Settings_that_can_not_be_stored_are_told_once_and_kept_for_later()
    {
        var path = Path.Combine(folder, "below", "settings.json");
        // A file stands where the folder is needed, so saving must fail.
        File.WriteAllText(Path.Combine(folder, "below"), "in the way");
        var store = new FileSettingsStore(path);
        var failures = 0;
        store.Failed += _ => failures++;
        store.SetInt("look", 3);
        store.Save();
        store.Save();
        Assert.Equal(1, failures);

        File.Delete(Path.Combine(folder, "below"));
        // No setting is touched again, so the value must have waited since the failed saves.
        store.Save();
        Assert.Equal(3, new FileSettingsStore(path).GetInt("look"));
    }

    [Fact]
    public void Windows_that_share_the_file_keep_each_others_settings()
    {
        var path = Path.Combine(folder, "settings.json");
        var first = new FileSettingsStore(path);
        first.SetString("gone", "old");
        first.SetString("words", "heart");
        first.Save();
        var second = new FileSettingsStore(path);

        first.SetInt("light", 3);
        first.Delete("gone");
        first.Change("words", Put("liver"));
        second.SetString("colour", "grey");
        // The function is applied to what the file holds at saving, so heart becomes liver heart
        // and then lung liver heart.
        second.Change("words", Put("lung"));
        first.Save();
        second.Save();

        var next = new FileSettingsStore(path);
        Assert.Equal((3, "grey", "lung liver heart", false), (next.GetInt("light"), next.GetString("colour"), next.GetString("words"), next.Has("gone")));

        static Func<string, string> Put(string word) => words => $"{word} {words}";
    }

    public void Dispose() => Directory.Delete(folder, recursive: true);
}
