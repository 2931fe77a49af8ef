using System.Numerics;

namespace Osmer.Core;

/// <summary>A view that owns a part of the screen; a handler bound to it hears only the gestures that happen there.</summary>
public interface IModelViewWindow
{
    bool IsInModelViewWindow(Vector3 position);
}
