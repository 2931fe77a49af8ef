using System.Numerics;
using Osmer.Engine;

namespace Osmer.Benchmarks;

/// <summary>A part set of the size of a whole body: dented balls of all sizes, spread like its parts.</summary>
public sealed class BodyOfBalls
{
    public const int PartCount = 3000, TriangleCount = 2_000_000;

    public BodyOfBalls()
    {
        var random = new Random(1);
        // A few parts are much finer than the others, as in a real body.
        var weights = Enumerable.Range(0, PartCount).Select(_ => MathF.Exp(2.5f * random.NextSingle())).ToArray();
        var share = TriangleCount / weights.Sum();
        var nodes = new PartNode[PartCount];
        Parallel.For(0, PartCount, i => nodes[i] = MakePart(i, weights[i] * share));
        Set = new PartSet("Balls", nodes);
    }

    public PartSet Set { get; }

    public Entity Place(World world)
    {
        var pivot = new Entity(world, "Pivot");
        pivot.Transform.LocalPosition = new Vector3(0, 0, -4.5f);
        Set.Instantiate(world, pivot);
        return pivot;
    }

    private static PartNode MakePart(int number, float triangles)
    {
        var random = new Random(number);
        // A ball of n rings has 4 n² triangles.
        var ball = MeshShapes.Ball(0.01f + 0.03f * random.NextSingle(), Math.Max(3, (int)MathF.Round(MathF.Sqrt(triangles / 4f))));
        var dents = new Vector3(random.Next(3, 9), random.Next(3, 9), random.Next(3, 9));
        var positions = Array.ConvertAll(ball.Positions, p => p * (1f + 0.15f * MathF.Sin(Vector3.Dot(Vector3.Normalize(p), dents))));
        return new PartNode
        {
            Name = $"Part {number}",
            Position = new Vector3(random.NextSingle() - 0.5f, (random.NextSingle() - 0.5f) * 3.4f, random.NextSingle() - 0.5f) * 0.5f,
            Mesh = ball.Moved(positions),
        };
    }
}
