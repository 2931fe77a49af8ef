using Osmer.Ui;

namespace Osmer.Information;

/// <summary>The buttons that hide, fade and isolate the selected structures.</summary>
public sealed class SelectionOperations
{
    private const int NothingSelectedText = 1806;

    private readonly ModelMessageFunction owner;
    private readonly UiButton hideBtn;
    private readonly UiButton hideOtherBtn;
    private readonly UiButton fadeBtn;
    private readonly UiButton fadeOtherBtn;

    /// <summary>What each button says while one head of a muscle is selected, for all of them take the muscle as a whole.</summary>
    private readonly (UiButton Button, int Text)[] wholeTexts;

    /// <summary>What those that say so say otherwise.</summary>
    private readonly Dictionary<UiButton, string> usualTitles = [];

    public SelectionOperations(ModelMessageFunction owner, InformationPanel panel)
    {
        this.owner = owner;
        hideBtn = panel.Bind("hide", Hide);
        hideOtherBtn = panel.Bind("hideOther", HideOther);
        fadeBtn = panel.Bind("fade", Fade);
        fadeOtherBtn = panel.Bind("fadeOther", FadeOther);
        wholeTexts = [(hideBtn, 1808), (hideOtherBtn, 1807), (fadeBtn, 1809), (fadeOtherBtn, 1799)];
        panel.Bind("solo", SoloAction).Enabled = SceneFeatures.Current.CanOpen<IsolateRequest>();
    }

    private UiButton[] OperationButtons => [hideBtn, hideOtherBtn, fadeBtn, fadeOtherBtn];

    private SelectionInformation? Selection => (owner.ModelView as AnatomyModelView)?.SelectManager.GetCurrentSelectionInformation();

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
        EngineLog.Write("选中 操作按钮  :" + button.Name);
        button.Selected = true;
        CloseOtherOpMenu(button);
    }

    /// <summary>The view tells nothing of what is done here, and what is selected then may be faded from before.</summary>
    public void FollowSelection()
    {
        if (Selection is { } selection) RefreshOperaMenuStatus(selection.State);
    }

    /// <summary>Tells when more than the selected parts is taken for one thing.</summary>
    public void SayWhatGoes(SelectionInformation selection)
    {
        var takesMore = owner.ModelView is AnatomyModelView view && view.GetOtherSoloModels(selection.SelectionModelNameList).Count > 0;
        foreach (var (button, text) in wholeTexts)
        {
            if (usualTitles.Remove(button, out var usual)) button.Title = usual;
            button.Say(() =>
            {
                if (takesMore) (usualTitles[button], button.Title) = (button.Title, Tell.Text(text));
            });
        }
    }

    public void ResetOperaMenuState()
    {
        foreach (var button in OperationButtons) button.Selected = false;
    }

    private void Hide(UiEvent context)
    {
        Operate(hideBtn, OsmerSelectType.Hide, OsmerSelectType.CancelHide);
        owner.OnMenuClick(BuryKey.num_vexa_rn_menu_hideSelect);
    }

    private void HideOther(UiEvent context)
    {
        Operate(hideOtherBtn, OsmerSelectType.HideOthers, OsmerSelectType.CancelHideOthers);
        owner.OnMenuClick(BuryKey.num_vexa_rn_menu_hideOther);
    }

    private void Fade(UiEvent context)
    {
        Operate(fadeBtn, OsmerSelectType.Transparent, OsmerSelectType.CancelTransparent);
        owner.OnMenuClick(BuryKey.num_vexa_rn_menu_alphaSelect);
    }

    private void FadeOther(UiEvent context)
    {
        Operate(fadeOtherBtn, OsmerSelectType.TransparentOthers, OsmerSelectType.CancelTransparentOthers);
        owner.OnMenuClick(BuryKey.num_vexa_rn_menu_alphaOther);
    }

    /// <summary>Shows the selected structures in a scene of their own.</summary>
    private void SoloAction(UiEvent context)
    {
        if (owner.ModelView is not AnatomyModelView view) return;
        if (Selection is not { SelectionModelNameList.Count: > 0 } selection)
        {
            Tell.Trouble(NothingSelectedText);
            return;
        }

        if (view.LeaveOutCutAway(selection.SelectionModelNameList).Count == 0) return;
        EngineLog.Write("单独显示");
        SceneFeatures.Current.Open(new IsolateRequest(view, !selection.MultiSelectFlag || view.isOneSingleModel(selection.SelectionModelNameList)));
        owner.OnMenuClick(BuryKey.num_vexa_rn_menu_singleShow);
    }

    private void CloseOtherOpMenu(UiButton btn)
    {
        foreach (var button in OperationButtons)
            if (button.Name != btn.Name) button.Selected = false;
    }

    private void Operate(UiButton button, OsmerSelectType command, OsmerSelectType cancel)
    {
        // The last name may have been released from the list, which stays open.
        if (button.Selected && Selection is not { SelectionModelNameList.Count: > 0 })
        {
            button.Selected = false;
            Tell.Trouble(NothingSelectedText);
            return;
        }

        owner.TellView(SceneMessageCMD.SelectionModelOperator, button.Selected ? command : cancel);
        FollowSelection();
    }
}
