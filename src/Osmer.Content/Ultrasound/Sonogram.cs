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

    /// <summary>The cut is larger than the picture, in pixels, and begins so many millimetres above the skin, which may rise or fall beside the probe's middle.</summary>
    private const int Cut = 840, Aside = (Cut - Width) / 2;
    private const float Headroom = 8;

    /// <summary>The probe presses the skin flat by up to so many pixels; gel fills what is left.</summary>
    private const float MostPressed = 110;

    /// <summary>Millimetres of gel from which less sound arrives, and behind which there is only air.</summary>
    private const float FullContact = 3, NoContact = 6;

    /// <summary>Millimetres of a bone's surface that send the sound back.</summary>
    private const float Cortex = 0.9f;

    /// <summary>Sleeves of joints, by the end of their names: the tendons that cross one are a single layer with it.</summary>
    private const string Capsule = "_capsule";
    private const float WidestGap = 2.5f;

    /// <summary>What merely wraps others is described thick, and is a mere film in life.</summary>
    private const string Wraps = "wraps";

    /// <summary>Menisci, labra and discs are woven of fibres, which answer; the smooth cartilage of joints lets the sound through.</summary>
    private const string Fibrocartilage = "fibrocartilage";

    /// <summary>Fibres are dear to find, and change slowly: once for so many pixels each way is enough.</summary>
    private const int FibreBlock = 8;

    /// <summary>Pixels between the sheaths of a muscle's bundles, and between the fibrils of a tendon.</summary>
    private const int Sheath = 6, Fibril = 3;

    private readonly Section section;
    private readonly Strands sheaths, fibrils;
    private readonly int[] tops;
    private readonly float[] contact;
    private readonly Vector3 along, inwards;
    private readonly ConcurrentDictionary<(string Part, int Column, int Row), (float Flesh, Vector3 Way)> fibres = [];
    private readonly IReadOnlyDictionary<string, Part> parts;

    public Sonogram(Position position, Shape skin, Solids solids, IReadOnlyDictionary<string, Part> parts)
    {
        (this.parts, along, inwards) = (parts, position.Along, -position.Outward);
        section = new Section(new CutPlane(position.Stand(skin) - position.Outward * (Cut * Pixel / 2 - Headroom), along, position.Outward, Cut * Pixel), skin, solids, Cut);
        for (var column = 0; column < Cut; column++) ThinFilms(column);
        tops = FindTops();
        contact = FindContact();
        (sheaths, fibrils) = (new Strands(Width, Cut, Sheath, WayAt), new Strands(Width, Cut, Fibril, WayAt));
    }

    /// <summary>What lies in the picture and in no bone's shadow.</summary>
    public IEnumerable<string> Seen => Enumerable.Range(0, Width).Where(column => contact[column] > 0)
        .SelectMany(column => Enumerable.Range(tops[column], Height).Select(row => Cell(column, row)).OfType<string>().TakeWhile(name => TissueOf(name) != "bone")).Distinct();

    public SKBitmap Paint()
    {
        var echoes = new Echoes(Width, Height);
        Parallel.For(0, Width, column => Sound(echoes, column));
        var picture = new SKBitmap(Width, Height) { Pixels = Array.ConvertAll(echoes.Heard(), heard => new SKColor(Grey(heard), Grey(heard), Grey(heard))) };
        AddRuler(picture);
        return picture;

        static byte Grey(float heard) => (byte)(255 * heard);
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

    private string? Cell(int column, int row) => section.Cells[Math.Clamp(row, 0, Cut - 1) * Cut + Math.Clamp(column, 0, Width - 1) + Aside];

    /// <summary>Gives what is a film in life to what lies beside it: a joint's sleeve to the tendon above, other wraps to the fat.</summary>
    private void ThinFilms(int column)
    {
        var (cells, muscleEnd) = (section.Cells, 0);
        for (var row = 0; row < Cut; row++)
        {
            ref var cell = ref cells[row * Cut + column];
            if (TissueOf(cell) == "muscle")
            {
                muscleEnd = row;
            }
            else if (cell?.EndsWith(Capsule, StringComparison.Ordinal) == true && muscleEnd > 0 && (row - muscleEnd) * Pixel < WidestGap)
            {
                for (; muscleEnd < row; muscleEnd++) cells[(muscleEnd + 1) * Cut + column] = cells[muscleEnd * Cut + column];
            }
            else if (cell is not null && TissueOf(cell) == "ligament" && parts[cell].Groups.Contains(Wraps))
            {
                cell = Section.FatName;
            }
        }
    }

    private string? TissueOf(string? name) => name is null or Section.SkinName or Section.FatName ? name : parts[name].Tissue;

    /// <summary>The rows of the cut at which the lines of the picture begin.</summary>
    private int[] FindTops()
    {
        const int Reach = 24;
        float[] rows = [.. Enumerable.Range(0, Width).Select(column => Enumerable.Range(0, Cut).FirstOrDefault(row => Cell(column, row) is not null, Cut))];
        var highest = rows.Min();
        var skin = Array.ConvertAll(rows, row => highest + MostPressed * MathF.Tanh((row - highest) / (MostPressed * 1.05f)));
        return [.. skin.Select((_, column) => (int)MathF.Round(Enumerable.Range(column - Reach, 2 * Reach + 1).Average(near => skin[Math.Clamp(near, 0, Width - 1)])) + 2)];
    }

    /// <summary>How much of the sound gets through the skin of each column: none where it falls away from the probe's face, and little at the brink.</summary>
    private float[] FindContact()
    {
        const int Brink = 40;
        float[] reached = [.. Enumerable.Range(0, Width).Select(column =>
        {
            var gel = Pixel * Enumerable.Range(tops[column], Cut - tops[column]).TakeWhile(row => Cell(column, row) is null).Count();
            return Math.Clamp((NoContact - gel) / (NoContact - FullContact), 0, 1);
        })];
        return [.. reached.Select((_, column) => Math.Clamp(2 * Enumerable.Range(column - Brink, 2 * Brink + 1).Average(near => reached[Math.Clamp(near, 0, Width - 1)]) - 1, 0, 1))];
    }

    /// <summary>Sends one line of sound into the body.</summary>
    private void Sound(Echoes echoes, int column)
    {
        const float Fading = 0.5f, Hum = 0.004f;
        float passing = contact[column], inBone = 0;
        for (var y = 0; y < Height; y++)
        {
            var (rough, smooth) = Echo(column, tops[column] + y);
            if (TissueOf(Cell(column, tops[column] + y)) == "bone") inBone += Pixel;
            if (inBone > Cortex) passing *= 0.86f;
            var left = passing * (1 - Fading * y / Height);
            echoes.Add(y * Width + column, left * rough + Hum, left * smooth);
        }
    }

    /// <summary>What the place sends back in all directions, and what its face sends back if the beam meets it squarely.</summary>
    private (float Rough, float Smooth) Echo(int column, int row)
    {
        var (name, across, deep) = (Cell(column, row), column * Pixel, row * Pixel);
        var (rough, smooth) = TissueOf(name) switch
        {
            null or "artery" or "vein" => (0.003f, 0f),
            Section.SkinName => (0.5f, 0),
            "bone" => (0.8f, 0),
            "cartilage" when parts[name!].Groups.Contains(Fibrocartilage) => (0.26f + 0.12f * Noise(across * 0.9f, deep * 0.9f, 7), 0),
            "cartilage" => (0.012f, 0),
            "nerve" => (0.05f + 0.3f * Noise(across * 1.6f, deep * 1.6f, 5), 0),
            "muscle" or "tendon" or "ligament" => Fibres(name!, column, row),
            _ => Fat(across, deep),
        };
        return (rough, smooth + Face(name, column, row));
    }

    /// <summary>Dark, with short bright walls that lie level.</summary>
    private static (float Rough, float Smooth) Fat(float across, float deep)
    {
        var wall = MathF.Pow(Noise(across * 0.16f, deep * 0.9f, 3), 5);
        return (0.05f + 0.16f * wall, 0.55f * wall);
    }

    /// <summary>Flesh is dark with bright sheaths, tendons are bright and finely striped.</summary>
    private (float Rough, float Smooth) Fibres(string name, int column, int row)
    {
        var (flesh, way) = FibresOf(name, column, row);
        var sheath = Math.Clamp(sheaths.At(name, column, row) - 0.9f, 0, 1.4f);
        var fibril = Math.Clamp(1 + 0.45f * fibrils.At(name, column, row), 0.2f, 2);
        var level = MathF.Abs(way.X);
        return (float.Lerp(0.3f * fibril, 0.035f + 0.13f * sheath, flesh), float.Lerp(0.25f * fibril, 0.3f * sheath, flesh) * level * level);
    }

    /// <summary>The squarer the beam meets the face between two tissues, the more comes back.</summary>
    private float Face(string? name, int column, int row)
    {
        const int Aside = 6, Steepest = 12;
        var above = Cell(column, row - 1);
        if (name is null || name == above) return 0;
        var strength = TissueOf(name) == "bone" ? 6 : above is null ? 2.5f : 0.9f;
        var slope = Enumerable.Range(0, Steepest).FirstOrDefault(by => IsFace(by) || IsFace(-by), Steepest) / (float)Aside;
        return strength / (1 + 4 * slope * slope);

        bool IsFace(int by) => Cell(column + Aside, row + by) == name && Cell(column + Aside, row + by - 1) != name;
    }

    private Vector3? WayAt(int column, int row, string part) => Cell(column, row) == part ? FibresOf(part, column, row).Way : null;

    private (float Flesh, Vector3 Way) FibresOf(string name, int column, int row) => fibres.GetOrAdd((name, column / FibreBlock, row / FibreBlock), FindFibres);

    /// <summary>How fleshy a part is there, and the way of its fibres: right and down in the picture, and out of it.</summary>
    private (float Flesh, Vector3 Way) FindFibres((string Part, int Column, int Row) block)
    {
        const float Step = 3;
        var (part, point) = (parts[block.Part], section.At((block.Column + 0.5f) * FibreBlock + Aside, (block.Row + 0.5f) * FibreBlock));
        if (part.Whole.FibreAt(point) is not { } here) return (part.Tissue == "muscle" ? 1 : 0, Vector3.UnitX);
        var way = new Vector3(Onwards(along), Onwards(inwards), Onwards(Vector3.Cross(along, inwards)));
        return (part.Tissue == "muscle" ? here.Flesh : 0, way.Length() > 0 ? Vector3.Normalize(way) : Vector3.UnitX);

        float Onwards(Vector3 towards) => (part.Whole.FibreAt(point + towards * Step)?.Along ?? here.Along) - here.Along;
    }
}
