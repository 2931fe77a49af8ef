using System.Globalization;
using Newtonsoft.Json;

namespace Osmer.Core.Data;

/// <summary>How a view looks at the body: where its handle and the model parent below it stand. Stored as a camera text.</summary>
public sealed class camera_params
{
    /// <summary>World position of the handle that turns and scales the models.</summary>
    [JsonProperty(Required = Required.Always)]
    public vector3 parent_pos = new();

    /// <summary>Its rotation in degrees.</summary>
    [JsonProperty(Required = Required.Always)]
    public vector3 parent_rot = new();

    [JsonProperty(Required = Required.Always)]
    public vector3 parent_scale = new();

    /// <summary>World position of the model parent under the handle.</summary>
    [JsonProperty(Required = Required.Always)]
    public vector3 child_pos = new();

    /// <summary>Whether the body can stand so: every number is one, and no scale is zero.</summary>
    private bool IsPose =>
        new[] { parent_pos, parent_rot, parent_scale, child_pos }.All(value => value.IsFinite)
        && parent_scale.x * parent_scale.y * parent_scale.z != 0;

    /// <summary>Reads a camera text; nothing for an empty one, one of the older form and one that is no camera.</summary>
    public static camera_params? Parse(string? text)
    {
        if (string.IsNullOrWhiteSpace(text) || text.Contains("camera_pos", StringComparison.Ordinal)) return null;
        try
        {
            var camera = Json.Read<camera_params>(text);
            if (camera is null || camera.IsPose) return camera;
            EngineLog.Error($"\"{text}\" would make the body vanish.");
        }
        catch (JsonException error)
        {
            EngineLog.Error($"\"{text}\" is no camera text: {error.Message}");
        }
        return null;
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
