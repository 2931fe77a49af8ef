using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Osmer.Core.Util;

/// <summary>Binds any JSON value to a text field as the text it has in JSON.</summary>
internal sealed class JsonTextConverter : JsonConverter<string>
{
    public override bool CanWrite => false;

    public override string? ReadJson(JsonReader reader, Type type, string? existing, bool hasExisting, JsonSerializer serializer)
    {
        var token = JToken.ReadFrom(reader);
        return token.Type == JTokenType.Null ? null : Json.TextOf(token);
    }

    public override void WriteJson(JsonWriter writer, string? value, JsonSerializer serializer) => writer.WriteValue(value);
}
