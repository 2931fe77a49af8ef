using FFmpeg.AutoGen;

namespace Osmer.Engine;

/// <summary>Reads the sound of a film, and of all kinds of sound files that the decoders of films know.</summary>
internal sealed unsafe class FilmSound : SoundReader
{
    /// <summary>After a jump a decoder needs some pieces before it sounds right.</summary>
    private const double RunUp = 0.1;

    private readonly string path;
    private readonly FilmTrack track;
    private short[] piece = [];
    private SwrContext* mixer;
    private (int Channels, int Format)? mixed;
    private double wanted;

    /// <exception cref="InvalidDataException">The file is missing, or can't be read.</exception>
    public FilmSound(string path)
    {
        this.path = path;
        track = new FilmTrack(path, AVMediaType.AVMEDIA_TYPE_AUDIO);
        if (!Exists) return;
        (Channels, Rate) = (Math.Min(track.Decoder->ch_layout.nb_channels, 2), track.Decoder->sample_rate);
        if (Channels <= 0 || Rate <= 0)
        {
            Dispose();
            throw Unreadable();
        }

        Seconds = track.Seconds;
    }

    /// <summary>False for a silent film.</summary>
    public bool Exists => track.Exists;

    public override void GoTo(double seconds)
    {
        track.JumpBefore(Math.Max(seconds - RunUp, 0));
        wanted = seconds;
    }

    public override ReadOnlySpan<short> Next()
    {
        while (track.Next())
        {
            var samples = Mix(track.Piece);
            // Less than one sample off is no gap.
            var early = (int)Math.Clamp(Math.Round((wanted - track.Time) * Rate), 0, samples.Length / Channels) * Channels;
            if (early == samples.Length) continue;
            wanted = 0;
            return samples[early..];
        }

        return [];
    }

    public override void Dispose()
    {
        fixed (SwrContext** own = &mixer) ffmpeg.swr_free(own);
        track.Dispose();
    }

    private ReadOnlySpan<short> Mix(AVFrame* heard)
    {
        // A sound may change on its way, and a mixer that reads a channel which isn't there ends the program.
        if (mixed != (heard->ch_layout.nb_channels, heard->format))
        {
            mixed = (heard->ch_layout.nb_channels, heard->format);
            AVChannelLayout layout;
            ffmpeg.av_channel_layout_default(&layout, Channels);
            fixed (SwrContext** own = &mixer)
            {
                ffmpeg.swr_free(own);
                ffmpeg.swr_alloc_set_opts2(own, &layout, AVSampleFormat.AV_SAMPLE_FMT_S16, Rate, &heard->ch_layout, (AVSampleFormat)heard->format, Rate, 0, null);
            }

            if (mixer is null || ffmpeg.swr_init(mixer) < 0) throw Unreadable();
        }

        if (piece.Length < heard->nb_samples * Channels) piece = new short[heard->nb_samples * Channels];
        fixed (short* room = piece)
        {
            var target = (byte*)room;
            var count = ffmpeg.swr_convert(mixer, &target, heard->nb_samples, heard->extended_data, heard->nb_samples);
            return piece.AsSpan(0, Math.Max(count, 0) * Channels);
        }
    }

    private InvalidDataException Unreadable() => new($"The sound of '{path}' can't be read.");
}
