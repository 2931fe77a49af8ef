using Osmer.Courseware;
using Osmer.Engine;
using Osmer.Module;
using Osmer.Teaching;
using Osmer.Viewer.Scene;

namespace Osmer.Desktop.Host;

/// <summary>Gives the viewer its other layout when the window turns from wide to tall or back, and opens the view again as it was.</summary>
internal sealed class WindowTurn
{
    /// <summary>A window that is being drawn larger passes through many shapes.</summary>
    private const double SettleSeconds = 0.3;

    private readonly HostApp host;
    private readonly HostScreens screens;
    private readonly World world;
    private (int Width, int Height) size;
    private double changedAt;
    private bool wasWide;

    public WindowTurn(HostApp host, HostScreens screens, World world)
    {
        (this.host, this.screens, this.world) = (host, screens, world);
        wasWide = host.IsLandscape;
        world.Routines.Start(this, Follow());
    }

    private bool IsWide => world.Screen.Width >= world.Screen.Height;

    /// <summary>What is more than a view would lose something: it keeps its layout until it is left.</summary>
    private static bool CanTurn => PPTController.Instance is null && !RecordPanelController.Instance.IsOpen
        && !ChallengeGameControler.Instance.IsChallengeGameMode && Viewer.Ui.Stack.UIManager.Instance.Top is null && ViewSwitch.Current.NounToOpenAgain is not null;

    private IEnumerator<Step?> Follow()
    {
        while (true)
        {
            yield return null;
            // The host's word may differ from the window: only a turn counts.
            if (IsSettled() && IsWide != wasWide && (!screens.HasView || CanTurn)) yield return world.Routines.Start(this, Turn());
        }
    }

    private IEnumerator<Step?> Turn()
    {
        wasWide = IsWide;
        var (view, panels) = screens.HasView ? (new KeptView(), new OpenPanels()) : (null, null);
        host.Turn(wasWide);
        screens.Refresh();
        if (view is null) yield break;
        yield return world.Routines.Start(view, view.OpenAgain());
        panels!.OpenAgain();
    }

    private bool IsSettled()
    {
        var now = (world.Screen.Width, world.Screen.Height);
        if (now != size) (size, changedAt) = (now, world.Clock.GameTime);
        return world.Clock.GameTime - changedAt >= SettleSeconds;
    }
}
