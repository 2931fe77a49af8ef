/*
 * Resolves each channel's target name once, at construction, into a bone of the object's rig or an
 * entity below it, so that Show can write the pose of a given moment without searching again.
 */
namespace Osmer.Engine;

/// <summary>A track with what it moves: each channel finds a bone of the object's rig by its name, else a part below the object.</summary>
internal sealed class TrackBinding
{
    private readonly Rig? rig;
    private readonly List<(Channel Channel, int Bone)> bones = [];
    private readonly List<(Channel Channel, Entity Part)> parts = [];

    public TrackBinding(Track track, Entity target)
    {
        rig = target.Get<Rig>();
        foreach (var channel in track.Channels)
        {
            // Without a rig the pattern meets null and fails just as a negative number does, so
            // the search goes on below the target.
            if (rig?.Find(channel.Target) is int bone and >= 0) bones.Add((channel, bone));
            else if (target.FindDeep(channel.Target) is { } part) parts.Add((channel, part));
        }

        var lost = track.Channels.Count - bones.Count - parts.Count;
        if (lost > 0) EngineLog.Warn($"{lost} channels of the track '{track.Name}' find nothing to move in '{target.Name}'.");
    }

    public void Show(float time)
    {
        if (rig is { IsDestroyed: false })
        {
            foreach (var (channel, bone) in bones) channel.Write(time, ref rig.Change(bone));
            rig.Apply();
        }

        foreach (var (channel, part) in parts)
        {
            if (part.IsDestroyed) continue;
            // Starts from the part's present pose, so whatever the channel doesn't write is put
            // back unchanged.
            var pose = new LocalPose(part.Transform.LocalPosition, part.Transform.LocalRotation, part.Transform.LocalScale);
            channel.Write(time, ref pose);
            part.Transform.SetLocalPose(pose.Position, pose.Rotation, pose.Scale);
        }
    }
}
