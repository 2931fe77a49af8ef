namespace Osmer.Viewer.Scene;

/// <summary>What views and functions share: they keep commands until they run, and answer Open, Close and Reset.</summary>
public abstract class CommandReceiver
{
    private readonly List<CacheMessageData> CacheDataList = [];

    /// <summary>What somebody has chosen here and no snapshot holds; a view that is opened anew goes on with it, and lessons keep it.</summary>
    public virtual ViewChoice? Choice => null;

    /// <summary>
    /// What is open or typed here beside the body, as a plain value; nothing where all is as at the start.
    /// The same one takes it when its view has been opened again in another layout. Lessons show nothing of it.
    /// </summary>
    public virtual object? Kept
    {
        get => null;
        set { }
    }

    /// <summary>Commands are answered at once.</summary>
    protected abstract bool IsRunning { get; }

    /// <summary>Answers a command; heirs call this first and add their own.</summary>
    public virtual void ReceiveMessage(FunctionID source, SceneMessageCMD cmd, object? para)
    {
        if (cmd is SceneMessageCMD.Open or SceneMessageCMD.Close) OpenByCommand(cmd == SceneMessageCMD.Open);
        else if (cmd == SceneMessageCMD.Reset) Reset();
    }

    /// <summary>Returns to how it was at the start; the command Reset calls it.</summary>
    public virtual void Reset()
    {
    }

    /// <summary>Keeps a command until the receiver runs.</summary>
    public void CacheMessage(FunctionID source, SceneMessageCMD cmd, object? para) => CacheDataList.Add(new(source, cmd, para));

    public void RecoverCacheMessage()
    {
        foreach (var (source, cmd, para) in CacheDataList) Guard.Run(() => ReceiveMessage(source, cmd, para), cmd.ToString());
        CacheDataList.Clear();
    }

    internal void ReceiveOrKeep(FunctionID source, SceneMessageCMD cmd, object? para)
    {
        if (IsRunning) ReceiveMessage(source, cmd, para);
        else CacheMessage(source, cmd, para);
    }

    /// <summary>Answers the commands Open and Close.</summary>
    protected abstract void OpenByCommand(bool isOpen);
}
