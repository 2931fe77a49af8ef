namespace Osmer.Motion;

/// <summary>Registers the views in which muscles, joints and people move.</summary>
public static class MotionEntry
{
    public static void PlugIn(Wiring wiring)
    {
        MotionRecipes.AddTo(wiring.Scenes);
        wiring.Scenes.AddTypes("GJYDScene", "GJYD");
    }
}
