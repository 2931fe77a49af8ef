/*
 * Turns switch clicks into messages to the whole view, and sets the switches back when another
 * point is shown.
 */
using Osmer.Special;

namespace Osmer.Module;

/// <summary>Switches what is shown with the trigger point of a scene.</summary>
public sealed class CFDRightMenuPanel : BasePanel
{
    private CFDModelView? _modelView;

    internal TriggerSwitches Switches { get; private set; } = null!;

    public override void Init(object? obj, bool isResume)
    {
        base.Init(obj, isResume);
        if (obj is CFDModelView view) _modelView = view;
    }

    public override void ReceiveMessage(SceneMessageCMD cmd, object? para)
    {
        // Only the buttons change here, with no command sent, because CFDModelView.ShowOneCfd sets
        // the matching visibility itself.
        if (cmd == SceneMessageCMD.ShowOneCfd) Switches.ResetButtonStyle();
    }

    protected override void BaseAwake()
    {
        base.BaseAwake();
        // The view is read at click time, so the switches can be built before Init supplies it.
        Switches = new(Entity, (command, isShown) => _modelView?.SendMessageInModelView(FunctionID.CFDRightMenuFunction, FunctionID.All, command, isShown));
    }
}
