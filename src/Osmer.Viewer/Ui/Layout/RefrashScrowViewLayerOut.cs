using Osmer.Ui;

namespace Osmer.Viewer.Ui;

/// <summary>Puts the sizes of a group in order once more when the frame has ended. Nothing in this program carries it; scenes and panels that authors make can.</summary>
public sealed class RefrashScrowViewLayerOut : Component
{
    public PanelRect? menuGroup { get; set; }

    [Offered]
    public void Refrash() => Tick.StartTasklingInvoke(LayOut());

    private IEnumerator<Step?> LayOut()
    {
        yield return Step.AfterFrame;
        menuGroup?.LayoutNow();
    }
}
