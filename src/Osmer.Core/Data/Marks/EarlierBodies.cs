using System.Globalization;
using System.Numerics;
using System.Text.RegularExpressions;

namespace Osmer.Core.Data;

/// <summary>
/// Where the parts lay in the bodies of earlier versions. Their snapshots tell only where each part stood:
/// whether a hand had pulled it there, and how far, shows in comparison with the body that they were taken of.
/// </summary>
public sealed partial class EarlierBodies
{
    private const string File = "earlier/homes.csv";

    /// <summary>The body had no such part.</summary>
    private const string Missing = "-";

    /// <summary>The levels of detail have a part's centre at places that differ by less.</summary>
    private const float SameHome = 0.002f;

    /// <summary>A hand pulls farther than this. It is more than some centres differ between the levels.</summary>
    private const float LeastWay = 0.008f;

    /// <summary>Hands seldom pull less than this; that many parts are only a little off tells that it is another body.</summary>
    private const float LittleWay = 0.02f;

    /// <summary>No part has moved as far from one body to the next.</summary>
    private const float FarWay = 0.12f;

    /// <summary>The newest first. Each has its parts' homes among the models.</summary>
    private readonly Lazy<Dictionary<string, Vector3>[]> bodies = new(() => Read(Osmer_DirFiles.GetJsonForStreamingAssets(File) ?? ""));

    public static EarlierBodies Known => ViewerContext.Current.Shared<EarlierBodies>();

    [GeneratedRegex("_L(?=_|$)")]
    private static partial Regex LeftSide { get; }

    /// <summary>Says in an older snapshot what body it is of, which parts had been pulled aside, and how far. Where nobody knows its body, all parts count as being at home.</summary>
    public void Complete(allMarkCompress shot)
    {
        if (shot is not { bones: null, touch_Params: { IsPose: true } pose, mdatas: { } states }) return;
        List<(modelState State, Vector3 Place)> places = [];
        foreach (var state in states)
            if (state.FindPlace() is { } place) places.Add((state, pose.ToModels(PublicTools.vector2Vecotor(place))));

        // Some tell the pulled parts themselves, and may tell no others.
        var areTold = shot.pulled is not null || shot.isSpliteMode;
        if (bodies.Value.MaxBy(body => CountNearHome(body, SameHome)) is not { } body) return;
        shot.bones = BodyChange.Choose(name => body.TryGetValue(name, out var home) ? home with { X = -home.X } : null);
        if (!areTold && !IsThat(body))
        {
            shot.HasLostWays = places.Exists(part => body.TryGetValue(part.State.N, out var home) && Vector3.Distance(part.Place, home) > FarWay);
            return;
        }
        foreach (var (state, place) in places)
        {
            if (state.Way is not null || shot.pulled?.Contains(state.N) == false) continue;
            if (!body.TryGetValue(state.N, out var home)) shot.HasLostWays |= shot.pulled is not null;
            else if (Vector3.Distance(place, home) > LeastWay) state.Way = PublicTools.Vector2vecotor(place - home);
        }

        int CountNearHome(Dictionary<string, Vector3> homes, float distance) =>
            places.Count(part => homes.TryGetValue(part.State.N, out var home) && Vector3.Distance(part.Place, home) < distance);

        bool IsThat(Dictionary<string, Vector3> homes) =>
            CountNearHome(homes, SameHome) is var atHome && atHome > places.Count / 2 && CountNearHome(homes, LittleWay) - atHome <= atHome / 10;
    }

    /// <summary>
    /// Reads a table with a column for each body, the newest first: a part's centre in millimetres, x to the body's left; empty where it lay as in the body after.
    /// A part at the right has a row only where it doesn't mirror the one at the left.
    /// </summary>
    private static Dictionary<string, Vector3>[] Read(string table)
    {
        string[][] rows = [.. table.Split('\n', StringSplitOptions.RemoveEmptyEntries).Select(row => row.Split(','))];
        var bodies = Array.ConvertAll(rows is [[_, .. var names], ..] ? names : [], _ => new Dictionary<string, Vector3>());
        foreach (var row in rows.Skip(1))
        {
            Vector3? home = null;
            for (var i = 0; i < bodies.Length; i++)
            {
                if (row.ElementAtOrDefault(i + 1) is { Length: > 0 } cell) home = cell == Missing ? null : ToModels(cell);
                if (home is { } place) bodies[i][row[0]] = place;
            }
        }
        foreach (var body in bodies)
            foreach (var (name, home) in body.ToList()) body.TryAdd(LeftSide.Replace(name, "_R"), home with { X = -home.X });
        return bodies;
    }

    private static Vector3 ToModels(string millimetres)
    {
        var numbers = Array.ConvertAll(millimetres.Split(' '), number => float.Parse(number, CultureInfo.InvariantCulture));
        return new Vector3(-numbers[0], numbers[1], numbers[2]) / 1000;
    }
}
