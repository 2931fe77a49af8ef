using System.Collections.Concurrent;
using System.Globalization;

namespace Osmer.Engine;

/// <summary>Settings that live as long as the program: for tests, and the ground of the stored ones.</summary>
public class MemorySettingsStore : ISettingsStore
{
    /// <summary>Other threads read too: each log line asks whether it is wanted.</summary>
    protected ConcurrentDictionary<string, string> Values { get; init; } = [];

    protected bool IsChanged { get; set; }

    public string GetString(string key, string fallback = "") => Values.GetValueOrDefault(key, fallback);

    public void SetString(string key, string value)
    {
        if (Values.TryGetValue(key, out var old) && old == value) return;
        Values[key] = value;
        IsChanged = true;
    }

    public int GetInt(string key, int fallback = 0) =>
        Values.TryGetValue(key, out var text) && int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var value) ? value : fallback;

    public void SetInt(string key, int value) => SetString(key, value.ToString(CultureInfo.InvariantCulture));

    public bool Has(string key) => Values.ContainsKey(key);

    public void Delete(string key) => IsChanged |= Values.TryRemove(key, out _);

    public void DeleteAll()
    {
        IsChanged |= !Values.IsEmpty;
        Values.Clear();
    }

    public virtual void Save() => IsChanged = false;
}
