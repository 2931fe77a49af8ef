using System.Globalization;
using System.Numerics;
using System.Text.Json;
using Osmer.Content.Parts;

namespace Osmer.Content.Tables;

/// <summary>Writes the place of the body in front of the camera, either as recorded in the viewer or so that the row's visible parts fill the picture.</summary>
public static class CameraText
{
    private static readonly Vector3 Pivot = new(0, 0, -4.5f);

    // The window shows 2.16 m at this distance; the margins leave room for bars above and below, and for a phone held upright.
    private const float FullHeight = 1.69f;
    private const float FullWidth = 1.2f;

    private static readonly string[] Vectors = ["parent_pos", "parent_rot", "parent_scale", "child_pos"];

    private static readonly Dictionary<string, Vector3> Sides = new()
    {
        ["front"] = Vector3.Zero,
        ["back"] = new(0, 180, 0),
        ["left"] = new(0, 90, 0),
        ["right"] = new(0, 270, 0),
        ["above"] = new(90, 0, 0),
        ["below"] = new(270, 0, 0),
    };

    /// <summary>
    /// Takes a recorded text, or <c>fit</c> with a side or angles in degrees, a zoom, and what to frame where that is not everything:
    /// <c>fit back</c>, <c>fit 10,330,0 zoom=1.2 on=set=GG</c>.
    /// </summary>
    public static string Complete(string text, RowContext row)
    {
        if (text.Length == 0 || text == "none") return "";
        if (text == "standard") return Write(Pivot, Vector3.Zero, Vector3.One, Pivot);
        if (text.StartsWith('{')) return Recorded(text);
        var words = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        if (words[0] != "fit")
            throw new FormatException($"expected a recorded camera text, \"fit\", \"standard\" or \"none\", found \"{text}\"");
        var angles = Vector3.Zero;
        float zoom = 1;
        var framed = InView(row);
        foreach (var word in words[1..])
        {
            if (word.StartsWith("zoom=", StringComparison.Ordinal))
                zoom = Number(word[5..]);
            else if (word.StartsWith("on=", StringComparison.Ordinal))
                framed = [.. framed.Intersect(row.Parts.Pick(word[3..]))];
            else if (Sides.TryGetValue(word, out var side))
                angles = side;
            else if (word.Split(',') is [var x, var y, var z])
                angles = new Vector3(Number(x), Number(y), Number(z));
            else
                throw new FormatException($"expected {string.Join(", ", Sides.Keys)}, three angles, zoom= or on=, found \"{word}\"");
        }
        return Fit(framed, angles, zoom);
    }

    /// <summary>The parts that the view is about; what is see-through and can't be clicked only tells where they lie.</summary>
    private static IReadOnlyList<PartEntry> InView(RowContext row)
    {
        var visible = row.States.Where(p => p.State is not (PartList.Hidden or PartList.HiddenForGood)).ToLookup(p => p.State == PartList.Ghost, p => p.Part);
        return [.. visible[false].Any() ? visible[false] : visible[true]];
    }

    /// <summary>Puts the middle of the parts into the middle of the picture, where the body turns about it.</summary>
    public static string Fit(IReadOnlyList<PartEntry> parts, Vector3 angles, float zoom)
    {
        if (parts.Count == 0) throw new FormatException("expected visible parts in this row, for \"fit\" shows them; found none");
        var low = parts.Select(part => part.Lowest).Aggregate(Vector3.Min);
        var high = parts.Select(part => part.Highest).Aggregate(Vector3.Max);
        // The world counts x the other way round.
        var middle = (low + high) / 2 * new Vector3(-1, 1, 1);
        var turn = Turn(angles);
        var half = (high - low) / 2;
        var width = 2 * (Math.Abs(turn.M11) * half.X + Math.Abs(turn.M21) * half.Y + Math.Abs(turn.M31) * half.Z);
        var height = 2 * (Math.Abs(turn.M12) * half.X + Math.Abs(turn.M22) * half.Y + Math.Abs(turn.M32) * half.Z);
        var scale = zoom * Math.Min(FullHeight / Math.Max(height, 0.01f), FullWidth / Math.Max(width, 0.01f));
        return Write(Pivot, angles, new Vector3(Rounded(scale)), Pivot - Vector3.Transform(middle * Rounded(scale), turn));
    }

    /// <summary>Puts one place of the body into the middle of the picture; the parts keep their place in the body, so that it can glide there.</summary>
    public static string At(Vector3 place, Vector3 angles, float scale)
    {
        var body = Pivot - Vector3.Transform(place * new Vector3(-1, 1, 1) * scale, Turn(angles));
        return Write(body, angles, new Vector3(scale), body);
    }

    /// <summary>A recorded text, so that it shows the other side of the body.</summary>
    public static string Mirrored(string recorded)
    {
        using var json = JsonDocument.Parse(Recorded(recorded));
        Vector3 across = new(-1, 1, 1), turned = new(1, -1, -1);
        return Write([.. Vectors.Zip([across, turned, Vector3.One, across], (name, sign) => Read(json.RootElement.GetProperty(name)) * sign)]);

        static Vector3 Read(JsonElement vector) => new(vector.GetProperty("x").GetSingle(), vector.GetProperty("y").GetSingle(), vector.GetProperty("z").GetSingle());
    }

    private static Matrix4x4 Turn(Vector3 degrees)
    {
        var radians = degrees * (MathF.PI / 180);
        return Matrix4x4.CreateRotationZ(radians.Z) * Matrix4x4.CreateRotationX(radians.X) * Matrix4x4.CreateRotationY(radians.Y);
    }

    private static string Write(params Vector3[] values) =>
        "{" + string.Join(',', Vectors.Zip(values, (name, v) => $"\"{name}\":{{\"x\":{Text(v.X)},\"y\":{Text(v.Y)},\"z\":{Text(v.Z)}}}")) + "}";

    private static string Text(float value) => Rounded(value).ToString("0.0####", CultureInfo.InvariantCulture);

    /// <summary>A tenth of a millimetre is finer than anybody sees, and no number reads −0.0.</summary>
    private static float Rounded(float value) => MathF.Round(value, 4) + 0f;

    private static string Recorded(string text)
    {
        try
        {
            using var json = JsonDocument.Parse(text);
            foreach (var vector in Vectors)
            {
                foreach (var axis in (string[])["x", "y", "z"])
                    json.RootElement.GetProperty(vector).GetProperty(axis).GetSingle();
            }
            return text;
        }
        catch (Exception e) when (e is JsonException or KeyNotFoundException or InvalidOperationException or FormatException)
        {
            throw new FormatException($"expected a camera text with {string.Join(", ", Vectors)}, each with x, y and z");
        }
    }

    private static float Number(string text) => float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var value)
        ? value : throw new FormatException($"expected a number, found \"{text}\"");
}
