/*
 * Converts between the two vector types, and between a vector and its text. Vector32Str writes the
 * form that Parse reads, and Str2Vector3 wraps Parse for text that may be missing or malformed.
 * Both directions use the invariant culture, so no decimal comma can be taken for a separator.
 */
using System.Globalization;
using System.Numerics;

namespace Osmer.Viewer.Util;

public static partial class PublicTools
{
    public static Vector3 vector2Vecotor(vector3 v) => new(v.x, v.y, v.z);

    public static vector3 Vector2vecotor(Vector3 v) => new() { x = v.X, y = v.Y, z = v.Z };

    /// <summary>Reads "(x,y,z)"; throws when it isn't three numbers.</summary>
    public static Vector3 Parse(string text)
    {
        // Brackets are dropped wherever they stand, so "1,2,3" reads like "(1,2,3)". Numbers after
        // the third are ignored.
        var parts = text.Replace("(", "").Replace(")", "").Split(',');
        if (parts.Length < 3) throw new FormatException($"'{text}' is no vector.");
        return new(Number(parts[0]), Number(parts[1]), Number(parts[2]));

        static float Number(string part) => float.Parse(part, CultureInfo.InvariantCulture);
    }

    /// <summary>Reads "(x,y,z)"; the zero vector when there is none.</summary>
    public static Vector3 Str2Vector3(string? text)
    {
        if (string.IsNullOrEmpty(text)) return Vector3.Zero;
        try
        {
            return Parse(text);
        }
        catch (FormatException error)
        {
            osmer_log.osmer_write_log(error);
            return Vector3.Zero;
        }
    }

    /// <summary>Writes "(x,y,z)", each number in the given format.</summary>
    public static string Vector32Str(float x, float y, float z, string format)
    {
        // A format with group separators doesn't survive the way back: "N1" writes 1234.5 as
        // "1,234.5", which Parse splits in two.
        var numbers = new[] { x, y, z }.Select(value => value.ToString(format, CultureInfo.InvariantCulture));
        return $"({string.Join(',', numbers)})";
    }
}
