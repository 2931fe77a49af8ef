namespace Osmer.Core.Data;

/// <summary>A video as a tab of the information panel lists it.</summary>
public sealed class Video
{
    public string title = "";
    public string video_url = "";
    public string icon_url = "";
}
