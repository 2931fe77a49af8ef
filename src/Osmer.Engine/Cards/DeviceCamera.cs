using System.Runtime.InteropServices;
using OpenCvSharp;

namespace Osmer.Engine;

/// <summary>The first camera of this computer.</summary>
public sealed class DeviceCamera : ICameraSource
{
    private const int WantedWidth = 1280, WantedHeight = 720;

    private readonly VideoCapture device;

    private DeviceCamera(VideoCapture device) => this.device = device;

    public bool IsLive => true;

    /// <summary>Nothing when there is none, or another program has it. It takes long enough to be done beside the frame.</summary>
    public static DeviceCamera? Open() => FilmLibrary.IsThere ? OpenFirst() : null;

    public Picture Read(Picture? into)
    {
        using var frame = new Mat();
        if (!device.Read(frame) || frame.Empty()) throw new IOException("The camera gives no picture.");
        using var colours = frame.CvtColor(ColorConversionCodes.BGR2RGBA);
        if (into is null || into.Width != frame.Width || into.Height != frame.Height) into = new Picture(frame.Width, frame.Height);
        Marshal.Copy(colours.Data, into.Pixels, 0, into.Pixels.Length);
        return into;
    }

    public void Dispose() => device.Dispose();

    private static DeviceCamera? OpenFirst()
    {
        // Else it tells the terminal of every way to a camera that it has tried in vain.
        Cv2.SetLogLevel(OpenCvSharp.LogLevel.SILENT);
        var device = new VideoCapture(0);
        if (!device.IsOpened())
        {
            device.Dispose();
            return null;
        }

        // Unpacked, most cameras bring only a few pictures of this size a second.
        device.Set(VideoCaptureProperties.FourCC, FourCC.MJPG);
        (device.FrameWidth, device.FrameHeight, device.BufferSize) = (WantedWidth, WantedHeight, 1);
        return new DeviceCamera(device);
    }
}
