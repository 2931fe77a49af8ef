namespace Osmer.Information;

/// <summary>Says which kinds of tabs a panel leaves out.</summary>
public sealed class TabFilter
{
    /// <summary>Kinds of tabs that no panel shows.</summary>
    public static readonly List<string> FixRemoveMenuTypeList = [];

    private string[]? FilterMenuTypeList;
    private string[] RemoveMenuTypeList = [];

    /// <summary>Shows only these kinds of tabs.</summary>
    public void SetMenuFilter(string[] filterArray) => (FilterMenuTypeList, RemoveMenuTypeList) = ([.. filterArray], []);

    /// <summary>Shows all kinds of tabs but these.</summary>
    public void SetRemoveMenus(string[] RemoveArray) => (FilterMenuTypeList, RemoveMenuTypeList) = (null, [.. RemoveArray]);

    /// <summary>Whether tabs of this kind are left out.</summary>
    public bool IsFilter(string type) =>
        FilterMenuTypeList?.Contains(type) == false || RemoveMenuTypeList.Contains(type) || FixRemoveMenuTypeList.Contains(type);
}
