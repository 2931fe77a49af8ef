using Osmer.Ui;

namespace Osmer.Viewer.Ui;

/// <summary>Answers the gestures from the 2D interface: its pages are the components, all else are panels.</summary>
public sealed class PointerOverUi(UiSystem ui) : IPointerOverUi
{
    public object? TouchTarget => ui.Pointers.TouchTarget is { } target && !target.IsBelow(ui.Panels.Root) ? target : null;

    public bool IsBelow(object component, object ancestor) => ((UiObject)component).IsBelow((UiObject)ancestor);

    public bool IsOverPanel(int? finger) => finger is { } id ? ui.Pointers.IsOverPanel(id) : ui.Pointers.IsOverPanel();
}
