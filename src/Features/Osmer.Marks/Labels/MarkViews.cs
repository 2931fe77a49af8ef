using System.Numerics;

namespace Osmer.Marks;

/// <summary>All labels of a scene by the poses that they belong to, and which of these poses is shown.</summary>
public sealed class MarkViews(BaseModelView body)
{
    /// <summary>The steps, in the room of a box, by which one makes way for another: up and down, or a whole width aside.</summary>
    private static readonly Vector2[] Sidesteps = [.. from across in Enumerable.Range(-1, 3) from up in Enumerable.Range(-40, 81) select new Vector2(across, up / 4f)];

    /// <summary>In the order in which they were made, or stored.</summary>
    public List<MarkView> allMarkViews { get; } = [];

    /// <summary>New labels go here.</summary>
    public MarkView? Current { get; private set; }
    public IEnumerable<MarkLabelItem> Labels => allMarkViews.SelectMany(view => view.LabelItemList);
    public int MarkCount => Labels.Count();

    /// <summary>Shows the current view again if the body still stands so; else another one begins.</summary>
    public void JudgeAndCreateNewMarkView()
    {
        if (Current?.IsPoseOf(body) != true) allMarkViews.Add(Current = new MarkView(body.GetCameraParam()));
        ShowLines();
    }

    /// <summary>Brings the body into the view's pose; only its labels have lines.</summary>
    public void Show(MarkView view)
    {
        Current = view;
        view.ApplyPose(body);
        ShowLines();
    }

    public void CancelLineOnAllMarkList()
    {
        foreach (var label in Labels) label.HasLine = false;
    }

    public void RemoveMarkFromMarkList(MarkLabelItem mark)
    {
        mark.View.LabelItemList.Remove(mark);
        mark.View.RemoveSortFromList(mark);
        if (mark.View.LabelItemList.Count == 0 && mark.View != Current) allMarkViews.Remove(mark.View);
        mark.Destroy();
    }

    /// <summary>Views without labels are left out.</summary>
    /// <summary>All that people write and place, as a text to compare.</summary>
    internal string Content => string.Join('\n', Labels.Select(label => label.Content));

    public List<MarkerViewEntity> GetMarkerViewEntities() =>
    [
        .. allMarkViews.Index().Where(entry => entry.Item.LabelItemList.Count > 0).Select(entry => new MarkerViewEntity
        {
            mvSort = entry.Index,
            mvCameraParams = entry.Item.CameraParams,
            mvNo = entry.Item.mvNoAll,
            mkNo = entry.Item.mkNo,
            markerViewLabelList = entry.Item.LabelItemList.ConvertAll(label => label.ToRecord()),
        }),
    ];

    internal void Clear()
    {
        foreach (var label in Labels.ToList()) label.Destroy();
        allMarkViews.Clear();
        Current = null;
    }

    internal void Place(MarkLabelItem label, bool isLeft)
    {
        // Every view fills its columns alike, so a box would hide the one that an earlier view has there.
        var others = Labels.Where(other => other.View != label.View).ToList();
        var column = label.View.Place(label, isLeft);
        // The boxes of one side stand in one line, whatever view they were made in.
        if (others.FindAll(other => IsAtLeft(other) == IsAtLeft(label)) is { Count: > 0 } beside)
        {
            var line = IsAtLeft(label) ? beside.Min(other => other.Position.X) : beside.Max(other => other.Position.X);
            foreach (var member in column) member.Position = member.Position with { X = line };
        }

        foreach (var member in column.Where(member => Covers(member.Position, others)))
            member.Position = NearestFreePlace(member, [.. Labels.Where(other => other != member)]);
        ShowLines();
    }

    internal void Refresh()
    {
        foreach (var label in Labels) label.Refresh();
    }

    private static Vector2 NearestFreePlace(MarkLabelItem label, List<MarkLabelItem> others) =>
        Sidesteps.Select(step => LabelSpace.Clamp(label.Position + step * LabelBox.Room, label.currentLabelType))
            .OrderBy(place => MathF.Abs(place.X - label.Position.X) > 1)
            .ThenBy(place => Vector2.DistanceSquared(place, label.Position))
            .FirstOrDefault(place => !Covers(place, others), label.Position);

    private static bool IsAtLeft(MarkLabelItem label) => label.Position.X < LabelSpace.Screen.X / 2;

    private static bool Covers(Vector2 place, List<MarkLabelItem> others)
    {
        var size = LabelBox.Size * UIManager.Ui.Scale;
        return others.Exists(other => MathF.Abs(other.Position.X - place.X) < size.X && MathF.Abs(other.Position.Y - place.Y) < size.Y);
    }

    private void ShowLines()
    {
        foreach (var label in Labels) label.HasLine = label.View == Current && label.markLabelUi is not null;
        Refresh();
    }
}
