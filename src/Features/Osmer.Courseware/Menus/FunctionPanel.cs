/*
 * Lets the user resume a paused deck where it stopped or leave it for another page. CreateButtons
 * fills the row once the deck's pages are known, and toggleFuntionPanel then opens and closes the
 * panel. The slider's value is the record of the page chosen here; the label, the button colours
 * and the scrolling are derived from it. A page button bypasses the slider and asks the controller
 * directly, whose PageEntered event hides the panel.
 */
using Osmer.Ui;

namespace Osmer.Courseware;

/// <summary>What lies over a paused deck: a button for each page, the page slider, and the choice of pens.</summary>
public sealed class FunctionPanel
{
    private const int PageText = 5008;

    private readonly UiComponent PPTPlayerFunPanel;
    private readonly UiComponent buttonScrollContent;
    private readonly UiSlider slideSlider;
    private readonly PPTController controller;
    private readonly PPTDrawLineController ink;
    private readonly UiButton rubberButton;
    private readonly List<NavigationButtonListener> buttons = [];

    public FunctionPanel(UiComponent panel, PPTController controller, PPTDrawLineController ink, Action askToLeave)
    {
        (PPTPlayerFunPanel, this.controller, this.ink, rubberButton) = (panel, controller, ink, panel.Require<UiButton>("rubberButton"));
        (buttonScrollContent, slideSlider) = (panel.Require<UiComponent>("PageButtons"), panel.Require<UiSlider>("slideSlider"));
        slideSlider.OnChanged.Add(sliderValueChange);
        panel.Require<UiButton>("GoOn").OnClick.Add(toggleFuntionPanel);
        panel.Require<UiButton>("exitButton").OnClick.Add(askToLeave);
        panel.Require<UiButton>("NormalPen").OnClick.Add(toggleDrawLineEnable);
        panel.Require<UiButton>("ParticlePen").OnClick.Add(toggleDrawNLEnable);
        rubberButton.OnClick.Add(() => OfferRubber(erases: true));
        // Hides the panel without toggleFuntionPanel, so entering a page neither calls goOn nor
        // asks for another page change.
        controller.PageEntered += () => panel.Visible = false;
        toggleDrawLineEnable();
    }

    /// <summary>Which of the two line pens draws; never both.</summary>
    public bool isDrawNLEnable => !isDrawPLEnable;

    public bool isDrawPLEnable { get; private set; }

    /// <summary>
    /// Halves round to the even page: 2.5 gives 2, and 3.5 gives 4.
    /// </summary>
    private int ChosenPage => (int)MathF.Round(slideSlider.Value);

    /// <summary>Makes the buttons for a deck that has loaded.</summary>
    public void CreateButtons(SlideDoc deck)
    {
        // A deck without pages still gets an upper end of 1.
        slideSlider.Most = Math.Max(1, deck.slides.Count);
        foreach (var (index, slide) in deck.slides.Index()) buttons.Add(new NavigationButtonListener(buttonScrollContent, index + 1, slide.slideName ?? "", navButtonSelect));
    }

    /// <summary>Opens the panel and pauses; or closes it and goes on, at the page that the slider shows.</summary>
    public void toggleFuntionPanel()
    {
        // Runs on opening and closing alike, and wipes the lines only while the particle pen is
        // chosen.
        OfferRubber(erases: isDrawPLEnable);
        PPTPlayerFunPanel.Visible = !PPTPlayerFunPanel.Visible;
        if (PPTPlayerFunPanel.Visible)
        {
            controller.PausePlaying();
            slideSlider.Value = controller.pageNum;
            sliderValueChange();
        }
        else if (ChosenPage != controller.pageNum)
        {
            navButtonSelect(ChosenPage);
        }
        else
        {
            controller.goOn();
        }
    }

    public void toggleDrawLineEnable() => ChoosePen(isParticle: false);

    /// <summary>
    /// Sets isDrawPLEnable to true, and thereby isDrawNLEnable to false.
    /// </summary>
    public void toggleDrawNLEnable() => ChoosePen(isParticle: true);

    public void NamePage() => PPTPlayerFunPanel.Require<UiText>("sliderBottomText").Text = string.Format(MultiLanguageSystem.Instance.GetTxtContent(PageText), ChosenPage);

    private void navButtonSelect(int page) => controller.ChageSlider(page);

    private void OfferRubber(bool erases)
    {
        if (erases) ink.ClearAllLine();
        rubberButton.Visible = true;
        // Comes after Visible is set, so whatever isClear does to the button has the last word.
        ink.isClear(rubberButton);
    }

    private void ChoosePen(bool isParticle)
    {
        isDrawPLEnable = isParticle;
        PPTPlayerFunPanel.Require<UiButton>("NormalPen").Selected = isDrawNLEnable;
        PPTPlayerFunPanel.Require<UiButton>("ParticlePen").Selected = isDrawPLEnable;
    }

    private void sliderValueChange()
    {
        NamePage();
        foreach (var button in buttons) button.changeButtonColor(ChosenPage);
        UIManager.Ui.Update();
        // The children lie in page order, so page 3 is child 2; a page without a button scrolls
        // nothing.
        if (buttonScrollContent.Children.ElementAtOrDefault(ChosenPage - 1) is { } chosen) buttonScrollContent.Scroller?.Show(chosen);
    }
}
