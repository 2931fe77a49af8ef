using Osmer.Ui;

namespace Osmer.Viewer.Loader;

/// <summary>Fetches pictures for items that may be hidden meanwhile; what arrives after its item is gone is dropped.</summary>
public sealed class UnEnableStartTaskling : Component
{
    public static UnEnableStartTaskling Instance =>
        ViewerContext.Current.World.FindComponent<UnEnableStartTaskling>(includeInactive: true)
        ?? new Entity(ViewerContext.Current.World, nameof(UnEnableStartTaskling)).AddComponent<UnEnableStartTaskling>();

    /// <summary>Fetches a picture for an item: an entity, a component or a drawn object, and unless it is given, the callback's own object.</summary>
    public void StartTaskling_Customize(string url, Action<Texture> callback, object? item = null)
    {
        item ??= callback.Target;
        StartRoutine(Osmer_DirFiles.DownloadImage(url, texture =>
        {
            if (item is not (Entity { IsDestroyed: true } or Component { IsDestroyed: true } or IMortal { IsGone: true })) callback(texture);
        }, false, false));
    }

    public void StartTaskling_Customize(string url, Action<UiPicture> callback, object? item = null) =>
        StartTaskling_Customize(url, (Texture texture) => callback(Photo.FromPicture(texture.Picture!)), item ?? callback.Target);

    /// <summary>Fetches two pictures, one after the other.</summary>
    public void StartTaskling_Customize(string[] urls, Action<UiPicture[]> callback, object? item = null)
    {
        item ??= callback.Target;
        StartTaskling_Customize(urls[0], (UiPicture first) => StartTaskling_Customize(urls[1], (UiPicture second) => callback([first, second]), item), item);
    }
}
