using System.Numerics;
using static Osmer.Viewer.Scene.FunctionID;

namespace Osmer.Viewer.Scene;

/// <summary>The scenes of the viewer itself, and the pieces from which features put their own recipes together.</summary>
public static class SceneTable
{
    private const string ModelsScene = "ModelsOsmerScene";
    private const string PaintingProduct = "somatrix";
    private const string WholeBody = "VEVA0001";

    /// <summary>Views that are exercises in finding acupoints.</summary>
    private static readonly Dictionary<string, string> Exercises = new()
    {
        ["JMDW001"] = "十二经脉定位练习",
        ["JMDW002"] = "奇经八脉定位练习",
        ["JMDW003"] = "经外奇穴定位练习",
    };

    public static readonly FunctionLine[] LayersOrNot =
    [
        On("RightMenu3D", RightMenu, "noLayer") with { When = scene => !HasLayers(scene) },
        On("RightMenu3D", RightMenu, "Layer") with { When = HasLayers },
        Off("LayerFunction", Layer) with { When = HasLayers },
    ];

    public static readonly FunctionLine PreSelection = On("PreSelectionFunction", PreSelectionFunction);

    public static readonly ViewLine OrientationFigure = new("XiaoRenModelView", ModelView_XiaoRenView, [On("XiaoRenFunction", XiaoRen)])
    {
        Noun = "XIAOREN",
        Position = new Vector3(0, -0.25f, -0.78f),
    };

    /// <summary>The title of an exercise, or nothing when the number is another view's.</summary>
    public static string? FindExercise(string number) => Exercises.GetValueOrDefault(number);

    /// <summary>The scene for a type of view, or nothing while it is still to come.</summary>
    public static SceneRecipe? Find(string sceneType) => SceneFeatures.Current.FindRecipe(sceneType);

    internal static void AddTo(SceneFeatures scenes)
    {
        scenes.AddTypes(ModelsScene, "MODELS", "DetailSystem");
        scenes.AddRecipe(BodyScene(ModelsScene, [PreSelection, .. BodyTools(), .. LayersOrNot]));
        scenes.AddTypes("FbxToolsOsmerScene", "FBX_TOOL");
    }

    public static SceneRecipe BodyScene(string name, FunctionLine[] tools) => new(name,
    [
        new("AnatomyModelView", ModelView_Anatomy,
        [
            On("ModelClickFunction", FunctionID.ModelClick),
            On("ModelSelectFunction", ModelSelect),
            On("RotationFunction", Rotation),
            On("ZoomFunction", Zoom),
            On("PanFunction", Pan),
            On("ARFunction", ARSlam),
            On("LeftMenuFunction", LeftMenu),
            On("RecordFunction", Record, "uiInOtherPlace"),
            On("ModelMessageFunction", ModelMessage, "only text,SSP,animation,GN,LS,DL") with { When = scene => scene.SceneNoun == WholeBody },
            On("ModelMessageFunction", ModelMessage, "without GN,LS,DL") with { When = scene => scene.SceneNoun != WholeBody },
            On("TopParentChildLevelMenuFunction", TopParentMenu),
            On("TeachPanelFunction", Teach, "3DBrush"),
            Off("TeachPenFuction", TeachPen),
            Off("CursorModeFunction", CursorMode),
            .. tools,
            On("ModelSearchFunction", SearchFunction),
            On("ExitFunction", ExitFunction, nameof(ExitMode.showTip)),
        ]),
        OrientationFigure,
    ])
    {
        ExpectedType = "MODELS",
        WrongTypeLog = "Scene error :the nonu is not a models type!",
    };

    public static FunctionLine[] BodyTools() =>
    [
        Off("SplitModeFunction", SpliteMode),
        Off("PaintMapFunction", PaintMap) with { When = _ => InitConfigHandler.currApp == PaintingProduct },
        Off("GIFShareFunction", GIFShareFunction),
    ];

    private static bool HasLayers(ViewScene scene) => scene.SceneType == "MODELS" && SceneManagement.MayUseLayers(scene.SceneNoun);

    public static FunctionLine On(string name, FunctionID id, string setting = "") => new(name, id, true, setting);

    public static FunctionLine Off(string name, FunctionID id) => new(name, id, false);
}
