namespace Osmer.Core.Data;

/// <summary>Questions about the landmarks, structures and form parts of bones.</summary>
public interface ResBzjgDao
{
    /// <summary>What lies on a structure and its sister parts: "BZ" landmarks, "JG" structures or "XT" form parts.</summary>
    List<RowMap> QueryBzjgBySmNameAndType(string smName, string type);

    /// <summary>All rows of a landmark, found by one of its boxes or else by its colour code; nothing when neither is given.</summary>
    List<VevaBzjg>? queryVevaBzjg(string? pzk, string? smName, string? rgb, string splitType);

    /// <summary>All rows of the landmark that a box picks; nothing without a name.</summary>
    List<VevaBzjg>? queryVevaBzjgsByPzk(string? pzk, string splitType);

    /// <summary>What the bones wear in a kind of view.</summary>
    List<ModelMatRelation> GetRelationsByType(string type);

    /// <summary>The origin or insertion of a box or colour code; all its fields are empty when there is none.</summary>
    VevaRgb queryVevaRgb(string pzkOrRgb, string splitType);

    /// <summary>The boxes on a structure, or on several whose names are parted by commas; parted by commas too.</summary>
    string querypzkBySmName(string smName, string type, bool isMuilt);

    /// <summary>The materials that the split images of these structures' boxes name.</summary>
    List<ModelRelationMat> queryReplaceModelMatList(IEnumerable<string> smNames, string type);

    /// <summary>The materials that these structures wear among landmarks of a type.</summary>
    List<ModelRelationMat> queryReplaceModelMatsBysmNames(IEnumerable<string> smNames, string type);
}
