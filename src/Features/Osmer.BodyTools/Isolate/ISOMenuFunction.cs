/*
 * Offers the buttons that explode and gather the parts of a SubAnatomyModelView. UiInstance builds
 * the panel for the layout, binds the buttons and subscribes to BoomChanged. A press only asks the
 * view through BoomAll; the menu changes when the view raises its event, so it follows the view's
 * state and not the press.
 */
using Osmer.Ui;

namespace Osmer.BodyTools;

/// <summary>The menu of isolated parts: one button takes them apart, the other gathers them.</summary>
public sealed class ISOMenuFunction(BaseModelView mv, FunctionID fid, bool defaultEventActive) : BaseModelFunction(mv, fid, defaultEventActive)
{
    private const int Order = 30;
    private const int Together = 0;
    private const int Apart = 1;
    private const int SingleModel = 2;

    /// <summary>
    /// Null for another kind of view: presses then do nothing, and FollowView picks Together.
    /// </summary>
    private readonly SubAnatomyModelView? IsoModelview = mv as SubAnatomyModelView;
    private string PackageName = "";
    private UIGcomponentAgent CurrentGcomponent = null!;
    private UiController menuModeChangeControl = null!;

    /// <summary>Exploding is offered.</summary>
    public bool EnableBoom { get; set; } = true;

    /// <summary>
    /// UiInstance needs this name to create the panel, so Init has to run before it.
    /// </summary>
    public override void Init() => PackageName = "firstPage";

    public override void UiInstance(bool isHorizontal)
    {
        CurrentGcomponent = isHorizontal
            ? UiManager.CreateGcomponentAgent(this, PackageName, "ISO_H", true, UIDisplayArea.Left, Order, AnchorPoint.Null)
            : UiManager.CreateGcomponentAgent(this, PackageName, "ISO", true, UIDisplayArea.Bottom, Order, AnchorPoint.Null);
        menuModeChangeControl = CurrentGcomponent.TargetPanel.GetController("c2")!;
        // EnableBoom is read here, so setting it later doesn't change a panel that is already
        // built.
        CurrentGcomponent.BindButton("boom", Boom).Parent!.Visible = EnableBoom;
        CurrentGcomponent.BindButton("boomClear", BoomClear);
        IsoModelview?.BoomChanged += FollowView;
        // The event tells only of changes, so the state the view already has is fetched once.
        FollowView();
    }

    public override void UiDisplay(bool visible)
    {
        if (visible) CurrentGcomponent.Show();
        else CurrentGcomponent.Hide();
    }

    public void Boom() => IsoModelview?.BoomAll(false);

    public void BoomClear() => IsoModelview?.BoomAll(true);

    public void setMenuModeChangeCtrlType(int type) => menuModeChangeControl.SelectedIndex = type;

    [Offered]
    public void BackBtnAction() => SceneManagement.instance.RemoveScene();

    /// <summary>The view may pass a press over, or gather by itself at a reset.</summary>
    private void FollowView() => setMenuModeChangeCtrlType(IsoModelview switch
    {
        { isBoomFlag: true } => Apart,
        { isSingleModel: true } => SingleModel,
        _ => Together,
    });
}
