namespace Osmer.Information;

/// <summary>What the button of a tab shows, and the tab that it stands for.</summary>
public sealed class MenuItemData
{
    public string? res_fy_name;
    public string? res_fy_icon_url;
    public string? select_icon_url;
    public string? type;

    /// <summary>Whatever the maker of the button wants to find again.</summary>
    public object? addData;

    public ModelMenu? data;

    public MenuItemData(ModelMenu menu)
    {
        (res_fy_name, res_fy_icon_url, select_icon_url, type) = (menu.res_fy_name, menu.res_fy_icon_url, menu.select_icon_url, menu.type);
        data = menu;
    }

    public MenuItemData(RowMap row)
    {
        res_fy_name = row.PlainText(nameof(res_fy_name));
        res_fy_icon_url = row.PlainText(nameof(res_fy_icon_url));
        select_icon_url = row.PlainText(nameof(select_icon_url));
        type = row.PlainText(nameof(type));
    }
}
