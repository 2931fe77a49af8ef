using Osmer.Viewer.Models;

namespace Osmer.Viewer.Scene;

/// <summary>
/// Changes the look of parts by name, and answers about them.
/// Parts that are still loading are hidden, shown and faded when they come; other names are passed over.
/// </summary>
public partial class AnatomyModelView
{
    public virtual void ApplyModel(string modelName, ModelOperaType type)
    {
        if (CurrentModelData.TryGetValue(modelName, out var model)) model.ApplyModel(type);
        else if (IsAwaited(modelName)) awaited.Change(modelName, StateToCome(modelName), type);
    }

    /// <summary>Brings a part into the state of an index; states that the user can't give are passed over.</summary>
    public void ApplyModel(string modelName, int stateIndex)
    {
        switch (stateIndex)
        {
            case StateLists.Hidden:
                ApplyModel(modelName, ModelOperaType.Hide);
                break;
            case StateLists.Faded:
                ApplyModel(modelName, ModelOperaType.Transparent);
                break;
            case StateLists.Lit:
                ApplyModel(modelName, ModelOperaType.Highlight);
                break;
            case StateLists.Shown:
                ApplyModel(modelName, ModelOperaType.Display);
                break;
        }
    }

    public void ApplyModels(IEnumerable<string> modelNames, ModelOperaType type)
    {
        using var changes = PartBatch.Begin();
        foreach (var name in modelNames) ApplyModel(name, type);
    }

    public void ApplyModels(IEnumerable<string> modelNames, Action<Model> action)
    {
        using var changes = PartBatch.Begin();
        foreach (var model in Loaded(modelNames)) action(model);
    }

    public void SetModelVisible(string name, bool visible) => ApplyModel(name, visible ? ModelOperaType.Display : ModelOperaType.Hide);

    public void SetModelsVisible(IEnumerable<string> names, bool visible) =>
        ApplyModels(names, visible ? ModelOperaType.Display : ModelOperaType.Hide);

    public void SetModelSelected(string name, bool selected) =>
        ApplyModel(name, selected ? ModelOperaType.Highlight : ModelOperaType.CancelHighlight);

    public void SetModelsSelected(IEnumerable<string> names, bool selected) =>
        ApplyModels(names, selected ? ModelOperaType.Highlight : ModelOperaType.CancelHighlight);

    [Offered]
    public void SetModelTrans(string name, bool translucent) =>
        ApplyModel(name, translucent ? ModelOperaType.Transparent : ModelOperaType.CancelTansparent);

    public void SetModelsTrans(IEnumerable<string> names, bool translucent) =>
        ApplyModels(names, translucent ? ModelOperaType.Transparent : ModelOperaType.CancelTansparent);

    public void SetModelCusorOver(string name, bool isOver) => ApplyModel(name, isOver ? ModelOperaType.OverCursor : ModelOperaType.CancelOverCursor);

    [Offered]
    public void SetModelDye(string name, string suffix) => ApplyModel(name, FindDye(suffix));

    public void SetModelsDye(IEnumerable<string> names, string suffix) => ApplyModels(names, FindDye(suffix));

    public void HideAllModels() => ApplyModels(CurrentModelData.Keys, ModelOperaType.Hide);

    /// <summary>Puts a cut copy in the place of a part.</summary>
    public void ReplaceCurrentModelData(string modelName, Model model)
    {
        if (!CurrentModelData.TryGetValue(modelName, out var replaced)) return;
        // Alone, and while its group still knows it: the other members stay as they are.
        replaced.HideAlone();
        CurrentModelData[modelName] = model;
    }

    public List<string> GetDisplayModelList() => [.. CurrentModelData.Where(part => part.Value.isActive).Select(part => part.Key)];

    /// <summary>Whether the part is see-through, selected or not, or will be when it comes.</summary>
    public bool GetModelIsTransprent(string name) =>
        CurrentModelData.TryGetValue(name, out var model) ? model.currentTransType == ModelTransType.Transparent : IsAwaited(name) && StateLists.IsFaded(StateToCome(name));

    [Offered]
    public int GetModelStateIndex(string name) => CurrentModelData.TryGetValue(name, out var model) ? model.current_state_index : 0;

    /// <summary>Whether the view lists the part, loaded or not.</summary>
    public bool IsBelongInModelView(string name) => _CurrentModelData.ContainsKey(name);

    public virtual bool IsCutModel(string name) => false;

    /// <summary>Whether a cut has left nothing of the part.</summary>
    public virtual bool IsCutAway(string name) => false;

    /// <summary>The parts that belong together with a part; it alone when it has no group.</summary>
    public List<Model> RelationModelChoose(Model model) => model.isIndependent ? [model] : [.. Loaded(GroupOf(model))];

    /// <summary>The other members of the groups that some parts belong to.</summary>
    public List<string> GetOtherSoloModels(IReadOnlyCollection<string> modelNames)
    {
        var known = modelNames.ToHashSet();
        return [.. Loaded(modelNames).Where(model => !model.isIndependent).SelectMany(GroupOf).Where(known.Add)];
    }

    /// <summary>The list with the other members of the groups that its parts belong to.</summary>
    public string AppedWithOtherSoloModels(string modelNames) =>
        string.Concat(GetOtherSoloModels(modelNames.Split(',')).Select(name => "," + name).Prepend(modelNames));

    /// <summary>Whether the parts are one thing for the user: one part, or parts of one group.</summary>
    public bool isOneSingleModel(List<string> modelNames)
    {
        string? group = null;
        foreach (var model in Loaded(modelNames))
        {
            if (model.isIndependent && modelNames.Count > 1) return false;
            if (model.isIndependent) continue;
            if (group is not null && group != model.parentModelName) return false;
            group = model.parentModelName;
        }

        return true;
    }

    public virtual List<string> RemoveModelsNotInModelView(List<string> modelNames) => [.. modelNames.Where(CurrentModelData.ContainsKey)];

    public List<string> FindHideModels(List<string> modelNames) =>
        [.. modelNames.Where(name => CurrentModelData.TryGetValue(name, out var model) && !model.isActive)];

    /// <summary>The name without what this view puts before or into the names of its parts.</summary>
    public string GetModelNameNoPrefix(string keyName) =>
        vevaNoun.camParentRot.Contains("(0.0, 0.0, 0.0)", StringComparison.Ordinal)
            ? keyName
            : vevaNoun.camParentRot.Split(',', StringSplitOptions.RemoveEmptyEntries).Aggregate(keyName, (name, piece) => name.Replace(piece, ""));

    /// <summary>Loads the sets of those parts that aren't there yet before all others.</summary>
    public void PriorityAssetLoad(List<string> modelNames, Action? loaded)
    {
        if (modelNames.FindAll(IsAwaited) is not { Count: > 0 } missing)
        {
            loaded?.Invoke();
            return;
        }

        List<string> own = [.. GetEmergencyAsset().Concat(GetNormalAsset()).Select(item => item.assetName)];
        SceneManagement.instance.Loader.PriorityLoadAssets(this, [.. missing.SelectMany(SetsOf).Distinct()], loaded);

        // A region may come as one set of its own, of which the table of parts doesn't know.
        List<string> SetsOf(string name) => FindAssets([name]).FindAll(own.Contains) is { Count: > 0 } known ? known : own;
    }

    private static string[] GroupOf(Model model) =>
        VevaSubmodeParentDefined.GetInstance(true).GetChildModelListByParentName(model.parentModelName ?? "");

    private static ModelOperaType FindDye(string suffix) => suffix switch
    {
        "JK" => ModelOperaType.DyeJk,
        "YD" => ModelOperaType.DyeYd,
        "WD" => ModelOperaType.DyeWd,
        "XT" => ModelOperaType.DyeXt,
        "YC" => ModelOperaType.DyeYc,
        "SD" => ModelOperaType.DyeSd,
        _ => ModelOperaType.Normal,
    };

    private IEnumerable<Model> Loaded(IEnumerable<string> modelNames)
    {
        foreach (var name in modelNames)
            if (CurrentModelData.TryGetValue(name, out var model)) yield return model;
    }
}
