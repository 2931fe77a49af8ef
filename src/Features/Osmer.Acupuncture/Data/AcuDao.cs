namespace Osmer.Acupuncture;

/// <summary>Finds acupoints and meridians in the content database.</summary>
public interface AcuDao
{
    /// <summary>The points of one meridian or region.</summary>
    List<RowMap> GetAllAcuWithJlNo(string jlNo);

    /// <summary>The meridians or regions of a view.</summary>
    List<RowMap> GetAllJlList(string jlNo);

    /// <summary>The points whose name holds a text, within some meridians: "'A','B'".</summary>
    List<RowMap> QueryAllAcuWithStr(string jlNos, string str);

    /// <summary>The meridian and the sphere of the point that has this name.</summary>
    RowMap? getSearchAcuData(string acuName, string nonoNo);

    /// <summary>The points of a view whose name holds a text, by meridian.</summary>
    List<AcuDaoImpl.AcuGroup> searchAcu(string key, string currJM);

    /// <summary>The same by the names that aren't shown: those of the other language, and pinyin.</summary>
    List<AcuDaoImpl.AcuGroup> SearchOtherNames(string key, string currJM);

    /// <summary>The meridian of a view that a needle belongs to.</summary>
    acu_parent? SearchAcuParent(string zhenName, string nounNo);
}
