/*
 * Keeps the rows of multiView and the names in multiNameList in step while several structures are
 * selected. The button switches the mode in the view, then fills or empties the list here;
 * selection messages come in through ShowMultiSelection, which brings the list in line with
 * currentModelNameList. A row's Name is its model name, and both the removal of a row and the
 * click on it rely on that.
 */
using Osmer.Ui;

namespace Osmer.Information;

/// <summary>The list of the structures that are selected together.</summary>
public partial class ModelMessageFunction
{
    /// <summary>The structures in the list, in the order in which they came.</summary>
    protected List<string> multiNameList = [];

    public void ClickMultiBtnAction(UiEvent context)
    {
        if (IsSingleClick(context, multiBtn))
        {
            SendMessageInModelView(ModelView.Id, SceneMessageCMD.SetMultiSelectionMode, multiBtn.Selected);
            if (multiBtn.Selected)
            {
                EnterMultiMode();
            }
            else
            {
                // With exactly one structure left in the list, its own page is shown again. This
                // has to come before ExitMultiMode, which clears the names.
                if (multiNameList is [var only]) ChooseOneModelMenu(only, false);
                ExitMultiMode();
            }
        }
        OnMenuClick(BuryKey.num_vexa_rn_menu_multiple);
    }

    public void EnterMultiMode()
    {
        ExitMultiMode();
        ListSelected();
    }

    public void ExitMultiMode()
    {
        multiView.RemoveChildrenToPool();
        multiNameList.Clear();
    }

    public void AddMultiMenuItem(string modelName, string chName)
    {
        CreateNormalList(multiView, new MultiItemData(modelName, chName), OnMultiItemClick);
        multiNameList.Add(modelName);
    }

    public void RemoveItemFromList(string modelName)
    {
        if (multiView.GetChild(modelName) is { } item) multiView.RemoveChildToPool(item);
        multiNameList.Remove(modelName);
    }

    public UiButton CreateNormalList(UiList glist, MultiItemData Data, Action<UiEvent> callback)
    {
        var button = (UiButton)glist.AddItemFromPool();
        (button.Name, button.Title, button.Data) = (Data.key, Data.title, Data);
        button.Tag = GComponentUtil.GButtonKeyString;
        button.OnClick.Set(callback);
        return button;
    }

    public void OnMultiItemClick(UiEvent context)
    {
        // The name is read before the row goes back to the pool. If the message has already led to
        // the row's removal, the removals below find nothing and change nothing.
        var name = context.Sender.Name;
        SendMessageInModelView(ModelView.Id, SceneMessageCMD.RemoveMultiSelect, name);
        RemoveItemFromList(name);
        currentModelNameList.Remove(name);
    }

    private void ShowMultiSelection(SelectionInformation? selection)
    {
        MultiModelChangeControl.SelectedIndex = SeveralStructures;
        if (selection is null) return;
        multiBtn.Selected = selection.MultiSelectFlag;
        currentModelNameList = [.. selection.SelectionModelNameList];
        // ToList takes the names out first, because RemoveItemFromList changes multiNameList
        // during the loop. With A, B in the list and B, C selected, A goes here and ListSelected
        // adds C.
        foreach (var gone in multiNameList.Except(currentModelNameList).ToList()) RemoveItemFromList(gone);
        ListSelected();
        if (currentModelNameList.Count > 0) CurrentGcomponent.Show();
        RefreshOperaMenuStatus(selection.State);
    }

    /// <summary>Adds the selected structures that aren't in the list yet.</summary>
    private void ListSelected()
    {
        // A name without a model or without information gets no row, so the list can be shorter
        // than the selection.
        foreach (var name in currentModelNameList.Except(multiNameList).ToList())
            if (ModelView.GetModelByName(name) is { } model && ModelView.GetModelInfo(model) is { } known) AddMultiMenuItem(name, (string)known["Chinese"]!);
    }

    /// <summary>One structure in the list: its model name and the name to show.</summary>
    public sealed record MultiItemData(string key, string title);
}
