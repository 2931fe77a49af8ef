namespace Osmer.Courseware;

/// <summary>Plays a deck: counts its pages, runs their clock and fires their steps.</summary>
public sealed class PPTController(PPTResourcePool pool, PPTDynamicController window, PPTDrawLineController ink)
{
    /// <summary>Seconds of one tick of the clock.</summary>
    private const float FrameLength = 0.04f;

    private List<PPTAnimation> currentPPTAnimations = [];
    private int currentPPTAnimationIndex;
    private float AccumilatedTime;

    /// <summary>A page has been entered.</summary>
    public event Action? PageEntered;

    /// <summary>The user went on beyond the last page, which has begun anew.</summary>
    public event Action? Ended;

    /// <summary>The player that is open, if any.</summary>
    public static PPTController? Instance => PPTGlobal.pptPlayerPcPanel?.Controller;

    public bool isOpenPPT => pool.slideDoc is not null;

    public bool isGuideMode => pool.slideDoc?.mode == "Guide";

    /// <summary>From 1; 0 before the first page.</summary>
    public int pageNum { get; private set; }

    public SlideObject? currentSlideObj { get; private set; }

    /// <summary>Seconds of play since the page was entered.</summary>
    public float slideTime { get; private set; }

    /// <summary>The step that is tried next; none when the page's steps are used up.</summary>
    public PPTAnimation? currentPPTAnimation => currentPPTAnimations.ElementAtOrDefault(currentPPTAnimationIndex);

    /// <summary>How many of the page's steps have been fired.</summary>
    public int StepsDone => currentPPTAnimationIndex;

    public static bool IsPlaying => PPTGlobal.pptStatus == PPTGlobal.PPTStatus.play;

    public static bool IsPaused => PPTGlobal.pptStatus == PPTGlobal.PPTStatus.pause;

    /// <summary>Tells the host to show or hide its own loading screen.</summary>
    public static void SetLoadingActive(bool active) =>
        VexaMessageManager.Instance?.SendMessageToRn(active ? ReactMessage.SceneInnerMessage.ShowLoading : ReactMessage.SceneInnerMessage.HideLoading, "");

    /// <summary>A frame: fires the step whose time has come, and turns the clock.</summary>
    public void Advance(float seconds)
    {
        if (!IsPlaying) return;
        if (currentPPTAnimation is { type: not PPTActionType.Clicked } step && slideTime > step.waittime && Fire(step)) currentPPTAnimationIndex++;
        slideTime += seconds;
        for (AccumilatedTime += seconds; AccumilatedTime > FrameLength; AccumilatedTime -= FrameLength)
        {
            currentSlideObj?.Broadcast(element => element.Do(slideTime));
            ink.Do(slideTime);
        }
    }

    /// <summary>The user goes on: by a step, or with none left by a page.</summary>
    /// <param name="isToClickAni">A tap or swipe waits for no step's time, and runs on up to a step that wants a click.</param>
    public void nextAni(bool isToClickAni)
    {
        // What is there from the start takes a frame to come, and no quick press is spent on it.
        for (; currentPPTAnimation is { type: not PPTActionType.Clicked, waittime: <= 0 } opening; currentPPTAnimationIndex++) Fire(opening);
        while (currentPPTAnimation is { } step)
        {
            var isDue = isToClickAni || slideTime > step.waittime;
            if (isDue) Fire(step);
            if (EndsPage(step)) break;
            // Also when no element has carried it out, or the page would never end.
            if (isDue) currentPPTAnimationIndex++;
            if (!isToClickAni || step.type == PPTActionType.Clicked) return;
        }
        changeSlide();
    }

    /// <summary>Fires the first steps of a page at once, up to where somebody was in it.</summary>
    public void CatchUp(int steps)
    {
        for (; currentPPTAnimationIndex < steps && currentPPTAnimation is { } step; currentPPTAnimationIndex++) Fire(step);
    }

    public void changeSlide()
    {
        if (!window.Exists(1)) return;
        var isEnd = pageNum >= PPTGlobal.SLIDE_SUM;
        ChageSlider(isEnd ? pageNum : pageNum + 1);
        if (isEnd) Ended?.Invoke();
    }

    /// <summary>Enters a page from its beginning; one that the deck lacks changes nothing.</summary>
    public void ChageSlider(int next)
    {
        if (!window.Exists(next)) return;
        PPTGlobal.pptStatus = PPTGlobal.PPTStatus.change;
        LeaveSlide();
        pageNum = next;
        RKeyPanelCtrl.Instance.ClosePen();
        window.DynamicLoadSlider(next);
        currentPPTAnimations = pool.slideDoc!.slides[next - 1].anis;
        currentSlideObj = pool.slideObjs[next];
        currentSlideObj.Prepare();
        currentSlideObj.Broadcast(element => element.Init());
        ink.Init(next);
        beginSlide();
        PageEntered?.Invoke();
    }

    /// <summary>One page back; the first begins anew.</summary>
    public void lastSlide() => ChageSlider(Math.Max(1, pageNum - 1));

    public void ToFirst() => ChageSlider(1);

    public void ToLast() => ChageSlider(window.allCount);

    public void PausePlaying()
    {
        if (!IsPlaying) return;
        currentSlideObj?.Broadcast(element => element.Pause());
        ink.Pause();
        PPTGlobal.pptStatus = PPTGlobal.PPTStatus.pause;
    }

    public void goOn()
    {
        if (!IsPaused) return;
        currentSlideObj?.Broadcast(element => element.Begin());
        ink.Begin();
        beginSlide();
    }

    /// <summary>Lets the clock run, without telling the elements.</summary>
    public static void beginSlide() => PPTGlobal.pptStatus = PPTGlobal.PPTStatus.play;

    /// <summary>Gives up the page's steps, so that the next call to go on turns it.</summary>
    public void SetDefaultPPTAnimations() => (currentPPTAnimations, currentPPTAnimationIndex) = ([], 0);

    public void PPTEnd()
    {
        LeaveSlide();
        window.Clear();
        pool.PPTEnd();
    }

    private void LeaveSlide()
    {
        slideTime = 0;
        SetDefaultPPTAnimations();
        currentSlideObj?.Broadcast(element => element.GoDie(slideTime));
        ink.GoDie();
        currentSlideObj = null;
    }

    /// <summary>True when an element has carried the step out.</summary>
    private bool Fire(PPTAnimation step)
    {
        step.slideTime = slideTime;
        var isExecuted = false;
        currentSlideObj?.Broadcast(element => isExecuted |= element.DoAnimation(step));
        return isExecuted;
    }

    /// <summary>A click on the shape of the step before ends the page, unless it takes that shape away.</summary>
    private bool EndsPage(PPTAnimation step) => step is { type: PPTActionType.Clicked, action: not PPTAction.exit }
        && currentPPTAnimationIndex > 0 && currentPPTAnimations[currentPPTAnimationIndex - 1].shapeId == step.shapeId;
}
