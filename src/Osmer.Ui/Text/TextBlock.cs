using SkiaSharp;

namespace Osmer.Ui;

/// <summary>A text set into lines: broken, measured and ready to draw.</summary>
internal sealed class TextBlock
{
    private TextBlock(TextSetter setter)
    {
        Lines = setter.Lines;
        Width = setter.Width;
        Height = setter.Height;
        IsCut = setter.IsCut;
        BrokenWord = setter.BrokenWord;
    }

    public List<TextLine> Lines { get; }

    public float Width { get; }

    public float Height { get; }

    /// <summary>Whether lines were left out.</summary>
    public bool IsCut { get; }

    /// <summary>The width of the longest word that doesn't fit into a line; 0 when all do.</summary>
    public float BrokenWord { get; }

    public static TextBlock Set(IReadOnlyList<TextSpan> spans, in TextFormat format)
    {
        var setter = new TextSetter(spans, format);
        setter.Run();
        return new TextBlock(setter);
    }

    public static TextBlock Set(string text, in TextFormat format) => Set([new TextSpan(text)], format);

    /// <summary>Where the caret stands before a letter, with the height of its line.</summary>
    public SKRect CaretAt(int index)
    {
        var line = Lines.Find(candidate => index <= candidate.End) ?? Lines[^1];
        var x = 0f;
        foreach (var caret in line.Carets)
        {
            x = caret.X;
            if (caret.Index >= index) break;
        }

        return SKRect.Create(line.X + x, line.Top, 0f, line.Height);
    }

    /// <summary>The letter whose left edge is nearest to a point.</summary>
    public int IndexAt(float x, float y)
    {
        var line = Lines.Find(candidate => y < candidate.Top + candidate.Height) ?? Lines[^1];
        var best = line.Start;
        var nearest = float.MaxValue;
        foreach (var caret in line.Carets)
        {
            var distance = Math.Abs(line.X + caret.X - x);
            if (distance >= nearest) continue;
            nearest = distance;
            best = caret.Index;
        }

        return best;
    }

    /// <summary>The address of the link under a point, if there is one.</summary>
    public string? LinkAt(float x, float y)
    {
        foreach (var line in Lines)
        {
            if (y < line.Top || y >= line.Top + line.Height) continue;
            foreach (var piece in line.Pieces)
                if (piece.Span.Link is { } link && x >= line.X + piece.X && x < line.X + piece.X + piece.Width) return link;
        }

        return null;
    }
}
