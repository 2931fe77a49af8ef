/*
 * Keeps a text being typed as a string with two indices into it, Anchor and Caret, and edits it
 * from pressed keys and typed text. TakeKeys sorts a frame's keys into Enter, commands and plain
 * keys; deleting, cutting and pasting go through Insert, which replaces the selection, and moves
 * go through Select, which clamps both ends. Indices count UTF-16 units, so steps and cuts take
 * care not to split a surrogate pair.
 */
using Osmer.Engine;

namespace Osmer.Ui;

/// <summary>A text that is being typed: its letters, the caret and what is selected.</summary>
internal sealed class TextEditor
{
    private const double RepeatAfter = 0.4;
    private const double RepeatEvery = 0.04;

    private static readonly Key[] Repeating = [Key.Left, Key.Right, Key.Up, Key.Down, Key.Home, Key.End, Key.Backspace, Key.Delete];

    private Key repeated;
    private double repeatAt;

    /// <summary>Told whether the text itself has changed, or only the caret.</summary>
    public event Action<bool>? Changed;

    public string Text { get; private set; } = "";

    public bool IsMultiline { get; set; }

    /// <summary>The text can't be copied.</summary>
    public bool IsSecret { get; set; }

    /// <summary>
    /// Counted in UTF-16 units; 0 sets no limit. Only Insert keeps to it, Replace doesn't.
    /// </summary>
    public int MostLetters { get; set; }

    public int Caret { get; private set; }

    /// <summary>Where the selection began; the caret is its other end.</summary>
    public int Anchor { get; private set; }

    public bool HasSelection => Anchor != Caret;

    public (int From, int To) Selection => (Math.Min(Anchor, Caret), Math.Max(Anchor, Caret));

    public void Replace(string text)
    {
        if (Text == text) return;
        Text = text;
        Anchor = Caret = text.Length;
        Changed?.Invoke(true);
    }

    public void Select(int anchor, int caret)
    {
        Anchor = Math.Clamp(anchor, 0, Text.Length);
        Caret = Math.Clamp(caret, 0, Text.Length);
        Changed?.Invoke(false);
    }

    public void Insert(string typed)
    {
        if (!IsMultiline) typed = typed.ReplaceLineEndings("");
        var (from, to) = Selection;
        if (MostLetters > 0)
        {
            // The selection is about to go, so its room counts as free: at most 10, with 9 present
            // and 3 selected, leaves 4.
            var room = Math.Max(0, MostLetters - (Text.Length - (to - from)));
            // Drops a whole pair rather than half: with room for 3, "ab" and an emoji of two units
            // becomes "ab".
            if (typed.Length > room) typed = typed[..(room > 0 && char.IsHighSurrogate(typed[room - 1]) ? room - 1 : room)];
        }

        // Empty input still deletes a selection, which Backspace, Delete and cutting rely on.
        if (typed.Length == 0 && from == to) return;
        Text = string.Concat(Text.AsSpan(0, from), typed, Text.AsSpan(to));
        Anchor = Caret = from + typed.Length;
        Changed?.Invoke(true);
    }

    /// <summary>Edits with this frame's keys; true when Enter was pressed.</summary>
    public bool TakeKeys(InputState input, double time)
    {
        var selects = input.KeyHeld(Key.LeftShift) || input.KeyHeld(Key.RightShift);
        var commands = input.KeyHeld(Key.LeftControl) || input.KeyHeld(Key.RightControl) || input.KeyHeld(Key.LeftMeta);
        foreach (var key in input.KeysPressed)
        {
            if (key is Key.Enter or Key.KeypadEnter)
            {
                // Leaves at once, so later keys of this frame and the repeat below are passed
                // over.
                if (!IsMultiline) return true;
                Insert("\n");
            }
            else if (commands)
            {
                Command(key, input.Clipboard);
            }
            else
            {
                Press(key, selects);
                // The latest such key takes over the repeat. Pressed at 10.0, it acts again from
                // 10.4 on.
                if (Array.IndexOf(Repeating, key) >= 0) (repeated, repeatAt) = (key, time + RepeatAfter);
            }
        }

        if (!input.KeyHeld(repeated))
        {
            repeated = Key.None;
        }
        else if (time >= repeatAt)
        {
            // Counts from now, not from the missed moment, so a slow frame gives one repeat and no
            // burst.
            repeatAt = time + RepeatEvery;
            Press(repeated, selects);
        }

        return false;
    }

    private void Press(Key key, bool selects)
    {
        switch (key)
        {
            case Key.Left:
                // Without Shift, a selection collapses to its near edge instead of moving a step.
                Go(HasSelection && !selects ? Selection.From : Step(Caret, -1), selects);
                break;
            case Key.Right:
                Go(HasSelection && !selects ? Selection.To : Step(Caret, 1), selects);
                break;
            case Key.Home or Key.Up:
                // At 0 the search would start at -1, which throws for a text that isn't empty. In
                // "ab\ncd" with the caret at 4 it finds 2 and goes to 3.
                Go(Caret == 0 ? 0 : Text.LastIndexOf('\n', Caret - 1) + 1, selects);
                break;
            case Key.End or Key.Down:
                var end = Text.IndexOf('\n', Caret);
                Go(end < 0 ? Text.Length : end, selects);
                break;
            case Key.Backspace or Key.Delete:
                // Selects the neighbouring letter for Insert to delete; at the text's edge nothing
                // gets selected and Insert returns without an event.
                if (!HasSelection) Anchor = Step(Caret, key == Key.Backspace ? -1 : 1);
                Insert("");
                break;
        }
    }

    private void Command(Key key, IClipboard clipboard)
    {
        if (key == Key.A) Select(0, Text.Length);
        // Home and End look for '\n' alone, so other line endings are turned into it.
        if (key == Key.V) Insert(clipboard.Text.ReplaceLineEndings("\n"));
        // A secret text can't be cut either; it stays as it is.
        if (key is not (Key.C or Key.X) || !HasSelection || IsSecret) return;
        clipboard.Text = Text[Selection.From..Selection.To];
        if (key == Key.X) Insert("");
    }

    private void Go(int to, bool selects) => Select(selects ? Anchor : to, to);

    /// <summary>One letter on, which may be two characters long.</summary>
    private int Step(int from, int way)
    {
        var to = Math.Clamp(from + way, 0, Text.Length);
        // Landing between the halves of a pair, it goes one further the same way.
        return to > 0 && to < Text.Length && char.IsLowSurrogate(Text[to]) ? to + way : to;
    }
}
