/*
 * Carries the single video that ModelMessageDefined reads from a row of type video; fields left
 * unset are empty text, not null.
 */
namespace Osmer.Information;

/// <summary>One video.</summary>
public sealed class SingleVideoContent : Content
{
    public string title = "";
    public string video_url = "";
    public string icon_url = "";
}
