using Newtonsoft.Json.Linq;
using Osmer.Ui;

namespace Osmer.Information;

/// <summary>The buttons that hide, fade and isolate the selected structures, and those that the host serves.</summary>
public partial class ModelMessageFunction
{
    private UiButton[] OperationButtons => [hideBtn, hideOtherBtn, fadeBtn, fadeOtherBtn];

    public void Hide(UiEvent context)
    {
        if (IsSingleClick(context, hideBtn)) Operate(hideBtn, OsmerSelectType.Hide, OsmerSelectType.CancelHide);
        OnMenuClick(BuryKey.num_vexa_rn_menu_hideSelect);
    }

    public void HideOther(UiEvent context)
    {
        if (IsSingleClick(context, hideOtherBtn)) Operate(hideOtherBtn, OsmerSelectType.HideOthers, OsmerSelectType.CancelHideOthers);
        OnMenuClick(BuryKey.num_vexa_rn_menu_hideOther);
    }

    public void Fade(UiEvent context)
    {
        Operate(fadeBtn, OsmerSelectType.Transparent, OsmerSelectType.CancelTransparent);
        OnMenuClick(BuryKey.num_vexa_rn_menu_alphaSelect);
    }

    public void FadeOther(UiEvent context)
    {
        Operate(fadeOtherBtn, OsmerSelectType.TransparentOthers, OsmerSelectType.CancelTransparentOthers);
        OnMenuClick(BuryKey.num_vexa_rn_menu_alphaOther);
    }

    /// <summary>Shows the selected structures in a scene of their own.</summary>
    public void SoloAction(UiEvent context)
    {
        if (ParentView is not { } view || view.SelectManager.GetCurrentSelectionInformation() is not { SelectionModelNameList.Count: > 0 } selection) return;
        EngineLog.Write("单独显示");
        SceneFeatures.Current.Open(new IsolateRequest(view, !selection.MultiSelectFlag || view.isOneSingleModel(selection.SelectionModelNameList)));
        OnMenuClick(BuryKey.num_vexa_rn_menu_singleShow);
    }

    /// <summary>Selects the button of what was done to the selection; nothing is done again.</summary>
    public void RefreshOperaMenuStatus(SelectManagerState state)
    {
        var button = state switch
        {
            SelectManagerState.AlwaysHide => hideBtn,
            SelectManagerState.AlwaysHideOthers => hideOtherBtn,
            SelectManagerState.AlwaysTransparent => fadeBtn,
            SelectManagerState.AlwaysTransparentOthers => fadeOtherBtn,
            _ => null,
        };
        if (button is null)
        {
            ResetOperaMenuState();
            return;
        }
        EngineLog.Error("选中 操作按钮  :" + button.Name);
        button.Selected = true;
        CloseOtherOpMenu(button);
    }

    public void ResetOperaMenuState()
    {
        foreach (var button in OperationButtons) button.Selected = false;
    }

    public void CloseOtherOpMenu(UiButton btn)
    {
        foreach (var button in OperationButtons)
            if (button.Name != btn.Name) button.Selected = false;
    }

    /// <summary>Has the host read out the names and the text.</summary>
    public void PlayAudio(UiEvent context)
    {
        var content = $"{ChineseStr}#{EnglishStr}#{info}";
        EngineLog.Write("发音---" + content);
        VexaMessageManager.Instance?.SendMessageToRN(new VexaMessage(
            "fayin",
            new JObject { ["content"] = Osmer_DirFiles.ToSixteen(content) },
            reply => EngineLog.Write($"message : {reply}")));
    }

    public void ShowHelp(UiEvent context) => TellHost(ReactMessage.SceneInnerMessage.showHelp);

    public void ShowSetting(UiEvent context) => TellHost(ReactMessage.SceneInnerMessage.Setting);

    public void ShowComment() => TellHost(ReactMessage.SceneInnerMessage.ShowComment);

    /// <summary>Lets the panel's microphone button start and end the search by voice.</summary>
    public void AudioSearch() => ui.GetChild<UiComponent>("AudioSearch")?.GetChild<UiButton>("AudioSearch")?.GetController("button")?.OnChanged.Add(change =>
    {
        var page = ((UiController)change.Data!).SelectedIndex;
        if (page == 1) TellHost(ReactMessage.SceneInnerMessage.StartAudioSearch);
        else if (page == 0) TellHost(ReactMessage.SceneInnerMessage.EndAudioSearch);
    });

    public void ShowHomeBackWindow(UiEvent context) => SendMessageInModelView(FunctionID.ExitFunction, SceneMessageCMD.ExitCurrentState);

    /// <summary>Goes back to the scene before this one, unless that is the empty base scene.</summary>
    public void BackBtnAction()
    {
        var scenes = SceneManagement.instance;
        if (!scenes.isNullScene(scenes.getPreScene())) scenes.RemoveScene();
    }

    private static void TellHost(ReactMessage.SceneInnerMessage message) => VexaMessageManager.Instance?.SendMessageToRn(message, "");

    /// <summary>The second tap of a double one does nothing, so its button goes back to where it was.</summary>
    private static bool IsSingleClick(UiEvent click, UiButton button)
    {
        if (click.ClickCount == 1) return true;
        button.Selected = !button.Selected;
        return false;
    }

    private void Operate(UiButton button, OsmerSelectType command, OsmerSelectType cancel)
    {
        SendMessageInModelView(ModelView.Id, SceneMessageCMD.SelectionModelOperator, button.Selected ? command : cancel);
        if (button.Selected) CloseOtherOpMenu(button);
    }
}
