using Osmer.Special;

namespace Osmer.Module;

/// <summary>Switches what is shown with the trigger point of a scene.</summary>
public sealed class CFDRightMenuPanel : BasePanel
{
    private TriggerSwitches switches = null!;
    private CFDModelView? _modelView;

    public override void Init(object? obj, bool isResume)
    {
        base.Init(obj, isResume);
        if (obj is CFDModelView view) _modelView = view;
    }

    public override void ReceiveMessage(SceneMessageCMD cmd, object? para)
    {
        if (cmd == SceneMessageCMD.ShowOneCfd) switches.ResetButtonStyle();
    }

    protected override void BaseAwake()
    {
        base.BaseAwake();
        switches = new(Entity, (command, isShown) => _modelView?.SendMessageInModelView(FunctionID.CFDRightMenuFunction, FunctionID.All, command, isShown));
    }
}
