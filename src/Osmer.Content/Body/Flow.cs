using System.Numerics;

namespace Osmer.Content.Body;

/// <summary>Takes each place of a room along a smooth way, and finds where it came from.</summary>
internal sealed class Flow : Displacement
{
    /// <summary>Points along an edge of a box that tell how far its faces move.</summary>
    private const int Edge = 13;

    private readonly Lazy<Drift> there, back;
    private readonly Bounds room;
    private readonly string key;
    private readonly float size = 1;

    /// <param name="there">The ways, worked out when they are first needed.</param>
    /// <param name="room">As far as anything is moved.</param>
    /// <param name="key">Tells flows apart.</param>
    public Flow(Func<Drift> there, Bounds room, string key)
    {
        (this.there, this.room, this.key) = (new(there), room, key);
        back = new(() => this.there.Value.Back());
    }

    private Flow(Flow large, float size) => (there, back, room, key, this.size) = (large.there, large.back, large.room, large.key, size);

    public override bool IsEmpty => false;

    public override float Stretch => 2;

    /// <summary>The same for a body that is so much smaller.</summary>
    public Flow In(float size) => new(this, size);

    public override Displacement Near(Vector3 centre, float radius) => room.Away(centre) < radius ? this : Posture.None;

    public override Displacement Near(Bounds box) => box.Touches(room) ? this : Posture.None;

    public override Vector3 Moved(Vector3 point) => point + Way(there, point);

    public override Vector3 Source(Vector3 point)
    {
        const int Rounds = 5;
        const float Near = 0.05f;
        var source = point + Way(back, point);
        for (var round = 0; round < Rounds; round++)
        {
            var missing = point - Moved(source);
            source += missing;
            if (missing.LengthSquared() < Near * Near) break;
        }
        return source;
    }

    public override Bounds Moved(Bounds box)
    {
        var moved = Bounds.Empty;
        for (var i = 0; i < Edge * Edge * Edge; i++)
        {
            int x = i % Edge, y = i / Edge % Edge, z = i / Edge / Edge;
            if (x is 0 or Edge - 1 || y is 0 or Edge - 1 || z is 0 or Edge - 1) moved = moved.With(Moved(box.Min + box.Size * new Vector3(x, y, z) / (Edge - 1)));
        }
        return moved.Grown(1);
    }

    public override string ToString() => key;

    private Vector3 Way(Lazy<Drift> ways, Vector3 point) => ways.Value.At((point - BuiltPart.Origin) / size + BuiltPart.Origin) * size;
}
