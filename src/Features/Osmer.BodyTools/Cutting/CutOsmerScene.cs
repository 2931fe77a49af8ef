/*
 * Opens an overlay scene in which a copy of the front view's body can be cut. OpenOverFrontView
 * settles the view below, then builds and adds the scene. The constructor hands the present shot
 * to the new view as a marker, SceneBuild gives that view its functions, and PostLoadProcess sends
 * them the message that opens cutting.
 */
using System.Numerics;
using static Osmer.Viewer.Scene.CommonLines;

namespace Osmer.BodyTools;

/// <summary>Cuts a copy of the view without a scene, whose own parts stay whole; it lasts as long as the cut panel is open.</summary>
public sealed class CutOsmerScene : BaseOsmerScene
{
    private readonly FullAnatomyModelView view;

    private CutOsmerScene(string noun) : base(noun, "CUT")
    {
        var snapshot = new MarkerEntity { nounNo = noun, markData = Json.Write(ShotManager.instance.SavePPTShot()) };
        view = new FullAnatomyModelView(this, snapshot, FunctionID.ModelView_Anatomy, new Vector3(0, 0, BodyMotion.StandardDepth), PPTRkeyMode.None, 0, 0, 0, 0);
    }

    public static void OpenOverFrontView()
    {
        // Goes on only if there is a front view with a row and its Anatomy is null; otherwise
        // nothing opens.
        if (FrontView.Current is not { Anatomy: null, Row: { } row }) return;
        ModelControll.instance?.EndFadingOthers();
        HideFadeController.Instance?.Close();
        ModelClickController.instance?.singleClick(null);
        // The constructor takes the shot, so the three calls above have to come first.
        var scene = new CutOsmerScene(row.nounNo);
        scene.SceneBuild();
        SceneManagement.instance.AddScene(scene, AddScentType.Overlay);
    }

    public override void SceneBuild()
    {
        base.SceneBuild();
        view.SelectManager.SetModelInformationWorkingMode(ModelInformationWorkingMode.SimpleMode);
        SceneFeatures.Current.MakeFunctions(view,
        [
            Click, Select, .. Hand, SceneTable.On(nameof(CutFunction), FunctionID.Cut).With(nameof(CutFunction.IsWholeScene)),
            SceneTable.On(nameof(RecordFunction), FunctionID.Record), InfoPanel with { IsOn = false }, CommonLines.Exit(ExitMode.remove),
        ]);
    }

    public override void PostLoadProcess()
    {
        base.PostLoadProcess();
        view.SendMessageInModelView(view.Id, FunctionID.All, SceneMessageCMD.OpenCut);
    }
}
