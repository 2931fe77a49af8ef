using static Osmer.Core.ReactMessage;

namespace Osmer.Search;

/// <summary>Selects, hides and isolates parts of the view in front by the names that the host sends, separated by commas.</summary>
public sealed class ModelSearch : ISearch
{
    /// <summary>The type of the sub view, or of the scene, in which parts stand alone.</summary>
    internal const string Isolated = "ISOLATE";

    public static ModelSearch instance => ViewerContext.Current.Shared<ModelSearch>();

    public bool isSelectLayer { get; set; }

    /// <summary>In a view without a scene.</summary>
    private static bool IsIsolated => SceneManagement.instance.CurrentSubScene is { SceneType: Isolated };

    public static List<string> Split(string names) =>
        GroupNames.Resolve(names.Split(',', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries), name => FrontView.Current?.Parts.ContainsKey(name) == true);

    public void OpenScene(string noun, string type, float delay)
    {
        if (SceneManagement.instance.IsComingOrInFront(noun)) return;
        var scene = new SearchScene(SceneFeatures.Current.RecipeOf(nameof(SearchScene)), new SearchRequest(type, null));
        scene.SceneBuild();
        SceneManagement.instance.AddScene(scene, AddScentType.Overlay, delay);
    }

    public void ModelSelectEvent(string names)
    {
        if (FrontView.Current is not { } front) return;
        var wasMulti = front.IsMultiSelecting;
        var list = Split(names);
        UIFunction.instance?.ResetModel();
        if (list.Count > 1 && FrontView.Current is { IsMultiSelecting: false })
        {
            UIFunction.instance?.OpenMultiChoose(true);
            if (!wasMulti) Tell(SceneInnerMessage.MultiSelectionOpen);
        }

        front.Load(list, () => front.Select(list, adds: false));
    }

    /// <summary>Another sub view comes, and only one has a way back.</summary>
    internal static void GiveWay()
    {
        if (IsIsolated) EndIsolation();
    }

    /// <summary>The view comes back as it was.</summary>
    internal static void EndIsolation()
    {
        ViewerContext.Current.Shared<WayOut>().Close();
        ShotManager.instance.RecoveryMainSceneShot();
    }

    public void ModelHideEvent(string names) => FrontView.Current?.ToggleHidden(Split(names));

    /// <summary>Shows the named parts alone.</summary>
    public void ModelSearchEvent(string names)
    {
        // Those that are asked for next take the place of the first.
        if (FrontView.OwnScene is { SceneType: Isolated } first) SceneManagement.instance.RemoveSceneInBackGround(first);
        if (FrontView.Current is not { } front) return;
        if (front.Anatomy is null) BeginIsolation();
        front.Load(Split(names), () => front.Isolate(Split(names)));
    }

    public void selectLayer(string sm_names)
    {
        isSelectLayer = true;
        Tell(SceneInnerMessage.MultiSelectionClose);
        if (FrontView.Current is { IsMultiSelecting: true } front) front.SetMultiSelecting(false);
        Find(sm_names, adds: false);
    }

    public void AddModelToMultiple(string modelNames)
    {
        osmer_log.osmer_write_log($"===AddModelToMultiple==={modelNames}");
        Find(modelNames, adds: true);
    }

    /// <summary>Takes parts out of the selection; the data is {"ModelName": names}.</summary>
    public void RemoveMutiChooseElements(string data)
    {
        if (Json.ParseObject(data)?["ModelName"] is { } names) FrontView.Current?.Release(Split(Json.TextOf(names)));
        else EngineLog.Error("The host's removeMutiChooseElements names no ModelName.");
    }

    /// <summary>In a view without a scene: shows only these parts, as they are normally, and returns them.</summary>
    [Offered]
    public List<Model> ModelScreenByName(string names)
    {
        if (ModelControll.instance is not { } registry) return [];
        UIFunction.instance?.ResetModel();
        var chosen = registry.SelectModels(Split(names));
        using var batch = PartBatch.Begin();
        foreach (var part in registry.allModelData.Values.Except(chosen).Where(part => part.isActive)) part.BecomeHide();
        foreach (var part in chosen)
        {
            part.BecomeDisplay();
            part.BecomeNormal();
        }

        return chosen;
    }

    private static void BeginIsolation()
    {
        if (IsIsolated)
        {
            UIFunction.instance?.ResetModel();
            return;
        }

        ShotManager.instance.SaveMainSceneShot();
        var below = SceneManagement.instance.CurrentSubScene;
        SceneManagement.instance.SetCurrentSubScene("ioslate", Isolated);
        UIFunction.instance?.ResetModel();
        ViewerContext.Current.Shared<WayOut>().Open(below);
    }

    private static void Tell(SceneInnerMessage message) => VexaMessageManager.Instance?.SendMessageToRn(message, "");

    private static void Answer(bool isFound) => VexaMessageManager.Instance?.SendMessageToRN(
        new VexaMessage(isFound ? "FoundModel" : "notFoundModel", null, reply => osmer_log.osmer_write_log($"message : {reply}")));

    private static void Find(string names, bool adds)
    {
        if (FrontView.Current is not { } front)
        {
            Answer(false);
            return;
        }

        var list = Split(names);
        front.Load(list, () =>
        {
            var found = front.Select(list, adds);
            if (found.Count > 0) front.Centre(found);
            Answer(found.Count > 0);
            if (!adds && list.Count == 1 && found is [var only]) front.TellHostAbout(only);
        });
    }
}
