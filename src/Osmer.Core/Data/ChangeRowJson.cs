using System.Globalization;
using Newtonsoft.Json.Linq;

namespace Osmer.Core.Data;

/// <summary>Reads the column values that the server sends in a change row.</summary>
internal static class ChangeRowJson
{
    /// <summary>The value as it is stored: a string without quotes, a number's digits, nothing as the empty text.</summary>
    public static string Text(JToken? value) => value is null or { Type: JTokenType.Null } ? "" : Json.TextOf(value);

    public static string Text(JObject data, string column) => Text(data[column]);

    public static int Number(JObject data, string column) =>
        int.TryParse(Text(data, column), NumberStyles.Integer, CultureInfo.InvariantCulture, out var number) ? number : 0;
}
