namespace Osmer.Acupuncture;

/// <summary>What panels leave for the names beside a body.</summary>
/// <param name="Tall">Beside a text in the lower left corner.</param>
/// <param name="Wide">Above that text.</param>
/// <param name="Figure">Where the small figure stands on the ground of both.</param>
/// <param name="IsUpright">The window is higher than wide.</param>
internal readonly record struct PlateRoom(Rect Tall, Rect Wide, Rect? Figure, bool IsUpright);
