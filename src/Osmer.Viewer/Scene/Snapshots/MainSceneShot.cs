using Osmer.Viewer.Models;

namespace Osmer.Viewer.Scene;

/// <summary>What a feature keeps in memory while it has left a view, to come back to it.</summary>
public sealed record MainSceneShot(
    veva_noun mainSceneName, touch_params location_Params, List<modelData> mdatas, string right_layer, List<string> selection, List<string> littleModels)
{
    /// <summary>The same as lessons keep it.</summary>
    public allMarkCompress Shot { get; private init; } = new();

    /// <summary>Of a view in a scene, whose parts are its own.</summary>
    internal allMarkCompress? OfScene { get; init; }

    /// <summary>How the picture was fitted into the room.</summary>
    internal Framing Framing { get; init; }

    internal static MainSceneShot Of(FrontView view, veva_noun row, allMarkCompress shot) =>
        new(row, shot.touch_Params!, ShownParts(view), shot.right_layer ?? "", shot.selection ?? [], shot.littleModels ?? [])
        {
            Shot = shot,
            OfScene = view.Anatomy is null ? null : shot,
            Framing = RoomFit.Of(view.Body.Entity.World)?.FittingOf(view.Body) ?? Framing.None,
        };

    /// <summary>Shows the kept parts of the registry as they were, and tells which these are.</summary>
    internal List<(string Name, Model Part)> ShowParts(ModelControll registry)
    {
        List<(string, Model)> shown = [];
        using var changes = PartBatch.Begin();
        foreach (var kept in mdatas)
        {
            if (!registry.allModelData.TryGetValue(kept.name!, out var part)) continue;
            part.state_index = kept.indexState;
            part.BecomeDisplay();
            if (kept.isselect) part.BecomeHight();
            else if (kept.isTrans) part.BecomeTranslucent();
            else part.BecomeNormal();
            shown.Add((kept.name!, part));
        }
        return shown;
    }

    private static List<modelData> ShownParts(FrontView view) =>
    [
        .. view.Parts.Where(entry => entry.Value.isActive && entry.Value.Entity.ActiveSelf).Select(entry => new modelData
        {
            name = entry.Key,
            isselect = entry.Value.isSeleted,
            isTrans = entry.Value.isTranslucent,
            indexState = entry.Value.state_index,
        }),
    ];
}
