using System.Numerics;
using Osmer.Ui;
using Osmer.Viewer.Pens;

namespace Osmer.Courseware;

/// <summary>The ink of the right button: draws over the page, erases at a double click, and can record a page's strokes and replay them.</summary>
public sealed class PPTDrawLineController(InkTrail Particles)
{
    private const float DoubleClickSeconds = 0.3f;
    private const string ClickTimer = "PPTRightClick";

    /// <summary>Pixels that a hand slips during a click.</summary>
    private const float Slip = 4;

    private static readonly PenTip Tip = new();

    private readonly List<InkStroke> currentLines = [];
    private readonly List<DrawLineRecordItem> recordDrawLines = [];
    private Queue<DrawLineRecordItem> dls = [];
    private InkStroke? line;
    private Vector2 lineStart;
    private float slideTime;
    private bool isNewLine = true;

    /// <summary>Until then a press is the second of a double click.</summary>
    private double doubleUntil;
    private bool hasErased;

    /// <summary>On while a deck plays.</summary>
    public bool Active { get; set; }

    public bool isPageRecording { get; private set; }

    private static World World => ViewerContext.Current.World;

    private static TimerQueue Timers => EventController.Instance.systemTimerQueue;

    private static bool Replays => PPTGlobal.PPTEnv != PPTGlobal.PPTEnvironment.PPTPlayer;

    public void Init(int page) => (dls, Particles.IsPaused) = (new(Replays ? DrawLineDoc.Read(PathOf(page)) : []), false);

    public void Do(float time) => slideTime = time;

    public void Pause() => Particles.IsPaused = true;

    public void Begin() => Particles.IsPaused = false;

    public void GoDie()
    {
        Timers.cancelOnetimeTimer(ClickTimer);
        ClearAllLine();
        slideTime = 0;
    }

    /// <summary>Each frame.</summary>
    /// <param name="isOnPage">The press began on the page, and nothing lies over that.</param>
    public void Update(bool isOnPage, bool isDrawNLEnable, bool isDrawPLEnable)
    {
        if (!Active || !PPTController.IsPlaying) return;
        if (Replays)
        {
            while (dls.TryPeek(out var entry) && entry.t < slideTime) drawLine(dls.Dequeue());
            return;
        }

        var input = World.Input;
        if (input.MousePressed(MouseButton.Right) && Erases(isOnPage)) return;
        if (isOnPage && input.MouseHeld(MouseButton.Right) && !input.MouseHeld(MouseButton.Left))
        {
            foreach (var at in (IEnumerable<Vector2>)[.. input.Way, input.MousePosition])
            {
                Note(new DrawLineRecordItem(slideTime, PublicTools.Vector22Str(at.X, at.Y, "F0"), isDrawNLEnable, isDrawPLEnable, isNewLine));
                Draw(at, isDrawNLEnable, isDrawPLEnable);
            }
        }
        else
        {
            EndStroke();
        }
    }

    /// <summary>Does what a right click is for, once it is sure that no second one follows.</summary>
    public void AfterSingleClick(Action action)
    {
        if (!hasErased) Timers.registerOnetimeTimer(ClickTimer, DoubleClickSeconds, action);
    }

    public void ClearAllLine()
    {
        EndStroke();
        Particles.Clear();
        currentLines.ForEach(stroke => stroke.Remove());
        currentLines.Clear();
        Note(new DrawLineRecordItem(slideTime, null, nl: false, pl: false, isnew: true, isClear: true));
    }

    /// <summary>Leads the light trail to a point of the screen. It is for a pointer without a pen.</summary>
    [Offered]
    public void showParticles(float x, float y, float z) => Particles.MoveTo(new Vector2(x, y));

    [Offered]
    public void stopParticles() => Particles.Clear();

    /// <summary>Hides the eraser when there is nothing to erase.</summary>
    public void isClear(UiObject rubberButton)
    {
        if (currentLines.Exists(stroke => stroke.IsShown)) return;
        ClearAllLine();
        rubberButton.Visible = false;
    }

    [Offered]
    public void ToggleCurrentPageRecord()
    {
        isPageRecording = !isPageRecording;
        if (isPageRecording) recordDrawLines.Clear();
    }

    /// <summary>Erases the page and writes what was recorded; when that fails, the records are kept.</summary>
    [Offered]
    public void savePoints(int page)
    {
        ClearAllLine();
        DrawLineDoc.Write(PathOf(page), recordDrawLines);
        recordDrawLines.Clear();
    }

    private static string PathOf(int page) => $"{PPTGlobal.PPTPath}{page}/{DrawLineDoc.FileName}";

    private bool Erases(bool isOnPage)
    {
        Timers.cancelOnetimeTimer(ClickTimer);
        var now = World.Input.Time;
        hasErased = isOnPage && now < doubleUntil;
        doubleUntil = isOnPage && !hasErased ? now + DoubleClickSeconds : 0;
        if (hasErased) ClearAllLine();
        return hasErased;
    }

    private void drawLine(DrawLineRecordItem entry)
    {
        if (entry.isnew) EndStroke();
        if (entry.isClear) ClearAllLine();
        else Draw(PublicTools.Str2Vector2(entry.pos), entry.nl, entry.pl);
    }

    private void Draw(Vector2 at, bool nl, bool pl)
    {
        if (nl) DrawNL(at);
        if (pl) DrawPL(at);
        isNewLine = false;
    }

    private void DrawNL(Vector2 at)
    {
        if (isNewLine)
        {
            currentLines.Add(line = PenInk.Current.Sheet.Begin(Tip.Colour, Tip.Width));
            (lineStart, line.IsShown) = (at, false);
        }

        if (line is null) return;
        line.Add(at);
        // The click that opens the right-key panel is to leave no dot.
        line.IsShown |= Vector2.Distance(lineStart, at) > Slip * World.Screen.DisplayScale;
    }

    private void DrawPL(Vector2 at)
    {
        if (isNewLine) Particles.Clear();
        (Particles.Colour, Particles.Width) = (Tip.Colour, Tip.Width);
        Particles.MoveTo(at);
    }

    private void EndStroke()
    {
        line?.Finish();
        (line, isNewLine) = (null, true);
    }

    private void Note(DrawLineRecordItem item)
    {
        if (isPageRecording) recordDrawLines.Add(item);
    }
}
