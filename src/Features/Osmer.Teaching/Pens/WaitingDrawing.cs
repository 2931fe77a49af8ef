using Osmer.Viewer.Pens;

namespace Osmer.Teaching;

/// <summary>Strokes of brush mode that are kept out of sight.</summary>
internal sealed class WaitingDrawing : IWaitingDrawing
{
    private readonly LinePen lines;
    private readonly DrawMesh_Plane ribbons;
    private readonly Action takeBack;

    /// <param name="takeBack">Gives the strokes to the pens again.</param>
    public WaitingDrawing(LinePen lines, DrawMesh_Plane ribbons, Action takeBack)
    {
        (this.lines, this.ribbons, this.takeBack) = (lines, ribbons, takeBack);
        Show(false);
    }

    public void BringBack()
    {
        takeBack();
        Show(true);
    }

    public void Clear()
    {
        lines.Clear();
        ribbons.ClearAll();
    }

    private void Show(bool isShown)
    {
        lines.SetVisible(isShown);
        ribbons.drawMeshManager?.Entity.SetActive(isShown);
    }
}
