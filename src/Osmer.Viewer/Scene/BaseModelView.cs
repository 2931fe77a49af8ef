using Osmer.Viewer.Models;

namespace Osmer.Viewer.Scene;

/// <summary>One set of models inside a scene, described by a view row, with the functions that work on it.</summary>
public abstract partial class BaseModelView : CommandReceiver, IModelViewWindow
{
    private static int CountNo;
    private readonly Dictionary<string, ModelStateDefine> SavedModelStates = [];

    /// <summary>The view of this number, with extra assets and with extra models that begin hidden.</summary>
    protected BaseModelView(
        BaseOsmerScene scene, string noun, FunctionID id, int x, int y, int width, int height,
        List<string>? additionalEmergencyList = null, List<string>? additionalHideModelList = null) : this(scene, id, FindRow(noun), noun)
    {
        _additionalEmergencyList = additionalEmergencyList ?? [];
        _additionalHideModelList = additionalHideModelList ?? [];
        vevaNoun.submodelList = DueAdditionalModelsToSubmodelList(vevaNoun.submodelList);
        CreateLoadQueue();
        SetWindows(x, y, width, height);
    }

    /// <summary>The view of a bookmark, which says itself what is to be loaded.</summary>
    protected BaseModelView(BaseOsmerScene scene, MarkerEntity bookmark, FunctionID id, int x, int y, int width, int height)
        : this(scene, id, FindRow(bookmark.nounNo ?? ""), bookmark.nounNo ?? "")
    {
        BookMark = bookmark;
        SetWindows(x, y, width, height);
    }

    /// <summary>The view that the scene itself was opened for.</summary>
    protected BaseModelView(BaseOsmerScene scene, FunctionID id, int x, int y, int width, int height)
        : this(scene, id, scene.tempNoun ?? EmptyRow(scene.SceneNoun), scene.SceneNoun)
    {
        CreateLoadQueue();
        SetWindows(x, y, width, height);
    }

    /// <summary>Some models of another view; they can be loaded anew for this one.</summary>
    protected BaseModelView(
        BaseOsmerScene scene, BaseModelView parent, bool usingSecondLoad, List<string> submodellist, string scentType,
        FunctionID id, int x, int y, int width, int height) : this(scene, id, FindRow(parent.Noun), parent.Noun)
    {
        IsInheritModelView = true;
        IsLoadInheritModel = usingSecondLoad;
        InheritParent = parent;
        vevaNoun.submodelList = "{" + string.Join(',', submodellist.Select(name => $"\"{name}\":-1")) + "}";
        vevaNoun.sceneType = scentType;
        if (usingSecondLoad) CreateLoadQueue();
        SetWindows(x, y, width, height);
    }

    /// <summary>Some models that are there already, of another view or of none; it listens on the whole screen.</summary>
    protected BaseModelView(
        BaseOsmerScene scene, BaseModelView? parent, string submodellist, string scentType, FunctionID id, int x, int y, int width, int height)
        : this(scene, id, parent is null ? new veva_noun() : FindRow(parent.Noun), (parent?.Noun ?? scene.SceneNoun) + "_Inherit")
    {
        IsInheritModelView = true;
        InheritParent = parent;
        vevaNoun.secondLoad = "";
        vevaNoun.submodelList = submodellist.Contains(':')
            ? submodellist
            : string.Join(',', submodellist.Split(',').Select(name => name + ":-1"));
        vevaNoun.sceneType = scentType;
    }

    private BaseModelView(BaseOsmerScene scene, FunctionID id, veva_noun row, string noun)
    {
        IndexNo = CountNo++;
        Scene = scene;
        Id = id;
        vevaNoun = row;
        Noun = noun;
        scene.AddModelView(this);
    }

    public int IndexNo { get; }

    public FunctionID Id { get; }

    public BaseOsmerScene Scene { get; }

    public string Noun { get; }

    /// <summary>The view's row; unless it is the scene's, the view may change it.</summary>
    public veva_noun vevaNoun { get; }

    public ModelViewState State { get; private set; }

    public bool AssetLoadedFlag { get; private set; }

    public bool IsInheritModelView { get; }

    /// <summary>Inherits from another view, but loads its own models.</summary>
    public bool IsLoadInheritModel { get; }

    public BaseModelView? InheritParent { get; }

    /// <summary>What leads out of a region ends where its picture does. Parts that another view hands over are shown whole.</summary>
    public virtual bool EndsWithRegion => InheritParent is null;

    public bool AnimationFlag { get; protected set; }

    public bool IsBookMark => BookMark is not null;

    public MarkerEntity? BookMark { get; }

    public List<BaseModelFunction> Functions { get; } = [];

    /// <summary>The objects of the view in the world; those who make the models make it too.</summary>
    public ModelOperatorHandle? ModelOperatorHandle { get; protected set; }

    /// <summary>The view's current models by name.</summary>
    public Dictionary<string, Model> CurrentModelData { get; } = [];

    public List<string> CurrentDisplayModelList { get; private set; } = [];

    /// <summary>The display value of each model, kept by the views that need it.</summary>
    protected Dictionary<string, int> _CurrentModelData { get; } = [];

    protected List<string> _cutAsset { get; } = [];

    [Offered]
    public List<BaseModelFunction> GetModelFUnctionList() => Functions;

    [Offered]
    public BaseOsmerScene GetScene() => Scene;

    [Offered]
    public FunctionID GetFunctionId() => Id;

    [Offered]
    public int GetIndexNo() => IndexNo;

    [Offered]
    public string GetNoun() => Noun;

    /// <summary>In the language of now, not of when the view was opened.</summary>
    public string GetNounName() => SceneManagement.instance.GetNounDBData(vevaNoun.nounNo)?.nounName ?? vevaNoun.nounName;

    [Offered]
    public veva_noun GetVevaNoun() => vevaNoun;

    public Dictionary<string, Model> GetCurrentModelData() => CurrentModelData;

    [Offered]
    public bool IsNeedLoadInheritModel() => IsLoadInheritModel;

    public object? GetPreScenePara(string paraName) => Scene.GetPreScenePara(paraName);

    /// <summary>Names the cut models of the bookmark, or is empty.</summary>
    [Offered]
    public string GetCutTimeStamp() => BookMark?.markerCuts?.timeStamp ?? "";

    public virtual Model? GetModelByName(string modelname) => CurrentModelData.GetValueOrDefault(modelname);

    public virtual void Init()
    {
    }

    /// <summary>The first assets are in, others still load.</summary>
    public virtual void HalfPostProcess()
    {
    }

    /// <summary>The assets are in: the models take their first look and the camera its place.</summary>
    public virtual void PostLoadProcess()
    {
    }

    /// <summary>The view takes commands from now on; those that came earlier follow.</summary>
    protected virtual void BeginRun()
    {
    }

    public virtual void ResetCamera()
    {
    }

    [Offered]
    public virtual void InstantiateModelByAsset(Entity model)
    {
    }

    /// <summary>Takes over a set of models that has just loaded.</summary>
    public virtual void ShowModelbyAsset(Entity asset)
    {
    }

    public virtual void LoadAssetAfter(Entity asset)
    {
    }

    public void AddModelFunction(BaseModelFunction fun)
    {
        if (!Functions.Contains(fun)) Functions.Add(fun);
    }

    [Offered]
    public void EnableFunction(FunctionID id) => Functions.Find(function => function.Id == id)?.Enable();

    [Offered]
    public void DisableFunction(FunctionID id) => Functions.Find(function => function.Id == id)?.Disable();

    /// <summary>Shows the view and opens its functions; before it has its objects, nothing happens.</summary>
    public virtual void Open()
    {
        if (ModelOperatorHandle is null) return;
        ModelOperatorHandle.newEntita.SetActive(true);
        if (SpecialCameraRect is not { Width: 0, Height: 0 } && ViewCamera is null) CreateSpecialCamera(SpecialCameraRect);
        ViewCamera?.Entity.SetActive(true);
        Guard.Each(Functions, function => function.Open(), nameof(Open));
    }

    public virtual void Close()
    {
        ModelOperatorHandle?.newEntita.SetActive(false);
        ViewCamera?.Entity.SetActive(false);
        Guard.Each(Functions, function => function.Close(), nameof(Close));
    }

    public virtual void Exit()
    {
        Guard.Each(Functions, function => function.Exit(), nameof(Exit));
        if (IsLoadInheritModel)
            foreach (var model in CurrentModelData.Values) model.Entity.Destroy();
        ModelOperatorHandle?.Dispose();
        UnloadAsset(emergencyAssetList);
        UnloadAsset(normalAssetList);
    }

    public void SetAssetLoadedFlag()
    {
        AssetLoadedFlag = true;
        EnterState(ModelViewState.PostProcess);
    }

    /// <summary>Asks for the next state; the way to Run waits for the assets.</summary>
    public void EnterState(ModelViewState state)
    {
        switch (State, state)
        {
            case (ModelViewState.Null, ModelViewState.Init):
                State = state;
                Init();
                break;
            case (ModelViewState.Null, ModelViewState.HalfPostProcess or ModelViewState.PostProcess):
                EnterState(ModelViewState.Init);
                EnterState(state);
                break;
            case (ModelViewState.Init, ModelViewState.HalfPostProcess):
                State = state;
                HalfPostProcess();
                if (AssetLoadedFlag) EnterState(ModelViewState.PostProcess);
                break;
            case (ModelViewState.Init or ModelViewState.HalfPostProcess, ModelViewState.PostProcess) when AssetLoadedFlag:
                State = state;
                PostLoadProcess();
                Guard.Each(Functions, function => function.SetAssetLoadedFlag(), "the start");
                EnterState(ModelViewState.Run);
                break;
            case (ModelViewState.PostProcess, ModelViewState.Run):
                State = state;
                BeginRun();
                RecoverCacheMessage();
                Scene.TellTitleWhenAllRun();
                break;
            case (ModelViewState.Run, ModelViewState.BackGround) or (ModelViewState.BackGround, ModelViewState.Run):
                State = state;
                break;
            default:
                EngineLog.Error("Error function sate change.");
                break;
        }
    }

    public void SaveModelStates()
    {
        SavedModelStates.Clear();
        foreach (var (name, model) in CurrentModelData)
            if (model.GetModelState() is var state && !state.IsEmpty()) SavedModelStates[name] = state;
    }

    /// <summary>Brings the saved states back; a model that had none is hidden.</summary>
    public void RestoreModelStates()
    {
        using var changes = PartBatch.Begin();
        foreach (var (name, model) in CurrentModelData)
        {
            if (SavedModelStates.TryGetValue(name, out var state)) model.SetModelState(state);
            else model.ApplyModel(ModelOperaType.Hide);
        }
    }

    public bool IsSavedModelSates() => SavedModelStates.Count > 0;

    public virtual void ResetDisplay()
    {
        foreach (var model in CurrentModelData.Values) model.resetState();
    }

    public override void Reset()
    {
        StopCameraAnim();
        CameraSteps.Forget();
        ModelOperatorHandle?.LookedAt.Forget();
        ResetDisplay();
        ResetCamera();
        SavedModelStates.Clear();
    }

    public void UpdateDisplayModelsListInformation()
    {
        CurrentDisplayModelList = [.. CurrentModelData.Where(entry => entry.Value.isActive).Select(entry => entry.Key)];
        SendMessageInModelView(Id, Id, SceneMessageCMD.UpdateModelDisplayInformation);
    }

    private static veva_noun FindRow(string noun) => SceneManagement.instance.GetNounDBData(noun) ?? EmptyRow(noun);

    /// <summary>A view without a row stands empty and shows nothing.</summary>
    private static veva_noun EmptyRow(string noun) => new() { nounNo = noun };
}
