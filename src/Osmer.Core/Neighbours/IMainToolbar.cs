namespace Osmer.Core;

/// <summary>The toolbar of the views without a scene, as far as their switch and their selection drive it.</summary>
public interface IMainToolbar
{
    void SetMainCanvasActive(bool active)
    {
    }

    void SetRightMenuButtonActive(bool active)
    {
    }

    void SetLeftMenuButtonActive(bool active)
    {
    }

    /// <summary>Shows or hides the buttons that the views of motion have no use for.</summary>
    void SetVevaHideBtnState(bool isactive)
    {
    }

    void SetCursorAndQuickHideUsage(bool isUse)
    {
    }

    /// <summary>Lets bookmarks and labels be made, or not.</summary>
    void SetMarksUsage(bool isUse)
    {
    }

    /// <summary>Hides the public tools and the canvases of all modules.</summary>
    void HideModuleCanvases()
    {
    }

    void ShowCutResult(bool active)
    {
    }

    /// <summary>Brings back what the clear-UI button has hidden, and closes the tools.</summary>
    void SelfClearBtnClick()
    {
    }

    void ChangeToolsActive(bool isOpen)
    {
    }

    /// <summary>Closes the pen when it is open.</summary>
    void LeaveBrushMode()
    {
    }

    /// <summary>Closes the pen too, but keeps what was drawn. Whoever brings the view back as it was calls what this returns, if anything.</summary>
    Action? SetDrawingAside() => null;

    void CloseQuickHide()
    {
    }

    /// <summary>Hides what was just tapped. What was done to the others stays.</summary>
    void HideTapped()
    {
    }
}
