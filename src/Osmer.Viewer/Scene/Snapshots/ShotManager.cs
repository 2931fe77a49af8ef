using System.Diagnostics;
using Osmer.Viewer.Models;

namespace Osmer.Viewer.Scene;

/// <summary>Takes the state of the view in front as a plain record and applies such a record again, in a scene or without one.</summary>
public sealed class ShotManager : ISnapshots
{
    private Action? bringStepsBack, bringDrawingBack;

    /// <summary>Comes before the main view is kept for a sub view, so that whoever has borrowed the body can put it back.</summary>
    public event Action? LeavingMainScene;

    /// <summary>A view without a scene is back as it was left; what no snapshot holds can be put right.</summary>
    public event Action? MainSceneCameBack;

    public static ShotManager instance => ViewerContext.Current.Shared<ShotManager>();

    public MainSceneShot? SceneRecoveryallmark { get; private set; }
    public MainSceneShot? SubSceneRecoveryallmark { get; private set; }

    /// <summary>The parts with which the view began, each with its place and flags of that time.</summary>
    public IReadOnlyList<(Model Part, modelState State)> StandardList { get; private set; } = [];

    private static Neighbours Neighbours => ViewerContext.Current.Neighbours;

    /// <summary>Pose, selection, and the parts that differ from the view's standard state; empty while no body is in front.</summary>
    public allMarkCompress SaveShot()
    {
        var pulled = FrontView.Current?.Pulled ?? [];
        var shot = Save(view => PartStates.Of(view)
            .Where(entry => pulled.ContainsKey(entry.Name) || PartStates.Differs(entry.Part, entry.Standard)).Select(entry => PartStates.Describe(entry.Name, entry.Part)));
        PartStates.NotePulled(shot, pulled);
        return shot;
    }

    /// <summary>The same for courseware and recordings: by the parts' state indices, and without their places.</summary>
    public allMarkCompress SavePPTShot() => Save(view =>
        PartStates.Of(view).Where(entry => entry.Standard != PartStates.IndexOf(entry.Part))
            .Select(entry => new modelState { N = entry.Name, T = PartStates.Describe(entry.Name, entry.Part).T }));

    /// <summary>Applies a snapshot to the view in front, which must be the one that it was taken in.</summary>
    public void RevertShot(allMarkCompress shot) => Revert(shot, movesBody: true);

    public void RevertShot(allMark shot) => RevertShot(shot.ToCompact());

    /// <summary>Over when the parts that a snapshot shows have loaded behind the running view, or nothing more is coming.</summary>
    public Step WhenLoaded(allMarkCompress shot) => WhenLoaded([.. (shot.mdatas ?? []).Where(state => state.IsCut || state.FindStateIndex() != StateLists.Hidden).Select(state => state.N)]);

    /// <summary>The same for some parts by name.</summary>
    public Step WhenLoaded(List<string> names) =>
        Step.Until(() => !Neighbours.Loader.isBusy() || FrontView.Current is not { } view || names.TrueForAll(view.Parts.ContainsKey));

    /// <summary>The view as it is now, for a snapshot that was applied before all its parts had come: with the selection that it couldn't have yet.</summary>
    public allMarkCompress GoOnWith(allMarkCompress shot)
    {
        var now = SaveShot();
        now.isSpliteMode = shot.isSpliteMode;
        // Whoever has selected something else meanwhile keeps it.
        if (!now.Selected.TrueForAll(shot.Selected.Contains)) return now;
        // In a view without a scene the parts' own states light them.
        var lit = (shot.mdatas ?? []).FindAll(state => state.IsSelected && FrontView.Current?.Parts.GetValueOrDefault(state.N) is { isActive: true, isSeleted: false });
        now.mdatas = [.. (now.mdatas ?? []).Where(state => !lit.Exists(other => other.N == state.N)), .. lit];
        (now.selection, now.is_multi_Mode) = (shot.Selected, shot.is_multi_Mode);
        return now;
    }

    public touch_params? GetModelPosition() => FrontView.Current is { } view ? view.Anatomy?.GetModelPosition() ?? BodyPose.Take(view.Body, view.Models) : null;

    public void changeModelPosition(touch_params? pose)
    {
        if (pose is not { IsPose: true })
        {
            osmer_log.error_log("touch_params is null !");
        }
        else if (FrontView.Current is { Anatomy: { } anatomy })
        {
            anatomy.StopCameraAnim();
            anatomy.ChangeCamera(pose);
        }
        else if (FrontView.Current is { } view)
        {
            view.Body.Entity.World.Tweens.Stop(view.Body);
            BodyPose.Apply(pose, view.Body, view.Models);
            Neighbours.LittleMap.SynchronousLittleModel();
        }
    }

    /// <summary>Changes only the parts that a snapshot lists.</summary>
    [Offered]
    public void changeModelState(allMarkCompress shot)
    {
        if (FrontView.Current is not { } view) return;
        if (view.Anatomy is { } anatomy) new SceneRestore(view, anatomy).changeModelState(shot);
        else new RegistryRestore(ModelControll.instance!).changeModelState(shot);
    }

    public void SaveMainSceneShot()
    {
        LeavingMainScene?.Invoke();
        SceneRecoveryallmark = Keep();
        if (SceneRecoveryallmark is { OfScene: null }) (bringStepsBack, bringDrawingBack) = (RecordManager.instance?.SetAside(), Neighbours.Toolbar.SetDrawingAside());
    }

    [Offered]
    public void SaveSubSceneShot() => SubSceneRecoveryallmark = Keep();

    /// <summary>Comes back to the main view as it was left; the slot stays filled.</summary>
    public void RecoveryMainSceneShot()
    {
        if (SceneRecoveryallmark is not { } kept || RevertScene(kept) || ModelControll.instance is not { } registry || PublicData.instance is not { } shared) return;
        var row = kept.mainSceneName;
        var needsMenu = shared.vevaNoun?.nounNo != row.nounNo && row.sceneType == SceneTYPE.MODELS
            && !string.IsNullOrWhiteSpace(row.nounNo) && !string.IsNullOrWhiteSpace(row.rm_list);
        shared.vevaNoun = row;
        OlderViews.Current.LeaveSub(row);
        registry.SetModelsVisible([.. registry.currentModelData.Values.Where(part => part.isActive)], false);
        kept.ShowParts(registry);
        PutBack(kept);
        Neighbours.RightMenu.ReciveRMState(kept.right_layer, needsMenu, needsMenu ? row.nounNo : "");
        registry.Recovery_selection_list(kept.selection);
        registry.GetCurrentModelData(row.submodelList);
        Neighbours.Toolbar.SetRightMenuButtonActive(true);
        Neighbours.LittleMap.SetLittleMapState(true, kept.littleModels);
        bringStepsBack?.Invoke();
        bringDrawingBack?.Invoke();
        Guard.Raise(MainSceneCameBack, "what follows the way back to a view");
    }

    /// <summary>Brings the parts and the pose of the sub view back, and nothing else.</summary>
    [Offered]
    public void RecoverySubSceneShot()
    {
        if (SubSceneRecoveryallmark is not { } kept || RevertScene(kept) || ModelControll.instance is not { } registry) return;
        foreach (var (name, part) in kept.ShowParts(registry)) registry.currentModelData.TryAdd(name, part);
        PutBack(kept);
    }

    /// <summary>As many parts as before are taken for the same ones.</summary>
    public void UpdateStandardData(Model[] parts)
    {
        if (parts.Length == 0 || parts.Length != StandardList.Count) StandardList = [.. parts.Select(part => (part, PartStates.Describe(part.Entity.Name, part)))];
    }

    string? ISnapshots.SaveShot() => FrontView.Current?.Row is null ? null : Json.Write(SaveShot());

    void ISnapshots.RevertShot(string shot, bool movesBody)
    {
        if (allMarkCompress.Parse(shot) is { } read) Revert(read, movesBody);
    }

    void ISnapshots.RecordStandardState() => UpdateStandardData(ModelControll.instance?.Get_init_models() ?? []);

    private void Revert(allMarkCompress shot, bool movesBody)
    {
        if (FrontView.Current is not { } view) return;
        var start = Stopwatch.GetTimestamp();
        if (shot.mdatas is null) osmer_log.error_log("changeModelState param is null");
        if (movesBody) changeModelPosition(shot.touch_Params);
        if (movesBody && shot.Seen is { } seen) RoomFit.Of(view.Body.Entity.World)?.Show(view.Body, SeenParts.Follow(seen, BodyChange.Since(shot), view.Models));
        if (view.Anatomy is { } anatomy) new SceneRestore(view, anatomy).Apply(shot);
        else new RegistryRestore(ModelControll.instance!).Apply(shot);
        osmer_log.osmer_write_log($"RevertShot complete{Stopwatch.GetElapsedTime(start).TotalSeconds}");
    }

    private static allMarkCompress Save(Func<FrontView, IEnumerable<modelState>> changedParts) => FrontView.Current is not { } view ? new() : new()
    {
        touch_Params = instance.GetModelPosition(),
        mdatas = [.. changedParts(view), .. PartStates.Awaited(view)],
        is_multi_Mode = view.IsMultiSelecting,

        // In a scene the rings follow the shown parts, and the figure the selection.
        right_layer = view.Anatomy is null ? Neighbours.RightMenu.GetRMState() : "",
        noneName = view.Row?.nounNo,
        selection = [.. view.Selection],
        littleModels = view.Anatomy is null ? [.. Neighbours.LittleMap.GetLittleMapState()] : [],
        bones = BodyChange.Today,
        Seen = RoomFit.SeenIn(view.Body.Entity.World),
    };

    private MainSceneShot? Keep() => FrontView.Current is { Row: { } row } view ? MainSceneShot.Of(view, row, SaveShot()) : null;

    private void PutBack(MainSceneShot kept)
    {
        changeModelPosition(kept.location_Params);
        if (FrontView.Current?.Body is { } body) RoomFit.Of(body.Entity.World)?.Show(body, kept.Framing);
    }

    /// <summary>False when the slot is of a view without a scene.</summary>
    private bool RevertScene(MainSceneShot kept)
    {
        if (kept.OfScene is not { } shot) return false;
        if (FrontView.Current is { Anatomy: not null } view && view.Row?.nounNo == shot.noneName) RevertShot(shot);
        return true;
    }
}
