namespace Osmer.BodyTools;

/// <summary>Does in the view what the buttons of the layer tree's rows ask for, and takes it back.</summary>
public sealed class LayerCommands(LayerFunction tree, AnatomyModelView view)
{
    /// <summary>A selection names its group by its caption, which may be in the other language by the time it is needed.</summary>
    private readonly Dictionary<string, LayerInfo> chosen = [];

    private SelectionInformation Selection => view.SelectManager.GetCurrentSelectionInformation() ?? new();

    /// <summary>Hides a node that is shown, and shows one that is hidden wholly or in part. A faded part stays as it is.</summary>
    public void OnChangeNextState(LayerInfo info)
    {
        if (info.state != MenuItemShow.trans)
        {
            var isShow = info.state != MenuItemShow.show;
            // Only those that change: undo must leave alone what was shown before.
            var names = info.Leaves().Where(leaf => leaf.isExist || view.IsAwaited(leaf.name)).Select(leaf => leaf.name);
            var step = new LayerBackEvent(isShow, [.. names.Where(name => view.IsShown(name) != isShow)]);
            Release(step.ModelList);
            info.state = isShow ? MenuItemShow.show : MenuItemShow.hide;
            Display(step.ModelList, isShow);
            tree.SendMessageInModelView(FunctionID.All_Exclude_Myself, SceneMessageCMD.RecordOneEvent, new EventRecord((int)tree.Id, "-", step));
        }

        view.RefreshRightMenu();
    }

    /// <summary>Selects a node's parts and closes the tree; in multi-selection it stays open, and a second click releases them.</summary>
    public void OnSelectClicked(LayerInfo info)
    {
        var isMulti = Selection.MultiSelectFlag;
        List<string> names = [.. LayerStateGroup.GetChildrenNames(info)];
        info.state = MenuItemShow.show;
        tree.selectGroup.Select(info, !info.isSelected, isMulti);
        if (info.isSelected)
        {
            if (!isMulti) tree.ExitPanel();
            var caption = info.parentInfo?.ch_name;
            if (caption is not null) chosen[caption] = info;
            tree.SendMessageInModelView(view.Id, SceneMessageCMD.ParentMenuSelect, new ModelsSelectBackEvent(caption, "", names));
            if (!isMulti) TellGroup(caption);
        }
        else
        {
            Release(names);
        }

        view.RefreshRightMenu();
    }

    public void Undo(LayerBackEvent step) => Redo(step with { IsShow = !step.IsShow });

    public void Redo(LayerBackEvent step)
    {
        Display(step.ModelList, step.IsShow);
        view.RefreshRightMenu();
    }

    /// <summary>Has the information panel tell about a group.</summary>
    internal void TellGroup(string? caption)
    {
        if (string.IsNullOrWhiteSpace(caption)) return;
        var group = chosen.GetValueOrDefault(caption)?.parentInfo ?? ResModelParentDefined.GetInstance().GetDefByChName(caption);
        if (group is not null) tree.SendMessageInModelView(FunctionID.ModelMessage, SceneMessageCMD.ParentMenuSelect, group);
    }

    internal void TellChosenAgain()
    {
        if (Selection.Origin is { Type: InputSelectType.LayerMenu } choice) TellGroup(choice.ParentName);
    }

    /// <summary>Takes parts out of the selection, which would else keep them as they are.</summary>
    private void Release(List<string> names)
    {
        var selection = Selection;
        List<string> selected = [.. selection.SelectionModelNameList.Intersect(names.Concat(view.GetOtherSoloModels(names)))];
        if (selection.MultiSelectFlag)
        {
            foreach (var name in selected) Send(view.Id, SceneMessageCMD.RemoveMultiSelect, name);
            // The view tells nobody of a release, for mostly the list of the selected asks for it.
            if (selected.Count > 0) Send(FunctionID.All_Exclude_Myself, SceneMessageCMD.MultiSelectModelRMUpdate, Selection);
        }
        else if (selected.Count > 0)
        {
            tree.SendMessageInModelView(FunctionID.All_Exclude_Myself, SceneMessageCMD.CancelSelect);
        }
    }

    private void Display(List<string> names, bool isShow) => Send(view.Id, isShow ? SceneMessageCMD.DisplayModelsInView : SceneMessageCMD.HideModelsInView, names);

    private void Send(FunctionID target, SceneMessageCMD command, object parameter) => view.SendMessageInModelView(view.Id, target, command, parameter);
}
