namespace Osmer.Core.Languages;

/// <summary>What a style is for.</summary>
public enum UiType
{
    Txt,
    Img,
}
