namespace Osmer.Engine;

/// <summary>Plays the camera with a film or a single picture. No picture is skipped, and the last one stays.</summary>
public sealed class FilmCamera : ICameraSource
{
    private readonly FilmReader? film;
    private Picture last;

    /// <exception cref="InvalidDataException">The file is neither.</exception>
    public FilmCamera(string path)
    {
        if (Path.GetExtension(path).ToLowerInvariant() is ".png" or ".jpg" or ".jpeg" or ".webp")
        {
            last = Picture.Decode(OrdinaryFile.ReadAllBytes(path));
            return;
        }

        film = new FilmReader(path);
        last = new Picture(film.Width, film.Height);
    }

    public bool IsLive => false;

    public Picture Read(Picture? into) => last = film?.Read(into) ?? last;

    public void Dispose() => film?.Dispose();
}
