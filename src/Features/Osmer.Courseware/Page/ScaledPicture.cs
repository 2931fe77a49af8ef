using System.Numerics;
using SkiaSharp;

namespace Osmer.Courseware;

/// <summary>The picture of a file, decoded beside the frame and brought to the size in which it is shown, so that drawing only copies it.</summary>
public sealed class ScaledPicture(PageFiles files, string? fileName, Vector2 designSize) : IDisposable
{
    /// <summary>So many times the screen's side at most; a shape may be far larger than its page.</summary>
    private const float Largest = 1.5f;

    /// <summary>A page may have thousands of pictures, and other work beside the frame must not wait for them all.</summary>
    private static readonly SemaphoreSlim Decoders = new(Math.Max(1, Environment.ProcessorCount / 2));

    private Routine? loading;
    private Routine? fetch;
    private volatile bool isDisposed;

    /// <summary>None until it is read, and when it can't be.</summary>
    public SKImage? Image { get; private set; }

    public bool IsLoading => loading is { IsDone: false };

    /// <summary>Its file is at hand, and it will be there in a moment.</summary>
    public bool IsComing => IsLoading && Image is null && fetch is not { IsDone: false };

    private SKSizeI WantedSize => PixelsOf(designSize);

    /// <summary>Reads the picture unless it is there in the size that the screen wants now; the old one serves meanwhile.</summary>
    public void Prepare()
    {
        if (!IsLoading && Image?.Info.Size != WantedSize && !string.IsNullOrEmpty(fileName)) loading = Tick.StartTasklingInvoke(Load());
    }

    public void Dispose()
    {
        isDisposed = true;
        Image?.Dispose();
        Image = null;
    }

    /// <summary>The pixels of the screen that a shape of the page covers.</summary>
    internal static SKSizeI PixelsOf(Vector2 designSize) => new(Pixels(designSize.X, PPTGlobal.SLIDE_WIDTH), Pixels(designSize.Y, PPTGlobal.SLIDE_Height));

    /// <summary>None when the file is missing. Any thread may ask.</summary>
    /// <exception cref="InvalidDataException">The file holds no picture, or too large a one.</exception>
    internal static SKImage? Read(string? path, SKSizeI size)
    {
        if (!File.Exists(path)) return null;
        using var encoded = PictureFile.Read(path);
        using var decoded = PictureFile.Decode(encoded, size);
        var place = SKRect.Create(size.Width, size.Height);
        // A copied view is as wide as its window was, and the place that a living body fills may have any shape.
        if (ImageElement.IsMark(Path.GetFileName(path))) place = place.AspectFit(decoded.Info.Size);
        var isOpaque = decoded.AlphaType == SKAlphaType.Opaque && place.Size == size;
        using var surface = SKSurface.Create(new SKImageInfo(size.Width, size.Height, SKColorType.Bgra8888, isOpaque ? SKAlphaType.Opaque : SKAlphaType.Premul));
        // The cubic filter keeps letters sharp, but skips pixels when it shrinks much.
        var sampling = size.Width * 2 > decoded.Width ? new SKSamplingOptions(SKCubicResampler.Mitchell) : new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear);
        surface.Canvas.DrawImage(decoded, place, sampling);
        return surface.Snapshot();
    }

    private static int Pixels(float length, float screen) => Math.Clamp((int)MathF.Round(length * PPTGlobal.scaleRatio), 1, (int)(screen * Largest));

    private async Task<SKImage?> ReadInTurn(string? path, SKSizeI size)
    {
        await Decoders.WaitAsync().ConfigureAwait(false);
        try { return isDisposed ? null : await Task.Run(() => Read(path, size)).ConfigureAwait(false); }
        finally { Decoders.Release(); }
    }

    private IEnumerator<Step?> Load()
    {
        if ((fetch = files.FetchPicture(fileName)) is not null) yield return fetch;
        // The window may change again while the picture is read.
        while (!isDisposed && Image?.Info.Size != WantedSize)
        {
            var (path, size) = (files.PathOf(fileName), WantedSize);
            var reading = ReadInTurn(path, size);
            yield return Step.Of(reading);
            if (isDisposed && reading is { IsCompletedSuccessfully: true, Result: null }) yield break;
            if (!reading.IsCompletedSuccessfully || reading.Result is not { } image)
            {
                EngineLog.Error($"The picture '{fileName}' of the deck can't be read. {reading.Exception?.GetBaseException().Message}");
                if (reading.IsFaulted) files.TellUnreadable(fileName!);
                yield break;
            }

            Image?.Dispose();
            Image = image;
            if (isDisposed) Dispose();
        }
    }
}
