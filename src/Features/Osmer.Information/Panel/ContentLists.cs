/*
 * Fills one of three pooled lists with a button for each landmark, animation or video. The Set
 * methods go through Open, which switches to the list and page of that kind and empties the list,
 * then call Add per entry, and recolour the panel last so that the new buttons are included.
 * ModelContentList is the list opened last, and Add and ClearModelContentList act on that one
 * alone.
 */
using Osmer.Ui;

namespace Osmer.Information;

/// <summary>The lists under the tabs: landmarks, animations and videos.</summary>
public sealed class ContentLists(InformationPanel panel, RelatedScenes scenes)
{
    /// <summary>The list in which the contents of the open tab stand.</summary>
    private UiList ModelContentList = panel.Part<UiList>("ListContent");

    /// <summary>Breaks a long Chinese title in the middle; words are never cut, for they wrap by themselves.</summary>
    public static string TextChangeLine(string res, int lineCount)
    {
        // With a limit of 10, ten characters stay whole and eleven Chinese ones break after the
        // fifth, since 11 / 2 is 5.
        if (res.Length <= lineCount || !SideNames.HasChinese(res)) return res;
        var middle = res.Length / 2;
        return char.IsAsciiLetterOrDigit(res[middle - 1]) && char.IsAsciiLetterOrDigit(res[middle]) ? res : res.Insert(middle, "\n");
    }

    public void SetNBZJGXTContent(BZJGXTContent data)
    {
        Open("ListContent", ShowPanelCtrlType.show2);
        // Entries with the same sm_ch_name shrink to the first of them, and the click handlers
        // pass on this shortened list.
        List<BZJGXT> entries = [.. (data.BZJGXTList ?? []).DistinctBy(entry => entry.sm_ch_name)];
        foreach (var entry in entries)
            Add(TextChangeLine(entry.sm_ch_name, panel.IsHorizontal ? 10 : 6), entry.img_url, null, () => scenes.OpenLandmark(entry, entries));
        panel.Agent.ChangeColor();
    }

    public void SetAnimationContent(AnimationContent data)
    {
        Open("ListContent2", ShowPanelCtrlType.show4);
        foreach (var animation in data.animationList ?? [])
        {
            Add(
                animation.am_name, animation.am_icon_url, new ButtonMenuItemData(animation.am_name, animation.am_icon_url, animation.am_no),
                () => scenes.OpenAnimation(animation, data.animationList!));
        }
        panel.Agent.ChangeColor();
    }

    public void SetVideoListContent(VideoListContent data)
    {
        Open("ListContent3", ShowPanelCtrlType.show5);
        foreach (var video in data.vodeoList ?? [])
        {
            Add(
                TextChangeLine(video.title, panel.IsHorizontal ? 16 : 10), video.icon_url, new ButtonMenuItemData(video.title, video.icon_url, video.video_url),
                () => HostServices.PlayVideo(video.title, video.video_url));
        }
        panel.Agent.ChangeColor();
    }

    public void ClearModelContentList()
    {
        ModelContentList.ScrollToItem(0);
        ModelContentList.RemoveChildrenToPool();
    }

    private void Open(string name, ShowPanelCtrlType page)
    {
        // The field must change before the clearing below, which would otherwise empty the list
        // that was open before.
        ModelContentList = panel.Part<UiList>(name);
        panel.setPanelActiveCtrlType(page);
        ClearModelContentList();
    }

    private void Add(string title, string icon, ButtonMenuItemData? data, Action open)
    {
        var entry = (UiButton)ModelContentList.AddItemFromPool();
        (entry.Title, entry.Icon, entry.Name, entry.Data) = (title, icon, title, data);
        entry.Tag = GComponentUtil.GButtonKeyString;
        entry.Alpha = 1f;
        // A button from the pool can still have the handler of its last use, and a click would
        // then open both.
        entry.ClearListeners();
        entry.OnClick.Add(open);
    }
}
