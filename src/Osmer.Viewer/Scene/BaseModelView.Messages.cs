namespace Osmer.Viewer.Scene;

public partial class BaseModelView
{
    /// <summary>A command of some function is about to reach the view itself.</summary>
    public event Action<FunctionID, SceneMessageCMD, object?>? Commanded;

    /// <summary>The tap on what is chosen now and is no part, such as a landmark: no snapshot knows of it.</summary>
    internal (SceneMessageCMD Command, string Name)? OwnTap { get; private set; }

    /// <summary>What was tapped last of what a module brings, such as a landmark. Lessons have steps of their own for taps.</summary>
    public override ViewChoice? Choice => ViewChoice.Of<TapChoice>(() => new(OwnTap?.Command, OwnTap?.Name), (tap, _) =>
    {
        if (tap == new TapChoice(OwnTap?.Command, OwnTap?.Name)) return;
        if (tap is { Command: { } command, Name: { } name }) SendMessageInModelView(FunctionID.OutOfModelView, FunctionID.All, command, name);
        else SendMessageInModelView(FunctionID.OutOfModelView, FunctionID.All, SceneMessageCMD.CancelSelect);
    }) with { HasSteps = true };

    protected override bool IsRunning => State == ModelViewState.Run;

    public void SendMessageInScene(FunctionID target, SceneMessageCMD cmd, object? para = null) =>
        Scene.SendMessageInScene(Id, target, cmd, para);

    /// <summary>Routes a command among the view and its functions, or out of the view to the rest of the scene.</summary>
    public void SendMessageInModelView(FunctionID source, FunctionID target, SceneMessageCMD cmd, object? para = null)
    {
        if (cmd != SceneMessageCMD.AnimationProgress)
            osmer_log.osmer_write_log($"SendMessage from:{source}  to:{target}   cmd:{cmd}   para:{para}");
        CommandData.Check(source, cmd, para);
        if (target == FunctionID.OutOfModelView)
        {
            Scene.SendMessageInScene(Id, FunctionID.All, cmd, para);
            return;
        }

        OwnTap = (cmd, para) switch
        {
            (SceneMessageCMD.BzJgSelect or SceneMessageCMD.CldSelect or SceneMessageCMD.QzdSelect or SceneMessageCMD.cfdSkinSelect, string name) => (cmd, name),
            (SceneMessageCMD.CancelSelect or SceneMessageCMD.ModelClick or SceneMessageCMD.Reset, _) => null,
            _ => OwnTap,
        };
        if (IsMeant(Id)) Commanded?.Invoke(source, cmd, para);
        if (IsMeant(Id)) Guard.Run(() => ReceiveOrKeep(source, cmd, para), cmd.ToString());
        Guard.Each(Functions, function =>
        {
            if (IsMeant(function.Id)) function.ReceiveOrKeep(source, cmd, para);
        }, cmd.ToString());

        bool IsMeant(FunctionID receiver) => target switch
        {
            FunctionID.All => true,
            FunctionID.All_Exclude_Myself => receiver != source,
            _ => receiver == target,
        };
    }

    protected override void OpenByCommand(bool isOpen)
    {
        if (isOpen) Open();
        else Close();
    }
}
