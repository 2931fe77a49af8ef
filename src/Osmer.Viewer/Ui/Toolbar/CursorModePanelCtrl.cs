namespace Osmer.Viewer.Ui;

/// <summary>Opens and closes the panel of the cursor in the layout that is in use.</summary>
public sealed class CursorModePanelCtrl : BaseController
{
    public static CursorModePanelCtrl Instance => ViewerContext.Current.Shared<CursorModePanelCtrl>();

    public event Action? OnRefreshUI;

    public override string GetPanelName() => UIManager.IsHorizontal ? UIModuleName.CursorModePanelH : UIModuleName.CursorModePanelV;

    public override string GetSceneType() => throw new NotImplementedException($"{nameof(CursorModePanelCtrl)} belongs to no scene type.");

    public void ShowCursor() => UIManager.ShowModule(GetPanelName());

    /// <summary>Also that of the other layout, when the window has turned meanwhile.</summary>
    public void HideCursor()
    {
        UIManager.HideModule(UIModuleName.CursorModePanelH, true);
        UIManager.HideModule(UIModuleName.CursorModePanelV, true);
    }

    [Offered]
    public void RefreshUI() => OnRefreshUI?.Invoke();
}
