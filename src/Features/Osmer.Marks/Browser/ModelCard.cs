using Osmer.Ui;

namespace Osmer.Marks;

/// <summary>The picture and the name of a view, to click on.</summary>
internal class ModelCard : BrowserRow
{
    public ModelCard(UiComponent parent, string caption, string picture) : base(parent, "ImageItem")
    {
        Part<UiText>("title").Text = caption;
        ShowPicture(picture);
    }
}
