namespace Osmer.Acupuncture;

/// <summary>Opens the search panel where there is no scene, and the card that names the meridian of a point.</summary>
public sealed class JLSearchControler
{
    public event Action? OnRefreshUI;

    public static JLSearchControler Instance => ViewerContext.Current.Shared<JLSearchControler>();

    public acu_parent? AcuParent { get; private set; }

    public bool IsSearching => UIManager.GetModule<JLSearchPanel>() is { Entity.ActiveSelf: true };

    /// <summary>What is typed and picked in the panel, while that is open. Setting it opens it.</summary>
    public AcuSearchChoice? Choice
    {
        get => IsSearching ? UIManager.GetModule<JLSearchPanel>()?.Choice : null;
        set
        {
            if (value is null) return;
            ShowJlSearchPanel();
            Tick.StartTasklingInvoke(GoOnWith(value));
        }
    }

    public void ShowJlSearchPanel() => UIManager.ShowModule<JLSearchPanel>();

    /// <summary>In both layouts, for the screen may have been turned since it opened.</summary>
    public void HideJlSearchPanel()
    {
        foreach (var layout in "HV") UIManager.HideModule(nameof(JLSearchPanel) + layout, true);
    }

    [Offered]
    public void ShowAcuParentPanel(acu_parent record)
    {
        AcuParent = record;
        UIManager.ShowModule<AcuParentPanel>();
    }

    public void HideAcuParentPanel()
    {
        AcuParent = null;
        UIManager.HideModule<AcuParentPanel>();
    }

    [Offered]
    public void RefreshUI() => OnRefreshUI?.Invoke();

    private IEnumerator<Step?> GoOnWith(AcuSearchChoice choice)
    {
        yield return Step.Until(() => !UIManager.IsLoadingModule);
        if (IsSearching) UIManager.GetModule<JLSearchPanel>()!.Choice = choice;
    }
}
