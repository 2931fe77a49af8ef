using System.Numerics;

namespace Osmer.BodyTools;

/// <summary>Changes the levels of the menu's items for the user, the search and the web page, and keeps one item open at most.</summary>
public sealed class RightMenuUIcontroll(RightMenuControll rightMenuControll)
{
    private const string BodyPartMenu = "0";
    private const string MenuTag = "RightMenu";

    public static RightMenuUIcontroll instance => RightMenuControll.instance.RightMenuUIcontroll_;

    /// <summary>How many items are at level 0.</summary>
    public int layerIndex => rightMenuControll.Items.Count(item => item.RightMenuData_.nowLayerNo == 0);

    public bool AreAllLayersOff => layerIndex > 0 && layerIndex == rightMenuControll.Items.Count();

    /// <param name="num">The position.</param>
    /// <param name="layerNo">The id of the item there.</param>
    /// <param name="layerNum">The number of the outermost layer that is shown.</param>
    /// <param name="layerLevel">The numbers of all its layers.</param>
    public void InitRMUI(int num, int layerNo, string layerNum, string layerLevel)
    {
        if (rightMenuControll.Positions.ElementAtOrDefault(num) is not { } item) return;
        item.initLayerLevel(layerLevel);
        item.IsUsable = true;
        if (layerNo == RightMenuData.SkeletonId)
        {
            rightMenuControll.GugeViewChange_?.ChangeState(1, false);
            return;
        }
        item.initLayerNum(layerNum.ToInt32());
        item.ChangeChildrenBtnState();
    }

    public void InitRMUI(string num, bool isshow)
    {
        var position = num.ToInt32();
        if (rightMenuControll.Positions.ElementAtOrDefault(position) is not { } item) return;
        item.IsUsable = isshow;
        if (position != 1) item.SetLevel(0);
    }

    public void ClickAddBtn(RightMenuUIAnimation item) => StepByUser(item, item.CanRaise, 1);

    public void ClickReduceBtn(RightMenuUIAnimation item) => StepByUser(item, item.CanLower, -1);

    /// <summary>Opens an item, or closes the one that is open.</summary>
    public void ClickControllBtn(RightMenuUIAnimation item)
    {
        var wasOpen = item.isShowAddBtn;
        CloseALLRightMenuChildren();
        if (!wasOpen) item.ClickControllBtn();
    }

    public void CloseALLRightMenuChildren()
    {
        foreach (var item in rightMenuControll.Items) item.ConsoleBtn();
    }

    public void CancelRightMenuAnim(Vector3 mousePosition)
    {
        if (!rightMenuControll.Items.Any(item => item.isShowAddBtn) || Camera.Main(ViewerContext.Current.World) is not { } camera) return;
        if (PartPicker.Find(camera, mousePosition) is not { Tag: MenuTag }) CloseALLRightMenuChildren();
    }

    [Offered]
    public void DisabelALLButton() => SetAllUsable(false);

    [Offered]
    public void EnableAllButton() => SetAllUsable(true);

    /// <summary>Raises the rings so far that these parts are covered; no part is shown, and the skeleton stays as it is.</summary>
    public void RefreshRightMenuByModelNames(IEnumerable<string> names)
    {
        if (rightMenuControll.Positions.Count == 0 || SceneManagement.instance.LayerMenuState.Trim() is not ("" or BodyPartMenu)) return;
        foreach (var (id, layer) in PartLayers.Outermost(names.Select(name => ModelControll.instance?.GetModelNameNoPrefix(name) ?? name)))
        {
            if (id != RightMenuData.SkeletonId && rightMenuControll.Find(id) is { IsUsable: true, RightMenuData_: var data } item)
                item.SetLevel(Math.Max(data.nowLayerNo, data.nowLayerDataList.IndexOf(layer) + 1));
        }
    }

    /// <summary>Takes off the layers of which nothing is shown any more, and raises the rings to the others.</summary>
    public void FollowParts(IReadOnlyCollection<string> shown)
    {
        var names = shown.Select(name => ModelControll.instance?.GetModelNameNoPrefix(name) ?? name).ToHashSet();
        foreach (var item in rightMenuControll.Items.Where(item => item.IsUsable))
        {
            var data = item.RightMenuData_;
            var level = data.layerNO;
            while (level > 0 && !data.PartsAt(level - 1).Exists(names.Contains)) level--;
            if (IsSkeleton(item))
            {
                FollowBones(data, level > 0);
                continue;
            }

            while (data.nowLayerNo > level)
            {
                item.SetLevel(data.nowLayerNo - 1);
                rightMenuControll.ModelReduce(data);
            }

            item.SetLevel(level);
        }
    }

    /// <summary>The id of the menu with a name, or 0.</summary>
    public int GetPartSort(string part) => OsmerRightMenuDefined.GetInstance().GetMenuInfo(part)?.RmId ?? 0;

    public void SetModelLayer(string btnName, int layer) => StepTo(rightMenuControll.Find(GetPartSort(btnName)), layer);

    /// <summary>Steps the n-th item to a level, without a step for undo; the skeleton is the first where the view has it.</summary>
    public void SetModelLayer(int index, int layer) => StepTo(rightMenuControll.Positions.ElementAtOrDefault(index - 1), layer);

    /// <summary>The same, but the skeleton is an item like the others and keeps its display mode.</summary>
    [Offered]
    public void SetModelLayerNoGuge(int index, int layer)
    {
        if (rightMenuControll.Positions.ElementAtOrDefault(index - 1) is not { } item) return;
        StepThroughLayers(item, layer);
        if (IsSkeleton(item)) rightMenuControll.GugeViewChange_?.ChangeState(item.RightMenuData_.nowLayerNo, false);
    }

    public string GetRMState() => RightMenuState.Write(rightMenuControll);

    /// <summary>Sets rings and levels from a stored text and shows or hides nothing: a snapshot brings its parts back itself.</summary>
    public void ReciveRMState(string? listState, bool needLoadRightMenu, string noun, bool isNeedCompress) =>
        RightMenuState.Read(rightMenuControll, listState, needLoadRightMenu ? noun : null);

    /// <summary>Painted bones keep their paint.</summary>
    private void FollowBones(RightMenuData data, bool areShown)
    {
        if (areShown == data.nowLayerNo > 0) return;
        rightMenuControll.GugeViewChange_?.ChangeState(areShown ? 1 : 0, false);
        if (!areShown) rightMenuControll.ModelReduce(data);
    }

    private static bool IsSkeleton(RightMenuUIAnimation item) => item.RightMenuData_.iconIndex == RightMenuData.SkeletonId;

    private void SetAllUsable(bool isUsable)
    {
        foreach (var item in rightMenuControll.Items) item.IsUsable = isUsable;
    }

    private void StepByUser(RightMenuUIAnimation item, bool isPossible, int by)
    {
        if (!isPossible) return;
        RecordManager.instance?.SaveRecord();
        if (IsSkeleton(item)) rightMenuControll.GugeViewChange_?.change(by);
        else Step(item, by);
    }

    private void StepTo(RightMenuUIAnimation? item, int level)
    {
        if (item is null) return;
        if (IsSkeleton(item)) rightMenuControll.GugeViewChange_?.StepTo(level);
        else StepThroughLayers(item, level);
    }

    private void StepThroughLayers(RightMenuUIAnimation item, int level)
    {
        var data = item.RightMenuData_;
        level = Math.Clamp(level, 0, data.layerNO);
        while (data.nowLayerNo != level) Step(item, Math.Sign(level - data.nowLayerNo));
    }

    private void Step(RightMenuUIAnimation item, int by)
    {
        item.SetLevel(item.RightMenuData_.nowLayerNo + by);
        if (by > 0) rightMenuControll.ModelAdd(item.RightMenuData_);
        else rightMenuControll.ModelReduce(item.RightMenuData_);
        rightMenuControll.TellWhetherEmpty(by);
    }
}
