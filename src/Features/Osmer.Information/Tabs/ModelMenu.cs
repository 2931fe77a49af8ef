using Osmer.Viewer.Relations;

namespace Osmer.Information;

/// <summary>One tab of the information panel.</summary>
public sealed class ModelMenu
{
    public string? rw_id;

    /// <summary>One of <see cref="MenuType"/>.</summary>
    public string? type;

    public Content? content;
    public string? res_fy_icon_url;
    public string? select_icon_url;

    /// <summary>The tab's title.</summary>
    public string? res_fy_name;

    public string? res_fy_id;
}
