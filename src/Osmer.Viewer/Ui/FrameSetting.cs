using System.Numerics;
using Osmer.Ui;

namespace Osmer.Viewer.Ui;

/// <summary>Shows in the top left corner how many frames a second the viewer runs. Nothing in this program carries it; scenes and panels that authors make can.</summary>
public sealed class FrameSetting : Component
{
    private const float fpsMeasuringDelta = 2f;
    private const float LabelSize = 32f;

    private readonly UiText label = new() { FontSize = LabelSize, Size = new Vector2(200), Colour = new Colour(1, 0.5f, 0, 1) };
    private float timePassed;
    private int m_FrameCount;

    /// <summary>Starts the measuring.</summary>
    [Offered]
    public static void SettingConfig() => new Entity(ViewerContext.Current.World, nameof(FrameSetting)).AddComponent<FrameSetting>();

    protected override void OnEnabled() => UiSystem.Of(World).Panels.Root.AddChild(label);

    protected override void OnDisabled() => label.RemoveFromParent();

    protected override void OnUpdate()
    {
        m_FrameCount++;
        timePassed += World.Clock.FrameTime;
        if (timePassed <= fpsMeasuringDelta) return;
        label.Text = $"FPS: {m_FrameCount / timePassed}";
        timePassed = 0;
        m_FrameCount = 0;
    }
}
