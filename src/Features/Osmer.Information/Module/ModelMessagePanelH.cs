/*
 * Adapts the shared panel to landscape by overriding how tabs are picked and made. The base class
 * sets the names first and then calls AddTabs, which either filters the menus and passes them one
 * by one to AddTab, or puts names and first text into one plain message.
 */
using Osmer.Information;
using Osmer.Ui;
using Osmer.Viewer.Relations;

namespace Osmer.Module;

/// <summary>The landscape form: it filters its tabs, has more kinds of them, and reads the names aloud.</summary>
public sealed class ModelMessagePanelH : ModelMessagePanel
{
    private static string ModelName => Json.TextOf(Controller.message_data?["ModelName"]);

    protected override void BaseAwake()
    {
        base.BaseAwake();
        var voice = Entity.FindDeep("voice")!;
        voice.Get<PanelButton>()!.OnClick.Set(ReadAloud);
        voice.SetActive(HostServices.CanReadAloud);
    }

    protected override void AddTabs(List<ModelMenu> menus)
    {
        // A menu without a type is filtered as "". In simple mode no tabs are made, and nothing is
        // added unless the first menu holds a text.
        if (!Controller.ShowSimpleText) base.AddTabs(menus.FindAll(menu => !Controller.Filter.IsFilter(menu.type ?? "")));
        else if (menus is [{ content: TextContent first }, ..]) SetMessage($"{Chinese.Text}\r\n{English.Text}\r\n{first.text.Trim()}");
    }

    protected override void AddTab(ModelMenu menu)
    {
        var name = ModelName;
        switch (menu.content)
        {
            case BZJGXTContent landmarks:
                // Without a block there is no tab, while the base class would add an empty one.
                if (Blocks.SetNBZJGXTContent(landmarks) is { } block) Tabs.Add(menu, block);
                break;
            case VideoListContent videos:
                Tabs.Add(menu, Blocks.SetVideoListContent(videos));
                break;
            // A left structure borrows the animations of its right twin: "X_L" looks up "X_R". If
            // there are none, the tab stays without a block.
            case AnimationContent when name.Contains("_L"):
                var twin = ModelMessageDefined.GetInstance().getMenuWithType(name.Replace("_L", "_R"), MenuType.animation);
                Tabs.Add(menu, twin?.content is AnimationContent animations ? Blocks.SetAnimationContent(animations) : null);
                break;
            case OralPouMianContent sections:
                Tabs.AddAction(menu, () => Controller.ShowSections(sections));
                break;
            default:
                base.AddTab(menu);
                break;
        }
    }

    /// <summary>The viewer has no voice of its own; the host lends it one.</summary>
    private void ReadAloud()
    {
        if (Chinese.Text.Length == 0 || EnglishName.Length == 0) return;
        // EnglishName is read, not the English line, which can hold a Chinese name. "X_L" is
        // spoken as "X Left".
        HostServices.PlayAudio(Chinese.Text.Replace("_左", ",左").Replace("_右", ",右"), EnglishName.Replace("_L", " Left").Replace("_R", " Right"), "");
    }
}
