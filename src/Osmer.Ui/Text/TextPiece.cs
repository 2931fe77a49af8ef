using SkiaSharp;

namespace Osmer.Ui;

/// <summary>Glyphs of one line that share font and colour, ready to draw.</summary>
internal readonly record struct TextPiece(SKTextBlob Glyphs, float X, float Width, float Size, TextSpan Span);
