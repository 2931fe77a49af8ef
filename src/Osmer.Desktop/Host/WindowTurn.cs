using Osmer.Core.Data;
using Osmer.Courseware;
using Osmer.Engine;
using Osmer.Module;
using Osmer.Teaching;
using Osmer.Ui;
using Osmer.Viewer.Leaving;
using Osmer.Viewer.Marks;
using Osmer.Viewer.Models;
using Osmer.Viewer.Scene;

namespace Osmer.Desktop.Host;

/// <summary>Gives the viewer its other layout when the window turns from wide to tall or back, and opens what is in front again as it was.</summary>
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

    /// <summary>What was seen of the body before the window changed, and in which view. One that was still coming had nothing to see.</summary>
    private (object? View, SeenRoom Room)? seen;

    /// <summary>What lay below when the window turned still has the layout of before.</summary>
    private bool hasOldBelow;

    public WindowTurn(HostApp host, HostScreens screens, World world)
    {
        (this.host, this.screens, this.world) = (host, screens, world);
        wasWide = host.IsLandscape;
        world.Routines.Start(this, Follow());
    }

    private bool IsWide => world.Screen.Width >= world.Screen.Height;

    /// <summary>The slides fit any window, and opening them again would stop their film and lose the strokes on the page.</summary>
    private static bool IsDeckOpen => PPTController.Instance is not null;

    private static Action? OpenAgain => FrontView.OwnScene?.OpenAgain;

    /// <summary>
    /// What would lose something keeps its layout until it is left: strokes and pictures have their place in it, and phones show no boards.
    /// A scene that is coming has no panels yet, and its body doesn't stand where it will.
    /// </summary>
    private static bool CanTurn =>
        FrontView.OwnScene is null or { State: OsmerSceneState.Run }
            && !UnsavedWork.Current.HoldsLayout && !RecordPanelController.Instance.IsOpen && !MarkSaveDialog.Instance.IsOpen
        && Viewer.Ui.Stack.UIManager.Instance.Top is null && (HostScreens.ListsJoints || (OpenAgain is null ? ViewSwitch.Current.NounToOpenAgain is not null : ViewStands));

    /// <summary>It is to be seen again where it goes, not where it is now.</summary>
    private bool IsBodyOnItsWay => FrontView.Current is { Body: var body } && world.Tweens.Has(body);

    private static bool ViewStands => !ViewSwitch.Current.OwesTitle && FrontView.OwnScene is null or { IsStarting: false, IsComing: false, OwesTitle: false };

    private static string? NameInFront => FrontView.OwnScene?.SceneNoun ?? FrontView.Current?.Row?.nounNo;

    private IEnumerator<Step?> Follow()
    {
        while (true)
        {
            yield return null;
            // The host's word may differ from the window: only a turn counts.
            var isSettled = IsSettled() && !IsBodyOnItsWay;
            var isDue = isSettled && !SceneManagement.instance.isPageChanging && (IsWide != wasWide || (hasOldBelow && !IsDeckOpen && !HostScreens.ListsJoints && FrontView.IsHorizontal != wasWide));
            if (isDue && (!screens.HasView || IsDeckOpen || CanTurn)) yield return world.Routines.Start(this, Turn());
            else if (isSettled) seen = null;
        }
    }

    private IEnumerator<Step?> Turn()
    {
        wasWide = IsWide;
        if (screens.HasView && !IsDeckOpen && HostScreens.ListsJoints)
        {
            // What lies below waits until the list has gone.
            hasOldBelow = true;
            host.Turn(wasWide);
            screens.Turn();
            host.Command("OpenJGCSPanel", "");
            yield break;
        }

        var typed = new TypedField(UiSystem.Of(world));
        var before = seen is var (seenView, room) && Equals(seenView, FrontView.Identity) ? room
            : hasOldBelow && FrontView.Current is { Body: var body } ? RoomFit.Of(world)?.ChosenBefore(body) : null;
        var isKept = screens.HasView && !IsDeckOpen;
        var (scene, again, panels) = (FrontView.OwnScene, isKept ? OpenAgain : null, isKept ? new OpenPanels(before) : null);
        var (view, name) = (isKept && again is null ? new KeptView(before) : null, NameInFront);
        seen = null;
        hasOldBelow = view is null && screens.HasView;
        host.Turn(wasWide);
        // The panels of before would stand there in the sizes of the other layout until the new ones come.
        var page = isKept ? scene?.UiManager.UIPageRoot : null;
        page?.Alpha = 0f;
        screens.Turn();
        again?.Invoke();
        if (again is not null) yield return Step.Until(() => FrontView.OwnScene is var front && front != scene && front is not { OwesTitle: true });
        if (view is not null) yield return world.Routines.Start(view, view.OpenAgain());
        page?.Alpha = 1f;
        // Something else may have been opened meanwhile.
        if (panels is not null && name == NameInFront) yield return world.Routines.Start(panels, panels.OpenAgain());
        if (name == NameInFront) typed.GoOn();
        if (isKept) RoomFit.Of(world)?.FollowRestoredPanels();
        // Nobody has clicked to open it, so there is no second click to fear.
        SceneManagement.instance.CancelAvoidDoubleClickEvent();
    }

    private bool IsSettled()
    {
        var now = (world.Screen.Width, world.Screen.Height);
        var isSettled = world.Clock.GameTime - changedAt >= SettleSeconds;
        if (now == size) return isSettled;
        if (isSettled) seen = ViewStands && RoomFit.Of(world) is { } fit ? (FrontView.Identity, fit.Chosen) : null;
        (size, changedAt) = (now, world.Clock.GameTime);
        return false;
    }
}
