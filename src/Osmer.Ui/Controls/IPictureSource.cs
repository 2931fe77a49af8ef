namespace Osmer.Ui;

/// <summary>Fetches the pictures that loaders ask for and no package has: from the web, from the data folder.</summary>
public interface IPictureSource
{
    /// <summary>Calls back on the main thread, with nothing when there is no such picture.</summary>
    void Load(string url, Action<UiPicture?> done);

    /// <summary>A loader no longer shows the picture.</summary>
    void Free(string url, UiPicture picture);
}
