namespace Osmer.Core.Data;

/// <summary>A place where a nerve gets trapped, with its signs.</summary>
public sealed record veva_kaya_info
{
    [PrimaryKey]
    public string id { get; set; } = "";

    public string nevel_no { get; set; } = "";
    public string kay_ch_name { get; set; } = "";
    public string kaya_no { get; set; } = "";
    public string zhengzhuang { get; set; } = "";
    public string yinxiangbuwei_no { get; set; } = "";
    public string kayawu { get; set; } = "";
    public string camera_params { get; set; } = "";
}
