using Osmer.Ui;

namespace Osmer.Viewer.Ui;

/// <summary>One entry of a dropdown: a text, a picture, or both.</summary>
public sealed class OptionData(string? text = null, UiPicture? image = null)
{
    public string? text { get; set; } = text;

    public UiPicture? image { get; set; } = image;

    /// <summary>Writes the entry into a caption or an item; a picture that isn't there takes no room.</summary>
    internal void ShowIn(PanelText? label, PanelImage? picture)
    {
        label?.Text = text ?? "";
        if (picture is null) return;
        picture.Picture = image;
        picture.Node.Visible = image is not null;
    }
}
