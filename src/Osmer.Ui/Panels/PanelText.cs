/*
 * Passes text and colour through to the drawn UiText and keeps no copy; Drawn throws on another
 * kind of node.
 */
using Osmer.Engine;

namespace Osmer.Ui;

/// <summary>The text of a panel's object.</summary>
public class PanelText : PanelPart
{
    public UiText Drawn => (UiText)Node;

    public string Text
    {
        get => Drawn.Text;
        set => Drawn.Text = value;
    }

    public Colour Colour
    {
        // A theme colour is resolved at each read.
        get => Drawn.Colour.In(UiSystem.Of(World).Theme, ColourState.Normal);
        set => Drawn.Colour = value;
    }

    protected override UiObject MakeNode() => new UiText();
}
