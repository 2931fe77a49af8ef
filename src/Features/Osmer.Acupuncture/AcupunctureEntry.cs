using static Osmer.Core.ReactMessage;

namespace Osmer.Acupuncture;

/// <summary>Registers the views of meridians and acupoints.</summary>
public static class AcupunctureEntry
{
    public static void PlugIn(Wiring wiring)
    {
        AcupunctureRecipes.AddTo(wiring.Scenes);
        wiring.Scenes.AddView((scene, line) => new ACUModelView(scene, line.Noun ?? scene.SceneNoun, line.Id, line.Position)
        {
            IsExam = line.Functions.Any(function => function.Id == FunctionID.AcuExamOperation),
        });
        wiring.Commands.Forward(SceneReactMessage.searchACU, FunctionID.ModelView_Anatomy, SceneMessageCMD.SearchACU, data => data);
    }
}
