using System.Numerics;

namespace Osmer.Viewer.Tests.Core;

/// <summary>A viewer with both gesture controllers at work, fed with recorded touches; it notes what the handlers hear.</summary>
internal sealed class GestureBench : IDisposable
{
    public GestureBench()
    {
        EventController.Instance.Enter();
        LateUpdateEventController.Instance.Enter();
    }

    public TestViewer Viewer { get; } = new();

    public static EventController Main => EventController.Instance;

    public InputState Input => Viewer.World.Input;

    /// <summary>What was heard since the last <see cref="Take"/>.</summary>
    public List<string> Heard { get; } = [];

    public string Take()
    {
        var text = string.Join(" ", Heard);
        Heard.Clear();
        return text;
    }

    /// <summary>Listens to all one-finger gestures but the double click, whose listener changes what a click does.</summary>
    public void ListenToOneFinger(OneFingerController controller)
    {
        Listen(controller.onefingerDownEventQueue, "down");
        Listen(controller.oneClickEventQueue, "click");
        Listen(controller.onefingerLongPressEventQueue, "long");
        Listen(controller.onefingerLongPressEndEventQueue, "longEnd");
        Listen(controller.onefingerLeftTapEventQueue, "left");
        Listen(controller.onefingerRightTapEventQueue, "right");
        controller.onefingerUpEventQueue.addController("up", at => Heard.Add($"up{Text(at)}"), WINDOWS_MODE.FULLSCREEN);
        ListenToBoth(controller.onefingerMoveEventQueue, "move");
        ListenToBoth(controller.onefingerLongPressMoveEventQueue, "longMove");
    }

    public void Listen(EventExeQueue<Vector3, object> queue, string name) =>
        queue.addController(name, at => Heard.Add(name + Text(at)), WINDOWS_MODE.FULLSCREEN);

    public void ListenToBoth(EventExeQueue<Vector3, Vector3> queue, string name) =>
        queue.addController(name, (first, second) => Heard.Add($"{name}{Text(first)}{Text(second)}"), WINDOWS_MODE.FULLSCREEN);

    /// <summary>Plays touches or mouse moves, a frame after each word: "L100,50" presses the left button there, "R" the right one,
    /// "l" and "r" let go, "100,50" moves the mouse, "a100,50" puts or moves the finger a, "-a" lifts it, "0.5s" lets time go by.</summary>
    public void Play(string script)
    {
        foreach (var step in script.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            if (step.EndsWith('s'))
            {
                Viewer.Frames((int)Math.Round(float.Parse(step[..^1]) * 100), 0.01);
            }
            else
            {
                foreach (var part in step.Split('+')) Feed(part);
                Viewer.Frames(seconds: 0.01);
            }
        }
    }

    public void Dispose() => Viewer.Dispose();

    private void Feed(string step)
    {
        switch (step[0])
        {
            case 'L' or 'R':
                if (step.Length > 1) Input.MouseMove(Point(step[1..]));
                Input.MouseDown(step[0] == 'L' ? MouseButton.Left : MouseButton.Right);
                break;
            case 'l' or 'r':
                Input.MouseUp(step[0] == 'l' ? MouseButton.Left : MouseButton.Right);
                break;
            case '-':
                Input.TouchUp(step[1], Input.Touches.Single(touch => touch.Id == step[1]).Position);
                break;
            case >= 'a' and <= 'd' when Input.Touches.Any(touch => touch.Id == step[0] && touch.Phase != TouchPhase.Ended):
                Input.TouchMove(step[0], Point(step[1..]));
                break;
            case >= 'a' and <= 'd':
                Input.TouchDown(step[0], Point(step[1..]));
                break;
            default:
                Input.MouseMove(Point(step));
                break;
        }
    }

    private static Vector2 Point(string text)
    {
        var numbers = text.Split(',');
        return new(float.Parse(numbers[0]), float.Parse(numbers[1]));
    }

    private static string Text(Vector3 point) => $"({point.X:0},{point.Y:0})";
}
