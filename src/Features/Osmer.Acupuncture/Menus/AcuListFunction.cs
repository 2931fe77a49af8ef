using Osmer.Ui;

namespace Osmer.Acupuncture;

/// <summary>The base of the lists beside the tools: they follow the language, and step aside for a section.</summary>
public abstract class AcuListFunction(BaseModelView mv, FunctionID fid, bool defaultEventActive) : BaseModelFunction(mv, fid, defaultEventActive)
{
    internal const string Package = "AcuMenus";

    /// <summary>Below the tools, whose pen lies over the lists.</summary>
    private const int Order = 10;

    private UIGcomponentAgent? agent;
    private bool isSection;

    protected ACUModelView acuModelView => (ACUModelView)ModelView;

    protected virtual bool IsWanted => true;

    public override void Init()
    {
    }

    public override void WaitForUIInstanceAndDataLoad()
    {
        Fill();
        MultiLanguageSystem.Instance.AddUpdateListener(Fill);
        UpdateDisplay();
    }

    public override void UiDispose() => MultiLanguageSystem.Instance.RemoveUpdateListener(Fill);

    public override void UiDisplay(bool visible)
    {
        if (agent is null || agent.Active == visible) return;
        if (visible) agent.Show();
        else agent.Hide();
    }

    public override void ReceiveMessage(FunctionID source, SceneMessageCMD cmd, object? para)
    {
        base.ReceiveMessage(source, cmd, para);
        if (cmd is not (SceneMessageCMD.ShowPouMian or SceneMessageCMD.ClosePouMian or SceneMessageCMD.Reset)) return;
        isSection = cmd == SceneMessageCMD.ShowPouMian;
        UpdateDisplay();
    }

    protected abstract void Fill();

    protected void UpdateDisplay() => UiDisplay(IsWanted && !isSection);

    /// <summary>Several stand side by side at the right, so none of them takes that area's one place.</summary>
    protected UiComponent MakePanel(string name, bool isHorizontal)
    {
        agent = UiManager.CreateGcomponentAgent(this, Package, name + (isHorizontal ? "H" : "V"), false, UIDisplayArea.Null, Order, AnchorPoint.UP_Right);
        return agent.TargetPanel;
    }
}
