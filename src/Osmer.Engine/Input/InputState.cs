using System.Numerics;

namespace Osmer.Engine;

/// <summary>
/// What fingers, mouse and keys do in this frame. Points are pixels from the bottom left.
/// A press and what follows it come in separate frames, however fast they arrived.
/// </summary>
public sealed class InputState
{
    private const int MouseButtons = 3;

    /// <summary>Pixels between the points of a way: what lies closer together makes no difference to a line.</summary>
    private const float WayStep = 3;

    /// <summary>Letters wait for their field at least so many frames and seconds: a page takes some of both to open.</summary>
    private const int FramesForField = 60;

    private const double SecondsForField = 2;

    private readonly Queue<InputEvent> waiting = new();
    private readonly List<Touch> touches = [];
    private readonly List<Vector2> way = [];
    private readonly bool[] mouseHeld = new bool[MouseButtons];
    private readonly bool[] mousePressed = new bool[MouseButtons];
    private readonly bool[] mouseReleased = new bool[MouseButtons];
    private readonly HashSet<Key> keysHeld = [];
    private readonly HashSet<Key> keysPressed = [];
    private readonly HashSet<Key> keysReleased = [];
    private readonly List<(string Text, (long Frame, double Time) Typed)> early = [];
    private (long Frame, double Time) clicked = (-FramesForField, -SecondsForField);
    private int earlyLetters;
    private long frame;
    private bool hasDragged;

    public IReadOnlyList<Touch> Touches => touches;

    public Vector2 MousePosition { get; private set; }

    /// <summary>
    /// Where the held mouse, or the only finger, has passed in this frame on its way to where it is now. A slow computer sees a whole
    /// curve in one frame, and whoever draws needs more than its end.
    /// </summary>
    public IReadOnlyList<Vector2> Way => way;

    /// <summary>Turns of the wheel in this frame: y away from the person is positive.</summary>
    public Vector2 Wheel { get; private set; }

    /// <summary>What was typed in this frame.</summary>
    public string Text { get; private set; } = "";

    /// <summary>What an input method shows before it is settled.</summary>
    public string Composing { get; private set; } = "";

    /// <summary>Where text is being typed (left, bottom, width, height in pixels); null while no field has the focus.</summary>
    public Vector4? TextArea { get; set; }

    /// <summary>
    /// When the person did what this frame tells, in seconds of the wall clock since the start; in an idle frame, now. After a long
    /// frame several things are told at once that happened one after the other, so taps are timed by this and not by frames.
    /// </summary>
    public double Time { get; private set; }

    /// <summary>When that happened which is told next; nothing for "now".</summary>
    public double? ToldTime { get; set; }

    /// <summary>Whether the person does anything in this frame, be it that he only moves the mouse.</summary>
    internal bool HasNews { get; private set; }

    /// <summary>After a click or a tap a field may open, and people begin to type before it stands.</summary>
    internal bool MayOpenField => waiting.Count > 0 || IsEarly(clicked);

    /// <summary>Whether any finger, button or key is or was just in use.</summary>
    public bool IsBusy { get; private set; }

    public IClipboard Clipboard { get; set; } = new MemoryClipboard();

    public IReadOnlyCollection<Key> KeysPressed => keysPressed;

    public IReadOnlyCollection<Key> KeysHeld => keysHeld;

    public bool MouseHeld(MouseButton button) => mouseHeld[(int)button];

    public bool MousePressed(MouseButton button) => mousePressed[(int)button];

    public bool MouseReleased(MouseButton button) => mouseReleased[(int)button];

    public bool KeyHeld(Key key) => keysHeld.Contains(key);

    public bool KeyPressed(Key key) => keysPressed.Contains(key);

    /// <summary>The press has done its work: those who come later in this frame don't hear of it.</summary>
    public void UseUp(Key key) => keysPressed.Remove(key);

    /// <summary>The text stands in its field now.</summary>
    public void UseUpText() => Text = "";

    public void TouchDown(int id, Vector2 position) => Add(InputEventKind.TouchDown, id, position, null);

    public void TouchMove(int id, Vector2 position) => Add(InputEventKind.TouchMove, id, position, null);

    public void TouchUp(int id, Vector2 position) => Add(InputEventKind.TouchUp, id, position, null);

    /// <summary>The system took the touch away.</summary>
    public void TouchCancel(int id, Vector2 position) => Add(InputEventKind.TouchCancel, id, position, null);

    public void MouseMove(Vector2 position) => Add(InputEventKind.MouseMove, 0, position, null);

    public void MouseDown(MouseButton button) => Add(InputEventKind.MouseDown, (int)button, default, null);

    public void MouseUp(MouseButton button) => Add(InputEventKind.MouseUp, (int)button, default, null);

    public void WheelTurn(Vector2 steps) => Add(InputEventKind.Wheel, 0, steps, null);

    public void KeyDown(Key key) => Add(InputEventKind.KeyDown, (int)key, default, null);

    public void KeyUp(Key key) => Add(InputEventKind.KeyUp, (int)key, default, null);

    public void Type(string text) => Add(InputEventKind.Text, 0, default, text);

    public void Compose(string text) => Add(InputEventKind.Composing, 0, default, text);

    /// <summary>Lets go of everything that is held, as when the window loses the focus.</summary>
    public void ReleaseAll()
    {
        // A press may still wait for its frame, so its release waits behind it.
        foreach (var input in waiting.ToArray())
        {
            if (input.Kind == InputEventKind.TouchDown) TouchCancel(input.Control, input.Position);
            if (input.Kind == InputEventKind.KeyDown) KeyUp((Key)input.Control);
        }
        foreach (var touch in touches)
            if (touch.Phase != TouchPhase.Ended) TouchCancel(touch.Id, touch.Position);
        for (var i = 0; i < MouseButtons; i++) MouseUp((MouseButton)i);
        foreach (var key in keysHeld) KeyUp(key);
    }

    internal void BeginFrame(double now)
    {
        Time = now;
        frame++;
        early.RemoveAll(letters => !IsEarly(letters.Typed));
        if (TextArea is not null) Text = string.Concat(early.Select(letters => letters.Text));
        earlyLetters = Text.Length;

        for (var i = touches.Count - 1; i >= 0; i--)
        {
            if (touches[i].Phase == TouchPhase.Ended) touches.RemoveAt(i);
            else touches[i] = touches[i] with { Phase = TouchPhase.Stationary, Delta = Vector2.Zero };
        }

        way.Clear();
        hasDragged = false;
        HasNews = waiting.Count > 0;
        while (waiting.TryPeek(out var next) && Take(next))
        {
            Time = next.Time ?? now;
            waiting.Dequeue();
        }

        IsBusy = touches.Count > 0 || keysHeld.Count > 0 || keysReleased.Count > 0 || Wheel != Vector2.Zero || Text.Length > 0
            || Array.IndexOf(mouseHeld, true) >= 0 || Array.IndexOf(mouseReleased, true) >= 0;
    }

    internal void EndFrame()
    {
        Array.Clear(mousePressed);
        Array.Clear(mouseReleased);
        keysPressed.Clear();
        keysReleased.Clear();
        Wheel = Vector2.Zero;
        // A field that has lost the keys again leaves them as old as they were: nothing may wait behind them for ever.
        if (Text.Length > earlyLetters) early.Add((Text[earlyLetters..], (frame, Time)));
        else if (Text.Length == 0 && earlyLetters > 0) early.Clear();
        Text = "";
    }

    private bool IsEarly((long Frame, double Time) since) => frame - since.Frame < FramesForField || Time - since.Time < SecondsForField;

    private void Add(InputEventKind kind, int control, Vector2 position, string? text) => waiting.Enqueue(new(kind, control, position, text, ToldTime));

    private static bool IsEditing(Key key) => key is >= Key.Left and <= Key.Backspace and not Key.Space or Key.KeypadEnter;

    /// <summary>Takes an event into this frame; false leaves it and all that follow for the next one.</summary>
    private bool Take(in InputEvent input)
    {
        // What was written before a press belongs to the field that the press may take the keys from.
        if (Text.Length > 0 && input.Kind is InputEventKind.MouseDown or InputEventKind.TouchDown) return false;
        switch (input.Kind)
        {
            case InputEventKind.TouchDown:
            case InputEventKind.TouchMove:
            case InputEventKind.TouchUp:
            case InputEventKind.TouchCancel:
                return TakeTouch(input);
            case InputEventKind.MouseMove:
                return TakeMove(input.Position);
            case InputEventKind.MouseDown:
            case InputEventKind.MouseUp:
                return TakeButton(input.Control, input.Kind == InputEventKind.MouseDown);
            case InputEventKind.Wheel:
                Wheel += input.Position;
                return true;
            case InputEventKind.KeyDown:
            case InputEventKind.KeyUp:
                return TakeKey((Key)input.Control, input.Kind == InputEventKind.KeyDown);
            case InputEventKind.Text:
                // A field takes the text of a frame before its keys.
                if (keysPressed.Any(IsEditing)) return false;
                Text += input.Text;
                Composing = "";
                return true;
            default:
                Composing = input.Text ?? "";
                return true;
        }
    }

    private bool TakeMove(Vector2 position)
    {
        if (Array.IndexOf(mousePressed, true) >= 0 || Array.IndexOf(mouseReleased, true) >= 0) return false;
        if (position != MousePosition && Array.IndexOf(mouseHeld, true) >= 0)
        {
            if (hasDragged) Pass(MousePosition);
            hasDragged = true;
        }

        MousePosition = position;
        return true;
    }

    private void Pass(Vector2 point)
    {
        if (way.Count == 0 || Vector2.Distance(way[^1], point) >= WayStep) way.Add(point);
    }

    private bool TakeTouch(in InputEvent input)
    {
        var id = input.Control;
        var place = touches.FindIndex(touch => touch.Id == id);
        if (input.Kind == InputEventKind.TouchDown)
        {
            if (place >= 0) return touches[place].Phase != TouchPhase.Ended;
            touches.Add(new Touch(id, TouchPhase.Began, input.Position, Vector2.Zero));
            clicked = (frame, Time);
            return true;
        }

        if (place < 0) return true;
        var now = touches[place];
        if (now.Phase is TouchPhase.Began or TouchPhase.Ended) return false;
        var phase = input.Kind == InputEventKind.TouchMove ? TouchPhase.Moved : TouchPhase.Ended;
        if (phase == TouchPhase.Ended && now.Phase == TouchPhase.Moved) return false;
        if (now.Phase == TouchPhase.Moved && touches.Count == 1) Pass(now.Position);
        touches[place] = new Touch(id, phase, input.Position, now.Delta + input.Position - now.Position) { IsCancelled = input.Kind == InputEventKind.TouchCancel };
        return true;
    }

    private bool TakeButton(int button, bool down)
    {
        if (mouseHeld[button] == down) return true;
        // A press, the way and the release are told one after the other, or a quick drag would look like a tap.
        if (mousePressed[button] || mouseReleased[button] || (hasDragged && !down)) return false;
        mouseHeld[button] = down;
        if (down) clicked = (frame, Time);
        (down ? mousePressed : mouseReleased)[button] = true;
        return true;
    }

    private bool TakeKey(Key key, bool down)
    {
        if (keysHeld.Contains(key) == down) return true;
        if (keysPressed.Contains(key) || keysReleased.Contains(key)) return false;
        if (down) keysHeld.Add(key);
        else keysHeld.Remove(key);
        (down ? keysPressed : keysReleased).Add(key);
        return true;
    }
}
