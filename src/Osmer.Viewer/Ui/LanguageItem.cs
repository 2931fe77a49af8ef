/*
 * Looks up the text by ID, then the style that the text names, and applies both to the PanelText
 * or PanelImage of the same entity. This happens once at creation and again at each change of
 * language, until the component is destroyed. Colours come either straight from the style or
 * through a ThemeInitSprite, which is added if missing.
 */
using Osmer.Ui;

namespace Osmer.Viewer.Ui;

/// <summary>Shows a text of the language tables, in its style, on a text or an image of a panel, and follows the language.</summary>
public sealed class LanguageItem : Component
{
    /// <summary>
    /// Style indexes below this are values of ColorType, the others go to colorIndex: 11 sets
    /// colorType, 12 sets colorIndex.
    /// </summary>
    private const int FirstListedColour = 12;

    /// <summary>The number of the text.</summary>
    public int ID { get; set; }

    private static MultiLanguageSystem Languages => MultiLanguageSystem.Instance;

    /// <summary>
    /// Setting ID doesn't refresh anything, so call this after changing it. Without a text for the
    /// ID, what was shown stays.
    /// </summary>
    public void UpdateData()
    {
        if (Languages.GetTextData(ID) is not { } text)
        {
            osmer_log.error_log($"未获取到正确数据id为：{ID}");
            return;
        }

        var shown = Entity.Get<PanelText>();
        // A text without a known style is still shown, in the look that the panel already has.
        if (Languages.GetStyleData(text.StyleName) is not { } style)
        {
            if (shown is not null) shown.Text = text.Content;
            else osmer_log.error_log($"未获取到正确风格数据，风格名称为：{text.StyleName}");
            return;
        }

        if (style.uiType == UiType.Txt && shown is not null) ShowText(shown.Drawn, text, style);
        else if (style.uiType == UiType.Img && Entity.Get<PanelImage>() is { } image) ShowImage(image, style);
    }

    protected override void OnCreated()
    {
        Languages.AddUpdateListener(UpdateData);
        UpdateData();
    }

    protected override void OnDestroyed() => Languages.RemoveUpdateListener(UpdateData);

    protected override void CopyFrom(Component source) => ID = ((LanguageItem)source).ID;

    private void ShowText(UiText shown, in TextData text, in StyleData style)
    {
        // A style marked OnlyStyle leaves the wording alone and changes just the look.
        if (!style.OnlyStyle) shown.Text = text.Content;
        // An unknown font is logged and keeps the present typeface; size, weight and colour are
        // still applied.
        if (style.Font is "sans" or "serif") shown.Serif = style.Font == "serif";
        else osmer_log.error_log($"加载字体不存在，字体名称为：{style.Font}");
        shown.Bold = style.FontStyle is CustomFontStyle.B or CustomFontStyle.ALL;
        shown.FontSize = style.Size;
        shown.Markup = style.RichText;
        if (style.HaveTheme) TakeThemeColours(style);
        else shown.Colour = style.Colour;
    }

    private void ShowImage(PanelImage image, in StyleData style)
    {
        if (!style.OnlyStyle && image.Node is UiLoader loader) loader.Url = style.ImgUrl;
        if (style.HaveTheme) TakeThemeColours(style);
        else image.Colour = style.Colour;
    }

    private void TakeThemeColours(in StyleData style)
    {
        var colours = Entity.GetOrAdd<ThemeInitSprite>();
        if (style.normalIndex < FirstListedColour) colours.colorType = (ColorType)style.normalIndex;
        else colours.colorIndex = style.normalIndex;
        colours.selectColorIndex = style.selectIndex;
        colours.disableColorIndex = style.disableIndex;
        // Comes last, after all the indexes are set.
        colours.RefreshColor();
    }
}
