using System.Numerics;

namespace Osmer.Viewer.Core;

/// <summary>What the gestures need to know of the UI, settled before they are recognised.</summary>
public interface IPointerOverUi
{
    /// <summary>The component that takes this frame's touch, if any.</summary>
    object? TouchTarget => null;

    /// <summary>Whether the component lies somewhere below the other one.</summary>
    bool IsBelow(object component, object ancestor) => false;

    /// <summary>Whether a panel lies under the point, in pixels from the bottom left.</summary>
    bool IsPanelAt(Vector2 position) => false;
}
