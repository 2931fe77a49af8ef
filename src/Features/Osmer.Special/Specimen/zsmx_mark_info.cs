namespace Osmer.Special;

/// <summary>A numbered mark on a specimen, or a group of them.</summary>
public sealed record zsmx_mark_info(
    string name, string ch_name, int sort, string en_name, string parent_name, string nounNo, string icon_url, string camera_params, string description)
{
    public List<zsmx_mark_info> children { get; set; } = [];
}
