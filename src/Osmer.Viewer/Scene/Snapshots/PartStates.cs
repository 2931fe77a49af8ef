using System.Numerics;
using Newtonsoft.Json.Linq;
using Osmer.Viewer.Models;

namespace Osmer.Viewer.Scene;

/// <summary>Writes parts as the entries of a snapshot.</summary>
internal static class PartStates
{
    public static modelState Describe(string name, Model part) => new()
    {
        N = name,
        T = modelState.Flags(part.IsMeantToShow, part.currentSelectType == ModelSelectType.Highlight, part.isCut, IsFaded(part)),
        Loc = PublicTools.Vector2vecotor(part.Transform.Position),
    };

    /// <summary>Says in a snapshot which of its parts stand away from home, and how far.</summary>
    public static void NotePulled(allMarkCompress shot, Dictionary<string, Vector3> pulled)
    {
        shot.pulled = [.. pulled.Keys];
        foreach (var state in shot.mdatas ?? [])
            if (pulled.TryGetValue(state.N, out var way)) state.Way = PublicTools.Vector2vecotor(way);
    }

    /// <summary>The loaded parts of a view in the order of its row, each with the state that the row gives it.</summary>
    public static IEnumerable<(string Name, Model Part, int Standard)> Of(FrontView view)
    {
        if (view.Anatomy is not { } anatomy || RowOf(view) is not { } row) return view.Parts.Select(entry => (entry.Key, entry.Value, entry.Value.state_index));
        // The row doesn't know what stands in for parts that are cut as one.
        return from entry in row
               let part = anatomy.GetModelByName(entry.Name)
               where part is not null
               select (entry.Name, part, entry.Standard);
    }

    /// <summary>All parts that the row lists, loaded or not. A view that was opened from a mark begins in the mark's states; snapshots count from these.</summary>
    public static IEnumerable<(string Name, int Standard)>? RowOf(FrontView view) =>
        Json.ParseObject(view.Row?.submodelList)?.Properties().Where(entry => entry.Value.Type == JTokenType.Integer).Select(entry => (entry.Name, (int)entry.Value));

    /// <summary>The parts that are still loading and won't come as the row says.</summary>
    public static IEnumerable<modelState> Awaited(FrontView view)
    {
        if (view.Anatomy is not { } anatomy || anatomy.AwaitedNames.ToHashSet() is not { Count: > 0 } names) return [];
        return (RowOf(view) ?? [])
            .Where(entry => names.Contains(entry.Name) && anatomy.StateToCome(entry.Name) != entry.Standard)
            .Select(entry => anatomy.DescribeAwaited(entry.Name));
    }

    public static bool Differs(Model part, int standard) =>
        part.isActive == StateLists.IsHidden(standard) || part.isSeleted || part.isCut || IsFaded(part) || standard == StateLists.Lit || StateLists.IsFaded(standard);

    /// <summary>The state that is seen: whatever shows one part of a group notes all its parts as plain, also faded and selected ones.</summary>
    public static int IndexOf(Model part) =>
        part.current_state_index != StateLists.Shown ? part.current_state_index : IsFaded(part) ? StateLists.Faded : part.isSeleted ? StateLists.Lit : StateLists.Shown;

    /// <summary>Also a part that is selected and faded at once.</summary>
    public static bool IsFaded(Model part) => part.isTranslucent || part.IsMixed;
}
