/*
 * Connects the motion views, their functions and a panel with the program at start. PlugIn adds
 * the recipes, which name views and functions by strings, and then the factories that build them
 * from a scene or view and a line of the recipe. The strings in MotionRecipes equal the class
 * names built here, so a renamed class needs its string changed too. Two older views, the pelvic
 * floor and DZFX, go through their own controllers instead of a recipe.
 */
using Osmer.Information;
using Osmer.Module;

namespace Osmer.Motion;

/// <summary>Registers the views in which muscles, joints and people move.</summary>
public static class MotionEntry
{
    public static void PlugIn(Wiring wiring)
    {
        MotionRecipes.AddTo(wiring.Scenes);
        PlugInMuscles(wiring);
        PlugInStages(wiring.Scenes);
        PlugInExercises(wiring.Scenes);
        PlugInPelvicFloor(wiring);
    }

    private static void PlugInMuscles(Wiring wiring)
    {
        // The muscle is known only if a MotionRequest opened the scene; otherwise null is passed.
        wiring.Scenes.AddView((scene, line) => new AnimationModelView(scene, line.Id, line.Position, (scene.Request as MotionRequest)?.Muscle, 0, 0, 0, 0));
        wiring.Scenes.AddFunction((view, line) => new AnimModelMessageFunction((AnimationModelView)view, line.Id, line.IsOn));
        wiring.Scenes.AddFunction((view, line) => new AnimPanelFunction((AnimationModelView)view, line.Id, line.IsOn));
        wiring.Panels.Add<AnimPanel>();
    }

    private static void PlugInExercises(SceneFeatures scenes)
    {
        scenes.AddView((scene, line) => new BuildingUpBodyModelView(scene, line.Id, line.Position, null, 0, 0, 0, 0));
        // The casts here and below hold only while the recipes put these functions on a view of
        // that class; on another they throw.
        scenes.AddFunction((view, line) => new BuildingUpBodyFunction((BuildingUpBodyModelView)view, line.Id, line.IsOn));
        scenes.AddFunction((view, line) =>
        {
            // The cast is to the base class because both the yoga scene and the sport scene, whose
            // view derives from it, use this panel.
            var panel = new YogaModelMessageFunction((AnimationModelView)view, line.Id, line.IsOn);
            // The setting must be the name of a ModeChooseType, as "SimpleAllMenu" in the recipes
            // is; any other text makes Enum.Parse throw while the scene is built.
            panel.PreSetSceneMenu(view.Noun, view.GetNounName(), Enum.Parse<ModeChooseType>(line.Setting));
            return panel;
        });
        scenes.AddView((scene, line) => new GJYDModelView(scene, line.Id, line.Position));
        scenes.AddFunction((view, line) => new GJYDFunction(view, line.Id, line.IsOn));
    }

    private static void PlugInPelvicFloor(Wiring wiring)
    {
        // The line already registered is copied, and only the members named here change. Choice is
        // read from the controller at once, whereas Enter and Exit look for the instance when they
        // run.
        wiring.OlderViews.Add(SceneTYPE.GUPEN_ANIMATION, wiring.OlderViews.LineOf(SceneTYPE.GUPEN_ANIMATION) with
        {
            Enter = row => PelvicRecoverTimelineCtrl.instance.OpenAnim(row.nounNo),
            Exit = _ => PelvicRecoverTimelineCtrl.instance.ExitAnim(),
            Choice = PelvicRecoverTimelineCtrl.instance.Choice,
            Canvas = MainCanvasMode.Hidden,
        });
        wiring.Commands.Register(ReactMessage.SceneReactMessage.ExitGuPenAnim, _ => PelvicRecoverTimelineCtrl.instance.BackBtn());
        // Later, for the reset itself puts the body into the middle of the window.
        ToolbarFeatures.Current.SubSceneResets[SceneTYPE.GUPEN_ANIMATION] = () => ViewerContext.Current.World.MainThread.Post(PelvicRecoverTimelineCtrl.instance.Restart);
        // Leaving by the scene command takes the same way as the ExitGuPenAnim message above.
        SceneCommands.SubSceneExits[SceneTYPE.GUPEN_ANIMATION] = () => PelvicRecoverTimelineCtrl.instance.BackBtn();
        wiring.OlderViews.Add(SceneTYPE.DZFX, wiring.OlderViews.LineOf(SceneTYPE.DZFX) with { Enter = row => AnimSceneCtrl.Instance.Enter(row), Exit = _ => AnimSceneCtrl.Instance.Exit() });
    }

    private static void PlugInStages(SceneFeatures scenes)
    {
        scenes.AddView((scene, line) => new PhasesAnimationModelView(scene, line.Id, line.Position, 0, 0, 0, 0));
        scenes.AddFunction((view, line) => new StageMenuListFuction((PhasesAnimationModelView)view, line.Id, line.IsOn));
        scenes.AddFunction((view, line) => new StageAnimFuntion((PhasesAnimationModelView)view, line.Id, line.IsOn));
        // From here on the functions take any view, as the detail ones stand on a
        // PhasesAnimationModelView in the rehab scene and on an AnimationModelView in others.
        scenes.AddFunction((view, line) => new RightMeunFuntion(view, line.Id, line.IsOn));
        scenes.AddFunction((view, line) => new DetailAnimationFuntion(view, line.Id, line.IsOn));
        scenes.AddFunction((view, line) => new DetailRigthMeunFuntion(view, line.Id, line.IsOn));
        scenes.AddFunction((view, line) => new SceneInfoFunction(view, line.Id, line.IsOn));
    }
}
