namespace Osmer.Information;

/// <summary>A list of videos.</summary>
public sealed class VideoListContent : Content
{
    public List<Video>? vodeoList;
}
