using Osmer.Viewer.Models;
using Osmer.Viewer.Scene;

namespace Osmer.Viewer.Ui;

/// <summary>Reset and undo of the main toolbar.</summary>
internal sealed class WayBack(UIFunction toolbar)
{
    private static SceneManagement Scenes => SceneManagement.instance;

    private static ToolbarFeatures Features => ToolbarFeatures.Current;

    public void Reset()
    {
        ToolbarMessages.Record(ActionType.reset);
        ToolbarMessages.Send("reset");
        ResetQuietly();
    }

    public void ResetQuietly()
    {
        // As a command it reaches the functions too; else the panel of a part that is no longer selected stays open.
        if (FrontView.OwnScene is { } scene) scene.SendMessageInScene(FunctionID.Scene, FunctionID.All, SceneMessageCMD.Reset);
        else if ((Scenes.CurrentSubScene is null ? FrontView.Current?.Row : PublicData.instance?.vevaNoun) is { } row) ResetWithoutScene(row);
    }

    public void Undo()
    {
        toolbar.Canvas.RecoverBtn.Interactable = RecordManager.instance?.Back() == true;
        FollowSelection();
        ToolbarMessages.Send("ClickBackLast");
        ViewerContext.Current.Neighbours.Ui.ShowNoModelImage(Features.AreAllLayersOff() && ModelControll.instance is { orphanList.Count: 0 });
    }

    /// <summary>Panel and buttons tell of what is selected again, or of nothing.</summary>
    public static void FollowSelection()
    {
        if (ModelControll.instance is not { } registry) return;
        // First, or a panel that changes would end a multi-selection that has ended already, and the selection with it.
        var hadList = HideFadeController.Instance is { isMulti: true };
        HideFadeController.Instance?.FollowView();
        if (Features.Messages is { } messages && !registry.is_multi_Mode)
        {
            var name = registry.selection_scene_model_name.LastOrDefault(part => part.isSeleted)?.Entity.Name;
            // A panel that changes forgets what was done to the others.
            var modes = registry.NoteModes();
            if (name is null) messages.HidePanelWithForbidHideState();
            else if (hadList || name != (string?)messages.message_data?["ModelName"]) messages.ShowModelMessage(PlainStructure.Of(name));
            modes();
        }

        HideFadeController.Instance?.FollowView();
    }

    private void ResetWithoutScene(veva_noun row)
    {
        ViewerContext.Current.Neighbours.Toolbar.LeaveBrushMode();
        foreach (var reset in Features.Resets) reset();
        if (FrontView.Current is { IsMultiSelecting: true }) toolbar.OpenMultiChoose(false);
        if (Scenes.CurrentSubScene is { } sub)
        {
            ShowPartsAsAtFirst(row);
            Features.SubSceneResets.GetValueOrDefault(sub.SceneType)?.Invoke();
        }
        else if (Scenes.CurrentMainScene?.SceneType is { } type && OlderViews.Current.LineOf(type).LoadsAgain)
        {
            Features.MainSceneResets.GetValueOrDefault(type)?.Invoke();
            Scenes.ChangeView(row.nounNo);
        }
        else
        {
            ShowPartsAsAtFirst(row);
            if (Scenes.CurrentMainScene is { } main) Features.MainSceneResets.GetValueOrDefault(main.SceneType)?.Invoke();
        }

        TouchController.instance.ResetObject();
        RecordManager.instance?.Clear();
        toolbar.Canvas.RecoverBtn.Interactable = false;
        ModelControll.instance?.ClearActiveModels();
        HideFadeController.Instance?.FollowView();
        ViewerContext.Current.Neighbours.Ui.ShowNoModelImage(false);
    }

    private static void ShowPartsAsAtFirst(veva_noun row)
    {
        if (ModelControll.instance is not { } registry) return;
        registry.CancleSelect();
        registry.ResetHideOther();
        registry.GetCurrentModelData(row.submodelList);
        registry.InitModelState();
    }
}
