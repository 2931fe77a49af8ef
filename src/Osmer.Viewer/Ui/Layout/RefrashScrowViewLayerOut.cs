using Osmer.Ui;

namespace Osmer.Viewer.Ui;

/// <summary>Puts the sizes of a group in order once more when the frame has ended.</summary>
public sealed class RefrashScrowViewLayerOut : Component
{
    public PanelRect? menuGroup { get; set; }

    public void Refrash() => Tick.StartTasklingInvoke(LayOut());

    private IEnumerator<Step?> LayOut()
    {
        yield return Step.EndOfFrame;
        menuGroup?.LayoutNow();
    }
}
