using System.Numerics;

namespace Osmer.Special;

/// <summary>Shows the probes of a muscle on the joint, hears taps on them, and goes into a position's animation and back.</summary>
public sealed class JGCSModelCtrl
{
    private const string ProbeSet = "JGJ_TanTou", ProbeTag = "JGTanTou", LensName = "Lens";

    private BlueformData? JGTanTouData;
    private List<JGCSTanTouDefinition>? jgcsTanTouDefinitions;
    private JGCSTanTouDefinition? jgcsTanTouDefinition;
    private ProbeAnimation? animation;

    /// <summary>An overview that was asked for while an animation was loading, which can't be called back.</summary>
    private Action? waitingOverview;

    public static JGCSModelCtrl instance => ViewerContext.Current.Shared<JGCSModelCtrl>();

    /// <summary>The view of an animation stands or is on its way.</summary>
    public bool isJGDH { get; private set; }

    /// <summary>It is still on its way.</summary>
    public bool isLoading { get; private set; }

    /// <summary>The probe of the position that is shown.</summary>
    public Entity? WorkingProbe => Probes.Select(probe => probe.Entity).FirstOrDefault(probe => probe.Name == jgcsTanTouDefinition?.jg_tantou_no);

    private static SceneManagement Scenes => SceneManagement.instance;

    private static Neighbours Neighbours => ViewerContext.Current.Neighbours;

    private IEnumerable<Model> Probes => JGTanTouData is { IsDestroyed: false } set ? set.models : [];

    /// <summary>The view of a joint has loaded.</summary>
    public void IntoJGCS(veva_noun view)
    {
        JGTanTouData = Timelines.FindSet(ProbeSet, null)?.Get<BlueformData>();
        if (JGTanTouData is null) osmer_log.error_log("探头模型未被加载出来");
        InitJGCS();
        JGCSControler.Instance.BordcastJGMuscleMessage(view.nounNo);
    }

    /// <summary>Ends an animation and shows just the probes that stand for these positions.</summary>
    public void ShowTanTou(JGCSMuscleDefinition muscle, List<JGCSTanTouDefinition> positions, bool isSetCamera)
    {
        jgcsTanTouDefinitions = positions;
        if (isLoading)
        {
            waitingOverview = () => ShowTanTou(muscle, positions, isSetCamera);
            return;
        }

        if (isJGDH) ExitJGDH();
        if (isSetCamera) CameraParamsOpera.instance?.ChangeCamera(muscle.camera_params);
        ShowOnly(name => positions.Exists(position => position.def?.default_name == name));
    }

    /// <summary>Starts the animation of a position that was chosen in the panel.</summary>
    public void ShowTanTou(JGCSTanTouDefinition position) => IntoJGDH(position, isFrontCtrl: true);

    /// <summary>Does what a tap on a probe does.</summary>
    public void SetTanTouColor(Model probe)
    {
        if (jgcsTanTouDefinitions?.Find(position => position.def?.default_name == probe.Entity.Name) is not { } tapped) return;
        IntoJGDH(tapped, isFrontCtrl: false);
        if (isLoading) probe.BecomeHight();
    }

    /// <summary>The toolbar's own reset takes the camera and the parts back; the probe is none of these.</summary>
    public void ResetJGDH()
    {
        if (jgcsTanTouDefinition is null) osmer_log.error_log("肌肉信息为空,无法重置动画");
        ShowProbes();
    }

    /// <summary>Shows the probe that scans, or those of the chosen muscle.</summary>
    public void ShowProbes()
    {
        if (jgcsTanTouDefinitions is not { } positions) return;
        ShowOnly(name => jgcsTanTouDefinition is { } position ? name == position.jg_tantou_no : positions.Exists(entry => entry.def?.default_name == name));
        Neighbours.LittleMap.SetLittleMapState(false);
    }

    public void ExitJGCS()
    {
        if (isJGDH) ExitJGDH();
        ShowOnly(_ => false);
        (JGTanTouData, jgcsTanTouDefinitions) = (null, null);
        SetProbeTaps(false);
    }

    /// <summary>The middle of the face with which a probe touches the skin. Its handle points along its z.</summary>
    private static Entity LensOf(Entity probe)
    {
        if (probe.Find(LensName) is { } known) return known;
        var lens = new Entity(probe.World, LensName, probe);
        if (probe.Get<MeshDrawing>()?.Mesh?.Bounds is { } box) lens.Transform.LocalPosition = box.Centre with { Z = box.Min.Z };
        return lens;
    }

    private void InitJGCS()
    {
        Neighbours.Toolbar.SetMainCanvasActive(false);
        Neighbours.LittleMap.SetLittleMapState(false);
        SetProbeTaps(true);
        Neighbours.Models.SetClickActive(true);
    }

    /// <summary>While taps are for the probes, they pick no parts.</summary>
    private void SetProbeTaps(bool isOn) => OwnTaps.Switch(nameof(JGCSModelCtrl), OnTap, isOn);

    private void OnTap(Vector3 place)
    {
        if (!isJGDH && OwnTaps.Find(place) is { Tag: ProbeTag } hit && hit.Get<Model>() is { } probe) SetTanTouColor(probe);
    }

    private void ShowOnly(Predicate<string> isShown)
    {
        foreach (var probe in Probes)
        {
            probe.BecomeNormal();
            if (isShown(probe.Entity.Name)) probe.BecomeDisplay();
            else probe.BecomeHide();
        }
    }

    private void IntoJGDH(JGCSTanTouDefinition position, bool isFrontCtrl)
    {
        if (position.def is not { } info || Scenes.GetNounDBData(info.am_no) is not { } view)
        {
            osmer_log.error_log("要展示的探头信息为空");
            return;
        }

        // Taken out of another animation, the snapshot would bring that one back in place of the joint.
        if (!isJGDH) ShotManager.instance.SaveMainSceneShot();
        UnloadJGDH();
        (jgcsTanTouDefinition, isJGDH, isLoading, waitingOverview) = (position, true, true, null);
        Scenes.ChangeView(info.am_no, isNeedXiaoRen: false, isNeedRightMenu: false, isNeedLeftMenu: false, isNeedShot: false,
            afterLoaded: () => OnAnimBlueformAssetLoaded(view, position, isFrontCtrl));
        // A change of view takes the body to its own size, which would be seen while the clip loads.
        if (isLoading) CameraParamsOpera.instance?.ChangeCamera(position.camera_params);
    }

    private void OnAnimBlueformAssetLoaded(veva_noun view, JGCSTanTouDefinition position, bool isFrontCtrl)
    {
        if (!isLoading) return;
        isLoading = false;
        animation = ProbeAnimation.Start(view);
        if (waitingOverview is { } overview)
        {
            overview();
            return;
        }

        Tick.AddFrameInvoke(Play);
        ToolbarFeatures.Current.Messages?.SetEnable(false);
        SetProbeTaps(false);
        ShowOnly(name => name == position.jg_tantou_no);
        CameraParamsOpera.instance?.ChangeCamera(position.camera_params);
        if (WorkingProbe is { } probe) TouchController.instance.SetChangeRotateCenter(true, LensOf(probe));
        if (!isFrontCtrl) CommonLeftControler.Instance.BordcastTanTouMessage(position);
    }

    private void Play() => animation?.Advance(ViewerContext.Current.World.Clock.FrameTime);

    private void UnloadJGDH()
    {
        Tick.RemoveFrameInvoke(Play);
        ModelControll.instance?.CancleSelect();
        TouchController.instance.SetChangeRotateCenter(false, null);
        animation?.Unload();
        animation = null;
    }

    private void ExitJGDH()
    {
        Neighbours.Toolbar.LeaveBrushMode();
        UnloadJGDH();
        (jgcsTanTouDefinition, isJGDH, isLoading, waitingOverview) = (null, false, false, null);
        ToolbarFeatures.Current.Messages?.SetEnable(true);
        Scenes.ClearCurrentSubScene();
        ShotManager.instance.RecoveryMainSceneShot();
        InitJGCS();
    }
}
