using System.Numerics;
using Newtonsoft.Json.Linq;

namespace Osmer.Acupuncture;

/// <summary>Picks points and markers, and keeps the one acupoint that is current.</summary>
public sealed partial class KWTMCtrl
{
    private readonly Dictionary<string, ACUPointInfo> points = [];

    /// <summary>The point that the bar has told of last, and comes back to.</summary>
    private ACUPointInfo? toldPoint;

    /// <summary>The sphere to which a search has taken the body; empty when a reset has put it back.</summary>
    private string? lookedAt;

    /// <summary>Hears of every picked object.</summary>
    public Action<Entity>? ClickAcuModelEvent { get; set; }

    /// <summary>Hears of the sphere that a search has found.</summary>
    public Action<Entity>? SearchEvent { get; set; }

    /// <summary>The sphere of the current point.</summary>
    public Entity? thisacuT { get; private set; }

    public acu_submodel? thisacu => thisacuT?.Get<ACUSubmodel>()?.acu_Submodel;

    private ACUPointInfo? CurrentPoint => thisacuT is null ? null : points[thisacuT.Name];

    /// <summary>One more line or list shows these points.</summary>
    public void ShowAcuList(IEnumerable<string> names)
    {
        foreach (var point in PointsNamed(names))
            if (point.parentCtrl.ShowIndex++ == 0) point.Show(AcuLineOutlineState.None);
        SizePlates();
    }

    public void KwtmClickModel(Vector3 position)
    {
        // The pens have a filter of their own, which lets this handler hear too.
        if (UIFunction.instance is { IsBrushMode: true } || FindPicked(position) is not { } hit) return;
        ClickAcuModelEvent?.Invoke(hit);
        switch (hit.Tag)
        {
            case ACUData.SphereTag:
                ClickQiuModel(hit);
                break;
            case ACUData.PlateTag when hit.Parent!.Get<acuParentCtrl>()!.qiu is [var first, ..]:
                // Of a pair, the one that the plate's leader goes to.
                ClickQiuModel(points[first.Name].Centre);
                break;
            case ACUData.MeasureTag:
                Pick(measures, hit);
                break;
            case ACUData.LandmarkTag:
                Pick(landmarks, hit);
                break;
        }
    }

    public void ClickQiuModel(Entity sphere)
    {
        if (MakeCurrent(sphere)) ShowAcuBottomMessage(sphere);
    }

    /// <summary>Also takes the camera to the point.</summary>
    public Entity? ShowQiuModelByName(string name)
    {
        if (points.GetValueOrDefault(name)?.theQiu is not { } sphere) return null;
        ClickQiuModel(sphere);
        LookAt(thisacuT);
        return sphere;
    }

    /// <summary>Takes a line and a sphere with a comma between them.</summary>
    public void SearchACU(string text)
    {
        if (text.Split(',') is not [var line, var name] || points.GetValueOrDefault(name) is not { } point) return;
        var item = Items.Find(entry => entry.lineName == line);
        if (item is null && !ACUQiuMenuListController.IsRegion(line)) return;
        ResetRmData();
        item?.SetHalfBlue();
        if (!MakeCurrent(point.theQiu)) return;
        LookAt(thisacuT);
        SearchEvent?.Invoke(point.theQiu);
        ShowMessage(point.parentCtrl.zhen.Count == 0);
    }

    /// <summary>The host hears of a point twice; the second time tells whether it has no needle.</summary>
    public void ShowAcuBottomMessage(Entity sphere)
    {
        ShowMessage(false);
        ShowMessage(points[sphere.Name].parentCtrl.zhen.Count == 0);
    }

    public void ShowMessage(bool notpoint)
    {
        if (thisacu is not { } row) return;
        (toldPoint, isMarkerLast) = (CurrentPoint, false);
        var message = new JObject { ["notpoint"] = notpoint, ["AcuMessage"] = Osmer_DirFiles.ToSixteen(Json.Write(row)) };
        Messenger.Broadcast(MsgType.acu, message);
        CancelSelectHightJm();
        BarHost.Send("acu", message);
    }

    public void RefrashBottomMessage()
    {
        if (thisacuT is not null) ShowAcuBottomMessage(thisacuT);
        else if (OldSelectLineName.Length > 0) ShowBottomJLMessage(OldSelectLineName);
    }

    /// <summary>The current point gets its plain look back.</summary>
    public void CancelSelectAcu() => CurrentPoint?.Show(AcuLineOutlineState.None);

    public void ClearCurrentQiuModel()
    {
        if (thisacuT is null) return;
        CancelSelectAcu();
        thisacuT = null;
        SetRMState();
        TouchController.instance.SetChangeRotateCenter(false, null);
    }

    private IEnumerable<ACUPointInfo> PointsNamed(IEnumerable<string> names) => names.Select(points.GetValueOrDefault).OfType<ACUPointInfo>();

    /// <summary>Plates lie over the picture and come first; only a marker that is hit itself beats a sphere beside it.</summary>
    private Entity? FindPicked(Vector3 position)
    {
        var hit = PartPicker.Find(Camera.Main(ViewerContext.Current.World), position, counts: thing => thing.Tag is ACUData.SphereTag or ACUData.MeasureTag or ACUData.LandmarkTag);
        var drawn = Plates?.Pick(new(position.X, position.Y), isOnAnatomy: true);
        if (drawn is { Tag: ACUData.PlateTag } || hit is null or { Tag: ACUData.SphereTag }) hit = drawn ?? hit;
        return hit ?? PartPicker.FindBeside(Camera.Main(ViewerContext.Current.World), position, thing => thing.Tag is ACUData.MeasureTag or ACUData.LandmarkTag);
    }

    private bool MakeCurrent(Entity sphere)
    {
        if (sphere.Get<ACUSubmodel>()?.acu_Submodel is null) return false;
        CancelSelectAcu();
        SetInnerCourse(false);
        thisacuT = points[sphere.Name].Centre = sphere;
        TouchController.instance.SetChangeRotateCenter(true, sphere);
        CurrentPoint!.HighLight(AcuLineOutlineState.None);
        SetRMState();
        return true;
    }

    private void LookAt(Entity? sphere)
    {
        if (sphere?.Get<ACUSubmodel>()?.acu_Submodel is not { acu_camera.Length: > 0 } row) return;
        lookedAt = sphere.Name;
        CameraParamsOpera.instance?.ChangeCamera(row.acu_camera);
        if (UIManager.IsHorizontal || TouchController.instance.mMoveObject?.Transform is not { } body) return;
        // An upright window would show the whole body, for nothing of that is cut off there.
        RoomFit.Of(body.Entity.World)?.ShowClosely(body);
        RoomFit.KeepInSight(sphere);
    }

    /// <summary>One line less shows the point.</summary>
    private void Withdraw(ACUPointInfo point)
    {
        if (point == CurrentPoint)
        {
            BarHost.Send("blank");
            ClearCurrentQiuModel();
        }
        if (--point.parentCtrl.ShowIndex > 0 || ViewNumber == FixedLineView) return;
        point.Hide(AcuLineOutlineState.None);
        if (point != toldPoint) return;
        toldPoint = null;
        Bar?.ForgetAcu();
    }
}
