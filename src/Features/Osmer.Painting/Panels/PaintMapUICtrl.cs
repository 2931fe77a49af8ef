/*
 * Turns buttons and pointer movements into calls on the controller and its pen. While there is a
 * pen, a drag draws with it; without one, the same drag changes paintMapZ. One pointer is held at
 * a time: Press takes it, OnUpdate follows it in each frame, and Release or disabling lets it go.
 * The choice rows hold the tool, colour and size, and RefreshUI copies the state of the pen and
 * its edit back to the panel.
 */
using System.Numerics;
using Osmer.Ui;

namespace Osmer.Painting;

/// <summary>The paint tools. Their panel covers the window: it wipes out all other panels, and takes every gesture for the board.</summary>
internal sealed class PaintMapUICtrl(PaintMap3DCtrl controller, UiComponent panel) : Component
{
    /// <summary>Above the modules of a view, below alerts.</summary>
    private const int Order = PanelCanvas.AlertOrder - 50;

    /// <summary>A drag upwards by so many pixels moves the pane one metre away.</summary>
    private const float PixelsPerMetre = 1000;

    /// <summary>
    /// An index into PaintSetting.Sizes; 1 is the brush whose lines are 12 wide.
    /// </summary>
    private const int MiddleSize = 1;

    /// <summary>
    /// The order counts: ChooseTool looks up the mode by the index of the button, and ReSetBData
    /// takes index 0 for the pen.
    /// </summary>
    private static readonly (string Button, FigureMode Mode)[] Tools =
    [
        ("btnPen", FigureMode.pen), ("btnArrow", FigureMode.arrow), ("btnText", FigureMode.text),
        ("btnCircal", FigureMode.circal), ("btnSquare", FigureMode.square), ("btnEraser", FigureMode.earser),
    ];

    /// <summary>
    /// SetBrush uses the index of a button here as an index into PaintSetting.colors, so the two
    /// must keep the same order.
    /// </summary>
    private static readonly string[] Colours = ["btnColorRed", "btnColorYellow", "btnColorGreen", "btnColorBlue", "btnColorPurple", "btnColorWhite"];
    private static readonly string[] Sizes = ["minRadius", "midRadius", "maxRadius"];

    private readonly UiObject _BGBtn = panel.Require<UiObject>("BGBtn");
    private readonly UiSlider btnDragZ = panel.Require<UiSlider>("btnDragZ");
    private readonly UiInput paintTextInput = panel.Require<UiInput>("paintTextInput");
    private readonly UiController stage = panel.RequireController("Stage");
    private ChoiceRow tools = null!;
    private ChoiceRow colours = null!;
    private ChoiceRow sizes = null!;

    /// <summary>The one pointer that is at work on the board, and where it was a frame ago.</summary>
    private (int Id, Vector2 Point)? held;

    private Vector2 lastMouse;

    private BoardPen? Pen => controller.Pen;

    /// <summary>A finger is choosing; no other one draws meanwhile.</summary>
    private bool IsButtonHeld => World.Input.Touches.Any(touch => UIManager.Ui.Pointers.ControlUnder(touch.Id) is UiButton);

    public static PaintMapUICtrl Create(PaintMap3DCtrl controller)
    {
        var panel = UIManager.Ui.Packages.Create(PageLayer.Package, "PaintMapPanel");
        var root = UIManager.Ui.Panels.Create(panel, "PaintMapPanel", controller.Entity);
        root.Get<PanelCanvas>()!.SortingOrder = Order;
        return root.AddComponent(new PaintMapUICtrl(controller, panel));
    }

    public void Show(bool isShown)
    {
        Entity.SetActive(isShown);
        if (isShown) RefreshUI();
    }

    /// <summary>Every edit begins with the red pen of middle size.</summary>
    public void ReSetBData()
    {
        tools.Choose(0);
        colours.Choose(0);
        sizes.Choose(MiddleSize);
        SetBrush();
    }

    protected override void OnCreated()
    {
        // The three rows are null until here, so ReSetBData and SetBrush need this to have run.
        tools = new ChoiceRow(Tools.Select(tool => Button(tool.Button)), ChooseTool);
        colours = new ChoiceRow(Colours.Select(Button), _ => SetBrush()).InColours(PaintSetting.colors);
        sizes = new ChoiceRow(Sizes.Select(Button), _ => SetBrush());
        Button("btnEdit").OnClick.Add(controller.EditBegin);
        Button("btnExit").OnClick.Add(() => controller.EditOver(false));
        Button("btnEditOver").OnClick.Add(() => controller.EditOver(true));
        Button("btnUndo").OnClick.Add(() => AfterText(pen => pen.Edit.Undo()));
        Button("btnRedo").OnClick.Add(() => AfterText(pen => pen.Edit.Redo()));
        Button("btnClear").OnClick.Add(() => Pen?.Clear());
        btnDragZ.OnChanged.Add(() => controller.paintMapZ = btnDragZ.Value);
        paintTextInput.OnChanged.Add(() => Pen?.Text = paintTextInput.Text);
        paintTextInput.OnSubmit.Add(() => Pen?.Finish());
        _BGBtn.OnPress.Add(Press);
        _BGBtn.OnRelease.Add(Release);
        // Escape does the same as btnEditOver during an edit, and the same as btnExit otherwise.
        panel.Escape = () => controller.EditOver(controller.isEdit);
    }

    /// <summary>Asks every frame, for the drags of the interface begin only after a way that would swallow small letters.</summary>
    protected override void OnUpdate()
    {
        var mouse = World.Input.MousePosition;
        if (held is var (id, _))
        {
            // The points on the way come before the latest position, so that a quick curve keeps
            // its bends.
            foreach (var point in World.Input.Way) MoveTo(point);
            // A held pointer that is not among the touches, such as the mouse, falls back on the
            // mouse position.
            MoveTo(World.Input.Touches.Where(touch => touch.Id == id).Select(touch => touch.Position).FirstOrDefault(mouse));
        }
        else if (mouse != lastMouse && UIManager.Ui.Pointers.ControlUnder() == _BGBtn)
        {
            // The pen also follows a mouse that is not pressed, but only when it has moved and the
            // background itself lies under it.
            Pen?.Move(mouse);
        }

        lastMouse = mouse;
    }

    /// <summary>
    /// A pointer that stayed held would make Press turn away the presses after the panel is shown
    /// again.
    /// </summary>
    protected override void OnDisabled() => held = null;

    private UiButton Button(string name) => panel.Require<UiButton>(name);

    private void RefreshUI()
    {
        // No pen gives the page for depth; the modes without a page of their own share "draw".
        stage.SelectedPage = Pen?.fmode switch { null => "depth", FigureMode.text => "text", FigureMode.earser => "eraser", _ => "draw" };
        btnDragZ.Value = controller.paintMapZ;
        if (Pen is not { Edit: var edit } pen) return;
        (Button("btnUndo").Enabled, Button("btnRedo").Enabled, Button("btnClear").Enabled) = (edit.CanUndo, edit.CanRedo, !edit.Board.IsClear);
        // An equal text is left alone, for while the user types the field itself is the source of
        // the pen's text.
        if (paintTextInput.Text != pen.Text) paintTextInput.Text = pen.Text;
        // A press on the board or on a colour has taken the keys from the field.
        if (pen.fmode == FigureMode.text && UIManager.Ui.Focus.Object is null && UIManager.Ui.Layers.Modal == panel) paintTextInput.RequestFocus();
    }

    private void ChooseTool(int index)
    {
        if (Pen is not { } pen) return;
        // Looks at the old mode, so it must come before the new one is set: a choice made while
        // the eraser is active goes back to the first colour.
        if (pen.fmode == FigureMode.earser) colours.Choose(0);
        pen.fmode = Tools[index].Mode;
        SetBrush();
    }

    /// <summary>
    /// Size 1 with colour 0 gives (0.02, 2, 12) in the first colour. The copy made by "with" leaves
    /// the shared entry in Sizes as it is.
    /// </summary>
    private void SetBrush() => Pen?.brushSet = PaintSetting.Sizes[sizes.Index] with { color = PaintSetting.colors[colours.Index] };

    private void AfterText(Action<BoardPen> action)
    {
        if (Pen is not { } pen) return;
        // What is still being drawn or typed is finished first, so that undo and redo do not work
        // on an edit with an open figure.
        pen.Finish();
        action(pen);
    }

    private void Press(UiEvent press)
    {
        // A second finger is ignored until the first is released, and so is a press while a finger
        // rests on a button.
        if (held is not null || IsButtonHeld) return;
        // Press, moves and release must all be in screen coordinates, as the mouse and the touches
        // are.
        held = (press.Pointer, UIManager.Ui.ToScreen(press.Position));
        Pen?.Press(held.Value.Point);
    }

    private void MoveTo(Vector2 point)
    {
        var (id, before) = held!.Value;
        // Kept up to date even while a button is held; otherwise the way made meanwhile would be
        // added to paintMapZ in one jump.
        held = (id, point);
        if (IsButtonHeld) return;
        // Without a pen, a point that lies 250 pixels higher in Y adds 0.25 to paintMapZ, within
        // the limits of the slider.
        if (Pen is { } pen) pen.Move(point);
        else controller.paintMapZ = Math.Clamp(controller.paintMapZ + (point.Y - before.Y) / PixelsPerMetre, btnDragZ.Least, btnDragZ.Most);
    }

    private void Release(UiEvent release)
    {
        // With nothing held the left side is null, which equals no pointer, so a stray release
        // ends here too.
        if (held?.Id != release.Pointer) return;
        // The last point must go in before held is cleared, for MoveTo reads it.
        MoveTo(UIManager.Ui.ToScreen(release.Position));
        held = null;
        Pen?.Finish();
    }
}
