namespace Osmer.Viewer.Scene;

public partial class BaseModelView
{
    private readonly List<CacheMessageData> CacheDataList = [];

    public virtual void ReceiveMessage(FunctionID source, SceneMessageCMD cmd, object? para)
    {
    }

    /// <summary>Keeps a command until the view runs.</summary>
    public void CacheMessage(FunctionID source, SceneMessageCMD cmd, object? para) => CacheDataList.Add(new(source, cmd, para));

    public void RecoverCacheMessage()
    {
        foreach (var (source, cmd, para) in CacheDataList) Guard.Run(() => ReceiveMessage(source, cmd, para), cmd.ToString());
        CacheDataList.Clear();
    }

    public void SendMessageInScene(FunctionID target, SceneMessageCMD cmd, object? para = null) =>
        Scene.SendMessageInScene(Id, target, cmd, para);

    /// <summary>Routes a command among the view and its functions, or out of the view to the rest of the scene.</summary>
    public void SendMessageInModelView(FunctionID source, FunctionID target, SceneMessageCMD cmd, object? para = null)
    {
        if (cmd != SceneMessageCMD.AnimationProgress)
            osmer_log.osmer_write_log($"SendMessage from:{source}  to:{target}   cmd:{cmd}   para:{para}");
        if (target == FunctionID.OutOfModelView)
        {
            Scene.SendMessageInScene(Id, FunctionID.All, cmd, para);
            return;
        }

        if (IsMeant(Id))
        {
            if (State == ModelViewState.Run) Guard.Run(() => ReceiveMessage(source, cmd, para), cmd.ToString());
            else CacheMessage(source, cmd, para);
        }

        Guard.Each(Functions, function =>
        {
            if (!IsMeant(function.Id)) return;
            if (function.State == FunctionState.Run) function.ReceiveMessage(source, cmd, para);
            else function.CacheMessage(source, cmd, para);
        }, cmd.ToString());

        bool IsMeant(FunctionID receiver) => target switch
        {
            FunctionID.All => true,
            FunctionID.All_Exclude_Myself => receiver != source,
            _ => receiver == target,
        };
    }
}
