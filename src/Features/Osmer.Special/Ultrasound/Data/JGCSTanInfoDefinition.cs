namespace Osmer.Special;

/// <summary>What is shown and said at a position; <c>default_name</c> names the probe that stands for it, <c>am_no</c> the view of its animation.</summary>
public sealed record JGCSTanInfoDefinition(
    int id, string name, string jg_tantou_no, string jg_descrip_img_url, string jg_description, string jg_shengxiangtu_img_url,
    string jg_shengxiangtu_description, string jg_location_video_url, string default_name, string am_no);
