namespace Osmer.Acupuncture;

/// <summary>Opens the search panel where there is no scene, and the card that names the meridian of a point.</summary>
public sealed class JLSearchControler
{
    public event Action? OnRefreshUI;

    public static JLSearchControler Instance => ViewerContext.Current.Shared<JLSearchControler>();

    public acu_parent? AcuParent { get; private set; }

    public bool IsSearching => UIManager.GetModule<JLSearchPanel>() is { Entity.ActiveSelf: true };

    public void ShowJlSearchPanel() => UIManager.ShowModule<JLSearchPanel>();

    public void HideJlSearchPanel() => UIManager.HideModule<JLSearchPanel>();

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
}
