using System.Numerics;

namespace Osmer.Marks;

/// <summary>The labels that were pinned while the body kept one pose, in a column at each side of it.</summary>
public sealed class MarkView(string cameraParams)
{
    /// <summary>How far a column keeps from its points, as a share of the window.</summary>
    private const float Distance = 0.25f;

    /// <summary>In units of the interface: so far from the upper edge, where the hint is, and from the lower one stands the nearest box of a full column.</summary>
    private const float Edge = 150;

    private readonly List<MarkLabelItem> LeftLabelList = [];
    private readonly List<MarkLabelItem> RightLabelList = [];

    /// <summary>What the body tells after it was put into the pose: angles don't come back to the last digit.</summary>
    private string? readBack;

    public string CameraParams { get; } = cameraParams;
    public string mvNoAll { get; init; } = "";
    public string mkNo { get; init; } = "";
    public List<MarkLabelItem> LabelItemList { get; } = [];

    internal bool IsPoseOf(BaseModelView body) => body.GetCameraParam() is var pose && (pose == CameraParams || pose == readBack);

    internal void ApplyPose(BaseModelView body)
    {
        body.ChangeCamera(CameraParams);
        readBack = body.GetCameraParam();
    }

    /// <summary>
    /// Adds a new label to a column and spreads that over the window's height, in the order of its points; tells the column.
    /// One that has no room for another box leaves the label to the other side.
    /// </summary>
    internal IReadOnlyList<MarkLabelItem> Place(MarkLabelItem label, bool isLeft)
    {
        var screen = LabelSpace.Screen;
        if (IsFull(Column(isLeft)) && !IsFull(Column(!isLeft))) isLeft = !isLeft;
        var column = Column(isLeft);
        var own = LabelSpace.Clamp(label.PointOnScreen + new Vector2(isLeft ? -Distance : Distance, 0) * screen, label.currentLabelType).X;
        var wanted = column.Select(other => other.Position.X).Append(own);
        var x = isLeft ? wanted.Min() : wanted.Max();
        LabelItemList.Add(label);
        column.Add(label);
        column.Sort((one, other) => one.PointOnScreen.Y.CompareTo(other.PointOnScreen.Y));
        var start = MathF.Max(screen.Y / (column.Count + 1), EdgeOnScreen);
        var step = column.Count > 1 ? (screen.Y - 2 * start) / (column.Count - 1) : 0;
        foreach (var (place, member) in column.Index()) member.Position = new(x, start + place * step);
        return column;
    }

    /// <summary>Takes stored labels into the column of their half of the window.</summary>
    internal void SplitList()
    {
        foreach (var label in LabelItemList) (label.Position.X < LabelSpace.Screen.X / 2 ? LeftLabelList : RightLabelList).Add(label);
    }

    /// <summary>New labels no longer move this one.</summary>
    internal void RemoveSortFromList(MarkLabelItem label)
    {
        LeftLabelList.Remove(label);
        RightLabelList.Remove(label);
    }

    private static float EdgeOnScreen => Edge * UIManager.Ui.Scale;

    private static bool IsFull(List<MarkLabelItem> column) =>
        LabelSpace.Screen.Y / (column.Count + 2) < LabelBox.Room.Y || (LabelSpace.Screen.Y - 2 * EdgeOnScreen) / column.Count < LabelBox.Room.Y;

    private List<MarkLabelItem> Column(bool isLeft) => isLeft ? LeftLabelList : RightLabelList;
}
