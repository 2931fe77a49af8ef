using static Osmer.Core.ReactMessage;

namespace Osmer.Acupuncture;

/// <summary>Registers the views of meridians and acupoints.</summary>
public static class AcupunctureEntry
{
    public static void PlugIn(Wiring wiring)
    {
        wiring.Scenes.AddTypes("ACUOsmerScene", "ACU");
        wiring.Scenes.AddTypes("ACUSystemOsmerScene", "AcuSystem");
        wiring.Scenes.AddTypes("ErXueOsmerScene", "ACU_ERXUE");
        wiring.Scenes.AddTypes("ErKuoOsmerScene", "ACU_ERKUO");
        wiring.Scenes.AddTypes("AnatomyTrainOsmerScene", "ANATOMY_TRAIN");
        wiring.Commands.Forward(SceneReactMessage.searchACU, FunctionID.ModelView_Anatomy, SceneMessageCMD.SearchACU, data => data);
    }
}
