namespace Osmer.AugmentedReality;

/// <summary>The cards that the camera knows: the pictures in one folder, each named after what it stands for.</summary>
public sealed class CardShelf
{
    /// <summary>A picture may be named "leg.jpg" in its folder and "Leg.JPG" by whoever adds it.</summary>
    private static readonly StringComparer AnyCase = StringComparer.OrdinalIgnoreCase;

    private readonly Dictionary<string, Task<Card?>> learned = new(AnyCase);
    private readonly HashSet<string> added = new(AnyCase), removed = new(AnyCase);
    private volatile bool isOver;

    public CardShelf() => ViewerContext.Current.World.Quitting += End;

    public static CardShelf Current => ViewerContext.Current.Shared<CardShelf>();

    public static string Folder => Path.Combine(ViewerContext.Current.Files.Packaged, "ARImage");

    /// <summary>Makes one more picture known, from the camera's next start on.</summary>
    public void Add(string file)
    {
        lock (learned)
        {
            added.Add(file);
            removed.Remove(file);
        }
    }

    public void Remove(string file)
    {
        lock (learned) removed.Add(file);
    }

    /// <summary>Has the cards made where they are missing, and learns those that are new; all of it beside the frame. Any thread may ask.</summary>
    public Task<IReadOnlyList<Card>> LearnAsync()
    {
        string[] more, without;
        lock (learned) (more, without) = ([.. added], [.. removed]);
        var folder = Folder;
        return ViewerContext.Current.MakeCards().ContinueWith(_ => LearnAll(PicturesIn(folder).Union(more, AnyCase).Except(without, AnyCase)), TaskScheduler.Default).Unwrap();
    }

    private static IEnumerable<string> PicturesIn(string folder) =>
        Directory.Exists(folder) ? Directory.GetFiles(folder, "*.jpg", new EnumerationOptions { MatchCasing = MatchCasing.CaseInsensitive }).Order(StringComparer.Ordinal) : [];

    private Card? Learn(string file)
    {
        try
        {
            return isOver ? null : new Card(Path.GetFileNameWithoutExtension(file), file);
        }
        catch (InvalidDataException error)
        {
            EngineLog.Error($"A card is left out: {error.Message}");
            return null;
        }
    }

    /// <summary>A program that ends in the middle of a card crashes.</summary>
    private void End()
    {
        isOver = true;
        Task[] begun;
        lock (learned) begun = [.. learned.Values];
#pragma warning disable RS0030 // There are no frames any more.
        Task.WaitAll(begun, RoomCamera.LastWait);
#pragma warning restore RS0030
    }

    private async Task<IReadOnlyList<Card>> LearnAll(IEnumerable<string> files)
    {
        List<Task<Card?>> wanted;
        lock (learned) wanted = [.. files.Select(file => learned.GetValueOrDefault(file) ?? (learned[file] = Task.Run(() => Learn(file))))];
        return [.. (await Task.WhenAll(wanted).ConfigureAwait(false)).OfType<Card>()];
    }
}
