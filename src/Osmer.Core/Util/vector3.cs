namespace Osmer.Core.Util;

/// <summary>A position, rotation or scale as it stands in JSON texts.</summary>
public sealed class vector3
{
    public float x;
    public float y;
    public float z;

    internal bool IsFinite => float.IsFinite(x + y + z);
}
