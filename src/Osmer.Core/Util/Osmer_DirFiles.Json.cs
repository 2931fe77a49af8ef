using System.Text;

namespace Osmer.Core.Util;

public static partial class Osmer_DirFiles
{
    [Offered]
    public static string JsonSerializer<T>(T record) => Json.Write(record);

    [Offered]
    public static string SerializeClassObject(object? record) => Json.Write(record);

    [Offered]
    public static T? DeserializeObject<T>(string json) => Json.Read<T>(json);

    /// <summary>Empty for an empty dictionary.</summary>
    [Offered]
    public static string SerializeDictionaryToJsonString<K, V>(Dictionary<K, V> dictionary) where K : notnull =>
        dictionary.Count == 0 ? "" : Json.Write(dictionary);

    [Offered]
    public static Dictionary<K, V> DeserializeStringToDictionary<K, V>(string? json) where K : notnull =>
        string.IsNullOrEmpty(json) ? [] : Json.Read<Dictionary<K, V>>(json) ?? [];

    /// <summary>A record as bytes, which never name a type, so that reading them can't make anything else.</summary>
    [Offered]
    public static byte[] Object2Bytes<T>(T record) => Encoding.UTF8.GetBytes(Json.Write(record));

    [Offered]
    public static T? Bytes2Object<T>(byte[] bytes) => Json.Read<T>(Encoding.UTF8.GetString(bytes));
}
