using System.Numerics;
using Osmer.Ui;

namespace Osmer.Courseware;

/// <summary>The hint of a guide: a finger that shows the swipe until the user has understood.</summary>
public sealed class PPTAnimationPlayer(Entity hint, PPTUIActionController effects)
{
    private const float HalfWay = 100;
    private const float SweepSeconds = 1;

    private Tween? tweener;

    public bool IsPlaying => hint.ActiveSelf;

    public void Play()
    {
        if (IsPlaying) return;
        hint.SetActive(true);
        Sweep();
    }

    public void End()
    {
        tweener?.Stop();
        hint.SetActive(false);
    }

    private void Sweep() =>
        tweener = effects.DoGuideAnimation(hint.FindDeep("Finger")!.Get<PanelRect>()!.Node, -HalfWay, Vector3.Zero, SweepSeconds).OnCompleted(Sweep);
}
