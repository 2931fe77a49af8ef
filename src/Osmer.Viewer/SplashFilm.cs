namespace Osmer.Viewer;

/// <summary>The product's splash film, a packaged file that may be there.</summary>
public sealed class SplashFilm : ISplashVideo
{
    private const string FileName = "splash.mp4";

    public bool IsThere => File.Exists(FilePath);

    private static string FilePath => Path.Combine(ViewerContext.Current.Files.Packaged, FileName);

    public void Play(Entity screen, Action ready, Action ended) => screen.AddComponent(new SplashPlate()).Play(FilePath, ready, ended);
}
