using System.Numerics;
using Newtonsoft.Json.Linq;
using Osmer.Viewer.Data;
using Osmer.Viewer.Models;

namespace Osmer.Viewer.Scene;

/// <summary>A body whose parts can be shown, hidden and asked about one by one; the base of nearly every feature's view.</summary>
public partial class AnatomyModelView : BaseModelView
{
    /// <summary>The view of this number.</summary>
    public AnatomyModelView(
        BaseOsmerScene scene, string noun, FunctionID id, Vector3 location, int x, int y, int width, int height,
        List<string>? additionalEmergencyList = null, List<string>? additionalHideModelList = null)
        : base(scene, noun, id, x, y, width, height, additionalEmergencyList, additionalHideModelList) => SetUp(location);

    /// <summary>The view that the scene itself was opened for.</summary>
    public AnatomyModelView(BaseOsmerScene scene, FunctionID id, Vector3 location, int x, int y, int width, int height)
        : base(scene, id, x, y, width, height) => SetUp(location);

    /// <summary>Where the body stands in the scene.</summary>
    public Vector3 ScrrenLocation { get; private set; }

    /// <summary>Takes over the parts of a set that has just loaded; those that the view doesn't list stay hidden.</summary>
    public override void ShowModelbyAsset(Entity asset)
    {
        if (asset.Get<BlueformData>() is not { models.Length: > 0 } set)
        {
            osmer_log.error_log(asset.Name);
            return;
        }

        var prefix = AnimationFlag ? FindPreFixString(set.models[0].Entity.Name) : "";
        var grouped = new List<Model>();
        using var changes = PartBatch.Begin();
        foreach (var model in set.models)
        {
            var name = model.Entity.Name;
            model.Entity.Layer = ModelLayer;
            if (!_CurrentModelData.TryGetValue(name, out var state))
            {
                model.BecomeHide();
                continue;
            }

            if (!CurrentModelData.TryAdd(name, model)) continue;
            model.state_index = state;
            model.CurrentModelView = this;
            model.SetForAnimationModelView(AnimationFlag);
            FindGroup(model, name, prefix);
            if (model.isIndependent) ShowFirst(model);
            else grouped.Add(model);
        }

        // A part of a group shows and hides the whole group, so all of them must be known before.
        foreach (var model in grouped) ShowFirst(model);
    }

    public override void PostLoadProcess()
    {
        base.PostLoadProcess();
        ResetDisplay();
        ResetCamera();
    }

    public override void ResetDisplay()
    {
        using var changes = PartBatch.Begin();
        base.ResetDisplay();
    }

    public override void ResetCamera()
    {
        base.ResetCamera();
        if (vevaNoun.camera_params.Length > 0) ChangeCamera(vevaNoun.camera_params);
    }

    private static void FindGroup(Model model, string name, string prefix)
    {
        var isShort = prefix.Length > 0 && name.StartsWith(prefix, StringComparison.Ordinal);
        var known = isShort ? name[prefix.Length..] : name;
        var parts = SubmodelDefined.GetInstance();
        model.isIndependent = !parts.GetInDependentBoolByModelName(known);
        if (model.isIndependent) return;
        model.parentModelName = parts.GetParentNameByModelName(known);
        if (isShort) (model.isPrefix, model.prefix) = (true, prefix);
    }

    private void SetUp(Vector3 location)
    {
        ScrrenLocation = location;
        ModelOperatorHandle = new ModelOperatorHandle(Scene, location);
        if (vevaNoun.submodelList.Length == 0) return;
        ReadParts(vevaNoun.submodelList);
        EngineLog.Write($"currentModelData------------------:{_CurrentModelData.Count}");
    }

    private void ReadParts(string list)
    {
        if (Json.ParseObject(list) is not { } parts)
        {
            EngineLog.Error($"The list of parts of view '{Noun}' is no JSON object.");
            return;
        }

        foreach (var (name, state) in parts)
            if (state is { Type: JTokenType.Integer }) _CurrentModelData[name] = (int)state;
    }

    private void ShowFirst(Model model)
    {
        if (AnimationFlag) model.BecomeHide();
        else model.resetState();
    }
}
