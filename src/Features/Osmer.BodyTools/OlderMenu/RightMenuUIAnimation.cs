namespace Osmer.BodyTools;

/// <summary>One item of the menu: what its ring shows, and whether it and its plus and minus can be used.</summary>
public sealed class RightMenuUIAnimation(RightMenuData data)
{
    public RightMenuData RightMenuData_ => data;

    /// <summary>Minus and plus are open.</summary>
    public bool isShowAddBtn { get; private set; }

    public bool IsUsable { get; set; } = true;

    public (int Level, int Layers) Ring { get; set; }

    public bool CanRaise { get; private set; }

    public bool CanLower { get; private set; }

    public void ClickControllBtn() => isShowAddBtn = true;

    public void ConsoleBtn() => isShowAddBtn = false;

    public void ChangeBtnState() => Ring = (data.nowLayerNo, data.layerNO);

    public void ChangeChildrenBtnState()
    {
        ChangeBtnState();
        AllowSteps(data.nowLayerNo, data.layerNO);
    }

    [Offered]
    public void InitBtnChildren()
    {
        ChangeBtnState();
        AllowSteps(0, data.layerNO);
    }

    public void AllowSteps(int level, int highest) => (CanRaise, CanLower) = (level < highest, level > 0);

    /// <summary>Takes the numbers of the layers, "(1,2,3)".</summary>
    public void initLayerLevel(string level) => data.nowLayerDataList = CellText.Entries(level).ConvertAll(number => number.ToInt32());

    /// <summary>Shows the layers up to the one with this number; an unknown number changes nothing.</summary>
    public void initLayerNum(int num)
    {
        if (num == 0) data.nowLayerNo = 0;
        else if (data.nowLayerDataList.LastIndexOf(num) is var place and >= 0) data.nowLayerNo = place + 1;
        ChangeBtnState();
    }

    /// <summary>Takes a level, as far as the item has layers; no part is shown or hidden.</summary>
    public void SetLevel(int level)
    {
        data.nowLayerNo = Math.Clamp(level, 0, data.layerNO);
        ChangeChildrenBtnState();
    }
}
