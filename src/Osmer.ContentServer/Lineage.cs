using System.Globalization;
using System.Runtime.InteropServices;
using System.Security.Cryptography;
using Newtonsoft.Json.Linq;

namespace Osmer.ContentServer;

/// <summary>
/// Knows which state of a record grew out of which, on whatever computer: each record names the states that it has been through.
/// Clocks differ, so its times tell nothing.
/// </summary>
/// <param name="key">The member that holds a record's number.</param>
internal sealed class Lineage(string key)
{
    private const string Earlier = "earlierStates";

    /// <summary>The number that a record had before it came beside another one with the same.</summary>
    private const string FirstNumber = "firstNumber";

    /// <summary>What each server says for itself about a record.</summary>
    private static readonly string[] OfServer = [Received.From, "pubState", "source"];

    /// <summary>The same on all computers, also for records of versions that named no states.</summary>
    public string StateOf(JObject record)
    {
        var content = (JObject)record.DeepClone();
        SetNumbers(content, FirstNumberOf(record));
        foreach (var name in OfServer.Append(FirstNumber)) content.Remove(name);
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        using var pieces = content.CreateReader();
        // Snapshots are long: to write hundreds of views as JSON would keep other windows waiting.
        while (pieces.Read())
        {
            var text = pieces.Value as string ?? Convert.ToString(pieces.Value, CultureInfo.InvariantCulture) ?? "";
            hash.AppendData([(byte)pieces.TokenType, .. BitConverter.GetBytes(text.Length)]);
            hash.AppendData(MemoryMarshal.AsBytes(text.AsSpan()));
        }

        return Convert.ToHexStringLower(hash.GetHashAndReset())[..32];
    }

    /// <summary>The oldest first.</summary>
    public static IEnumerable<string> EarlierOf(JObject record) => (record[Earlier] as JArray ?? []).Select(RecordList.TextOf).OfType<string>();

    /// <summary>Has a record that takes the place of another one name its states.</summary>
    public void Follow(JObject record, JObject before)
    {
        var (state, earlier) = (StateOf(before), EarlierOf(before).ToList());
        SetFirstNumber(record, FirstNumberOf(before));
        SetEarlier(record, earlier);
        if (StateOf(record) != state) SetEarlier(record, [.. earlier, state]);
    }

    /// <summary>Begins anew, as for a copy.</summary>
    public static void Begin(JObject record)
    {
        record.Remove(FirstNumber);
        record.Remove(Earlier);
    }

    public void Renumber(JObject record, string? number)
    {
        var first = FirstNumberOf(record);
        SetNumbers(record, number);
        SetFirstNumber(record, first);
    }

    private string? FirstNumberOf(JObject record) => RecordList.TextOf(record[FirstNumber] ?? record[key]);

    private void SetFirstNumber(JObject record, string? number)
    {
        if (number == RecordList.TextOf(record[key])) record.Remove(FirstNumber);
        else record[FirstNumber] = number;
    }

    /// <summary>Its parts may repeat it.</summary>
    private void SetNumbers(JObject record, string? number)
    {
        var before = RecordList.TextOf(record[key]);
        foreach (var known in record.Descendants().OfType<JProperty>().Where(member => member.Name == key && RecordList.TextOf(member.Value) == before).ToList()) known.Value = number;
    }

    private static void SetEarlier(JObject record, List<string> states)
    {
        if (states.Count == 0) record.Remove(Earlier);
        else record[Earlier] = new JArray(states);
    }
}
