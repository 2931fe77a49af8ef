using System.Collections.Concurrent;
using HarfBuzzSharp;
using SkiaSharp;
using Blob = HarfBuzzSharp.Blob;
using Font = HarfBuzzSharp.Font;

namespace Osmer.Ui;

/// <summary>One font of the system, ready to be shaped and drawn.</summary>
internal sealed class Typeface
{
    private readonly ConcurrentDictionary<float, SKFont> sizes = [];

    // Held, for the shaping asks it for tables as long as it lives.
    private readonly Face face;

    public Typeface(SKTypeface typeface)
    {
        Skia = typeface;
        UnitsPerEm = Math.Max(1, typeface.UnitsPerEm);
        // Table by table: the whole file of a Chinese font is some 20 MB.
        face = new Face((_, tag) => Table(tag)) { Index = 0, UnitsPerEm = UnitsPerEm, GlyphCount = typeface.GlyphCount };
        Shaping = new Font(face);
        Shaping.SetScale(UnitsPerEm, UnitsPerEm);
        Shaping.SetFunctionsOpenType();
    }

    public SKTypeface Skia { get; }

    public int UnitsPerEm { get; }

    public Font Shaping { get; }

    public SKFont At(float size) => sizes.GetOrAdd(size, Make);

    public bool Holds(int character) => At(16f).ContainsGlyph(character);

    private SKFont Make(float size) => new(Skia, size)
    {
        Subpixel = true,
        Edging = SKFontEdging.Antialias,
        Hinting = SKFontHinting.Slight,
        LinearMetrics = true,
    };

    private Blob Table(Tag tag)
    {
        if (!Skia.TryGetTableData(tag, out var data) || data.Length == 0) return Blob.Empty;
        var handle = System.Runtime.InteropServices.GCHandle.Alloc(data, System.Runtime.InteropServices.GCHandleType.Pinned);
        return new Blob(handle.AddrOfPinnedObject(), data.Length, MemoryMode.ReadOnly, handle.Free);
    }
}
