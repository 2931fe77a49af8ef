using Osmer.Module;

namespace Osmer.Teaching;

/// <summary>Plays a lesson by the times of its steps, again and again, in one routine.</summary>
/// <param name="first">The first snapshot, whose view stands.</param>
internal sealed class LessonPlayer(RecordDoc lesson, string folder, SoundSource sound, ShotItem? first)
{
    private const float ShortestRest = 0.5f;

    /// <summary>Who recorded may have been called away.</summary>
    private const float LongestRest = 10;

    private readonly LessonStage stage = new(folder, lesson.RecordCommandList);
    private readonly List<RecordItem> steps = lesson.RecordCommandList;
    private readonly int firstStep = lesson.RecordCommandList.FindIndex(step => step.type == ActionType.ShotItem);

    /// <summary>A lesson without a snapshot begins with what stands.</summary>
    private readonly ShotItem firstShot = first is { mkdata: not null } ? first : new() { mkdata = Json.Write(ShotManager.instance.SavePPTShot()) };
    private readonly Dictionary<int, ShotItem?> shots = [];
    private Routine? loop;
    private Routine? soundOnItsWay;
    private string? pausePose;
    private int next;
    private double seconds;

    public bool isPause { get; private set; }

    /// <summary>A step was performed.</summary>
    public event Action<RecordItem>? Performed;

    /// <summary>The lesson has gone on in another view.</summary>
    public event Action? ViewOpened;

    private bool IsNextDue => next < steps.Count && !(steps[next].time > seconds);

    private static bool IsLoading => ViewSwitch.Current.OwesTitle;

    /// <summary>Starts, or goes on after a pause.</summary>
    public void Play()
    {
        if (loop is not null) return;
        isPause = false;
        loop = Tick.StartTasklingInvoke(Loop());
    }

    public void Pause()
    {
        if (isPause) return;
        EndLoop();
        isPause = true;
        pausePose ??= PoseText.Take();
        stage.Ink.ClearLines();
        sound.Pause();
    }

    public void Stop()
    {
        EndLoop();
        soundOnItsWay?.Stop();
        stage.Ink.Clear();
        sound.Stop();
    }

    private void EndLoop()
    {
        loop?.Stop();
        loop = null;
    }

    private IEnumerator<Step?> Loop()
    {
        while (true)
        {
            foreach (var wait in CatchUp()) yield return wait;
            sound.Resume();
            while (RunDueSteps())
            {
                if (IsNextDue && IsChangeOfView(next))
                {
                    next++;
                    sound.Pause();
                    foreach (var wait in CatchUp()) yield return wait;
                    sound.Resume();
                }

                var heard = sound.Time;
                // Only now does the body stand where this frame shows it.
                stage.FollowWindow();
                yield return null;
                // After a long halt the lesson goes on where its sound does.
                seconds += sound.IsPlaying && sound.Time > heard ? sound.Time - heard : ViewerContext.Current.World.Clock.FrameTime;
                foreach (var wait in WaitForPictures()) yield return wait;
            }
            // The window may be turned also while the end is looked at.
            for (var rest = Math.Clamp(lesson.Rest, ShortestRest, LongestRest); rest > 0; rest -= (float)ViewerContext.Current.World.Clock.FrameTime)
            {
                yield return null;
                stage.FollowWindow();
            }

            (next, seconds) = (0, 0);
        }
    }

    /// <summary>
    /// Does at once what the pass has done so far. A snapshot of the pause would not do: it has no strokes,
    /// and doesn't know what "hide" would take back.
    /// </summary>
    private IEnumerable<Step?> CatchUp()
    {
        // The picture is fitted to the room that the view's own panels leave, and they go only now.
        yield return null;
        var stays = FindStays();
        var shot = ShotAt(stays[^1].From);
        var isAnother = shot.nounNo is not null && shot != RecordPanelController.Instance.ShotInView;
        if (isAnother)
        {
            yield return RecordPanelController.Instance.GoToViewOf(shot);
            ViewOpened?.Invoke();
        }

        // Parts that are still coming could be neither tapped nor hidden.
        yield return Step.Until(() => !ViewerContext.Current.Neighbours.Loader.isBusy());
        if (isAnother && stays.Count > 1)
        {
            stage.Begin(shot, next);
            // Strokes are drawn on the picture, which first finds its place in the window.
            yield return RoomFit.WhenStill(ViewerContext.Current.World);
        }

        foreach (var stay in stays)
            foreach (var wait in Repeat(stay, keepsInk: stay != stays[0])) yield return wait;
        Viewer.Pens.MouseTrack.instance.ClearOnOneSeconds();
        // Strokes from before the recording are drawn at once, on a picture that first finds its place in the window.
        if (next == 0 && steps.Exists(step => step is { type: ActionType.PrintBeginDraw, time: 0 })) yield return RoomFit.WhenStill(ViewerContext.Current.World);
        if (pausePose is not null && next > 0) PoseText.Apply(pausePose);
        pausePose = null;
    }

    private IEnumerable<Step?> Repeat((int From, int To) stay, bool keepsInk)
    {
        stage.Begin(ShotAt(stay.From), stay.From, keepsInk);
        if (LessonPieces.AreOnTheirWay)
        {
            yield return Step.Until(() => !LessonPieces.AreOnTheirWay);
            // In a view without a scene, what has come has turned the body to itself.
            if (FrontView.OwnScene is null) stage.Begin(ShotAt(stay.From), stay.From, keepsInk);
        }

        foreach (var step in steps[stay.From..stay.To])
        {
            Perform(step);
            // Reset loads a view without a scene again.
            if (step.type == ActionType.reset && IsLoading) yield return Step.Until(() => !IsLoading);
            // The next stroke may lie on the picture of a section.
            if (LessonPieces.AreOnTheirWay) yield return Step.Until(() => !LessonPieces.AreOnTheirWay);
        }
    }

    /// <summary>
    /// The steps so far in the view where the lesson is, from the first stroke on. A view keeps its strokes while something lies over it,
    /// as a part alone does.
    /// </summary>
    private List<(int From, int To)> FindStays()
    {
        var begin = BeginOf(next);
        var (here, isBack) = (ShotAt(begin), false);
        List<(int From, int To)> stays = [(begin, next)];
        while (begin > 0 && !LessonPieces.IsOverView(here) && steps[stays[0].From - 1].opened is null)
        {
            var end = begin - 1;
            var shot = ShotAt(begin = BeginOf(end));
            var isOver = LessonPieces.IsOverView(shot);
            if (!isOver && (!isBack || shot.nounNo != here.nounNo)) break;
            if (!isOver) stays.Insert(0, (begin, end));
            isBack = isOver;
        }

        var drawn = stays.FindIndex(stay => steps[stay.From..stay.To].Exists(step => step.type == ActionType.PrintBeginDraw));
        return drawn < 0 ? [stays[^1]] : stays[drawn..];
    }

    /// <summary>Where the lesson came into the view in which it is before a step.</summary>
    private int BeginOf(int step)
    {
        while (step > 0 && !IsChangeOfView(step - 1)) step--;
        return step;
    }

    private ShotItem ShotAt(int begin)
    {
        if (begin > 0 && !shots.ContainsKey(begin)) shots[begin] = RecordDoc.ShotOf(steps[begin - 1], folder);
        return shots.GetValueOrDefault(begin) ?? firstShot;
    }

    /// <summary>What was shown and spoken about must be seen, however long it takes to come here.</summary>
    private IEnumerable<Step?> WaitForPictures()
    {
        if (!LessonPieces.AreOnTheirWay) yield break;
        sound.Pause();
        yield return Step.Until(() => !LessonPieces.AreOnTheirWay);
        sound.Resume();
    }

    /// <summary>The first snapshot shows how the lesson begins, and every later one with what it goes on in another view.</summary>
    private bool IsChangeOfView(int step) => steps[step].type == ActionType.ShotItem && step != firstStep;

    /// <returns>Whether there is more to see or to hear.</returns>
    private bool RunDueSteps()
    {
        while (IsNextDue && !IsChangeOfView(next))
        {
            var step = steps[next++];
            if (step.type == ActionType.PlayAudio) PlayAudio(folder + step.AssetName);
            Perform(step);
            Performed?.Invoke(step);
        }
        return next < steps.Count || sound.IsPlaying || soundOnItsWay is { IsDone: false } || LessonPieces.AreOnTheirWay;
    }

    private void Perform(RecordItem step) => Guard.Run(() => stage.Perform(step), "a step of a lesson");

    private void PlayAudio(string path)
    {
        soundOnItsWay?.Stop();
        soundOnItsWay = Tick.StartTasklingInvoke(LoadAndPlay(path));
    }

    private IEnumerator<Step?> LoadAndPlay(string path)
    {
        var reading = Task.Run(() => IsInFolder(path) ? SoundClip.ReadVorbis(path) : throw new IOException("It lies outside the lesson's folder."));
        yield return Step.Of(reading);
        if (reading.IsCompletedSuccessfully)
        {
            sound.Play(reading.Result);
            if (isPause || LessonPieces.AreOnTheirWay) sound.Pause();
            yield break;
        }
        sound.Stop();
        LessonTexts.Toast(LessonTexts.NoSound, ToastKind.Trouble, path);
        osmer_log.osmer_write_log("File load error.\n" + reading.Exception?.InnerException?.Message);
    }

    private bool IsInFolder(string path) => Path.GetFullPath(path).StartsWith(Path.GetFullPath(folder), StringComparison.Ordinal);
}
