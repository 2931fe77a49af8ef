/*
 * Describes each motion scene as data: a name, its views and the function lines on them. AddTo
 * registers the recipes by group, and where a scene is opened by a request, also the factory that
 * turns the request into a scene. Shared lines stand in the fields above and are spread into the
 * lists, so a change there reaches every scene that uses them. The Scene helper builds the usual
 * recipe with one view, and exceptions are made on its result with "with".
 */
using static Osmer.Viewer.Scene.CommonLines;
using static Osmer.Viewer.Scene.SceneTable;

namespace Osmer.Motion;

/// <summary>What the scenes of moving muscles, joints and people consist of.</summary>
internal static class MotionRecipes
{
    private const string DetailScene = "MotionDetailScene";

    private const string AnimationView = "AnimationModelView";
    private const string PhasesView = "PhasesAnimationModelView";
    /// <summary>
    /// It has to be a constant, since SetAnimExitMode uses it as a pattern.
    /// </summary>
    private const string JointType = "GUANJIE_ANIMATION";

    /// <summary>In an upright window a longer line would reach the shoulder.</summary>
    private const int JointsText = 6006, JointsTextUpright = 6008;

    private static readonly FunctionLine[] Touch = [Click, .. Hand];
    private static readonly FunctionLine[] Teaching = [Pen, PenPanel, BackBar];
    private static readonly FunctionLine[] Details = [On("DetailAnimationFuntion", FunctionID.DetailAnim), On("DetailRigthMeunFuntion", FunctionID.RightMenu)];
    private static readonly FunctionLine SceneInfo = On("SceneInfoFunction", FunctionID.SceneInfo);
    private static readonly FunctionLine Player = On("AnimPanelFunction", FunctionID.MuscleAnimMenu);
    /// <summary>
    /// A copy that starts switched off; InfoPanel itself stays as it is for the other scenes.
    /// </summary>
    private static readonly FunctionLine RestingInfoPanel = InfoPanel with { IsOn = false };
    private static readonly FunctionLine AskingExit = Exit(ExitMode.showTip);

    /// <summary>It begins with the tabs of the scene's row, on the page that the setting names.</summary>
    private static readonly FunctionLine ExercisePanel = On("YogaModelMessageFunction", FunctionID.ModelMessage, "SimpleAllMenu");

    public static void AddTo(SceneFeatures scenes)
    {
        AddExercises(scenes);
        AddAnalyses(scenes);
        AddJoints(scenes);
        // One exit line is made for each ExitMode, and each applies only when SetAnimExitMode
        // gives its mode. A scene opened by a MotionRequest therefore gets the line for remove,
        // and the showTip line is left out.
        scenes.AddRecipe(Scene("MuscleMotionScene", "MUSCLE_ANIMATION", "Muscle Motion", AnimationView,
        [
            Click.With("isForbiddenAnimClickBlankPause"), .. Hand, On("AnimModelMessageFunction", FunctionID.ModelMessage), .. Teaching, Player, AR,
            .. Enum.GetValues<ExitMode>().Select(mode => Exit(mode) with { When = scene => SetAnimExitMode(scene) == mode }),
        ]), "MUSCLE_ANIMATION", JointType);
        // The request is kept on the scene because it is read later: the view and the message
        // panel take the muscle from it, and the exit mode depends on it.
        scenes.AddScene<MotionRequest>("MuscleMotionScene", (recipe, request) => new ViewScene(recipe, request.Noun, request.Mode) { Request = request });
        // It has no exit line, teaching tools or panel.
        scenes.AddRecipe(
            Scene("AnimationOsmerScene", "MODELS", "models", AnimationView, [Click, Select, .. Hand]) with { HidesCoverAfterLoad = false, KeepsScenesBelow = true });
    }

    private static void AddExercises(SceneFeatures scenes)
    {
        var sport = Scene("BuildingUpBodySceneController", "SPORT_ANIMATION", "Sport Motion", "BuildingUpBodyModelView",
            [.. Touch, .. Teaching, On("BuildingUpBodyFunction", FunctionID.BuildingUpBody), ExercisePanel, AskingExit]);
        // Scene sets a single expected type, so the second has to be allowed here. The view tells
        // the two apart: KF_ANIMATION begins with the man, SPORT_ANIMATION with the woman.
        scenes.AddRecipe(sport with { OtherTypes = ["KF_ANIMATION"] }, "KF_ANIMATION", "SPORT_ANIMATION");
        scenes.AddRecipe(
            Scene("YogaMotionScene", "YOGA_ANIMATION", "Yoga Motion", AnimationView, [.. Touch, .. Teaching, Player, ExercisePanel, AskingExit]), "YOGA_ANIMATION");
        // No type follows the recipe; MotionEntry gives GUPEN_ANIMATION to the pelvic floor
        // controller.
        scenes.AddRecipe(Scene("RehabMotionScene", "GUPEN_ANIMATION", "Rehab Motion", PhasesView, [.. Touch, .. Details, SceneInfo, InfoPanel, Pen, AskingExit]));
    }

    private static void AddJoints(SceneFeatures scenes)
    {
        FunctionLine[] common = [.. Touch, On("GJYDFunction", FunctionID.GJYD), InfoPanel, Pen];
        // The two conditions are opposites, so one hint applies at a time: 6008 in an upright
        // window, 6006 otherwise.
        FunctionLine[] hints =
        [
            Hint(JointsText) with { When = _ => !UIManager.Ui.IsPortrait },
            Hint(JointsTextUpright) with { When = _ => UIManager.Ui.IsPortrait },
        ];
        // The orientation figure is a second view, which GJYDFunction opens by a message once the
        // panels stand. These recipes don't go through Scene, so no expected type is set for them.
        scenes.AddRecipe(new("GJYDScene", [View([PenPanel, BackBar.With("isHideBackBtn"), AskingExit, .. hints]), OrientationFigure]), "GJYD");
        scenes.AddRecipe(new(nameof(GJYDSecondScene), [View([PenPanel with { Setting = "3DBrush" }, BackBar with { Setting = "20" }, Exit(ExitMode.remove)])]));
        // The name must match that of the recipe above; nameof in both places keeps them together
        // with the class.
        scenes.AddScene<MarkedJointRequest>(nameof(GJYDSecondScene), (recipe, request) => new GJYDSecondScene(recipe, request.Joint));

        // Puts the lines that both skeleton scenes share before those of the one scene.
        ViewLine View(FunctionLine[] own) => new(nameof(GJYDModelView), FunctionID.ModelView_Anatomy, [.. common, .. own]);
    }

    private static void AddAnalyses(SceneFeatures scenes)
    {
        scenes.AddRecipe(Scene("MotionAnalysisScene", "DZFX", "DZFX", PhasesView,
        [
            .. Touch, On("StageMenuListFuction", FunctionID.AnimLeftMenu), On("StageAnimFuntion", FunctionID.StageAnim),
            On("RightMeunFuntion", FunctionID.RightMenu), RestingInfoPanel, SceneInfo, Undo, Pen, AskingExit,
        ]), "DZFX");
        // Registered without a type, since a JointRequest opens it.
        var detail = Scene(DetailScene, "DZFX", "DZFX", AnimationView, [.. Touch, .. Details, RestingInfoPanel, SceneInfo, Pen, Exit(ExitMode.remove)]);
        scenes.AddRecipe(detail with { HidesCoverAfterLoad = false });
        scenes.AddScene<JointRequest>(DetailScene, (recipe, request) =>
        {
            // The number goes to SceneInfoFunction before the scene exists, because its factory
            // passes only the view and the line, and this scene doesn't carry the request.
            SceneInfoFunction.HandOver(request.Joint);
            return new ViewScene(recipe, request.Joint, PPTRkeyMode.CopyPTT);
        });
        scenes.AddRecipe(Scene("JointMotionScene", JointType, "Joint Motion", AnimationView, [.. Touch, .. Details, SceneInfo, InfoPanel, Pen, AskingExit]));
    }

    /// <summary>An animation that lies over another view goes back there; only one that stands alone asks first.</summary>
    private static ExitMode SetAnimExitMode(ViewScene scene) => scene switch
    {
        { Request: MotionRequest } => ExitMode.remove,
        { PptRkeyMode: PPTRkeyMode.None } => ExitMode.removeToPPTPlay,
        { SceneType: JointType } => ExitMode.remove,
        _ => ExitMode.showTip,
    };

    /// <summary>
    /// The type is checked by the type argument, while typeInLog only fills the message: MODELS is
    /// logged as "models". The cover is hidden after loading unless the caller turns that off.
    /// </summary>
    private static SceneRecipe Scene(string name, string type, string typeInLog, string view, FunctionLine[] functions) =>
        new(name, [new(view, FunctionID.ModelView_Anatomy, functions)])
        {
            ExpectedType = type,
            WrongTypeLog = $"Scene error :the nonu is not a {typeInLog} type!",
            HidesCoverAfterLoad = true,
        };
}
