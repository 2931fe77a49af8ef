/*
 * Makes the point list for the menu types Point, JL and AnatomyTrain; for others panel stays null,
 * and filling and refreshing do nothing. Messages refresh the selection or set isAnatomy, which
 * hides the list through IsWanted while the anatomy is shown.
 */
namespace Osmer.Acupuncture;

/// <summary>Gives the view of one line, train or region the list of its points.</summary>
public sealed class AcuQiuMenuListFunction(BaseModelView mv, FunctionID fid, bool defaultEventActive) : AcuListFunction(mv, fid, defaultEventActive)
{
    private ACUQiuMenuListPanel? panel;
    private bool isAnatomy;

    protected override bool IsWanted => !isAnatomy;

    public override void UiInstance(bool isHorizontal)
    {
        if (acuModelView.GetMenuType() is ACUMenuType.Point or ACUMenuType.JL or ACUMenuType.AnatomyTrain)
            panel = new ACUQiuMenuListPanel(MakePanel(nameof(ACUQiuMenuListPanel), isHorizontal), acuModelView);
    }

    public override void ReceiveMessage(FunctionID source, SceneMessageCMD cmd, object? para)
    {
        base.ReceiveMessage(source, cmd, para);
        if (cmd == SceneMessageCMD.RefreshUIStatus) panel?.RefreshRMMenuStatus();
        // Null means that the message carried no readable state; the list then stays as it was.
        if (cmd != SceneMessageCMD.SetAcu3DRightMenuState || AnatomyMenuState.Read(para) is not { } state) return;
        isAnatomy = state;
        UpdateDisplay();
    }

    public override void Reset()
    {
        isAnatomy = false;
        Fill();
    }

    protected override void Fill() => panel?.InitUIMenu();
}
