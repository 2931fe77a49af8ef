/*
 * Turns script lines into mouse, touch and key input on the world's InputState. AddTo ties each
 * command word to a handler: some act at once, while those that need time are iterators whose
 * yields let frames pass between the steps of a gesture. Coordinates from the script go through
 * Point, which turns them over for the engine. Only "finger" and "lift" share state from one line
 * to the next, in the table of held fingers.
 */
using System.Numerics;
using Osmer.Engine;

namespace Osmer.Desktop.Scripts;

/// <summary>The script's hands: what a person does with mouse, fingers and keys. Points count from the top left, as in a picture.</summary>
public sealed class InputCommands(World world)
{
    private const float DragSeconds = 0.3f;

    /// <summary>
    /// The last point of each finger put down by "finger", so that "lift" needs just its number.
    /// </summary>
    private readonly Dictionary<int, Vector2> held = [];

    private InputState Input => world.Input;

    public void AddTo(ScriptRunner runner)
    {
        runner.Add("tap", line => Tap(Point(line, 0)));
        runner.Add("doubletap", line => DoubleTap(Point(line, 0)));
        runner.Add("press", line => Press(Point(line, 0), line.Value(2)));
        runner.Add("move", line => Input.MouseMove(Point(line, 0)));
        runner.Add("drag", Drag);
        runner.Add("pinch", line => Spread(line, 2));
        runner.Add("fingers4", line => Spread(line, 4));
        runner.Add("finger", line => Hold((int)line.Value(0), Point(line, 1)));
        runner.Add("lift", line => Lift((int)line.Value(0)));
        runner.Add("wheel", Wheel);
        runner.Add("key", line => PressKeys(line.Word(0)));
        runner.Add("type", line => Input.Type(line.Rest));
    }

    public IEnumerator<Step?> Tap(Vector2 point)
    {
        Input.MouseMove(point);
        Input.MouseDown(MouseButton.Left);
        // Yielding between down and up keeps them out of the same frame, and the yields after the
        // release let it be handled before the script goes on.
        yield return null;
        yield return null;
        Input.MouseUp(MouseButton.Left);
        yield return null;
        yield return null;
    }

    private IEnumerator<Step?> DoubleTap(Vector2 point)
    {
        for (var i = 0; i < 2; i++)
        {
            // Each step of the inner tap is handed on, so the second tap begins only after the
            // first has had all its frames.
            using var tap = Tap(point);
            while (tap.MoveNext()) yield return tap.Current;
        }
    }

    private IEnumerator<Step?> Press(Vector2 point, float seconds)
    {
        Input.MouseMove(point);
        Input.MouseDown(MouseButton.Left);
        yield return Step.Seconds(seconds);
        Input.MouseUp(MouseButton.Left);
        yield return null;
        yield return null;
    }

    private IEnumerator<Step?> Drag(ScriptLine line)
    {
        var from = Point(line, 0);
        var to = Point(line, 2);
        var button = line.ArgumentCount > 0 && line.Word(line.ArgumentCount - 1) == "right" ? MouseButton.Right : MouseButton.Left;
        // A closing "right" is not taken for the duration: "drag 10 20 110 20 right" has five
        // arguments and lasts 0.3 s, while "drag 10 20 110 20 0.5 right" has six and lasts 0.5 s.
        var seconds = line.ArgumentCount > (button == MouseButton.Right ? 5 : 4) ? line.Value(4) : DragSeconds;
        Input.MouseMove(from);
        Input.MouseDown(button);
        yield return null;
        var begin = world.Clock.GameTime;
        for (var part = 0f; part < 1f;)
        {
            // Progress follows game time, not the number of frames: 0.1 s into a drag of 0.3 s, it
            // is a third of the way. The cap at 1 makes the last move end exactly on the target,
            // and the lower bound avoids dividing by zero for a duration of 0.
            part = (float)Math.Min(1, (world.Clock.GameTime - begin) / Math.Max(seconds, 0.001f));
            Input.MouseMove(Vector2.Lerp(from, to, part));
            yield return null;
        }

        Input.MouseUp(button);
        yield return null;
        yield return null;
    }

    /// <summary>Puts a finger down, or moves it when it is down; the script goes on within the same frame.</summary>
    private void Hold(int finger, Vector2 point)
    {
        if (held.ContainsKey(finger)) Input.TouchMove(finger, point);
        else Input.TouchDown(finger, point);
        held[finger] = point;
    }

    private void Lift(int finger)
    {
        // A finger that isn't held is passed over without an error.
        if (held.Remove(finger, out var point)) Input.TouchUp(finger, point);
    }

    /// <summary>Fingers around a point whose distance from it goes from one value to another.</summary>
    private IEnumerator<Step?> Spread(ScriptLine line, int fingers)
    {
        var centre = Point(line, 0);
        // The script gives the distance between opposite fingers, and half of it is the radius.
        // "pinch 200 300 100 400" goes from radius 50 to 200 in 18 moves, the first reaching about
        // 58.3.
        var from = line.Value(2) / 2;
        var to = line.Value(3) / 2;
        for (var finger = 0; finger < fingers; finger++) Input.TouchDown(finger, Place(finger, from));
        yield return null;
        const int moves = 18;
        for (var move = 1; move <= moves; move++)
        {
            for (var finger = 0; finger < fingers; finger++)
                Input.TouchMove(finger, Place(finger, from + (to - from) * move / moves));
            yield return null;
        }

        for (var finger = 0; finger < fingers; finger++) Input.TouchUp(finger, Place(finger, to));
        yield return null;
        yield return null;

        Vector2 Place(int finger, float distance)
        {
            // Spaces the fingers evenly on the circle: two stand opposite each other, four are 90
            // degrees apart.
            var (sine, cosine) = MathF.SinCos(finger * 2 * MathF.PI / fingers);
            return centre + new Vector2(cosine, sine) * distance;
        }
    }

    private IEnumerator<Step?> Wheel(ScriptLine line)
    {
        Input.MouseMove(Point(line, 0));
        var steps = line.Value(2);
        // One whole turn per frame, with the sign as direction. A fraction counts as a full turn,
        // so 2.5 gives three, and 0 gives none.
        for (var done = 0f; done < MathF.Abs(steps); done++)
        {
            Input.WheelTurn(new Vector2(0, MathF.Sign(steps)));
            yield return null;
        }

        yield return null;
    }

    /// <summary>"Escape", or several at once: "LeftControl+Z".</summary>
    private IEnumerator<Step?> PressKeys(string names)
    {
        // ToArray checks all names before the first key goes down, so an unknown name leaves no
        // key pressed.
        var keys = names.Split('+').Select(name =>
            Enum.TryParse<Key>(name, ignoreCase: true, out var key) ? key : throw new ScriptError($"there is no key '{name}'")).ToArray();
        foreach (var key in keys) Input.KeyDown(key);
        yield return null;
        yield return null;
        // Released in reverse: for "LeftControl+Z", Z comes up while LeftControl is still down.
        foreach (var key in keys.Reverse()) Input.KeyUp(key);
        yield return null;
        yield return null;
    }

    /// <summary>
    /// Scripts count y from the top, the input from the bottom: on a screen 720 high, 100 becomes
    /// 620.
    /// </summary>
    private Vector2 Point(ScriptLine line, int index) =>
        new(line.Value(index), world.Screen.Height - line.Value(index + 1));
}
