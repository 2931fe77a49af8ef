/*
 * Reads the path elements of an SVG into shapes once, then draws them at any size in the caller's
 * tint. The constructor keeps just whether each path is filled or stroked, its line width and its
 * opacity; the file's colours are dropped. Draw maps the view box onto the target place and paints
 * the shapes in file order, so later ones lie on top.
 */
using System.Globalization;
using System.Xml.Linq;
using Osmer.Engine;
using SkiaSharp;

namespace Osmer.Ui;

/// <summary>A picture of strokes and shapes in one colour, read from an SVG file of paths.</summary>
public sealed class Icon : UiPicture
{
    private readonly List<Stroke> strokes = [];
    private readonly SKRect view;

    private Icon(XElement svg)
    {
        // Left, top, width and height, in that order; without a viewBox the icon counts as 24 by
        // 24.
        var box = ((string?)svg.Attribute("viewBox") ?? "0 0 24 24").Split(' ').Select(Number).ToArray();
        view = SKRect.Create(box[0], box[1], box[2], box[3]);
        foreach (var path in svg.Descendants().Where(element => element.Name.LocalName == "path"))
        {
            var filled = Inherited(path, "fill") is not (null or "none");
            var stroked = Inherited(path, "stroke") is not (null or "none");
            var shape = SKPath.ParseSvgPathData((string?)path.Attribute("d") ?? "") ?? throw new UiFormatException("A path of the icon can't be read.");
            // Width 0 marks a path without a stroke, which Draw relies on when it picks the style.
            strokes.Add(new Stroke(shape, filled, stroked ? Number(Inherited(path, "stroke-width") ?? "1") : 0f, Number(Inherited(path, "opacity") ?? "1")));
        }
    }

    public override float Width => view.Width;

    public override float Height => view.Height;

    public override bool IsIcon => true;

    public static Icon FromFile(string file)
    {
        using var stream = OrdinaryFile.OpenRead(file);
        return new Icon(XmlTree.Read(stream));
    }

    internal override void Draw(SKCanvas canvas, SKRect place, Colour tint)
    {
        using var paint = new SKPaint { IsAntialias = true, StrokeCap = SKStrokeCap.Round, StrokeJoin = SKStrokeJoin.Round };
        canvas.Save();
        // The last of these calls acts on the points first: the view's corner moves to zero, is
        // scaled, then moves to the place. Line widths scale along, so a 24 wide view in a 48 wide
        // place doubles them.
        canvas.Translate(place.Left, place.Top);
        canvas.Scale(place.Width / view.Width, place.Height / view.Height);
        canvas.Translate(-view.Left, -view.Top);
        foreach (var (shape, filled, width, opacity) in strokes)
        {
            // Opacity weakens the tint's own alpha: 0.5 of 0.5 leaves 0.25.
            paint.Color = Painter.ToSkia(tint.WithAlpha(tint.A * opacity));
            paint.StrokeWidth = width;
            paint.Style = filled ? width > 0f ? SKPaintStyle.StrokeAndFill : SKPaintStyle.Fill : SKPaintStyle.Stroke;
            canvas.DrawPath(shape, paint);
        }

        canvas.Restore();
    }

    private static string? Inherited(XElement path, string name)
    {
        // The nearest element that has the attribute wins, from the path itself up to the root;
        // values from further up are not combined with it.
        for (var element = path; element is not null; element = element.Parent)
            if ((string?)element.Attribute(name) is { } value) return value;
        return null;
    }

    private static float Number(string text) => float.Parse(text, CultureInfo.InvariantCulture);

    private readonly record struct Stroke(SKPath Shape, bool Filled, float Width, float Opacity);
}
