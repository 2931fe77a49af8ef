namespace Osmer.Viewer.Ui;

/// <summary>Hides its object a while after it was shown; once, until the count is reset.</summary>
public sealed class WaitHide : Component
{
    private float timer;

    public float WaitSeconds { get; set; } = 2;

    /// <summary>How often it has hidden its object since the last reset.</summary>
    public int ShowCount { get; private set; }

    public void ResetCount() => ShowCount = 0;

    protected override void OnDisabled() => timer = 0;

    protected override void OnUpdate()
    {
        if (ShowCount > 0) return;
        timer += World.Clock.FrameTime;
        if (timer <= WaitSeconds) return;
        ShowCount++;
        Entity.SetActive(false);
    }
}
