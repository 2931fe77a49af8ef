/*
 * Owns the CanvasKWTM panel and translates messages into calls on it. UiInstance must come before
 * Fill and ReceiveMessage, since panel is null until then.
 */
namespace Osmer.Acupuncture;

/// <summary>Gives an acupuncture scene its list of lines and its anatomy switch.</summary>
public sealed class AcuRightMenuFunction(BaseModelView mv, FunctionID fid, bool defaultEventActive, AcuAnatomyState anatomyState, AcuAnatomyInfo anatomyInfo)
    : AcuListFunction(mv, fid, defaultEventActive)
{
    private CanvasKWTM panel = null!;

    public AcuAnatomyState AnatomyState => anatomyState;

    public override void UiInstance(bool isHorizontal) => panel = new CanvasKWTM(MakePanel(nameof(CanvasKWTM), isHorizontal), acuModelView, anatomyState, anatomyInfo);

    public override void ReceiveMessage(FunctionID source, SceneMessageCMD cmd, object? para)
    {
        base.ReceiveMessage(source, cmd, para);
        switch (cmd)
        {
            case SceneMessageCMD.UnDo or SceneMessageCMD.ReDo when para is EventRecord { type: CanvasKWTM.ChangeString, data: bool wasOn }:
                // The recorded value is the state after the click. Recorded true: redo gives true
                // == true, so anatomy, and undo gives true == false, so skin; recorded false gives
                // the reverse. The others are told, as after a click.
                panel.SwitchRightMenu(wasOn == (cmd == SceneMessageCMD.ReDo), true);
                break;
            case SceneMessageCMD.SetAcu3DRightMenuState when AnatomyMenuState.Read(para) is { } state:
                // The state came by message, so sending it on would just echo it.
                panel.SwitchRightMenu(state, false);
                break;
            case SceneMessageCMD.Reset:
                panel.SwitchRightMenu(false, false);
                break;
            case SceneMessageCMD.RefreshUIStatus:
                panel.RefreshRMMenuStatus();
                break;
        }
    }

    protected override void Fill() => panel.RefreshUI();
}
