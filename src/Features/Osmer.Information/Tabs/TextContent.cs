namespace Osmer.Information;

/// <summary>A text to read.</summary>
public sealed class TextContent : Content
{
    public string text = "";
}
