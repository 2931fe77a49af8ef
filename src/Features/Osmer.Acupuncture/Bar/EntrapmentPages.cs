using Osmer.Viewer.Relations;

namespace Osmer.Acupuncture;

/// <summary>The pages of the bar in the view of trapped nerves: a nerve, a place where it is trapped, the regions that suffer, and a picked structure.</summary>
public static class EntrapmentPages
{
    private const string View = "SJKY00001";

    private static IEntrapments Module => ViewerContext.Current.Neighbours.Entrapments;

    private static bool IsInView => PublicData.instance?.vevaNoun?.nounNo == View;

    private static bool HasSelection => ModelControll.instance is { selection_scene_model_name.Count: > 0 };

    extension(KWTMBottomBar bar)
    {
        public void handleNerve(string nevelNo, string name)
        {
            bar.hidePanelB();
            bar.handleHideSelectBtnState();
            (bar.currSence, bar.Last.Entrapment) = (BarPage.Nerve, null);
            bar.initMenu(bar.Last.Subject = MenuOf(name, $"select ch_name as name from veva_kaya_nerve where nevel_no = {nevelNo}", () => bar.Relations.QueryNevelMenu(nevelNo)));
        }

        public void handleSingleKaYaDian(string kayaNo, string name)
        {
            bar.hidePanelB();
            bar.handleHideSelectBtnState();
            // The host may have opened the places without the bar.
            bar.currSence = BarPage.Entrapment;
            bar.initMenu(bar.Last.Entrapment = MenuOf(name, $"select kay_ch_name as name from veva_kaya_info where kaya_no = {kayaNo}", () => bar.Relations.QueryKayaMenu(kayaNo)));
        }

        /// <summary>The module went back from the places to their nerve.</summary>
        public void handleBackSJ()
        {
            (bar.currSence, bar.Last.Entrapment) = (BarPage.Nerve, null);
            bar.initMenu(bar.Last.Subject ?? bar.menuList);
        }

        /// <summary>The module went back from the regions to their place.</summary>
        public void handleBackKy()
        {
            if (bar.currSence != BarPage.Regions) return;
            bar.currSence = BarPage.Entrapment;
            bar.initMenu(bar.Last.BeforeSubPage);
        }

        public void handleModelMsg(string modelName, string chinese, string english, string note)
        {
            if (!IsInView) return;
            bar.currSence = BarPage.Structure;
            bar.selectUI(-1);
            if (SceneManagement.instance.CurrentMainScene?.SceneType != SceneTYPE.KAYA) return;
            ShowStructure(bar, modelName, chinese, english, note);
        }

        /// <summary>Shows a structure on the page that is open, in whatever view. It is for callers that pick structures by themselves.</summary>
        [Offered]
        public void handleAcuNewModel(string modelName, string chinese, string english, string note)
        {
            EngineLog.Write(" 当前场景 -" + bar.currSence);
            if (bar is { IsHorizontal: true, currSence: BarPage.Nerve })
            {
                bar.handleBackSJ();
                bar.ItemOf(KWTMMenuItem.SuppliedMuscles)?.isChoosed = true;
            }
            else if (bar is { IsHorizontal: true, currSence: BarPage.Entrapment })
            {
                EngineLog.Write(" 选中卡压结构--");
                bar.initMenu(bar.Last.Entrapment);
                bar.ItemOf(KWTMMenuItem.TrappingMuscles)?.isChoosed = true;
            }

            ShowStructure(bar, modelName, chinese, english, note);
            bar.selectUI(-1);
        }

        /// <summary>A tap beside the body: the structure gives way to the place or the nerve, whose muscles are still shown.</summary>
        public void handleClickBlank()
        {
            if (!IsInView || (bar.currSence == BarPage.Entrapment && bar.Last.Entrapment is null && !HasSelection)) return;
            bar.hidePanelB();
            bar.CloseTexts();
            if (bar.currSence == BarPage.Structure) bar.currSence = PageBelowStructure(bar);
            if (bar.IsHorizontal || bar.currSence == BarPage.Regions) return;
            bar.initMenu(bar.Last.Entrapment ?? bar.Last.Subject);
            MarkSwitches(bar);
        }

        /// <summary>The module has gone already to where somebody was, and told the bar only of nerve and place.</summary>
        internal void GoOnWith(BarChoice choice)
        {
            bar.OpenSection = choice.Section;
            if (choice.Section is not null) return;
            if (choice.IsEmpty && bar.listContent.Count > 0 && choice.Page != BarPage.Section)
            {
                if (choice.Page == BarPage.Regions) bar.Last.BeforeSubPage = bar.menuList;
                OpenEmptyPage(bar, choice.Page);
            }

            if (choice.Page == BarPage.Structure && choice.IsWide == !bar.IsHorizontal) bar.Last.InOtherLayout = choice;
            else bar.ChosenText = choice.Text;
            // Somebody has put the card of the structure away.
            if (choice is { Page: BarPage.Structure, Text: "", IsWide: true }) bar.ZhiPeiContent.close();
            MarkSwitches(bar);
            bar.NoteHideAndFade();
        }

        internal void OpenEntrapmentContent(string type, string content)
        {
            switch (type)
            {
                case MenuType.kayadian:
                    BarHost.Send("inKaYaDian");
                    OpenEmptyPage(bar, BarPage.Entrapment);
                    bar.ForgetHideAndFade();
                    Module.ShowKAYAModel();
                    break;
                case MenuType.yinxiangbuwei:
                    bar.Last.BeforeSubPage = bar.menuList;
                    OpenEmptyPage(bar, BarPage.Regions);
                    Module.ShowQY();
                    break;
                case MenuType.kayajirou:
                    ForgetStructure(bar);
                    Module.ShowKaYaMuscle(content);
                    break;
                case MenuType.zhipeiMuscle:
                    ForgetStructure(bar);
                    Module.ShowConnectMuscle(content);
                    break;
            }
        }

        /// <summary>One step back; what the module then tells the host comes back to the bar, and finds the step made.</summary>
        internal void LeaveEntrapmentPage()
        {
            switch (bar.currSence)
            {
                case BarPage.Nerve when !bar.handleHideSelectBtnState():
                    if (bar is KWTMBottomManager manager && PublicData.instance?.vevaNoun?.sceneType == ACUData.Type) manager.showConfirm();
                    else BarHost.Send("back");
                    break;
                case BarPage.Regions:
                    bar.handleBackKy();
                    Module.BackKY();
                    break;
                case BarPage.Entrapment:
                    Module.BackSJ();
                    if (bar.currSence != BarPage.Nerve) bar.handleBackSJ();
                    BarHost.Send("outKaYaDian");
                    break;
                case BarPage.Structure:
                    LeaveStructure(bar);
                    break;
            }
        }
    }

    private static void ShowStructure(KWTMBottomBar bar, string modelName, string chinese, string english, string note)
    {
        bar.Last.InOtherLayout = null;
        if (bar.IsHorizontal)
        {
            bar.CloseTexts();
            bar.ZhiPeiContent.ModelName = modelName;
            bar.ZhiPeiContent.initData(chinese, english, note);
        }
        else
        {
            bar.initMenu(bar.Last.Structure = Menu((chinese, english, note)) with { Source = () => Menu(ZhiPeiContent.Describe(modelName)) });
        }

        BarMenu Menu((string Chinese, string English, string Note) part) => new(part.Chinese, part.English, bar.Relations.QueryInfoMenu(modelName, part.Note));
    }

    /// <summary>It begins with the name that was told; in another language it has that of its row.</summary>
    private static BarMenu MenuOf(string name, SqlStatement nameQuery, Func<IReadOnlyList<IGrouping<string, RowMap>>> groups) => new("", name, groups())
    {
        Source = () => new("", DBUtils._DBInstance().ExecuteQuery(nameQuery) is [var row, ..] ? row["name"] : name, groups()),
    };

    private static void LeaveStructure(KWTMBottomBar bar)
    {
        bar.currSence = PageBelowStructure(bar);
        if (HasSelection)
        {
            ModelControll.instance!.CancleSelect();
            bar.hidePanelB();
            VexaMessageManager.Instance?.SendMessageToRn(ReactMessage.SceneInnerMessage.ClickBlank, "");
            return;
        }
        if (bar.Last.Structure is { } structure) bar.initMenu(structure);
        bar.handleHideSelectBtnState();
    }

    /// <summary>Switching muscles ends the selection, so its card must not stay.</summary>
    private static void ForgetStructure(KWTMBottomBar bar)
    {
        if (bar.currSence == BarPage.Structure) bar.currSence = PageBelowStructure(bar);
        bar.hidePanelB();
    }

    private static string PageBelowStructure(KWTMBottomBar bar) => bar.Last.Entrapment is null ? BarPage.Nerve : BarPage.Entrapment;

    private static void MarkSwitches(KWTMBottomBar bar)
    {
        bar.ItemOf(KWTMMenuItem.TrappingMuscles)?.isChoosed = Module.isShowYingXiangBUwei;
        bar.ItemOf(KWTMMenuItem.SuppliedMuscles)?.isChoosed = Module.isShowConnect;
        bar.XunxingMenuItem?.isChoosed = KWTMCtrl.instance.isShowNeibu;
    }

    private static void OpenEmptyPage(KWTMBottomBar bar, string page)
    {
        bar.currSence = page;
        bar.hidePanelB();
        bar.initMenu(BarMenu.Empty);
    }
}
