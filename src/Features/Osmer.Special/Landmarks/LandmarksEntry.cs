/*
 * Joins the landmark feature to the viewer: PlugIn runs once per wiring and registers scenes,
 * hooks for the older views, toolbar actions and the host's commands. One structure can be shown
 * in two ways, and Open chooses between them. Where an older view is open without a scene of its
 * own, Controller.Single turns it into a sub view; otherwise a LandmarkRequest opens a scene. That
 * request travels on the scene, where the view factory builds from it and later calls of Open
 * recognise it.
 */
using Osmer.Viewer.Marks;
using static Osmer.Core.ReactMessage;

namespace Osmer.Special;

/// <summary>Registers the landmarks: their scenes, their module for the views without one, and the host's commands.</summary>
internal static class LandmarksEntry
{
    private const int NothingToShowText = 2804;

    private static BzjgFunctionTypeCtrl Controller => BzjgFunctionTypeCtrl.Instance;

    public static void PlugIn(Wiring wiring)
    {
        wiring.Neighbours.Landmarks = Controller;
        // The lambda is run when the parameter is asked for, so it gives the host's text of the
        // structure standing at that moment, and an empty text when none does.
        LoadMarker.Instance.SceneParams[SceneTYPE.BONE_Form] = () => Controller.IsSingleMode ? Controller.Single._bzStr : "";
        AddScenes(wiring.Scenes);
        AddModules(wiring.OlderViews, ToolbarFeatures.Current);
        // The three openers differ only in the kind they pass. It selects the rows and the scene
        // type: chooseGXJG passes Structures, so Open queries "JG" and requests "BONE_STRUCTRURE".
        wiring.Commands.RegisterOpener(SceneReactMessage.chooseGXJG, data => Open(data, TypeInfoData.Structures), onlyFromHost: true);
        wiring.Commands.RegisterOpener(SceneReactMessage.chooseGXBZ, data => Open(data, TypeInfoData.Landmarks), onlyFromHost: true);
        wiring.Commands.RegisterOpener(SceneReactMessage.chooseGXXT, data => Open(data, TypeInfoData.Forms), onlyFromHost: true);
        foreach (var command in new[] { SceneReactMessage.CancelSelectGXJG, SceneReactMessage.CancelSelectGXBZ, SceneReactMessage.CancelSelectGXXT })
            wiring.Commands.Register(command, Cancel);
    }

    private static void AddScenes(SceneFeatures scenes)
    {
        // A scene opened by Open or for camera recording carries its request; one without it is
        // built from its noun and the line's id.
        scenes.AddView((scene, line) => scene.Request is LandmarkRequest request
            ? new BzjgXtModelView(scene, line.Position, request)
            : new BzjgXtModelView(scene, scene.SceneNoun, line.Id, line.Position));
        scenes.AddFunction((view, line) => new BZJGMenuFunction(view, line.Id, line.IsOn)
        {
            currentMessageMode = line.Setting == "0" ? BZJGMenuFunction.MessageMode.simple : BZJGMenuFunction.MessageMode.multi,
        });
        scenes.AddScene<LandmarkRequest>("SingleGxBzjgOsmerScene", (recipe, request) =>
            new ViewScene(recipe, request.SmName, request.SceneType) { Request = request, PptRkeyMode = request.Mode });
        // Wrapping the landmark in a LandmarkRequest lets the same view factory serve this scene,
        // with no anatomy and no entries.
        scenes.AddScene<LandmarkCameraRequest>("SingleBzjgCameraParamsRecordScene", (recipe, request) => new ViewScene(recipe, request.Noun, request.SceneType)
        {
            Request = new LandmarkRequest(request.SceneType, null, request.Landmark.sm_name, request.Landmark.rgb, [], PPTRkeyMode.CopyPTT),
        });
    }

    private static void AddModules(OlderViews views, ToolbarFeatures toolbar)
    {
        foreach (var type in new[] { SceneTYPE.ALL_BONE_STRUCTRURE, SceneTYPE.ALL_BONE_SIGN, SceneTYPE.ALL_BONE_Form })
        {
            // The copy keeps the rest of the existing line. A type added to this loop also needs a
            // case in TypeInfoData.OfScene, because its null is not handled here.
            views.Add(type, views.LineOf(type) with { Enter = _ => Controller.InitData(TypeInfoData.OfScene(type)!), Exit = _ => Controller.ExitBzjgFunctionType() });
            toolbar.MainSceneResets[type] = Controller.ExitBzjgFunctionType;
            toolbar.MainSceneUi[type] = isUse => Controller.SetBzjgClickModelState(isUse, false);
        }

        // A structure stands only when its boxes have come.
        views.Add(SceneTYPE.BONE_Form, views.LineOf(SceneTYPE.BONE_Form) with { TellsTitle = true, Enter = _ => TellTitleUnlessSingle() });
        // ExitBZJG returns at once when neither a structure nor painted parts stand, and does not
        // bring back the view before.
        views.Leaving += () => Controller.Single.ExitBZJG();
        // Here the view before does come back. The check is needed because ExitSingleJGScene tells
        // the host "exitSubScene" without asking whether a structure stands.
        ShotManager.instance.LeavingMainScene += () =>
        {
            if (Controller.IsSingleMode) Controller.Single.ExitSingleJGScene();
        };
        toolbar.SubSceneUi[SceneTYPE.BONE_Form] = isUse => Controller.SetBzjgClickModelState(isUse, false);
        // The toolbar's own reset of the body comes after this one.
        toolbar.SubSceneResets[SceneTYPE.BONE_Form] = () => ViewerContext.Current.World.MainThread.Post(Controller.Single.PlaceCamera);
        // Unlike the lambdas above, this binds the Single that exists now, so the controller must
        // be available during PlugIn.
        SceneCommands.SubSceneExits[SceneTYPE.BONE_Form] = Controller.Single.ExitSingleJGScene;
    }

    private static void TellTitleUnlessSingle()
    {
        // For a single structure, SingleStructure.TakeBoxes sends this message after lighting the
        // row; sending it here as well would tell the host twice, the first time too early.
        if (!Controller.IsSingleMode) SceneManagement.instance.SendEndTitleMsg();
    }

    /// <summary>
    /// Over a scene "back" would never reach the sub view, so there the structure opens as from its bone's tab; and so it does where no view is open
    /// that could come back.
    /// </summary>
    private static void Open(string data, TypeInfoData kind)
    {
        if (JgInfoData.Read(data) is not { HasKnownPart: true } info)
        {
            // The view before would go for an empty one.
            Tell.Trouble(NothingToShowText);
            ViewSwitch.TellNoSuchView(JgInfoData.Read(data)?.SmName);
            return;
        }

        var scene = FrontView.OwnScene;
        if (scene is null && OlderViews.Current.IsOpen)
        {
            // InitSingleData sends "openSubScene" itself, so returning here keeps the host from
            // hearing it twice.
            Controller.Single.InitSingleData(data, kind);
            return;
        }

        // Rows that share a sm_ch_name become one entry, the first being kept: A, B, A gives A, B.
        List<BZJGXT> entries = [.. new ResBzjgDaoImpl().QueryBzjgBySmNameAndType(info.SmName, kind.splitType).Select(BZJGXT.Read).DistinctBy(entry => entry.sm_ch_name)];
        var isSecond = scene is ViewScene { Request: LandmarkRequest };
        // Replacing keeps the flag: opened over no scene it is true, and stays true for the next
        // structure that takes its place; over any other kind of scene it is false.
        var isOnly = scene is null or ViewScene { Request: LandmarkRequest { IsOnly: true } };
        // Of several in a row the host hears only that the last one stands.
        ViewQueue.Current.GiveUp(view => view.Scene is ViewScene { Request: LandmarkRequest { IsHosts: true } });
        // The replaced scene gives up its title message, as the new one owes it instead.
        if (isSecond) scene!.OwesTitle = false;
        else VexaMessageManager.Instance?.SendMessageToRn("openSubScene");
        SceneManagement.instance.SendParaToNextScene("chooseBZJGData", info.Rgb);
        SceneFeatures.Current.Open(
            new LandmarkRequest(kind.SingleSceneType, isSecond ? null : FrontView.Current?.Anatomy, info.SmName, info.Rgb, entries, PPTRkeyMode.CopyPTT) { IsHosts = true, IsOnly = isOnly },
            isSecond ? AddScentType.ReplaceCurrent : AddScentType.Overlay,
            owesTitle: true);
    }

    private static void Cancel(string data)
    {
        osmer_log.osmer_write_log($"===CancelSelectGXBZ==={data}");
        // This clears the controller's own colouring, the next step a landmark scene in front. The
        // host's data is only logged.
        Controller.ResetOldSelectColor();
        if (FrontView.Current?.Anatomy is BzjgXtModelView view) view.SendMessageInModelView(FunctionID.OutOfModelView, FunctionID.All, SceneMessageCMD.CancelSelect);
    }
}
