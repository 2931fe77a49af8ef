/*
 * Gives a picture and a colour to whatever is drawn: the type of Node decides at each call whether
 * they go to an image, a button's icon or a fill, and kinds that match no case ignore them.
 */
using Osmer.Engine;

namespace Osmer.Ui;

/// <summary>The picture or the ground of a panel's object.</summary>
public class PanelImage : PanelPart
{
    public UiPicture? Picture
    {
        get => (Node as UiImage)?.Picture;
        set
        {
            if (Node is UiImage image) image.Picture = value;
            else if (Node is UiButton { IconObject: { } icon }) icon.Picture = value;
        }
    }

    public Colour Colour
    {
        // White if the object has no colour; a role is looked up in the theme of this moment.
        get => Roles?.In(UiSystem.Of(World).Theme, ColourState.Normal) ?? Colour.White;
        set => SetColour(value);
    }

    private UiColour? Roles => Node switch
    {
        UiImage image => image.Colour,
        UiShape shape => shape.Fill,
        UiComponent component => component.Fill,
        _ => null,
    };

    /// <summary>Takes a colour of the theme, which follows when the look changes.</summary>
    public void SetColour(UiColour colour)
    {
        if (Node is UiImage image) image.Colour = colour;
        else if (Node is UiShape shape) shape.Fill = colour;
        else if (Node is UiComponent component) component.Fill = colour;
    }

    protected override UiObject MakeNode() => new UiLoader();
}
