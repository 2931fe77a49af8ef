using static Osmer.Core.ReactMessage;

namespace Osmer.Viewer.Ui.Stack;

/// <summary>A panel of the stack that lies over a view; it goes when the host leaves that view, or it would cover the next one.</summary>
public abstract class ViewDialog : BasePanel
{
    private readonly HostCommands commands = HostCommands.Current;

    protected override void OnCreated() => commands.Coming += Hear;

    protected override void OnDestroyed() => commands.Coming -= Hear;

    protected void Close() => UIManager.Instance.ClosePanel(this);

    private void Hear(SceneReactMessage command)
    {
        if (command == SceneReactMessage.back || commands.TakesScreen(command)) Close();
    }
}
