using Newtonsoft.Json.Linq;

namespace Osmer.ContentServer;

/// <summary>Brings records from another computer together with ours: one that grew out of ours takes its place, and where both sides have changed it, both stay.</summary>
internal sealed class Joining
{
    private readonly List<JObject> records;
    private readonly Lineage lineage;
    private readonly string key;
    private readonly Dictionary<string, int> places = [];
    private readonly HashSet<string> past = [];
    private readonly HashSet<string?> numbers;

    /// <param name="records">Ours, which change.</param>
    /// <param name="key">The member that holds a record's number.</param>
    public Joining(List<JObject> records, Lineage lineage, string key)
    {
        (this.records, this.lineage, this.key) = (records, lineage, key);
        numbers = [.. records.Select(NumberOf)];
        for (var place = 0; place < records.Count; place++) Note(place, lineage.StateOf(records[place]));
    }

    /// <summary>False when it tells nothing new.</summary>
    public bool Take(JObject other)
    {
        var state = lineage.StateOf(other);
        if (places.ContainsKey(state) || past.Contains(state)) return false;
        if (Lineage.EarlierOf(other).LastOrDefault(places.ContainsKey) is { } before)
        {
            places.Remove(before, out var place);
            lineage.Renumber(other, NumberOf(records[place]));
            records[place] = other;
            Note(place, state);
            return true;
        }

        if (!numbers.Add(NumberOf(other)))
        {
            lineage.Renumber(other, UserRecords.NewNumber());
            numbers.Add(NumberOf(other));
        }

        records.Add(other);
        Note(records.Count - 1, state);
        return true;
    }

    private string? NumberOf(JObject record) => RecordList.TextOf(record[key]);

    private void Note(int place, string state)
    {
        places[state] = place;
        past.UnionWith(Lineage.EarlierOf(records[place]));
    }
}
