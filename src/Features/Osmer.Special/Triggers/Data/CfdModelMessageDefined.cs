/*
 * Builds the tabs of a point in two database steps: res_relation gives the entry numbers for the
 * point, then res_web joined with res_classify gives their content and icons. getMenuList turns
 * each resulting row into a ModelMenu and lets ModelMessageDefined work out the content by type.
 */
using Osmer.Information;

namespace Osmer.Special;

/// <summary>Makes the tabs of a trigger point.</summary>
public sealed class CfdModelMessageDefined
{
    /// <summary>
    /// These names match the columns of the second query, so a change to one needs the same change
    /// to the other.
    /// </summary>
    private static readonly string[] Columns =
        ["rw_id", "title", "content", "icon_url", "res_fy_id", "type", "res_fy_name", "res_fy_icon_url", "select_icon_url", "sort"];

    public static CfdModelMessageDefined Instance { get; } = new();

    public List<RowMap> GetSimpleCfdSubmodel(string cfdId)
    {
        var database = DBUtils._DBInstance();
        // With several matching rows the last one is used; with none the point gets no tabs.
        if (database.ExecuteQuery($"select rw_ids from res_relation where sm_name = {cfdId}") is not [.., var last]) return [];
        // "12, 15" becomes "12" and "15", without the blank.
        var numbers = last["rw_ids"].Split(',', StringSplitOptions.TrimEntries);
        // The inner join leaves out an entry whose res_fy_id is missing from res_classify.
        var rows = database.ExecuteQuery($"""
            select web.rw_id, web.title, web.content, web.icon_url, web.res_fy_id, web.type, fy.res_fy_name, fy.res_fy_icon_url, fy.select_icon_url, fy.sort
            from res_web as web join res_classify as fy on fy.res_fy_id = web.res_fy_id where web.rw_id in {numbers}
            """);
        return [.. rows.Select(row => new RowMap(row, Columns))];
    }

    /// <param name="modelName">The point's number without its side.</param>
    public List<ModelMenu> getMenuList(string modelName) => GetSimpleCfdSubmodel(modelName).ConvertAll(row => new ModelMenu
    {
        rw_id = row.Text("rw_id"),
        type = row.Text("type"),
        res_fy_icon_url = row.Text("res_fy_icon_url"),
        select_icon_url = row.Text("select_icon_url"),
        res_fy_name = row.Text("res_fy_name"),
        res_fy_id = row.Text("res_fy_id"),
        content = ModelMessageDefined.GetInstance().GetContent(row.Text("type"), row, modelName),
    });
}
