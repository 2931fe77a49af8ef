using Osmer.Viewer.Scene;

namespace Osmer.Viewer.Ui;

/// <summary>A component on a scene's page, as the function that made it handles it.</summary>
public sealed class UIGcomponentAgent(SceneUIManager uiManager, BaseFunction fun, bool active, UIDisplayArea area)
{
    public SceneUIManager UImanager { get; } = uiManager;

    public BaseFunction Function { get; } = fun;

    public UIDisplayArea Area { get; } = area;

    /// <summary>Wanted on the screen.</summary>
    public bool Active { get; private set; } = active;

    public void Show() => Active = true;

    public void Hide() => Active = false;
}
