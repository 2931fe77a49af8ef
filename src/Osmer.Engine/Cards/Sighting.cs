namespace Osmer.Engine;

/// <summary>A picture of the camera with what was found in this very picture; under a newer one the place would swim.</summary>
/// <param name="Focal">How far the picture lies behind the lens, in its pixels.</param>
/// <param name="Card">The name of the card that is seen, if any is.</param>
public sealed record Sighting(Picture Picture, float Focal, string? Card, CardPose? Pose);
