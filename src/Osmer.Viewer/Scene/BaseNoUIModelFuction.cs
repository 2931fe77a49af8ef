/*
 * Leaves set-up and UI creation empty without calling the base, so a subclass needing either
 * overrides it.
 */
namespace Osmer.Viewer.Scene;

/// <summary>A model function that shows nothing.</summary>
public abstract class BaseNoUIModelFuction(BaseModelView mv, FunctionID fid, bool defaultEventActive)
    : BaseModelFunction(mv, fid, defaultEventActive)
{
    public override void Init()
    {
    }

    public override void UiInstance(bool isHorizontal)
    {
    }
}
