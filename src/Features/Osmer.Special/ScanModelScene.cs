/*
 * Describes the scene as data: Recipe names one body view with its lines of tools, and an
 * orientation figure beside it. Both properties build their value anew at each read and keep no
 * state. Some lines depend on the scene's noun, which is tested through When once a scene is
 * there.
 */
using static Osmer.Viewer.Scene.FunctionID;
using static Osmer.Viewer.Scene.SceneTable;

namespace Osmer.Special;

/// <summary>The scene of a scanned specimen: the usual tools of the body, and the marks of points on it.</summary>
internal static class ScanModelScene
{
    /// <summary>
    /// Decides between the two ModelMessageFunction lines. Their conditions are opposite, so a
    /// scene gets one of them: the noun "VEVA0001" the first, any other noun the second.
    /// </summary>
    private const string WholeBody = "VEVA0001";

    public static SceneRecipe Recipe => new(nameof(ScanModelScene), [new("AnatomyModelView", ModelView_Anatomy, Functions), OrientationFigure])
    {
        ExpectedType = SceneTYPE.ScanModel,
        WrongTypeLog = "Scene error :the nonu is not a models type!",
    };

    /// <summary>
    /// The two ZSMX lines share the id ScanModel, so that id alone doesn't tell them apart.
    /// LayersOrNot is a list, spread into its place here.
    /// </summary>
    private static FunctionLine[] Functions =>
    [
        On("ModelClickFunction", ModelClick),
        On("ModelSelectFunction", ModelSelect),
        On("RotationFunction", Rotation),
        On("ZoomFunction", Zoom),
        On("PanFunction", Pan),
        On("ARFunction", ARSlam),
        On("AcuLeftMenuFunction", AcuLeftMenu, "JML"),
        On("ModelMessageFunction", ModelMessage, "only text,SSP,animation,GN,LS,DL") with { When = scene => scene.SceneNoun == WholeBody },
        On("ModelMessageFunction", ModelMessage, "without GN,LS,DL") with { When = scene => scene.SceneNoun != WholeBody },
        On("TopParentChildLevelMenuFunction", TopParentMenu),
        On("TeachPanelFunction", Teach, "3DBrush"),
        Off("TeachPenFuction", TeachPen),
        Off("CursorModeFunction", CursorMode),
        PreSelection,
        Off("SplitModeFunction", SpliteMode),
        CommonLines.PaintBoards,
        On("ZSMXPointFunction", ScanModel),
        On("ZSMXRightMenuFunction", ScanModel),
        Off("GIFShareFunction", FunctionID.GIFShareFunction),
        .. LayersOrNot,
        On("ModelSearchFunction", SearchFunction),
        On("ExitFunction", FunctionID.ExitFunction, nameof(ExitMode.showTip)),
    ];
}
