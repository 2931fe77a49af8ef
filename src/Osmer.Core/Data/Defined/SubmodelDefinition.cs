using Newtonsoft.Json.Linq;

namespace Osmer.Core.Data;

/// <summary>A part of the body as everyone looks it up by its model name.</summary>
public class SubmodelDefinition
{
    public string sm_name = "";
    public string sm_ch_name = "";
    public string sm_en_name = "";
    public string sm_description = "";
    public string right_menu_name = "";
    public int layer;
    public string partion_name = "";
    public int rm_id;

    /// <summary>Where the part's node stands in its set, in the authoring frame.</summary>
    public string position = "";

    /// <summary>The part to show instead when this one shall stand alone; often empty.</summary>
    public string parent = "";

    public string layer_parent_name = "";
    public string support_solo = "";
    public string label = "";
    public string update_time = "";

    /// <summary>The leaf of the layer tree that shows this part; the tree sets it.</summary>
    public object? LayerInfo;

    public SubmodelDefinition()
    {
    }

    /// <summary>Reads a change row's values; what is missing stays empty.</summary>
    public SubmodelDefinition(JObject data)
    {
        sm_name = ChangeRowJson.Text(data, "sm_name");
        sm_ch_name = ChangeRowJson.Text(data, "sm_ch_name");
        sm_en_name = ChangeRowJson.Text(data, "sm_en_name");
        sm_description = ChangeRowJson.Text(data, "sm_description");
        right_menu_name = ChangeRowJson.Text(data, "right_menu_name");
        layer = ChangeRowJson.Number(data, "layer");
        partion_name = ChangeRowJson.Text(data, "partion_name");
        rm_id = ChangeRowJson.Number(data, "rm_id");
        position = ChangeRowJson.Text(data, "position");
        parent = ChangeRowJson.Text(data, "parent");
        support_solo = ChangeRowJson.Text(data, "support_solo");
        label = ChangeRowJson.Text(data, "label");
        update_time = ChangeRowJson.Text(data, "update_time");
    }
}
