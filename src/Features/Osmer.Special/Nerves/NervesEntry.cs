/*
 * Connects four small views to the older views, the toolbar and the host's commands. Both Line
 * helpers wrap a view's enter and exit actions so that the information panel is put away around
 * them; the generic one also saves and restores the choice through a StructurePanel. Trapped
 * nerves are wired separately, because their module supplies its own choice and answers several
 * host commands.
 */
using Osmer.Information;
using Osmer.Module;
using static Osmer.Core.ReactMessage;

namespace Osmer.Special;

/// <summary>Registers the four small views on nerves and blood: trapped nerves, cranial nerves, circulation and signals.</summary>
internal static class NervesEntry
{
    public static void PlugIn(Wiring wiring)
    {
        PlugInEntrapments(wiring);
        wiring.Panels.Add<CranialNervePanel>();
        wiring.Panels.Add<CirculatorySystemPanel>();
        wiring.Panels.Add<NerveConductionPanel>();
        // The scene type is handed on unfiltered, so nothing here limits Init to the cranial
        // nerves.
        wiring.OlderViews.OnInitSubmodel += (sceneType, exit) => CranialNerveCtrl.Instance.Init(sceneType, exit);
        // The lambdas look up the controller at each entry and exit, not at registration.
        wiring.OlderViews.Add(SceneTYPE.CranialNerve, Line<CranialNervePanel>(SceneTYPE.CranialNerve, () => CranialNerveCtrl.Instance.Enter(), () => CranialNerveCtrl.Instance.Exit()));
        wiring.OlderViews.Add(SceneTYPE.CirculatorySystem, Line<CirculatorySystemPanel>(SceneTYPE.CirculatorySystem, () => CirculatorySystemCtrl.Instance.Enter(), () => CirculatorySystemCtrl.Instance.Exit()));
        // A reset starts the panel anew with no data; StructurePanel.Init, unless overridden,
        // forgets the tapped structure and closes its text. Without a panel nothing happens.
        ToolbarFeatures.Current.MainSceneResets[SceneTYPE.CirculatorySystem] = () => UIManager.GetModule<CirculatorySystemPanel>()?.Init(null, isResume: false);
        ToolbarFeatures.Current.MainSceneResets[SceneTYPE.NerveConduction] = () => UIManager.GetModule<NerveConductionPanel>()?.Init(null, isResume: false);
        wiring.OlderViews.Add(SceneTYPE.NerveConduction, Line<NerveConductionPanel>(SceneTYPE.NerveConduction, () => NerveConductionCtrl.Instance.Enter(), () => NerveConductionCtrl.Instance.Exit()));
        wiring.Commands.RegisterOpener(SceneReactMessage.OpenNerveConductionSt, id =>
        {
            osmer_log.osmer_write_log("===OpenNerveConductionSt======" + id);
            NerveConductionCtrl.Instance.IntoShiTuByClickVideoMenu(id);
        });
    }

    private static void PlugInEntrapments(Wiring wiring)
    {
        // Taken once, so the neighbour entry, the view line, the toolbar and the commands all act
        // on the same module.
        var module = SJKYCtrl.instance;
        wiring.Neighbours.Entrapments = module;
        // IsOnItsWay is a lambda so that it is read at each question, while Choice is read once,
        // here.
        wiring.OlderViews.Add(SceneTYPE.KAYA, Line(SceneTYPE.KAYA, module.InitALL, module.ExitSJKY) with { StopsPicking = true, Choice = module.Choice, IsOnItsWay = () => module.IsOnItsWay });
        ToolbarFeatures.Current.MainSceneResets[SceneTYPE.KAYA] = module.Reset;
        ToolbarFeatures.Current.MainSceneUi[SceneTYPE.KAYA] = isBack =>
        {
            // The pens give all taps back when they end, whatever the page.
            if (isBack) module.RefreshPicking();
        };
        // Only connectMuscle and kayaMuscle pass the host's text on; the other commands drop it.
        wiring.Commands.Register(SceneReactMessage.connectMuscle, module.ShowConnectMuscle);
        wiring.Commands.Register(SceneReactMessage.consoleConnectMuscle, _ => module.ConsoleShowConnectMuscle());
        wiring.Commands.Register(SceneReactMessage.kayaMuscle, module.ShowKaYaMuscle);
        wiring.Commands.Register(SceneReactMessage.consoleKaYaMuscle, _ => module.ConsoleShowYingXiangBUwei());
        wiring.Commands.Register(SceneReactMessage.kayaModel, _ => module.ShowKAYAModel());
        wiring.Commands.Register(SceneReactMessage.yingxiangbuwei, _ => module.ShowQY());
    }

    private static OlderViewLine Line<T>(string type, Action enter, Action exit) where T : StructurePanel => Line(type, enter, exit) with
    {
        // Without a panel the choice is null and showing one does nothing. The constraint on T
        // gives access to Choice and Show.
        Choice = ViewChoice.Of<StructureChoice>(() => UIManager.GetModule<T>()?.Choice, (choice, _) => UIManager.GetModule<T>()?.Show(choice)),
    };

    /// <summary>Each of them brings its own buttons and tells of a tapped part itself, so toolbar and information panel stay away.</summary>
    private static OlderViewLine Line(string type, Action enter, Action exit) => OlderViews.Current.LineOf(type) with
    {
        Canvas = MainCanvasMode.Hidden,
        Enter = _ =>
        {
            // The panel goes before the view's own enter action runs, so nothing that action does
            // is undone here.
            ModelMessageController.Instance.DisablePanel();
            enter();
        },
        Exit = _ =>
        {
            ModelMessageController.Instance.DisablePanel();
            // Activation comes before the view's own exit, so the controller is on again even if
            // that exit throws.
            ModelMessageController.Instance.SetActive(true);
            exit();
        },
    };
}
