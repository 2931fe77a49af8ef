/*
 * Holds one acupoint group as plain texts, keyed by id, which is a text here and not a number;
 * unset properties are empty, not null.
 */
namespace Osmer.Core.Data;

/// <summary>A group of acupoints in the acupoint menus.</summary>
public sealed record acu_group
{
    [PrimaryKey]
    public string id { get; set; } = "";

    public string group_no { get; set; } = "";
    public string group_name { get; set; } = "";
    public string noun_no { get; set; } = "";
    public string noun_name { get; set; } = "";
    public string label_a { get; set; } = "";
    public string neibuxunxun { get; set; } = "";
    public string yincangzhedang { get; set; } = "";
}
