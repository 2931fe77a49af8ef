using System.Globalization;
using Osmer.Viewer.Models;

namespace Osmer.Viewer.Scene;

/// <summary>Reads, writes and changes state lists: names with their states, such as "a:-1,b:0".</summary>
public sealed class StateLists(AnatomyModelView view)
{
    internal const int Lit = (int)ModelOperatorValue.HighLight;
    internal const int Shown = (int)ModelOperatorValue.Display;
    internal const int Hidden = (int)ModelOperatorValue.Hide;
    internal const int Faded = (int)ModelOperatorValue.Transparet;
    private const int FadedOutOfReach = (int)ModelOperatorValue.CannotClickTransparent, HiddenOutOfReach = (int)ModelOperatorValue.CannotClickHide;

    internal static bool IsFaded(int state) => state is Faded or FadedOutOfReach;

    internal static bool IsHidden(int state) => state is Hidden or HiddenOutOfReach;

    /// <summary>The state list of all parts that aren't hidden. Those that are still loading count as they will come.</summary>
    public string GetSubmodelListByModelView() => Write(
    [
        .. view.CurrentModelData.Where(part => part.Value.current_state_index != Hidden).Select(part => (part.Key, PartStates.IndexOf(part.Value))),
        .. view.AwaitedNames.Where(view.IsShown).Select(name => (name, view.StateToCome(name))),
    ]);

    /// <summary>The state list of some parts.</summary>
    public string GetModelNameStateFromList(List<string> modelNames) =>
        Write(modelNames.Where(view.CurrentModelData.ContainsKey).Select(name => (name, PartStates.IndexOf(view.CurrentModelData[name]))));

    public List<string> GetModelListFromStateList(string stateList) =>
        [.. stateList.Split(',', StringSplitOptions.RemoveEmptyEntries).Select(item => item.Split(':')[0])];

    /// <summary>Brings parts into the states of a list, up to the first item without a state.</summary>
    public void DisplayModelNameStateList(string stateList)
    {
        using var changes = PartBatch.Begin();
        foreach (var (name, state, _) in Items(stateList))
            if (int.TryParse(state, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var index)) view.ApplyModel(name, index);
    }

    /// <summary>Changes all states of a list; a change that a list can't take leaves nothing of it.</summary>
    public string ChangeModelNameStateList(string stateList, ModelOperatorValue value)
    {
        var changed = new List<string>();
        foreach (var (name, text, item) in Items(stateList))
        {
            if (!Enum.TryParse<ModelOperatorValue>(text, out var state)) continue;
            var result = value switch
            {
                ModelOperatorValue.Hide => $"{name}:{Hidden}",
                ModelOperatorValue.HighLight => $"{name}:{Lit}",
                ModelOperatorValue.Transparet => state == ModelOperatorValue.Hide ? item : $"{name}:{Faded}",
                ModelOperatorValue.Display => state == ModelOperatorValue.Hide ? $"{name}:{Shown}" : item,
                ModelOperatorValue.NoHighLight => state == ModelOperatorValue.HighLight ? $"{name}:{Shown}" : item,
                ModelOperatorValue.NoTransparet => state == ModelOperatorValue.Transparet ? $"{name}:{Shown}" : item,
                _ => null,
            };
            if (result is not null) changed.Add(result);
        }

        return string.Join(',', changed);
    }

    /// <summary>The list without a part, and without blank items.</summary>
    public string RemoveModelNameStateList(string stateList, string modelName) =>
        string.Join(',', Items(stateList, StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries)
            .Where(entry => entry.Name != modelName)
            .Select(entry => entry.Item));

    /// <summary>The items that have a name and a number; others are passed over.</summary>
    internal static IEnumerable<(string Name, int State)> Read(string stateList)
    {
        foreach (var item in stateList.Split(','))
        {
            if (item.Split(':') is [var name, var text] && int.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var state))
                yield return (name, state);
        }
    }

    private static string Write(IEnumerable<(string Name, int State)> parts) => string.Join(',', parts.Select(part => new ModelStateClass(part.Name, part.State).FormStateString()));

    /// <summary>The items of a state list up to the first that has no state.</summary>
    private static IEnumerable<(string Name, string State, string Item)> Items(string stateList, StringSplitOptions options = StringSplitOptions.None) =>
        stateList.Split(',', options)
            .Select(item => (Pieces: item.Split(':'), Item: item))
            .TakeWhile(entry => entry.Pieces.Length > 1)
            .Select(entry => (entry.Pieces[0], entry.Pieces[1], entry.Item));
}
