/*
 * Registers the exercise pages and their controller as functions of scenes, and the acupuncture
 * question operation as a function of a view. The lambdas read their request and settings from the
 * scene and table line they are given. PlugIn also sets the way to open a bank by number and
 * title, and has the shared ExamDefined finish its work on quitting.
 */
namespace Osmer.Exams;

/// <summary>Registers the exercises: their chapters, both kinds of question, and the book of mistakes.</summary>
public static class ExamsEntry
{
    public static void PlugIn(Wiring wiring)
    {
        var scenes = wiring.Scenes;
        // The cast lets a null request through but throws on one of another type.
        scenes.AddSceneFunction((scene, line) => new ChapterFunction(scene, line.Id, (ExerciseList)scene.Request!, line.IsOn));
        scenes.AddSceneFunction((scene, line) => new ErrorChapterFunction(scene, line.Id, (ExerciseList)scene.Request!, line.IsOn));
        scenes.AddSceneFunction((scene, line) => new ExamOptionControllerFunction(scene, line.Id, line.IsOn));
        // The setting must name a member, such as "Error"; other words make Enum.Parse throw.
        scenes.AddSceneFunction((scene, line) => new ExamOptionUIFunction(scene, line.Id, Enum.Parse<ExamOptionMode>(line.Setting), line.IsOn));
        scenes.AddSceneFunction((scene, line) => new AcuExamUIFunction(scene, line.Id, ModeOf(scene), line.IsOn));
        scenes.AddFunction((view, line) => new AcuExamOperationFunction(view, line.Id, ModeOf(view.Scene), line.IsOn));
        ViewSwitch.Current.MakeExercise = (number, title) => ExamScene.ForChapters(new ExerciseList(number, title));
        ViewerContext.Current.World.Quitting += () => ExamDefined.GetInstance().Finish();
    }

    /// <summary>
    /// Any scene without a mode as its request counts as Normal.
    /// </summary>
    private static ExamOptionMode ModeOf(BaseOsmerScene scene) => scene is ViewScene { Request: ExamOptionMode mode } ? mode : ExamOptionMode.Normal;
}
