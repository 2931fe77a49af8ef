using System.Globalization;

namespace Osmer.Core.Data;

/// <summary>The colour by which a bony landmark or skin area is told on its texture.</summary>
public sealed class BoneMarkPoint
{
    public vector3 startCol = new();
    public vector3 stopCol = new();

    public BoneMarkPoint()
    {
    }

    public BoneMarkPoint(veva_bzjg row) => startCol = new vector3 { x = Number(row.r), y = Number(row.g), z = Number(row.b) };

    private static float Number(string text) => float.Parse(text, CultureInfo.InvariantCulture);
}
