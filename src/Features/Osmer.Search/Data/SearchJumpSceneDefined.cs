namespace Osmer.Search;

/// <summary>Tells in which view a result can be shown.</summary>
public static class SearchJumpSceneDefined
{
    /// <summary>"view,sphere" for the view of a group that holds an acupoint; empty when none does.</summary>
    public static string JumpAcuSceneJudgment(string nounNo, string qiu) => DBUtils._DBInstance().ExecuteQuery($"""
        select member.noun_no, point.qiu from acu_noun_submodel point join acu_group member on member.noun_no = point.no
        where point.qiu = {qiu} and member.group_no = {nounNo} and trim(member.noun_no) <> '' and trim(point.qiu) <> ''
        """).Select(row => $"{row["noun_no"]},{row["qiu"]}").LastOrDefault("");

    /// <summary>Whether a result names a part that the view lacks.</summary>
    [Offered]
    public static bool JumpModelSceneJudgment(string submodelList, string resNo)
    {
        var listed = Json.ParseObject(submodelList)?.Properties().Select(part => part.Name).ToList() ?? [];
        return resNo.Split(',').Any(name => !listed.Exists(name.Contains));
    }
}
