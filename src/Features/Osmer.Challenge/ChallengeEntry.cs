/*
 * Connects the challenge to the viewer through the given Wiring, and adds two entries to the
 * unsaved work, so that leaving a stage and leaving a training each ask with their own text.
 */
using Osmer.Module;
using Osmer.Viewer.Leaving;

namespace Osmer.Challenge;

/// <summary>Registers the anatomy challenge: the host's command, and the view, function and panel of its scene.</summary>
public static class ChallengeEntry
{
    public static void PlugIn(Wiring wiring)
    {
        wiring.Commands.RegisterOpener(ReactMessage.SceneReactMessage.OpenChallengeGame, ChallengeGameControler.OpenChallengeGame);
        wiring.Scenes.AddView((scene, line) => new ChallengeGameModelView(scene, scene.SceneNoun, line.Id, line.Position));
        wiring.Scenes.AddFunction((view, line) => new ChallengeGameFunction((AnatomyModelView)view, line.Id, ((ChallengeGameScene)view.Scene).info, line.IsOn));
        wiring.Panels.Add<ChallengeGamePanel>();
        UnsavedWork.Current.Add(new(scene => IsPlayed(scene, isStage: true)) { QuestionText = (int)ChallengeText.LeaveStage });
        UnsavedWork.Current.Add(new(scene => IsPlayed(scene, isStage: false)) { QuestionText = (int)ChallengeText.LeaveTraining });
    }

    /// <summary>
    /// A level whose type isn't StageMode counts as training, so a scene with a level matches
    /// exactly one of the two entries; a scene without one matches neither.
    /// </summary>
    private static bool IsPlayed(BaseOsmerScene scene, bool isStage) =>
        scene is ChallengeGameScene { info.challengeTollgate: { } level } && (level.tollgateSortType == challengeTollgate.StageMode) == isStage;
}
