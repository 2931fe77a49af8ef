/*
 * Turns messages from the view into what the panel shows: one structure's tabs, the list of
 * several, a parent level or nothing. Receive picks the branch, and those that carry a
 * SelectionInformation use Take to copy it into the shared CurrentStructures before the owner or
 * the list reads it. The mode is set on the owner before ChooseOneModelMenu is called.
 * TakeLanguage shows the same state again, and Clear empties it.
 */
namespace Osmer.Information;

/// <summary>Has the panel follow what is selected in the view.</summary>
internal sealed class SelectionFollower(ModelMessageFunction owner, InformationPanel panel, CurrentStructures current, SelectionOperations operations)
{
    private const int SingleMenus = 1;
    private const int AcupointMenus = 3;

    private readonly MultiSelectionList several = new(owner, panel, current, operations);

    public void Receive(SceneMessageCMD cmd, object? para)
    {
        // A payload of another type becomes null through "as", and the called methods deal with
        // null. Commands without a case are ignored.
        switch (cmd)
        {
            case SceneMessageCMD.SingleSelectModelRMUpdate:
                ShowSelection(para as SelectionInformation);
                break;
            case SceneMessageCMD.MultiSelectModelRMUpdate:
                ShowMultiSelection(para as SelectionInformation);
                TellArNothingIsSelected();
                break;
            case SceneMessageCMD.SimpleSelectModelRMUpdate:
                ShowOne(para as string, ModeChooseType.SimpleInfo);
                TellArNothingIsSelected();
                break;
            case SceneMessageCMD.MediumSelectModelRMUpdate:
                ShowOne(para as string, ModeChooseType.SimpleAllMenu);
                TellArNothingIsSelected();
                break;
            case SceneMessageCMD.AcuSelectModelRMUpdate:
                ShowAcupointSelection(para as SelectionInformation);
                TellArNothingIsSelected();
                break;
            case SceneMessageCMD.OpenSplitMode:
                ChangeMode(ModeChooseType.SimpleAllMenu);
                break;
            case SceneMessageCMD.CloseSplitMode:
                ChangeMode(ModeChooseType.NormalPage);
                break;
            // With the button on, the view is told to end the mode; with it off, the case below
            // resets the panel instead.
            case SceneMessageCMD.SetMultiSelectionMode when several.IsSwitchedOn:
                owner.TellView(SceneMessageCMD.SetMultiSelectionMode, false);
                break;
            case SceneMessageCMD.SetMultiSelectionMode:
                owner.Reset();
                break;
            case SceneMessageCMD.ParentMenuSelect when para is ResModelParentDefinition level:
                ShowParentLevel(level);
                break;
        }
    }

    /// <summary>
    /// The rows of the list stay as they are; its next Refresh drops those that are not selected.
    /// </summary>
    public void Clear()
    {
        (several.IsShown, several.IsSwitchedOn) = (false, false);
        operations.ResetOperaMenuState();
        current.Clear();
    }

    /// <summary>Shows the selected structures again, in the language that was just set.</summary>
    public void TakeLanguage()
    {
        // The first that applies is shown again: the list, then a level, then the last selected
        // structure. EnterMultiMode is used because Refresh alone would keep the old titles.
        if (several.IsShown)
        {
            several.EnterMultiMode();
        }
        else if (current.Level is { } level)
        {
            current.ChooseLevel(level);
            owner.RefreshNormalMessageTypeUI();
        }
        else if (current.current_model_message_data_list.Count > 0)
        {
            owner.ChooseOneModelMenu(current.currentModelNameList[^1], owner.currentChooseType == ModeChooseType.SimpleInfo);
        }
    }

    private void ShowSelection(SelectionInformation? selection)
    {
        several.IsShown = false;
        if (selection is null)
        {
            owner.Reset();
            return;
        }

        Take(selection);
        // No names and a single empty name both count as nothing selected.
        if (current.currentModelNameList is [] or [""])
        {
            owner.Reset();
        }
        else if (!selection.MultiSelectFlag && current.OneOfPair.Length == 0 && current.FindLevel() is { } level)
        {
            // A level is shown only outside multiple selection, when the names are not a left and
            // right pair, and when FindLevel finds one.
            ShowParentLevel(level);
            owner.KeepInSight();
        }
        else
        {
            owner.currentChooseType = ModeChooseType.NormalPage;
            // Of several names the last is shown: A and B open B.
            owner.ChooseOneModelMenu(current.currentModelNameList[^1], false);
        }
        // Runs after a reset too, so the buttons follow the state that came with the selection.
        operations.RefreshOperaMenuStatus(selection.State);
        panel.setMenuModeChangeCtrlType(SingleMenus);
    }

    private void ShowMultiSelection(SelectionInformation? selection)
    {
        several.IsShown = true;
        // Without a selection the list still takes the place of the tabs, but its rows and the
        // operation buttons stay as they were.
        if (selection is null) return;
        Take(selection);
        // Needs Take before it, since it compares the rows with the names stored there.
        several.Refresh();
        // The host may select several at once, without one before, and undo comes back to a list that the user has emptied.
        owner.SetMessageMode(ModeChooseType.NormalPage);
        panel.setMenuModeChangeCtrlType(SingleMenus);
        panel.Agent.Show();
        owner.KeepInSight();
        operations.RefreshOperaMenuStatus(selection.State);
    }

    /// <summary>
    /// Has to run before anything that reads the names or OneOfPair. The names go into a new list,
    /// so that a row dropped later does not change the selection's own list.
    /// </summary>
    private void Take(SelectionInformation selection)
    {
        several.IsSwitchedOn = selection.MultiSelectFlag;
        operations.SayWhatGoes(selection);
        current.currentModelNameList = [.. selection.SelectionModelNameList];
        // Only two names that form a pair give a value, the second one; one name, three names or
        // two unrelated ones give empty text.
        current.OneOfPair = current.currentModelNameList is [var one, var other] && SideNames.ArePair(one, other) ? other : "";
    }

    private void ShowOne(string? name, ModeChooseType mode)
    {
        if (string.IsNullOrEmpty(name))
        {
            owner.Reset();
            panel.Agent.Hide();
            return;
        }
        // Take is not called on this path, so an earlier pair would otherwise remain.
        current.OneOfPair = "";
        owner.currentChooseType = mode;
        owner.ChooseOneModelMenu(name, mode == ModeChooseType.SimpleInfo);
    }

    private void ShowAcupointSelection(SelectionInformation? selection)
    {
        // Fails for null and for an empty list alike; otherwise it yields the last name.
        if (selection is not { SelectionModelNameList: [.., var last] })
        {
            owner.Reset();
        }
        else
        {
            Take(selection);
            // Only the introduction, but with the operations: the acupuncture bar has none.
            owner.currentChooseType = ModeChooseType.NormalPage;
            panel.setMenuModeChangeCtrlType(AcupointMenus);
            owner.ChooseOneModelMenu(last, true);
        }
        // An empty selection, unlike null, still has a state for the buttons to show after the
        // reset.
        if (selection is not null) operations.RefreshOperaMenuStatus(selection.State);
    }

    private void ShowParentLevel(ResModelParentDefinition level)
    {
        // The level is stored first, so that the refresh below finds it.
        current.ChooseLevel(level);
        owner.currentChooseType = ModeChooseType.NormalPage;
        owner.RefreshNormalMessageTypeUI();
        panel.Agent.ChangeColor();
    }

    private void ChangeMode(ModeChooseType mode)
    {
        // With no structure to show, the mode is only stored.
        if (current.currentModelNameList.Count > 0) owner.SetMessageMode(mode);
        else owner.currentChooseType = mode;
    }

    /// <summary>
    /// Follows the multiple, simple, medium and acupoint messages, but not a single selection.
    /// </summary>
    private void TellArNothingIsSelected() => owner.TellAr(SceneMessageCMD.SingleSelectModelRMUpdate);
}
