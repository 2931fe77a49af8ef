using SkiaSharp;

namespace Osmer.Ui;

/// <summary>The parts of the picture that have to be drawn again: few rectangles, none of which overlap.</summary>
internal sealed class DirtyRegion
{
    private const int Most = 8;

    private readonly List<SKRectI> rectangles = [];

    public IReadOnlyList<SKRectI> Rectangles => rectangles;

    public bool IsEmpty => rectangles.Count == 0;

    public void Clear() => rectangles.Clear();

    public void Add(SKRectI rectangle)
    {
        if (rectangle.IsEmpty) return;
        for (var i = rectangles.Count - 1; i >= 0; i--)
        {
            var other = rectangles[i];
            if (other.Contains(rectangle)) return;
            if (!other.IntersectsWith(rectangle) && rectangles.Count < Most) continue;
            rectangles.RemoveAt(i);
            rectangle.Union(other);
            // What has grown may touch others that were passed already.
            i = rectangles.Count;
        }

        rectangles.Add(rectangle);
    }
}
