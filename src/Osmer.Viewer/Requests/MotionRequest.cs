using Osmer.Viewer.Scene;

namespace Osmer.Viewer.Requests;

/// <summary>Asks for the scene of an animation.</summary>
/// <param name="Noun">The animation's view number.</param>
/// <param name="Muscle">The muscle to highlight first; may be empty.</param>
public sealed record MotionRequest(string Noun, string Muscle, PPTRkeyMode Mode);
