using Osmer.Viewer.Scene;

namespace Osmer.Viewer.Requests;

/// <summary>Asks for a scene with the structures that share a vessel or nerve.</summary>
/// <param name="Muscles">All parts of the structure that was chosen, comma-separated.</param>
public sealed record SupplyRequest(string SceneType, AnatomyModelView? Parent, XGSJContent Supply, string Muscles);
