/*
 * Passes the calls of IMainToolbar on to the toolbar, its canvas, the brush mode or ModelCommands.
 * The canvas is asked for at each use and not stored, because another one takes its place when the
 * layout changes.
 */
namespace Osmer.Viewer.Ui;

/// <summary>The main toolbar as the views without a scene set it up.</summary>
internal sealed class OlderViewToolbar(UIFunction toolbar, BrushMode brush) : IMainToolbar
{
    private MainCanvas Canvas => toolbar.Canvas;

    public void SetMainCanvasActive(bool active) => toolbar.SetMainCanvasActive(active);

    public void SetRightMenuButtonActive(bool active) => Canvas.rightMenuButton.SetActive(active);

    public void SetLeftMenuButtonActive(bool active) => Canvas.leftMenuButton.SetActive(active);

    public void SetVevaHideBtnState(bool isactive)
    {
        // The phone's anatomy app has no other way to its models.
        var kept = !UIManager.IsHorizontal && InitConfigHandler.currApp == business.anatomy ? Canvas.Button_model : null;
        // Where kept is null no button is left out. The kept one is neither hidden nor shown here.
        foreach (var button in Canvas.vevaNeedHideBtn.Where(button => button != kept)) button.SetActive(isactive);
    }

    public void SetCursorAndQuickHideUsage(bool isUse) => toolbar.SetCursorAndQuickHideUsage(isUse);

    public void SetMarksUsage(bool isUse)
    {
        Canvas.bookMarkBtn.Interactable = isUse;
        // Elsewhere the label button keeps its state, whatever isUse says.
        if (InitConfigHandler.currApp == business.somatrix) Canvas.labelBtn.Interactable = isUse;
    }

    public void HideModuleCanvases()
    {
        Canvas.Canvas_publicTools.SetActive(false);
        toolbar.canvasKWTMEntity?.SetActive(false);
    }

    public void ShowCutResult(bool active) => toolbar.ShowCutResult(active);

    public void SelfClearBtnClick() => toolbar.SelfClearBtnClick();

    public void ChangeToolsActive(bool isOpen) => toolbar.ChangeToolsActive(isOpen);

    public void LeaveBrushMode()
    {
        // MainCanvas calls this before certain buttons act, whether or not brush mode is on, so
        // the check is needed.
        if (toolbar.IsBrushMode) toolbar.EnterOrExitprintingModel(false);
    }

    public Action? SetDrawingAside() => brush.SetAside();

    public void CloseQuickHide() => toolbar.CloseQuickHide();

    public void HideTapped() => ModelCommands.HideTapped();
}
