/*
 * Fits the main toolbar, right menu and little map to a view without a scene. Build runs while the
 * view is set up and picks the menu and its buttons; Show follows just before the module enters
 * and applies the canvas mode. Close hides all this again when the view is taken away.
 */
namespace Osmer.Viewer.Scene;

/// <summary>Fits the main toolbar and the right menu to a view without a scene.</summary>
public static class OlderViewMenus
{
    private const string CloseMenuHandler = "CancelRightMenuAnim";
    private const string WholeBody = "VEVA0001";
    private const string BodyPartMenu = "0";
    private const string LayerMenu = "1";

    private static Neighbours Neighbours => ViewerContext.Current.Neighbours;

    private static IMainToolbar Toolbar => Neighbours.Toolbar;

    extension(SceneManagement scenes)
    {
        /// <summary>Builds the menu of body parts for the current view.</summary>
        public void InitBuWeiLayerMenu()
        {
            // The row is the shared one that the switch sets before loading, so it is in place
            // when Build gets here.
            if (PublicData.instance?.vevaNoun is not { } view) return;
            Neighbours.RightMenu.InitNewRightMenu(view.nounNo);
            EventController.Instance.onefingerDownEventQueue.addController(CloseMenuHandler, Neighbours.RightMenu.CancelRightMenuAnim, WINDOWS_MODE.IN_MODEL_WIN);
        }

        /// <summary>Takes the toolbar back to how an ordinary view has it.</summary>
        public void initMainCanvas()
        {
            Neighbours.Ui.ResetCursorMode();
            Toolbar.CloseQuickHide();
            Toolbar.HideModuleCanvases();
            Neighbours.LittleMap.SetLittleMapState(true);
            // Show only turns these two groups off, so this reset must run before it or a
            // restricted view would get them back.
            Toolbar.SetCursorAndQuickHideUsage(true);
            Toolbar.SetMarksUsage(true);
        }
    }

    internal static void Build(OlderViewChange change)
    {
        var scenes = SceneManagement.instance;
        // In anatomy held upright with the layer menu usable, state "1" gives true, so the right
        // menu is cleared below; state "0" gives false and the body part menu is built.
        var usesLayers = InitConfigHandler.currApp == business.anatomy && !Neighbours.Ui.IsHorizontal
            && scenes.LayerMenuUseIsOk && scenes.LayerMenuState != BodyPartMenu;
        if (change.IsNeedRightMenu && !usesLayers) scenes.InitBuWeiLayerMenu();
        else if (change.IsNeedRightMenu && scenes.LayerMenuState == LayerMenu) Neighbours.RightMenu.ClearRightMenu();

        var isWholeBody = change.Row.nounNo == WholeBody;
        // The whole body has its right button even if the change asks for no menu, and its left
        // button stays untouched. Other views that use layers keep the right button as it was.
        if (isWholeBody || !usesLayers) Toolbar.SetRightMenuButtonActive(isWholeBody || change.IsNeedRightMenu);
        if (!isWholeBody) Toolbar.SetLeftMenuButtonActive(change.IsNeedLeftMenu);
        Toolbar.SetVevaHideBtnState(!isWholeBody);
    }

    internal static void Show(MainCanvasMode mode)
    {
        Toolbar.SetMainCanvasActive(mode != MainCanvasMode.Hidden);
        if (mode != MainCanvasMode.Restricted) return;
        Toolbar.SetCursorAndQuickHideUsage(false);
        Toolbar.SetMarksUsage(false);
    }

    internal static void Close()
    {
        Toolbar.SetMainCanvasActive(false);
        Neighbours.RightMenu.ClearRightMenu();
        Neighbours.LittleMap.SetLittleMapState(false);
        EventController.Instance.onefingerDownEventQueue.removeController(CloseMenuHandler, Neighbours.RightMenu.CancelRightMenuAnim);
    }
}
