namespace Osmer.Information;

/// <summary>An animation in the list of a structure; its number is that of the view that plays it.</summary>
public sealed class Animation
{
    public string am_name = "";
    public string am_no = "";
    public string am_icon_url = "";
}
