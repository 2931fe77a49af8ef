/*
 * Replays the pen steps of a lesson. Perform receives each step with its screen point and sends it
 * to one of three pens: flat lines, ribbons on the body, or the shared light pen track. A stroke
 * comes as begin, moves and end, and the begin step decides where its moves go. Finished flat
 * strokes are kept on two stacks for undo and redo, while ribbons undo by themselves. Steps of
 * other types fall through without effect.
 */
using System.Numerics;
using Osmer.Viewer.Pens;

namespace Osmer.Teaching;

/// <summary>The strokes of a lesson that plays. They have pens of their own, so that no finger draws along and the user's pens stay as chosen.</summary>
internal sealed class LessonInk
{
    private const int Green = 2;

    private readonly LinePen lines = new() { IsOfLesson = true };
    private readonly DrawMesh_Plane ribbons = new(() => FrontView.Current?.Models.Entity) { IsOfLesson = true };
    /// <summary>
    /// Finished flat strokes, the latest on top. A stroke lies on this stack or on the undone one,
    /// not on both.
    /// </summary>
    private readonly Stack<InkStroke> drawn = [];
    private readonly Stack<InkStroke> undone = [];
    /// <summary>
    /// Set when a stroke begins and kept until the next begin, because the moves are routed by it
    /// and not by their own onBody.
    /// </summary>
    private bool isOnBody;

    private static MouseTrack Track => MouseTrack.instance;

    /// <param name="step">What is done.</param>
    /// <param name="point">Where on the screen.</param>
    /// <param name="change">How the body has changed since the lesson was recorded.</param>
    public void Perform(RecordItem step, Vector3 point, BodyChange change)
    {
        switch (step.type)
        {
            case ActionType.PrintBeginDraw:
                // Begin must come first: it sets the colour and radius of the ribbons before
                // recorded pieces are repeated.
                Begin(TipOf(step, new PenTip()), point, step.onBody == "1");
                if (step.ribbon is { } ribbon) ribbons.Repeat(EarlierInk.Pieces(ribbon, change));
                break;
            case ActionType.PrintInDrawing when isOnBody:
                ribbons.ThreeDimensionPenInDrawing(point, default);
                break;
            case ActionType.PrintInDrawing:
                lines.MoveTo(point);
                break;
            case ActionType.PrintEndDraw:
                End(point);
                break;
            case ActionType.LightPenBeginDraw:
                var tip = TipOf(step, new PenTip(Green));
                Track.Init();
                Track.SetLightPenColorWidth(tip.Colour, tip.Width);
                Track.PutDown(point);
                break;
            case ActionType.LightPenInDrawing:
                Track.MoveTo(point);
                break;
            case ActionType.LightPenEndDraw:
                Track.Lift();
                break;
            case ActionType.ChoosePenMode when int.TryParse(step.touchDelta, out var mode):
                // Each pen's strokes survive only the choice of its own mode, so any third mode
                // clears both kinds.
                if (mode != (int)PenMode.print) ClearLines();
                if (mode != (int)PenMode.ThreeDimensionPen) ribbons.ClearAll();
                break;
            case ActionType.OpenPen when Enum.TryParse<SceneMessageCMD>(step.command, out var command):
                Change(command, step.onBody == "1");
                break;
            case ActionType.ClosePen or ActionType.reset:
                Clear();
                break;
        }
    }

    /// <summary>Flat strokes mean nothing once the body has been turned.</summary>
    public void ClearLines()
    {
        // The stacks are emptied along with the pen, or a later undo would name a stroke that was
        // cleared.
        lines.Clear();
        drawn.Clear();
        undone.Clear();
    }

    public void Clear()
    {
        ClearLines();
        ribbons.ClearAll();
        Track.ClearlightPenRecord();
    }

    /// <summary>
    /// Colour and width count only together: with colour "3" and no readable width, the usual tip
    /// is returned unchanged.
    /// </summary>
    private static PenTip TipOf(RecordItem step, PenTip usual) =>
        int.TryParse(step.colour, out var colour) && int.TryParse(step.width, out var width) ? usual.WithColour(colour).WithThickness(width) : usual;

    private void Begin(PenTip tip, Vector3 point, bool onBody)
    {
        isOnBody = onBody;
        (ribbons.lineColor, ribbons.brushRadius) = (tip.Colour, tip.BrushRadius);
        if (onBody) ribbons.ThreeDimensionPenBeginDraw(point);
        else lines.Begin(tip);
    }

    private void End(Vector3 point)
    {
        ribbons.ThreeDimensionPenEndDraw(point);
        // Without a finished flat stroke both stacks stay as they are, so what was undone can
        // still be redone.
        if (lines.End() is not { } stroke) return;
        drawn.Push(stroke);
        undone.Clear();
    }

    private void Change(SceneMessageCMD command, bool onBody)
    {
        switch (command)
        {
            case SceneMessageCMD.UnDo when onBody:
                ribbons.Undo();
                break;
            // After strokes A and B, undo moves B to the undone stack and redo brings it back;
            // drawing C in between empties that stack, and B can't return. With nothing drawn, no
            // case matches.
            case SceneMessageCMD.UnDo when drawn.TryPop(out var stroke):
                undone.Push(stroke);
                lines.SetUndone(stroke, true);
                break;
            case SceneMessageCMD.ReDo when undone.TryPop(out var stroke):
                drawn.Push(stroke);
                lines.SetUndone(stroke, false);
                break;
            case SceneMessageCMD.ClearPenHandwriting:
                Clear();
                break;
        }
    }
}
