using Newtonsoft.Json.Linq;
using Osmer.Core.Util;
using Osmer.Engine;
using Osmer.Viewer.Ui;
using SkiaSharp;

namespace Osmer.Desktop.Host;

/// <summary>Answers the viewer's wish for pictures with those that the person chooses in a file dialog.</summary>
internal sealed class PicturePicker(HostApp host)
{
    private const string OpenImages = "OpenImages";
    private const int HeadingText = 5500;

    public void Hear(HostMessage message)
    {
        if (message is not { FromViewer: true, Name: OpenImages }) return;
        var asked = new FileDlg(Tell.Text(HeadingText), "png", "jpg", "jpeg", "webp", "gif", "bmp") { TitleText = HeadingText, AllowsSeveral = true };
        FileDialog.Current.GetOpenFileName(asked, paths => host.Command(OpenImages, Json.Write(new JObject { ["Infos"] = new JArray(paths.Select(Describe)) })));
    }

    /// <summary>A file that is no picture goes with the size 0; the viewer tells the user.</summary>
    private static JObject Describe(string path)
    {
        using var file = PictureFile.Read(path);
        using var codec = file is null ? null : SKCodec.Create(file);
        var size = codec?.Info.Size ?? default;
        // Cameras store an upright photograph lying on its side.
        var (width, height) = codec?.EncodedOrigin >= SKEncodedOrigin.LeftTop ? (size.Height, size.Width) : (size.Width, size.Height);
        return new JObject { ["url"] = path, ["width"] = $"{width}", ["height"] = $"{height}" };
    }
}
