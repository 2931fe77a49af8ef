namespace Osmer.Viewer.Scene;

/// <summary>A view on its way that was asked for by its number.</summary>
public sealed class AppLoadInfo(string appId, AddScentType type, PPTRkeyMode pptRkeyMode) : SceneStartup(appId, type)
{
    public PPTRkeyMode pptRkeyMode { get; } = pptRkeyMode;

    public Routine? Updates { get; set; }

    public override void GiveUp()
    {
        Updates?.Stop();
        base.GiveUp();
    }
}
