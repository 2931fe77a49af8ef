using System.Collections.Concurrent;
using System.Numerics;
using Osmer.Content.Acupuncture;
using Osmer.Content.Body;
using SkiaSharp;

namespace Osmer.Content.Ultrasound;

/// <summary>What the probe would see: the body cut along its plane, each tissue with its own echo, and shadow behind the bones.</summary>
internal sealed class Sonogram
{
    private const int Width = 672, Height = 552;
    private const float Pixel = Probe.Width / Width;

    /// <summary>The cut begins so many millimetres above the skin, which may rise beside the probe's middle.</summary>
    private const float Headroom = 3;

    /// <summary>The probe presses the skin flat by up to so many pixels; gel fills what is left.</summary>
    private const float MostPressed = 110;

    /// <summary>Millimetres of a bone's surface that send the sound back.</summary>
    private const float Cortex = 0.9f;

    private const int Border = 4;

    /// <summary>Sleeves of joints, by the end of their names: the tendons that cross one are a single layer with it.</summary>
    private const string Capsule = "_capsule";
    private const float WidestGap = 2.5f;

    /// <summary>What merely wraps others is described thick, and is a mere film in life.</summary>
    private const string Wraps = "wraps";

    /// <summary>Fibres are dear to find, and change slowly: once for so many pixels each way is enough.</summary>
    private const int FibreBlock = 8;

    private readonly Section section;
    private readonly Vector3 along;
    private readonly ConcurrentDictionary<(string Part, int Column, int Row), (float Flesh, bool IsCutAcross)> fibres = [];
    private readonly IReadOnlyDictionary<string, Part> parts;

    public Sonogram(Position position, Shape skin, Solids solids, IReadOnlyDictionary<string, Part> parts)
    {
        (this.parts, along) = (parts, position.Along);
        section = new Section(new CutPlane(position.Stand(skin) - position.Outward * (Probe.Width / 2 - Headroom), along, position.Outward, Probe.Width), skin, solids, Width);
        for (var column = 0; column < Width; column++) ThinFilms(column);
    }

    /// <summary>What lies in the picture and in no bone's shadow.</summary>
    public IEnumerable<string> Seen => Enumerable.Range(0, Width)
        .SelectMany(column => Enumerable.Range(0, Height).Select(row => Cell(column, row)).OfType<string>().TakeWhile(name => TissueOf(name) != "bone")).Distinct();

    public SKBitmap Paint()
    {
        var (pixels, tops) = (new SKColor[Width * Height], FindTops());
        Parallel.For(0, Width, column => PaintLine(pixels, column, tops[column]));
        var picture = new SKBitmap(Width, Height) { Pixels = pixels };
        AddRuler(picture);
        return picture;
    }

    private static float Noise(float x, float y, float z) => 0.5f + 0.5f * Rough.Noise(new Vector3(x, y, z));

    /// <summary>A tick at every five millimetres of depth, and the dot that stands for the probe's marker.</summary>
    private static void AddRuler(SKBitmap picture)
    {
        using var canvas = new SKCanvas(picture);
        using var paint = new SKPaint { IsAntialias = true, Color = SKColors.White };
        for (var tick = 1; tick * 5 / Pixel < Height; tick++) canvas.DrawRect(Width - (tick % 2 == 0 ? 18 : 10), tick * 5 / Pixel - 1, 18, 3, paint);
        paint.Color = new SKColor(80, 140, 240);
        canvas.DrawCircle(18, 18, 9, paint);
    }

    private string? Cell(int column, int row) => section.Cells[Math.Clamp(row, 0, Width - 1) * Width + Math.Clamp(column, 0, Width - 1)];

    /// <summary>Gives what is a film in life to what lies beside it: a joint's sleeve to the tendon above, other wraps to the fat.</summary>
    private void ThinFilms(int column)
    {
        var (cells, muscleEnd) = (section.Cells, 0);
        for (var row = 0; row < Width; row++)
        {
            ref var cell = ref cells[row * Width + column];
            if (TissueOf(cell) == "muscle")
            {
                muscleEnd = row;
            }
            else if (cell?.EndsWith(Capsule, StringComparison.Ordinal) == true && muscleEnd > 0 && (row - muscleEnd) * Pixel < WidestGap)
            {
                for (; muscleEnd < row; muscleEnd++) cells[(muscleEnd + 1) * Width + column] = cells[muscleEnd * Width + column];
            }
            else if (cell is not null && TissueOf(cell) == "ligament" && parts[cell].Groups.Contains(Wraps))
            {
                cell = Section.FatName;
            }
        }
    }

    private string? TissueOf(string? name) => name is null or Section.SkinName or Section.FatName ? name : parts[name].Tissue;

    /// <summary>For each line of the picture the row of the cut at which it begins.</summary>
    private int[] FindTops()
    {
        const int Reach = 24;
        float[] skin = [.. Enumerable.Range(0, Width).Select(column => MostPressed * MathF.Tanh(Enumerable.Range(0, Width).FirstOrDefault(row => Cell(column, row) is not null, Width) / (MostPressed * 1.05f)))];
        return [.. skin.Select((_, column) => (int)MathF.Round(Enumerable.Range(column - Reach, 2 * Reach + 1).Average(near => skin[Math.Clamp(near, 0, Width - 1)])) + 2)];
    }

    private void PaintLine(SKColor[] pixels, int column, int top)
    {
        float passing = 1, inBone = 0, across = column * Pixel;
        for (var y = 0; y < Height; y++)
        {
            var deep = y * Pixel;
            if (TissueOf(Cell(column, top + y)) == "bone") inBone += Pixel;
            if (inBone > Cortex) passing *= 0.88f;
            var echo = 0.012f + passing * Echo(column, top + y) * (1 - 0.35f * y / Height);
            var grain = 0.3f + 1.2f * Noise(across * 1.7f, deep * 4.5f, 1) * (0.6f + 0.8f * Noise(across * 0.8f, deep * 1.8f, 9));
            var grey = (byte)(255 * Math.Clamp(MathF.Pow(echo * grain, 0.8f), 0, 1));
            pixels[y * Width + column] = new SKColor(grey, grey, grey);
        }
    }

    private float Echo(int column, int row)
    {
        var (name, across, deep) = (Cell(column, row), column * Pixel, row * Pixel);
        var echo = TissueOf(name) switch
        {
            null or "artery" or "vein" => 0.01f,
            Section.SkinName => 0.7f,
            "bone" => 1.4f,
            "cartilage" => 0.07f,
            "nerve" => 0.2f + 0.5f * Noise(across * 1.2f, deep * 1.2f, 5),
            "muscle" or "tendon" or "ligament" => Fibres(fibres.GetOrAdd((name!, column / FibreBlock, row / FibreBlock), FindFibres), across, deep),
            _ => 0.17f + 0.5f * MathF.Pow(Noise(across * 0.2f, deep * 0.8f, 3), 5),
        };
        // Faces between tissues send back the more, the squarer the beam meets them.
        return name is not null && name != Cell(column, row - Border) ? MathF.Max(echo, 0.62f) : echo;
    }

    private (float Flesh, bool IsCutAcross) FindFibres((string Part, int Column, int Row) block)
    {
        var (part, point) = (parts[block.Part], section.At((block.Column + 0.5f) * FibreBlock, (block.Row + 0.5f) * FibreBlock));
        var shape = part.Whole;
        var (here, next) = (shape.FibreAt(point), shape.FibreAt(point + along));
        return (part.Tissue == "muscle" ? here?.Flesh ?? 1 : 0, here is { } a && next is { } b && MathF.Abs(b.Across - a.Across) > 0.6f);
    }

    /// <summary>Flesh is dark with bright strands, tendons are bright and finely striped; cut across, strands and stripes are dots.</summary>
    private static float Fibres((float Flesh, bool IsCutAcross) fibre, float across, float deep)
    {
        var run = across * (fibre.IsCutAcross ? 1.1f : 0.1f);
        var flesh = 0.08f + 0.75f * MathF.Pow(Noise(run, deep * 1.1f, 7), 5);
        var tendon = 0.3f + 0.6f * Noise(run * 1.5f, deep * 2.6f, 11);
        return float.Lerp(tendon, flesh, fibre.Flesh);
    }
}
