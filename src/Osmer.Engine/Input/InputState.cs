using System.Numerics;

namespace Osmer.Engine;

/// <summary>
/// What fingers, mouse and keys do in this frame. Points are pixels from the bottom left.
/// A press and what follows it come in separate frames, however fast they arrived.
/// </summary>
public sealed class InputState
{
    private const int MouseButtons = 3;

    private readonly Queue<InputEvent> waiting = new();
    private readonly List<Touch> touches = [];
    private readonly bool[] mouseHeld = new bool[MouseButtons];
    private readonly bool[] mousePressed = new bool[MouseButtons];
    private readonly bool[] mouseReleased = new bool[MouseButtons];
    private readonly HashSet<Key> keysHeld = [];
    private readonly HashSet<Key> keysPressed = [];
    private readonly HashSet<Key> keysReleased = [];

    public IReadOnlyList<Touch> Touches => touches;

    public Vector2 MousePosition { get; private set; }

    /// <summary>Turns of the wheel in this frame: y away from the person is positive.</summary>
    public Vector2 Wheel { get; private set; }

    /// <summary>What was typed in this frame.</summary>
    public string Text { get; private set; } = "";

    /// <summary>What an input method shows before it is settled.</summary>
    public string Composing { get; private set; } = "";

    /// <summary>Where text is being typed (left, bottom, width, height in pixels); null while no field has the focus.</summary>
    public Vector4? TextArea { get; set; }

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

    public void TouchDown(int id, Vector2 position) => waiting.Enqueue(new(InputEventKind.TouchDown, id, position, null));

    public void TouchMove(int id, Vector2 position) => waiting.Enqueue(new(InputEventKind.TouchMove, id, position, null));

    public void TouchUp(int id, Vector2 position) => waiting.Enqueue(new(InputEventKind.TouchUp, id, position, null));

    /// <summary>The system took the touch away.</summary>
    public void TouchCancel(int id, Vector2 position) => waiting.Enqueue(new(InputEventKind.TouchCancel, id, position, null));

    public void MouseMove(Vector2 position) => waiting.Enqueue(new(InputEventKind.MouseMove, 0, position, null));

    public void MouseDown(MouseButton button) => waiting.Enqueue(new(InputEventKind.MouseDown, (int)button, default, null));

    public void MouseUp(MouseButton button) => waiting.Enqueue(new(InputEventKind.MouseUp, (int)button, default, null));

    public void WheelTurn(Vector2 steps) => waiting.Enqueue(new(InputEventKind.Wheel, 0, steps, null));

    public void KeyDown(Key key) => waiting.Enqueue(new(InputEventKind.KeyDown, (int)key, default, null));

    public void KeyUp(Key key) => waiting.Enqueue(new(InputEventKind.KeyUp, (int)key, default, null));

    public void Type(string text) => waiting.Enqueue(new(InputEventKind.Text, 0, default, text));

    public void Compose(string text) => waiting.Enqueue(new(InputEventKind.Composing, 0, default, text));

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

    internal void BeginFrame()
    {
        for (var i = touches.Count - 1; i >= 0; i--)
        {
            if (touches[i].Phase == TouchPhase.Ended) touches.RemoveAt(i);
            else touches[i] = touches[i] with { Phase = TouchPhase.Stationary, Delta = Vector2.Zero };
        }

        while (waiting.TryPeek(out var next) && Take(next)) waiting.Dequeue();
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
        Text = "";
    }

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
                if (Array.IndexOf(mousePressed, true) >= 0 || Array.IndexOf(mouseReleased, true) >= 0) return false;
                MousePosition = input.Position;
                return true;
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
                Text += input.Text;
                Composing = "";
                return true;
            default:
                Composing = input.Text ?? "";
                return true;
        }
    }

    private bool TakeTouch(in InputEvent input)
    {
        var id = input.Control;
        var place = touches.FindIndex(touch => touch.Id == id);
        if (input.Kind == InputEventKind.TouchDown)
        {
            if (place >= 0) return touches[place].Phase != TouchPhase.Ended;
            touches.Add(new Touch(id, TouchPhase.Began, input.Position, Vector2.Zero));
            return true;
        }

        if (place < 0) return true;
        var now = touches[place];
        if (now.Phase is TouchPhase.Began or TouchPhase.Ended) return false;
        var phase = input.Kind == InputEventKind.TouchMove ? TouchPhase.Moved : TouchPhase.Ended;
        if (phase == TouchPhase.Ended && now.Phase == TouchPhase.Moved) return false;
        touches[place] = new Touch(id, phase, input.Position, now.Delta + input.Position - now.Position) { IsCancelled = input.Kind == InputEventKind.TouchCancel };
        return true;
    }

    private bool TakeButton(int button, bool down)
    {
        if (mouseHeld[button] == down) return true;
        if (mousePressed[button] || mouseReleased[button]) return false;
        mouseHeld[button] = down;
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
