using System.Numerics;

namespace Osmer.Viewer.Pens;

/// <summary>The three handlers by which one finger works a pen.</summary>
/// <param name="pen">Their names begin with this.</param>
public sealed class PenGestures(string pen, Action<Vector3> down, Action<Vector3, Vector3> move, Action<Vector3> up)
{
    private const WINDOWS_MODE Mode = WINDOWS_MODE.FULLSCREEN;

    /// <summary>Where the pen was put down, until it moves.</summary>
    private Vector3? start;

    /// <summary>Their names end with this, which keeps the pens of several owners apart.</summary>
    public int? Owner { get; init; }

    /// <summary>They hear only pointers in this view's window.</summary>
    public IModelViewWindow? View { get; init; }

    /// <summary>While they listen, a drag does nothing else. Taps still go their way.</summary>
    public bool IsExclusive { get; init; } = true;

    public bool IsOn { get; private set; }

    private string DownName => $"{pen}BeginDraw{Owner}";

    private string MoveName => $"{pen}InDrawing{Owner}";

    private string UpName => $"{pen}EndDraw{Owner}";

    private static EventController Events => EventController.Instance;

    /// <summary>What strokes would be taken for: a quick one for a swipe, one right after a dot for a double tap.</summary>
    private static EventExeQueue<Vector3, object>[] Silenced =>
        [Events.onefingerLongPressEventQueue, Events.onefingerLeftTapEventQueue, Events.onefingerRightTapEventQueue, Events.douleClickEventQueue];

    public void Listen(bool isOn)
    {
        if (IsOn == isOn) return;
        IsOn = isOn;
        if (isOn) Add();
        else Remove();
        if (!IsExclusive) return;
        Filter(Events.onefingerDownEventQueue, DownName);
        Filter(Events.onefingerUpEventQueue, UpName);
        foreach (var queue in Events.OneFingerDrags) Filter(queue, MoveName);
        foreach (var queue in Silenced) Filter(queue, MoveName);
    }

    private void Add()
    {
        Events.onefingerDownEventQueue.addController(DownName, Begin, Mode, View);
        foreach (var queue in Events.OneFingerDrags) queue.addController(MoveName, Follow, Mode, View);
        Events.onefingerUpEventQueue.addController(UpName, up, Mode, View);
    }

    private void Begin(Vector3 position)
    {
        start = position;
        down(position);
    }

    /// <summary>A stroke needs the whole way, also when it came in one frame. A quick hand is far from its start when it is first seen to move.</summary>
    private void Follow(Vector3 position, Vector3 movement)
    {
        if (start is { } first) move(first, Vector3.Zero);
        start = null;
        var last = position - movement;
        foreach (var point in Events.Way)
        {
            var next = new Vector3(point, 0);
            move(next, next - last);
            last = next;
        }

        move(position, position - last);
    }

    private void Remove()
    {
        Events.onefingerDownEventQueue.removeController(DownName, Begin);
        foreach (var queue in Events.OneFingerDrags) queue.removeController(MoveName, Follow);
        Events.onefingerUpEventQueue.removeController(UpName, up);
    }

    private void Filter<TSecond>(EventExeQueue<Vector3, TSecond> queue, string name)
    {
        if (IsOn) queue.addFilter(name);
        else queue.removeFilter(name);
    }
}
