using System.Runtime.InteropServices;
using FFmpeg.AutoGen;

namespace Osmer.Engine;

/// <summary>Decodes the pictures or the sound of a film's file, piece by piece.</summary>
internal sealed unsafe class FilmTrack : IDisposable
{
    /// <summary>The kinds of file that hold their pictures and sound themselves. The library also reads lists, which open the files that they name.</summary>
    private const string Containers = "mov,matroska,avi,asf,mpeg,mpegts,mpegvideo,flv,ogg,gif,h264,hevc,m4v,mp3,aac,ac3,wav,aiff,au,caf,flac,amr";

    private static readonly Lazy<OneLibrary> Library = new(OneLibrary.Load);

    private readonly int index;
    private AVFormatContext* file;
    private AVCodecContext* decoder;
    private AVPacket* packet;
    private AVFrame* piece;

    /// <exception cref="InvalidDataException">The file is missing, or no film.</exception>
    public FilmTrack(string path, AVMediaType kind)
    {
        _ = Library.Value;
        try
        {
            index = Open(path, kind);
            if (Exists) Seconds = IsLengthGuessed && kind == AVMediaType.AVMEDIA_TYPE_AUDIO ? Measure() : Math.Max(0, Stream->duration > 0 ? Stream->duration * Tick : FileSeconds);
        }
        catch
        {
            Dispose();
            throw;
        }
    }

    /// <summary>False when the film has no track of this kind.</summary>
    public bool Exists => index >= 0;

    public AVCodecContext* Decoder => decoder;

    /// <summary>What <see cref="Next"/> has decoded last.</summary>
    public AVFrame* Piece => piece;

    /// <summary>When that piece begins, in seconds from the track's start.</summary>
    public double Time => (piece->best_effort_timestamp - Start) * Tick;

    public double Seconds { get; }

    /// <summary>Pictures in a second.</summary>
    public double Rate => ffmpeg.av_q2d(Stream->avg_frame_rate.num > 0 ? Stream->avg_frame_rate : Stream->r_frame_rate);

    private double FileSeconds => (double)file->duration / ffmpeg.AV_TIME_BASE;

    /// <summary>Some sound files don't tell their length, and it is taken from their size.</summary>
    private bool IsLengthGuessed => file->duration <= 0 || file->duration_estimation_method == AVDurationEstimationMethod.AVFMT_DURATION_FROM_BITRATE;

    private AVStream* Stream => file->streams[index];

    private double Tick => ffmpeg.av_q2d(Stream->time_base);

    private long Start => Stream->start_time == ffmpeg.AV_NOPTS_VALUE ? 0 : Stream->start_time;

    /// <summary>Decodes one more piece; false at the end of the file.</summary>
    public bool Next()
    {
        int result;
        while ((result = ffmpeg.avcodec_receive_frame(decoder, piece)) == ffmpeg.AVERROR(ffmpeg.EAGAIN)) Feed();
        return result >= 0;
    }

    /// <summary>Goes to the last key picture that isn't later than this time, also for the sound: some files list only their pictures.</summary>
    public void JumpBefore(double seconds)
    {
        var isPicture = decoder->codec_type == AVMediaType.AVMEDIA_TYPE_VIDEO;
        if (isPicture) ffmpeg.av_seek_frame(file, index, Start + (long)(seconds / Tick), ffmpeg.AVSEEK_FLAG_BACKWARD);
        else ffmpeg.av_seek_frame(file, -1, (long)((seconds + Start * Tick) * ffmpeg.AV_TIME_BASE), ffmpeg.AVSEEK_FLAG_BACKWARD);
        ffmpeg.avcodec_flush_buffers(decoder);
    }

    public void Dispose()
    {
        fixed (AVFrame** own = &piece) ffmpeg.av_frame_free(own);
        fixed (AVPacket** own = &packet) ffmpeg.av_packet_free(own);
        fixed (AVCodecContext** own = &decoder) ffmpeg.avcodec_free_context(own);
        fixed (AVFormatContext** own = &file) ffmpeg.avformat_close_input(own);
    }

    private int Open(string path, AVMediaType kind)
    {
        if (OrdinaryFile.HoldsNothing(path)) throw new InvalidDataException($"The film '{path}' is empty.");
        file = ffmpeg.avformat_alloc_context();
        Must(ffmpeg.av_opt_set(file, "format_whitelist", Containers, 0));
        // With the protocol in front, no name is taken for an address.
        fixed (AVFormatContext** own = &file) Must(ffmpeg.avformat_open_input(own, "file:" + path, null, null));
        Must(ffmpeg.avformat_find_stream_info(file, null));
        AVCodec* codec;
        var found = ffmpeg.av_find_best_stream(file, kind, -1, -1, &codec, 0);
        if (found < 0) return found;
        decoder = ffmpeg.avcodec_alloc_context3(codec);
        Must(ffmpeg.avcodec_parameters_to_context(decoder, file->streams[found]->codecpar));
        decoder->pkt_timebase = file->streams[found]->time_base;
        Must(ffmpeg.avcodec_open2(decoder, codec, null));
        packet = ffmpeg.av_packet_alloc();
        piece = ffmpeg.av_frame_alloc();
        return found;

        void Must(int result)
        {
            if (result < 0) throw new InvalidDataException($"The film '{path}' can't be read (error {result}).");
        }
    }

    /// <summary>Counts all pieces without decoding them.</summary>
    private double Measure()
    {
        long length = 0;
        while (ffmpeg.av_read_frame(file, packet) >= 0)
        {
            if (packet->stream_index == index) length += packet->duration;
            ffmpeg.av_packet_unref(packet);
        }

        JumpBefore(0);
        return length * Tick;
    }

    private void Feed()
    {
        if (ffmpeg.av_read_frame(file, packet) < 0)
        {
            // The decoder still holds the last pictures.
            ffmpeg.avcodec_send_packet(decoder, null);
            return;
        }

        if (packet->stream_index == index) ffmpeg.avcodec_send_packet(decoder, packet);
        ffmpeg.av_packet_unref(packet);
    }

    /// <summary>OpenCV's library has the decoders built in and exports them. Nobody promises that, so its version is pinned and a test reads a film.</summary>
    private sealed class OneLibrary(nint library) : IFunctionResolver
    {
        /// <summary>0 when the library doesn't export it.</summary>
        private uint ScalerVersion => NativeLibrary.TryGetExport(library, "swscale_version", out var function) ? ((delegate* unmanaged<uint>)function)() >> 16 : 0;

        /// <exception cref="InvalidDataException">The library can't be loaded, or its decoders are of another version than the binding.</exception>
        public static OneLibrary Load()
        {
            FilmLibrary.Demand();
            var loaded = new OneLibrary(FilmLibrary.Handle);
            // Records of another version would lie elsewhere in memory. The scaler alone tells its version; those of one release go together.
            if (loaded.ScalerVersion is var found && found != ffmpeg.LIBSWSCALE_VERSION_MAJOR)
            {
                var trouble = $"Films can't be read: the scaler in OpenCV's library has version {found}, and FFmpeg.AutoGen is for version {ffmpeg.LIBSWSCALE_VERSION_MAJOR}.";
                EngineLog.Error(trouble);
                throw new InvalidDataException(trouble);
            }

            DynamicallyLoadedBindings.FunctionResolver = loaded;
            DynamicallyLoadedBindings.Initialize();
            ffmpeg.av_log_set_level(ffmpeg.AV_LOG_QUIET);
            return loaded;
        }

        public T GetFunctionDelegate<T>(string libraryName, string functionName, bool throwOnError = true) =>
            NativeLibrary.TryGetExport(library, functionName, out var function) ? Marshal.GetDelegateForFunctionPointer<T>(function) : default!;
    }
}
