namespace Osmer.Viewer.Ui;

/// <summary>Base of the components that know the parts of a feature's canvas, which is hidden when the viewer goes home.</summary>
public abstract class CanvasHolder : Component
{
    /// <summary>Room for the bars of the device has been made.</summary>
    public bool hasAdapter { get; private set; }

    public void Hide() => Entity.SetActive(false);

    /// <summary>Makes room for the bars of the device; called once.</summary>
    protected virtual void Adapt()
    {
    }

    protected override void OnEnabled()
    {
        SystemManager.OnHomeBack += Hide;
        if (!hasAdapter) Adapt();
        hasAdapter = true;
    }

    protected override void OnDisabled() => SystemManager.OnHomeBack -= Hide;
}
