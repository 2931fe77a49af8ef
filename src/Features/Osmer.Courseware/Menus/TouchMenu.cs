using System.Numerics;
using Osmer.Ui;

namespace Osmer.Courseware;

/// <summary>The two bars that a tap on the page brings: the deck's name and the way out above, its pages and the pause below.</summary>
public sealed class TouchMenu
{
    /// <summary>The middle of the area in which taps and swipes count lies so many pixels above the screen's.</summary>
    private const float AreaLift = 15.5f;

    /// <summary>Swipes rest so long after the menu has closed.</summary>
    private const float RestSeconds = 0.5f;

    private readonly UiComponent OperaMenuPanel;
    private readonly UiComponent Topmenu;
    private readonly UiComponent Bottommenu;
    private readonly UiComponent pages;
    private readonly PPTController controller;
    private readonly PPTPenController pptPenController;
    private double restsUntil;

    public TouchMenu(UiComponent panel, PPTController controller, Action pause, Action askToLeave)
    {
        (OperaMenuPanel, this.controller) = (panel, controller);
        (Topmenu, Bottommenu) = (panel.Require<UiComponent>("Topmenu"), panel.Require<UiComponent>("Bottommenu"));
        pages = Bottommenu.Require<UiComponent>("Pages");
        pptPenController = new PPTPenController(Bottommenu.Require<UiButton>("Pen"), CloseOperaPanel);
        panel.Require<UiComponent>("Between").OnClick.Add(CloseOperaPanel);
        Topmenu.Require<UiButton>("Leave").OnClick.Add(askToLeave);
        Bottommenu.Require<UiButton>("Pause").OnClick.Add(() =>
        {
            CloseOperaPanel();
            pause();
        });
        controller.PageEntered += SelectPage;
    }

    public bool IsOpen => OperaMenuPanel.Visible;

    public bool LetsSwipe => !IsOpen && Now >= restsUntil;

    private static double Now => ViewerContext.Current.World.Clock.RealTime;

    /// <summary>Fills the bars for a deck that has loaded.</summary>
    public void CreateToggles(string title, SlideDoc deck)
    {
        Topmenu.Require<UiText>("Name").Text = title;
        foreach (var (index, slide) in deck.slides.Index())
        {
            var entry = (UiButton)pages.AddChild(UIManager.Ui.Packages.Create("Courseware", "PageEntry"));
            (entry.Name, entry.Title) = ($"Entry{index + 1}", $"{index + 1}  {slide.slideName}".Trim());
            entry.OnClick.Add(() => Choose(index + 1));
        }
    }

    public void Open()
    {
        OperaMenuPanel.Visible = true;
        SelectPage();
    }

    public void CloseOperaPanel()
    {
        if (OperaMenuPanel.Visible) (OperaMenuPanel.Visible, restsUntil) = (false, Now + RestSeconds);
    }

    /// <summary>Whether a point lies between the bars, also while they are away; unless the full width counts, only in the middle half.</summary>
    public bool CheckClickArea(Vector3 p, bool isUseFullWidth)
    {
        var (width, height) = (PPTGlobal.SLIDE_WIDTH, PPTGlobal.SLIDE_Height);
        var bars = (Topmenu.Height + Bottommenu.Height) * UIManager.Ui.Scale;
        return MathF.Abs(p.X - width / 2) < width / (isUseFullWidth ? 2 : 4) && MathF.Abs(p.Y - height / 2 - AreaLift) < (height - bars) / 2;
    }

    /// <summary>The same over the full width, whatever is asked for. It is for taps that mean the whole page.</summary>
    [Offered]
    public bool CheckTapArea(Vector3 p, bool isUseFullWidth) => CheckClickArea(p, isUseFullWidth: true);

    private void Choose(int page)
    {
        if (page == controller.pageNum) return;
        controller.ChageSlider(page);
        ToolbarFeatures.Current.Pens?.OpenOrClosePenHandwriting(true, true);
    }

    private void SelectPage()
    {
        if (!OperaMenuPanel.Visible) return;
        pptPenController.Refresh();
        foreach (var (index, entry) in pages.Children.OfType<UiButton>().Index()) entry.Selected = index + 1 == controller.pageNum;
        UIManager.Ui.Update();
        if (pages.Children.ElementAtOrDefault(controller.pageNum - 1) is { } present) pages.Scroller?.Show(present);
    }
}
