using Osmer.Teaching;

namespace Osmer.Module;

/// <summary>The progress of a recording in a scene; while it shows, no pointer reaches the body.</summary>
public sealed class GIFSharePanel : Viewer.Ui.BasePanel
{
    public RampControlUI _rampControlUi { get; private set; } = null!;

    protected override void BaseAwake()
    {
        base.BaseAwake();
        _rampControlUi = Entity.AddComponent(new RampControlUI(Entity));
    }
}
