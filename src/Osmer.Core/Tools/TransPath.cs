using System.Numerics;

namespace Osmer.Core.Tools;

/// <summary>A path of straight stretches between objects of the scene. Nothing in this program carries it; scenes and panels that authors make can.</summary>
public sealed class TransPath : Component
{
    private const float TrialSeconds = 13;

    public List<Transform> pathNodes { get; } = [];

    /// <summary>The mover that was started last.</summary>
    public MoveAlongPath? map { get; private set; }

    /// <summary>What the trials move.</summary>
    public Transform? target { get; set; }

    public IEnumerable<(Transform From, Transform To)> Segments => pathNodes.Zip(pathNodes.Skip(1));

    public IEnumerable<float> SegmentsLengths => Segments.Select(segment => Vector3.Distance(segment.From.Position, segment.To.Position));

    public float TotalLength => SegmentsLengths.Sum();

    /// <summary>The place at a share of the length.</summary>
    public Vector3 GetPosition(float progress)
    {
        var left = Math.Clamp(progress, 0, 1) * TotalLength;
        foreach (var ((from, to), length) in Segments.Zip(SegmentsLengths))
        {
            if (left <= length) return Vector3.Lerp(from.Position, to.Position, length > 0 ? left / length : 0);
            left -= length;
        }

        return (pathNodes.LastOrDefault() ?? Transform).Position;
    }

    [Offered]
    public void TestMoveAlongPath() => NewMover()?.StartPath();

    [Offered]
    public void TestReverse() => NewMover()?.StartRevertPath();

    public void testKill() => map?.Finish();

    [Offered]
    public void Pause() => map?.Pause();

    private MoveAlongPath? NewMover()
    {
        testKill();
        return map = target is null ? null : MoveAlongPath.Create(this, target, TrialSeconds);
    }
}
