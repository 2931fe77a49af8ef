/*
 * Hooks the layer, menu, split, cursor and cutting tools into the viewer through PlugIn, which
 * runs three helpers and then adds the cutting scene and functions itself. Functions of a view are
 * registered as factories: each call builds a new one from the line's id, on state and flags. The
 * older split, tree and right menu are instead single objects, caught by the delegates that the
 * toolbar keeps. Some of this lands in shared holders such as ToolbarFeatures.Current, and events
 * are subscribed with +=, so a second PlugIn would subscribe a second put-away.
 */
using Osmer.Module;
using Osmer.Viewer.Leaving;
using static Osmer.Core.ReactMessage;

namespace Osmer.BodyTools;

/// <summary>Registers the tools that take the body apart: layers, menus and cutting.</summary>
public static class BodyToolsEntry
{
    public static void PlugIn(Wiring wiring)
    {
        PlugInOlderMenu(wiring);
        PlugInHandTools(wiring);
        PlugInOlderHandTools(wiring);
        wiring.Neighbours.FrameBox = BoxControll.instance;
        wiring.Scenes.AddScene<IsolateRequest>(request => new IsolateOsmerScene(request.View, request.IsOneModel, request.Names));
        // The cast makes this function fit only views that are a FullAnatomyModelView; a line for
        // another view fails here, when the function is built.
        wiring.Scenes.AddFunction((view, line) => new CutFunction((FullAnatomyModelView)view, line.Id, line.IsOn) { IsWholeScene = line.Has(nameof(CutFunction.IsWholeScene)) });
        // Another layout takes the pieces along, but not a line.
        UnsavedWork.Current.Add(new(FreshPieces.Current.AreIn) { HoldsLayout = _ => false, Saved = FreshPieces.Current.NoteSaved, IsInBookmarks = true });
        // HasLine stays true while a cut is being made, so leaving in the middle of one counts as
        // unsaved too.
        UnsavedWork.Current.Add(new(scene => scene.FunctionsOfViews<CutFunction>().Any(cutting => cutting.HasLine)));
        wiring.Scenes.AddFunction((view, line) => new PouMianMenuFunction(view, line.Id, line.IsOn));
        wiring.Scenes.AddFunction((view, line) => new ISOMenuFunction(view, line.Id, line.IsOn));
        wiring.Scenes.AddFunction((view, line) => new TopParentChildLevelMenuFunction(view, line.Id, line.IsOn));
        // The setting must name a MenuType; Enum.Parse throws on an empty or unknown one.
        wiring.Scenes.AddFunction((view, line) => new RightMenu3D(view, line.Id, line.IsOn, Enum.Parse<RightMenu3D.MenuType>(line.Setting))
        {
            isEnableRightMenuBtn = line.Has(nameof(RightMenu3D.isEnableRightMenuBtn)),
        });
        wiring.Commands.Register(SceneReactMessage.changeLayerType, state =>
        {
            osmer_log.osmer_write_log($"===changeLayerType======{state}");
            SceneManagement.instance.ChangeLayerMenuType(state);
        });
    }

    private static void PlugInHandTools(Wiring wiring)
    {
        wiring.Scenes.AddFunction((view, line) => new LayerFunction(view, line.Id, line.IsOn));
        wiring.Scenes.AddFunction((view, line) => new SplitModeFunction(view, line.Id, line.IsOn));
        wiring.Scenes.AddFunction((view, line) => new CursorModeFunction(view, line.Id, line.IsOn, line.Setting));
        wiring.Panels.Add<LayerPanel>();
        wiring.Panels.Add<CanvasRightMenuPanel>();
        wiring.Panels.Add<CursorModePanel>();
    }

    private static void PlugInOlderHandTools(Wiring wiring)
    {
        var (split, tree, toolbar) = (new RegistrySplit(), new RegistryTree(), ToolbarFeatures.Current);
        (toolbar.Tools[MainTool.Split], toolbar.Tools[MainTool.LeftMenu]) = (split.Toggle, tree.EnterPanel);
        // The same object as behind the Split tool, so pulling and toggling share one state.
        toolbar.Pull = split;
        toolbar.IsTreeOpen = () => tree.IsOpen;
        toolbar.Tools[MainTool.Cut] = CutOsmerScene.OpenOverFrontView;
        // Delegates are immutable, so both calls must be joined before the result is handed out: a
        // += after that would not reach the places below.
        Action putAway = split.Reset;
        putAway += tree.ExitPanel;
        toolbar.Resets.Add(putAway);
        wiring.OlderViews.Leaving += putAway;
        ShotManager.instance.LeavingMainScene += putAway;
    }

    private static void PlugInOlderMenu(Wiring wiring)
    {
        const int chosenLevel = 2;
        var menu = RightMenuControll.instance;
        wiring.Neighbours.RightMenu = new RightMenuNeighbour(menu);
        // GugeViewChange_ is read when the message arrives, not now; while it is null the message
        // does nothing.
        wiring.Commands.Register(SceneReactMessage.chooseQZD, name => menu.GugeViewChange_?.ChooseView(chosenLevel, name));
        ToolbarFeatures.Current.Tools[MainTool.RightMenu] = new RightMenuScreen(menu).Toggle;
        ToolbarFeatures.Current.Resets.Add(() =>
        {
            // A menu without items is left alone on reset.
            if (menu.Items.Any()) menu.InitRightMenu();
        });
        ToolbarFeatures.Current.AreAllLayersOff = () => menu.RightMenuUIcontroll_.AreAllLayersOff;
    }
}
