using System.Numerics;

namespace Osmer.Courseware;

/// <summary>A page that is built: its elements, and the pictures that they show.</summary>
public sealed class SlideObject : IDisposable
{
    /// <summary>A page with more pictures is shown before they are all there.</summary>
    private const int MostAwaited = 200;

    /// <summary>Shapes of one size that show the same file share its picture.</summary>
    private readonly Dictionary<(string? File, Vector2 Size), ScaledPicture> sources = [];
    private readonly List<PagePicture> pictures = [];

    public SlideObject(PageFiles files)
    {
        Files = files;
        BackGround = AddPicture();
    }

    public PageFiles Files { get; }

    /// <summary>All backgrounds of the page share it; the one shown last wins.</summary>
    public PagePicture BackGround { get; }

    public List<BaseController> Elements { get; } = [];

    /// <summary>The lowest first.</summary>
    public IReadOnlyList<PagePicture> Pictures => pictures;

    public bool IsLoading => sources.Values.Any(source => source.IsLoading);

    /// <summary>No picture is being decoded that the page should wait for; those that a server has yet to send don't count.</summary>
    public bool IsReady => sources.Count > MostAwaited || !sources.Values.Any(source => source.IsComing);

    public PagePicture AddPicture()
    {
        pictures.Add(new PagePicture());
        return pictures[^1];
    }

    /// <summary>Begins to read a picture, which lives as long as the page does.</summary>
    public ScaledPicture Load(string? fileName, Vector2 designSize)
    {
        if (!sources.TryGetValue((fileName, designSize), out var source))
            sources[(fileName, designSize)] = source = new ScaledPicture(Files, fileName, designSize);
        source.Prepare();
        return source;
    }

    /// <summary>Brings the pictures to the window's size, and tries those again that didn't come.</summary>
    public void Prepare()
    {
        foreach (var source in sources.Values) source.Prepare();
    }

    /// <summary>Tells every element; one that fails costs the others nothing.</summary>
    public void Broadcast(Action<BaseController> message)
    {
        foreach (var element in Elements) Guard.Run(() => message(element), element.Name);
    }

    public void Dispose()
    {
        Broadcast(element => element.Dispose());
        pictures.ForEach(picture => picture.Reset(isShown: false));
        foreach (var source in sources.Values) source.Dispose();
    }
}
