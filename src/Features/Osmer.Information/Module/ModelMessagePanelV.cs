using Osmer.Information;
using Osmer.Ui;
using Osmer.Viewer.Relations;

namespace Osmer.Module;

/// <summary>The portrait form: a sheet that knows no filter of tabs, and of the lists of videos only the general one.</summary>
public sealed class ModelMessagePanelV : ModelMessagePanel
{
    /// <summary>Above the body there is no room for a title, so the sheet itself tells what shares a vessel or nerve.</summary>
    protected override void AddTab(ModelMenu menu) => base.AddTab(menu.content is not XGSJContent supply ? menu : new()
    {
        type = MenuType.text,
        res_fy_name = menu.res_fy_name,
        res_fy_icon_url = menu.res_fy_icon_url,
        select_icon_url = menu.select_icon_url,
        content = new TextContent { text = supply.title },
    });

    protected override void OnShown(string modelName)
    {
        if (!ModelControll.AllParts.TryGetValue(modelName, out var part) || !part.isActive) return;
        PanelRect.Of(Entity).LayoutNow();
        RoomFit.KeepInSight(part.Entity);
    }
}
