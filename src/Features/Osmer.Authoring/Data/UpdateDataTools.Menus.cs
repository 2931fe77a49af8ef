/*
 * Empties veva_RightMenuData and fills it again from the Chinese tables, one row for each menu and
 * layer, in both databases. Three queries gather the layers, the additional names and the sets of
 * each part, and the loop joins them. All of it runs in one transaction, so a failure leaves the
 * old menus in place.
 */
namespace Osmer.Authoring;

/// <summary>Makes the layers of the menus anew from the parts.</summary>
public static partial class UpdateDataTools
{
    private const int DeepestLayer = 5;

    public static void UpdateVevaRightMenuDataTable() => Together(() =>
    {
        NounUpdateExecuteQuery(database => $"delete from {database}.veva_RightMenuData");
        var layers = ExecuteQuery($"""
            select rm_id, right_menu_name, layer, group_concat(sm_name) as names from veva_submodel
            where sm_name not like '%KWTM%' and rm_id != '' and layer != '' and layer != 0 and layer <= {DeepestLayer} group by right_menu_name, layer
            """);
        // Names to add to the layers found above; a group with no such layer is not used, and a
        // layer with no group gets an empty sequence.
        var further = ExecuteQuery($"""
            select rm_name, layer, group_concat(sm_name) as names from repeat_submodel group by rm_name, layer
            union all
            select right_menu_name, layer, group_concat('Am_' || sm_name) from veva_submodel
            where right_menu_name in ('骨骼', '肌肉', '骨连结') and layer != '' group by right_menu_name, layer
            """).ToLookup(group => (group["rm_name"], group.Number("layer")), group => group["names"]);
        var sets = ExecuteQuery($"select model_name, blueform_name from veva_blueform").ToLookup(row => row["model_name"], row => row["blueform_name"]);
        // Ordered as numbers, so that 2 comes before 10.
        foreach (var layer in layers.OrderBy(layer => layer.Number("rm_id")))
        {
            var (menu, number) = (layer["right_menu_name"], layer.Number("layer"));
            // With A,B in the layer and Am_A,Am_B in further, the row gets A,B,Am_A,Am_B.
            var names = string.Join(',', further[(menu, number)].Prepend(layer["names"]));
            // Without its sets a layer's parts would never be loaded.
            var needed = string.Join(',', layer["names"].Split(',').SelectMany(name => sets[name]).Distinct());
            NounUpdateExecuteQuery(database =>
                $"insert into {database}.veva_RightMenuData (rm_id, layer_no, model_list, rm_name, blueform_list) values ({layer["rm_id"]}, {number}, {names}, {menu}, {needed})");
        }
    });
}
