using Osmer.Viewer.Scene;
using static Osmer.Viewer.Models.SelectManagerState;

namespace Osmer.Viewer.Models;

/// <summary>Answers and changes for those who keep selections as texts, or bring one in from elsewhere.</summary>
public sealed partial class ModelSelectManager
{
    private const int Lit = -3;

    /// <summary>Brings in what a selection says about the others.</summary>
    [Offered]
    public void UpdateModelsState(SelectionInformation selection)
    {
        if (selection.State is AlwaysHideOthers or AlwaysTransparentOthers) ApplyState(selection, selection.State, true);
    }

    [Offered]
    public void CancelTransparentOther(SelectionInformation selection)
    {
        if (selection.State == AlwaysTransparentOthers) CancelTransparentOrHide(selection);
    }

    public void BroadcastSelectionInformation(SelectionInformation selection)
    {
        Tell(selection.MultiSelectFlag ? SceneMessageCMD.MultiSelectModelRMUpdate : SceneMessageCMD.SingleSelectModelRMUpdate, selection);
        Send(FunctionID.OutOfModelView, SceneMessageCMD.RefreshXiaoRenSelectState, selection);
    }

    /// <summary>The state list that a single selection adds to a view.</summary>
    /// <param name="text">The state list of the view, "#" and the selected names.</param>
    [Offered]
    public string GetModelNameStateListFromSSModels(string text)
    {
        if (text.Split('#') is not [var states, { Length: > 0 } chosen, ..]) return "";
        var names = chosen.Split(',');
        return modelView.StateLists.GetModelListFromStateList(states).ToHashSet().IsSupersetOf(names) ? "" : Light(names);
    }

    /// <summary>The state list of a view after names were added to a multi-selection, or taken out of it.</summary>
    /// <param name="text">The state list of the view, "#" and the chosen names.</param>
    [Offered]
    public string GetModelNameStateListFromMSModels(string text)
    {
        var pieces = text.Split('#');
        if (pieces is not [var states, { Length: > 0 } chosen, ..]) return pieces[0];
        var names = chosen.Split(',');
        var rest = names.Aggregate(states, modelView.StateLists.RemoveModelNameStateList);
        return modelView.StateLists.GetModelListFromStateList(states).ToHashSet().IsSupersetOf(names) ? rest : rest + "," + Light(names);
    }

    private static string Light(IEnumerable<string> names) => string.Join(',', names.Select(name => new ModelStateClass(name, Lit).FormStateString()));
}
