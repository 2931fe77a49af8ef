namespace Osmer.Core.Languages;

/// <summary>The languages in which the viewer shows its texts.</summary>
public enum Language
{
    Language_CN,
    Language_EN,
}
