namespace Osmer.Courseware;

/// <summary>
/// A film, a sound or a question of a page. Without an entrance of its own it comes with the step for all shapes, and where no step names it
/// as soon as the page plays.
/// </summary>
public abstract class MediaController(string name, ElementBaseClass record, Slide page) : BaseController(name, record)
{
    private readonly bool isThereFromStart = !page.HasStepFor(record);
    private readonly bool comesWithAll = !page.anis.Exists(step => step.shapeId == record.shapeId && step.action == PPTAction.entr);

    /// <summary>A sound that a later step starts comes silent.</summary>
    private readonly PPTAnimation entrance = new()
    {
        shapeId = record.shapeId,
        action = PPTAction.entr,
        call = page.anis.Exists(step => step.shapeId == record.shapeId && step is { action: PPTAction.mediacall, call: PPTCall.play }) ? PPTCall.stop : PPTCall.play,
    };

    /// <summary>It has entered, and no step has taken it away.</summary>
    private bool isThere;

    public override void Init()
    {
        base.Init();
        isThere = false;
    }

    public sealed override void Do(float slideTime)
    {
        if (!IsDrivenBySteps) DoByTime(slideTime);
        else if (isThereFromStart && !isThere) Enter(slideTime);
    }

    public sealed override bool DoAnimation(PPTAnimation step)
    {
        if (IsDrivenBySteps && step.shapeId == PPTAnimation.AllShapes)
        {
            if (comesWithAll && !isThere) Enter(step.slideTime);
            // Also when it waits for its own, which comes only after this one.
            return true;
        }

        if (!Takes(step)) return false;
        if (step.action is PPTAction.entr or PPTAction.exit) isThere = step.action == PPTAction.entr;
        CarryOut(step);
        return IsDrivenBySteps;
    }

    /// <summary>A tick of the clock where time drives the elements.</summary>
    protected abstract void DoByTime(float slideTime);

    /// <summary>A step of its own is fired.</summary>
    protected abstract void CarryOut(PPTAnimation step);

    private void Enter(float slideTime)
    {
        entrance.slideTime = slideTime;
        DoAnimation(entrance);
    }
}
