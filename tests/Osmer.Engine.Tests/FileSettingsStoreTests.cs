namespace Osmer.Engine.Tests;

public sealed class FileSettingsStoreTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("osmer-settings-").FullName;

    [Fact]
    public void Settings_that_can_not_be_stored_are_told_once_and_kept_for_later()
    {
        var path = Path.Combine(folder, "below", "settings.json");
        File.WriteAllText(Path.Combine(folder, "below"), "in the way");
        var store = new FileSettingsStore(path);
        var failures = 0;
        store.Failed += _ => failures++;
        store.SetInt("look", 3);
        store.Save();
        store.Save();
        Assert.Equal(1, failures);

        File.Delete(Path.Combine(folder, "below"));
        store.Save();
        Assert.Equal(3, new FileSettingsStore(path).GetInt("look"));
    }

    public void Dispose() => Directory.Delete(folder, recursive: true);
}
