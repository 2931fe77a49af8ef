/*
 * Ties the messages and the life of a scene to one paint controller. UiInstance has to run first,
 * since WaitForUIInstanceAndDataLoad makes the controller only where a list layer was set. Without
 * a controller, messages, Reset and UiDispose leave painting untouched.
 */
using Osmer.Ui;

namespace Osmer.Painting;

/// <summary>Brings painting into a scene. Held upright, a scene has none.</summary>
public sealed class PaintMapFunction(BaseModelView mv, FunctionID fid, bool defaultEventActive) : BaseModelFunction(mv, fid, defaultEventActive)
{
    /// <summary>Below the menus of the scene.</summary>
    private const int ListOrder = 10;

    private UiComponent? listLayer;
    private PaintMap3DCtrl? paintMap3DCtrl;

    public override void Init()
    {
    }

    public override void UiInstance(bool isHorizontal) => listLayer = isHorizontal ? PageLayer.Add(this, ListOrder) : null;

    public override void WaitForUIInstanceAndDataLoad()
    {
        if (listLayer is null || ModelView is not AnatomyModelView { ModelOperatorHandle: { } handle } view) return;
        paintMap3DCtrl = PaintMap3DCtrl.Create(view, handle.modelParent, listLayer);
        // The scene may show a mark before the controller exists, so its boards are loaded here.
        if (view.currentShowMarker is { } mark) paintMap3DCtrl.OnloadData(mark);
    }

    public override void ReceiveMessage(FunctionID source, SceneMessageCMD cmd, object? para)
    {
        base.ReceiveMessage(source, cmd, para);
        if (cmd == SceneMessageCMD.OpenPaintMap) paintMap3DCtrl?.Enter();
        else if (cmd == SceneMessageCMD.SaveBookMark) paintMap3DCtrl?.OnSaveAllAndClearClick();
        else if (cmd == SceneMessageCMD.IsOpenAR && para is bool isOpen) paintMap3DCtrl?.IsInRoom = isOpen;
    }

    public override void Reset() => paintMap3DCtrl?.ResetModel();

    /// <summary>
    /// Destroying the entity runs the controller's OnDestroyed, which takes it off the list in
    /// PaintBoards and clears its store.
    /// </summary>
    public override void UiDispose() => paintMap3DCtrl?.Entity.DestroyNow();
}
