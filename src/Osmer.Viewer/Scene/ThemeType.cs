namespace Osmer.Viewer.Scene;

/// <summary>A background shade with the layout it is meant for: H is landscape, V portrait.</summary>
public enum ThemeType
{
    Null,
    BlackH,
    GreyH,
    WhiteH,
    BlackV,
    GreyV,
    WhiteV,
}
