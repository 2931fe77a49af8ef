using Osmer.Module;
using Osmer.Viewer.Ui.Stack;

namespace Osmer.Courseware;

/// <summary>Registers the player of decks and its question.</summary>
public static class CoursewareEntry
{
    public static void PlugIn(Wiring wiring)
    {
        wiring.Panels.AddStacked<PPTPlayerPanel_PC>(UIPanelType.PptPlayer);
        wiring.Panels.Add<PPTTipDialogPanel>();
    }
}
