namespace Osmer.Core.Data;

/// <summary>A part as the authoring tools read and write it; the viewer itself uses SubmodelDefinition.</summary>
public sealed record veva_submodel
{
    [PrimaryKey]
    public string sm_name { get; set; } = "";

    public string sm_ch_name { get; set; } = "";
    public string sm_en_name { get; set; } = "";
    public string sm_description { get; set; } = "";
    public string right_menu_name { get; set; } = "";
    public int layer { get; set; }
    public string partion_name { get; set; } = "";
    public string rm_id { get; set; } = "";
    public string position { get; set; } = "";
    public string is_delete { get; set; } = "";
}
