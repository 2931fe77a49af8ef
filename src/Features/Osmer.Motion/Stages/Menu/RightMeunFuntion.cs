namespace Osmer.Motion;

/// <summary>The menu of a movement in stages: the pens, and the layers of the body's systems.</summary>
public sealed class RightMeunFuntion(BaseModelView mv, FunctionID fid, bool defaultEventActive) : MotionMenuFunction(mv, fid, defaultEventActive)
{
    public override void FreeScreenCenterBySystem() => RightTree.CloseEntry();

    protected internal override void FollowPenPanel(bool isOpen)
    {
        if (isOpen) OccupyScreenCenter(this);
        else FreeScreenCenter(this);
    }

    protected override void InitializeMenu()
    {
        TeachRoot.AddTo(this);
        if (ModelView is PhasesAnimationModelView view) SystemsRoot.AddTo(RightTree, view);
    }
}
