using System.Numerics;

namespace Osmer.Viewer.Models;

/// <summary>A component of a body that moves by itself.</summary>
public interface IMovingBody
{
    /// <summary>Points of the world all over what is seen of it from the first moment of its way to the last; none when nothing moves it any more.</summary>
    Vector3[]? FindPoints(Camera camera);
}
