namespace Osmer.Viewer.Ui.Stack;

/// <summary>The object below which a panel of the stack is made.</summary>
public enum UIFrameworkCanvasParent
{
    /// <summary>"Canvas_PC", for the desktop's screens.</summary>
    Default,

    /// <summary>"View", for phones and tablets too.</summary>
    AndroidParent,
}
