namespace Osmer.Information;

/// <summary>A button in a list of contents: its text, its picture, and what stands behind it, such as a video's address.</summary>
public sealed class ButtonMenuItemData
{
    public string? text_str;
    public string? iamge_url;
    public string? Content;

    public ButtonMenuItemData(IReadOnlyDictionary<string, object?> data)
        : this(data.GetValueOrDefault("sm_ch_name")?.ToString() ?? "", data.GetValueOrDefault("img_url")?.ToString() ?? "")
    {
    }

    public ButtonMenuItemData(string sm_ch_name, string img_url) => (text_str, iamge_url) = (sm_ch_name, img_url);

    public ButtonMenuItemData(string textStr, string imageUrl, string content) : this(textStr, imageUrl) => Content = content;

    public ButtonMenuItemData(string textStr) => text_str = textStr;
}
