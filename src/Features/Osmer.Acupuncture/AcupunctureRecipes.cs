/*
 * Describes five scenes as recipes: each has one view and the list of functions that work in it,
 * registered under a key such as ACU or ANATOMY_TRAIN. The function lines are plain data; the
 * factories added in AcupunctureEntry turn the acupuncture ones into objects and parse their
 * settings. Lines shared by several scenes are fields, while LeftMenu and RightMenu make a line
 * for each setting.
 */
using static Osmer.Viewer.Scene.CommonLines;
using static Osmer.Viewer.Scene.SceneTable;

namespace Osmer.Acupuncture;

/// <summary>What the scenes of meridians and acupoints consist of.</summary>
internal static class AcupunctureRecipes
{
    private const string AcuView = "ACUModelView";
    private const int EarText = 6007;

    /// <summary>
    /// Every scene below begins with these, so a change here reaches all five.
    /// </summary>
    private static readonly FunctionLine[] Touch = [Click, Select, .. Hand];
    /// <summary>
    /// The with expression copies the line, so only this copy starts switched off; the ear scene
    /// makes its own parts menu, which keeps the state PartsMenu gives it.
    /// </summary>
    private static readonly FunctionLine RestingPartsMenu = PartsMenu("EmptyLayer") with { IsOn = false };
    private static readonly FunctionLine BottomBar = On("AcuBottomMenuFunction", FunctionID.AcuBottomMenu);
    private static readonly FunctionLine PointList = On("AcuQiuMenuListFunction", FunctionID.AcuQiuRightMenu);
    private static readonly FunctionLine PointSearch = On("AcuSearchFunction", FunctionID.AcuSearchMenu);

    /// <summary>Where there is a bar, the home command is its to answer.</summary>
    private static readonly FunctionLine ExitByButton = Exit(ExitMode.showTip).With("DisablePhysicalKey");

    public static void AddTo(SceneFeatures scenes)
    {
        // The only scene with neither a parts menu nor a point list.
        scenes.AddRecipe(Scene("ACUSystemOsmerScene", AcuView,
        [
            .. Touch, PenPanel, Undo, Pen, PointSearch, InfoPanel, RightMenu("HIDE"), LeftMenu("Default"), BottomBar, ExitByButton,
        ]), "AcuSystem");
        scenes.AddRecipe(Scene("ACUOsmerScene", AcuView,
        [
            .. Touch, RestingPartsMenu, LeftMenu("Default"), RightMenu("SHOW"), BottomBar, PenPanel, Undo, PointList, Pen,
            PointSearch, InfoPanel, ExitByButton,
        ]), "ACU");
        // Its right menu has an anatomyInfo: text 6 at rest, text 101 when switched.
        scenes.AddRecipe(Scene("AnatomyTrainOsmerScene", AcuView,
        [
            .. Touch, RestingPartsMenu, LeftMenu("JML"), RightMenu("SHOW").With("anatomyInfo"), BottomBar, PenPanel, Undo, PointList, Pen,
            InfoPanel, ExitByButton,
        ]), "ANATOMY_TRAIN");
        // The ear scene uses the general body view and has no bar, so it searches parts instead of
        // points and its exit keeps the physical key. Giving it ExitByButton would leave the home
        // command without the bar that answers it elsewhere.
        scenes.AddRecipe(Scene("ErKuoOsmerScene", BodyView,
        [
            .. Touch, LeftMenu("erkuo"), PartsMenu("noLayer"), PenPanel, Undo, Pen, PartSearch, InfoPanel, Exit(ExitMode.showTip), Hint(EarText),
        ]), "ACU_ERKUO");
        scenes.AddRecipe(Scene("ErXueOsmerScene", AcuView,
        [
            .. Touch, RestingPartsMenu, LeftMenu("erxue"), RightMenu("HIDE"), BottomBar, PenPanel, Undo, PointList, Pen,
            PointSearch, InfoPanel, On("OutLineFunction", FunctionID.All), ExitByButton,
        ]), "ACU_ERXUE");
    }

    /// <summary>
    /// The view's id must stay ModelView_Anatomy, because AcupunctureEntry forwards the host's
    /// acupoint search to that id.
    /// </summary>
    private static SceneRecipe Scene(string name, string view, FunctionLine[] functions) => new(name, [new(view, FunctionID.ModelView_Anatomy, functions)])
    {
        ExpectedType = "ACU",
        WrongTypeLog = "Scene error :the nonu is not a ACU type!",
    };

    /// <summary>
    /// The text is parsed as an AcuLeftType, with matching case; the compiler can't catch a
    /// misspelt one.
    /// </summary>
    private static FunctionLine LeftMenu(string type) => On("AcuLeftMenuFunction", FunctionID.AcuLeftMenu, type);

    /// <summary>
    /// The text must name an AcuAnatomyState. An added anatomyInfo, as in the train scene, makes
    /// the factory choose Trains instead of Meridians.
    /// </summary>
    private static FunctionLine RightMenu(string anatomyState) => On("AcuRightMenuFunction", FunctionID.AcuRightMenu, anatomyState);
}
