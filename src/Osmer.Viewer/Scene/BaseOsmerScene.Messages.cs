namespace Osmer.Viewer.Scene;

public partial class BaseOsmerScene
{
    /// <summary>What the scene that opened this one handed over.</summary>
    public Dictionary<string, object?> PreSceneParaDic { get; } = [];

    /// <summary>Delivers a command inside the scene: to everybody but its sender, or to all that carry the target's id.</summary>
    public void SendMessageInScene(FunctionID source, FunctionID target, SceneMessageCMD cmd, object? para = null)
    {
        if (target is FunctionID.All or FunctionID.All_Exclude_Myself)
            Broadcast(source, cmd, para);
        else
            Deliver(source, target, cmd, para);
    }

    /// <summary>The value that the previous scene handed over under this name, or nothing.</summary>
    public object? GetPreScenePara(string paraName) => PreSceneParaDic.GetValueOrDefault(paraName);

    public void RemovePreScenePara(string paraName) => PreSceneParaDic.Remove(paraName);

    public void GetPreScenePara() => Manager.GetParaToCurrentScene(PreSceneParaDic);

    private void Broadcast(FunctionID source, SceneMessageCMD cmd, object? para)
    {
        Guard.Each(modelViewList, view =>
        {
            if (view.Id != source) view.SendMessageInModelView(FunctionID.OutOfModelView, FunctionID.All, cmd, para);
        }, cmd.ToString());
        Guard.Each(Functions, function =>
        {
            if (function.Id != source) function.ReceiveMessage(source, cmd, para);
        }, cmd.ToString());
    }

    private void Deliver(FunctionID source, FunctionID target, SceneMessageCMD cmd, object? para)
    {
        Guard.Each(modelViewList, view =>
        {
            // A view that carries the id itself speaks for its functions.
            if (view.Id == target) view.ReceiveMessage(source, cmd, para);
            else DeliverToFunctions(view.Functions);
        }, cmd.ToString());
        DeliverToFunctions(Functions);

        void DeliverToFunctions<T>(List<T> functions) where T : BaseFunction => Guard.Each(functions, function =>
        {
            if (function.Id == target) function.ReceiveMessage(source, cmd, para);
        }, cmd.ToString());
    }
}
