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
        wiring.OlderViews.OnInitSubmodel += (sceneType, exit) => CranialNerveCtrl.Instance.Init(sceneType, exit);
        wiring.OlderViews.Add(SceneTYPE.CranialNerve, Line<CranialNervePanel>(() => CranialNerveCtrl.Instance.Enter(), () => CranialNerveCtrl.Instance.Exit()));
        wiring.OlderViews.Add(SceneTYPE.CirculatorySystem, Line<CirculatorySystemPanel>(() => CirculatorySystemCtrl.Instance.Enter(), () => CirculatorySystemCtrl.Instance.Exit()));
        ToolbarFeatures.Current.MainSceneResets[SceneTYPE.CirculatorySystem] = () => UIManager.GetModule<CirculatorySystemPanel>()?.Init(null, isResume: false);
        ToolbarFeatures.Current.MainSceneResets[SceneTYPE.NerveConduction] = () => UIManager.GetModule<NerveConductionPanel>()?.Init(null, isResume: false);
        wiring.OlderViews.Add(SceneTYPE.NerveConduction, Line<NerveConductionPanel>(() => NerveConductionCtrl.Instance.Enter(), () => NerveConductionCtrl.Instance.Exit()));
        wiring.Commands.RegisterOpener(SceneReactMessage.OpenNerveConductionSt, id =>
        {
            osmer_log.osmer_write_log("===OpenNerveConductionSt======" + id);
            NerveConductionCtrl.Instance.IntoShiTuByClickVideoMenu(id);
        });
    }

    private static void PlugInEntrapments(Wiring wiring)
    {
        var module = SJKYCtrl.instance;
        wiring.Neighbours.Entrapments = module;
        wiring.OlderViews.Add(SceneTYPE.KAYA, Line(module.InitALL, module.ExitSJKY) with { StopsPicking = true, Keep = module.Keep });
        ToolbarFeatures.Current.MainSceneResets[SceneTYPE.KAYA] = module.Reset;
        ToolbarFeatures.Current.MainSceneUi[SceneTYPE.KAYA] = isBack =>
        {
            // The pens give all taps back when they end, whatever the page.
            if (isBack) module.RefreshPicking();
        };
        wiring.Commands.Register(SceneReactMessage.connectMuscle, module.ShowConnectMuscle);
        wiring.Commands.Register(SceneReactMessage.consoleConnectMuscle, _ => module.ConsoleShowConnectMuscle());
        wiring.Commands.Register(SceneReactMessage.kayaMuscle, module.ShowKaYaMuscle);
        wiring.Commands.Register(SceneReactMessage.consoleKaYaMuscle, _ => module.ConsoleShowYingXiangBUwei());
        wiring.Commands.Register(SceneReactMessage.kayaModel, _ => module.ShowKAYAModel());
        wiring.Commands.Register(SceneReactMessage.yingxiangbuwei, _ => module.ShowQY());
    }

    private static OlderViewLine Line<T>(Action enter, Action exit) where T : StructurePanel => Line(enter, exit) with
    {
        Keep = () =>
        {
            var keep = UIManager.GetModule<T>()?.Keep();
            return () =>
            {
                if (UIManager.GetModule<T>() is { } panel) keep?.Invoke(panel);
            };
        },
    };

    /// <summary>Each of them brings its own buttons and tells of a tapped part itself, so toolbar and information panel stay away.</summary>
    private static OlderViewLine Line(Action enter, Action exit) => new()
    {
        Canvas = MainCanvasMode.Hidden,
        Enter = _ =>
        {
            ModelMessageController.Instance.DisablePanel();
            enter();
        },
        Exit = _ =>
        {
            ModelMessageController.Instance.DisablePanel();
            ModelMessageController.Instance.SetActive(true);
            exit();
        },
    };
}
