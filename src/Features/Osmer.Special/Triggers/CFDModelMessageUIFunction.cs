/*
 * Serves two scenes with one panel: the first lists the points of a tapped skin region or a chosen
 * relation, and the second shows one point with its texts. The chosen relation and point live in
 * the shared CFDDefined, which is how a choice made in the first scene reaches the second.
 * ChangeTriggerRelation or a click in the list sets them, ToSecondCfd opens the scene, and
 * ShowSecondSceneCfdMenu reads them there. Landscape and portrait have their own layouts, so many
 * steps branch on isHorizontal.
 */
using Osmer.Information;
using Osmer.Ui;

namespace Osmer.Special;

/// <summary>Lists trigger points and opens the chosen one; in that scene it also shows its names and texts.</summary>
public sealed class CFDModelMessageUIFunction(BaseModelView mv, FunctionID fid, bool defaultEventActive) : ModelMessageFunction(mv, fid, defaultEventActive)
{
    private const int Order = 10, ListTitleText = 4203, NoPointText = 4204, BackText = 4205;
    private const float NoPointSeconds = 2;

    private LabelListView cfdLabelView = null!;
    /// <summary>
    /// Made in landscape alone; UiInstanceAfter takes null to mean portrait.
    /// </summary>
    private UIGcomponentAgent? firstPageCom;

    /// <summary>The relation in the list. The current one may be another, chosen from a tree meanwhile.</summary>
    private trigger_relation? listed;

    /// <summary>What stands in the landscape panel: the texts, the list, or both.</summary>
    public enum cfdMode
    {
        /// <summary>
        /// The order must match the pages of the panel's controller, because SetCfdUIMode casts the
        /// value to an index: hide is 0, simple 1 and detail 2.
        /// </summary>
        hide,
        simple,
        detail,
    }

    protected override bool FollowsSelection => false;

    private bool IsSecondScene => ModelView.Noun == CFDModelView.SecondView;

    private static CFDDefined Chosen => CFDDefined.GetInstance();

    /// <summary>
    /// One point needs no list to choose from. A missing list gives false as well, while a count of
    /// 0 or 2 gives true.
    /// </summary>
    public static bool isNeedCfdList(trigger_relation relation) => relation.triggerSubmodelList is { Count: not 1 };

    public override void InitCustomCom()
    {
        base.InitCustomCom();
        UIManager.Ui.Packages.Register<LabelListView>(isHorizontal ? "ui://jelx89x3mvy66o" : "ui://jelx89x3w1bz6k");
    }

    public override void UiInstance(bool isHorizontal)
    {
        // InitCustomCom reads this field to choose the template, so it is set first. The
        // registration in turn has to come before the panel is created, so that the list inside it
        // is built as a LabelListView.
        this.isHorizontal = isHorizontal;
        InitCustomCom();
        CurrentGcomponent = isHorizontal
            ? UiManager.CreateGcomponentAgent(this, PackageName, "CfdDetailLeftMenuH", true, UIDisplayArea.Left, Order, AnchorPoint.Null)
            : UiManager.CreateGcomponentAgent(this, PackageName, "CfdDetailLeftMenuV", true, UIDisplayArea.Bottom, Order, AnchorPoint.Low_Left);
        if (isHorizontal) firstPageCom = UiManager.CreateGcomponentAgent(this, "3DRightMenu", "MainPageRightMenu_H", true, UIDisplayArea.Bottom, Order, AnchorPoint.Null);
        ui = CurrentGcomponent.TargetPanel;
    }

    public override void UiInstanceAfter()
    {
        base.UiInstanceAfter();
        // The second scene in portrait has a list part with a name of its own.
        cfdLabelView = Panel.Part<LabelListView>(IsSecondScene && !isHorizontal ? "LabelListView2" : "LabelListView");
        cfdLabelView.onClickTriggerItem += onClickTriggerItem;
        if (firstPageCom is null)
        {
            Panel.Bind("About", _ => CFDLeftMenuFunction.ShowAbout());
            return;
        }

        Panel.Part<UiText>("MainPageText").Text = ModelView.GetNounName();
        // The controller's page and the button belong together: page 1 has "back", page 0
        // "firstPage". Both buttons leave the scene.
        firstPageCom.TargetPanel.RequireController("ChooseMode").SelectedIndex = IsSecondScene ? 1 : 0;
        firstPageCom.BindButton(IsSecondScene ? "back" : "firstPage", ExitScene);
        if (IsSecondScene) cfdLabelView.ListUpDownAciton = OnCfdUIListUpDown;
    }

    public override void WaitForUIInstanceAndDataLoad()
    {
        base.WaitForUIInstanceAndDataLoad();
        // The point was chosen before this scene opened, so it can be shown as soon as the panel
        // and the data are there.
        if (IsSecondScene) ShowSecondSceneCfdMenu();
        else EngineLog.Write("CFDScene Init Done");
    }

    /// <summary>The point of the second scene stays; the skin of the first is unlit again, so its list goes.</summary>
    public override void Reset()
    {
        if (IsSecondScene) return;
        // Without this, a change of language would bring the closed list back, since TakeLanguage
        // renews whatever is listed.
        listed = null;
        SetMessageMode(ModeChooseType.MainPage);
        Panel.setPanelActiveCtrlType(ShowPanelCtrlType.hide);
    }

    public override void ReceiveMessage(FunctionID source, SceneMessageCMD cmd, object? para)
    {
        // Each case wants both the command and the right type. An empty skin name matches none, so
        // a message that says no skin is lit leaves the panel alone.
        switch (cmd, para)
        {
            case (SceneMessageCMD.ChangeInfoFontSize, int size):
                Panel.SetInfoFontSize(size);
                break;
            case (SceneMessageCMD.cfdSkinSelect, string { Length: > 0 } piece):
                ShowSkinCfdList(piece);
                break;
            case (SceneMessageCMD.ShowAreaTrigger or SceneMessageCMD.ShowSchemeTriggerList, trigger_relation relation):
                ChangeTriggerRelation(relation);
                break;
            case (SceneMessageCMD.Reset, _):
                Reset();
                break;
        }
    }

    public override void RefreshNormalMessageTypeUI()
    {
        // The tabs are built by the base first; the back tab is then put in front of them at index
        // 0. Landscape has its back button in firstPageCom instead.
        base.RefreshNormalMessageTypeUI();
        if (isHorizontal) return;
        var tabs = Tabs.Row.MenuContentList;
        var back = (UiButton)tabs.AddItemFromPool();
        (back.Name, back.Title, back.Data, back.Selected) = ("backTab", Text(BackText), null, false);
        tabs.SetChildIndex(back, 0);
        CurrentGcomponent.SetButtonColor(back, ButtonSate.Normal);
        // An item from the pool may have been used before, so old listeners go before ExitScene is
        // added; otherwise a click could also run what they did.
        back.ClearListeners();
        back.OnClick.Add(ExitScene);
    }

    /// <summary>In the sheet the list takes the place of a text that is closed.</summary>
    public override void NullMenuChoose()
    {
        base.NullMenuChoose();
        if (Chosen.CurrentRelation is { } relation) SetCfdDetailNullChoose(isNeedCfdList(relation));
    }

    public void ShowSkinCfdList(string cfdPifuNo)
    {
        if (Chosen.GetRelationBypifuNo(cfdPifuNo) is { } relation)
        {
            // No entry is marked as chosen, hence -1. The relation is listed but not made current;
            // that happens when an entry is clicked.
            InitCfdMenu(cfdMode.simple, relation, -1, isExpandList: true);
            return;
        }

        // The list of the skin that was lit before would seem to belong to this one.
        Reset();
        TellNoPoint();
        // A region that stayed lit would seem to have something to tell. The view lights it only after this.
        ViewerContext.Current.World.MainThread.Post(() => (ModelView as CFDModelView)?.OnClick(""));
    }

    public void ChangeTriggerRelation(trigger_relation relation)
    {
        var current = Chosen.ChangeTriggerRelation(relation);
        // One that counts both as a region and as a complaint has no point of its own yet.
        current?.currentSubmodel ??= current.triggerSubmodelList?.FirstOrDefault();
        // A relation that is not found, or one whose list is missing or empty, ends with the tip,
        // and no scene is opened.
        if (current is { currentSubmodel: not null }) ToSecondCfd();
        else TellNoPoint();
    }

    public void ToSecondCfd()
    {
        // A second click may come before the new scene has covered the list.
        if (SceneManagement.instance.getCurrentScene() != GetScene()) return;
        SceneFeatures.Open(() => new ViewScene(SceneFeatures.Current.RecipeOf("CFDSecondScene"), CFDModelView.SecondView, PPTRkeyMode.CopyPTT), owesTitle: true);
    }

    public void ShowSecondSceneCfdMenu()
    {
        if (Chosen.CurrentRelation is not { currentSubmodel: { } point } relation) return;
        // The other functions of the view are told to show the point on the body, and ShowDetail
        // then fills this panel. Without a current point neither happens.
        SendMessageInModelView(FunctionID.All_Exclude_Myself, SceneMessageCMD.ShowOneCfd, point);
        ShowDetail(relation, point);
    }

    /// <summary>Shows a point that was chosen at another time.</summary>
    internal void ShowAgain(string relation, string point)
    {
        if (Chosen.ChangeTriggerRelation(CFDRelationDefined.GetInstance().Find(relation)) is not { triggerSubmodelList: { } points } row) return;
        // A number that is not in the list keeps the relation's current point. If there is none
        // either, the next call returns without a change.
        row.currentSubmodel = points.Find(listed => listed.trigger_no == point) ?? row.currentSubmodel;
        ShowSecondSceneCfdMenu();
    }

    public void RefreshDetailInfo(List<ModelMenu> modelMenus, string chinese, string english)
    {
        (Current.modelMenus, Current.ChineseStr, Current.EnglishStr) = (modelMenus, chinese, english);
        RefreshNormalMessageTypeUI();
    }

    public void SetCfdUIMode(cfdMode mode) => Panel.Controller(nameof(cfdMode)).SelectedIndex = (int)mode;

    public void OnCfdUIListUpDown(bool isUp) => SetCfdUIMode(isUp ? cfdMode.detail : cfdMode.simple);

    /// <summary>
    /// Landscape uses show1 whatever the argument says; portrait shows the list with show7 or hides
    /// the panel.
    /// </summary>
    public void SetCfdDetailNullChoose(bool isShowLabelView) =>
        Panel.setPanelActiveCtrlType(isHorizontal ? ShowPanelCtrlType.show1 : isShowLabelView ? ShowPanelCtrlType.show7 : ShowPanelCtrlType.hide);

    public void ExitScene() => SendMessageInModelView(FunctionID.ExitFunction, SceneMessageCMD.ExitCurrentState);

    protected override void TakeLanguage()
    {
        base.TakeLanguage();
        // Comes before CurrentRelation is read below, so that ShowDetail gets the renewed names.
        Chosen.TakeLanguage();
        Panel.Part<UiText>("MainPageText").Text = SceneManagement.instance.GetNounDBData(ModelView.Noun)?.nounName ?? "";
        // The second scene rebuilds its texts and its list. Otherwise an open list is renewed from
        // its relation, and with nothing listed there is nothing to redraw.
        if (IsSecondScene && Chosen.CurrentRelation is { currentSubmodel: { } point } current) ShowDetail(current, point);
        else if (listed is not null && CFDRelationDefined.GetInstance().Renewed(listed) is { } relation) InitCfdMenu(cfdMode.simple, relation, -1, isExpandList: true);
    }

    private static string Text(int number) => MultiLanguageSystem.Instance.GetTxtContent(number);

    private static void TellNoPoint() => TipDialog.Instance.ShowTipToast(Text(NoPointText), NoPointSeconds);

    private void ShowDetail(trigger_relation relation, trigger_submodel point)
    {
        // The texts are looked up without the side: "X_R" and "X_L" both ask for "X". The names
        // still come from the point itself.
        RefreshDetailInfo(CfdModelMessageDefined.Instance.getMenuList(point.trigger_no.Replace("_R", "").Replace("_L", "")), point.ch_name, point.en_name);
        // The full number is compared here, so the left and right points stay apart. A point
        // missing from the list gives -1, a missing list 0.
        var index = relation.triggerSubmodelList?.FindIndex(other => other.trigger_no == point.trigger_no) ?? 0;
        InitCfdMenu(isNeedCfdList(relation) ? cfdMode.detail : cfdMode.hide, relation, index, isExpandList: false);
    }

    private void InitCfdMenu(cfdMode mode, trigger_relation relation, int chooseTriggerIndex, bool isExpandList)
    {
        // Set for each list that is shown, because onClickTriggerItem and TakeLanguage work on it
        // later.
        listed = relation;
        SetMessageMode(!isHorizontal && mode == cfdMode.simple ? ModeChooseType.MainPage : ModeChooseType.SimpleAllMenu);
        // Landscape turns its controller to the mode. Portrait has no such page: a simple list
        // opens with show6, and the other modes go through NullMenuChoose, which decides by the
        // current relation whether the list is seen.
        if (isHorizontal) SetCfdUIMode(mode);
        else if (mode == cfdMode.simple) Panel.setPanelActiveCtrlType(ShowPanelCtrlType.show6);
        else NullMenuChoose();
        // The place of a name in this list comes back as the index in onClickTriggerItem, which
        // applies it to triggerSubmodelList. Both must therefore keep the same order.
        var points = CFDSubmodelDefined.GetInstance().GetTriggerSubmodels(relation.trigger_no_list.Split(','));
        cfdLabelView.ShowCfdList(Text(ListTitleText).Replace("{0}", relation.ch_name), points.ConvertAll(point => point.ch_name), chooseTriggerIndex, isExpandList);
    }

    private void onClickTriggerItem(int index)
    {
        // Makes the listed relation current again before the point is set, since a tree may have
        // chosen another meanwhile. An index past the end is ignored.
        if (Chosen.ChangeTriggerRelation(listed) is not { triggerSubmodelList: { } points } relation || index >= points.Count) return;
        relation.currentSubmodel = points[index];
        // The second scene changes its point in place; the first has to open the second to show
        // it.
        if (IsSecondScene) ShowSecondSceneCfdMenu();
        else ToSecondCfd();
    }
}
