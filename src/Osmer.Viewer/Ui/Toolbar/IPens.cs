namespace Osmer.Viewer.Ui;

/// <summary>The pens, as far as the toolbar works them.</summary>
public interface IPens
{
    void OpenOrCloseOperar(bool isprint, int paintNum, bool isPPt);

    void ClearDrawLine();

    /// <summary>Removes what the 3D pen drew on the body.</summary>
    void ClearDrawnMeshes();
}
