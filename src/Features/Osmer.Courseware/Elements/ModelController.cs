using System.Xml.Linq;

namespace Osmer.Courseware.PPTPlayer;

/// <summary>Shows a whole view, alive, in a frame of its page.</summary>
public sealed class ModelController(ModelElement me, SlideObject slide, ModelFrame frame) : BaseController("model", me)
{
    /// <summary>Views whose number begins so are not opened: they only become the current one.</summary>
    private const string LoadedPrefix = "DA";

    /// <summary>That of the page that is open. It is for tools that add steps to its record.</summary>
    public static ModelController? instance => PPTController.Instance?.currentSlideObj?.Elements.OfType<ModelController>().LastOrDefault();

    public PageRecord Operations { get; private set; } = null!;

    /// <summary>The colour that an element of a control file names by the numbers R, G and B, each up to 255. It is for records that tell of colours.</summary>
    [Offered]
    public static Colour getColor(XElement element)
    {
        return new Colour(Share("R"), Share("G"), Share("B"));

        float Share(string name) => (float?)element.Attribute(name) / 255 ?? 0;
    }

    public override void InitCompent(int pageNum)
    {
        base.InitCompent(pageNum);
        me.fileName = $"{pageNum}.rec";
        me.modelId = me.NewmodelId = (me.NewmodelId.Length > 0 ? me.NewmodelId : me.modelId).Replace(".assetbundle", "");
        Operations = new PageRecord(slide.Files.PathOf(me.fileName)!);
    }

    public override void Init()
    {
        base.Init();
        me.isEnd = false;
        Operations.ForgetActions();
        frame.Show(this, Place, LoadModel());
        if (!IsDrivenBySteps) Operations.RecordStart();
    }

    public override void Do(float slideTime)
    {
        if (IsDrivenBySteps) Operations.Do(slideTime);
    }

    public override bool DoAnimation(PPTAnimation step)
    {
        if (step.shapeId != me.shapeId) return false;
        if (step.action == PPTAction.exit) GoDie(step.slideTime);
        if (!IsDrivenBySteps) return true;

        if (step.action == PPTAction.entr)
        {
            me.appearTime = step.slideTime;
            Operations.ForgetActions();
        }
        else if (step.action == PPTAction.exit)
        {
            me.endTime = step.slideTime;
            Operations.writeRecordDoc();
        }

        return true;
    }

    public override void GoDie(float slideTime)
    {
        frame.Hide(this);
        me.isEnd = true;
    }

    public override void QuicklyComeIntoBowl(XElement slideNode)
    {
        if (FindOwnNode(slideNode.Elements("Model")) is not { } node) return;
        WriteTimes(node, slideNode);
        node.SetAttributeValue("shapeId", null);
    }

    /// <summary>Shares of the screen from its bottom left; larger values can only be the page's own pixels.</summary>
    private Rect Place() => me is { x: <= 1, y: <= 1, w: <= 1, h: <= 1 }
        ? new Rect(me.x * PPTGlobal.SLIDE_WIDTH, me.y * PPTGlobal.SLIDE_Height, me.w * PPTGlobal.SLIDE_WIDTH, me.h * PPTGlobal.SLIDE_Height)
        : PlaceOnScreen();

    private IEnumerator<Step?> LoadModel()
    {
        if (me.modelId.StartsWith(LoadedPrefix, StringComparison.Ordinal))
        {
            using (var steps = frame.View.Restore(null))
                while (steps.MoveNext()) yield return steps.Current;
            if (SceneManagement.instance.SetSceneType(me.modelId) is { } row) PublicData.instance?.vevaNoun = row;
            TouchController.instance.mMoveObject = BodyStage.EnsureModelParent(ViewerContext.Current.World).Parent;
            yield break;
        }

        yield return frame.View.Open(me.modelId);
    }
}
