namespace Osmer.Viewer.Ui;

/// <summary>A change of a value over time.</summary>
public interface ITweenValue
{
    float duration { get; }

    bool ignoreTimeScale { get; }

    bool ValidTarget();

    void TweenValue(float floatPercentage);
}
