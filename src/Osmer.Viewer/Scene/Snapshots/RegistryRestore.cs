/*
 * Resets the registry's parts, then lays a snapshot's differences over them. Apply does the whole
 * round, with menu, selection and little map around the parts; changeModelState can also run alone
 * and then touches only the listed parts. Parts that haven't loaded yet get their state noted in
 * the registry instead.
 */
using Osmer.Viewer.Models;

namespace Osmer.Viewer.Scene;

/// <summary>Brings a view without a scene into the state of a snapshot.</summary>
internal sealed class RegistryRestore(ModelControll registry)
{
    private static Neighbours Neighbours => ViewerContext.Current.Neighbours;

    /// <summary>
    /// The reset comes first because the snapshot lists only parts that differ from the standard
    /// state.
    /// </summary>
    public void Apply(allMarkCompress shot)
    {
        registry.ResetAllModels(true);
        Neighbours.RightMenu.ReciveRMState(shot.right_layer, false, "");
        changeModelState(shot);
        registry.Recovery_shot_selection_list(shot.selection);
        Neighbours.LittleMap.SetLittleMapState(true, shot.littleModels);
    }

    public void changeModelState(allMarkCompress shot)
    {
        using var changes = PartBatch.Begin();
        foreach (var state in shot.mdatas ?? [])
        {
            // A listed part that isn't loaded can't be changed yet, so its state index waits under
            // its name, with lit lowered to shown.
            if (registry._currentModelData.ContainsKey(state.N) && !registry.allModelData.ContainsKey(state.N) && state.FindStateIndex() is { } index)
                registry.AwaitedStates[state.N] = index == StateLists.Lit ? StateLists.Shown : index;
            // Fewer than four flags skip the part; "1,0,0,1" means shown, not selected, faded, and
            // the third flag, for cut, is ignored.
            if (!registry.allModelData.TryGetValue(state.N, out var part) || state.T.Split(',') is not [var shown, var selected, _, var faded, ..]) continue;
            Change(part, shown != "0", selected == "1", faded == "1");
        }
        if (shot.isSpliteMode) RecoverySplitMode(shot.PulledParts);
    }

    private void RecoverySplitMode(List<modelState> parts)
    {
        foreach (var state in parts)
        {
            if (state.Way is not { } way || FrontView.Current?.Pull is not { } pull || !registry.allModelData.TryGetValue(state.N, out var part)) continue;
            pull.NoteHomes([part]);
            // The way is an offset from home, so home must be noted before it is read.
            part.Transform.LocalPosition = pull.HomeOf(part) + PublicTools.vector2Vecotor(way);
        }
    }

    private static void Change(Model part, bool isShown, bool isSelected, bool isFaded)
    {
        if (isShown)
        {
            part.BecomeDisplay();
            part.BecomeNormal();
        }
        if (isSelected)
        {
            part.BecomeHight();
            TouchController.instance.SetChangeRotateCenter(part);
        }
        if (isFaded && isSelected) part.BecomeHightAndTranslucent();
        else if (isFaded) part.BecomeTranslucent();

        // Last, because fading shows a part.
        if (!isShown) part.BecomeHide();
    }
}
