namespace Osmer.Viewer.Info;

/// <summary>A text to read.</summary>
public sealed class TextContent : Content
{
    public string text = "";
}
