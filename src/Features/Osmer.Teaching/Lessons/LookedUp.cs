namespace Osmer.Teaching;

/// <summary>
/// Has the picture of a lesson go along to what is looked up in it. That stood in the middle of what the recorder's panels left,
/// which is elsewhere in another window.
/// </summary>
internal sealed class LookedUp
{
    /// <summary>What is to be seen around it; none while nothing has been looked up.</summary>
    private SeenRoom? around;

    /// <summary>How the body stood before, and what was seen of it.</summary>
    private (string Pose, SeenRoom Seen) before;

    private bool hasLeft;

    /// <summary>The picture shows what has been looked up.</summary>
    public bool IsSeen => around is not null;

    public void Forget() => around = null;

    /// <summary>Brings the body to where it stood after a step.</summary>
    public void Place(RecordItem step, string pose)
    {
        var fit = RoomFit.Of(ViewerContext.Current.World);
        if (fit is not null && allMarkCompress.Parse(step.found)?.Seen is { } seen && PoseText.Take() is { } now)
        {
            if (around is null) (before, hasLeft) = ((now, fit.Seen), false);
            around = seen;
        }

        PoseText.Apply(pose);
        if (around is not { } room || FrontView.Current?.Body is not { } body) return;
        var isBack = PoseText.IsNow(before.Pose);
        if (isBack && hasLeft)
        {
            // Undo has led back to where the search began.
            Forget();
            fit?.GoOnWith(body, before.Seen);
            return;
        }

        hasLeft |= !isBack;
        // What hands do from there on moves no picture.
        if (step.pos is null) fit?.GoOnWith(body, room);
    }
}
