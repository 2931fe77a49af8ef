using Newtonsoft.Json.Linq;
using Osmer.Viewer.Models;

namespace Osmer.Viewer.Scene;

/// <summary>Writes parts as the entries of a snapshot.</summary>
internal static class PartStates
{
    public static modelState Describe(string name, Model part) => new()
    {
        N = name,
        T = modelState.Flags(part.isActive, part.isSeleted, part.isCut, IsFaded(part)),
        Loc = PublicTools.Vector2vecotor(part.Transform.Position),
    };

    /// <summary>The loaded parts of a view in the order of its row, each with the state that the row gives it.</summary>
    public static IEnumerable<(string Name, Model Part, int Standard)> Of(FrontView view)
    {
        // A view that was opened from a mark begins in the mark's states; snapshots count from the row's.
        if (view.Anatomy is null || Json.ParseObject(view.Row?.submodelList) is not { } row)
            return view.Parts.Select(entry => (entry.Key, entry.Value, entry.Value.state_index));
        return row.Properties()
            .Where(entry => view.Parts.ContainsKey(entry.Name) && entry.Value.Type == JTokenType.Integer)
            .Select(entry => (entry.Name, view.Parts[entry.Name], (int)entry.Value));
    }

    public static bool Differs(Model part, int standard) =>
        part.isActive == (standard == StateLists.Hidden) || part.isSeleted || part.isCut || IsFaded(part) || standard is StateLists.Faded or StateLists.Lit;

    /// <summary>The state that is seen: whatever shows one part of a group notes all its parts as plain, also faded ones.</summary>
    public static int IndexOf(Model part) => part.current_state_index == StateLists.Shown && IsFaded(part) ? StateLists.Faded : part.current_state_index;

    /// <summary>Also a part that is selected and faded at once.</summary>
    public static bool IsFaded(Model part) => part.isTranslucent || part.IsMixed;
}
