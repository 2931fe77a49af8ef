using System.Numerics;

namespace Osmer.Painting;

/// <summary>Turns what a pointer does over the board into figures. Points are those of the screen.</summary>
public sealed class BoardPen(BoardEdit edit, Camera eye)
{
    /// <summary>A press that moves no more pixels than this is a tap.</summary>
    private const float TapReach = 1;

    private Figure? dragged;
    private Vector2 textCorner = edit.Board.Plate.Size / 2;

    public BoardEdit Edit => edit;

    /// <summary>Leaving the text mode writes the text.</summary>
    public FigureMode fmode
    {
        get;
        set
        {
            if (field == value) return;
            Finish();
            field = value;
        }
    } = FigureMode.pen;

    public PaintSetting brushSet { get; set => SetShown(ref field, value); } = PaintSetting.Sizes[1];

    /// <summary>What hangs at the pointer in the text mode.</summary>
    public string Text { get; set => SetShown(ref field, value); } = "";

    private Figure? Unfinished => fmode switch
    {
        FigureMode.text => string.IsNullOrWhiteSpace(Text) ? null : Begin(fmode, textCorner) with { Text = Text },
        _ => dragged is { Points.Count: > 1 } ? dragged : null,
    };

    public void Press(Vector2 point)
    {
        if (fmode == FigureMode.text) Move(point);
        else dragged = Begin(fmode, PixelAt(point));
    }

    public void Move(Vector2 point)
    {
        var pixel = PixelAt(point);
        if (fmode == FigureMode.text)
        {
            SetShown(ref textCorner, pixel);
        }
        else if (dragged is not null && Vector2.Distance(pixel, dragged.Points[^1]) > TapReach)
        {
            dragged.Points.Add(pixel);
            edit.Preview(dragged);
        }
    }

    /// <summary>Makes the figure or the text a part of the board.</summary>
    public void Finish()
    {
        if (Unfinished is { } figure) edit.Add(figure);
        (dragged, Text) = (null, "");
    }

    public void Clear()
    {
        Finish();
        edit.Add(Begin(FigureMode.Null, default));
    }

    private Figure Begin(FigureMode mode, Vector2 pixel)
    {
        var plate = edit.Board.Plate;
        var unit = Math.Max(plate.Size.X, plate.Size.Y) / PaintBoard.LongestSide;
        return new Figure(mode, brushSet, unit, plate.Size.Y / plate.Transform.WorldScale.Y) { Points = [pixel] };
    }

    private Vector2 PixelAt(Vector2 point) => edit.Board.Plate.PixelOn(eye.ScreenToRay(point));

    private void SetShown<T>(ref T shown, T value)
    {
        if (EqualityComparer<T>.Default.Equals(shown, value)) return;
        var wasSeen = Unfinished is not null;
        shown = value;
        if (wasSeen || Unfinished is not null) edit.Preview(Unfinished);
    }
}
