/*
 * Ties the search to its host: PlugIn registers the scene, its functions and the commands, and
 * lets the shared ModelSearch answer them.
 */
using static Osmer.Core.ReactMessage;

namespace Osmer.Search;

/// <summary>Registers the search for structures and views.</summary>
public static class SearchEntry
{
    public static void PlugIn(Wiring wiring)
    {
        SearchScene.AddTo(wiring.Scenes);
        wiring.Scenes.AddFunction((view, line) => new ModelSearchFunction(view, line.Id, line.IsOn));
        wiring.Commands.Forward(SceneReactMessage.searchModel, FunctionID.SearchFunction, SceneMessageCMD.SearchModel, data => data);
        // The cast holds only for a SearchScene, so this function must not be put on the recipe of
        // another scene.
        wiring.Scenes.AddSceneFunction((scene, line) => new SearchSceneFunction((SearchScene)scene, line.Id, line.IsOn));
        wiring.Neighbours.Search = ModelSearch.instance;
        AddCommands(wiring.Commands, ModelSearch.instance);
        // Looks the instance up when the event comes, whereas AddCommands binds its handlers to
        // the one present now. Each call of PlugIn subscribes again.
        ViewSwitch.Current.Asked += () => ModelSearch.instance.isSelectLayer = false;
        SceneCommands.SubSceneExits[ModelSearch.Isolated] = ModelSearch.EndIsolation;
        ShotManager.instance.LeavingMainScene += ModelSearch.GiveWay;
    }

    private static void AddCommands(HostCommands commands, ModelSearch search)
    {
        // The kind travels as the enum member's name, the form that SearchScene.Kind compares with
        // its scene type.
        commands.RegisterOpener(SceneReactMessage.OpenNewSearch, _ => search.OpenScene(nameof(SearchScene), nameof(SearchType.All), 0));
        commands.RegisterForView(SceneReactMessage.selectModels, search.ModelSelectEvent);
        commands.RegisterForView(SceneReactMessage.selectSubmodel, search.ModelSelectEvent);
        commands.RegisterForView(SceneReactMessage.hideModels, search.ModelHideEvent);
        commands.RegisterForView(SceneReactMessage.modelList, search.ModelSearchEvent);
        commands.RegisterForView(SceneReactMessage.SelectLayer, search.selectLayer);
        commands.RegisterForView(SceneReactMessage.AddModelToMultiple, search.AddModelToMultiple);
        commands.RegisterForView(SceneReactMessage.removeMutiChooseElements, search.RemoveMutiChooseElements);
    }
}
