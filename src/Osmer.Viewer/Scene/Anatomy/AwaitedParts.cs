using System.Numerics;
using Osmer.Viewer.Models;

namespace Osmer.Viewer.Scene;

/// <summary>What has been done to parts of a view that are still loading, so that they come as they would be had they been there.</summary>
internal sealed class AwaitedParts
{
    private readonly Dictionary<string, int> states = [];
    private readonly Dictionary<string, Vector3> places = [];

    public IEnumerable<string> Pulled => places.Keys;

    /// <summary>The state that the part takes; nothing when that is still its first one.</summary>
    public int? StateOf(string name) => states.TryGetValue(name, out var state) ? state : null;

    /// <summary>Where among the models it has been pulled to.</summary>
    public Vector3? PlaceOf(string name) => places.TryGetValue(name, out var place) ? place : null;

    public void SetState(string name, int state) => states[name] = state;

    public void SetPlace(string name, Vector3 place) => places[name] = place;

    /// <param name="now">The state before.</param>
    public void Change(string name, int now, ModelOperaType operation)
    {
        var next = operation switch
        {
            ModelOperaType.Hide => StateLists.Hidden,
            ModelOperaType.Display when now == StateLists.Hidden => StateLists.Shown,
            ModelOperaType.Transparent => StateLists.Faded,
            ModelOperaType.CancelTansparent when now == StateLists.Faded => StateLists.Shown,
            _ => now,
        };
        if (next != now) states[name] = next;
    }

    /// <summary>All parts take their first state again.</summary>
    public void Forget()
    {
        states.Clear();
        places.Clear();
    }
}
