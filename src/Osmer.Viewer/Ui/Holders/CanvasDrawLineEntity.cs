using Osmer.Ui;

namespace Osmer.Viewer.Ui;

/// <summary>The parts of the pens' canvas.</summary>
public sealed class CanvasDrawLineEntity : CanvasHolder
{
    public required PanelButton undoBtn { get; init; }

    /// <summary>Selected while a drag turns the body instead of drawing on it.</summary>
    public required PanelButton lockBtn { get; init; }

    public required PanelButton shareBtn { get; init; }

    public required PanelButton ThreeDimensionBtn { get; init; }

    public required PanelButton buttonClear { get; init; }

    public required PanelButton buttonShut { get; init; }
}
