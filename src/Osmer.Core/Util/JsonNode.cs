using System.Globalization;
using Newtonsoft.Json.Linq;

namespace Osmer.Core.Util;

/// <summary>A JSON value that can always be asked for more: a missing member is a node too, whose text is "null".</summary>
public readonly struct JsonNode(JToken? token)
{
    private readonly JToken? token = token;

    [Offered]
    public static JsonNode Parse(string text) => new(Json.Parse(text));

    public bool Exists => token is not null && token.Type != JTokenType.Null;

    public JsonNode this[string name] => new((token as JObject)?[name]);

    public JsonNode this[int index] => new(token is JArray items && index >= 0 && index < items.Count ? items[index] : null);

    public int Count => (token as JContainer)?.Count ?? 0;

    /// <summary>The items of an array or the values of an object.</summary>
    public IEnumerable<JsonNode> Items =>
        ((token as JObject)?.PropertyValues() ?? (token as JArray) ?? Enumerable.Empty<JToken>()).Select(item => new JsonNode(item));

    /// <summary>The value without quotes; empty when missing.</summary>
    public string Value => Exists ? Json.TextOf(token) : "";

    public int AsInt => (int)AsDouble;
    public float AsFloat => (float)AsDouble;
    public double AsDouble => double.TryParse(Value, NumberStyles.Float, CultureInfo.InvariantCulture, out var number) ? number : 0;
    public bool AsBool => bool.TryParse(Value, out var flag) && flag;

    public JToken? Token => token;

    /// <summary>The JSON text: strings in quotes, "null" when missing.</summary>
    public override string ToString() => token?.ToString(Newtonsoft.Json.Formatting.None) ?? "null";
}
