using System.Numerics;
using Osmer.Viewer.Models;

namespace Osmer.Viewer.Scene;

/// <summary>An anatomy view whose parts can be cut; meanwhile whole models stand in for the structures of several parts.</summary>
public class FullAnatomyModelView : AnatomyModelView
{
    /// <summary>Each whole model with the parts that it stands for.</summary>
    private readonly OrderedDictionary<string, string[]> wholes = SpecialCutModels.Table();
    private readonly HashSet<string> CanCutedModelsList = [];

    /// <summary>What is set aside: the whole models, and the parts while they are replaced.</summary>
    private readonly Dictionary<string, Model> SpecialCurrentModelData = [];
    private readonly PPTRkeyMode _pptRkeyMode;

    /// <summary>What cuts have left of the other view's parts.</summary>
    private readonly List<PieceShape> inherited = [];

    public FullAnatomyModelView(BaseOsmerScene scene, string noun, FunctionID id, Vector3 location, int x, int y, int width, int height)
        : base(scene, noun, id, location, x, y, width, height) => AddWholeModels();

    public FullAnatomyModelView(BaseOsmerScene scene, MarkerEntity bookmark, FunctionID id, Vector3 location, PPTRkeyMode mode, int x, int y, int width, int height)
        : base(scene, bookmark, id, location, mode, x, y, width, height)
    {
        _pptRkeyMode = mode;
        AddWholeModels();
    }

    /// <summary>Some parts of another view; nothing cuts there, so it loads only the whole models that its list names.</summary>
    public FullAnatomyModelView(BaseOsmerScene scene, Vector3 location, AnatomyModelView? parent, string submodellist, string sceneType)
        : base(scene, location, parent, submodellist, sceneType, FunctionID.ModelView_Anatomy, 0, 0, 0, 0) =>
        inherited = (parent as FullAnatomyModelView)?.CutModelManager.Shapes ?? [];

    public CutModelManager CutModelManager => field ??= new CutModelManager(this);

    public bool IsCutting { get; private set; }

    /// <summary>A reset leaves the pieces, for they are what the view was opened to show.</summary>
    protected virtual bool KeepsCuts => IsInheritModelView;

    public override void ShowModelbyAsset(Entity asset)
    {
        base.ShowModelbyAsset(asset);
        foreach (var whole in wholes.Keys.Where(whole => _CurrentModelData.GetValueOrDefault(whole) == StateLists.Hidden))
            if (!SpecialCurrentModelData.ContainsKey(whole) && CurrentModelData.Remove(whole, out var model)) SpecialCurrentModelData[whole] = model;
    }

    public override void LoadAssetAfter(Entity asset)
    {
        base.LoadAssetAfter(asset);
        if (SpecialCutModels.CuttableAssets.Contains(asset.Name.Replace("(Clone)", ""))) CanCutedModelsList.UnionWith(asset.Get<BlueformData>()?.name ?? []);
    }

    public override void PostLoadProcess()
    {
        // The body is fitted into its room as it will be seen.
        TakePieces(inherited);
        base.PostLoadProcess();
        RestorePieces();
        UpdateDisplayModelsListInformation();
        if (currentShowMarker is not null) RefreshRightMenu();
    }

    public override void Exit()
    {
        CutModelManager.Clear();
        base.Exit();
    }

    public override void Reset()
    {
        if (KeepsCuts)
        {
            base.Reset();
            return;
        }

        if (BookMark is { } bookmark && SceneTable.Find(Scene.SceneType) is { } recipe)
        {
            var anew = new ViewScene(recipe, bookmark, _pptRkeyMode) { IsAfterReset = true };
            anew.SceneBuild();
            SceneManagement.instance.AddScene(anew, AddScentType.ReplaceCurrent);
            ViewSwitch.Current.currentOsmerScene = anew;
            return;
        }

        CutModelManager.Clear();
        ReplaceModelForExitCuting();
        base.Reset();
    }

    public override void ReceiveMessage(FunctionID source, SceneMessageCMD cmd, object? para)
    {
        if (cmd == SceneMessageCMD.UpdateModelDisplayInformation) NoticeIsCanCut();
        base.ReceiveMessage(source, cmd, para);
    }

    /// <summary>Menus know only the parts; what they do to one reaches the whole that stands for it.</summary>
    public override void ApplyModel(string modelName, ModelOperaType type) => base.ApplyModel(StandInFor(modelName), type);

    /// <summary>What a cut has taken away isn't there either.</summary>
    public override List<string> RemoveModelsNotInModelView(List<string> modelNames) =>
        base.RemoveModelsNotInModelView([.. modelNames.Select(StandInFor).Distinct().Where(name => !IsCutAway(name))]);

    /// <summary>What is set aside has come long ago.</summary>
    public override bool IsAwaited(string name) => base.IsAwaited(name) && !SpecialCurrentModelData.ContainsKey(name);

    public override bool IsShown(string name) => base.IsShown(StandInFor(name));

    public override Model? GetModelByName(string modelname) => base.GetModelByName(StandInFor(modelname));

    public override void RefreshRightMenu(IEnumerable<string>? alsoShown = null) =>
        base.RefreshRightMenu([.. alsoShown ?? [], .. wholes.Where(row => CurrentModelData.GetValueOrDefault(row.Key) is { isActive: true }).SelectMany(row => row.Value)]);

    public override bool IsCutModel(string name) => CutModelManager.CutModelDic.ContainsKey(name);

    public override bool IsCutAway(string name) => GetCutModel(StandInFor(name)) is { Shape.Solid: null };

    public CutModel? GetCutModel(string modelName) => CutModelManager.CutModelDic.GetValueOrDefault(modelName)?.GetCurrent();

    public bool isSpecialModel(string modelName) => wholes.ContainsKey(modelName);

    [Offered]
    public bool isSpecialCutModel(string modelName) => isSpecialModel(modelName);

    [Offered]
    public bool IsRelationToSpecialModel(string modelName) => wholes.Values.Any(members => members.Contains(modelName));

    /// <summary>The view no longer lists the parts that a whole model, or the holder of its piece, stands for.</summary>
    [Offered]
    public void Repair_CurrentModelData(string cutModelName)
    {
        foreach (var member in GetSpecialModelChildren(CutModel.PartOf(cutModelName))) _CurrentModelData.Remove(member);
    }

    /// <summary>Puts each whole model that has been cut at the end of a list, in place of its parts.</summary>
    public void ReplaceSpecialModelInCutMode(List<string> modelList)
    {
        foreach (var (whole, members) in wholes)
            if (IsCutModel(whole) && modelList.RemoveAll(members.Contains) > 0) modelList.Add(whole);
    }

    public List<string> GetSpecialModelChildren(string modelName) => [.. wholes.GetValueOrDefault(modelName) ?? []];

    /// <summary>A list of names with the parts of each whole model, at its end, in place of that.</summary>
    public string ReplaceSpecialModelList(string list)
    {
        var names = list.Split(',');
        return string.Join(',', names.Where(name => !isSpecialModel(name)).Concat(wholes.Keys.Where(names.Contains).SelectMany(GetSpecialModelChildren)));
    }

    public bool GetIsCanCut() => CurrentDisplayModelList.Count > 0 && CurrentDisplayModelList.TrueForAll(CanCutedModelsList.Contains);

    public void NoticeIsCanCut() => SendMessageInModelView(Id, FunctionID.All_Exclude_Myself, SceneMessageCMD.IsCanCut, GetIsCanCut());

    /// <summary>Puts each whole model in the place of its parts, looking as the first of them did.</summary>
    public void ReplaceModelForEnterCuting()
    {
        IsCutting = true;
        foreach (var (whole, members) in wholes)
        {
            List<string> present = [.. members.Where(CurrentModelData.ContainsKey)];
            if (present.Count == 0 || !SpecialCurrentModelData.TryGetValue(whole, out var model)) continue;
            var look = PartAppearance.Of(CurrentModelData[present[0]]);
            foreach (var member in present) SetAside(member);
            CurrentModelData[whole] = model;
            look.GiveTo(model);
        }
    }

    /// <summary>Brings the parts back, except where their whole has been cut.</summary>
    public void ReplaceModelForExitCuting()
    {
        IsCutting = false;
        foreach (var (whole, members) in wholes)
        {
            if (GetCutModel(whole) is not null || !CurrentModelData.TryGetValue(whole, out var model)) continue;
            var look = PartAppearance.Of(model) with { IsLit = false };
            SetAside(whole);
            List<string> aside = [.. members.Where(SpecialCurrentModelData.ContainsKey)];
            foreach (var member in aside) CurrentModelData[member] = SpecialCurrentModelData[member];
            foreach (var member in aside) look.GiveTo(CurrentModelData[member]);
        }
    }

    /// <summary>Shows these pieces of its parts and no others.</summary>
    public void ShowPieces(IReadOnlyList<PieceShape> shapes)
    {
        if (CutModelManager.Shapes.SequenceEqual(shapes)) return;
        var wasCutting = IsCutting;
        ReplaceModelForEnterCuting();
        CutModelManager.Clear();
        TakePieces(shapes);
        if (!wasCutting) ReplaceModelForExitCuting();
        UpdateDisplayModelsListInformation();
    }

    /// <summary>Puts pieces in the places of those of their parts that are there.</summary>
    protected void TakePieces(IReadOnlyList<PieceShape> shapes)
    {
        using var changes = PartBatch.Begin();
        foreach (var shape in shapes)
            if (CurrentModelData.ContainsKey(shape.ModelName)) CutModelManager.Add(new CutModel(this, shape));
    }

    /// <summary>A part that is set aside is written as its whole is shown, else it would come back hidden.</summary>
    protected override modelState Describe(string name) =>
        StandInFor(name) is var whole && whole != name ? new modelState { N = name, T = base.Describe(whole).T } : base.Describe(name);

    private void RestorePieces()
    {
        if (emergencyAssetList.FindAll(item => item.type == "fbx") is not { Count: > 0 } files) return;
        ReplaceModelForEnterCuting();
        // A whole model that has gone is noted at its parts.
        TakePieces([.. EarlierPieces.Fit(StoredPieces.Read(files, allmark), allmark, this).Select(piece => piece with { ModelName = StandInFor(piece.ModelName) }).DistinctBy(piece => piece.ModelName)]);
        ReplaceModelForExitCuting();
    }

    private string StandInFor(string name) =>
        CurrentModelData.ContainsKey(name) ? name : wholes.FirstOrDefault(row => row.Value.Contains(name) && CurrentModelData.ContainsKey(row.Key)).Key ?? name;

    private void SetAside(string name)
    {
        var model = SpecialCurrentModelData[name] = CurrentModelData[name];
        model.BecomeSingleHide();
        CurrentModelData.Remove(name);
    }

    /// <summary>Only those are loaded that the content has and whose parts the view lists.</summary>
    private void AddWholeModels()
    {
        List<string> needed = [.. wholes.Where(row => row.Value.Any(IsBelongInModelView)).Select(row => row.Key)];
        foreach (var asset in SpecialCutModels.LoadedAssets.Intersect(FindAssets(needed)))
        {
            AddBlueformToLoadList(true, asset, false);
            foreach (var whole in needed) _CurrentModelData[whole] = StateLists.Hidden;
        }
    }
}
