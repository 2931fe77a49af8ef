namespace Osmer.Core.Data;

/// <summary>How a material mixes with what is behind it.</summary>
public enum BlendMode
{
    Opaque = 0,
    Cutout = 1,
    AlphaBlended = 2,
    AlphaAdditve = 3,
}
