using Osmer.Viewer.Relations;

namespace Osmer.Acupuncture;

/// <summary>Opens and leaves the page of the bar on which a section has the place of the body.</summary>
public static class SectionPage
{
    extension(KWTMBottomBar bar)
    {
        public void handlePouMian(string number)
        {
            (bar.currSence, bar.Last.BeforeSubPage) = (BarPage.Section, bar.menuList);
            SceneManagement.instance.SetCurrentSubScene(BarPage.Section, SceneTYPE.POUMIAN);
            bar.ShowPointOfSection();
            bar.PouMianContent.initData(number);
            BarHost.Send("intPouMian");
            bar.PoumianOpenEvent?.Invoke();
        }

        /// <summary>The point's name, so that one knows whose section this is.</summary>
        public void ShowPointOfSection() => bar.initMenu(BarMenu.From(() => (bar.Last.BeforeSubPage ?? BarMenu.Empty) with { Groups = [] }));

        /// <summary>A structure of the section was picked: its name and its text.</summary>
        public void initPouMianMenu(string rgbKey, string name)
        {
            bar.initMenu(BarMenu.From(() => new("", bar.PouMianContent.NameOf(rgbKey) ?? name, bar.Relations.getPouMianMenuList(rgbKey))));
            if (!bar.IsHorizontal) bar.selectOne(0);
        }

        /// <summary>Back to the body and the menu of the acupoint.</summary>
        public void PouMianBack()
        {
            bar.CloseSection();
            bar.initMenu(bar.Last.BeforeSubPage);
        }

        internal void CloseSection()
        {
            if (!bar.PouMianContent.active) return;
            bar.PouMianContent.close();
            bar.currSence = BarPage.Point;
            SceneManagement.instance.ClearCurrentSubScene();
            BarHost.Send("outPouMian");
            bar.PoumianCloseEvent?.Invoke();
        }
    }
}
