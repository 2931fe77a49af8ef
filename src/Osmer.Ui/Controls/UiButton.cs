using Osmer.Engine;
using SkiaSharp;

namespace Osmer.Ui;

/// <summary>A control that is pressed: it has a title and an icon, can be on, and shows by itself how it is touched.</summary>
public class UiButton : UiComponent
{
    private const float FocusDistance = 4f;
    private const float FocusWidth = 4f;

    private static readonly float HoverSeconds = Design.Seconds("quick");

    private float hover;
    private Tween? hovering;
    private bool selected;
    private float? ringValue;
    private string? icon;
    private string? selectedIcon;
    private string? selectedTitle;
    private string? title;
    private ColourState? shownState;
    private UiController? controller;
    private int controllerPage;

    public ButtonKind Kind { get; set; }

    public string Title
    {
        get => selected && selectedTitle is not null ? title ?? "" : TitleObject?.Text ?? title ?? "";
        set
        {
            title = value;
            ShowTexts();
        }
    }

    /// <summary>The title while the button is on; none: the same.</summary>
    public string SelectedTitle
    {
        get => selectedTitle ?? Title;
        set
        {
            selectedTitle = value;
            ShowTexts();
        }
    }

    public string Icon
    {
        get => selected && selectedIcon is not null ? icon ?? "" : IconObject?.Url ?? icon ?? "";
        set
        {
            icon = value;
            ShowTexts();
        }
    }

    public string SelectedIcon
    {
        get => selectedIcon ?? Icon;
        set
        {
            selectedIcon = value;
            ShowTexts();
        }
    }

    public bool Selected
    {
        get => selected;
        set
        {
            if (selected == value) return;
            selected = value;
            if (value) NoteShown();
            OnStateChanged();
            if (controller is null) return;
            if (value) controller.SelectedIndex = controllerPage;
            else if (Kind == ButtonKind.Toggle && controller.SelectedIndex == controllerPage) controller.SelectedIndex = 0;
        }
    }

    /// <summary>Whether the button stands for a way of working, such as the pen, which Escape ends as it closes a panel.</summary>
    public bool IsMode { get; set; }

    /// <summary>Whether each click is a step of its own, as with "undo". Other buttons take a double click for a single one.</summary>
    public bool Repeats { get; set; }

    public override Action? Escape
    {
        get => IsMode && selected ? Click : base.Escape;
        set => base.Escape = value;
    }

    /// <summary>Shows the colours of a state, whatever the button is; none: those of its own state.</summary>
    public ColourState? ShownState
    {
        get => shownState;
        set
        {
            if (shownState == value) return;
            shownState = value;
            OnStateChanged();
        }
    }

    /// <summary>How full the button's ring is, from 0 to 1, when it has one.</summary>
    public float RingValue
    {
        get => Part<UiRing>("ring")?.Value ?? ringValue ?? 0f;
        set
        {
            ringValue = value;
            ShowTexts();
        }
    }

    public UiText? TitleObject => Part<UiText>("title");

    public UiLoader? IconObject => Part<UiLoader>("icon");

    /// <summary>Whether the mouse is over the button, or a finger holds it.</summary>
    internal Touched Touched { get; private set; }

    internal bool HasFocusRing { get; private set; }

    protected override bool IsControl => true;

    protected override bool IsSeen => true;

    protected override ColourState? OwnState => shownState ?? (selected ? ColourState.Selected : ColourState.Normal);

    protected override float Overhang => HasFocusRing ? Math.Max(base.Overhang, FocusDistance + FocusWidth + 1f) : base.Overhang;

    /// <summary>Turns the button on when the controller is on a page, and the page on when the button is; a toggle goes back to the first page.</summary>
    public void TieTo(UiController tiedTo, int page)
    {
        (controller, controllerPage) = (tiedTo, page);
        if (Kind == ButtonKind.Push) Kind = ButtonKind.Choice;
        tiedTo.Tie(this, page);
    }

    internal void Retie(UiController from, UiController to)
    {
        if (controller == from) controller = to;
    }

    /// <summary>Acts as if a person had clicked the button.</summary>
    public void Click() => Click(new UiEvent(this));

    internal void Click(UiEvent happened)
    {
        if (!Enabled) return;
        RaiseUpwards(EventKind.Click, happened);
    }

    internal void SetTouched(Touched touched)
    {
        if (Touched == touched) return;
        // Pressed shows at once; the mouse comes and goes softly.
        var from = Touched == Touched.Held ? 1f : hover;
        Touched = touched;
        hover = touched == Touched.Over ? 1f : 0f;
        Note(Changes.Look);
        hovering?.Stop();
        hovering = touched == Touched.Held || from == hover ? null : Ui?.Tweens.Value(this, from, hover, HoverSeconds, SetHover).With(Ease.OutCubic);
        if (hovering is not null) hover = from;
    }

    internal void SetFocusRing(bool on)
    {
        if (HasFocusRing == on) return;
        HasFocusRing = on;
        Note(Changes.Whole);
    }

    protected override void OnEvent(EventKind kindOfEvent, UiEvent happened)
    {
        if (kindOfEvent != EventKind.Click || happened.Target != this) return;
        var before = selected;
        if (Kind == ButtonKind.Toggle) Selected = !selected;
        else if (Kind == ButtonKind.Choice) Selected = true;
        if (before != selected) Raise(EventKind.Changed);
    }

    protected override void OnStateChanged()
    {
        base.OnStateChanged();
        RestoreStateColours();
        ShowTexts();
    }

    /// <summary>Whether the title is bold while the button is on.</summary>
    public bool BoldWhenSelected { get; set; }

    protected override void OnChildrenChanged()
    {
        base.OnChildrenChanged();
        ShowTexts();
    }

    protected override void DrawAbove(Painter painter)
    {
        base.DrawAbove(painter);
        var box = new SKRect(0f, 0f, ArrangedSize.X, ArrangedSize.Y);
        if (Enabled && Touched == Touched.Held) painter.Fill(box, Corners, painter.Theme.Role("press"));
        else if (Enabled && hover > 0f) painter.Fill(box, Corners, painter.Theme.Role("hover"), hover);
        if (!HasFocusRing) return;
        box.Inflate(FocusDistance + FocusWidth, FocusDistance + FocusWidth);
        painter.Edge(box, Corners.Grown(FocusDistance + FocusWidth), FocusWidth, painter.Theme.Role("focus"));
    }

    private void SetHover(float value)
    {
        hover = value;
        Redraw();
    }

    private T? Part<T>(string name) where T : UiObject => GetChild<T>(name) ?? Descendants().OfType<T>().FirstOrDefault(part => part.Name == name);

    private void ShowTexts()
    {
        if ((selected ? selectedTitle ?? title : title) is { } words && TitleObject is { } text) text.Text = words;
        if (ringValue is { } share && Part<UiRing>("ring") is { } ring) ring.Value = share;
        if (BoldWhenSelected && TitleObject is { } heading) heading.Bold = selected ? true : null;
        if ((selected ? selectedIcon ?? icon : icon) is { } address && IconObject is { } loader) loader.Url = address;
    }
}
