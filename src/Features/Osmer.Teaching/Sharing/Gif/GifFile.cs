using System.Collections.Concurrent;

namespace Osmer.Teaching;

/// <summary>A GIF that is written beside the frame while its pictures come. It is there whole or not at all, and earlier ones in its folder go.</summary>
internal sealed class GifFile
{
    private const int MostWaiting = 4;

    private readonly BlockingCollection<Picture> waiting = [];
    private volatile bool isGivenUp;
    private volatile int written;

    public GifFile(string path, IReadOnlyList<Picture> samples, int colourCount, int fps, int repeats) =>
        Saved = Task.Factory.StartNew(() => Write(path, samples, colourCount, fps, repeats), TaskCreationOptions.LongRunning);

    /// <summary>Tells at the end whether the file is there.</summary>
    public Task<bool> Saved { get; }

    /// <summary>It isn't there because the device is full.</summary>
    public bool IsDeviceFull { get; private set; }

    /// <summary>Pictures that come faster than they are written would fill the memory.</summary>
    public bool HasRoom => waiting.Count < MostWaiting;

    public int WrittenCount => written;

    public void Add(Picture picture) => waiting.Add(picture);

    public void Finish() => waiting.CompleteAdding();

    public void GiveUp()
    {
        isGivenUp = true;
        Finish();
    }

    private bool Write(string path, IReadOnlyList<Picture> samples, int colourCount, int fps, int repeats)
    {
        try
        {
            foreach (var old in Directory.GetFiles(Path.GetDirectoryName(path)!, "*.gif"))
            {
                osmer_log.osmer_write_log("fileAnd存在ShareGif.gif图" + old);
                File.Delete(old);
            }
            SafeFile.Write(path, file => GifWriter.Write(file, samples, Pictures(), colourCount, fps, repeats));
            return true;
        }
        catch (OperationCanceledException)
        {
            return false;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            EngineLog.Error(error, $"writing the moving picture '{path}'");
            IsDeviceFull = SafeFile.IsDeviceFull(error);
            return false;
        }
    }

    private IEnumerable<Picture> Pictures()
    {
        foreach (var picture in waiting.GetConsumingEnumerable().TakeWhile(_ => !isGivenUp))
        {
            yield return picture;
            written++;
        }
        if (isGivenUp) throw new OperationCanceledException();
    }
}
