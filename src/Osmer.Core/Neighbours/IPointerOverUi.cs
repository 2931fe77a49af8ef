namespace Osmer.Core;

/// <summary>What the gestures need to know of the UI, settled before they are recognised.</summary>
public interface IPointerOverUi
{
    /// <summary>The component of the pages that the first finger, or the mouse, is on, if any.</summary>
    object? TouchTarget => null;

    /// <summary>Whether the component lies somewhere below the other one.</summary>
    bool IsBelow(object component, object ancestor) => false;

    /// <summary>Whether a finger, or the mouse when no id is given, is on a panel.</summary>
    bool IsOverPanel(int? finger = null) => false;
}
