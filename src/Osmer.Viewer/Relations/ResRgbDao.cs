namespace Osmer.Viewer.Relations;

/// <summary>Questions about the origins and insertions of muscles.</summary>
public interface ResRgbDao
{
    List<RowMap> QueryRgbByModName(string smName);
}
