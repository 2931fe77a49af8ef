using System.Numerics;
using Osmer.Engine;

namespace Osmer.Ui;

/// <summary>
/// Anything of the 2D interface: it has a place in its parent, can be shown, faded, turned, touched, and carries a tag and data.
/// Lengths are design units, counted from the parent's top left, y down.
/// </summary>
public abstract partial class UiObject : IMortal
{
    private static int made;
    private static long shown;

    private string tag = "";
    private bool visible = true;
    private bool isWanted = true;
    private bool isActive = true;
    private bool touchable = true;
    private bool enabled = true;
    private bool greyed;
    private float alpha = 1f;
    private float rotation;
    private Vector2 scale = Vector2.One;
    private Vector2 pivot;
    private Vector2 shift;
    private int sortingOrder;
    private bool lingers;
    private Action? words;

    /// <summary>Tells the object from all others of this run.</summary>
    public int Id { get; private set; } = Interlocked.Increment(ref made);

    public string Name { get; set; } = "";

    /// <summary>A short text for the program, such as "T1:15"; colour tags also colour the object.</summary>
    public string Tag
    {
        get => tag;
        set
        {
            if (tag == value) return;
            tag = value;
            TakeColourFromTag();
        }
    }

    /// <summary>The program's own components that the panel's file asks for on this object.</summary>
    internal string Components { get; set; } = "";

    /// <summary>Writes on a copy of the object what its file says in the present language.</summary>
    internal Action<UiObject>? TakeLanguage { get; set; }

    /// <summary>Anything that the program wants to find again on this object.</summary>
    public object? Data { get; set; }

    public UiComponent? Parent { get; internal set; }

    /// <summary>The interface that the object belongs to; none until it was made by a package or hangs in the tree.</summary>
    public UiSystem? Ui
    {
        get => Parent?.Ui ?? field;
        internal set;
    }

    public bool IsDisposed { get; private set; }

    bool IMortal.IsGone => IsDisposed;

    public bool Visible
    {
        get => visible;
        set
        {
            isWanted = value;
            ShowOrHide();
        }
    }

    /// <summary>Whether the entity that the object belongs to is switched on; both must want the object for it to be seen.</summary>
    internal bool IsActive
    {
        set
        {
            isActive = value;
            ShowOrHide();
        }
    }

    /// <summary>Comes and goes with the pages of a controller.</summary>
    internal bool FollowsPages { get; set; }

    /// <summary>Whether pointers see the object and what is below it.</summary>
    public bool Touchable
    {
        get => touchable;
        set => Set(ref touchable, value, Changes.Touch);
    }

    /// <summary>A disabled object and all below it take no input and are drawn pale.</summary>
    public bool Enabled
    {
        get => enabled;
        set
        {
            if (enabled == value) return;
            enabled = value;
            OnStateChanged();
        }
    }

    /// <summary>Drawn as if it were disabled, but still takes input.</summary>
    public bool Greyed
    {
        get => greyed;
        set
        {
            if (greyed == value) return;
            greyed = value;
            OnStateChanged();
        }
    }

    public float Alpha
    {
        get => alpha;
        set => Set(ref alpha, Math.Clamp(value, 0f, 1f), Changes.Whole);
    }

    /// <summary>Degrees clockwise about the pivot.</summary>
    public float Rotation
    {
        get => rotation;
        set => Set(ref rotation, value, Changes.Place);
    }

    public Vector2 Scale
    {
        get => scale;
        set => Set(ref scale, value, Changes.Place);
    }

    /// <summary>How far the object is drawn from its place, as while it slides in.</summary>
    public Vector2 Shift
    {
        get => shift;
        set => Set(ref shift, value, Changes.Place);
    }

    /// <summary>From where the object slides in whenever it is shown, and back when it is hidden; none: it is there at once.</summary>
    public Vector2? Way { get; set; }

    /// <summary>Hidden, but still drawn while it leaves.</summary>
    internal bool Lingers
    {
        get => lingers;
        set => Set(ref lingers, value, Changes.Place);
    }

    /// <summary>Higher for what was shown, put into the tree or turned on later.</summary>
    internal long ShownAt { get; private set; }

    /// <summary>A word of help that shows while the mouse rests on the object.</summary>
    public string Tip { get; set; } = "";

    /// <summary>The point about which the object turns and grows: (0, 0) is its top left, (1, 1) its bottom right.</summary>
    public Vector2 Pivot
    {
        get => pivot;
        set => Set(ref pivot, value, Changes.Place);
    }

    /// <summary>Siblings with a higher order are drawn above those with a lower one, whatever their index.</summary>
    public int SortingOrder
    {
        get => sortingOrder;
        set
        {
            if (sortingOrder == value) return;
            sortingOrder = value;
            Parent?.ReorderDrawing();
        }
    }

    /// <summary>Visible itself, as are all above it.</summary>
    public bool IsShown
    {
        get
        {
            for (var node = this; node is not null; node = node.Parent)
                if (!node.visible) return false;
            return true;
        }
    }

    public bool IsBelow(UiObject other)
    {
        for (var node = Parent; node is not null; node = node.Parent)
            if (node == other) return true;
        return false;
    }

    public void RemoveFromParent() => Parent?.RemoveChild(this);

    /// <summary>Takes the object out of the tree for good.</summary>
    public virtual void Dispose()
    {
        if (IsDisposed) return;
        IsDisposed = true;
        RemoveFromParent();
        ClearListeners();
    }

    public override string ToString() => $"{GetType().Name} '{Name}'";

    /// <summary>Copies the object as it is now, without its listeners; it hangs nowhere yet.</summary>
    public UiObject Copy()
    {
        var copy = (UiObject)MemberwiseClone();
        copy.Id = Interlocked.Increment(ref made);
        copy.Ui = Ui;
        copy.Parent = null;
        copy.ForgetListeners();
        copy.ForgetDrawing();
        copy.words = null;
        copy.OnCopied(this);
        return copy;
    }

    /// <summary>Writes words on the object or what is below it, now and whenever the language has changed. What is said later takes the place of this.</summary>
    public void Say(Action write)
    {
        words = write;
        write();
    }

    internal virtual void OnLanguageChanged()
    {
        TakeLanguage?.Invoke(this);
        try { words?.Invoke(); }
        catch (Exception error) { EngineLog.Error(error, $"the words of {this} in another language"); }
    }

    internal void NoteShown() => ShownAt = Interlocked.Increment(ref shown);

    internal void OnCameOrWent()
    {
        NoteShown();
        if (Way is { } way) UiMotion.Follow(this, way);
    }

    /// <summary>Gives a fresh copy its own lists and children.</summary>
    protected virtual void OnCopied(UiObject source)
    {
    }

    /// <summary>Enabled, greyed, selected or the like has changed.</summary>
    protected virtual void OnStateChanged() => Note(Changes.Whole);

    private void ShowOrHide()
    {
        if (visible == (isWanted && isActive)) return;
        visible = !visible;
        Note(Changes.Place);
        Parent?.InvalidateLayout();
        OnCameOrWent();
    }

    private protected void Set<T>(ref T field, T value, Changes changes) where T : IEquatable<T>
    {
        if (field.Equals(value)) return;
        field = value;
        Note(changes);
    }

    /// <summary>As <see cref="Set"/>, for what also changes the object's size.</summary>
    protected void SetSized<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        Note(Changes.Look);
        InvalidateLayout();
    }
}
