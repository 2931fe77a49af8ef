using static Osmer.Viewer.Scene.SceneTable;

namespace Osmer.Viewer.Scene;

/// <summary>The functions that the recipes of many features share.</summary>
public static class CommonLines
{
    public static readonly FunctionLine Click = On("ModelClickFunction", FunctionID.ModelClick);
    public static readonly FunctionLine Select = On("ModelSelectFunction", FunctionID.ModelSelect);

    /// <summary>Turning, zooming and moving the body.</summary>
    public static readonly FunctionLine[] Hand =
        [On("RotationFunction", FunctionID.Rotation), On("ZoomFunction", FunctionID.Zoom), On("PanFunction", FunctionID.Pan)];

    public static readonly FunctionLine AR = On("ARFunction", FunctionID.ARSlam);
    public static readonly FunctionLine ToolMenu = On("LeftMenuFunction", FunctionID.LeftMenu);
    public static readonly FunctionLine Undo = On("RecordFunction", FunctionID.Record, "uiInOtherPlace");
    public static readonly FunctionLine InfoPanel = On("ModelMessageFunction", FunctionID.ModelMessage);
    public static readonly FunctionLine PartSearch = On("ModelSearchFunction", FunctionID.SearchFunction);
    public static readonly FunctionLine Pen = Off("TeachPenFuction", FunctionID.TeachPen);

    /// <summary>Without the 3D brush.</summary>
    public static readonly FunctionLine PenPanel = On("TeachPanelFunction", FunctionID.Teach);

    /// <summary>Its setting is its order on the page.</summary>
    public static readonly FunctionLine BackBar = On("TeachSubSceneFunction", FunctionID.TeachSubScene, "30");

    public static readonly FunctionLine Share = Off("GIFShareFunction", FunctionID.GIFShareFunction);
    public static readonly FunctionLine PaintBoards =
        Off("PaintMapFunction", FunctionID.PaintMap) with { When = _ => business.IsAnatomy(InitConfigHandler.currApp) };

    /// <summary>Goes with the tool menu, which has its button.</summary>
    public static readonly FunctionLine Pictures = Off("ImportImageFunction", FunctionID.ImportImage);

    /// <summary>Says beside the body what is seen there; the text has this number.</summary>
    public static FunctionLine Hint(int text) => On("ViewHintFunction", FunctionID.ViewHint, $"{text}");

    public static FunctionLine PartsMenu(string type) => On("RightMenu3D", FunctionID.RightMenu, type);

    public static FunctionLine Exit(ExitMode mode) => On("ExitFunction", FunctionID.ExitFunction, mode.ToString());

    public static FunctionLine ExitScene(ExitMode mode) => OnScene("ExitSceneFunction", FunctionID.ExitSceneFunction, mode.ToString());
}
