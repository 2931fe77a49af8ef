namespace Osmer.Viewer.Relations;

/// <summary>Finds what the content database relates to a structure or a view.</summary>
public interface ResRelationDao
{
    /// <summary>The rows of all tabs of a structure or view, a group for each tab, in the order of the tabs.</summary>
    IReadOnlyList<IGrouping<string, RowMap>> QueryRelationBySmName(string smName);

    /// <summary>The same for one type of tab.</summary>
    IReadOnlyList<IGrouping<string, RowMap>> QueryRelationBySmName(string smName, string type);

    /// <summary>The sections of the mouth that a structure offers.</summary>
    List<RowMap> queryKqpmContent(string smName);
}
