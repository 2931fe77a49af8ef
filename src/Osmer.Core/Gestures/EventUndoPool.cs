namespace Osmer.Core;

/// <summary>The steps of the user, and how many of them are in effect: undo and redo walk back and forth.</summary>
public class EventUndoPool
{
    private readonly List<EventRecord> TwoWayEventStack = [];

    /// <summary>The records before it can be undone, the others redone.</summary>
    public int CurrentCursor { get; private set; }

    public bool CanUndo => CurrentCursor > 0;

    public bool CanRedo => CurrentCursor < TwoWayEventStack.Count;

    /// <summary>Adds a step that was just done. The undone steps are lost to it: they come back, the newest first.</summary>
    public virtual List<EventRecord> RecordOneEvent(EventRecord data)
    {
        var lost = TwoWayEventStack[CurrentCursor..];
        lost.Reverse();
        ClearTheNextPart();
        TwoWayEventStack.Add(data);
        CurrentCursor++;
        return lost;
    }

    public void ClearTheNextPart() => TwoWayEventStack.RemoveRange(CurrentCursor, TwoWayEventStack.Count - CurrentCursor);

    /// <summary>Takes over the steps of another pool.</summary>
    public void Take(EventUndoPool other)
    {
        ClearRecord();
        TwoWayEventStack.AddRange(other.TwoWayEventStack);
        CurrentCursor = other.CurrentCursor;
    }

    public EventRecord? UnDo() => CanUndo ? TwoWayEventStack[--CurrentCursor] : null;

    /// <summary>The step that would be undone next.</summary>
    public EventRecord? NextUndo() => CanUndo ? TwoWayEventStack[CurrentCursor - 1] : null;

    public EventRecord? ReDo() => CanRedo ? TwoWayEventStack[CurrentCursor++] : null;

    public void Reset() => ClearRecord();

    public virtual void ClearRecord()
    {
        TwoWayEventStack.Clear();
        CurrentCursor = 0;
    }
}
