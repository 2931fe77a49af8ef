namespace Osmer.Viewer.Ui;

/// <summary>Plays one change at a time for a component.</summary>
public sealed class TweenRunner<T> where T : struct, ITweenValue
{
    private Component? m_TasklingContainer;
    private Tween? m_Tween;

    public void Init(Component container) => m_TasklingContainer = container;

    public void StartTween(T info)
    {
        if (m_TasklingContainer is not { } host)
        {
            EngineLog.Warn("Taskling container not configured... did you forget to call Init?");
            return;
        }

        StopTween();
        if (!info.ValidTarget()) return;
        if (!host.Entity.ActiveInHierarchy || info.duration <= 0f)
        {
            info.TweenValue(1f);
            return;
        }

        m_Tween = host.World.Tweens.Value(host, 0f, 1f, info.duration, info.TweenValue).With(Ease.Linear);
        if (info.ignoreTimeScale) m_Tween.InRealTime();
    }

    public void StopTween()
    {
        m_Tween?.Stop();
        m_Tween = null;
    }
}
