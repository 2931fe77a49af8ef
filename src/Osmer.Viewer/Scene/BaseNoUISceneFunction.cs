/*
 * Leaves set-up and the UI steps empty, while the scene still drives the function through its
 * states.
 */
namespace Osmer.Viewer.Scene;

/// <summary>A scene function that shows nothing.</summary>
public abstract class BaseNoUISceneFunction(BaseOsmerScene scene, FunctionID fid, bool defaultEventActive)
    : BaseSceneFunction(scene, fid, defaultEventActive)
{
    public override void Init()
    {
    }

    public override void UiInstance(bool isHorizontal)
    {
    }

    public override void UiDispose()
    {
    }

    /// <summary>
    /// Registers nothing, whatever the flags; a subclass with events overrides this.
    /// </summary>
    public override void EventRegister(bool enable, bool changeActive)
    {
    }

    public override void UiDisplay(bool visible)
    {
    }
}
