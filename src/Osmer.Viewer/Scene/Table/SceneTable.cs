using System.Numerics;
using static Osmer.Viewer.Scene.FunctionID;

namespace Osmer.Viewer.Scene;

/// <summary>Which scene opens for a view, and what the scenes consist of. A new feature adds its line here.</summary>
public static class SceneTable
{
    private const string ModelsScene = "ModelsOsmerScene";
    private const string OralScene = "OralSceneController";
    private const string PaintingProduct = "somatrix";
    private const string WholeBody = "VEVA0001";

    /// <summary>The scene for each type of view row. Types that are missing here have no scene of their own.</summary>
    private static readonly Dictionary<string, string> ScenesByType = new()
    {
        ["MODELS"] = ModelsScene,
        ["DetailSystem"] = ModelsScene,
        ["Oral"] = OralScene,
        ["FBX_TOOL"] = "FbxToolsOsmerScene",
        ["ACU_ERXUE"] = "ErXueOsmerScene",
        ["ACU_ERKUO"] = "ErKuoOsmerScene",
        ["ACU"] = "ACUOsmerScene",
        ["AcuSystem"] = "ACUSystemOsmerScene",
        ["ANATOMY_TRAIN"] = "AnatomyTrainOsmerScene",
        ["KF_ANIMATION"] = "BuildingUpBodySceneController",
        ["SPORT_ANIMATION"] = "BuildingUpBodySceneController",
        ["YOGA_ANIMATION"] = "YogaMotionScene",
        ["MUSCLE_ANIMATION"] = "MuscleMotionScene",
        ["GUANJIE_ANIMATION"] = "MuscleMotionScene",
        ["DZFX"] = "MotionAnalysisScene",
        ["GJYD"] = "GJYDScene",
        ["CFD"] = "CFDScene",
        ["PSJ"] = "PSJSceneController",
        ["ALL_START_STOP"] = "QzdOsmerScene",
        ["CLD"] = "GXBZJGOsmerScene",
        ["ALL_BONE_Form"] = "GXBZJGOsmerScene",
        ["ALL_BONE_SIGN"] = "GXBZJGOsmerScene",
        ["ALL_BONE_STRUCTRURE"] = "GXBZJGOsmerScene",
        ["ScanModel"] = "ScanModelScene",
    };

    /// <summary>Views that are exercises in finding acupoints.</summary>
    private static readonly Dictionary<string, string> Exercises = new()
    {
        ["JMDW001"] = "十二经脉定位练习",
        ["JMDW002"] = "奇经八脉定位练习",
        ["JMDW003"] = "经外奇穴定位练习",
    };

    private static readonly FunctionLine[] LayersOrNot =
    [
        On("RightMenu3D", RightMenu, "noLayer") with { When = scene => !HasLayers(scene) },
        On("RightMenu3D", RightMenu, "Layer") with { When = HasLayers },
        Off("LayerFunction", Layer) with { When = HasLayers },
    ];

    private static readonly FunctionLine PreSelection = On("PreSelectionFunction", PreSelectionFunction);

    private static readonly ViewLine OrientationFigure = new("XiaoRenModelView", ModelView_XiaoRenView, [On("XiaoRenFunction", XiaoRen)])
    {
        Noun = "XIAOREN",
        Position = new Vector3(0, -0.25f, -0.78f),
    };

    private static readonly Dictionary<string, SceneRecipe> Recipes = new SceneRecipe[]
    {
        BodyScene(ModelsScene, [PreSelection, .. BodyTools(), .. LayersOrNot]),
        BodyScene(OralScene, [.. BodyTools(), .. LayersOrNot, PreSelection]),
    }.ToDictionary(recipe => recipe.Class);

    /// <summary>The title of an exercise, or nothing when the number is another view's.</summary>
    public static string? FindExercise(string number) => Exercises.GetValueOrDefault(number);

    /// <summary>The scene for a type of view, or nothing while it is still to come.</summary>
    public static SceneRecipe? Find(string sceneType) =>
        ScenesByType.TryGetValue(sceneType, out var scene) ? Recipes.GetValueOrDefault(scene) : null;

    private static SceneRecipe BodyScene(string name, FunctionLine[] tools) => new(name,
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

    private static FunctionLine[] BodyTools() =>
    [
        Off("SplitModeFunction", SpliteMode),
        Off("PaintMapFunction", PaintMap) with { When = _ => InitConfigHandler.currApp == PaintingProduct },
        Off("GIFShareFunction", GIFShareFunction),
    ];

    private static bool HasLayers(ViewScene scene) => scene.SceneType == "MODELS" && SceneManagement.MayUseLayers(scene.SceneNoun);

    private static FunctionLine On(string name, FunctionID id, string setting = "") => new(name, id, true, setting);

    private static FunctionLine Off(string name, FunctionID id) => new(name, id, false);
}
