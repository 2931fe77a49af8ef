/*
 * Connects labels, marks and bookmarks to the rest of the program. PlugIn registers panels and
 * host commands, and its two helpers add the label scenes and the bookmark tools. Most of what is
 * registered are callbacks, which run later, when a command arrives, a tool is clicked or a scene
 * is made. Label scenes are all built as LabelOsmerScene, and the label function takes its mode
 * and mark from there.
 */
using Osmer.Marks.Convert3DMark;
using Osmer.Module;
using Osmer.Viewer.Leaving;
using Osmer.Viewer.Marks;
using static Osmer.Core.ReactMessage;

namespace Osmer.Marks;

/// <summary>Registers labels, marks and bookmarks.</summary>
public static class MarksEntry
{
    public static void PlugIn(Wiring wiring)
    {
        PlugInBookmarks(wiring);
        PlugInLabels(wiring.Scenes);
        wiring.Panels.Add<RightMainPanel>();
        wiring.Panels.AddStacked<ChangeViewController>(Viewer.Ui.Stack.UIPanelType.ChangeView_PC);
        wiring.Commands.Register(SceneReactMessage.VelomarOldMarkConvert, MarkConvertController.Instance.GetUserBookMarksAndConvert);
        // The opener only gets the mark's data; LoadMarker turns that into steps, which Open
        // starts.
        wiring.Commands.RegisterOpener(SceneReactMessage.MarkerData, mark => Open(LoadMarker.Instance.ShowNewMarker(mark), "===MarkerData==="));
        wiring.Commands.RegisterOpener(SceneReactMessage.MarkerEdit, mark => Open(LoadMarker.Instance.MarkerEditMode(mark), $"===MarkerEdit==={mark}"));
        // Forwarded commands go as messages to a function of the view. Leaving carries no data,
        // while the click on a mark below passes its data on unchanged.
        wiring.Commands.Forward(SceneReactMessage.ExitMarkerOnV, FunctionID.ExitFunction, SceneMessageCMD.ExitCurrentState, _ => null, "===ExitMarkerOnV===");
        wiring.Commands.Forward(SceneReactMessage.ClickMarkerOnV, FunctionID.Label, SceneMessageCMD.RnHighMarkPoint, data => data, "===ClickMarkerOnV===");
    }

    private static void Open(IEnumerator<Step?> opening, string log)
    {
        // Written before the steps start, so that in the log the command stands ahead of what they
        // cause.
        osmer_log.osmer_write_log(log);
        Tick.StartTasklingInvoke(opening);
    }

    private static void PlugInLabels(SceneFeatures scenes)
    {
        scenes.AddFunction((view, line) =>
        {
            // The cast demands that label functions are made in label scenes only; in another
            // scene it throws.
            var scene = (LabelOsmerScene)view.Scene;
            return new LabelFunction((AnatomyModelView)view, line.Id, line.IsOn, scene.LabelMode, scene.Marker, scene.PptRkeyMode) { FirstChosen = scene.FirstChosen };
        });
        // Labels pinned from a request begin in EditLabelMode with no stored mark, unlike those
        // that LoadMarker opens.
        scenes.AddScene<LabelRequest>(request => new LabelOsmerScene(request.Noun, request.SceneType, request.Parent, LabelMode.EditLabelMode));
        ToolbarFeatures.Current.Tools[MainTool.Label] = LabelViewWithoutScene;
        LoadMarker.Instance.Props.Add(new LabelsInLesson());
        // One label function with unsaved labels, in any view of the scene, is enough for the
        // question before leaving.
        UnsavedWork.Current.Add(new(scene => scene.FunctionsOfViews<LabelFunction>().Any(labels => labels.HasUnsavedLabels)));
        // Marks opened here get CopyPTT, so their title and edit button are shown. Lessons make
        // their scene with PptTeach, which hides both.
        LoadMarker.Instance.MakeLabelScene = (mark, isEditing) =>
            new LabelOsmerScene(mark, isEditing ? LabelMode.MarkerEditMode : LabelMode.ShowLabelMode, PPTRkeyMode.CopyPTT);
    }

    private static void LabelViewWithoutScene()
    {
        // With no view in front, or one without a row, there is no noun to label and the click
        // does nothing.
        if (FrontView.Current?.Row is not { } row) return;
        SceneFeatures.Current.Open(new LabelRequest(row.nounNo, SceneTYPE.MODELS, null));
    }

    private static void PlugInBookmarks(Wiring wiring)
    {
        // One manager serves the neighbours, the host command and the toolbar, so they all work on
        // the same bookmarks.
        var bookmarks = BookMarkManager.instance;
        wiring.Neighbours.Bookmarks = bookmarks;
        wiring.Commands.RegisterOpener(SceneReactMessage.ShowBookmark, bookmarks.LoadBookmark);
        var tools = ToolbarFeatures.Current.Tools;
        (tools[MainTool.BookMark], tools[MainTool.BookSave], tools[MainTool.Share]) = (bookmarks.Panel.Toggle, bookmarks.Save, ShareController.StartShot);

        // The marks are listed in the browser of models.
        tools[MainTool.Mark] = () => UIFunction.instance?.SelectModelBtnClick();
    }
}
