using System.Runtime.CompilerServices;
using Osmer.Module;

namespace Osmer.Teaching;

/// <summary>
/// Writes down during a recording what no gesture tells: a scene's commands, poses, parts that menus change, and that another view
/// has come to the front.
/// </summary>
internal sealed class ViewWatch : IDisposable
{
    /// <summary>Seconds from one snapshot to the next while something changes all the time, as a movement that is wound by hand.</summary>
    private const double Pace = 0.1;

    private readonly RecordPanelController recorder;
    private readonly Routine watch;

    /// <summary>Those in which the lesson has been, to tell a way back from a scene that is opened once more.</summary>
    private readonly ConditionalWeakTable<BaseOsmerScene, object> scenes = [];

    private object? front = RecordPanelController.View;
    private BaseModelView? view = FrontView.Current?.Anatomy;
    private string? pose = PoseText.Take();

    /// <summary>What the steps in this view have told of what was looked up.</summary>
    private SeenRoom? found;

    private (int Parts, int Shown, int Lit) looks = Looks();
    private int pieces = LessonPieces.State;
    private int stepsSeen;
    private double taken;

    public ViewWatch(RecordPanelController recorder)
    {
        this.recorder = recorder;
        view?.Commanded += Hear;
        IsOpened();
        watch = Tick.StartTasklingInvoke(Watch());
    }

    public void Dispose()
    {
        if (pieces != LessonPieces.State && !RecordPanelController.IsViewCovered && Equals(RecordPanelController.View, front)) recorder.RecordShot(ActionType.ChangeLayer);
        view?.Commanded -= Hear;
        watch.Stop();
    }

    private static SeenRoom? AroundFound => RoomFit.Of(ViewerContext.Current.World)?.AroundFound;

    /// <summary>Another view is on its way, or still gets its parts.</summary>
    private static bool IsViewComing => ViewSwitch.Current.OwesTitle || ViewerContext.Current.Neighbours.Loader.isBusy() || (FrontView.OwnScene is { } scene && !scene.isRuning())
        || FrontView.Current is { Anatomy.IsAtRest: false };

    /// <summary>One sum changes when a part is shown, hidden or faded, the other when one is lit, and when taps begin or cease to add to the selection.</summary>
    private static (int Parts, int Shown, int Lit) Looks()
    {
        var (parts, shown, lit) = (FrontView.Current?.Parts ?? new Dictionary<string, Model>(), 0, FrontView.Current is { IsMultiSelecting: true } ? 1 : 0);
        foreach (var (name, part) in parts)
        {
            if (!part.isActive) continue;
            var known = name.GetHashCode();
            shown += HashCode.Combine(known, part.isTranslucent || part.IsMixed);
            // Of a part that is selected while it is faded, only the type tells that.
            lit += HashCode.Combine(known, part.isSeleted, part.currentSelectType);
        }

        return (parts.Count, shown, lit);
    }

    /// <summary>When the step is played, it brings all that has changed with it.</summary>
    private bool BringsAll(RecordItem step, int shownBefore) => step.type switch
    {
        < ActionType.ChooseModel => false,
        // Menus and hosts that hide or select parts end the selection first, or select several for a moment, and only that has a step.
        ActionType.cancleSelect => looks.Shown == shownBefore && FrontView.Current is not { Selection.Count: > 0 },
        ActionType.toggleMs => looks.Shown == shownBefore,
        _ => true,
    };

    private void Hear(FunctionID source, SceneMessageCMD command, object? parameter)
    {
        // Whoever searches for one of several selected parts keeps it selected, and a tap would take it out.
        var isKept = (source, command, parameter) is (FunctionID.SearchFunction, SceneMessageCMD.ModelClick, string name)
            && FrontView.Current is { IsMultiSelecting: true } several && several.Selection.Contains(name);
        if (!isKept && SceneSteps.Of(command, parameter) is { } step) recorder.RecordCommand(step);
    }

    private IEnumerator<Step?> Watch()
    {
        var last = front;
        while (true)
        {
            yield return Step.AfterFrame;
            recorder.Keep(stepsSeen);
            var (before, now) = (last, RecordPanelController.View);
            last = now;
            var isAnother = !Equals(now, front);
            // In the frame in which a view comes to the front, the picture is still framed for the one that was there.
            if (RecordPanelController.IsViewCovered || ViewSwitch.Current.IsOpening || (isAnother && (!Equals(now, before) || IsViewComing)))
            {
                recorder.StandStill();
                continue;
            }

            if (isAnother) GoOnInFront();

            if (LessonPieces.AreOnTheirWay) recorder.StandStill();
            var fresh = recorder.RecordList[stepsSeen..];
            NoteLooks(fresh);
            NotePose(fresh);
            stepsSeen = recorder.RecordList.Count;
        }
    }

    /// <summary>The lesson goes on in the view that is in front now, from how it looks.</summary>
    private void GoOnInFront()
    {
        view?.Commanded -= Hear;
        (front, view) = (RecordPanelController.View, FrontView.Current?.Anatomy);
        view?.Commanded += Hear;
        recorder.RecordShot(ActionType.ShotItem, IsOpened());
        (pose, found, looks, pieces, stepsSeen) = (PoseText.Take(), null, Looks(), LessonPieces.State, recorder.RecordList.Count);
    }

    /// <summary>The scene in front comes for the first time.</summary>
    private bool IsOpened() => FrontView.OwnScene is { } scene && scenes.TryAdd(scene, scene);

    /// <summary>Layers, the tree and undo have no steps of their own, so what they leave is taken as a snapshot. Pieces and what stands beside the parts never have any.</summary>
    private void NoteLooks(List<RecordItem> fresh)
    {
        var (before, piecesBefore) = (looks, pieces);
        (looks, pieces) = (Looks(), LessonPieces.State);
        // Parts that have just loaded are nobody's doing.
        var hasOwnLook = looks.Parts == before.Parts && looks != before && !fresh.Exists(step => BringsAll(step, before.Shown));
        if (!hasOwnLook && pieces == piecesBefore) return;
        var now = ViewerContext.Current.World.Clock.GameTime;
        if (!hasOwnLook && now - taken < Pace)
        {
            pieces = piecesBefore;
            return;
        }

        taken = now;
        recorder.RecordShot(ActionType.ChangeLayer);
    }

    private void NotePose(List<RecordItem> fresh)
    {
        var before = pose;
        pose = PoseText.Take();
        var movements = fresh.FindAll(step => PoseText.IsMovement(step.type));
        foreach (var step in movements) step.pose = pose;
        // The body also glides, flies to a part, and is put back by undo.
        if (pose == before || movements.Count > 0) return;
        var last = found;
        found = AroundFound;
        var isFoundAnew = found is { } seen && !(last is { } known && PictureFit.IsSame(seen.Plain, known.Plain));
        recorder.RecordCommand(new RecordItem { type = ActionType.Rotation, pose = pose, found = isFoundAnew ? Json.Write(new allMarkCompress { Seen = found }) : null });
    }
}
