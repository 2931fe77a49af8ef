using System.Globalization;
using Osmer.Ui;

namespace Osmer.Viewer.Ui;

/// <summary>Colours toolkit objects by the theme and shortens texts.</summary>
public static class GComponentUtil
{
    public const string GButtonKeyString = "GP:Normal-Select";

    /// <summary>What the three dots after a shortened text take.</summary>
    private const float EllipsisWidth = 33;

    /// <summary>Gives an object a colour of the theme, which it follows from then on.</summary>
    public static void SetChangeColor(UiObject gObject, int ColorIndex)
    {
        var colour = UiColour.Role(ColorIndex);
        if (gObject is UiText text) text.Colour = colour;
        else if (gObject is UiImage image) image.Colour = colour;
        else if (gObject is UiShape shape) shape.Fill = colour;
    }

    /// <summary>Colours the component and all below it for a state of their button.</summary>
    public static void ChangeT2Color(UiComponent component, int index)
    {
        // Buttons know their colours by state, and keep showing this one whatever is done to them.
        if (component is UiButton button && Enum.IsDefined((ColourState)index)) button.ShownState = (ColourState)index;
        else TakeStateColour(component, index);
        foreach (var child in component.Children)
        {
            if (child is UiComponent below) ChangeT2Color(below, index);
            else TakeStateColour(child, index);
        }
    }

    public static void SetButtonColor(UiComponent gObject, ButtonSate btnState) => ChangeT2Color(gObject, (int)btnState);

    public static void SetStatus(UiComponent gObject, int index) => ChangeT2Color(gObject, index);

    /// <summary>Shows as much of a text as fits in the field, with three dots when it is cut.</summary>
    [Offered]
    public static void setGTextFiled_Ellipsis(UiText? gt, string content)
    {
        if (gt is null || string.IsNullOrEmpty(content)) return;
        gt.Wraps = false;
        var room = gt.Width;
        if (WidthOf(gt, content) < room) return;
        var width = EllipsisWidth;
        var end = 0;
        foreach (var letter in StringInfo.ParseCombiningCharacters(content).Skip(1).Append(content.Length))
        {
            width += WidthOf(gt, content[end..letter]);
            end = letter;
            if (width >= room) break;
        }
        gt.Text = content[..end] + "...";
    }

    private static float WidthOf(UiText gt, string text)
    {
        gt.Text = text;
        return gt.TextWidth;
    }

    private static void TakeStateColour(UiObject node, int index)
    {
        if (ColourTag.Read(node.Tag) is { Kind: ColourTag.ByState } tag && tag.NumberFor(index) is { } colour) SetChangeColor(node, colour);
    }
}
