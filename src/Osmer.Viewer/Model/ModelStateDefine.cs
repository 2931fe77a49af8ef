namespace Osmer.Viewer.Models;

/// <summary>The saved state of a part.</summary>
public sealed record ModelStateDefine(bool IsVisible, bool IsHightlight, bool IsTransparent)
{
    public bool IsEmpty() => !IsVisible && !IsHightlight && !IsTransparent;
}
