using System.Numerics;
using Newtonsoft.Json.Linq;
using Osmer.Viewer.Models;

namespace Osmer.Viewer.Scene;

/// <summary>A body whose parts can be selected, shown, hidden and asked about one by one; the base of nearly every feature's view.</summary>
public partial class AnatomyModelView : BaseModelView, IPartsView
{
    private bool isEmptyTold, asksAgain;
    private StateLists? stateLists;

    /// <summary>The view of this number.</summary>
    public AnatomyModelView(
        BaseOsmerScene scene, string noun, FunctionID id, Vector3 location, int x, int y, int width, int height,
        List<string>? additionalEmergencyList = null, List<string>? additionalHideModelList = null)
        : base(scene, noun, id, x, y, width, height, additionalEmergencyList, additionalHideModelList)
    {
        SelectManager = SetUp(location);
        ReadParts();
    }

    /// <summary>The view as a bookmark shows it.</summary>
    public AnatomyModelView(
        BaseOsmerScene scene, MarkerEntity bookmark, FunctionID id, Vector3 location, PPTRkeyMode PPTRkeyMode, int x, int y, int width, int height)
        : base(scene, bookmark, id, x, y, width, height)
    {
        SelectManager = SetUp(location);
        if (ReadParts()) ReadBookmark(bookmark, PPTRkeyMode);
    }

    /// <summary>The view that the scene itself was opened for.</summary>
    public AnatomyModelView(BaseOsmerScene scene, FunctionID id, Vector3 location, int x, int y, int width, int height)
        : base(scene, id, x, y, width, height)
    {
        SelectManager = SetUp(location);
        ReadParts();
    }

    /// <summary>Some parts of another view.</summary>
    public AnatomyModelView(
        BaseOsmerScene scene, Vector3 location, BaseModelView parent, bool usingSecondLoad, List<string> submodellist, string sceneType,
        FunctionID id, int x, int y, int width, int height)
        : base(scene, parent, usingSecondLoad, submodellist, sceneType, id, x, y, width, height)
    {
        SelectManager = SetUp(location);
        ReadParts();
    }

    /// <summary>Some parts, of another view or of none, that are loaded anew and begin in the states that are given with them.</summary>
    /// <param name="submodellist">Names, or names with their states: "a:-1,b:0".</param>
    public AnatomyModelView(
        BaseOsmerScene scene, Vector3 location, BaseModelView? parent, string submodellist, string sceneType,
        FunctionID id, int x, int y, int width, int height)
        : base(scene, parent, submodellist, sceneType, id, x, y, width, height)
    {
        SelectManager = SetUp(location);
        vevaNoun.camera_params = parent?.GetCameraParam() ?? "";
        vevaNoun.secondLoad = string.Join(',', FindAssets(StateLists.GetModelListFromStateList(vevaNoun.submodelList)));
        CreateLoadQueue();
        ReadStateList();
    }

    /// <summary>Where the body stands in the scene.</summary>
    public Vector3 ScrrenLocation { get; private set; }

    public ModelSelectManager SelectManager { get; }

    public StateLists StateLists => stateLists ??= new(this);

    /// <summary>The step that the selection is at.</summary>
    public OsmerSelectInformation LastSelection { get; private set; } = OsmerSelectInformation.Nothing;

    public NoModelTipState NoModelTipState { get; set; }

    /// <summary>A tap may select parts of the body; in views of acupoints it doesn't by itself.</summary>
    public virtual bool TakesPartsByTap => true;

    /// <summary>The body has taken its size, and nothing of it moves by itself for a moment.</summary>
    public virtual bool IsAtRest => true;

    /// <summary>Takes over the parts of a set that has just loaded; those that the view doesn't list stay hidden.</summary>
    public override void ShowModelbyAsset(Entity asset)
    {
        if (asset.Get<BlueformData>() is not { models.Length: > 0 } set)
        {
            osmer_log.error_log(asset.Name);
            return;
        }

        var present = set.models.Where(model => !model.IsGone()).ToList();
        var prefix = AnimationFlag && present.Count > 0 ? FindPreFixString(present[0].Entity.Name) : "";
        var taken = new List<Model>();
        using var changes = PartBatch.Begin();
        foreach (var model in present)
        {
            var name = model.Entity.Name;
            model.Entity.Layer = ModelLayer;
            if (!_CurrentModelData.ContainsKey(name)) model.BecomeHide();
            else if (Register(name, model, prefix)) taken.Add(model);
        }

        ShowFirst(taken);
    }

    /// <summary>Takes copies of the parts that the parent view has loaded.</summary>
    [Offered]
    public void InstObjctsFromParentModelView()
    {
        if (!IsLoadInheritModel || InheritParent is null || ModelOperatorHandle is null) return;
        var taken = new List<Model>();
        using var changes = PartBatch.Begin();
        foreach (var name in _CurrentModelData.Keys)
        {
            if (!InheritParent.CurrentModelData.TryGetValue(name, out var original)) continue;
            if (CurrentModelData.ContainsKey(name))
            {
                osmer_log.error_log(name + "  在submodellist中重复了！");
                continue;
            }

            var copy = original.Entity.Clone(ModelOperatorHandle.modelParent);
            copy.Name = name;
            if (copy.Get<Model>() is { } model && Register(name, model, "")) taken.Add(model);
        }

        ShowFirst(taken);
    }

    public override void PostLoadProcess()
    {
        base.PostLoadProcess();
        ResetDisplay();
        ResetCamera();
        if (allmark is not null) RefreshRightMenu();
    }

    public override void ResetDisplay()
    {
        using var changes = PartBatch.Begin();
        base.ResetDisplay();
    }

    public override void Reset()
    {
        awaited.Forget();
        // A view without a camera of its own comes back too.
        if (vevaNoun.camera_params.Length == 0 && ModelOperatorHandle?.newEntita.Transform is { } body)
        {
            body.SetLocalPose(ScrrenLocation, Quaternion.Identity, Vector3.One);
            TellRotation(body);
        }
        base.Reset();
        LastSelection = OsmerSelectInformation.Nothing;
        SelectManager.Reset();

        // Once the rings have gone back to the row's levels, which are not those of a mark.
        if (allmark is not null) Scene.SceneRoot.World.MainThread.Post(() => RefreshRightMenu());
        UpdateDisplayModelsListInformation();
    }

    public override void Open()
    {
        base.Open();
        if (isEmptyTold) Interface.ShowNoModelImage(true);
    }

    public override void Close()
    {
        base.Close();
        if (isEmptyTold) Interface.ShowNoModelImage(false);
    }

    public override void Exit()
    {
        // What takes its place may be empty too.
        if (isEmptyTold && (FrontView.Current?.Anatomy is not { isEmptyTold: true } front || front == this)) Interface.ShowNoModelImage(false);
        base.Exit();
    }

    protected static List<string> FindAssets(IEnumerable<string> parts) => VevaBlueformDefined.GetInstance().GetBlueformNamesByModelNames(parts);

    private bool Register(string name, Model model, string prefix)
    {
        if (!CurrentModelData.TryAdd(name, model)) return false;
        homes[name] = model.Transform.LocalPosition;
        model.state_index = _CurrentModelData[name];
        model.UsualState = hiddenByBookmark.GetValueOrDefault(name, model.state_index);
        model.CurrentModelView = this;
        model.SetForAnimationModelView(AnimationFlag);
        var isShort = prefix.Length > 0 && name.StartsWith(prefix, StringComparison.Ordinal);
        var known = isShort ? name[prefix.Length..] : name;
        var parts = SubmodelDefined.GetInstance();
        model.isIndependent = !parts.GetInDependentBoolByModelName(known);
        if (model.isIndependent) return true;
        model.parentModelName = parts.GetParentNameByModelName(known);
        if (isShort) (model.isPrefix, model.prefix) = (true, prefix);
        return true;
    }

    /// <summary>A part of a group shows and hides the whole group: those come when all are known, and the last one decides.</summary>
    private void ShowFirst(List<Model> parts)
    {
        foreach (var model in parts.OrderBy(model => !model.isIndependent))
        {
            if (AnimationFlag) model.BecomeHide();
            else model.resetState(awaited.StateOf(model.Entity.Name) ?? model.state_index);
        }
        foreach (var model in parts)
            if (awaited.WayOf(model.Entity.Name) is { } way) PullAside(model.Entity.Name, way);
    }

    private ModelSelectManager SetUp(Vector3 location)
    {
        ScrrenLocation = location;
        ModelOperatorHandle = new ModelOperatorHandle(Scene, location);
        return new ModelSelectManager(this);
    }

    /// <summary>Reads which parts the view has from its row; false when it has none.</summary>
    private bool ReadParts()
    {
        if (vevaNoun.submodelList.Length == 0) return false;
        if (Json.ParseObject(vevaNoun.submodelList) is not { } parts)
        {
            EngineLog.Error($"The list of parts of view '{Noun}' is no JSON object.");
            return false;
        }

        foreach (var (name, state) in parts)
            if (state is { Type: JTokenType.Integer }) _CurrentModelData[name] = (int)state;
        EngineLog.Write($"currentModelData------------------:{_CurrentModelData.Count}");
        return true;
    }

    private void ReadStateList()
    {
        foreach (var (name, state) in StateLists.Read(vevaNoun.submodelList))
            _CurrentModelData.TryAdd(name, state == StateLists.Lit ? StateLists.Shown : state);
        EngineLog.Write($"currentModelData------------------:{_CurrentModelData.Count}");
    }
}
