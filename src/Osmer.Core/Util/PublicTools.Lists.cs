namespace Osmer.Core.Util;

public static partial class PublicTools
{
    /// <summary>Every text of the second list is in the first.</summary>
    public static bool ListStringContains(IEnumerable<string> all, IEnumerable<string> some) => !some.Except(all).Any();

    /// <summary>The same, and both are equally long.</summary>
    [Offered]
    public static bool ListStringEqual(IReadOnlyCollection<string> all, IReadOnlyCollection<string> some) => all.Count == some.Count && ListStringContains(all, some);

    [Offered]
    public static void ListStringRemove(ICollection<string> all, IEnumerable<string> some)
    {
        foreach (var text in some.ToArray()) all.Remove(text);
    }

    [Offered]
    public static string[] ReturnSplitArray(string? text, char separator) => string.IsNullOrEmpty(text) ? [] : text.Split(separator);

    /// <summary>The parts of a view's row, all of them shown.</summary>
    [Offered]
    public static string ListStringToSubModelList(IEnumerable<string> names) => "{" + string.Join(',', names.Select(name => name + ":-1")) + "}";

    [Offered]
    public static bool isExistKeycurrentModelData(IReadOnlyDictionary<string, int> states, string key) => states.ContainsKey(key);

    /// <summary>A part that is destroyed is absent.</summary>
    [Offered]
    public static bool isExistKeyinModelData<T>(IReadOnlyDictionary<string, T> parts, string key) where T : Component => !parts.GetValueOrDefault(key).IsGone();

    [Offered]
    public static int UndoRedoValue(bool canUndo, bool canRedo) => (canUndo ? 1 : 0) + (canRedo ? 2 : 0);

    public static bool GetUndoSelected(int state) => state is 1 or 3;

    public static bool GetRedoSelected(int state) => state is 2 or 3;
}
