/*
 * Keeps undo and redo for a board while it is edited. The figures in done lie on the picture in
 * ground; settled holds both together, so that Preview needn't redraw them all for each move of
 * the pointer. Every change to done ends in Settle, which redraws the plate and renews settled.
 */
using SkiaSharp;

namespace Osmer.Painting;

/// <summary>One sitting at a board. Undo keeps figures, not bitmaps: it draws those that remain anew on what was there before them.</summary>
public sealed class BoardEdit : IDisposable
{
    public const int backLimit = 10;

    private readonly List<Figure> done = [];
    private readonly Stack<Figure> undone = [];
    private SKImage ground;
    private SKImage settled;
    private bool isGroundClear;

    public BoardEdit(PaintBoard board) =>
        (Board, ground, settled, isGroundClear) = (board, board.Plate.Snapshot(), board.Plate.Snapshot(), board.IsClear);

    public PaintBoard Board { get; }

    public bool CanUndo => done.Count > 0;

    public bool CanRedo => undone.Count > 0;

    /// <summary>Shows a figure that isn't finished, in place of the last such one.</summary>
    public void Preview(Figure? figure) => Show(settled, figure is null ? [] : [figure]);

    public void Add(Figure figure)
    {
        undone.Clear();
        done.Add(figure);
        // The eleventh figure pushes the first into ground, so ten steps can still be undone.
        if (done.Count > backLimit) ForgetOldest();
        Settle();
    }

    public void Undo()
    {
        if (!CanUndo) return;
        undone.Push(done[^1]);
        done.RemoveAt(done.Count - 1);
        Settle();
    }

    /// <summary>Takes back all that undo still knows.</summary>
    public void UndoAll()
    {
        if (!CanUndo) return;
        // Figures A, B, C go in as C, B, A, so Redo brings A back first.
        for (var i = done.Count - 1; i >= 0; i--) undone.Push(done[i]);
        done.Clear();
        Settle();
    }

    public void Redo()
    {
        if (!CanRedo) return;
        // This needs no check of the limit: undo only moves figures across, so both collections
        // together hold ten at most.
        done.Add(undone.Pop());
        Settle();
    }

    public void Dispose()
    {
        ground.Dispose();
        settled.Dispose();
    }

    private void ForgetOldest()
    {
        Show(ground, [done[0]]);
        ground.Dispose();
        (ground, isGroundClear) = (Board.Plate.Snapshot(), done[0].Mode == FigureMode.Null);
        done.RemoveAt(0);
    }

    private void Settle()
    {
        Show(ground, done);
        settled.Dispose();
        settled = Board.Plate.Snapshot();
        // Undo raises it as well, so a picture kept under an earlier edition counts as outdated.
        Board.Edition++;
        Board.IsClear = CanUndo ? done[^1].Mode == FigureMode.Null : isGroundClear;
    }

    private void Show(SKImage below, List<Figure> figures) => Board.Plate.Draw(canvas =>
    {
        // Src copies transparent pixels too; with normal blending an undone line would still show
        // through them.
        using var replace = new SKPaint { BlendMode = SKBlendMode.Src };
        canvas.DrawImage(below, 0, 0, SKSamplingOptions.Default, replace);
        foreach (var figure in figures) figure.Draw(canvas);
    });
}
