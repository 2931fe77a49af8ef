/*
 * Turns lists of part names into messages to the anatomy view. Names that the view lacks are
 * dropped before anything is selected or hidden. Select looks each remaining name up in
 * front.Parts, so Load has to have finished for them. The multi-selection mode of the front view
 * is shared state, which several methods switch as they go.
 */
namespace Osmer.Search;

/// <summary>Carries out the host's commands in the anatomy view of a scene.</summary>
internal sealed class SceneParts(FrontView front, AnatomyModelView view) : IFoundParts
{
    public void Load(List<string> names, Action loaded)
    {
        // With nothing missing, loaded runs at once, before Load returns.
        if (names.FindAll(name => view.IsBelongInModelView(name) && !front.Parts.ContainsKey(name)) is { Count: > 0 } missing) view.PriorityAssetLoad(missing, loaded);
        else loaded();
    }

    public List<Model> Select(List<string> names, bool adds)
    {
        var found = view.RemoveModelsNotInModelView(names);
        // Read before the mode is switched off below, so that a choice that replaces another
        // during multi-selection still ends with the mode on.
        var staysMulti = adds || front.IsMultiSelecting;
        if (found.Count == 0) return [];
        if (!adds && front.IsMultiSelecting && front.Selection.Count > 0) front.SetMultiSelecting(false);
        if (staysMulti) front.SetMultiSelecting(true);
        Send(view.Id, SceneMessageCMD.ParentMenuSelect, new ModelsSelectBackEvent("", "", found));
        return found.ConvertAll(name => front.Parts[name]);
    }

    public void Centre(List<Model> found) => Send(FunctionID.Rotation, SceneMessageCMD.MoveModelsToCenter, found.ConvertAll(part => part.Entity.Name));

    public void TellHostAbout(Model part) => view.SendModelInfo(part.Entity.Name);

    public void ToggleHidden(List<string> names)
    {
        var found = view.RemoveModelsNotInModelView(names);
        // The parts count as hidden only if all of them are: with one of three hidden, 1 == 3 is
        // false.
        var areHidden = view.FindHideModels(found).Count == found.Count;
        front.SetMultiSelecting(false);
        DisplayStep.Take(view, found, areHidden);
    }

    public void Isolate(List<string> names)
    {
        if (Select(names, adds: true).Count == 0) return;
        SceneFeatures.Current.Open(new IsolateRequest(view, view.isOneSingleModel([.. front.Selection])));
        front.SetMultiSelecting(false);
    }

    public void Release(List<string> names)
    {
        if (names is [var only]) view.SendMessageInModelView(FunctionID.OutOfModelView, view.Id, SceneMessageCMD.ModelClick, only);
        else if (front.IsMultiSelecting) names.Intersect(front.Selection).ToList().ForEach(name => Send(view.Id, SceneMessageCMD.ModelClick, name, FunctionID.OutOfModelView));
        else if (names.Intersect(front.Selection).Any()) Send(view.Id, SceneMessageCMD.CancelSelect, null);
    }

    private void Send(FunctionID target, SceneMessageCMD command, object? parameter, FunctionID source = FunctionID.SearchFunction) =>
        view.SendMessageInModelView(source, target, command, parameter);
}
