namespace Osmer.BodyTools;

/// <summary>Builds the menu of body parts for a view without a scene, and shows and hides the parts of its layers.</summary>
public sealed class RightMenuControll
{
    /// <summary>The ids from 1 to this one are those of the oldest stored form.</summary>
    public const int KnownIds = 12;

    public RightMenuControll() => RightMenuUIcontroll_ = new RightMenuUIcontroll(this);

    /// <summary>The items were made or dropped.</summary>
    public event Action? Rebuilt;

    public static RightMenuControll instance => ViewerContext.Current.Shared<RightMenuControll>();

    public RightMenuUIcontroll RightMenuUIcontroll_ { get; }

    /// <summary>The item at each position; none where the view's row has no id above 0.</summary>
    public IReadOnlyList<RightMenuUIAnimation?> Positions { get; private set; } = [];

    public IEnumerable<RightMenuUIAnimation> Items => Positions.OfType<RightMenuUIAnimation>();

    /// <summary>The known ids that this menu lacks, ascending.</summary>
    public IEnumerable<int> diffBodyRightMenuLayer => Enumerable.Range(1, KnownIds).Where(id => Find(id) is null);

    public GugeViewChange? GugeViewChange_ { get; private set; }

    public RightMenuUIAnimation? Find(int id) => Items.FirstOrDefault(item => item.RightMenuData_.iconIndex == id);

    public void InitNewRightMenu(string nounNo)
    {
        ClearRightMenu();
        if (RightMenuRmListDefined.GetInstance().GetRmList(nounNo) is not { } lists || string.IsNullOrWhiteSpace(lists.rmList)) return;
        var groups = lists.rmLayerList.Split(':');
        Positions = [.. lists.rmList.Split(',').Select((id, position) => MakeItem(id.ToInt32(), groups.ElementAtOrDefault(position) ?? ""))];
        if (Find(RightMenuData.SkeletonId) is { } skeleton) GugeViewChange_ = new GugeViewChange(this, skeleton);
        InitRightMenu();
        Rebuilt?.Invoke();
    }

    public void ClearRightMenu()
    {
        GugeViewChange_?.DropWaitingSteps();
        (Positions, GugeViewChange_) = ([], null);
        Rebuilt?.Invoke();
    }

    /// <summary>Gives each item its layers and its level from the row of the current view.</summary>
    public void InitRightMenu()
    {
        if (PublicData.instance?.vevaNoun is not { } view) return;
        if (string.IsNullOrWhiteSpace(view.rm_list))
        {
            EngineLog.Error("no found rm_list in " + view.nounNo);
            return;
        }

        if (view.layer_list.Length == 0) return;
        var (ids, levels, groups) = (view.rm_list.ToIntArray(',')!, view.layer_list.Split(','), view.rm_layerlist_list.Split(':'));
        foreach (var (position, item) in Positions.Index())
        {
            if (item is null) continue;
            var k = Array.IndexOf(ids, item.RightMenuData_.iconIndex);
            if (k < 0) RightMenuUIcontroll_.InitRMUI(CellText.Of(position), false);
            else RightMenuUIcontroll_.InitRMUI(position, ids[k], levels.ElementAtOrDefault(k) ?? "", groups.ElementAtOrDefault(k) ?? "");
        }
        RightMenuUIcontroll_.CloseALLRightMenuChildren();
    }

    /// <summary>Shows the layer that was just reached, after loading what it needs.</summary>
    public void ModelAdd(RightMenuData data)
    {
        if (ModelControll.instance is not { } registry) return;
        var (place, built) = (data.nowLayerNo - 1, Positions);
        registry.AddBlueformsAddModels(data.PartsAt(place), PublicData.instance?.vevaNoun?.secondLoad.Split(':', ',') ?? [], (names, show) =>
        {
            // While the parts were loading, the layer may have been taken off again, or the view left.
            if (built == Positions && data.nowLayerNo > place) registry.ChangeModelShowStateByName(names, show);
        });
    }

    /// <summary>Hides the layer that was just left.</summary>
    public void ModelReduce(RightMenuData data)
    {
        ModelControll.instance?.ChangeModelShowStateByName(data.PartsAt(data.nowLayerNo), false);
        ModelControll.instance?.CheckorphanListState();
    }

    /// <summary>Tells by a picture when the last layer has gone and no selected part was left behind; a step up takes the picture away.</summary>
    internal void TellWhetherEmpty(int step)
    {
        var ui = ViewerContext.Current.Neighbours.Ui;
        if (step > 0) ui.ShowNoModelImage(false);
        else if (Items.All(item => item.RightMenuData_.nowLayerNo == 0) && ModelControll.instance is { orphanList.Count: 0 }) ui.ShowNoModelImage(true);
    }

    private static RightMenuUIAnimation? MakeItem(int id, string group) =>
        id > 0 ? new(new RightMenuData(id, group, OsmerRightMenuDataDefined.GetInstance().GetRightMenuListByRmid(id))) : null;
}
