using Osmer.Viewer.Models;

namespace Osmer.Viewer.Scene;

/// <summary>Brings the view of a scene into the state of a snapshot, so that its panels and its undo know of it.</summary>
internal sealed class SceneRestore(FrontView front, AnatomyModelView view)
{
    public void Apply(allMarkCompress shot)
    {
        front.SetMultiSelecting(false);
        using (PartBatch.Begin())
        {
            List<(string Name, int Standard)> row = [.. PartStates.RowOf(front) ?? []];
            var known = shot.KnownParts(row.ConvertAll(part => part.Name));
            foreach (var (name, part, standard) in PartStates.Of(front)) part.resetState(FirstState(name, standard));
            view.AwaitAnew(row.Select(part => (part.Name, FirstState(part.Name, part.Standard))));
            changeModelState(shot);

            // What the view has got since wasn't seen then.
            int FirstState(string name, int standard) => known?.Contains(name) == false ? StateLists.Hidden : standard;
        }
        view.UpdateDisplayModelsListInformation();
        view.RefreshRightMenu();
        Send(FunctionID.Layer, SceneMessageCMD.RefreshLayerMenuUiState);
        Select(shot);
    }

    public void changeModelState(allMarkCompress shot)
    {
        foreach (var state in shot.mdatas ?? [])
        {
            if (view.IsAwaited(state.N)) view.Await(state);
            if (view.GetModelByName(state.N) is not { } part || state.FindStateIndex() is not { } index) continue;
            // A part that looks right keeps what else its first state gave it, such as being out of reach.
            if (index != PartStates.Describe(state.N, part).FindStateIndex()) part.resetState(index);
        }
        if (shot.isSpliteMode) view.RecoverySplitMode(shot.PulledParts);
    }

    /// <summary>Selects what was selected. Nobody has taken a step yet from what the snapshot shows, so undo always ends there.</summary>
    public void Select(allMarkCompress shot)
    {
        ChooseAgain(shot);
        Send(FunctionID.Record, SceneMessageCMD.Reset);
    }

    /// <summary>As a hand would, so that panels, taps and commands know of it.</summary>
    private void ChooseAgain(allMarkCompress shot)
    {
        // Some views light a part from the first.
        var lit = PartStates.Of(front).Where(entry => entry.Standard == StateLists.Lit).Select(entry => entry.Name).ToHashSet();
        var wanted = shot.selection ?? shot.mdatas?.Where(state => state.IsSelected && !lit.Contains(state.N)).Select(state => state.N) ?? [];

        var names = view.RemoveModelsNotInModelView([.. wanted.Where(name => !view.IsCutAway(name))]);
        var hidden = view.FindHideModels(names);
        if (shot.is_multi_Mode) front.SetMultiSelecting(true);
        if (names.Count == 0) return;
        var selecting = view.SelectManager;
        selecting.ClickOrTouchModelsProcess(new InputSelectEvent(InputSelectType.ClickOrTouch, names, InputCommandType.None));
        if (hidden.Count == names.Count)
        {
            // The command that had hidden them can be taken back, and they take no layer off.
            selecting.BottomCommandProcess(selecting.GetCurrentSelectionInformation()!, OsmerSelectType.Hide, isRecord: false);
            view.RefreshRightMenu(names);
        }
        else
        {
            // Selecting has shown them.
            view.SetModelsVisible(hidden, false);
            selecting.NoteState([.. PartStates.RowOf(front) ?? []]);
        }

        // Several at once are a group.
        if (!shot.is_multi_Mode && names.Count > 1) Send(FunctionID.TopParentMenu, SceneMessageCMD.RecoveryParentModelsMenu, new ModelsSelectBackEvent(null, names[0], names));
    }

    private void Send(FunctionID target, SceneMessageCMD command, object? parameter = null) => view.SendMessageInModelView(view.Id, target, command, parameter);
}
