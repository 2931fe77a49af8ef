namespace Osmer.Viewer.Ui;

/// <summary>What was drawn in a view that now lies behind something else.</summary>
public interface IWaitingDrawing
{
    /// <summary>To be called when the pens are open again, which then go on as they were.</summary>
    void BringBack();

    /// <summary>The view has gone, and the drawing with it.</summary>
    void Clear();
}
