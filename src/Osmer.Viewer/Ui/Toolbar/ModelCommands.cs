using Osmer.Viewer.Models;
using Osmer.Viewer.Scene;

namespace Osmer.Viewer.Ui;

/// <summary>Hides, fades and multi-selects in the view in front.</summary>
internal static class ModelCommands
{
    private static Neighbours Neighbours => ViewerContext.Current.Neighbours;

    public static void Run(OsmerSelectType command, ActionType step)
    {
        if (FrontView.Current is not { Selection.Count: > 0 } view) return;
        if (!ToolbarMessages.Record(step)) SaveForUndo(view);
        view.Toggle(command);
    }

    /// <summary>Quick hide leaves the others as they are. For a lesson it is a step of its own kind.</summary>
    public static void HideTapped()
    {
        if (ModelControll.instance is not { selection_scene_model_name.Count: > 0 } registry) return;
        // The little figure follows only after the tap, but undo comes back to the tapped part.
        Neighbours.LittleMap.RefrashLittleMap();
        if (!ToolbarMessages.Record(ActionType.Hide, "1")) RecordManager.instance?.SaveRecord();
        registry.HideSelected();
        HideFadeController.Instance?.FollowView();
    }

    public static void SwitchMultiChoose()
    {
        if (FrontView.Current is not { } view) return;
        SaveForUndo(view);
        SetMultiChoose(!view.IsMultiSelecting);
    }

    public static void SetMultiChoose(bool active)
    {
        ToolbarMessages.Record(ActionType.toggleMs, active ? "1" : "0");
        EngineLog.Write(active ? "MultiSelectionOpen" : "MultiSelectionClose");
        if (active) ToolbarMessages.Send("openSubScene");
        FrontView.Current?.SetMultiSelecting(active);
        if (active && FrontView.Current is { Selection: { Count: > 0 } selected } view) ModelClickController.instance?.SetModelInfo([.. selected.Select(name => view.Parts[name])]);
        if (!active)
        {
            if (!Neighbours.Search.isSelectLayer) VexaMessageManager.Instance?.SendMessageToRn(ReactMessage.SceneInnerMessage.ClickBlank, "");
            ToolbarMessages.Send("CloseSubScene");
        }

        if (business.IsAnatomy(InitConfigHandler.currApp)) Neighbours.PaintBoards.ShowDropdown(!active);
    }

    /// <summary>The view of a scene records its steps itself.</summary>
    private static void SaveForUndo(FrontView view)
    {
        if (view.Anatomy is null) RecordManager.instance?.SaveRecord();
    }
}
