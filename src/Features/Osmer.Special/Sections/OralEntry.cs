using Osmer.Information;
using Osmer.Module;

namespace Osmer.Special;

/// <summary>Registers the sections of the mouth: their scene, and their panel for the views without one.</summary>
internal static class OralEntry
{
    public static void PlugIn(Wiring wiring)
    {
        wiring.Scenes.AddScene<SectionRequest>(request => new OralPouMianOsmerScene(request.SmName, request.SceneType, request.SmName));
        wiring.Scenes.AddFunction((view, line) => new OralPouMianFunction(view, line.Id, line.IsOn));
        wiring.Scenes.AddFunction((view, line) => new OralMessageFunction(view, line.Id, line.IsOn));
        wiring.Panels.Add<OralPoumianPanel>();
        ModelMessageController.Instance.ShowSections = OralPoumianController.Instance.ShowOralPoumianModel;
        wiring.OlderViews.Leaving += OralPoumianController.Instance.Close;
        ShotManager.instance.LeavingMainScene += () => OralPoumianController.Instance.Back();
        // Below a scene, as the search, it waits.
        SceneCommands.PagesInView[SceneTYPE.OralPouMian] = () => FrontView.OwnScene is null && OralPoumianController.Instance.Back();
    }
}
