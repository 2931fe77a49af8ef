namespace Osmer.Core;

/// <summary>Measures the frame rate in real time, without showing it. Nothing in this program carries it; scenes and panels that authors make can.</summary>
public sealed class ShowFPS : Component
{
    private const float f_UpdateInterval = 0.5f;

    private double f_LastInterval;
    private int i_Frames;

    /// <summary>The frames a second at the last measurement.</summary>
    public static float f_Fps
    {
        get => ViewerContext.Current.Shared<State>().Fps;
        private set => ViewerContext.Current.Shared<State>().Fps = value;
    }

    protected override void OnEnabled()
    {
        f_LastInterval = World.Clock.RealTime;
        i_Frames = 0;
    }

    protected override void OnUpdate()
    {
        i_Frames++;
        var elapsed = World.Clock.RealTime - f_LastInterval;
        if (elapsed <= f_UpdateInterval) return;
        f_Fps = (float)(i_Frames / elapsed);
        f_LastInterval = World.Clock.RealTime;
        i_Frames = 0;
    }

    private sealed class State
    {
        public float Fps;
    }
}
