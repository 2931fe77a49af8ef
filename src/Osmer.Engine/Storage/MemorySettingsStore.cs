using System.Collections.Concurrent;
using System.Globalization;

namespace Osmer.Engine;

/// <summary>Settings that live as long as the program: for tests, and the ground of the stored ones.</summary>
public class MemorySettingsStore : ISettingsStore
{
    /// <summary>Other threads read too: each log line asks whether it is wanted.</summary>
    protected ConcurrentDictionary<string, string> Values { get; } = [];

    /// <summary>What was done since the last <see cref="Save"/>: it makes the new text from the stored one, or nothing to delete it.</summary>
    protected ConcurrentDictionary<string, Func<string, string?>> Changes { get; } = [];

    public string GetString(string key, string fallback = "") => Values.GetValueOrDefault(key, fallback);

    public void SetString(string key, string value)
    {
        if (Values.TryGetValue(key, out var old) && old == value) return;
        Values[key] = value;
        Changes[key] = _ => value;
    }

    public void Change(string key, Func<string, string> change)
    {
        var earlier = Changes.GetValueOrDefault(key);
        Values[key] = change(GetString(key));
        Changes[key] = earlier is null ? change : stored => change(earlier(stored) ?? "");
    }

    public int GetInt(string key, int fallback = 0) =>
        Values.TryGetValue(key, out var text) && int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var value) ? value : fallback;

    public void SetInt(string key, int value) => SetString(key, value.ToString(CultureInfo.InvariantCulture));

    public bool Has(string key) => Values.ContainsKey(key);

    public void Delete(string key)
    {
        if (Values.TryRemove(key, out _)) Changes[key] = _ => null;
    }

    public void DeleteAll()
    {
        foreach (var key in Values.Keys) Delete(key);
    }

    public virtual void Save() => Changes.Clear();
}
