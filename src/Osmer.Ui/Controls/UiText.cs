using System.Numerics;

namespace Osmer.Ui;

/// <summary>A text in one of the design's types; as large as it needs to be, wrapped where its width ends.</summary>
public class UiText : UiObject
{
    private const float TailReach = 12f;

    /// <summary>Nothing smaller can be read from the last row.</summary>
    private const float SmallestLetters = 26f;

    /// <summary>What a line leaves free above and below its letters, as a share of their size.</summary>
    private const float Air = 0.15f;

    private const float Rounding = 0.5f;

    private const float EdgeMargin = 4f;

    private string text = "";
    private string type = "label";
    private float fontSize;
    private bool? bold;
    private bool? serif;
    private bool markup;
    private bool wraps = true;
    private int maxLines;
    private TextAlign align;
    private TextAlign lineAlign;
    private UiColour colour = UiColour.Role(1);
    private float[] steps = [];
    private TextBlock? block;
    private TextFormat blockFormat;

    public string Text
    {
        get => text;
        set
        {
            if (text == (value ?? "")) return;
            text = value ?? "";
            Forget();
        }
    }

    /// <summary>The kind of text by its name in the theme: name, name2, title, body, label, small.</summary>
    public string Type
    {
        get => type;
        set => SetText(ref type, value);
    }

    /// <summary>The size in design units; 0 takes that of the type.</summary>
    public float FontSize
    {
        get => fontSize > 0f ? fontSize : IsForReading && Ui is { } ui ? MathF.Max(SmallestLetters, TypeSize * ui.ReadingScale) : TypeSize;
        set => SetText(ref fontSize, value);
    }

    /// <summary>Whether it grows with the size that the reader has chosen, unless it has one of its own.</summary>
    public bool IsForReading
    {
        get;
        set => SetText(ref field, value);
    }

    public bool? Bold
    {
        get => bold;
        set => SetText(ref bold, value);
    }

    public bool? Serif
    {
        get => serif;
        set => SetText(ref serif, value);
    }

    /// <summary>Whether "[RRGGBB]...[-]" and its like colour parts of the text.</summary>
    public bool Markup
    {
        get => markup;
        set => SetText(ref markup, value);
    }

    /// <summary>Stretches of a text without markup that match a search, in their order and apart from each other.</summary>
    public Range[] Found { get; set => SetText(ref field, value); } = [];

    /// <summary>Whether a text wider than its room goes on in the next line.</summary>
    public bool Wraps
    {
        get => wraps;
        set => SetText(ref wraps, value);
    }

    /// <summary>The most lines; what doesn't fit ends in an ellipsis. 0: no limit.</summary>
    public int MaxLines
    {
        get => maxLines;
        set => SetText(ref maxLines, value);
    }

    /// <summary>Smaller sizes to try before a long text wraps or is cut off.</summary>
    public float[] Steps
    {
        get => steps;
        set => SetText(ref steps, value);
    }

    /// <summary>Where the lines stand in the width.</summary>
    public TextAlign Align
    {
        get => align;
        set => SetText(ref align, value);
    }

    /// <summary>Where the text stands in the height.</summary>
    public TextAlign LineAlign
    {
        get => lineAlign;
        set => Set(ref lineAlign, value);
    }

    public UiColour Colour
    {
        get => colour;
        set
        {
            if (colour == value) return;
            colour = value;
            block = markup ? null : block;
            Redraw();
        }
    }

    /// <summary>An edge round the letters of a text without a ground, by which it is read on any picture.</summary>
    public UiColour? Halo
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            Redraw();
        }
    }

    /// <summary>The width that the text itself needs, known as soon as it is set.</summary>
    public float TextWidth => Lay(MathF.Min(Width, MostSize.X)).Width;

    public float TextHeight => Lay(Width).Height;

    /// <summary>Whether the letters end within what one sees around them: their button, or the nearest ground or edge.</summary>
    public bool StaysInFrame
    {
        get
        {
            var frame = Parent;
            while (frame is not (null or UiButton or UiComponent { Fill: not null } or UiComponent { Edge: not null })) frame = frame.Parent;
            if (frame is null) return true;
            var (set, air) = (Lay(Width), FontSize * Air);
            var corner = new Vector2(Inset(align, Width - set.Width), Inset(lineAlign, Height - set.Height));
            var start = frame.FromRoot(ToRoot(corner + new Vector2(0f, air)));
            var end = frame.FromRoot(ToRoot(corner + new Vector2(set.Width, set.Height - air)));
            // A button without a ground is exactly as wide as its words, and places are rounded; where one sees the edge, letters must not touch it.
            var margin = frame is UiButton { Fill: null, Edge: null } button && button.GetChild("ground") is null ? -Rounding : EdgeMargin;
            return start.X >= margin && start.Y >= -Rounding && end.X <= frame.Width - margin && end.Y <= frame.Height + Rounding;
        }
    }

    /// <summary>Whether a line ends within a word, because there is no room for it even in small letters.</summary>
    public bool BreaksWord => Lay(Width).BrokenWord > 0f;

    private float TypeSize => TypeStyle?.Size(Ui?.IsPortrait ?? false) ?? 32f;

    private TypeStyle? TypeStyle => Ui?.Theme.Type(type);

    /// <summary>In closely set lines the tails of letters reach below the last one.</summary>
    protected override float Overhang => TailReach;

    protected override Vector2 MeasureContent(float roomAcross, float roomDown)
    {
        var set = Lay(roomAcross);
        // Rounded up, or the last letter wraps when the width comes back.
        return new Vector2(MathF.Ceiling(set.Width), set.Height);
    }

    protected override void Draw(Painter painter)
    {
        if (text.Length == 0) return;
        var set = Lay(ArrangedSize.X);
        var (left, top) = (Inset(align, ArrangedSize.X - set.Width), Inset(lineAlign, ArrangedSize.Y - set.Height));
        if (Halo is { } edge) painter.Halo(set, left, top, edge);
        painter.Text(set, left, top, colour);
    }

    protected override void OnEvent(EventKind kind, UiEvent happened)
    {
        if (kind != EventKind.Click || !markup) return;
        var set = Lay(ArrangedSize.X);
        var point = FromRoot(happened.Position) - new Vector2(Inset(align, ArrangedSize.X - set.Width), Inset(lineAlign, ArrangedSize.Y - set.Height));
        if (set.LinkAt(point.X, point.Y) is { } link) Raise(EventKind.ClickLink, link);
    }

    internal override UiColour? MainColour
    {
        get => colour;
        set => Colour = value ?? colour;
    }

    internal override void OnUiChanged() => Forget();

    private TextBlock Lay(float room)
    {
        var style = TypeStyle;
        var isChinese = LineBreaks.HasWide(text);
        var format = new TextFormat(
            serif ?? style?.Serif ?? false,
            bold ?? style?.Bold ?? false,
            FontSize,
            (isChinese ? style?.Line : style?.LineEnglish) ?? 1.3f,
            wraps || maxLines == 1 ? room : float.PositiveInfinity,
            maxLines,
            align);
        if (block is not null && (blockFormat == format || FitsAlike(format))) return block;
        blockFormat = format;
        return block = SetSteps(markup ? TextMarkup.Read(text, Ui?.Theme) : SpansWithFound(), format);
    }

    private List<TextSpan> SpansWithFound()
    {
        List<TextSpan> spans = [];
        var from = 0;
        foreach (var range in Found)
        {
            if (range.End.Value > text.Length || Ui is null) break;
            if (range.Start.Value > from) spans.Add(new TextSpan(text[from..range.Start]));
            spans.Add(new TextSpan(text[range]) { Bold = true, Colour = UiColour.Role(Ui.Theme.RoleNumber("match")) });
            from = range.End.Value;
        }

        if (from < text.Length || spans.Count == 0) spans.Add(new TextSpan(text[from..]));
        return spans;
    }

    private static float Inset(TextAlign align, float room) => align switch { TextAlign.Centre => room / 2f, TextAlign.End => room, _ => 0f };

    /// <summary>A text of one line looks the same in any room that holds it.</summary>
    private bool FitsAlike(in TextFormat format) =>
        block!.Lines.Count == 1 && !block.IsCut && steps.Length == 0
        && blockFormat with { MaxWidth = 0f } == format with { MaxWidth = 0f } && block.Width <= format.MaxWidth && !text.Contains('\n');

    private TextBlock SetSteps(List<TextSpan> spans, TextFormat format)
    {
        var set = TextBlock.Set(spans, format);
        var written = 1 + text.Count(letter => letter == '\n');
        for (var i = 0; i < steps.Length && (set.Lines.Count > written || set.IsCut); i++) set = TextBlock.Set(spans, format = format with { Size = steps[i] });
        // A long word gets smaller letters rather than a break.
        var fitting = set.BrokenWord > 0f ? MathF.Floor(format.Size * format.MaxWidth / set.BrokenWord) : 0f;
        return fitting >= SmallestLetters ? TextBlock.Set(spans, format with { Size = fitting }) : set;
    }

    private void SetText<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        Forget();
    }

    private void Set(ref TextAlign field, TextAlign value)
    {
        if (field == value) return;
        field = value;
        Redraw();
    }

    private void Forget()
    {
        block = null;
        Redraw();
        InvalidateLayout();
    }
}
