namespace Osmer.Viewer.Ui;

/// <summary>The pens, as far as toolbar and courseware work them.</summary>
public interface IPens
{
    void OpenOrCloseOperar(bool isprint, int paintNum, bool isPPt);

    /// <summary>The light pen alone, for courseware: other gestures go on beside it.</summary>
    void OpenOrClosePenHandwriting(bool isOpen, bool isPPt);

    /// <summary>Takes the drawing off the screen and keeps it for later; nothing when there is none of which a person would miss something.</summary>
    IWaitingDrawing? SetAside();

    void ClearDrawLine();

    /// <summary>Removes what the 3D pen drew on the body.</summary>
    void ClearDrawnMeshes();
}
