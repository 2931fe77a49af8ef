namespace Osmer.Viewer.Scene;

/// <summary>Parts that were shown or hidden together, as one step for undo.</summary>
public sealed record DisplayStep(List<string> Names, bool IsShown)
{
    /// <summary>Shows or hides parts of a view; those that were so already are left alone.</summary>
    public static void Take(AnatomyModelView view, List<string> names, bool isShown)
    {
        var step = new DisplayStep([.. view.RemoveModelsNotInModelView(names).Where(name => view.CurrentModelData[name].isActive != isShown)], isShown);
        if (step.Names.Count == 0) return;
        step.Show(view, isShown);
        view.SendMessageInModelView(view.Id, FunctionID.Record, SceneMessageCMD.RecordOneEvent, new EventRecord((int)view.Id, nameof(DisplayStep), step));
    }

    internal void Show(AnatomyModelView view, bool isShown)
    {
        view.SelectManager.RightMenuOperator(new InputSelectEvent(InputSelectType.BottomMenu, Names, isShown ? InputCommandType.RightMenuADD : InputCommandType.RightMenuMins));
        view.UpdateDisplayModelsListInformation();
        view.RefreshRightMenu();
    }
}
