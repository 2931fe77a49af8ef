/*
 * Turns finger events into moves of body parts while split mode is on. A press that hits a part
 * stores a grip, and move events shift that part through Moves. The release, a second finger, a
 * new press and switching off all end in LetGo, which puts the part back after a tap or else
 * reports one step for undo. The grip is the shared state: it is null while no part is held, and
 * the watching routine checks it to see whether its own press still runs.
 */
using System.Numerics;

namespace Osmer.BodyTools;

/// <summary>The hand in split mode: a drag pulls a part aside, a double tap brings it home.</summary>
/// <param name="body">Whose parts are pulled.</param>
/// <param name="number">Tells its handlers from those of other views.</param>
internal sealed class PartPull(IPulledBody body, string number)
{
    private const float TapTime = 0.3f;
    /// <summary>
    /// Multiplied by the display scale: at a scale of 2, a press that ends less than 16 from where
    /// it began can still be a tap.
    /// </summary>
    private const float TapWay = 8f;

    private Grip? grip;

    public PartMoves Moves { get; } = new(body);

    public bool IsOn { get; private set; }

    private static World World => ViewerContext.Current.World;

    public void Switch(bool isOn)
    {
        if (IsOn == isOn) return;
        IsOn = isOn;
        // A part still in hand stays where it is and its move is recorded, for no release arrives
        // once the handlers are removed.
        LetGo(isTap: false);
        Listen(isOn);
    }

    private void Listen(bool isOn)
    {
        var events = LateUpdateEventController.Instance;
        Listen(events.onefingerDownEventQueue, "SplitModeBeginDraw", SplitModeBeginDraw, WINDOWS_MODE.FULLSCREEN, isOn);
        Listen(events.onefingerUpEventQueue, "SplitModeEndDraw", SplitModeEndDraw, WINDOWS_MODE.FULLSCREEN, isOn);
        Listen(events.douleClickEventQueue, "CHAIFEN", doubleClickCallback, WINDOWS_MODE.IN_MODEL_WIN, isOn);
        // This handler also takes the delta, so it does not fit the helper below.
        if (isOn) events.onefingerMoveEventQueue.addController("SplitModeInDrawing" + number, SplitModeInMoving, WINDOWS_MODE.FULLSCREEN);
        else events.onefingerMoveEventQueue.removeController("SplitModeInDrawing" + number, SplitModeInMoving);
    }

    private void Listen<T>(EventExeQueue<Vector3, T> queue, string name, Action<Vector3> handler, WINDOWS_MODE mode, bool isOn)
    {
        if (isOn) queue.addController(name + number, handler, mode);
        else queue.removeController(name + number, handler);
    }

    private void SplitModeBeginDraw(Vector3 position)
    {
        // Ends a grip whose release never came, before the new press overwrites it.
        LetGo(isTap: false);
        if (Camera.Main(World) is not { } camera) return;
        if (!World.Rays.Cast(camera.ScreenToRay(new(position.X, position.Y)), out var hit, layerMask: BodyHits.Layers) || CutModel.PartOf(hit.Entity).Get<Model>() is not { } part) return;
        body.LetTurn(false);
        osmer_log.error_log("模型名称====" + part.Entity.Name);
        // The depth is that of the part's centre, so the drag keeps to it; the offset stops the
        // part from jumping to the finger.
        var press = position with { Z = camera.WorldToScreen(part.Transform.Position).Z };
        grip = new Grip(part, press, World.Input.Time, part.Transform.Position - camera.ScreenToWorld(press), part.Transform.LocalPosition);
        World.Routines.Start(this, Watch(grip));
    }

    /// <summary>Lights a part that is held, and lets it go when a second finger comes: no release is told then.</summary>
    private IEnumerator<Step?> Watch(Grip held)
    {
        bool IsOver() => grip != held || World.Input.Touches.Count > 1;
        yield return Step.Until(() => IsOver() || World.Input.Time - held.Time >= TapTime);
        if (!IsOver()) body.Light(held.Part);
        yield return Step.Until(IsOver);
        // A second finger after 0.2 s puts the part back like a tap; after 0.5 s the part stays
        // and its move is recorded.
        if (grip == held) LetGo(isTap: World.Input.Time - held.Time < TapTime);
    }

    private void SplitModeInMoving(Vector3 position, Vector3 delta)
    {
        if (grip is not { Part.IsDestroyed: false } held || Camera.Main(World) is not { } camera || position == held.Press with { Z = position.Z }) return;
        var wanted = camera.ScreenToWorld(position with { Z = held.Press.Z }) + held.Offset;
        Moves.Place(held.Part, held.Part.Entity.Parent!.Transform.ToLocal(wanted));
    }

    /// <summary>
    /// Compares only the two end points, at equal depth, so the way between them does not count.
    /// </summary>
    private void SplitModeEndDraw(Vector3 position) => LetGo(
        isTap: grip is { } held && World.Input.Time - held.Time < TapTime
            && Vector3.Distance(position with { Z = held.Press.Z }, held.Press) < TapWay * World.Screen.DisplayScale);

    private void LetGo(bool isTap)
    {
        if (grip is not { } held) return;
        grip = null;
        body.Light(null);
        body.LetTurn(true);
        if (held.Part.IsDestroyed) return;
        if (isTap) Moves.Place(held.Part, held.LastPosition);
        else SaveBackEvent(held.Part, held.LastPosition, held.Part.Transform.LocalPosition);
    }

    private void doubleClickCallback(Vector3 position)
    {
        if (body.FindTapped(position) is not { } tapped || CutModel.PartOf(tapped).Get<Model>() is not { } part) return;
        // Must come before the move: afterwards both positions would be home, and equal positions
        // save no step.
        SaveBackEvent(part, part.Transform.LocalPosition, Moves.HomeOf(part));
        Moves.Place(part, Moves.HomeOf(part));
    }

    private void SaveBackEvent(Model part, Vector3 last, Vector3 next)
    {
        if (last != next) body.SaveBackEvent(part, last, next);
    }

    /// <summary>A part under the finger: where on the screen and at what depth it was pressed, and how far from its centre.</summary>
    private sealed record Grip(Model Part, Vector3 Press, double Time, Vector3 Offset, Vector3 LastPosition);
}
