/*
 * Builds the shared menu for its scene's noun at Init and shows the toolbar's button for it. Open
 * shows the button again and registers a one-finger handler, which closes an open item when the
 * touch lands off the menu; Close hides the button.
 */
using System.Numerics;

namespace Osmer.BodyTools;

/// <summary>Gives a scene the menu of the views that have none. Nothing in this program carries it; scenes and panels that authors make can.</summary>
public sealed class RightMenuFunction(BaseModelView mv, FunctionID fid, bool defaultEventActive) : BaseModelFunction(mv, fid, defaultEventActive)
{
    protected override bool OpensByCommand => true;

    private static IMainToolbar Toolbar => ViewerContext.Current.Neighbours.Toolbar;

    public override void Init()
    {
        osmer_log.osmer_write_log("RightMenu function init.");
        // Drops the earlier items first; a noun without a row leaves the menu empty.
        RightMenuControll.instance.InitNewRightMenu(GetScene().SceneNoun);
        Toolbar.SetRightMenuButtonActive(true);
    }

    public override void UiInstance(bool isHorizontal)
    {
    }

    public override void EventRegister(bool enable, bool changeActive)
    {
        var (queue, name) = (EventController.Instance.onefingerDownEventQueue, GetScene() + "CancelRightMenuAnim");
        // Adding and removing must build the same name; delegates of one method on one object
        // compare equal.
        Action<Vector3> close = RightMenuUIcontroll.instance.CancelRightMenuAnim;
        if (enable) queue.addController(name, close, WINDOWS_MODE.IN_MODEL_WIN);
        else queue.removeController(name, close);
        osmer_log.osmer_write_log(enable ? "rightmenu event regiester." : "rightmenu event unregiester.");
    }

    public override void Open()
    {
        Toolbar.SetRightMenuButtonActive(true);
        EventRegister(true, false);
    }

    public override void Close()
    {
        Toolbar.SetRightMenuButtonActive(false);
        base.Close();
    }
}
