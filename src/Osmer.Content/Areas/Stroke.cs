using Osmer.Content.Body;

namespace Osmer.Content.Areas;

/// <summary>A zone and the colour that it gets in a picture: red, green and blue, a byte each.</summary>
public sealed record Stroke(Zone Zone, uint Colour);
