using System.Collections;

namespace Osmer.Core;

/// <summary>Entries by name, walked in the order in which they came; a newcomer takes the place that was freed last.</summary>
internal sealed class NamedSlots<T> : IEnumerable<KeyValuePair<string, T>>
    where T : class
{
    private readonly List<KeyValuePair<string, T>?> places = [];
    private readonly Stack<int> freed = [];
    private readonly Dictionary<string, int> placeOf = [];

    public int Count => placeOf.Count;

    public bool Has(string name) => placeOf.ContainsKey(name);

    /// <summary>Adds an entry, or puts it in the place that its name already has.</summary>
    public void Set(string name, T entry)
    {
        if (!placeOf.TryGetValue(name, out var place))
        {
            if (!freed.TryPop(out place))
            {
                place = places.Count;
                places.Add(null);
            }
            placeOf[name] = place;
        }
        places[place] = new(name, entry);
    }

    public T? Get(string name) => placeOf.TryGetValue(name, out var place) ? places[place]?.Value : null;

    public void Remove(string name)
    {
        if (!placeOf.Remove(name, out var place)) return;
        places[place] = null;
        freed.Push(place);
    }

    public IEnumerator<KeyValuePair<string, T>> GetEnumerator()
    {
        foreach (var place in places)
            if (place is { } entry) yield return entry;
    }

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
