/*
 * Loads a JSON object whole as a token tree, then sets the writable properties whose JSON names
 * match by ordinal comparison. Member values go back through the same serializer, so its
 * converters apply to nested records too.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Newtonsoft.Json.Serialization;

namespace Osmer.Core.Util;

/// <summary>Reads records by exact member names, where the library alone would also take another letter case.</summary>
internal sealed class JsonExactNamesConverter : JsonConverter
{
    public override bool CanWrite => false;

    /// <summary>
    /// Collections and dictionaries are enumerable and stay out, because ReadJson casts to an
    /// object contract, which they don't have.
    /// </summary>
    public override bool CanConvert(Type type) =>
        type is { IsClass: true, IsArray: false } && type != typeof(string)
        && !typeof(JToken).IsAssignableFrom(type) && !typeof(System.Collections.IEnumerable).IsAssignableFrom(type);

    public override object? ReadJson(JsonReader reader, Type type, object? existing, JsonSerializer serializer)
    {
        if (JToken.ReadFrom(reader) is not JObject source) return null;
        var contract = (JsonObjectContract)serializer.ContractResolver.ResolveContract(type);
        var record = existing ?? contract.DefaultCreator!();
        foreach (var member in source.Properties())
        {
            var field = contract.Properties.GetProperty(member.Name, StringComparison.Ordinal);
            // A JSON null is skipped, so {"code":null} leaves a field that starts as "" at ""
            // instead of null.
            if (field is { Writable: true } && member.Value.Type != JTokenType.Null)
                field.ValueProvider!.SetValue(record, member.Value.ToObject(field.PropertyType!, serializer));
        }
        return record;
    }

    public override void WriteJson(JsonWriter writer, object? value, JsonSerializer serializer) => throw new NotSupportedException();
}
