using System.Numerics;
using Osmer.Viewer.Models;

namespace Osmer.Viewer.Scene;

/// <summary>What has been done to parts of a view that are still loading, so that they come as they would be had they been there.</summary>
internal sealed class AwaitedParts
{
    private readonly Dictionary<string, int> states = [];
    private readonly Dictionary<string, Vector3> ways = [];

    /// <summary>A snapshot has given all of them their states.</summary>
    public bool AreOfSnapshot { get; set; }

    /// <summary>The parts that have been pulled aside, and how far from home among the models.</summary>
    public IEnumerable<(string Name, Vector3 Way)> Pulled => ways.Select(part => (part.Key, part.Value));

    /// <summary>The state that the part takes; nothing when that is still its first one.</summary>
    public int? StateOf(string name) => states.TryGetValue(name, out var state) ? state : null;

    public Vector3? WayOf(string name) => ways.TryGetValue(name, out var way) ? way : null;

    public void SetState(string name, int state) => states[name] = state;

    public void SetWay(string name, Vector3 way) => ways[name] = way;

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
        AreOfSnapshot = false;
        states.Clear();
        ways.Clear();
    }
}
