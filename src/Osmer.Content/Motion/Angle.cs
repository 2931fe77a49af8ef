using Osmer.Content.Parts;
using Osmer.Content.Tables;

namespace Osmer.Content.Motion;

/// <summary>How the degrees of a movement are read off: the joint's name, and what either way from zero is called.</summary>
public sealed record Angle(string Movement, Naming Joint, Naming Plus, Naming Minus, float Zero)
{
    public static Angle Read(TableRow row) => new(row["movement"], Naming.In(row, "joint"), Naming.In(row, "plus"), Naming.In(row, "minus"), row.Read("zero", WordLines.Number));

    /// <summary>Whole degrees of the right side.</summary>
    public int At(Clip clip, float time) => (int)MathF.Round(clip.Degrees(Movement, 'R', time) - Zero);

    /// <summary>The word for the way between two values.</summary>
    public Naming Way(int from, int to) => from + to >= 0 ? Plus : Minus;

    /// <summary>From where to where it goes, such as "flexion 0°–140°" or "extension 15° – flexion 25°".</summary>
    public Naming Range(Clip clip, float start, float end)
    {
        var values = Array.ConvertAll(Clip.KeysBetween(start, end), time => At(clip, time));
        int least = values.Min(), most = values.Max();
        if (least < 0 && most > 0) return new($"{Minus.Chinese} {-least}°～{Plus.Chinese} {most}°", $"{Minus.English} {-least}° to {Plus.English.ToLowerInvariant()} {most}°");
        var (way, near, far) = least < 0 ? (Minus, -most, -least) : (Plus, least, most);
        return new($"{way.Chinese} {near}°～{far}°", $"{way.English} {near}°–{far}°");
    }
}
