/*
 * Turns the place, rotation and scale of a ball or box into JSON text and back. Read answers null
 * for text that it can't use, so callers must be ready for that.
 */
using System.Numerics;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Osmer.Marks;

/// <summary>Where a ball or a box stands, as marks store it.</summary>
internal sealed class locationParams
{
    /// <summary>
    /// The field names are also keys in stored marks: Read refuses a text without pos, so renaming
    /// a field cuts off the old ones.
    /// </summary>
    public vector3 pos = new();
    public vector3 rot = new();
    public vector3 scale = new() { x = 1, y = 1, z = 1 };

    public static string Write(Vector3 position, Vector3 euler, Vector3 size) =>
        Json.Write(new locationParams { pos = PublicTools.Vector2vecotor(position), rot = PublicTools.Vector2vecotor(euler), scale = PublicTools.Vector2vecotor(size) });

    /// <summary>Nothing when the text names no place.</summary>
    public static locationParams? Read(string? text)
    {
        try
        {
            // One sum checks three numbers at once, since a single NaN or infinity leaves it not
            // finite; infinities of opposite sign give NaN.
            return MarkText.Read(text) is JObject members && members.ContainsKey(nameof(pos)) && Json.Read<locationParams>(Json.TextOf(members)) is { } read
                && new[] { read.pos, read.rot, read.scale }.All(value => float.IsFinite(value.x + value.y + value.z)) ? read : null;
        }
        catch (JsonException)
        {
            return null;
        }
    }
}
