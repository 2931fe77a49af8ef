using Osmer.Ui;
using Osmer.Viewer.Pens;

namespace Osmer.Teaching;

/// <summary>The bar of brush mode in one layout: its buttons work the pens, and it shows how they stand.</summary>
internal sealed class PenBar
{
    /// <summary>Above the modules of a view, below alerts.</summary>
    private const int Order = PanelCanvas.AlertOrder - 100;

    private readonly dramline pens;
    private readonly CanvasDrawLineEntity parts;
    private readonly ChoiceRow modes;
    private readonly ChoiceRow colours;
    private readonly ChoiceRow widths;

    public PenBar(dramline pens, UIFunction toolbar)
    {
        this.pens = pens;
        Root = UIManager.Ui.Panels.Create(IsHorizontal ? "CanvasDrawLineH" : "CanvasDrawLineV", toolbar.Entity);
        Root.Get<PanelCanvas>()!.SortingOrder = Order;
        parts = Root.AddComponent(new CanvasDrawLineEntity
        {
            undoBtn = Bind("Pen-Undo", pens.UndoDrawLine),
            lockBtn = Bind("Pen-Lock", pens.OpenLock),
            shareBtn = Bind("Pen-Share", () => ToolbarFeatures.Current.Run(MainTool.Share)),
            buttonClear = Bind("Pen-Clear", toolbar.ClearAllPenRecord),
            buttonShut = Bind("Pen-Shut", () => toolbar.EnterOrExitprintingModel(false)),
            ThreeDimensionBtn = Find("Pen-Mode2"),
        });
        modes = new ChoiceRow(Row("Pen-Mode", 3), pens.SavePenIndex);
        colours = new ChoiceRow(Row("Pen-Colour", BrushColours.All.Count), pens.SaveColorIndex).InColours(BrushColours.All);
        widths = new ChoiceRow(Row("Pen-Width", 3), pens.SaveThicknessIndex);
        ((UiComponent)Root.Get<PanelCanvas>()!.Node).Escape = parts.buttonShut.Click;
        Root.SetActive(false);
    }

    public Entity Root { get; }

    public bool IsHorizontal { get; } = UIManager.IsHorizontal;

    public void Refresh()
    {
        var mode = pens.currentPenMode;
        modes.Choose((int)mode);
        colours.Choose(pens.Tip.ColorIndex);
        widths.Choose(pens.Tip.thicknessIndex);
        parts.ThreeDimensionBtn.Entity.SetActive(pens.OffersThreeDimension);
        parts.undoBtn.Entity.SetActive(mode != PenMode.LightPen);
        parts.undoBtn.Interactable = pens.CanUndo;
        parts.shareBtn.Entity.SetActive(mode != PenMode.LightPen && pens.OffersShare);
        parts.lockBtn.Entity.SetActive(mode == PenMode.ThreeDimensionPen);
        parts.lockBtn.Drawn.Selected = !pens.isLock;
    }

    private IEnumerable<UiButton> Row(string name, int count) => Enumerable.Range(0, count).Select(index => Find(name + index).Drawn);

    private PanelButton Bind(string name, Action action)
    {
        var button = Find(name);
        button.OnClick.Add(action);
        return button;
    }

    private PanelButton Find(string name) => Root.FindDeep(name)?.Get<PanelButton>() ?? throw new UiFormatException($"The panel {Root.Name} has no '{name}'.");
}
