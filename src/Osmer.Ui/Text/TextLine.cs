namespace Osmer.Ui;

/// <summary>One line of a text that has been set.</summary>
internal sealed class TextLine(int start, int end, float top, float baseline, float height)
{
    public int Start { get; } = start;

    public int End { get; } = end;

    public float Top { get; } = top;

    public float Baseline { get; } = baseline;

    public float Height { get; } = height;

    public float X { get; set; }

    public float Width { get; set; }

    public List<TextPiece> Pieces { get; } = [];

    /// <summary>The letters at which a caret can stand, and how far from the line's start; the line's end comes last.</summary>
    public List<(int Index, float X)> Carets { get; } = [];
}
