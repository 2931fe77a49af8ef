using Osmer.Viewer.Scene;

namespace Osmer.Viewer.Models;

/// <summary>What is selected in a view at one step, and what became of the parts for it.</summary>
public sealed class SelectionInformation
{
    public SelectionInformation() => DebugInfo();

    public SelectionInformation(SelectionInformation source)
    {
        (MultiSelectFlag, State, Origin) = (source.MultiSelectFlag, source.State, source.Origin);
        SelectionModelNameList.AddRange(source.SelectionModelNameList);
        SoloModelNameList.AddRange(source.SoloModelNameList);
        OtherModelNameList.AddRange(source.OtherModelNameList);
        FadedModelNameList.AddRange(source.FadedModelNameList);
        DebugInfo();
    }

    /// <summary>Taps add parts to the selection, and take them out of it.</summary>
    public bool MultiSelectFlag { get; private set; }

    public SelectManagerState State { get; private set; }

    /// <summary>What the user chose to get this selection; nothing when it was put together from several choices.</summary>
    public InputSelectEvent? Origin { get; private set; }

    /// <summary>The selected parts, in the order in which they were added.</summary>
    public List<string> SelectionModelNameList { get; } = [];

    /// <summary>The parts that belong to the groups of the selected ones.</summary>
    public List<string> SoloModelNameList { get; } = [];

    /// <summary>All other parts that are shown; once they are hidden, those that were.</summary>
    public List<string> OtherModelNameList { get; } = [];

    /// <summary>The parts that <see cref="State"/> has faded. Those that were see-through before aren't among them, and stay so.</summary>
    public List<string> FadedModelNameList { get; } = [];

    public static SelectionInformation For(InputSelectEvent choice) => new() { Origin = choice };

    public void SetMultiMode(bool isMulti) => MultiSelectFlag = isMulti;

    internal void ForgetOrigin() => Origin = null;

    public void SetState(SelectManagerState state)
    {
        State = state;
        DebugInfo();
    }

    [Offered]
    public void Clear()
    {
        SelectionModelNameList.Clear();
        SoloModelNameList.Clear();
        OtherModelNameList.Clear();
        FadedModelNameList.Clear();
        DebugInfo();
    }

    /// <summary>Whether all that the user chose is selected.</summary>
    public bool isContain(InputSelectEvent input) => SelectionModelNameList.ToHashSet().IsSupersetOf(input.ModelNameList);

    /// <summary>Whether just that is selected.</summary>
    public bool isEqual(InputSelectEvent input) => input.ModelNameList.Count == SelectionModelNameList.Count && isContain(input);

    /// <summary>Takes the selected parts and their groups out of a list.</summary>
    public void RemoveSelelctionModels(List<string> names)
    {
        var chosen = SelectionModelNameList.Concat(SoloModelNameList).ToHashSet();
        names.RemoveAll(chosen.Contains);
    }

    public void AddOthersModels(IEnumerable<string> names)
    {
        var known = OtherModelNameList.ToHashSet();
        OtherModelNameList.AddRange(names.Where(known.Add));
    }

    public void RemoveOthersModels(IEnumerable<string> names)
    {
        var removed = names.ToHashSet();
        OtherModelNameList.RemoveAll(removed.Contains);
    }

    internal void TakeFaded(IEnumerable<string> names)
    {
        FadedModelNameList.Clear();
        FadedModelNameList.AddRange(names);
    }

    /// <summary>Forgets the others, unless something was done to them.</summary>
    [Offered]
    public void ClearOtherModels()
    {
        if (State is not (SelectManagerState.AlwaysHideOthers or SelectManagerState.AlwaysTransparentOthers)) OtherModelNameList.Clear();
    }

    public string GetCurrentModelSelectState() => string.Join(',', SelectionModelNameList);

    public void DebugInfo() => osmer_log.osmer_write_log(
        $"Selection List{GetCurrentModelSelectState()}---- HideOther Count:{OtherModelNameList.Count}   State:{State}  MultiModel：{MultiSelectFlag}");
}
