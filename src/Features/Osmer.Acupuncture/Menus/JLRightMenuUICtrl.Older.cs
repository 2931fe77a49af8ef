namespace Osmer.Acupuncture;

/// <summary>In a view without a scene the entry keeps its own state, and drives <see cref="KWTMCtrl"/>.</summary>
public sealed partial class JLRightMenuUICtrl
{
    /// <summary>Its place in the menu.</summary>
    public int num { get; init; }

    public string neibuxunxingData { get; init; } = "";

    /// <summary>The parts that cover the line.</summary>
    public string yincangzhedang { get; init; } = "";

    public bool isAdd { get; private set; }

    public bool isSelect { get; private set; }

    private static KWTMCtrl Module => KWTMCtrl.instance;

    /// <summary>Shows and selects the line; a selected one goes away.</summary>
    public void ClickControllBtn()
    {
        if (currentState == JLState.Blue)
        {
            SetBlack();
            return;
        }
        SetButtonColor(JLState.Blue);
        Module.ShowJL(num, lineNum);
        Module.ShowSelectJL(num, lineNum);
        Module.oldSelectJm = this;
        OfferCovering();
    }

    public void clickAddBtn()
    {
        if (isSelect) clickSelectBtn();
        isAdd = !isAdd;
        if (isAdd) Module.ShowJL(num, lineNum);
        else Module.CancelJL(num, lineNum);
        ShowLook(isAdd, false);
    }

    public void clickSelectBtn()
    {
        if (!isAdd) clickAddBtn();
        isSelect = !isSelect;
        if (isSelect) Module.ShowSelectJL(num, lineNum);
        else Module.CancelSelectJL(num, lineNum);
        ShowLook(true, isSelect);
    }

    /// <param name="isCtrlZheDangYinCang">What covers the line comes back too; for a point of the line it stays away.</param>
    public void ChangeHalfBlue(bool isCtrlZheDangYinCang)
    {
        Release(JLState.HalfBlue);
        if (isCtrlZheDangYinCang) Module.ReleaseCovering();
    }

    public void SetBlack()
    {
        Release(JLState.Black);
        (isAdd, isSelect) = (false, false);
        Module.CancelJL(num, lineNum);
        Module.ReleaseCovering();
    }

    public void SetHalfBlue()
    {
        Module.ShowJL(num, lineNum);
        ChangeHalfBlue(true);
    }

    public void HideZheDangYinCang() => ModelControll.instance?.ApplyOnModels(NameLists.Split(yincangzhedang), part => part.BecomeHide());

    public void ShowZheDangYinCang() => ModelControll.instance?.ApplyOnModels(NameLists.Split(yincangzhedang), part => part.BecomeDisplay());

    /// <summary>Shows the line, and leaves no entry that could hide it.</summary>
    internal void ShowForGood()
    {
        clickAddBtn();
        button.Visible = false;
    }

    private void Release(JLState state)
    {
        if (currentState == JLState.Blue) Module.CancelSelectJL(num, lineNum);
        SetButtonColor(state);
        if (Module.oldSelectJm == this) Module.oldSelectJm = null;
    }

    private void OfferCovering()
    {
        Module.ReleaseCovering();
        if (string.IsNullOrWhiteSpace(yincangzhedang)) return;
        Module.HideZheDangYinCangActions += HideZheDangYinCang;
        Module.ShowZheDangYinCangActions += ShowZheDangYinCang;
        Module.KWTMUI!.zheDangYinCang.Visible = true;
    }
}
