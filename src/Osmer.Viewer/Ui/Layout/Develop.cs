using System.Numerics;
using Osmer.Ui;

namespace Osmer.Viewer.Ui;

/// <summary>Helps the focus to go round.</summary>
public static class Develop
{
    /// <summary>The last control in a direction (y up); the given one when there is no other.</summary>
    public static PanelSelectable FindLoopSelectable(PanelSelectable current, Vector2 dir)
    {
        while (current.FindNext(dir) is { } next) current = next;
        return current;
    }
}
