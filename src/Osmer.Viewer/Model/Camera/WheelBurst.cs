namespace Osmer.Viewer.Models;

/// <summary>Tells once when the wheel has come to rest after some turns.</summary>
internal sealed class WheelBurst(Action finished)
{
    private const float QuietTime = 0.2f;

    private bool isScroll;
    private bool isWatching;

    public void Turn()
    {
        isScroll = true;
        if (isWatching) return;
        isWatching = true;
        Tick.StartTasklingInvoke(Watch());
    }

    private IEnumerator<Step?> Watch()
    {
        while (isScroll)
        {
            isScroll = false;
            yield return Step.Seconds(QuietTime);
        }
        isWatching = false;
        finished();
    }
}
