using OpenCvSharp;

namespace Osmer.Engine;

/// <summary>Learns from tilted cards how wide a camera sees; nothing else tells it.</summary>
internal sealed class Lens(Size frame)
{
    private const int Enough = 300;
    private readonly List<double> seen = [];

    /// <summary>How far the picture lies behind the lens, in pixels; at first that of a common camera.</summary>
    public double Focal { get; private set; } = frame.Height * 1.1;

    /// <summary>Both sides of the paper are square to each other and of one scale: that holds for one lens only.</summary>
    public void Learn(Homography place)
    {
        if (seen.Count == Enough) return;
        var cell = place.Then(Homography.Scale(1, -frame.Width / 2.0, -frame.Height / 2.0)).Cells;
        var square = (Picture: cell[0, 0] * cell[0, 1] + cell[1, 0] * cell[1, 1], Depth: cell[2, 0] * cell[2, 1]);
        var scale = (
            Picture: (Squared(cell[0, 0]) + Squared(cell[1, 0]) - Squared(cell[0, 1]) - Squared(cell[1, 1])) / 2,
            Depth: (Squared(cell[2, 0]) - Squared(cell[2, 1])) / 2);
        var focal = Math.Sqrt(-(square.Picture * square.Depth + scale.Picture * scale.Depth) / (Squared(square.Depth) + Squared(scale.Depth)));
        // Seen from straight above, a card tells nothing.
        if (!(focal > frame.Height * 0.5 && focal < frame.Height * 3)) return;
        seen.Add(focal);
        Focal = seen.Order().ElementAt(seen.Count / 2);
    }

    private static double Squared(double value) => value * value;
}
