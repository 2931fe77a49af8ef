using FFmpeg.AutoGen;
using SkiaSharp;

namespace Osmer.Engine;

/// <summary>Reads a film (MP4 with H.264 and AAC, and the like) picture by picture. It is for one thread at a time, and belongs beside the frame.</summary>
public sealed unsafe class FilmReader : IDisposable
{
    /// <summary>The converter writes in blocks, and may go so many bytes beyond the last row.</summary>
    private const int Slack = 256;

    private readonly FilmTrack track;
    private readonly byte[] converted;
    private SwsContext* converter;

    /// <exception cref="InvalidDataException">The file is missing, or has no pictures.</exception>
    public FilmReader(string path)
    {
        track = new FilmTrack(path, AVMediaType.AVMEDIA_TYPE_VIDEO);
        if (!track.Exists || track.Decoder->width <= 0)
        {
            track.Dispose();
            throw new InvalidDataException($"The film '{path}' has no pictures.");
        }

        (Width, Height, Rate, Seconds) = (track.Decoder->width, track.Decoder->height, track.Rate, track.Seconds);
        converted = new byte[Width * Height * 4 + Slack];
    }

    public int Width { get; }

    public int Height { get; }

    /// <summary>Pictures in a second.</summary>
    public double Rate { get; }

    /// <summary>The film's length; its last picture begins one picture before that.</summary>
    public double Seconds { get; }

    /// <summary>When the picture that was read last begins.</summary>
    public double Time { get; private set; }

    /// <summary>The next picture; nothing at the end of the file.</summary>
    /// <param name="into">A picture of the film's size to write to, in place of a new one.</param>
    public Picture? Read(Picture? into = null) => track.Next() ? Convert(into) : null;

    /// <summary>Jumps to the picture that is seen at a time; <see cref="Read"/> goes on behind it. Nothing beyond the end.</summary>
    public Picture? ReadAt(double seconds, Picture? into = null) => GoTo(seconds, jumps: true) ? Convert(into) : null;

    /// <summary>The next picture that isn't over at a time, in the size and form in which the screen takes it. Nothing beyond the end.</summary>
    public SKImage? ReadScaled(double seconds, bool jumps, SKSizeI size)
    {
        if (!GoTo(seconds, jumps)) return null;
        var info = new SKImageInfo(size.Width, size.Height, SKColorType.Bgra8888, SKAlphaType.Opaque);
        using var pixels = SKData.Create(info.BytesSize + Slack);
        Convert((byte*)pixels.Data, size.Width, size.Height, AVPixelFormat.AV_PIX_FMT_BGRA);
        return SKImage.FromPixels(info, pixels, info.RowBytes);
    }

    public void Dispose()
    {
        ffmpeg.sws_freeContext(converter);
        converter = null;
        track.Dispose();
    }

    private bool GoTo(double seconds, bool jumps)
    {
        if (jumps) track.JumpBefore(Math.Max(seconds, 0));
        while (track.Next())
            if ((track.Time - seconds) * Rate > -0.999) return true;
        return false;
    }

    private Picture Convert(Picture? into)
    {
        fixed (byte* pixels = converted) Convert(pixels, Width, Height, AVPixelFormat.AV_PIX_FMT_RGBA);
        into ??= new Picture(Width, Height);
        converted.AsSpan(..^Slack).CopyTo(into.Pixels);
        return into;
    }

    private void Convert(byte* pixels, int width, int height, AVPixelFormat format)
    {
        var piece = track.Piece;
        Time = track.Time;
        converter = ffmpeg.sws_getCachedContext(converter, piece->width, piece->height, (AVPixelFormat)piece->format, width, height, format, ffmpeg.SWS_BILINEAR, null, null, null);
        if (converter is null) throw new InvalidDataException("The film's colours are of an unknown kind.");
        ffmpeg.sws_scale(converter, piece->data, piece->linesize, 0, piece->height, [pixels, null, null, null], [width * 4, 0, 0, 0]);
    }
}
