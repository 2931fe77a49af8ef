using Osmer.Viewer.Scene;

namespace Osmer.Viewer.Requests;

/// <summary>Asks for a scene with the origin and insertion of a muscle.</summary>
/// <param name="Muscles">All parts of the muscle, comma-separated.</param>
public sealed record OriginRequest(string SceneType, AnatomyModelView? Parent, SSPContent Origin, string Muscles, PPTRkeyMode Mode);
