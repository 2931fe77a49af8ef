/*
 * Holds ready-made pieces of scene recipes and registers the viewer's own recipes with
 * SceneFeatures. AddTo puts in the models scene, the FBX tool and the recipes of ExamRecipes. Find
 * asks SceneFeatures.Current, so what it returns depends on what has been registered there by
 * then. A recipe is only data until ViewScene hands it to SceneFeatures to be built. Functions are
 * made in the order of their lines, so the order in these lists matters.
 */
using System.Numerics;
using static Osmer.Viewer.Scene.CommonLines;
using static Osmer.Viewer.Scene.FunctionID;

namespace Osmer.Viewer.Scene;

/// <summary>The scenes of the viewer itself, and the pieces from which features put their own recipes together.</summary>
public static class SceneTable
{
    /// <summary>The class of the view that shows the whole anatomy; what is made for it is its fullest form, a <c>FullAnatomyModelView</c>.</summary>
    public const string BodyView = "AnatomyModelView";

    private const string ModelsScene = "ModelsOsmerScene";
    private const string NoModelsLog = "Scene error :the nonu is not a models type!";
    private const string WholeBody = "VEVA0001";

    /// <summary>The numbers that open lists of exercises, with their titles.</summary>
    private static readonly Dictionary<string, (string Chinese, string English)> Exercises = new()
    {
        ["qa2d001"] = ("系统解剖学", "Systematic anatomy"),
        ["qa2d002"] = ("局部解剖学", "Regional anatomy"),
        ["JMDW001"] = ("十二经脉定位练习", "Points of the twelve meridians"),
        ["JMDW002"] = ("奇经八脉定位练习", "Points of the eight vessels"),
        ["JMDW003"] = ("经外奇穴定位练习", "Extra points"),
    };

    /// <summary>
    /// The first two lines have the same name and opposite conditions, so a scene gets just one of
    /// them: "Layer" along with LayerFunction when HasLayers holds, otherwise "noLayer" alone.
    /// Change both conditions together, or a scene could get the right menu twice or not at all.
    /// </summary>
    public static readonly FunctionLine[] LayersOrNot =
    [
        On("RightMenu3D", RightMenu, "noLayer") with { When = scene => !HasLayers(scene) },
        On("RightMenu3D", RightMenu, "Layer") with { When = HasLayers },
        Off("LayerFunction", Layer) with { When = HasLayers },
    ];

    public static readonly FunctionLine PreSelection = On("PreSelectionFunction", PreSelectionFunction);

    /// <summary>
    /// The fixed Noun gives the figure a row of its own; without it the scene's row would be used.
    /// </summary>
    public static readonly ViewLine OrientationFigure = new("XiaoRenModelView", ModelView_XiaoRenView, [On("XiaoRenFunction", XiaoRen)])
    {
        Noun = "XIAOREN",
        Position = new Vector3(0, -0.25f, -0.78f),
    };

    /// <summary>
    /// Case counts in these keys: "qa2d001" is an exercise, "QA2D001" is not.
    /// </summary>
    public static IEnumerable<string> ExerciseNumbers => Exercises.Keys;

    /// <summary>The title of an exercise, or nothing when the number is another view's.</summary>
    public static string? FindExercise(string number) =>
        !Exercises.TryGetValue(number, out var title) ? null : MultiLanguageSystem.Instance.CurrentLanguage == Language.Language_CN ? title.Chinese : title.English;

    /// <summary>The scene for a type of view, or nothing while it is still to come.</summary>
    public static SceneRecipe? Find(string sceneType) => SceneFeatures.Current.FindRecipe(sceneType);

    internal static void AddTo(SceneFeatures scenes)
    {
        scenes.AddTypes(ModelsScene, "MODELS", "DetailSystem");
        scenes.AddRecipe(BodyScene(ModelsScene, [PreSelection, On("CutFunction", Cut), .. BodyTools(), .. LayersOrNot]));
        // The enum is named here because a bare Scene would mean the namespace Osmer.Viewer.Scene.
        var tool = new ViewLine(nameof(NullModelView), ModelView_NULL, [On("FBXToolTest", FunctionID.Scene) with { IsEssential = true }]);
        scenes.AddRecipe(new("FbxToolsOsmerScene", [tool]) { ExpectedType = "MODELS", WrongTypeLog = NoModelsLog, KeepsScenesBelow = true, HoldsWork = true }, "FBX_TOOL");
        foreach (var recipe in ExamRecipes.All) scenes.AddRecipe(recipe);
    }

    /// <summary>
    /// The given tools are made after the common ones but before PartSearch and Exit, so a caller
    /// can't change what ends the body view. The two ModelMessageFunction lines exclude each other:
    /// VEVA0001 gets the "only text" setting, any other noun the "without" one.
    /// </summary>
    public static SceneRecipe BodyScene(string name, FunctionLine[] tools) => new(name,
    [
        new(BodyView, ModelView_Anatomy,
        [
            Click, Select, .. Hand, AR, ToolMenu, Pictures, Undo,
            On("ModelMessageFunction", ModelMessage, "only text,SSP,animation,GN,LS,DL") with { When = scene => scene.SceneNoun == WholeBody },
            On("ModelMessageFunction", ModelMessage, "without GN,LS,DL") with { When = scene => scene.SceneNoun != WholeBody },
            On("TopParentChildLevelMenuFunction", TopParentMenu),
            On("TeachPanelFunction", Teach, "3DBrush"),
            Pen,
            Off("CursorModeFunction", CursorMode),
            .. tools,
            PartSearch,
            Exit(ExitMode.showTip),
        ]),
        OrientationFigure,
    ])
    {
        ExpectedType = "MODELS",
        WrongTypeLog = NoModelsLog,
    };

    public static FunctionLine[] BodyTools() => [Off("SplitModeFunction", SpliteMode), PaintBoards, Share];

    /// <summary>A scene without models: its functions draw a page.</summary>
    public static SceneRecipe Page(string name, params FunctionLine[] functions) => new(name, []) { Functions = functions };

    /// <summary>
    /// A "DetailSystem" scene has no layers whatever its noun, since the type is tested first and
    /// MayUseLayers is then not asked.
    /// </summary>
    private static bool HasLayers(ViewScene scene) => scene.SceneType == "MODELS" && SceneManagement.MayUseLayers(scene.SceneNoun);

    public static FunctionLine On(string name, FunctionID id, string setting = "") => new(name, id, true, setting);

    public static FunctionLine OnScene(string name, FunctionID id, string setting = "") => On(name, id, setting) with { IsOfScene = true };

    public static FunctionLine Off(string name, FunctionID id) => new(name, id, false);
}
