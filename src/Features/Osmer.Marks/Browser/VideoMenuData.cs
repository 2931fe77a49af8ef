namespace Osmer.Marks;

/// <summary>One entry of a list of videos.</summary>
public sealed class VideoMenuData
{
    public string icon_url = "";
    public string amChName = "";
    public string amNo = "";
    public string videoUrl = "";
}
