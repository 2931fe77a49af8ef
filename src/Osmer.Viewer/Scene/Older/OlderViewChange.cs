namespace Osmer.Viewer.Scene;

/// <summary>One change to a view without a scene: its row, what it sets up, and what follows when it stands.</summary>
internal sealed record OlderViewChange(
    veva_noun Row, bool IsSetCamera, bool IsNeedXiaoRen, bool IsNeedRightMenu, bool IsNeedLeftMenu, bool IsNeedShot, Action? AfterLoaded)
{
    /// <summary>The layout in which the view was opened.</summary>
    public bool IsHorizontal { get; } = ViewerContext.Current.Neighbours.Ui.IsHorizontal;
}
