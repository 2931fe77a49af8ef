using System.Numerics;
using Osmer.Viewer.Marks;

namespace Osmer.Marks;

/// <summary>One label: a point on the body, a name and a description, and in the landscape layout a box with a line.</summary>
public sealed class MarkLabelItem
{
    /// <summary>As a share of the window, so that the box keeps its place when the window changes its size.</summary>
    private Vector2 share;

    internal MarkLabelItem(MarkPoint point, LabelBox? box, MarkView view)
    {
        (markPoint, markLabelUi, View) = (point, box, view);
        point.markLabelItem = this;
    }

    public MarkView View { get; }

    /// <summary>The part that it is pinned to.</summary>
    public string smName { get; init; } = "";
    public string mvNo { get; init; } = "";
    public string mvlId { get; init; } = "";
    public string LabelName { get; set => Change(ref field, value); } = "";
    public string LabelDescription { get; set => Change(ref field, value); } = "";
    public LabelType currentLabelType { get; set => Change(ref field, value); } = LabelType.EditLabelTypeFour;

    /// <summary>The middle of its box, in pixels from the bottom left.</summary>
    public Vector2 Position
    {
        get => share * LabelSpace.Screen;
        set => Change(ref share, value / LabelSpace.Screen);
    }

    /// <summary>Where its point is seen, in the same pixels.</summary>
    public Vector2 PointOnScreen => markPoint.OnScreen;

    /// <summary>It has either its line or its ball.</summary>
    public bool HasLine { get; internal set => Change(ref field, value); }
    public bool IsChosen { get; internal set => Change(ref field, value); }

    /// <summary>What is written on it, and where its box is.</summary>
    internal string Content => $"{mvlId} {share.X:F3} {share.Y:F3} {LabelName} {LabelDescription}";

    internal MarkPoint markPoint { get; }
    internal LabelBox? markLabelUi { get; }

    /// <summary>The place that was stored for its box; where it has no box, that goes back as it came.</summary>
    internal string? StoredPlace { get; init; }

    internal MarkerViewLabelEntity ToRecord() => new()
    {
        mvNo = mvNo,
        mvlId = mvlId,
        cnName = LabelName,
        smName = smName,
        introduction = LabelDescription,
        ballCameraParams = markPoint.Location,
        labelCameraParams = markLabelUi is null ? StoredPlace : locationParams.Write(new Vector3(Position, 0), Vector3.Zero, Vector3.One),
    };

    internal void TakeLanguage() => (LabelName, LabelDescription) = new PartWords(LabelName, LabelDescription).InOwnLanguage(smName);

    /// <summary>Draws it anew; for when the body or the window has changed.</summary>
    internal void Refresh()
    {
        markPoint.Entity.SetActive(!HasLine);
        markPoint.Light(IsChosen);
        markLabelUi?.Show(this);
    }

    internal void Destroy()
    {
        markLabelUi?.Dispose();
        markPoint.Entity.Destroy();
    }

    private void Change<T>(ref T known, T value)
    {
        if (EqualityComparer<T>.Default.Equals(known, value)) return;
        known = value;
        Refresh();
    }
}
