namespace Osmer.Core.Languages;

/// <summary>How the texts and images of a style look.</summary>
/// <param name="OnlyStyle">Leaves what the element shows as it is.</param>
/// <param name="HaveTheme">The colours are those of the theme, by their numbers; otherwise it is <paramref name="Colour"/>.</param>
public readonly record struct StyleData(
    string StyleName,
    bool OnlyStyle,
    UiType uiType,
    string Font,
    CustomFontStyle FontStyle,
    int Size,
    bool RichText,
    string ImgUrl,
    bool HaveTheme,
    Colour Colour,
    int normalIndex,
    int selectIndex,
    int disableIndex);
