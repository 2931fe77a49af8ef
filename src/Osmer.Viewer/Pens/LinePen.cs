using System.Numerics;

namespace Osmer.Viewer.Pens;

/// <summary>The flat strokes of one owner, from the finger's first move until they are cleared.</summary>
public sealed class LinePen
{
    private readonly List<InkStroke> allLines = [];
    private readonly List<InkStroke> visibleLines = [];
    private readonly HashSet<InkStroke> undone = [];
    private InkStroke? line;
    private bool isShown = true;

    /// <summary>The newest of the strokes that count for undo.</summary>
    public InkStroke? Last => visibleLines.LastOrDefault();

    /// <summary>It draws what a lesson holds.</summary>
    public bool IsOfLesson { get; init; }

    /// <summary>Some stroke is there that isn't undone and that no lesson holds, also while all are hidden.</summary>
    public bool HasStrokes => allLines.Exists(stroke => stroke.Points.Count > 0 && !undone.Contains(stroke) && PenInk.IsOwn(stroke));

    public void Begin(PenTip tip)
    {
        End();
        allLines.Add(line = PenInk.Current.Sheet.Begin(tip.Colour, tip.Width));
        line.IsShown = isShown;
        PenInk.Note(line, IsOfLesson);
    }

    public void MoveTo(Vector3 position) => line?.Add(new Vector2(position.X, position.Y));

    /// <returns>The stroke, if it counts for undo: one that ends where it began, as a dot does, just stays.</returns>
    public InkStroke? End()
    {
        if (line is not { } ended) return null;
        line = null;
        ended.Finish();
        if (ended.Points.Count == 0) Remove(ended);
        if (ended.Points.Count == 0 || ended.Points[0] == ended.Points[^1]) return null;
        visibleLines.Add(ended);
        return ended;
    }

    /// <summary>Takes a stroke away but keeps it, or brings it back.</summary>
    public void SetUndone(InkStroke stroke, bool isUndone)
    {
        if (isUndone) undone.Add(stroke);
        else undone.Remove(stroke);
        stroke.IsShown = isShown && !isUndone;
    }

    /// <summary>Hides all strokes, or shows those that aren't undone.</summary>
    public void SetVisible(bool isShow)
    {
        isShown = isShow;
        foreach (var stroke in allLines) stroke.IsShown = isShow && !undone.Contains(stroke);
    }

    public void Remove(InkStroke stroke)
    {
        if (allLines.Remove(stroke)) stroke.Remove();
        visibleLines.Remove(stroke);
        undone.Remove(stroke);
    }

    public void Clear()
    {
        foreach (var stroke in allLines) stroke.Remove();
        allLines.Clear();
        visibleLines.Clear();
        undone.Clear();
        line = null;
    }
}
