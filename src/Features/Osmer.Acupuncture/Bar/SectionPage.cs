using Osmer.Viewer.Relations;

namespace Osmer.Acupuncture;

/// <summary>Opens and leaves the page of the bar on which a section has the place of the body.</summary>
public static class SectionPage
{
    extension(KWTMBottomBar bar)
    {
        /// <summary>The section with what is picked and seen of it; none while the body has the place.</summary>
        internal SectionChoice? OpenSection
        {
            get => bar.PouMianContent is { active: true, Zoom.Detail: var (scale, x, y) } section ? new(section.Section, section.Structure, scale, x, y) : null;
            set
            {
                if (bar.PouMianContent is { active: true } open && value?.Number != open.Section) bar.PouMianBack();
                if (value is null) return;
                if (!bar.PouMianContent.active) bar.handlePouMian(value.Number);
                if (value.Structure != bar.PouMianContent.Structure) bar.PouMianContent.Pick(value.Structure);
                bar.PouMianContent.Zoom.Show((value.Scale, value.X, value.Y));
            }
        }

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
