namespace Osmer.Core.Languages;

/// <summary>Normal, bold, italic, or bold and italic.</summary>
public enum CustomFontStyle
{
    N,
    B,
    I,
    ALL,
}
