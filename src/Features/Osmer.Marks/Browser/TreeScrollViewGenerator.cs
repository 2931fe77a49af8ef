/*
 * Fills a given component with the groups of the browser's tab in front. InitData loads the videos
 * and ShowTreeList draws, but the rows come from animList; within this class the videos only
 * decide whether drawing happens.
 */
using Osmer.Information;
using Osmer.Ui;

namespace Osmer.Marks;

/// <summary>Shows the browser's present tab in a list outside the browser, once a list of videos has loaded.</summary>
public sealed class TreeScrollViewGenerator(UiComponent TreeScrollView)
{
    private const string OnlyView = "JP0001";

    public IReadOnlyList<VideoMenuData> MenuDatas { get; private set; } = [];

    [Offered]
    public void InitData(string treeListUrl)
    {
        // Once a list with entries is there, later addresses are ignored and only the rows are
        // drawn anew.
        if (MenuDatas.Count > 0) ShowTreeList();
        else Tick.StartTasklingInvoke(HttpHelper.IELoadJsonByHttp<VideoMenuData>(treeListUrl, OnDataLoadComplete));
    }

    public void ShowTreeList()
    {
        TreeScrollView.RemoveChildren(dispose: true);
        foreach (var (place, group) in RightMainController.Instance.animList.Index()) _ = new AnatomyItem(TreeScrollView, group, place == 0);
    }

    [Offered]
    public void OnClickVideo(string? url)
    {
        if (!string.IsNullOrEmpty(url)) HostServices.PlayVideo("", url);
    }

    [Offered]
    public void ChangeView() => ViewSwitch.Current.changeSubmodel(OnlyView);

    private void OnDataLoadComplete(List<VideoMenuData> videos)
    {
        MenuDatas = videos;
        // The component may be gone when the answer comes. An empty list draws nothing, and the
        // next InitData asks again.
        if (videos.Count > 0 && !TreeScrollView.IsDisposed) ShowTreeList();
    }
}
