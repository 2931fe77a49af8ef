namespace Osmer.Viewer.Info;

/// <summary>A list of videos.</summary>
public sealed class VideoListContent : Content
{
    public List<Video>? vodeoList;
}
