using System.Globalization;
using System.Xml;
using System.Xml.Linq;
using SkiaSharp;

namespace Osmer.Content.Decks;

/// <summary>Draws the shapes of one page in the white look: texts at the left, from the top down, and the body on a stage at the right.</summary>
internal sealed class PagePainter(string language, DeckMaterial material)
{
    public const int Width = 1920;
    public const int Height = 1080;
    public const int StageLeft = 880;

    private const float Margin = 96;
    private const float Column = 700;
    private const float WideColumn = 1280;
    private const float Gap = 36;
    private const float FootTop = 984;
    private const float ArrowWidth = 14;

    /// <summary>In hundredths of the stage; beyond it nothing of the page is left.</summary>
    private const float Farthest = 110;

    private static readonly SKRect Stage = SKRect.Create(900, 40, 1000, 1000);
    private static readonly SKColor Title = new(0xFF0E1112), Text = new(0xFF1E2224), Muted = new(0xFF565D61), Accent = new(0xFF0A7862), StageGround = new(0xFFEAEAEA);
    private static readonly SKColor Artery = new(0xFFCF2E2E), Vein = new(0xFF2F62C4);

    private static readonly string[] PictureKinds = [".webp", ".png", ".jpg", ".jpeg", ".gif", ".bmp"];

    /// <summary>Where the next text begins.</summary>
    private float top;

    /// <summary>How wide the page's texts are; without anything on the stage they have the whole page.</summary>
    private float column = Column;

    /// <summary>The rectangle between a shape's two corners; without them the stage.</summary>
    public static SKRectI Between(XElement shape) => SKRectI.Round(Around(Places(shape, "between", 2, "0 0 100 100"), 0));

    public string TextOf(XElement written, string name) =>
        (string?)written.Attribute(language == "zh" ? name : $"{name}.{language}") ?? throw Fault(written, $"a <{written.Name}> lacks its {name} in '{language}'");

    /// <summary>What the author has to mend, with the line of its element.</summary>
    public static FormatException Fault(XElement written, string fault) => new($"line {((IXmlLineInfo)written).LineNumber}: {fault}");

    /// <summary>A fault may name half of the file.</summary>
    public static string Short(string fault)
    {
        const int MostLetters = 300;
        return fault.Length > MostLetters ? fault[..MostLetters] + " …" : fault;
    }

    /// <summary>Takes the place of a page that can't be made, so that its author sees what to mend.</summary>
    public static XElement FaultPage(string fault)
    {
        var told = Short(fault);
        return new XElement(
            "page",
            new XAttribute("title", "这一页有误"),
            new XAttribute("title.en", "This page has a mistake"),
            new XElement("point", new XAttribute("text", told), new XAttribute("text.en", told)));
    }

    /// <summary>The title, the stage when something stands on it, and the page's number.</summary>
    public DrawnShape Ground(XElement page, int number, int count)
    {
        var isCover = page.Attribute("cover") is not null;
        var hasStage = page.Elements().Any(shape => shape.Name.LocalName is not ("point" or "step" or "sound"));
        column = hasStage ? Column : WideColumn;
        var (title, titleTop) = (new Paragraph(TextOf(page, "title"), isCover ? 132 : 68, column, serif: true, bold: true), isCover ? 300 : 72);
        top = titleTop + title.Height + Gap;
        return DrawnShape.Of(SKRect.Create(Width, Height), canvas =>
        {
            canvas.Clear(SKColors.White);
            using var paint = new SKPaint { Color = StageGround };
            if (hasStage) canvas.DrawRect(new SKRect(StageLeft, 0, Width, Height), paint);
            title.Draw(canvas, Margin, titleTop, Title);
            if (!isCover) new Paragraph($"{number} / {count}", 26, Column).Draw(canvas, Margin, FootTop + 16, Muted);
        });
    }

    public DrawnShape Draw(XElement shape) => shape.Name.LocalName switch
    {
        "point" => Point(shape),
        "picture" => Picture(shape),
        "label" => Label(shape),
        "arrow" => Arrow(shape),
        _ => throw Fault(shape, $"<{shape.Name}> is unknown; there are point, picture, label, arrow, mark, model, sound, film, question, pen and step"),
    };

    /// <summary>Places are written in hundredths of the stage.</summary>
    private static SKPoint[] Places(XElement shape, string name, int count, string? usual = null)
    {
        var written = (string?)shape.Attribute(name) ?? usual ?? throw Fault(shape, $"a <{shape.Name}> lacks its '{name}'");
        var numbers = written.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries)
            .Select(word => float.TryParse(word, NumberStyles.Float, CultureInfo.InvariantCulture, out var number) ? number : float.NaN).ToList();
        return numbers.Count == count * 2 && numbers.TrueForAll(number => Math.Abs(number) <= Farthest)
            ? [.. numbers.Chunk(2).Select(pair => new SKPoint(Stage.Left + pair[0] * Stage.Width / 100, Stage.Top + pair[1] * Stage.Height / 100))]
            : throw Fault(shape, $"{name}=\"{written}\" of a <{shape.Name}>: expected {count * 2} numbers with blanks between them, in hundredths of the stage");
    }

    private static SKRect Around(IEnumerable<SKPoint> points, float margin) =>
        SKRect.Inflate(new SKRect(points.Min(p => p.X), points.Min(p => p.Y), points.Max(p => p.X), points.Max(p => p.Y)), margin, margin);

    private static SKPaint Pen(SKColor colour, float width) =>
        new() { Color = colour, IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = width, StrokeCap = SKStrokeCap.Round, StrokeJoin = SKStrokeJoin.Round };

    /// <summary>A curve from its first place to its third, bent towards the second, with a white rim that parts it from the tissue.</summary>
    private static DrawnShape Arrow(XElement shape)
    {
        var places = Places(shape, "along", 3);
        var (start, bend, end) = (places[0], places[1], places[2]);
        var colour = (string?)shape.Attribute("colour") switch { "artery" => Artery, "vein" => Vein, _ => Accent };
        var back = SKPoint.Normalize(bend - end);
        using var builder = new SKPathBuilder();
        builder.MoveTo(start);
        builder.QuadTo(bend, end);
        builder.MoveTo(end + SKMatrix.CreateRotationDegrees(35).MapVector(back.X * 40, back.Y * 40));
        builder.LineTo(end);
        builder.LineTo(end + SKMatrix.CreateRotationDegrees(-35).MapVector(back.X * 40, back.Y * 40));
        using var path = builder.Detach();
        return DrawnShape.Of(Around(places, 48), canvas =>
        {
            using SKPaint rim = Pen(SKColors.White, ArrowWidth + 10), line = Pen(colour, ArrowWidth);
            canvas.DrawPath(path, rim);
            canvas.DrawPath(path, line);
        });
    }

    private DrawnShape Point(XElement shape)
    {
        var head = shape.Attribute("head") is null ? null : new Paragraph(TextOf(shape, "head"), 42, column, serif: true, bold: true);
        var text = new Paragraph(TextOf(shape, "text"), 36, column);
        var place = SKRect.Create(Margin, top, column, (head?.Height ?? 0) + text.Height);
        if (place.Bottom > FootTop) throw Fault(shape, $"the page has no room for '{TextOf(shape, "text")}'");
        top = place.Bottom + Gap;
        return DrawnShape.Of(SKRect.Inflate(place, 8, 0), canvas =>
        {
            head?.Draw(canvas, place.Left, place.Top, Title);
            text.Draw(canvas, place.Left, place.Bottom - text.Height, Text);
        });
    }

    /// <summary>As large as its place allows, with its own proportions. The name may leave out the ending.</summary>
    private DrawnShape Picture(XElement shape)
    {
        // Cameras write their endings in capitals.
        var file = material.PathOf(shape, "pictures", PictureKinds.Prepend("").SelectMany(kind => (string[])[kind, kind.ToUpperInvariant()]));
        using var encoded = Engine.PictureFile.Read(file);
        using var picture = (encoded is null ? null : SKCodec.Create(encoded)) ?? throw Fault(shape, $"'{Path.GetFileName(file)}' is no picture that can be read");
        SKRect room = Between(shape);
        var size = picture.Info.Size;
        // A phone stores an upright photograph lying on its side, and the player turns it.
        if (picture.EncodedOrigin >= SKEncodedOrigin.LeftTop) size = new SKSizeI(size.Height, size.Width);
        return new DrawnShape(Engine.OrdinaryFile.ReadAllBytes(file), Path.GetExtension(file), SKRectI.Round(room.AspectFit(size)));
    }

    /// <summary>A name in a box, with a leader to what it names.</summary>
    private DrawnShape Label(XElement shape)
    {
        var (middle, target) = (Places(shape, "at", 1)[0], Places(shape, "to", 1)[0]);
        var name = new Paragraph(TextOf(shape, "text"), 34, Stage.Width, serif: true, bold: true);
        var box = SKRect.Create(Math.Clamp(middle.X - name.Width / 2 - 20, Stage.Left, Stage.Right - name.Width - 40), middle.Y - 32, name.Width + 40, 64);
        return DrawnShape.Of(Around([box.Location, new SKPoint(box.Right, box.Bottom), target], 14), canvas =>
        {
            using SKPaint rim = Pen(SKColors.White, 7), leader = Pen(Text, 3);
            using SKPaint white = new() { Color = SKColors.White, IsAntialias = true }, dot = new() { Color = Text, IsAntialias = true };
            canvas.DrawLine(middle, target, rim);
            canvas.DrawCircle(target, 10, white);
            canvas.DrawLine(middle, target, leader);
            canvas.DrawCircle(target, 7, dot);
            canvas.DrawRoundRect(box, 12, 12, white);
            name.Draw(canvas, box.Left + 20, box.MidY - name.Height / 2, Title);
        });
    }
}
