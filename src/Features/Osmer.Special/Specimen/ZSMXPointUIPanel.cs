/*
 * Keeps one marker for each tagged point, decides which of them are wanted, and lets them follow
 * their points on the screen. Init builds the markers once; messages from the menu and clicks on
 * the numbers then change their states and the selection. RefreshPoint, called by a timer, places
 * them again when something that they depend on has changed. Each change of selection moves the
 * centre of rotation, and a clicked number is also reported to the menu.
 */
using System.Numerics;
using Osmer.Special;
using Osmer.Ui;

namespace Osmer.Module;

/// <summary>Draws a number on each point of a specimen; the picked one is what the specimen turns about.</summary>
public sealed class ZSMXPointUIPanel : BasePanel
{
    private const int BelowMenus = -1;

    private List<ZSMXUIPointData> UIPosList = [];
    private BaseModelView? view;
    private ZSMXUIPointData? lastSelect;
    private bool isShownAtFirst;

    /// <summary>All that the marks' places and rays depend on, as it was when they were last cast.</summary>
    private (Matrix4x4 Body, Matrix4x4 Camera, Vector3 OnScreen, int Shown)? seen;

    /// <summary>The numbers belong to the specimen: they are drawn on the scene's page, below all its menus.</summary>
    public override int depth { set => base.depth = BelowMenus; }

    internal SpecimenMarks Marks
    {
        // Names of all markers that are not hidden are joined, so "A,B" means that A and B are
        // wanted, even if the specimen covers one now. The ISO state is not kept: such a marker
        // comes back as Display.
        get => new(string.Join(',', UIPosList.Where(marker => marker.pointState != ZSMXUIPointState.Hide).Select(marker => marker.Target.Name)), lastSelect?.Target.Name);
        set
        {
            var shown = value.Shown.Split(',');
            SetStates(point => shown.Contains(point) ? ZSMXUIPointState.Display : ZSMXUIPointState.Hide);
            // A picked name without a marker gives null here, which clears the selection.
            Select(UIPosList.Find(marker => marker.Target.Name == value.Picked));
            if (value.Picked is { } picked) TellMenu(picked);
        }
    }

    public override void Init(object? obj, bool isResume)
    {
        base.Init(obj, isResume);
        // A second call ends here because view is set, so the markers are not cloned twice. The
        // data must be exactly a view and a list of points, in that order.
        if (view is not null || obj is not object[] data || data is not [BaseModelView modelView, List<Entity> pointList]) return;
        view = modelView;
        PanelRect.Of(Entity).DrawnIn = view.Scene.UiManager.UIPageRoot;
        // With exactly one group the numbers show from the start; with none or several they stay
        // hidden until a message asks for them.
        isShownAtFirst = ZSMXDefined.Instance.GetMultiStyleListByNounNo(view.Noun).Count == 1;
        var copyAssembly = Entity.Find("parent")!;
        UIPosList = pointList.ConvertAll(point => new ZSMXUIPointData(copyAssembly, point));
        foreach (var marker in UIPosList) marker.Button.OnClick.Set(() => Pick(marker));
        ResetUI();
    }

    public override void ReceiveMessage(SceneMessageCMD cmd, object? para)
    {
        // The first two cases pass null on when the type is wrong, and their methods log it. The
        // last two ignore a wrong type.
        switch (cmd)
        {
            case SceneMessageCMD.ZSMXDisplayPointsOnShiYe:
                ZSMXDisplayPointsOnShiYe(para as List<string>);
                break;
            case SceneMessageCMD.ZSMXISOPoint:
                ZSMXISOPoint(para as string);
                break;
            case SceneMessageCMD.ZSMXSetAllPointUIState when para is bool show:
                SetAllPointUIState(show);
                break;
            case SceneMessageCMD.ZSMXClickPointUI when para is string name:
                TellMenu(name);
                ZSMXISOPoint(name);
                break;
        }
    }

    public void RefreshPoint()
    {
        // The first point stands for the whole set: without one, or once it is destroyed, nothing
        // is placed.
        if (view is null || UIPosList is not [{ Target.IsDestroyed: false } first, ..] || Camera.Main(World) is not { } camera) return;
        var body = first.Target.Transform;
        // The point's place on the screen also tells of a changed projection, which neither matrix
        // shows. The count of active parts is there because a part that is shown or hidden can
        // cover or free a point while nothing moves.
        var now = (body.LocalToWorld, camera.Transform.LocalToWorld, camera.WorldToScreen(body.Position), view.CurrentModelData.Values.Count(part => part.isActive));
        if (seen == now) return;
        seen = now;
        // Hidden parts count towards the middle, so hiding one does not swing the numbers to other
        // directions.
        var middle = camera.WorldToScreen(Bounds.Of(first.Target.Parent!, includeHidden: true).Centre).AsVector2();
        foreach (var marker in UIPosList) marker.Follow(camera, middle);
    }

    public void ZSMXISOPoint(string? name)
    {
        // Clearing first makes the Select below send the centre of rotation again, even for the
        // mark that was already picked. An empty name clears the selection too, but leaves the
        // states alone.
        Select(null);
        if (string.IsNullOrEmpty(name))
        {
            osmer_log.error_log("ZSMXISOPoint传参错误！！！！！！！！！！！！");
            return;
        }

        SetStates(point => point == name ? ZSMXUIPointState.ISO : ZSMXUIPointState.Hide);
        Select(UIPosList.Find(marker => marker.Target.Name == name));
    }

    public void ZSMXDisplayPointsOnShiYe(List<string>? names)
    {
        Select(null);
        if (names is null) osmer_log.error_log("ZSMXDisplayPointsOnShiYe传参错误！！！！！！！！！！！！");
        else SetStates(point => names.Contains(point) ? ZSMXUIPointState.Display : ZSMXUIPointState.Hide);
    }

    public void SetAllPointUIState(bool show) => SetStates(_ => show ? ZSMXUIPointState.Display : ZSMXUIPointState.Hide);

    /// <summary>Shows or hides the numbers as at first; what is selected stays so.</summary>
    public void ResetAllPointUIState() => SetAllPointUIState(isShownAtFirst);

    public void ResetUI()
    {
        ResetAllPointUIState();
        Select(null);
    }

    /// <summary>A stored camera as single numbers. It is for a flight from point to point.</summary>
    [Offered]
    public static CameraParamsVector3 ChangeCamera(camera_params camera) => new(camera);

    /// <summary>Leaves the numbers on the screen while the scene's interface is away.</summary>
    internal void StandAlone(bool isAlone)
    {
        if (view?.Scene is not { UiManager: { UIPageRoot: { } page, UIPanelRoot: { } panels } } scene) return;
        var (place, layer) = (PanelRect.Of(Entity), isAlone ? UIManager.Ui.Pages : page);
        Entity.SetParent(isAlone ? scene.SceneRoot : panels, keepWorldPose: false);
        // Index 0 puts the numbers behind the layer's other children.
        layer.AddChildAt(place.Node, 0);
        place.DrawnIn = layer;
    }

    private void SetStates(Func<string, ZSMXUIPointState> stateOf)
    {
        foreach (var marker in UIPosList) marker.pointState = stateOf(marker.Target.Name);
        // The states are not part of what is compared in RefreshPoint, so this forces the markers
        // to be placed anew at the next tick, even if the camera rests.
        seen = null;
    }

    private void Pick(ZSMXUIPointData marker)
    {
        Select(marker);
        TellMenu(marker.Target.Name);
    }

    private void Select(ZSMXUIPointData? marker)
    {
        // Picking the same marker again sends nothing. A null marker unselects the last one and
        // sends a null target as the centre.
        if (marker == lastSelect) return;
        lastSelect?.Button.Drawn.Selected = false;
        marker?.Button.Drawn.Selected = true;
        lastSelect = marker;
        view?.SendMessageInModelView(FunctionID.ScanModel, FunctionID.Rotation, SceneMessageCMD.ChangeRotationCenter, marker?.Target);
    }

    /// <summary>
    /// If no row has this name, null is sent, and ZSMXRightMenuFunction ignores it.
    /// </summary>
    private void TellMenu(string name) =>
        view?.SendMessageInModelView(FunctionID.ScanModel, FunctionID.ScanModel, SceneMessageCMD.MultiListUIRefresh, ZSMXMarkInfoDefined.Instance.GetMarkInfoByName(name));
}
