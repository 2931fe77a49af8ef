using System.Numerics;
using Newtonsoft.Json;

namespace Osmer.Viewer.Models;

/// <summary>Knows every loaded part that no view keeps for itself, and what the current view makes of them.</summary>
public sealed partial class ModelControll : Component, IModels
{
    private static readonly Dictionary<string, Model> NoParts = [];

    public static ModelControll? instance => ViewerContext.Current.SceneSingleton<ModelControll>();

    /// <summary>All registered parts by name; none before there is a registry.</summary>
    public static Dictionary<string, Model> AllParts => instance?.allModelData ?? NoParts;

    public Dictionary<string, Model> allModelData { get; } = [];

    /// <summary>The parts of the current view.</summary>
    public Dictionary<string, Model> currentModelData { get; } = [];

    /// <summary>The first state of each part that the current view names, loaded or not.</summary>
    public Dictionary<string, int> _currentModelData { get; private set; } = [];

    /// <summary>The states in which parts come that are still loading, where a snapshot says others than the view.</summary>
    internal Dictionary<string, int> AwaitedStates { get; } = [];

    public List<Model> selection_scene_model_name { get; } = [];

    public bool is_multi_Mode { get; set; }

    /// <summary>After hiding, fading or isolating, the next tap begins a new selection.</summary>
    public bool IsSelectionLock { get; set; }

    public Dictionary<string, Vector3> allModelPosition { get; } = [];

    public bool HasStartGetInfoDic { get; private set; }

    /// <summary>The routines that bring a whole state in, while they run.</summary>
    public Routine? c1 { get; set; }

    public Routine? c2 { get; set; }

    private static DbUpdateDao UpdateDao => ViewerContext.Current.Shared<DbUpdateDaoImpl>();

    /// <summary>Registers the parts of a loaded set.</summary>
    /// <param name="set">The root of the set.</param>
    /// <param name="InitCurrentDic">Switches a set without parts off.</param>
    /// <param name="Display">Leaves parts that are new as they are; else they are hidden.</param>
    public void incrementInitModel(Entity set, bool InitCurrentDic, bool Display)
    {
        if (set.Get<BlueformData>() is not { } data)
        {
            osmer_log.error_log(set.Name);
            return;
        }

        if (data.models.Length == 0 && InitCurrentDic)
        {
            set.SetActive(false);
            return;
        }

        using var batch = PartBatch.Begin();
        for (var i = 0; i < data.models.Length; i++)
            if (!data.models[i].IsGone()) Register(data.name[i], data.models[i], Display);
        if (InitCurrentDic) ShowLateParts(data);
        osmer_log.osmer_write_log($"{set.Name}allModelData------------------:{allModelData.Count}");
    }

    /// <summary>Takes out the parts of a set that is unloaded; parts of the same names from other sets stay.</summary>
    public void decrementInitModel(Entity set)
    {
        if (set.Get<BlueformData>() is not { } data) return;
        foreach (var model in data.models)
        {
            if (model.IsGone()) continue;
            var name = model.Entity.Name;
            var isKnown = Forget(allModelData, name, model);
            Forget(currentModelData, name, model);
            selection_scene_model_name.Remove(model);
            if (!isKnown) model.BecomeHide();
        }
    }

    /// <summary>Reads which parts the view shows, and how, from a JSON object of names and states.</summary>
    public void GetCurrentModelData(string? json)
    {
        if (string.IsNullOrEmpty(json)) return;
        _currentModelData = JsonConvert.DeserializeObject<Dictionary<string, int>>(json) ?? [];
        currentModelData.Clear();
        AwaitedStates.Clear();
        foreach (var (name, state) in _currentModelData)
        {
            if (!allModelData.TryGetValue(name, out var model)) continue;
            currentModelData[name] = model;
            model.state_index = state;
        }

        osmer_log.osmer_write_log($"currentModelData------------------:{currentModelData.Count}");
    }

    public void InitModelState()
    {
        using var batch = PartBatch.Begin();
        isFadeOther = isISO = false;
        HideAllModel();
        foreach (var model in currentModelData.Values) model.resetState();
    }

    public Model[] Get_init_models() => [.. currentModelData.Values];

    /// <summary>Puts away what a view of the older kind left standing.</summary>
    public void ClearOldFrameworkScene()
    {
        osmer_log.osmer_write_log("clear model state for new scene.........");
        using var batch = PartBatch.Begin();
        foreach (var (name, model) in allModelData)
        {
            if (!model.isActive) continue;
            osmer_log.error_log("model not hide:" + name);
            model.BecomeNormal();
            model.BecomeHide();
        }
    }

    public void SetClickActive(bool isActive) => ModelClickController.instance?.SetClickActive(isActive);

    public void UpdateModelInfo() => StartRoutine(UpdateModelInfoSync());

    /// <summary>Reads the table of parts, then hears about going home; once in a run.</summary>
    public IEnumerator<Step?> UpdateModelInfoSync()
    {
        if (HasStartGetInfoDic) yield break;
        HasStartGetInfoDic = true;
        yield return StartRoutine(SubmodelDefined.GetInstance().Initialize(() => { }));
        SystemManager.OnHomeBack += HideAllModel;
        SystemManager.OnHomeBack += ViewerContext.Current.Neighbours.Loader.StopAll;
        SystemManager.OnHomeBack += ViewerContext.Current.Neighbours.Scenes.ExitOldSceneOnHomeBack;
    }

    /// <summary>The parts that belong together with a part; it alone when it has no group.</summary>
    public List<Model> RelationModelChoose(Model part)
    {
        if (part.isIndependent) return [part];
        var names = VevaSubmodeParentDefined.GetInstance(true).GetChildModelListByParentName(part.parentModelName ?? "");
        return [.. names.Select(name => allModelData.GetValueOrDefault(name)).OfType<Model>()];
    }

    [Offered]
    public Vector3 getModelPosition(string name)
    {
        var stored = UpdateDao.selectModelPosition(name);
        if (string.IsNullOrWhiteSpace(stored)) return allModelData[name].Transform.LocalPosition;
        var position = PublicTools.Parse(stored);
        return position with { X = -position.X };
    }

    /// <summary>The names that aren't registered, and those that occur more than once.</summary>
    [Offered]
    public (List<string> Missing, List<string> Repeated) CheckModelName(IReadOnlyList<string> names) =>
        ([.. names.Where(name => !allModelData.ContainsKey(name))],
         [.. names.GroupBy(name => name).Where(group => group.Count() > 1).Select(group => group.Key)]);

    public void ApplyOnModels(IEnumerable<string> names, Action<Model> action)
    {
        using var batch = PartBatch.Begin();
        foreach (var name in names)
            if (allModelData.TryGetValue(name, out var model)) action(model);
    }

    [Offered]
    public void saveAllModelPostion()
    {
        allModelPosition.Clear();
        foreach (var (name, model) in currentModelData) allModelPosition[name] = model.Transform.LocalPosition;
    }

    /// <summary>The part's name as the current view has it.</summary>
    public string GetModelNameAddPrefix(string name) => Prefix + name;

    public string GetModelNameNoPrefix(string name) =>
        Prefix.Split(',', StringSplitOptions.RemoveEmptyEntries).Aggregate(name, (rest, piece) => rest.Replace(piece, ""));

    /// <summary>A view may put a text before the names of its parts; a camera angle in its place is none.</summary>
    private static string Prefix =>
        PublicData.instance?.vevaNoun?.camParentRot is { } text && !string.IsNullOrWhiteSpace(text) && !text.Contains("(0.0, 0.0, 0.0)") ? text : "";

    internal static void NoteSelected(Model part)
    {
        // A part of a view is selected through the view's own manager.
        if (part.CurrentModelView is not null || instance is not { } registry) return;
        if (!registry.selection_scene_model_name.Contains(part)) registry.selection_scene_model_name.Add(part);
    }

    private static bool Forget(Dictionary<string, Model> table, string name, Model model) =>
        table.TryGetValue(name, out var known) && ReferenceEquals(known, model) && table.Remove(name);

    /// <summary>Parts that load behind a running view take the state that it gives them.</summary>
    private void ShowLateParts(BlueformData data)
    {
        foreach (var (name, model) in data.name.Zip(data.models))
        {
            if (currentModelData.GetValueOrDefault(name) != model || !_currentModelData.TryGetValue(name, out var state)) continue;
            model.state_index = state;
            model.resetState(AwaitedStates.GetValueOrDefault(name, state));
        }
    }

    private void Register(string name, Model model, bool leave)
    {
        var parts = SubmodelDefined.GetInstance();
        model.isIndependent = !parts.GetInDependentBoolByModelName(name);
        if (!model.isIndependent) model.parentModelName = parts.GetParentNameByModelName(name);
        if (allModelData.TryAdd(name, model))
        {
            if (_currentModelData.ContainsKey(name)) currentModelData.TryAdd(name, model);
            if (leave) return;
        }

        model.BecomeHide();
    }
}
