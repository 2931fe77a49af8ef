using System.Numerics;

namespace Osmer.Viewer.Pens;

/// <summary>Holds the strokes of a 3D pen below the body that they lie on, and keeps them wide enough to be seen.</summary>
public sealed class DrawMeshManager : Component
{
    private const int MostStrokes = 11;

    /// <summary>Ribbons are made anew when the body's size on the screen has changed by this factor.</summary>
    private const float Tolerance = 1.15f;

    private readonly List<DrawingRecord> allLine = [];
    private Camera? camera;
    private float seenPixel;

    /// <summary>The oldest first.</summary>
    public IReadOnlyList<DrawingRecord> Strokes => allLine;

    /// <summary>They are strokes of a lesson.</summary>
    public bool IsOfLesson { get; set; }

    public bool HasOwnStrokes => allLine.Exists(stroke => PenInk.IsOwn(stroke.meshList));

    /// <summary>The size of a pixel in the body's space, at most: it may grow a little before the ribbons follow.</summary>
    public float Pixel => seenPixel * Tolerance;

    public void AddDrawStep(RibbonPiece piece, int num)
    {
        if (allLine.Count == 0) FollowZoom();
        if (allLine.Count == 0 || allLine[^1].num != num)
        {
            allLine.Add(new DrawingRecord(num, []));
            PenInk.Note(allLine[^1].meshList, IsOfLesson);
        }
        allLine[^1].meshList.Add(piece);
    }

    /// <summary>Lets the oldest stroke go when there is no room for another one.</summary>
    public void MakeRoom()
    {
        if (allLine.Count >= MostStrokes) RemoveAt(0);
    }

    public void Undo()
    {
        if (allLine.Count > 0) RemoveAt(allLine.Count - 1);
    }

    public void ClearAll()
    {
        while (allLine.Count > 0) Undo();
    }

    protected override void OnCreated() => camera = Camera.Main(World);

    protected override void OnLateUpdate()
    {
        if (allLine.Count > 0) FollowZoom();
    }

    private void FollowZoom()
    {
        if (camera is null) return;
        var depth = MathF.Max(camera.Near, camera.WorldToScreen(Transform.Position).Z);
        var pixel = Vector3.Distance(camera.ScreenToWorld(new(0, 0, depth)), camera.ScreenToWorld(new(0, 1, depth))) / Transform.WorldScale.Y;
        if (pixel < seenPixel * Tolerance && pixel > seenPixel / Tolerance) return;
        seenPixel = pixel;
        foreach (var piece in allLine.SelectMany(stroke => stroke.meshList)) piece.SetMesh(Pixel);
    }

    private void RemoveAt(int index)
    {
        foreach (var piece in allLine[index].meshList) piece.Entity.DestroyNow();
        allLine.RemoveAt(index);
    }
}
