/*
 * Plugs the meridian and acupoint scenes into the viewer through the Wiring object that PlugIn
 * receives. The scene recipes name views and functions as text lines; the factories added here
 * build the objects from those lines, taking the id, the on state and a setting from each. Two
 * bars are served: the one that belongs to a scene of meridians, and ListeningBar.Current, which
 * is shown in scenes of type KAYA. LeaveSection picks between them when the host asks for a step
 * back.
 */
using Osmer.Viewer.Marks;
using static Osmer.Core.ReactMessage;

namespace Osmer.Acupuncture;

/// <summary>Registers the views of meridians and acupoints.</summary>
public static class AcupunctureEntry
{
    public static void PlugIn(Wiring wiring)
    {
        AcupunctureRecipes.AddTo(wiring.Scenes);
        // The line's own noun wins; without one the view takes the noun of the scene. The view
        // becomes an exam as soon as one of its function lines carries AcuExamOperation.
        wiring.Scenes.AddView((scene, line) => new ACUModelView(scene, line.Noun ?? scene.SceneNoun, line.Id, line.Position)
        {
            IsExam = line.Functions.Any(function => function.Id == FunctionID.AcuExamOperation),
        });
        // The search goes to the id under which every recipe here places its view; its data passes
        // unchanged.
        wiring.Commands.Forward(SceneReactMessage.searchACU, FunctionID.ModelView_Anatomy, SceneMessageCMD.SearchACU, data => data);
        wiring.Scenes.AddFunction((view, line) => new AcuBottomMenuFunction(view, line.Id, line.IsOn));
        wiring.Panels.Add<CanvasKWTMBottom>();
        LoadMarker.Instance.Props.Add(new MeridianInLesson());
        PlugInMenus(wiring);
        // Before the bar: the module's last messages still find it.
        wiring.OlderViews.Leaving += KWTMCtrl.instance.ExitKWTM;
        wiring.Neighbours.Meridians = KWTMCtrl.instance;
        PlugInListeningBar(wiring);
    }

    private static void PlugInMenus(Wiring wiring)
    {
        // Enum.Parse is case-sensitive and throws on an unknown name, so the setting in a recipe
        // must match an AcuLeftType member exactly.
        wiring.Scenes.AddFunction((view, line) =>
            new AcuLeftMenuFunction(view, line.Id, Enum.Parse<AcuLeftType>(line.Setting), line.IsOn, view.Scene is ViewScene { PptRkeyMode: PPTRkeyMode.None }));
        wiring.Scenes.AddFunction((view, line) =>
            new AcuRightMenuFunction(
                view, line.Id, line.IsOn, Enum.Parse<AcuAnatomyState>(line.Setting),
                line.Has("anatomyInfo") ? AcuAnatomyInfo.Trains : AcuAnatomyInfo.Meridians));
        wiring.Scenes.AddFunction((view, line) => new AcuQiuMenuListFunction(view, line.Id, line.IsOn));
        wiring.Scenes.AddFunction((view, line) => new AcuSearchFunction(view, line.Id, line.IsOn));
        wiring.Panels.Add<JLSearchPanel>();
        wiring.Panels.Add<AcuParentPanel>();
    }

    private static void PlugInListeningBar(Wiring wiring)
    {
        var bar = ListeningBar.Current;
        wiring.Neighbours.MeridianBar = bar;
        // Event handlers run in the order they were added, so this comes after ExitKWTM, which
        // PlugIn has added first.
        wiring.OlderViews.Leaving += bar.Hide;
        wiring.OlderViews.OnInitMoudleController += (_, sceneType) =>
        {
            if (sceneType == SceneTYPE.KAYA) bar.Show();
        };
        SceneCommands.PagesInView[SceneTYPE.POUMIAN] = LeaveSection;
        wiring.Commands.Register(SceneReactMessage.PhysicalBack, _ => bar.PressBack());
        wiring.Commands.Register(SceneReactMessage.KWTMKAYABottomState, bar.SetState);
    }

    /// <summary>The host's step back, in a scene of meridians or beside the nerves.</summary>
    private static bool LeaveSection()
    {
        // A front scene of its own decides alone: if it has no bar function, the result is null
        // and the listening bar is not tried.
        KWTMBottomBar? bar = FrontView.OwnScene is { } scene ? scene.FunctionsOfViews<AcuBottomMenuFunction>().FirstOrDefault()?.bottomPanel : ListeningBar.Current.Instance;
        // False means that no section was open and no step was made; a missing bar counts the
        // same.
        if (bar is not { PouMianContent.active: true }) return false;
        bar.PouMianBack();
        return true;
    }
}
