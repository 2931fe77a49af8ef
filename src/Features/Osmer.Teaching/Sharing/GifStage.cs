using System.Numerics;

namespace Osmer.Teaching;

/// <summary>What a recording turns, and how it is put back.</summary>
/// <param name="Centre">The point of the world that stays where it is.</param>
/// <param name="Front">From where the turn begins.</param>
/// <param name="IsHorizontal">The layout, which decides on the shape of the GIF.</param>
public sealed record GifStage(Transform Body, Vector3 Centre, Quaternion Front, bool IsHorizontal, Action Restore);
