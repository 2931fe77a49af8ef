using System.Numerics;
using Osmer.Viewer.Relations;
using static Osmer.Viewer.Scene.CommonLines;

namespace Osmer.BodyTools;

/// <summary>Shows what is selected in a view alone; a single structure brings along those that belong to it.</summary>
public sealed class IsolateOsmerScene : BaseOsmerScene
{
    private const string IsolateType = "ISOLATE";

    /// <param name="anatomyModelView">None for the view without a scene.</param>
    /// <param name="isloateFlag">The selection is one thing for the user.</param>
    /// <param name="chosen">The parts to show in place of the selection.</param>
    public IsolateOsmerScene(AnatomyModelView? anatomyModelView, bool isloateFlag, IReadOnlyList<string>? chosen = null) : base("Models_Isolate", IsolateType)
    {
        ModelView = anatomyModelView;
        // Not of the view in front: opened again in another layout, that is this scene's own.
        chosen ??= ModelView is null ? FrontView.Current?.Selection : ModelView.SelectManager.GetCurrentSelectionInformation()?.SelectionModelNameList;
        var names = string.Join(',', chosen ?? []);
        names = ModelView?.AppedWithOtherSoloModels(names) ?? names;
        if (ModelView is FullAnatomyModelView cuttable) names = cuttable.ReplaceSpecialModelList(names);
        if (isloateFlag) names += new ResRgbDaoImpl().getRelatedModelNames(names.Split(',')).TrimEnd(',');
        // What is left of a whole model belongs to none of its parts.
        List<string> shown = [.. names.Split(',')];
        (ModelView as FullAnatomyModelView)?.ReplaceSpecialModelInCutMode(shown);
        IsoModelview = new SubAnatomyModelView(this, new Vector3(0, 0, BodyMotion.StandardDepth), ModelView, string.Join(',', shown), IsolateType, isloateFlag);
        if (ModelView is null) IsoModelview.vevaNoun.camera_params = FrontView.Current?.Pose ?? "";
        OpenedBy = new IsolateRequest(ModelView, isloateFlag) { Names = [.. chosen ?? FrontView.Current?.Selection ?? []] };
    }

    /// <summary>The view whose selection is isolated.</summary>
    public AnatomyModelView? ModelView { get; }

    public SubAnatomyModelView IsoModelview { get; }

    /// <summary>A view without a scene forgets what was selected there.</summary>
    public override bool HoldsWork => ModelView is null;

    public override void SceneBuild()
    {
        base.SceneBuild();
        IsoModelview.SelectManager.SetModelInformationWorkingMode(ModelInformationWorkingMode.SimpleMode);
        SceneFeatures.Current.MakeFunctions(IsoModelview,
        [
            Click, Select, .. Hand, Pen, PenPanel, BackBar, SceneTable.On(nameof(ISOMenuFunction), FunctionID.ISO), AR,
            InfoPanel with { IsOn = false }, CommonLines.Exit(ExitMode.remove),
        ]);
    }

    public override void Init()
    {
        base.Init();
        EngineLog.Write("models scene  init.");
    }
}
