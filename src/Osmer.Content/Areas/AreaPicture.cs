using Osmer.Content.Body;

namespace Osmer.Content.Areas;

/// <summary>A picture to be painted for the texture coordinates of a part; later strokes lie over earlier ones.</summary>
public sealed record AreaPicture(string Name, Part On, PictureKind Kind, IReadOnlyList<Stroke> Strokes);
