/*
 * A press hides the listed interface parts and the next one brings them back, from a snapshot that
 * is taken only on the way into hiding. Flag, snapshot and last button outlive the press, so a
 * call with null can undo an earlier one.
 */
namespace Osmer.Viewer.Ui;

/// <summary>Leaves the body and one button on the screen, and brings back just what was there.</summary>
internal sealed class ClearView(UIFunction toolbar)
{
    private List<(Entity Part, bool WasActive)> modelsActive = [];
    private ClearBtnState? oldClearBtn;

    public event Action<bool>? Pressed;

    public bool isMan { get; private set; }

    public void Press(ClearBtnState? clearBtn)
    {
        oldClearBtn = clearBtn ?? oldClearBtn;
        if (oldClearBtn is null) return;
        // Has to run before isMan flips and the parts go off, or the snapshot would hold nothing
        // but hidden parts.
        if (!isMan) modelsActive = [.. toolbar.Canvas.uiList.Concat(toolbar.uiList).Where(part => !part.IsGone()).Select(part => (part, part.ActiveSelf))];
        isMan = !isMan;
        Show(oldClearBtn.btnStates[0], !isMan);
        Show(oldClearBtn.btnStates[1], isMan);
        foreach (var (part, wasActive) in modelsActive) Show(part, wasActive && !isMan);
        ViewerContext.Current.Neighbours.LittleMap.SetLittleMapState(!isMan);
        ToolbarMessages.Send(isMan ? "hideUI" : "showUI");
        Guard.Raise(Pressed, isMan, "the clear-UI button");
    }

    private static void Show(Entity part, bool isShown)
    {
        if (!part.IsGone()) part.SetActive(isShown);
    }
}
