namespace Osmer.Ui;

/// <summary>The glyphs of a stretch of text in one font, in shares of the font size.</summary>
internal sealed record ShapedRun(Typeface Face, ushort[] Glyphs, int[] Clusters, float[] Advances, float[] OffsetsX, float[] OffsetsY);
