namespace Osmer.Viewer.Requests;

/// <summary>Asks for the scene in which an author records the camera of one landmark.</summary>
public sealed record LandmarkCameraRequest(string Noun, string SceneType, veva_bzjg Landmark);
