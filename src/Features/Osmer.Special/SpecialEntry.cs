namespace Osmer.Special;

/// <summary>Registers the special modules: landmarks, origins, skin areas, trigger points, the mouth and scanned specimens.</summary>
public static class SpecialEntry
{
    public static void PlugIn(Wiring wiring)
    {
        SpecialRecipes.AddTo(wiring.Scenes);
        LandmarksEntry.PlugIn(wiring);
        wiring.Scenes.AddTypes("ScanModelScene", "ScanModel");
        wiring.Scenes.AddRecipe(ScanModelScene.Recipe);
    }
}
