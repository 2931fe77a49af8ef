namespace Osmer.Viewer.Ui;

/// <summary>Normal, bold, italic, or bold and italic.</summary>
public enum CustomFontStyle
{
    N,
    B,
    I,
    ALL,
}
