namespace Osmer.Content.Ultrasound;

/// <summary>
/// What comes back to the probe from each pixel of its plane. A beam is wider than a pixel and its sound has a phase: so the countless small things within it
/// give the speckle that every sonogram has, and a smooth face gives an even line.
/// </summary>
internal sealed class Echoes(int width, int height)
{
    /// <summary>How far a single place spreads, in pixels: far across the beam, little along it.</summary>
    private const float Lateral = 2.8f, Axial = 1.15f;

    /// <summary>Decibels from black to white.</summary>
    private const float Range = 38;

    /// <summary>With it, as much is heard of a wide even area as it sends.</summary>
    private static readonly float Evenly = 2 * MathF.Sqrt(MathF.PI * Lateral * Axial);

    private readonly float[] scattered = new float[width * height], mirrored = new float[width * height];

    /// <param name="at">The pixel.</param>
    /// <param name="rough">What small things send back in all directions; 1 is white.</param>
    /// <param name="smooth">What a face squarely below the beam sends back.</param>
    public void Add(int at, float rough, float smooth) => (scattered[at], mirrored[at]) = (rough, smooth);

    /// <summary>The brightness of each pixel, from 0 to 1.</summary>
    public float[] Heard()
    {
        // The probe looks from several sides, and the mean of these pictures is calmer than each.
        const int Looks = 3;
        var power = new float[scattered.Length];
        for (var look = 0; look < Looks; look++)
        {
            var chance = new Random(look);
            var (first, second) = (new float[power.Length], new float[power.Length]);
            for (var at = 0; at < power.Length; at++)
            {
                // Two values of a normal distribution.
                var (length, turn) = (MathF.Sqrt(-MathF.Log(1 - chance.NextSingle())), MathF.Tau * chance.NextSingle());
                first[at] = scattered[at] * Evenly * length * MathF.Cos(turn) + mirrored[at];
                second[at] = scattered[at] * Evenly * length * MathF.Sin(turn);
            }
            Spread(first);
            Spread(second);
            for (var at = 0; at < power.Length; at++) power[at] += (first[at] * first[at] + second[at] * second[at]) / Looks;
        }
        return Array.ConvertAll(power, heard => Math.Clamp(1 + 10 * MathF.Log10(heard + 1e-9f) / Range, 0, 1));
    }

    private void Spread(float[] values)
    {
        Parallel.For(0, height, row => Soften(values, row * width, 1, width, Lateral));
        Parallel.For(0, width, column => Soften(values, column, width, height, Axial));
    }

    private static void Soften(float[] values, int start, int step, int count, float by)
    {
        var reach = (int)(by * 3);
        float[] weights = [.. Enumerable.Range(-reach, 2 * reach + 1).Select(away => MathF.Exp(-away * away / (2 * by * by)))];
        var (sum, line) = (weights.Sum(), new float[count]);
        for (var i = 0; i < count; i++) line[i] = values[start + i * step];
        for (var i = 0; i < count; i++)
        {
            var all = 0f;
            for (var away = -reach; away <= reach; away++) all += weights[away + reach] * line[Math.Clamp(i + away, 0, count - 1)];
            values[start + i * step] = all / sum;
        }
    }
}
