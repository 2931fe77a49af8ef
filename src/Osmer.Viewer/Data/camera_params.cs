using System.Globalization;
using Newtonsoft.Json;

namespace Osmer.Viewer.Data;

/// <summary>How a view looks at the body: where its handle and the model parent below it stand. Stored as a camera text.</summary>
public sealed class camera_params
{
    /// <summary>World position of the handle that turns and scales the models.</summary>
    public vector3 parent_pos = new();

    /// <summary>Its rotation in degrees.</summary>
    public vector3 parent_rot = new();

    public vector3 parent_scale = new();

    /// <summary>World position of the model parent under the handle.</summary>
    public vector3 child_pos = new();

    /// <summary>Reads a camera text; nothing for an empty one, one of the older form and one that is no camera.</summary>
    public static camera_params? Parse(string? text)
    {
        if (string.IsNullOrWhiteSpace(text) || text.Contains("camera_pos", StringComparison.Ordinal)) return null;
        try
        {
            return Json.Read<camera_params>(text);
        }
        catch (JsonException error)
        {
            EngineLog.Error($"\"{text}\" is no camera text: {error.Message}");
            return null;
        }
    }

    /// <summary>The camera text; reading and writing it again gives the same one.</summary>
    public override string ToString() =>
        $$"""{"parent_pos":{{Text(parent_pos)}},"parent_rot":{{Text(parent_rot)}},"parent_scale":{{Text(parent_scale)}},"child_pos":{{Text(child_pos)}}}""";

    private static string Text(vector3 value) => $$"""{"x":{{Text(value.x)}},"y":{{Text(value.y)}},"z":{{Text(value.z)}}}""";

    private static string Text(float value)
    {
        var text = value.ToString("G7", CultureInfo.InvariantCulture);
        if (float.Parse(text, CultureInfo.InvariantCulture) != value) text = value.ToString("G9", CultureInfo.InvariantCulture);
        return text.AsSpan().ContainsAny('.', 'E') ? text : text + ".0";
    }
}
