using System.Numerics;

namespace Osmer.Engine;

/// <summary>Place, turn or size of one bone or part at some moments; between them it goes straight.</summary>
/// <param name="Target">The name of the bone or part.</param>
/// <param name="Kind">What the values are.</param>
/// <param name="Times">Seconds, rising.</param>
/// <param name="Values">One for each moment; only turns use the fourth number.</param>
public sealed record Channel(string Target, ChannelKind Kind, float[] Times, Vector4[] Values)
{
    public void Write(float time, ref LocalPose pose)
    {
        var found = Array.BinarySearch(Times, time);
        var next = Math.Min(found < 0 ? ~found : found, Times.Length - 1);
        var before = Math.Max(next - 1, 0);
        var share = Times[next] > Times[before] ? Math.Clamp((time - Times[before]) / (Times[next] - Times[before]), 0f, 1f) : 1f;
        if (Kind == ChannelKind.Rotation) pose.Rotation = Quaternion.Slerp(Values[before].AsQuaternion(), Values[next].AsQuaternion(), share);
        else if (Kind == ChannelKind.Position) pose.Position = Vector4.Lerp(Values[before], Values[next], share).AsVector3();
        else pose.Scale = Vector4.Lerp(Values[before], Values[next], share).AsVector3();
    }
}
