/*
 * Hooks the deck player, its dialog and the right button's panel into the viewer, and gives
 * neighbouring features an `ISlides` through which they reach a playing deck. That object keeps no
 * state: each call looks up the current player panel.
 */
using Osmer.Module;
using Osmer.Viewer.Ui.Stack;

namespace Osmer.Courseware;

/// <summary>Registers the player of decks with its question, and the panel of the right button.</summary>
public static class CoursewareEntry
{
    public static void PlugIn(Wiring wiring)
    {
        wiring.Panels.AddStacked<PPTPlayerPanel_PC>(UIPanelType.PptPlayer);
        wiring.Panels.Add<PPTTipDialogPanel>();
        wiring.Panels.Add<RKeyPanelH>();
        wiring.Neighbours.Slides = new OpenDeck();
        EventController.Instance.mouseRightKeyDownEventQueue.addController("showRkey", RKeyPanelCtrl.Instance.OnRightClick, WINDOWS_MODE.FULLSCREEN);
    }

    private sealed class OpenDeck : ISlides
    {
        /// <summary>
        /// False without a player, and also while the model fills the screen or has a window
        /// rectangle.
        /// </summary>
        public bool HidesBody => PPTGlobal.pptPlayerPcPanel is { Frame: { IsModelFullScreen: false, WindowRect: null } };

        public bool ShrinkModel()
        {
            PPTGlobal.pptPlayerPcPanel?.Frame.RestModeWindow();
            // Tells whether a player is there, not whether anything shrank.
            return PPTGlobal.pptPlayerPcPanel is not null;
        }

        public bool GoBack()
        {
            PPTGlobal.pptPlayerPcPanel?.GoBack();
            return PPTGlobal.pptPlayerPcPanel is not null;
        }
    }
}
