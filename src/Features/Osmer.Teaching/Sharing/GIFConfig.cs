using System.Numerics;

namespace Osmer.Teaching;

/// <summary>What the host has chosen for a moving picture. A word that means nothing leaves its setting as usual.</summary>
public readonly record struct GIFConfig(string quality, string speed, string loopType, string direction)
{
    public int fps { get; init; } = 10;

    public float SecondsPerTurn { get; init; } = speed switch { "quickS" => 1.5f, "slowS" => 4.5f, _ => 3f };

    public int ColourCount { get; init; } = quality switch { "bestQ" => 255, "fasterQ" => 64, _ => 128 };

    /// <summary>Of the whole GIF: one turn, or a turn and the way back.</summary>
    public int PictureCount => PicturesPerTurn * (loopType == "pingpong" ? 2 : 1);

    private int PicturesPerTurn => Math.Max(1, (int)(fps * SecondsPerTurn));

    private Vector3 toRotation => direction switch { "rotateX" => new(0, 360, 0), "rotateY" => new(360, 0, 0), _ => Vector3.Zero };

    /// <returns>Nothing for a text that is no JSON object, or that doesn't say how the turn ends.</returns>
    public static GIFConfig? Read(string text)
    {
        osmer_log.osmer_write_log("序列化收到的消息：=====" + text);
        if (Json.ParseObject(text) is not { } settings) return null;
        var config = new GIFConfig(
            Word(nameof(quality), "bestQ", "midQ", "fasterQ"),
            Word(nameof(speed), "quickS", "midS", "slowS"),
            Word(nameof(loopType), "loop", "pingpong"),
            Word(nameof(direction), "rotateX", "rotateY"));
        return config.loopType == "" ? null : config;

        string Word(string key, params string[] known)
        {
            var word = Array.Find(known, name => name == Json.TextOf(settings[key]));
            if (word is null) osmer_log.osmer_write_log(key + "为空");
            return word ?? "";
        }
    }

    /// <summary>The body's angles in a picture. The last picture stops one step short of the first, so that the turn repeats evenly.</summary>
    public Vector3 AnglesAt(int picture) => AnglesAfter(1f - MathF.Abs(1f - (float)picture / PicturesPerTurn));

    /// <summary>The body's angles after a share of one turn.</summary>
    public Vector3 AnglesAfter(float share) => toRotation * share;
}
