namespace Osmer.Motion;

/// <summary>Registers the views in which muscles, joints and people move.</summary>
public static class MotionEntry
{
    public static void PlugIn(Wiring wiring)
    {
        wiring.Scenes.AddTypes("BuildingUpBodySceneController", "KF_ANIMATION", "SPORT_ANIMATION");
        wiring.Scenes.AddTypes("YogaMotionScene", "YOGA_ANIMATION");
        wiring.Scenes.AddTypes("MuscleMotionScene", "MUSCLE_ANIMATION", "GUANJIE_ANIMATION");
        wiring.Scenes.AddTypes("MotionAnalysisScene", "DZFX");
        wiring.Scenes.AddTypes("GJYDScene", "GJYD");
    }
}
