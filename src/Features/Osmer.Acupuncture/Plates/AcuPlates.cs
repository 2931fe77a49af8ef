using System.Numerics;
using Osmer.Ui;

namespace Osmer.Acupuncture;

/// <summary>Stands on an acupuncture set and keeps the names of its points beside the body, upright from every side and in the user's language.</summary>
public sealed class AcuPlates(IEnumerable<ACUPointInfo> points, Func<string, OsmerAcuSubmodelDefinition?> rowOfSphere) : Component, INamesBeside
{
    /// <summary>How far beside a sphere a tap may come down, in the units of the interface; less where a tap may mean the muscle there.</summary>
    private const float Reach = 36, ReachOnAnatomy = 16;

    /// <summary>Wider names take two lines in an upright window.</summary>
    private const float UprightWidth = 280;

    /// <summary>Panels come and go without telling, so the room that they leave is measured every so many seconds.</summary>
    private const double RoomInterval = 0.25;

    private readonly Dictionary<ACUPointInfo, Plate> plates = [];
    private UiSystem ui = null!;
    private SphereSight sight = null!;
    private PlateLayout layout = null!;
    private PlateSheet sheet = null!;
    private Camera? camera;
    private Matrix4x4 pose;
    private (Framing, Matrix4x4, Rect) picture;
    private PlateRoom room;
    private double nextRoomTime;
    private bool isStale = true;

    /// <summary>The points lie so close together that beside an upright body the lines to all names would be a cobweb: there a tap brings the name.</summary>
    public bool IsCrowded { get; init; }

    /// <summary>Whether one sees through the skin, and so the points of all sides at once.</summary>
    public Func<bool> IsSkinClear { get; init; } = () => false;

    /// <summary>The plates on the screen by their spheres, in the units of the interface.</summary>
    public IEnumerable<(Entity Sphere, Rect Box)> Shown => layout.Placed.Select(plate => (plate.Target.Sphere, plate.Box));

    public float SideWidth => layout.ColumnWidth;

    public IEnumerable<Vector3> Places => points.SelectMany(point => point.parentCtrl.qiu).Where(sphere => sphere.ActiveSelf).Select(sphere => sphere.Transform.Position);

    /// <summary>How many times their usual size the plates have.</summary>
    public float Size
    {
        get => layout.Size;
        set
        {
            if (layout.Size == value) return;
            layout.Size = value;
            ForgetNames();
        }
    }

    /// <summary>Points or what covers them have changed.</summary>
    public void Refresh() => isStale = true;

    /// <summary>The plate under a point of the screen, or else the nearest sphere within reach.</summary>
    public Entity? Pick(Vector2 screenPoint, bool isOnAnatomy)
    {
        if (!sheet.Visible) return null;
        var place = ui.FromScreen(screenPoint);
        if (layout.Placed.Find(plate => plate.Box.Contains(place.X, place.Y)) is { Target: var target })
        {
            target.Point.Centre = target.Sphere;
            return target.Point.parentCtrl.pai;
        }
        return sight.Points.SelectMany(spheres => spheres).Where(seen => seen.IsSeen && Away(seen) < (isOnAnatomy ? ReachOnAnatomy : Reach)).MinBy(Away)?.Sphere;

        float Away(SeenSphere seen) => Vector2.Distance(seen.Place, place);
    }

    /// <summary>Brings the plates up to date; it costs next to nothing while the body rests.</summary>
    public void Follow()
    {
        sheet.Visible = Transform.WorldScale.X > 0;
        camera ??= Camera.Main(World);
        if (!sheet.Visible || camera is null) return;
        if (World.Clock.RealTime >= nextRoomTime) MeasureRoom();
        var hasMoved = isStale || pose != Transform.LocalToWorld || picture != camera.Placing;
        var isMoving = hasMoved && !isStale;
        (isStale, pose, picture) = (false, Transform.LocalToWorld, camera.Placing);
        if (hasMoved) sight.Look(camera, room.Tall, room.Wide);
        if (!sight.TryRays(camera) && !hasMoved) return;
        layout.Arrange(sight, camera, room, onlyLit: IsCrowded && room.IsUpright, isMoving);
        if (!isMoving) RoomFit.Of(World)?.NamesAtRight = layout.OnlyColumn;
        sheet.Redraw();
    }

    protected override void OnCreated()
    {
        ui = UiSystem.Of(World);
        sight = new SphereSight(points, Transform, ui, IsSkinClear);
        layout = new PlateLayout(PlateOf);
        sheet = new PlateSheet(layout) { Name = nameof(AcuPlates), Touchable = false };
        sheet.Stretch();
        ui.Ground.AddChild(sheet);
        MultiLanguageSystem.Instance.AddUpdateListener(ForgetNames);
    }

    protected override void OnLateUpdate() => Follow();

    protected override void OnDisabled()
    {
        sheet.Visible = false;
        RoomFit.Of(World)?.NamesAtRight = null;
    }

    protected override void OnDestroyed()
    {
        sheet?.Dispose();
        MultiLanguageSystem.Instance.RemoveUpdateListener(ForgetNames);
    }

    private void MeasureRoom()
    {
        nextRoomTime = World.Clock.RealTime + RoomInterval;
        var measured = new PlateRoom(ui.Room.AroundMiddle(keepsHeight: true), ui.Room.AroundMiddle(keepsWidth: true), ui.Room.Figure, ui.Size.X < ui.Size.Y);
        if (measured.IsUpright != room.IsUpright) ForgetNames();
        isStale |= measured != room;
        room = measured;
    }

    private void ForgetNames()
    {
        plates.Clear();
        Refresh();
    }

    private Plate PlateOf(ACUPointInfo point)
    {
        if (plates.TryGetValue(point, out var plate)) return plate;
        var row = rowOfSphere(point.theQiu.Name);
        return plates[point] = new Plate(row?.acu_name ?? point.theQiu.Name, row?.code ?? "", Size, room.IsUpright ? UprightWidth * Size : float.PositiveInfinity);
    }
}
