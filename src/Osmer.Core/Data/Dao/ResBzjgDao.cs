namespace Osmer.Core.Data;

/// <summary>Questions about the landmarks, structures and form parts of bones.</summary>
public interface ResBzjgDao
{
    /// <summary>What lies on a structure and its sister parts: "BZ" landmarks, "JG" structures or "XT" form parts.</summary>
    List<RowMap> QueryBzjgBySmNameAndType(string smName, string type);
}
