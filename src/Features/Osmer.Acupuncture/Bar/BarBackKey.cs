/*
 * Decides what one step back means for a bar by testing its state from the innermost layer
 * outwards, and makes just one step a call. The scene's home command and the backKWTM message both
 * end in clickBack.
 */
namespace Osmer.Acupuncture;

/// <summary>Goes one step back: out of the pen, out of a text, out of a page, and at last out of the view.</summary>
public static class BarBackKey
{
    extension(KWTMBottomBar bar)
    {
        public void clickBack()
        {
            // The pen is tested first, since it can be in use over an open text or section.
            if (bar.ButtonBrushState)
            {
                UIFunction.instance?.EnterOrExitprintingModel(false);
                bar.hideShowUI(true);
            }
            else if (bar.TextContent.active)
            {
                bar.CloseTexts();
            }
            else if (bar.currSence == BarPage.Section)
            {
                bar.PouMianBack();
                bar.CloseTexts();
            }
            else if (bar.currSence is BarPage.Point or BarPage.Home or BarPage.Line)
            {
                // These pages have nothing below them, so the user is asked whether to leave.
                bar.ShowHomeBackWindow();
            }
            else
            {
                bar.LeaveEntrapmentPage();
                bar.closeSubWin();
                // A first item that is a switch keeps its mark, which tells a state and not an
                // open text.
                if (bar.listContent is [{ IsSwitch: false } first, ..]) first.isChoosed = false;
            }
        }

        public void ShowHomeBackWindow() => bar.WayOut.Ask(bar.IsHorizontal);

        internal void CloseTexts()
        {
            bar.closeSubWin();
            bar.RefashMenuItemList(null);
        }
    }
}
