using System.Numerics;

namespace Osmer.Core;

/// <summary>Where two fingers were in the frame before.</summary>
public sealed class twoFingerLocation
{
    public Vector2 fignger0Position;
    public Vector2 fignger1Position;
}
