namespace Osmer.Viewer.Relations;

/// <summary>Questions about the origins and insertions of muscles.</summary>
public interface ResRgbDao
{
    List<RowMap> QueryRgbByModName(string smName);

    /// <summary>The parts that are shown along with any of these, after a comma; the comma alone when there are none.</summary>
    string getRelatedModelNames(IReadOnlyCollection<string> smNameList);

    /// <summary>The parts that are shown along with this one, each after a comma.</summary>
    string getRelatedModelNames(string smName);
}
