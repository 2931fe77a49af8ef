/*
 * Queues requests for pictures and lets a routine work through them until the queue is empty; a
 * later request starts a new one. Each loaded picture goes into a pool under its address, so a
 * repeated request is answered from there without loading. The pool counts the users of each
 * picture: a successful request adds one, and whoever asked must give it back through Free with
 * the same address and picture. A second routine, begun on creation, disposes of pictures without
 * users when the pool has grown too large.
 */
using Osmer.Ui;

namespace Osmer.Viewer.Loader;

/// <summary>Fetches the pictures of the 2D interface one after another and shares each among all who show it.</summary>
public sealed class IconManager : Component, IPictureSource
{
    private const float POOL_CHECK_TIME = 30;
    private const int MAX_POOL_SIZE = 10;

    /// <summary>The pool check stops at so many.</summary>
    private const int KeptIcons = 8;

    private readonly Queue<LoadItem> items = [];
    private readonly Dictionary<string, PooledIcon> pool = [];
    private bool started;

    public static IconManager inst =>
        ViewerContext.Current.World.FindComponent<IconManager>(includeInactive: true)
        ?? new Entity(ViewerContext.Current.World, nameof(IconManager)).AddComponent<IconManager>();

    /// <summary>Calls back with the picture, which then counts as used until <see cref="Free"/>, or with what was in the way.</summary>
    public void LoadIcon(string url, Action<UiPicture> onSuccess, Action<string> onFail)
    {
        items.Enqueue(new LoadItem(url, onSuccess, onFail));
        if (!started) StartRoutine(RunHttp());
    }

    public void Load(string url, Action<UiPicture?> done) => LoadIcon(url, done, error =>
    {
        EngineLog.Write($"load {HttpHelper.HideToken(url)} failed: {error}");
        done(null);
    });

    /// <summary>
    /// The picture is compared too, because the pool may by now hold a newer one under this
    /// address, whose count must not drop.
    /// </summary>
    public void Free(string url, UiPicture picture)
    {
        if (pool.TryGetValue(url, out var icon) && icon.Photo == picture) icon.Users--;
    }

    /// <summary>Serves those who wait from the files "image/address.ab" of the data folder, without any server.</summary>
    [Offered]
    public IEnumerator<Step?> Run() => Serve(url =>
    {
        // The name is the last segment of the address plus ".ab": an address ending in "/a/b.png"
        // gives "b.png.ab", in the folder where the cache would put that picture.
        var file = Path.Combine(Path.GetDirectoryName(ImageCache.PathOf(url))!, Path.GetFileName(url) + ".ab");
        return Task.Run<(Picture?, string)>(() => (Picture.Decode(OrdinaryFile.ReadAllBytes(file)), ""));
    });

    protected override void OnCreated() => StartRoutine(FreeIdleIcons());

    private IEnumerator<Step?> RunHttp() => Serve(url => ImageCache.Current.Load(url, refresh: false));

    private IEnumerator<Step?> Serve(Func<string, Task<(Picture? Picture, string Error)>> load)
    {
        started = true;
        while (items.TryDequeue(out var item))
        {
            if (!pool.TryGetValue(item.Url, out var icon))
            {
                var loading = load(item.Url);
                yield return Step.Of(loading);
                // A cancelled task carries no exception, so its error text is empty.
                var (loaded, error) = loading.IsCompletedSuccessfully ? loading.Result : (null, loading.Exception?.Message ?? "");
                if (loaded is not { } picture)
                {
                    Guard.Run(() => item.OnFail(error), "A callback of an icon");
                    // Nothing enters the pool on failure, so the next request for this address
                    // loads again.
                    continue;
                }
                pool[item.Url] = icon = new PooledIcon(Photo.FromPicture(picture));
            }
            // Counted before the callback, so that a Free inside it finds its own use to take
            // back.
            icon.Users++;
            Guard.Run(() => item.OnSuccess(icon.Photo), "A callback of an icon");
        }
        started = false;
    }

    private IEnumerator<Step?> FreeIdleIcons()
    {
        while (true)
        {
            yield return Step.Seconds(POOL_CHECK_TIME);
            if (pool.Count <= MAX_POOL_SIZE) continue;
            // With 12 pictures, up to 4 idle ones go; if just 3 are idle, 9 stay. The list is made
            // first because the loop removes from the pool.
            foreach (var (url, icon) in pool.Where(entry => entry.Value.Users <= 0).Take(pool.Count - KeptIcons).ToList())
            {
                icon.Photo.Dispose();
                pool.Remove(url);
            }
        }
    }

    private sealed record LoadItem(string Url, Action<UiPicture> OnSuccess, Action<string> OnFail);

    private sealed class PooledIcon(Photo photo)
    {
        public Photo Photo { get; } = photo;

        /// <summary>How many show it now.</summary>
        public int Users { get; set; }
    }
}
