namespace Osmer.AugmentedReality;

/// <summary>Fetches a film and plays it on a plate, over and over and without its sound. It is for a server that recognises pictures or keeps levels.</summary>
/// <param name="ready">Called when its first picture is seen.</param>
internal sealed class LoopingFilm(string address, Action ready) : Component
{
    private readonly string file = Path.GetTempFileName();
    private MeshDrawing plate = null!;
    private FilmReader? film;
    private Task<Picture?> next = Task.FromResult<Picture?>(null);

    protected override void OnCreated()
    {
        plate = Entity.AddComponent(new MeshDrawing { Mesh = MeshShapes.Plate(), Surface = Surface.Unlit, Enabled = false });
        next = WebLink.Current.Get(address).ContinueWith(reply =>
        {
            if (!reply.Result.IsSuccess) throw new IOException(reply.Result.Error);
            File.WriteAllBytes(file, reply.Result.Body);
            return (film = new FilmReader(file)).Read();
        }, TaskScheduler.Default);
        StartRoutine(Play());
    }

    protected override void OnDestroyed()
    {
        plate.Texture?.Dispose();
        next.ContinueWith(_ =>
        {
            film?.Dispose();
            File.Delete(file);
        }, TaskScheduler.Default);
    }

    private IEnumerator<Step?> Play()
    {
        yield return Step.Of(next);
        if (next.IsCompletedSuccessfully) ready();
        while (next is { IsCompletedSuccessfully: true, Result: { } picture })
        {
            plate.Show(picture);
            plate.Enabled = true;
            next = Task.Run(() => film!.Read() ?? film.ReadAt(0));
            yield return Step.Seconds(1 / (float)film!.Rate);
            if (!next.IsCompleted) yield return Step.Of(next);
        }

        EngineLog.Error($"The film of a card can't be played: {next.Exception?.GetBaseException().Message}");
    }
}
