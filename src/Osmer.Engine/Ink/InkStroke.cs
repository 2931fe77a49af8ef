using System.Numerics;
using System.Runtime.InteropServices;

namespace Osmer.Engine;

/// <summary>A flat line on an <see cref="InkSheet"/>.</summary>
/// <remarks>Points and width are counted from the window's middle in <see cref="ScreenInfo.InkHeight"/>, so they move with the picture or page when the window changes.</remarks>
public sealed class InkStroke
{
    private readonly InkSheet sheet;
    private readonly List<Vector2> points = [];
    private bool isShown = true;

    internal InkStroke(InkSheet sheet, Colour colour, float width) => (this.sheet, Colour, Width) = (sheet, colour, width);

    public Colour Colour { get; }

    public float Width { get; private set; }

    public IReadOnlyList<Vector2> Points => points;

    public bool IsFinished { get; private set; }

    public bool IsShown
    {
        get => isShown;
        set
        {
            if (isShown == value) return;
            isShown = value;
            sheet.Invalidate();
        }
    }

    /// <summary>Each point brings the curve that leads towards it; the last one also the rest of the way.</summary>
    internal int CurveCount => points.Count == 0 ? 0 : points.Count + (IsFinished ? 1 : 0);

    /// <summary>Goes on to a point of the screen.</summary>
    public void Add(Vector2 screenPoint)
    {
        var point = InkLayer.FromScreen(screenPoint, sheet.World.Screen);
        if (IsFinished || (points.Count > 0 && points[^1] == point)) return;
        points.Add(point);
        sheet.DrawLastCurve(this);
    }

    public void Finish()
    {
        if (IsFinished) return;
        IsFinished = true;
        if (points.Count > 0) sheet.DrawLastCurve(this);
    }

    public void Remove() => sheet.Remove(this);

    internal void Follow(in Framing before, in Framing now)
    {
        foreach (ref var point in CollectionsMarshal.AsSpan(points)) point = now.Apply(before.TakeBack(point));
        Width *= now.Size / before.Size;
    }

    /// <summary>Curves run from the middle between two points to the next middle, which rounds the corners of a quick hand.</summary>
    internal (Vector2 From, Vector2 Towards, Vector2 To) Curve(int index)
    {
        var corner = At(index - 1);
        return ((At(index - 2) + corner) / 2, corner, (corner + At(index)) / 2);
    }

    private Vector2 At(int index) => points[Math.Clamp(index, 0, points.Count - 1)];
}
