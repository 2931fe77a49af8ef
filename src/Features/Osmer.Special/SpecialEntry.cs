namespace Osmer.Special;

/// <summary>Registers the special modules: landmarks, origins, skin areas, trigger points, the mouth and scanned specimens.</summary>
public static class SpecialEntry
{
    public static void PlugIn(Wiring wiring)
    {
        wiring.Scenes.AddTypes("OralSceneController", "Oral");
        wiring.Scenes.AddRecipe(SceneTable.BodyScene("OralSceneController", [.. SceneTable.BodyTools(), .. SceneTable.LayersOrNot, SceneTable.PreSelection]));
        wiring.Scenes.AddTypes("CFDScene", "CFD");
        wiring.Scenes.AddTypes("PSJSceneController", "PSJ");
        wiring.Scenes.AddTypes("QzdOsmerScene", "ALL_START_STOP");
        wiring.Scenes.AddTypes("GXBZJGOsmerScene", "CLD", "ALL_BONE_Form", "ALL_BONE_SIGN", "ALL_BONE_STRUCTRURE");
        wiring.Scenes.AddTypes("ScanModelScene", "ScanModel");
    }
}
