/*
 * Clones one block per list from a template in the area and gives it a row for each entry, with
 * the action that opens that entry. The panel calls Clear before it fills its tabs anew, then
 * hands each new block to a tab, which shows and hides it. ContentList keeps the blocks, so that
 * Clear can destroy them. Videos open through the host, animations through their own menu, and
 * landmarks through a text and a command to the scene.
 */
using Osmer.Ui;
using Osmer.Viewer.Relations;
using static Osmer.Core.ReactMessage;

namespace Osmer.Information;

/// <summary>Makes the lists of landmarks, videos and animations below the tabs of the panel outside of scenes.</summary>
/// <param name="area">Holds the lists and their template.</param>
/// <param name="fold">Folds the panel, once a landmark has its view.</param>
internal sealed class ContentBlocks(Entity area, Action fold)
{
    /// <summary>
    /// A landmark whose type has no entry here shows its text, but sends no command.
    /// </summary>
    private static readonly Dictionary<string, SceneReactMessage> LandmarkCommands = new()
    {
        [MenuType.BZ] = SceneReactMessage.chooseGXBZ,
        [MenuType.JG] = SceneReactMessage.chooseGXJG,
        [MenuType.XT] = SceneReactMessage.chooseGXXT,
    };

    private readonly Entity ButtonMenuContentBlueform = area.Find("ButtonMenuContent")!;
    private readonly List<Entity> ContentList = [];

    public void Clear()
    {
        foreach (var block in ContentList) block.DestroyNow();
        ContentList.Clear();
    }

    /// <summary>Nothing when no camera looks at any of them.</summary>
    public Entity? SetNBZJGXTContent(BZJGXTContent content) =>
        content.BZJGXTList?.FindAll(entry => !StringUtils.isNull(entry.camera_params)) is { Count: > 0 } entries
            ? MakeBlock(entries, entry => new(entry.sm_ch_name, entry.img_url), OpenLandmark)
            : null;

    /// <summary>
    /// A missing list gives a block without entries, not null as for landmarks.
    /// </summary>
    public Entity SetVideoListContent(VideoListContent content) => MakeBlock(
        content.vodeoList ?? [], video => new(video.title, video.icon_url, video.video_url), video => HostServices.PlayVideo(video.title, video.video_url));

    /// <summary>
    /// Rows exist only if animationList is not null, so the action can rely on it.
    /// </summary>
    public Entity SetAnimationContent(AnimationContent content) => MakeBlock(
        content.animationList ?? [], entry => new(entry.am_name, entry.am_icon_url, entry.am_no), entry => OpenAnimation(entry, content.animationList!));

    /// <summary>The panel isn't seen below the animation, and is there again afterwards.</summary>
    private static void OpenAnimation(Animation animation, List<Animation> all) =>
        AnimationMenuController.Instance.ShowAnimMessage(all, animation, Json.TextOf(ModelMessageController.Instance.message_data?["ModelName"]));

    private void OpenLandmark(BZJGXT entry)
    {
        // The query runs at once, and again when the language changes, because the controller
        // keeps the function. If it finds no row, the entry's own description serves.
        ModelMessageController.Instance.ShowSimpleMsg(() =>
            DBUtils._DBInstance().ExecuteQuery($"select description from veva_bzjg where id = {entry.id}") is [var row, ..] ? row["description"] : entry.description);
        // The fold is passed on as a callback, not called here.
        if (LandmarkCommands.TryGetValue(entry.type, out var command)) VexaMessageManager.Instance?.ReactToPcMessage(command, LandmarkRecord.Write(entry), fold);
    }

    private Entity MakeBlock<T>(List<T> entries, Func<T, ButtonMenuItemData> describe, Action<T> open)
    {
        var block = ButtonMenuContentBlueform.Clone(area);
        ContentList.Add(block);
        var template = block.Find("ButtonMenuItem")!;
        foreach (var entry in entries)
        {
            var row = template.Clone(block);
            // The template row stays in the block as it was; only its clones are switched on.
            row.SetActive(true);
            var button = row.AddComponent(new ButtonMenuItemUI
            {
                show_label = row.Find("title")!.Get<PanelText>(),
                this_image = row.FindDeep("Image")!.Get<PanelImage>(),
                play_image = row.FindDeep("Play")!.Get<PanelImage>(),
                ClickBtn = row.Get<PanelButton>(),
            });
            button.InitData(describe(entry), () => open(entry), video_play: entry is Video);
        }

        return block;
    }
}
