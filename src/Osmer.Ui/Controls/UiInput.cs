/*
 * A text field round a TextEditor, which holds the text, the caret and the selection, while this
 * class adds focus, composing letters, layout and drawing. ReadKeys hands input and time to the
 * editor, and the editor's Changed event comes back to OnTyped, which redraws and passes on a
 * changed text. Presses and drags are turned into letter indexes by the same layout that is drawn.
 * That layout is kept in block, so code that alters the shown text, the caret or the type has to
 * set block to null.
 */
using System.Numerics;
using Osmer.Engine;
using SkiaSharp;

namespace Osmer.Ui;

/// <summary>A field to type in, with a prompt, a selection and the letters that an input method is still composing.</summary>
public class UiInput : UiComponent
{
    private const float FocusedEdge = 4f;
    private const float RestEdge = 2f;
    private const double BlinkSeconds = 0.5;

    private TextEditor editor = new();
    private string prompt = "";
    private string type = "label";
    private string composing = "";
    private bool isWrong;
    private bool isFocused;
    private bool caretShown;
    /// <summary>
    /// The moment from which blinking is counted; typing, moving the caret and a change of focus
    /// set it anew.
    /// </summary>
    private double typedAt;
    /// <summary>
    /// The time of the last ReadKeys, for events that bring no time of their own.
    /// </summary>
    private double now;
    /// <summary>
    /// How far a single line is moved to the left. Drawing subtracts it and IndexUnder adds it
    /// again, so the two must agree.
    /// </summary>
    private float shifted;
    private TextBlock? block;

    public UiInput() => editor.Changed += OnTyped;

    public string Text
    {
        get => editor.Text;
        set => editor.Replace(value ?? "");
    }

    /// <summary>What stands in the empty field.</summary>
    public string Prompt
    {
        get => prompt;
        set => SetShown(ref prompt, value ?? "");
    }

    public string Type
    {
        get => type;
        set => SetShown(ref type, value);
    }

    public bool IsMultiline
    {
        get => editor.IsMultiline;
        set => editor.IsMultiline = value;
    }

    public bool IsPassword
    {
        get => editor.IsSecret;
        set => editor.IsSecret = value;
    }

    /// <summary>The most letters that can be typed; 0: no limit.</summary>
    public int MostLetters
    {
        get => editor.MostLetters;
        set => editor.MostLetters = value;
    }

    /// <summary>Marks the field as filled in wrongly; what to do stands below it.</summary>
    public bool IsWrong
    {
        get => isWrong;
        set => SetShown(ref isWrong, value);
    }

    public bool IsFocused => isFocused;

    /// <summary>Where the selection began, and the caret at its other end.</summary>
    public (int Anchor, int Caret) Selection
    {
        get => (editor.Anchor, editor.Caret);
        set => editor.Select(value.Anchor, value.Caret);
    }

    public Listeners OnSubmit => On(EventKind.Submit);

    protected override bool IsControl => true;

    internal override bool WantsDrag => isFocused;

    public void RequestFocus() => Ui?.Focus.Set(this);

    public void SelectAll() => editor.Select(0, editor.Text.Length);

    internal override void OnUiChanged()
    {
        base.OnUiChanged();
        // The letter size comes from the interface's theme, so a layout made before is out of
        // date.
        block = null;
    }

    /// <summary>Shows the field as if somebody typed in it, for pictures.</summary>
    internal void ShowFocused() => (isFocused, caretShown) = (true, true);

    internal void ReadKeys(InputState input, double time)
    {
        now = time;
        if (composing != input.Composing) SetShown(ref composing, input.Composing);
        if (input.Text.Length > 0) editor.Insert(input.Text);
        input.UseUpText();
        var isChoosing = composing.Length > 0;
        // While letters are being composed the editor gets no keys, and nothing is submitted.
        // TakeKeys stands before the test for several lines because it must run in such fields
        // too; only its result is ignored there.
        if (!isChoosing && editor.TakeKeys(input, time) && !IsMultiline) Raise(EventKind.Submit, Text);
        // The caret shows for the first half of each second: typed at 10, it is seen at 10.3, gone
        // at 10.7 and back at 11.2.
        var shown = (time - typedAt) % (2 * BlinkSeconds) < BlinkSeconds;
        if (shown == caretShown) return;
        caretShown = shown;
        Redraw();
    }

    protected override void OnCopied(UiObject source)
    {
        base.OnCopied(source);
        var text = editor;
        // The copy needs an editor of its own, or typing in one field would change the other.
        editor = new TextEditor { IsMultiline = text.IsMultiline, IsSecret = text.IsSecret, MostLetters = text.MostLetters };
        editor.Replace(text.Text);
        // Attached only when the text is in, so that filling the copy raises no Changed event.
        editor.Changed += OnTyped;
    }

    protected override void OnEvent(EventKind kind, UiEvent happened)
    {
        base.OnEvent(kind, happened);
        switch (kind)
        {
            case EventKind.FocusIn:
            case EventKind.FocusOut:
                isFocused = kind == EventKind.FocusIn;
                // Letters still being composed are dropped when the focus changes; they don't
                // enter the text.
                composing = "";
                typedAt = now;
                block = null;
                Redraw();
                break;
            case EventKind.Press when happened.Target == this:
                // Both ends fall on the same letter, which empties the selection and fixes the
                // anchor; a drag then moves only the caret.
                editor.Select(IndexUnder(happened), IndexUnder(happened));
                ShowCaret();
                break;
            case EventKind.DragMove:
                editor.Select(editor.Anchor, IndexUnder(happened));
                ShowCaret();
                break;
        }
    }

    protected override Vector2 MeasureContent(float roomAcross, float roomDown)
    {
        var line = TypeSize * 1.3f;
        // Measures with the room on offer instead of the arranged size, and so leaves the kept
        // block alone.
        var lines = IsMultiline ? Math.Max(1, Lay(roomAcross - Padding.Across).Lines.Count) : 1;
        return new Vector2(Math.Min(roomAcross, 400f), line * lines + Padding.Down);
    }

    protected override void Draw(Painter painter)
    {
        var box = new SKRect(0f, 0f, ArrangedSize.X, ArrangedSize.Y);
        if (Fill is { } ground) painter.Fill(box, Corners, ground);
        var theme = painter.Theme;
        if (Edge is { } edge)
        {
            // A wrong entry keeps its colour even while the field has the focus.
            var colour = isWrong ? theme.Role("danger") : isFocused ? theme.Role("accent") : edge;
            painter.Edge(box, Corners, isFocused || isWrong ? FocusedEdge : RestEdge, colour);
        }

        var canvas = painter.Canvas;
        canvas.Save();
        // A line that was shifted to show its caret runs on past the padding and is cut here.
        canvas.ClipRect(new SKRect(Padding.Left - 2f, Padding.Top, box.Right - Padding.Right + 2f, box.Bottom - Padding.Bottom));
        DrawText(painter, Lay());
        canvas.Restore();
    }

    private float TypeSize => Ui?.Theme.Type(type).Size(Ui.IsPortrait) ?? 32f;

    /// <summary>
    /// One dot for each char, so that the editor's indexes also fit the hidden text.
    /// </summary>
    private string Shown => IsPassword ? new string('•', editor.Text.Length) : editor.Text;

    private void DrawText(Painter painter, TextBlock set)
    {
        var room = ArrangedSize.Y - Padding.Down;
        // A single line stands in the middle: 40 high in a room of 60, it starts 10 below the
        // padding.
        var top = Padding.Top + (IsMultiline ? 0f : (room - set.Lines[0].Height) / 2f);
        // Lay puts the composing letters in at the caret, so the visible caret stands behind them.
        var caret = set.CaretAt(editor.Caret + composing.Length);
        // Sets shifted, and must therefore run before left is worked out.
        KeepInView(isFocused ? caret.Left : 0f, set.Width);
        var left = Padding.Left - shifted;
        if (isFocused && editor.HasSelection) DrawSelection(painter, set, left, top);
        if (editor.Text.Length == 0 && composing.Length == 0)
        {
            // The prompt is no part of block: it is set for each drawing and isn't shifted.
            painter.Text(TextBlock.Set(prompt, Format(float.PositiveInfinity)), Padding.Left, top, painter.Theme.Role("hint"));
        }
        else
        {
            painter.Text(set, left, top, painter.Theme.Role("text"));
        }

        if (!isFocused || !caretShown) return;
        painter.Fill(SKRect.Create(left + caret.Left, top + caret.Top + 2f, 3f, caret.Height - 4f), default, painter.Theme.Role("accent"));
    }

    private void DrawSelection(Painter painter, TextBlock set, float left, float top)
    {
        var (from, to) = editor.Selection;
        foreach (var line in set.Lines)
        {
            // Cuts the selection to this line: 3 to 12 gives 3 to 8 on a line from 0 to 8, and 8
            // to 12 on the next. Lines outside it end up with start at or past end.
            var start = Math.Max(from, line.Start);
            var end = Math.Min(to, line.End);
            if (start >= end) continue;
            // The right end is sought among this line's own carets, since the index where a line
            // ends can also begin the next one.
            var (a, b) = (set.CaretAt(start).Left, line.Carets.Find(caret => caret.Index >= end).X + line.X);
            painter.Fill(new SKRect(left + a, top + line.Top, left + b, top + line.Top + line.Height), default, painter.Theme.Role("accentSoft"));
        }
    }

    /// <summary>A long line moves so that the caret can be seen, and back to its beginning when the field is left.</summary>
    private void KeepInView(float caret, float width)
    {
        var room = ArrangedSize.X - Padding.Across;
        // A text that has become shorter leaves no room behind it.
        shifted = Math.Min(shifted, MathF.Max(0, width - room + 4f));
        // In a room of 300 a caret at 350 gives a shift of 54 and stands at 296, which leaves
        // space for its width of 3. When it goes back to 40, the shift becomes 40 and the caret
        // stands at the left edge.
        if (IsMultiline) shifted = 0f;
        else if (caret - shifted > room - 4f) shifted = caret - room + 4f;
        else if (caret < shifted) shifted = caret;
    }

    private int IndexUnder(UiEvent happened)
    {
        // Undoes the padding and shift of the drawing. A single line ignores the height, so a
        // press above or below its letters still finds one.
        var point = FromRoot(happened.Position);
        return Lay().IndexAt(point.X - Padding.Left + shifted, IsMultiline ? point.Y - Padding.Top : 0f);
    }

    private TextBlock Lay() => block ??= Lay(IsMultiline ? ArrangedSize.X - Padding.Across : float.PositiveInfinity);

    private TextBlock Lay(float room)
    {
        var text = Shown;
        var caret = Math.Min(editor.Caret, text.Length);
        // With "abcd", the caret at 2 and "xy" being composed, the spans are "ab", "xy" and "cd".
        // The editor's own text stays without "xy".
        return TextBlock.Set(
            [new TextSpan(text[..caret]), new TextSpan(composing, Underline: true), new TextSpan(text[caret..])],
            Format(IsMultiline ? room : float.PositiveInfinity));
    }

    private TextFormat Format(float room) => new(false, false, TypeSize, 1.3f, room, 0, TextAlign.Start) { IsTyped = true };

    private void OnTyped(bool textChanged)
    {
        ShowCaret();
        // A mere move of the caret or selection needs a redraw, but no layout and no event.
        if (!textChanged) return;
        InvalidateLayout();
        Raise(EventKind.Changed, Text);
    }

    /// <summary>
    /// Starts the blinking afresh, so that the caret stays visible while it is being moved. The
    /// block goes too, because its spans are split at the caret.
    /// </summary>
    private void ShowCaret()
    {
        block = null;
        typedAt = now;
        caretShown = true;
        Redraw();
    }

    private void SetShown<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        block = null;
        Redraw();
    }
}
