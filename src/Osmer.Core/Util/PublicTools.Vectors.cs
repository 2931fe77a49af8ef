using System.Globalization;
using System.Numerics;

namespace Osmer.Core.Util;

/// <summary>Points turned by angles, and vectors as texts: "(x,y,z)".</summary>
public static partial class PublicTools
{
    public static Vector3 vector2Vecotor(vector3 v) => new(v.x, v.y, v.z);

    public static vector3 Vector2vecotor(Vector3 v) => new() { x = v.X, y = v.Y, z = v.Z };

    /// <summary>The point turned by angles in degrees, about z, then x, then y.</summary>
    public static Vector3 GetWorldPosition(Vector3 position, Vector3 angles) =>
        Vector3.Transform(position, Angles.FromEuler(angles));

    /// <summary>The vector of a text; zero when it can't be read.</summary>
    public static Vector3 Str2Vector3(string? text) =>
        Str2Numbers(text, 3) is { } numbers ? new Vector3(numbers) : Vector3.Zero;

    public static Vector2 Str2Vector2(string? text) =>
        Str2Numbers(text, 2) is { } numbers ? new Vector2(numbers) : Vector2.Zero;

    /// <summary>The vector of a text that must be right.</summary>
    /// <exception cref="FormatException">The text is no vector.</exception>
    public static Vector3 Parse(string text) => new(ParseNumbers(text, 3));

    public static string Vector32Str(float x, float y, float z, string format) => $"({Text(x, format)},{Text(y, format)},{Text(z, format)})";

    public static string Vector22Str(float x, float y, string format) => $"({Text(x, format)},{Text(y, format)})";

    private static string Text(float number, string format) => number.ToString(format, CultureInfo.InvariantCulture);

    private static float[]? Str2Numbers(string? text, int count)
    {
        if (string.IsNullOrEmpty(text)) return null;
        try
        {
            return ParseNumbers(text, count);
        }
        catch (FormatException exception)
        {
            osmer_log.osmer_write_log(exception.ToString());
            return null;
        }
    }

    private static float[] ParseNumbers(string text, int count)
    {
        var parts = text.Replace("(", "").Replace(")", "").Split(',');
        if (parts.Length < count) throw new FormatException($"'{text}' has {parts.Length} numbers, {count} were expected.");
        return [.. parts.Take(count).Select(part => float.Parse(part, NumberStyles.Float, CultureInfo.InvariantCulture))];
    }
}
