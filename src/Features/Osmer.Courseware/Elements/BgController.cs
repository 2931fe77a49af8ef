/*
 * Shows and removes a page's background on the one `BackGround` picture of its slide. The source
 * is loaded when the page is built and assigned when its moment comes. Either `Do` compares the
 * clock with the recorded times, or, in the step-driven player, `DoAnimation` obeys steps and
 * records their times, which `QuicklyComeIntoBowl` later writes to the control file.
 */
using System.Numerics;
using System.Xml.Linq;

namespace Osmer.Courseware;

/// <summary>Puts a picture behind all else on its page.</summary>
public sealed class BgController(BackGroundElement currentBge, SlideObject slide) : BaseController("bg_" + currentBge.id, currentBge)
{
    private ScaledPicture? source;
    private bool isBgShowing;

    public override void InitCompent(int pageNum)
    {
        base.InitCompent(pageNum);
        source = slide.Load(Record.fileName, new Vector2(PPTGlobal.Set_WIDTH, PPTGlobal.Set_Height));
    }

    public override void Init()
    {
        base.Init();
        isBgShowing = Record.isEnd = false;
        // A background due at 0 is there from the start of the visit, without waiting for a tick
        // or step.
        if (Record.appearTime == 0) initImage();
        if (IsDrivenBySteps) Record.aniList.Clear();
    }

    public override void Do(float slideTime)
    {
        if (IsDrivenBySteps || Record.isEnd) return;
        // With times 2 and 5, the first tick from 2 on assigns the picture, later ones skip it,
        // and the first from 5 on sets `isEnd`, which blocks further ticks until `Init`.
        if (slideTime >= Record.endTime) (isBgShowing, Record.isEnd) = (false, true);
        else if (!isBgShowing && slideTime >= Record.appearTime) initImage();
    }

    public override bool DoAnimation(PPTAnimation step)
    {
        if (!Takes(step)) return false;
        if (step.action == PPTAction.exit)
        {
            Record.endTime = step.slideTime;
            slide.BackGround.Source = null;
        }
        else if (step.action == PPTAction.entr)
        {
            Record.appearTime = step.slideTime;
            initImage();
        }
        return IsDrivenBySteps;
    }

    public override void GoDie(float slideTime)
    {
        if (!IsDrivenBySteps) return;
        slide.BackGround.Source = null;
        // 0 stands for no end recorded yet; a time noted by an exit step is kept.
        if (Record.endTime == 0) Record.endTime = slideTime;
    }

    public override void QuicklyComeIntoBowl(XElement slideNode) => Rewrite(slideNode, "BackGrounds", "BackGround");

    private void initImage()
    {
        isBgShowing = true;
        (slide.BackGround.Source, slide.BackGround.Place, slide.BackGround.IsShown) = (source, PPTGlobal.BgImageRect, true);
    }
}
