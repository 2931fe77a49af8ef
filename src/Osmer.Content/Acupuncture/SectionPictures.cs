using System.Numerics;
using Osmer.Content.Body;
using Osmer.Content.Decks;
using Osmer.Content.Tables;
using SkiaSharp;

namespace Osmer.Content.Acupuncture;

/// <summary>Draws the pictures of sections when they are asked for, so that no start waits for them.</summary>
public sealed class SectionPictures(string content)
{
    /// <summary>Where the viewer looks for them on the content server.</summary>
    public const string Route = "/poumian/v5/";

    private const int Size = 840;

    private static readonly Vector3 Fat = new(0.96f, 0.87f, 0.62f), Tendon = new(0.96f, 0.96f, 0.93f), Jade = new(0.2f, 0.83f, 0.66f);

    /// <summary>How many millimetres of a bone are dense, and of the brain grey.</summary>
    private const float Shell = 1.6f, GreyOfBrain = 3;

    /// <summary>The file with the pieces of the brain.</summary>
    private const string BrainParts = "brain_parts";

    private const string Cerebellum = "cerebellum", SpinalCord = "spinal_cord";

    /// <summary>The shape of the grey matter within the cord.</summary>
    private const string GreyOfCord = "cord_grey";

    /// <param name="Brain">All that lies in the brain; where two of these meet is no surface.</param>
    /// <param name="Grey">Those that are grey outside and white inside.</param>
    /// <param name="GreyOfCord">Where the spinal cord is grey.</param>
    private readonly record struct Body(
        Chart Chart, Places Places, Solids Solids, NeedleGuide Guide, Dictionary<string, string> Tissues, HashSet<string> Brain, HashSet<string> Grey,
        Shape GreyOfCord);

    private readonly Lazy<Body?> body = new(() => ReadBody(content));
    private readonly Lock gate = new();
    private (string Code, Lazy<Section> Section)? last;

    /// <summary>The name of a structure's overlay, and of its text.</summary>
    public static string KeyOf(string code, string structure) => $"{code}_{structure}";

    /// <summary>The section "ST36.png" or an overlay such as "ST36_tibia.png", behind the route; none for any other path.</summary>
    /// <param name="path">The address.</param>
    /// <param name="cancel">Gives it up, and with it all that is asked of this drawer later.</param>
    public byte[]? Draw(string path, CancellationToken cancel = default)
    {
        if (!path.StartsWith(Route, StringComparison.Ordinal)) return null;
        var names = Path.GetFileNameWithoutExtension(path).Split('_', 2);
        if (body.Value is not { } known || known.Chart.FindPoint(names[0]) is not { } point) return null;
        var section = SectionOf(point, known, cancel);
        if (names is [_, var wanted] && !section.Cells.Contains(wanted)) return null;
        using var picture = names is [_, var chosen] ? Paint(section, name => name == chosen ? new Vector4(Jade, 0.85f) : default) : PaintAll(section, known);
        if (new Needling(point["needle"]).IsNeedled) AddNeedle(picture, section, known.Guide.WayAt(point));
        if (names.Length == 1) AddSides(picture, section);
        using var data = picture.Encode(SKEncodedImageFormat.Png, 100);
        return data.ToArray();
    }

    /// <summary>What the picture of a point's section shows, each with the number of its cells.</summary>
    public Dictionary<string, int> StructuresOf(string code) =>
        SectionOf(body.Value!.Value.Chart.FindPoint(code)!, body.Value.Value).Cells.OfType<string>().CountBy(name => name).ToDictionary();

    /// <summary>The last one is kept for its overlays. Nobody waits for that of another point.</summary>
    private Section SectionOf(TableRow point, Body body, CancellationToken cancel = default)
    {
        Lazy<Section> section;
        lock (gate)
        {
            if (last?.Code != point["code"]) last = (point["code"], new(() => Cut(point, body, cancel)));
            section = last.Value.Section;
        }
        return section.Value;
    }

    private static Section Cut(TableRow point, Body body, CancellationToken cancel)
    {
        var spot = body.Places.Find(point["code"]);
        var ground = body.Places.Skin.Bare(spot.Ground);
        return new Section(CutPlane.Through(spot, body.Guide.WayAt(point), ground), ground, body.Solids, Size, cancel);
    }

    private static Body? ReadBody(string content)
    {
        if (Chart.Read(content) is not { } chart) return null;
        var folder = Path.Combine(content, "body");
        var standing = Description.Read(folder);
        var description = standing.Described;
        var (places, solids) = (new Places(chart, standing), new Solids(description, PartNames.Read(folder)).With(Room.In(description)));
        return new Body(chart, places, solids, new NeedleGuide(places, solids), description.Parts.ToDictionary(part => part.Name, part => part.Tissue),
            [Cerebellum, .. description.Parts.Where(part => part.Groups.Contains(BrainParts)).Select(part => part.Name)],
            [Cerebellum, .. description.Parts.Where(part => part.Groups.Contains(Solids.Lobes) || part.Tissue == "brain").Select(part => part.Name)],
            description.ShapeNamed(GreyOfCord));
    }

    private static Vector4 ColourOf(string name, Dictionary<string, string> tissues) => new(name switch
    {
        Section.SkinName => Tissue.Colour("skin"),
        Section.FatName => Fat,
        // Neighbouring muscles differ a little, which parts them for the eye.
        _ when Room.All.FirstOrDefault(room => room.Key == name) is { } room => room.Colour,
        _ when tissues[name] == "muscle" => Tissue.Colour("muscle") * (1.05f + name.Sum(letter => letter) % 7 * 0.04f),
        _ when tissues[name] == "tendon" => Tendon,
        _ => Tissue.Colour(tissues[name]),
    }, 1);

    /// <summary>Each structure in its colour, darker towards its edge; tendons are pale, a bone is spongy in its shell, and the brain white in its grey bark.</summary>
    private static SKBitmap PaintAll(Section section, Body body)
    {
        var (spongy, grey, white) = (new Vector4(Tissue.Colour("spongy"), 1), new Vector4(Tissue.Colour("grey_matter"), 1), new Vector4(Tissue.Colour("white_matter"), 1));
        return Paint(section, name => ColourOf(name, body.Tissues), (colour, at, depth) => section.Cells[at]! switch
        {
            _ when section.IsTendon[at] => new Vector4(Tendon, 1),
            SpinalCord => Vector4.Lerp(white, grey, Math.Clamp(0.5f - body.GreyOfCord.Distance(section.At(at % Size + 0.5f, at / Size + 0.5f)) * section.CellsPerMillimetre, 0, 1)),
            var name when body.Grey.Contains(name) => Vector4.Lerp(grey, white, Beyond(GreyOfBrain, depth)),
            var name when body.Brain.Contains(name) && body.Tissues[name] == "marrow" => white,
            var name when body.Tissues.GetValueOrDefault(name) == "bone" => Vector4.Lerp(colour, spongy, Beyond(Shell, depth)),
            _ => colour,
        }, name => name is not null && body.Brain.Contains(name) ? BrainParts : name);

        float Beyond(float thickness, float depth) => Math.Clamp(depth / section.CellsPerMillimetre - thickness, 0, 1);
    }

    private static SKBitmap Paint(Section section, Func<string, Vector4> colourOf, Func<Vector4, int, float, Vector4>? refine = null, Func<string?, string?>? wholeOf = null)
    {
        const float Edge = 3, Darkest = 0.64f;
        var cells = section.Cells;
        var colours = cells.OfType<string>().Distinct().ToDictionary(name => name, colourOf);
        var (pixels, depths) = (new SKColor[cells.Length], Depths(section, wholeOf is null ? cells : Array.ConvertAll(cells, name => wholeOf(name))));
        for (var at = 0; at < cells.Length; at++)
        {
            if (cells[at] is not { } name || colours[name] is not { W: > 0 } colour) continue;
            colour = refine?.Invoke(colour, at, depths[at]) ?? colour;
            var shade = name == Section.FatName ? 1 : float.Lerp(Darkest, 1, Math.Min(1, depths[at] / Edge));
            colour = Vector4.Min(colour * new Vector4(shade, shade, shade, 1), Vector4.One) * 255;
            pixels[at] = new SKColor((byte)colour.X, (byte)colour.Y, (byte)colour.Z, (byte)colour.W);
        }
        return new SKBitmap(Size, Size) { Pixels = pixels };
    }

    /// <summary>How many cells each one lies from the edge of the whole that it belongs to.</summary>
    private static float[] Depths(Section section, string?[] wholes)
    {
        const float Slanting = 1.41f;
        var depths = new float[section.Cells.Length];
        for (var at = 0; at < depths.Length; at++)
            depths[at] = Math.Min(From(at, -1, 0, 1), Math.Min(From(at, 0, -1, 1), Math.Min(From(at, -1, -1, Slanting), From(at, 1, -1, Slanting))));
        for (var at = depths.Length - 1; at >= 0; at--)
        {
            depths[at] = Math.Min(
                Math.Min(depths[at], From(at, 1, 0, 1)), Math.Min(From(at, 0, 1, 1), Math.Min(From(at, 1, 1, Slanting), From(at, -1, 1, Slanting))));
        }
        return depths;

        float From(int at, int right, int down, float step)
        {
            int column = at % Size + right, row = at / Size + down, next = row * Size + column;
            return column is < 0 or >= Size || row is < 0 or >= Size ? Size
                : ReferenceEquals(wholes[next], wholes[at]) && section.IsTendon[next] == section.IsTendon[at] ? depths[next] + step : 0;
        }
    }

    /// <summary>Says at each edge which side of the body it is, on any ground: in its middle, or beside what reaches there.</summary>
    private static void AddSides(SKBitmap picture, Section section)
    {
        const float Letters = 22, Distance = 6;
        using var canvas = new SKCanvas(picture);
        foreach (var (edge, side) in section.Plane.Edges.Index())
        {
            var text = new Paragraph(NameOf(side, section), Letters, Size);
            var (left, top) = edge switch
            {
                0 => ((Size - text.Width) / 2, Distance),
                1 => (Size - text.Width - Distance, (Size - text.Height) / 2),
                2 => ((Size - text.Width) / 2, Size - text.Height - Distance),
                _ => (Distance, (Size - text.Height) / 2),
            };
            var middle = SKRect.Inflate(SKRect.Create(left, top, text.Width, text.Height), Distance, 0);
            var way = edge % 2 == 0 ? new SKPoint(Distance, 0) : new SKPoint(0, Distance);
            var steps = Enumerable.Range(0, (int)(Size / 3 / Distance)).SelectMany(step => new[] { step, -step });
            var moved = steps.FirstOrDefault(step => IsBare(picture, SKRect.Create(middle.Left + way.X * step, middle.Top + way.Y * step, middle.Width, middle.Height)));
            using var plate = new SKPaint { Color = new SKColor(0x99202224), IsAntialias = true };
            canvas.Translate(way.X * moved, way.Y * moved);
            canvas.DrawRoundRect(middle, 8, 8, plate);
            text.Draw(canvas, left, top, SKColors.White);
            canvas.ResetMatrix();
        }
    }

    private static bool IsBare(SKBitmap picture, SKRect place)
    {
        for (var y = (int)place.Top; y < place.Bottom; y++)
        {
            for (var x = (int)place.Left; x < Math.Min(place.Right, Size); x++)
                if (picture.GetPixel(x, y).Alpha > 0) return false;
        }
        return true;
    }

    private static string NameOf(Vector3 side, Section section)
    {
        var (x, y, z) = (MathF.Abs(side.X), MathF.Abs(side.Y), MathF.Abs(side.Z));
        return y > x && y > z ? side.Y > 0 ? "上 Upper" : "下 Lower"
            : z > x ? (side.Z > 0, section.Plane.IsHand) switch { (true, true) => "掌 Palm", (false, true) => "背 Back of hand", (true, _) => "前 Front", _ => "后 Back" }
            : section.Plane.IsLimb ? side.X > 0 == section.Plane.IsOnLeft ? "外 Outer" : "内 Inner"
            : side.X > 0 ? "左 Left" : "右 Right";
    }

    private static void AddNeedle(SKBitmap picture, Section section, NeedleWay needle)
    {
        const float Shaft = 30, Handle = 60;
        Vector2 entry = section.Project(needle.Entry), tip = section.Project(needle.Tip);
        var back = Vector2.Normalize(entry - tip);
        using var canvas = new SKCanvas(picture);
        // A pale rim keeps it visible on dark muscle and on a dark ground.
        foreach (var (colour, rim) in new[] { (SKColors.White, 3.5f), (new SKColor(38, 44, 52), 0) })
        {
            using var steel = new SKPaint { IsAntialias = true, Color = colour, StrokeCap = SKStrokeCap.Round, StrokeWidth = 3.5f + rim };
            Line(tip, entry + back * Shaft);
            steel.StrokeWidth = 9 + rim;
            Line(entry + back * Shaft, entry + back * (Shaft + Handle));

            void Line(Vector2 from, Vector2 to) => canvas.DrawLine(from.X, from.Y, to.X, to.Y, steel);
        }
    }
}
