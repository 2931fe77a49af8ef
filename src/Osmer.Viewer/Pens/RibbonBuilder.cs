using System.Numerics;

namespace Osmer.Viewer.Pens;

/// <summary>Turns the points of one stroke into smooth pieces of ribbon; a piece ends where the stroke leaves its surface.</summary>
internal sealed class RibbonBuilder(DrawMeshManager store, int drawingNum, Colour lineColor, float brushRadius)
{
    // Distances in the world.
    private const float spaceDis = 0.01f;
    private const float expand = 0.005f;
    private const float LongestStep = 0.03f;

    private const int smooth = 3;
    private const int StartRungs = 2;
    internal const float RadiusPerWidth = 20.6f;

    /// <summary>The thinnest pen is never drawn below 3 pixels, and the others keep their proportion to it.</summary>
    private const float LeastPixelsPerRadius = 3 / 0.05f;

    /// <summary>A longer piece goes on in a new mesh, so that a move costs the same however long the stroke is.</summary>
    private const int MostRungs = 24;

    /// <summary>A file may hold a longer stroke than any hand draws. One of so many pieces is about a hundred times as long as the window is high.</summary>
    private const int MostPieces = 1000;

    private RibbonPiece? piece;
    private SegmentPoint lastPoint;
    private SegmentPoint? penultPoint;
    private int drawNo;
    private bool hasGrown;

    /// <summary>Draws the points that are new, but for the last one.</summary>
    public void DrawMeshByCollider(IReadOnlyList<HitPoitInof> points)
    {
        for (; drawNo < points.Count - 1; drawNo++)
        {
            var point = points[drawNo];
            if (point.abnormalPoint || (drawNo > 0 && IsApart(points[drawNo - 1], point))) startNewline();
            if (!point.abnormalPoint) createLine(new SegmentPoint(point.hitPosition, point.normal));
        }
        ShowGrowth();
    }

    /// <summary>Draws a whole stroke again, each piece as it was.</summary>
    public void Repeat(IEnumerable<IEnumerable<RibbonRung>> pieces)
    {
        foreach (var rungs in pieces.Take(MostPieces))
        {
            var made = MakePiece();
            made.Add(rungs.Take(MostRungs + smooth));
            made.SetMesh(store.Pixel);
        }
    }

    private static bool IsApart(HitPoitInof before, HitPoitInof point) =>
        point.SerNo != before.SerNo + 1 || Vector3.Distance(before.hitPosition, point.hitPosition) > LongestStep;

    /// <summary>A curve from the penultimate point to the new one that leans towards the last.</summary>
    private static SegmentPoint SmoothPoint(SegmentPoint last, SegmentPoint penult, SegmentPoint current, float share) => new(
        Vector3.Lerp(Vector3.Lerp(penult.pos, last.pos, share), Vector3.Lerp(last.pos, current.pos, share), share),
        Vector3.Lerp(penult.normal, current.normal, share));

    private void startNewline()
    {
        ShowGrowth();
        (piece, penultPoint) = (null, null);
    }

    private void createLine(SegmentPoint point)
    {
        if (piece is null) piece = MakePiece();
        else if (Vector3.Distance(point.pos, lastPoint.pos) <= spaceDis) return;
        else if (penultPoint is { } penult) Extend(penult, point);
        else CreateStartMesh(piece, point);
        lastPoint = point;
    }

    private void CreateStartMesh(RibbonPiece begun, SegmentPoint end)
    {
        begun.Add(lastPoint, end.pos - lastPoint.pos, expand);
        begun.Add(end, end.pos - lastPoint.pos, expand);
        (penultPoint, hasGrown) = (lastPoint, true);
    }

    private void Extend(SegmentPoint penult, SegmentPoint point)
    {
        // The curve takes the place of the corner; the straight start stays whole.
        if (piece!.Rungs.Count > StartRungs) piece.RemoveLast();
        var growing = piece.Rungs.Count < MostRungs ? piece : Relieve(piece);
        var before = penult;
        for (var step = 1; step <= smooth; step++)
        {
            var next = SmoothPoint(lastPoint, penult, point, (float)step / smooth);
            growing.Add(next, next.pos - before.pos, expand);
            (penultPoint, before) = (before, next);
        }
        hasGrown = true;
    }

    private RibbonPiece Relieve(RibbonPiece full)
    {
        piece = MakePiece();
        piece.Continue(full);
        full.SetMesh(store.Pixel);
        return piece;
    }

    private RibbonPiece MakePiece()
    {
        var made = new RibbonPiece(store.Entity, lineColor, brushRadius / RadiusPerWidth, brushRadius * LeastPixelsPerRadius);
        store.AddDrawStep(made, drawingNum);
        return made;
    }

    private void ShowGrowth()
    {
        if (hasGrown) piece?.SetMesh(store.Pixel);
        hasGrown = false;
    }
}
