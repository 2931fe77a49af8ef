namespace Osmer.Core.Data;

/// <summary>One layer of a right menu with its parts.</summary>
public sealed record veva_RightMenuData
{
    [PrimaryKey]
    public int id { get; set; }

    public int rm_id { get; set; }
    public int layer_no { get; set; }
    public string model_list { get; set; } = "";
    public string rm_name { get; set; } = "";
}
