using System.Globalization;

namespace Osmer.Core.Util;

/// <summary>Where a picture of a guided tour lies, and its size.</summary>
public readonly record struct vector4(float x, float y, float w, float h)
{
    public override string ToString() => string.Create(CultureInfo.InvariantCulture, $"{x},{y},{w},{h}");
}
