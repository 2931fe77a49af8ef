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
    }
}
