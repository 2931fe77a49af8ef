/*
 * Lists what the scenes of exercises and mistakes are made of, as data from which SceneFeatures
 * makes views and functions by class name. Only the acupuncture exam has a 3D view here; the
 * others are pages of functions.
 */
using static Osmer.Viewer.Scene.CommonLines;
using static Osmer.Viewer.Scene.SceneTable;

namespace Osmer.Viewer.Scene;

/// <summary>The scenes of exercises and of the book of mistakes; the chosen questions and the mode come as the scene's request.</summary>
internal static class ExamRecipes
{
    /// <summary>
    /// Belongs to the scene, so it is made with the scene even among the functions of ACUModelView.
    /// </summary>
    private static readonly FunctionLine Controller = OnScene("ExamOptionControllerFunction", FunctionID.ExamOptionController);

    public static IEnumerable<SceneRecipe> All =>
    [
        new("AcuExamScene",
        [
            new("ACUModelView", FunctionID.ModelView_Anatomy,
            [
                .. Hand,
                On("CursorModeFunction", FunctionID.CursorMode, "places"),
                ExitScene(ExitMode.remove),
                Controller,
                OnScene("AcuExamUIFunction", FunctionID.ExamOption) with { IsEssential = true },
                On("AcuExamOperationFunction", FunctionID.AcuExamOperation),
            ])
            {
                // Set on the view as soon as it is made, before its functions are.
                LoadMode = AssetLoadMode.LoadEmergency,
            },
        ]),
        Page("ExamScene", Shown("ChapterFunction", FunctionID.Exam), ExitScene(ExitMode.removeToModelLib)),
        Questions("ExamOptionScene", "Normal"),
        Questions("ErrorExamOptionScene", "Error"),
        Page("ErrorChapterScene", Shown("ErrorChapterFunction", FunctionID.ErrorExam), ExitScene(ExitMode.remove)),
    ];

    /// <summary>
    /// The mode travels as the setting of ExamOptionUIFunction.
    /// </summary>
    private static SceneRecipe Questions(string name, string mode) =>
        Page(name, Controller, Shown("ExamOptionUIFunction", FunctionID.ExamOption, mode), ExitScene(ExitMode.remove));

    /// <summary>
    /// If its class isn't registered, CanBuild refuses the whole scene instead of leaving the line
    /// out.
    /// </summary>
    private static FunctionLine Shown(string name, FunctionID id, string setting = "") => OnScene(name, id, setting) with { IsEssential = true };
}
