namespace Osmer.Viewer.Requests;

/// <summary>Asks for a scene with the sections of a structure of the mouth.</summary>
public sealed record SectionRequest(string SceneType, string SmName);
