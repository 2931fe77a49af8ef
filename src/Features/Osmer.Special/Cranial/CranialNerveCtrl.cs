using Osmer.Module;

namespace Osmer.Special;

/// <summary>Opens and closes the panel of the cranial nerves, and knows which of them is chosen.</summary>
public sealed class CranialNerveCtrl : BaseController
{
    private Action? OnExit;

    public event Action? BeforeRightMenuItemClick;

    public event Action? AfterRightMenuItemClick;

    public static CranialNerveCtrl Instance => ViewerContext.Current.Shared<CranialNerveCtrl>();

    /// <summary>The button that is on.</summary>
    public CNRightMenuItem? OldCnRightMenuItem { get; set; }

    /// <summary>Runs after the person has confirmed the way home.</summary>
    public Action? PanelBackAction { get; set; }

    public static IReadOnlyList<CranialNerveDefiniton> GetData() => CranialNerveDefined.GetInstance().list;

    public void Init(string sceneType, Action exit)
    {
        if (sceneType == SceneTYPE.CranialNerve) OnExit = exit;
    }

    public override void Enter()
    {
        base.Enter();
        UIManager.ShowModule(GetPanelName());
    }

    public override void Exit()
    {
        base.Exit();
        OnExit?.Invoke();
        StructurePanel.Hide<CranialNervePanel>();
        OldCnRightMenuItem = null;

        // The bones of the paths serve other views too.
        foreach (var nerve in GetData()) CranialParts.ReleaseBones(nerve);
    }

    public override string GetPanelName() => UIManager.IsHorizontal ? UIModuleName.CranialNervePanelH : UIModuleName.CranialNervePanelV;

    public override string GetSceneType() => SceneTYPE.CranialNerve;

    /// <summary>Switches a nerve on, and leaves the one before half lit; the one that is on goes off.</summary>
    internal void Turn(CNRightMenuItem item)
    {
        BeforeRightMenuItemClick?.Invoke();
        if (OldCnRightMenuItem != item) OldCnRightMenuItem?.SetHalfBlue();
        if (item.currentState == CNState.Blue) item.SetBlack();
        else item.SetBlue();
        AfterRightMenuItemClick?.Invoke();
    }
}
