namespace Osmer.Viewer.Models;

/// <summary>Tells once when the wheel has come to rest after some turns.</summary>
internal sealed class WheelBurst(Action finished)
{
    private const float QuietTime = 0.2f;

    private bool isScroll;
    private Routine? watch;

    public void Turn()
    {
        isScroll = true;
        if (watch is null or { IsDone: true }) watch = Tick.StartTasklingInvoke(Watch());
    }

    /// <summary>Forgets the turns without telling.</summary>
    public void Stop() => watch?.Stop();

    private IEnumerator<Step?> Watch()
    {
        while (isScroll)
        {
            isScroll = false;
            yield return Step.Seconds(QuietTime);
        }
        finished();
    }
}
