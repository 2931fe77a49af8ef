namespace Osmer.Motion;

/// <summary>Opens the small orientation figure, where the scene has one, once the panels stand.</summary>
public sealed class GJYDFunction(BaseModelView view, FunctionID fid, bool defaultEventActive) : BaseModelFunction(view, fid, defaultEventActive)
{
    public override void Init()
    {
    }

    public override void UiInstance(bool isHorizontal)
    {
    }

    public override void UiInstanceAfter()
    {
        base.UiInstanceAfter();
        (ModelView as AnatomyModelView)?.SendMessageInScene(FunctionID.ModelView_XiaoRenView, SceneMessageCMD.OpenXiaoRen, null);
    }
}
