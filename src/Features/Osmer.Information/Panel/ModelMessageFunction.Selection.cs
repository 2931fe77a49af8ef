/*
 * Turns messages about the selection into what the panel shows. ReceiveMessage picks a handler,
 * which sets currentChooseType and passes a single name to ChooseOneModelMenu; that fills the
 * current lists, names and menus, and RefreshNormalMessageTypeUI draws from them. The page type
 * must therefore be set before the structure is chosen. A single or acupoint selection that is
 * null or empty ends in Reset, which clears the current lists and falls back to the page for no
 * selection.
 */
using Osmer.Viewer.Relations;

namespace Osmer.Information;

/// <summary>Follows what is selected in the view.</summary>
public partial class ModelMessageFunction
{
    private const int SingleMenus = 1;
    private const int AcupointMenus = 3;
    /// <summary>
    /// Pages of MultiModelChangeControl. TakeLanguage reads the index back to decide whether the
    /// list or the single structure is to be shown again.
    /// </summary>
    private const int OneStructure = 0;
    private const int SeveralStructures = 1;

    public override void ReceiveMessage(FunctionID source, SceneMessageCMD cmd, object? para)
    {
        base.ReceiveMessage(source, cmd, para);
        switch (cmd)
        {
            case SceneMessageCMD.Close:
                CurrentGcomponent.Hide();
                break;
            case SceneMessageCMD.Reset:
                Reset();
                break;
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
            // While the button is selected, the view is only told to leave the mode and nothing is
            // reset here. This case must stand before the unguarded one below, which takes the
            // same command when the button is off.
            case SceneMessageCMD.SetMultiSelectionMode when multiBtn.Selected:
                SendMessageInModelView(ModelView.Id, SceneMessageCMD.SetMultiSelectionMode, false);
                break;
            case SceneMessageCMD.SetMultiSelectionMode:
                Reset();
                break;
            case SceneMessageCMD.ChangeInfoFontSize when para is int size:
                SetInfoFontSize(size);
                SetOnlyTextFontSize(size);
                break;
            case SceneMessageCMD.ClickFontBtn when choosedMenu is null:
                ChooseFirstMenu();
                break;
            case SceneMessageCMD.ParentMenuSelect when para is ResModelParentDefinition level:
                ShowParentLevel(level);
                break;
        }
    }

    /// <summary>Makes one structure the current one and shows what there is about it.</summary>
    public void ChooseOneModelMenu(string chooseModelName, bool isOnlyShowInfo)
    {
        // An unknown name leaves before anything is assigned, so the panel keeps the structure it
        // had.
        if (ModelView.GetModelByName(chooseModelName) is not { } model)
        {
            EngineLog.Error("not found model : chooseModelName: " + chooseModelName);
            return;
        }

        var known = ModelView.GetModelInfo(model);
        // The selection shrinks to this one name: after ShowSelection got A, B, C, only C is left
        // in currentModelNameList.
        currentModelList = [model];
        currentModelNameList = [chooseModelName];
        current_model_message_data_list = known is null ? [] : [known];
        // The menus become an empty list and not null, because RefreshNormalMessageTypeUIEvent
        // stops at null before it clears the old tabs.
        if (known is null)
        {
            EngineLog.Error("not found current_model_message_data : chooseModelName: " + chooseModelName);
            // Whatever stood there was about another structure.
            (modelMenus, ChineseStr, EnglishStr) = ([], "", "");
        }
        else
        {
            var name = (string)known["ModelName"]!;
            modelMenus = ModelMessageDefined.GetInstance().getMenuList(name);
            if ((bool)known["IsMuscle"]!) HandleAnimationContent(name, modelMenus);
            (ChineseStr, EnglishStr) = ((string)known["Chinese"]!, (string)known["English"]!);
        }
        RefreshNormalMessageTypeUI();
        // Hides tabs that the refresh has just made, so it can't come earlier.
        if (isOnlyShowInfo) KeepOnlyIntroduction();
    }

    /// <summary>Empties the panel; what it showed is replaced with the next selection.</summary>
    public void Reset()
    {
        MultiModelChangeControl.SelectedIndex = OneStructure;
        multiBtn.Selected = false;
        ResetOperaMenuState();
        current_model_message_data_list.Clear();
        currentModelList.Clear();
        currentModelNameList.Clear();
        // In landscape the panel stays only for a preset text. In portrait EventActive decides,
        // and the panel goes back to whatever page was preset.
        if (isHorizontal)
        {
            if (preChooseType == ModeChooseType.OnlyText) SetMessageMode(ModeChooseType.OnlyText);
            else CurrentGcomponent.Hide();
        }
        else if (EventActive)
        {
            CurrentGcomponent.Show();
            SetMessageMode(preChooseType);
        }
        else
        {
            CurrentGcomponent.Hide();
        }
        SendMessageInModelView(FunctionID.ARSlam, SceneMessageCMD.CloseTarkeBtn);
    }

    /// <summary>Shows the selected structures again, in the language that was just set.</summary>
    private void TakeLanguage()
    {
        fontChooseCom?.TakeLanguage();
        if (MultiModelChangeControl.SelectedIndex == SeveralStructures)
        {
            // The rows carry names in the language before. ListSelected skips names that are
            // already listed, so without emptying the list first no row would be renewed.
            ExitMultiMode();
            ListSelected();
        }
        else if (current_model_message_data_list.Count > 0)
        {
            // SimpleInfo showed the introduction alone, and passing that on keeps the other tabs
            // hidden after they are made again.
            ChooseOneModelMenu(currentModelNameList[^1], currentChooseType == ModeChooseType.SimpleInfo);
        }
    }

    private void ShowSelection(SelectionInformation? selection)
    {
        MultiModelChangeControl.SelectedIndex = OneStructure;
        if (selection is null)
        {
            Reset();
            return;
        }

        multiBtn.Selected = selection.MultiSelectFlag;
        // A copy, so that Reset can clear this list without emptying the one in the message.
        currentModelNameList = [.. selection.SelectionModelNameList];
        // A single empty name counts as no selection, just like an empty list.
        if (currentModelNameList is [] or [""])
        {
            Reset();
        }
        else
        {
            currentChooseType = ModeChooseType.NormalPage;
            ChooseOneModelMenu(currentModelNameList[^1], false);
        }
        // Comes last because Reset deselects the operation buttons; the state in the message then
        // decides which one is selected.
        RefreshOperaMenuStatus(selection.State);
        setMenuModeChangeCtrlType(SingleMenus);
    }

    private void ShowOne(string? name, ModeChooseType mode)
    {
        if (string.IsNullOrEmpty(name))
        {
            Reset();
            // Reset can show the panel again, in portrait with EventActive, so it is hidden
            // afterwards.
            CurrentGcomponent.Hide();
            return;
        }
        currentChooseType = mode;
        ChooseOneModelMenu(name, mode == ModeChooseType.SimpleInfo);
    }

    private void ShowAcupointSelection(SelectionInformation? selection)
    {
        // The pattern fails for null and for an empty list; otherwise the last name is the one
        // shown.
        if (selection is not { SelectionModelNameList: [.., var last] })
        {
            Reset();
        }
        else
        {
            currentChooseType = ModeChooseType.SimpleInfo;
            setMenuModeChangeCtrlType(AcupointMenus);
            ChooseOneModelMenu(last, true);
        }
        // Without a selection there is no state to show, and Reset has already deselected the
        // buttons.
        if (selection is not null) RefreshOperaMenuStatus(selection.State);
    }

    private void ShowParentLevel(ResModelParentDefinition level)
    {
        (ChineseStr, EnglishStr) = (level.ch_name, level.en_name);
        // Without a description the menus at hand stay and only the names change. Otherwise one
        // text tab replaces them, which ChooseFirstMenu can open at once. The current structure
        // lists aren't touched either way.
        if (level.description.Length > 0)
        {
            modelMenus =
            [
                new ModelMenu
                {
                    type = MenuType.text,
                    res_fy_name = IntroductionTitle,
                    res_fy_icon_url = ResourceHost + "/icon/xinxi.png",
                    select_icon_url = ResourceHost + "/icon/xinxi_select.png",
                    content = new TextContent { text = level.description },
                },
            ];
        }
        currentChooseType = ModeChooseType.NormalPage;
        RefreshNormalMessageTypeUI();
        CurrentGcomponent.ChangeColor();
    }

    private void ChangeMode(ModeChooseType mode)
    {
        // With nothing selected the visible page stays as it is. The mode is only remembered for
        // the next refresh, and ShowSelection or ShowOne may set another before that.
        if (currentModelNameList.Count > 0) SetMessageMode(mode);
        else currentChooseType = mode;
    }

    private void TellArNothingIsSelected() => SendMessageInModelView(FunctionID.ARSlam, SceneMessageCMD.SingleSelectModelRMUpdate);
}
