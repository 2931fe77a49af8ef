using System.Numerics;
using System.Xml.Linq;

namespace Osmer.Courseware;

/// <summary>Shows one picture of a page, from the step that brings it until the step that takes it away; for a mark, the living body.</summary>
public sealed class ImageController(ImageElement ie, SlideObject slide, ModelFrame frame, PPTUIActionController effects) : BaseController("image_" + ie.id, ie)
{
    private const float ShakeStepSeconds = 0.1f;

    private static readonly float[] ShakeAngles = [-10, 10, 0, -10, 10, 0, -10, 10, 0];

    private readonly PagePicture img = slide.AddPicture();
    private Routine? shake;

    /// <summary>It has the page's frame, in which the body of its mark is seen.</summary>
    public bool IsLiving { get; init; }

    /// <summary>No step brings it, as on a page that somebody has written by hand.</summary>
    public bool IsThereFromStart { get; init; }

    public override void InitCompent(int pageNum)
    {
        base.InitCompent(pageNum);
        img.Place = new Rect(Record.x, Record.y, Record.w, Record.h);
        if (!IsLiving) LoadPicture();
    }

    public override void Init()
    {
        base.Init();
        if (!IsDrivenBySteps) Record.aniList.Clear();
        img.Reset(isShown: IsThereFromStart && !IsLiving);
        if (IsLiving) frame.Show(this, PlaceOnScreen, LoadMark());
    }

    public override bool DoAnimation(PPTAnimation step)
    {
        if (IsDrivenBySteps && step.shapeId == PPTAnimation.AllShapes)
        {
            img.Reset(isShown: true);
            return true;
        }

        if (!Takes(step)) return false;
        if (step.action == PPTAction.emph)
        {
            shake?.Stop();
            shake = Tick.StartTasklingInvoke(ImageEmph());
            return IsDrivenBySteps;
        }

        var isEnter = step.action == PPTAction.entr;
        if (isEnter || step.action == PPTAction.exit) effects.DoPPTAnimation(step, img, isEnter);
        else img.IsShown = true;
        if (!IsDrivenBySteps) return !isEnter;
        if (isEnter) Record.appearTime = step.slideTime;
        else Record.endTime = step.slideTime;
        return true;
    }

    public override void GoDie(float slideTime)
    {
        shake?.Stop();
        img.Reset(isShown: false);
        frame.Hide(this);
    }

    public override void QuicklyComeIntoBowl(XElement slideNode) => WriteBack(slideNode, "Images", "Image");

    private IEnumerator<Step?> LoadMark()
    {
        VexaMessageManager.Instance?.SendMessageToRn(nameof(ReactMessage.SceneInnerMessage.ResetMessagePanel));
        ShotItem? mark = null;
        var broughtAlong = slide.Files.PathOf(Path.ChangeExtension(ie.fileName, DirectRevertShot.StateEnding));
        using (var fetching = DirectRevertShot.Instance.RevertMarkDataFromWeb(ie.MarkId, found => mark = found, broughtAlong))
            while (fetching.MoveNext()) yield return fetching.Current;
        if (allMarkCompress.Parse(mark?.mkdata) is { } shot)
        {
            using var restoring = frame.View.Restore(shot);
            while (restoring.MoveNext()) yield return restoring.Current;
            yield break;
        }

        // The body of another page would be taken for this one's; the picture was made of the right one.
        frame.Hide(this);
        LoadPicture();
        img.Reset(isShown: true);
    }

    private void LoadPicture() => img.Source = slide.Load(Record.fileName, new Vector2(Record.w, Record.h));

    private IEnumerator<Step?> ImageEmph()
    {
        foreach (var angle in ShakeAngles)
        {
            img.Rotation = angle;
            yield return Step.RealSeconds(ShakeStepSeconds);
        }
    }
}
