using System.Numerics;
using Osmer.Ui;
using Osmer.Viewer.Marks;

namespace Osmer.Marks;

/// <summary>What is seen of a label over the picture: its box, its line, and on demand its description.</summary>
internal sealed class LabelBox : IDisposable
{
    /// <summary>In units, as the panel's file has it.</summary>
    public static readonly Vector2 Size = new(450, 72);

    private const float Gap = 8;

    private readonly UiButton box;
    private readonly UiComponent description;
    private readonly LeaderLine markLine;

    public LabelBox(UiComponent lines, UiComponent boxes)
    {
        markLine = new LeaderLine(lines);
        box = boxes.Ui!.Packages.Create<UiButton>(MarkSaveDialog.Package, nameof(LabelBox));
        description = boxes.Ui.Packages.Create(MarkSaveDialog.Package, "LabelDescription");
        boxes.AddChild(box);
        boxes.AddChild(description);

        box.OnClick.Add(click =>
        {
            if (click.Target == box) Clicked?.Invoke();
        });
        description.OnClick.Add(() => Clicked?.Invoke());
        box.Require<UiButton>("shut").OnClick.Add(() => Deleted?.Invoke());

        var grip = Vector2.Zero;
        box.OnPress.Add(press => grip = box.Position + Size / 2 - press.Position);
        box.OnDragStart.Add(Raise);
        box.OnDragMove.Add(drag => Dragged?.Invoke(LabelSpace.ToPixels(drag.Position + grip)));
    }

    /// <summary>What a box needs with the gap to its neighbours, in pixels.</summary>
    public static Vector2 Room => (Size + new Vector2(Gap)) * UIManager.Ui.Scale;

    public event Action? Clicked;
    public event Action? Deleted;

    /// <summary>Tells where the hand wants the box's middle, in pixels.</summary>
    public event Action<Vector2>? Dragged;

    public void Show(MarkLabelItem label)
    {
        var centre = LabelSpace.ToUnits(label.Position);
        (box.Title, box.Selected, box.Position) = (label.LabelName, label.IsChosen, centre - Size / 2);
        box.RequireController("Kind").SelectedIndex = label.currentLabelType == LabelType.EditLabelTypeFour ? 1 : 0;
        box.RequireController("Line").SelectedIndex = label.HasLine ? 0 : 1;
        markLine.Show(label.HasLine, label.IsChosen);
        if (label.HasLine) markLine.Draw(LabelSpace.ToUnits(label.markPoint.OnScreen), centre, Size);

        description.Visible = label.currentLabelType == LabelType.ShowLabelTypeThree && label.LabelDescription.Length > 0;
        if (!description.Visible) return;
        description.Require<UiText>("Content").Text = label.LabelDescription;
        var below = box.Y + Size.Y + Gap;
        description.Position = new(box.X, below + description.Height <= box.Ui!.Size.Y ? below : box.Y - Gap - description.Height);
    }

    /// <summary>Does so now and whenever the language has changed.</summary>
    public void Say(Action write) => box.Say(write);

    /// <summary>Draws it above all others.</summary>
    public void Raise()
    {
        box.Parent?.AddChild(box);
        description.Parent?.AddChild(description);
    }

    public void Dispose()
    {
        markLine.Dispose();
        box.Dispose();
        description.Dispose();
    }
}
