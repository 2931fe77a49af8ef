using Osmer.Ui;
using Osmer.Viewer.Scene;

namespace Osmer.Viewer.Ui;

/// <summary>
/// Keeps a panel of a view without a scene out of sight, with all as it is,
/// while a scene such as the search, or what the host shows alone, lies over the view.
/// </summary>
public sealed class WaitsBehindScenes : Component
{
    protected override void OnLateUpdate() =>
        PanelRect.Of(Entity).Node.Visible = !OlderViews.Current.IsCovered
            && SceneManagement.instance.CurrentSubScene is not { SceneType: SceneTYPE.BONE_Form or SceneTYPE.ISOLATE };
}
