using Osmer.Ui;

namespace Osmer.Viewer.Ui;

/// <summary>Keeps every tap away while the loading overlay shows, and a moment longer. Of several calls the last counts.</summary>
internal sealed class LoadingLock(Component owner)
{
    private const int LoadingText = 1802;
    private const float ReleaseSeconds = 0.5f;

    private Entity? shield;
    private Routine? release;

    /// <param name="escape">What the key does meanwhile; nothing where one has to wait.</param>
    public void Set(bool active, Action? escape)
    {
        LoadingManager.GetInstance().Loading(active, MultiLanguageSystem.Instance.GetTxtContent(LoadingText));
        release?.Stop();
        if (active) (shield ??= MakeShield()).SetActive(true);
        (shield?.Get<PanelRect>()?.Node as UiComponent)?.Escape = active ? escape : null;
        if (active) return;
        release = owner.StartRoutine(Release());
    }

    private Entity MakeShield()
    {
        var made = UIManager.Ui.Panels.Create("InputShield", owner.Entity);
        made.Get<PanelCanvas>()!.SortingOrder = PanelCanvas.AlertOrder - 1;
        return made;
    }

    private IEnumerator<Step?> Release()
    {
        yield return Step.Seconds(ReleaseSeconds);
        shield?.SetActive(false);
    }
}
