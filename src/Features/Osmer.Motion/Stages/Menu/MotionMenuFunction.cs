/*
 * Holds what the right menus of a movement and of a joint share: the panel, the tree of rows in it
 * and the answers to scene messages. UiInstance makes the panel and the tree;
 * WaitForUIInstanceAndDataLoad then has the subclass add its roots through InitializeMenu. The
 * choices that outlast the panel pass through Kept to the tree, which reads and restores them.
 */
using Osmer.Ui;

namespace Osmer.Motion;

/// <summary>The menu at the right of a movement and of its details; each says which roots it has.</summary>
public abstract class MotionMenuFunction(BaseModelView mv, FunctionID fid, bool defaultEventActive) : BaseModelFunction(mv, fid, defaultEventActive)
{
    internal const string Package = "AnimRightMenu";

    private const int Order = 30;

    private UIGcomponentAgent RightMenu = null!;

    public override object? Kept
    {
        get => RightTree.Chosen;
        set
        {
            // Null or a value of another shape is ignored, and the rows stay as they are.
            if (value is (int[] noted, string[] rows)) RightTree.Chosen = (noted, rows);
        }
    }

    /// <summary>
    /// Null until UiInstance has run, so nothing may touch the tree before that.
    /// </summary>
    internal MenuTree RightTree { get; private set; } = null!;

    /// <summary>The root that switches the pens; none in a scene without them.</summary>
    internal UiButton? PenSwitch { get; set; }

    internal UiComponent Panel => RightMenu.TargetPanel;

    public override void Init()
    {
    }

    public override void UiInstance(bool isHorizontal)
    {
        RightMenu = UiManager.CreateGcomponentAgent(this, Package, Package, true, UIDisplayArea.Right, Order, AnchorPoint.Null);
        RightTree = new MenuTree(Panel.Require<UiList>("n108"));
        Panel.Require<UiButton>("n100").OnClick.Set(RightTree.CloseEntry);
    }

    public override void WaitForUIInstanceAndDataLoad()
    {
        InitializeMenu();
        RightMenu.ChangeColor();
    }

    public override void UiDisplay(bool visible) => RightMenu.Display(visible);

    public override void Reset() => RightTree.Reset();

    public override void ReceiveMessage(FunctionID source, SceneMessageCMD cmd, object? para)
    {
        base.ReceiveMessage(source, cmd, para);
        if ((cmd, para) is (SceneMessageCMD.CancelSelect, _) or (SceneMessageCMD.ShowTeachPanel, false)) RightTree.CloseEntry();
        // PressPenButton only switches the pens on, Reset and PPTWindowRecovery only off. Without
        // a PenSwitch the second value is null, which fits neither pattern, so Click is not
        // reached.
        if ((cmd, PenSwitch?.Selected) is (SceneMessageCMD.PressPenButton, false) or (SceneMessageCMD.Reset or SceneMessageCMD.PPTWindowRecovery, true)) PenSwitch!.Click();
    }

    /// <summary>The panel of the pens has opened or closed.</summary>
    protected internal virtual void FollowPenPanel(bool isOpen)
    {
    }

    /// <summary>
    /// Runs when panel and tree exist; rows stand in the order in which they are added here.
    /// </summary>
    protected abstract void InitializeMenu();
}
