namespace Osmer.Core.Data;

/// <summary>A video of the packaged list.</summary>
public sealed class VevaVideo
{
    public string no = "";
    public string classify = "";
    public string name = "";
    public string icon = "";
    public int id;

    /// <summary>The menu in which the video stands.</summary>
    public string type = "";

    public string url = "";
}
