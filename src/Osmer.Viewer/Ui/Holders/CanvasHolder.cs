namespace Osmer.Viewer.Ui;

/// <summary>Base of the components that know the parts of a feature's canvas, which is hidden when the viewer goes home.</summary>
public abstract class CanvasHolder : Component
{
    public void Hide() => Entity.SetActive(false);

    protected override void OnEnabled() => SystemManager.OnHomeBack += Hide;

    protected override void OnDisabled() => SystemManager.OnHomeBack -= Hide;
}
