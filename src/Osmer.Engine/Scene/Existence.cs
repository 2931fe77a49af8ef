using System.Diagnostics.CodeAnalysis;

namespace Osmer.Engine;

/// <summary>Tells whether something that is still held is there no more.</summary>
public static class Existence
{
    public static bool IsGone([NotNullWhen(false)] this Entity? entity) => entity is null || entity.IsDestroyed;

    public static bool IsGone([NotNullWhen(false)] this Component? component) => component is null || component.IsDestroyed;
}
