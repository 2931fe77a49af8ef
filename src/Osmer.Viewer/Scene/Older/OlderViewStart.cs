/*
 * Runs when the load of a change ends and that change is still the last one. It shows the row's
 * parts, fits menus, camera and little map, then enters the module under a guard, so that the host
 * and the caller's callback are served even if the module throws. The order matters, since later
 * steps override toolbar and picking states set by earlier ones.
 */
using Osmer.Viewer.Loader;
using Osmer.Viewer.Models;

namespace Osmer.Viewer.Scene;

/// <summary>Sets a view without a scene up when its parts have loaded: their states, the menus, the camera, and last its module.</summary>
internal static class OlderViewStart
{
    private static SceneManagement Scenes => SceneManagement.instance;

    private static Neighbours Neighbours => ViewerContext.Current.Neighbours;

    public static void InitSubmodel(OlderViewChange change)
    {
        var line = OlderViews.Current.LineOf(change.Row.sceneType);
        ShowParts(change.Row);
        OlderViewMenus.Build(change);
        if (change.IsSetCamera) PlaceBody();
        RecordManager.instance?.SetRecordManagerActive(change.IsNeedShot);
        if (change.IsNeedShot) Neighbours.Snapshots.RecordStandardState();
        Neighbours.LittleMap.SetLittleMapState(change.IsNeedXiaoRen);
        if (Scenes.CurrentSubScene is null) Scenes.initMainCanvas();
        Neighbours.Toolbar.SelfClearBtnClick();

        // A module that fails must not keep the host waiting.
        var hasEntered = false;
        Guard.Run(() =>
        {
            Enter(line, change.Row);
            // Reached only if nothing in Enter threw; otherwise the title is sent below even for a
            // type that tells it itself.
            hasEntered = true;
        }, $"entering the view '{change.Row.nounNo}'");
        Neighbours.Toolbar.LeaveBrushMode();
        if (!line.TellsTitle || !hasEntered) Scenes.SendEndTitleMsg();
        change.AfterLoaded?.Invoke();
    }

    private static void ShowParts(veva_noun row)
    {
        if (ModelControll.instance is not { } registry) return;
        registry.ClearActiveModels();
        registry.orphanList.Clear();
        Scenes.Unload();
        Neighbours.Ui.ShowNoModelImage(false);
        registry.GetCurrentModelData(row.submodelList);
        registry.InitModelState();
    }

    private static void PlaceBody()
    {
        if (LoadBlueform.instance?.modelParent is not { Parent: { } body } models) return;
        // A tween still running on the body would go on moving it after the reset.
        body.World.Tweens.Stop(body.Transform);
        TouchController.instance.SetTransformRotateAround(models, BodyMotion.StandardDepth);
        TouchController.instance.ResetObject();
    }

    private static void Enter(OlderViewLine line, veva_noun row)
    {
        OlderViews.Current.TellStart(row);
        OlderViewMenus.Show(line.Canvas);
        line.Enter?.Invoke(row);
        // Comes after the module's own start, which may turn picking on, as the one for plain
        // models does.
        if (line.StopsPicking) Neighbours.Models.SetClickActive(false);
    }
}
