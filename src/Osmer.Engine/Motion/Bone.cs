using System.Numerics;

namespace Osmer.Engine;

/// <summary>A bone of a rig as it stands at rest, below its parent.</summary>
/// <param name="Name">The name by which tracks find it.</param>
/// <param name="Parent">The number of the bone that it hangs on; -1 for none.</param>
/// <param name="Pose">Where it stands below that one.</param>
/// <param name="Bind">Takes a point of the set at rest into the bone's own space.</param>
public sealed record Bone(string Name, int Parent, LocalPose Pose, Matrix4x4 Bind);
