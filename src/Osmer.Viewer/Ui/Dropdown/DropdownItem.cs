using Osmer.Ui;

namespace Osmer.Viewer.Ui;

/// <summary>One row of a dropdown's open list.</summary>
public sealed class DropdownItem : Component
{
    public PanelText? text { get; internal set; }

    public PanelImage? image { get; internal set; }

    public PanelToggle Toggle => Entity.Get<PanelToggle>()!;

    public PanelRect rectTransform => Toggle.Rect;

    protected override void OnCreated()
    {
        // As a choice it would not tell of a click on the entry that is chosen already.
        Toggle.Drawn.Kind = ButtonKind.Toggle;
        Toggle.Node.OnEnter.Add(Toggle.Select);
    }
}
