using System.Numerics;
using static Osmer.Viewer.Scene.CommonLines;

namespace Osmer.Marks;

/// <summary>The scene in which labels are pinned on the body, or those of a mark are shown. Its label function takes mode and mark from it.</summary>
public sealed class LabelOsmerScene : BaseOsmerScene
{
    private static readonly Vector3 Location = new(0, 0, BodyMotion.StandardDepth);

    private readonly LabelModelView _labelModelView;

    /// <summary>On a copy of the parts that a view shows; without a parent, on a snapshot of the view without a scene.</summary>
    public LabelOsmerScene(string noun, string sceneType, AnatomyModelView? parent, LabelMode labelMode) : base(noun, sceneType)
    {
        LabelMode = labelMode;
        _labelModelView = parent is null
            ? ViewOf(new MarkerEntity { nounNo = noun, markData = Json.Write(ShotWithoutSelection()) })
            : new LabelModelView(this, Location, parent, parent.StateLists.GetSubmodelListByModelView(), sceneType);
    }

    /// <summary>On the view that a mark has stored.</summary>
    public LabelOsmerScene(MarkerEntity bookmark, LabelMode labelMode, PPTRkeyMode pptRkeyMode) : base(bookmark.nounNo ?? "")
    {
        (Marker, LabelMode, PptRkeyMode) = (bookmark, labelMode, pptRkeyMode);
        _labelModelView = ViewOf(bookmark);
        if (HoldsWork) return;
        OpenAgain = () =>
        {
            var chosen = _labelModelView.Functions.OfType<LabelFunction>().Single().ChosenPlace;
            ViewSwitch.Current.Present(SceneType, () => new LabelOsmerScene(bookmark, labelMode, pptRkeyMode) { FirstChosen = chosen });
        };
    }

    public MarkerEntity? Marker { get; }

    public LabelMode LabelMode { get; private set; }

    /// <summary>The label of the mark that is chosen when it opens, by its place in the list of all labels.</summary>
    public int? FirstChosen { get; init; }

    public PPTRkeyMode PptRkeyMode { get; }

    public override bool HoldsWork => LabelMode != LabelMode.ShowLabelMode;

    public override void SceneBuild()
    {
        base.SceneBuild();
        if (SceneType != "MODELS") osmer_log.osmer_write_log("Scene error :the nonu is not a models type!");
        // Labels are pinned on a body that stands still.
        var isNew = LabelMode == LabelMode.EditLabelMode;
        var isPinning = LabelMode != LabelMode.ShowLabelMode && UiManager.IsHorizontal;
        SceneFeatures.Current.MakeFunctions(_labelModelView,
        [
            AR, .. Hand.Select(line => line with { IsOn = !isPinning }), SceneTable.On("LabelFunction", FunctionID.Label),
            CommonLines.Exit(isNew ? ExitMode.remove : ExitMode.removeToModelLib),
        ]);
    }

    public override void Init()
    {
        base.Init();
        EngineLog.Write("models scene  init.");
    }

    /// <summary>The labels of the shown mark change from now on.</summary>
    internal void BeginWork() => (LabelMode, OpenAgain) = (LabelMode.MarkerEditMode, null);

    /// <summary>What is lit would stay so under the labels, and in the mark.</summary>
    private static allMarkCompress ShotWithoutSelection()
    {
        var shot = ShotManager.instance.SavePPTShot();
        foreach (var state in shot.mdatas ?? [])
            if (state.T.Split(',') is [var shown, _, var cut, var faded, ..]) state.T = modelState.Flags(shown != "0", false, cut == "1", faded == "1");
        (shot.selection, shot.is_multi_Mode) = ([], false);
        return shot;
    }

    private LabelModelView ViewOf(MarkerEntity mark) => new(this, mark, FunctionID.ModelView_Anatomy, Location, PPTRkeyMode.None, 0, 0, 0, 0);
}
