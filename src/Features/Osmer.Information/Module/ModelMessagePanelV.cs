using Osmer.Information;
using Osmer.Ui;
using Osmer.Viewer.Relations;

namespace Osmer.Module;

/// <summary>The portrait form: a sheet with the operations on what is selected. It knows no filter of tabs, and of the lists of videos only the general one.</summary>
public sealed class ModelMessagePanelV : ModelMessagePanel
{
    private Entity operations = null!;

    protected override void BaseAwake()
    {
        base.BaseAwake();
        operations = Entity.FindDeep("HideFade")!;
        if (UIFunction.instance is { } toolbar) new HideFadeController(operations, toolbar).FollowView();
    }

    protected override void OnLateUpdate()
    {
        base.OnLateUpdate();
        // Modules with an interface of their own have no use for them.
        operations.SetActive(UIFunction.instance is { canvas_main.ActiveSelf: true });
    }

    /// <summary>The list stands in the sheet itself, in place of names and tabs.</summary>
    protected override void MakeRoomForSeveral(Entity structure, bool isOn)
    {
        if (isOn)
        {
            structure.SetActive(true);
            Tabs.SetMenuItemList(-1);
            Tabs.SetShown(false);
        }

        foreach (var part in new[] { "Panel", "Line" }) structure.Find(part)!.SetActive(!isOn);
    }

    /// <summary>Above the body there is no room for a title, so the sheet itself tells what shares a vessel or nerve.</summary>
    protected override void AddTab(ModelMenu menu)
    {
        if (menu.content is OralPouMianContent sections) Tabs.AddAction(menu, () => Controller.ShowSections(sections));
        else base.AddTab(menu.content is XGSJContent supply ? Told(menu, supply.title) : menu);
    }

    private static ModelMenu Told(ModelMenu menu, string text) => new()
    {
        type = MenuType.text,
        res_fy_name = menu.res_fy_name,
        res_fy_icon_url = menu.res_fy_icon_url,
        select_icon_url = menu.select_icon_url,
        content = new TextContent { text = text },
    };

    protected override void OnShown(string modelName)
    {
        if (!ModelControll.AllParts.TryGetValue(modelName, out var part) || !part.isActive) return;
        PanelRect.Of(Entity).LayoutNow();
        RoomFit.KeepInSight(part.Entity);
    }
}
