/*
 * Lays out styled spans as lines of positioned glyphs. Run first has Shape flatten all spans into
 * one list of letters, then BreakLines walks it and hands ranges to AddLine, which measures a
 * line, cuts it if it is the last one allowed, and builds its pieces. Lines are aligned only at
 * the end, since that needs the widest line. The lists and sizes only grow, so an instance is good
 * for one Run.
 */
using SkiaSharp;

namespace Osmer.Ui;

/// <summary>Breaks a text into lines that fit a width and builds the glyphs of each.</summary>
internal sealed class TextSetter(IReadOnlyList<TextSpan> spans, TextFormat format)
{
    private const string Ellipsis = "…";
    private const int ShortWord = 4;

    private readonly List<Letter> letters = [];

    public List<TextLine> Lines { get; } = [];

    public float Width { get; private set; }

    public float Height { get; private set; }

    public bool IsCut { get; private set; }

    /// <summary>The width of the longest word that had to be broken; 0 when none was.</summary>
    public float BrokenWord { get; private set; }

    public void Run()
    {
        Shape();
        BreakLines();
        foreach (var line in Lines) Width = Math.Max(Width, line.Width);
        // Alignment is within the widest line, not within MaxWidth.
        foreach (var line in Lines)
            line.X = format.Align switch { TextAlign.Centre => (Width - line.Width) / 2f, TextAlign.End => Width - line.Width, _ => 0f };
    }

    private void Shape()
    {
        var start = 0;
        for (var i = 0; i < spans.Count; i++)
        {
            var span = spans[i];
            var face = Fonts.Get(format.Serif, span.Bold ?? format.Bold);
            var size = span.Size ?? format.Size;
            // One character for one, so indices into the span's text still hold.
            var text = span.Text.Contains('\t') ? span.Text.Replace('\t', ' ') : span.Text;
            foreach (var run in Shaper.Shape(text, face))
            {
                for (var glyph = 0; glyph < run.Glyphs.Length; glyph++)
                    letters.Add(new Letter(i, run, glyph, start + run.Clusters[glyph], text[run.Clusters[glyph]], run.Advances[glyph] * size));
            }
            // Indices run on through all spans, as if their texts were joined.
            start += text.Length;
        }
    }

    private void BreakLines()
    {
        var first = 0;
        var lastBreak = -1;
        var width = 0f;
        for (var i = 0; i < letters.Count; i++)
        {
            var letter = letters[i];
            if (letter.Character is '\n')
            {
                // The line break belongs to neither line: this one ends before it, the next begins
                // after it.
                if (!AddLine(first, i, letter.Index)) return;
                first = i + 1;
                lastBreak = -1;
                width = 0f;
                continue;
            }

            // The index of the letter that would begin the next line; -1 while there is none.
            if (i > first && LineBreaks.Between(letters[i - 1].Character, letter.Character)) lastBreak = i;
            width += letter.Advance;
            // Spaces may hang over the edge. The first letter is taken however wide it is, so each
            // line moves on by at least one.
            if (width <= format.MaxWidth + 0.01f || i == first || char.IsWhiteSpace(letter.Character)) continue;
            var end = lastBreak > first ? lastBreak : i;
            // No place to break was found, so the word itself is split. With letters 10 wide and
            // room for 50, "abcdefgh" breaks after "e" and reports 80.
            if (end == i && lastBreak != i) BrokenWord = Math.Max(BrokenWord, WordFrom(first, i));
            if (!format.IsTyped && IsLastAlone(end)) end = WithCompany(first, end);
            if (!AddLine(first, end, letters[end].Index)) return;
            first = end;
            lastBreak = -1;
            // The loop's step leads back to end, so letters carried over are measured again for
            // the new line. With room for 50, "ab cdefgh" overflows at "e", breaks at 3 and goes
            // on from "c".
            i = end - 1;
            width = 0f;
        }

        // Also runs with no letters left, so an empty text or one ending in a line break still
        // gets a line for the caret.
        AddLine(first, letters.Count, TextLength());
    }

    /// <summary>From here on the paragraph has only one Chinese letter or one short word, which would look lost in a line of its own.</summary>
    private bool IsLastAlone(int start)
    {
        // Takes up to four letters, then the marks and spaces that follow: "word." at the end
        // counts as alone, "words" doesn't.
        var next = start + 1;
        if (!LineBreaks.IsWide(letters[start].Character))
            while (next < letters.Count && next < start + ShortWord && char.IsLetter(letters[next].Character) && !LineBreaks.IsWide(letters[next].Character)) next++;
        while (next < letters.Count && LineBreaks.Follows(letters[next].Character)) next++;
        return next == letters.Count || letters[next].Character is '\n';
    }

    /// <summary>The break before the letter or word that goes down with the last one; the same break where the line would become too short for it.</summary>
    private int WithCompany(int first, int end)
    {
        // Stops early enough that the upper line keeps at least two letters.
        for (var i = end - 1; i > first + 1; i--)
            if (LineBreaks.Between(letters[i - 1].Character, letters[i].Character)) return i;
        return end;
    }

    /// <summary>The width of the word that begins here; 0 when it isn't one, as an address or a number, or ends before the break.</summary>
    private float WordFrom(int first, int broken)
    {
        // Measures past the break to the word's real end. A later part of the same word measures
        // less, so the maximum keeps the whole.
        var (end, width) = (first, 0f);
        while (end < letters.Count && char.IsLetter(letters[end].Character) && !LineBreaks.IsWide(letters[end].Character)) width += letters[end++].Advance;
        return end > broken ? width : 0f;
    }

    private int TextLength()
    {
        var length = 0;
        foreach (var span in spans) length += span.Text.Length;
        return length;
    }

    /// <summary>Adds a line of the letters from first up to end; false when no more lines are wanted.</summary>
    private bool AddLine(int first, int end, int endIndex)
    {
        // MaxLines of 0 sets no limit.
        var isLast = format.MaxLines > 0 && Lines.Count == format.MaxLines - 1;
        var more = end < letters.Count;
        var size = format.Size;
        // The largest size in the line sets its height, but never less than the format's own.
        for (var i = first; i < end; i++) size = Math.Max(size, spans[letters[i].Span].Size ?? format.Size);
        var height = size * format.Line;
        var metrics = Fonts.Get(format.Serif, format.Bold).At(size).Metrics;
        // Ascent is negative in Skia. The spare height is halved above and below: 30 high with
        // ascent -18 and descent 6 leaves 6, so the baseline is 3 + 18 = 21 below the top.
        var baseline = Height + (height - (metrics.Descent - metrics.Ascent)) / 2f - metrics.Ascent;
        var line = new TextLine(first < letters.Count ? letters[first].Index : endIndex, endIndex, Height, baseline, height);
        var x = 0f;
        var visible = 0f;
        for (var i = first; i < end; i++)
        {
            // Glyphs of one cluster, such as a letter and its accent, share one caret place.
            if (line.Carets.Count == 0 || line.Carets[^1].Index != letters[i].Index) line.Carets.Add((letters[i].Index, x));
            x += letters[i].Advance;
            if (!char.IsWhiteSpace(letters[i].Character)) visible = x;
        }

        line.Carets.Add((endIndex, x));
        // Trailing spaces don't count, or they would push centred and right-aligned lines to the
        // left.
        line.Width = visible;
        if (isLast && more)
        {
            IsCut = true;
            // Must come before AddPieces, which draws only up to the new end. The carets still
            // cover the whole line.
            end = MakeRoomForEllipsis(first, end, line);
        }

        AddPieces(line, first, end);
        if (isLast && more) AddEllipsis(line);
        Lines.Add(line);
        Height += height;
        return !isLast;
    }

    private int MakeRoomForEllipsis(int first, int end, TextLine line)
    {
        // Keeps one font size free for the ellipsis: 100 wide at size 16 leaves 84 for letters.
        // Line.Width is set to what was kept, as AddEllipsis starts there.
        var room = format.MaxWidth - format.Size;
        var width = 0f;
        for (var i = first; i < end; i++)
        {
            if (width + letters[i].Advance > room)
            {
                line.Width = width;
                return i;
            }

            width += letters[i].Advance;
        }

        line.Width = width;
        return end;
    }

    private void AddEllipsis(TextLine line)
    {
        var face = Fonts.Get(format.Serif, format.Bold);
        var run = Shaper.Shape(Ellipsis, face)[0];
        using var builder = new SKTextBlobBuilder();
        builder.AddPositionedRun(run.Glyphs, face.At(format.Size), new SKPoint[run.Glyphs.Length]);
        var width = run.Advances[0] * format.Size;
        // The default span carries no link, so LinkAt finds none here.
        line.Pieces.Add(new TextPiece(builder.Build()!, line.Width, width, format.Size, default));
        line.Width += width;
    }

    private void AddPieces(TextLine line, int first, int end)
    {
        var x = 0f;
        for (var i = first; i < end;)
        {
            // Shaper's cache can give two spans with equal text the very same run, so the span is
            // compared too; otherwise they would merge into one piece.
            var run = letters[i].Run;
            var spanIndex = letters[i].Span;
            var span = spans[spanIndex];
            var size = span.Size ?? format.Size;
            var last = i;
            while (last < end && letters[last].Run == run && letters[last].Span == spanIndex) last++;
            var glyphs = new ushort[last - i];
            var places = new SKPoint[last - i];
            var width = 0f;
            for (var g = i; g < last; g++)
            {
                var letter = letters[g];
                glyphs[g - i] = run.Glyphs[letter.Glyph];
                // Places count from the piece's start, the piece's X from the line's, and the
                // line's X is set last, in Run.
                places[g - i] = new SKPoint(width + run.OffsetsX[letter.Glyph] * size, run.OffsetsY[letter.Glyph] * size);
                width += letter.Advance;
            }

            using var builder = new SKTextBlobBuilder();
            builder.AddPositionedRun(glyphs, run.Face.At(size), places);
            // Without a blob there is no piece, but x moves on all the same.
            if (builder.Build() is { } blob) line.Pieces.Add(new TextPiece(blob, x, width, size, span));
            x += width;
            i = last;
        }
    }

    /// <summary>
    /// Stands for one glyph, so a character may have several or share one. Index counts through the
    /// joined spans, Glyph within Run, and Advance is already multiplied by the size.
    /// </summary>
    private readonly record struct Letter(int Span, ShapedRun Run, int Glyph, int Index, char Character, float Advance);
}
