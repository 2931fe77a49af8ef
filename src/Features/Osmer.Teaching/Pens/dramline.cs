/*
 * Runs the three pens of brush mode, light pen, flat line and 3D ribbon, and a second light pen
 * for courseware. OpenOrCloseOperar starts or ends brush mode, and ChoosePenMode then decides
 * which PenGestures hear the finger and which strokes survive. Flat strokes live in lines and
 * ribbons in DrawMeshPlane, while the light pen's trail is kept by MouseTrack. Colour and width
 * pass through Use, which hands them to the track and the ribbons and refreshes the bar. The 3D
 * pen also holds the body still through SetLock and HoldBody, so leaving that pen must let the
 * body go again.
 */
using System.Numerics;
using Osmer.Viewer.Pens;

namespace Osmer.Teaching;

#pragma warning disable CS8981 // The name is part of the system's vocabulary.
/// <summary>The pens of brush mode and of courseware; each of them remembers its own colour and width.</summary>
public sealed class dramline : IPens
{
    private const int Green = 2;

    /// <summary>
    /// One tip for each pen, indexed by PenMode like the pens array. Only the light pen starts with
    /// a colour of its own.
    /// </summary>
    private readonly PenTip[] remembered = [new(Green), new(), new()];
    private readonly PenGestures[] pens;

    /// <summary>The light pen of courseware, beside which other gestures go on.</summary>
    private readonly PenGestures pointer;
    /// <summary>
    /// Not readonly, because SetAside puts the present strokes away whole and goes on with an empty
    /// LinePen.
    /// </summary>
    private LinePen lines = new();
    private PenBar? bar;
    private bool isSetThreeBtn = true;
    /// <summary>
    /// Whether this class has taken zoom and pan from the body. It differs from isLock, which is
    /// also true while no 3D pen is in use.
    /// </summary>
    private bool holdsBody;

    public dramline()
    {
        // ChoosePenMode uses the mode's number as index, so the order here has to match the values
        // of PenMode. The gestures are made in the constructor because field initialisers can't
        // refer to instance methods.
        pens =
        [
            LightPen(isExclusive: true),
            new("Print", PrintBeginDraw, PrintInDrawing, PrintEndDraw),
            new("ThreeDimensionPen", BeginRibbon, GoOnWithRibbon, EndRibbon),
        ];
        pointer = LightPen(isExclusive: false);
    }

    public static dramline instance => ViewerContext.Current.Shared<dramline>();

    public DrawMesh_Plane DrawMeshPlane { get; private set; } = MakeRibbons();

    public PenMode currentPenMode { get; private set; }

    public PenTip Tip { get; private set; } = new(Green);

    /// <summary>A drag draws with the 3D pen; otherwise it turns the body.</summary>
    public bool isLock { get; private set; } = true;

    /// <summary>
    /// Looks only at the strokes of the current pen. With the light pen it is false, since
    /// ChoosePenMode has emptied the lines.
    /// </summary>
    public bool CanUndo => currentPenMode == PenMode.ThreeDimensionPen ? DrawMeshPlane.drawMeshManager is { Strokes.Count: > 0 } : lines.Last is not null;

    public bool HasStrokes => lines.HasStrokes || DrawMeshPlane.HasStrokes;

    public bool OffersThreeDimension { get; private set; } = true;

    public bool OffersShare { get; private set; } = true;

    private static MouseTrack Track => MouseTrack.instance;

    public void OpenOrCloseOperar(bool isprint, int paintNum, bool isPPt)
    {
        if (!isprint)
        {
            Close();
            return;
        }

        // Courseware gets no bar, and only there does paintNum count; brush mode opens with the
        // light pen whatever number is passed.
        if (!isPPt) MakeBar();
        // Ribbons would stay behind on what moves, and a section is no surface.
        SetThreeDimensionActive(SceneManagement.instance.CurrentSubScene?.SceneType is not ("POUMIAN" or "GUANJIE_ANIMATION" or "MUSCLE_ANIMATION" or "GUPEN_ANIMATION"));
        ChoosePenMode(isPPt ? paintNum : (int)PenMode.LightPen);
        // A replay that was paused may have left the lines hidden through HideOrShowCamera.
        lines.SetVisible(true);
    }

    public IWaitingDrawing? SetAside()
    {
        if (!HasStrokes) return null;
        // A line still being drawn is ended first, so that later movement doesn't go on with a
        // stroke that is out of sight.
        lines.End();
        var (mode, isDrawing, flat, ribbons) = (currentPenMode, isLock, lines, DrawMeshPlane);
        (lines, DrawMeshPlane) = (new(), MakeRibbons());
        return new WaitingDrawing(flat, ribbons, () =>
        {
            (lines, DrawMeshPlane) = (flat, ribbons);
            ChoosePenMode((int)mode);
            // ChoosePenMode has just locked the body for drawing, so a body that was free to turn
            // has to be unlocked again.
            if (mode == PenMode.ThreeDimensionPen) SetLock(isDrawing);
            bar?.Refresh();
        });
    }

    public void OpenOrClosePenHandwriting(bool isOpen, bool isPPt)
    {
        Use(Tip);
        pointer.Listen(isOpen);
        if (isOpen) Track.Init();
        else Track.ClearlightPenRecord();
    }

    public void ChoosePenMode(int num)
    {
        // The step is recorded even when the number is no PenMode and the method then returns
        // without a change.
        HandSteps.Add(ActionType.ChoosePenMode, touchDelta: $"{num}");
        if (!Enum.IsDefined((PenMode)num)) return;
        CancelRegisterUpdateFun();
        currentPenMode = (PenMode)num;
        if (currentPenMode == PenMode.LightPen) Track.Init();
        else Track.ClearlightPenRecord();
        // Strokes last only as long as their pen: going from print to the 3D pen clears the lines,
        // and going back clears the ribbons. Choosing the same pen again keeps them.
        if (currentPenMode != PenMode.print) lines.Clear();
        if (currentPenMode == PenMode.ThreeDimensionPen) SetLock(true);
        else ClearThreeDimensionPaint();
        pens[num].Listen(true);
        Use(remembered[num]);
    }

    public void SavePenIndex(int num) => ChoosePenMode(num);

    /// <summary>
    /// Stored for the current pen, so it comes back with that pen, whereas ChooseColor changes only
    /// the present tip. After SaveColorIndex(4) with the light pen, a change to print and back
    /// gives 4 again; after ChooseColor(4) it gives the remembered colour.
    /// </summary>
    public void SaveColorIndex(int num) => Use(remembered[(int)currentPenMode] = Tip.WithColour(num));

    public void SaveThicknessIndex(int num) => Use(remembered[(int)currentPenMode] = Tip.WithThickness(num));

    [Offered]
    public void ChooseColor(int num) => Use(Tip.WithColour(num));

    [Offered]
    public void ChooseThickness(int num) => Use(Tip.WithThickness(num));

    public void PrintBeginDraw(Vector3 position)
    {
        PenRecords.Begin(PenMode.print, position, Tip);
        lines.Begin(Tip);
    }

    public void PrintInDrawing(Vector3 position, Vector3 delta)
    {
        HandSteps.Add(ActionType.PrintInDrawing, position, delta);
        lines.MoveTo(position);
    }

    public void PrintEndDraw(Vector3 position)
    {
        HandSteps.Add(ActionType.PrintEndDraw, position);
        lines.End();
        bar?.Refresh();
    }

    public void UndoDrawLine()
    {
        // Recorded before the stroke goes, with a flag that tells whether a ribbon or a flat line
        // is meant.
        PenRecords.Change(SceneMessageCMD.UnDo, currentPenMode == PenMode.ThreeDimensionPen);
        if (currentPenMode == PenMode.ThreeDimensionPen) DrawMeshPlane.Undo();
        else if (lines.Last is { } last) lines.Remove(last);
        bar?.Refresh();
    }

    public void ClearDrawLine()
    {
        PenRecords.Change(SceneMessageCMD.ClearPenHandwriting);
        lines.Clear();
        bar?.Refresh();
    }

    public void ClearDrawnMeshes()
    {
        DrawMeshPlane.ClearAll();
        bar?.Refresh();
    }

    public void ClearThreeDimensionPaint()
    {
        ClearDrawnMeshes();
        SetLock(false);
        // Only the starting value is put back; the pen has stopped listening and the body is free.
        isLock = true;
    }

    /// <summary>Changes between drawing on the body and turning it.</summary>
    public void OpenLock()
    {
        if (currentPenMode == PenMode.ThreeDimensionPen) SetLock(!isLock);
        bar?.Refresh();
    }

    /// <inheritdoc cref="OpenLock"/>
    [Offered]
    public void PaintCtrl() => OpenLock();

    /// <summary>While a replay pauses, its strokes are away and the body can be moved.</summary>
    [Offered]
    public void PauseOrResumeDraw(bool isPause)
    {
        HideOrShowCamera(!isPause);
        HoldBody(!isPause);
        // Needed beside HoldBody, which returns early if nothing was held and doesn't stop
        // rotation when it takes hold.
        TouchController.instance.setRotation(isPause);
    }

    public void HideOrShowCamera(bool isShow)
    {
        lines.SetVisible(isShow);
        // Showing again lights the effect only if a light pen stroke has been started.
        Track.SpecialEffects.Enabled = isShow && Track.isStartDraw;
    }

    /// <summary>Light pen and line pen no longer hear the finger.</summary>
    public void CancelRegisterUpdateFun()
    {
        pointer.Listen(false);
        pens[(int)PenMode.LightPen].Listen(false);
        pens[(int)PenMode.print].Listen(false);
    }

    public void SetThreeDimensionActive(bool isOpen)
    {
        if (isSetThreeBtn) OffersThreeDimension = isOpen;
        bar?.Refresh();
    }

    /// <summary>Keeps the 3D pen's button away through later openings, or lets it come again.</summary>
    [Offered]
    public void DisableThreeDBtn(bool isOpen)
    {
        // The order matters. Switching off hides the button while isSetThreeBtn still allows it,
        // then bars later changes. Switching on finds the bar still in place, so the button comes
        // back with the next call of SetThreeDimensionActive, such as the next opening.
        SetThreeDimensionActive(!isOpen);
        isSetThreeBtn = !isOpen;
    }

    [Offered]
    public void CloseShare()
    {
        OffersShare = false;
        bar?.Refresh();
    }

    private static DrawMesh_Plane MakeRibbons() => new(() => FrontView.Current?.Models.Entity);

    /// <summary>
    /// The lambda reads Tip at the start of each stroke, so a new colour or width needs no new
    /// gestures.
    /// </summary>
    private PenGestures LightPen(bool isExclusive) =>
        new("LightPen", at => Track.LightPenBeginDraw(at, Tip), (at, delta) => Track.LightPenInDrawing(at, delta), at => Track.LightPenEndDraw(at)) { IsExclusive = isExclusive };

    private void Close()
    {
        HandSteps.Add(ActionType.ClosePen);
        lines.Clear();
        Track.ClearlightPenRecord();
        ClearThreeDimensionPaint();
        CancelRegisterUpdateFun();
    }

    private void MakeBar()
    {
        // Without a bar the comparison is false, so one is made; a bar that already fits the
        // layout is kept.
        if (bar?.IsHorizontal == UIManager.IsHorizontal || UIFunction.instance is not { } toolbar) return;
        bar?.Root.DestroyNow();
        bar = new PenBar(this, toolbar);
        toolbar.canvasDrawLineEntity = bar.Root;
        Tick.StartTasklingInvoke(FollowLayout(bar));
    }

    /// <summary>An open bar makes way for that of the other layout when the device is turned.</summary>
    private IEnumerator<Step?> FollowLayout(PenBar made)
    {
        // Each bar has its own watcher, which ends once another bar has taken its place. A hidden
        // bar isn't replaced on turning; the watcher waits until it is shown.
        yield return Step.Until(() => bar != made || (made.IsHorizontal != UIManager.IsHorizontal && made.Root.ActiveSelf));
        if (bar != made) yield break;
        MakeBar();
        bar.Refresh();
        bar.Root.SetActive(true);
    }

    private void Use(PenTip tip)
    {
        Tip = tip;
        Track.SetLightPenColorWidth(tip.Colour, tip.Width);
        (DrawMeshPlane.lineColor, DrawMeshPlane.brushRadius) = (tip.Colour, tip.BrushRadius);
        bar?.Refresh();
    }

    private void SetLock(bool isDrawing)
    {
        isLock = isDrawing;
        pens[(int)PenMode.ThreeDimensionPen].Listen(isDrawing);
        HoldBody(isDrawing);
    }

    /// <summary>Lets go only what it has held itself: others lock the body too.</summary>
    private void HoldBody(bool isHeld)
    {
        if (holdsBody == isHeld) return;
        holdsBody = isHeld;
        TouchController.instance.setZoom(!isHeld);
        TouchController.instance.setPan(!isHeld);
        // A replay has stopped all drags.
        if (!isHeld) TouchController.instance.setRotation(true);
    }

    private void BeginRibbon(Vector3 position)
    {
        PenRecords.Begin(PenMode.ThreeDimensionPen, position, Tip);
        DrawMeshPlane.ThreeDimensionPenBeginDraw(position);
    }

    private void GoOnWithRibbon(Vector3 position, Vector3 delta)
    {
        // The ribbon shares its move and end steps with the flat pen; the mode given to
        // PenRecords.Begin differs.
        HandSteps.Add(ActionType.PrintInDrawing, position, delta);
        DrawMeshPlane.ThreeDimensionPenInDrawing(position, delta);
    }

    private void EndRibbon(Vector3 position)
    {
        HandSteps.Add(ActionType.PrintEndDraw, position);
        DrawMeshPlane.ThreeDimensionPenEndDraw(position);
        bar?.Refresh();
    }
}
