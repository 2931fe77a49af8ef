namespace Osmer.Viewer.Ui;

/// <summary>The way of a number from one value to another, and who is told of each step.</summary>
public record struct FloatTween(float startValue, float targetValue, float duration, bool ignoreTimeScale) : ITweenValue
{
    private Action<float>? m_Target;

    public void AddOnChangedCallback(Action<float> callback) => m_Target += callback;

    public readonly bool ValidTarget() => m_Target is not null;

    public readonly void TweenValue(float floatPercentage) => m_Target?.Invoke(float.Lerp(startValue, targetValue, Math.Clamp(floatPercentage, 0f, 1f)));
}
