namespace Osmer.Marks;

/// <summary>One entry of a list of videos. Nothing in this program calls it; it is there for later modules and hosts.</summary>
public sealed class VideoMenuData
{
    public string icon_url = "";
    public string amChName = "";
    public string amNo = "";
    public string videoUrl = "";
}
