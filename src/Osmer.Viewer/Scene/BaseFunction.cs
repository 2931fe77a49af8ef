using Osmer.Viewer.Ui;

namespace Osmer.Viewer.Scene;

/// <summary>The base of every feature of a scene: its address, its way through the start-up, and the hooks that features fill.</summary>
public abstract class BaseFunction : CommandReceiver
{
    private const int ComponentOrder = 20;
    private static int CountNo;
    private bool firstOpenFlag = true;

    protected BaseFunction(FunctionID fid, bool defaultEventActive)
    {
        IndexNo = CountNo++;
        Id = fid;
        EventActive = defaultEventActive;
    }

    public int IndexNo { get; }

    public FunctionID Id { get; }

    public FunctionState State { get; private set; }

    /// <summary>The assets that the function works on have loaded.</summary>
    public bool AssetLoadedFlag { get; private set; }

    public bool IsModelFunction { get; protected init; }

    /// <summary>Whether the function listens as soon as it is first opened.</summary>
    public bool EventActive { get; protected set; }

    /// <summary>The function tells the host itself when its content is ready, so its scene doesn't.</summary>
    public virtual bool TellsTitle => false;

    public SceneUIManager UiManager => GetScene().UiManager;

    protected override bool IsRunning => State == FunctionState.Run;

    /// <summary>Whether the commands Open and Close open and close the function; most pass them over.</summary>
    protected virtual bool OpensByCommand => false;

    [Offered]
    public bool GetActive() => EventActive;

    [Offered]
    public bool IsAModelViewFunction() => IsModelFunction;

    [Offered]
    public FunctionID GetFunctionId() => Id;

    [Offered]
    public FunctionState GetFunctionState() => State;

    public abstract BaseOsmerScene GetScene();

    public abstract void Init();

    /// <summary>Makes the function's components and panels.</summary>
    public abstract void UiInstance(bool isHorizontal);

    /// <summary>All components and panels of the function are there.</summary>
    public virtual void UiInstanceAfter()
    {
    }

    /// <summary>Both the UI and the assets are there; commands follow.</summary>
    public virtual void WaitForUIInstanceAndDataLoad()
    {
    }

    public abstract void UiDispose();

    /// <summary>Registers the function's gesture handlers, or takes them back.</summary>
    public abstract void EventRegister(bool enable, bool changeActive);

    public abstract void UiDisplay(bool visible);

    [Offered]
    public virtual void PostLoadProcess()
    {
        if (EventActive) Open();
    }

    public virtual void Exit()
    {
        Close();
        UiDispose();
    }

    /// <summary>Another function took the centre of the screen from this one.</summary>
    public virtual void FreeScreenCenterBySystem()
    {
    }

    public virtual void Open()
    {
        EventRegister(!firstOpenFlag || EventActive, false);
        firstOpenFlag = false;
    }

    public virtual void Close() => EventRegister(false, false);

    public virtual void Disable()
    {
        EventActive = false;
        Close();
    }

    public virtual void Enable()
    {
        EventActive = true;
        Open();
    }

    /// <summary>Sends a command to others in the scene.</summary>
    public void SendMessageInScene(FunctionID target, SceneMessageCMD cmd, object? para = null) =>
        // Tools and tests make functions without a scene.
        GetScene()?.SendMessageInScene(Id, target, cmd, para);

    public object? GetPreScenePara(string paraName) => GetScene().GetPreScenePara(paraName);

    public UIGcomponentAgent CreateGcomponentAgent(string packageName, string componentName, bool defaultActive) =>
        CreateGcomponentAgent(packageName, componentName, UIDisplayArea.Null, defaultActive);

    public UIGcomponentAgent CreateGcomponentAgent(string packageName, string componentName, UIDisplayArea area, bool defaultActive) =>
        UiManager.CreateGcomponentAgent(this, packageName, componentName, defaultActive, area, ComponentOrder, AnchorPoint.Null);

    public void OccupyScreenCenter(BaseFunction fun) => UiManager.OccupyScreenCenter(fun);

    public void FreeScreenCenter(BaseFunction fun) => UiManager.FreeScreenCenter(fun);

    /// <summary>Whether the function no longer holds its scene back with its UI.</summary>
    public bool IsLargeUiInstanceAfter() => State is not (FunctionState.Init or FunctionState.UIInstance);

    public void SetAssetLoadedFlag()
    {
        AssetLoadedFlag = true;
        EnterState(FunctionState.ReadyToRun);
    }

    /// <summary>Asks for the next state; what comes too early or too late is refused, and whoever brings the missing piece asks again.</summary>
    public void EnterState(FunctionState state)
    {
        switch (State, state)
        {
            case (FunctionState.NULL, FunctionState.Init):
                State = state;
                Init();
                break;
            case (FunctionState.Init, FunctionState.UIInstance):
                State = state;
                UiInstance(UiManager.IsHorizontal);
                break;
            case (FunctionState.UIInstance, FunctionState.UIInstanceAfter) when UiManager.IsFunctionLoadComponentAll(this):
                State = state;
                GetScene().UpdateFunctionUiInstanceAfterTOScene();
                UiInstanceAfter();
                if (AssetLoadedFlag) EnterState(FunctionState.ReadyToRun);
                break;
            case (FunctionState.UIInstanceAfter, FunctionState.ReadyToRun) when AssetLoadedFlag:
                State = state;
                WaitForUIInstanceAndDataLoad();
                EnterState(FunctionState.Run);
                break;
            case (FunctionState.ReadyToRun, FunctionState.Run):
                State = state;
                RecoverCacheMessage();
                GetScene().TellTitleWhenAllRun();
                break;
            case (FunctionState.Run, FunctionState.BackGround) or (FunctionState.BackGround, FunctionState.Run):
                State = state;
                break;
            default:
                osmer_log.LogWarning($"BaseFunction--FunctionState.{State}--{state}--Error function state change.");
                break;
        }
    }

    protected override void OpenByCommand(bool isOpen)
    {
        if (!OpensByCommand) return;
        if (isOpen) Open();
        else Close();
    }
}
