/*
 * Keeps a list of the structures selected together in step with the shared currentModelNameList,
 * and lets the user drop one or leave the mode. Refresh compares those names with multiNameList,
 * which mirrors the rows on screen, and changes only the difference; EnterMultiMode empties both
 * first so that the rows are built again. A click on a row tells the view, then takes the name out
 * of the rows and out of the shared list.
 */
using Osmer.Ui;

namespace Osmer.Information;

/// <summary>The list of the structures that are selected together, and the button that begins and ends it.</summary>
public sealed class MultiSelectionList
{
    private const int OneStructure = 0;
    private const int SeveralStructures = 1;

    private readonly ModelMessageFunction owner;
    private readonly CurrentStructures current;
    private readonly SelectionOperations operations;
    private readonly UiController MultiModelChangeControl;
    private readonly UiButton multiBtn;
    private readonly UiList multiView;

    /// <summary>The structures in the list, in the order in which they came.</summary>
    private readonly List<string> multiNameList = [];

    public MultiSelectionList(ModelMessageFunction owner, InformationPanel panel, CurrentStructures current, SelectionOperations operations)
    {
        (this.owner, this.current, this.operations) = (owner, current, operations);
        MultiModelChangeControl = panel.Controller("MultiCtrl");
        multiView = panel.Part<UiComponent>("MultiPanel").GetChild<UiList>("multiList")!;
        multiBtn = panel.Bind("multi", ClickMultiBtnAction);
    }

    /// <summary>Whether the list stands in the place of one structure's tabs.</summary>
    public bool IsShown
    {
        get => MultiModelChangeControl.SelectedIndex == SeveralStructures;
        set => MultiModelChangeControl.SelectedIndex = value ? SeveralStructures : OneStructure;
    }

    /// <summary>
    /// Separate from IsShown: a single selection made with MultiSelectFlag set shows one
    /// structure's tabs while this button is on.
    /// </summary>
    public bool IsSwitchedOn
    {
        get => multiBtn.Selected;
        set => multiBtn.Selected = value;
    }

    /// <summary>Lists the current structures anew.</summary>
    public void EnterMultiMode()
    {
        // Without this the old rows would keep their titles, for instance after a change of
        // language, since Refresh adds only names that are missing.
        ExitMultiMode();
        Refresh();
    }

    /// <summary>Takes out the structures that are no longer selected and adds the new ones.</summary>
    public void Refresh()
    {
        var view = owner.ModelView;
        // ToList takes a copy, because RemoveItemFromList changes multiNameList during the loop.
        // With rows A and B and a selection of B and C, A goes here and C comes in below.
        foreach (var gone in multiNameList.Except(current.currentModelNameList).ToList()) RemoveItemFromList(gone);
        foreach (var name in current.currentModelNameList.Except(multiNameList).ToList())
        {
            // A name for which the view gives no model or no info gets no row and stays out of
            // multiNameList, so the next Refresh tries it again.
            if (view.GetModelByName(name) is { } model && view.GetModelInfo(model) is { } known)
                AddMultiMenuItem(name, SideNames.WithSide((string)known["Chinese"]!, name));
        }
    }

    private void ExitMultiMode()
    {
        multiView.RemoveChildrenToPool();
        multiNameList.Clear();
    }

    private void ClickMultiBtnAction(UiEvent context)
    {
        owner.TellView(SceneMessageCMD.SetMultiSelectionMode, multiBtn.Selected);
        if (multiBtn.Selected)
        {
            EnterMultiMode();
        }
        else
        {
            // Exactly one row left opens that structure's tabs; none or several open nothing here.
            // This has to come before ExitMultiMode, which empties the list.
            if (multiNameList is [var only]) owner.ChooseOneModelMenu(only, false);
            ExitMultiMode();
        }

        owner.OnMenuClick(BuryKey.num_vexa_rn_menu_multiple);
    }

    private void AddMultiMenuItem(string modelName, string chName)
    {
        // The button's Name carries the model name, by which RemoveItemFromList finds the row and
        // OnMultiItemClick knows what to drop.
        var button = (UiButton)multiView.AddItemFromPool();
        (button.Name, button.Title, button.Data) = (modelName, chName, new MultiItemData(modelName, chName));
        button.Tag = GComponentUtil.GButtonKeyString;
        button.OnClick.Set(OnMultiItemClick);
        multiNameList.Add(modelName);
    }

    private void RemoveItemFromList(string modelName)
    {
        if (multiView.GetChild(modelName) is { } item) multiView.RemoveChildToPool(item);
        multiNameList.Remove(modelName);
    }

    private void OnMultiItemClick(UiEvent context)
    {
        var name = context.Sender.Name;
        owner.TellView(SceneMessageCMD.RemoveMultiSelect, name);
        RemoveItemFromList(name);
        // The shared list is changed by hand, since FollowSelection only sets the operation
        // buttons.
        current.currentModelNameList.Remove(name);
        operations.FollowSelection();
    }
}
