namespace Osmer.Viewer.Models;

/// <summary>The way back through the older views: the whole scene as it was before each step.</summary>
public sealed class RecordManager : Component
{
    private Stack<(string Shot, bool MovesBody, Action? TakeBack)> markList = [];

    public static RecordManager? instance => ViewerContext.Current.SceneSingleton<RecordManager>();

    /// <summary>Steps are kept.</summary>
    public bool isEnable { get; private set; } = true;

    private static Neighbours Neighbours => ViewerContext.Current.Neighbours;

    /// <summary>Begins anew, keeping steps or not.</summary>
    public void SetRecordManagerActive(bool active)
    {
        EngineLog.Write(active ? "open Record" : "close Record");
        Neighbours.Ui.EnableBackStep(false);
        Clear();
        isEnable = active;
    }

    public void Clear() => markList.Clear();

    /// <summary>The view is left, or opened anew. Whoever has it back calls what this returns, and its steps go on.</summary>
    internal Action SetAside()
    {
        var steps = markList;
        markList = [];
        return () =>
        {
            SetRecordManagerActive(true);
            markList = steps;
            Neighbours.Ui.EnableBackStep(steps.Count > 0);
        };
    }

    /// <summary>Keeps the scene as it is; to be called before it changes.</summary>
    /// <param name="takeBack">Undoes what a snapshot doesn't hold.</param>
    /// <param name="movesBody">The step moves the body itself. After others it may have been turned by hand, and stays so.</param>
    public void SaveRecord(Action? takeBack = null, bool movesBody = false)
    {
        if (!isEnable || Neighbours.Snapshots.SaveShot() is not { } shot) return;
        EngineLog.Write("add operation record");
        markList.Push((shot, movesBody, ModelControll.instance?.NoteModes() + takeBack));
        Neighbours.Ui.EnableBackStep(true);
    }

    /// <summary>Brings the last kept scene back; whether there are more.</summary>
    public bool Back()
    {
        if (markList.TryPop(out var step))
        {
            Neighbours.Snapshots.RevertShot(step.Shot, step.MovesBody);
            step.TakeBack?.Invoke();
        }

        EngineLog.Write($"cord count：{markList.Count}");
        return markList.Count > 0;
    }
}
