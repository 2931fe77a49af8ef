/*
 * Hands the wiring the factories, panels and commands for drawing, sharing and recording, and
 * gives UnsavedWork its checks for strokes and GIFs. The checks read the state when they are
 * called, not when they are registered. Each splits on IsBase: without a scene the shared
 * instances hold the state, otherwise the functions of the scene and its views do.
 */
using Osmer.Module;
using Osmer.Viewer.Leaving;

namespace Osmer.Teaching;

/// <summary>Registers what a teacher draws and shares with.</summary>
public static class TeachingEntry
{
    private const int UnfinishedGifText = 5405;

    public static void PlugIn(Wiring wiring)
    {
        ToolbarFeatures.Current.Pens = dramline.instance;
        wiring.Scenes.AddFunction((view, line) => new TeachPenFuction(view, line.Id, line.IsOn));
        wiring.Scenes.AddFunction((view, line) => new TeachPanelFunction(view, line.Id, line.IsOn, line.Setting == "3DBrush"));
        wiring.Scenes.AddFunction((view, line) => new XueGongSJFunction(view, line.Id, line.IsOn));
        wiring.Scenes.AddSceneFunction((scene, line) => new TeachPenSceneFuction(scene, line.Id, line.IsOn));

        UnsavedWork.Current.Add(new(HasStrokes) { EndsAtStepBack = true });
        UnsavedWork.Current.Add(new(IsRecordingGif) { EndsAtStepBack = true, QuestionText = UnfinishedGifText });
        // In a view without a scene a step back from what lies over it brings these back.
        UnsavedWork.Current.Add(new(scene => IsBase(scene) && UIFunction.instance is { HasWaitingDrawing: true }));
        // IsRecordingGif leaves out a paused recording without a scene, so this entry and that one
        // don't both hold at once. This one doesn't set EndsAtStepBack.
        UnsavedWork.Current.Add(new(scene => IsBase(scene) && GIFControllerSetting.instance.IsPaused) { QuestionText = UnfinishedGifText });

        wiring.Scenes.AddFunction((view, line) => new GIFShareFunction(view, line.Id, line.IsOn));
        ShareCommands.Register(wiring.Commands);
        wiring.Panels.Add<GIFSharePanel>();
        wiring.OlderViews.Leaving += GIFControllerSetting.instance.Stop;
        ShotManager.instance.LeavingMainScene += GIFControllerSetting.instance.Pause;

        wiring.Neighbours.Recorder = RecordPanelController.Instance;
        wiring.Panels.Add<RecordPanel>();
    }

    private static bool IsBase(BaseOsmerScene scene) => SceneManagement.instance.isNullScene(scene);

    /// <summary>
    /// In a real scene strokes can lie with the pens of a single view or with the scene's own pens,
    /// so both are asked.
    /// </summary>
    private static bool HasStrokes(BaseOsmerScene scene) => IsBase(scene)
        ? dramline.instance.HasStrokes
        : scene.FunctionsOfViews<TeachPenFuction>().Any(pens => pens.HasStrokes) || scene.Functions.OfType<TeachPenSceneFuction>().Any(pens => pens.HasStrokes);

    private static bool IsRecordingGif(BaseOsmerScene scene) => IsBase(scene)
        ? GIFControllerSetting.instance is { isGif: true, IsPaused: false }
        : scene.FunctionsOfViews<GIFShareFunction>().Any(sharing => sharing.isGif);
}
