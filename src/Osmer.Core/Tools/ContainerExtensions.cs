using System.Globalization;
using Newtonsoft.Json.Linq;

namespace Osmer.Core.Tools;

/// <summary>Short ways into dictionaries, lists and JSON objects.</summary>
[Offered]
public static class ContainerExtensions
{
    public static void AddValue<TKey, TValue>(this IDictionary<TKey, TValue> dict, TKey key, TValue value) => dict[key] = value;

    public static TValue? GetValue<TKey, TValue>(this IReadOnlyDictionary<TKey, TValue> dict, TKey key) => dict.GetValueOrDefault(key);

    public static void AddDictionary<TKey, TValue>(this IDictionary<TKey, TValue> target, IEnumerable<KeyValuePair<TKey, TValue>> source)
    {
        foreach (var (key, value) in source) target[key] = value;
    }

    /// <summary>Unless the list holds it already.</summary>
    public static void AddItem<T>(this ICollection<T> list, T item)
    {
        if (!list.Contains(item)) list.Add(item);
    }

    /// <exception cref="FormatException">The key is there, and its value is of another kind.</exception>
    public static T GetValueEx<T>(this JToken token, string key, T absent) where T : IParsable<T> =>
        token[key] is { } value ? T.Parse(Json.TextOf(value), CultureInfo.InvariantCulture) : absent;
}
