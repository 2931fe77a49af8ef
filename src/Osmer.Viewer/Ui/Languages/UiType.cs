namespace Osmer.Viewer.Ui;

/// <summary>What a style is for.</summary>
public enum UiType
{
    Txt,
    Img,
}
