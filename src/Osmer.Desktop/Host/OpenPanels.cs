using Newtonsoft.Json.Linq;
using Osmer.BodyTools;
using Osmer.Core.Data;
using Osmer.Engine;
using Osmer.Marks;
using Osmer.Motion;
using Osmer.Ui;
using Osmer.Viewer.Models;
using Osmer.Viewer.Scene;
using Osmer.Viewer.Ui;

namespace Osmer.Desktop.Host;

/// <summary>What the person has open or chosen beside the body, or in its place, as each function and view of the scene in front notes it for itself.</summary>
internal sealed class OpenPanels
{
    private static readonly ChoicesInLesson Choices = new();

    /// <summary>The button that puts all else aside, in each kind of bar.</summary>
    private static readonly string[] BareButtons = ["simple", "bare"];

    private readonly List<(Type Owner, object State)> kept = [.. from owner in Owners where owner.Kept is not null select (owner.GetType(), owner.Kept)];
    private readonly OlderPanels? ofViewWithoutScene = FrontView.OwnScene is null ? new() : null;

    /// <summary>The browser of models and marks lies over the view.</summary>
    private readonly bool hasBrowser = UIManager.GetModule(RightMainController.RightMainPanel) is { isView: true };

    /// <summary>In it, bookmarks are ticked that shall go.</summary>
    private readonly IReadOnlyList<MarkerData>? ticked = RightMainController.Instance.Marks.Ticked;

    /// <summary>Everything beside the body was put aside.</summary>
    private readonly bool isBare = FrontView.OwnScene is { UiManager.IsBare: true };

    /// <summary>In a scene that opens itself again: how hands have turned the body, and what was seen of it.</summary>
    private readonly (touch_params Pose, SeenRoom Seen)? look;

    /// <summary>What is selected, hidden or faded among parts that are shown alone, or of a joint in a movement; when parts fly apart, they have left their places.</summary>
    private readonly allMarkCompress? parts =
        FrontView.OwnScene is { OpenAgain: not null } && FrontView.Current?.Anatomy is SubAnatomyModelView { isBoomFlag: false } or AnimationModelView ? ShotManager.instance.SaveShot() : null;

    /// <summary>In a scene that opens itself again; other views get it with their parts.</summary>
    private readonly JToken? chosen = FrontView.OwnScene is { OpenAgain: not null } ? Choices.Take(new LessonFiles("")) : null;

    /// <param name="seen">What was seen before the window turned.</param>
    public OpenPanels(SeenRoom? seen)
    {
        if (FrontView.OwnScene is not { OpenAgain: not null } || FrontView.Current is not { Body: var body } || Fit(body) is not { } fit || fit.IsUntouched(body)) return;
        if (ShotManager.instance.GetModelPosition() is { } pose) look = (pose, seen ?? fit.Chosen);
    }

    /// <summary>
    /// In the order in which the scene has made them. Pens that open begin steps of their own, so the record follows them. A movement is fitted
    /// to the panels that are open, so views come last.
    /// </summary>
    private static IEnumerable<CommandReceiver> Owners => FrontView.OwnScene is not { } scene ? []
        : [.. scene.Functions, .. scene.modelViewList.SelectMany(view => view.Functions).OrderBy(function => function is RecordFunction), .. scene.modelViewList];

    /// <summary>Opens the same in the view that is in front now.</summary>
    public IEnumerator<Step?> OpenAgain()
    {
        if (hasBrowser)
        {
            RightMainController.Instance.Marks.Ticked = ticked;
            RightMainController.Instance.ShowPanel();
        }

        // Its module may still be on the way to where somebody was.
        if (ofViewWithoutScene is not null) yield return Step.Until(() => !Choices.IsOnItsWay);
        if (FrontView.OwnScene is null) ofViewWithoutScene?.OpenAgain();
        // What is isolated grows by itself until it fills the room.
        var scene = FrontView.OwnScene;
        yield return Step.Until(() => FrontView.OwnScene != scene || FrontView.Current?.Anatomy is not SubAnatomyModelView { IsAtRest: false });
        if (FrontView.OwnScene != scene) yield break;
        if (FrontView.Current is { Body: var body } && Fit(body) is { } fit) ShowAsBefore(body, fit);
        List<CommandReceiver> owners = [.. Owners];
        foreach (var (type, state) in kept) owners.Find(owner => owner.GetType() == type)?.Kept = state;
        if (isBare) scene?.UiManager.UIPageRoot?.Descendants().OfType<UiButton>().FirstOrDefault(button => button.IsShown && BareButtons.Contains(button.Name))?.Click();
    }

    private void ShowAsBefore(Transform body, RoomFit fit)
    {
        if (look is var (pose, seen))
        {
            ShotManager.instance.changeModelPosition(pose);
            fit.Show(body, seen);
        }

        if (parts is null && chosen is null) return;
        fit.KeepFitWhile(body, () =>
        {
            if (parts is not null)
            {
                (parts.touch_Params, parts.Seen) = (ShotManager.instance.GetModelPosition(), null);
                ShotManager.instance.RevertShot(parts);
            }

            if (chosen is not null) Choices.Choose(chosen, movesBody: look is null);
        });
    }

    private static RoomFit? Fit(Transform body) => RoomFit.Of(body.Entity.World);
}
