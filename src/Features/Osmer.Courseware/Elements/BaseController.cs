using System.Xml.Linq;

namespace Osmer.Courseware;

/// <summary>Plays one element of a page; the player tells all elements everything, and each takes what is its own.</summary>
public abstract class BaseController(string name, ElementBaseClass record) : IDisposable
{
    private Entity? holder;

    public string Name { get; } = name;

    public int pageNum { get; private set; } = 1;

    /// <summary>The next of the element's own steps, for <see cref="runAni"/>.</summary>
    public int AniIndex { get; private set; }

    protected static bool IsDrivenBySteps => PPTGlobal.PPTEnv == PPTGlobal.PPTEnvironment.PPTPlayer;

    protected ElementBaseClass Record { get; } = record;

    /// <summary>Carries what the element needs of the engine, for as long as its page is built.</summary>
    protected Entity Holder => holder ??= new Entity(ViewerContext.Current.World, Name);

    /// <summary>The page has been built, perhaps long before it is shown.</summary>
    public virtual void InitCompent(int pageNum) => this.pageNum = pageNum;

    /// <summary>A visit of the page begins.</summary>
    public virtual void Init() => AniIndex = 0;

    /// <summary>A tick of the player's clock.</summary>
    public virtual void Do(float slideTime)
    {
    }

    /// <summary>Each frame of a visit, also while the deck is paused.</summary>
    public virtual void Update()
    {
    }

    /// <summary>A step is fired; true when the element has carried it out.</summary>
    public abstract bool DoAnimation(PPTAnimation step);

    /// <summary>The visit ends.</summary>
    public abstract void GoDie(float slideTime);

    public virtual void Pause()
    {
    }

    public virtual void Begin()
    {
    }

    /// <summary>Writes the times at which the element came and went into its page's node of the control file.</summary>
    public abstract void QuicklyComeIntoBowl(XElement slideNode);

    /// <summary>The page is let go.</summary>
    public virtual void Dispose() => holder?.Destroy();

    /// <summary>Sorts the element's own steps and numbers them from 0.</summary>
    [Offered]
    public void DoSort()
    {
        Record.aniList.Sort();
        foreach (var (index, step) in Record.aniList.Index()) step.id = index;
    }

    /// <summary>Runs those of the element's own steps whose time has passed.</summary>
    [Offered]
    public void runAni(float slideTime)
    {
        while (AniIndex < Record.aniList.Count && slideTime > Record.aniList[AniIndex].slideTime) DoAnimation(Record.aniList[AniIndex++]);
    }

    /// <summary>The element's centre, from the screen's centre with y up, and its size, on a page that is stretched over the screen.</summary>
    [Offered]
    public Rect StretchedRect()
    {
        var (across, down) = (PPTGlobal.SLIDE_WIDTH / PPTGlobal.Set_WIDTH, PPTGlobal.SLIDE_Height / PPTGlobal.Set_Height);
        return new Rect(
            (Record.x + (Record.w - PPTGlobal.Set_WIDTH) / 2) * across, -(Record.y + (Record.h - PPTGlobal.Set_Height) / 2) * down, Record.w * across, Record.h * down);
    }

    /// <summary>Whether a step is meant for this element, which then remembers it; where time drives the elements, every step is.</summary>
    protected bool Takes(PPTAnimation step)
    {
        if (!IsDrivenBySteps) return true;
        if (step.shapeId != Record.shapeId) return false;
        if (!Record.aniList.Contains(step)) Record.aniList.Add(step);
        return true;
    }

    /// <summary>Remembers when a step brought the element or took it away.</summary>
    protected void NoteTime(PPTAnimation step)
    {
        if (!IsDrivenBySteps) return;
        if (step.action == PPTAction.entr) Record.appearTime = step.slideTime;
        else if (step.action == PPTAction.exit) Record.endTime = step.slideTime;
    }

    /// <summary>The element's place in pixels from the screen's bottom left, cut to its page.</summary>
    protected Rect PlaceOnScreen() => PlaceOnScreen(Record.h);

    protected Rect PlaceOnScreen(float height)
    {
        var (left, top) = (Math.Max(Record.x, 0), Math.Max(Record.y, 0));
        var (right, bottom) = (Math.Min(Record.x + Record.w, PPTGlobal.Set_WIDTH), Math.Min(Record.y + height, PPTGlobal.Set_Height));
        return PPTGlobal.GetPPTShapeWindowinScreen(left, top, Math.Max(right - left, 0), Math.Max(bottom - top, 0));
    }

    /// <summary>Gives the element's node its times in place of its shape.</summary>
    protected void WriteBack(XElement slideNode, string list, string item)
    {
        if (FindOwnNode(slideNode.Elements(list).Elements(item)) is not { } node) return;
        WriteTimes(node, slideNode);
        node.SetAttributeValue("shapeId", null);
    }

    /// <summary>Leaves the element's node only its times, its id and its file.</summary>
    protected void Rewrite(XElement slideNode, string list, string item)
    {
        if (FindOwnNode(slideNode.Elements(list).Elements(item)) is not { } node) return;
        node.RemoveAttributes();
        WriteTimes(node, slideNode);
        node.SetAttributeValue("id", Record.id);
        node.SetAttributeValue("Filename", Record.fileName ?? "");
    }

    protected XElement? FindOwnNode(IEnumerable<XElement> nodes)
    {
        var node = nodes.FirstOrDefault(node => (string?)node.Attribute("id") == $"{Record.id}");
        if (node is null) osmer_log.osmer_write_log("currElement == NULL !!!!!!!!!!!!1");
        return node;
    }

    /// <summary>An element that never ended stays as long as its page.</summary>
    protected void WriteTimes(XElement node, XElement slideNode)
    {
        if (Record.appearTime >= Record.endTime) Record.endTime = (float?)slideNode.Attribute("totalTime") ?? 0;
        node.SetAttributeValue("appearTime", Record.appearTime);
        node.SetAttributeValue("endTime", Record.endTime);
    }
}
